/*
 * Lists for each derived value where its base comes from, which channel changes it, how the result
 * is scaled and which limits hold. The bases are functions of the whole record, so they read the
 * row, level and attributes it has at that moment. RuntimeStat::Recompute runs a rule, while
 * UpdateStat only asks it how to contribute. The table is built once and shared by all records,
 * and RuleOf finds an entry by its kind.
 */
#include "state/stats/RuntimeStat.Rules.h"

#include "tables/heroes/CharacterRows.h"

#include <limits>

namespace {

// Makes a base from one column. The row is looked up through the record at each call, so after
// PvpStatInit the same rule reads the new row.
template <class Number>
auto Column(Number CharacterTableExtension::* column) {
    return
        [column](const RuntimeStat& stats) { return static_cast<float>(stats.CharacterTableData().*column); };
}

// A stage may give its monsters another colour than their row has, and they fight in that one.
auto AttackAs(Consts::ATTRIBUTE colour) {
    // Any other colour gets the neutral factor 1: with character_style_attack_up at 1.3, a red
    // attacker has 1.3 for red and 1 for the other three.
    return [colour](const RuntimeStat& stats) {
        return stats.Currnet_ATTRIBUTE_ATTACK() == colour
                   ? stats.CharacterTableData().character_style_attack_up
                   : 1.0f;
    };
}

// Each colour defends against one other.
auto DefenceAs(Consts::ATTRIBUTE colour) {
    // The neutral value is 0 here, an amount and no factor. The colour passed in is the unit's
    // own, not the one it resists: attribute_defence_red has the base DefenceAs(blue), so a blue
    // unit resists red.
    return [colour](const RuntimeStat& stats) {
        return stats.Currnet_ATTRIBUTE_DEFENCE() == colour
                   ? stats.CharacterTableData().character_style_defence_up
                   : 0.0f;
    };
}

}  // namespace

// Values are derived in this order, so each growth stands before what grows by it.
std::span<const RuntimeStat::Rule> RuntimeStat::Rules() {
    using Self = RuntimeStat;
    using Row = CharacterTableExtension;
    using enum Consts::STAT_APPLY;
    using enum Consts::ATTRIBUTE;
    using enum Rule::Unit;
    using enum Rule::Usual;

    // These two serve the stats that have no column. A Factor starts at one because its channel
    // multiplies, and a base of zero would stay zero.
    constexpr auto zero = [](const Self&) { return 0.0f; };
    constexpr auto one = [](const Self&) { return 1.0f; };
    // The column holds percent. It is divided here and its rule is a plain Number, so Recompute
    // does not scale it a second time: 150 gives 1.5.
    constexpr auto chargeShare = [](const Self& stats) {
        return stats.CharacterTableData().dp_charge_damage_value * 0.01f;
    };
    // Turns the column round: 0.3 gives 0.7, so a larger column means a smaller value.
    constexpr auto stagger = [](const Self& stats) { return 1 - stats.CharacterTableData().hit_recovery; };
    // Level 1 has the plain column and each further level adds the growth once: 1000 hp with a
    // growth of 50 gives 1500 at level 11. The growth is read as a finished value, contributions
    // included.
    constexpr auto growing = [](float Row::* column, Kind growth) {
        return [=](const Self& stats) {
            return stats.CharacterTableData().*column +
                   stats.Value(growth) * static_cast<float>(stats.Current_Level() - 1);
        };
    };
    // Uses lowest() and not min(), which for float is the smallest positive normal number and
    // would shut out zero and negatives.
    constexpr Rule::Range any{std::numeric_limits<float>::lowest(), std::numeric_limits<float>::max()};
    static const auto* byEffect = &EnumNamesOf(static_cast<const Consts::BUFF_EFFECT*>(nullptr));
    static const auto* bySubType = &EnumNamesOf(static_cast<const Consts::CHAR_SUBTYPE*>(nullptr));

    // Each entry gives kind, channel, base, scale, contribution and limits; what is left out
    // defaults to Number, Never and 0 to 1e8. Limits apply before the percent scaling, so those of
    // a Percent stat are in percent. UpdateStat skips an entry with Never, though its channel can
    // still be changed directly. The number of a new kind must be below ValueCount, or RuleOf
    // would write past its array.
    static const Rule rules[] = {
        {TMP, &Self::Addtive_Dp, Column(&Row::dp_max), Number, Adds, {0, 2147483648.0f}},
        {TMP_charge_hit, &Self::Addtive_Dp_Charge_Hit, Column(&Row::dp_charge_hit), Number, Never, any},
        {TMP_charge_damage, &Self::Addtive_Dp_Charge_Damage, Column(&Row::dp_charge_damage), Number, Never,
         any},
        {TMP_charge_damage_value, &Self::Addtive_Dp_Charge_Damage_Value, chargeShare, Number, Never, any},
        {TMP_charge_damage_limit, &Self::Addtive_Dp_Charge_Damage_Limit, Column(&Row::dp_charge_damage_limit),
         Number, Never, any},
        {dp_regen, &Self::Addtive_Dp_Regen, Column(&Row::dp_regen)},
        {hp_growth, &Self::Addtive_Hp_Growth, Column(&Row::hp_growth)},
        {hp, &Self::Addtive_Hp, growing(&Row::hp, hp_growth), Number, Adds, {1, 1e8f}},
        {hp_regen_growth, &Self::Addtive_Hp_Regen_Growth, Column(&Row::hp_regen_growth)},
        {hp_regen, &Self::Addtive_Hp_Regen, growing(&Row::hp_regen, hp_regen_growth)},
        {attack_growth, &Self::Addtive_Attack_Growth, Column(&Row::attack_growth)},
        {attack, &Self::Addtive_Attack, growing(&Row::attack, attack_growth), Number, Adds, {1, 1e8f}},
        {defence_growth, &Self::Addtive_Defence_Growth, Column(&Row::defence_growth)},
        {defence, &Self::Addtive_Defence, growing(&Row::defence, defence_growth), Number, Adds, {1, 1e8f}},
        {critical_rate, &Self::Addtive_Critical_Rate, Column(&Row::critical_rate), Percent, Multiplies},
        {critical_damage, &Self::Addtive_Critical_Damage, Column(&Row::critical_damage), Percent, Multiplies},
        {critical_resist, &Self::Addtive_Critical_Resist, Column(&Row::critical_resist), Percent, Multiplies},
        {critical_defence, &Self::Addtive_Critical_Defence, Column(&Row::critical_defence), Percent,
         Multiplies},
        {penetration, &Self::Addtive_Penetration, Column(&Row::penetration), Percent, Multiplies},
        {patience, &Self::Addtive_Patience, Column(&Row::patience), Percent, Multiplies},
        {life_steal, &Self::Addtive_Life_Steal, Column(&Row::life_steal), Number, Multiplies},
        {attack_speed, &Self::Addtive_Attack_Speed, Column(&Row::attack_speed), Number, Adds, {0.1f, 99}},
        {move_speed, &Self::Addtive_Move_Speed, Column(&Row::move_speed), Number, Adds, {0, 99}},
        {weight, &Self::Addtive_Weight, Column(&Row::weight), Number, Multiplies},
        {hit_recovery, &Self::Addtive_Hit_Recovery, stagger, Number, Multiplies, {0, 1}},
        {attribute_attack_red, &Self::Addtive_Attribute_Attack_Red, AttackAs(red), Number, Adds},
        {attribute_attack_purple, &Self::Addtive_Attribute_Attack_Purple, AttackAs(purple), Number, Adds},
        {attribute_attack_blue, &Self::Addtive_Attribute_Attack_Blue, AttackAs(blue), Number, Adds},
        {attribute_attack_green, &Self::Addtive_Attribute_Attack_Green, AttackAs(green), Number, Adds},
        {attribute_defence_red, &Self::Addtive_Attribute_Defence_Red, DefenceAs(blue), Number, Adds},
        {attribute_defence_purple, &Self::Addtive_Attribute_Defence_Purple, DefenceAs(green), Number, Adds},
        {attribute_defence_blue, &Self::Addtive_Attribute_Defence_Blue, DefenceAs(purple), Number, Adds},
        {attribute_defence_green, &Self::Addtive_Attribute_Defence_Green, DefenceAs(red), Number, Adds},
        {mark_rate, &Self::Addtive_Mark_Rate, Column(&Row::mark_rate), Percent},
        {dodge_rate, &Self::Addtive_Dodge_Rate, Column(&Row::dodge_rate), Percent},
        {skill_normal_damage, &Self::Addtive_Skill_Normal_Damage, zero, Percent, Adds},
        {skill_activeA_damage, &Self::Addtive_Skill_ActiveA_Damage, zero, Percent, Adds},
        {skill_activeB_damage, &Self::Addtive_Skill_ActiveB_Damage, zero, Percent, Adds},
        {skill_special_damage, &Self::Addtive_Skill_Special_Damage, zero, Percent, Adds},
        {skill_type_damage, &Self::Addtive_Skill_Type_Damage, one, Percent, Adds},
        {skill_activeA_decrease_mp, &Self::Addtive_Skill_ActiveA_Decrease_Mp, one, Factor},
        {skill_activeB_decrease_mp, &Self::Addtive_Skill_ActiveB_Decrease_Mp, one, Factor},
        {SpecialCoolTime, &Self::Addtive_Skill_Special_CoolTime, one, Factor, Never, {0, 1}},
        {TypeCoolTime, &Self::Addtive_Skill_Type_CoolTime, one, Factor, Never, {0, 1}},
        {status_abnormality, Rule::Grouped{&Self::Addtive_Status_Abnormality_Damage, byEffect}, zero, Percent,
         Adds},
        {status_abnormality_receivedamage,
         Rule::Grouped{&Self::Addtive_Status_Abnormality_Receive_Damage, byEffect}, zero, Number, Adds},
        {status_all_abnormality_receivedamage, &Self::Addtive_Status_All_Abnormality_Receive_Damage, zero,
         Percent, Adds, any},
        {subtype_damage_up, Rule::Grouped{&Self::Addtive_SubType_Damage, bySubType}, zero, Percent, Adds},
        {subtype_decrease_mp, Rule::Grouped{&Self::Addtive_SubType_Decrease_Mp, bySubType}, one, Factor},
        {subtype_party_damage_up, Rule::Grouped{&Self::Addtive_SubType_Party_Damage, bySubType}, zero,
         Percent},
        {finish_damage, &Self::Addtive_Finish_Damage, zero, Percent, Adds, {-1e8f, 1e8f}},
        {finish_receive_damage, &Self::Addtive_Finish_Receive_Damage, zero, Percent, Adds, {-1e8f, 1e8f}},
        {pvp_finish_damage_up, &Self::Addtive_Pvp_Finish_Damage_Up, zero, Percent},
        {pvp_finish_damage_down, &Self::Addtive_Pvp_Finish_Damage_Down, zero, Percent},
        {boss_finish_damage_up, &Self::Addtive_Boss_Finish_Damage_Up, zero, Percent},
        {boss_finish_damage_down, &Self::Addtive_Boss_Finish_Damage_Down, zero, Percent},
        {normal_monster_finish_damage_up, &Self::Addtive_NormalMonster_Finish_Damage_Up, zero, Percent},
        {normal_monster_finish_damage_down, &Self::Addtive_NormalMonster_Finish_Damage_Down, zero, Percent},
        {atk_base_increased_def_hp, &Self::Addtive_AtkBase_Increased_Def_Hp, zero, Percent},
        {def_base_increased_atk_hp, &Self::Addtive_DefBase_Increased_Atk_Hp, zero, Percent},
        {hp_base_increased_atk_def, &Self::Addtive_HpBase_Increased_Atk_Def, zero, Percent},
        {dp_decerase_use_value, &Self::Addtive_Dp_Decrease_Use_Value, one, Factor},
        {get_dp_increased, &Self::Addtive_Get_Dp_Increased, zero, Percent},
    };
    // The array is static, so the references that Derive captures in its handlers stay valid after
    // this call.
    return rules;
}

const RuntimeStat::Rule* RuntimeStat::RuleOf(Kind kind) {
    // Built on the first call. Kinds without a rule keep the null pointer of the value-initialised
    // array.
    static const auto byKind = [] {
        std::array<const Rule*, ValueCount> rules{};
        for (const Rule& rule : Rules()) rules[static_cast<std::size_t>(rule.StatKind)] = &rule;
        return rules;
    }();
    // The bounds are tested first, so the index stays inside the array. The two cooldowns have
    // rules but lie outside these bounds, and callers get null for them as for None.
    return kind > Kind::None && kind < SpecialCoolTime ? byKind[static_cast<std::size_t>(kind)] : nullptr;
}
