#include "combat/heroes/bangno/BangnoUnit.h"

#include "state/stats/SkillInfo.h"

void BangnoUnit::PassiveInit() {
    if (const auto passive = IsAwaken() ? SkillInfoOf(CharacterState::Passive) : nullptr)
        passive->AddBuffMultiplierAddtiveValue("awaken", ArgsOf(CharacterState::Passive).Breakthrough(0),
                                               true);
    HeroUnit::PassiveInit();
    if (GetSkillData(CharacterState::Skill3))
        _damagePercent = ArgsOf(CharacterState::Skill3).Custom(0, _damagePercent);
}

void BangnoUnit::CustomUnitEvent(const std::string& arg) {
    if (arg != "Damage") return;
    const float price = std::min(MaxHitPoint() * _damagePercent, CurrentHitPoint() - 1);
    if (price > 0)
        DamageCheck(
            {.amount = price, .type = DamageUIType::Critical, .source = this, .ignorePrefectDefence = true});
}
