/*
 * Keeps the JSON of files that add rows to several tables, and hands each table its part when that
 * table is read.
 */
#include "tables/TableRows.h"

#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"

#include <boost/json/value.hpp>

void TableRows::Read(AssetFile& file) {
    _path = file.Path();
    _tables = file.Members();
    // A misspelled table name would otherwise go unnoticed, since ForTable only looks up the names
    // it is asked for.
    for (const auto& table : *_tables)
        if (!AssetClass::Find(table.key())) file.Report("there is no table " + std::string(table.key()));
}

void TableRows::ForTable(const std::string& table, const ReadRows& read) {
    for (const auto& more : Assets::Current().LoadLabel<TableRows>("TableRows")) {
        const auto* rows = more->_tables->if_contains(table);
        if (!rows) continue;
        // The new reader carries this file's key and path and steps into the table's name, so it
        // stands for this file and not for the table's own.
        AssetFile reader(more->Key(), more->_path, {});
        const FieldReader::Step step(reader, table);
        read(*rows, reader);
    }
}
