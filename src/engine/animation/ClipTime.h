#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/base/Sort.h"

#include <cmath>

// Times inside clips count in clip lengths. Many short steps that add up to a whole length may miss it by a
// little, so moments closer than this are the same.
constexpr double sameMoment = 1e-5;

// The time itself, or the end of a pass that it misses by so little.
inline double SnapToEnd(double time) {
    const double end = std::ceil(time);
    return end - time < sameMoment ? end : time;
}

inline void SortEvents(AnimationClip& clip) {
    StableSort(clip.events, [](const auto& a, const auto& b) { return a.time < b.time; });
}

// Visits what a clip raises after one time and up to another, in order, in every pass of a loop; `started`
// includes the first moment. The visitor gets the event and its time, and says whether to go on. The clip's
// events are in order.
template <class Visitor>
bool VisitEvents(const AnimationClip& clip, double from, double to, bool started, Visitor&& visit) {
    if (clip.events.empty()) return true;
    const double after = started ? from - sameMoment : from + sameMoment;
    const double last = to + sameMoment;
    const double firstPass = clip.loop ? std::floor(started ? from + sameMoment : from) : 0;
    const double lastPass = clip.loop ? std::floor(last) : 0;
    // A tiny clip or a huge speed makes more passes than anybody could follow; the first ones count.
    constexpr int mostPasses = 100;
    for (int pass = 0; pass < mostPasses && firstPass + pass <= lastPass; ++pass)
        for (const AnimationEvent& event : clip.events) {
            const double at = firstPass + pass + event.time;
            if (at > after && at <= last && !visit(event, at)) return false;
        }
    return true;
}

// Calls the event's operation on the object's first component that has it; one that nobody has is reported
// once.
void RaiseEvent(const AnimationEvent& event, Object& object);
