/*
 * Builds the list of what a stage gives and puts it into a scrolling list of tiles. Show joins the
 * first-clear rewards and the regular ones in _rewardCellDatas, which the tiles are then given to
 * read from. Both halves go through LeastRewardsOf, which reduces each group on its own.
 */
#include "screens/stage/info/UIStageRewardInfo.h"

#include "screens/stage/info/StageRules.h"
#include "state/helpers/RewardHelpers.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"

namespace {

// Of an item that a group has several times, the smallest amount counts.
SharedList<ItemCellData> LeastRewardsOf(const std::vector<std::string>& groupIds) {
    SharedList<ItemCellData> rewards;
    for (const std::string& group : groupIds) {
        // The map starts anew for each group: amounts of 5 and 3 of an item in one group leave the
        // 3, but the same item in two groups is listed twice.
        OrderedMap<std::string, std::shared_ptr<ItemCellData>> least;
        for (const auto& reward : Utils::ToItemCellDatas(group)) {
            auto& known = least[reward->Tid];
            if (!known || reward->RewardAmount < known->RewardAmount) known = reward;
        }
        for (const auto& [tid, reward] : least) rewards.push_back(reward);
    }
    Utils::PutHeroesFirst(rewards);
    return rewards;
}

}  // namespace

void ShowItemList(RecycleScroll& list, SharedList<ItemCellData>& items) {
    for (const auto& cell : list.GetCellToList<ItemCell>()) {
        // The tiles get their records before ActivateCells sets how many of them are shown.
        cell->SetDataCells(items);
        cell->EnableUnSelected();
    }
    list.ActivateCells(static_cast<int>(items.size()));
}

void UIStageRewardInfo::init() { _rewardScroll->Init(); }

void UIStageRewardInfo::Show(const Stage_TableData& stage) {
    _rewardCellDatas = FirstRewards(stage);
    std::ranges::copy(LeastRewardsOf(stage.reward_01_info), std::back_inserter(_rewardCellDatas));
    ShowItemList(*_rewardScroll, _rewardCellDatas);
    // The list goes back to its start only for another stage; showing the same one again keeps the
    // player's place.
    if (std::exchange(_stage, &stage) != &stage) _rewardScroll->FocusLine(0);
}

SharedList<ItemCellData> UIStageRewardInfo::FirstRewards(const Stage_TableData& stage) const {
    using enum StageFamily;
    const StageFamily family = StageRules::FamilyOf(stage);
    // Once cleared, these families drop their first rewards, while the others keep them in the
    // list, marked as completed.
    if ((family == Story || family == Event || family == Road) && StageRules::IsCleared(stage)) return {};

    SharedList<ItemCellData> rewards = LeastRewardsOf(stage.first_reward_clear);
    if (!StageRules::IsCleared(stage)) Utils::ReplaceOwned(rewards);
    // The cut comes after the sorting in LeastRewardsOf, so the reward that stays is the head of
    // that order.
    if (_onlyOneFirstReward && !rewards.empty()) rewards.resize(1);
    for (const auto& reward : rewards) {
        reward->IsFirst = true;
        reward->Completed = StageRules::IsCleared(stage);
    }
    return rewards;
}
