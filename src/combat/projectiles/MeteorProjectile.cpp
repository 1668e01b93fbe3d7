/*
 * Puts the whole object on the target point and moves only the rock inside it, along a local path
 * from start to end point. When the time is up, the rock gives way to the explosion and the
 * strike.
 */
#include "combat/projectiles/MeteorProjectile.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"

void MeteorProjectile::ShootEvent() {
    Transform& transform = GetTransform();
    if (const auto* charge = _skillData->GetCustomData(_progressIndex, _hitIndex))
        transform.SetLocalScale(glm::vec3(charge->Scale));
    _targetPosition.y = 0.11f;
    transform.SetPosition(_targetPosition);
    transform.SetLocalEulerAngles({0, _shooter->EulerAngles().y, 0});
    // Set before showing, or the rock would appear where the last shot left it.
    MeteroLerp(0);
    Show({_meteor, _indicatorLoop}, true);
    StartRoutine(MoveAnimation());
}

void MeteorProjectile::MeteroLerp(float value) const {
    const auto placeAt = [this](float share) {
        return glm::mix(_meteorObjectStartPoint, _meteorObjectEndPoint, _distanceCurve(share));
    };
    _meteor->GetTransform().SetLocalPosition(placeAt(value));
    // It faces a point slightly further along its path.
    _meteor->GetTransform().SetLocalRotation(LookRotation(placeAt(value + 0.05f) - placeAt(value)));
}

Routine MeteorProjectile::MoveAnimation() {
    co_await OverUnitTime(_meteorTime, [this](float share) { MeteroLerp(share); });
    Show({_meteor, _indicatorLoop}, false);
    Show({_indicatorEnd, _explosion}, true);
    PlayCustomSound();
    Strike(CarriedRow(), {GetTransform().Position()});
    co_await Disable(5);
}
