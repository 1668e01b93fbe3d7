/*
 * Pictures the lobby in several looks, and a handful of screens opened by name. For each look the
 * lobby test sets a table row, refreshes, waits and takes a picture; the last look, like the
 * single screens, is left for TearDown.
 */
#include "pictures/Pictures.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "support/game/LobbyTest.h"
#include "tables/TableManager.h"
#include "tables/screens/Lobby_Table.h"

PICTURE(UILobby) {
    State().NeedWelcome = true;
    ASSERT_TRUE(GoToLobby());
    // Without a talk box the test fails but goes on, so the looks are still pictured.
    EXPECT_TRUE(WaitFor([&] { return world.Find("talkBox") != nullptr; }));
    CustomLobbyManager& presets = *CustomLobbyManager::Instance();
    for (const std::string look : {"default", "bg_plaza", "bg_forest"}) {
        // The row is dereferenced at once, so each look needs one in the table, such as
        // lobby_bg_plaza.
        presets.ActiveTableData(*TableManager::Instance()->Lobby_Table().GetData("lobby_" + look));
        presets.RefreshLobby();
        Pass(look == "default" ? 20 : 5);  // for the clouds and the heroes to come
        Take(look);
    }
    presets.ActiveTableData(*TableManager::Instance()->Lobby_Table().GetData("lobby_illust_threads"));
    presets.RefreshLobby();
}

PICTURE(UIMenu) {
    UIManager::Instance()->Show("UIInventory");
    UIManager::Instance()->Show("UIMenu");
}
PICTURE(UIAttendance) { UIManager::Instance()->Show("UIAttendance", {{UIOption::Tid, "attendance_new"}}); }
PICTURE(UIAttendance28) {
    UIManager::Instance()->Show("UIAttendance28", {{UIOption::Tid, "attendance_daily"}});
}
PICTURE(UIHelperCollection) { UIManager::Instance()->Show("UIHelperCollection"); }

PICTURE(UIHelper) {
    UIManager::Instance()->Show("UIHelper",
                                {{UIOption::EnumType, Consts::HELP_LOCATION_TYPE::content_trial}});
}

PICTURE(UIEventPopup) {
    UIManager::Instance()->Show("UIEventPopup");
    Settle();
}
