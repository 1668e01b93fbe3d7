#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <glm/vec3.hpp>

// A component beside a virtual camera that moves the picture away from where the rig has put it.
class CameraCorrection {
public:
    // Asked once a frame; in the world's axes.
    virtual glm::vec3 GetOffset() = 0;

protected:
    ~CameraCorrection() = default;
};

// Keeps a target in the middle of the picture. It holds its own rotation, stands back from the point that it
// tracks, and puts the main camera where it stands in each late frame.
class VirtualCamera final : public Component {
public:
    float distance = 10;
    // About how many seconds the tracked point takes to catch up, along the camera's own axes. 0 is rigid.
    glm::vec3 damping{0};
    glm::vec3 offset{0};  // from the target to the point to track
    float fieldOfView = 40;
    FIELDS(VirtualCamera, distance, damping, offset, fieldOfView)

    Object* Follow() const { return _follow; }
    // The first target is framed at once, later ones as fast as the damping allows.
    void SetFollow(Object* target) { _follow = target; }
    // The point in the world that it frames now.
    glm::vec3 TrackedPoint() const { return _tracked; }

    void OnLateFrame() override;

private:
    void Track(glm::vec3 point);

    Ref<Object> _follow;
    glm::vec3 _tracked{0};
    bool _isTracking = false;
};
