#pragma once

#include "engine/object/Routine.h"

#include <functional>

// Moves values over some time: the opacity of a group, a number of a material, a place. Each frame it passes
// the share of the time that has gone, from 0 to exactly 1, and then it runs `ended` once:
//
//     _dissolve.Restart(*this, Tween(seconds, Clock::DeltaTime,
//                                    [this](float share) { SetDissolveValue(share); }, [this] { Remove();
//                                    }));
//
// `deltaTime` names the clock: Clock::DeltaTime, Clock::UnscaledDeltaTime or a unit's own time. The first
// share, 0, is passed at once. When the routine is stopped or its host hidden, `ended` doesn't run.
Routine Tween(float seconds, std::function<float()> deltaTime, std::function<void(float share)> apply,
              std::function<void()> ended = {});
