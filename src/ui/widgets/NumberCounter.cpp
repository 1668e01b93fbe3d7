/*
 * Rolls a shown number to its target in timed steps. UpdateCount restarts the one routine, which
 * sets out from the number that shows at that moment. Init, an inactive object and disabling skip
 * the roll and show the end value.
 */
#include "ui/widgets/NumberCounter.h"

#include "engine/base/Format.h"
#include "ui/widgets/ExTMPUI.h"

void NumberCounter::Init(int curValue, int maxValue) {
    // A roll still under way would write over the new value.
    _counterRoutine.Stop();
    _maxValue = maxValue;
    UpdateNumberText(_target = curValue);
}

void NumberCounter::UpdateNumberText(int value) {
    if (!_numberText) _numberText = Get<ExTMPUI>();
    _shown = value;
    _numberText->SetText(ToText(value, "N0") + (_maxValue > 0 ? "/" + ToText(_maxValue) : ""));
}

void NumberCounter::UpdateCount(int value) {
    _target = value;
    if (ActiveInHierarchy())
        _counterRoutine.Restart(*this, Roll());
    else
        UpdateNumberText(value);
}

Routine NumberCounter::Roll() {
    // In 64 bits, as the difference times the step can exceed an int.
    const std::int64_t start = _shown;
    // The defaults give 0.1 / 0.01 = 10 steps, so 0 to 50 shows 5, 10 and so on. The last step
    // lands exactly on the target, which ends the loop.
    const int steps = std::max(SaturatingCast<int>(std::round(_totalTime / _delayTime)), 1);
    for (int step = 1; _shown != _target; ++step) {
        co_await RealSeconds(_delayTime);
        UpdateNumberText(static_cast<int>(start + (_target - start) * step / steps));
    }
}

// What is shown again has to be the true amount.
void NumberCounter::OnDisabled() {
    if (_shown != _target && _numberText) UpdateNumberText(_target);
}
