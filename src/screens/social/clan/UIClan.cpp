/*
 * Lists clans to join and narrows the list by name through the server. Each change of the list
 * ends in UpdateClanList, which hands the cells their data before the scroll lays them out.
 * Searching and fetching share _request, so neither starts while the other is still running. A
 * fetch also covers its button until the countdown has run out.
 */
#include "screens/social/clan/UIClan.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/InputField.h"
#include "net/NewClan.h"
#include "net/Replies.h"
#include "net/RestApiManager.h"
#include "screens/social/clan/ClanListCell.h"
#include "screens/social/clan/UICreateClan.h"
#include "screens/social/clan/UIPopupClanJoinInfo.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

namespace {

constexpr int SecondsBetweenRefreshes = 5;

}  // namespace

void UIClan::Init() {
    UIBase::Init();
    _scroll->Init();
    _cells = _scroll->GetCellToList<ClanListCell>();
}

void UIClan::Show(const UIOptions&) {
    ResetSearch();
    EndDelay();
    UpdateClanList(Player().ClanInfo.ClanDatas);
}

void UIClan::Close(bool needCached) {
    _countDown.Stop();
    UIBase::Close(needCached);
}

void UIClan::Refresh() {
    UIBase::Refresh();
    ResetSearch();
}

void UIClan::ResetSearch() { _searchClanInput->SetText(""); }

// Puts the general "none" text back each time, so a caller that wants another text has to set it
// afterwards.
void UIClan::UpdateClanList(const SharedList<ClanData>& clans) {
    _cellData = clans;
    for (const auto& cell : _cells) cell->SetDatas(_cellData, true);
    _noDataTMP->SetText(ToTableText("str_clan_list_none_01"));
    _scroll->ActivateCells(static_cast<int>(_cellData.size()));
    _scroll->FocusLine(0);
}

void UIClan::UpdateClanData(const std::string& clanId) {
    const ClanInfo& known = Player().ClanInfo;
    UpdateClanList(clanId.empty() ? known.ClanDatas : known.SetSearchClanList(clanId));
}

void UIClan::SearchClan(const std::string& clanName) {
    if (clanName.empty()) return Toast("str_clan_search_deny_01");
    if (!_request.Ended()) return;
    const auto showResult = [this](JToken reply) {
        Session().CheckIsEmptyResult(
            reply, [&] { UpdateClanList({std::make_shared<ClanData>(ResultOf(reply))}); },
            [this] {
                // The order matters: UpdateClanList writes the general text, and the line after it
                // replaces that with the one for a search without a result.
                UpdateClanList({});
                _noDataTMP->SetText(ToTableText("str_clan_list_none_02"));
            });
    };
    _request = Session().RequestClanSearch(clanName, Guard(this, showResult));
}

void UIClan::OnClickClanSearch() { SearchClan(_searchClanInput->GetText()); }

void UIClan::OnClickRefreshSearch() {
    ResetSearch();
    UpdateClanList(Player().ClanInfo.ClanDatas);
}

void UIClan::OnClickRefreshList() {
    if (!_request.Ended()) return;
    ResetSearch();
    _delayDimd->SetActive(true);
    _request =
        Session().RequestClanGetList(Guard(this, [this] { UpdateClanList(Player().ClanInfo.ClanDatas); }));
    // Also after a request that failed, or the button would stay covered.
    _request.WhenEnded(Guard(this, [this](bool) {
        // The request may end when the screen is already hidden. No countdown is started then, and
        // the next Show takes the cover away through EndDelay.
        if (ActiveInHierarchy()) _countDown.Restart(*this, CountDown());
    }));
}

// With 5 seconds the label shows 5, 4, 3, 2 and 1, each for a second. EndDelay then sets it back
// to 5 and uncovers the button.
Routine UIClan::CountDown() {
    for (int left = SecondsBetweenRefreshes; left > 0; --left) {
        SetRefreshTimeTMP(left);
        co_await Seconds(1);
    }
    EndDelay();
}

void UIClan::EndDelay() {
    _countDown.Stop();
    SetRefreshTimeTMP(SecondsBetweenRefreshes);
    _delayDimd->SetActive(false);
}

void UIClan::SetRefreshTimeTMP(int seconds) {
    _delayTimeTMP->SetText(ExtensionMethod::ToTableArgs("str_ui_skill_second", {seconds}));
}

void UIClan::OnClickCreateClan() { UIManager::Instance()->Show<UICreateClan>(); }

void UIClan::OnClickShowJoinList() {
    const auto show = WhileInSight(this, [](JToken) { UIManager::Instance()->Show<UIPopupClanJoinInfo>(); });
    // His membership is looked up first: if he is in a clan by now, that clan is fetched, and the
    // popup with his applications stays shut.
    Player().CheckIsUpdateUserConfig([show] {
        if (Player().ClanInfo.IsJoinClan()) return FetchNewClan();
        Session().RequestClanJoinDatas(show);
    });
}
