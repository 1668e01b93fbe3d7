/*
 * Turns the raw columns of heroes and monsters into the values that need working out: attribute
 * factors, stats by id and level, combat power and lists of skills. Stat reads go through one list
 * that pairs a stat id with its column and, where it has one, its growth column. The level form of
 * GetStat adds growth to the plain form, and GetCombatPower builds on it.
 */
#include "tables/heroes/CharacterRows.h"

using Consts::SKILL_CATEGORY;
using Stat = Consts::STAT_APPLY;

namespace {

using Hero = Character_PC_TableData;

// Member pointers let one lookup serve any hero row. A null growth marks a stat that stays the
// same at every level.
struct StatColumn {
    Stat stat;
    float Hero::* column;
    float Hero::* growth = nullptr;
};

constexpr StatColumn statColumns[] = {
    {Stat::hp, &Hero::hp, &Hero::hp_growth},
    {Stat::hp_growth, &Hero::hp_growth},
    {Stat::hp_regen, &Hero::hp_regen, &Hero::hp_regen_growth},
    {Stat::hp_regen_growth, &Hero::hp_regen_growth},
    {Stat::attack, &Hero::attack, &Hero::attack_growth},
    {Stat::attack_growth, &Hero::attack_growth},
    {Stat::defence, &Hero::defence, &Hero::defence_growth},
    {Stat::defence_growth, &Hero::defence_growth},
    {Stat::critical_rate, &Hero::critical_rate},
    {Stat::critical_damage, &Hero::critical_damage},
    {Stat::critical_resist, &Hero::critical_resist},
    {Stat::critical_defence, &Hero::critical_defence},
    {Stat::penetration, &Hero::penetration},
    {Stat::patience, &Hero::patience},
    {Stat::life_steal, &Hero::life_steal},
    {Stat::attack_speed, &Hero::attack_speed},
    {Stat::move_speed, &Hero::move_speed},
    {Stat::weight, &Hero::weight},
    {Stat::hit_recovery, &Hero::hit_recovery},
    {Stat::mark_rate, &Hero::mark_rate},
    {Stat::dodge_rate, &Hero::dodge_rate},
};

const StatColumn* FindColumn(Stat stat) {
    const auto found = std::ranges::find(statColumns, stat, &StatColumn::stat);
    return found == std::end(statColumns) ? nullptr : found;
}

}  // namespace

// Must run again whenever character_style or its value changes, as the results are stored. A value
// of 0.1 gives the factors 1.1 and 0.9.
void CharacterTableExtension::UpdateATTRIBUTE() {
    attribute = attribute_attack = attribute_defence = character_style;
    character_style_attack_up = 1 + character_style_value;
    character_style_defence_up = 1 - character_style_value;
}

// The columns come first, then the fixed cases. Any other stat reads 0, so a stat without a column
// looks the same as an empty one.
float Character_PC_TableData::GetStat(Stat stat) const {
    if (const auto* found = FindColumn(stat)) return this->*found->column;
    if (stat == Stat::TMP) return static_cast<float>(dp_max);
    if (stat == Stat::attribute_attack_red || stat == Stat::attribute_defence_red) return 50;
    return 0;
}

// Level 1 is the base, so growth counts from level 2: hp 1000 with growth 50 gives 1100 at level
// 3.
float Character_PC_TableData::GetStat(Stat stat, int level) const {
    const auto* found = FindColumn(stat);
    const float growth = found && found->growth ? this->*found->growth : 0;
    return GetStat(stat) + growth * static_cast<float>(level - 1);
}

// A weighted sum in which only hp, attack, defence and hp_regen depend on the level. With hp 1000,
// attack 100, defence 50 and the rest 0 it is 200 + 200 + 100 = 500. Fractions round up.
int Character_PC_TableData::GetCombatPower(int level) const {
    float power = GetStat(Stat::hp, level) * 0.2f;
    power += GetStat(Stat::attack, level) * 2;
    power += GetStat(Stat::defence, level) * 2;
    power += critical_rate * 12;
    power += critical_resist * 8;
    power += critical_damage * 4;
    power += critical_defence * 2.6f;
    power += penetration * 12;
    power += patience * 8;
    power += life_steal * 12;
    power += GetStat(Stat::hp_regen, level) * 0.2f;
    return SaturatingCast(std::ceil(power));
}

const std::string& Character_PC_TableData::GetSkill(SKILL_CATEGORY slot) const {
    // Gives slots without a skill column something to refer to after the call returns.
    static const std::string none;
    switch (slot) {
        case SKILL_CATEGORY::Passive: return skill_passive;
        case SKILL_CATEGORY::Normal: return skill_01;
        case SKILL_CATEGORY::ActiveA: return skill_02;
        case SKILL_CATEGORY::ActiveB: return skill_03;
        case SKILL_CATEGORY::Special: return skill_04;
        case SKILL_CATEGORY::Action: return skill_dash;
        case SKILL_CATEGORY::Swap: return skill_06;
        case SKILL_CATEGORY::Dash: return skill_05;
        default: return none;
    }
}

// The order of the list decides which stats win: once three are found, later ones are dropped.
// Zero and negative values don't count.
std::vector<Stat> Character_PC_TableData::GetMonsterStatApplyList() const {
    std::vector<Stat> stats;
    for (const Stat stat :
         {Stat::TMP, Stat::hp, Stat::attack, Stat::defence, Stat::critical_rate, Stat::critical_damage,
          Stat::critical_resist, Stat::critical_defence, Stat::penetration, Stat::patience, Stat::life_steal,
          Stat::attack_speed, Stat::move_speed, Stat::weight, Stat::hit_recovery})
        if (stats.size() < 3 && GetStat(stat) > 0) stats.push_back(stat);
    return stats;
}

// Empty slots are skipped, so a position in the result isn't a slot number: without skill_02,
// skill_03 comes second.
std::vector<std::string> Character_Monster_TableData::GetSkillTids() const {
    std::vector<std::string> tids;
    for (const auto* skill : {&skill_01, &skill_02, &skill_03, &skill_04, &skill_05, &skill_06, &skill_07,
                              &skill_08, &skill_09, &skill_10})
        if (!skill->empty()) tids.push_back(*skill);
    return tids;
}
