#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"

namespace {

constexpr float AppearSpeed = 1.5f;
constexpr float VanishSpeed = 1;

void BringOnField(AIModule& hero, glm::vec3 position, glm::quat rotation) {
    hero.SetRotation(rotation);
    hero.SetPosition(position);
    hero.SetActiveInBattle(true);
    hero.Dissolve(true, AppearSpeed);
}

}  // namespace

void AIUnit::ChangeModule(AIModule& target, glm::vec3 pos, glm::quat rot, bool /*link*/) {
    constexpr float groundLevel = -0.05f;
    Changing = true;
    target.LastPivotRotate = LastPivotRotate;
    target.HasLastAIModule = true;
    BringOnField(target, {pos.x, groundLevel, pos.z}, rot);

    ChangeDisableSoon = true;
    const bool isBusy = IsSkillPlay() || GetHitState() != HitState::None;
    if (isBusy) {
        SetCombo(true);
        CustomSkillStop();
    }
    if (Battle()) Battle()->SetSelectModule(&target);
    if (!isBusy) HideModule();
    target.PlaySpawnSound();
    Changing = false;
}

void AIUnit::StrikerShowModule(AIModule& striker, glm::vec3 pos, glm::quat rot) {
    if (Battle() && Battle()->IsMoveInput()) rot = AimRotation(LastPivotRotate);
    striker.LastPivotRotate = LastPivotRotate;
    striker.LastPivotPoint = LastPivotPoint;
    BringOnField(striker, pos, rot);
    striker.SetAiState(AiState::Hold);
    striker.ChangeDisableSoon = true;
    striker.StrikerShowEvent();
}

void AIUnit::LinkChangeInit() {
    _hitState.AddOnStateChangeEnumEvent(HitState::None, this, &AIUnit::ChangeCheck);
    _characterState.AddOnStateChangeEnumEvent(CharacterState::Idle, this, &AIUnit::ChangeCheck);
}

void AIUnit::ChangeCheck() {
    if (ChangeDisableSoon && ActiveInHierarchy()) HideModule();
}

void AIUnit::HideModule() {
    // Ending its skill makes it idle, which asks for this again.
    if (std::exchange(_isHiding, true)) return;
    ForceDisposeSkill(true, false);
    InputVelocityClear();
    AddForceClear();
    StopAiAndAllCoroutine();
    StopTeamCoroutine();
    if (IsDead())
        FinishHiding();
    else
        HideDissolve();
}

void AIUnit::HideDissolve() {
    SetAiState(AiState::Manual);
    Dissolve(false, VanishSpeed, [this] {
        SetActiveInBattle(false);
        FinishHiding();
    });
}

void AIUnit::FinishHiding() {
    SetCurrentActiveSkill(CharacterState::None);
    SetAiState(AiState::Manual);
    ChangeDisableSoon = _isHiding = false;
    SetCombo(false);
}

void AIUnit::ActiveEvent(bool active) {
    if (!active) {
        StoreMainTarget(nullptr);
        if (ActiveSelf()) SetActive(false);
        return SetUnitTimeScale(1);
    }
    EffectOff();
    if (!ActiveSelf()) SetActive(true);
    LateAiInit();
    GlobalCoolTimeCheck();
}
