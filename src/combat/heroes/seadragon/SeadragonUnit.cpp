/*
 * Runs a raid boss of two phases through routines that wait for hit points, time and objects of
 * the stage. OnEndCreateGenData finds those objects, takes over the stored damage and DP and picks
 * the phase; OnEnabled then starts the routines. WaitHidding presses the dive, and the change of
 * state calls Dive, which puts up the defence and, in the first phase, starts ChangePhase.
 * EnableAppear brings the boss up again, and CustomUnitEvent closes the dive and starts the wait
 * for the next. The routines steer each other through _phase, _isUnder, _isStaggered and
 * _isChangePhase, so the order in which these are set matters.
 */
#include "combat/heroes/seadragon/SeadragonUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatPlayerDisplay.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/skills/AISkill.h"
#include "combat/skills/SkillData.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "state/GameInfoManager.h"
#include "state/ranking/BossInfo.h"
#include "tables/heroes/CharacterRows.h"

namespace {

constexpr CharacterState DiveSkill = CharacterState::Skill7;
constexpr std::string_view DiveAnimation = "MN_seadragon_01_skill_activeD_01";
constexpr float SecondPhaseShare = 0.6f;
constexpr float SecondsBetweenDives = 30;
constexpr float SecondsUnderWater = 5;
constexpr float SecondsToEnterGimmick = 5;
constexpr glm::vec3 OutOfTheArena{0, 99999, 0};

// A missing object is logged and comes back as null. CastersBelow then gives an empty list,
// GoToNextPhasePoint does nothing, and a missing exit gimmick counts as passed, so that no routine
// waits for it forever.
Object* FindInRaidStage(std::string_view path) {
    Object* object = World::Current().Find(path, true);
    if (!object) Log::ErrorOnce("The Seadragon's stage has no \"{}\"", path);
    return object;
}

std::vector<Ref<AISkill>> CastersBelow(const Object* object, bool hiddenToo) {
    const auto casters = object ? object->GetAllInChildren<AISkill>(hiddenToo) : std::vector<AISkill*>();
    return {casters.begin(), casters.end()};
}

void EndHazardsOf(const std::vector<Ref<AISkill>>& casters) {
    for (const AISkill* caster : casters)
        if (caster) caster->DisposeParticle();
}

}  // namespace

void SeadragonUnit::OnEndCreateGenData() {
    GroggyUnit::OnEndCreateGenData();
    _nextPhaseTr = FindInRaidStage("NextPhasePosition");
    AddOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &SeadragonUnit::OnDeath);
    // The order counts: SetupPhase needs the exit gimmick from here and the hit points from
    // SetupHp, and SetActiveHide needs the phase.
    SetupGimmick();
    SetupHp();
    SetupDp();
    SetupPhase();
    SetActiveHide(false);
    _isSetUp = _keepsSpawnDefence = true;
}

void SeadragonUnit::SetupGimmick() {
    _phase2hideObj = FindInRaidStage("Phase2_hideParent/phase2_hide");
    HeroEffects::Show(_phase2hideObj, false);
    _exitGimmickObj = FindInRaidStage("GimmickList/ExitGimmick");
    _enterGimmickObj = FindInRaidStage("GimmickList/EnterGimmick");
    _aiSkills = CastersBelow(FindInRaidStage("GimmickList"), true);
    // Unlike the list above, this one leaves out casters that are hidden at this moment.
    _activeCSkills = CastersBelow(FindInRaidStage("GimmickList/ActiveCGimmick"), false);
}

void SeadragonUnit::SetupHp() {
    // With 1000 hit points, a stored damage of 400 leaves 600, and one of 1500 leaves 1.
    const auto damage = static_cast<float>(GameInfoManager::Instance()->TotalInfo.Damage);
    // Without a hit point it could never die.
    if (damage > 0) SetCurrentHitPoint(std::max(CurrentHitPoint() - damage, 1.0f));
}

void SeadragonUnit::SetupDp() {
    const auto dp = static_cast<float>(GameInfoManager::Instance()->TotalInfo.Dp);
    // DpChange adds a difference, and the unit is taken to hold its starting DP already: 50 stored
    // with a start of 20 adds 30.
    if (dp > 0) DpChange(dp - static_cast<float>(CharacterTableData()->dp_start));
}

bool SeadragonUnit::IsWornDown() const { return HitPointWeight() <= SecondPhaseShare; }

void SeadragonUnit::SetupPhase() {
    // A boss that is already at 60 % or below starts in the second phase, and the heroes are put
    // at the exit as if they had got through.
    _phase = IsWornDown() ? 1 : 0;
    if (_phase == 1 && _exitGimmickObj)
        for (AIModule* hero : Battle()->Players()) hero->Teleport(_exitGimmickObj->GetTransform().Position());
}

// Each call sets all six slots from _phase, so it has to be called again whenever the phase
// changes.
void SeadragonUnit::SetActiveHide(bool isActive) {
    using enum CharacterState;
    SetEnableSkill(isActive, {DiveSkill});
    SetEnableSkill(!isActive && _phase == 0, {Skill1, Skill2});
    SetEnableSkill(!isActive && _phase == 1, {Skill3, Skill4, Skill5});
}

void SeadragonUnit::SetEnableSkill(bool enable, std::initializer_list<CharacterState> slots) {
    for (const CharacterState slot : slots)
        if (SkillData* skill = GetSkillData(slot)) skill->SkillUseData.SetSkillEnable(enable);
}

void SeadragonUnit::OnGen(int genInstanceId) {
    // In the first phase the flag below stays set, and OnEnabled takes one layer off the defence.
    // In the second it is cleared here, so a later OnEnabled leaves the defence alone.
    if (_phase == 0) return;
    GroggyUnit::OnGen(genInstanceId);
    _keepsSpawnDefence = false;
    GoToNextPhasePoint();
}

// Its spawner hides it after the set-up, so its routines can only start here.
void SeadragonUnit::OnEnabled() {
    GroggyUnit::OnEnabled();
    if (!_isSetUp) return;
    // The exchange lets this happen only once, so enabling the boss again can't take off a layer
    // that a dive has put on.
    if (std::exchange(_keepsSpawnDefence, false)) PerfectDefenseDisable();
    if (_phase == 0)
        _waitGimmick.Restart(*this, WaitGimmick());
    else
        _activeCRoutine.Restart(*this, StartPatternActiveC());
    _waitHidding.Restart(*this, WaitHidding());
}

void SeadragonUnit::StartGroggy() {
    _isStaggered = true;
    // In the second phase the time until the next dive runs on; the loop in WaitHidding holds the
    // press back until the stagger is over.
    if (_phase == 1)
        ForceDisPoseActiveCParticle();
    else if (_isSetUp && !_isChangePhase)
        _waitHidding.Restart(*this, WaitHidding());
}

Routine SeadragonUnit::WaitHidding() {
    // Noted at the start, because ChangePhase raises _phase while the dive is under way.
    const bool endsFirstPhase = _phase == 0;
    if (endsFirstPhase)
        co_await Until([this] { return IsWornDown(); });
    else
        co_await UnitSeconds(SecondsBetweenDives);
    SetActiveHide(true);
    // A debuff may make it refuse the press.
    for (; !_isUnder; co_await NextFrame())
        if (!_isStaggered && TakesPress(DiveSkill)) StartHide();
    // In the first phase ChangePhase waits for EnableAppear itself; going on here would bring the
    // boss up twice.
    if (endsFirstPhase) co_return;
    co_await EnableAppear();
    IsIgnoreMainTarget = false;
}

void SeadragonUnit::StartHide() {
    StopAiAndAllCoroutine();
    ForceDisposeSkill(true, false);
    IndicatorAllOff();
    // If the press takes, the change of state calls Dive, which sets _isUnder and so ends the loop
    // in WaitHidding. Otherwise that loop tries again in the next frame.
    SkillButtonInputDown(DiveSkill, false, true);
}

bool SeadragonUnit::StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
    // Only entering the dive from another state counts, so a repeated one doesn't start the phase
    // change anew.
    if (from != to && to == DiveSkill) Dive();
    return from != to;
}

void SeadragonUnit::Dive() {
    // Set before the refresh below, so that the refresh already finds the boss ignored.
    _isUnder = IsIgnoreMainTarget = true;
    RefrshMainTarget();
    SetActiveHide(false);
    PerfectDefenseEnable();
    // Later dives are brought up by WaitHidding.
    if (_phase != 0) return;
    _isChangePhase = true;
    _changePhase.Restart(*this, ChangePhase());
}

Routine SeadragonUnit::ChangePhase() {
    HeroEffects::Show(_enterGimmickObj, true);
    co_await EnableAppear();
    IsIgnoreMainTarget = false;
    // Raised only now, since EnableAppear picks its wait by the old value. CustomUnitEvent needs
    // the new one to start the wait for the next dive.
    _phase = 1;
    SetActiveHide(false);
    _activeCRoutine.Restart(*this, StartPatternActiveC());
}

Routine SeadragonUnit::EnableAppear() {
    co_await Until([this] { return HasDived(); });
    // The first dive lasts until the exit gimmick is hidden, later ones five seconds. A boss that
    // began the battle in the second phase has not set _isChangePhase, and comes up as soon as its
    // dive is done.
    if (_phase == 0)
        co_await StayAway([this] { return !_exitGimmickObj || !_exitGimmickObj->ActiveInHierarchy(); });
    else if (_isChangePhase)
        co_await StayAway(
            [this, time = 0.0f]() mutable { return (time += UnitDeltaTime()) >= SecondsUnderWater; });
    GoToNextPhasePoint();
    SetBool("IsAppear", true);
    _appearance.Restart(*this, AwaitAppearance());
    if (_phase == 1) HeroEffects::Show(_phase2hideObj, true);
}

// A dive that was cut off counts as done.
bool SeadragonUnit::HasDived() const {
    const AnimatorStateInfo state = _animator->CurrentState();
    return (state.name == DiveAnimation && state.normalizedTime >= 1) || GetCharacterState() != DiveSkill;
}

// It is put there anew in each frame, or it would fall back into the arena.
Routine SeadragonUnit::StayAway(std::function<bool()> isOver) {
    // The condition is asked once a frame. The timer in EnableAppear relies on that, because each
    // call adds the time of one frame.
    for (; !isOver(); co_await NextFrame()) {
        Teleport(OutOfTheArena);
        ControllerVelocityClear();
    }
}

void SeadragonUnit::GoToNextPhasePoint() {
    if (!_nextPhaseTr) return;
    Teleport(_nextPhaseTr->GetTransform().Position());
    SetRotation(_nextPhaseTr->GetTransform().Rotation());
}

// Should the animation be cut off before its event, nothing could ever hurt the boss again.
Routine SeadragonUnit::AwaitAppearance() {
    co_await Until([this] { return GetCharacterState() != DiveSkill; });
    // When the animation's event comes first, it puts another routine into this slot and this wait
    // is dropped. The call does the same to the routine it is made from, so it has to stay the
    // last step.
    CustomUnitEvent({});
}

void SeadragonUnit::CustomUnitEvent(const std::string&) {
    // OnDeath has stopped the routines, and a late event must not start them again.
    if (IsDead()) return;
    _isUnder = false;
    SetBool("IsAppear", false);
    // The thirty seconds until the next dive count from here.
    if (_phase == 1) _waitHidding.Restart(*this, WaitHidding());
    _appearance.Restart(*this, DisablePerfectDefence(1));
}

Routine SeadragonUnit::DisablePerfectDefence(float time) {
    // The defence is a count. This layer keeps the boss covered for the given time, and the loop
    // below then takes off every layer, whoever added it.
    PerfectDefenseEnable();
    co_await UnitSeconds(time);
    while (_perfectDefense > 0) PerfectDefenseDisable();
}

Routine SeadragonUnit::WaitGimmick() {
    // Once the team is through the exit, the hazards of all the gimmicks' casters end.
    co_await Until([this] { return !_exitGimmickObj || !_exitGimmickObj->ActiveInHierarchy(); });
    EndHazardsOf(_aiSkills);
}

Routine SeadragonUnit::StartPatternActiveC() {
    co_await UnitSeconds(SecondsToEnterGimmick);
    HeroEffects::Show(_enterGimmickObj, true);
}

void SeadragonUnit::ForceDisPoseActiveCParticle() const { EndHazardsOf(_activeCSkills); }

void SeadragonUnit::OnDeath() {
    // Left running, they could still move the dead boss or press its dive.
    for (RoutineSlot* routine : {&_waitHidding, &_activeCRoutine, &_waitGimmick, &_changePhase, &_appearance})
        routine->Stop();
    ForceDisPoseActiveCParticle();
    RemoveOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &SeadragonUnit::OnDeath);
}

Routine SeadragonUnit::WaitDestroy(bool) {
    co_await PlayDeath();
    if (auto* display = Battle() ? Battle()->CombatPlayerDisplay() : nullptr) display->CloseBossBox();
}
