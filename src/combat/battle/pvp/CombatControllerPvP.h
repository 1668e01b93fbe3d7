#pragma once

#include "combat/battle/CombatControllerBase.h"

// A battle of the arena.
class CombatControllerPvP : public CombatControllerBase {
public:
    // The scene is shown.
    void StartPvp();
    bool IsEndPvp() const { return _isEndPvp; }
    // What is left of a blow against a target that is this many levels above the attacker.
    float OverCompensation(int overLevel) const;
    // A side's heroes and its supporter, whatever their state.
    Units GetAllPlayers(bool isEnemy) const;
    std::string GetUserName(bool isEnemy) const;
    void OnClickPause();

private:
    bool _isEndPvp = false;
};
