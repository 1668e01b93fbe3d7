/*
 * Chooses between the two forms of the normal attack by one passive buff, which both hit handlers
 * write to and PassiveBuffCheck reads. A hit dealt sets the buff's custom value to 2, a hit taken
 * sets it to 1, and the choice goes by whether StaticInt is 1.
 */
#include "combat/heroes/vadodiv/VadodivUnit.h"

#include "combat/heroes/kit/SkillForms.h"
#include "combat/skills/BaseCustomBuff.h"

namespace {

constexpr SkillForms VadodivNormalAttack{CharacterState::Skill1, CharacterState::Skill11};

}  // namespace

void VadodivUnit::SkillInit() {
    HeroUnit::SkillInit();
    // The roof reads these when it is raised; asking now has a missing one reported with the content.
    const HitArgs roof = ArgsOf(CharacterState::Skill3);
    roof.Custom(0);
    roof.Breakthrough(0);
}

void VadodivUnit::PassiveBuffCheck() {
    if (_passiveBuff) VadodivNormalAttack.Select(*this, _passiveBuff->StaticInt == 1);
}

void VadodivUnit::NormalSkillTotalValueUpdate(bool allowed) {
    SkillTotalValueUpdate(CharacterState::Skill1, allowed);
}

bool VadodivUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    const bool changes = HeroUnit::StateChangerCharacterStateChangeChack(from, to);
    // Entering Idle makes up for the check that HitFromOther leaves out while Skill1 is playing.
    if (changes && to == CharacterState::Idle) PassiveBuffCheck();
    return changes;
}

void VadodivUnit::HitToOther(const Hit& hit) {
    if (_passiveBuff) _passiveBuff->SetCustomValue(2);
    HeroUnit::HitToOther(hit);
}

float VadodivUnit::HitFromOther(const Hit& hit) {
    if (_passiveBuff) _passiveBuff->SetCustomValue(1);
    // A running Skill1 keeps the form that it began with, so the check waits until Idle.
    if (CurrentActiveSkill() != CharacterState::Skill1 || !IsSkillPlay()) PassiveBuffCheck();
    return HeroUnit::HitFromOther(hit);
}
