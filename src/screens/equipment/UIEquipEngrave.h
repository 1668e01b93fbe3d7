#pragma once

#include "net/RestRequest.h"
#include "screens/equipment/UIEquipBase.h"

#include <functional>
#include <string>

class ExImage;
class ExTMPUI;
class ItemCell;
class UICharacterList;
class UIEquipEngraveInfoPopup;
class UIEquipRebalance;

// The hero that a piece is engraved for, or a plus where one can be chosen.
class UIEquipEngraveCharacterCell final : public Component {
public:
    void UpdateCharacter(const std::string& heroTid);
    void SetCellClickCallback(std::function<void()> callback) { _clickCallback = std::move(callback); }
    void OnClickCell();

    FIELDS(UIEquipEngraveCharacterCell, _characterNameText, _characterImage, _plusImage)
    OPERATIONS(UIEquipEngraveCharacterCell, OnClickCell)

private:
    Ref<ExTMPUI> _characterNameText;
    Ref<ExImage> _characterImage;
    Ref<Object> _plusImage;
    std::function<void()> _clickCallback;
};

// Engraves a piece for one hero, which gives it an option that works for him alone, and takes the engraving
// off again. The option can be tuned here.
class UIEquipEngrave final : public UIEquipBase {
public:
    bool Shows(EquipMenuType type) const override {
        return type == EquipMenuType::Engrave || type == EquipMenuType::Rebalance;
    }
    void OnCreated() override;
    void ChangeTab(EquipMenuType type) override;
    void UpdateUI() override;

    void OnClickEngraveSubmitButton();
    void OnClickEngraveTargetSubmitButton();
    void OnClickCloseEngraveTargetButton() { _charListPopup->SetActive(false); }
    void OnClickShowInfoPopup();

    FIELDS(UIEquipEngrave, _charListPopup, _characterList, _materialLayer, _materialEngravedLayer, _needItem,
           _needCurrencyText, _needCurrencyIcon, _needCurrencyValueText, _buttonText, _buttonDimmedImage,
           _engraveCharacterCell, _engraveInfoPopup, _rebalance)
    OPERATIONS(UIEquipEngrave, OnClickEngraveSubmitButton, OnClickEngraveTargetSubmitButton,
               OnClickCloseEngraveTargetButton, OnClickShowInfoPopup)

private:
    struct Cost {
        std::string Item;
        int Amount = 0;
        int Gold = 0;
        int Cash = 0;  // to take an engraving off
    };
    static Cost EngraveCost();

    bool IsEngrave() const;
    void ShowPicker();
    void ShowHeroes();
    void OnclickCharacterBtn(const std::string& heroTid);
    // What keeps the player from going on, as a text id; none: he can.
    const char* Obstacle() const;
    void Engrave();
    void Cancel();

    Ref<Object> _charListPopup;
    Ref<UICharacterList> _characterList;
    Ref<Object> _materialLayer;          // of a piece that isn't engraved
    Ref<Object> _materialEngravedLayer;  // and of one that is
    Ref<ItemCell> _needItem;
    Ref<ExTMPUI> _needCurrencyText;
    Ref<ExImage> _needCurrencyIcon;
    Ref<ExTMPUI> _needCurrencyValueText;
    Ref<ExTMPUI> _buttonText;
    Ref<Object> _buttonDimmedImage;
    Ref<UIEquipEngraveCharacterCell> _engraveCharacterCell;
    Ref<UIEquipEngraveInfoPopup> _engraveInfoPopup;
    Ref<UIEquipRebalance> _rebalance;

    std::string _pickedCharTid;  // marked in the list
    std::string _selectCharTid;  // confirmed, and shown
    RestRequest _request;
};
