/*
 * Runs one fade and blink sequence each time the object is enabled.
 */
#include "ui/widgets/UIBlinkAnimation.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

void UIBlinkAnimation::SetAction(float value) {
    if (_light) _light->colour.a = value;
}

void UIBlinkAnimation::OnEnabled() { _running.Restart(*this, Run()); }

Routine UIBlinkAnimation::Run() {
    const auto fade = [this](float alpha) { _canvasGroup->alpha = alpha; };
    // A run cut short may have left the light on, so it is put out before the fade.
    SetAction(0);
    if (_skipStartFade)
        fade(1);
    else
        co_await Tween(1 / _fadeStartSpeed, Clock::DeltaTime, fade);
    // Tween takes a duration, hence the reciprocal: speed 2 blinks for half a second.
    co_await Tween(1 / _blinkspeed, Clock::DeltaTime, [this](float share) { SetAction(_blinkCurve(share)); });
    if (!_skipEndFade)
        co_await Tween(1 / _fadeEndSpeed, Clock::DeltaTime, [fade](float share) { fade(1 - share); });
    if (!_dontDisable) SetActive(false);
}
