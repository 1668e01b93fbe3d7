/*
 * Passes animation events on, either to the call list stored under a key or to the projectile that
 * the component serves, and drops an event that finds no receiver.
 */
#include "combat/skills/AnimationEventBase.h"

#include "combat/projectiles/ProjectileBase.h"
#include "engine/object/Object.h"

void AnimationEventBase::ActiveEvent(const std::string& key, const std::string& arg) const {
    if (const auto* calls = _animationEventBaseDataDic.Find(key)) calls->Raise(arg);
}

// The search upwards is repeated at each call and its result isn't kept, so a projectile that
// becomes a parent later is still found.
ProjectileBase* ProjectileAnimationEventBase::Projectile() const {
    return _projectile ? _projectile.Get() : GetInParent<ProjectileBase>();
}

void ProjectileAnimationEventBase::CustomEventActive(ProjectileCustomAnimationEvent event) const {
    ProjectileBase* projectile = Projectile();
    if (!projectile) return;
    if (event == ProjectileCustomAnimationEvent::Custom1) projectile->CustomEvent1();
    if (event == ProjectileCustomAnimationEvent::Custom2) projectile->CustomEvent2();
}

void ProjectileAnimationEventBase::AnimationEnd() const {
    if (ProjectileBase* projectile = Projectile()) projectile->AnimationEnd();
}
