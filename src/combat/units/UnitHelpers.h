#pragma once

#include "combat/units/AIFindType.h"
#include "engine/physics/Physics.h"

#include <glm/vec3.hpp>

#include <span>

class AIModule;
class Collider;
class Object;
class Transform;
struct Stage_TableData;

// Finds the units behind objects and colliders, and the way towards them.
namespace ExtensionMethod {

// Shows or hides an object. A unit is also put where its object stands.
void AiModuleActiveCheck(Object& object, bool active);
// The unit of an object while it takes part in the fight, or none.
AIModule* GetAiModule(const Object& object);
// The nearest unit to another one, or the farthest; of equal ones the first.
AIModule* GetMinDistanceModule(std::span<AIModule* const> units, const AIModule& target, bool isMin);

}  // namespace ExtensionMethod

namespace Utils {

// The unit that a collider or another object belongs to, or none, and how it was found.
AIModule* GetAiModule(const Collider& collider);
AIModule* GetAiModule(const Transform& transform);
AIFindType GetAiModule(const Collider& collider, AIModule*& unit);

// How far two places are apart when their heights don't count.
float GroundDistance(glm::vec3 from, glm::vec3 to);

// The level way from a place to another, and how far something of this radius gets on it before a wall or a
// unit other than the one that walks. The volumes that a stage's script waits in stop nobody.
struct FreeWay {
    glm::vec3 ray;
    float magnitude;
};
FreeWay RayMagniude(glm::vec3 targetPos, glm::vec3 startPos, float radius, LayerMask layerMask,
                    const AIModule* walker = nullptr);

// Begins a unit anew at a level, as strong as the stage, if there is one, makes all of them.
void InitForStage(AIModule& unit, int level, const Stage_TableData* stage);
// The same at the stage's level, or at the monster's own where the stage sets none.
void InitForStage(AIModule& monster, const Stage_TableData* stage);

}  // namespace Utils
