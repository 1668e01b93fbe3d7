/*
 * Turns the state of the mouse and the fingers into enter, exit, press, drag, click and scroll
 * events for widgets. Each frame the current module calls Point, Leave and Scroll. Point looks for
 * the topmost hit and leads on to Hover, Press, Move and Release, which find the object with a
 * fitting handler by HandlerAbove and tell it by Send. What a pointer has entered, pressed or
 * drags stays in its record in _pointers between calls, so a finger needs a Leave after its last
 * Point. Handlers may call back in here while an event is being sent.
 */
#include "engine/ui/EventSystem.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/UiSystem.h"
#include "engine/ui/UiWalk.h"
#include "engine/window/Screen.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <array>

namespace {

// The pointer of Tap.
constexpr int TapPointer = 1000;

// A row of the table below: whether a component implements an interface, and the call of its one
// method. Plain function pointers are enough because the lambdas in For capture nothing.
struct Handler {
    bool (*handles)(Component&);
    void (*tell)(Component&, PointerEvent&);
};

template <class Interface, void (Interface::*operation)(PointerEvent&)>
constexpr Handler For() {
    return {[](Component& component) { return dynamic_cast<Interface*>(&component) != nullptr; },
            [](Component& component, PointerEvent& event) {
                if (auto* handler = dynamic_cast<Interface*>(&component)) (handler->*operation)(event);
            }};
}

// In the order of PointerEventKind.
constexpr std::array handlers{For<PointerEnterHandler, &PointerEnterHandler::OnPointerEnter>(),
                              For<PointerExitHandler, &PointerExitHandler::OnPointerExit>(),
                              For<PointerDownHandler, &PointerDownHandler::OnPointerDown>(),
                              For<PointerUpHandler, &PointerUpHandler::OnPointerUp>(),
                              For<PointerClickHandler, &PointerClickHandler::OnPointerClick>(),
                              For<InitialiseDragHandler, &InitialiseDragHandler::OnInitialiseDrag>(),
                              For<BeginDragHandler, &BeginDragHandler::OnBeginDrag>(),
                              For<DragHandler, &DragHandler::OnDrag>(),
                              For<EndDragHandler, &EndDragHandler::OnEndDrag>(),
                              For<ScrollHandler, &ScrollHandler::OnScroll>(),
                              For<UpdateSelectedHandler, &UpdateSelectedHandler::OnUpdateSelected>(),
                              For<SelectHandler, &SelectHandler::OnSelect>(),
                              For<DeselectHandler, &DeselectHandler::OnDeselect>()};

// An EventTrigger implements none of the interfaces, so it answers by its entries and other
// components by their type. A disabled component counts as having no handler, which lets
// HandlerAbove go on to an object further up.
bool Handles(Component& component, PointerEventKind kind) {
    if (!component.ActiveAndEnabled()) return false;
    if (const auto* trigger = dynamic_cast<EventTrigger*>(&component)) return trigger->Handles(kind);
    return handlers[static_cast<std::size_t>(kind)].handles(component);
}

// Appends what lies under the point, the lowest first.
void FindOn(const Canvas& canvas, glm::vec2 screenPoint, std::vector<Object*>& hits) {
    if (!canvas.takesPointers || !canvas.ActiveAndEnabled()) return;
    const UiWalk walk(canvas);
    glm::vec2 point = screenPoint;
    // For a canvas in the world the point is first taken into the canvas's own coordinates. If it
    // has no place there, nothing is hit.
    if (walk.InWorld()) {
        const auto onCanvas = RectTransform::Of(canvas.GetObject()).ScreenToLocal(screenPoint);
        if (!onCanvas) return;
        point = *onCanvas;
    }
    walk.Run([&](const RectTransform& rect, const UiWalk::State& state) {
        const UiParts& parts = rect.Parts();
        const Graphic* graphic = parts.graphic && parts.graphic->ActiveAndEnabled() ? parts.graphic : nullptr;
        // A widget without a look of its own can be pressed all the same.
        const bool takes =
            graphic ? graphic->takesPointers : parts.selectable && parts.selectable->ActiveAndEnabled();
        if (!takes || !state.blocksPointers || (state.clip && !state.clip->Contains(point))) return;

        // Solves toPicture * local = point for the two axes by Cramer's rule. With x = (2, 0), y =
        // (0, 2) and the origin at (100, 50), the point (110, 60) gives from = (10, 10), span = 4
        // and local = (5, 5).
        const glm::mat4 toPicture = walk.ToPicture(rect);
        const glm::vec2 x(toPicture[0]), y(toPicture[1]), from = point - glm::vec2(toPicture[3]);
        const float span = x.x * y.y - x.y * y.x;
        // The rectangle is squashed to a line or a point: there is nothing to hit, and the next
        // line would divide by zero.
        if (span == 0) return;
        const glm::vec2 local((from.x * y.y - from.y * y.x) / span, (x.x * from.y - x.y * from.x) / span);
        if (rect.Area().Contains(local) && (!graphic || graphic->Hit(local)))
            hits.push_back(&rect.GetObject());
    });
}

// Whoever stops a flung list doesn't mean what just passes under his finger.
bool StopFlungLists(const Object* hit) {
    bool wasFlung = false;
    for (const Object* object = hit; object; object = object->Parent()) {
        auto* list = object->Get<ScrollView>();
        // A list counts only if the hit lies in its content, so a press on another part of the
        // list leaves it moving. The loop goes on after a match, so lists within lists are stopped
        // together.
        if (!list || !list->content || !list->IsFlung() || !hit->IsBelow(list->content->GetObject()))
            continue;
        list->StopMovement();
        wasFlung = true;
    }
    return wasFlung;
}

}  // namespace

glm::vec2 PointerSource::MousePosition() const { return Input::MousePosition(); }
bool PointerSource::MouseDown(int button) const { return Input::MouseDown(button); }
bool PointerSource::MouseHeld(int button) const { return Input::MouseHeld(button); }
bool PointerSource::MouseUp(int button) const { return Input::MouseUp(button); }

glm::vec2 InputModule::PointerPosition() const {
    return source ? source->MousePosition() : Input::MousePosition();
}

void InputModule::PointWith(int button) {
    const auto ask = [&](auto ofSource, auto ofMouse) {
        return source ? (source.Get()->*ofSource)(button) : ofMouse(button);
    };
    const bool isHeld = ask(&PointerSource::MouseHeld, Input::MouseHeld);
    const bool wentUp = ask(&PointerSource::MouseUp, Input::MouseUp);
    const glm::vec2 position = PointerPosition();
    // Each button is a pointer with an id of its own, MousePointer - button. A source knows only
    // its present position, so the places where the mouse went down and up are used only without
    // one.
    const auto point = [&](glm::vec2 place, bool held) {
        Get<EventSystem>()->Point(MousePointer - button, source ? position : place, held, button);
    };
    // The order of these calls rebuilds what happened within the frame. Up while the button is
    // held now means released and pressed again, so the release comes first. Up while it isn't
    // held ends a press, perhaps one from this same frame, so the release comes after it. The last
    // call brings the pointer to where it is now.
    if (wentUp && isHeld) point(Input::MouseUpPosition(button), false);
    if (ask(&PointerSource::MouseDown, Input::MouseDown)) point(Input::MouseDownPosition(button), true);
    if (wentUp && !isHeld) point(Input::MouseUpPosition(button), false);
    point(position, isHeld);
}

void PointerModule::Process() {
    EventSystem& events = *Get<EventSystem>();
    if (Object* selected = events.Selected()) {
        PointerEvent event;
        EventSystem::Send(selected, PointerEventKind::UpdateSelected, event);
    }

    const auto touches = source ? std::span<const Touch>() : Input::Touches();
    // A quick tap or swipe begins and ends within one frame.
    for (const Touch& touch : touches) {
        const bool isHeld = touch.phase != TouchPhase::Ended;
        // A new touch is pressed where it began, so that a swipe takes hold of what lay under its
        // start: now at (300, 500) after moving by (0, 80), it is pressed at (300, 420).
        if (touch.isNew) events.Point(touch.id, touch.position - touch.moved, true);
        events.Point(touch.id, touch.position, isHeld);
        if (!isHeld) events.Leave(touch.id);
    }
    if (!touches.empty()) {
        // The mouse gives way to the fingers, and its position is kept to tell later whether it
        // has moved since.
        events.Leave(MousePointer);
        _touched = true;
        _mouse = PointerPosition();
        return;
    }

    const glm::vec2 mouse = PointerPosition();
    // After touches the mouse, its wheel included, is ignored until it moves or its first button
    // goes down.
    if (_touched && mouse == _mouse && !Input::MouseHeld(0) && !Input::MouseDown(0)) return;
    _touched = false;
    for (const int button : {0, 1, 2}) PointWith(button);
    if (const float notches = Input::Wheel(); notches != 0) events.Scroll(mouse, notches);
}

EventSystem* EventSystem::Current() { return World::Exists() ? UiSystem::Current().Events() : nullptr; }

InputModule* EventSystem::CurrentModule() const {
    for (InputModule* module : GetObject().GetAll<InputModule>())
        if (module->ActiveAndEnabled()) return module;
    return nullptr;
}

void EventSystem::Process() {
    if (InputModule* module = CurrentModule()) module->Process();
}

void EventSystem::OnEnabled() { UiSystem::Current().Add(*this); }

void EventSystem::OnDisabled() {
    UiSystem::Current().Remove(*this);
    // The records stay: this may happen inside one of their events.
    for (PointerEvent& pointer : _pointers) {
        // No events are sent for this. A pointer that is still held counts as a new press at its
        // next Point.
        pointer.held = pointer.dragging = pointer.mayClick = false;
        pointer.pressed = pointer.dragged = pointer.pressHit = nullptr;
    }
}

void EventSystem::Select(Object* object) {
    if (_selected.Get() == object) return;
    // The new selection is in place before anyone is told, so a Deselect handler already sees it.
    // If that handler selects something else, the Select event below is left out, as it would come
    // too late.
    const Ref<Object> before = std::exchange(_selected, object);
    PointerEvent event;
    Send(before, PointerEventKind::Deselect, event);
    if (_selected.Get() == object) Send(object, PointerEventKind::Select, event);
}

std::vector<Object*> EventSystem::FindHits(glm::vec2 screenPoint) {
    std::vector<Object*> hits;
    for (const Canvas* canvas : UiSystem::Current().FromTheTop()) {
        const auto before = static_cast<std::ptrdiff_t>(hits.size());
        FindOn(*canvas, screenPoint, hits);
        // Canvases come from the top but FindOn appends the lowest first, so only this canvas's
        // part is turned round: {a1, a2} from the upper canvas and {b1} from the next become a2,
        // a1, b1.
        std::reverse(hits.begin() + before, hits.end());
    }
    return hits;
}

std::vector<Object*> EventSystem::FindHits(glm::vec2 screenPoint, const Canvas& only) {
    std::vector<Object*> hits;
    FindOn(only, screenPoint, hits);
    std::ranges::reverse(hits);
    return hits;
}

Object* EventSystem::TopHit(glm::vec2 screenPoint) {
    static std::vector<Object*> hits;  // kept for its memory
    hits.clear();
    for (const Canvas* canvas : UiSystem::Current().FromTheTop()) {
        FindOn(*canvas, screenPoint, hits);
        // The first canvas with a hit decides, and its topmost hit is the last one appended.
        if (!hits.empty()) return hits.back();
    }
    return nullptr;
}

bool EventSystem::IsPointerOverUi(int pointerId) const {
    return std::ranges::any_of(_pointers, [&](const auto& one) { return one.id == pointerId && one.hit; });
}

Object* EventSystem::HandlerAbove(Object* from, PointerEventKind kind) {
    for (Object* object = from; object; object = object->Parent())
        for (Component* component : object->Components())
            if (Handles(*component, kind)) return object;
    return nullptr;
}

bool EventSystem::Send(Object* object, PointerEventKind kind, PointerEvent& event) {
    if (!object) return false;
    bool handled = false;
    // A handler may add or destroy components, so the loop runs over a copy of references. Each is
    // checked again just before its turn, as an earlier handler may have destroyed or disabled it.
    const std::vector<Ref<Component>> components(object->Components().begin(), object->Components().end());
    for (const Ref<Component>& component : components) {
        if (!component || !Handles(*component, kind)) continue;
        handled = true;
        if (const auto* trigger = dynamic_cast<EventTrigger*>(component.Get()))
            trigger->Run(kind, event);
        else
            handlers[static_cast<std::size_t>(kind)].tell(*component, event);
    }
    return handled;
}

PointerEvent* EventSystem::FindPointer(int id) {
    const auto found = std::ranges::find(_pointers, id, &PointerEvent::id);
    return found == _pointers.end() ? nullptr : &*found;
}

void EventSystem::Point(int pointerId, glm::vec2 position, bool held, int button) {
    PointerEvent* pointer = FindPointer(pointerId);
    if (!pointer) {
        // Other buttons than the first only count while they are pressed.
        if (button != 0 && !held) return;
        // A list keeps its records in place, so the pointer stays valid when a handler brings in
        // another one, as Tap does.
        pointer = &_pointers.emplace_back();
        pointer->id = pointerId;
        pointer->button = button;
        pointer->position = position;
    }
    pointer->delta = position - pointer->position;
    pointer->position = position;
    Object* hit = TopHit(position);
    // Only the first button sends enter and exit events. Otherwise the three pointers of one mouse
    // would each enter the same widget.
    if (button == 0)
        Hover(*pointer, hit);
    else
        pointer->hit = hit;

    // A press isn't followed by a move in the same call. A release is preceded by one, so the last
    // stretch of a drag still arrives before it ends.
    if (held && !pointer->held)
        Press(*pointer);
    else if (pointer->held)
        Move(*pointer);
    if (!held && pointer->held) Release(*pointer);
}

void EventSystem::Leave(int pointerId) {
    PointerEvent* pointer = FindPointer(pointerId);
    if (!pointer) return;
    // Release comes before Hover takes the hit away, since it compares that hit with what was
    // pressed to decide on a click.
    if (pointer->held) Release(*pointer);
    Hover(*pointer, nullptr);
    _pointers.remove_if([&](const PointerEvent& one) { return one.id == pointerId; });
}

void EventSystem::Scroll(glm::vec2 position, float notches) {
    // The wheel needs no record: this event lives for a single call and goes to the nearest object
    // that scrolls.
    PointerEvent event;
    event.id = MousePointer;
    event.position = position;
    event.scroll = notches;
    event.hit = TopHit(position);
    Send(HandlerAbove(event.hit, PointerEventKind::Scroll), PointerEventKind::Scroll, event);
}

void EventSystem::Hover(PointerEvent& pointer, Object* hit) {
    pointer.hit = hit;
    // An object with only an exit handler must be remembered as entered too, or it would never
    // hear of the exit. Of the nearest objects for the two kinds, the deeper one is taken.
    Object* entered = HandlerAbove(hit, PointerEventKind::Enter);
    Object* left = HandlerAbove(hit, PointerEventKind::Exit);
    if (!entered || (left && left->IsBelow(*entered))) entered = left;
    if (pointer.entered.Get() == entered) return;
    const Ref<Object> before = std::exchange(pointer.entered, entered);
    Send(before, PointerEventKind::Exit, pointer);
    Send(pointer.entered, PointerEventKind::Enter, pointer);
}

void EventSystem::Press(PointerEvent& pointer) {
    pointer.held = true;
    pointer.dragging = false;
    // A press that stops a flung list can't click. Other buttons than the first don't stop lists.
    const bool isAimed = pointer.button != 0 || !StopFlungLists(pointer.hit);
    // Tap skips the TapGuard and may click even when its press has stopped a list.
    pointer.mayClick = pointer.id == TapPointer || (isAimed && _taps.MayClick(pointer));
    pointer.pressPosition = pointer.position;
    pointer.pressHit = pointer.hit;
    // Each kind of event finds its own object: a press on a button within a list can press the
    // button while the list stands ready to be dragged.
    pointer.pressed = HandlerAbove(pointer.hit, PointerEventKind::Up);
    pointer.dragged = HandlerAbove(pointer.hit, PointerEventKind::Drag);
    Object* selected = HandlerAbove(pointer.hit, PointerEventKind::Select);
    const auto* widget = selected ? selected->Get<Selectable>() : nullptr;
    // A press on nothing selectable, or on a widget that isn't interactable, clears the selection.
    // This comes before Down, so a Down handler that selects something has the last word.
    Select(widget && !widget->IsInteractable() ? nullptr : selected);
    Send(HandlerAbove(pointer.hit, PointerEventKind::Down), PointerEventKind::Down, pointer);
    Send(pointer.dragged, PointerEventKind::InitialiseDrag, pointer);
}

void EventSystem::Move(PointerEvent& pointer) {
    if (!pointer.dragged || pointer.delta == glm::vec2(0)) return;
    if (!pointer.dragging) {
        // The threshold grows with the screen: 12 stays 12 pixels at a height of 1080 and becomes
        // 24 at 2160. The distance counts from the press, so slow movement adds up over the
        // frames.
        const float threshold = dragThreshold * static_cast<float>(Screen::Height()) / 1080;
        if (glm::distance(pointer.position, pointer.pressPosition) < threshold) return;
        pointer.dragging = true;
        // Once it drags, a pointer can't click any more, even if it returns to where it was
        // pressed.
        pointer.mayClick = false;
        Send(pointer.dragged, PointerEventKind::BeginDrag, pointer);
    }
    Send(pointer.dragged, PointerEventKind::Drag, pointer);
}

void EventSystem::Release(PointerEvent& pointer) {
    pointer.held = false;
    // The press and the release may hit different objects, such as the label and the icon of one
    // button, as long as the same click handler is above both. This is settled before Up is sent,
    // because its handlers may change what is there.
    const Ref<Object> target = HandlerAbove(pointer.pressHit, PointerEventKind::Click);
    // Whatever is still held when another window comes to the front is no click.
    const bool clicks = pointer.mayClick && !Input::FocusLost() && target &&
                        target == HandlerAbove(pointer.hit, PointerEventKind::Click);
    Send(pointer.pressed, PointerEventKind::Up, pointer);
    // The guard also hears of releases that led to no click, with an empty target if nothing there
    // could be clicked.
    if (pointer.mayClick) _taps.NoteClick(pointer, target);
    if (clicks) Send(target, PointerEventKind::Click, pointer);
    if (pointer.dragging) Send(pointer.dragged, PointerEventKind::EndDrag, pointer);
    pointer.dragging = false;
    pointer.mayClick = false;
    pointer.pressed = pointer.dragged = pointer.pressHit = nullptr;
}

PointerEvent* EventSystem::FindWaiting(const Object& object) {
    // A pointer put down on nothing, or let go by LetGo, counts as waiting too, since it has
    // neither object.
    const auto isThere = [](const Object* taker) { return taker && taker->ActiveInHierarchy(); };
    for (PointerEvent& pointer : _pointers) {
        if (!pointer.held || isThere(pointer.pressHit) || isThere(pointer.dragged)) continue;
        const Object* hit = TopHit(pointer.pressPosition);
        if (hit && hit->IsBelow(object)) return &pointer;
    }
    return nullptr;
}

void EventSystem::LetGo(int pointerId) {
    PointerEvent* pointer = FindPointer(pointerId);
    // The pointer stays held, but without pressHit its release finds no click target, and without
    // dragged Move does nothing.
    if (pointer) pointer->pressed = pointer->dragged = pointer->pressHit = nullptr;
}

bool EventSystem::Tap(Object& object) {
    const RectTransform& rect = RectTransform::Of(object);
    const glm::vec3 middle = rect.GetTransform().TransformPoint({rect.Area().Centre(), 0});
    const Canvas* canvas = object.GetInParent<Canvas>();
    // On a canvas in the world the middle is a place in the world and must go through the camera.
    // Otherwise it is used as a point of the screen as it is.
    const bool inWorld = canvas && canvas->Root().Mode() == CanvasMode::World && Camera::Main();
    const glm::vec2 point = inWorld ? Camera::Main()->WorldToScreen(middle) : middle;
    const Object* hit = TopHit(point);
    if (!hit || !hit->IsBelow(object)) return false;
    // Both calls use the same point, so no drag can begin between them. Leave then removes the
    // record, and the next Tap starts afresh.
    Point(TapPointer, point, true);
    Point(TapPointer, point, false);
    Leave(TapPointer);
    return true;
}
