#pragma once

#include "engine/base/Event.h"

// Everything that decides whether a skill can be used now: its stacks, its limit of uses, its owner's DP and
// buffs, and a switch of its own. The unit's choice of skills and the buttons follow `Possible`. A copy keeps
// the listeners.
class SkillUseData {
public:
    bool Possible() const { return _possible; }

    int LocalStack() const { return _localStack; }
    void SetLocalStack(int stacks);
    int MaxStack() const { return _maxStack; }
    // Also fills the stacks; 0 is taken as 1.
    void SetMaxStack(int stacks);
    bool IsStackFull() const { return _localStack == _maxStack; }
    void StackReset() { SetLocalStack(_maxStack); }

    bool UseCountLimit() const { return _useCountLimit; }
    void SetUseCountLimit(bool reached) { Set(_useCountLimit, reached); }
    bool CoolTime() const { return _coolTime; }
    void SetCoolTime(bool running) { Set(_coolTime, running); }
    bool NotEnoughDp() const { return _notEnoughDp; }
    void SetNotEnoughDp(bool lacking) { Set(_notEnoughDp, lacking); }
    bool BuffPass() const { return _buffPass; }
    void SetBuffPass(bool allowed) { Set(_buffPass, allowed); }
    // Whether it may be used with no stack left.
    bool IgnoreCooltime() const { return _ignoreCooltime; }
    void SetIgnoreCooltime(bool ignore) { Set(_ignoreCooltime, ignore); }
    bool SkillEnable() const { return _skillEnable; }
    void SetSkillEnable(bool enable);

    Event<bool> OnSkillPossibleEvent;  // when it changes
    // These two are raised whenever their value is set, also to what it was.
    Event<bool> OnSkillEnableEvent;
    Event<int> OnSkillStackChangeEvent;

private:
    void Set(bool& flag, bool value);
    void PossibleCheck();

    int _localStack = 0;
    int _maxStack = 3;
    bool _useCountLimit = false;
    bool _coolTime = false;
    bool _notEnoughDp = false;
    bool _buffPass = true;
    bool _skillEnable = true;
    bool _ignoreCooltime = false;
    bool _possible = true;
};
