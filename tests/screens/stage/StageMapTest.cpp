/*
 * Checks the map and the screens around it: locks, scrolling, the panel beside the nodes, presets,
 * notices and side stages. Most tests first set up past wins with WinFirst, which ends in the
 * lobby so that the next screen is opened afresh, and then use GoTo or Show and tap. TapsNode goes
 * through the event system, so a node that is covered or locked counts as not reached. NodeOf
 * returns the tappable rectangle itself, for tests that measure where a node lies.
 */
#include "combat/units/AIModule.h"
#include "core/ResourceManager.h"
#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/window/Screen.h"
#include "screens/contents/hub/UIContent.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/StageItemCell.h"
#include "screens/stage/maps/StageNodeCell.h"
#include "screens/stage/maps/UIChapter.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "story/tutorial/TutorialManager.h"
#include "support/TestLog.h"
#include "support/game/RoadTest.h"
#include "ui/cells/ItemCellData.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/FadeController.h"

namespace {

const std::vector<std::string> WholeFirstChapter = {
    "stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04", "stage_main_01_05"};

class StageMapTest : public RoadTest {
protected:
    void WinFirst(const std::vector<std::string>& stageTids) {
        Win(stageTids);
        ASSERT_TRUE(GoToLobby());
    }

    // Says whether the finger reached the node itself, and not its lock or the panel.
    bool TapsNode(int index) {
        // Cells are told apart by DataIndex, not by their order in the tree, since a scrolling
        // list may use a cell for any node.
        for (const auto* node : Map().GetObject().GetAllInChildren<StageNodeCell>(false)) {
            if (node->DataIndex() != index) continue;
            Object& lock = *node->GetObject().Find("node/Medal/lockBtn");
            const bool isOpen = !lock.ActiveSelf();
            // An open node is tapped at the lock's parent, a locked one at the lock itself. The
            // second tap may well land, but the method still returns false because isOpen is
            // false.
            const bool reached = EventSystem::Current()->Tap(isOpen ? *lock.Parent() : lock);
            Rest();
            return reached && isOpen;
        }
        return false;
    }

    // What can be tapped of a node of any map; without an index, of its last one.
    static RectTransform* NodeOf(const RecycleScroll& map, int index = -1) {
        RectTransform* node = nullptr;
        int found = -1;
        for (const auto* cell : map.GetObject().GetAllInChildren<ScrollCell>(false)) {
            // Keeps the cell with the highest index: of cells 3, 5 and 4 the last is skipped and 5
            // remains. With an index given, the others are passed over. If nothing fits, the
            // result is null, and callers use it unchecked.
            if (cell->DataIndex() < found || (index >= 0 && cell->DataIndex() != index)) continue;
            found = cell->DataIndex();
            // Each kind of map names its tappable part differently, so all three names are tried.
            for (const char* name : {"Medal", "OnClickStageNode", "OnClickOpenInfo"})
                for (RectTransform* part : cell->GetObject().GetAllInChildren<RectTransform>(false))
                    if (part->Name() == name) node = part;
        }
        return node;
    }

    [[nodiscard]] bool WinsQuickly() {
        const bool isWon = WaitFor([] { return WeakenMonsters(), InSight("UIResult"); }, 300);
        // The result needs a moment before a level notice can lie over it. Such notices are
        // closed, so that the caller's next tap meets the result.
        Pass(1.5f);
        while (InSight("UIPopupAccountLvUp")) PressKey(KeyCode::Escape);
        return isWon;
    }
};

TEST_F(StageMapTest, TheLoadingScreenCoversTheMapItselfOnTheWayIntoABattle) {
    // The chapter screen is opened first so that there is something beneath the map that could
    // show through when the map goes.
    UIManager::Instance()->Show<UIChapter>();
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(WaitFor([] { return InSight("UILoading"); }));
    // At the first sight of the loading screen the map is still there behind it. It may leave only
    // once it is covered.
    EXPECT_TRUE(InSight("UIStage"));
    // Each pass checks and then moves one frame on, so ten frames in a row are seen and a single
    // black one is caught.
    for (int frame = 0; frame < 10; ++frame, Frames(1))
        EXPECT_FALSE(UIManager::Instance()->FadeController()->IsCovering()) << "black in frame " << frame;
    EXPECT_FALSE(InSight("UIStage"));
}

TEST_F(StageMapTest, LockedChaptersDifficultiesAndStagesSayWhatComesFirst) {
    auto& chapters = *UIManager::Instance()->Show<UIChapter>();
    Rest();
    Taps({"arrowRight"});
    TapsIn("Chapter_2", "lockBtn");
    EXPECT_EQ(Says("UIPopupAlert", "message"), "[Totem Valley] must be cleared first.");
    Taps({"OnClickOk"});
    // The focus is on chapter 2 already; a further step to the right must not carry it past.
    chapters.OnClickRighrArrow();
    EXPECT_EQ(chapters.FocusedChapter(), 2);

    // The list is moved by hand to between two stops, and FocusClosestItem has to settle it on the
    // nearer chapter, so that Chapter_1 can be tapped.
    chapters.GetInChildren<ScrollView>()->content->SetAnchoredPosition({-400, 0});
    chapters.FocusClosestItem();
    TapsIn("Chapter_1", "Card");
    TapsIn("Hard", "lockBtn");
    ExpectToast(State().StageLockMessage("lock_chapter_hard_01"));
    EXPECT_FALSE(Sees("VeryHard", "levelTabs"));

    ASSERT_TRUE(TapsNode(0));
    // The tap lands on the lock of the second node, so TapsNode says false, the panel stays shut
    // and the toast names what is missing.
    EXPECT_FALSE(TapsNode(1));
    EXPECT_FALSE(Map().InfoSide().IsOpen());
    ExpectToast(State().StageLockMessage("lock_main_01_02"));
}

TEST_F(StageMapTest, TheWheelGoesFromChapterToChapter) {
    const auto& chapters = *UIManager::Instance()->Show<UIChapter>();
    Rest();
    const auto turn = [&](float notches) {
        // The mouse is over the list one frame before the wheel turns, so the list already knows
        // that it is meant.
        InputEvents::Mouse({960, 500});
        Frames(1);
        InputEvents::Wheel(notches);
        Frames(2);
        const int chapter = chapters.FocusedChapter();
        // The focused chapter must also stand in the middle, within one pixel; the number alone
        // could be right while the list has stopped elsewhere.
        EXPECT_NEAR(MiddleOf(*Sees("Chapter_" + ToText(chapter), "UIChapter")).x, Screen::Width() / 2, 1);
        return chapter;
    };
    EXPECT_EQ(turn(-1), 2);
    // Half a notch moves nothing yet. It is kept, and the second half makes a whole one that leads
    // back to chapter 1.
    EXPECT_EQ(turn(0.5f), 2);
    EXPECT_EQ(turn(0.5f), 1) << "a touchpad's small steps";
    // While the button is held, the wheel must be ignored: a whole notch down would otherwise go
    // to chapter 2, as it did above.
    InputEvents::Key(KeyCode::Mouse0, true);
    EXPECT_EQ(turn(-1), 1) << "what is dragged would leap back with the next move";
    InputEvents::Key(KeyCode::Mouse0, false);
}

TEST_F(StageMapTest, EveryChosenNodeStaysInSightBesideThePanel) {
    WinFirst(WholeFirstChapter);
    for (int index = 0; const std::string& tid : WholeFirstChapter) {
        GoTo(tid);
        // The index goes up with the tid, so node 0 belongs to stage_main_01_01 and node 4 to
        // stage_main_01_05.
        EXPECT_TRUE(TapsNode(index++)) << tid;
        // The stages were won before, so the first reward in the list must no longer be one for a
        // first win.
        EXPECT_FALSE(Map().GetInChildren<UIStageRewardInfo>()->Rewards().front()->IsFirst) << tid;
    }
    Taps({"OnClickCloseInfo"});
    EXPECT_FALSE(Map().InfoSide().IsOpen());
}

TEST_F(StageMapTest, ThePanelHidesNothingOfTheLastNodeOfAnyMap) {
    std::vector<std::string> won;
    for (const Stage_TableData& stage : shorthands::Tables().Stage_Table().DataArray()) {
        using enum Consts::CONTENTS_TYPE_ID;
        // All stages of these kinds are won, so that the last node of each map below is open and
        // can be chosen.
        if (stage.contents_type_id == stage_main || stage.contents_type_id == event_main ||
            stage.contents_type_id == gold)
            won.push_back(stage.tid);
    }
    WinFirst(won);
    // A narrow, a common and a wide window, because the room beside the panel depends on the ratio
    // of width to height.
    for (const glm::ivec2 window : {glm::ivec2(1600, 1200), {1920, 1080}, {2400, 1080}}) {
        Screen::SetSize(window.x, window.y);
        Frames(2);
        for (const auto& [map, options] : std::initializer_list<std::pair<const char*, UIOptions>>{
                 {"UIStage", {{UIOption::Index, 1}}},
                 {"UIStage", {{UIOption::Index, 2}}},
                 {"UIEventStage", {{UIOption::Tid, std::string("201")}, {UIOption::Index, 1}}},
                 {"UIGoldDungeon", {}}}) {
            SCOPED_TRACE(testing::Message() << map << " at " << window.x << "x" << window.y);
            Object& screen = UIManager::Instance()->Show(map, options)->GetObject();
            Rest();
            RecycleScroll& nodes = screen.GetInChildren<NodeStrip>()->List();
            // A line far along the strip brings its end into view. NodeOf sees only the cells that
            // exist now, so without this it could return the last visible node instead of the last
            // of the map.
            nodes.FocusLine(1000, 0, true);
            ASSERT_TRUE(EventSystem::Current()->Tap(NodeOf(nodes)->GetObject()));
            Rest();
            const Object& panel = screen.GetInChildren<UIStageInfoSide>()->GetObject();
            // Worked out anew at each call, since the panel moves with the window. Corner 0 gives
            // its left edge and corner 2 below the node's right one.
            const auto edge = [&] { return panel.Get<RectTransform>()->WorldCorners()[0].x; };
            EXPECT_LE(NodeOf(nodes)->WorldCorners()[2].x, edge());
            // With 1600 the widths are 1900, 1300 and 1600 again. Ending at the first width gives
            // the next map the window that its trace names.
            for (const int width : {window.x + 300, window.x - 300, window.x}) {
                Screen::SetSize(width, window.y);
                Frames(2);
                // The node is looked up again after each change, because the list may have given
                // it another cell.
                EXPECT_LE(NodeOf(nodes)->WorldCorners()[2].x, edge()) << "in a window that is now " << width;
            }
        }
    }
}

TEST_F(StageMapTest, WithoutThePanelAMapStaysWhereItIsInAWindowOfAnotherSize) {
    WinFirst({"con_gold_01_lv1", "con_gold_01_lv2", "con_gold_01_lv3"});
    const Object& screen = UIManager::Instance()->Show("UIGoldDungeon")->GetObject();
    Rest();
    RecycleScroll& nodes = screen.GetInChildren<NodeStrip>()->List();
    // The panel is opened and closed once on purpose: a shift made for it must be forgotten and
    // not come back with the next window size.
    ASSERT_TRUE(EventSystem::Current()->Tap(NodeOf(nodes, 2)->GetObject()));
    Rest();
    Taps({"OnClickCloseInfo"});
    // From the start of the strip a position of 0 is expected, so any movement caused by the
    // resizing shows.
    nodes.FocusLine(0);
    for (const int width : {2400, 1920}) {
        Screen::SetSize(width, 1080);
        Frames(2);
        EXPECT_EQ(nodes.ContentRect()->AnchoredPosition().x, 0) << width;
    }
}

TEST_F(StageMapTest, AChapterOpensAtTheHighestDifficultyPlayedAndPaysForItsStars) {
    auto won = WholeFirstChapter;
    // Two wins at the harder level are enough to make it the highest played, though its other
    // stages are still open.
    won.insert(won.end(), {"stage_main_hard_01_01", "stage_main_hard_01_02"});
    WinFirst(won);
    EXPECT_EQ(UIManager::Instance()->Show<UIChapter>()->FocusedChapter(), 2);
    Rest();
    EXPECT_NEAR(MiddleOf(*Sees("Chapter_2", "UIChapter")).x, Screen::Width() / 2, 1);
    Taps({"arrowLeft"});
    TapsIn("Chapter_1", "Card");
    // This is the harder level's own count: two stages with three stars each make 6, and the total
    // is 15 instead of the normal 17.
    EXPECT_EQ(Says("UIStage", "starsRewardTMP"), "<color=#9b8cff>6</color> / 15");
    EXPECT_TRUE(Sees("reddot", "Normal")) << "stars wait where he doesn't look";
    EXPECT_TRUE(Sees("reddot", "Hard"));
    EXPECT_FALSE(Sees("reddot", "VeryHard"));

    // Read just before the reward is taken, so that the difference is the reward alone.
    const int cash = State().GetAmount("i_cash");
    Taps({"uiStarReward", "activeObj"});
    EXPECT_EQ(State().GetAmount("i_cash"), cash + 50);
    PressKey(KeyCode::Escape);
    PressKey(KeyCode::Escape);
    // The reward was taken here, so this tab has nothing left to announce.
    EXPECT_FALSE(Sees("reddot", "Hard"));
    Taps({"OnClickBack"});
    EXPECT_EQ(UIManager::Instance()->GetUIInSight<UIChapter>()->FocusedChapter(), 1) << "where he was";
    UIManager::Instance()->Show("UIMainStage");
    EXPECT_TRUE(Sees("reddot", "OnClickOpenStage"));
}

TEST_F(StageMapTest, ThePanelComesBackFromTheTeamScreenOnItsStage) {
    GoTo("stage_main_01_01");
    Taps({"OnClickShowUITeam", "OnClickBack"});
    EXPECT_TRUE(Map().InfoSide().IsOpen());
    EXPECT_TRUE(Tap("uiCombatButton"));
    EXPECT_TRUE(BattleBegins());
}

TEST_F(StageMapTest, TheBackKeyFoldsWhatThePanelHasUnfoldedBeforeItLeavesTheMap) {
    GoTo("stage_main_01_01");
    // Each card is opened and folded by itself. The panel must still be open after each, for the
    // same key would otherwise have closed it or left the map.
    for (const auto& [button, card] :
         {std::pair("uiStageStarList", "starsInfoObj"), std::pair("stageBuffButton", "stageBuffInfoObj")}) {
        Taps({button});
        EXPECT_TRUE(Sees(card, "UIStage"));
        PressKey(KeyCode::Escape);
        EXPECT_FALSE(Sees(card, "UIStage"));
        ASSERT_TRUE(Map().InfoSide().IsOpen());
    }
}

TEST_F(StageMapTest, TheChosenTeamStaysWhereverThePlayerGoesMeanwhile) {
    WinFirst({"stage_main_01_01"});
    // The pointer is kept, because the test asks at the end for this very team and not for one
    // that looks like it.
    const auto second = std::make_shared<SarnTeamData>();
    second->SarnInfos[0] = State().CharacterInfo.GetSarn("CH_shion_01");
    State().OrganizationInfo.SetTeam(Consts::CONTENTS_TYPE_ID::stage_main, 1, second);
    GoTo("stage_main_01_01");
    const auto goesBack = [&] {
        PressKey(KeyCode::Escape);
        Rest();
    };
    // Each way leaves the panel and comes back, or changes its stage. The formation screen even
    // turns to the next preset meanwhile, and that must not replace the choice made on the map.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"a sweep",
         [&] {
             Taps({"sweepButtonObj", "OnClickOk"});
             while (InSight("UIPopupAccountLvUp")) goesBack();
             Taps({"nextObj", "okObj"});
         }},
        {"the formation screen",
         [&] { Taps({"OnClickShowUITeam", "OnClickNextPresetButton", "OnClickBack"}); }},
        {"the bag",
         [&] {
             PressKey(KeyCode::I);
             Rest();
             goesBack();
         }},
        {"a hero",
         [&] {
             UIManager::Instance()->Show("UICharacter", {{UIOption::Tid, "CH_noa_01"}});
             Rest();
             goesBack();
         }},
        {"another stage", [&] { EXPECT_TRUE(TapsNode(1)); }},
        {"the lobby",
         [&] {
             Taps({"OnClickHome"});
             GoTo("stage_main_01_01");
         }},
    };
    for (const auto& [way, goes] : ways) {
        // Preset1 is tapped first so that Preset2 is a real change each time; otherwise a later
        // way could pass on a choice left by an earlier one.
        for (const char* preset : {"Preset1", "Preset2"}) TapsIn("presetTabs", preset);
        goes();
        // The name on the panel and the team in the state are checked separately, since one could
        // be right while the other has gone back to the first preset.
        EXPECT_EQ(Says("uiStageInfoSide", "TeamName"), "Team 2") << way;
        EXPECT_EQ(State().OrganizationInfo.GetTeam(), second) << way;
    }
}

TEST_F(StageMapTest, ATeamWithABorrowedHeroIsNotOfferedASweep) {
    WinFirst({"stage_main_01_01"});
    GoTo("stage_main_01_01");
    // A copy of the first team with a helper put in its second place. The first preset stays
    // without one, so the two differ in just what the sweep depends on.
    const auto second = std::make_shared<SarnTeamData>(*State().OrganizationInfo.GetTeam());
    second->SarnInfos[1] = std::make_shared<SarnInfo>("CH_canna_01", 5, CHARACTER_USE_TYPE::Helper);
    second->SarnInfos[1]->HelperTargetKey = "player_marigold";
    State().OrganizationInfo.SetTeam(Consts::CONTENTS_TYPE_ID::stage_main, 1, second);
    for (const auto& [preset, isOffered] : {std::pair{"Preset2", false}, {"Preset1", true}}) {
        TapsIn("presetTabs", preset);
        EXPECT_EQ(Sees("sweepButtonObj", "uiStageButtons") != nullptr, isOffered) << preset;
    }
    ShowStage("UIStageInfo", "stage_main_01_01");
    TapsIn("UIStageInfo", "Preset2");
    // The other screen shows the covered button instead of hiding it, and a tap on it has to give
    // the reason.
    TapsIn("UIStageInfo", "sweepDimd");
    ExpectToast("str_ui_team_formation_error_001");
}

TEST_F(StageMapTest, ABorrowedHeroCostsGoldAndLeavesTheTeamWhenTheMapOpens) {
    GoTo("stage_main_01_01");
    const auto team = State().OrganizationInfo.GetTeam();
    team->SarnInfos[1] = std::make_shared<SarnInfo>("CH_canna_01", 5, CHARACTER_USE_TYPE::Helper);
    team->SarnInfos[1]->HelperTargetKey = "player_marigold";
    // One less than the price: if it were 1000, he would have 999, so a check that is off by one
    // is found.
    State().UpdateCurrency("i_gold", State().UseHelperNeedGold - 1);
    Taps({"uiCombatButton", "OnClickOk"});
    ExpectToast("str_ui_stage_failed_goldshortage");

    Taps({"Cancel", "Preset2"});
    // Opening the map again is what removes the helper; until then he stays in the team although
    // the battle was refused.
    GoTo("stage_main_01_01");
    // The same team object is asked, and the place of the helper is left empty instead of the
    // third hero moving up.
    EXPECT_THAT(team->GetTids(), testing::ElementsAre("CH_noa_01", "", "CH_dedoze_01", ""));
}

TEST_F(StageMapTest, WhoHammersOnHisSkillsStillReadsTheResult) {
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    // The monsters are weakened until the stage has ended but the result isn't open yet, so the
    // taps below begin in the gap between the two.
    ASSERT_TRUE(WaitFor([] { return WeakenMonsters(), State().IsEndStage; }, 300));
    // Four times a second, in turn where the result has its button and on another skill.
    const glm::vec2 thumb(Screen::Width() * 0.87f, Screen::Height() * 0.085f),
        aside{0, Screen::Height() * 0.2f};
    // Returns how many taps were made before the condition held, 0 if it held at once and -1 if a
    // hundred weren't enough.
    const auto tapsUntil = [&](const std::function<bool()>& condition) {
        for (int taps = 0; taps < 100; ++taps) {
            if (condition()) return taps;
            // Even taps go to the skill above and odd ones to the button's place, so just every
            // second tap could close the result.
            TouchFor(taps % 2 ? thumb : thumb + aside);
            Pass(0.15f);
        }
        return -1;
    };
    // More than 0 rules out both failures: -1, when the result never came, and 0, when it was
    // there before the first tap.
    ASSERT_GT(tapsUntil([] { return InSight("UIResult"); }), 0);
    const int taps = tapsUntil([] { return !Sees("nextObj", "UIResult"); });
    // At four taps a second, three to six taps are about 0.75 to 1.5 seconds: the result isn't
    // tapped away at once, nor does its button stay dead for long.
    EXPECT_GE(taps, 3);
    EXPECT_LE(taps, 6);
}

TEST_F(StageMapTest, TheNoticesOfWhatAStageHasOpenedShowOnce) {
    WinFirst(WholeFirstChapter);
    // No battle is fought here, so the check for what the stage has opened is called by hand to
    // have notices waiting.
    State().CheckOpenUI("stage_main_01_05");
    GoTo("stage_main_01_05");
    ASSERT_TRUE(WaitFor([] { return InSight("UIUnlockPopup"); }));
    const auto message = [] { return Says("UIUnlockPopup", "unlockTMP"); };
    // Touches the middle of the screen and waits only 0.15 seconds, so that two touches in a row
    // count as hammering. The longer Pass(1) between them is what makes a notice ready to be
    // closed.
    const auto touch = [] {
        TouchFor(Screen::Size() / 2.0f);
        Pass(0.15f);
    };
    const std::string first = message();
    touch();
    EXPECT_EQ(message(), first) << "he meant to press what lay there before";
    Pass(1);
    touch();
    // The first notice has just closed, and the second must have a delay of its own instead of
    // sharing the one already over.
    const std::string second = message();
    EXPECT_NE(second, first);
    touch();
    EXPECT_EQ(message(), second) << "it came under a finger that goes on tapping";
    Pass(1);
    touch();
    EXPECT_FALSE(InSight("UIUnlockPopup"));
    GoTo("stage_main_01_05");
    // The wait is expected to run out: for three seconds no notice may come, because both have
    // been read.
    EXPECT_FALSE(WaitFor([] { return InSight("UIUnlockPopup"); }, 3));
}

TEST_F(StageMapTest, TheBackKeyReadsSuchANoticeAndATutorialPutsItOff) {
    WinFirst(WholeFirstChapter);
    State().CheckOpenUI("stage_main_01_05");
    GoTo("stage_main_01_05");
    EXPECT_TRUE(Opens("UIUnlockPopup"));
    // A tutorial takes the notice away without its having been read, so it must stay away while
    // the flag is set and return afterwards.
    TutorialManager::Instance()->isTutorialing = true;
    Frames(1);
    EXPECT_FALSE(InSight("UIUnlockPopup"));
    EXPECT_FALSE(WaitFor([] { return InSight("UIUnlockPopup"); }, 3));
    TutorialManager::Instance()->isTutorialing = false;
    EXPECT_TRUE(Opens("UIUnlockPopup"));
    // Two notices are waiting: the first Escape leads to the other one, the second closes that as
    // well.
    for (const bool another : {true, false}) {
        PressKey(KeyCode::Escape);
        EXPECT_EQ(InSight("UIUnlockPopup"), another);
    }
    // Neither press may have gone through to the map and closed it.
    EXPECT_TRUE(InSight("UIStage"));
    GoTo("stage_main_01_05");
    EXPECT_FALSE(WaitFor([] { return InSight("UIUnlockPopup"); }, 3));
}

TEST_F(StageMapTest, WhoGoesOnWithoutReadingSuchANoticeFindsItInTheLobbyAndAtTheNextStart) {
    WinFirst(WholeFirstChapter);
    State().CheckOpenUI("stage_main_01_05");
    GoTo("stage_main_01_05");
    // He leaves at once, before the notice can be read, so it has to be kept for the lobby.
    Taps({"OnClickHome"});
    EXPECT_TRUE(Opens("UIUnlockPopup"));

    // The notice in the lobby is left unread too, and must therefore outlast the new sign-in.
    SignInAgain();
    ASSERT_TRUE(GoToLobby(true));
    // Looks for the notice before it presses Escape. In the other order it might close the very
    // notice it waits for along with the greetings.
    const auto isAfterGreetings = [] {
        if (InSight("UIUnlockPopup")) return true;
        if (!UIManager::Instance()->IsDefault()) PressKey(KeyCode::Escape);
        return false;
    };
    EXPECT_TRUE(WaitFor(isAfterGreetings));
}

TEST_F(StageMapTest, TheSupplyGroundsAreExplainedOnceTheyAreOpen) {
    const auto isExplained = [] {
        // The tutorial's mark is removed before the screen opens, so a call isn't silenced by an
        // earlier one and only the stages won decide.
        std::erase(State().AccountInfo.TutorialClearGroups, "tutorial_supply");
        UIManager::Instance()->Show<UIContent>();
        return WaitFor([] { return TutorialManager::Instance()->isTutorialing; }, 3);
    };
    WinFirst({"stage_main_01_01"});
    // The first stage alone isn't enough. The same question after the second shows that this win
    // opens the grounds.
    EXPECT_FALSE(isExplained());
    WinFirst({"stage_main_01_02"});
    EXPECT_TRUE(isExplained());
}

TEST_F(StageMapTest, ASideStageIsFoundOnItsCardAndOpensTheNextOne) {
    WinFirst({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03"});
    GoTo("stage_main_01_03");
    Taps({"stageListObj"});
    // The second side stage is covered until the first is won; further down, the same card opens
    // after that win.
    TapsIn("SecondSide", "dimd");
    EXPECT_EQ(Says("UIPopupAlert", "message"), "Stage 3 Side 1 must be cleared first.");
    Taps({"OnClickOk", "FirstSide"});
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    ASSERT_TRUE(WinsQuickly());
    Taps({"nextObj", "okObj"});

    ASSERT_TRUE(Opens("UIStage"));
    // Three main stages with three stars each make 9, and the side stage adds one.
    EXPECT_EQ(Says("UIStage", "starsRewardTMP"), "<color=#9b8cff>10</color> / 17");
    Taps({"stageListObj", "SecondSide"});
    EXPECT_EQ(Says("UIStageInfo", "stageNameTMP"), "The mossy byway");
}

TEST_F(StageMapTest, TheListOfStagesComesToRestAtAStop) {
    GoTo("stage_main_01_01");
    Taps({"stageListObj"});
    const auto& strip = *world.Find("scrollFocuse")->Get<ScrollView>();
    // A short drag of 65 to the left, which leaves the strip between two stops unless it moves on
    // by itself.
    Drag({900, 700}, {835, 700});
    Rest();
    // The position runs from 0 to 1 and is multiplied by 4, so stops a quarter apart become whole
    // numbers: 0.25 gives 1, while 0.3 gives 1.2 and fails.
    const float stop = strip.NormalisedPosition().x * 4;
    // Without this a strip that sprang back to 0 would pass, since 0 is a whole number as well.
    EXPECT_GT(stop, 0.9f);
    EXPECT_NEAR(stop, std::round(stop), 0.01f);
}

TEST_F(StageMapTest, AHerosStageBringsItsTeamInWhichThePlayersOwnHeroMayStand) {
    WinFirst({"stage_main_01_01", "stage_main_01_02"});
    GoTo("stage_main_01_02");
    Taps({"stageListObj"});
    TapsIn("heroCard", "Card");
    Taps({"OnClickShowUITeam"});
    for (const char* place : {"Place1", "Place2"}) Taps({place, "StoryHero"});
    Taps({"OnClickShowQuickEquipPopup"});
    // The equipment of the lent heroes is fixed, so the quick popup is answered with a toast.
    ExpectToast("str_ui_team_story_fixed");
    Taps({"Ready", "OnClickShowUITeam"});
    // Another content is opened on top of the team screen. Going back must pass through both
    // screens in turn, and the story team must survive it.
    ShowStage("UITotalInfo", "challenge_01_lv1");
    for (const char* left : {"UITotalInfo", "UITeam"}) {
        EXPECT_TRUE(InSight(left));
        PressKey(KeyCode::Escape);
        Rest();
    }
    // An ordinary stage is shown in between, with a team of its own; the hero's stage then has to
    // bring the story team back.
    for (const char* stage : {"stage_main_01_01", "stage_character_noa_01"}) ShowStage("UIStageInfo", stage);
    const auto noa = State().OrganizationInfo.GetTeam()->SarnInfos[0];
    EXPECT_EQ(noa->CharacterUseType, CHARACTER_USE_TYPE::Story);
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    // The hero in the battle must have the level of the story team's hero, so the lent one fights
    // and not just his name.
    EXPECT_EQ(GameManager::CurrentBattle()->TryGetPlayer(0)->Level(), noa->Level);
    ASSERT_TRUE(WinsQuickly());
    Taps({"nextObj", "okObj"});
    ASSERT_TRUE(Opens("UIStage"));
    EXPECT_TRUE(State().StageInfo.IsClear("stage_character_noa_01"));
}

// She also comes to whoever has been there on seven days.
TEST_F(StageMapTest, AHeroWhomThePlayerHasIsAnnouncedAsThePiecesThatCome) {
    // The screen is opened anew at each call, since the text depends on whether the player has the
    // hero at that moment.
    const auto announced = [&] {
        ShowStage("UIStageInfo", "con_cave_009");
        return Says("uiStageRewardInfo", "rewardAmountTMP");
    };
    EXPECT_THAT(announced(), testing::HasSubstr("Zudur"));
    // The hero is added on the server's side, and the way to the lobby comes before the screen is
    // asked again.
    Edit([](server::Player& player) { player.AddHero("CH_zudur_02"); });
    ASSERT_TRUE(GoToLobby());
    EXPECT_EQ(announced(), "x10");
    Win({"con_cave_009"});
    // The pieces announced as "x10" are also what he gets.
    EXPECT_EQ(State().GetAmount("i_piece_CH_zudur_02"), 10);
}

TEST_F(StageMapTest, ThePopupOfAStageLeadsToItsPlaceOnTheMap) {
    UIManager::Instance()->Show("UIStageInfoPopup", {{UIOption::Data, &Stage("stage_main_01_01")}});
    Rest();
    Taps({"OnClickShowUITeam"});
    ExpectToast("str_ui_formation_ban_06");
    // The popup refuses a change of team, but its button leads to the map with the same stage
    // chosen, from where the battle can begin.
    Taps({"goStageButtonObj"});
    EXPECT_FALSE(InSight("UIStageInfoPopup"));
    EXPECT_EQ(Says("UIStage", "stageNameTMP"), "The first totem");
    EXPECT_TRUE(Tap("uiCombatButton"));
    EXPECT_TRUE(BattleBegins());
}

TEST_F(StageMapTest, AStoryThatCannotBePlayedIsNotReportedAsRead) {
    // A copy of the table's row, so the scene that doesn't exist is set for this test and not for
    // the others.
    Stage_TableData story = Stage("story_main_01_01");
    story.stage_scene = "S99_99_001";
    auto& card = *ResourceManager::Instance()->Create("StageItemCell")->Get<StageItemCell>();
    card.InitData(story);
    // The card is tapped without any map around it, so nothing but the card itself could report
    // the story as read.
    card.OnClickStage();
    Rest();
    // The failed story is expected to leave errors in the log, and they are taken out so that they
    // don't count against the test.
    TestLog::TakeErrors();
    EXPECT_FALSE(State().StageInfo.IsClear(story.tid));
}

}  // namespace
