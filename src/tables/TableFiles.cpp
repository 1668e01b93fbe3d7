#include "tables/AllTables.h"
#include "tables/TableFile.h"
#include "tables/TableManager.h"

// The readers of all rows.
#define COMPILE_READER(context, Table) template void BaseTable<Table::RowType>::Read(AssetFile&);
FOR_EACH(COMPILE_READER, , GAME_TABLES, OTHER_TABLES)
