#pragma once

#include "engine/base/Fields.h"
#include "engine/content/FieldType.h"

#include <optional>

class RectTransform;

// How far an edge is from the same edge of the parent: 32, "40%" of the parent's size, or "40%+16".
struct EdgeDistance {
    float share = 0;
    float units = 0;
};

template <>
struct FieldFormat<EdgeDistance> {
    static void Read(const boost::json::value& value, EdgeDistance& field, FieldReader& reader);
};

// Where a layout puts a rectangle, without a word of anchors and pivots. Along each axis two edges stretch
// it, an edge and a size hang it on that edge, and `x` or `y` count from the middle. What isn't said stays.
struct Edges {
    std::optional<EdgeDistance> left;
    std::optional<EdgeDistance> right;
    std::optional<EdgeDistance> top;
    std::optional<EdgeDistance> bottom;
    std::optional<float> width;
    std::optional<float> height;
    std::optional<float> x;
    std::optional<float> y;
    FIELDS(Edges, left, right, top, bottom, width, height, x, y)

    // Fills the parent, less a margin.
    static Edges Around(float margin);

    void Place(RectTransform& rect) const;
};
