/*
 * Lets animation events steer a clip, a round of animator states and sounds. AnimationSwap does
 * most of it: each call crossfades to the next state of its list, while a routine drives "speed"
 * from a curve. An unknown key, an empty list, a missing animator or an absent audio manager makes
 * the call do nothing.
 */
#include "combat/skills/AnimationHelpers.h"

#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/base/Clock.h"

void ActivateAnimation::PlayAnimation() const { _animation->speed = 1; }

void ActivateAnimation::StopAnimation() const { _animation->speed = 0; }

void AnimationSwap::OnEnabled() {
    _index = 0;
    PlayAnimation();
}

void AnimationSwap::PlayAnimation() {
    if (_animationNames.empty() || !Get<Animator>()) return;
    _fade.Restart(*this, CurveActive(_animationNames[_index]));
    // With three names the index runs 0, 1, 2, 0.
    _index = (_index + 1) % _animationNames.size();
}

Routine AnimationSwap::CurveActive(std::string state) {
    Animator& animator = *Get<Animator>();
    animator.CrossFadeFixedTime(state, _fadeValue);
    for (float time = 0; time < _fadeValue;) {
        time += Clock::DeltaTime();
        animator.SetFloat("speed", _speedCurve(time / _fadeValue));
        co_await NextFrame();
    }
    // Sets the exact end of the curve for one frame; with a fade of 0 the loop is skipped and this
    // is all that the curve does.
    animator.SetFloat("speed", _speedCurve(1));
    co_await NextFrame();
    animator.SetFloat("speed", 1);
}

float AnimationSwap::Multiplier() const {
    if (_accuracy <= 0 || _fadeValue <= 0) return 0;
    const auto samples = static_cast<float>(_accuracy);
    float sum = 0;
    for (int i = 1; i <= _accuracy; ++i) sum += _speedCurve(static_cast<float>(i) / samples);
    // A constant curve of 1 with 100 samples and a fade of 0.5 gives 100 / 100 / 0.5 = 2.
    return sum / samples / _fadeValue;
}

void PlaySwapAnimEvent::PlaySwap(const std::string& key) const {
    if (AnimationSwap* swap = _targetSwapDict.Get(key)) swap->PlayAnimation();
}

void AudioEvent::PlayAudio(const std::string& audioName) const {
    if (AudioManager::IsInstance()) AudioManager::Instance()->PoolPlayAudio(audioName);
}
