/*
 * Finds the unit behind an object or collider, measures how far a walker can go, and sets units up
 * for a stage. The lookups in Utils share FindUnit, which also accepts parts that point to a unit,
 * and RayMagniude uses them to tell units from walls. Those in ExtensionMethod look only at the
 * object itself.
 */
#include "combat/units/UnitHelpers.h"

#include "combat/projectiles/AiHitLink.h"
#include "combat/units/AIModule.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/Object.h"
#include "engine/physics/Collider.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/StageRows.h"
#include "tables/heroes/CharacterRows.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

// Every collider near a fight is asked for its unit all the time, and a dynamic cast takes ten times as long.
AIModule* UnitOf(const Object& object) {
    // Looked up once, at the first call, and dereferenced unchecked, so AIModule must be
    // registered by then.
    static const ComponentClass& unitClass = *ComponentClass::Find(typeid(AIModule));
    for (Component* component : object.Components())
        if (component->Class().DerivesFrom(unitClass)) return static_cast<AIModule*>(component);
    return nullptr;
}

// A unit on the object itself wins over a part's link to one.
AIFindType FindUnit(const Object& object, AIModule*& unit) {
    unit = UnitOf(object);
    if (unit) return AIFindType::AiModule;
    const auto* part = object.Get<AiHitLink>();
    if (!part) return AIFindType::None;
    unit = part->AiModule();
    return AIFindType::AiHitLink;
}

}  // namespace

void ExtensionMethod::AiModuleActiveCheck(Object& object, bool active) {
    auto* unit = object.Get<AIModule>();
    if (!unit) return object.SetActive(active);
    unit->SetActive(active);
    unit->SetPosition(object.GetTransform().Position());
}

AIModule* ExtensionMethod::GetAiModule(const Object& object) {
    auto* unit = object.Get<AIModule>();
    // An inactive unit counts as none here, whereas the lookups in Utils return it too.
    return unit && unit->isActive() ? unit : nullptr;
}

AIModule* ExtensionMethod::GetMinDistanceModule(std::span<AIModule* const> units, const AIModule& target,
                                                bool isMin) {
    const auto distance = [&](const AIModule* unit) {
        return glm::distance(unit->Position(), target.Position());
    };
    // With no units the search would yield the end iterator, which must not be dereferenced. The
    // units themselves must not be null.
    if (units.empty()) return nullptr;
    return isMin ? *std::ranges::min_element(units, {}, distance)
                 : *std::ranges::max_element(units, {}, distance);
}

AIFindType Utils::GetAiModule(const Collider& collider, AIModule*& unit) {
    return FindUnit(collider.GetObject(), unit);
}

AIModule* Utils::GetAiModule(const Collider& collider) {
    AIModule* unit = nullptr;
    GetAiModule(collider, unit);
    return unit;
}

AIModule* Utils::GetAiModule(const Transform& transform) {
    AIModule* unit = nullptr;
    FindUnit(transform.GetObject(), unit);
    return unit;
}

Utils::FreeWay Utils::RayMagniude(glm::vec3 targetPos, glm::vec3 startPos, float radius, LayerMask layerMask,
                                  const AIModule* walker) {
    const glm::vec3 ray{targetPos.x - startPos.x, 0, targetPos.z - startPos.z};
    const float length = glm::length(ray);
    const glm::vec3 direction = SafeNormalize(ray);
    float free = length;
    // A unit blocks even with a trigger collider, unless it is the walker; anything else blocks
    // only when it is solid.
    const auto stops = [walker](const Collider& collider) {
        const AIModule* unit = GetAiModule(collider);
        return unit ? unit != walker : !collider.IsTrigger();
    };
    const auto look = [&](glm::vec3 from, float distance) {
        if (distance <= 0) return;
        // All hits are needed, because the nearest may be the walker itself or a trigger that
        // stops nobody.
        for (const PhysicsHit& hit : Physics::RaycastAll(from, direction, distance, layerMask))
            if (stops(*hit.collider)) free = std::min(free, hit.distance);
    };
    // Over a length of 10 with radius 1, the middle ray runs 10 and the side ray 9. A wall at 4 on
    // either gives a magnitude of 4; with no hit it stays 10.
    look(startPos, length);
    // Beside it, on the right.
    look(startPos + glm::vec3(direction.z, 0, -direction.x) * radius, length - radius);
    return {ray, free};
}

float Utils::GroundDistance(glm::vec3 from, glm::vec3 to) {
    return glm::length((to - from) * glm::vec3(1, 0, 1));
}

void Utils::InitForStage(AIModule& unit, int level, const Stage_TableData* stage) {
    unit.SetLevel(level);
    // Only a unit that was set up before needs its level refreshed here. The stage's changes
    // follow Init, and the hit points are set last, after both.
    if (unit.IsInit) unit.LevelUpdate();
    unit.Init();
    if (stage) unit.Stats().StageStatInit(*stage);
    unit.SetMapHp();
}

void Utils::InitForStage(AIModule& monster, const Stage_TableData* stage) {
    // A stage level of 0 counts as unset. The monster then needs a character row, as its level is
    // read from there.
    const bool hasLevel = stage && stage->apply_level >= 1;
    InitForStage(monster, hasLevel ? stage->apply_level : monster.CharacterTableData()->level, stage);
}
