/*
 * Flies a ring that hits at timed intervals and bounces within the area of its master's special
 * projectile. Init must come first, since it sets the master and the flight values; Shoot resets
 * the state, launches the body and starts DuringCo. That routine calls StepCheck on its physics
 * steps: LineHitCheck notices the ring leaving the area, and AngleChange sends it back. A small
 * particle class plays an effect at a given place and reports when it is over.
 */
#include "combat/heroes/raraze/RarazeRing.h"

#include "combat/heroes/raraze/RarazeSpecialProjectile.h"
#include "combat/heroes/raraze/RarazeUnit.h"
#include "combat/units/UnitHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "tables/battle/SkillHitRows.h"

void RarazeRing::Init(RarazeUnit& master) {
    _master = &master;
    master.OnUnitTimeScaleChanged.Add(this, &RarazeRing::VelocityUpdate);
    for (ParticleEffect* particles : GetObject().GetAllInChildren<ParticleEffect>()) _effects.Add(*particles);

    const SkillData* skill = master.GetSkillData(CharacterState::Skill2);
    if (!skill) return;
    _flightRow = skill->GetSkillHitTableData(0, 0);
    if (_flightRow) _moveSpeed = _flightRow->projectile_speed;
    if (const auto* bounce = skill->GetSkillHitTableData(0, 1)) _specialSpeed = bounce->projectile_speed;
}

void RarazeRing::Shoot(int bounceCount, CharacterState skillType) {
    if (!_flightRow) return End();
    _bounceCount = bounceCount;
    _skillType = skillType;
    _curBounceCount = 0;
    _inSpecialObj = false;
    _moveState = RARAZE_PROJECTILE_MOVE::none;
    GetTransform().SetRotation(_master->Rotation());
    Launch(_moveSpeed);
    _duringCo.Restart(*this, DuringCo());
}

void RarazeRing::Launch(float speed) {
    _currentSpeed = speed;
    // Without this, the impulse would add to the speed left from before the turn.
    _rigidbody->SetVelocity(glm::vec3(0));
    _rigidbody->Add(GetTransform().Forward() * speed * _master->UnitTimeScale(), Push::Impulse);
}

Routine RarazeRing::DuringCo() {
    Hit();
    // A loop count of 3 with a loop time of 0.5 gives hits at about 0, 0.5 and 1 second. Those
    // that fall due inside the area are used up too, though Hit does nothing there.
    for (int hit = 1; hit < _flightRow->projectile_loop_count; ++hit) {
        for (float clock = 0; clock < _flightRow->projectile_loop_time;) {
            if (IsSpent() || !_master) co_return End();
            StepCheck();
            clock += _master->UnitFixedDeltaTime();
            co_await PhysicsStep();
        }
        Hit();
    }
    while (_master && !IsSpent()) {
        StepCheck();
        if (!_inSpecialObj) break;
        co_await PhysicsStep();
    }
    End();
}

void RarazeRing::StepCheck() {
    if (!_master->SpecialProjectile()) _inSpecialObj = false;
    if (LineHitCheck()) AngleChange();
}

bool RarazeRing::LineHitCheck() {
    using enum RARAZE_PROJECTILE_MOVE;
    const RarazeSpecialProjectile* area = _master->SpecialProjectile();
    if (!area) return false;
    const glm::vec3 position = GetTransform().Position();
    const float distance = Utils::GroundDistance(area->GetTransform().Position(), position);
    // With an area radius of 5 and an attack radius of 1, a distance of 3.9 is inside and 4 is
    // outside.
    if (distance < area->Radius() - _flightRow->projectile_attack_radius) {
        _moveState = move_in;
        _inSpecialObj = true;
        _lastInside = position;
        return false;
    }
    // Only the step from inside to outside is a bounce. A ring that hasn't been inside yet has
    // none or move_out here and flies on.
    _inSpecialObj = std::exchange(_moveState, move_out) == move_in;
    return _inSpecialObj;
}

void RarazeRing::AngleChange() {
    Transform& ring = GetTransform();
    _master->ActiveSkillABoundeParticle(ring.Position() + ring.Forward());
    // A slower or a slanting way back might not bring it inside within one step, and it would fly off.
    ring.SetPosition(_lastInside);
    // LineHitCheck has just set move_out; without move_in, a ring that is outside again at the
    // next step would escape.
    _moveState = RARAZE_PROJECTILE_MOVE::move_in;

    const float spread = _flightRow->projectile_angle / 2;
    // A projectile_angle of 60 turns it by 150 to 210 degrees. Launch pushes along the new
    // forward, so the turn comes first.
    ring.Rotate({0, 180 + Random::Range(-spread, spread), 0});
    Launch(_specialSpeed);
    ++_curBounceCount;
    _master->SpecialBounceAttack(_master->SpecialProjectile()->GetTransform().Position());
}

void RarazeRing::Hit() const {
    constexpr int hitIndex = 0, eventIndex = 0;
    if (_master && !_inSpecialObj)
        _master->StrikeFrom(_skillType, hitIndex, {GetTransform().Position(), GetTransform().Rotation()},
                            eventIndex);
}

void RarazeRing::End() {
    if (_master)
        _master->ReturnRingObject(*this);
    else
        GetObject().Destroy();
}

// When she stands still altogether, her rings fly on.
void RarazeRing::VelocityUpdate(float timeScale) {
    if (timeScale == 0) return;
    _effects.SetPace(timeScale);
    // An inactive ring needs no new velocity here, as Launch applies the master's time scale when
    // it is shot.
    if (!ActiveInHierarchy()) return;
    const float gap = _inSpecialObj && _moveSpeed > 0 ? _specialSpeed / _moveSpeed : 1;
    _rigidbody->SetVelocity(SafeNormalize(_rigidbody->Velocity()) * _currentSpeed * timeScale * gap);
}

void RarazeRingBounceParticle::Active(glm::vec3 position) {
    GetTransform().SetPosition(position);
    _duringCo.Restart(*this, DuringCo());
}

Routine RarazeRingBounceParticle::DuringCo() {
    co_await Until([this] { return !_ps->IsAlive(); });
    if (_endCallback) _endCallback(*this);
}
