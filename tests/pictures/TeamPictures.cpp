#include "pictures/Pictures.h"

#include "screens/team/UICharacterListViewer.h"
#include "screens/team/UIContentTeam.h"
#include "screens/team/UIPopupHelperSelect.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"

PICTURE(UITeam) {
    Show<UITeam>({{UIOption::Tid, "stage_main_01_03"}});
    Take("formed");
    ASSERT_TRUE(Tap("Place2"));
    Take("place");
    ASSERT_TRUE(Tap("Cancel"));
    ASSERT_TRUE(Tap("OnClickShowQuickPopup"));
    Pass(0.2f);
    ASSERT_TRUE(Tap("Quick3"));
    Take("quick");
    ASSERT_TRUE(Tap("Cancel"));
    ASSERT_TRUE(Tap("OnClickNextPresetButton"));
}

PICTURE(UICharacterListViewer) {
    Show<UICharacterListViewer>();
    Pass(1);
    ASSERT_TRUE(Tap("Filter"));
    Frames(1);
    ASSERT_TRUE(Tap("red"));
    Take("filter");
    UIManager::Instance()->GoBack();
    ASSERT_TRUE(Tap("includeHaveCharacterButton"));
    ASSERT_TRUE(Tap("SortBy"));
}

PICTURE(UIPopupHelperSelect) {
    Show<UIPopupHelperSelect>({{UIOption::Index, "Helper 1"}, {UIOption::Int, 0}});
}

PICTURE(TeamParts) {
    Place<UIContentTeam>("parts/ContentTeam").Show(*shorthands::Tables().Stage_Table()["stage_main_01_03"]);
}
