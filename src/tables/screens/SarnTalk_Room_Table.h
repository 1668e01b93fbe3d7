#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/MessengerRows.h"

// The messenger's rooms, each with its conversations in the order in which they are held.
class SarnTalk_Room_Table : public BaseTable<SarnTalk_Room_TableData> {
public:
    const RowList<SarnTalk_Room_TableData>& GetDatas(std::string_view roomType) const {
        return GroupOf(_types, roomType);
    }
    // The place of a conversation in its room, from 0; -1 when the room doesn't have it.
    int GetSequenceIndex(std::string_view roomId, std::string_view chatGroupId) const;
    // The conversation after this one; empty after the last.
    std::string GetNextSequence(std::string_view roomId, std::string_view chatGroupId) const;

protected:
    void UpdateData() override;

private:
    RowGroups<SarnTalk_Room_TableData> _types;
};
