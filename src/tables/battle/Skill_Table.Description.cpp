/*
 * Works out the number behind one placeholder in a skill's description. A request names a connect
 * group and a DescType. GetSkillMultiplier finds the group in a fixed list and counts to the word
 * for that type; ValueOf then reads the word as a small rule that points at a hit or states a
 * number outright. A group outside the list gets the sum of its steps' multipliers instead. No
 * result is stored, so each one follows the loaded tables and, for hits, whether a PvP battle is
 * running.
 */
#include "tables/battle/Skill_Table.h"
#include "tables/battle/SkillHitRows.h"

#include <algorithm>

namespace {

// Both views point at string literals, so they stay valid for the whole run. The words in values
// are parted by single spaces, because a second space would count as an empty word and shift the
// ones after it.
struct Description {
    std::string_view connectGroup;
    std::string_view values;
};

// The skills whose descriptions show values of their own. The first value is that of "[@s1]", the second that
// of "[@s2]" and so on:
//
//   2.1            the damage of a hit: the third step's second
//   #2.1           how often the hit's projectile strikes
//   activeC:2.1    the same of another skill of the hero
//   D2.1           twice the damage
//   T2.1           how often the projectile strikes in 4.9 seconds
//   R2.1 S2.1      the hit's first own argument divided by its second, and one more than that
//   A2.1 B2.1      the hit's first and second own argument as a percentage
//   =6 =1000%      this number, or this damage
constexpr Description descriptions[] = {
    {"CH_zovur_01_skill_activeB", "0.0 0.1 T0.1"},
    {"CH_zovur_01_skill_normal", "0.0 1.0 2.0"},
    {"CH_zovur_01_skill_special", "0.0 0.2 #0.2"},
    {"CH_zorevadir_01_skill_activeA", "0.0 0.1 0.2"},
    {"CH_zorevadir_01_skill_normal", "0.0 0.1 0.2 1.0"},
    {"CH_zorevadir_01_skill_special", "1.0"},
    {"CH_daduvor_01_skill_activeA", "0.0 0.1"},
    {"CH_daduvor_01_skill_activeB", "0.0 #0.0 0.1"},
    {"CH_daduvor_01_skill_normal", "0.0 1.0 2.0 3.0 4.0 4.1 #4.1"},
    {"CH_daduvor_01_skill_special", "0.0 #0.0 0.1 #0.1"},
    {"CH_bangno_01_skill_activeA", "0.0 1.0"},
    {"CH_bangno_01_skill_normal", "0.0 1.0 2.0"},
    {"CH_budle_01_skill_normal", "0.0 0.1 1.0 2.0"},
    {"CH_vedodudir_01_skill_activeA", "0.1 #0.0"},
    {"CH_vedodudir_01_skill_activeB", "0.0 0.1 0.2 0.3"},
    {"CH_vedodudir_01_skill_block", "0.0"},
    {"CH_vedodudir_01_skill_normal", "0.0 1.0 2.0 2.1 3.0"},
    {"CH_vedodudir_02_skill_activeA", "0.0 0.1 0.2 1.0 1.1 1.2 1.3"},
    {"CH_vedodudir_02_skill_activeB", "0.0 0.1 0.2 1.0 1.1 1.2 1.3"},
    {"CH_vedodudir_02_skill_normal", "0.0 0.1 0.2"},
    {"CH_vedodudir_02_skill_special", "0.1 0.4 0.8 0.9 0.0 0.2"},
    {"CH_vadodiv_01_skill_activeA", "0.0 0.1 0.2 0.3 0.4"},
    {"CH_vadodiv_01_skill_activeB", "0.0 =1000%"},
    {"CH_vadodiv_01_skill_normalA", "0.0 1.0 2.0 normalB:2.1 normalB:3.0"},
    {"CH_vadodiv_01_skill_normalB", "normalA:0.0 normalA:1.0 normalA:2.0 2.1 3.0"},
    {"CH_vadodiv_01_skill_special", "0.0 0.1"},
    {"CH_dizaz_01_skill_activeB", "2.0 2.1 2.2"},
    {"CH_dizaz_01_skill_normal", "0.0 1.0 2.0"},
    {"CH_zazu_01_skill_activeA", "0.0 activeC:0.0 activeC:0.1"},
    {"CH_zazu_01_skill_activeB", "0.0 1.0 activeD:0.0 activeD:1.0 activeD:1.1"},
    {"CH_zazu_01_skill_activeC", "activeA:0.0 0.0 0.1"},
    {"CH_zazu_01_skill_activeD", "activeB:0.0 activeB:1.0 0.0 1.0 1.1"},
    {"CH_zazu_01_skill_normalA",
     "0.0 1.0 2.0 2.1 normalB:0.0 normalB:1.0 normalB:2.0 normalB:2.1 normalB:2.2 normalB:3.0"},
    {"CH_zazu_01_skill_normalB", "normalA:0.0 normalA:1.0 normalA:2.0 normalA:2.1 0.0 1.0 2.0 2.1 2.2 3.0"},
    {"CH_zazu_01_skill_special", "0.0 0.2 0.3"},
    {"CH_dezidev_01_skill_activeA", "0.0 1.0 2.0"},
    {"CH_dezidev_01_skill_activeB", "0.1 #0.1 0.0"},
    {"CH_dezidev_01_skill_normal", "0.0 0.1 1.0 1.1 1.2 2.0 2.1 2.2 2.3 2.4 2.5 3.0"},
    {"CH_dezidev_01_skill_special", "0.0 0.1 0.2 1.0 1.1"},
    {"CH_hyangrang_01_skill_activeA", "0.0 0.1"},
    {"CH_hyangrang_01_skill_activeB", "0.0 #0.0"},
    {"CH_hyangrang_01_skill_normal", "0.0 1.0 2.0 2.1 2.2 3.0"},
    {"CH_hyangrang_01_skill_special", "0.1 0.2 0.3 0.4 0.5 0.6 0.7 1.0 1.1"},
    {"CH_diziver_01_skill_activeA", "2.0 2.1 2.2"},
    {"CH_diziver_01_skill_activeB", "0.0 0.2 1.0 2.0 2.1"},
    {"CH_diziver_01_skill_normalA",
     "0.0 0.1 1.0 1.1 1.2 2.0 2.1 3.0 normalB:0.0 normalB:0.1 normalB:1.0 normalB:1.1 normalB:2.0 "
     "normalB:2.1 normalB:3.0 normalB:3.1"},
    {"CH_diziver_01_skill_normalB",
     "normalA:0.0 normalA:0.1 normalA:1.0 normalA:1.1 normalA:1.2 normalA:2.0 normalA:2.1 normalA:3.0 0.0 "
     "0.1 1.0 1.1 2.0 2.1 3.0 3.1"},
    {"CH_diziver_01_skill_special", "0.0 1.0"},
    {"CH_rozozo_01_skill_normalA", "0.0 0.1"},
    {"CH_rozozo_01_skill_special", "0.2 0.1 #0.1"},
    {"CH_zuvuze_01_skill_activeA", "0.0 0.1 =6"},
    {"CH_zuvuze_01_skill_activeB", "0.1 #0.1 0.0"},
    {"CH_zuvuze_01_skill_normal", "0.0 1.0 2.0 2.0 2.1 4.0"},
    {"CH_zuvuze_01_skill_special", "0.0 0.0 0.0"},
    {"CH_zoderura_01_skill_normal", "0.0 0.1 1.0"},
    {"CH_zoderura_01_skill_special", "0.0 0.1 0.2"},
    {"CH_noa_01_skill_activeA", "0.1 R0.1 0.2"},
    {"CH_noa_01_skill_activeB", "2.0 2.1"},
    {"CH_noa_01_skill_normal", "0.0 0.1 1.0 1.1 2.0 2.1 3.0"},
    {"CH_noa_01_skill_special", "0.0 1.0 2.0 3.0"},
    {"CH_zudur_02_skill_activeA", "0.1"},
    {"CH_zudur_02_skill_activeB", "0.1 0.2"},
    {"CH_zudur_02_skill_dash", "0.1"},
    {"CH_zudur_02_skill_normal", "0.3 0.4 0.5 0.6 0.0"},
    {"CH_zudur_02_skill_special", "0.1 0.2"},
    {"CH_riza_01_skill_activeA", "0.1 #0.1 activeC:0.1 #activeC:0.1 0.0"},
    {"CH_riza_01_skill_activeB", "0.0 0.2 0.3 activeD:0.0 activeD:0.2 activeD:0.3 activeD:0.4 activeD:0.5"},
    {"CH_riza_01_skill_activeC", "activeA:0.1 #activeA:0.1 0.1 #0.1"},
    {"CH_riza_01_skill_activeD", "activeB:0.0 activeB:0.2 activeB:0.3 0.0 0.2 0.3 0.4 0.5"},
    {"CH_riza_01_skill_normal", "0.1 1.1 2.1 0.0"},
    {"CH_sinsi_01_skill_activeB", "0.1 #0.1"},
    {"CH_sinsi_01_skill_normal", "0.0 1.0"},
    {"CH_sinsi_01_skill_special", "0.0 0.1 #0.1"},
    {"CH_divu_01_skill_activeB", "0.0 0.1 0.2 0.3 0.4 0.5 0.6"},
    {"CH_divu_01_skill_normal", "0.0 1.0 2.0 3.0 4.0"},
    {"CH_zaziz_02_skill_activeA", "0.0 0.1 activeC:0.0 activeC:0.1 activeC:0.2"},
    {"CH_zaziz_02_skill_activeB", "0.0 0.1 activeD:0.0 activeD:0.1 activeD:0.2"},
    {"CH_zaziz_02_skill_activeC", "activeA:0.0 activeA:0.1 0.0 0.1 0.2"},
    {"CH_zaziz_02_skill_activeD", "activeB:0.0 activeB:0.1 0.0 0.1 0.2"},
    {"CH_zaziz_02_skill_normal", "0.0 0.1 0.2 0.3"},
    {"CH_zaziz_02_skill_special", "0.0 0.1"},
    {"CH_vodidere_01_skill_activeA", "0.0 0.1"},
    {"CH_vodidere_01_skill_activeB", "1.0 normal:0.2"},
    {"CH_vodidere_01_skill_normal", "0.1"},
    {"CH_vodidere_01_skill_special", "0.0 0.1 0.2 0.3"},
    {"CH_reruz_01_skill_normal", "0.0 1.0"},
    {"CH_reruz_02_skill_activeA", "0.0 0.1 0.2 0.3 0.4"},
    {"CH_reruz_02_skill_activeB", "0.0 0.1 0.2"},
    {"CH_reruz_02_skill_normal", "0.0 0.1 0.2 0.3"},
    {"CH_reruz_02_skill_special", "0.1 0.2 0.3"},
    {"CH_radovero_01_skill_activeA", "0.2 activeC:0.1"},
    {"CH_radovero_01_skill_activeB", "0.0 activeD:0.0"},
    {"CH_radovero_01_skill_activeC", "activeA:0.2 0.1"},
    {"CH_radovero_01_skill_activeD", "activeB:0.0 0.0"},
    {"CH_radovero_01_skill_normalA", "0.0 0.1 0.2 0.3 normalB:0.0 normalB:0.1 normalB:0.2 normalB:0.3"},
    {"CH_radovero_01_skill_normalB", "normalA:0.0 normalA:0.1 normalA:0.2 normalA:0.3 0.0 0.1 0.2 0.3"},
    {"CH_radovero_01_skill_special", "0.1 S0.1 0.2"},
    {"CH_zuvizedu_01_skill_activeA", "0.0 1.0 2.0 activeC:0.0 activeC:1.0 activeC:2.0"},
    {"CH_zuvizedu_01_skill_activeB", "0.0 activeD:0.0"},
    {"CH_zuvizedu_01_skill_activeC", "activeA:0.0 activeA:1.0 activeA:2.0 0.0 1.0 2.0"},
    {"CH_zuvizedu_01_skill_activeD", "activeB:0.0 0.0"},
    {"CH_zuvizedu_01_skill_normalA",
     "0.0 1.0 2.0 normalB:0.0 normalB:1.0 normalB:2.0 normalB:2.1 normalB:2.2 normalB:2.3 normalB:2.4 "
     "normalB:3.0"},
    {"CH_zuvizedu_01_skill_normalB", "normalA:0.0 normalA:1.0 normalA:2.0 0.0 1.0 2.0 2.1 2.2 2.3 2.4 3.0"},
    {"CH_zuvizedu_01_skill_passive", "A0.0 B0.0 0.0"},
    {"CH_zuvizedu_01_skill_special", "0.0 1.0 1.1 1.2 1.3 1.4 2.0"},
    {"CH_devorevo_01_skill_activeA", "2.0 D2.0"},
    {"CH_devorevo_01_skill_activeB", "0.0 0.1"},
    {"CH_devorevo_01_skill_normal", "0.0 0.1 1.0 1.1"},
    {"CH_canna_01_skill_activeB", "0.0 0.1"},
    {"CH_dedoze_01_skill_normal", "0.0"},
    {"CH_dedoze_01_skill_activeA", "0.0 0.1"},
    {"CH_dedoze_01_skill_activeB", "0.0"},
    {"CH_dedoze_01_skill_special", "0.0 0.2"},
    {"CH_nano_01_skill_activeB", "0.0"},
    {"CH_raraze_01_skill_activeA", "0.0 0.1"},
    {"CH_ruzudazuv_01_skill_activeA", "0.0"},
    {"CH_verorov_01_skill_swap", "0.0 0.1 0.2 0.3"},
    {"CH_verorov_01_skill_activeA", "0.0 0.1 0.2"},
    {"CH_verorov_01_skill_activeB", "0.0 0.1"},
    {"CH_verorov_01_skill_activeC", "0.0 0.1"},
    {"CH_vidovi_01_skill_activeA", "0.0"},
    {"CH_zivuve_01_skill_normal", "0.0 2.0 0.1"},
    {"CH_zivuve_01_skill_activeB", "0.0 0.1 0.2"},
    {"CH_zivuve_01_skill_special", "0.0 0.1 0.2"},
    {"CH_zoderura_01_skill_activeB", "0.0 1.0"},
};

// Takes the first word off a text.
std::string_view TakeWord(std::string_view& text) {
    // Without a space left, find gives npos and the rest of the text is the word. From "0.0 #0.2"
    // the first call returns "0.0" and leaves "#0.2"; the next returns that and leaves nothing. An
    // empty text gives an empty word.
    const auto end = std::min(text.find(' '), text.size());
    const std::string_view word = text.substr(0, end);
    // Removing more than the text holds is undefined, and after the last word end + 1 is one past
    // its size, hence the clamp.
    text.remove_prefix(std::min(end + 1, text.size()));
    return word;
}

}  // namespace

SkillDescValue Skill_Table::GetConnectSkillMultiplier(std::string_view connectGroup,
                                                      ReserveInfo::DescType type) const {
    // Being in the list settles it: a listed group with no word for this type returns a default
    // value here and doesn't fall through to the sum.
    if (const auto value = GetSkillMultiplier(connectGroup, type)) return *value;
    SkillDescValue sum;
    // The type has no influence on this sum, so each placeholder of an unlisted skill gets the
    // same total. It counts the normal hits even in a PvP battle, unlike the listed values.
    for (const auto* step : GetConnectSkills(connectGroup)) sum.Value += step->GetTotalSkillMultiplier();
    return sum;
}

// Returns nullopt only when the group isn't in the list, which tells the caller to use its sum.
std::optional<SkillDescValue> Skill_Table::GetSkillMultiplier(std::string_view connectGroup,
                                                              ReserveInfo::DescType type) const {
    // The search takes the first match, so a second entry for the same group would have no effect.
    const auto* description = std::ranges::find(descriptions, connectGroup, &Description::connectGroup);
    if (description == std::end(descriptions)) return std::nullopt;

    std::string_view values = description->values;
    // Counts down to the wanted word, which needs the DescType values to follow one another from
    // S1. For the third type and "0.0 0.1 T0.1", i runs 2, 1, 0 and "T0.1" is the word at 0. A
    // type below S1 makes i negative at once and yields the default value.
    for (int i = static_cast<int>(type) - static_cast<int>(ReserveInfo::DescType::S1); i >= 0; --i) {
        const std::string_view value = TakeWord(values);
        // ValueOf looks at the first character of its rule, so an empty word must not reach it.
        if (i == 0 && !value.empty()) return ValueOf(connectGroup, value);
    }
    return SkillDescValue();
}

// Peels the rule from the left: kind sign, then other skill, then step and hit. The second field
// of the result marks a percentage; the third is set only for damage.
SkillDescValue Skill_Table::ValueOf(std::string_view connectGroup, std::string_view rule) const {
    if (rule.front() == '=') {
        // The length leaves out the "=" and, if present, the "%": "=6" reads 6 and "=1000%" reads
        // 1000, the latter with the same flags as a hit's damage. Text that isn't a number becomes
        // 0.
        const bool isPercent = rule.ends_with('%');
        return {Parse<int>(rule.substr(1, rule.size() - (isPercent ? 2 : 1))).value_or(0), isPercent,
                isPercent};
    }

    // Everything else is about a hit: "D2.0", "#activeC:0.1".
    char kind = 0;
    // The sign comes before the skill's name, as in "#activeC:0.1". A name must therefore not
    // begin with one of these capitals, or that letter would be taken as the kind.
    if (std::string_view("#DTRSAB").find(rule.front()) != std::string_view::npos) {
        kind = rule.front();
        rule.remove_prefix(1);
    }
    std::string skill(connectGroup);
    if (const auto colon = rule.find(':'); colon != std::string_view::npos) {
        // Only the part after the last underscore changes: "activeC" turns
        // CH_zazu_01_skill_activeA into CH_zazu_01_skill_activeC. The other skill is thus one
        // whose id has the same beginning.
        skill.replace(skill.rfind('_') + 1, std::string::npos, rule.substr(0, colon));
        rule.remove_prefix(colon + 1);
    }
    const auto dot = rule.find('.');
    // The number is a position in the list of connected steps, counted from 0, and not the step's
    // skill_connect_order.
    const auto* step = ItemAt(GetConnectSkills(skill), Parse<int>(rule.substr(0, dot)).value_or(-1));
    // A hit number that can't be read becomes -1, which GetSkillHitTableData answers with nullptr.
    // During a PvP battle it returns the variant, so listed values show the corrected numbers.
    const auto* hit =
        step ? step->GetSkillHitTableData(Parse<int>(rule.substr(dot + 1)).value_or(-1)) : nullptr;
    // A rule whose step or hit doesn't exist yields a default value instead of failing.
    if (!hit) return {};

    const float first = ItemAt(hit->custome_float_arg, 0), second = ItemAt(hit->custome_float_arg, 1);
    switch (kind) {
        case '#': return {hit->projectile_loop_count, false, false};
        case 'D': return {2 * hit->skill_multiplier, true, true};
        // A loop time of 0 or less has no rate, so the count is 0 and the division is skipped.
        case 'T':
            return {hit->projectile_loop_time > 0 ? SaturatingCast(4.9f / hit->projectile_loop_time) : 0,
                    false, false};
        // Arguments 3 and 0.5 give 6. A second argument of 0 gives 0 here and 1 for 'S', so 'S'
        // stays one above 'R' in that case as well.
        case 'R': return {second == 0 ? 0 : RoundToInt(first / second), false, false};
        case 'S': return {second == 0 ? 1 : RoundToInt(first / second) + 1, false, false};
        // An argument of 0.25 becomes 2500 and is marked as a percentage, but not as damage.
        case 'A': return {RoundToInt(first * 10000), true, false};
        case 'B': return {RoundToInt(second * 10000), true, false};
        // Reached when the rule has no sign, since kind is then still 0: the plain damage of the
        // hit.
        default: return {hit->skill_multiplier, true, true};
    }
}
