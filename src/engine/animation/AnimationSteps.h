#pragma once

#include "engine/base/Enum.h"
#include "engine/object/World.h"

#include <vector>

// What makes an animation go on: game time, frame by frame; real time, which goes on at time scale 0; the
// physics steps, as units need it; or only whoever calls `Step`.
ENUM(AnimationClock, GameTime, RealTime, PhysicsSteps, ByHand)

// Something that is played in steps while it is switched on.
class Animated {
public:
    virtual AnimationClock StepClock() const = 0;
    virtual void Step(float seconds) = 0;

protected:
    ~Animated() = default;

private:
    friend class AnimationSteps;
    int _place = -1;
};

// Steps everything that is animated, in the order in which it was switched on: once in each physics step or
// once a frame, by its clock. What an animation or a late hook switches on begins in the same frame, without
// any time passing, or the frame would show it at rest.
class AnimationSteps final : public FrameSystem {
public:
    static AnimationSteps& Current() { return World::Current().System<AnimationSteps>(); }

    void Add(Animated& animated);
    void Remove(Animated& animated);
    void OnPhase(FramePhase phase) override;

private:
    // Those from `_next` on that are there now.
    void Step(bool inPhysics, float pace);
    void CloseGaps();

    std::vector<Animated*> _animated;
    std::size_t _next = 0;
    std::size_t _gaps = 0;
};
