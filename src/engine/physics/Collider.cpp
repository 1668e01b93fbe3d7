/*
 * Keeps the collision world in line with a collider: switching on adds it, switching off removes
 * it, and a changed shape or trigger flag is taken over at once.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Body.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/CollisionWorld.h"

Collider::Collider() {
    static std::uint64_t made = 0;
    _age = ++made;
}

Body* Collider::GetBody() const { return GetInParent<Body>(); }

// The search starts at the collider's own object and goes up; without a body or motor it gives
// null.
Object* Collider::Carrier() const {
    for (Object* object = &GetObject(); object; object = object->Parent())
        if (object->Get<Body>() || object->Get<CharacterMotor>()) return object;
    return nullptr;
}

void Collider::SetTrigger(bool on) {
    if (trigger == on) return;
    trigger = on;
    Reshaped();
}

void Collider::Reshaped() { CollisionWorld::Current().Reshaped(*this); }

void Collider::OnEnabled() {
    ++_shown;
    CollisionWorld::Current().Add(*this);
}

void Collider::OnDisabled() { CollisionWorld::Current().Remove(*this); }

void Collider::OnDestroyed() { CollisionWorld::Current().pairs.Forget(*this); }
