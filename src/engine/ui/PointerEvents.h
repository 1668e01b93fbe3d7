#pragma once

#include "engine/base/Enum.h"
#include "engine/object/Object.h"

#include <glm/vec2.hpp>

// What can happen between a pointer and a widget. Each goes to the nearest object, from the hit one upwards,
// that has a handler for it: a component with the interface, or an event trigger with an entry.
ENUM(PointerEventKind, Enter, Exit, Down, Up, Click, InitialiseDrag, BeginDrag, Drag, EndDrag, Scroll,
     UpdateSelected, Select, Deselect)

// One pointer: the mouse, a finger or the cursor of a pad. The same record lives as long as the pointer does.
struct PointerEvent {
    int id = 0;             // MousePointer, or the number of the finger
    int button = 0;         // 0 left, 1 right, 2 middle
    glm::vec2 position{0};  // screen pixels from the bottom left
    glm::vec2 delta{0};     // since the last frame
    glm::vec2 pressPosition{0};
    float scroll = 0;
    Ref<Object> hit;       // the topmost thing under the pointer
    Ref<Object> pressHit;  // the same when it was pressed
    Ref<Object> entered;   // whoever got the enter event last
    Ref<Object> pressed;   // whoever gets the pointer-up
    Ref<Object> dragged;   // whoever gets the drag events
    bool held = false;
    bool dragging = false;
    bool mayClick = false;  // still counts as a click when it is released
};
inline constexpr int MousePointer = -1;

// Interfaces for components. A press selects, a drag cancels the click, a release sends pointer-up first,
// then the click, then the end of the drag.
class PointerEnterHandler {
public:
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
class PointerExitHandler {
public:
    virtual void OnPointerExit(PointerEvent& event) = 0;
};
class PointerDownHandler {
public:
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
class PointerUpHandler {
public:
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
class PointerClickHandler {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;
};
class InitialiseDragHandler {
public:
    virtual void OnInitialiseDrag(PointerEvent& event) = 0;
};
class BeginDragHandler {
public:
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
// The one that makes an object draggable.
class DragHandler {
public:
    virtual void OnDrag(PointerEvent& event) = 0;
};
class EndDragHandler {
public:
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
class ScrollHandler {
public:
    virtual void OnScroll(PointerEvent& event) = 0;
};
// Once a frame to the selected object.
class UpdateSelectedHandler {
public:
    virtual void OnUpdateSelected(PointerEvent& event) = 0;
};
class SelectHandler {
public:
    virtual void OnSelect(PointerEvent& event) = 0;
};
class DeselectHandler {
public:
    virtual void OnDeselect(PointerEvent& event) = 0;
};
