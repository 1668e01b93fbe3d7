#pragma once

#include "tables/BaseTable.h"
#include "tables/items/DrawRows.h"

// A reward for a number of draws.
struct DrawPointReward {
    int NeedCount = 0;  // draws from the start
    std::string RewardGroupId;
    std::string RewardIconId;
    int RewardCount = 0;
};

// The draws for heroes and cards.
class Draw_Table : public BaseTable<Draw_TableData> {
public:
    // All draws in the order in which they are listed.
    const RowList<Draw_TableData>& GetSortedDatas() const { return _sorted; }
    // The reward type of the first draw from a reward group.
    std::string GetRewardTypeByGroupId(std::string_view groupId) const;
    // A draw's ten rewards for the number of draws made.
    std::vector<DrawPointReward> GetPointRewardList(std::string_view tid) const;
    // The draws needed for one of them, counted from 0.
    int GetPoint(std::string_view tid, int index) const {
        return ItemAt(GetPointRewardList(tid), index).NeedCount;
    }

protected:
    void UpdateData() override;

private:
    RowList<Draw_TableData> _sorted;
};
