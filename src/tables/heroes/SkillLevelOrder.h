#pragma once

#include "core/consts/Combat.h"

#include <array>
#include <optional>
#include <string_view>

// A skill that the player can raise, with the word by which requests name it.
struct RaisableSkill {
    std::string_view Word;
    Consts::SKILL_CATEGORY Category;
};

// In the order in which the server's record of a hero lists their levels.
inline constexpr std::array<RaisableSkill, 5> RaisableSkills = {
    {{"passive", Consts::SKILL_CATEGORY::Passive},
     {"normal", Consts::SKILL_CATEGORY::Normal},
     {"activeA", Consts::SKILL_CATEGORY::ActiveA},
     {"activeB", Consts::SKILL_CATEGORY::ActiveB},
     {"special", Consts::SKILL_CATEGORY::Special}}};

constexpr std::optional<std::size_t> PlaceOfSkillLevel(std::string_view word) {
    for (std::size_t place = 0; place < RaisableSkills.size(); ++place)
        if (RaisableSkills[place].Word == word) return place;
    return std::nullopt;
}
