#pragma once

#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <cstdint>

class Body;
struct Solid;

// A volume that moves, turns and grows with its object and lies on the object's layer. Queries find it, and a
// trigger reports what enters and leaves it: `OnTriggerEntered` and `OnTriggerLeft` run, after a physics
// step, on the components of both volumes' objects and of the bodies or motors that carry them, each with the
// other volume.
//
// - Two volumes report each other when their layers meet, one of them is a trigger, and a body or motor
// carries one.
// - Switching a volume on over another one, or showing it again, is an entering; hiding one of the two is a
// leaving.
// - When a volume is destroyed the other side is told at once, unless a whole scene goes.
class Collider : public Component {
public:
    bool IsTrigger() const { return trigger; }
    void SetTrigger(bool on);

    // The nearest body on the volume's object or above it.
    Body* GetBody() const;
    // The object of the nearest body or motor: what moves this volume.
    Object* Carrier() const;
    // The volume as it stands in the world.
    virtual Solid Shape() const = 0;
    // Older colliders have smaller numbers.
    std::uint64_t Age() const { return _age; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    FIELDS(Collider, trigger)

protected:
    Collider();
    // To be called when the shape was changed.
    void Reshaped();

private:
    friend class CollisionWorld;
    friend class TriggerPairs;

    bool trigger = false;
    std::uint64_t _age;
    std::uint32_t _shown = 0;  // how many times it was switched on
    int _place = -1;           // in the collision world
};
