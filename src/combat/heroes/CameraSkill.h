#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

#include <memory>

class AIModule;
class SkillData;

// The part of a hero's skill that plays on the screen, in front of the camera.
class CameraSkill : public Component {
public:
    void Init(AIModule& /*hero*/, const std::shared_ptr<SkillData>& /*skill*/, int /*prograssIndex*/) {
        NOT_BUILT();
    }
};
