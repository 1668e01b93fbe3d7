/*
 * Brings team screens, pop-ups and single widgets into chosen states so that pictures of them can
 * be taken. Whole screens are opened with Show and steered by taps on object names or by direct
 * calls, while Place puts up a single part that is then filled by hand. Take names a picture in
 * the middle of a case. State the screen depends on, such as owned heroes, a clan or a running
 * battle, is set up before the screen opens.
 */
#include "pictures/Pictures.h"

#include "net/RestApiManager.h"
#include "screens/team/TeamWidgets.h"
#include "screens/team/UIBattleStat.h"
#include "screens/team/UICharacterListViewer.h"
#include "screens/team/UICharacterSlide.h"
#include "screens/team/UICharacterSort.h"
#include "screens/team/UIContentTeam.h"
#include "screens/team/UIFilter.h"
#include "screens/team/UIPopupHelperSelect.h"
#include "screens/team/UIPvpTab.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "state/ranking/PvPTeam.h"
#include "support/game/LobbyTest.h"
#include "tables/battle/Stage_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/cells/CharacterCell.h"
#include "ui/panels/PotentialStatText.h"

PICTURE(UITeam) {
    Show<UITeam>({{UIOption::Tid, "stage_main_01_03"}});
    Take("formed");
    TakeForHelp("battle_team", "recommendObj");
    // The place view is closed with Cancel before the quick pop-up is opened, so the two pictures
    // don't overlap.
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
    // The second tap is made only if the first one hit, so a missing reset button isn't hidden by
    // a successful Submit.
    ASSERT_TRUE(Tap("ResetFilter") && Tap("Submit"));
    ASSERT_TRUE(Tap("includeHaveCharacterButton"));
    ASSERT_TRUE(Tap("SortBy"));
}

PICTURE(WholeRoster) {
    // The heroes are added before the list is shown, so that it opens with the full roster.
    Edit([](server::Player& player) {
        // The counter moves on only for heroes that pass the party_page_print check, so skipped
        // rows leave no gaps in the pattern. Hero number 13 gets B 2, F false and A 3. As 11, 3
        // and 5 share no factor, a combination comes back only after 165 heroes.
        for (int step = 0; const auto& hero : shorthands::Tables().Character_PC_Table().DataArray()) {
            if (!hero.party_page_print) continue;
            player.AddHero(hero.tid);
            player.Hero(hero.tid).Set("B", step % 11);
            player.Hero(hero.tid).Set("F", step % 3 == 0);
            // The increment belongs in the last of the three calls; earlier, the values of one
            // hero would come from two different steps.
            player.Hero(hero.tid).Set("A", step++ % 5);
        }
    });
    Show<UICharacterListViewer>();
    Take("first");
    // Eight drags of 800 each take the list to its end; a much longer roster needs more of them.
    for (int pulls = 0; pulls < 8; ++pulls) Drag({900, 100}, {900, 900});
    Take("last");
    Show<UITeam>({{UIOption::Tid, "stage_main_01_03"}}).OnClickAutoOrganizationButton();
    Take("team");
    ASSERT_TRUE(Tap("Place1"));
}

PICTURE(UIPopupHelperSelect) {
    Show<UIPopupHelperSelect>({{UIOption::Index, "Helper 1"}, {UIOption::Int, 0}});
}

PICTURE(TeamParts) {
    // The row is dereferenced at once, so this stage has to stay in the table.
    Place<UIContentTeam>("parts/ContentTeam").Show(*shorthands::Tables().Stage_Table()["stage_main_01_03"]);
}

PICTURE(TeamWidgets) {
    Place<TeamNewSlot>("team/HeroLine").UpdateUI("CH_noa_01");
    Place<TeamNewSlot>("team/HeroLine").UpdateUI("");
    Place("team/ResultSlot");
    Place<UITeamStrikerToggleButton>("team/StrikerToggle").Init(true, {});
    Place<UITeamSelectButton>("team/SelectButton").OnClickTeam();
    Place<UIContentPresetButton>("team/ContentPreset").SetSelected(true);
    Place<UIFilterButtonBase>("parts/FilterOption").Toggle();
    Place("team/ListButton");
    auto& striker = Place<UITeamSlotStrikerOption>("team/StrikerOption");
    striker.ShowStat("CH_noa_01");
    striker.GetInChildren<UITeamSlotStrikerOptionText>()->SetText(1234.5f, 1300);
    Place<UICharacterSort>("team/ShortSort").Init();
    Place<UICharacterFilter>("team/GradeFilter").OnClickOpenFilter();
    Place<PotentialStatText>("parts/PotentialStat")
        .Show(Consts::STAT_APPLY::attack, {Consts::OPT_TYPE::rate, 250});
    Place<UIAddStat>("parts/AttackAttribute").Init("CH_noa_01");

    auto& tab = Place<UIPvpTab>("parts/PvpTab");
    tab.SetTabTitle("str_stage_pvp_popup_name_01");
    tab.Active(true);
    PvPTeam side;
    // The configuration has to be created before its name can be set; emplace does so and hands
    // back the new object.
    side.Config.emplace().Name = "Marigold";
    side.CombatPower = 12'345;
    Place<UIPvpTierInfo>("parts/PvpSide").Show(side);
    // The hero part wants a rectangle as well, and a second placed widget lends its own.
    Place<UIPvpCharacter>("parts/PvpHero").Show("CH_noa_01", RectTransform::Of(Place("team/ContentPreset")));
    Pass(0.2f);
    EXPECT_TRUE(Tap("Current") && Tap("SR"));
}

PICTURE(UITeamWithHelpers) {
    // The join is awaited, so membership is settled before the event's team screen opens.
    ASSERT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
    Show<UITeam>({{UIOption::Tid, "event_moon_01"}});
    Take("event");
    Show<UITeam>({{UIOption::Tid, "stage_main_01_03"}}).OnClickTeamSlot(nullptr, 2);
    Pass(1);
    ASSERT_TRUE(Tap("helperBTN"));
}

PICTURE(UITypeInfoPopup) { UIManager::Instance()->Show("UITypeInfoPopup"); }
PICTURE(UISynergyInfoPopup) { UIManager::Instance()->Show("UISynergyInfoPopup"); }

PICTURE(UICharacterSlide) {
    auto& slide = Place<UICharacterSlide>("UICharacterSlide");
    slide.Init({}, Consts::CHAR_TYPE::pc);
    slide.SettingInit();
    slide.SelectSlideCell(1);
    slide.OnClickOpenBigScroll();
}

PICTURE(UIBattleStat) {
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_dedoze_01"}, 5);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    // The numbers come from a real fight: the wait ends once the first hero has dealt more than
    // 1000 damage, and the case fails if that takes too long.
    ASSERT_TRUE(WaitFor([] { return Hero(0).BattleStat->AttackDamage > 1000; }, 60));
    auto& stats = Place<UIBattleStat>("UIBattleStat");
    stats.Show(false, true);
    Take("stage");

    // The layout for the arena, with the same heroes on both sides.
    world.Find("normalObj")->SetActive(false);
    // The arena layout is found as the last child, so a child added behind it in the prefab would
    // be taken instead.
    Object& arena = *stats.GetObject().Children().back();
    arena.SetActive(true);
    for (const std::string_view side : {"pvpMyInfos", "pvpEnemyInfos"}) {
        const auto rows = world.Find(side)->GetAllInChildren<UIBattleStatInfo>();
        // Both sides get the same players; just the last argument differs, false for pvpMyInfos
        // and true for pvpEnemyInfos.
        UIBattleStat::UpdateBattleStat(Battle().Players(), {rows.begin(), rows.end()}, true,
                                       side != "pvpMyInfos");
    }
    stats.UpdateResult(true);
}

PICTURE(UILobbySetting) {
    ASSERT_TRUE(GoToLobby());
    UIManager::Instance()->Show("UILobbySettingPreview");
    Take("slots");
    ASSERT_TRUE(Tap("Lobby2"));
    Pass(1);
    // The cell is clicked through its component, as the test looks for the first hero in the list
    // and not for a certain name.
    world.Find("charList")->GetInChildren<CharacterCell>(false)->OnClickCell();
    Take("hero");
    ASSERT_TRUE(Tap("BackgroundTab"));
}
