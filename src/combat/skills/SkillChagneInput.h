#pragma once

#include "engine/base/Fields.h"

#include <cstdint>
#include <vector>

enum class CharacterState : std::int32_t;

// The skills that one button stands for in turn, as a hero changes form.
class SkillChagneInput {
public:
    std::vector<CharacterState> Skills;
    FIELDS(SkillChagneInput, Skills)

    // The first of them until the next is selected.
    CharacterState SelectSkill() const;
    void NextNormalSelect();

private:
    std::size_t _selectIndex = 0;
};
