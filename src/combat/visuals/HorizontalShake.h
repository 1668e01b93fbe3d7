#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <optional>

// Shakes a model from side to side, as the camera sees it, when its unit is hit. It adds an offset and takes
// just that away again, so the unit may move meanwhile.
class HorizontalShake final : public Component {
public:
    void ShakeStart();

    void OnLateFrame() override;

    FIELDS(HorizontalShake, _curve, _maxTime, _aniSpeed, _aniForce)

private:
    Curve _curve{{{0, 0}, {0.25f, 0.1f}, {0.75f, -0.1f}, {1, 0}}};  // the offset over one cycle
    float _maxTime = 1;                                             // seconds
    float _aniSpeed = 1;                                            // cycles a second
    float _aniForce = 1;

    std::optional<glm::vec3> _normal;
    glm::vec3 _offset{0};  // in its parent's space
    bool _isActive = false;
    float _currentTime = 0;
    float _aniTime = 0;
};
