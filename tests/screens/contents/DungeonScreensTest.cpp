/*
 * Plays the dungeons, the boss path, the challenge road and the endless road as a player would,
 * and checks what each win opens, pays and remembers. The level dungeons share one parameterised
 * test, fed with a row for each screen; the others have tests of their own. Most start with
 * OpenContent or a direct jump, enter with uiCombatButton, and let WinsAndReturns bring them back
 * to the screen they left. Progress that a test only needs as a start is given by Win, without a
 * battle.
 */
#include "engine/content/Assets.h"
#include "engine/ui/Slider.h"
#include "screens/contents/ContentTest.h"
#include "screens/contents/dungeons/ContentNodeCell.h"
#include "screens/contents/dungeons/UILevelDungeon.h"
#include "screens/contents/ranked/UITotalBoss.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/StageCells.h"
#include "ui/lists/RecycleScroll.h"

namespace {

using DungeonScreensTest = ContentTest;

// One row of the parameterised test. Tab and place count from 0 and go to OpenContent as they are;
// stage is the first level's id, which the battle must turn out to be.
struct Dungeon {
    int tab;
    int place;  // on that tab
    std::string screen;
    // Left empty where the screen has no themes, and then no tab is tapped.
    std::string theme;  // the tab to choose there
    std::string stage;
};

// GoogleTest finds this by its name and prints the stage for a failing row, where it would
// otherwise print the raw bytes.
void PrintTo(const Dungeon& dungeon, std::ostream* out) { *out << dungeon.stage; }

class LevelDungeonTest : public ContentTest, public testing::WithParamInterface<Dungeon> {};

TEST_P(LevelDungeonTest, IsPlayedFromTheLobbyAndOpensItsNextLevel) {
    const Dungeon& dungeon = GetParam();
    ASSERT_NO_FATAL_FAILURE(OpenContent(dungeon.tab, dungeon.place, dungeon.screen));
    if (!dungeon.theme.empty()) TapsBelow(*Seen("tabMenu"), dungeon.theme);
    const auto panelIsOpen = [&] {
        return Screen(dungeon.screen).Get<UILevelDungeon>()->InfoSide().IsOpen();
    };

    // The second level is tried first, while it is locked: it must answer with a toast and leave
    // the panel shut. After the win the same cell has to open the panel.
    TapsCell<ContentNodeCell>(1, "lockBtn");
    ExpectToast("str_lock_level_before");
    EXPECT_FALSE(panelIsOpen());
    TapsCell<ContentNodeCell>(0, "OnClickOpenInfo");
    Taps({"uiCombatButton"});
    ASSERT_TRUE(WinsAndReturns(dungeon.stage));

    ASSERT_TRUE(Reaches(dungeon.screen));
    EXPECT_EQ(Screen(dungeon.screen).GetInChildren<Slider>()->Value(), 1);
    EXPECT_EQ(TextOf(Screen(dungeon.screen), "stageNoTMP"), "01") << "the panel is open again";
    // With the currency of this stage at 0, the sweep can't be paid, so its button has to offer
    // the purchase.
    State().UpdateCurrency(shorthands::Tables().Stage_Table()[dungeon.stage]->need_cost_type, 0);
    Taps({"sweepButtonObj"});
    EXPECT_TRUE(InSight("UIPopupPurchaseGoods")) << "the ticket that a sweep lacks";
    PressKey(KeyCode::Escape);
    Rest();
    TapsCell<ContentNodeCell>(1, "OnClickOpenInfo");
    EXPECT_TRUE(panelIsOpen());
    Taps({"OnClickCloseInfo"});
    EXPECT_FALSE(panelIsOpen());
    Taps({"OnClickBack"});
    EXPECT_TRUE(InSight("UIContent"));
    // The way back must lead to the tab the player came from, not to the first one. The row on tab
    // 1 is the one that tells the two apart.
    EXPECT_EQ(TabOfList(), dungeon.tab);
}

// The screen's name becomes part of the test's name. GoogleTest wants these unique and made of
// letters, digits and underscores, so a second row for the same screen would need another naming.
INSTANTIATE_TEST_SUITE_P(Each, LevelDungeonTest,
                         testing::Values(Dungeon{0, 0, "UIElementalDungeon", "Blue",
                                                 "con_elemental_blue_lv1"},
                                         Dungeon{0, 1, "UIGoldDungeon", "", "con_gold_01_lv1"},
                                         Dungeon{0, 2, "UIExpDungeon", "", "con_exp_01_lv1"},
                                         Dungeon{0, 3, "UIPositionDungeon", "Ranger", "con_position_03_lv1"},
                                         Dungeon{1, 1, "UIBossDungeon", "", "con_relay_boss_02_lv1"}),
                         [](const auto& test) { return test.param.screen; });

// Its button lies where the battle's result was tapped away.
TEST_F(DungeonScreensTest, TapsOnTheWayBackBeginABattleOnlyIfHeGoesOnForLong) {
    Screens().GoContent("con_gold_01_lv1");
    Rest();
    // Measured now, because the button is out of reach during the battle and the later taps go to
    // a bare position.
    const glm::vec2 place = MiddleOf(*Seen("uiCombatButton"));
    Taps({"uiCombatButton"});
    ASSERT_TRUE(WaitFor(
        [] { return GameManager::CurrentBattle() && GameManager::CurrentBattle()->CanUseController(); }));
    Screens().GoContent("con_gold_01_lv1");
    // One tap and 0.4 seconds, then whether the player is still on the dungeon's screen.
    const auto taps = [&] {
        TouchFor(place);
        Pass(0.4f);
        return InSight("UIGoldDungeon");
    };
    ASSERT_TRUE(WaitFor(taps));
    // Counting starts at 1 for the tap that ended the wait. Four more leave the screen standing,
    // which makes 5 times 0.4, or two seconds; the next one begins the battle. The limit of 10
    // ends the loop if no battle ever begins.
    int more = 1;
    while (taps() && more < 10) ++more;
    EXPECT_EQ(more, 5) << "two seconds";
}

TEST_F(DungeonScreensTest, TheLevelsStayWhereThePlayerLeftThemBesideTheOpenPanel) {
    Screens().Show("UIGoldDungeon");
    Rest();
    TapsCell<ContentNodeCell>(0, "OnClickOpenInfo");
    // Scrolled to the far end, so that a list set back to its start, or to the level in the panel,
    // would show in the position.
    auto& levels = *Screen("UIGoldDungeon").GetInChildren<RecycleScroll>();
    levels.OnValueChagedScrollbar(1);
    const auto place = [&] { return levels.ContentRect()->AnchoredPosition().x; };
    Rest();
    const float left = place();
    Screens().Show("UIBook");
    Rest();
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_TRUE(Seen("uiCombatButton"));
    EXPECT_EQ(place(), left);
}

// Cell 2 stands for floor 003, which the player can look at but hasn't reached. moveCurrentBtn
// leads back to the current floor, so the battle is con_cave_001. After the win the same button,
// pressed from the first floor, leads to 002, and the supply level has gone from 0 to 1.
TEST_F(DungeonScreensTest, TheChallengeRoadLeadsToItsNextFloorAndRaisesTheSupplies) {
    EXPECT_EQ(State().GetSupplyLevel(), 0);
    ASSERT_NO_FATAL_FAILURE(OpenContent(2, 0, "UIDungeon"));
    TapsCell<RoadDungeonCell>(2);
    EXPECT_EQ(TextOf(Screen("UIDungeon"), "stageNoTMP"), "003");
    Taps({"moveCurrentBtn", "uiCombatButton"});
    ASSERT_TRUE(WinsAndReturns("con_cave_001"));

    ASSERT_TRUE(Reaches("UIDungeon"));
    EXPECT_EQ(State().GetSupplyLevel(), 1);
    TapsCell<RoadDungeonCell>(0);
    Taps({"moveCurrentBtn"});
    EXPECT_EQ(TextOf(Screen("UIDungeon"), "stageNoTMP"), "002");
}

TEST_F(DungeonScreensTest, ABossOnAPathOpensItsStageOnceTheOneBeforeIsBeaten) {
    SharedList<ContentBossCellData> path;
    for (const char* tid : {"con_relay_boss_01_lv1", "con_relay_boss_01_lv2"})
        path.push_back(std::make_shared<ContentBossCellData>(tid));
    auto& cell =
        *Assets::Current().Instantiate("ContentBossCell", &Screen("UILobby"))->Get<ContentBossCell>();
    // One cell is given both levels and switched between them. Index 1 comes first, so that index
    // 0 also proves that the lock is taken away again when the cell is reused.
    cell.SetData(path);
    cell.UpdateCellData(1);
    EXPECT_TRUE(Seen("lockButton"));
    cell.UpdateCellData(0);
    EXPECT_FALSE(Seen("lockButton"));

    Press(cell.GetObject(), "nodeRect");
    Rest();
    Taps({"uiCombatButton"});
    // The monsters are weakened because this test is about the path and not about whether the team
    // can beat the boss.
    EXPECT_TRUE(WinsAndReturns("con_relay_boss_01_lv1", Monsters::Weakened));
}

TEST_F(DungeonScreensTest, TheStarsOfTheChallengeRoadPayOnce) {
    Win({"con_cave_001", "con_cave_002", "con_cave_003"});
    ASSERT_NO_FATAL_FAILURE(OpenContent(2, 0, "UIDungeon"));
    EXPECT_EQ(TextOf(Screen("UIDungeon"), "starsRewardTMP"), "<color=#9b8cff>3</color> / 15");
    const int cash = State().GetAmount("i_cash");
    Taps({"uiStarReward", "activeObj"});
    EXPECT_EQ(State().GetAmount("i_cash"), cash + 50);

    // A new log-in shows that the payment is remembered beyond the screen and the state that took
    // it.
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    ASSERT_NO_FATAL_FAILURE(OpenContent(2, 0, "UIDungeon"));
    Taps({"uiStarReward"});
    EXPECT_FALSE(Seen("activeObj"));
}

// With floor 28 won, the battle starts at con_road_029 and runs on into floor 30 without a stop,
// so one entry clears two floors. That is why the display goes from 28 to 30, and why the dish
// must be used up once and not twice.
TEST_F(DungeonScreensTest, TheEndlessRoadIsPlayedAndRanked) {
    Win({"con_road_028"});
    const int cash = State().GetAmount("i_cash");
    const std::string dish = "i_cook_fish_soup_01";
    const int dishes = State().GetAmount(dish);
    // Set before the battle begins, since the dish is counted again after it.
    ASSERT_TRUE(Await(Session().SetFood("infinity", dish)));
    Taps({"OnClickStage", "OnClickOpenInfinity"});
    ASSERT_TRUE(Reaches("UIInfinity"));
    EXPECT_EQ(TextOf(Screen("UIInfinity"), "clearTMP"), "Floor 28");
    EXPECT_TRUE(Seen("firstClearObj") && !Seen("acquiredObj"));
    Taps({"uiCombatButton"});
    ASSERT_TRUE(WinsAndReturns("con_road_029", Monsters::Weakened));

    ASSERT_TRUE(Reaches("UIInfinity"));
    EXPECT_EQ(TextOf(Screen("UIInfinity"), "clearTMP"), "Floor 30");
    // At least 130, so that other cash won on the way doesn't break the test.
    EXPECT_GE(State().GetAmount("i_cash"), cash + 30 + 100) << "for the first clears";
    EXPECT_EQ(State().GetAmount(dish), dishes - 1) << "one for both floors";
    EXPECT_EQ(TextOf(Screen("UIInfinity"), "stageNoTMP"), "30") << "the last floor is offered again";
    EXPECT_TRUE(Seen("firstClearObj") && Seen("acquiredObj"));
    // The ranking shows the player's name, so he gets one that the test can recognise in his row.
    ASSERT_TRUE(Await(Session().SetUserName("Wanderer")));
    Taps({"OnClickGoRank"});
    ASSERT_TRUE(Reaches("UIInfinityRank"));
    EXPECT_EQ(TextOf(*Seen("myRankCell"), "nameTMP"), "Wanderer");
}

}  // namespace
