/*
 * Runs zones that strike repeatedly, standing or sliding. The standing one takes its facing at the
 * shot, strikes in ContinueHit, and leaves through PreDisableEvent, which stops its particles and
 * lets it linger. _running guards that end, and goes together with the listener on the shooter's
 * state. The sliding one runs strikes and movement as two routines and ends when the later of them
 * is done.
 */
#include "combat/projectiles/ContinueProjectile.h"

#include "combat/skills/states/EventRecivers.h"
#include "combat/units/AIModule.h"
#include "core/scene/SceneHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "tables/battle/Skill_Hit_Table.h"

float ContinueProjectile::ShooterAttackSpeed() const {
    if (!_shooter) return 1;
    const float speed =
        _customAttackSpeed.empty() ? _shooter->AttackSpeed() : _shooter->GetFloat(_customAttackSpeed);
    // A trap has no attack speed, and its zone must end all the same.
    return speed > 0 ? speed : 1;
}

void ContinueProjectile::UpdateSimulationSpeed(float timeScale) {
    ProjectileBase::UpdateSimulationSpeed(timeScale);
    // Set after the base call, so that this speed is the one that stays. An attack speed of 1.5 at
    // a time scale of 0.5 gives 0.75.
    for (const Effect& effect : _effects) effect.particles->speed = _baseSpeed * timeScale;
}

void ContinueProjectile::ShootEvent() {
    _baseSpeed = ShooterAttackSpeed();
    _running = true;
    if (_stateSynchronization) {
        // Remembers the state of the shot itself, so that StateEvent doesn't take it for a change
        // of action.
        _saveState = _shooter->GetCharacterState();
        _shooter->AddOnStateChangedEvent(this, &ContinueProjectile::StateEvent);
    }

    // Without a distance the target point gives no useful direction, so the shooter's facing is
    // used.
    const glm::vec3 facing =
        _distance != 0 ? _targetPosition - _shootPosition : ShooterRotation() * glm::vec3(0, 0, 1);
    glm::quat rotation = LookRotation(ExtensionMethod::Vector2(facing));
    if (_skillHitTableData->collider_rotate != 0) {
        const glm::quat turn = _skillHitTableData->ColliderRotateQuaternion();
        // Turns by a random share of the row's rotation, up to half of it either way: a row with
        // 30 degrees gives between -15 and 15.
        rotation *= glm::slerp(glm::quat(1, 0, 0, 0), turn, Random::Range(-0.5f, 0.5f));
    }
    GetTransform().SetRotation(rotation);
    SetEmission(true);
    PlayAttackSound();
    StartRoutine(ContinueHit());
}

void ContinueProjectile::SetEmission(bool isOn) {
    if (!_whileRunning) return;
    for (ParticleEffect* effect : _whileRunning->GetAllInChildren<ParticleEffect>())
        effect->SetEmission(isOn);
}

Routine ContinueProjectile::ContinueHit() {
    co_await UnitSeconds(_waitTime);
    const Series series = CarriedSeries();
    if (_attackSpeedSynchronization) {
        for (int index = 0; index < series.count; ++index) {
            // Waits between strikes only, so the first comes at once and the zone ends right after
            // the last.
            if (index > 0) co_await WaitAtAttackSpeed(series.interval);
            CheckHit(index);
        }
    } else {
        co_await Repeat(series, [this](int index) { CheckHit(index); });
    }
    PreDisableEvent();
}

Routine ContinueProjectile::WaitAtAttackSpeed(float seconds) {
    // Time passes at the attack speed, read anew each frame, so a change takes effect in the
    // middle of a wait. At a speed of 2, an interval of 1 second lasts half a second.
    for (float time = 0; time < seconds; time += _baseSpeed * UnitDeltaTime()) {
        co_await NextFrame();
        _baseSpeed = ShooterAttackSpeed();
    }
}

void ContinueProjectile::CheckHit(int) {
    if (!ShooterIsDead() && StrikeWithOwnSound(CarriedRow(), Here()) > 0) PlayHitSound();
}

void ContinueProjectile::PreDisableEvent() {
    if (!_running) return;
    // Stops listening before the last wait, or a new state of the shooter would cut off the fading
    // particles.
    StopRunning();
    SetEmission(false);
    ForceDisable(_disableWaitTime);
}

void ContinueProjectile::StopRunning() {
    // The exchange lets this run twice, at the last strike and again on disabling, yet remove the
    // listener only once.
    if (std::exchange(_running, false) && _stateSynchronization && _shooter)
        _shooter->RemoveOnStateChangedEvent(this, &ContinueProjectile::StateEvent);
}

void ContinueProjectile::StateEvent(CharacterState, CharacterState newState) {
    // Going idle or back to the state of the shot doesn't end the zone; another state does.
    if (_running && newState != CharacterState::Idle && newState != _saveState) DisableNow();
}

void ContinueMoveProjectile::ShootEvent() {
    SetOff(ExtensionMethod::Vector2(SafeNormalize(_targetPosition - _shootPosition)));
}

void ContinueMoveProjectile::SetOff(glm::vec3 direction) {
    // One for the strikes and one for the way. Set before the routines start, as both count it
    // down.
    _disableCount = 2;
    _endPosition = _shootPosition + direction * _distance;
    GetTransform().SetRotation(LookRotation(direction));
    SetEmission(true);
    PlayAttackSound();
    StartRoutine(ContinueHit());
    StartRoutine(ContiueMove());
}

Routine ContinueMoveProjectile::ContinueHit() {
    co_await Repeat(CarriedSeries(), [this](int index) { CheckHit(index); });
    DisableCheck();
}

Routine ContinueMoveProjectile::ContiueMove() {
    for (float time = 0; time < _endTime;) {
        // Time moves on before the step, so the last step reaches a share of 1 or slightly more;
        // the clamp then holds the zone at its end. With an _endTime of 0 the loop is skipped, and
        // nothing is divided by it.
        time += UnitFixedDeltaTime();
        GetTransform().SetPosition(glm::mix(_shootPosition, _endPosition, Clamp01(_curve(time / _endTime))));
        OnMoved(time / _endTime);
        co_await PhysicsStep();
    }
    DisableCheck();
}

void ContinueMoveProjectile::DisableCheck() {
    // The first routine to finish only counts down. If the way takes 1 second and the strikes 3,
    // the particles stop after 3.
    if (--_disableCount != 0) return;
    SetEmission(false);
    ForceDisable(1);
}
