/*
 * Runs one dimming as a routine, calling back before it, in the dark and after it clears.
 */
#include "ui/screens/DimController.h"

#include "core/Call.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Canvas.h"

Routine DimController::Fade(float from, float to) {
    constexpr float seconds = 1.0f / 3;
    return Tween(seconds, Clock::UnscaledDeltaTime,
                 [this, from, to](float share) { _dim->alpha = glm::mix(from, to, share); });
}

// Takes the data by value, since the routine outlives the reference given to Dim.
Routine DimController::Run(DimData data) {
    _dim->SetActive(true);
    Call(data.dimStart);
    if (data.dimType != DimType::CenterToEnd) co_await Fade(0, 1);
    Call(data.dimActive);
    // StartToCenter skips dimEnd.
    if (data.dimType != DimType::StartToCenter) {
        co_await Fade(1, 0);
        Call(data.dimEnd);
    }
    _dim->SetActive(false);
}
