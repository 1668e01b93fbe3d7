#pragma once

#include "core/consts/Item.h"
#include "engine/base/Colour.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class EquipInfo;
class ExTMPUI;
class Image;
class ItemCell;
class ItemStatText;
class UIEquipStatText;
class UIItemPopupNavigation;

// The panel that says all about one piece of equipment or one infinity pack, with buttons to wear, lock and
// reinforce it and to see where it is found. It stands on the screens on which pieces are chosen:
//
//     _info->SelectCharacterTid = heroTid;
//     _info->UpdateEquipmentUI(uid, preset);
//
// A piece out of a stack has no id of its own. It goes by the id of its row, or is handed over as a record.
class UIPopupEquipmentInfo final : public Component {
public:
    using Piece = std::shared_ptr<EquipInfo>;

    std::string ItemUid;             // what it shows
    std::string SelectCharacterTid;  // the hero that it is about; empty: none

    // After its lock was changed. The piece may have got its id just now.
    std::function<void(const std::string& uid)> LockCallback;
    // After the hero has put the piece on or taken it off, or has failed to. Where nobody listens, nothing
    // can be put on.
    std::function<void(const Piece& piece)> OnClickEquipCallback;
    std::function<void()> EquipDataUpdateCallback;  // for the reinforcement screen, after each change

    // Hides the panel when there is no such piece.
    void UpdateEquipmentUI(const std::string& uid, int preset, const Piece& noUuidEquip = nullptr);
    // Whether its hero wears it, and whether any hero does.
    bool IsEquipItem() const;
    bool IsWorn() const;
    // The piece, as the hero who wears it has it now; none when it is free.
    Piece WornPiece() const;
    // Shows the button that brings up the piece that the hero wears, where the layout has one.
    void ShowExpansionButton(bool shown);
    void Close() { SetActive(false); }

    void OnClickEquip();
    void OnClickReinforce();
    void OnClickLock();
    // The details, or where the piece is found.
    void OnClickNavButton(bool isEquipLayer);

    FIELDS(UIPopupEquipmentInfo, _equipLayer, _naviLayer, _itemCell, _itemNameTMP, _itemReinforceTMP,
           _lockImage, _lockIconLayer, _stackAmountText, _basicStat, _subStat, _noSubStatLayer,
           _equipSetCountText, _equipSetCountTextOnColor, _equipSetCountTextOffColor, _equipSetEffect,
           _beloongingLayer, _beloongingCharIcon, _beloongingEffectText, _navigation, _infinityPackBaseText,
           _infinityPackEnhanceText)
    OPTIONAL_FIELDS(UIPopupEquipmentInfo, _equipText, _expansionButtonObj, _equipmentObjs, _infinityPackObjs,
                    _layerButtons)
    OPERATIONS(UIPopupEquipmentInfo, OnClickLock, OnClickNavButton)
    OPTIONAL_OPERATIONS(UIPopupEquipmentInfo, OnClickEquip, OnClickReinforce)

private:
    void ShowHead();
    void ShowSet();
    void ShowEngraving();
    void ShowPack();
    void ShowEquipText();
    void AwaitReply(const RestRequest& request);

    Ref<Object> _equipLayer;
    Ref<Object> _naviLayer;
    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _itemNameTMP;
    Ref<ExTMPUI> _itemReinforceTMP;
    Ref<Object> _lockImage;      // shown while it is locked
    Ref<Object> _lockIconLayer;  // the button
    Ref<ExTMPUI> _stackAmountText;
    Ref<UIEquipStatText> _basicStat;
    std::vector<Ref<ItemStatText>> _subStat;
    Ref<Object> _noSubStatLayer;
    Ref<ExTMPUI> _equipSetCountText;
    Colour _equipSetCountTextOnColor = Colour::Parse("#BEB7EB").value();
    Colour _equipSetCountTextOffColor = Colour::Parse("#737478").value();
    Ref<ExTMPUI> _equipSetEffect;
    Ref<Object> _beloongingLayer;
    Ref<Image> _beloongingCharIcon;
    Ref<ExTMPUI> _beloongingEffectText;
    Ref<ExTMPUI> _equipText;
    Ref<UIItemPopupNavigation> _navigation;
    Ref<Object> _expansionButtonObj;
    std::vector<Ref<Object>> _equipmentObjs;
    std::vector<Ref<Object>> _infinityPackObjs;
    // To the details and to where the piece can be found, if anywhere. That of the open layer is hidden.
    std::vector<Ref<Object>> _layerButtons;
    Ref<ExTMPUI> _infinityPackBaseText;
    Ref<ExTMPUI> _infinityPackEnhanceText;

    Piece _piece;
    bool _isGiven = false;  // the record was handed over
    int _equipPresetIndex = 0;
    RestRequest _request;
};
