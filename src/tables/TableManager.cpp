/*
 * Holds one current table for each class in GAME_TABLES. The constructor points every member at an
 * empty table, loading puts the content's tables in their place through Store, and ConnectTables
 * then passes data between them. The check for missing tables comes last; the empty ones let the
 * steps before it run without null tests.
 */
#include "tables/TableManager.h"

#include "engine/content/Assets.h"
#include "engine/device/Device.h"
#include "tables/AllTables.h"
#include "tables/TableRows.h"

TableManager::TableManager() : _characters(std::make_unique<::CharacterTableCombiner>()) {
#define ADD_EMPTY(context, Table) Store(std::static_pointer_cast<TableBase>(AssetClass::Find(#Table)->New()));
    FOR_EACH(ADD_EMPTY, , GAME_TABLES)
#undef ADD_EMPTY
}

// Defined here because the header only declares CharacterTableCombiner, and unique_ptr needs the
// complete class to delete it.
TableManager::~TableManager() = default;

void TableManager::InitializeDirect() {
    RegisterInstance();
    for (const char* label : {"BaseTable", "SequenceTable"})
        Assets::Current().LoadLabel<TableBase>(
            label, [this](std::shared_ptr<TableBase> table) { Store(std::move(table)); });
    ConnectTables();

    const auto missing = Missing();
    if (missing.empty()) return;
    Log::Error("the game can't start: the content has no {}", fmt::join(missing, ", "));
    // What was downloaded and is damaged comes again with a new start.
    Assets::Current().DownloadSize("All") > 0 ? Device::Restart() : Device::Fail();
}

void TableManager::Store(std::shared_ptr<TableBase> table) {
// A table of a class outside GAME_TABLES matches no member and is only kept in _tables, where
// Sequence_Table() searches. A replaced table stays in that list too, so pointers to its rows
// remain valid.
#define TAKE_TABLE(context, Table) \
    if (auto* found = dynamic_cast<::Table*>(table.get())) _the##Table = found;
    FOR_EACH(TAKE_TABLE, , GAME_TABLES)
#undef TAKE_TABLE
    _tables.push_back(std::move(table));
}

void TableManager::ConnectTables() {
    const auto& corrections = *_thePvP_Correction_Table;
    // The order matters: the hit table makes its PvP hits before the skills are connected to it,
    // and the skills make their PvP steps once they are connected.
    _theSkill_Hit_Table->MakePvpHits(corrections);
    _theSkill_Table->ConnectHits(*_theSkill_Hit_Table);
    _theSkill_Table->MakePvpSteps(corrections);
    // A fresh combiner takes the place of the empty one from the constructor, so Combine never
    // adds to earlier contents.
    _characters = std::make_unique<::CharacterTableCombiner>();
    _characters->Combine(*_theCharacter_PC_Table, *_theCharacter_Monster_Table, corrections);
}

const ::Sequence_Table* TableManager::Sequence_Table(std::string_view sheetName) const {
    // All story sheets share one class, so no member could tell them apart; the key of the loaded
    // asset does.
    for (const auto& table : _tables)
        if (table->Key() == sheetName)
            if (const auto* sheet = dynamic_cast<const ::Sequence_Table*>(table.get())) return sheet;
    return nullptr;
}

std::vector<std::string> TableManager::Missing() const {
    std::vector<std::string> names;
    // What came from the content has a key there.
#define NAME_IF_MISSING(context, Table) \
    if (_the##Table->Key().empty()) names.push_back(#Table);
    FOR_EACH(NAME_IF_MISSING, , GAME_TABLES)
#undef NAME_IF_MISSING
    for (std::string& rows : Assets::Current().KeysOf("TableRows"))
        if (!Assets::Current().Load<TableRows>(rows)) names.push_back(std::move(rows));
    return names;
}
