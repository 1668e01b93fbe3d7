#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "net/RequestRecords.h"
#include "screens/equipment/RebalanceRun.h"
#include "screens/equipment/TuningWish.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class ExTMPUI;
class ItemCell;
class OptionInfo;
class SarnInfo;
class Slider;
class UICharacterRebalanceTargetOptionPopup;
class UICounter;
class UIEquipRebalancePopup;
struct Character_SubOption_TableData;
struct Item_TableData;

// Rolls one tuning option of a hero anew, until it is what the player wishes for or his attempts are used up.
// For a dearer stone the roll keeps the kind of the option, or its kind and at least its value.
class UICharacterRebalanceMainPopup final : public Component {
public:
    void OnCreated() override;
    void OnDisabled() override;
    void Show(std::shared_ptr<SarnInfo> hero, int slotIndex);
    void Close() { SetActive(false); }
    void SetRebalanceSuccessCallback(std::function<void()> onEnded) {
        _rebalanceSuccessCallback = std::move(onEnded);
    }

    // The player comes back to it. What was chosen stays.
    void UpdateUI();
    // The player sets how good the wished option has to be, from 0 to 1.
    void UpdateOptionSliderValue(float roll);

    // A second press goes back to rolling everything.
    void OnClickCostTypeButton(EquipRebalanceOptionMode mode);
    void OnClickShowTargetOptionButton();
    void OnClickSubmitButton();
    void OnClickClose() { Close(); }

    FIELDS(UICharacterRebalanceMainPopup, _currentOptionText, _currentOptionValueText, _targetOptionText,
           _targetOptionSlider, _targetOptionValueText, _tagetOptionLockIcon, _matItemCell, _matCounter,
           _optionFixIconArr, _submitDimmedObj)
    OPTIONAL_FIELDS(UICharacterRebalanceMainPopup, _rebalanceProgressPopup, _targetOptionPopup)
    OPERATIONS(UICharacterRebalanceMainPopup, UpdateOptionSliderValue, OnClickCostTypeButton,
               OnClickShowTargetOptionButton, OnClickSubmitButton, OnClickClose)

private:
    const OptionInfo* CurrentOption() const;
    const Character_SubOption_TableData* Target() const;
    // What one roll costs; none when the tables name nothing.
    const Item_TableData* CostItem() const;
    void ShowChoice(int attempts = 1);
    void ShowWish();
    void UpdateCurrentOption();
    void UpdateCounterUI(int attempts);
    void UpdateCostInfo();
    void UpdateOptionFixUI();
    void StartRebalance();
    // Says whether the wish has come true.
    bool ShowRoll(const RolledOption& option, int rolls);
    void EndRebalance(int rolls);

    Ref<ExTMPUI> _currentOptionText;
    Ref<ExTMPUI> _currentOptionValueText;
    Ref<ExTMPUI> _targetOptionText;
    Ref<Slider> _targetOptionSlider;
    Ref<ExTMPUI> _targetOptionValueText;
    Ref<Object> _tagetOptionLockIcon;
    Ref<ItemCell> _matItemCell;
    Ref<UICounter> _matCounter;
    std::vector<Ref<Object>> _optionFixIconArr;  // for keeping the kind, and the kind with its value
    Ref<Object> _submitDimmedObj;
    // These cover the whole screen, so its layout has them.
    Ref<UIEquipRebalancePopup> _rebalanceProgressPopup;
    Ref<UICharacterRebalanceTargetOptionPopup> _targetOptionPopup;

    EquipRebalanceOptionMode _optionMode{};
    std::shared_ptr<SarnInfo> _charInfo;
    int _slotIndex = 0;
    TuningWish _wish;
    int _repetitionCount = 0;
    RebalanceRun _run;
    RestRequest _lastRoll;
    std::function<void()> _rebalanceSuccessCallback;
};
