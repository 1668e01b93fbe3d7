#pragma once

#include "engine/content/FieldFormat.h"

#include <glm/vec4.hpp>

#include <vector>

// A colour that changes from 0 to 1. Between its stops colours mix evenly; without stops it is white.
struct Gradient {
    struct Stop {
        float at = 0;
        glm::vec4 colour{1};
        FIELDS(Stop, at, colour)
    };

    std::vector<Stop> stops;  // in rising order
    FIELDS(Gradient, stops)

    glm::vec4 Evaluate(float at) const;
};
