#pragma once

#include "engine/object/Transform.h"

#include <vector>

// Places by chance, for skills that strike here and there.
namespace MathUtil {

// An offset on the ground. Angle and distance are each even, so they crowd towards the inside.
glm::vec3 SectorRingPos(float minRadius, float maxRadius);
// In a sector around a pivot; both pairs are from and to.
std::vector<glm::vec3> SectorPos(glm::vec3 pivot, glm::vec2 angles, glm::vec2 distances, int count);
// In a rectangle that begins at the pivot and reaches forward.
std::vector<glm::vec3> SectorPos(glm::vec3 pivot, glm::quat rotation, float horizontal, float vertical,
                                 int count);

}  // namespace MathUtil
