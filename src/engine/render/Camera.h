#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/render/Listed.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <cstdint>
#include <vector>

struct Ray {
    glm::vec3 origin{0};
    glm::vec3 direction{0, 0, 1};

    glm::vec3 At(float distance) const { return origin + direction * distance; }
};

// Looks at the world from its object's place along its forward direction. All its questions have exact
// answers without a window, too. Screen points are pixels from the bottom left; their z is the distance
// before the camera.
class Camera : public Component, public Listed<Camera> {
public:
    bool orthographic = false;
    float orthographicSize = 5;  // half the height of the view
    float fieldOfView = 60;      // vertical, in degrees
    float nearPlane = 0.3f;
    float farPlane = 1000;
    glm::vec4 background{0.16f, 0.18f, 0.22f, 1};
    std::uint32_t layers = ~0u;  // bit n stands for layer n
    int depth = 0;               // only the camera with the highest one is seen
    // An overlay is drawn only as part of another camera's stack: over its picture, with a depth of its own.
    bool overlay = false;
    std::vector<Ref<Camera>> stack;
    FIELDS(Camera, orthographic, orthographicSize, fieldOfView, nearPlane, farPlane, background, layers,
           depth, overlay, stack)

    // The first active camera on an object with the tag "MainCamera".
    static Camera* Main();

    void ShowLayer(int layer, bool shown);
    bool Shows(int layer) const { return layers >> layer & 1; }

    float Aspect() const;
    glm::vec2 ViewSize(float distance) const;  // width and height of what it sees there
    glm::mat4 WorldToCamera() const;
    glm::mat4 Projection() const;

    glm::vec3 WorldToScreen(glm::vec3 world) const;
    glm::vec3 ScreenToWorld(glm::vec3 screen) const;
    // The same with the screen's width and height as 1.
    glm::vec3 WorldToViewport(glm::vec3 world) const;
    glm::vec3 ViewportToWorld(glm::vec3 viewport) const;
    // From the near plane through a point of the screen.
    Ray ScreenRay(glm::vec2 screen) const;
};
