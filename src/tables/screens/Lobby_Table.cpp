/*
 * Looks up lobby rows and decides from the player's cleared stages which of them are open. The
 * list query calls the open check while sorting, so its order reflects progress at the moment of
 * the call. The two single-row lookups ignore both progress and the disable flag.
 */
#include "tables/screens/Lobby_Table.h"

#include "engine/base/Sort.h"
#include "state/GameInfoManager.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"

RowList<Lobby_TableData> Lobby_Table::GetLobbyDataList(Consts::LOBBY_INTERACTION_TYPE type) const {
    auto rows =
        Where([&](const auto& row) { return row.lobby_interaction_type == type && row.lobby_disable == 0; });
    // Open rows move ahead and each half keeps its filtered order: A closed, B open, C closed, D
    // open gives B, D, A, C.
    StableSort(
        rows, [this](const auto* a, const auto* b) { return IsLobbyItemOpend(*a) && !IsLobbyItemOpend(*b); });
    return rows;
}

const Lobby_TableData* Lobby_Table::GetDefaultLobbyData() const {
    return FirstWith(&Lobby_TableData::lobby_interaction_type, Consts::LOBBY_INTERACTION_TYPE::defaultlobby);
}

const Lobby_TableData* Lobby_Table::GetData(std::string_view groupId) const {
    return FirstWith(&Lobby_TableData::group_id, groupId);
}

bool Lobby_Table::IsLobbyItemOpend(const Lobby_TableData& row) const {
    // A row with another open type counts as closed and sorts behind.
    if (row.lobby_open_type != "clear") return false;
    const auto* stage = TableManager::Instance()->Stage_Table().TryGetData(row.lobby_open);
    const auto* player = GameInfoManager::Instance();
    if (!stage || !player) return false;
    switch (stage->contents_type_id) {
        // Main stages and event stories record their clears separately, so the stage's content
        // type picks the record to ask.
        case Consts::CONTENTS_TYPE_ID::stage_main:
        case Consts::CONTENTS_TYPE_ID::story_main: return player->StageInfo.IsClear(stage->tid);
        case Consts::CONTENTS_TYPE_ID::event_main:
        case Consts::CONTENTS_TYPE_ID::story_event: return player->EventStoryInfo.IsClear(stage->tid);
        default: return false;
    }
}
