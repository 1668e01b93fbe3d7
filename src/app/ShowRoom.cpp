/*
 * Builds a fixed little scene in code, without any scene template: a camera, one light that casts
 * shadows, and six coloured shapes. `BuildShowRoom` places the camera and light itself and leaves
 * each shape to `AddShape`.
 */
#include "app/ShowRoom.h"

#include "engine/object/Object.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Renderer.h"

namespace {

// The mesh name does double duty: it names the new object and tells the renderer what to draw.
MeshRenderer& AddShape(const std::string& mesh, glm::vec3 position, glm::vec3 scale, glm::vec4 colour) {
    Object& object = Object::Create(mesh);
    object.GetTransform().SetPosition(position);
    object.GetTransform().SetLocalScale(scale);
    auto& shape = object.Add<MeshRenderer>();
    shape.mesh = mesh;
    shape.colour = colour;
    return shape;
}

}  // namespace

void BuildShowRoom() {
    Object& camera = Object::Create("Camera");
    camera.SetTag("MainCamera");
    camera.Add<Camera>();
    camera.GetTransform().SetPosition({0, 3, -7});
    // Comes after the position, because the direction depends on where the camera stands: from a
    // height of 3 it looks slightly down to 0.9.
    camera.GetTransform().LookAt({0, 0.9f, 0});

    Object& sun = Object::Create("Sun");
    sun.GetTransform().SetEulerAngles({50, -30, 0});
    auto& light = sun.Add<Light>();
    light.colour = {1, 0.95f, 0.85f, 1};
    light.shadows = true;

    AddShape("Plane", {0, 0, 0}, {14, 1, 14}, {0.55f, 0.6f, 0.55f, 1});
    AddShape("CH_canna_01", {-1.5f, 0, 0}, glm::vec3(1), {0.9f, 0.45f, 0.4f, 1});
    AddShape("CH_shion_01", {1.5f, 0, 0}, glm::vec3(1), {0.4f, 0.6f, 0.9f, 1});
    AddShape("Box", {0, 0.5f, 2.5f}, glm::vec3(1), {0.95f, 0.8f, 0.4f, 1});
    AddShape("Sphere", {3.2f, 0.5f, 1.5f}, glm::vec3(1), {0.6f, 0.85f, 0.6f, 1});
    AddShape("Cone", {-3.2f, 0.5f, 1.5f}, glm::vec3(1), {0.75f, 0.6f, 0.9f, 1});
}
