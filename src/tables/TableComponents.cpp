/*
 * Registers the manager, the files of additional rows and the table groups. This has to run before
 * a TableManager is made, because its constructor looks up the table classes by name and creates
 * one of each.
 */
#include "tables/TableComponents.h"

#include "engine/object/Registration.h"
#include "tables/TableManager.h"
#include "tables/TableRows.h"

void RegisterTableComponents() {
    REGISTER_COMPONENT(TableManager, SingletonBase);
    REGISTER_ASSET(TableRows);
    RegisterHeroTables();
    RegisterBattleTables();
    RegisterItemTables();
    RegisterContentTables();
    RegisterScreenTables();
}
