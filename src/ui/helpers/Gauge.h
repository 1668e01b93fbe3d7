#pragma once

#include "engine/ui/Slider.h"

#include <algorithm>

// Shows the way to the next level. At the highest one nothing more is needed, and the bar is full.
inline void ShowProgress(Slider& bar, int exp, int needed) {
    bar.SetMax(static_cast<float>(std::max(needed, 1)));
    bar.SetValue(needed > 0 ? static_cast<float>(exp) : 1);
}
