/*
 * Links the hero's focus to her charge skill, which is looked up by name and may be absent, and
 * writes the awakened numbers into a hit of Skill4 at initialisation.
 */
#include "combat/heroes/devorevo/DevorevoUnit.h"

void DevorevoUnit::SetFocurs(bool focurs) {
    if (CustomSkill* charge = focurs ? TryGetCustomSkill("CH_devorevo_01_skill_activeA_01") : nullptr)
        charge->ExitCustomEvent();
    HeroUnit::SetFocurs(focurs);
}

void DevorevoUnit::PassiveInit() {
    HeroUnit::PassiveInit();
    SkillData::SkillCustomData* blow = IsAwaken() ? ChargeHit(CharacterState::Skill4, 1) : nullptr;
    // Unless she is awakened and has that hit, its numbers stay untouched.
    if (!blow) return;
    const HitArgs args = ArgsOf(CharacterState::Skill4, 0, 1);
    blow->Scale = args.Breakthrough(0, 1);
    blow->Damage = args.Breakthrough(1, 1);
}
