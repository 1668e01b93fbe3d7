/*
 * Calls units into the battle for a skill and ends them again. Summon creates the unit, places it
 * and its path follower, and records it in _summonObjects beside a routine that kills it when its
 * time is up. SkillDeathEvent stops these routines and kills whatever is left, so a summon dies by
 * whichever comes first.
 */
#include "combat/units/AIUnit.h"

#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/navigation/PathFollower.h"
#include "engine/physics/Physics.h"
#include "state/GameInfoManager.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

void AIUnit::InitForStage(int level) {
    Utils::InitForStage(
        *this, level,
        GameInfoManager::IsInstance() ? GameInfoManager::Instance()->GetCurrentStageData() : nullptr);
}

void AIUnit::Summon(const std::string& key, const Skill_TableData& row, const Skill_Hit_TableData& hit) {
    Object* object = ResourceManager::Instance()->Create(key);
    AIUnit* summoned = object ? object->Get<AIUnit>() : nullptr;
    if (!summoned) return Log::ErrorOnce("the skill {} summons {}, which is no unit", row.tid, key);

    glm::vec3 offset =
        Rotation() * hit.ColliderRotateQuaternion() * glm::vec3(hit.center_x, hit.center_y, hit.center_z);
    const glm::vec3 direction = SafeNormalize(offset);
    // Ground in the way pulls the place back: a wall at 3 and a motor radius of 0.5 give 3 - 0.25
    // - 0.5 = 2.25 along the direction.
    if (const auto wall =
            Physics::Raycast(Position(), direction, glm::length(offset), Consts::Layer::LayerMaskGround))
        offset = direction * (wall->distance - 0.5f * _motor->Radius() - 0.5f);

    summoned->IsSummon = true;
    summoned->InitForStage(Level());
    summoned->SetPosition(Position() + offset);
    if (PathFollower* path = summoned->AiPath()) path->Teleport(Position() + offset);
    summoned->AiPathUpdate(true, false);
    summoned->SetSummonFollowObject(_otherTran);
    // Entries of dead or vanished summons are dropped only here, whenever another is added.
    std::erase_if(_summonObjects, [](const auto& summon) { return !summon.first || summon.first->IsDead(); });
    _summonObjects.emplace_back(
        summoned, StartRoutine(SummonController(summoned, static_cast<float>(row.summon_time) / 1000)));
}

Routine AIUnit::SummonController(Ref<AIModule> summoned, float seconds) {
    co_await UnitSeconds(seconds);
    if (summoned) summoned->Death();
}

void AIUnit::SkillDeathEvent() {
    // The list is emptied before the first Death, so nothing that a death sets off can change it
    // during the loop.
    for (const auto& [summoned, lifetime] : std::exchange(_summonObjects, {})) {
        lifetime.Stop();
        if (summoned) summoned->Death();
    }
}
