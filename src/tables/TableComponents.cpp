#include "tables/TableComponents.h"

#include "engine/content/AssetFile.h"
#include "engine/object/Registration.h"
#include "tables/AllTables.h"
#include "tables/TableManager.h"

void RegisterTableComponents() {
    REGISTER_COMPONENT(TableManager, SingletonBase);

#define REGISTER_TABLE(context, Table) REGISTER_ASSET(Table);
    FOR_EACH(REGISTER_TABLE, , GAME_TABLES)
    FOR_EACH(REGISTER_TABLE, , OTHER_TABLES)
#undef REGISTER_TABLE
}
