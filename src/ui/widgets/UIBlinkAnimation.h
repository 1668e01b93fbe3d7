#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class CanvasGroup;
class Image;

// Fades something in, lets it shine up, fades it out and hides it.
class UIBlinkAnimation final : public Component {
public:
    // How bright it shines, from 0 to 1.
    void SetAction(float value);

    void OnEnabled() override;

    FIELDS(UIBlinkAnimation, _canvasGroup, _light, _blinkCurve, _blinkspeed, _skipStartFade, _fadeStartSpeed,
           _skipEndFade, _fadeEndSpeed, _dontDisable)

private:
    Routine Run();

    Ref<CanvasGroup> _canvasGroup;
    Ref<Image> _light;  // lies over it
    Curve _blinkCurve = Curve::Linear();
    float _blinkspeed = 1;  // a second each at speed 1
    bool _skipStartFade = false;
    float _fadeStartSpeed = 1;
    bool _skipEndFade = false;
    float _fadeEndSpeed = 1;
    bool _dontDisable = false;
    RoutineSlot _running;
};
