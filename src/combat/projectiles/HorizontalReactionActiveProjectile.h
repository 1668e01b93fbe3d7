#pragma once

#include "combat/projectiles/HorizontalProjectile.h"

// A straight shot that strikes only those whom it touches, and sets off the mines in its way. Without
// `_hitStop` it goes through them all.
class HorizontalReactionActiveProjectile final : public HorizontalProjectile {
public:
    void OnTriggerEntered(Collider& other) override;

    FIELDS(HorizontalReactionActiveProjectile, _rotation, _rotationAngle)
    OPTIONAL_FIELDS(HorizontalReactionActiveProjectile, _rotationObj)

private:
    // A hit doesn't end its flight.
    void PreHitEvent() override { ProjectileTrigger::PreHitEvent(); }
    Routine HorizontalRangeCheck() override;

    void HitSingle(const Found& target);
    static void HitSingle(const Object& object);
    void Spin() const;

    bool _rotation = false;    // whether a part spins while it flies
    float _rotationAngle = 0;  // degrees a second
    Ref<Object> _rotationObj;
};
