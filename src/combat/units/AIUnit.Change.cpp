/*
 * Swaps heroes on the field and hands a unit's state over to another body. ChangeModule brings the
 * new hero in and hides this one at once if it is free; a busy one keeps ChangeDisableSoon set,
 * and ChangeCheck hides it when it turns idle or its hit state clears. That path needs
 * LinkChangeInit to have subscribed. Hiding ends in FinishHiding, directly for a dead unit and
 * after the dissolve for a living one.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "combat/visuals/BuffObject.h"
#include "tables/battle/BuffRows.h"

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
    // The height of pos is ignored: (3, 2, 5) becomes (3, -0.05, 5).
    BringOnField(target, {pos.x, groundLevel, pos.z}, rot);

    // Set before the skill is stopped, so that ChangeCheck can already act if stopping it makes
    // the unit idle.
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
    // Lets the striker leave through the same ChangeCheck once its skill is over.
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

// _isHiding stays set until FinishHiding, so further calls during the dissolve do nothing.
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
        // It may have been ordered a skill meanwhile.
        ForceDisposeSkill(true, false);
        EndRestraints();
        SetActiveInBattle(false);
        FinishHiding();
    });
}

void AIUnit::FinishHiding() {
    SetCurrentActiveSkill(CharacterState::None);
    SetAiState(AiState::Manual);
    // If ChangeDisableSoon stayed set, the unit would be hidden again at its first idle after
    // coming back.
    ChangeDisableSoon = _isHiding = false;
    SetCombo(false);
}

// Skills are made anew for the new body, while buffs, passives and shield checks are moved, which
// leaves this unit without them.
void AIUnit::PassOnTo(AIUnit& body) {
    body.SetRuntimeStat(_runtimeStat);
    body._skillInventory.clear();
    for (const auto& [slot, skill] : _skillInventory)
        body._skillInventory.Set(slot, skill->NewSkillData(&body));
    if (const SkillData* pack = GetSkillData(CharacterState::Skill100)) body.SoundInit(*pack);
    body._infinityShootCount = _infinityShootCount;
    body._infinityExtraPercent = _infinityExtraPercent;
    body.InfinityCustomInt1 = InfinityCustomInt1;
    body.InfinityCustomInt2 = InfinityCustomInt2;
    body.InfinityCustomBool1 = InfinityCustomBool1;

    body._allBuff = std::exchange(_allBuff, {});
    body._passives = std::exchange(_passives, {});
    body._passiveStrings = _passiveStrings;
    body._shieldChecks = std::exchange(_shieldChecks, {});
    std::swap(body.BuffAddDamage, BuffAddDamage);
    for (const auto& buff : body._allBuff)
        if (buff->BuffObject) buff->BuffObject->Init(*buff, buff->BuffTableData().status_fx, body, false);
    // The block counts must travel with the buffs that will later release them. With counts 2, 0
    // and 1 the body gains 2, 0 and 1, and this unit then drops to 0. The body goes first, as the
    // second call clears the numbers it reads.
    body.BuffValue(_buffBlockMoveCount, _buffBlockAttackCount, _buffBlockSkillCount);
    BuffValue(-_buffBlockMoveCount, -_buffBlockAttackCount, -_buffBlockSkillCount);
}

void AIUnit::ActiveEvent(bool active) {
    if (!active) {
        StoreMainTarget(nullptr);
        if (ActiveSelf()) SetActive(false);
        // A slowed or hastened unit must not bring its old time scale along when it returns.
        return SetUnitTimeScale(1);
    }
    EffectOff();
    if (!ActiveSelf()) SetActive(true);
    LateAiInit();
    GlobalCoolTimeCheck();
}
