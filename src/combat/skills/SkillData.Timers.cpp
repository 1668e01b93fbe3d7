/*
 * Runs a skill's two timers, the cooldown that gives back stacks and the window in which a combo
 * can go on. Both are routines that advance by physics steps in the owner's time and report
 * through events. CoolTimeProcess goes round until the stacks are full, while CoolTimeClear ends
 * everything at once. ComboTimeCheck opens the window and closes it when its time is up.
 */
#include "combat/skills/SkillData.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillRows.h"

namespace {

// One physics step in the time of a skill's unit.
float StepOfOwner(const AIModule* owner) {
    return owner ? owner->UnitFixedDeltaTime() : Clock::PhysicsStep();
}

// Timers run on the battle; where there is none, on the unit.
void StartTimer(RoutineSlot& slot, AIModule* owner, Routine timer) {
    Component* host = GameManager::CurrentBattle();
    if (!host) host = owner;
    if (host) slot.Restart(*host, std::move(timer));
}

}  // namespace

// From milliseconds to seconds: 8000 becomes 8.
void SkillData::UpdateMaxCoolTime() { MaxCoolTime = _skillInfo ? _skillInfo->GetCoolTime() * 0.001f : 0; }

void SkillData::StartCoolTimePrecess(float startCoolTime, std::function<void()> callBack) {
    if (callBack) _coolTimeCheckCallback.Add(std::move(callBack));
    // A timer already running is left as it is; the new start time is dropped, but the callback
    // has been added.
    if (!_coolTimeCheckCoroutine.Running())
        StartTimer(_coolTimeCheckCoroutine, Master, CoolTimeProcess(startCoolTime));
}

void SkillData::StopCoolTimePrecess() {
    if (!_coolTimeCheckCoroutine.Running()) return;
    _coolTimeCheckCoroutine.Stop();
    // The list is emptied before it is raised, so a callback added by a listener goes into the new
    // list.
    std::exchange(_coolTimeCheckCallback, {}).Raise();
}

Routine SkillData::CoolTimeProcess(float startCoolTime) {
    while (!SkillUseData.IsStackFull()) {
        if (CurrentCoolTime == 0) SkillUseData.SetCoolTime(true);
        // Only the first round uses the given time. With two stacks missing, a start of 3 and a
        // maximum of 8, the rounds take 3 and then 8 seconds.
        CurrentCoolTime = startCoolTime == FullTime ? MaxCoolTime : startCoolTime;
        startCoolTime = FullTime;
        OnSkillCoolTimeStartEvent.Raise();
        // A cooldown of 0 would skip the loop below, so this wait keeps the rounds from running
        // through without a pause.
        if (!IsCoolTime()) co_await NextFrame();
        while (IsCoolTime()) {
            co_await PhysicsStep();
            CurrentCoolTime = std::max(CurrentCoolTime - StepOfOwner(Master), 0.0f);
            OnSkillCoolTimeChangeEvent.Raise(CoolTimeWeight(), CurrentCoolTime);
        }
        // A listener may take the skill out of its slot.
        const auto self = shared_from_this();
        EndCoolTimeCycle();
        // When self is the last owner, the skill goes with it, so the loop must not read its
        // stacks again.
        if (self.use_count() == 1) co_return;
    }
}

void SkillData::EndCoolTimeCycle() {
    CurrentCoolTime = 0;
    SkillUseData.SetCoolTime(false);
    SkillStateChange(SkillState::CoolTimeEnd);
    SkillUseData.SetLocalStack(SkillUseData.LocalStack() + 1);
    OnSkillCoolTimeEndEvent.Raise();
    _coolTimeCheckCallback.Raise();
}

void SkillData::CoolTimeOnly(float coolTimePercent, std::function<void()> callBack) {
    // Only the first step of a combo uses up a stack.
    if (FirstCombo()) SkillUseData.SetLocalStack(SkillUseData.LocalStack() - 1);
    // FullTime is a marker and is passed on unmultiplied; otherwise the value is a share, 0.5 of 8
    // seconds giving 4.
    StartCoolTimePrecess(coolTimePercent == FullTime ? FullTime : MaxCoolTime * coolTimePercent,
                         std::move(callBack));
}

void SkillData::CoolTimeFixValueDiscound(float seconds) {
    if (CurrentCoolTime == 0) return;
    CurrentCoolTime = std::max(CurrentCoolTime - seconds, 0.0f);
    if (IsCoolTime())
        OnSkillCoolTimeChangeEvent.Raise(CoolTimeWeight(), CurrentCoolTime);
    else
        CoolTimeClear();
}

void SkillData::CoolTimeClear() {
    OnSkillCoolTimeChangeEvent.Raise(CoolTimeWeight(), CurrentCoolTime);
    CurrentCoolTime = 0;
    SkillUseData.SetCoolTime(false);
    SkillUseData.StackReset();
    SkillStateChange(SkillState::CoolTimeEnd);
    OnSkillCoolTimeEndEvent.Raise();
    // Comes last, so the callbacks it raises find the cooldown already cleared.
    StopCoolTimePrecess();
}

void SkillData::StartComboTimeCheckCoroutine(float comboTime) {
    const Skill_TableData* row = CurrnetSkillTalbeData();
    if (!row || row->skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo_link) return;
    StopComboTimeCheckCoroutine();
    // The row holds milliseconds, so 1500 gives a window of 1.5 seconds.
    if (comboTime == FullTime) comboTime = static_cast<float>(row->skill_combo_time) * 0.001f;
    StartTimer(_comboTimeCheckCoroutine, Master, ComboTimeCheck(comboTime));
}

void SkillData::StopComboTimeCheckCoroutine() {
    _currentComboTime = 0;
    OnSkillComboTimeEndEvent.Raise();
    if (!_comboTimeCheckCoroutine.Running()) return;
    _comboTimeCheckCoroutine.Stop();
    IsComboTime = false;
}

Routine SkillData::ComboTimeCheck(float comboTime) {
    CanComboInput = true;
    IsComboTime = true;
    _currentComboTime = 0;
    // Fixed when the window opens; a later change of AddComboTime counts from the next one.
    _temMaxComboTime = comboTime + AddComboTime;
    OnSkillComboTimeStartEvent.Raise();
    while (_currentComboTime < _temMaxComboTime) {
        co_await PhysicsStep();
        _currentComboTime += StepOfOwner(Master);
        OnSkillComboTimeChangeEvent.Raise(ComboTimeWeigt());
    }
    CanComboInput = false;
    _currentComboTime = 0;
    OnSkillComboTimeEndEvent.Raise();
    // While the animation still plays, the end is not reported from here.
    if (!IsAniPlay) SkillStateChange(SkillState::PlayEnd);
    // Cleared last, so listeners to the end event still see the flag set.
    IsComboTime = false;
}

void SkillData::ComboButtonInput() {
    // One press closes the input until ComboTimeCheck opens it again; on the last step the flag is
    // left alone.
    if (!LastCombo()) CanComboInput = false;
}
