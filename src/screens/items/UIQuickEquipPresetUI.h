#pragma once

#include "core/consts/Item.h"
#include "ui/UIPopup.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class ExTMPUI;
class ItemCell;
class SarnInfo;
class UITeamSlot;
class UIToggleButtonBase;

// One slot of a hero, with the piece in it.
class UIQuickEquipPresetCharacterCellEquipCell final : public Component {
public:
    void AwakeInit(std::function<void(Consts::ITEM_TYPE)> clickCallback);
    void UpdateCell(const SarnInfo& hero);
    void OnClickButton();

    FIELDS(UIQuickEquipPresetCharacterCellEquipCell, _itemType, _itemCell, _emptyImage)
    OPERATIONS(UIQuickEquipPresetCharacterCellEquipCell, OnClickButton)

private:
    Consts::ITEM_TYPE _itemType{};
    Ref<ItemCell> _itemCell;
    Ref<Object> _emptyImage;
    std::function<void(Consts::ITEM_TYPE)> _onClickCallback;
};

// One hero with what it wears, and a button for each of its presets.
class UIQuickEquipPresetCharacterCell final : public Component {
public:
    std::function<void()> OnDataUpdateCallback;  // after another screen has changed what it wears

    // Without a hero the row is hidden.
    void UpdateCell(std::shared_ptr<SarnInfo> hero);
    void OnClickEquipButton();

    void OnCreated() override;

    FIELDS(UIQuickEquipPresetCharacterCell, _charCell, _nameTMP, _presetButtonList, _equipCell)
    OPERATIONS(UIQuickEquipPresetCharacterCell, OnClickEquipButton)

private:
    void OnClickEquipCell(Consts::ITEM_TYPE slot);
    void OnClickPresetButton(int index);

    Ref<UITeamSlot> _charCell;
    Ref<ExTMPUI> _nameTMP;
    std::vector<Ref<UIToggleButtonBase>> _presetButtonList;
    std::vector<Ref<UIQuickEquipPresetCharacterCellEquipCell>> _equipCell;
    std::shared_ptr<SarnInfo> _chracterInfo;
};

// Switches the heroes of a team between their two presets of equipment.
//
// Options: List (`std::vector<std::string>` with the heroes).
class UIQuickEquipPresetUI final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void UpdateUI();

    FIELDS(UIQuickEquipPresetUI, _characterCell, _emptyText)

private:
    std::vector<Ref<UIQuickEquipPresetCharacterCell>> _characterCell;
    Ref<Object> _emptyText;
    std::vector<std::string> _charList;
};
