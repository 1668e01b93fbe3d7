#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

// Keeps a fixed distance in the world from its parent, however the parent turns or grows.
class PositionSorter : public Component {
public:
    glm::vec3 _originPos{0};
    FIELDS(PositionSorter, _originPos)

    void OnLateFrame() override;
};

// The same, and never turns along.
class TransformSorter : public Component {
public:
    glm::vec3 _originPos{0};
    glm::vec3 _holdRotation{0};  // in degrees
    FIELDS(TransformSorter, _originPos, _holdRotation)

    void OnEnabled() override;
    void OnLateFrame() override;

private:
    glm::quat _rotation{1, 0, 0, 0};
};

// Gives its object a size after the animations of the frame. A size of zero leaves the object alone.
class UnitScaler : public Component {
public:
    glm::vec3 _scale{1};
    FIELDS(UnitScaler, _scale)

    void SetScale(glm::vec3 scale);
    void OnLateFrame() override;
};

// Multiplies the size that a unit's animation gives. Those animations move with the physics steps, so it
// works once after each.
class UnitScalerAnimationSink : public UnitScaler {
public:
    void OnPhysicsStep() override { _isFixed = true; }
    void OnLateFrame() override;

private:
    bool _isFixed = false;
};

// Turns evenly.
class RotationObject : public Component {
public:
    glm::vec3 _addEuler{0};  // degrees a second
    FIELDS(RotationObject, _addEuler)

    void OnStarted() override;
    void OnFrame() override;

private:
    glm::vec3 _angle{0};
};
