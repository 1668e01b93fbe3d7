/*
 * A pool of bodies stands in for one hero: the first body makes the copies, and all of them share
 * one EgoData. ActiveEgo draws the front of the pool, hands control to it and plays the pressed
 * skill there; the body left behind is marked IsEgo and goes to the back of the pool once it has
 * faded. Health, dp, buffs and death that reach another body are passed on to the selected one,
 * This(). EgoInit has to run before the pool is read, since EgosLeft and ReturnToPool use _egoData
 * unchecked.
 */
#include "combat/heroes/virezid/VirezidUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"
#include "core/GameManager.h"
#include "engine/base/Numbers.h"

// Before EgoInit there is nothing shared yet, and a body answers with itself.
AIModule& VirezidUnit::This() { return _egoData && _egoData->Select ? *_egoData->Select : *this; }

VirezidUnit& VirezidUnit::Master() const {
    return _egoData && _egoData->Master ? *_egoData->Master : const_cast<VirezidUnit&>(*this);
}

void VirezidUnit::EgoInit() {
    // The maker is listed among the bodies but not in the pool, because it is the one under
    // control at first.
    _egoData = std::make_shared<EgoData>(EgoData{.Master = this, .Select = this, .Bodies = {this}});
    // Copies are made of effects at their own speed.
    UpdateSimulationSpeed(1);
    for (int number = 0, count = EgoCount(); number < count; ++number) MakeEgo(number);
    UnitTimeScaleUpdate();
}

int VirezidUnit::EgoCount() const {
    constexpr int usual = 5;
    if (!PassiveSkill()) return usual;
    // One more entry for each three breakthroughs, from the first on.
    const int entry = std::min((Breakthrough + 2) / 3, 4);
    // Breakthrough 0 reads entry 0, since 2 / 3 is cut to 0; 1 to 3 read entry 1, 4 to 6 entry 2,
    // 7 to 9 entry 3, and from 10 on it stays at entry 4.
    return SaturatingCast(ArgsOf(CharacterState::Passive).Breakthrough(entry, usual));
}

void VirezidUnit::MakeEgo(int number) {
    VirezidUnit& ego = Instantiate(*this, GetObject().Parent());
    ego.GetObject().SetName("ego_" + std::to_string(number));
    // Has to be set before Init: PassiveInit turns back on IsCopyObj, and without the flag a copy
    // that got there would run EgoInit and make copies of its own.
    ego.IsEgo = ego.IsCopyObj = true;
    ego.OutSideInit();
    ego.Init();
    ego.Setting();
    ego.SetActiveInBattle(false);
    // The pointer is shared, not the data copied, so a change of Select, the pool or SpecialCount
    // through one body shows in the others.
    ego._egoData = _egoData;
    ego.BattleStat = BattleStat;
    // Those who have listened to her from the start go on hearing of her.
    ego.OnDeathEvent.Add(this, [this](AIModule&) { OnDeathEvent(*this); });
    ego.OnHitPointChangeRangeEvent.Add(this, [this](float share) { OnHitPointChangeRangeEvent(share); });
    ego.OnHitPointChangeRangeNoRegenEvent.Add(
        this, [this](float share) { OnHitPointChangeRangeNoRegenEvent(share); });
    _egoData->Bodies.emplace_back(&ego);
    _egoData->EgosPool.emplace_back(&ego);
}

void VirezidUnit::SameSkillInput(CharacterState slot) {
    // Pressing the skill that is already playing changes bodies for Skill4 alone, and only while
    // it can be cancelled by everything.
    if (slot == CharacterState::Skill4 && _skillCancelState == SkillCancelState::All) ActiveEgo(slot);
}

bool VirezidUnit::ActiveEgo(CharacterState slot) {
    const SkillData* skill = GetSkillData(slot);
    // IsEgo turns away a body that has already handed over control, and the last test guards
    // front() below, which must not be called on an empty deque.
    if (!Focurs() || IsEgo || !IsSkillPlay() || !skill || !skill->HasStack() || EgosLeft() == 0) return false;

    // The old body gives up the hero's role here, and the next one clears its own flag in
    // TakeOverFrom, so that buffs, stats and the death report have one owner.
    IsEgo = true;
    SetCombo(true);
    VirezidUnit& next = *_egoData->EgosPool.front();
    _egoData->EgosPool.pop_front();
    next.TakeOverFrom(*this);
    next.SkillSelectAndActive(slot, false);

    // From here to ChangeDisableSoon the calls are on the body left behind, not on next: it holds
    // its place while its skill runs out.
    AddCustomBool("KeyInputMove", Battle()->IsMoveInput());
    PerfectDefenseEnable();
    SetAiState(AiState::Hold);
    ChangeDisableSoon = true;
    Battle()->SetSelectModule(&next);
    next.AiPathUpdate(false, false);
    return true;
}

void VirezidUnit::TakeOverFrom(VirezidUnit& before) {
    IsEgo = ChangeDisableSoon = false;
    HasLastAIModule = true;
    IsPlayerTeam = before.IsPlayerTeam;
    Breakthrough = before.Breakthrough;
    NeverDie = before.NeverDie;
    IsSKillRotation = before.IsSKillRotation;
    LastPivotRotate = before.LastPivotRotate;
    LastPivotPoint = before.LastPivotPoint;
    PhysicalAccelerationCorrection = before.PhysicalAccelerationCorrection;
    _unitTargetMode = before._unitTargetMode;
    before.PassOnTo(*this);
    // Up to this line This() still answers with the body before; after it, health, dp and buffs
    // that reach that body are sent here.
    _egoData->Select = this;

    SetCharacterState(CharacterState::Idle);
    SetCurrentActiveSkill(CharacterState::None);
    SetPosition(before.Position());
    ControllerVelocityClear();
    // Reads the LastPivotRotate copied above, so the copying has to come first.
    SetRotation(FacesAim() ? AimRotation(LastPivotRotate) : before.Rotation());
    SetActiveInBattle(true);
    ForceStopDissolve();
    SetAiState(AiState::Manual);
    if (const auto box = before.PlayerBoxUnSelect) box->ImportPlayer(*this);
}

// A pointer always aims; keys and sticks do so while they steer.
bool VirezidUnit::FacesAim() const {
    using enum ControllerType;
    const ControllerType scheme = GameManager::Instance()->Controller.Value();
    return scheme == Mouse || scheme == MouseNav || scheme == KeyboardMouse || Battle()->IsMoveInput();
}

void VirezidUnit::ChangeCheck() {
    // Either flag is enough. TakeOverFrom clears both, so a body that has just taken over is not
    // hidden again.
    if ((ChangeDisableSoon || IsEgo) && ActiveInHierarchy()) HideModule();
}

// The body under control stays hers when she is swapped out.
void VirezidUnit::HideDissolve() {
    // With this cleared, a later "activeB_end" no longer fades the body back in.
    _isRiding = false;
    if (!IsEgo) return HeroUnit::HideDissolve();
    // The body joins the pool only from the fade's callback, so ActiveEgo cannot draw it before
    // that.
    Dissolve(false, 2, [this] { ReturnToPool(); });
}

void VirezidUnit::ReturnToPool() {
    SetActiveInBattle(false);
    FinishHiding();
    SkillButtonPress.clear();
    AllMeshEnable();
    PerfectDefenseDisable();
    // Bodies go in at the back and are drawn from the front, so the one that has rested longest
    // comes next.
    _egoData->EgosPool.emplace_back(this);
    ShowEgosLeft();
}

void VirezidUnit::ShowEgosLeft() {
    if (auto* gauge = CustomUI<SimpleStackCustomUI>()) gauge->SetCount(EgosLeft());
}

void VirezidUnit::OnSelectEvent() {
    ChangeDisableSoon = false;
    ShowShards();
    auto* gauge = CustomUI<SimpleStackCustomUI>();
    if (!gauge) return;
    gauge->Show();
    // Bodies counts the maker too: five copies make six bodies and a gauge of five.
    gauge->SetMaxCount(static_cast<int>(_egoData->Bodies.size()) - 1);
    ShowEgosLeft();
}

void VirezidUnit::SetUnitTimeScale(float scale) {
    // An ego that is put away goes back to normal time alone.
    if (!_egoData || (IsEgo && !Active())) return BaseUnitTimeScale(scale);
    // Each body gets the base version, because SetUnitTimeScale would come back into this loop
    // without end.
    for (VirezidUnit* body : _egoData->Bodies)
        if (body) body->BaseUnitTimeScale(scale);
}

void VirezidUnit::BuffUpdate() {
    // The hero's buffs run on the body under control, so one that is only finishing its skill
    // leaves them alone.
    if (!IsEgo) HeroUnit::BuffUpdate();
}

void VirezidUnit::StatUpdate() {
    if (!IsEgo) HeroUnit::StatUpdate();
}

void VirezidUnit::UpdateHp(float addValue) {
    // The detour is one step long, as This() of the selected body is that body itself.
    if (&This() != this) return This().UpdateHp(addValue);
    HeroUnit::UpdateHp(addValue);
}

void VirezidUnit::DpChange(float value) {
    if (&This() != this) return This().DpChange(value);
    HeroUnit::DpChange(value);
    ShowShards();
}

Buff* VirezidUnit::AddBuff(const BuffRequest& request) {
    if (&This() == this) return HeroUnit::AddBuff(request);
    BuffRequest passedOn = request;
    // A buff that an ego gives itself must still count as her own, so its source becomes the
    // selected body too. Other sources stay as they are.
    if (request.source == this) passedOn.source = &This();
    return This().AddBuff(passedOn);
}

void VirezidUnit::Death() {
    if (&This() != this) return This().Death();
    HeroUnit::Death();
    // The egos follow her only if she is really dead after the base call.
    if (!IsDead() || !_egoData) return;
    for (VirezidUnit* body : _egoData->Bodies)
        if (body && body->IsEgo) body->SetCharacterState(CharacterState::Death);
}

// The battle hears of her death once.
void VirezidUnit::StatDeathEvent() {
    // She may die while faded out for her active B, so her meshes are shown again.
    if (std::exchange(_isRiding, false)) AllMeshEnable();
    if (!IsEgo)
        HeroUnit::StatDeathEvent();
    else if (Active())
        ReturnToPool();
}
