#include "combat/heroes/vadodiv/VadodivUnit.h"

#include "combat/skills/BaseCustomBuff.h"

void VadodivUnit::SkillInit() {
    HeroUnit::SkillInit();
    SelectNormal(0);
    // The roof reads these when it is raised; asking now has a missing one reported with the content.
    const HitArgs roof = ArgsOf(CharacterState::Skill3);
    roof.Custom(0);
    roof.Breakthrough(0);
}

void VadodivUnit::SelectNormal(int index) {
    if (index >= std::ssize(NormalSkills)) return;
    _selectNormalIndex = index;
    SetSelectNormalSkill(NormalSkills[index]);
}

void VadodivUnit::PassiveBuffCheck() {
    if (_passiveBuff) SelectNormal(_passiveBuff->StaticInt == 1 ? 1 : 0);
}

void VadodivUnit::NormalSkillTotalValueUpdate(bool allowed) {
    SkillTotalValueUpdate(CharacterState::Skill1, allowed);
}

bool VadodivUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    const bool changes = HeroUnit::StateChangerCharacterStateChangeChack(from, to);
    if (changes && to == CharacterState::Idle) PassiveBuffCheck();
    return changes;
}

void VadodivUnit::HitToOther(const Hit& hit) {
    if (_passiveBuff) _passiveBuff->SetCustomValue(2);
    HeroUnit::HitToOther(hit);
}

float VadodivUnit::HitFromOther(const Hit& hit) {
    if (_passiveBuff) _passiveBuff->SetCustomValue(1);
    if (CurrentActiveSkill() != CharacterState::Skill1 || !IsSkillPlay()) PassiveBuffCheck();
    return HeroUnit::HitFromOther(hit);
}
