#pragma once

#include "core/consts/Item.h"
#include "engine/base/Colour.h"
#include "engine/base/Fields.h"
#include "ui/UIBase.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class EquipInfo;
class ExImage;
class ExTMPUI;
class SarnInfo;
class UIEquipmentEquipSideIcon;
class UIEquipmentList;
class UIPopupEquipmentInfo;
class UIToggleButtonBase;
struct ItemCellData;

// Chooses the piece for one slot of a hero, in one of its two presets. The piece that is chosen in the list
// and the one that the hero wears each have a panel, whose buttons wear, lock and reinforce it; the panels
// then tell this screen to draw itself anew.
//
// Options: EnumType (`ITEM_TYPE`: the slot), Name (the hero, one of the player's), Index (the preset), Action
// (when the screen closes).
class UIEquipmentEquip final : public UIBase {
public:
    using SortOption = Consts::INVENTORY_FILTER_SORT_OPTION;

    UIEquipmentEquip() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    ::UIEquipmentList* UIEquipmentList() const { return _uiEquipmentList; }
    std::string SelectedItemUid;  // the id of a piece, or of the row of a stack

    void OnClickShowCharacaterEquipUI();
    void OnClickBack();

    FIELDS(UIEquipmentEquip, _uiEquipmentList, _uiSelectedEquipmentInfo, _uiEquipedEquipmentInfo,
           _onlyEquipedButton, _taps)
    OPTIONAL_FIELDS(UIEquipmentEquip, _sideButtonList)
    OPERATIONS(UIEquipmentEquip, OnClickShowCharacaterEquipUI)
    OPTIONAL_OPERATIONS(UIEquipmentEquip, OnClickBack)

private:
    void ShowSlot(Consts::ITEM_TYPE slot);
    // Lists what heroes wear, or else what is free.
    void ListOnlyWorn(bool isOn);
    void OnclickToggleButtonCallback(bool isOn);
    // Gathers the pieces and draws everything anew, after any of them has changed.
    void Reload(std::shared_ptr<EquipInfo> chosen = nullptr);
    // Draws the list and both panels. The given piece is chosen, or none when a filter hides it; without one
    // it is the piece that was, or else the first.
    void UpdateUI(SortOption option, const std::shared_ptr<EquipInfo>& chosen);
    void Choose(int index);
    void ShowChosen(const ItemCellData* entry);
    void ShowWorn();
    std::shared_ptr<EquipInfo> Worn() const;
    // Whether the hero wears a piece that can be shown beside the chosen one.
    bool IsShowAbleEquipedInfoUI() const;

    Ref<::UIEquipmentList> _uiEquipmentList;
    Ref<UIPopupEquipmentInfo> _uiSelectedEquipmentInfo;
    Ref<UIPopupEquipmentInfo> _uiEquipedEquipmentInfo;
    Ref<UIToggleButtonBase> _onlyEquipedButton;
    std::vector<Ref<UIEquipmentEquipSideIcon>> _sideButtonList;
    Ref<Object> _taps;

    Consts::ITEM_TYPE _equipType{};
    std::string _selectedSarnTid;
    int _equipPresetIndex = 0;
    bool _isOnlyEquipList = false;
    std::optional<bool> _wantsOnlyWorn;  // as the player has set the switch
    bool _isWornChosen = false;
    std::function<void()> _onCloseCallback;
};

// The button of one slot beside the list.
class UIEquipmentEquipSideIcon final : public Component {
public:
    std::function<void(Consts::ITEM_TYPE)> OnClickCallback;

    void UpdateSelectImage(Consts::ITEM_TYPE shownSlot);
    void OnClick();
    void OnCreated() override;

    FIELDS(UIEquipmentEquipSideIcon, _item_Type, _selectIcon, _indexText, _onTextColor, _offTextColor,
           _nameText)
    OPERATIONS(UIEquipmentEquipSideIcon, OnClick)

private:
    Consts::ITEM_TYPE _item_Type{};
    Ref<ExImage> _selectIcon;
    Ref<ExTMPUI> _indexText;
    Colour _onTextColor;
    Colour _offTextColor;
    Ref<ExTMPUI> _nameText;
};
