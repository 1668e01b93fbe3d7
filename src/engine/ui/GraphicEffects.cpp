/*
 * Finds the gradient's colour between two neighbouring keys, and lets both effects tell whether
 * their fields differ from the copy kept at the last change.
 */
#include "engine/ui/GraphicEffects.h"

#include <glm/common.hpp>

glm::vec4 GradientEffect::At(float time) const {
    if (keys.empty()) return glm::vec4(1);
    const auto next = std::ranges::find_if(keys, [&](const Key& key) { return key.time >= time; });
    if (next == keys.begin()) return next->colour;
    if (next == keys.end()) return keys.back().colour;
    const Key& before = *std::prev(next);
    // `before` lies below `time` and `next` at or above it, so the divisor isn't 0.
    return glm::mix(before.colour, next->colour, (time - before.time) / (next->time - before.time));
}

bool GradientEffect::LookChanged() {
    if (keys == _drawn && horizontal == _drawnHorizontal) return false;
    _drawn = keys;
    _drawnHorizontal = horizontal;
    return true;
}

bool ShadowEffect::LookChanged() {
    if (colour == _drawnColour && offset == _drawnOffset) return false;
    _drawnColour = colour;
    _drawnOffset = offset;
    return true;
}
