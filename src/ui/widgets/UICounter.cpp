/*
 * Keeps a count between two limits and mirrors it in the text, the slider and the covers. Clicks,
 * holds and calls from outside end in SetCount, which limits the value, tells the owner and
 * redraws. Pressing a button makes one step and starts the Hold routine, which repeats until
 * release.
 */
#include "ui/widgets/UICounter.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Slider.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

void UICounter::OnStarted() {
    for (const bool isAdd : {false, true}) {
        Object& button = (isAdd ? _plusButton : _minusButton)->GetObject();
        auto* trigger = button.Get<EventTrigger>();
        if (!trigger) trigger = &button.Add<EventTrigger>();
        // The lambda copies isAdd, which is gone after this turn of the loop, and refers to the
        // button object itself.
        trigger->Add(PointerEventKind::Down).callback.Add(this, [this, &button, isAdd](PointerEvent&) {
            OnPointerDown(button, isAdd);
        });
        trigger->Add(PointerEventKind::Up).callback.Add(this, [this](PointerEvent&) { StopRoutine(); });
    }
}

void UICounter::Init(int min, int max, int value, Slider* slider, std::function<void(int)> onValueChanged,
                     bool showMax) {
    Enable(true);
    // Callback and limits must be in place before SetCount, which uses them all.
    _onValueChanged = std::move(onValueChanged);
    _isShowMax = showMax;
    if (slider) _slider = slider;
    _min = min;
    if (_slider) _slider->SetMin(static_cast<float>(min));
    SetMax(max);
    SetCount(value);
}

void UICounter::SetCount(int count) {
    // Works for a maximum below the minimum too, where std::clamp would be undefined: with 1 and
    // 0, a count of 5 becomes 0.
    _count = count < _min ? _min : std::min(count, _max);
    if (_slider) _slider->SetValue(static_cast<float>(_count));
    _countTMP->SetText(_isShowMax
                           ? ExtensionMethod::ToTableArgs("str_ui_collection_monster_cost", {_count, _max})
                           : ToText(_count));
    Call(_onValueChanged, _count);
    // Covers go back to marking just the ends, so UpdateUI has to come after a change of the
    // count.
    ShowCovers(false, false);
}

// Summed in 64 bits, so a large amount can't overflow before SetCount limits it.
void UICounter::Add(int amount) { SetCount(SaturatingCast<int>(std::int64_t{_count} + amount)); }

void UICounter::SetMax(int max) {
    _max = max;
    if (_slider) _slider->SetMax(static_cast<float>(max));
}

void UICounter::Cleaer() {
    _min = 0;
    if (_slider) _slider->SetMin(0);
    SetMax(0);
}

void UICounter::SetPlusDimd(bool shown) { SetShown(_plusDimmed, shown); }

void UICounter::UpdateUI(bool dimSubtract, bool dimAdd) {
    // At an end the switch keeps its value; the cover shows there anyway.
    if (_count != _min) _enableSubtract = !dimSubtract;
    if (_count != _max) _enableAdd = !dimAdd;
    ShowCovers(dimSubtract, dimAdd);
}

void UICounter::ShowCovers(bool dimSubtract, bool dimAdd) {
    for (const auto& cover : {_minusDimmed, _minDimmed}) SetShown(cover, dimSubtract || _count == _min);
    for (const auto& cover : {_plusDimmed, _maxDimmed}) SetShown(cover, dimAdd || _count == _max);
}

void UICounter::Step(bool isAdd, int size) {
    if (isAdd ? _enableAdd : _enableSubtract) Add(isAdd ? size : -size);
}

void UICounter::OnPointerDown(Object& button, bool isAdd) {
    if (!(isAdd ? _enableAdd : _enableSubtract)) return;
    Step(isAdd, 1);
    _hold.Restart(*this, Hold(&button, isAdd));
}

Routine UICounter::Hold(Ref<Object> button, bool isAdd) {
    constexpr int stepsOfOneSize = 4;
    co_await Seconds(0.5f);
    // Also ends when the button gets hidden during the hold.
    for (int step = 0; button && button->ActiveInHierarchy(); ++step) {
        co_await Seconds(_delayTime);
        // Four repeats of each size: steps 0 to 3 add 1, steps 4 to 7 add 2, so eight repeats add
        // 12.
        Step(isAdd, 1 + step / stepsOfOneSize);
    }
}

void UIShowcaseBossTicketCount::SetActiveCount(int count) { ShowFirst(_activeObjArr, count); }
