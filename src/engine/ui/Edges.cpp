/*
 * Turns distances from a parent's edges, a size or a middle into the anchors, pivot, position and
 * size of a rectangle. Each axis is worked out by itself in Placed, from its present span and from
 * what is given for it; Place then writes both back and tells a layout group of the wished size.
 * The reader takes a distance from content, as a number or as a share with units.
 */
#include "engine/ui/Edges.h"

#include "engine/content/FieldFormat.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"

#include <cstdio>

namespace {

// A rectangle along one axis, in the terms of its transform.
struct AxisSpan {
    float anchorMin;
    float anchorMax;
    float pivot;
    float position;
    float size;
};

// What a layout says of one axis. `low` is the left or the bottom edge.
struct AxisEdges {
    std::optional<EdgeDistance> low;
    std::optional<EdgeDistance> high;
    std::optional<float> size;
    std::optional<float> middle;
};

AxisSpan Placed(AxisSpan span, AxisEdges edges) {
    const bool stretches = span.anchorMin != span.anchorMax;
    if (stretches && !edges.size && !edges.middle) {
        // Edges that aren't given keep their distance: anchors 0 and 1, pivot 0.5, position 0 and
        // size -32 mean 16 units on both sides.
        const float start = span.position - span.size * span.pivot;
        if (!edges.low) edges.low = {span.anchorMin, start};
        if (!edges.high) edges.high = {1 - span.anchorMax, -start - span.size};
    }
    const auto [low, high, size, middle] = edges;
    // Two edges outweigh a size and a middle. With 40 and 16 units the position is 12 and the size
    // -56.
    if (low && high)
        return {low->share, 1 - high->share, 0.5f, (low->units - high->units) / 2, -low->units - high->units};
    span.size = size.value_or(span.size);
    if (low) return {low->share, low->share, 0, low->units, span.size};
    // Distances count inwards, so 20 units from the high edge with share 0 are position -20, with
    // anchors and pivot at 1.
    if (high) return {1 - high->share, 1 - high->share, 1, -high->units, span.size};
    // A stretching rectangle that is given just a size ends up centred.
    if (middle || stretches) return {0.5f, 0.5f, 0.5f, middle.value_or(0), span.size};
    return span;
}

// A group that sizes its children has to be told of a size, too.
void AskGroupFor(Object& object, std::optional<float> width, std::optional<float> height) {
    const bool isInGroup = object.Parent() && object.Parent()->Get<LayoutGroup>();
    if (!isInGroup || (!width && !height) || object.Get<ContentSizeFitter>()) return;
    auto* element = object.Get<LayoutElement>();
    glm::vec2& wish = (element ? *element : object.Add<LayoutElement>()).preferredSize;
    // An axis that isn't given keeps its earlier wish.
    wish = {width.value_or(wish.x), height.value_or(wish.y)};
}

}  // namespace

void FieldFormat<EdgeDistance>::Read(const boost::json::value& value, EdgeDistance& field,
                                     FieldReader& reader) {
    const auto* text = value.if_string();
    if (!text) return ReadField(value, field.units, reader);
    int percent = 0;
    int units = 0;
    // "40%" fills the percent alone and leaves 0 units; the search for the sign turns away a plain
    // "40", which sscanf would accept.
    if (std::sscanf(text->c_str(), "%4d%%%6d", &percent, &units) < 1 || text->find('%') == text->npos)
        return reader.Report("expected a number, \"40%\" or \"40%+16\"");
    field = {static_cast<float>(percent) / 100, static_cast<float>(units)};
}

Edges Edges::Around(float margin) {
    Edges edges;
    edges.left = edges.right = edges.top = edges.bottom = EdgeDistance{0, margin};
    return edges;
}

void Edges::Place(RectTransform& rect) const {
    const auto now = [&](int axis) {
        return AxisSpan{rect.AnchorMin()[axis], rect.AnchorMax()[axis], rect.Pivot()[axis],
                        rect.AnchoredPosition()[axis], rect.SizeDelta()[axis]};
    };
    // Both axes are read before the first setter changes the rectangle.
    const AxisSpan across = Placed(now(0), {left, right, width, x});
    const AxisSpan up = Placed(now(1), {bottom, top, height, y});
    rect.SetAnchors({across.anchorMin, up.anchorMin}, {across.anchorMax, up.anchorMax});
    rect.SetPivot({across.pivot, up.pivot});
    rect.SetSizeDelta({across.size, up.size});
    rect.SetAnchoredPosition({across.position, up.position});
    AskGroupFor(rect.GetObject(), width, height);
}
