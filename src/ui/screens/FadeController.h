#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>

class Image;

// Covers everything with black, or flashes white, on the topmost canvas. Of several black fades the newest
// one decides how dark it is; an older one of another kind only calls back when its time is over. Fades run
// in real time, since screens also open while a battle stands still.
class FadeController final : public Component {
public:
    using Action = std::function<void()>;

    void Init() { FadeOff(); }
    void FadeOn();
    void FadeOff();
    // Whether black lies over the picture, however thin.
    bool IsCovering() const;

    // From black for a target of 0, else from clear, to the target. Black stays.
    void StartFade(float targetAlpha, float fadeTime, Action endCallback = {});
    // Holds one darkness for `waitTime`, moves to the target in the rest of `fadeTime` and clears the screen.
    // Without any time the callback runs at once.
    void StartFadeRoutine(float targetAlpha, float fadeTime, float waitAlpha, float waitTime,
                          Action endCallback = {});
    // Along the curves of the layout: into the picture, and out of it, where the cover stays.
    void StartFadeInCurve(float time, Action callback = {});
    void StartFadeOutCurve(float time, Action callback = {});
    // White over the picture, where it stays, and off again.
    void StartWhiteFadeOut(Action callback = {});
    void StartWhiteFadeIn(Action callback = {});

    FIELDS(FadeController, _fadeImage, _whiteImage, _fadeInCurve, _fadeOutCurve)

private:
    using Darkness = std::function<float(float time)>;

    int Cover(float alpha);
    Routine Fade(int turn, float seconds, Darkness darkness, bool staysCovered, Action ended);

    Ref<Image> _fadeImage;
    Ref<Image> _whiteImage;
    // From 0 to 255 over a time from 0 to 1.
    Curve _fadeInCurve = Curve::Linear(0, 255, 1, 0);
    Curve _fadeOutCurve = Curve::Linear(0, 0, 1, 255);
    int _turn = 0;
    RoutineSlot _fade;
    RoutineSlot _timedFade;
    RoutineSlot _flash;
};
