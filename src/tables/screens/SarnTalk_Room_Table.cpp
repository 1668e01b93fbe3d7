/*
 * Groups the rooms by type and steps through a room's conversations, finding the next one from the
 * index of the current one.
 */
#include "tables/screens/SarnTalk_Room_Table.h"

void SarnTalk_Room_Table::UpdateData() {
    _types = GroupBy(DataArray(), &SarnTalk_Room_TableData::sarn_talk_group_type);
}

int SarnTalk_Room_Table::GetSequenceIndex(std::string_view roomId, std::string_view chatGroupId) const {
    // An unknown room acts like one without conversations, so the search ends in -1.
    const auto& sequence = OrEmpty(TryGetData(roomId)).sarn_talk_sequence;
    const auto found = std::find(sequence.begin(), sequence.end(), chatGroupId);
    return found == sequence.end() ? -1 : static_cast<int>(found - sequence.begin());
}

std::string SarnTalk_Room_Table::GetNextSequence(std::string_view roomId,
                                                 std::string_view chatGroupId) const {
    const int index = GetSequenceIndex(roomId, chatGroupId);
    // Without this check, -1 + 1 would return the room's first conversation for one it doesn't
    // have.
    return index < 0 ? std::string() : ItemAt(OrEmpty(TryGetData(roomId)).sarn_talk_sequence, index + 1);
}
