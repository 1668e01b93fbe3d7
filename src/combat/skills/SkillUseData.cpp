/*
 * Folds the conditions for using a skill into one flag. Every setter stores its value and then
 * runs PossibleCheck, which tells the listeners only when the result flips.
 */
#include "combat/skills/SkillUseData.h"

#include <algorithm>

void SkillUseData::SetLocalStack(int stacks) {
    // Kept between 0 and the maximum, so spending from an empty skill leaves 0.
    _localStack = std::max(0, std::min(stacks, _maxStack));
    OnSkillStackChangeEvent.Raise(_localStack);
    PossibleCheck();
}

void SkillUseData::SetMaxStack(int stacks) {
    _maxStack = std::max(stacks, 1);
    StackReset();
}

void SkillUseData::SetSkillEnable(bool enable) {
    _skillEnable = enable;
    OnSkillEnableEvent.Raise(enable);
    PossibleCheck();
}

void SkillUseData::Set(bool& flag, bool value) {
    flag = value;
    PossibleCheck();
}

void SkillUseData::PossibleCheck() {
    // The cooldown flag isn't asked: a skill that is cooling down stays usable while it has a
    // stack.
    const bool possible = !_useCountLimit && (_localStack != 0 || _ignoreCooltime) && !_notEnoughDp &&
                          _buffPass && _skillEnable;
    if (possible == _possible) return;
    _possible = possible;
    OnSkillPossibleEvent.Raise(possible);
}
