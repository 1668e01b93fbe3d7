#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "net/RequestRecords.h"
#include "screens/equipment/RebalanceRun.h"
#include "screens/equipment/TuningWish.h"

#include <string>

class EquipInfo;
class ExTMPUI;
class ItemCell;
class ItemOptionCell;
class Slider;
class UICharacterRebalanceTargetOptionPopup;
class UICounter;
class UIEquip;
class UIEquipRebalancePopup;

// Tunes the option of an engraved piece: the player names an option and the least value that he wants, and
// how often it may be rolled. The piece stays on its hero meanwhile.
class UIEquipRebalance final : public Component {
public:
    void OnCreated() override;
    void OnDisabled() override;
    // The option alone, as the page opens.
    void StateReset();
    // After each change of the piece. What was chosen stays.
    void UpdateUI();

    // Unfolds what there is to choose, with the option's own kind as the wish.
    void ClickOption();
    void CloseOption() { _rebalanceOptionPopup->SetActive(false); }
    // What a roll keeps costs a better item; a second press lets go of it again.
    void OnClickOptionFixButton() { ChangeMode(EquipRebalanceOptionMode::fix); }
    void OnClickOptionFixupButton() { ChangeMode(EquipRebalanceOptionMode::fixup); }
    void OnClickShowSubOptionPopup();
    void OnClickRebalanceBtn();

    FIELDS(UIEquipRebalance, _optionCell, _rebalanceOptionPopup, _targetOptionText, _targetValueText,
           targetValueSlider, _optionLockIcon, _optionFixIcon, _optionFixUpIcon, _counter, _costItemCell,
           _submitDimmedButton, _subOptionFilterPopup, _rebalancePopup)
    OPERATIONS(UIEquipRebalance, CloseOption, OnClickOptionFixButton, OnClickOptionFixupButton,
               OnClickShowSubOptionPopup, OnClickRebalanceBtn)

private:
    ::UIEquip& Screen() const;
    const EquipInfo& Piece() const;
    const OptionInfo* Option() const;
    void ChangeMode(EquipRebalanceOptionMode mode);
    void ShowChoice(int rolls = 1);
    void ShowWish();
    std::string CostItem() const;
    void UpdateCostInfo(int rolls);
    // Shows the roll; true when it is what the player wants.
    bool RebalanceSuccess(const RolledOption& rolled, int rolls);
    void EndRebalance(int rolls);

    Ref<ItemOptionCell> _optionCell;
    Ref<Object> _rebalanceOptionPopup;
    Ref<ExTMPUI> _targetOptionText;
    Ref<ExTMPUI> _targetValueText;
    Ref<Slider> targetValueSlider;  // how good a roll has to be, from 0 to 1
    Ref<Object> _optionLockIcon;
    Ref<Object> _optionFixIcon;
    Ref<Object> _optionFixUpIcon;
    Ref<UICounter> _counter;
    Ref<ItemCell> _costItemCell;
    Ref<Object> _submitDimmedButton;
    Ref<UICharacterRebalanceTargetOptionPopup> _subOptionFilterPopup;
    Ref<UIEquipRebalancePopup> _rebalancePopup;

    EquipRebalanceOptionMode _optionMode = EquipRebalanceOptionMode::all;
    TuningWish _wish;
    RebalanceRun _run;
};
