/*
 * Runs the life of a pooled shot. Shoot clears what the last use left, reads the skill's rows into
 * fields, activates the object and hands over to ShootEvent; Hit strikes and plays the sounds;
 * Dispose gives the object back. Derived classes hook into the events between these steps. _isOut
 * and _isHit guard against returning or bursting twice. Waits, series and effects follow the
 * shooter's time scale.
 */
#include "combat/projectiles/ProjectileBase.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/EffectTint.h"
#include "combat/visuals/IndicatorObject.h"
#include "core/GameManager.h"
#include "core/YieldWaitCache.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/base/Guid.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillRows.h"
#include "tables/battle/Skill_Hit_Table.h"

ShotHandle::ShotHandle(ProjectileBase& projectile)
    : _projectile(&projectile), _shot(projectile.ShotNumber()) {}

// The object is used again for later shots, so the handle keeps the shot's number. This gives null
// once that shot is over, even if the same object is already out with a new one.
ProjectileBase* ShotHandle::Get() const {
    return _projectile && _projectile->IsOut() && _projectile->ShotNumber() == _shot ? _projectile.Get()
                                                                                     : nullptr;
}

void ShotHandle::ForceDisable(float displayTime) const {
    if (ProjectileBase* projectile = Get()) projectile->ForceDisable(displayTime);
}

void ProjectileBase::OnCreated() {
    InitOnce();
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    if (!_audioSource) _audioSource = &GetObject().Add<AudioSource>();
    // The id names an audio pool of this object's own, which OnDestroyed has to give up again.
    _audioGuid = NewGuid();
    audio->PoolAudioOutSide(_audioGuid, AudioPlayType::Instance, {}, *_audioSource);
}

void ProjectileBase::OnDestroyed() {
    if (AudioManager* audio = AudioManager::Instance()) audio->DisposeInstancePool(_audioGuid);
}

void ProjectileBase::InitOnce() {
    if (std::exchange(_isInit, true)) return;
    AdoptEffects(GetObject());
    InitEvent();
}

void ProjectileBase::AdoptEffects(const Object& part) {
    // A projectile may hold others, as a fan does. Their effects are left to them, or two shots
    // would both set the speed.
    for (ParticleEffect* particles : part.GetAllInChildren<ParticleEffect>())
        if (particles->GetInParent<ProjectileBase>() == this)
            _effects.push_back({particles, particles->speed});
    for (TimelinePlayer* timeline : part.GetAllInChildren<TimelinePlayer>())
        if (timeline->GetInParent<ProjectileBase>() == this) _timelines.emplace_back(timeline);
}

// Stopping the routines also drops a Disable that is still waiting and would end the new shot
// early. The old shooter must be unsubscribed before _shooter changes, or it would go on setting
// this shot's speed.
void ProjectileBase::BeginShot(const std::string& key, AIModule* shooter) {
    InitOnce();
    // One that is shot again while it is out starts over.
    StopAllRoutines();
    if (_shooter) _shooter->OnTimeScaleChanged.RemoveAll(this);
    _key = key;
    _shooter = shooter;
    _isOut = true;
    _isHit = false;
    ++_shotNumber;
}

// The order matters to the hooks. DataPreEvent runs before the rows are read, PreShootEvent when
// position and target are set but before SetActive, and ShootEvent after it.
void ProjectileBase::Shoot(const std::string& key, const ProjectileLaunch& launch) {
    BeginShot(key, launch.shooter);
    _skillData = launch.skill;
    _progressIndex = launch.prograssIndex;
    _eventIndex = launch.eventIndex;
    _skillTableData = _skillData->GetSkillTableData(_progressIndex);
    // ReadRows and DressEffects use the shooter and the row untested, so a shot that lacks either
    // goes straight back.
    if (!_shooter) return Dispose();
    if (!RowAt(launch.hitIndex + _addtiveIndex).row) {
        Log::ErrorOnce("{} can't be shot: step {} of {} has no hit {}", key, _progressIndex,
                       _skillData->SkillName(), launch.hitIndex + _addtiveIndex);
        return Dispose();
    }

    DataPreEvent();
    SetHitTableData(launch.hitIndex);
    FetchSoundNames();
    ReadRows(launch);
    GetTransform().SetPosition(_shootPosition);
    DressEffects();
    PreShootEvent();
    SetActive(true);
    ShootEvent();
    // A shot that finds nothing to do is back in the pool by now.
    if (_isOut) ShotInit();
}

void ProjectileBase::SetHitTableData(int hitIndex) {
    _hitIndex = hitIndex + _addtiveIndex;
    _skillHitTableData = RowAt(_hitIndex).row;
}

void ProjectileBase::FetchSoundNames() {
    // The names are chosen on the first shot and kept for every later use of the object.
    if (std::exchange(_isCached, true)) return;
    // Also for a silent shot: the choice takes a random number, and a seeded battle hangs on all of those.
    _attackSoundName = _skillData->GetAttackSound(_hitIndex);
    if (_useCustomSound) _customSoundName = _skillData->GetCustomSound();
}

void ProjectileBase::ReadRows(const ProjectileLaunch& launch) {
    const Skill_Hit_TableData& row = *_skillHitTableData;
    _speed = row.projectile_speed;
    _distance = row.projectile_distance;
    _realRange = _distance * _distance;
    _endTime = row.projectile_time;
    _hitRadius = row.projectile_hit_radius;
    _attackRadius = row.projectile_attack_radius;
    _aggro = _skillTableData->aggro_value;
    _indicatorType = _skillTableData->indicator_type;
    _multiplier = _skillData->GetSkillMultiplier(_progressIndex, _hitIndex,
                                                 _shooter->Stats().GetSkillRuntimeStat(_skillData->Slot));
    _shootPosition = launch.shootPosition;
    // The target is put at the shooter's height, whatever height the launch gives.
    _targetPosition = {launch.targetPosition.x, _shooter->Position().y, launch.targetPosition.z};
}

void ProjectileBase::DressEffects() {
    if (auto* tint = Get<EffectTint>()) tint->TakeAttributeOf(*_shooter);
    // A row without an attack radius falls back to sphere_radius_max; if that isn't positive
    // either, the parts keep the scale they have.
    const float radius = _attackRadius > 0 ? _attackRadius : _skillHitTableData->sphere_radius_max;
    if (radius <= 0) return;
    for (const Ref<Object>& part : _scaledByRadius)
        if (part) part->GetTransform().SetLocalScale(glm::vec3(radius));
}

// Called after ShootEvent and only for a shot that is still out, as Dispose has already done its
// unsubscribing for any other. The current scale is applied first because a new listener hears
// only of later changes.
void ProjectileBase::ShotInit() {
    UpdateSimulationSpeed(UnitTimeScale());
    if (_shooter) _shooter->OnTimeScaleChanged.Add(this, &ProjectileBase::UpdateSimulationSpeed);
}

void ProjectileBase::UpdateSimulationSpeed(float timeScale) {
    // Scaled from the recorded speed, so that changes don't add up: an effect of speed 2 goes to 1
    // at a scale of 0.5 and back to 2 at 1.
    for (const Effect& effect : _effects)
        if (effect.particles) effect.particles->speed = effect.ownSpeed * timeScale;
    for (TimelinePlayer* timeline : _timelines)
        if (timeline) timeline->speed = timeScale;
    if (auto* animator = Get<Animator>()) animator->speed = timeScale;
}

void ProjectileBase::Hit() {
    if (_isHit) return;
    PreHitEvent();
    _isHit = true;
    PlayAllSound();
    HitEndEvent();
    // Turned back only after HitEndEvent, since the strike there takes its rotation from Here.
    GetTransform().SetRotation({1, 0, 0, 0});
}

void ProjectileBase::HitEndEvent() {
    Strike(CarriedRow(), Here());
    ForceDisable(1);
}

void ProjectileBase::ForceDisable(float displayTime) { StartRoutine(Disable(displayTime)); }

Routine ProjectileBase::Disable(float displayTime) {
    co_await UnitSeconds(displayTime);
    DisableNow();
}

void ProjectileBase::DisableNow() {
    DisableEvent();
    Dispose();
}

void ProjectileBase::Dispose() {
    // Several paths may end a shot, such as an early hit and a waiting Disable, but the object
    // must go back only once per shot.
    if (!std::exchange(_isOut, false)) return;
    if (_shooter) _shooter->OnTimeScaleChanged.RemoveAll(this);
    _indicators.StopAll();
    SetActive(false);
    if (_onReturn) return _onReturn();
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->DisposeProjectileCash(_key, *this);
}

float ProjectileBase::UnitTimeScale() const { return _shooter ? _shooter->UnitTimeScale() : 1; }
float ProjectileBase::UnitDeltaTime() const { return Clock::DeltaTime() * UnitTimeScale(); }
float ProjectileBase::UnitFixedDeltaTime() const { return Clock::PhysicsStep() * UnitTimeScale(); }

Routine ProjectileBase::UnitSeconds(float seconds) const {
    return YieldWaitCache::WaitForSecondsAIModuleIEnumerator(_shooter, seconds);
}

// Waits a frame before each step and ends on exactly 1. For 0.25 seconds and frames of 0.1 the
// shares are 0.4, 0.8 and 1. With no duration there is one step, at 1, and nothing is divided by
// zero.
Routine ProjectileBase::OverUnitTime(float seconds, std::function<void(float)> step) const {
    float time = 0;
    do {
        co_await NextFrame();
        time += UnitDeltaTime();
        if (step) step(time < seconds ? time / seconds : 1);
    } while (time < seconds);
}

// The first strike comes at once unless the series waits first, and a count of zero or less gives
// none. Pace::Waits starts each interval afresh; otherwise physics steps are counted and the
// surplus is carried over.
Routine ProjectileBase::Repeat(Series series, std::function<void(int)> strike) const {
    float time = 0;
    for (int index = 0; index < series.count; ++index) {
        if (index > 0 || series.waitsFirst) {
            if (series.pace == Series::Pace::Waits) {
                co_await UnitSeconds(series.interval);
            } else {
                do {
                    co_await PhysicsStep();
                    time += UnitFixedDeltaTime();
                } while (time < series.interval);
                // With an interval of 0.05 and steps of 0.03 it strikes at 0.06 and keeps 0.01
                // towards the next wait, so delays don't pile up.
                time -= series.interval;
            }
        }
        strike(index);
    }
}

glm::quat ProjectileBase::ShooterRotation() const {
    return _shooter ? _shooter->Rotation() : GetTransform().Rotation();
}

bool ProjectileBase::ShooterIsDead() const { return !_shooter || _shooter->IsDead(); }

bool ProjectileBase::IsEnemy(const AIModule* unit) const {
    return _shooter && unit && unit->isActive() && _shooter->AttackTribeCheck(*unit, true);
}

std::vector<ProjectileBase::Found> ProjectileBase::EnemiesAmong(std::vector<Collider*> colliders) const {
    if (!_shooter) return {};
    // The carried row is used without its angle, and the shooter itself is ignored. The units and
    // findTypes that come back run in parallel, so one index serves both.
    const SkillData::Targets targets = SkillData::TribeAndAngleCheck(
        Consts::APPLY_TARGET::tg_enemy, *_shooter, *_skillHitTableData, {.colliders = std::move(colliders)},
        {.ignore = _shooter, .angleCheck = false});
    std::vector<Found> enemies;
    for (std::size_t i = 0; i < targets.units.size(); ++i)
        enemies.push_back({targets.units[i], targets.findTypes[i]});
    return enemies;
}

std::vector<ProjectileBase::Found> ProjectileBase::EnemiesAround(glm::vec3 center, float radius) const {
    return EnemiesAmong(Physics::OverlapSphere(center, radius, Consts::Layer::LayerMaskUnit));
}

ProjectileBase::HitRow ProjectileBase::RowAt(int index) const {
    return {_skillTableData ? _skillTableData->GetSkillHitTableData(index) : nullptr, index};
}

HitOrigin ProjectileBase::Here() const { return {GetTransform().Position(), GetTransform().Rotation()}; }

HitQuery ProjectileBase::Query(HitRow hit, HitOrigin at) const {
    return {.skill = _skillData.get(),
            .row = hit.row,
            .prograssIndex = _progressIndex,
            .hitIndex = hit.index,
            .eventIndex = _eventIndex,
            .aggro = _aggro,
            .projectile = at};
}

int ProjectileBase::Strike(const HitQuery& query) const {
    // Callers may pass a missing row: that counts as 0 hits, as does a missing shooter.
    return _shooter && query.row ? static_cast<int>(_shooter->CheckOnHit(query).size()) : 0;
}

int ProjectileBase::StrikeWithOwnSound(HitRow hit, HitOrigin at) const {
    HitQuery query = Query(hit, at);
    // The strike's hit sound is turned off if the shot plays its own, or both would be heard.
    query.useHitSound = !_useHitSoundPlay;
    return Strike(query);
}

ProjectileBase::Series ProjectileBase::CarriedSeries() const {
    // A loop count of 0 still gives one strike.
    return {.count = std::max(_skillHitTableData->projectile_loop_count, 1),
            .interval = _skillHitTableData->projectile_loop_time};
}

Hit ProjectileBase::DirectHit(const Found& target, StepAndHit row) const {
    return {.skill = _skillData.get(),
            .prograssIndex = row.step,
            .hitIndex = row.hit,
            .target = target.unit,
            .findType = target.findType,
            .aggro = _aggro,
            .useHitSound = !_useHitSoundPlay};
}

void ProjectileBase::Apply(const ::Hit& hit) const {
    if (_shooter && hit.target) _shooter->ApplySkill(hit);
}

void ProjectileBase::Report(const ::Hit& hit, int count) const {
    if (!_shooter) return;
    _shooter->HitCheck(
        {.skill = hit.skill, .prograssIndex = hit.prograssIndex, .hitIndex = hit.hitIndex, .count = count});
}

Routine ProjectileBase::FillIndicators(float seconds) {
    co_await OverUnitTime(seconds, [this](float share) { _indicators.SetPrograss(share); });
    // The marks are gone before the caller strikes. Should the shot end sooner, Dispose removes
    // them.
    _indicators.StopAll();
}

void ProjectileBase::ShowCircleIndicator(HitOrigin at) {
    CombatControllerBase* battle = GameManager::CurrentBattle();
    IndicatorObject* indicator = battle ? battle->GetIndicatorObject("CircleIndicator") : nullptr;
    if (!indicator) return;
    // The scale is the full width: an attack radius of 3 gives 6.
    _indicators.Add(indicator->Init({.type = _indicatorType,
                                     .position = at.position,
                                     .scale = glm::vec3(2 * _attackRadius),
                                     .rotation = at.rotation,
                                     .circleAngle = _skillHitTableData->collider_angle}));
}

void ProjectileBase::PlaySound(const std::string& name, bool wanted, bool counted) const {
    AudioManager* audio = AudioManager::Instance();
    if (!audio || !wanted || name.empty()) return;
    const auto clip = audio->GetAudioCashData(name);
    if (!clip) return;
    if (counted)
        audio->PlayAudioCountCheck(_audioGuid, clip);
    else
        audio->PlayAudio(_audioGuid, clip);
}

void ProjectileBase::PlayAttackSound() const { PlaySound(_attackSoundName, _useExplosionSoundPlay, false); }
void ProjectileBase::PlayHitSound() const { PlaySound(_hitSoundName, _useHitSoundPlay, false); }
void ProjectileBase::PlayCustomSound() const { PlaySound(_customSoundName, _useCustomSound, false); }
void ProjectileBase::PlayAttackSoundCountCheck() const {
    PlaySound(_attackSoundName, _useExplosionSoundPlay, true);
}
void ProjectileBase::PlayHitSoundCountCheck() const { PlaySound(_hitSoundName, _useHitSoundPlay, true); }

void ProjectileBase::PlayAllSound() const {
    PlayAttackSound();
    PlayHitSound();
}

void ProjectileBase::Show(Object* part, bool shown) {
    if (part) part->SetActive(shown);
}

void ProjectileBase::Show(const std::vector<Ref<Object>>& parts, bool shown) {
    for (const Ref<Object>& part : parts) Show(part, shown);
}

// Brings the list to the wanted length, so later shots reuse the copies that are already there.
// Speeds go back to 1 first because AdoptEffects records a clone's current speed as its own:
// copied at a scale of 0.5, an effect of speed 2 would be kept as 1.
void ProjectileBase::ProvideCopies(std::vector<Ref<Object>>& copies, const Object* origin, int count) {
    // Copies are made of effects at their own speed.
    ProjectileBase::UpdateSimulationSpeed(1);
    for (; std::ssize(copies) > std::max(count, 0); copies.pop_back()) copies.back()->DestroyNow();
    // Entries of destroyed copies are null by now and are dropped before new ones join.
    std::erase_if(_effects, [](const Effect& effect) { return !effect.particles; });
    std::erase(_timelines, nullptr);
    while (std::ssize(copies) < count) {
        copies.emplace_back(origin ? &origin->Clone(&GetObject()) : &Object::Create("Copy", &GetObject()));
        AdoptEffects(*copies.back());
    }
    Show(copies, false);
}

std::vector<glm::vec3> ProjectileBase::ScatterOver(const std::vector<Ref<Object>>& parts, glm::vec3 center,
                                                   float radius) {
    std::vector<glm::vec3> points;
    for (const Ref<Object>& part : parts) {
        const glm::vec2 offset = Random::InsideUnitCircle() * radius;
        // The points come back in the order of the parts, each at the height of the center.
        part->GetTransform().SetPosition(points.emplace_back(center + glm::vec3(offset.x, 0, offset.y)));
    }
    return points;
}
