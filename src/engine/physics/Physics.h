#pragma once

#include "engine/base/Ordered.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <cstdint>
#include <limits>
#include <optional>
#include <vector>

class Collider;

// One bit for each of the layers 0 to 31.
using LayerMask = std::uint32_t;
inline constexpr LayerMask AllLayers = ~LayerMask{0};

enum class Triggers { Included, LeftOut };

// A volume on the way of a ray or cast.
struct PhysicsHit {
    Collider* collider;
    float distance;
    glm::vec3 point;
    glm::vec3 normal;  // away from the volume
};

// Questions about the volumes as they stand at this moment: transforms moved in the same frame count.
// Overlaps come in the order in which the colliders were made, casts near to far, equal distances again by
// age. Directions need no unit length.
class Physics {
public:
    static constexpr float Unlimited = std::numeric_limits<float>::infinity();

    static std::vector<Collider*> OverlapSphere(glm::vec3 center, float radius, LayerMask layers = AllLayers,
                                                Triggers triggers = Triggers::Included);
    static std::vector<Collider*> OverlapBox(glm::vec3 center, glm::vec3 halfSize, glm::quat rotation,
                                             LayerMask layers = AllLayers,
                                             Triggers triggers = Triggers::Included);

    // A ray does not report a volume that it starts in.
    static std::optional<PhysicsHit> Raycast(glm::vec3 from, glm::vec3 direction, float distance = Unlimited,
                                             LayerMask layers = AllLayers,
                                             Triggers triggers = Triggers::Included);
    static std::vector<PhysicsHit> RaycastAll(glm::vec3 from, glm::vec3 direction, float distance = Unlimited,
                                              LayerMask layers = AllLayers,
                                              Triggers triggers = Triggers::Included);
    // A moving ball or box does, at distance 0 and with its own centre as the point; also when it moves
    // nowhere.
    static std::vector<PhysicsHit> SphereCastAll(glm::vec3 from, float radius, glm::vec3 direction,
                                                 float distance, LayerMask layers = AllLayers,
                                                 Triggers triggers = Triggers::Included);
    static std::vector<PhysicsHit> BoxCastAll(glm::vec3 from, glm::vec3 halfSize, glm::quat rotation,
                                              glm::vec3 direction, float distance,
                                              LayerMask layers = AllLayers,
                                              Triggers triggers = Triggers::Included);

    static glm::vec3 Gravity();

    // In place of the content's `LayerTable`.
    static void SetLayerTable(const OrderedMap<int, std::vector<int>>& table);
};
