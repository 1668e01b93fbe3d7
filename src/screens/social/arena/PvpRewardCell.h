#pragma once

#include "tables/BaseTable.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class ItemCell;
class UITier;
struct Reward_TableData;

struct PvpRewardCellData {
    // Takes the ids of three reward groups.
    PvpRewardCellData(std::string tierTid, std::string_view daily, std::string_view weekly,
                      std::string_view season);

    std::string TierTid;
    RowList<Reward_TableData> DailyRewardData;
    RowList<Reward_TableData> WeeklyRewardData;
    RowList<Reward_TableData> SeasonRewardDatas;
};

// A tier of the arena: what it takes, and what it gives each day, week and season.
class PvpRewardCell final : public RecordCell<PvpRewardCellData> {
public:
    FIELDS(PvpRewardCell, _uiPvpTier, _conditions, _dailyRewardItem, _weeklyRewardItem, _sessonRewardItem)

private:
    void ShowRecord(PvpRewardCellData& data) override;
    void ShowConditions(const std::string& tierTid);

    Ref<UITier> _uiPvpTier;
    std::vector<Ref<ExTMPUI>> _conditions;
    Ref<ItemCell> _dailyRewardItem;
    Ref<ItemCell> _weeklyRewardItem;
    std::vector<Ref<ItemCell>> _sessonRewardItem;
};
