#pragma once

#include "screens/character/UICharacterBase.h"

#include <functional>
#include <vector>

class ExTMPUI;
class OptionInfo;
class Slider;
class UICharacterRebalanceMainPopup;
class UIEquipEngraveInfoPopup;

// One tuning option of a hero, or what opens it.
class UICharacterRebalanceSlot final : public Component {
public:
    void UpadateUI(const OptionInfo& option);
    void SetCallback(std::function<void(int slotIndex)> onClick) { _onClickCallback = std::move(onClick); }
    void OnClickButton();

    FIELDS(UICharacterRebalanceSlot, _slotIndex, _optionTypeText, _optionValueText, _optionVaSlider,
           _lockText, _unLockLayer, _lockLayer)
    OPERATIONS(UICharacterRebalanceSlot, OnClickButton)

private:
    int _slotIndex = 0;
    Ref<ExTMPUI> _optionTypeText;
    Ref<ExTMPUI> _optionValueText;
    Ref<Slider> _optionVaSlider;
    Ref<ExTMPUI> _lockText;
    Ref<Object> _unLockLayer;
    Ref<Object> _lockLayer;
    bool _isLock = false;
    std::function<void(int)> _onClickCallback;
};

// The page of a hero's tuning: random options that breakthroughs open, and that the player can roll anew.
class UICharacterRebalance final : public UICharacterBase {
public:
    void OnCreated() override;
    void Show(const std::string& tid) override;
    void Close() override;

    void UpdateSlotUI();
    void ShowMainPopup(int slotIndex);
    // Which options there are.
    void OnClickShowOptionDescPopup();
    void PopupOff();

    FIELDS(UICharacterRebalance, _rebalanceMainPopup, _rebalanceSlotArr)
    OPTIONAL_FIELDS(UICharacterRebalance, _infoPop)
    OPERATIONS(UICharacterRebalance, OnClickShowOptionDescPopup)

private:
    void StartOver() override { PopupOff(); }

    Ref<UICharacterRebalanceMainPopup> _rebalanceMainPopup;
    std::vector<Ref<UICharacterRebalanceSlot>> _rebalanceSlotArr;
    Ref<UIEquipEngraveInfoPopup> _infoPop;  // covers the whole screen, so its layout has it
};
