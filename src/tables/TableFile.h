#pragma once

#include "engine/content/AssetFile.h"
#include "tables/BaseTable.h"

// How a table is read from its file: { "rows": [ { "tid": "stage_1", … }, … ] }. TableFiles.cpp compiles this
// for all tables of the game; only a test with a table of its own needs it too.
template <class Row>
void BaseTable<Row>::Read(AssetFile& file) {
    std::vector<Row> rows;
    file.Read("rows", rows);
    Load(std::move(rows));
}
