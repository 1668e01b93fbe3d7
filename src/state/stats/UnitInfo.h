#pragma once

#include "engine/base/Enum.h"

#include <string>

// What a hero record is there for.
ENUM(CHARACTER_USE_TYPE, None, Story, Helper, Total, Empty)

// One hero outside of battle: how far it has grown and how strong that makes it.
class UnitInfo {
public:
    virtual ~UnitInfo() = default;

    std::string Tid;
    int Level = 0;
    int Awakening = 0;
    int Grade = 0;
    int CombatPower = 0;
    bool IsFavorites = false;
    CHARACTER_USE_TYPE CharacterUseType = CHARACTER_USE_TYPE::None;

    int TotalLevel() const { return Level; }
    int Breakthrough() const { return _breakthrough; }
    void SetBreakthrough(int level) { _breakthrough = level; }

private:
    int _breakthrough = 0;
};
