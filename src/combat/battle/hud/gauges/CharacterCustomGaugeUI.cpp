/*
 * Shows a hero's resource on a slider, which also holds the current value: AddValue starts from it
 * and IsGetMaxStack compares it with the maximum. AddValue goes through the virtual SetValue, so
 * the number and the marks of a subclass follow along.
 */
#include "combat/battle/hud/gauges/CharacterCustomGaugeUI.h"

#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Slider.h"
#include "state/Shorthands.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void CharacterCustomGaugeUI::Init() {
    CharacterCustomUIBase::Init();
    _gaugeSlider->SetValue(0);
}

void CharacterCustomGaugeUI::AddValue(float amount) { SetValue(_gaugeSlider->Value() + amount); }

void CharacterCustomGaugeUI::SetValue(float value) {
    _gaugeSlider->SetValue(value);
    CharacterCustomUIBase::SetValue(value);
}

void CharacterCustomGaugeUI::SetMaxValue(float maxValue) {
    CharacterCustomUIBase::SetMaxValue(maxValue);
    _gaugeSlider->SetMax(maxValue);
}

bool CharacterCustomGaugeUI::IsGetMaxStack() const { return _gaugeSlider->Value() == _maxValue; }

void SummerZudurCustomUIStackImage::ActiveImage(bool isOn) const {
    OnImage->SetActive(isOn);
    OffImage->SetActive(!isOn);
}

void SummerZudurCustomUIStackImage::PlayActiveEffect() const {
    if (Effect) Effect->Play("Flash", -1, 0);
}

void SummerZudurCustomUI::OnCreated() {
    const auto* attack =
        shorthands::Tables().Skill_Hit_Table().TryGetData("CH_zudur_02_skill_normal_01_hit_01");
    // Without the row, the points set on the component stay in force.
    if (!attack) return;
    _stackPoint.clear();
    for (const float point : attack->custome_float_arg) _stackPoint.push_back(SaturatingCast(point));
}

void SummerZudurCustomUI::SetValue(float value) {
    // Has to be read before the base call, which overwrites the slider's old value.
    const bool isIncrease = _gaugeSlider->Value() < value;
    CharacterCustomGaugeUI::SetValue(value);
    _stackText->SetText(std::to_string(SaturatingCast(value)));
    // A value that is not higher lets the marks flash again. With points at 3 and 6, a rise from 0
    // to 4 flashes the first mark, 5 flashes none and 7 the second; after a fall to 2, a rise to 4
    // flashes the first again.
    if (!isIncrease) _curActiveStep = 0;
    for (std::size_t i = 0; i < std::min(_stackImageArr.size(), _stackPoint.size()); ++i) {
        const bool isReached = value >= static_cast<float>(_stackPoint[i]);
        _stackImageArr[i].ActiveImage(isReached);
        if (!isIncrease || !isReached || i < _curActiveStep) continue;
        _curActiveStep = i + 1;
        _stackImageArr[i].PlayActiveEffect();
    }
}

void SummerReruzCustomUI::PassiveOn(bool isOn) {
    for (Object* object : _onObject) object->SetActive(isOn);
    for (Object* object : _offObject) object->SetActive(!isOn);
}
