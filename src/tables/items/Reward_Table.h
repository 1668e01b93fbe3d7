#pragma once

#include "tables/BaseTable.h"
#include "tables/items/ItemRows.h"

// Everything that the game gives. Stages, quests, mails and boxes name a reward group, whose rows are what it
// holds. The server draws what the player gets; these rows show it.
class Reward_Table : public BaseTable<Reward_TableData> {
public:
    const RowList<Reward_TableData>& GetDatas(std::string_view groupId) const {
        return GroupOf(_rewardGroup, groupId);
    }
    // The group's rows with this `is_total_weight`; boxes let the player choose among those with 1.
    RowList<Reward_TableData> GetDatas(std::string_view groupId, int isTotalWeight) const;
    // The group's first row, where a reward shows as one item.
    const Reward_TableData* GetRewardDataByGroupId(std::string_view groupId) const;
    RowList<Reward_TableData> GetSubscribeRewardList(std::string_view groupId) const;
    RowList<Reward_TableData> GetNonSubscribeRewardList(std::string_view groupId) const;
    // The items of all the groups, repeated ones included.
    std::vector<std::string> GetRewardItems(const std::vector<std::string>& groupIds) const;
    // Any group but the last, unless there is only one.
    std::string GetRandomRewardGroupId() const;

protected:
    void UpdateData() override;

private:
    RowGroups<Reward_TableData> _rewardGroup;
};
