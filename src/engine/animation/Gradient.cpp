/*
 * Mixes the first stop beyond the asked place with the one before it; outside the stops the
 * nearest end's colour holds unmixed.
 */
#include "engine/animation/Gradient.h"

#include <glm/common.hpp>

glm::vec4 Gradient::Evaluate(float at) const {
    if (stops.empty()) return glm::vec4(1);
    const auto next =
        std::find_if(stops.begin(), stops.end(), [&](const Stop& stop) { return stop.at > at; });
    if (next == stops.begin()) return next->colour;
    const Stop& from = *std::prev(next);
    if (next == stops.end()) return from.colour;
    return glm::mix(from.colour, next->colour, (at - from.at) / (next->at - from.at));
}
