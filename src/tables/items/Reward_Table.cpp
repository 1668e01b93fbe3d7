/*
 * Keeps the reward rows grouped by group_id and answers every query from those groups. The filters
 * build new lists of pointers to the same rows, so the groups themselves stay as they were loaded.
 */
#include "tables/items/Reward_Table.h"

void Reward_Table::UpdateData() { _rewardGroup = GroupBy(DataArray(), &Reward_TableData::group_id); }

RowList<Reward_TableData> Reward_Table::GetDatas(std::string_view groupId, int isTotalWeight) const {
    return Where(GetDatas(groupId), [&](const auto& row) { return row.is_total_weight == isTotalWeight; });
}

const Reward_TableData* Reward_Table::GetRewardDataByGroupId(std::string_view groupId) const {
    return ItemAt(GetDatas(groupId), 0);
}

RowList<Reward_TableData> Reward_Table::GetSubscribeRewardList(std::string_view groupId) const {
    return Where(GetDatas(groupId),
                 [](const auto& row) { return row.item_type == Consts::ITEM_TYPE::subscribe; });
}

// The exact complement of GetSubscribeRewardList: each row of the group is in one of the two
// lists.
RowList<Reward_TableData> Reward_Table::GetNonSubscribeRewardList(std::string_view groupId) const {
    return Where(GetDatas(groupId),
                 [](const auto& row) { return row.item_type != Consts::ITEM_TYPE::subscribe; });
}

std::vector<std::string> Reward_Table::GetRewardItems(const std::vector<std::string>& groupIds) const {
    std::vector<std::string> items;
    // Items follow the order of groupIds, then that of the rows; a group named twice adds its
    // items twice.
    for (const std::string& groupId : groupIds)
        for (const auto* row : GetDatas(groupId)) items.push_back(row->item_tid);
    return items;
}

std::string Reward_Table::GetRandomRewardGroupId() const {
    // With no groups the upper bound below would be -1 and there would be no key to read.
    if (_rewardGroup.empty()) return {};
    return std::next(_rewardGroup.begin(), Random::Range(0, static_cast<int>(_rewardGroup.size()) - 1))
        ->first;
}
