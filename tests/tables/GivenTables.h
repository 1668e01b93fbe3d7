#pragma once

#include "app/Registration.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "tables/BaseTable.h"
#include "tables/TableManager.h"

// A table manager whose tables have the rows that a test gives them; all others are empty.
//
//     World world;
//     GivenTables& tables = GivenTables::Create();
//     tables.Give<Item_Table>({{.tid = "i_gold"}});
class GivenTables : public TableManager {
public:
    static GivenTables& Create() {
        RegisterGame();
        REGISTER_COMPONENT(GivenTables, TableManager);
        auto& tables = Object::Create("Tables").Add<GivenTables>();
        tables.RegisterInstance();
        return tables;
    }

    template <class Table>
    const Table& Give(std::vector<typename Table::RowType> rows) {
        auto table = std::make_shared<Table>();
        table->Load(std::move(rows));
        Store(table);
        ConnectTables();
        return *table;
    }
};
