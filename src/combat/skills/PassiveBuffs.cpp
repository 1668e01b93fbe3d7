/*
 * Decides for heroes' passive buffs when each is in force, which is what Check answers.
 * OnBuffAdded reads the limits from the buff, and a setter starts the effect, in the timed ones by
 * putting the buff's clock back to 0. Check then compares that clock, or the hero's state, with
 * the limit.
 */
#include "combat/skills/PassiveBuffs.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/input/InputManager.h"
#include "engine/base/Random.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"

void VirezidPassiveBuff::OnBuffAdded() {
    _limit = _buff->BuffTime();
    SetCustomBool(false);
}

void VirezidPassiveBuff::SetCustomBool(bool value) {
    // Setting the flag again while it is in force starts the time anew, so the effect is
    // prolonged.
    if (value && _buff) _buff->SetCurrentBuffTime(0);
    BaseCustomBuff::SetCustomBool(value);
}

bool VirezidPassiveBuff::Check(float) {
    if (!_buff) return false;
    if (CustomBool() && _buff->CurrentBuffTime() >= _limit) SetCustomBool(false);
    return CustomBool();
}

void DezidevPassiveBuff::SetCustomBool(bool value) {
    // The option value is a chance in units of 0.00001: 30000 gives 0.3, so about three settings
    // in ten go through. A failed roll changes nothing, and an effect already running keeps its
    // time.
    if (value && (!_buff || Random::Value() > static_cast<float>(_buff->OptionValue()) * 0.00001f)) return;
    VirezidPassiveBuff::SetCustomBool(value);
    if (value)
        _aiModule->CustomEffectOn();
    else
        _aiModule->CustomEffectOff();
}

void DevorevoPassiveBuff::OnBuffAdded() {
    // The option value is a percentage: 50 with a maximum of 1000 hit points gives 500. It is
    // worked out once, so later changes of the maximum do not move the limit.
    _limit = static_cast<float>(_buff->BuffTableData().option_value) * 0.01f * _aiModule->MaxHitPoint();
}

bool DevorevoPassiveBuff::Check(float) { return _aiModule->CurrentHitPoint() >= _limit; }

void ZovurPassiveBuff::OnBuffAdded() {
    _limit = _buff->BuffTime();
    SetCustomBool(false);
    ZovurState = ZovurPassiveState::Wait;
    // Whole-number division drops the rest: 2500 gives 2 seconds, not 2.5.
    const int wholeSeconds = _buff->OptionValue() / 1000;
    _coolTime = static_cast<float>(wholeSeconds);
}

void ZovurPassiveBuff::SetCustomBool(bool value) {
    // A setting counts only in Wait. During Running or CoolTime it clears the flag and leaves the
    // state and its clock alone.
    const bool starts = value && _buff && ZovurState == ZovurPassiveState::Wait;
    BaseCustomBuff::SetCustomBool(starts);
    if (!starts) return;
    _buff->SetCurrentBuffTime(0);
    ZovurState = ZovurPassiveState::Running;
}

bool ZovurPassiveBuff::Check(float deltaTime) {
    if (ZovurState == ZovurPassiveState::Running) return _buff && _limit >= _buff->CurrentBuffTime();
    if (ZovurState == ZovurPassiveState::CoolTime) {
        _nowCoolTime += deltaTime;
        // Back in Wait the answer is still false; the flag has to be set again to start.
        if (_coolTime <= _nowCoolTime) ZovurState = ZovurPassiveState::Wait;
    }
    return false;
}

void ZovurPassiveBuff::ChangeEvent(bool active) {
    if (active || ZovurState != ZovurPassiveState::Running) return;
    ZovurState = ZovurPassiveState::CoolTime;
    _nowCoolTime = 0;
}

void AttackPassiveBuff::OnBuffAdded() {
    _limitTime = _buff->BuffTime();
    _buff->StackClear();
    SetCustomValue(0);
}

void AttackPassiveBuff::SetCustomValue(int value) {
    // Only 1 adds a stack. Other values go straight to the base.
    if (value != 1) return BaseCustomBuff::SetCustomValue(value);
    if (!_buff) return;
    _buff->SetCurrentBuffTime(0);
    _buff->Addtive(0);
    _aiModule->AddBuffValueOutSide(*_buff);
    _customValue = CurrentReiterationCount();
}

bool AttackPassiveBuff::Check(float) {
    if (!_buff) return false;
    if (_buff->CurrentBuffTime() >= _limitTime) {
        _buff->StackClear();
        SetCustomValue(0);
        // The call above reaches a subclass's setter, which may return early, so StaticInt is
        // cleared here in any case.
        StaticInt = 0;
    }
    return _customValue > 0;
}

void VadodivPassiveBuff::SetCustomValue(int value) {
    if (value == 2) {
        if (StaticInt == 1 && _buff) _buff->SetCurrentBuffTime(0);
        return;
    }
    // A repeated value is dropped, except 1, which has to add a stack each time.
    if (value != 1 && value == _customValue) return;
    AttackPassiveBuff::SetCustomValue(value);
    if (value == 0 || value == 1) SetFull(value == 1 && CurrentReiterationCount() == MaxReiterationCount());
}

void VadodivPassiveBuff::SetFull(bool full) {
    if (!_aiModule->GetSkillData(CharacterState::Skill1)) return;
    StaticInt = full ? 1 : 0;
    const Skill_Hit_TableData* hit = _aiModule->PassiveHit();
    if (hit && !hit->HitBuffDatas().BuffNameList.empty())
        _aiModule->HideParticle(hit->HitBuffDatas().BuffNameList.front());
}

void VodiderePassiveBuff::SetCustomValue(int value) {
    // Other values, 0 among them, are ignored, so the counter follows only the stacks.
    if (!_buff || (value != 1 && value != 2)) return;
    if (value == 1)
        _buff->Addtive(0);
    else
        _buff->RemoveStack();
    _customValue = CurrentReiterationCount();
}

bool NoneCombatPassiveBuff::Check(float) {
    // Without an InputManager the hero counts as out of combat.
    return _aiModule->Focurs() && !(InputManager::IsInstance() && InputManager::Instance()->IsCombat());
}
