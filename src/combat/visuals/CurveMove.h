#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <optional>

class AIModule;

// Lets its object trail behind the place where its parent or its animation puts it.
class CurveMove : public Component {
public:
    void OnStarted() override { _prevPos = GetTransform().Position(); }
    void OnPhysicsStep() override { _samplesNext = true; }
    void OnLateFrame() override;

    FIELDS(CurveMove, _animationCurve, _rotSpeed, _moveSpeed)
    OPTIONAL_FIELDS(CurveMove, _target)

protected:
    void TakeSmoothedPose() const;

    glm::vec3 _prevPos{0};
    std::optional<glm::quat> _prevRot;

private:
    Curve _animationCurve;  // its speed over the distance that it is behind
    float _rotSpeed = 0.2f;
    float _moveSpeed = 0.2f;
    Ref<Object> _target;  // without one it does nothing

    std::optional<glm::vec3> _targetPos;
    bool _samplesNext = false;
};

// One that goes with a unit, and jumps when that is teleported.
class AIModuleCurveMove final : public CurveMove {
public:
    void OnStarted() override;

    FIELDS(AIModuleCurveMove, _originPos, _originRot)
    OPTIONAL_FIELDS(AIModuleCurveMove, _aiModule)

private:
    void Teleport();

    Ref<AIModule> _aiModule;
    glm::vec3 _originPos{0};  // how far it jumps
    glm::quat _originRot{1, 0, 0, 0};
};
