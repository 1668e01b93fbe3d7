#include "pictures/Pictures.h"

#include "screens/character/UICharacter.h"
#include "support/game/LobbyTest.h"
#include "ui/dialogs/PlaceholderScreens.h"

PICTURE(UICharacter) {
    ASSERT_TRUE(GoToLobby());
    Show<UICharacter>({{UIOption::Tid, "CH_noa_01"}});
    Pass(1);
    Take("own");
    ASSERT_TRUE(Tap("Details"));
    Take("stats");
    ASSERT_TRUE(Tap("uiStatInfo/Window/OnClickClose"));
    ASSERT_TRUE(Tap("OnClickShowCharacterList"));
    Pass(0.5f);
    Take("list");
    Show<UICharacter>({{UIOption::Tid, "CH_canna_01"}});
    Pass(1);
}

PICTURE(UIClassInfoPopup) { Show<UIClassInfoPopup>(); }
