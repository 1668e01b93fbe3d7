/*
 * Weighs a press against the time and place of the last touch, the widget clicked last and the
 * widget that refused presses have met. MayClick judges a press as it begins and NoteClick takes
 * in the release of one that might click, so refused and accepted touches alike start the pause
 * anew. The remaining calls forget the last click or move the times on, which makes the next press
 * count less easily.
 */
#include "engine/ui/TapGuard.h"

#include "engine/base/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Screen.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

Object* ClickedAbove(Object* hit) { return EventSystem::HandlerAbove(hit, PointerEventKind::Click); }

}  // namespace

bool TapGuard::MayClick(const PointerEvent& press) {
    if (IsMeant(press)) {
        _waitIsNew = false;
        return true;
    }
    Object* target = ClickedAbove(press.hit);
    // The count for a new target starts at the touch before this one, so this has to run before
    // _lastTime moves on.
    if (_unseen != target) {
        _unseen = target;
        _unseenSince = _lastTime;
    }
    _lastTime = Clock::UnscaledTime();
    _lastPlace = press.position;
    return false;
}

bool TapGuard::IsMeant(const PointerEvent& press) const {
    // It fell during the last frame. If that was a very slow one, its picture wasn't there yet.
    constexpr float slowFrame = 0.2f;
    // A frame of 0.5 s dates the press back by 0.3 s.
    const double now = Clock::UnscaledTime() - std::max(Clock::UnscaledDeltaTime() - slowFrame, 0.0f);
    if (now < _blindUntil) return false;
    if (now - _movedAt < UsualPause && _movedList && press.hit && press.hit->IsBelow(*_movedList))
        return false;
    if (now - _lastTime >= _wait.pause) return true;

    const Object* target = ClickedAbove(press.hit);
    const Object* inLastPlace = ClickedAbove(EventSystem::TopHit(_lastPlace));
    constexpr float pixels = 40;  // for a screen 1080 high
    // The distance grows with the screen: 80 pixels at a height of 2160.
    const bool isNear = glm::distance(press.position, _lastPlace) <= pixels * Screen::Height() / 1080;
    if (!isNear && (!target || target != inLastPlace)) return true;
    if (_missed && !inLastPlace) return true;
    if (!target) return false;
    // With an infinite `longest`, tapping on doesn't make an unseen widget count.
    return target == _clicked || (target == _unseen && now - _unseenSince >= _wait.longest);
}

void TapGuard::NoteClick(const PointerEvent& release, Object* target) {
    _lastTime = Clock::UnscaledTime();
    _lastPlace = release.position;
    // A loading screen may have made way for a button while the finger was down.
    if (!target && _waitIsNew) return;
    // This also ends a longer wait: from here on the usual 0.35 s hold again.
    Forget({});
    _clicked = target;
    _missed = !target;
}

void TapGuard::Forget(Wait wait) {
    _clicked = nullptr;
    _missed = false;
    _wait = wait;
    _unseen = nullptr;
}

void TapGuard::ForgetClickedBelow(const Object& object) {
    if (_clicked && _clicked->IsBelow(object)) ForgetClicked();
}

void TapGuard::WaitForPause(double seconds, double longest) {
    Forget({seconds, longest});
    _waitIsNew = true;
}

void TapGuard::NoteChange(Object* list) {
    ForgetClicked();
    _lastTime = Clock::UnscaledTime();
    _movedList = list;
    _movedAt = _lastTime;
}

void TapGuard::IgnoreTaps() {
    constexpr double seconds = 0.7;
    _blindUntil = Clock::UnscaledTime() + seconds;
}
