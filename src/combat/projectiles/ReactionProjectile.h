#pragma once

#include "combat/projectiles/ProjectileBase.h"

class Renderer;
class SphereCollider;

// Something that lies on the ground for a while, as a wall for shots, until one of them sets it off. Left
// alone it fades away.
class ReactionProjectile final : public ProjectileBase {
public:
    // Sets it off, until it has faded.
    void CustomEvent1() override;

    FIELDS(ReactionProjectile, _collider, _duration, _groundDisableSpeed)
    OPTIONAL_FIELDS(ReactionProjectile, _renderer, _baseGround, _explosion)

private:
    void InitEvent() override { GetObject().SetLayer(Consts::Layer::ProjectileOnlyCollider); }
    void PreShootEvent() override;
    void ShootEvent() override;
    void PreHitEvent() override;
    void DisableEvent() override;

    void ShowMark(float alpha) const;
    Routine Wait();
    Routine DisableMat();

    Ref<Renderer> _renderer;
    Ref<SphereCollider> _collider;
    Ref<Object> _baseGround, _explosion;
    float _duration = 5;
    float _groundDisableSpeed = 3;  // fades a second

    bool _isActive = false;
    RoutineSlot _wait, _fade;
};
