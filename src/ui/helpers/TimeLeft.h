#pragma once

#include "engine/base/DateTime.h"
#include "engine/object/Routine.h"

#include <functional>
#include <string>

// The time that is left in its largest units, behind some words: "3 d 4 h", "4 h", "12 min" or "9 s".
std::string TimeLeftText(const std::string& before, DateTime end);

// Calls now and whenever that text changes; ends when the time is up.
Routine WhileTimeIsLeft(DateTime end, std::function<void()> redraw);

// Until the server adds the next action point. They come at fixed times, whatever is spent in between.
float SecondsToActionPoint();
