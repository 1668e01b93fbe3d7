#pragma once

#include "engine/object/Object.h"

#include <glm/vec2.hpp>

#include <limits>

struct PointerEvent;

// Says which touches click. Whoever taps twice, or on and on, also touches what his tap has just opened or
// laid bare, or what has come by itself, such as the result of a battle. He hasn't seen that yet, so he can't
// mean it. A touch counts
//
// - after a pause, which is 0.35 s without any touch;
// - in another place, as that takes an aim, but not on what lies under both places, such as a notice that a
//   touch anywhere closes;
// - on the widget that was clicked last, such as a "+";
// - beside a touch that met nothing, as whoever misses a widget aims better at once;
// - on what has been under his taps for a second.
//
// The calls below make exceptions where a screen knows more.
class TapGuard {
public:
    // Nobody has seen yet, and can't mean, what has shown for less than this many seconds.
    static constexpr double UsualPause = 0.35;

    // Whether this press may become a click. One that may not makes the pause begin anew.
    bool MayClick(const PointerEvent& press);
    // A press that might click was released over `target`, or over nothing.
    void NoteClick(const PointerEvent& release, Object* target);

    // The widget that was clicked last says something else from now on, like the "OK" of the next question. A
    // second tap doesn't mean that.
    void ForgetClicked() { Forget({}); }
    // The same for whatever was clicked below this object.
    void ForgetClickedBelow(const Object& object);
    // The same where somebody has long been tapping on and on, such as through a story: nothing counts before
    // he has paused for so long, or has tapped on the same thing for `longest` seconds.
    void WaitForPause(double seconds, double longest = std::numeric_limits<double>::infinity());
    // A reply has changed what lies where he tapped, perhaps long ago: the next row of a list has moved up,
    // or "Put on" says "Take off". The pause begins only now. In a `list` whose rows have moved, it holds for
    // all of them, as none lies where he saw it.
    void NoteChange(Object* list = nullptr);
    // What shows now has come unasked under busy fingers, or needs a moment to show at all. So long nothing
    // is clicked.
    void IgnoreTaps();

private:
    // What a touch soon after the last one has to wait for, in seconds.
    struct Wait {
        double pause = UsualPause;
        double longest = 1;
    };
    void Forget(Wait wait);
    bool IsMeant(const PointerEvent& press) const;

    double _lastTime = -1;
    glm::vec2 _lastPlace{0};
    Ref<Object> _clicked;
    bool _missed = false;  // there was nothing to click
    Wait _wait;
    bool _waitIsNew = false;  // no touch that counts has begun since
    // What the touches since then would have clicked, and when it can't have been there yet.
    Ref<Object> _unseen;
    double _unseenSince = 0;
    double _blindUntil = 0;
    Ref<Object> _movedList;
    double _movedAt = 0;
};
