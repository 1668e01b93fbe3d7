/*
 * Turns a pad's sticks and buttons into pointer input. Switching on makes the cursor and the
 * pointer source if they are missing; each Process then moves the cursor first and handles the
 * pointer at its new place, while CursorInputModule reports cursor and click button as if they
 * were a mouse. The right stick keeps a PointerEvent of its own from frame to frame, and EndDrag
 * has to close it.
 */
#include "core/input/CursorController.h"

#include "core/Call.h"
#include "core/input/ControllerCombiner.h"
#include "core/input/UICursor.h"
#include "engine/base/Clock.h"
#include "engine/content/Assets.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiSystem.h"
#include "ui/UIManager.h"

namespace {

constexpr float CursorSpeed = 1000;  // in units of the canvas a second
constexpr float Acceleration = 2;
constexpr KeyCode FastKey = KeyCode::JoystickButton8;

// Fades cover it. At the first start the title asks before there are canvases for the other screens.
UICursor* MakeCursor() {
    const Canvas* fades = UIManager::Instance() ? UIManager::Instance()->GetUIFadeCanvas() : nullptr;
    const auto& others = UiSystem::Current().FromTheTop();
    // Without any canvas there is no cursor yet: Process then does nothing, and the next OnEnabled
    // tries again.
    if (!fades && others.empty()) return nullptr;
    const Canvas& canvas = fades ? *fades : *others.front();
    Object* cursor = Assets::Current().Instantiate("UICursor", &canvas.GetObject());
    if (cursor && fades) cursor->SetAsFirstSibling();
    return cursor ? cursor->Get<UICursor>() : nullptr;
}

}  // namespace

glm::vec2 CursorController::GetCursorPos() const {
    return _uiCursor ? _uiCursor->GetScreenPos() : glm::vec2(0);
}

void CursorController::OnEnabled() {
    if (!source) source = &GetObject().Add<CursorInputModule>();
    if (!_uiCursor) _uiCursor = MakeCursor();
    if (_uiCursor) _uiCursor->SetActive(true);
}

void CursorController::OnDisabled() {
    // The stick may still be pushed when the module is switched off, so the drag is closed here
    // instead of waiting for it to rest.
    EndDrag();
    if (_uiCursor) _uiCursor->SetActive(false);
}

void CursorController::Process() {
    if (!_uiCursor || !Input::Focused()) return;
    EventSystem& events = *Get<EventSystem>();
    if (Object* selected = events.Selected()) {
        PointerEvent event;
        EventSystem::Send(selected, PointerEventKind::UpdateSelected, event);
    }
    // A push of 0.5 gives 500 units a second, or 1000 with FastKey. Move applies the frame time
    // and the canvas scale itself.
    _uiCursor->Move(ControllerCombiner::GetCursorDirection() * CursorSpeed *
                    (Input::KeyHeld(FastKey) ? Acceleration : 1));
    PointWith(0);
    if (ControllerCombiner::GetCursorDown() || ControllerCombiner::GetCursorPress() ||
        ControllerCombiner::GetCursorUp())
        Call(CursorInputAction);
    DragWithRightStick();
}

// A pointer of its own that is held as long as the stick is pushed. It leaves the cursor where that is.
void CursorController::DragWithRightStick() {
    const glm::vec2 push = ControllerCombiner::GetRightStickDirection();
    if (push == glm::vec2(0)) return EndDrag();
    if (!_rightStick.held) {
        // The event outlives each drag, so this drops the last one's position, hit and handlers.
        _rightStick = {};
        _rightStick.held = true;
        _rightStick.position = _rightStick.pressPosition = GetCursorPos();
        _rightStick.hit = _rightStick.pressHit = EventSystem::TopHit(GetCursorPos());
        // The handlers for Up and Drag are looked up separately and may be different objects. Both
        // are kept for the whole drag, even when the position leaves them.
        _rightStick.pressed = EventSystem::HandlerAbove(_rightStick.hit, PointerEventKind::Up);
        _rightStick.dragged = EventSystem::HandlerAbove(_rightStick.hit, PointerEventKind::Drag);
        EventSystem::Send(_rightStick.pressed, PointerEventKind::Down, _rightStick);
        EventSystem::Send(_rightStick.dragged, PointerEventKind::InitialiseDrag, _rightStick);
        _rightStick.dragging = true;
        EventSystem::Send(_rightStick.dragged, PointerEventKind::BeginDrag, _rightStick);
    }
    // In pixels, without the canvas scale: a push of 0.5 in a frame of 0.02 seconds gives 20. The
    // position isn't kept on the screen, so a long push drags on past the edge.
    _rightStick.delta = push * CursorSpeed * Acceleration * Clock::UnscaledDeltaTime();
    _rightStick.position += _rightStick.delta;
    EventSystem::Send(_rightStick.dragged, PointerEventKind::Drag, _rightStick);
}

void CursorController::EndDrag() {
    // Clearing the flag first makes a further call do nothing, also one that comes from a handler
    // below.
    if (!std::exchange(_rightStick.held, false)) return;
    EventSystem::Send(_rightStick.pressed, PointerEventKind::Up, _rightStick);
    EventSystem::Send(_rightStick.dragged, PointerEventKind::EndDrag, _rightStick);
}

glm::vec2 CursorInputModule::MousePosition() const { return Get<CursorController>()->GetCursorPos(); }
bool CursorInputModule::MouseDown(int) const { return ControllerCombiner::GetCursorDown(); }
bool CursorInputModule::MouseHeld(int) const { return ControllerCombiner::GetCursorPress(); }
bool CursorInputModule::MouseUp(int) const { return ControllerCombiner::GetCursorUp(); }
