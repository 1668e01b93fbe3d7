/*
 * Works out the parts of a blow's damage that follow from stats and the kinds of the units: the
 * final factor, the defence that counts, the share that gets past it, the colour advantage and the
 * DP. Nothing here changes a unit, so the functions can be called in any order. Only ShareThrough
 * leans on another, as it needs a defence of 0 or more, which is what Defence returns.
 */
#include "combat/units/DamageRules.h"

#include "combat/units/AIModule.h"
#include "engine/base/Numbers.h"
#include "state/stats/RuntimeStat.h"
#include "tables/heroes/CharacterRows.h"

#include <algorithm>
#include <array>

namespace {

struct AttributeRule {
    Consts::ATTRIBUTE beatenBy;
    float (RuntimeStat::*attack)() const;
    float (RuntimeStat::*defence)() const;
};

const AttributeRule& RuleOfAttribute(Consts::ATTRIBUTE attribute) {
    using enum Consts::ATTRIBUTE;
    // The rows must stand in the enum's order from red on, because the lookup subtracts red.
    // `none` has no row, so callers turn it away first.
    static constexpr std::array<AttributeRule, 4> redToGreen{{
        {blue, &RuntimeStat::Current_Attribute_Attack_Red, &RuntimeStat::Real_Attribute_Defence_Red},
        {green, &RuntimeStat::Current_Attribute_Attack_Purple, &RuntimeStat::Real_Attribute_Defence_Purple},
        {purple, &RuntimeStat::Current_Attribute_Attack_Blue, &RuntimeStat::Real_Attribute_Defence_Blue},
        {red, &RuntimeStat::Current_Attribute_Attack_Green, &RuntimeStat::Real_Attribute_Defence_Green},
    }};
    return redToGreen[ToInt(attribute) - ToInt(red)];
}

}  // namespace

float DamageRules::FinishFactor(const AIModule& attacker, const AIModule& target,
                                std::span<AIModule* const> party, bool isPvp) {
    const RuntimeStat& dealt = attacker.Stats();
    const RuntimeStat& taken = target.Stats();
    // Bonuses are added up, not multiplied: 0.2 against bosses and 0.1 finish damage make 1.3, not
    // 1.32.
    float factor =
        isPvp ? 1 + dealt.Current_Pvp_Finish_Damage_Up() - taken.Current_Pvp_Finish_Damage_Down() : 1;
    if (target.IsBoss())
        factor += dealt.Current_Boss_Finish_Damage_Up();
    else if (target.CharType() == Consts::CHAR_TYPE::npc)
        factor += dealt.Current_NormalMonster_Finish_Damage_Up();
    if (attacker.IsBoss())
        factor -= taken.Current_Boss_Finish_Damage_Down();
    else if (attacker.CharType() == Consts::CHAR_TYPE::npc)
        factor -= taken.Current_NormalMonster_Finish_Damage_Down();
    factor += dealt.Current_Finish_Damage() + taken.Current_Finish_Receive_Damage();

    if (const CharacterTableExtension* row = attacker.CharacterTableData()) {
        for (const Consts::CHAR_SUBTYPE kind : row->char_subtype) {
            // An attacker of two kinds collects the bonuses for both, its own and those of the
            // party.
            factor += dealt.Current_SubType_Damage(kind);
            for (const AIModule* member : party)
                if (!member->IsEgo && member->GetRuntimeStat())
                    factor += member->Stats().Current_SubType_Party_Damage(kind);
        }
    }
    return std::clamp(factor, 0.0f, 9999999.0f);
}

float DamageRules::Defence(const RuntimeStat& target, float penetration) {
    // Patience comes off penetration first: 0.5 against 0.2 leaves 0.3, so a defence of 1,000
    // counts as 700. Patience above penetration leaves it whole.
    return std::max(target.Current_Defence(), 0.0f) * (1 - Clamp01(penetration - target.Current_Patience()));
}

float DamageRules::ShareThrough(float defence) { return 1 - defence / (defence + 5000); }

DamageRules::Advantage DamageRules::Compatibility(const RuntimeStat& target, const RuntimeStat& attacker) {
    const Consts::ATTRIBUTE attack = attacker.Currnet_ATTRIBUTE_ATTACK();
    const Consts::ATTRIBUTE defence = target.Currnet_ATTRIBUTE_DEFENCE();
    if (attack == Consts::ATTRIBUTE::none || defence == Consts::ATTRIBUTE::none) return {};

    // What counts of the attacker is its strength in the colour that the target is weak to.
    const Consts::ATTRIBUTE weakness = RuleOfAttribute(defence).beatenBy;
    // Blue against green: green is weak to red, so the attacker's red attack counts, but the
    // target's blue defence reduces it.
    const float strength = (attacker.*RuleOfAttribute(weakness).attack)();
    Advantage advantage{strength * (1 - (target.*RuleOfAttribute(attack).defence)())};
    if (attack == weakness) advantage.type = DamageUIType::Increase;
    if (defence == RuleOfAttribute(attack).beatenBy) advantage.type = DamageUIType::Decrease;
    return advantage;
}

float DamageRules::DpFromBlow(const RuntimeStat& target, float damage) {
    // Without its sign the limit gives std::clamp its bounds in order. At a value of -0.01 and a
    // limit of 8, a blow of 1,000 gives -10, held at -8; the flat charge is added unlimited.
    const float limit = std::abs(target.Current_Dp_Charge_Damage_Limit());
    return target.Current_Dp_Charge_Damage() +
           std::clamp(damage * target.Current_Dp_Charge_Damage_Value(), -limit, limit);
}
