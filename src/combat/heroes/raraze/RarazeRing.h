#pragma once

#include "combat/heroes/kit/PacedEffects.h"
#include "combat/units/UnitStates.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <functional>

class Body;
class RarazeUnit;
struct Skill_Hit_TableData;

// Where a ring was when it last looked for the edge of the circle.
ENUM(RARAZE_PROJECTILE_MOVE, none, move_in, move_out)

// One of Raraze's rings. It flies straight on and strikes in the rhythm of her active A's first hit row.
// Inside her circle it strikes nobody itself, and bounces until its bounces are used up or the circle ends.
class RarazeRing final : public Component {
public:
    void Init(RarazeUnit& master);
    // The way that she faces, with the hit of Skill2 or Skill6.
    void Shoot(int bounceCount, CharacterState skillType);

    FIELDS(RarazeRing, _rigidbody)

private:
    Routine DuringCo();
    bool IsSpent() const { return _inSpecialObj && _curBounceCount >= _bounceCount; }
    void StepCheck();
    // Says whether it has just crossed the edge from inside.
    bool LineHitCheck();
    void AngleChange();
    void Launch(float speed);
    void Hit() const;
    void End();
    void VelocityUpdate(float timeScale);

    Ref<Body> _rigidbody;

    Ref<RarazeUnit> _master;
    PacedEffects _effects;
    const Skill_Hit_TableData* _flightRow = nullptr;
    float _moveSpeed = 0.25f;
    float _specialSpeed = 0.15f;  // after a bounce

    CharacterState _skillType = CharacterState::Idle;
    int _bounceCount = 5;
    int _curBounceCount = 0;
    bool _inSpecialObj = false;
    RARAZE_PROJECTILE_MOVE _moveState = RARAZE_PROJECTILE_MOVE::none;
    glm::vec3 _lastInside{0};
    float _currentSpeed = 0;  // of its last launch
    RoutineSlot _duringCo;
};

// A flash for a bounce that says when it is over, so that a pool can take it back.
class RarazeRingBounceParticle final : public Component {
public:
    void SetEndCallback(std::function<void(RarazeRingBounceParticle&)> callback) {
        _endCallback = std::move(callback);
    }
    void Active(glm::vec3 position);

    FIELDS(RarazeRingBounceParticle, _ps)

private:
    Routine DuringCo();

    Ref<ParticleEffect> _ps;
    RoutineSlot _duringCo;
    std::function<void(RarazeRingBounceParticle&)> _endCallback;
};
