#pragma once

#include "tables/TableManager.h"
#include "tables/screens/DefineRows.h"

#include <memory>

namespace server {

// The design tables as the server reads them. They are the content's own, which never change once they are
// loaded, so the server's thread may read them beside the game's. It must keep to their rows and indexes:
// what asks `TableManager::Instance()` or makes a text belongs to the game.
class ServerTables : public TableManager {
public:
    // Loads them from the open content, on the game's thread.
    ServerTables();

    const ::Account_Table& Account_Table() const { return *_accounts; }
    const ::Draw_Table& Draw_Table() const { return *_draws; }
    const ::Draw_Reward_Table& Draw_Reward_Table() const { return *_drawRewards; }
    // A constant; an empty row when there is none.
    const Define_TableData& Define(std::string_view key) const;

private:
    std::shared_ptr<const ::Account_Table> _accounts;
    std::shared_ptr<const ::Draw_Table> _draws;
    std::shared_ptr<const ::Draw_Reward_Table> _drawRewards;
};

}  // namespace server
