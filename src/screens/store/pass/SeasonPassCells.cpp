/*
 * Draws the levels and the tabs of a season pass and claims a single reward. A level cell keeps a
 * copy of its record, reads the player's progress each time it draws, and uses CanTake both to
 * show its buttons and to check a tap. After the server has answered a claim it tells its owner,
 * who redraws. A tab cell only draws its state and reports which tab was tapped.
 */
#include "screens/store/pass/SeasonPassCells.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

namespace {

// Each track needs the level reached and not yet taken; the paid one also needs a bought pass. At
// Level 5 with Normal holding 1 and 2 and BuyType "free", level 3 can be taken on the free track
// but not on the paid one.
bool CanTake(const PassData& progress, int level, bool isPaid) {
    return level <= progress.Level && !(isPaid ? progress.Premium : progress.Normal).Contains(level) &&
           !(isPaid && progress.BuyType == "free");
}

void ShowRewards(RewardRow& rewards, const std::string& group, bool isTaken, bool isLocked) {
    // The row is filled before its tiles are marked, so that the marks land on the tiles of this
    // group.
    isTaken ? rewards.ShowGroup(group) : rewards.ShowComing(group);
    rewards.FitTiles();
    for (const auto& tile : rewards.ItemCells()) {
        tile->SetActiveAcquired(isTaken);
        tile->UpdateDimmedImage(isLocked);
    }
}

}  // namespace

void SeasonPassCell::UpdateUI(const SeasonPassCellData& data) {
    // Claim works from this copy, so it is stored before the return for a missing pass.
    // data.Reward must not be null here.
    _shown = data;
    const Pass_Reward_TableData& row = *data.Reward;
    const int level = row.pass_lv;
    ExtensionMethod::ToTableArgs(*_passLevelTmp, {level});
    const PassData* progress = Player().EventInfo.GetPassData(data.GroupId);
    if (!progress) return;
    const bool hasFree = progress->Normal.Contains(level), hasPaid = progress->Premium.Contains(level);
    ShowRewards(*_freeRewards, row.free_reward, hasFree, progress->Level < level);
    // The free side is dimmed until its level is reached, the paid side for as long as the pass
    // isn't bought, whatever the level.
    ShowRewards(*_paidRewards, row.paid_reward, hasPaid, progress->BuyType == "free");
    _freeAcquiredObject->SetActive(hasFree);
    _paidAcquiredObject->SetActive(hasPaid);
    _normalRewardReceiveButton->SetActive(CanTake(*progress, level, false));
    _paidRewardReceiveButton->SetActive(CanTake(*progress, level, true));
}

void SeasonPassCell::Claim(bool isPaid) {
    // Checked again at the tap, since progress may have changed after the cell was drawn. A cell
    // that has shown nothing yet has no Reward and does nothing.
    const PassData* progress = _shown.Reward ? Player().EventInfo.GetPassData(_shown.GroupId) : nullptr;
    if (!progress || !CanTake(*progress, _shown.Reward->pass_lv, isPaid)) return;
    // The request calls the paid track "normal" and the free one "free".
    Session().GetPassReward(_shown.GroupId, _shown.Reward->pass_lv, isPaid ? "normal" : "free",
                            Guard(this, [this](JToken) { Call(OnRewardReceive); }));
}

void SeasonPassTabCell::ShowRecord(SeasonPassTabCellData& data) {
    _onObject->SetActive(data.IsSelected);
    _offObject->SetActive(!data.IsSelected);
    if (const auto* pass = Tables().Pass_Table().GetPassData(data.GroupId))
        for (const auto& name : {_onPassNameTmp, _offPassNameTmp})
            name->SetText(ExtensionMethod::ToTableText(pass->pass_name));
    // Kept in a variable so that find and begin work on the same list. The red dot takes the
    // pass's place in that list, not the tab's own index.
    const auto passes = Player().EventInfo.GetPassList();
    _uiReddot->UpdateRedDot("reddot_pass_tab",
                            static_cast<int>(std::ranges::find(passes, data.GroupId) - passes.begin()), -1);
}

void SeasonPassTabCell::OnClickCell() { Call(OnClickTab, DataIndex()); }
