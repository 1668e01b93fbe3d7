#pragma once

#include "engine/object/Component.h"

#include <glm/vec3.hpp>

struct Solid;

// A box that closes the navigation mesh where it stands, such as a gate. Showing and hiding it opens and
// closes the way by itself; after moving it, `UpdateMesh` does.
class NavObstacle final : public Component {
public:
    void UpdateMesh();

    // The box as it stands in the world.
    Solid Shape() const;

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(NavObstacle, center, size)
    OPERATIONS(NavObstacle, UpdateMesh)

private:
    glm::vec3 center{0};
    glm::vec3 size{1};
};
