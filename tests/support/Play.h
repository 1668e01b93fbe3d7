#pragma once

#include "engine/input/KeyCode.h"

#include <glm/vec2.hpp>

#include <functional>
#include <string>
#include <string_view>

class Object;

// What a test does in the player's place, in the current world: letting time pass, tapping, pressing keys.

inline constexpr float TestFrameSeconds = 0.05f;

void Frames(int count, float secondsEach = TestFrameSeconds);
void Pass(float seconds);
// Lets frames pass until the condition holds, and says whether it came to that in time.
bool WaitFor(const std::function<bool()>& condition, float longestSeconds = 20);

// Taps the middle of the visible object with this name or path, as a finger would, and says whether the
// object was there with nothing in the way.
bool Tap(std::string_view nameOrPath);
// Puts a finger on a point of the screen for this long, and for a frame at least.
void TouchFor(glm::vec2 place, float seconds = 0);
glm::vec2 MiddleOf(Object& widget);
// Moves a finger between two points of the screen, in a few frames.
void Drag(glm::vec2 from, glm::vec2 to);
// Down and up, with a frame after each.
void PressKey(KeyCode key);
// Clicks the first visible button of this name below an object, whatever covers it.
void Press(const Object& where, const std::string& name);
// The text of the first visible widget of this name below an object.
std::string TextOf(const Object& where, const std::string& name);
