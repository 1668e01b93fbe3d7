#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

#include <glm/vec2.hpp>

#include <vector>

// What a widget asks for along one axis. More than `preferred` it takes only for its `flexible` share of what
// is left.
struct SizeWish {
    float min = 0;
    float preferred = 0;
    float flexible = 0;
};

// Space inside the edges.
struct Padding {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
    FIELDS(Padding, left, right, top, bottom)

    bool operator==(const Padding&) const = default;
};

// Overrides what the object's other components ask for; negative values leave their wish as it is.
class LayoutElement final : public Component {
public:
    bool ignoresLayout = false;
    glm::vec2 minSize{-1};
    glm::vec2 preferredSize{-1};
    glm::vec2 flexibleSize{-1};
    FIELDS(LayoutElement, ignoresLayout, minSize, preferredSize, flexibleSize)
};

// Places its object's active children. This happens before every frame is drawn, and at once by
// `RebuildLayout`.
class LayoutGroup : public Component {
public:
    Padding padding;
    TextAlignment childAlignment = TextAlignment::UpperLeft;
    FIELDS(LayoutGroup, padding, childAlignment)

    // What the group needs along an axis; for the height the widths are settled.
    virtual SizeWish Wish(int axis) const = 0;
    virtual void Arrange(int axis) const = 0;

protected:
    // The children that take part; good until the next call.
    const std::vector<RectTransform*>& Children() const;
    float Margins(int axis) const;
    // The room inside the margins.
    float Inside(int axis) const;
    // Where something of this extent begins, from the left or top edge.
    float StartOf(int axis, float extent) const;
    // 0 at the left or top, 1 at the right or bottom.
    float Alignment(int axis) const;
    static void Put(RectTransform& child, int axis, float start, float size);

private:
    mutable std::vector<RectTransform*> _children;
};

// One child beside or below the other.
class LineLayoutGroup : public LayoutGroup {
public:
    float spacing = 0;
    // Whether the group gives its children the sizes that they ask for, or leaves their sizes alone.
    bool controlsWidth = false;
    bool controlsHeight = false;
    // Whether room that is left is shared out among the children.
    bool expandsWidth = false;
    bool expandsHeight = false;
    bool reversed = false;
    FIELDS(LineLayoutGroup, spacing, controlsWidth, controlsHeight, expandsWidth, expandsHeight, reversed)

    SizeWish Wish(int axis) const override;
    void Arrange(int axis) const override;

protected:
    // The axis along which the children stand.
    virtual int Line() const = 0;

private:
    bool Controls(int axis) const { return axis == 0 ? controlsWidth : controlsHeight; }
    SizeWish ChildWish(const RectTransform& child, int axis) const;
};

class HorizontalLayoutGroup final : public LineLayoutGroup {
protected:
    int Line() const override { return 0; }
};

class VerticalLayoutGroup final : public LineLayoutGroup {
protected:
    int Line() const override { return 1; }
};

ENUM(GridConstraint, Flexible, FixedColumns, FixedRows)

// Cells of one size, row by row or column by column.
class GridLayoutGroup final : public LayoutGroup {
public:
    glm::vec2 cellSize{100};
    glm::vec2 spacing{0};
    GridConstraint constraint = GridConstraint::Flexible;
    int constraintCount = 2;
    bool columnsFirst = false;  // fills a column before it begins the next one
    FIELDS(GridLayoutGroup, cellSize, spacing, constraint, constraintCount, columnsFirst)

    SizeWish Wish(int axis) const override;
    void Arrange(int axis) const override;

private:
    glm::ivec2 CellCounts(int children) const;
};

ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

// Gives its own object the size that its content asks for.
class ContentSizeFitter : public Component {
public:
    FitMode horizontalFit = FitMode::Unconstrained;
    FitMode verticalFit = FitMode::Unconstrained;
    FIELDS(ContentSizeFitter, horizontalFit, verticalFit)

    FitMode Fit(int axis) const { return axis == 0 ? horizontalFit : verticalFit; }
};

// What an object asks for: its layout element first, then its layout group, text or image.
SizeWish SizeWishOf(const Object& object, int axis);

// Lays out a rectangle and everything below it now, for code that needs the result in this call.
void RebuildLayout(RectTransform& root);
