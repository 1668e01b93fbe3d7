#pragma once

#include "engine/base/Ref.h"

#include <string_view>

class Animator;

// A state as it stands at this moment. A name stays good for the whole run.
struct AnimatorStateInfo {
    std::string_view name;
    std::string_view tag;
    float length = 0;  // of its clip, in seconds
    bool loop = false;
    // 0 at the start of the clip and 1 at its end; a looping state goes on to 2, 3, … A state without length
    // is at its end from the start.
    float normalizedTime = 1;
    // Counts the states that the animator has entered. It tells two passes apart while a state fades over
    // into itself.
    int entry = 0;
};

// Code that accompanies a state of an animator. Every animator makes its own copy of the controller's
// behaviours when it first enters their state, and keeps it, with all its fields, for as long as it keeps the
// controller.
//
// During a cross-fade the new state has been entered and the old one not yet left: both are updated. A state
// that fades over into itself is entered again before it is left. Whatever a hook does (play another state,
// hide or destroy the animator's object) is fine.
class StateBehaviour : public Referable {
public:
    StateBehaviour() = default;
    StateBehaviour(const StateBehaviour& other) : Referable(other) {}
    StateBehaviour& operator=(const StateBehaviour&) { return *this; }
    virtual ~StateBehaviour() = default;

    virtual void OnStateEntered(Animator&, const AnimatorStateInfo&, int /*layer*/) {}
    // Once in every step of the animator, with the time that the state has reached.
    virtual void OnStateUpdated(Animator&, const AnimatorStateInfo&, int /*layer*/) {}
    // Right after the update: the place for motion that goes with the animation.
    virtual void OnStateMoved(Animator&, const AnimatorStateInfo&, int /*layer*/) {}
    virtual void OnStateLeft(Animator&, const AnimatorStateInfo&, int /*layer*/) {}
    // In place of leaving, when the state ends because the animator's object is hidden, or the animator
    // starts anew. Nothing of the state's own end should happen; what counts entries starts over.
    virtual void OnStateCut(Animator&) {}

    // Unique among all behaviours, and never the id of an object.
    int Id() const { return _id; }

private:
    static inline int _lastId = 0;
    int _id = --_lastId;
};
