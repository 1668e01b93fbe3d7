#include "tables/TableComponents.h"

#include "engine/object/Registration.h"
#include "tables/TableManager.h"

void RegisterTableComponents() {
    REGISTER_COMPONENT(TableManager, SingletonBase);
    RegisterHeroTables();
    RegisterBattleTables();
    RegisterItemTables();
    RegisterContentTables();
    RegisterScreenTables();
}
