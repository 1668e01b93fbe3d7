/*
 * Takes a button press through to a running skill step. SkillButtonInputDown filters the press,
 * and SkillSelectAndActive sorts it by what is running: a first start, an interruption by dash or
 * another skill, or a further press of the same slot. These paths meet in SkillActive, which takes
 * combo input and sets the character state. SkillStateChangeEvent then either opens an aim that
 * waits for the button's release or starts the step, whose cost, timers and animation
 * SkillCrossFade handles. _skillCancelState is the window that decides what may interrupt, and
 * starting a step closes it.
 */
#include "combat/units/AISkillUser.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/skills/SkillData.h"
#include "engine/animation/Animator.h"
#include "tables/battle/SkillRows.h"

namespace {

// Only the first step needs a charge; later steps belong to a combo already begun.
bool HasNoCharge(const SkillData& skill) { return skill.FirstCombo() && !skill.HasStack(); }

bool IsCoolingDown(const SkillData& skill) {
    // Cooling doesn't count while combo input is open, nor for stack skills, which are held back
    // by their charges instead.
    return skill.IsCoolTime() && !skill.CanComboInput && !skill.IsStackSkill();
}

bool IsSpent(const SkillData& skill) { return skill.LastCombo() && skill.State() == SkillState::PlayEnd; }

// What fires without a cast needs no window in the running skill.
bool CanFireBeside(const SkillData& skill, bool inHitLag) {
    // Hit lag lifts the cooldown here, but not the need for a charge or the bar on a finished last
    // step.
    return !HasNoCharge(skill) && (inHitLag || !IsCoolingDown(skill)) && !IsSpent(skill);
}

}  // namespace

// Decides by slot whether buffs and interaction let a press through. A dash ignores Interaction
// but needs movement as well as skills to be allowed. Slots that are neither attack, dash nor
// skill pass as long as the unit lives.
bool AISkillUser::TakesPress(CharacterState slot) const {
    if (IsDead()) return false;
    if (slot == SelectNormalSkill()) return BuffPassAttack() && !Interaction;
    if (slot == CharacterState::Dash) return BuffPassSkill() && BuffPassMove();
    return !IsSkillSlot(slot) || (BuffPassSkill() && !Interaction);
}

// The result says that the press was taken, not that a skill started, because SkillSelectAndActive
// may still refuse it. A dash returns false even when it goes off, and raises no input-down event.
bool AISkillUser::SkillButtonInputDown(CharacterState slot, bool force, bool fromAuto) {
    if (!fromAuto && !IsPvp() && Battle()) Battle()->ToForceAutoOff();
    // Recorded before any refusal, so the held state stays right for a press that has no effect.
    SkillButtonPress.Set(slot, true);
    if (!TakesPress(slot)) return false;
    AiStateSwipeDelayReset();
    SkillSelectAndActive(slot, force);
    if (slot == CharacterState::Dash) return false;
    _onInputDownEvent.OnCustomEvent(slot);
    return true;
}

void AISkillUser::SkillButtonInputUp(CharacterState slot) {
    SkillButtonPress.Set(slot, false);
    // An aim opened by StartAim listens to this event to let its skill go.
    _onInputUpEvent.OnCustomEvent(slot);
}

// Fails only for a player's Skill6 with no skill in it. The out parameter is written in every
// case, since SkillDPCheck depends on it.
bool AISkillUser::Skill6Check(CharacterState slot, const SkillData* skill, bool& isSwapSkill) {
    isSwapSkill = _playState == PlayState::Player && slot == CharacterState::Skill6;
    return !isSwapSkill || skill;
}

bool AISkillUser::SkillDPCheck(const SkillData* skill, bool isSwapSkill) {
    if (isSwapSkill) return true;
    // Points are needed just to begin. With 20 points and a cost of 30 the first step is refused,
    // while a later step, or a step already playing, passes.
    return skill && (skill->GetCostDP(*this) <= CurrentDp() || !skill->FirstCombo() || skill->IsAniPlay);
}

void AISkillUser::SkillSelectAndActive(CharacterState slot, bool force) {
    const auto skill = _skillInventory.Get(slot);
    bool isSwapSkill = false;
    if (!Skill6Check(slot, skill.get(), isSwapSkill) || !CustomCheck(slot) ||
        !SkillDPCheck(skill.get(), isSwapSkill) || !skill)
        return;
    if (!IsSkillActive()) return StartFirstSkill(*skill);

    // A forced press without a stack depends on the rule. With forceNeedsStack it stays forced and
    // the interrupt methods refuse it; without the rule it is treated as an ordinary press.
    const bool isForced = force && (skill->HasStack() || _selectionRules.forceNeedsStack);
    if (slot == CharacterState::Dash) return InterruptByDash(*skill, isForced);
    if (!IsSkillSlot(slot)) return;
    if (slot != CurrentActiveSkill()) return InterruptBySkill(*skill, isForced);
    PressAgain(*skill, force);
}

void AISkillUser::StartFirstSkill(SkillData& skill) {
    const CharacterState slot = skill.Slot;
    if (slot == CharacterState::Dash || IsSkillSlot(slot)) {
        // The rule decides whether cooling blocks a start from rest. If it doesn't, a finished
        // last step is the one bar here, and open combo input lifts even that. The charge is
        // checked either way.
        const bool refused = _selectionRules.coolingRefusesStart ? IsCoolingDown(skill) || IsSpent(skill)
                                                                 : IsSpent(skill) && !skill.CanComboInput;
        if (refused || HasNoCharge(skill)) return;
        if (slot == CharacterState::Dash) OnDashAccepted(false);
        // Set before SkillActive, which works on the active skill and returns early if there is
        // none.
        SetCurrentActiveSkill(slot);
    }
    if (!IsNoCast(slot)) AiPathUpdate(false, false);
    SkillActive(slot, true);
}

void AISkillUser::DropAim() const {
    if (Focurs() && Battle()) Battle()->CancelSkillAim();
}

void AISkillUser::InterruptByDash(SkillData& dash, bool force) {
    constexpr CharacterState slot = CharacterState::Dash;
    if (!_selectionRules.dashInterrupts || (_selectionRules.asksComboInput && ComboInputEvent(slot))) return;
    if (!force && IsNoCast(slot)) {
        if (!CanFireBeside(dash, IsHitLag())) return;
    } else {
        using enum SkillCancelState;
        // The windows that admit a dash; hit lag is among them only if the rules say so.
        const bool isOpen = _skillCancelState == All || _skillCancelState == AllWithMove ||
                            _skillCancelState == SkillCancelState::Dash ||
                            (_skillCancelState == HitLag && _selectionRules.dashInterruptsInHitLag);
        // Force skips the window and the bar on dashing out of a dash, but still needs a stack.
        if (!dash.HasStack() || (!force && (!isOpen || CurrentActiveSkill() == slot))) return;
        DropAim();
        OnDashAccepted(force);
        HitLagEnd();
    }
    // The running skill is disposed of before the slot changes hands. A dash that needs no cast
    // leaves it running.
    if (!IsNoCast(slot)) ForceDisposeSkill(true, false);
    SetCurrentActiveSkill(slot);
    if (!IsNoCast(slot)) AiPathUpdate(false, false);
    SkillActive(slot, true);
}

// By the window that the running skill leaves. That one can be taken up again later, even if this says no.
bool AISkillUser::CanInterrupt(SkillData& skill) {
    using enum SkillCancelState;
    if (_skillCancelState != AllWithMove && _skillCancelState != HitLag && _skillCancelState != All)
        return false;
    // This side effect comes before the refusals below on purpose: it reopens combo input on the
    // running skill even when the new one is turned down.
    if (SkillData* running = GetActiveSkillData(); running && !running->LastCombo())
        running->CanComboInput = true;
    if (HasNoCharge(skill) || IsSpent(skill)) return false;
    // The fully open window disregards cooldown: a skill that is still cooling gets through with a
    // stack or open combo input.
    if (_skillCancelState == All) return skill.HasStack() || skill.CanComboInput;
    if (_skillCancelState == AllWithMove) return !IsCoolingDown(skill);
    // With hitLagOnlyForCooling a ready skill may always cut in and a cooling one during the lag
    // itself. Without it the skill has to be ready and the lag still running.
    return _selectionRules.hitLagOnlyForCooling ? !IsCoolingDown(skill) || IsHitLag()
                                                : !IsCoolingDown(skill) && IsHitLag();
}

void AISkillUser::InterruptBySkill(SkillData& skill, bool force) {
    const CharacterState slot = skill.Slot;
    if (_selectionRules.asksComboInput && ComboInputEvent(slot)) return;
    if (!force && IsNoCast(slot)) {
        if (!CanFireBeside(skill, IsHitLag())) return;
    } else {
        // Force replaces the window check with a stack check, and Skill4 can't be forced while its
        // own animation plays.
        if (force ? !skill.HasStack() || (slot == CharacterState::Skill4 && skill.IsAniPlay)
                  : !CanInterrupt(skill))
            return;
        DropAim();
        // The old action is wound up first, its lag, dash and animation, so none of it carries on
        // into the new skill.
        HitLagEnd();
        DashEnd(true);
        AnimationStop();
        AiPathUpdate(false, false);
    }
    SetCurrentActiveSkill(slot);
    SkillActive(slot, true);
}

void AISkillUser::PressAgain(SkillData& skill, bool force) {
    const CharacterState slot = skill.Slot;
    // A single-step skill has no next step to move to, so the repeat is reported separately.
    if (skill.SkillGroupCount() <= 1 && IsSkillPlay()) SameSkillInput(slot);
    if (skill.LastCombo()) return AllWithMoveSame(force, skill);

    // A step that is fading out already won't go on by itself: it ends now, and the next starts anew.
    const bool isFadingOut = _animator && _animator->NextState().name == "Idle";
    if (isFadingOut && skill.IsAniPlay) {
        SkillAnimationExitEvent(skill.PrograssIndex, true);
        // Set again after the exit event, so SkillActive below finds this slot active whatever the
        // exit did to it.
        SetCurrentActiveSkill(slot);
    }
    if (!IsNoCast(slot)) AiPathUpdate(false, false);
    // Read after the exit event, which may have changed the state. If the unit hasn't returned to
    // Idle, the state isn't set again; the change event is raised by hand below so that its
    // listeners still start the next step.
    const bool staysInState = isFadingOut && GetCharacterState() != CharacterState::Idle;
    SkillActive(slot, !staysInState);
    if (staysInState && !IsNoCast(slot))
        _characterState.ForceActiveStateChangeEnumEvent(CurrentActiveSkill());
}

// Reached from the last step of a combo. In the matching window the skill is disposed of and the
// press goes through selection again, so all the usual checks apply to the new start.
void AISkillUser::AllWithMoveSame(bool force, SkillData& skill) {
    if (force || _skillCancelState != SkillCancelState::AllWithMoveSame) return;
    ForceDisposeSkillOnlySame();
    SkillSelectAndActive(skill.Slot, false);
}

void AISkillUser::SkillActive(CharacterState slot, bool stateChange) {
    SkillData* skill = GetActiveSkillData();
    if (!skill) return;
    skill->UseTargetQuaternion = false;
    skill->TargetQuaternion = {1, 0, 0, 0};
    // A player's selected unit stops walking and calls off the attack order when it uses a skill.
    if (_playState == PlayState::Player && GetControllState() == ControllState::Selected) {
        MoveStop();
        if (Battle()) Battle()->AllPlayerAutoOffAttackOrder();
    }
    SkillFire(slot, stateChange);
}

void AISkillUser::SkillFire(CharacterState slot, bool stateChange) {
    // Input is taken before the state changes, so whatever reacts to the change already sees the
    // combo flag.
    if (SkillData* skill = GetActiveSkillData(); skill && skill->CanComboInput) {
        skill->ComboButtonInput();
        SetCombo(true);
    }
    if (stateChange) SetCharacterState(slot);
}

// A hero that is leaving the field plays its combo to the end.
bool AISkillUser::Combo() const { return _combo || GetAiState() == AiState::Hold || ChangeDisableSoon; }

void AISkillUser::SetCombo(bool combo) {
    // Hold and leaving the field override a false argument, so SetCombo(false) can't break the
    // combo then. Combo() asks the same conditions again, because they may begin after the last
    // call.
    _combo = combo || GetAiState() == AiState::Hold || ChangeDisableSoon;
    SetBool("Combo", Combo());
}

void AISkillUser::SkillStateChangeEvent(CharacterState slot) {
    const auto skill = _skillInventory.Get(slot);
    const Skill_TableData* row = skill ? skill->CurrnetSkillTalbeData() : nullptr;
    if (IsDead() || !row) return;
    using enum Consts::SKILL_ACTION_TYPE;
    // Aiming is for the focused unit under manual control. A custom action type may replace the
    // row's, but rows of type custome and the Skill6 slot never aim. Without a battle the step
    // starts at once.
    const bool aims =
        Focurs() && GetAiState() == AiState::Manual && slot != CharacterState::Skill6 &&
        row->skill_action_type != custome &&
        CustomeActionType(slot, skill->PrograssIndex).value_or(row->skill_action_type) == time_stop;
    if (aims && Battle())
        StartAim(slot, *skill, *row);
    else
        StartSkillStep(slot, *skill, *row);
}

void AISkillUser::StartAim(CharacterState slot, SkillData& skill, const Skill_TableData& row) {
    // Handed to both the button's release and the time scale event, so it can be called by either.
    // The first call removes the listener and starts the step; a second one finds IsAniPlay set
    // and leaves.
    const std::function<void()> release = Guard(this, [this, slot, &row, aimed = Ref(&skill)] {
        RemoveOnInputUpEvent(slot, row.tid);
        // A blow may have ended the aim long before the button is let go.
        if (!aimed || !Battle() || GetCharacterState() != slot || aimed->IsAniPlay) return;
        // What darkens the scene takes over from the aim.
        Battle()->SkillActiveEvent(*this, row, slot);
        Battle()->TimeSclaeEventStop(false);
        SetRotation(Battle()->NavigationRot());
        StartSkillStep(slot, *aimed, row);
    });
    // Clears a listener left from an earlier aim with the same slot and tid before adding the new
    // one.
    RemoveOnInputUpEvent(slot, row.tid);
    AddOnInputUpEvent(slot, row.tid, release);

    using enum Consts::SKILL_ACTION_TYPE;
    constexpr int shortestAim = 2;  // seconds
    Battle()->SkillDecalDimOn();
    Battle()->SkillNavigationOn(row.skill_action_type == auto_aim ? manual : row.skill_action_type, 0, 0);
    // The aim lasts at least 2 seconds: a stop time of 0 becomes 2, while 5 stays 5.
    Battle()->TimeScaleEvent({.hitCancel = true,
                              .maxTime = static_cast<float>(std::max(row.skill_stop_time, shortestAim)),
                              .callback = release,
                              .skillState = slot});
}

void AISkillUser::StartSkillStep(CharacterState slot, SkillData& skill, const Skill_TableData& row) {
    if (IsDead()) return;
    // Must come first, since it may move PrograssIndex, which the cost and the crossfade read
    // next.
    const Skill_TableData& step = SetStrikerSkill(skill, row);
    SkillCrossFade(slot, skill.GetCostDP(*this), step, skill.PrograssIndex);
    skill.SkillActive(IsStriker());
    if (skill.FirstCombo()) skill.SetUseCount(skill.UseCount() + 1);
    // The new step starts with every window closed, so ordinary interruptions wait until one is
    // opened.
    _skillCancelState = SkillCancelState::None;
}

const Skill_TableData& AISkillUser::SetStrikerSkill(SkillData& skill, const Skill_TableData& row) {
    if (!IsStriker() || row.skill_atk_type != Consts::SKILL_ATK_TYPE::a_combo) return row;
    // A striker goes straight to the last step of its normal combo: with 4 steps the index becomes
    // 3. The row is fetched again to match.
    skill.PrograssIndex = skill.SkillGroupCount() - 1;
    return *skill.CurrnetSkillTalbeData();
}

void AISkillUser::SkillCrossFade(CharacterState slot, float costDp, const Skill_TableData& row,
                                 int prograss) {
    SkillData* skill = GetSkillData(slot);
    if (!skill) return;
    DashStart(slot);
    VelocityPrograss = 0;
    SetFloatSpeed(0);
    PayForStep(slot, costDp, row, prograss);

    const SkillButtonController* buttons = Focurs() && Battle() ? Battle()->SkillButtonController() : nullptr;
    // The button shows the time left for the next press, so it is told only when a next step
    // exists and the first row allows at least 1 for it.
    if (buttons && !skill->LastCombo() && skill->GetSkillTableData(0)->skill_combo_time >= 1)
        if (SkillButton* button = buttons->GetSkillButton(slot)) button->OnSkillComboTimeStartEvent();

    CustomSkillStart(row.tid);
    // From here SkillDPCheck lets further presses through, and a late aim release is ignored.
    skill->IsAniPlay = true;
    _lastPlayAnimation = StepAnimation(*skill, row);
    if (_animator) _animator->CrossFade(_lastPlayAnimation, _stepFade, 0);
}

void AISkillUser::PayForStep(CharacterState slot, float costDp, const Skill_TableData& row, int prograss) {
    // A combo is paid for at its first step: three steps at a cost of 30 take 30 in all. A striker
    // moved to a later step pays nothing here.
    if (prograss != 0) return;
    SkillDpChange(slot, costDp, prograss);
    if (_playState == PlayState::Player && Battle())
        Battle()->TheWorldPointChange(static_cast<float>(row.charge_sp));
}

void AISkillUser::SkillDpChange(CharacterState, float costDp, int) { DpChange(-costDp); }

std::string AISkillUser::StepAnimation(SkillData&, const Skill_TableData& row) { return row.tid; }

void AISkillUser::GlobalCoolTimeCheck() { _globalCoolTimeProcess.Restart(*this, GlobalCoolTimeProcess()); }

Routine AISkillUser::GlobalCoolTimeProcess() {
    // Heroes outside PvP have no global cooldown, so the loop ends before its first frame.
    // Everyone else counts down in unit time, clamped at 0.
    _currentGlobalTime = IsPvp() || _charType != Consts::CHAR_TYPE::pc ? _globalCoolTime : 0;
    while (_currentGlobalTime > 0) {
        co_await NextFrame();
        _currentGlobalTime = std::max(_currentGlobalTime - UnitDeltaTime(), 0.0f);
    }
}

void AISkillUser::OnPreCoolTimeEventActive() { _onPreCoolTimeEvent.Raise(); }

// Picks what the unit does next. A following unit just moves on, whatever its target; others stand
// by a live target, and chase it if automatic. A unit about to leave the field is left alone.
void AISkillUser::Recycle() {
    if (ChangeDisableSoon) return;
    if (_playState != PlayState::Monster) {
        // Done before the target branch, which reads the AI state to decide whether to chase.
        if (GetControllState() == ControllState::UnSelected) SetAiState(AiState::Automatic);
        if (GetControllState() == ControllState::Follow) return MoveStart();
    }
    if (IsMainTargetLive()) {
        MoveStop();
        if (GetAiState() == AiState::Automatic) StartFollowMainTarget(false);
        return;
    }
    WhenRemovedMainTarget(nullptr, true);
    // Asked again because the call above may have found a new target; walking on is for when it
    // hasn't.
    if (!IsMainTargetLive()) MoveStart();
}
