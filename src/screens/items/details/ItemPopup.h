#pragma once

#include "ui/UIBase.h"

#include <string>
#include <vector>

class ExTMPUI;
class UIItemPopupNavigation;

// The details of one item: a column of parts, each an `ItemPopupCell`, which gives way to the list of where
// the item is found while the player asks for that.
class ItemPopup final : public UIBase {
public:
    // The option Tid, or else Uid; empty without both.
    static std::string IdIn(const UIOptions& options);

    void Show(const UIOptions& options) override { Show(IdIn(options), false); }
    // An item, a piece of equipment by its own id or that of its row, a monster or a hero.
    void Show(const std::string& id, bool hideNavigation);

    void OnClickNavigationButton();
    void OnClickInfoButton() { ShowNavigation(false); }

    FIELDS(ItemPopup, _navigationObject, _infoButtonObject, _infoObject, _uiItemNavigation)
    OPTIONAL_FIELDS(ItemPopup, _titleText, _haveAmountText, _baseObjs, _infinityPackObjs,
                    _infinityPackBaseText, _infinityPackEnhanceText)
    OPERATIONS(ItemPopup, OnClickNavigationButton, OnClickInfoButton)

private:
    void ShowNavigation(bool shown);
    void UpdateInfinityPack();
    void UpdateAmount();

    std::string _id;
    Ref<Object> _navigationObject;  // the button that asks where
    Ref<Object> _infoButtonObject;  // and the one that leads back
    Ref<Object> _infoObject;
    Ref<UIItemPopupNavigation> _uiItemNavigation;
    Ref<ExTMPUI> _titleText;  // of the window
    Ref<ExTMPUI> _haveAmountText;
    std::vector<Ref<Object>> _baseObjs;          // shown for all but infinity packs
    std::vector<Ref<Object>> _infinityPackObjs;  // only for these
    Ref<ExTMPUI> _infinityPackBaseText;
    Ref<ExTMPUI> _infinityPackEnhanceText;
};

// Shows an item in one of two layouts: one for what is counted, and one for equipment and infinity packs.
class UIItemPopup final : public UIBase {
public:
    void Show(const UIOptions& options) override { ShowUI(ItemPopup::IdIn(options), false); }
    void ShowUI(const std::string& id, bool hideNavigation);

    FIELDS(UIItemPopup, _countableItemPopup, _equipmentItemPopup)

private:
    Ref<ItemPopup> _countableItemPopup;
    Ref<ItemPopup> _equipmentItemPopup;
};
