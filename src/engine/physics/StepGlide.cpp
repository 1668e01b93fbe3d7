/*
 * Blends the local poses of moved objects between two physics steps. BeginFrame adds the frame's
 * time and BeginStep takes one step off and starts a new list, which Moves fills before each
 * object is moved. Show then puts the blended poses in place and Restore takes them back; the list
 * stays for frames without a step.
 */
#include "engine/physics/StepGlide.h"

#include "engine/base/Clock.h"
#include "engine/object/Object.h"

#include <glm/common.hpp>

void StepGlide::Moves(Object& object) {
    if (!_on) return;
    const Transform& transform = object.GetTransform();
    _movers.push_back({&object, {transform.LocalPosition(), transform.LocalRotation()}, {}, {}});
}

void StepGlide::Forget(const Object& object) {
    std::erase_if(_movers, [&](const Mover& mover) { return mover.object == &object; });
}

void StepGlide::BeginFrame() { _sinceStep += Clock::DeltaTime(); }

void StepGlide::BeginStep() {
    _sinceStep -= Clock::PhysicsStep();
    _movers.clear();
}

void StepGlide::Show() {
    // With steps of 0.02, a frame of 0.025 leaves 0.005 after one step, a share of 0.25.
    const float share = std::clamp(_sinceStep / Clock::PhysicsStep(), 0.0f, 1.0f);
    for (Mover& mover : _movers) {
        if (!mover.object) continue;
        Transform& transform = mover.object->GetTransform();
        // Restore has to run between two calls of Show, or a blended pose would be kept here as
        // the real one.
        mover.now = {transform.LocalPosition(), transform.LocalRotation()};
        mover.shown = {glm::mix(mover.before.position, mover.now.position, share),
                       glm::slerp(mover.before.rotation, mover.now.rotation, share)};
        transform.SetLocalPosition(mover.shown.position);
        transform.SetLocalRotation(mover.shown.rotation);
    }
}

void StepGlide::Restore() {
    for (const Mover& mover : _movers) {
        if (!mover.object) continue;
        Transform& transform = mover.object->GetTransform();
        // Whoever moved it since then is right.
        if (transform.LocalPosition() == mover.shown.position) transform.SetLocalPosition(mover.now.position);
        if (transform.LocalRotation() == mover.shown.rotation) transform.SetLocalRotation(mover.now.rotation);
    }
}
