/*
 * Lists the rewards of a sweep run by run and adds them up into totals. SetDatas has to come
 * before Show, which only displays what was gathered there, and Init before both, to prepare the
 * scroll.
 */
#include "screens/stage/results/UISweepResult.h"

#include "screens/stage/popups/RewardPopups.h"
#include "state/GameInfoManager.h"
#include "tables/battle/Stage_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/StageCells.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

void UISweepResult::Init() { _scroll->Init(); }

void UISweepResult::SetDatas(const Runs& runs) {
    _cellDatas.clear();
    _totalFinalItemDatas.clear();
    for (const auto& run : runs) {
        _cellDatas.push_back(std::make_shared<SweepRewardCellData>(run));
        for (const auto& reward : run) AddToTotals(*reward);
    }
}

void UISweepResult::AddToTotals(const ItemCellData& reward) {
    // Totals are merged by tid: runs with 5 and 7 of one item give a single entry of 12.
    for (const auto& total : _totalFinalItemDatas)
        if (total->Tid == reward.Tid) return total->AddRewardAmount(reward.RewardAmount);
    // The first of its kind is copied, so that later additions don't change the reward shown in
    // its run.
    _totalFinalItemDatas.push_back(std::make_shared<ItemCellData>(reward));
}

void UISweepResult::Show(const Stage_TableData& stage) {
    SetActive(true);
    _stageNameTMP->SetText(GameInfoManager::GetStageName(stage.tid));
    for (const auto& cell : _scroll->GetCellToList<SweepRewardCell>()) cell->SetDatas(_cellDatas);
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));

    // With 8 totals and 6 cells, the first 6 are shown and the detail button appears for the full
    // list.
    const std::size_t count = std::min(_totalFinalItemDatas.size(), _finalItemCells.size());
    ShowFirst(_finalItemCells, static_cast<int>(count));
    for (std::size_t i = 0; i < count; ++i) {
        const ItemCellData& total = *_totalFinalItemDatas[i];
        _finalItemCells[i]->ShowReward(total.Tid, total.ItemType, total.RewardAmount);
    }
    _detailButtonObj->SetActive(_totalFinalItemDatas.size() > count);
}

void UISweepResult::OnClickSweepRewardDetail() {
    UIManager::Instance()->Show<UIPopupFinalReward>({{UIOption::List, _totalFinalItemDatas}});
}
