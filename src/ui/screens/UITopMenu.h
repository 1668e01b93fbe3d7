#pragma once

#include "ui/UIBase.h"

class UITicketCounter;

// The bar over every `Full` screen: back, home, the menu, help, and counters of the currencies and tickets
// that the screen names. `UIBase::ShowTopMenu` opens it.
//
// Options: List (`std::vector<std::string>` of item ids), EnumType (HELP_LOCATION_TYPE), Transform (where it
// goes; none: the top canvas), Bool (to the pop-up canvas, or to the common one).
class UITopMenu final : public UIBase {
public:
    UITopMenu();

    void Show(const UIOptions& options) override;
    void OnEnabled() override;

    void UpdateTickets(const std::vector<std::string>& ticketTypes);
    // The player has another amount of something now.
    void UpdateCount(const std::string& key, int amount);
    void SetParent(Object& parent, int layer);
    void SetIsGoBack(bool works) { _isGoback = works; }

    void OnClickBack();
    void OnClickHome();
    void OnClickMenu();
    void OnClickHelperMenu();

    FIELDS(UITopMenu, _ticketItem, _ticketItemsParent, _helperButton, _hbmenu)
    OPERATIONS(UITopMenu, OnClickBack, OnClickHome, OnClickMenu, OnClickHelperMenu)

private:
    Ref<UITicketCounter> _ticketItem;  // the one that the others are copied from
    Ref<Object> _ticketItemsParent;
    Ref<Object> _helperButton;
    Ref<Object> _hbmenu;
    std::vector<Ref<UITicketCounter>> _uiTicketList;
    Consts::HELP_LOCATION_TYPE _currentHelpLocationType = Consts::HELP_LOCATION_TYPE::none;
    bool _isGoback = true;
};
