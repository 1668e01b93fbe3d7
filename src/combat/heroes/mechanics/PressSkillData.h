#pragma once

#include "combat/units/UnitStates.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Routine.h"

#include <glm/gtc/quaternion.hpp>

#include <functional>
#include <string>

class AIModule;
class Object;
class ParticleMaterialBlockController;

// A skill that lasts while its button is held, or in toggle mode until it is pressed again, and for a set
// time at most. Meanwhile the animator's "Custom" is off, the hero turns at another speed, and an effect
// shows: a set of particles, which may fade afterwards, or else a start marker that gives way to an end
// marker.
class PressSkillData : public Referable {
public:
    void Init(CharacterState slot, AIModule& unit);
    // `endEvent` is told which share of the time it was held.
    void ActivePressSkill(std::function<void(float)> endEvent = {});
    // Does nothing unless it is held.
    void ExitSkill();
    void UnActivePressSkill() { ExitSkill(); }
    // The unit enters a step; the effect shows from the one that it belongs to.
    void PrograssCheck(int prograss, CharacterState slot);

    void UpdateActiveTime(float seconds);
    void UpdateTargerRotationSpeed(float speed) { _targerRotationSpeed = speed; }

    FIELDS(PressSkillData, _activeTime, _useParticle, _particleMaterialBlockController, _start, _end,
           _activeParticleKey, _targerRotationSpeed, _targetPrograss, _toggleMode)

private:
    // Where a marker belongs in the model.
    struct Home {
        Ref<Object> parent;
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};

        static Home Of(const Object* marker);
        void Receive(Object* marker) const;
    };
    static constexpr float UsualActiveTime = 5;

    Routine WaitEnd();
    Routine AlphaOff();
    void LeaveEffectBehind();

    float _activeTime = UsualActiveTime;
    bool _useParticle = true;
    Ref<ParticleMaterialBlockController> _particleMaterialBlockController;  // with it, the particles fade
    Ref<Object> _start, _end;
    std::string _activeParticleKey;
    float _targerRotationSpeed = 0;
    int _targetPrograss = -1;
    bool _toggleMode = false;

    CharacterState _state = CharacterState::None;
    Ref<AIModule> _target;
    Home _startHome, _endHome;
    bool _ing = false;
    float _originRotationSpeed = 0;
    float _localTime = 0;
    std::function<void(float)> _endEvent;
    RoutineSlot _active, _particleOff;
};

// The held skills of one hero.
using PressSkill = OrderedMap<CharacterState, PressSkillData>;
