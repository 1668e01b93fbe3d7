#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Button;
class ExTMPUI;
class Image;
class NumberCounter;

// Shows how much of a currency or ticket the player has. Its plus leads to where more is sold, and a touch on
// some of them tells more.
class UITicketCounter final : public Component {
public:
    const std::string& TicketType() const { return _ticketType; }
    void SetTicketType(std::string itemTid) { _ticketType = std::move(itemTid); }
    bool IsUsePlusButton = true;

    void Show(int value);
    // Rolls to another amount.
    void UpdateTicket(int value);
    void UpdateUI();
    void SetPlusButton(const std::string& ticketType);

    void GoStore();
    void GoPurchasePopup();
    void OnClickPlus();
    void OnClickTicketIcon();
    void OnClickTicket();

    FIELDS(UITicketCounter, _ticketType, _numberCounter, _maxValueText, _icon, _plus, IsUsePlusButton)
    OPERATIONS(UITicketCounter, OnClickPlus, OnClickTicketIcon, OnClickTicket)

private:
    std::string MaxValueText() const;

    std::string _ticketType;  // an item id such as "i_gold"
    Ref<NumberCounter> _numberCounter;
    Ref<ExTMPUI> _maxValueText;
    Ref<Image> _icon;
    Ref<Button> _plus;
};
