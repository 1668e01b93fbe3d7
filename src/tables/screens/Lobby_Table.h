#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/LobbyRows.h"

// What the player can furnish the lobby with. Much of it opens when a stage is cleared.
class Lobby_Table : public BaseTable<Lobby_TableData> {
public:
    // What there is of a kind, opened things first.
    RowList<Lobby_TableData> GetLobbyDataList(Consts::LOBBY_INTERACTION_TYPE type) const;
    const Lobby_TableData* GetDefaultLobbyData() const;
    const Lobby_TableData* GetData(std::string_view groupId) const;
    bool IsLobbyItemOpend(const Lobby_TableData& row) const;
};
