/*
 * Scatters one point per copy around a middle, marks each with a circle and, once the marks are
 * full and a short wait is over, strikes at each point.
 */
#include "combat/projectiles/MultiProjectile.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/scene/SceneHelpers.h"

void MultiProjectile::ShootEvent() {
    // StageProjectile's GetPos relies on this check, as it uses the battle and the hero without
    // testing them.
    if (ActiveCheck()) return DisableNow();
    StartRoutine(Indicator());
}

Routine MultiProjectile::Indicator() {
    const std::vector<glm::vec3> points = ScatterOver(_cacheObjects, GetPos(), _hitRadius);
    for (const glm::vec3 point : points) ShowCircleIndicator({point});
    co_await FillIndicators(_indicatorTime);
    Show(_cacheObjects, true);
    co_await UnitSeconds(_hitWaitTime);

    int struck = 0;
    for (const glm::vec3 point : points) struck += StrikeWithOwnSound(CarriedRow(), {point});
    PlayAttackSound();
    // One hit sound serves the volley, however many were struck.
    if (struck > 0) PlayHitSound();
    co_await Disable(1);
}

bool StageProjectile::ActiveCheck() const {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    return !battle || !battle->SelectModule();
}

glm::vec3 StageProjectile::GetPos() const {
    return ExtensionMethod::Vector2(GameManager::CurrentBattle()->SelectModule()->Position());
}
