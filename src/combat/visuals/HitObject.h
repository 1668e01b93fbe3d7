#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class AIModule;
class ParticleEffect;

// An effect of a hit that keeps to its shooter's time for a while.
class HitObject : public Component {
public:
    void Initialize(const std::string& key, Object* target, AIModule& shooter);
    const std::string& Key() const { return _key; }

    FIELDS(HitObject, _waitTime, _particleSystem)

protected:
    Ref<Object> _target;

private:
    void UpdateSimulationSpeed(float timeScale);
    Routine Wait();
    void Unsubscribe();

    float _waitTime = 3;
    Ref<ParticleEffect> _particleSystem;

    std::string _key;
    Ref<AIModule> _shooter;
    RoutineSlot _wait;
};

// One that stays with whoever was hit.
class HitFollowObject final : public HitObject {
public:
    void OnLateFrame() override;
};
