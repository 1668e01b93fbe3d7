/*
 * Gives rectangles their sizes and places from what their contents ask for. `SizeWishOf` gathers
 * the wish of one object, groups combine those of their children in `Wish`, and `Arrange` shares
 * out the real room and writes it with `Put`. `RebuildLayout` runs this from parents to children,
 * first for widths and then for heights, so that a height can depend on a width already set. Then
 * it tells the watchers of sizes, and starts again if one of them was told of a change.
 */
#include "engine/ui/Layout.h"

#include "engine/ui/Graphic.h"

#include <algorithm>
#include <cmath>
#include <deque>

SizeWish SizeWishOf(const Object& object, int axis) {
    const RectTransform* rect = RectTransform::Find(object);
    if (!rect) return {};
    const UiParts& parts = rect->Parts();
    SizeWish wish;
    if (parts.layout && parts.layout->ActiveAndEnabled()) wish = parts.layout->Wish(axis);
    if (parts.graphic && parts.graphic->ActiveAndEnabled())
        wish.preferred = std::max(wish.preferred, parts.graphic->NaturalSize(axis));
    // Values of the element replace what was found so far, and negative ones leave it. With a
    // natural size of 80, a preferred size of 50 and a minimum of 60, the wish goes from 80 to 50
    // and ends at 60.
    if (const LayoutElement* element = parts.element; element && element->ActiveAndEnabled()) {
        if (element->minSize[axis] >= 0) wish.min = element->minSize[axis];
        if (element->preferredSize[axis] >= 0) wish.preferred = element->preferredSize[axis];
        if (element->flexibleSize[axis] >= 0) wish.flexible = element->flexibleSize[axis];
    }
    wish.preferred = std::max(wish.preferred, wish.min);
    return wish;
}

// The list belongs to the group and is filled anew by each call, so a reference from an earlier
// call shows the new content.
const std::vector<RectTransform*>& LayoutGroup::Children() const {
    _children.clear();
    for (const Object* child : GetObject().Children()) {
        RectTransform* rect = child->ActiveInHierarchy() ? RectTransform::Find(*child) : nullptr;
        if (!rect) continue;
        const LayoutElement* element = rect->Parts().element;
        // `ignoresLayout` counts only while its element is active and enabled.
        if (!element || !element->ignoresLayout || !element->ActiveAndEnabled()) _children.push_back(rect);
    }
    return _children;
}

float LayoutGroup::Margins(int axis) const {
    return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;
}

float LayoutGroup::Inside(int axis) const {
    return RectTransform::Of(GetObject()).Size()[axis] - Margins(axis);
}

float LayoutGroup::Alignment(int axis) const {
    // The alignments are numbered row by row, three to a row: 5 is column 2 and row 1, which gives
    // 1 across, the right, and 0.5 down, the middle.
    const int place = ToInt(childAlignment);
    return static_cast<float>(axis == 0 ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartOf(int axis, float extent) const {
    // Measured from the left or the top. With a padding of 10, 100 inside and an extent of 60,
    // centring gives 10 + 20 = 30. An extent larger than the room makes the second part negative.
    return (axis == 0 ? padding.left : padding.top) + (Inside(axis) - extent) * Alignment(axis);
}

void LayoutGroup::Put(RectTransform& child, int axis, float start, float size) {
    glm::vec2 min = child.AnchorMin();
    glm::vec2 max = child.AnchorMax();
    glm::vec2 sizeDelta = child.SizeDelta();
    glm::vec2 position = child.AnchoredPosition();
    // Both anchors go to the left or top edge, so `sizeDelta` is the size itself. The other axis
    // is written back as it was.
    min[axis] = max[axis] = axis == 0 ? 0.0f : 1.0f;
    sizeDelta[axis] = size;
    const float pivot = child.Pivot()[axis];
    // Heights count upwards but `start` counts down from the top: a start of 10, a size of 20 and
    // a pivot of 0.5 give -20.
    position[axis] = axis == 0 ? start + size * pivot : -start - size * (1 - pivot);
    child.SetAnchors(min, max);
    child.SetSizeDelta(sizeDelta);
    child.SetAnchoredPosition(position);
}

SizeWish LineLayoutGroup::ChildWish(const RectTransform& child, int axis) const {
    SizeWish wish;
    const ContentSizeFitter* fitter = child.Parts().fitter;
    // A fitter sets its size after the parent has been arranged, so the present size may be out of
    // date and the wish is asked instead.
    const bool fitted = fitter && fitter->ActiveAndEnabled() && fitter->Fit(axis) != FitMode::Unconstrained;
    if (Controls(axis) || fitted)
        wish = SizeWishOf(child.GetObject(), axis);
    else
        wish.min = wish.preferred = child.Size()[axis];
    if (!Controls(axis)) wish.flexible = 0;
    // Expanding gives even a child of fixed size a part of the spare room, in which `Arrange` then
    // aligns it.
    if (axis == 0 ? expandsWidth : expandsHeight) wish.flexible = std::max(wish.flexible, 1.0f);
    return wish;
}

SizeWish LineLayoutGroup::Wish(int axis) const {
    SizeWish total;
    int count = 0;
    for (const RectTransform* child : Children()) {
        const SizeWish wish = ChildWish(*child, axis);
        // Along the line wishes add up, across it the largest counts. Children of 30 and 50 with a
        // spacing of 10 and margins of 10 in all wish for 100 along and, with the same numbers, 60
        // across.
        if (axis == Line()) {
            const float gap = count++ > 0 ? spacing : 0;
            total.min += wish.min + gap;
            total.preferred += wish.preferred + gap;
            total.flexible += wish.flexible;
        } else {
            total.min = std::max(total.min, wish.min);
            total.preferred = std::max(total.preferred, wish.preferred);
            total.flexible = std::max(total.flexible, wish.flexible);
        }
    }
    total.min += Margins(axis);
    total.preferred += Margins(axis);
    return total;
}

void LineLayoutGroup::Arrange(int axis) const {
    const float room = Inside(axis);
    // `given` is the child's share of the room. Where the group doesn't control the size, the
    // child keeps `wanted` and is aligned within that share.
    const auto put = [&](RectTransform& child, float start, float given, float wanted) {
        if (Controls(axis))
            Put(child, axis, start, given);
        else
            Put(child, axis, start + (given - wanted) * Alignment(axis), wanted);
    };
    if (axis != Line()) {
        for (RectTransform* child : Children()) {
            const SizeWish wish = ChildWish(*child, axis);
            // In a room of 100, a child with a minimum of 20 and a preferred size of 60 gets 60,
            // or 100 if it is flexible. In a room of 10 it still gets 20.
            const float most = wish.flexible > 0 ? std::max(room, wish.min) : wish.preferred;
            const float given = std::clamp(room, wish.min, std::max(most, wish.min));
            put(*child, StartOf(axis, given), given, wish.preferred);
        }
        return;
    }

    const SizeWish total = Wish(axis);
    // `room` is without margins, so they must come off the total as well.
    const float preferred = total.preferred - Margins(axis);
    const float least = total.min - Margins(axis);
    const float spare = std::max(room - preferred, 0.0f);
    // With too little room everyone gives up the same share of what is above the minimum.
    const float share = preferred > least ? Clamp01((room - least) / (preferred - least)) : 1;
    // Flexible children use up the spare room, so the line begins at its edge; otherwise the whole
    // line is aligned. The smaller of the two extents keeps a line that is too long from starting
    // before the padding.
    float start =
        total.flexible > 0 && spare > 0 ? StartOf(axis, room) : StartOf(axis, std::min(preferred, room));
    // Asked for after `Wish`, which fills the same list.
    const std::vector<RectTransform*>& children = Children();
    for (std::size_t i = 0; i < children.size(); ++i) {
        RectTransform& child = *children[reversed ? children.size() - 1 - i : i];
        const SizeWish wish = ChildWish(child, axis);
        // With a room of 80 between a least of 60 and a preferred 100 the share is 0.5, so a child
        // wishing for 20 to 40 gets 30.
        float given = wish.min + (wish.preferred - wish.min) * share;
        // A spare room of 40 goes to flexible sizes of 1 and 3 as 10 and 30.
        if (total.flexible > 0) given += spare * wish.flexible / total.flexible;
        put(child, start, given, wish.preferred);
        start += given + spacing;
    }
}

glm::ivec2 GridLayoutGroup::CellCounts(int children) const {
    // Rounds up: 7 children at 3 to a line need 3 lines.
    const auto lines = [&](int perLine) { return (children + perLine - 1) / perLine; };
    const int fixed = std::max(constraintCount, 1);
    if (constraint == GridConstraint::FixedColumns) return {fixed, lines(fixed)};
    if (constraint == GridConstraint::FixedRows) return {lines(fixed), fixed};
    const auto fitting = [&](int axis) {
        const float step = cellSize[axis] + spacing[axis];
        // The last cell needs no spacing behind it, so one is added to the room: cells of 30 with
        // a spacing of 5 fit three times into 100, as 105 / 35. The small extra keeps rounding
        // from losing a cell that fits exactly.
        return step > 0 ? std::max(1, SaturatingCast((Inside(axis) + spacing[axis] + 0.001f) / step)) : 1;
    };
    if (columnsFirst) return {lines(fitting(1)), fitting(1)};
    return {fitting(0), lines(fitting(0))};
}

SizeWish GridLayoutGroup::Wish(int axis) const {
    const int children = static_cast<int>(Children().size());
    const auto extent = [&](int cells) {
        return Margins(axis) + static_cast<float>(cells) * (cellSize[axis] + spacing[axis]) -
               (cells > 0 ? spacing[axis] : 0);
    };
    if (axis == 0 && constraint == GridConstraint::Flexible && !columnsFirst) {
        // The preferred width doesn't depend on the present one: it makes the grid about square,
        // with 3 columns for 7 children. One column is the least.
        const int square = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children))));
        return {extent(std::min(children, 1)), extent(square), 0};
    }
    // With flexible rows the height follows from the columns that fit the present width, so the
    // width has to be set before.
    const float needed = extent(CellCounts(children)[axis]);
    return {needed, needed, 0};
}

void GridLayoutGroup::Arrange(int axis) const {
    const std::vector<RectTransform*>& children = Children();
    const int count = static_cast<int>(children.size());
    // An empty grid may have 0 lines, and `perLine` is a divisor below.
    const glm::ivec2 cells = glm::max(CellCounts(count), glm::ivec2(1));
    const int perLine = columnsFirst ? cells.y : cells.x;
    // Counts the cells that are in use: 2 children in a grid of 5 fixed columns are aligned as a
    // block of 2.
    const int used =
        std::min(cells[axis], axis == (columnsFirst ? 1 : 0) ? count : (count + perLine - 1) / perLine);
    const float step = cellSize[axis] + spacing[axis];
    const float start = StartOf(axis, static_cast<float>(used) * step - spacing[axis]);
    for (int i = 0; i < count; ++i) {
        const int inLine = i % perLine;
        const int line = i / perLine;
        Put(*children[i], axis,
            start + static_cast<float>((axis == 0) != columnsFirst ? inLine : line) * step, cellSize[axis]);
    }
}

namespace {

// One layout at work. Handlers of changed sizes may start another one inside it.
struct LayoutPass {
    // A parent stands before what is below it, because `Collect` adds it before it goes down.
    std::vector<RectTransform*> arranged;
    // References rather than pointers, because a handler may destroy one of the others while they
    // are told.
    std::vector<Ref<RectTransform>> watched;

    void Collect(RectTransform& rect) {
        const UiParts& parts = rect.Parts();
        if ((parts.layout && parts.layout->ActiveAndEnabled()) ||
            (parts.fitter && parts.fitter->ActiveAndEnabled()))
            arranged.push_back(&rect);
        if (!rect.SizeChanged.Empty()) watched.emplace_back(&rect);
        CollectBelow(rect.GetObject());
    }
    // An object without a rectangle is passed over, but those below it still take part; an
    // inactive one leaves out its whole branch.
    void CollectBelow(const Object& object) {
        for (const Object* child : object.Children()) {
            if (!child->ActiveInHierarchy()) continue;
            if (RectTransform* rect = RectTransform::Find(*child))
                Collect(*rect);
            else
                CollectBelow(*child);
        }
    }
    void Arrange(int axis) const {
        for (RectTransform* rect : arranged) {
            const UiParts& parts = rect->Parts();
            // The fitter comes before the layout of the same object, so that the children are
            // arranged in the fitted size.
            if (parts.fitter && parts.fitter->ActiveAndEnabled()) {
                const FitMode fit = parts.fitter->Fit(axis);
                const SizeWish wish =
                    fit == FitMode::Unconstrained ? SizeWish() : SizeWishOf(rect->GetObject(), axis);
                glm::vec2 size = rect->Size();
                size[axis] = fit == FitMode::MinSize ? wish.min : wish.preferred;
                if (fit != FitMode::Unconstrained) rect->SetSize(size);
            }
            if (parts.layout && parts.layout->ActiveAndEnabled()) parts.layout->Arrange(axis);
        }
    }
    bool TellSizes() const {
        bool told = false;
        // `|=` doesn't stop at the first change, so the remaining watchers are told as well.
        for (const Ref<RectTransform>& rect : watched) told |= rect && rect->TellSize();
        return told;
    }
};

}  // namespace

void RebuildLayout(RectTransform& root) {
    // A handler may answer a change with another one, but not for ever.
    constexpr int mostRounds = 4;
    // A layout started by a handler may add a pass while the outer one still holds a reference to
    // its own; a deque leaves its elements in place when it grows at the end.
    static std::deque<LayoutPass> passes;  // kept for their memory
    static std::size_t running = 0;
    if (running == passes.size()) passes.emplace_back();
    LayoutPass& pass = passes[running++];
    for (int round = 0; round < mostRounds; ++round) {
        // Collected anew in each round, since handlers may have added, removed or switched off
        // objects.
        pass.arranged.clear();
        pass.watched.clear();
        pass.Collect(root);
        pass.Arrange(0);
        pass.Arrange(1);
        if (!pass.TellSizes()) break;
    }
    --running;
}
