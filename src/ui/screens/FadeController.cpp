/*
 * Drives a black cover and a white flash frame by frame. Each black fade calls Cover, which sets
 * the first darkness and hands out a new turn number, and then runs Fade with a function from time
 * to darkness. Just the fade with the newest number may touch the black image. The white flash has
 * a slot of its own and doesn't take part in the turns.
 */
#include "ui/screens/FadeController.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "ui/helpers/PicturePatience.h"

namespace {

// A span of zero counts as finished, which avoids a division by zero: when waitTime equals
// fadeTime, the target is reached at once after the wait.
float Share(float part, float whole) { return whole > 0 ? std::clamp(part / whole, 0.0f, 1.0f) : 1; }

// Darkness that shows before the first frame of a fade.
float OppositeOf(float targetAlpha) { return targetAlpha > 0 ? 0 : 1; }

}  // namespace

void FadeController::FadeOn() {
    Cover(1);
    _whiteImage->SetActive(false);
}

void FadeController::FadeOff() {
    Cover(0);
    // Has to follow Cover, which switches the image on. Cover is still needed here, as its new
    // turn keeps running fades from changing the image again.
    _fadeImage->SetActive(false);
    _whiteImage->SetActive(false);
}

bool FadeController::IsCovering() const { return _fadeImage->ActiveInHierarchy(); }

// Takes the cover over from all fades before.
int FadeController::Cover(float alpha) {
    _fadeImage->colour.a = alpha;
    _fadeImage->SetActive(true);
    return ++_turn;
}

Routine FadeController::Fade(int turn, float seconds, Darkness darkness, bool staysCovered, Action ended) {
    const bool beginsInTheDark = darkness(0) >= 1;
    PicturePatience patience;
    for (float time = 0; time < seconds;) {
        co_await NextFrame();
        // A fade out of black holds its time still while the patience lasts, so the dark doesn't
        // lift early.
        if (beginsInTheDark && patience.Waits()) continue;
        // Capped at the end, so the last step computes the darkness for exactly the full time,
        // however long the frame was.
        time = std::min(time + Clock::UnscaledDeltaTime(), seconds);
        if (turn == _turn) _fadeImage->colour.a = std::max(darkness(time), 0.0f);
    }
    if (turn == _turn) _fadeImage->SetActive(staysCovered);
    // Runs even if a newer fade has taken the cover over, so whoever waits for this one still goes
    // on.
    if (ended) ended();
}

void FadeController::StartFade(float targetAlpha, float fadeTime, Action endCallback) {
    const float from = OppositeOf(targetAlpha);
    const auto darkness = [=](float time) { return glm::mix(from, targetAlpha, Share(time, fadeTime)); };
    _fade.Restart(*this, Fade(Cover(from), fadeTime, darkness, targetAlpha > 0, std::move(endCallback)));
}

void FadeController::StartFadeRoutine(float targetAlpha, float fadeTime, float waitAlpha, float waitTime,
                                      Action endCallback) {
    // Ends a running StartFade altogether, its callback included. The curve fades have no slot, so
    // they merely lose their turn and still call back.
    _fade.Stop();
    const auto darkness = [=](float time) {
        // With a waitTime of 1 and a fadeTime of 3, the darkness holds for one second and is
        // halfway to the target at second 2.
        return time < waitTime
                   ? waitAlpha
                   : glm::mix(waitAlpha, targetAlpha, Share(time - waitTime, fadeTime - waitTime));
    };
    _timedFade.Restart(
        *this, Fade(Cover(OppositeOf(targetAlpha)), fadeTime, darkness, false, std::move(endCallback)));
}

void FadeController::StartFadeInCurve(float time, Action callback) {
    _fade.Stop();
    // The curve gives 0 to 255 and the image takes 0 to 1: 127.5 becomes 0.5.
    const auto darkness = [this, time](float now) { return _fadeInCurve(Share(now, time)) / 255; };
    StartRoutine(Fade(Cover(darkness(0)), time, darkness, false, std::move(callback)));
}

void FadeController::StartFadeOutCurve(float time, Action callback) {
    _fade.Stop();
    const auto darkness = [this, time](float now) { return _fadeOutCurve(Share(now, time)) / 255; };
    StartRoutine(Fade(Cover(darkness(0)), time, darkness, true, std::move(callback)));
}

void FadeController::StartWhiteFadeOut(Action callback) {
    constexpr float seconds = 0.25f;
    _whiteImage->SetActive(true);
    _flash.Restart(*this, Tween(
                              seconds, Clock::UnscaledDeltaTime,
                              [this](float share) { _whiteImage->colour.a = share; }, std::move(callback)));
}

void FadeController::StartWhiteFadeIn(Action callback) {
    constexpr float seconds = 0.4f;
    _whiteImage->SetActive(true);
    _flash.Restart(*this, Tween(
                              seconds, Clock::UnscaledDeltaTime,
                              [this](float share) { _whiteImage->colour.a = 1 - share; },
                              [this, callback = std::move(callback)] {
                                  // Hidden before the callback, so that a new flash started there
                                  // isn't switched off again.
                                  _whiteImage->SetActive(false);
                                  if (callback) callback();
                              }));
}
