/*
 * Freezes the caster and, if there is an enemy within reach, places it behind that enemy with an
 * indicator on the spot. The freeze runs in a routine on the AI module, while the search, the mark
 * and the move are done at once in CustomSkillOn.
 */
#include "combat/heroes/zoderura/MN_zoderura.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "combat/units/ScopedCounts.h"
#include "combat/units/UnitHelpers.h"
#include "combat/visuals/IndicatorObject.h"
#include "core/Consts.h"
#include "core/GameManager.h"
#include "engine/navigation/PathFollower.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

namespace {

// Shared by the freeze and the indicator, so that the mark lasts as long as the stillness it goes
// with.
constexpr float AmbushSeconds = 1.5f;

}  // namespace

Routine MN_zoderura::CustomSkillIEnumerator() {
    // The guard lives in the routine's frame, so the freeze ends when the wait is over or when a
    // restart destroys the routine.
    const ScopedHitLag frozen(*_aiModule);
    co_await Seconds(AmbushSeconds);
}

void MN_zoderura::CustomSkillOn() {
    _iEnumerator.Restart(*_aiModule, CustomSkillIEnumerator());
    // NearestEnemy dereferences the hit row, so it may be called only when there is one. Without a
    // row or a target the freeze still runs, but nothing is marked and nobody moves.
    const AIModule* target = _skillHitTableData ? NearestEnemy() : nullptr;
    if (!target) return;

    // Behind a target with its back to the wall lies the void.
    const glm::vec3 behind =
        _aiModule->AiPath()->ClampToMesh(target->Position() + target->Rotation() * glm::vec3(0, 0, -1));
    // The indicator takes the hole as a share of the radius: radii of 4 and 1 give a scale of 8
    // and a minRadius of 0.25. A radius of zero gives 0 instead of a division by zero.
    const float radius = _skillHitTableData->sphere_radius_max, hole = _skillHitTableData->sphere_radius_min;
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->ShowIndicator({.type = _skillTableData->indicator_type,
                               .position = behind,
                               .scale = glm::vec3(2 * radius),
                               .rotation = _aiModule->Rotation(),
                               .circleAngle = _skillHitTableData->collider_angle,
                               .minRadius = hole > 0 && radius > 0 ? hole / radius : 0},
                              AmbushSeconds);
    _aiModule->SetPosition(behind);
}

AIModule* MN_zoderura::NearestEnemy() const {
    constexpr float reach = 10;
    const SkillData::Volume around{.colliders =
                                       Physics::OverlapSphere(_aiModule->Position() * glm::vec3(1, 0, 1),
                                                              reach, Consts::Layer::LayerMaskUnit)};
    // The angle check is off, so an enemy at the unit's back counts as well.
    const auto enemies =
        SkillData::TribeAndAngleCheck(Consts::APPLY_TARGET::tg_enemy, *_aiModule, *_skillHitTableData, around,
                                      {.ignore = _aiModule, .angleCheck = false});
    return ExtensionMethod::GetMinDistanceModule(enemies.units, *_aiModule, true);
}
