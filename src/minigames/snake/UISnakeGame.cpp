/*
 * Turns the player's input into directions for the snake and shows or hides the pieces of its UI.
 * The joystick is asked every frame and the pad reports by event; both go through Steer, which
 * drops repeats. A flick is judged when the drag ends and raises OnDirectionChanged directly. The
 * pad remembers which end of each axis is held, and moves a sliding thumb to the next button by
 * sending Up and Down itself.
 */
#include "minigames/snake/UISnakeGame.h"

#include "core/input/Joystick.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/ui/EventSystem.h"
#include "minigames/snake/SnakeSteering.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

#include <glm/vector_relational.hpp>

#include <utility>

void UISnakeGame::OnCreated() {
    UpdateInputDevice(_inputType);
    if (_dpad) _dpad->OnRawValueChanged.Add(this, &UISnakeGame::DpadChanged);
}

void UISnakeGame::UpdateInputDevice(InputType type) {
    SetShown(_joystick, type == InputType::Joystick);
    SetShown(_dpad, type == InputType::Dpad);
}

void UISnakeGame::UpdateScoreUI(int score) { ExtensionMethod::ToTableArgs(*_scoreTmp, {score}); }

void UISnakeGame::UpdateTutorialUI(bool shown) { SetShown(_tutorialObject, shown); }

void UISnakeGame::OnFrame() {
    _dragTime += Clock::DeltaTime();
    if (_inputType == InputType::Joystick && _joystick) Steer(NearestDirection(_joystick->Direction()));
}

void UISnakeGame::Steer(glm::ivec2 direction) {
    // The new direction is stored even when it is zero, so letting go of the pad and pressing the
    // same way again counts as a change.
    if (std::exchange(_previousDirection, direction) != direction) OnDirectionChanged.Raise(direction);
}

// What was pressed last counts: up, and then right while up is held, is a turn to the right. Letting go of
// one leaves the other.
void UISnakeGame::DpadChanged(glm::ivec2 held) {
    const bool hasBoth = held.x != 0 && held.y != 0;
    // With up held, _previousDirection is (0, 1); adding right gives held (1, 1), x was 0, so the
    // turn goes to (1, 0). Releasing right leaves (0, 1), and up again.
    const bool goesUpright = hasBoth ? _previousDirection.x != 0 : held.x == 0;
    Steer(goesUpright ? glm::ivec2(0, held.y) : glm::ivec2(held.x, 0));
}

void UISnakeGame::OnBeginDrag(PointerEvent& event) {
    _previousPosition = event.position;
    _dragTime = 0;
}

void UISnakeGame::OnEndDrag(PointerEvent& event) {
    if (_inputType != InputType::Flick || _dragTime >= _flickTime) return;
    const glm::ivec2 direction = NearestDirection(event.position - _previousPosition);
    if (direction != glm::ivec2(0)) OnDirectionChanged.Raise(direction);
}

void UIDpad::OnEnabled() {
    // A button that was down when the pad was disabled may never send its Up, so nothing is
    // carried over.
    _holdsLow = _holdsHigh = {false, false};
    Component::OnEnabled();
}

glm::ivec2 UIDpad::RawValue() const { return glm::ivec2(_holdsHigh) - glm::ivec2(_holdsLow); }

void UIDpad::UpdateRawValue(glm::ivec2 held) {
    _holdsLow = glm::lessThan(held, glm::ivec2(0));
    _holdsHigh = glm::greaterThan(held, glm::ivec2(0));
    OnRawValueChanged.Raise(RawValue());
}

void UIDpad::OnDrag(PointerEvent& event) {
    Object* button = EventSystem::HandlerAbove(event.hit, PointerEventKind::Down);
    if (!button || button == event.pressed || !button->IsBelow(GetObject())) return;
    EventSystem::Send(event.pressed, PointerEventKind::Up, event);
    // Set before Down is sent, so that the next drag compares with the new button.
    event.pressed = button;
    EventSystem::Send(button, PointerEventKind::Down, event);
}

void UIDpad::Hold(int axis, int value, bool held) {
    (value < 0 ? _holdsLow : _holdsHigh)[axis] = held;
    OnRawValueChanged.Raise(RawValue());
}
