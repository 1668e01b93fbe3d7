/*
 * Asks the player to confirm a battle's extra cost: the gold for a helper, or the ticket for a
 * stage. Each Show keeps the function handed over in the options as _onClickOk and fills in the
 * texts; the confirm button then does nothing but run that function.
 */
#include "screens/stage/popups/EntryPopups.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/stage/info/StageRules.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIPopupUseHelper::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _onClickOk = options.Get(UIOption::Action).Get<std::function<void()>>();
    const int price = Define("qn_helper_default").opt_01_int;
    _needTMP->SetText(ToText(price));
    // The price turns red only when it exceeds the gold at hand: with 100 gold, 100 stays white
    // and 101 is red. The color blocks nothing, since OnClickOk runs the callback either way.
    ExtensionMethod::SetColor(*_needTMP, Player().GetAmount("i_gold") < price ? "#FF0000" : "#FFFFFF");
}

void UIPopupUseHelper::OnClickOk() { Call(_onClickOk); }

void UIPopupEnterCombat::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _onClickOk = options.Get(UIOption::Callback).Get<std::function<void()>>();
    if (const auto* stage = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>()))
        UpdateUI(*stage);
}

void UIPopupEnterCombat::UpdateUI(const Stage_TableData& stage) {
    using namespace ExtensionMethod;
    const auto* ticket = Tables().Item_Table().TryGetData(stage.need_cost_type);
    ToTableText(*_difficultyTMP, ToStringTid(stage.level_difficulty));
    _bossNotiTMP->SetActive(StageRules::FamilyOf(stage) == StageFamily::Ranked);
    // ticket is null when the stage's cost names no known item. Hiding the block then also ends
    // the method below, before ticket is dereferenced.
    _ticketObj->SetActive(ticket && !StageRules::HasOpenRaid(stage));
    if (!_ticketObj->ActiveSelf()) return;
    ToTableArgs(*_descTMP, {StageRules::CostName(stage), stage.need_cost_value});
    ToTableArgs(*_ticketAmountTMP, {Player().GetAmount(ticket->tid)});
    SetSprite(*_ticketImage, ticket->icon_id);
}

void UIPopupEnterCombat::OnClickEnter() { Call(_onClickOk); }
