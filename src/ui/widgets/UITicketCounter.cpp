#include "ui/widgets/UITicketCounter.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tables/TableManager.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"

void UITicketCounter::Show(int value) {
    if (_ticketType.empty()) return;
    SetActive(true);
    const TableManager* tables = TableManager::Instance();
    const auto* item = tables ? tables->Item_Table()[_ticketType] : nullptr;
    if (_icon && item) ExtensionMethod::SetSprite(*_icon, item->icon_id);
    UpdateTicket(value);
}

void UITicketCounter::UpdateTicket(int value) { _numberText->SetText(Format("{0:N0}", value)); }
