/*
 * Takes a straight shot from launch to shutdown. `ShootEvent()` clears what the last flight left,
 * launches, and runs the range check in `_flight`. A contact comes in through `PreHit()`, the end
 * of the range may call `Hit()` directly, and `_isHit` lets only the first of them strike.
 * `PreHitEvent()` then stops `_flight`, so that the range check doesn't go on to end the shot a
 * second time.
 */
#include "combat/projectiles/HorizontalProjectile.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/EffectTint.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Body.h"
#include "engine/render/Renderer.h"

namespace {

void DimShotParts(const std::vector<Ref<Renderer>>& renderers, float alpha) {
    for (const Ref<Renderer>& renderer : renderers) SetAlpha(*renderer, alpha);
}

// What a player's hero casts has turned him to where it goes. It only has to rise to whom he was helped to
// aim at.
glm::quat OwnAim(const AIModule& shooter, CharacterState slot) {
    // A shooter who acts automatically, or who is casting from another slot by now, doesn't face
    // this shot's way, so his free aim is used.
    if (shooter.IsAutomatic() || shooter.CurrentActiveSkill() != slot) return shooter.FreeAim();
    if (!shooter.AutoTarget()) return shooter.Rotation();
    const glm::vec3 way = shooter.AutoTarget()->Position() - shooter.Position();
    const float distance = glm::length(glm::vec2(way.x, way.z));
    // The target gives only distance and height, while the heading stays the shooter's. A target 3
    // across, 4 ahead and 2 up is 5 away, so the shot goes 5 forward and 2 up, about 22 degrees.
    return LookRotation(shooter.Rotation() * glm::vec3(0, 0, distance) + glm::vec3(0, way.y, 0));
}

}  // namespace

void EndAlpha::UpdateRenderer(float flown) const {
    if (flown < UseEndAlphaValue) return;
    const float span = UseEndAlphaValueMax - UseEndAlphaValue;
    // With the default values a `flown` of 0.975 gives 1 - 0.025 / 0.05 = 0.5, half opacity. An
    // empty span goes straight to the end opacity.
    const float left = span > 0 ? UseEndAlphaValueMax - (flown - UseEndAlphaValue) / span : 0;
    DimShotParts(SubEndAlphaRenderer, Lerp(UseEndAlphaLerp.x, UseEndAlphaLerp.y, left));
}

void AfterAlpha::UpdateRenderer(float localTime) const {
    // At 0.05 of 0.2 seconds, 0.75 is left. A time of zero or less gives the end opacity at once.
    const float left = UseAfterAlphaTime > 0 ? 1 - localTime / UseAfterAlphaTime : 0;
    DimShotParts(SubAfterAlphaRenderer, Lerp(UseAfterAlphaLerp.x, UseAfterAlphaLerp.y, left));
}

void HorizontalProjectile::ResetFlight() {
    _prePosition.reset();
    // The renderers keep the opacity of their last fade, so without this the next shot would start
    // dimmed.
    for (const ::EndAlpha& fade : _endAlpha) DimShotParts(fade.SubEndAlphaRenderer, 1);
    for (const AfterAlpha& fade : _afterAlpha) DimShotParts(fade.SubAfterAlphaRenderer, 1);
}

void HorizontalProjectile::UpdateEndAlpha(float flown) const {
    for (const ::EndAlpha& fade : _endAlpha) fade.UpdateRenderer(flown);
}

void HorizontalProjectile::UpdateAfterAlpha(float localTime) const {
    for (const AfterAlpha& fade : _afterAlpha) fade.UpdateRenderer(localTime);
}

void HorizontalProjectile::ShootEvent() {
    ResetFlight();
    AddForce();
    _flight.Restart(*this, HorizontalRangeCheck());
}

void HorizontalProjectile::AddForce() {
    // The rotation has to be set before the launch, which pushes along `Forward()`.
    GetTransform().SetRotation(_noCastObj && _shooter->Focurs() ? OwnAim(*_shooter, _skillData->Slot)
                                                                : _shooter->Rotation());
    Launch(GetTransform().Forward() * _speed);
}

Routine HorizontalProjectile::HorizontalRangeCheck() {
    MainParticleActive(true);
    co_await FlyToRange([this](float distance) {
        DistanceEvent(distance, _realRange);
        // The share is of squared distances, so the default start of 0.95 comes at about 97.5% of
        // the way.
        if (_useEndAlpha && distance < _realRange) UpdateEndAlpha(distance / _realRange);
    });
    if (!_useAfterAlpha) StopBody();
    // `Hit()` stops `_flight`, which holds this very routine, so nothing is left to do after it.
    if (_distanceEndHit) co_return Hit();

    if (_hitStop) ColliderSwitch(false);
    MainParticleActive(false);
    if (_useAfterAlpha) co_await EndAlpha();
    co_await Disable(1);
}

Routine HorizontalProjectile::EndAlpha() {
    // The loop ends after one second of unit time, so a longer `UseAfterAlphaTime` is cut short.
    for (float localTime = 0; localTime < 1;) {
        co_await PhysicsStep();
        localTime += UnitFixedDeltaTime();
        UpdateAfterAlpha(localTime);
    }
}

void HorizontalProjectile::PreHit() {
    if (_isHit) return;
    // Goes back one step along the velocity, to strike from in front of what it touched: at a
    // speed of 20 and a step of 0.02 that is 0.4.
    _prePosition = GetTransform().Position() - _rigidbody->Velocity() * Clock::PhysicsStep();
    Hit();
}

void HorizontalProjectile::Hit() {
    if (_isHit) return;
    PreHitEvent();
    _isHit = true;
    PlayAllSound();
    HitEndEvent();
    // The fade needs a routine of its own, since `_flight` has just been stopped.
    if (_useAfterAlpha) StartRoutine(EndAlpha());
}

void HorizontalProjectile::PreHitEvent() {
    ProjectileTrigger::PreHitEvent();
    _flight.Stop();
}

void HorizontalProjectile::HitEndEvent() {
    // A shot that ended by its range has no earlier place stored and strikes from where it is.
    Strike(CarriedRow(), {_prePosition.value_or(GetTransform().Position()), GetTransform().Rotation()});
    ForceDisable(1);
}

void HorizontalProjectile::MainParticleActive(bool value) {
    if (_useSubParticle) return Show(_subParticles, value);
    ProjectileTrigger::MainParticleActive(value);
}
