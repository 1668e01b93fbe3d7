/*
 * Loads three tables by their own keys, and those labelled "BaseTable" into the base class's
 * store, for the server to read.
 */
#include "server/ServerTables.h"

#include "engine/content/Assets.h"
#include "tables/PlainTables.h"
#include "tables/items/Draw_Reward_Table.h"
#include "tables/items/Draw_Table.h"
#include "tables/screens/Define_Table.h"

namespace server {
namespace {

template <class Table>
std::shared_ptr<const Table> LoadOrEmpty(std::string_view key) {
    const auto table = Assets::Current().Load<Table>(key);
    // An empty table takes the place of one that doesn't load, because the accessors dereference
    // their pointers without a test.
    return table ? table : std::make_shared<Table>();
}

}  // namespace

ServerTables::ServerTables()
    : _accounts(LoadOrEmpty<::Account_Table>("Account_Table")),
      _draws(LoadOrEmpty<::Draw_Table>("Draw_Table")),
      _drawRewards(LoadOrEmpty<::Draw_Reward_Table>("Draw_Reward_Table")) {
    Assets::Current().LoadLabel<TableBase>(
        "BaseTable", [this](std::shared_ptr<TableBase> table) { Store(std::move(table)); });
}

const Define_TableData& ServerTables::Define(std::string_view key) const {
    // Static, because the caller gets a reference to it, which must outlive the call.
    static const Define_TableData none;
    const auto* row = Define_Table().TryGetData(key);
    return row ? *row : none;
}

}  // namespace server
