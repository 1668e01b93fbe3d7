/*
 * Drives one material value from Prograss, which the clock routine sets outright and the blend
 * moves frame by frame.
 */
#include "combat/visuals/LandscapeController.h"

#include "combat/visuals/MaterialParts.h"
#include "engine/base/Clock.h"

Routine LandscapeController::FollowClock() {
    for (;;) {
        Prograss = static_cast<float>(Clock::LocalNow().TimeOfDay().TotalDays());
        // With an offset of 0.5, midnight gives 0.5 and noon wraps from 1 to 0.
        _materialBlockController->UpdateValue(glm::fract(_midnightOffset + Prograss));
        co_await Seconds(_earthRefreshSeconds);
    }
}

Routine LandscapeController::Blend(bool toSun) {
    while (toSun ? Prograss < 1 : Prograss > 0) {
        Prograss += Clock::DeltaTime() * (toSun ? _speed : -_speed);
        _materialBlockController->UpdateValue(toSun ? _curve(Prograss) : 1 - _curve(1 - Prograss));
        co_await NextFrame();
    }
}
