#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class AIModule;
class Buff;
class Renderer;

// The effect that goes with a unit while a buff lasts, or for a moment at each of its ticks. It comes from
// the battle's pool and goes back there. It only shows: nothing of the fight depends on it.
class BuffObject : public Component {
public:
    struct Wearing {
        std::string effectKey;  // its key in the pool
        AIModule* target = nullptr;
        float buffTime = 0;
        bool useLifeTime = false;  // it goes back by itself
    };

    void Init(const Buff& buff, const std::string& effectKey, AIModule& target, bool useLifeTime);
    virtual void Init(const Wearing& wearing);
    // Plays it anew.
    virtual void Renewal();
    // Once for each Init; further calls do nothing.
    virtual void Dispose();

    void OnLateFrame() override;

    FIELDS(BuffObject, _lifeTime, _useRotationSort, _rotationSortEuler)
    OPTIONAL_FIELDS(BuffObject, _main)

protected:
    void Wear(const Wearing& wearing);
    void ReturnToPool();

    Ref<AIModule> _target;
    Ref<Object> _targetTran;  // the bone that it follows

private:
    void ActiveEvent(bool active);
    void Follow();

    Ref<Object> _main;  // hidden while the unit is off the field
    float _lifeTime = 2;
    bool _useRotationSort = false;
    glm::vec3 _rotationSortEuler{0};

    std::string _effectKey;
    bool _isOut = false;
    bool _useLifeTime = false;
    float _currentTime = 0;
};

// Fades away over the last part of the buff's time.
class BuffAlphaObject final : public BuffObject {
public:
    using BuffObject::Init;
    void Init(const Wearing& wearing) override;
    void Renewal() override;

    FIELDS(BuffAlphaObject, _renderers, _triggerValue)

private:
    Routine Fade();

    std::vector<Ref<Renderer>> _renderers;
    float _triggerValue = 0;  // the share of the time before the fade
    float _buffTime = 0;
    RoutineSlot _fade;
};

// The base of buff effects that notice what touches them.
class BuffTriggerObject : public BuffObject {
public:
    void OnTriggerEntered(Collider& other) final { TriggerEnter(other); }
    void OnTriggerLeft(Collider& other) final { TriggerExit(other); }

protected:
    virtual void TriggerEnter(Collider& /*other*/) {}
    virtual void TriggerExit(Collider& /*other*/) {}
};
