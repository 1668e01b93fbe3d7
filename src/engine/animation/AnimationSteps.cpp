/*
 * Keeps a list of what is animated and steps it in the phases of a frame. Each entry knows its
 * place in the list, so removal needs no search and leaves a gap, which is closed before a later
 * round.
 */
#include "engine/animation/AnimationSteps.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

void AnimationSteps::Add(Animated& animated) {
    animated._place = static_cast<int>(_animated.size());
    _animated.push_back(&animated);
}

void AnimationSteps::Remove(Animated& animated) {
    if (animated._place < 0) return;
    // Only emptied, not erased: a step may remove entries while the loop runs, and the places of
    // the others must stay right.
    _animated[animated._place] = nullptr;
    animated._place = -1;
    ++_gaps;
}

void AnimationSteps::OnPhase(FramePhase phase) {
    const bool inPhysics = phase == FramePhase::UnitAnimation;
    if (inPhysics || phase == FramePhase::Animation) {
        CloseGaps();
        _next = 0;
        Step(inPhysics, 1);
    }
    // Goes on from where the last round stopped, so it reaches only entries added since then, with
    // a pace of 0.
    if (phase == FramePhase::Animation || phase == FramePhase::Layout) Step(false, 0);
}

void AnimationSteps::Step(bool inPhysics, float pace) {
    // The end is fixed beforehand; what a step adds waits for the next call.
    for (const std::size_t end = _animated.size(); _next < end; ++_next) {
        Animated* animated = _animated[_next];
        if (!animated) continue;
        const AnimationClock clock = animated->StepClock();
        if (clock == AnimationClock::ByHand || inPhysics != (clock == AnimationClock::PhysicsSteps)) continue;
        RunSafely("an animation", [&] {
            animated->Step(
                pace * (clock == AnimationClock::RealTime ? Clock::UnscaledDeltaTime() : Clock::DeltaTime()));
        });
    }
}

void AnimationSteps::CloseGaps() {
    // Closes gaps once they are about a quarter of the list: of 100 entries, 26 must be empty.
    if (_gaps * 4 < _animated.size() + 4) return;
    std::erase(_animated, nullptr);
    for (std::size_t i = 0; i < _animated.size(); ++i) _animated[i]->_place = static_cast<int>(i);
    _gaps = 0;
}
