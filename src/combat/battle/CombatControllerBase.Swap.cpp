/*
 * Brings a waiting hero into the fight and keeps a cooldown for each place in the team. A press
 * opens an aim through TimeScaleEvent; the release, or the aim's callback, closes it and has
 * ActiveLinkSkill make the change. Automatic play skips the aim. Strikers take a path of their own
 * that neither asks for a cooldown nor starts one. CreatCoolTimeData or AddCoolTimeData must have
 * run first, because a place without an entry counts as cooling down.
 */
#include "combat/battle/CombatControllerBase.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"

namespace {

constexpr float LongestSwapAim = 5;  // real seconds

std::string WholeSecondsText(float seconds) { return std::to_string(SaturatingCast(seconds)); }

}  // namespace

bool CombatControllerBase::IsBringingIn() const {
    // Skills and swaps share _aim. An aim whose skillState is None belongs to a swap, as set in
    // SelectCharacterSwapSkillDown.
    return _aim.isActive && _aim.request.skillState == CharacterState::None;
}

bool CombatControllerBase::SelectCharacterSwapSkillDown(int index, const SwapPress& press) {
    AIModule* hero = TryGetPlayer(index);
    if (IsTimeHeld() || !hero || hero->This().IsDead() || hero->isActive() || hero->ChangeDisableSoon ||
        hero == _selectModule)
        return false;
    // One at a time.
    if (IsBringingIn() || IsChangeCoolTime(index)) return false;
    if (press.fromAuto) {
        ActiveLinkSkill(index, true);
        // True says that the press was accepted, not that the hero has come: ActiveLinkSkill makes
        // its own checks and may still refuse.
        return true;
    }
    if (press.pointerId) Call(press.onAccepted);
    SkillDecalDimOn();
    SkillNavigationOn(Consts::SKILL_ACTION_TYPE::manual, 0, 0);
    TimeScaleEvent({.maxTime = LongestSwapAim,
                    .callback = [this, index] { SelectCharacterSwapSkillUp(index); },
                    .customIndex = press.pointerId.value_or(press.fromPad ? AimRequest::PadSwapKey : index),
                    .skillState = CharacterState::None});
    return true;
}

void CombatControllerBase::SelectCharacterSwapSkillUp(int index) {
    // If the aim has already ended, a late release brings nobody in.
    if (!_aim.isActive) return;
    TimeSclaeEventStop(false);
    ActiveLinkSkill(index, false);
}

void CombatControllerBase::ActiveLinkSkill(int index, bool fromAuto) {
    AIModule* member = TryGetPlayer(index);
    if (!member || !_selectModule) return;
    AIModule& incoming = member->This();
    // An aim may end without him, so only coming starts his cooldown.
    if (incoming.IsDead() || incoming.isActive() || !CanSelectModuleChange(index, false)) return;

    AIModule& outgoing = *_selectModule;
    // Set through both the change and the press of Skill6, and cleared at the end even if no skill
    // started.
    incoming.LinkReady = true;
    // He appears where the outgoing hero stands. After an aim he faces the aimed way, in automatic
    // play the way the other one faced.
    outgoing.ChangeModule(incoming, outgoing.Position(), fromAuto ? outgoing.Rotation() : NavigationRot(),
                          true);
    incoming.SkillButtonInputDown(CharacterState::Skill6, true, fromAuto);
    // The skill's animation ends this defence, once. One that cools down plays none.
    if (incoming.IsSkillActive() && !std::exchange(incoming.ChangeRaady, true))
        incoming.PerfectDefenseEnable();
    incoming.LinkReady = false;
}

void CombatControllerBase::ActiveStrikerSkill(int index) {
    AIModule* striker = TryGetPlayer(index);
    SkillData* strike = striker ? striker->GetSkillData(CharacterState::Skill4) : nullptr;
    if (!strike || striker->isActive() || !_selectModule) return;
    strike->SkillUseData.SetSkillEnable(true);
    // Asked after enabling the skill and before anything is shown, so a striker whose skill isn't
    // possible doesn't appear at all.
    if (!strike->SkillUseData.Possible()) return;
    striker->LinkReady = true;
    _selectModule->StrikerShowModule(*striker, _selectModule->Position(), _selectModule->Rotation());
    striker->SkillButtonInputDown(CharacterState::Skill4);
    striker->LinkReady = false;
    // One who refuses has no skill whose end would send him away.
    if (!striker->IsSkillActive() && strike->SkillUseData.Possible()) striker->HideModule();
}

void CombatControllerBase::CreatCoolTimeData(int count) {
    // Starts afresh: running cooldowns are dropped, along with the listeners on their events.
    _swapCoolTimes.clear();
    for (int i = 0; i < count; ++i) AddCoolTimeData();
}

void CombatControllerBase::AddCoolTimeData() {
    // The table holds milliseconds, so 5000 becomes 5 seconds.
    _swapCoolTimes.emplace_back().length =
        shorthands::Define("qn_character_change_cooltime").opt_01_float * 0.001f;
}

SwapCoolTime* CombatControllerBase::GetSwapCoolTime(int index) {
    const bool exists = index >= 0 && index < std::ssize(_swapCoolTimes);
    return exists ? &_swapCoolTimes[index] : nullptr;
}

bool CombatControllerBase::IsChangeCoolTime(int index) const {
    // An index outside the list counts as cooling down. This is why CanSelectModuleChange can use
    // the pointer from GetSwapCoolTime without a null check.
    return index < 0 || index >= std::ssize(_swapCoolTimes) || _swapCoolTimes[index].remaining > 0;
}

// More than a question: when it agrees in the ordinary case, it also starts the cooldown. Forced,
// or while _theWorld is active, it agrees without starting one.
bool CombatControllerBase::CanSelectModuleChange(int index, bool force) {
    if (force || _theWorld.isActive) return true;
    if (IsChangeCoolTime(index)) return false;
    SwapCoolTime& coolTime = *GetSwapCoolTime(index);
    coolTime.remaining = coolTime.length;
    coolTime.OnStart.Raise(WholeSecondsText(coolTime.length));
    return true;
}

// At most one cooldown ends in a frame.
void CombatControllerBase::UpdateGlobalSelectModuleChangeTime() {
    for (SwapCoolTime& coolTime : _swapCoolTimes) {
        if (coolTime.remaining <= 0) continue;
        // Follows the heroes' time: with toHeroes at 0.5, a frame of 0.02 seconds takes off 0.01,
        // and at 0 the cooldown stands still.
        coolTime.remaining -= Clock::DeltaTime() * _time.toHeroes;
        // What is left is now zero or less, so later calls skip this entry and OnEnd is raised
        // once per cooldown.
        if (coolTime.remaining <= 0) return coolTime.OnEnd.Raise();
        coolTime.OnPrograss.Raise(WholeSecondsText(coolTime.remaining));
    }
}
