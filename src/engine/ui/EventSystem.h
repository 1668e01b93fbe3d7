#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/TapGuard.h"

#include <glm/vec2.hpp>

#include <list>
#include <vector>

class Canvas;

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

protected:
    // Brings the event system up to date about the pointer and one of its buttons. In a slow frame that may
    // have gone down and up, or up and down again, and the mouse may have moved on.
    void PointWith(int button);
};

// The mouse with its buttons and wheel, and every finger.
class PointerModule final : public InputModule {
public:
    void Process() override;

private:
    glm::vec2 _mouse{0};
    bool _touched = false;  // fingers were used last: the mouse stands still where they were
};

// Brings pointers and widgets together. One works at a time, the first that is switched on.
class EventSystem final : public Component {
public:
    // How far, in pixels for a screen 1080 high, a held pointer moves before it drags.
    float dragThreshold = 12;
    FIELDS(EventSystem, dragThreshold)

    static EventSystem* Current();
    // Once a frame.
    void Process();
    InputModule* CurrentModule() const;

    Object* Selected() const { return _selected; }
    void Select(Object* object);

    // Everything on active canvases under a point of the screen that takes pointers, the topmost first.
    static std::vector<Object*> FindHits(glm::vec2 screenPoint);
    static std::vector<Object*> FindHits(glm::vec2 screenPoint, const Canvas& only);
    static Object* TopHit(glm::vec2 screenPoint);
    bool IsPointerOverUi(int pointerId = MousePointer) const;

    // The nearest object from `from` upwards that has a handler, or none.
    static Object* HandlerAbove(Object* from, PointerEventKind kind);
    // Tells one object; false when it has no handler.
    static bool Send(Object* object, PointerEventKind kind, PointerEvent& event);

    // The life of a pointer, a call a frame: everything else follows from where it is and whether it is held.
    // Modules make these calls, and tests may make them directly.
    void Point(int pointerId, glm::vec2 position, bool held, int button = 0);
    void Leave(int pointerId);  // a finger was lifted
    void Scroll(glm::vec2 position, float notches);
    // Notes what is under a pointer, with enter and exit events.
    static void Hover(PointerEvent& pointer, Object* hit);
    // A held pointer that was put down on the object's place while something that is gone by now stood in
    // front of it, or none.
    PointerEvent* FindWaiting(const Object& object);
    // Takes what a pointer holds away from it, as if it had been put down on nothing.
    void LetGo(int pointerId);
    // Presses and releases in the middle of an object unless something else is in the way, and says whether
    // it did. It always means that object, so it may follow any click at once.
    bool Tap(Object& object);

    // Keeps hasty fingers from clicking what nobody has seen yet.
    TapGuard& Taps() { return _taps; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    PointerEvent* FindPointer(int id);
    void Press(PointerEvent& pointer);
    void Move(PointerEvent& pointer);
    void Release(PointerEvent& pointer);

    std::list<PointerEvent> _pointers;
    TapGuard _taps;
    Ref<Object> _selected;
};
