#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/MessengerRows.h"

// The lines of the messenger's conversations.
class SarnTalk_Table : public BaseTable<SarnTalk_TableData> {
public:
    // The lines of a conversation in order.
    const std::vector<std::string>& GetTidsByChatGroupId(std::string_view chatGroupId) const {
        return GroupOf(_chatGroups, chatGroupId);
    }
    // One of them, counted from 1; empty when there is none.
    const std::string& GetTidByChatGroupId(std::string_view chatGroupId, int index) const {
        return ItemAt(GetTidsByChatGroupId(chatGroupId), index - 1);
    }
    int GetCount(std::string_view chatGroupId) const {
        return static_cast<int>(GetTidsByChatGroupId(chatGroupId).size());
    }
    // Whether a line is the last of its conversation. What is no line has ended.
    bool IsEnd(std::string_view tid) const;
    // The hero whom a room belongs to: the first that one of its lines asks for.
    std::string GetCharacterTidByRoomId(std::string_view roomId) const { return _roomCharacters.Get(roomId); }

protected:
    void UpdateData() override;

private:
    ValueGroups<> _chatGroups;
    OrderedMap<std::string, std::string> _roomCharacters;
};
