#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <glm/vec2.hpp>

#include <list>
#include <vector>

// Where an input module gets its pointer from: the real mouse here, a pad that plays the mouse in a derived
// class.
class PointerSource : public Component {
public:
    virtual glm::vec2 MousePosition() const;
    virtual bool MouseDown(int button) const;
    virtual bool MouseHeld(int button) const;
    virtual bool MouseUp(int button) const;
};

// Turns input into pointer events, once a frame while it is the event system's current module: the first
// enabled one on the same object.
class InputModule : public Component {
public:
    virtual void Process() = 0;

    glm::vec2 PointerPosition() const;
    Ref<PointerSource> source;  // none: the real mouse
};

// The mouse with its buttons and wheel, and every finger.
class PointerModule final : public InputModule {
public:
    void Process() override;
};

// Brings pointers and widgets together. One works at a time, the first that is switched on.
class EventSystem final : public Component {
public:
    // How far, in pixels for a screen 1080 high, a held pointer moves before it drags.
    float dragThreshold = 12;
    // Stands for moving the selection with keys and pads, which this UI does not do.
    bool sendNavigationEvents = true;
    FIELDS(EventSystem, dragThreshold, sendNavigationEvents)

    static EventSystem* Current();
    InputModule* CurrentModule() const;

    Object* Selected() const { return _selected; }
    void Select(Object* object);

    // Everything on active canvases under a point of the screen that takes pointers, the topmost first.
    static void FindHits(glm::vec2 screenPoint, std::vector<Object*>& hits,
                         const class Canvas* only = nullptr);
    static Object* TopHit(glm::vec2 screenPoint);
    bool IsPointerOverUi(int pointerId = MousePointer) const;

    // The nearest object from `from` upwards that has a handler, or none.
    static Object* HandlerAbove(Object* from, PointerEventKind kind);
    // Tells one object; false when it has no handler.
    static bool Send(Object* object, PointerEventKind kind, PointerEvent& event);

    // The life of one pointer, a call a frame. Modules make these calls, and tests may make them directly.
    void Point(int pointerId, glm::vec2 position, bool held, int button = 0);
    void Scroll(glm::vec2 position, float notches);
    void Leave(int pointerId);  // a finger was lifted
    // Moves a pointer on, with enter and exit events.
    void Hover(PointerEvent& pointer, Object* hit);
    // Presses and releases in the middle of an object, if nothing lies over it.
    void Tap(Object& object);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    PointerEvent& PointerOf(int id, int button);
    void Press(PointerEvent& pointer);
    void Drag(PointerEvent& pointer);
    void Release(PointerEvent& pointer);

    std::list<PointerEvent> _pointers;
    Ref<Object> _selected;
};
