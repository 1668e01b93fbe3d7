/*
 * Three separate parts: one restarts animators, one switches its object off with its timeline, and
 * one switches off an animator's object.
 */
#include "combat/visuals/CutSceneParts.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"

void UIAnimationPlayer::Play() {
    for (const PlayData& entry : playDatas) {
        if (!entry._animator) continue;
        entry._animator->Rebind();
        entry._animator->Play(entry._animationKey);
    }
}

Routine TimeLineSkip::WaitForEnd() {
    if (!_playableDirector) co_return;
    // The player is tested again at each check, because the reference may become empty during the
    // wait.
    co_await Until(
        [this] { return !_playableDirector || _playableDirector->Time() >= _playableDirector->Duration(); });
    SetActive(false);
}

void TimeLineSkip::OnClickSkip() {
    if (!_playableDirector) return;
    // Only a positive speed can be divided by; a scene of 30 seconds at speed 2 is stepped by 15.
    if (TimelinePlayer& scene = *_playableDirector; scene.speed > 0)
        scene.Step(scene.Duration() / scene.speed);
    if (_canvas) _canvas->SetActive(false);
    SetActive(false);
}

void AnimatorAutoDisable::OnStateLeft(Animator& animator, const AnimatorStateInfo&, int) {
    animator.SetActive(false);
}
