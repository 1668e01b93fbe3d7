/*
 * Looks up the stage once in Init and redraws its price from the player's current amount on each
 * UpdateUI. A stage id that isn't in the table leaves the price as it was.
 */
#include "screens/stage/info/UICombatButton.h"

#include "engine/object/Object.h"
#include "engine/ui/Image.h"
#include "screens/stage/info/StageRules.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UICombatButton::Init(const std::string& stageTid) {
    _stage = Tables().Stage_Table().TryGetData(stageTid);
    UpdateUI();
}

void UICombatButton::UpdateUI() {
    if (!_stage) return;
    const auto* ticket = Tables().Item_Table().TryGetData(_stage->need_cost_type);
    _ticketObject->SetActive(ticket && !StageRules::HasOpenRaid(*_stage));
    // Also guards the lines below: without a ticket the object was just hidden, so `ticket` isn't
    // null from here on.
    if (!_ticketObject->ActiveSelf()) return;

    // Holding exactly the price is enough: 10 of 10 stays white, 9 turns red.
    const bool isShort = Player().GetAmount(ticket->tid) < _stage->need_cost_value;
    ExtensionMethod::SetSprite(*_ticketImage, ticket->icon_id);
    _needCostTMP->SetText(ToText(-_stage->need_cost_value));
    ExtensionMethod::SetColor(*_needCostTMP, isShort ? "#FF6B6B" : "#FFFFFF");
}
