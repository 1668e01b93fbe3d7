#pragma once

#include "engine/ui/Layout.h"

// Arranges the widgets that nobody has laid out: texts and other wide things get a line of their own, small
// ones stand side by side. The object takes the size that this needs. What shows nothing takes no room.
class PlainLayout final : public LayoutGroup {
public:
    float spacing = 12;
    float maxWidth = 480;
    // The outermost one grows wider and then smaller until all of it fits its parent.
    bool fitsParent = false;
    FIELDS(PlainLayout, spacing, maxWidth, fitsParent)

    SizeWish Wish(int axis) const override;
    void Arrange(int axis) const override;

private:
    // Goes through the children's places within a width and gives the size of the whole.
    template <class Visit>
    glm::vec2 Flow(float width, Visit&& visit) const;
    glm::vec2 NeededSize(float width) const;
    bool IsWide(const RectTransform& child, float width) const;
    static glm::vec2 SizeOf(const RectTransform& child, float width);
    void FitParent() const;
};
