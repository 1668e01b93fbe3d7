/*
 * Counts landed hits for the passive and takes stack limits from the skills' arguments. The count
 * runs on from one attack event to the next until it reaches ten or she becomes active again. The
 * passive's limit is written to the buff objects themselves, so it is set at initialisation and
 * again at each activation.
 */
#include "combat/heroes/divu/DivuUnit.h"

#include "combat/skills/BaseCustomBuff.h"
#include "engine/base/Numbers.h"

void DivuUnit::PassiveInit() {
    _passiveBuff = AddPassiveBuffs();
    RaisePassiveCap();
    using enum CharacterState;
    // Each slot is paired with the breakthrough that it needs: at level 2 only Skill2 and Skill3
    // store uses, from 3 on Skill4 too.
    for (const auto& [slot, level] : {std::pair(Skill2, 1), {Skill3, 1}, {Skill4, 3}})
        if (SkillData* skill = GetSkillData(slot); skill && Breakthrough >= level)
            skill->SkillUseData.SetMaxStack(SaturatingCast(ArgsOf(slot).Breakthrough(0)));
}

void DivuUnit::RaisePassiveCap() {
    if (!IsAwaken()) return;
    for (const Passive& passive : _passives)
        if (passive.buff)
            passive.buff->ReiterationCount =
                SaturatingCast(ArgsOf(CharacterState::Passive).Breakthrough(0, 1));
}

void DivuUnit::ActiveEvent(bool active) {
    HeroUnit::ActiveEvent(active);
    if (!active) return;
    _comboCount = 0;
    // A new life brings new buffs.
    RaisePassiveCap();
}

int DivuUnit::AnimationAttackActiveEvent(std::string_view hitKey, const AttackEvent& event) {
    constexpr int hitsForStack = 10;
    const int struck = HeroUnit::AnimationAttackActiveEvent(hitKey, event);
    _comboCount += struck;
    if (_comboCount < hitsForStack) return struck;
    // One event reaches the passive at most once, and the surplus is dropped: 8 and 5 more make
    // 13, and the count starts again at 0.
    _comboCount = 0;
    if (_passiveBuff) _passiveBuff->SetCustomValue(1);
    return struck;
}
