/*
 * Stands in for the player by feeding touches and keys into InputEvents and then running frames of
 * the current world, since a frame is what lets the game react. Frames() is the base that the
 * timed helpers build on. Press() and TextOf() bypass input and work on the widgets directly.
 */
#include "support/Play.h"

#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

#include <gtest/gtest.h>

void Frames(int count, float secondsEach) {
    while (count-- > 0) World::Current().Frame(secondsEach);
}

void Pass(float seconds) {
    // Rounds up to whole frames: 0.12 seconds take three of 0.05, and 0 takes none.
    for (float passed = 0; passed < seconds; passed += TestFrameSeconds) Frames(1);
}

bool WaitFor(const std::function<bool()>& condition, float longestSeconds) {
    for (float passed = 0; passed < longestSeconds; passed += TestFrameSeconds) {
        // Asked before each frame, so a condition that holds already costs no time.
        if (condition()) return true;
        Frames(1);
    }
    return false;
}

bool Tap(std::string_view nameOrPath) {
    Object* object = World::Current().Find(nameOrPath);
    return object && EventSystem::Current() && EventSystem::Current()->Tap(*object);
}

void TouchFor(glm::vec2 place, float seconds) {
    InputEvents::TouchDown(0, place);
    Frames(1);
    Pass(seconds);
    InputEvents::TouchUp(0);
    Frames(1);
}

glm::vec2 MiddleOf(Object& widget) {
    const auto corners = RectTransform::Of(widget).WorldCorners();
    return (corners[0] + corners[2]) / 2.0f;
}

void Drag(glm::vec2 from, glm::vec2 to) {
    InputEvents::TouchDown(0, from);
    // From x 0 to 100 the finger moves to 25, 50 and 100. The frame before each move keeps the
    // events apart, and the one after the loop shows the end point before the finger lifts.
    for (const float share : {0.25f, 0.5f, 1.0f}) {
        Frames(1);
        InputEvents::TouchMoved(0, from + (to - from) * share);
    }
    Frames(1);
    InputEvents::TouchUp(0);
    Frames(1);
}

void PressKey(KeyCode key) {
    for (const bool down : {true, false}) {
        InputEvents::Key(key, down);
        Frames(1);
    }
}

void Press(const Object& where, const std::string& name) {
    for (Button* button : where.GetAllInChildren<Button>(false))
        if (button->Name() == name) return button->Click();
    ADD_FAILURE() << "there is no button " << name;
}

std::string TextOf(const Object& where, const std::string& name) {
    for (const Text* text : where.GetAllInChildren<Text>(false))
        if (text->Name() == name) return text->GetText();
    return "(not to be seen)";
}
