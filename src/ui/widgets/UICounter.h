#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <vector>

class Button;
class ExTMPUI;
class Slider;

// Chooses how many to buy, use or make. A tap on plus or minus is one step; holding it repeats, with steps
// that grow.
class UICounter : public Component {
public:
    // The callback hears every setting of the count, this first one too. The slider only mirrors it. With
    // `showMax` the text also says the most that there can be.
    void Init(int min, int max, int value, Slider* slider = nullptr,
              std::function<void(int)> onValueChanged = {}, bool showMax = false);
    int Count() const { return _count; }
    void SetCount(int count);
    void SetValue(int count) { SetCount(count); }
    // These two leave the count as it is.
    void SetMax(int max);
    void Cleaer();

    void Enable(bool enabled) { _enableAdd = _enableSubtract = enabled; }
    void EnableAdd(bool enabled) { _enableAdd = enabled; }
    void EnableSubtract(bool enabled) { _enableSubtract = enabled; }
    void SetPlusDimd(bool shown);
    // Covers and switches off a direction although the count is not at that end.
    void UpdateUI(bool dimSubtract, bool dimAdd);

    void OnClickMin() { SetCount(_min); }
    void OnClickMax() { SetCount(_max); }
    void OnClickValueChange(bool isAdd) { Step(isAdd, 1); }
    void OnPointerDown(Object& button, bool isAdd);
    void StopRoutine() { _hold.Stop(); }

    void OnStarted() override;

    FIELDS(UICounter, _countTMP, _minusButton, _plusButton, _delayTime)
    OPTIONAL_FIELDS(UICounter, _slider, _minusDimmed, _plusDimmed, _minDimmed, _maxDimmed)
    OPTIONAL_OPERATIONS(UICounter, OnClickMin, OnClickMax)

protected:
    void Add(int amount);

private:
    void Step(bool isAdd, int size);
    Routine Hold(Ref<Object> button, bool isAdd);
    void ShowCovers(bool dimSubtract, bool dimAdd);

    Ref<ExTMPUI> _countTMP;
    Ref<Slider> _slider;
    Ref<Button> _minusButton;
    Ref<Button> _plusButton;
    Ref<Object> _minusDimmed;
    Ref<Object> _plusDimmed;
    Ref<Object> _minDimmed;
    Ref<Object> _maxDimmed;
    float _delayTime = 0.05f;  // between two steps while a button is held

    std::function<void(int)> _onValueChanged;
    int _min = 0;
    int _max = 0;
    int _count = 0;
    bool _enableAdd = true;
    bool _enableSubtract = true;
    bool _isShowMax = false;
    RoutineSlot _hold;
};

// A counter with more buttons, each of which adds an amount of its own.
class UIEquipRebalanceCounter final : public UICounter {
public:
    void OnClickCustomCounter(int amount) { Add(amount); }

    OPTIONAL_OPERATIONS(UIEquipRebalanceCounter, OnClickCustomCounter)
};

// A row of tickets of which the first few are lit.
class UIShowcaseBossTicketCount final : public Component {
public:
    void SetActiveCount(int count);

    FIELDS(UIShowcaseBossTicketCount, _activeObjArr)

private:
    std::vector<Ref<Object>> _activeObjArr;
};
