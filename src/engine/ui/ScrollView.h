#pragma once

#include "engine/base/Enum.h"
#include "engine/object/CallEvent.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"

#include <glm/vec2.hpp>

class Scrollbar;

// Unrestricted: the content goes anywhere. Elastic: it can be pulled past its ends and comes back. Clamped:
// it stops.
ENUM(ScrollMovement, Unrestricted, Elastic, Clamped)

// Moves a content that is larger than the view. Dragging, the wheel, inertia, scrollbars and code all move
// the content's rectangle; whatever did it, the event tells of the new place before the frame is drawn.
class ScrollView : public Component,
                   public InitialiseDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public ScrollHandler {
public:
    Ref<RectTransform> content;
    Ref<RectTransform> viewport;  // none: the view's own rectangle
    bool horizontal = true;
    bool vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;  // seconds, about, that the way back takes
    bool inertia = true;
    float decelerationRate = 0.135f;  // the share of the speed that is left after a second
    float wheelSensitivity = 120;
    Ref<Scrollbar> horizontalScrollbar;
    Ref<Scrollbar> verticalScrollbar;
    // The normalised position: x from 0 (left) to 1, y from 1 (top) to 0; beyond them while pulled past an
    // end.
    CallEvent<glm::vec2> OnValueChanged;
    FIELDS(ScrollView, content, horizontal, vertical, movement, elasticity, inertia, decelerationRate,
           wheelSensitivity, OnValueChanged)
    OPTIONAL_FIELDS(ScrollView, viewport, horizontalScrollbar, verticalScrollbar)

    glm::vec2 NormalisedPosition() const;
    void SetNormalisedPosition(glm::vec2 position);
    void SetHorizontalPosition(float x) { SetNormalisedPosition({x, NormalisedPosition().y}); }
    void SetVerticalPosition(float y) { SetNormalisedPosition({NormalisedPosition().x, y}); }

    glm::vec2 Velocity() const { return _velocity; }
    void SetVelocity(glm::vec2 velocity) { _velocity = velocity; }
    void StopMovement() { _velocity = {0, 0}; }
    // So fast that nobody can aim at what it shows.
    bool IsFlung() const;

    RectTransform& Viewport() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnInitialiseDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;

private:
    struct Bounds {
        Rect view;
        Rect content;

        bool operator==(const Bounds&) const = default;
    };

    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    Bounds FindBounds() const;
    glm::vec2 WayBack(const Bounds& bounds, glm::vec2 moved) const;
    void MoveContent(glm::vec2 position);
    void FollowPointerSpeed(float deltaTime);
    void Glide(float deltaTime);
    void TellChanges();
    void ScrollHorizontally(float value);
    void ScrollVertically(float value);

    bool _dragging = false;
    int _pointer = 0;  // that drags
    glm::vec2 _dragStart{0};
    glm::vec2 _contentStart{0};
    glm::vec2 _lastContent{0};
    glm::vec2 _velocity{0};
    Bounds _told;
};
