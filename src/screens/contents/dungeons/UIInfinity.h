#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <vector>

class ExTMPUI;
class InfinityRankCell;
class ItemCell;
class RecycleScroll;
class UIStageInfoSide;
struct InfinityRankCellData;
struct Stage_TableData;

// The endless road: how far the player has come, what that brings him every day, and the next floor.
//
// Options: Data (his RankData).
class UIInfinity final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickGoRank();

    FIELDS(UIInfinity, _uiStageInfoSide, _rankTMP, _dailyRewardCells)
    OPTIONAL_FIELDS(UIInfinity, _clearTMP, _packsNote)
    OPERATIONS(UIInfinity, OnClickGoRank)

private:
    void UpdateInfoUI();
    void ShowDailyRewards(const Stage_TableData& floor);

    Ref<UIStageInfoSide> _uiStageInfoSide;
    Ref<ExTMPUI> _clearTMP;  // its text takes the floor
    Ref<ExTMPUI> _rankTMP;   // and this one's the rank
    std::vector<Ref<ItemCell>> _dailyRewardCells;
    Ref<Object> _packsNote;  // that packs, unlike the other rewards, don't come every day
};

// The top of the endless road's ranking, and the player's own line below it.
//
// Options: List (a SharedList<InfinityRankCellData>), Data (his RankData).
class UIInfinityRank final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;

    FIELDS(UIInfinityRank, _myRankCell, _scroll)

private:
    Ref<InfinityRankCell> _myRankCell;
    Ref<RecycleScroll> _scroll;
    SharedList<InfinityRankCellData> _rankCellDatas;
};
