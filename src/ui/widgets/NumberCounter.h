#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ExTMPUI;

// A number that rolls to its new value, in real time.
class NumberCounter final : public Component {
public:
    // At once. A most of 1 or more stands behind it: "30/50".
    void Init(int curValue, int maxValue);
    void UpdateCount(int value);
    void UpdateNumberText(int value);

    void OnDisabled() override;

    FIELDS(NumberCounter, _totalTime, _delayTime)
    OPTIONAL_FIELDS(NumberCounter, _numberText)

private:
    Routine Roll();

    Ref<ExTMPUI> _numberText;  // none: the one beside it
    float _totalTime = 0.1f;
    float _delayTime = 0.01f;
    int _maxValue = 0;
    int _shown = 0;
    int _target = 0;
    RoutineSlot _counterRoutine;
};
