/*
 * Lets a mark lie on the ground, then fades it and ends the shot. Left alone, it goes from Wait to
 * DisableMat after _duration; CustomEvent1 cuts the wait short, hits and shows the explosion. Both
 * ways share one fade, which ends in ForceDisable.
 */
#include "combat/projectiles/ReactionProjectile.h"

#include "combat/visuals/EffectTint.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Renderer.h"

void ReactionProjectile::PreShootEvent() {
    if (_baseGround) _baseGround->GetTransform().SetLocalScale(glm::vec3(1));
    _collider->SetRadius(_hitRadius);
    _collider->SetEnabled(true);
}

void ReactionProjectile::ShootEvent() {
    _isActive = true;
    ShowMark(1);
    _wait.Restart(*this, Wait());
}

void ReactionProjectile::ShowMark(float alpha) const {
    if (_renderer) SetAlpha(*_renderer, alpha);
}

Routine ReactionProjectile::Wait() {
    co_await UnitSeconds(_duration);
    _fade.Restart(*this, DisableMat());
}

void ReactionProjectile::CustomEvent1() {
    if (!_isActive) return;
    Hit();
    Show(_explosion, true);
    _wait.Stop();
    // A fade that already runs goes on, so the mark does not jump back to full strength.
    if (!_fade.Running()) _fade.Restart(*this, DisableMat());
}

void ReactionProjectile::PreHitEvent() { _collider->SetEnabled(false); }

Routine ReactionProjectile::DisableMat() {
    co_await OverUnitTime(1 / _groundDisableSpeed, [this](float faded) { ShowMark(1 - faded); });
    _isActive = false;
    ForceDisable(1);
}

void ReactionProjectile::DisableEvent() {
    _isActive = false;
    Show(_explosion, false);
    _collider->SetEnabled(false);
}
