/*
 * Opens the content folder for a world and hands it tables that are kept for the whole program.
 */
#include "support/game/ShippedContent.h"

#include "engine/content/Assets.h"

namespace {

std::vector<std::shared_ptr<Asset>> ReadTables() {
    // The server's accounts have no label.
    std::vector<std::shared_ptr<Asset>> tables = {Assets::Current().Load<Asset>("Account_Table")};
    const auto keep = [&](std::shared_ptr<Asset> table) { tables.push_back(std::move(table)); };
    for (const char* label : {"BaseTable", "SequenceTable"}) Assets::Current().LoadLabel<Asset>(label, keep);
    return tables;
}

}  // namespace

bool OpenShippedContent() {
    Assets& assets = Assets::Current();
    // Asked before the folder opens, so the answer concerns only what was open earlier.
    const bool addsRows = !assets.KeysOf("TableRows").empty();
    if (!assets.OpenFolder("content")) return false;
    if (addsRows) return true;
    // Read in the first world that gets this far; the shared pointers keep the tables alive for
    // later ones.
    static const auto tables = ReadTables();
    for (const auto& table : tables) assets.Adopt(table);
    return true;
}
