/*
 * Measures and places a panel's children line by line, with one walk serving both purposes. `Flow`
 * hands each child's place and size to a visitor: `NeededSize` passes an empty one and keeps the
 * total, `Arrange` passes one that writes them into the children. Nested panels are measured
 * through `SizeOf`, which calls their `NeededSize` in turn. With `fitsParent` the panel settles
 * its own size and scale first, because the children are then placed within that width.
 */
#include "engine/ui/PlainLayout.h"

#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Slider.h"

#include <glm/common.hpp>

#include <algorithm>

namespace {

// Short texts on a large panel stand in columns of this width.
constexpr float ColumnWidth = 200;
constexpr float TitleSize = 30;

// Only things of a kind stand side by side.
enum class Kind { Words, Panel, Control };
Kind KindOf(const RectTransform& child) {
    if (dynamic_cast<const Text*>(child.Parts().graphic)) return Kind::Words;
    return dynamic_cast<const PlainLayout*>(child.Parts().layout) ? Kind::Panel : Kind::Control;
}

}  // namespace

glm::vec2 PlainLayout::SizeOf(const RectTransform& child, float width) {
    const UiParts& parts = child.Parts();
    if (const auto* inner = dynamic_cast<const PlainLayout*>(parts.layout))
        return inner->NeededSize(std::min(width, inner->maxWidth));
    if (const auto* text = dynamic_cast<const Text*>(parts.graphic))
        return glm::ceil(text->PreferredSize(width));
    // What code has put here has no wishes and keeps its size.
    if (!parts.element && !parts.layout) return child.Size();
    // Without a sprite it counts as showing nothing, so `Flow` leaves neither room nor spacing for
    // it.
    if (const auto* image = dynamic_cast<const Image*>(parts.graphic); image && !image->sprite) return {0, 0};
    return {std::min(SizeWishOf(child.GetObject(), 0).preferred, width),
            SizeWishOf(child.GetObject(), 1).preferred};
}

// Whether it gets a line of its own.
bool PlainLayout::IsWide(const RectTransform& child, float width) const {
    const UiParts& parts = child.Parts();
    // `width` is the measured width, before `Flow` rounds it up to columns. In a panel that fits
    // its parent, a text of size 24 may share its line at 380 but not at 420.
    if (const auto* text = dynamic_cast<const Text*>(parts.graphic))
        return !fitsParent || width > 2 * ColumnWidth || text->size > TitleSize;
    return dynamic_cast<const Slider*>(parts.selectable);
}

template <class Visit>
glm::vec2 PlainLayout::Flow(float width, Visit&& visit) const {
    const float room = std::max(width - Margins(0), 1.0f);
    glm::vec2 place(0);
    float lineHeight = 0;
    float widest = 0;
    Kind before = Kind::Words;
    const std::vector<RectTransform*> children = Children();
    for (RectTransform* child : children) {
        glm::vec2 size = SizeOf(*child, room);
        const bool seen = size.x > 0 && size.y > 0;
        const bool wide = IsWide(*child, size.x);
        const Kind kind = KindOf(*child);
        // Rounded up to whole columns so that short texts line up: 130 becomes 200 and 230 becomes
        // 400, but never more than the room.
        if (!wide && kind == Kind::Words)
            size.x = std::min(std::ceil(size.x / ColumnWidth) * ColumnWidth, room);
        // The small tolerance keeps a child that fits exactly from wrapping through rounding, as
        // when `Arrange` flows again in the width that was measured.
        if (seen && place.x > 0 && (wide || kind != before || place.x + size.x > room + 0.01f)) {
            place = {0, place.y + lineHeight + spacing};
            lineHeight = 0;
        }
        visit(*child, place + glm::vec2(padding.left, padding.top), size);
        if (!seen) continue;
        before = kind;
        widest = std::max(widest, place.x + size.x);
        lineHeight = std::max(lineHeight, size.y);
        // After a wide child the line counts as full, so the next visible one wraps.
        place.x = wide ? room : place.x + size.x + spacing;
    }
    const float height = place.y + lineHeight;
    // With nothing visible the margins are dropped too, so an empty panel takes no room.
    if (height <= 0) return {0, 0};
    return {widest + Margins(0), height + Margins(1)};
}

glm::vec2 PlainLayout::NeededSize(float width) const {
    return Flow(width, [](RectTransform&, glm::vec2, glm::vec2) {});
}

SizeWish PlainLayout::Wish(int axis) const {
    const float needed = NeededSize(maxWidth)[axis];
    return {needed, needed, 0};
}

void PlainLayout::FitParent() const {
    RectTransform& rect = RectTransform::Of(GetObject());
    const RectTransform* around = rect.Parent();
    if (!around) return;
    const glm::vec2 room = around->Size() - 2 * spacing;
    glm::vec2 size(0);
    // Stops at the first width whose height fits. With `maxWidth` 480 and room 776 wide, it tries
    // 480, 720 and then 776.
    for (const float width : {1.0f, 1.5f, 2.0f, 2.7f, 3.6f}) {
        size = NeededSize(std::min(width * maxWidth, room.x));
        if (size.y <= room.y) break;
    }
    rect.SetSize(size);
    // Shrinks only when even the last width is too tall: 800 needed in 600 gives 0.75. Otherwise 1
    // undoes an earlier shrink.
    const float scale = size.y > room.y && room.y > 0 ? room.y / size.y : 1;
    GetTransform().SetLocalScale(glm::vec3(scale));
}

void PlainLayout::Arrange(int axis) const {
    // Heights follow from widths here, so both are settled together.
    if (axis == 0) return;
    if (fitsParent) FitParent();
    Flow(RectTransform::Of(GetObject()).Width(), [](RectTransform& child, glm::vec2 place, glm::vec2 size) {
        Put(child, 0, place.x, size.x);
        Put(child, 1, place.y, size.y);
    });
}
