/*
 * Adds the awakened passive's multiplier and charges hit points for Skill3.
 */
#include "combat/heroes/bangno/BangnoUnit.h"

#include "state/stats/SkillInfo.h"

void BangnoUnit::PassiveInit() {
    if (const auto passive = IsAwaken() ? SkillInfoOf(CharacterState::Passive) : nullptr)
        passive->AddBuffMultiplierAddtiveValue("awaken", ArgsOf(CharacterState::Passive).Breakthrough(0),
                                               true);
    HeroUnit::PassiveInit();
    // Without the skill, the share stays at its default.
    if (GetSkillData(CharacterState::Skill3))
        _damagePercent = ArgsOf(CharacterState::Skill3).Custom(0, _damagePercent);
}

bool BangnoUnit::MayDraw(CharacterState slot, bool) const {
    // Strictly more than the price: with 2000 at most and a share of 0.1, Skill3 needs over 200
    // left.
    return slot != CharacterState::Skill3 || CurrentHitPoint() > PriceOfActiveB();
}

void BangnoUnit::CustomUnitEvent(const std::string& arg) {
    if (arg != "Damage") return;
    DamageCheck({.amount = PriceOfActiveB(),
                 .type = DamageUIType::Critical,
                 .source = this,
                 .ignorePrefectDefence = true});
}
