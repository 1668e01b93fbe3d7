/*
 * Draws one option or an empty line and fades it in or out. Init remembers the position at that
 * moment, so the cell must stand in its place by then; StateInit goes back there.
 */
#include "screens/equipment/ItemOptionCell.h"

#include "core/Call.h"
#include "engine/base/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

void ItemOptionCell::Init(std::function<void(ItemOptionCell&)> onClick) {
    Selected = false;
    _clickCallback = std::move(onClick);
    OriginPos = GetTransform().LocalPosition();
}

void ItemOptionCell::StateInit() {
    Selected = false;
    GetTransform().SetLocalPosition(OriginPos);
    // Stopped before alpha is set, or a running fade would overwrite it.
    _fadeCo.Stop();
    _canvas->alpha = 1;
    CellUpdate();
}

void ItemOptionCell::CellUpdate() {
    _activeStat->SetActive(_optionData.has_value());
    SetShown(_emptyStat, !_optionData);
    if (!_optionData) return;
    resultValue = _optionData->Value;
    _text->SetText(_optionData->OptionName());
    _value->SetText(_optionData->ValueString);
    _slider->SetValue(_optionData->GetBaseValue());
}

void ItemOptionCell::Fade(bool toVisible) { _fadeCo.Restart(*this, FadeTo(toVisible ? 1 : 0)); }

Routine ItemOptionCell::FadeTo(float target) {
    constexpr float seconds = 2, nearEnough = 0.1f;
    // Each step starts from the alpha already reached: from 1 to 0 with frames of 0.1 s it goes to
    // 0.95, then 0.855, and jumps to the target once nearer than 0.1.
    for (float progress = 0; std::abs(target - _canvas->alpha) >= nearEnough; co_await NextFrame()) {
        progress += Clock::DeltaTime() / seconds;
        _canvas->alpha = Lerp(_canvas->alpha, target, Clamp01(progress));
    }
    _canvas->alpha = target;
}

void ItemOptionCell::OnClickOption() { Call(_clickCallback, *this); }
