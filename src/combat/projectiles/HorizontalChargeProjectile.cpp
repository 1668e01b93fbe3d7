/*
 * Reads the charge once at launch and puts it into the velocity, the size of the burst and the
 * range; without charge data the factor is 1. Its `Hit()` follows the base's steps but starts no
 * fade afterwards.
 */
#include "combat/projectiles/HorizontalChargeProjectile.h"

#include "combat/skills/SkillData.h"
#include "core/scene/SceneHelpers.h"

void HorizontalChargeProjectile::AddForce() {
    const SkillData::SkillCustomData* charge = _skillData->GetCustomData(_progressIndex, _hitIndex);
    const float scale = charge ? charge->Scale : 1;
    GetTransform().SetRotation(ShooterRotation());
    GetTransform().SetLocalScale(glm::vec3(1));
    Launch(GetTransform().Forward() * _speed * 2.0f * scale);
    if (_explosionPoint) _explosionPoint->GetTransform().SetLocalScale(glm::vec3(scale));
    // Flown distances are compared squared: a `_distance` of 10 at scale 1.5 gives 225, a range of
    // 15.
    _realRange = (scale * _distance) * (scale * _distance);
}

void HorizontalChargeProjectile::Hit() {
    if (_isHit) return;
    PreHitEvent();
    const glm::vec3 place = GetTransform().Position();
    if (place.y < 0) GetTransform().SetPosition(ExtensionMethod::Vector2(place));
    _isHit = true;
    PlayAllSound();
    HitEndEvent();
}
