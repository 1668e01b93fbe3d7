/*
 * Founds a clan under the typed name, at a price read from a table. SetHoldGood shows the price
 * and stores what the player owns in _holdValue, which the click compares with the price, so Show
 * or Refresh has to run first. The request goes out only when each check has passed.
 */
#include "screens/social/clan/UICreateClan.h"

#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "tables/items/Item_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/CheckBadInputText.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// The row's opt_01_str names the currency and its opt_01_int is the amount.
const Define_TableData& FoundingCost() { return Define("qn_clan_create_cost"); }

}  // namespace

void UICreateClan::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _clanNameTMP->SetText("");
    SetHoldGood();
}

void UICreateClan::Close(bool needCached) {
    UIPopup::Close(needCached);
    _clanNameTMP->SetText("");
}

void UICreateClan::SetHoldGood() {
    // The pair holds copies, and binding it to a const reference keeps them alive until the
    // function ends.
    const auto& [currency, cost] = std::pair(FoundingCost().opt_01_str, FoundingCost().opt_01_int);
    _holdValue = Player().GetAmount(currency);
    _needValueTMP->SetText(ToText(cost, "N0"));
    _holdValueTMP->SetText(ToText(_holdValue, "N0"));
    // The warning colour appears only below the price: at a price of 500, owning 499 shows it and
    // owning 500 does not.
    ExtensionMethod::SetColor(*_needValueTMP, _holdValue < cost ? "#FF6B5E" : "#F0F3FC");
    if (const auto* item = Tables().Item_Table().TryGetData(currency))
        for (Image* icon : {_needIcon.Get(), _holdIcon.Get()})
            ExtensionMethod::SetSprite(*icon, item->icon_id);
}

std::string UICreateClan::ProblemOf(const std::string& name) const {
    constexpr int leastWidth = 4;
    if (_badWords->CheckBadLanguage(name)) return "str_ui_profile_swearguide_01";
    if (CheckBadInputText::CheckConsonant(name)) return "str_ui_profile_formguide_01";
    // A width of 3 is refused and 4 is enough. An empty name gets the same message in
    // OnClickCreateClan.
    return CheckBadInputText::GetStrintByte(name) < leastWidth ? "str_clan_create_deny_msg_04" : "";
}

void UICreateClan::OnClickCreateClan() {
    const std::string& name = _clanNameTMP->GetText();
    // A second tap does nothing while the first request is still running, so it can't send another
    // one.
    if (!_request.Ended()) return;
    if (name.empty()) return Toast("str_clan_create_deny_msg_04");
    if (_holdValue < FoundingCost().opt_01_int) return Toast("str_clan_create_deny_msg_01");
    if (!GameInfoManager::CheckCanJoinClanTime(Player().ClanInfo.UserClanData.get(), true)) return;
    if (const std::string problem = ProblemOf(name); !problem.empty()) return Toast(problem);
    const auto own = Player().ClanInfo.GetUserClanConfig();
    // The handler captures nothing of the popup, so it can run after the popup has closed.
    _request = Session().RequestClanCreate(name, own.get(), [](JToken reply) {
        Session().CheckIsEmptyResult(reply, [] {
            Player().IsCheckAttendance = false;
            Player().TransferClanInfo();
            Toast("str_clan_create_complete_msg");
        });
    });
}
