/*
 * Pictures the hero screen and its growth pages for a hero who is new, not owned or well grown,
 * and then the results of growing. The player's items and progress are changed first, then the
 * lobby is entered, and only then is UICharacter shown, with the page chosen by EnumType. Taps are
 * asserted, so a scene ends at the first widget it can't find. A Pass or a few frames lie between
 * a tap and whatever relies on its result.
 */
#include "pictures/Pictures.h"

#include "screens/character/UICharacter.h"
#include "screens/character/growth/UIReinforceResultUI.h"
#include "support/game/LobbyTest.h"
#include "ui/dialogs/PlaceholderScreens.h"

PICTURE(UICharacter) {
    ASSERT_TRUE(GoToLobby());
    Show<UICharacter>({{UIOption::Tid, "CH_noa_01"}});
    Pass(1);
    Take("own");
    TakeForHelp("char_info", "submitButton");
    ASSERT_TRUE(Tap("Details"));
    Take("stats");
    // The details are closed first, so that the button for the character list can be reached.
    ASSERT_TRUE(Tap("OnClickClose"));
    ASSERT_TRUE(Tap("OnClickShowCharacterList"));
    Pass(0.5f);
}

PICTURE(HeroWhoIsNotOwned) {
    // Gives pieces of the hero but not the hero, who therefore stays unowned.
    Give({{"i_piece_CH_canna_01", 12}});
    ASSERT_TRUE(GoToLobby());
    using Page = CharacterMainMenuType;
    // Info comes last and is the one page without a Take, so it is what the scene leaves on
    // screen.
    for (const Page page :
         {Page::Skill, Page::Equip, Page::Limit, Page::rebalance, Page::LikeAbility, Page::Info}) {
        Show<UICharacter>({{UIOption::Tid, "CH_canna_01"}, {UIOption::EnumType, page}});
        Pass(1);
        if (page != Page::Info) Take(std::string(NameOf(page)));
    }
}

PICTURE(HeroPages) {
    Give({{"i_piece_CH_noa_01", 30}, {"i_exp_pellet_02", 5}, {"i_equip_option_change_01", 3}});
    // The steps are asked for in order, 1 and then 2, each awaited before the next.
    for (const int level : {1, 2})
        ASSERT_TRUE(Await(Session().BreakthroughCharacter("CH_noa_01", level, "")));
    ASSERT_TRUE(GoToLobby());
    using Page = CharacterMainMenuType;
    for (const Page page : {Page::Growth, Page::Equip, Page::Limit, Page::rebalance, Page::LikeAbility}) {
        Show<UICharacter>({{UIOption::Tid, "CH_noa_01"}, {UIOption::EnumType, page}});
        Pass(1);
        Take(std::string(NameOf(page)));
        if (page == Page::Limit) TakeForHelp("char_breakthrough", "OnClickQuickSelectButton");
        if (page == Page::rebalance) TakeForHelp("char_ability", "Slot1");
        if (page == Page::LikeAbility) TakeForHelp("char_profile", "recordSlotList");
        if (page == Page::rebalance) {
            ASSERT_TRUE(Tap("OnClickShowOptionDescPopup"));
            Pass(0.5f);
            Take("options");
            // The description has to go before "Slot1" is tapped further down.
            ASSERT_TRUE(Tap("OnClickClose"));
        }
        // Each page has one control that leads to its second state, pictured as "Growth_more" and
        // so on. "VoiceTab" is the fallback and fits only because LikeAbility is the one page left
        // over; a page added to the list needs a branch of its own.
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

PICTURE(GrownHero) {
    Edit([](server::Player& player) {
        player.Hero("CH_noa_01").Set("L", 20);
        player.Section("likeabilityinfo")["CH_noa_01"].Set("L", 8);
        // Grants one piece for each slot, "equip_01_aries_t2" to "equip_06_aries_t2".
        for (const char* slot : {"01", "02", "03", "04", "05", "06"})
            player.Grant(std::string("equip_") + slot + "_aries_t2", 1);
    });
    ASSERT_TRUE(GoToLobby());
    using Page = CharacterMainMenuType;
    const auto show = [&](Page page) {
        Show<UICharacter>({{UIOption::Tid, "CH_noa_01"}, {UIOption::EnumType, page}});
        Pass(1);
    };
    show(Page::Awaken);
    Take("awaken");
    show(Page::LikeAbility);
    ASSERT_TRUE(Tap("VoiceTab"));
    // Gives the voice tab two frames to fill its list before a slot in it is tapped.
    Frames(2);
    ASSERT_TRUE(Tap("voiceSlotPrefab"));
    Pass(0.5f);
    Take("voice");
    ASSERT_TRUE(Tap("Slot2"));
    Pass(0.5f);
    Take("record");
    show(Page::Equip);
    ASSERT_TRUE(Tap("OnClickShowRecommendPopupButton"));
    Frames(2);
    ASSERT_TRUE(Tap("ForStages"));
    Settle();
    Pass(0.5f);
    Take("outfit");
    TakeForHelp("char_equip", "setEffectText");
    ASSERT_TRUE(Tap("OnClickShowDetailStat"));
    Pass(0.5f);
}

PICTURE(UIReinforceResultUI) {
    // Takes the options by value and adds the type to its own copy, so each call lists just what
    // is particular to its result.
    const auto show = [&](ReinforceUIType type, UIOptions options) {
        options.Set(UIOption::EnumType, type);
        Show<UIReinforceResultUI>(options);
        Pass(0.5f);
    };
    // Current and After list the same three figures in the same order: 320 becomes 450, 300
    // becomes 410 and 3200 becomes 4450.
    show(ReinforceUIType::Level, {{UIOption::Current, std::vector{320.0f, 300.0f, 3200.0f}},
                                  {UIOption::After, std::vector{450.0f, 410.0f, 4450.0f}},
                                  {UIOption::Data, 1},
                                  {UIOption::Int, 11}});
    Take("level");
    show(ReinforceUIType::Awaken, {{UIOption::Int, 20}, {UIOption::Int2, 30}, {UIOption::Value, 1}});
    Take("awaken");
    show(ReinforceUIType::Skill, {{UIOption::Name, "CH_noa_01_skill_activeA_01"}});
    Take("skill");
    // Value is a text id here, where the Awaken result takes a number.
    show(ReinforceUIType::Limit, {{UIOption::Value, "str_breakthrough_stats"}});
}

PICTURE(UIClassInfoPopup) { Show<UIClassInfoPopup>(); }
