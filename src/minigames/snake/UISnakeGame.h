#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <glm/vec2.hpp>

class ExTMPUI;
class Joystick;
class UIDpad;

// What lies over the snake game: the score, and one of three ways to steer.
class UISnakeGame final : public Component,
                          public BeginDragHandler,
                          public DragHandler,
                          public EndDragHandler {
public:
    ENUM_IN_CLASS(InputType, Dpad = 0, Joystick = 1, Flick = 2)

    // Before each run.
    void Initialize() { _previousDirection = {0, 0}; }
    void UpdateInputDevice(InputType type);
    void UpdateScoreUI(int score);
    void UpdateTutorialUI(bool shown);

    ::Event<glm::ivec2> OnDirectionChanged;

    void OnCreated() override;
    void OnFrame() override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent& event) override;

    FIELDS(UISnakeGame, _inputType, _flickTime, _scoreTmp)
    OPTIONAL_FIELDS(UISnakeGame, _joystick, _dpad, _tutorialObject)

private:
    void Steer(glm::ivec2 direction);
    void DpadChanged(glm::ivec2 held);

    InputType _inputType = InputType::Dpad;
    float _flickTime = 0.2f;  // the longest drag that counts as one
    Ref<::Joystick> _joystick;
    Ref<UIDpad> _dpad;
    Ref<ExTMPUI> _scoreTmp;
    Ref<Object> _tutorialObject;
    glm::ivec2 _previousDirection{0};
    glm::vec2 _previousPosition{0};  // where the drag began
    float _dragTime = 0;
};

// Four buttons for the directions. Right and up are 1, left and down -1. A thumb may slide from one to the
// next.
class UIDpad final : public Component, public DragHandler {
public:
    void OnHorizontalButtonDown(int value) { Hold(0, value, true); }
    void OnHorizontalButtonUp(int value) { Hold(0, value, false); }
    void OnVerticalButtonDown(int value) { Hold(1, value, true); }
    void OnVerticalButtonUp(int value) { Hold(1, value, false); }

    // For each axis what is held; both ends cancel each other.
    glm::ivec2 RawValue() const;
    void UpdateRawValue(glm::ivec2 held);
    ::Event<glm::ivec2> OnRawValueChanged;

    void OnEnabled() override;
    void OnDrag(PointerEvent& event) override;

    OPERATIONS(UIDpad, OnHorizontalButtonDown, OnHorizontalButtonUp, OnVerticalButtonDown, OnVerticalButtonUp)

private:
    void Hold(int axis, int value, bool held);

    glm::bvec2 _holdsLow{false};
    glm::bvec2 _holdsHigh{false};
};
