/*
 * Remembers the last enemy it touches in flight and applies its hit when it ends, then reports to
 * the combo and the shooter's passive. Its colour follows the share of the range flown.
 */
#include "combat/heroes/reruz/ReruzBulletProjectile.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/CombatComboLink.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/GameManager.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"

void ReruzBulletProjectile::ShootEvent() {
    HorizontalProjectile::ShootEvent();
    // An enemy touched on an earlier flight must not be struck by this one.
    _touched = {};
    Paint(0);
}

void ReruzBulletProjectile::DistanceEvent(float distance, float max) {
    Paint(max > 0 ? Clamp01(distance / max) : 1);
}

void ReruzBulletProjectile::Paint(float flown) const {
    for (Renderer* renderer : _meshFilters)
        if (renderer) renderer->colour = _overrideColor.Evaluate(flown);
}

void ReruzBulletProjectile::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    // Noted before the base class handles the touch, in case that ends the flight, as HitEndEvent
    // reads it.
    if (IsEnemy(unit)) _touched = {unit, findType};
    HorizontalProjectile::OnTriggerEntered(other);
}

void ReruzBulletProjectile::Hit() {
    ProjectileBase::Hit();
    const glm::vec3 place = GetTransform().Position();
    if (place.y < 0) GetTransform().SetPosition({place.x, 0, place.z});
}

void ReruzBulletProjectile::HitEndEvent() {
    ::Hit hit = DirectHit(_touched, {.hit = _hitIndex});
    hit.isFirstHit = false;
    Apply(hit);
    if (_shooter) {
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        if (CombatComboLink* combo = battle && _shooter->Focurs() ? battle->CombatComboLink() : nullptr)
            combo->AddCombo(1);
        // ReruzUnit answers this with her passive buff, whether or not the combo was counted.
        _shooter->CustomUnitEvent("ReruzPassive");
    }
    ForceDisable(1);
}
