/*
 * Works out what a hero's affection level has unlocked by replaying the definitions of the steps
 * up to it and reading flags and digits from their texts.
 */
#include "state/heroes/SarnLikeAbilityInfo.h"

#include "engine/base/Format.h"
#include "state/Shorthands.h"

#include <fmt/format.h>

#include <algorithm>

using namespace shorthands;

namespace {

// Takes the digit of a text like "interaction_lv2".
void TakeDigitAfter(std::string_view word, std::string_view text, int& number) {
    // "likeability_story_03" gives 3. Other texts, or one without a digit there, leave the number
    // alone.
    if (text.starts_with(word)) number = Parse<int>(text.substr(word.size(), 1)).value_or(number);
}

}  // namespace

void SarnLikeAbilityInfo::UpdateLikeAbility(int level) {
    Level = level;
    // Level 0 still reads step 1, and level 12 stops at step 10. Later steps overwrite the digits
    // of earlier ones.
    for (int step = 1; step <= std::clamp(level, 1, 10); ++step) {
        const auto& unlocks = Define(fmt::format("qn_likeability_level_{:02}", step));
        CheckOpt01Value(unlocks.opt_01_str);
        CheckOpt02Value(unlocks.opt_02_str);
    }
}

void SarnLikeAbilityInfo::CheckOpt01Value(std::string_view value) {
    if (value.find("likeability_like") != std::string_view::npos)
        Likeability_Like = true;
    else if (value.find("likeability_hate") != std::string_view::npos)
        Likeability_Hate = true;
    else
        TakeDigitAfter("likeability_story_0", value, Likeability_Story);
}

void SarnLikeAbilityInfo::CheckOpt02Value(std::string_view value) {
    TakeDigitAfter("interaction_lv", value, Interaction);
}
