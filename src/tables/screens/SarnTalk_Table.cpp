/*
 * Indexes chat lines by conversation and rooms by the hero they ask for.
 */
#include "tables/screens/SarnTalk_Table.h"

void SarnTalk_Table::UpdateData() {
    _chatGroups = GroupBy(DataArray(), &SarnTalk_TableData::chat_group_id, &SarnTalk_TableData::tid);
    // A "char" condition finds its hero at the same position in the value column.
    for (const auto& row : DataArray())
        for (std::size_t i = 0; i < row.open_type.size(); ++i)
            if (row.open_type[i] == "char")
                _roomCharacters.Add(row.sarn_talk_id, ItemAt(row.open_type_value_01, static_cast<int>(i)));
}

bool SarnTalk_Table::IsEnd(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    // back() needs a non-empty group, which holds because the row found above belongs to it.
    return !row || GetTidsByChatGroupId(row->chat_group_id).back() == tid;
}
