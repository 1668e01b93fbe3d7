/*
 * Follows the target each late frame; the clamp comes before the offset, so the offset may carry
 * the camera past the limits.
 */
#include "minigames/snake/SnakeCameraControl.h"

#include "engine/object/Object.h"

#include <glm/common.hpp>

void SnakeCameraControl::SetPosition() {
    if (!_target) return;
    const glm::vec3 target = _target->GetTransform().LocalPosition();
    const glm::vec2 place = glm::clamp(glm::vec2(target), _clampMin, _clampMax) + _offset;
    GetTransform().SetLocalPosition({place, -_distance});
}
