#pragma once

#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>
#include <limits>
#include <type_traits>

// The common S-shaped way from 0 to 1: starts and ends gently.
constexpr float SmoothStep(float share) {
    share = std::clamp(share, 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

// Follows a target like a critically damped spring: quickly, and without swinging past it. `velocity` is kept
// by the caller from frame to frame; `smoothTime` is about how long the rest of the way takes. T is a float
// or a glm vector.
template <class T>
T SmoothDamp(T current, T target, T& velocity, float smoothTime, float deltaTime,
             float maximumSpeed = std::numeric_limits<float>::infinity()) {
    if (deltaTime <= 0) return current;
    smoothTime = std::max(smoothTime, 0.0001f);
    const float stiffness = 2 / smoothTime;
    const float x = stiffness * deltaTime;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);

    const auto dot = [](const T& a, const T& b) -> float {
        if constexpr (std::is_arithmetic_v<T>)
            return a * b;
        else
            return glm::dot(a, b);
    };
    T way = current - target;
    const float farthest = maximumSpeed * smoothTime;
    if (const float length = std::sqrt(dot(way, way)); length > farthest) way *= farthest / length;
    const T push = (velocity + way * stiffness) * deltaTime;
    velocity = (velocity - push * stiffness) * decay;
    const T reached = current - way + (way + push) * decay;
    if (dot(target - current, reached - target) <= 0) return reached;
    velocity = T(0);
    return target;
}
