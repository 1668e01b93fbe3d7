#include "minigames/snake/SnakeCameraControl.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"

#include <glm/common.hpp>

#include <algorithm>

// A screen wider than 16:9 shows more of the field, so that there is less to follow.
void SnakeCameraControl::SetPosition() {
    if (!_target) return;
    constexpr float DesignAspect = 16.0f / 9;
    const Camera& camera = *Get<Camera>();
    const float more = camera.orthographicSize * std::max(camera.Aspect() - DesignAspect, 0.0f);
    const glm::vec2 middle = (_clampMin + _clampMax) / 2.0f;
    const glm::vec2 reach = glm::max(_clampMax - middle - glm::vec2(more, 0), glm::vec2(0));
    const glm::vec2 target(_target->GetTransform().LocalPosition());
    const glm::vec2 place = glm::clamp(target, middle - reach, middle + reach) + _offset;
    GetTransform().SetLocalPosition({place, -_distance});
}
