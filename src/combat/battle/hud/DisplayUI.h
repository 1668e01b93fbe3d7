#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>

class AIModule;
enum class DamageUIType : std::int32_t;

// The bar over a unit's head, from which its damage numbers rise.
class DisplayUI : public Component {
public:
    float originPos_y = 0;

    void Init(AIModule& /*unit*/, glm::vec3 /*baseAngle*/, float /*scale*/) { NOT_BUILT(); }
    void DisplayNumber(int /*value*/, DamageUIType /*type*/) { NOT_BUILT(); }
    void DisplayNumber(int /*value*/, DamageUIType /*type*/, glm::vec3 /*position*/) { NOT_BUILT(); }
    void UpdateTransform(glm::quat /*cameraRotation*/) { NOT_BUILT(); }
    void Dispose() { NOT_BUILT(); }
};
