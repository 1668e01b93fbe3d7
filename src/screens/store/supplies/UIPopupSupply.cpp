/*
 * Shows the player's box of supplies, keeps it up to date while time passes, and claims its
 * contents. Show starts the routine WaitForFills and draws everything through UpdateUI; after that
 * the routine asks the server for each fill that is due and calls UpdateUI again. A claim does the
 * same from its reply and restarts the routine. The figures come from SupplyBox and the player
 * state, so a request has to be answered before a redraw can show anything new. UpdateUI also
 * passes the change on to the lobby's button.
 */
#include "screens/store/supplies/UIPopupSupply.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "scenes/lobby/UILobby.h"
#include "screens/store/supplies/SupplyBox.h"
#include "state/ServerValues.h"
#include "state/Shorthands.h"
#include "state/items/SupplyInfo.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Supplies_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCellData.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using namespace ExtensionMethod;

void SupplyItemCell::Init(const std::string& rewardGroup, bool isLast, const std::string& boxIcon,
                          const std::string& descTid) {
    // A group without a reward hides the cell, and a later call with a known group shows it again.
    const auto* reward = Tables().Reward_Table().GetRewardDataByGroupId(rewardGroup);
    SetActive(reward != nullptr);
    if (!reward) return;
    const auto* item = Tables().Item_Table().TryGetData(reward->item_tid);
    // The last cell stands for the box itself and takes its icon; a reward whose item has no row
    // falls back to the same icon.
    SetSprite(*_icon, isLast || !item ? boxIcon : item->icon_id);
    _indexTMP->SetText(ToTableArgs("str_supples_10minuts_value_01", {reward->item_min}));
    // Cells of the plain list get no `descTid`, and a layout may lack the text, so both are
    // tested.
    if (!_descTMP || descTid.empty()) return;
    std::string text = ToTableArgs(descTid, {reward->item_min});
    constexpr int certain = 10000;
    // A weight of 10000 counts as certain and adds nothing; 9999 or less adds a second line about
    // the probability.
    if (reward->weight_value < certain) text += "\n" + ToTableText("str_supples_probability_up_04");
    _descTMP->SetText(text);
}

void UIPopupSupply::Show(const UIOptions&) {
    _wait.Restart(*this, WaitForFills());
    UpdateUI();
}

void UIPopupSupply::UpdateUI() {
    const int period = GameInfoManager::GetNextRefreshValue();
    _levelTMP->SetText(ToLevelText(Player().GetSupplyLevel()));
    _nextRefreshTMP->SetText(ToTableArgs("str_supples_10minuts_reward_01", {period / 60}));
    // Time to fill an empty box. With room for 8 and a period of 600 seconds this is 4800, shown
    // as 01:20:00. The hours are not wrapped into days.
    const int seconds = SupplyBox::Room() * period;
    _timeTMP->SetText(fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60));
    // A level without room still gets a maximum of 1, so that the slider's range is not empty.
    _accureSlider->SetMax(static_cast<float>(std::max(SupplyBox::Room(), 1)));
    _accureSlider->SetValue(static_cast<float>(SupplyBox::Fills()));
    _accurePercentTMP->SetText(SupplyBox::Percent());
    SetItemListUI();
    SetSupplyItemsUI();
    UpdateLobbyPercent();
}

void UIPopupSupply::SetItemListUI() {
    const int level = Player().GetSupplyLevel();
    const std::string& boxIcon = Tables().Supplies_Table().GetData(level).supplies_box_icon;
    const auto groups = Tables().Supplies_Table().GetItemList(level);
    const int count = static_cast<int>(groups.size());
    // Both lists show the same reward groups: one the plain cells, the other the cells with an
    // explanation.
    ShowFirst(_supplyCells, count);
    ShowFirst(_supplyInfoCells, count);
    for (int i = 0; i < count; ++i) {
        const bool isLast = i + 1 == count;
        // The layout sets the number of cells and the table the number of groups, so each list is
        // checked for itself and groups beyond its cells are passed over. With three groups the
        // cell at index 2 is the last, and the text keys end in 01, 02 and 03.
        if (i < std::ssize(_supplyCells)) _supplyCells[i]->Init(groups[i], isLast, boxIcon);
        if (i < std::ssize(_supplyInfoCells))
            _supplyInfoCells[i]->Init(groups[i], isLast, boxIcon,
                                      fmt::format("str_supples_probability_up_{:02}", i + 1));
    }
}

void UIPopupSupply::SetSupplyItemsUI() {
    SharedList<ItemCellData> items;
    if (const SupplyData* box = SupplyBox::Find())
        for (const auto& [tid, amount] : box->SupplyItems)
            items.push_back(std::make_shared<ItemCellData>(RewardCellData::Of(tid, amount),
                                                           Consts::ItemCustomValueType::RewardAmount));
    _rewards->Show(items);
    _emptyObj->SetActive(items.empty());
    const SupplyData* box = SupplyBox::Find();
    // The cover lies over the claim button unless there is a box that can be received.
    // OnClickRewardSupply tests the same condition, so the two have to change together.
    _confirmDimdObj->SetActive(!box || !box->IsRecieve());
}

void UIPopupSupply::UpdateLobbyPercent() const {
    // The lobby counts only while it is in sight; otherwise there is no button to update.
    if (auto* lobby = UIManager::Instance()->GetUIInSight<UILobby>()) lobby->UpdateSuppliesButtonUI();
}

// Moves the time to the next fill on each second and asks for the fills that have come due. A full box waits
// for the player.
Routine UIPopupSupply::WaitForFills() {
    // At least 1 second, so that the slider's range stays valid if the refresh value is 0.
    const auto period = static_cast<float>(std::max(GameInfoManager::GetNextRefreshValue(), 1));
    _nextRefreshSlider->SetMax(period);
    while (true) {
        // The slider grows as the wait shrinks: with a period of 600 and 150 seconds left it
        // stands at 450. A full box leaves it at 0.
        _nextRefreshSlider->SetValue(SupplyBox::IsFull() ? 0 : period - SupplyBox::SecondsToNextFill());
        co_await RealSeconds(1);
        if (!SupplyBox::IsDue()) continue;
        const RestRequest request = Session().RequestSupplyUpdate(SupplyBox::ClanId());
        // Waiting for the end of the request keeps the loop from sending a second one for the same
        // fill.
        co_await Until([request] { return request.Ended(); });
        // A request without an answer ends the routine instead of repeating every second. Show or
        // a successful claim starts it again.
        if (!request.Answered()) co_return;
        UpdateUI();
    }
}

void UIPopupSupply::OnClickRewardSupply() {
    const SupplyData* box = SupplyBox::Find();
    if (!box || !box->IsRecieve()) return OnClickConfirmDimd();
    Session().RequestSupplyGetReward(SupplyBox::ClanId(), Guard(this, [this](JToken reply) {
                                         UpdateUI();
                                         // The routine may have ended after an unanswered request,
                                         // so the claim starts it anew.
                                         _wait.Restart(*this, WaitForFills());
                                         // Only a reply whose result holds `postinfo` leads to the
                                         // toast about mail.
                                         if (Member(Member(reply, "result"), "postinfo"))
                                             _waitToast.Restart(*this, TellOfMail());
                                     }));
}

// What the bag had no room for has come by mail.
Routine UIPopupSupply::TellOfMail() {
    // Holds the toast back while the list of rewards is in sight, so that it appears after the
    // list has gone.
    co_await Until([] { return !UIManager::Instance()->IsInSight("UIRewardList"); });
    Toast("str_ui_supplies_error_01");
}

void UIPopupSupply::OnClickConfirmDimd() { Toast("str_supples_reward_deny_01"); }
void UIPopupSupply::OnClickInfoObjectOpen() { _infoObj->SetActive(!_infoObj->ActiveSelf()); }
void UIPopupSupply::OnClickInfoObjectClose() { _infoObj->SetActive(false); }
