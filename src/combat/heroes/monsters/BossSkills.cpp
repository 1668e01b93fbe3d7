/*
 * Gives two boss skills their own behaviour: one raises its attack event as soon as it starts, the
 * other places projectiles on points ahead of the boss.
 */
#include "combat/heroes/monsters/BossSkills.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/projectiles/MathUtil.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "tables/battle/SkillHitRows.h"

// The target position isn't used; the event gets an empty last argument instead.
void CH_jangseunggwiActiveDD::CustomSkillStart(glm::vec3) {
    _aiModule->SetBool("Custom", false);
    _aiModule->AnimationAttackActiveEvent(*_skillData, 0, 0, {});
}

void MN_seonangnamuBranch::CustomSkillOn() {
    constexpr float width = 8, depth = 9, frontGap = 2;
    constexpr int count = 8;
    CombatControllerBase* battle = GameManager::CurrentBattle();
    if (!battle || !_skillHitTableData) return;
    const glm::quat facing = _aiModule->Rotation();
    // The gap turns with the boss: facing along +z from the origin, the pivot lies at (0, 0, 2).
    const glm::vec3 pivot = _aiModule->Position() + facing * glm::vec3(0, 0, frontGap);
    // Shot, target and base are the same point, so each branch has no distance to cover, and the
    // identity rotation keeps it from turning with the boss.
    for (const glm::vec3 point : MathUtil::SectorPos(pivot, facing, width, depth, count))
        battle->GetProjectile(_skillHitTableData->projectile_prefab, {.eventIndex = -1,
                                                                      .skill = _skillData,
                                                                      .shooter = _aiModule,
                                                                      .shootPosition = point,
                                                                      .targetPosition = point,
                                                                      .basePosition = point,
                                                                      .baseRotation = glm::quat(1, 0, 0, 0),
                                                                      .baseScale = glm::vec3(1)});
}
