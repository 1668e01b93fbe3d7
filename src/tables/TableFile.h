#pragma once

#include "engine/object/Registration.h"
#include "tables/BaseTable.h"
#include "tables/TableRows.h"

#include <algorithm>
#include <iterator>

// How a table is read from its file: { "rows": [ { "tid": "stage_1", … }, … ] }. Only the source files that
// register tables include this, and tests with a table of their own.
template <class Row>
void BaseTable<Row>::Read(AssetFile& file) {
    std::vector<Row> rows;
    file.Read("rows", rows);
    TableRows::ForTable(file.Key(), [&](const boost::json::value& value, FieldReader& reader) {
        std::vector<Row> more;
        ReadField(value, more, reader);
        std::ranges::move(more, std::back_inserter(rows));
    });
    Load(std::move(rows));
}

// Compiles the readers of some tables, and a function that makes these tables known to the engine.
#define TABLE_REGISTRATION(Function, ...)   \
    FOR_EACH(COMPILE_READER, , __VA_ARGS__) \
    void Function() { FOR_EACH(REGISTER_TABLE, , __VA_ARGS__) }
#define COMPILE_READER(context, Table) template void BaseTable<Table::RowType>::Read(AssetFile&);
#define REGISTER_TABLE(context, Table) REGISTER_ASSET(Table);
