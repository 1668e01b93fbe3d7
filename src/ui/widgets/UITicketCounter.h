#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>

class Image;
class Text;

// Shows how much of a currency or ticket the player has.
class UITicketCounter final : public Component {
public:
    const std::string& TicketType() const { return _ticketType; }
    void SetTicketType(std::string itemTid) { _ticketType = std::move(itemTid); }

    void Show(int value);
    void UpdateTicket(int value);

    FIELDS(UITicketCounter, _ticketType, _numberText)
    OPTIONAL_FIELDS(UITicketCounter, _icon)

private:
    std::string _ticketType;  // an item id such as "i_gold"
    Ref<Text> _numberText;
    Ref<Image> _icon;
};
