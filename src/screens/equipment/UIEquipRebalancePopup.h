#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <string>
#include <vector>

class ExImage;
class ExTMPUI;
class Slider;
class UILayoutGroup;

// What a run of re-rolls has come to.
struct RebalanceProgress {
    std::string Option;  // its name
    std::string Value;
    float Roll = 0;  // how good it is, from 0 to 1
    std::string Target;
    std::string TargetValue;
    int Rolls = 0;
    int CostPerRoll = 1;
    std::string CostIcon;
};

// Stands before everything while options are rolled again and again, with a button to stop it.
class UIEquipRebalancePopup final : public Component {
public:
    void Show(const RebalanceProgress& progress, std::function<void()> onStop);
    void Close() { SetActive(false); }
    void OnClickStopRebalance();

    FIELDS(UIEquipRebalancePopup, _statText, _statValueText, _slider, _targetStatText, _targetStatValueText,
           _useCurrenyText, _currencyIcon, _rebalanceCount)
    OPTIONAL_FIELDS(UIEquipRebalancePopup, _layoutGroups)
    OPERATIONS(UIEquipRebalancePopup, OnClickStopRebalance)

private:
    Ref<ExTMPUI> _statText;
    Ref<ExTMPUI> _statValueText;
    Ref<Slider> _slider;
    Ref<ExTMPUI> _targetStatText;
    Ref<ExTMPUI> _targetStatValueText;
    Ref<ExTMPUI> _useCurrenyText;
    Ref<ExImage> _currencyIcon;
    Ref<ExTMPUI> _rebalanceCount;
    std::vector<Ref<UILayoutGroup>> _layoutGroups;
    std::function<void()> _callback;
};
