#pragma once

#include "engine/ui/Slider.h"

#include <algorithm>

// Shows the way to the next level. At the highest one nothing more is needed, and the bar is full.
inline void ShowProgress(Slider& bar, int exp, int needed) {
    bar.SetMax(static_cast<float>(std::max(needed, 1)));
    bar.SetValue(needed > 0 ? static_cast<float>(exp) : 1);
}

// The same for a score on its way from one tier to the next. In the highest tier `goal` is its own start, and
// the bar is full.
inline void ShowScore(Slider& bar, int start, int goal, int score) {
    bar.SetMin(static_cast<float>(start < goal ? start : 0));
    bar.SetMax(static_cast<float>(goal));
    bar.SetValue(static_cast<float>(score));
}
