#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "combat/units/UnitStates.h"
#include "engine/animation/Curve.h"

#include <string>

// A zone that stays where it was shot, turned to the target, and strikes as often as its hit row says: a
// storm, a field, a stream of fire.
class ContinueProjectile : public ProjectileBase {
public:
    // Its effects run at the shooter's attack speed, in place of their own.
    void UpdateSimulationSpeed(float timeScale) override;

    FIELDS(ContinueProjectile, _waitTime, _disableWaitTime, _stateSynchronization,
           _attackSpeedSynchronization, _customAttackSpeed)
    OPTIONAL_FIELDS(ContinueProjectile, _whileRunning)

protected:
    void ShootEvent() override;
    void DisableEvent() override { StopRunning(); }

    virtual Routine ContinueHit();
    virtual void CheckHit(int index);
    virtual void PreDisableEvent();

    void SetEmission(bool isOn);

    float _waitTime = 0;         // before the first strike
    float _disableWaitTime = 1;  // after the last
    bool _running = false;       // from its shot to its last strike

private:
    void StateEvent(CharacterState oldState, CharacterState newState);
    void StopRunning();
    float ShooterAttackSpeed() const;
    Routine WaitAtAttackSpeed(float seconds);

    bool _stateSynchronization = false;        // it ends at once when its shooter takes up something else
    bool _attackSpeedSynchronization = false;  // it strikes faster with the shooter's attack speed
    std::string _customAttackSpeed;            // a number of the shooter's animator, in place of that speed
    Ref<Object> _whileRunning;                 // its particles come out until the last strike

    CharacterState _saveState = CharacterState::Idle;
    float _baseSpeed = 1;
};

// A zone that slides towards its target while it strikes. It has no first wait, and keeps to neither the
// shooter's state nor his attack speed.
class ContinueMoveProjectile : public ContinueProjectile {
public:
    FIELDS(ContinueMoveProjectile, _curve)

protected:
    void ShootEvent() override;
    Routine ContinueHit() override;

    // Starts its strikes and its way from where it was shot.
    void SetOff(glm::vec3 direction);
    virtual Routine ContiueMove();
    virtual void OnMoved(float /*shareOfTime*/) {}
    // It ends when both the way and the strikes are done.
    void DisableCheck();

    Curve _curve = Curve::Linear();  // the share of its way over that of its time
    glm::vec3 _endPosition{0};
    int _disableCount = 0;
};
