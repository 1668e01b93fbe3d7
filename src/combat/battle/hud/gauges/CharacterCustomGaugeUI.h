#pragma once

#include "combat/battle/hud/gauges/CharacterCustomUIBase.h"

#include <vector>

class Animator;
class ExImage;
class ExTMPUI;
class Slider;

// A hero's resource as a bar.
class CharacterCustomGaugeUI : public CharacterCustomUIBase {
public:
    Ref<Slider> _gaugeSlider;
    FIELDS(CharacterCustomGaugeUI, _gaugeSlider)

    void Init() override;
    void AddValue(float amount) override;
    void SetValue(float value) override;
    void SetMaxValue(float maxValue) override;
    bool IsGetMaxStack() const override;
};

// A mark on the bar of SummerZudurCustomUI.
struct SummerZudurCustomUIStackImage {
    Ref<ExImage> OnImage;
    Ref<ExImage> OffImage;
    Ref<Animator> Effect;  // plays "Flash"
    FIELDS(SummerZudurCustomUIStackImage, OnImage, OffImage, Effect)

    void ActiveImage(bool isOn) const;
    void PlayActiveEffect() const;
};

// A bar with a number, and marks that light up at the stacks from which the special skill gets stronger.
class SummerZudurCustomUI final : public CharacterCustomGaugeUI {
public:
    Ref<ExTMPUI> _stackText;
    std::vector<SummerZudurCustomUIStackImage> _stackImageArr;
    std::vector<int> _stackPoint;  // for each mark; the attack's row has the last word
    FIELDS(SummerZudurCustomUI, _stackText, _stackImageArr, _stackPoint)

    void SetValue(float value) override;

    void OnCreated() override;

private:
    std::size_t _curActiveStep = 0;  // how many marks have flashed since the value last fell
};

// A bar that looks different while the hero's passive skill runs.
class SummerReruzCustomUI final : public CharacterCustomGaugeUI {
public:
    std::vector<Ref<Object>> _onObject;
    std::vector<Ref<Object>> _offObject;
    FIELDS(SummerReruzCustomUI, _onObject, _offObject)

    void PassiveOn(bool isOn);
};
