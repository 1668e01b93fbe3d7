#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <string>

struct Mesh;

// A drum and a box have rounded edges. A ring stands upright and faces forward.
ENUM(FigureShapeKind, Ball, Drum, Box, Ring)

// How finely a figure is made: for whoever stands before the player, the first row of a crowd, the crowd, a
// battle and a shadow.
enum class FigureDetail { Fine, Near, Middle, Coarse, Shadow };

// One piece of a figure, in the space of its joint. It is formed, turned and placed in the order of these
// fields.
struct FigureShape {
    // Every head is a ball of this radius in its own space, so that faces and hair fit them all.
    static constexpr float HeadRadius = 0.3f;

    FigureShapeKind kind = FigureShapeKind::Ball;
    std::string colour;  // a name of the figure's, or "#RRGGBB"
    float arc = 360;     // degrees of a ring, around its top; less than a whole one ends in points
    float thick = 0.2f;  // of a ring, as a share of its size
    float taper = 1;     // the width at the top against that at the bottom
    glm::vec3 size{0.1f};
    float bend = 0;  // how far the top leans forward
    glm::vec3 turn{0};
    glm::vec3 at{0};
    // Laid onto the head: x and y are then ways along it from the middle of the face, z is the height above
    // it.
    bool wrap = false;
    glm::vec3 orbit{0};  // a turn around the joint
    // Each further copy is shifted before it is wrapped, and goes a step further around the joint.
    int copies = 1;
    glm::vec3 shift{0};
    glm::vec3 step{0};
    bool mirror = false;  // the same on the left side
    bool outline = true;
    FIELDS(FigureShape, kind, colour, arc, thick, taper, size, bend, turn, at, wrap, orbit, copies, shift,
           step, mirror, outline)

    // Adds all copies of one side to the mesh of a whole figure, whose vertices name their joint in `uv`.
    void AddTo(Mesh& mesh, glm::vec4 paint, bool mirrored, std::size_t joint, FigureDetail detail) const;
};
