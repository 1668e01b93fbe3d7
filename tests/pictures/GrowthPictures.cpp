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
    ASSERT_TRUE(Tap("OnClickClose"));
    ASSERT_TRUE(Tap("OnClickShowCharacterList"));
    Pass(0.5f);
    Take("list");
    Show<UICharacter>({{UIOption::Tid, "CH_canna_01"}});
    Pass(1);
}

PICTURE(HeroPages) {
    Give({{"i_piece_CH_noa_01", 30}, {"i_exp_pellet_02", 5}, {"i_equip_option_change_01", 3}});
    for (const int level : {1, 2})
        ASSERT_TRUE(Await(Session().BreakthroughCharacter("CH_noa_01", level, "")));
    ASSERT_TRUE(GoToLobby());
    using Page = CharacterMainMenuType;
    for (const Page page : {Page::Growth, Page::Equip, Page::Limit, Page::rebalance, Page::LikeAbility}) {
        Show<UICharacter>({{UIOption::Tid, "CH_noa_01"}, {UIOption::EnumType, page}});
        Pass(1);
        Take(std::string(NameOf(page)));
        const char* more = page == Page::Growth      ? "OnClickAutoSelect"
                           : page == Page::Equip     ? "OnClickShowRecommendPopupButton"
                           : page == Page::Limit     ? "OnClickQuickSelectButton"
                           : page == Page::rebalance ? "Slot1"
                                                     : "VoiceTab";
        ASSERT_TRUE(Tap(more));
        Pass(1);
        Take(std::string(NameOf(page)) + "_more");
    }
}

PICTURE(UIClassInfoPopup) { Show<UIClassInfoPopup>(); }
