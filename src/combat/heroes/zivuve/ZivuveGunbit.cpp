/*
 * Runs a formation of gun bits, one pattern at a time. Zivuve's group fades it with ToOn, ToOff
 * and the Update calls, and a Play method starts the pattern through Begin, which frees it from
 * her object and restarts the animator. Animation events then fire effects and hits; the normal
 * attack, active A and active B also keep their own time and report their end to Zivuve, who
 * answers with a new blend. OnLateFrame moves it, to follow her or to sit on the target of active
 * B. Off ends it, and WaitDisable later hides it.
 */
#include "combat/heroes/zivuve/ZivuveGunbit.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/zivuve/DaduvorGunbitProjectile.h"
#include "combat/heroes/zivuve/ZivuveUnit.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Smooth.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

#include <fmt/format.h>

namespace {

constexpr int GunbitNormalHit = 1;
// DaduvorGunbitProjectile reads the pace and number of these strikes from its own hit 2, so the
// two constants have to stay equal.
constexpr int GunbitActiveBHit = 2;

template <class T>
T* GunbitPart(const Object& bit, std::string_view name) {
    const Object* part = bit.Find(name);
    return part ? part->Get<T>() : nullptr;
}

template <class T>
bool HasPlace(const std::vector<T>& list, int index) {
    return index >= 0 && index < std::ssize(list);
}

}  // namespace

// A bit that leaves still fires until more than 0.3 of it has dissolved. The shots are loose in
// the scene while the formation shows, so each is moved to the muzzle before it plays. Having a
// shot implies a Pivot, as SetGunbit finds them below it.
void ZivuveGunbit::Gunbit::DisplayNormalParticle() {
    if ((FadeValue > 0.3f && !IsOn) || NormalParticle.empty()) return;
    ParticleEffect& shot = *NormalParticle[NextShot];
    NextShot = (NextShot + 1) % NormalParticle.size();
    shot.GetTransform().SetPosition(Pivot->GetTransform().Position());
    shot.GetTransform().SetRotation(Pivot->GetTransform().Rotation());
    HeroEffects::Replay(&shot);
    Shoot = true;
}

void ZivuveGunbit::Gunbit::DisplaySpecialParticle() const { HeroEffects::Replay(SpecialParticle); }

// A bit that has fired is never out of sight while it comes, and begins to go at once.
float ZivuveGunbit::Gunbit::OnDissolve(float time) const {
    // Falls from 1 to 0 between the ends of Seed. With Seed (0.2, 0.7) it is 1 up to 0.2, then 0.5
    // at 0.45, as -0.25 / -0.5, and 0 from 0.7 on. Equal ends would divide by zero, and give 0
    // instead.
    const float value = Seed.x == Seed.y ? 0 : Clamp01((time - Seed.y) / (Seed.x - Seed.y));
    return Shoot ? std::min(value, 0.8f) : value;
}

float ZivuveGunbit::Gunbit::OffDissolve(float time) const {
    const float value = Seed.x == Seed.y ? 0 : Clamp01((time - Seed.x) / (Seed.y - Seed.x));
    return Shoot ? std::max(value, 0.2f) : value;
}

void ZivuveGunbit::Gunbit::SetDissolve(float value) const {
    MaterialValues block;
    block.SetFloat("_DissolveValue", value);
    if (Renderer) Renderer->SetOverrides(std::move(block));
}

// Has to run before the formation is first shown: SetGunbit looks for the shots below each Pivot,
// and Show takes them away from there.
void ZivuveGunbit::Init(GunbitState state, SkillData& skill) {
    _skillDatas[state] = skill.shared_from_this();
    SetGunbit();
}

void ZivuveGunbit::SetGunbit() {
    _gunbits.clear();
    const Object* armature = GetObject().Find("Armature");
    // The number of children is just an upper bound for the names tried, from 001 up. A missing
    // one leaves no gap: without 003, 004 gets index 2, and that is the number by which
    // ActiveNormal and ActiveSpecial reach it.
    for (std::size_t i = 0; armature && i < armature->Children().size(); ++i) {
        const Object* node = armature->Find(fmt::format("gunbit.0{0:02}/gunbit.0{0:02}_end", i + 1));
        if (!node) continue;
        Gunbit bit{
            .Pivot = node->Find("Pivot"),
            .ActiveAParticle = GunbitPart<ParticleEffect>(*node, "activeA_Lightning_01"),
            .SpecialParticle = GunbitPart<ParticleEffect>(*node, "CH_daduvor_01_skill_passive_Beam_02"),
            .Renderer = GunbitPart<Renderer>(*node, "gunbit")};
        if (bit.Pivot)
            for (const Object* child : bit.Pivot->Children())
                if (auto* shot = child->Get<ParticleEffect>()) bit.NormalParticle.emplace_back(shot);
        _gunbits.push_back(std::move(bit));
    }
}

void ZivuveGunbit::ToOn() { BeginFade(true); }

void ZivuveGunbit::ToOff() {
    // A FadeValue left from an earlier fade would keep the bits from firing at the start of this
    // one.
    for (Gunbit& bit : _gunbits) bit.OriginValue = bit.FadeValue = 0;
    _normalCoroutine.Stop();
    BeginFade(false);
}

void ZivuveGunbit::BeginFade(bool isOn) {
    _isOn = isOn;
    for (Gunbit& bit : _gunbits) {
        bit.IsOn = isOn;
        bit.Shoot = false;
        if (const auto& material = isOn ? _toOn : _toOff; material && bit.Renderer)
            bit.Renderer->materials = {material};
    }
    // A hide still pending from an earlier Off would make the formation vanish in the middle of
    // its new use.
    _waitDisable.Stop();
    Show(true);
}

// Shots stay where they were fired, so they stand free while it shows.
void ZivuveGunbit::Show(bool shown) {
    SetActive(shown);
    for (const Gunbit& bit : _gunbits)
        for (ParticleEffect* shot : bit.NormalParticle) {
            if (!shown) shot->SetActive(false);
            shot->GetObject().SetParent(shown ? nullptr : bit.Pivot.Get());
        }
}

void ZivuveGunbit::SetSeed(int index) {
    const std::vector<glm::vec2>& seeds = zivuve->SeedCacheList().at(index).Seeds;
    for (std::size_t i = 0; i < std::min(_gunbits.size(), seeds.size()); ++i) _gunbits[i].Seed = seeds[i];
}

void ZivuveGunbit::UpdateOnDissolve(float time) {
    for (const Gunbit& bit : _gunbits) bit.SetDissolve(bit.OnDissolve(time));
}

void ZivuveGunbit::UpdateOffDissolve(float time) {
    for (Gunbit& bit : _gunbits) {
        bit.OriginValue = time;
        bit.FadeValue = bit.OffDissolve(time);
        bit.SetDissolve(bit.FadeValue);
    }
}

void ZivuveGunbit::ForceUpdateOffDissolve(float time) {
    // OriginValue isn't moved on, since time is the whole way since the cut. A fade cut at 0.4
    // goes on from there and is done by the time 0.6; what lies beyond 1 is clamped.
    for (const Gunbit& bit : _gunbits) bit.SetDissolve(bit.OffDissolve(bit.OriginValue + time));
}

void ZivuveGunbit::Off() {
    _isOn = false;
    _normalCoroutine.Stop();
    DropProjectile();
    using enum GunbitState;
    const float delay = _gunbitState == Special ? 5 : _gunbitState == Normal ? 3 : 0.5f;
    if (_gunbitState == Normal) _animator->Play("Idle");
    // The special keeps its state, so OnLateFrame leaves it where it struck while its effects die
    // away. The others turn to None and follow her until they are hidden.
    if (_gunbitState != Special) _gunbitState = None;
    _waitDisable.Restart(*this, WaitDisable(delay));
}

Routine ZivuveGunbit::WaitDisable(float seconds) {
    co_await zivuve->UnitSeconds(seconds);
    for (Object* effect : _specialObjs) HeroEffects::Show(effect, false);
    Show(false);
    if (zivuve) GetObject().SetParent(&zivuve->GetObject());
}

void ZivuveGunbit::Begin(GunbitState pattern, std::string_view animation) {
    GetObject().SetParent(nullptr);
    _gunbitState = pattern;
    // None has no skill in the map, so a formation that starts with PlayIdle gets its skill from
    // its first attack.
    if (!_selectSkillData && _skillDatas.contains(pattern)) _selectSkillData = _skillDatas[pattern];
    _animator->Play(animation, 0, 0);
}

void ZivuveGunbit::Strike(int hitIndex) const {
    if (!zivuve || !_selectSkillData) return;
    zivuve->CheckOnHit({.skill = _selectSkillData.get(),
                        .hitIndex = hitIndex,
                        .aggro = _selectSkillData->GetSkillTableData(0)->aggro_value,
                        .projectile = HitOrigin{GetTransform().Position(), GetTransform().Rotation()}});
}

float ZivuveGunbit::LoopTime(int hitIndex) const {
    const auto* row = _selectSkillData ? _selectSkillData->GetSkillHitTableData(0, hitIndex) : nullptr;
    return row ? row->projectile_loop_time : 0;
}

void ZivuveGunbit::PlayIdle() {
    _normalCoroutine.Stop();
    Begin(GunbitState::None, "Idle");
}

void ZivuveGunbit::PlayNormal() {
    Begin(GunbitState::Normal,
          _normals.empty() ? "Idle" : _normals[Random::Range(0, static_cast<int>(_normals.size()))]);
    _localNormalTime = _localNormalDamageTime = 0;
    // A routine that is still running reads the cleared times and simply lasts longer.
    if (!_normalCoroutine.Running()) _normalCoroutine.Restart(*this, WaitNormalEnd());
}

Routine ZivuveGunbit::WaitNormalEnd() {
    _addtiveAttack.Stop();
    while (_localNormalTime < _maxNormalTime) {
        co_await NextFrame();
        if (!zivuve) co_return;
        _localNormalTime += zivuve->UnitDeltaTime();
        FireWhenDue(_localNormalDamageTime);
    }
    zivuve->IdleGunbit();
    _addtiveAttack.Restart(*this, AddtiveAttack());
}

// The shots that are still in the air.
Routine ZivuveGunbit::AddtiveAttack() {
    constexpr float seconds = 0.15f;
    // The attack ends on a frame, not on the dot. If it stopped at 2.02 of 2 seconds, 0.02 already
    // counts towards both the extra 0.15 seconds and the next hit.
    const float overshoot = _localNormalTime - _maxNormalTime;
    for (float time = overshoot, sinceHit = overshoot; time < seconds;) {
        co_await NextFrame();
        if (!zivuve) co_return;
        time += zivuve->UnitDeltaTime();
        FireWhenDue(sinceHit);
    }
}

void ZivuveGunbit::FireWhenDue(float& sinceHit) const {
    sinceHit += zivuve->UnitDeltaTime();
    if (sinceHit < LoopTime(GunbitNormalHit)) return;
    Strike(GunbitNormalHit);
    // The rest is carried over, so uneven frames don't slow the pace: with a loop time of 0.25,
    // 0.26 strikes and leaves 0.01. One call strikes at most once.
    sinceHit -= LoopTime(GunbitNormalHit);
}

void ZivuveGunbit::ActiveNormal(int bit) {
    if (HasPlace(_gunbits, bit)) _gunbits[bit].DisplayNormalParticle();
}

void ZivuveGunbit::PlayActiveA() {
    Begin(GunbitState::ActiveA, "ActiveA");
    _waitActiveA.Restart(*this, WaitActiveA());
}

Routine ZivuveGunbit::WaitActiveA() {
    co_await zivuve->UnitSeconds(_maxActiveATime);
    if (zivuve) zivuve->IdleGunbit();
}

void ZivuveGunbit::ActiveADisplayReady() {
    for (const Gunbit& bit : _gunbits) HeroEffects::Replay(bit.ActiveAParticle);
}

void ZivuveGunbit::ActiveADisplay(int effect) {
    if (HasPlace(_activeA, effect)) HeroEffects::Replay(_activeA[effect]);
}

void ZivuveGunbit::PlayActiveB(DaduvorGunbitProjectile& projectile) {
    Begin(GunbitState::ActiveB, "ActiveB");
    DropProjectile();
    _activeBProjectile = ShotHandle(projectile);
    projectile.TargetOn();
}

DaduvorGunbitProjectile* ZivuveGunbit::HeldProjectile() const {
    return static_cast<DaduvorGunbitProjectile*>(_activeBProjectile.Get());
}

void ZivuveGunbit::DropProjectile() {
    if (DaduvorGunbitProjectile* projectile = HeldProjectile()) projectile->ForceDisable();
    _activeBProjectile = {};
}

void ZivuveGunbit::SitOnTarget(DaduvorGunbitProjectile& projectile) {
    const Skill_Hit_TableData& row = *projectile.HitTableData();
    if (const AIModule* target = projectile.Target(); target && target->isActive()) {
        GetTransform().SetPosition(target->Position());
        const Object* neck = target->CameraNeckPivot;
        if (Object* mark = projectile.MarkGroup())
            mark->GetTransform().SetPosition(
                (neck ? neck->GetTransform() : target->HitTargetObject()).Position());
        // Time starts at 0, so the first strike comes one loop time after the shot's own hit. With
        // a loop time of 0.5 and a count of 3, it strikes at about 0.5, 1 and 1.5 seconds, then
        // falls through to the end. A target that is gone or inactive ends it at once.
        if (projectile.LocalActiveTime >= row.projectile_loop_time) {
            Strike(GunbitActiveBHit);
            projectile.LocalActiveTime -= row.projectile_loop_time;
            ++projectile.LocalActiveCount;
        }
        projectile.LocalActiveTime += zivuve->UnitDeltaTime();
        if (projectile.LocalActiveCount < row.projectile_loop_count) return;
    }
    zivuve->UnActiveBGunbit();
    // With the handle empty, OnLateFrame doesn't come back here while the formation fades.
    DropProjectile();
}

void ZivuveGunbit::PlaySpecial() {
    Begin(GunbitState::Special, "Special");
    DropProjectile();
}

Routine ZivuveGunbit::StrikeOnAndOn(int hitIndex) {
    while (zivuve) {
        // Strikes first and then waits, so starting it again brings a hit at once.
        Strike(hitIndex);
        co_await zivuve->UnitSeconds(LoopTime(hitIndex));
    }
}

void ZivuveGunbit::ActiveSpecial(int bit) {
    if (HasPlace(_gunbits, bit)) _gunbits[bit].DisplaySpecialParticle();
}

void ZivuveGunbit::ActiveSpecialObject(int effect) {
    if (HasPlace(_specialObjs, effect)) HeroEffects::Replay(_specialObjs[effect]);
}

void ZivuveGunbit::DisableSpecialGunbit() {
    if (zivuve) zivuve->UnSpecialGunbit();
}

void ZivuveGunbit::OnLateFrame() {
    if (!zivuve) {
        DropProjectile();
        return Show(false);
    }
    _animator->speed = zivuve->UnitTimeScale();
    // An idle formation doesn't hover over the place where she left the field.
    const bool isSeen = _gunbitState != GunbitState::None || zivuve->ActiveInHierarchy();
    for (const Gunbit& bit : _gunbits)
        if (bit.Renderer) bit.Renderer->SetEnabled(isSeen);

    if (_gunbitState == GunbitState::None) FollowOwner();
    if (auto* projectile = _gunbitState == GunbitState::ActiveB ? HeldProjectile() : nullptr)
        SitOnTarget(*projectile);
}

void ZivuveGunbit::FollowOwner() {
    Transform& place = GetTransform();
    const glm::vec3 target = zivuve->TargetPos().Position();
    const glm::vec3 way = (target - place.Position()) * glm::vec3(1, 0, 1);
    place.SetPosition(SmoothDamp(place.Position(), target, _velocity, _speed, Clock::DeltaTime()));
    // Far off it faces the way it flies, close by it turns as she does. The limit is a squared
    // distance on the ground: 3 away gives 9 and faces the way, 2 away gives 4 and doesn't. This
    // also keeps a zero direction from LookRotation.
    const glm::quat facing = glm::dot(way, way) > 5 ? LookRotation(way) : zivuve->Rotation();
    place.SetRotation(glm::slerp(place.Rotation(), facing, _rotationSpeed));
}

void ZivuveGunbitScaler::OnLateFrame() {
    _parent->GetTransform().SetLocalScale(_parentScale);
    for (Object* part : _chiled) part->GetTransform().SetLocalScale(_chiledScale);
}
