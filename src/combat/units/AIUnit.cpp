/*
 * Takes a unit through its life: creation, setup, frames, rebirth and removal. OnCreated gathers
 * the parts, Init binds the table row and runs the setup steps in a fixed order, and Setting then
 * lets the unit begin. Until Init has succeeded, frames and enabling pass it by. A dead unit that
 * is enabled again goes through Reset, unless LinkReady is set, so anything that must not outlast
 * a death has to be undone there.
 */
#include "combat/units/AIUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/DisplayUI.h"
#include "combat/battle/script/AiEventController.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillData.h"
#include "combat/units/DetectArea.h"
#include "combat/visuals/GenParticle.h"
#include "core/Consts.h"
#include "core/scene/Followers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "state/GameInfoManager.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/SceneManager.h"

namespace {

// An existing part is kept with its settings; one with defaults is added only where the object has
// none.
template <class Part>
Part* OwnPart(Object& object) {
    Part* part = object.Get<Part>();
    return part ? part : &object.Add<Part>();
}

// The first source that applies wins: the guide's fixed value, then the record in the current
// team, then the player's own hero. Without any of them it is 0.
int BreakthroughOfHero(const std::string& tid) {
    if (!GameInfoManager::IsInstance()) return 0;
    const GameInfoManager& player = *GameInfoManager::Instance();
    if (SceneManager::IsInstance() &&
        SceneManager::Instance()->GetLastSceneName().find("_guide") != std::string::npos)
        return player.GuideBreakthrough;
    // One that is borrowed, or lent by the story, has a record of its own.
    if (const auto team = player.OrganizationInfo.GetTeam())
        for (const auto& member : team->SarnInfos)
            if (member && member->Tid == tid) return member->Breakthrough();
    const auto hero = player.CharacterInfo.GetSarn(tid);
    return hero ? hero->Breakthrough() : 0;
}

}  // namespace

void AIUnit::OnCreated() {
    FindParts();
    _motor->SetOwner(this);
    _motor->ForceUnground(0.05f);
    UpdateRigidbody();
    PreControllerEventInit();
}

void AIUnit::FindParts() {
    // Both OnCreated and Init call this, and the motor serves as the mark that it has run.
    if (_motor) return;
    Object& object = GetObject();
    // Layer 0 counts as not chosen. Without the unit layer, searches by LayerMaskUnit would miss
    // this object.
    if (object.Layer() == 0) object.SetLayer(Consts::Layer::Unit);
    _motor = OwnPart<CharacterMotor>(object);
    _aiPath = OwnPart<PathFollower>(object);
    _rigidbody = Get<Body>();
    if (!_animator) _animator = GetInChildren<Animator>();
    if (!_animator) _animator = &object.Add<Animator>();
    if (!_animationKeyEventReciver) _animationKeyEventReciver = GetInChildren<AnimationKeyEventReciver>();
    _displayUi = GetInChildren<DisplayUI>();
    _unitScaler = GetInChildren<UnitScaler>();
    _detectArea = GetInChildren<DetectArea>();
    if (!_detectArea) _detectArea = &Object::Create("DerectCollider", &object).Add<DetectArea>();
    if (!CameraBasicPivot) CameraBasicPivot = object.Find("CameraPivot");
    // The pivot falls back to the unit itself, so users of it find one in either case.
    if (!CameraBasicPivot) CameraBasicPivot = &object;
}

void AIUnit::OnStarted() {
    CombatControllerBase* battle = Battle();
    // Subscribed before the return below, so a unit that isn't initialised here listens too;
    // OnDestroyed has to match that.
    if (battle) battle->CombatControllerGlobalEvent.Add(this, &AIUnit::StatUpdate);
    const Object* parent = GetObject().Parent();
    // While the battle creates monsters, those under this parent are not set up here; Init and
    // Setting must then be called from elsewhere.
    if (battle && battle->MonsterCreate && parent && parent->Name() == "MonsterParent") return;
    Init();
    Setting();
}

void AIUnit::Init() {
    // A second call does nothing. After a failed binding IsInit stays false, so a later call with
    // a valid key can still succeed.
    if (IsInit) return;
    if (!BindTableRow())
        return Log::ErrorOnce("{} can't fight: there is no character \"{}\"", Name(), _tableKey);
    FindParts();
    // A test value of 0 or more overrides everything, and a negative one means none. In PvP the
    // value that the unit already has is kept. This is settled before the setup steps, so they can
    // build on it.
    if (Battle() && Battle()->TestAwaken >= 0)
        Breakthrough = Battle()->TestAwaken;
    else if (!IsPvp())
        Breakthrough = BreakthroughOfHero(_tableKey);

    SplitInit();
    AnimationInit();
    PreStatInit();
    AiInit();
    MovementInit();
    StatInit();
    DetectInit();
    SkillInit();
    AudioInit();
    ControllerInit();
    EffectInit();
    FSMInit();
    LateAiInit();
    BuffInit();
    _bonePhysicsData.Init(*this);
    TeamPositionInit();
    ControllerEventInit();
    LinkChangeInit();
    LateAnimationInit();
    TakeUpRole();
    PassiveInit();
    if (!AiController) AiController = Get<AiEventController>();
    // Set last, so that no frame runs on a half-built unit.
    IsInit = true;
}

void AIUnit::AiInit() {
    if (_animationKeyEventReciver) _animationKeyEventReciver->Init();
    const bool isHero = GetPlayState() != PlayState::Monster && CharType() == Consts::CHAR_TYPE::pc;
    // A hero that was marked by OutSideInit does not join the battle's players.
    if (isHero && !_isOutSide && Battle()) Battle()->AddPlayer(*this);
}

void AIUnit::LateAiInit() {
    UpdateAnimatorPatameters();
    AttackSpeedUpdate();
    MoveSpeedUpdate();
    const CombatControllerBase* battle = Battle();
    if (!battle) return SetUnitTimeScale(1);
    const bool isHero = GetPlayState() == PlayState::Player;
    SetUnitTimeScale(isHero ? battle->ConvertUnitTimeScale() : battle->ConvertMonsterTimeScale());
}

// Heroes and bosses have their bars in the HUD, not over their heads.
void AIUnit::TakeUpRole() {
    const bool isHero = GetPlayState() == PlayState::Player;
    if (isHero) {
        // With automatic control off, heroes begin as followers of the played one; otherwise they
        // begin by fighting on their own.
        const bool byHand = Battle() && Battle()->AutoControllMode() == AutoControllState::AutoOff;
        SetControllState(byHand ? ControllState::Follow : ControllState::UnSelected);
    }
    if (!_displayUi || !(isHero || IsBoss())) return;
    // The bar may hang directly below the unit or in a holder. In the first case only the bar is
    // hidden, because its parent is the unit itself.
    Object* holder = _displayUi->GetObject().Parent();
    (holder == &GetObject() ? _displayUi->GetObject() : *holder).SetActive(false);
}

void AIUnit::Setting() {
    // Works once, and only after Init; a call that comes too early leaves the mark unset and can
    // be repeated.
    if (_isSetting || !IsInit) return;
    InitEnable();
    _isSetting = true;
}

void AIUnit::InitEnable() {
    AiPathUpdate(false, false);
    // A waiting unit stays in its hiding pose and doesn't set off until something wakes it.
    if (GetCharacterState() == CharacterState::Wait) return Play("Hiding");
    Play("Idle");
    if (!HasLastAIModule) _moveStartWait.Restart(*this, MoveStartWait());
}

void AIUnit::OnFrame() {
    if (!IsInit) return;
    BuffUpdate();
    MovementUpdate();
    ControllerUpdate();
}

void AIUnit::OnEnabled() {
    if (!IsInit) return;
    // The animation of a skill that it was hidden in will never end.
    ForceDisposeSkill(true, false);
    FSMEnable();
    if (LinkReady) return;
    Reset();
    InitEnable();
}

// Its routines and the states of its animator end here, so nothing may be left that waits for one of them.
void AIUnit::OnDisabled() {
    FSMDisable();
    if (!IsInit) return;
    _isHiding = false;
    IsBlockChecking = false;
    EndReeling();
}

void AIUnit::Reset() {
    // Only the dead start anew. A living unit that was merely hidden keeps its stats, cooldowns
    // and targets.
    if (!IsDead()) return;
    IsFirstDetect = false;
    ChangeDisableSoon = false;
    GetObject().SetLayer(Consts::Layer::Unit);
    RemoveBuffsOfLastLife();
    EndReeling();
    ++_lifeCount;
    ResetCounts();
    SubPreStateInit();
    _skillCancelState = SkillCancelState::None;
    RefillStats();
    _localStatTime = 0;
    for (const auto& [slot, skill] : _skillInventory) skill->Reset();
    SetCurrentActiveSkill(CharacterState::None);
    ResetHitLinks();
    // Targets and aggro of the last life go before the unit becomes active and listens to the
    // battle's timers again.
    ForgetOthers();
    ForceChangeToIdle();
    InitDisplay();
    _aiPath->avoids = true;
    AiPathUpdate(true, false);
    _active = true;
    EffectOff();
    RestorePassives();
    // Speeds and time scale are worked out again, now from the refilled stats and without the
    // buffs that were removed.
    LateAiInit();
    GlobalCoolTimeCheck();
    // Death has ended this subscription, so each new life needs its own.
    AddAggroEvent();
    AllMeshEnable();
    ActionTimeCheckStop();
    BaseStopDistance();
}

void AIUnit::ResetCounts() {
    _superArmorCount = _perfectDefense = _perfectDefenseAsArmor = _hitLagCount = 0;
    SetHitLag(1);
    SetSuperArmourColor(0);
    if (_superArmor) SuperArmorActive();
    // BuffValue adds to the counts, so passing them negated brings each to zero: 2 blocks on
    // moving plus -2 leave 0.
    BuffValue(-_buffBlockMoveCount, -_buffBlockAttackCount, -_buffBlockSkillCount);
}

void AIUnit::SetActive(bool active) {
    if (!active && _animationKeyEventReciver) _animationKeyEventReciver->LoadTrans();
    AISkillUser::SetActive(active);
}

void AIUnit::ForceOnEnable() {
    if (IsInit) FSMEnable();
}

void AIUnit::GenObjectFSMControll(bool fsmStart) {
    if (!fsmStart) ForceOnEnable();
    GenObject();
}

void AIUnit::GenObject() {
    // Read before the unit is activated, as the effect is only for one that really appears.
    const bool wasActive = Active();
    SetActiveInBattle(true);
    const CharacterTableExtension* row = CharacterTableData();
    if (wasActive || !row || row->spawn_fx.empty() || !Battle()) return;
    GenParticle* particle = Battle()->GetGenParticle(row->spawn_fx);
    if (!particle) return;
    // The table gives percent: 150 becomes 1.5. With 0 or less the particle is shown at 1 and its
    // transform keeps its own scale.
    const float scale = row->spawn_fx_scale > 0 ? row->spawn_fx_scale * 0.01f : 1;
    particle->GetTransform().SetPosition(Position());
    if (row->spawn_fx_scale > 0) particle->GetTransform().SetLocalScale(glm::vec3(scale));
    particle->Show(scale);
}

void AIUnit::OnDestroyed() {
    // This comes before the check of IsInit because OnStarted subscribes even units that never get
    // initialised.
    if (Battle()) Battle()->CombatControllerGlobalEvent.Remove(this, &AIUnit::StatUpdate);
    if (!IsInit) return;
    AudioPreDestroy();
    if (_displayUi && !IsDead()) _displayUi->Dispose();
    RemoveAggroEvent();
    SkillDestroy();
}

// The search goes depth first: a match deep below the first child comes before a direct second
// child. The parent's own name isn't tested, and an empty key matches the first child.
Object* AIUnit::FindTransform(std::string_view findKey, const Object& parent) {
    for (Object* child : parent.Children()) {
        if (child->Name().find(findKey) != std::string::npos) return child;
        if (Object* below = FindTransform(findKey, *child)) return below;
    }
    return nullptr;
}

void AIUnit::BonePhysicsNormalDataAddEvent(CharacterState state, bool force) {
    AddOnCharacterStateChangeEnumEvent(state, &_bonePhysicsData, &BonePhysicsData::Active);
    // The event only fires on the next change, so a unit that is already in the state needs this
    // call to be affected now.
    if (force) _bonePhysicsData.Active(state);
}

void AIUnit::BonePhysicsNormalDataRemoveEvent(CharacterState state) {
    RemoveOnCharacterStateChangeEnumEvent(state, &_bonePhysicsData, &BonePhysicsData::Active);
}
