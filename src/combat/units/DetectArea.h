#pragma once

#include "engine/object/Component.h"

class AIModule;
class SphereCollider;

// A unit's senses: a sphere on an object below it, which tells it of every other unit that comes or goes. It
// stays off until the unit is set up. Switched on again, it reports those anew who stand in it.
class DetectArea final : public Component {
public:
    // It is added when the object has none.
    SphereCollider& GetSphereCollider() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

private:
    Routine OpenWhenReady();
    AIModule* OtherUnit(const Collider& collider) const;

    mutable Ref<SphereCollider> _sphereCollider;
    Ref<AIModule> _module;
    RoutineSlot _opening;
};
