/*
 * Finds the main camera and converts points between the world, the viewport and the screen. The
 * conversions rest on ViewSize, the extent of the view at a distance: the viewport functions
 * divide or multiply by it, the screen functions scale by the screen's size on top of that, and
 * ScreenRay builds on ScreenToWorld.
 */
#include "engine/render/Camera.h"

#include "engine/object/Object.h"
#include "engine/window/Screen.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

Camera* Camera::Main() {
    Camera* main = nullptr;
    VisitAll([&](Camera& camera) {
        if (!camera.ActiveAndEnabled() || camera.GetObject().Tag() != "MainCamera") return;
        // The list has no fixed order, so among several candidates the smallest id decides.
        if (!main || camera.GetObject().Id() < main->GetObject().Id()) main = &camera;
    });
    return main;
}

void Camera::ShowLayer(int layer, bool shown) {
    const std::uint32_t bit = 1u << layer;
    layers = shown ? layers | bit : layers & ~bit;
}

float Camera::Aspect() const { return Screen::Aspect(); }

glm::vec2 Camera::ViewSize(float distance) const {
    // With 60 degrees at a distance of 10 this is 2 * 10 * tan(30°), about 11.5; an orthographic
    // view ignores the distance.
    const float height =
        orthographic ? 2 * orthographicSize : 2 * distance * std::tan(glm::radians(fieldOfView) / 2);
    return {height * Aspect(), height};
}

glm::mat4 Camera::WorldToCamera() const {
    // The conjugate of a unit quaternion undoes its turn. The translation is multiplied on the
    // right, so points are moved first and turned afterwards.
    const glm::mat4 turn = glm::mat4_cast(glm::conjugate(GetTransform().Rotation()));
    return glm::translate(turn, -GetTransform().Position());
}

glm::mat4 Camera::Projection() const {
    if (!orthographic) return glm::perspectiveLH_NO(glm::radians(fieldOfView), Aspect(), nearPlane, farPlane);
    const glm::vec2 half = ViewSize(0) / 2.0f;
    return glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, nearPlane, farPlane);
}

glm::vec3 Camera::WorldToViewport(glm::vec3 world) const {
    const glm::vec3 seen = GetTransform().InverseTransformDirection(world - GetTransform().Position());
    const glm::vec2 size = ViewSize(seen.z);
    // A point beside the camera itself has no place on the screen; its middle is as good as any.
    if (size.y == 0) return {0.5f, 0.5f, seen.z};
    return {seen.x / size.x + 0.5f, seen.y / size.y + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(glm::vec3 viewport) const {
    const glm::vec2 place = (glm::vec2(viewport) - 0.5f) * ViewSize(viewport.z);
    return GetTransform().Position() + GetTransform().TransformDirection({place, viewport.z});
}

glm::vec3 Camera::WorldToScreen(glm::vec3 world) const {
    return WorldToViewport(world) * glm::vec3(Screen::Size(), 1);
}

glm::vec3 Camera::ScreenToWorld(glm::vec3 screen) const {
    return ViewportToWorld(screen / glm::vec3(Screen::Size(), 1));
}

Ray Camera::ScreenRay(glm::vec2 screen) const {
    const glm::vec3 near = ScreenToWorld({screen, nearPlane});
    // Orthographic rays all run along the forward direction, so their start is taken one unit
    // behind the near point instead of at the camera.
    const glm::vec3 from = orthographic ? near - GetTransform().Forward() : GetTransform().Position();
    return {near, SafeNormalize(near - from)};
}
