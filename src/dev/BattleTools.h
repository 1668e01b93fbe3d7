#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"
#include "engine/physics/CharacterMotor.h"

#include <string>

class AIModule;
class Collider;

// Small parts of the developers' scenes for trying out motion, crowds, effects and infinity packs.

// Kicks a motor into the air, to see how it flies and lands.
class PhysicsTesterSimple final : public Component, public MotorOwner {
public:
    void Reset();
    void Shoot();

    void OnStarted() override { _motor->SetOwner(this); }
    void UpdateVelocity(glm::vec3& velocity, float seconds) override;
    void OnGroundHit(Collider& ground) override;

    FIELDS(PhysicsTesterSimple, _motor, _force, _gravity)
    OPERATIONS(PhysicsTesterSimple, Reset, Shoot)

private:
    Ref<CharacterMotor> _motor;
    glm::vec3 _force{0};
    glm::vec3 _gravity{0, -10, 0};

    glm::vec3 _internalVelocityAdd{0};
    bool isShoot = false;
};

// Spreads the units below an object over a grid around itself, one somewhere in each cell. Those for whom
// there is no cell are hidden.
class RandomPositionSetter final : public Component {
public:
    void Active();

    FIELDS(RandomPositionSetter, _areaSize, _range, _target)
    OPERATIONS(RandomPositionSetter, Active)

private:
    float _areaSize = 1;  // of a cell
    glm::vec2 _range{0};
    Ref<Object> _target;
};

// Plays the effects that an animation's events name.
class AnimationEventViewer final : public Component {
public:
    void DisplayParticle(const std::string& key);

    void OnStarted() override;

    FIELDS(AnimationEventViewer, _animationEventViewDataDic)
    OPERATIONS(AnimationEventViewer, DisplayParticle)

private:
    OrderedMap<std::string, Ref<Object>> _animationEventViewDataDic;
};

// Gives a unit an infinity pack.
class EditorAddCharm final : public Component {
public:
    // Takes the played hero, unless it has a unit.
    void AutoFinder();
    void AddCharm5();

    FIELDS(EditorAddCharm, _pack, _reinforce)
    OPTIONAL_FIELDS(EditorAddCharm, _aiModule)
    OPERATIONS(EditorAddCharm, AutoFinder, AddCharm5)

private:
    Ref<AIModule> _aiModule;
    Consts::INFINITY_PACK_TYPE _pack{};
    int _reinforce = 0;
};
