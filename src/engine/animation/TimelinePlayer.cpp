/*
 * Moves a clip's time on, raises the events passed on the way and then shows the pose for the new
 * time. OnEnabled only sets _shown; the next Step turns it into Play if playOnEnable still holds.
 * An event may stop or restart the player, so Step checks _playing and _plays before it goes on.
 */
#include "engine/animation/TimelinePlayer.h"

#include "engine/animation/ClipTime.h"

void TimelinePlayer::Play() {
    SortEvents(clip);
    ++_plays;
    _shown = false;
    _playing = true;
    _begun = false;
    _time = 0;
}

void TimelinePlayer::Stop() {
    _shown = false;
    if (std::exchange(_playing, false)) onStopped.Raise();
}

void TimelinePlayer::SetLoop(bool loop) {
    // Whole passes are dropped: 2.3 becomes 0.3, and the rest of that pass still plays.
    if (clip.loop && !loop) _time -= std::floor(_time);
    clip.loop = loop;
}

float TimelinePlayer::Time() const {
    const double pass = clip.loop ? std::floor(_time) : 0;
    return static_cast<float>(std::min(_time - pass, 1.0)) * clip.length;
}

void TimelinePlayer::Step(float seconds) {
    if (std::exchange(_shown, false) && playOnEnable) Play();
    if (!_playing) return;
    const int play = _plays;
    const auto goesOn = [&] { return _playing && _plays == play && IsAlive(); };

    const double from = _time;
    const double to = clip.length > 0 ? SnapToEnd(from + std::max(seconds * speed, 0.0f) / clip.length) : 1;
    const bool begins = !std::exchange(_begun, true);
    const bool finished = VisitEvents(clip, from, to, begins, [&](const AnimationEvent& event, double at) {
        // Handlers that ask for Time get the event's own moment, not the step's end.
        _time = std::max(at, _time);
        RaiseEvent(event, GetObject());
        return goesOn();
    });
    if (!finished) return;
    _time = to;
    _pose.Mix(GetObject(), clip, clip.length > 0 ? Time() / clip.length : 1, 1, true);
    _pose.EndLayer();
    _pose.Show();
    if (!clip.loop && to >= 1 && goesOn()) Stop();
}

void TimelinePlayer::OnEnabled() {
    AnimationSteps::Current().Add(*this);
    _shown = true;
}

void TimelinePlayer::OnDisabled() {
    AnimationSteps::Current().Remove(*this);
    if (!ActiveInHierarchy()) Stop();
}
