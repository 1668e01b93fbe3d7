#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Ref.h"
#include "engine/object/Routine.h"

#include <functional>
#include <string>
#include <string_view>

class ExTMPUI;

// The time that is left in its largest units, behind some words: "3 d 4 h", "4 h", "12 min" or "9 s".
// `form` is that of the last number, such as "D2" for "3 d 04 h".
std::string TimeLeftText(const std::string& before, DateTime end, std::string_view form = {});

// Calls now and whenever that text changes; ends when the time is up.
Routine WhileTimeIsLeft(DateTime end, std::function<void()> redraw);

// Shows how long a season lasts, or how long until the next, and has the server asked when that is over.
Routine CountDownSeason(Ref<ExTMPUI> label, DateTime end, std::function<void()> ask);

// Until the server adds the next action point. They come at fixed times, whatever is spent in between.
float SecondsToActionPoint();
