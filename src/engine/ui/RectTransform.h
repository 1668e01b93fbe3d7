#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "engine/ui/Rect.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <array>
#include <cstdint>
#include <optional>

class Canvas;
class CanvasGroup;
class ContentSizeFitter;
class GradientEffect;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Mask;
class Selectable;
class ShadowEffect;

// What the UI itself looks for on an object, found once until its components change.
struct UiParts {
    Canvas* canvas = nullptr;
    CanvasGroup* group = nullptr;
    Mask* mask = nullptr;
    Graphic* graphic = nullptr;
    GradientEffect* gradient = nullptr;
    ShadowEffect* shadow = nullptr;
    Selectable* selectable = nullptr;
    LayoutGroup* layout = nullptr;
    LayoutElement* element = nullptr;
    ContentSizeFitter* fitter = nullptr;
};

// Gives its object a size, and a place that follows the rectangle of the parent. It and the object's
// `Transform` are one pose: moving either shows in the other. Sizes and places are right as soon as they are
// asked for, on hidden objects too.
//
// The two anchors are points in the parent, as shares of its size. Where they are equal, `SizeDelta` is the
// size; where they differ, the rectangle stretches with the parent and `SizeDelta` is what it is larger than
// the space between them. `AnchoredPosition` is where the pivot stands, seen from the same share of the way
// between the anchors.
class RectTransform final : public Component, public Placement {
public:
    glm::vec2 AnchorMin() const { return anchorMin; }
    glm::vec2 AnchorMax() const { return anchorMax; }
    glm::vec2 Pivot() const { return pivot; }
    glm::vec2 AnchoredPosition() const { return anchoredPosition; }
    glm::vec2 SizeDelta() const { return sizeDelta; }
    void SetAnchorMin(glm::vec2 anchor) { Set(anchorMin, anchor); }
    void SetAnchorMax(glm::vec2 anchor) { Set(anchorMax, anchor); }
    void SetAnchors(glm::vec2 min, glm::vec2 max);
    void SetPivot(glm::vec2 value) { Set(pivot, value); }
    void SetAnchoredPosition(glm::vec2 position);
    void SetSizeDelta(glm::vec2 size) { Set(sizeDelta, size); }

    // How far the lower left and the upper right corner stand from their anchors.
    glm::vec2 OffsetMin() const;
    glm::vec2 OffsetMax() const;
    void SetOffsets(glm::vec2 min, glm::vec2 max);
    // Fills the parent, less a margin.
    void Stretch(float margin = 0);

    // The real size, whatever the anchors are.
    glm::vec2 Size() const { return Area().size; }
    float Width() const { return Area().size.x; }
    float Height() const { return Area().size.y; }
    void SetSize(glm::vec2 size);
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }
    // The real rectangle as it lies around the pivot.
    const Rect& Area() const;

    // Lower left, upper left, upper right, lower right.
    std::array<glm::vec3, 4> WorldCorners() const;
    // A point of the screen in pixels, seen from the pivot; none when it can't be seen there.
    std::optional<glm::vec2> ScreenToLocal(glm::vec2 screenPoint) const;
    bool ContainsScreenPoint(glm::vec2 screenPoint) const;

    // The real size has changed since the last frame. Raised before drawing, also after an immediate layout
    // rebuild.
    Event<> SizeChanged;
    // Raises the event if it is due, and says so.
    bool TellSize();

    // The object's rectangle; one that has none gets a square of 100.
    static RectTransform& Of(Object& object);
    // The object's rectangle or none, found faster than by `Get`.
    static RectTransform* Find(const Object& object) {
        return static_cast<RectTransform*>(
            object.GetTransform().GetPlacement());  // there is no other placement
    }
    // The parent's rectangle or none.
    RectTransform* Parent() const;
    const UiParts& Parts() const;

    FIELDS(RectTransform, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

    void Begin(glm::vec3 localPosition) override { anchoredPosition = localPosition; }
    void Place(glm::vec3& localPosition, glm::quat& localRotation, glm::vec3& localScale) override;
    void Moved(glm::vec3 localPosition) override;

private:
    void Set(glm::vec2& field, glm::vec2 value);
    Rect ParentArea() const;

    // Named as content writes them.
    glm::vec2 anchorMin{0.5f};
    glm::vec2 anchorMax{0.5f};
    glm::vec2 pivot{0.5f};
    glm::vec2 anchoredPosition{0};
    glm::vec2 sizeDelta{100};

    Rect _area;
    mutable UiParts _parts;
    mutable std::uint32_t _partsVersion = 0;
    glm::vec2 _toldSize{-1};
};
