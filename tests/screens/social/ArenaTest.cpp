/*
 * Plays the arena from its screens through real battles and back, and checks tickets, points,
 * tiers and teams. Edit changes the arena record on the server and enters the lobby again, Open
 * shows the arena, FightAndWin goes from the ready screen to the result, and Leave goes on from
 * there, so they are called in this order. The player's standing is read from Arena() at each use,
 * since the answers of the server renew it. Season cases set the clock by hand, and fault cases
 * put a go-between in front of the server or take it away.
 */
#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/social/arena/PvPBattleCell.h"
#include "screens/social/arena/PvpTeamCell.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/social/arena/UIPvpOffenceTeam.h"
#include "screens/social/arena/UIPvpTeamFormation.h"
#include "server/Player.h"
#include "state/account/AccountInfo.h"
#include "state/account/PostInfo.h"
#include "state/events/EventInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/EquipInfo.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "support/game/TapsTest.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/UITeamSlot.h"

namespace {

TEST(PvpFormationTest, HeroesChangePlacesAndAFullTeamKeepsItsSupporter) {
    // The lists run side by side: the hero with index i stands in place Positions[i]. Place 12 is
    // the supporter's.
    PvpFormation team({"a", "b", "c", "d", "e"}, {0, 1, 2, 3, 12});
    // Place 2 is taken by "c", so the two change places: {0, 1, 2, 3, 12} becomes {2, 1, 0, 3,
    // 12}.
    EXPECT_TRUE(team.Move("a", 2));
    EXPECT_EQ(team.Positions, (std::vector{2, 1, 0, 3, 12}));
    // Place 7 is free, so nobody would come to 12 in return. A team of five may not leave that
    // place empty.
    EXPECT_FALSE(team.Move("e", 7));
    // Place 1 is held by "b", who takes over the supporter's place. That is why the entry at 12 is
    // now 1.
    EXPECT_TRUE(team.Move("e", 1));
    EXPECT_EQ(team.EntryAt(12), 1);
    EXPECT_FALSE(team.Move("nobody", 1));
    // With four heroes left the supporter's place may stay empty, so the same kind of move is
    // allowed.
    team.Remove("d");
    EXPECT_TRUE(team.Move("b", 7));
    EXPECT_EQ(team.EntryAt(12), -1);
    // Remove left the fourth entry empty and "d" fills it again, so the order of the team is the
    // old one. "f" finds no free entry and is left out.
    team.Add("d", 5);
    team.Add("f", 6);
    EXPECT_EQ(team.Team, (std::vector<std::string>{"a", "b", "c", "d", "e"}));
    // A supporter alone isn't a team.
    EXPECT_FALSE(PvpFormation({"a"}, {12}).CanFight());
    EXPECT_EQ(PvpFormation({"a", "b"}, {40, 0}).EntryOf("a"), -1) << "a place that there isn't";
}

class ArenaTest : public TapsTest {
protected:
    void SetUp() override {
        TapsTest::SetUp();
        ASSERT_TRUE(GoToLobby());
        Rest();
    }
    // Asks the state with each call, so a reference isn't held beyond another sign-in.
    static PvpInfo& Arena() { return State().PvpInfo; }
    void Open() {
        UIManager::Instance()->Show<UIPvP>();
        Rest();
    }
    // Changes how the player stands in the arena behind the game's back.
    void Edit(const std::function<void(server::Record arena)>& change) {
        // This method hides the one of TapsTest. Tests that change more than the arena record name
        // that one in full and enter the lobby themselves.
        TapsTest::Edit([&](server::Player& player) { change(player.Private("arena")); });
        ASSERT_TRUE(GoToLobby());
        Rest();
    }
    // From the screen before a battle to its result. The next blow fells each opponent.
    void FightAndWin() {
        // The second tap is an impatient one and may find no button. It must not cost a second
        // ticket.
        Tap("OnClickStartPvp");
        Tap("OnClickStartPvp");
        ASSERT_TRUE(
            WaitFor([] { return GameManager::Instance()->IsPvp() && GameManager::CurrentBattle(); }, 60));
        // The condition also acts: at each look it lowers the opponents to a single hit point.
        // Those already at 1 or below are left alone, so nobody is revived. Once the battle is
        // gone the cast gives null and only the result is waited for.
        ASSERT_TRUE(WaitFor(
            [] {
                if (const auto* battle = dynamic_cast<CombatControllerPvP*>(GameManager::CurrentBattle()))
                    for (AIModule* unit : battle->GetAllPlayers(true))
                        if (unit->isActive() && unit->CurrentHitPoint() > 1) unit->SetCurrentHitPoint(1);
                return InSight("UIPvpResult");
            },
            150));
        Rest();
    }
    // Leaves the result by one of its buttons.
    void Leave(std::string_view button, const char* to) {
        // The target can be in sight while a loading screen still lies over it, so both of these
        // have to be gone before the next tap.
        Taps({button});
        ASSERT_TRUE(
            WaitFor([&] { return InSight(to) && !InSight("UIPvpLoading") && !InSight("UILoading"); }, 60));
        Rest();
    }
};

TEST_F(ArenaTest, AFightIsWonAndLeadsBackToTheArena) {
    Open();
    const int tickets = State().GetAmount("i_pvp_ticket"), coins = State().GetAmount("i_pvp_coin");
    Taps({"battleObj"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    // Copied before the fight, because afterwards the opponent has to be found again by his key in
    // the list of battles.
    const std::string opponent = Arena().EnemyTeam->Publickey;
    FightAndWin();
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets - 1);
    EXPECT_EQ(State().GetAmount("i_pvp_coin"), coins + 5);
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(InSight("UIPause")) << "there is nothing left to pause";
    Leave("OnClickExit", "UIPvP");
    EXPECT_EQ(Arena().BattleData->GetState(Arena().BattleData->GetIndex(opponent)), PvpBattleData::Won);
    // The first fight brings a tier of its own, announced over the arena.
    EXPECT_EQ(Says("UIPvpChangeTier", "tierDescTMP"),
              ExtensionMethod::ToTableText("str_ui_pvp_first_tier_01"));
    // The first press closes the announcement, the second the arena.
    for (int screen = 0; screen < 2; ++screen) PressKey(KeyCode::Escape);
    EXPECT_TRUE(InSight("UIContent")) << "he came from there";
    ExpectSameAfterSignIn();
}

TEST_F(ArenaTest, TheDefenceIsFormedBySaveAndSurvivesARestart) {
    Open();
    // A team without heroes can't be saved.
    Taps({"OnClickDefenceTeam", "OnClickSaveTeam"});
    ExpectToast("str_ui_pvp_part_error_001");
    Taps({"OnClickAutoTeamSetting", "OnClickSaveTeam"});
    EXPECT_TRUE(InSight("UIPvP"));
    const auto team = Arena().UserDefenceConfig->Team;
    // Four heroes stand in the first places and the fifth is the supporter.
    EXPECT_EQ(Arena().UserDefenceConfig->Positions, (std::vector{0, 1, 2, 3, 12}));
    SignInAgain();
    // The defence isn't part of the sign-in and has to be asked for before it is compared.
    ASSERT_TRUE(Await(Session().RequestPvpGetDefenceConfig()));
    EXPECT_EQ(Arena().UserDefenceConfig->Team, team);
}

TEST_F(ArenaTest, TheDefenceGrowsWithItsHeroesAtTheNextSavingAndAtTheNextFight) {
    const auto power = [] { return Arena().UserDefenceConfig->CombatPower; };
    const auto growTo = [&](int level) {
        // The heroes lie outside the arena record, hence the Edit of TapsTest.
        TapsTest::Edit([&](server::Player& player) {
            for (const std::string& tid : player.Section("characterinfo").Keys())
                player.Hero(tid).Set("L", level);
        });
        ASSERT_TRUE(GoToLobby());
        Open();
    };
    Open();
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting", "OnClickSaveTeam"});
    const int first = power();
    growTo(10);
    // Stronger heroes alone change nothing: the power is the one of the last saving.
    EXPECT_EQ(power(), first);
    // The team is the same as before, yet this saving has to count, because its power has grown.
    Taps({"OnClickDefenceTeam", "OnClickSaveTeam"});
    const int saved = power();
    EXPECT_GT(saved, first);
    growTo(20);
    // The defence isn't touched this time. The fight alone has to bring its power up to date.
    Taps({"battleObj"});
    FightAndWin();
    EXPECT_GT(power(), saved);
    SignInAgain();
    ASSERT_TRUE(Await(Session().RequestPvpGetDefenceConfig()));
    EXPECT_GT(power(), saved) << "the server knows it, too";
}

TEST_F(ArenaTest, TheTeamsPowerFollowsTheEquipment) {
    const auto noa = State().CharacterInfo.GetSarn("CH_noa_01");
    // Puts the first piece of this kind into the first preset. The answer isn't awaited here, so
    // Settle lets it arrive before anything is compared.
    const auto wear = [&](const char* tid) {
        const auto piece = State().GetEquipInfos(tid).front();
        noa->UpdateEquipment(0, piece->ItemType, piece, {});
        Settle();
    };
    wear("equip_01_aries_t0");
    Open();
    Taps({"battleObj"});
    // Runs once for the ready screen and once for the editor of the team, which both show the
    // power under the same name. The piece has to be new in each run, otherwise the power would
    // not change at the end.
    const auto follows = [&](std::string_view side, const char* piece) {
        SCOPED_TRACE(side);
        const auto power = [&] { return Says(side, "combatPowerTMP"); };
        const std::string dressed = power();
        Taps({"OnClickShowQuickEquipPopup"});
        TapsIn("UIQuickEquipPresetUI", "Preset2");
        // The second preset lacks the piece worn in the first, so the power differs. Back in the
        // first it has to be exactly the old value.
        EXPECT_NE(power(), dressed);
        TapsIn("UIQuickEquipPresetUI", "Preset1");
        EXPECT_EQ(power(), dressed);
        TapsIn("UIQuickEquipPresetUI", "OnClickEquipButton");
        ASSERT_TRUE(InSight("UICharacter"));
        wear(piece);
        // The first press leads from the hero back to the popup, the second closes the popup.
        PressKey(KeyCode::Escape);
        Rest();
        EXPECT_NE(power(), dressed) << "back from the hero";
        PressKey(KeyCode::Escape);
        Rest();
    };
    follows("myInfo", "equip_02_aries_t0");
    Taps({"OnClickTeamSetting"});
    follows("UIPvpOffenceTeam", "equip_03_aries_t0");
}

TEST_F(ArenaTest, ADraggedHeroLandsInThePlaceUnderTheFinger) {
    Open();
    Taps({"battleObj"});
    const auto& formation = *world.Find("UIPvpReady(Clone)")->GetInChildren<UIPvpTeamFormation>();
    const auto middleOf = [&](int place) {
        const std::string name = fmt::format("slots{}", place);
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle.
        const auto corners = RectTransform::Of(*formation.GetObject().FindDescendant(name)).WorldCorners();
        return glm::vec2(corners[0] + corners[2]) / 2.0f;
    };
    const glm::vec2 step = (middleOf(4) - middleOf(0)) / 100.0f;  // a hundredth of the way to the next place
    const auto drag = [&](std::initializer_list<glm::vec2> path) {
        // The finger rests for two frames at each point so that the screen notices the way. It is
        // lifted at the last point.
        for (const glm::vec2 point : path) {
            EventSystem::Current()->Point(7, point, true);
            Frames(2);
        }
        EventSystem::Current()->Point(7, *(path.end() - 1), false);
        Frames(2);
    };
    const std::string hero = formation.Formation().Team[0];
    ASSERT_EQ(formation.Formation().EntryAt(0), 0);
    int stands = 0;
    // Each place is tried from both sides. 40 hundredths stay below half the way to the neighbour,
    // so the hero has to land in the place that was meant. The detour over place 5 keeps the path
    // from being a straight line.
    for (const int place : {7, 8, 11, 4})
        for (const glm::vec2 beside : {-40.0f * step, 40.0f * step}) {
            drag({middleOf(stands), middleOf(5), middleOf(place) + beside});
            EXPECT_EQ(formation.Formation().EntryAt(place), 0) << place;
            // The next drag has to start where he stands now.
            stands = formation.Formation().Positions[0];
            // There and back again to the very middle, over all that lies around it.
            drag({middleOf(stands), middleOf(stands) + 60.0f * step, middleOf(stands)});
            // 60 hundredths are more than half the way to the next place. What lay under the
            // finger in between must not count.
            EXPECT_EQ(formation.Formation().Positions[0], stands);
        }
    drag({middleOf(stands), middleOf(9), middleOf(10), middleOf(9)});
    // On the way he was over place 10. Only the last place decides.
    EXPECT_EQ(formation.Formation().Positions[0], 9) << "by way of another place";

    // He stays there while the player looks at other things, until another team is saved.
    Taps({"OnClickShowQuickEquipPopup"});
    TapsIn("UIQuickEquipPresetUI", "Preset2");
    PressKey(KeyCode::Escape);
    Taps({"OnClickTeamSetting"});
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_EQ(formation.Formation().Positions[0], 9);
    Taps({"OnClickTeamSetting", "OnClickSaveTeam"});
    // The drag on the ready screen wasn't part of the saved team, so after the saving he stands in
    // his first place again.
    EXPECT_EQ(formation.Formation().Positions[0], 0);
}

TEST_F(ArenaTest, TheOwnLineInTheRankingHasThePresentName) {
    Open();
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting", "OnClickSaveTeam"});
    // The name changes after the defence was saved, so the line may not show a name that was
    // stored with the team.
    ASSERT_TRUE(Await(Session().SetUserName("Wanderer")));
    Taps({"tabs2"});
    const Object& line = *world.Find("UIPvP(Clone)")->FindDescendant("playerRankCell");
    EXPECT_EQ(TextOf(line, "nameTMP"), "Wanderer");
}

TEST_F(ArenaTest, TheRankingShowsThePlayerWhereHeStandsNow) {
    // In his own line and in the list.
    const auto places = [] {
        // The player is recognised by his name. Once he is ranked he is found twice, before that
        // only in his own line.
        std::vector<std::string> found;
        for (const auto* cell : World::Current().FindComponents<PvpRankCell>())
            if (cell->ActiveInHierarchy() && TextOf(cell->GetObject(), "nameTMP") == State().AccountInfo.Name)
                found.push_back(TextOf(cell->GetObject(), "rankTMP"));
        return found;
    };
    const auto expectScore = [&](int score) {
        // Changes the score without entering the lobby again, so nothing but the reopened arena
        // can bring the new place.
        peer->Server().Edit(Session().publicKey,
                            [&](server::Player& player) { player.Private("arena").Set("score", score); });
        Open();
        Taps({"tabs2"});
        // The expected place is taken from the answer to the opening, and both lines have to show
        // it.
        const std::string place = std::to_string(Arena().UserRankData->Rank);
        EXPECT_THAT(places(), testing::ElementsAre(place, place)) << score;
    };
    Open();
    Taps({"tabs2"});
    EXPECT_THAT(places(), testing::ElementsAre("-"));
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting", "OnClickSaveTeam"});
    EXPECT_THAT(places(), testing::ElementsAre("-")) << "he hasn't fought yet";
    expectScore(2300);
    expectScore(2480);
    // Going to another tab and back has to use the ranking that is already there.
    const int asked = peer->CountOf("pvp/getranking");
    Taps({"tabs0", "tabs2"});
    EXPECT_EQ(peer->CountOf("pvp/getranking"), asked) << "nothing has changed";
}

TEST_F(ArenaTest, ARefreshThatHasBecomeFreeMeanwhileCostsNothing) {
    Open();
    // The first refresh is free. The second would cost something and therefore asks first.
    Taps({"OnClickRefreshPvPList"});
    const int jade = State().GetAmount("i_cash");
    Taps({"OnClickRefreshPvPList"});
    ASSERT_TRUE(InSight("UIPopupRefresh"));
    // Time passes while the question is open, so the price has to be decided at the tap and not
    // when the popup appeared.
    Skip(TimeSpan::FromMinutes(30));
    Taps({"OnClickRefresh"});
    // One request for the opening, one for the free refresh and one for this refresh.
    EXPECT_EQ(peer->CountOf("pvp/getpvplist"), 3);
    EXPECT_EQ(State().GetAmount("i_cash"), jade);
}

TEST_F(ArenaTest, ASeasonThatClosesBeforeTheFightLeadsBack) {
    // The season ends at noon. The new sign-in takes over the time that was set, one minute before
    // the end.
    Clock::FreezeUtc(DateTime(2026, 6, 7, 11, 59));
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    Rest();
    Open();
    Taps({"battleObj"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    const int tickets = State().GetAmount("i_pvp_ticket");
    // It is now 12:01, and the ready screen still stands from before the end.
    Skip(TimeSpan::FromMinutes(2));
    Taps({"OnClickStartPvp"});
    ExpectToast("str_ui_pvp_season_over");
    EXPECT_TRUE(InSight("UIPvP") && world.Find("seasonEndObj"));
    // A fight that doesn't take place costs no ticket.
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets);
}

TEST_F(ArenaTest, ATapTakesAHeroOutAndALongPressDoesNot) {
    Open();
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting"});
    const auto& formation = *World::Current().FindComponent<UIPvpTeamFormation>();
    // Counts the empty entries of the team, because a hero who is taken out leaves an empty name
    // behind.
    const auto presses = [&](float seconds) {
        // The cell is looked up before each press, since the formation may have been drawn anew.
        const glm::vec2 place =
            formation.GetObject().GetInChildren<PvpDragCell>(false)->GetTransform().Position();
        InputEvents::TouchDown(0, place);
        Pass(seconds);
        InputEvents::TouchUp(0);
        Rest();
        return std::ranges::count(formation.Formation().Team, std::string());
    };
    // The long press comes first: as it takes nobody out, the single gap afterwards is due to the
    // short one.
    EXPECT_EQ(presses(1.3f), 0);
    EXPECT_EQ(presses(0.2f), 1);
}

TEST_F(ArenaTest, EverybodySeesAllOfHisOwnTeam) {
    Open();
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting", "OnClickSaveTeam"});
    // The score puts the player into the ranking, so that his line shows a team.
    Edit([](server::Record arena) { arena.Set("score", 2000); });
    Open();
    Taps({"tabs2"});
    // Without a hidden place the test would prove nothing. The player's own line has to show this
    // hero all the same.
    ASSERT_TRUE(UIPvpTeamFormation::IsHidden(4)) << "from the others";
    int heroes = 0;
    for (const auto* slot : World::Current().Find("playerRankCell")->GetAllInChildren<UITeamSlot>(false))
        heroes += !slot->PcTid().empty();
    EXPECT_EQ(heroes, 5);
}

TEST_F(ArenaTest, AnotherPresetIsChosenAndFights) {
    Open();
    Taps({"battleObj", "OnClickTeamSetting"});
    // The reference is used again after the editor has been closed and reopened, so it relies on
    // the screen being kept.
    auto& editor = *UIManager::Instance()->GetUI<UIPvpOffenceTeam>();
    // Presets count from 0, so this is the second one.
    editor.OnClickPreset(1);
    Taps({"OnClickAutoTeamSetting", "OnClickSaveTeam"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    EXPECT_EQ(Arena().OffenceData->Index, 1);
    Taps({"OnClickTeamSetting"});
    editor.OnClickPreset(0);
    // Counts all requests, whatever their path, so any message at all would be noticed.
    const std::size_t sent = peer->Sent.size();
    Taps({"OnClickSaveTeam"});
    EXPECT_EQ(peer->Sent.size(), sent) << "nothing but the choice has changed";
    // The choice has to take effect in the game although the server isn't told.
    EXPECT_EQ(Arena().MyTeam->Teams, Arena().OffenceData->Teams[0]);
}

TEST_F(ArenaTest, APromotionIsAnnouncedOnceWithItsReward) {
    Edit([](server::Record arena) {
        // Just below the third tier, so a single win is enough. The list holds the tiers that were
        // reached before, and the third isn't among them.
        arena.Set("score", 1195);
        arena.Set("tiers", std::vector<std::string>{"1", "2"});
    });
    Open();
    Taps({"battleObj"});
    FightAndWin();
    Leave("OnClickLobby", "UIPvpChangeTier");
    EXPECT_EQ(Says("UIPvpChangeTier", "tierNameTMP"), ExtensionMethod::ToTableText("str_pvp_tier_03"));
    EXPECT_EQ(Sees("rewards", "UIPvpChangeTier")->GetAllInChildren<ItemCell>(false).size(), 2u);
    PressKey(KeyCode::Escape);
    Rest();
    // The result was left for the lobby, so nothing but the announcement lay over it.
    EXPECT_TRUE(UIManager::Instance()->IsDefault());
    Open();
    EXPECT_EQ(Arena().UserRankData->Tier, "3");
    Taps({"battleObj"});
    FightAndWin();
    Leave("OnClickExit", "UIPvP");
    // The second win stays within the tier, so there is nothing to announce.
    EXPECT_FALSE(InSight("UIPvpChangeTier"));
}

TEST_F(ArenaTest, APromotionIsAnnouncedAlsoAfterTheNoticeOfANewDay) {
    Edit([](server::Record arena) { arena.Set("score", 1195); });
    Open();
    Taps({"battleObj"});
    // The day changes between the ready screen and the fight, so the result is left by way of the
    // notice.
    State().SetupResetTimeEvent();
    State().IsDaily = true;
    FightAndWin();
    // Set only now, so that the attendance board is due as soon as the lobby is reached.
    State().EventInfo.IsAttendanceChecked = false;
    Leave("OnClickOk", "UIPvpChangeTier");
    EXPECT_FALSE(InSight("UIAttendance")) << "the day's boards would cover it";
    PressKey(KeyCode::Escape);
    // It was only put off: closing the announcement lets it appear.
    EXPECT_TRUE(WaitFor([] { return InSight("UIAttendance"); }));
}

TEST_F(ArenaTest, ATierThatIsRegainedBringsNoReward) {
    TapsTest::Edit([](server::Player& player) {
        player.Private("arena").Set("score", 1195);
        // The third tier is already in the list, so its reward has been paid once.
        player.Private("arena").Set("tiers", std::vector<std::string>{"1", "2", "3"});
        player.AddAccountExp(119);  // one more, and the next level brings a reward of its own
    });
    ASSERT_TRUE(GoToLobby());
    Rest();
    Open();
    Taps({"battleObj"});
    const int level = State().AccountInfo.Level;
    FightAndWin();
    // Without the new level there would be no other reward that could be mistaken for the one of
    // the tier.
    ASSERT_GT(State().AccountInfo.Level, level);
    // This popup lies over the result and has to go before its buttons can be tapped.
    TapsIn("UIPopupAccountLvUp(Clone)", "Close");
    Leave("OnClickLobby", "UIPvpChangeTier");
    EXPECT_EQ(Says("UIPvpChangeTier", "tierNameTMP"), ExtensionMethod::ToTableText("str_pvp_tier_03"));
    EXPECT_FALSE(Sees("rewards", "UIPvpChangeTier"));
}

TEST_F(ArenaTest, ADefeatCanCostATier) {
    // Just above the border of the third tier, so the points of one defeat are enough to fall
    // below it.
    Edit([](server::Record arena) { arena.Set("score", 1205); });
    Open();
    Taps({"battleObj", "OnClickStartPvp"});
    ASSERT_TRUE(WaitFor([] { return GameManager::Instance()->CombatControllerPvp(); }, 60));
    // Lets the battle run for a while before the outcome is forced.
    Pass(8);
    GameManager::Instance()->CombatControllerPvp()->ForceResult(false);
    Rest();
    Leave("OnClickLobby", "UIPvpChangeTier");
    EXPECT_EQ(Says("UIPvpChangeTier", "tierNameTMP"), ExtensionMethod::ToTableText("str_pvp_tier_02"));
    EXPECT_EQ(Says("UIPvpChangeTier", "tierDescTMP"),
              ExtensionMethod::ToTableText("str_ui_pvp_downgrade_tier_01"));
    // Falling back brings an announcement, but no reward.
    EXPECT_FALSE(Sees("rewards", "UIPvpChangeTier"));
}

TEST_F(ArenaTest, TheHighestTierHasAFullBar) {
    Edit([](server::Record arena) { arena.Set("score", 2100); });
    Open();
    // The bar is checked for a player who has a rank.
    ASSERT_NE(Arena().UserRankData->Rank, 0);
    // There is no next tier to measure the points against, so the bar is simply full.
    EXPECT_EQ(Sees("scoreSlider", "UIPvP")->Get<Slider>()->NormalisedValue(), 1);
}

TEST_F(ArenaTest, AnAttackOfTheLastNightCostsPointsAndIsAvengedOnce) {
    Open();
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting", "OnClickSaveTeam"});
    Edit([](server::Record arena) {
        arena.Set("score", 1000);
        arena["defence"].Set("CP", 1);
    });
    // Without a list there were no attacks, which counts as 0.
    const auto attacks = [] { return Arena().DefenceList ? std::ssize(Arena().DefenceList->Configs) : 0; };
    Open();
    // Whether somebody attacks in a night is left to chance, so several nights are tried. The loop
    // ends with the first that brings attacks, or after twenty.
    for (int night = 0; night < 20 && attacks() == 0; ++night) {
        Skip(TimeSpan::FromDays(1));
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
        Open();
    }
    ASSERT_GT(attacks(), 0);
    // Each attack costs 3 points: two of them turn 1000 into 994/1100.
    EXPECT_EQ(Says("UIPvP", "tierScoreTMP"), fmt::format("{}/1100", 1000 - 3 * attacks()));

    Taps({"tabs1", "battleObj"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    // The index has to be found before the fight, while EnemyTeam is still the attacker who was
    // tapped. It is looked up by the key, so it doesn't depend on the order of the tiles.
    const int avenged =
        static_cast<int>(std::ranges::find(Arena().DefenceList->RankDatas, Arena().EnemyTeam->Publickey,
                                           &RankData::PublicKey) -
                         Arena().DefenceList->RankDatas.begin());
    FightAndWin();
    Leave("OnClickExit", "UIPvP");
    EXPECT_TRUE(Sees("revengeResultTMP", "UIPvP")) << "he is back among the attacks";
    EXPECT_EQ(Arena().DefenceList->GetState(avenged), PvpBattleData::Won);
    // The server keeps this rule itself, even when it is asked past the screen.
    EXPECT_THAT(RefusalOf(Session().RequestPvpGetRevengeData(avenged)), testing::HasSubstr("answered"));
}

TEST_F(ArenaTest, ASeasonEndsAndTheNextOneOpensWhileThePlayerIsThere) {
    const auto sees = [](const char* name) { return World::Current().Find(name) != nullptr; };
    Clock::FreezeUtc(DateTime(2026, 6, 7, 11, 59));
    Edit([](server::Record arena) { arena.Set("score", 3000); });
    Open();
    // Below the highest tier the points are followed by a slash and the next border, which is
    // missing here.
    EXPECT_EQ(Says("UIPvP", "tierScoreTMP"), "3000") << "there is no next tier";
    // The number of the season that ends, remembered for the last check.
    const int season = State().Leaderboards.GetSetting(Consts::LEADERBOARDID::PvP)->Version;
    EXPECT_TRUE(sees("pvpListObj"));
    // Noon is one minute away, so 90 seconds are enough. The screen has to change by itself,
    // without a tap.
    EXPECT_TRUE(WaitFor([&] { return sees("seasonEndObj"); }, 90));
    EXPECT_FALSE(sees("pvpListObj") || sees("resetTimeTMP") || sees("refreshListObj"));

    // One minute before the next season opens.
    Skip(DateTime(2026, 6, 7, 12, 59) - Clock::UtcNow());
    Pass(5);
    Settle();
    while (!UIManager::Instance()->IsDefault()) PressKey(KeyCode::Escape);
    Rest();
    Open();
    EXPECT_TRUE(sees("seasonEndObj"));
    const auto mails = [] { return State().PostInfo.GetPostDatas().Get("post_season").size(); };
    // Counted after the end and before the opening, so the letter has to come with the new season.
    const std::size_t before = mails();
    EXPECT_TRUE(WaitFor([&] { return sees("pvpListObj"); }, 90));
    Rest();
    EXPECT_EQ(mails(), before + 1);
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_season").begin()->second.Items.Get("i_pvp_coin"), 155)
        << "not what the highest tier gets for a season";
    // The 3000 points of the old season aren't carried over in full.
    EXPECT_EQ(TextOf(UIManager::Instance()->GetUIByName("UIPvP")->GetObject(), "tierScoreTMP"), "2000");
    Taps({"battleObj"});
    EXPECT_TRUE(InSight("UIPvpReady"));
    while (!UIManager::Instance()->IsDefault()) PressKey(KeyCode::Escape);
    Rest();
    Taps({"OnClickProfile"});
    // After the profile has been opened the ended season has to be known, under the number from
    // before the change.
    EXPECT_TRUE(State().Leaderboards.IsExistSeasonRankData(Consts::LEADERBOARDID::PvP, season));
}

TEST_F(ArenaTest, AServerWhoseClockIsBehindIsNotAskedAllTheTime) {
    Clock::FreezeUtc(DateTime(2026, 6, 7, 11, 59));
    SignInAgain();
    ASSERT_TRUE(GoToLobby());
    std::optional<HttpReply> first;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // All other requests go on to the server. The time is asked once for real, and that first
        // answer is repeated from then on, so the server's clock seems to stand still while the
        // game's runs on.
        if (request.path != "base/getnowtime") return answer(peer->Ask(request));
        if (!first) first = peer->Ask(request);
        answer(*first);
    };
    Open();
    // Counted after the opening, so only the questions of the waiting time matter.
    const int before = peer->CountOf("base/getnowtime");
    Pass(200);
    const int asked = peer->CountOf("base/getnowtime") - before;
    // 200 seconds hold three full minutes. Two askers make that 6, and one more is allowed for the
    // edges.
    EXPECT_LE(asked, 7) << "the screen and the badges ask once a minute each";
}

TEST_F(ArenaTest, NothingChangesWhileTheServerIsGone) {
    Open();
    const int tickets = State().GetAmount("i_pvp_ticket");
    Taps({"battleObj"});
    TapsWithoutServer("OnClickStartPvp");
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets);
    Open();
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting"});
    TapsWithoutServer("OnClickSaveTeam");
    Open();
    // The team from the editor never reached the server, so the arena knows of no defence.
    EXPECT_FALSE(Arena().UserDefenceConfig);
    Taps({"battleObj", "OnClickTeamSetting", "OnClickClearTeam", "OnClickAutoTeamSetting"});
    // Copied after the editor was changed and before the saving fails: what is only in the editor
    // doesn't show in these teams yet.
    const auto presets = Arena().OffenceData->Teams;
    TapsWithoutServer("OnClickSaveTeam");
    // Asks the server afresh, so the comparison is with what it really holds.
    ASSERT_TRUE(Await(Session().RequestPvpGetOffenceConfig()));
    EXPECT_EQ(Arena().OffenceData->Teams, presets);
}

TEST_F(ArenaTest, WhoseScreenHasGoneBeforeTheAnswerComesIsLeftInPeace) {
    const auto tapsAndLosesTheScreen = [&](const char* button) {
        std::function<void()> reply;
        peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            // Holds the request back until reply is called. Request and answer are captured by
            // value, because the references end with this call.
            reply = [this, request, answer] { answer(peer->Ask(request)); };
        };
        EXPECT_TRUE(Tap(button)) << button;
        // Gives the game time to send the request before the player goes back.
        Frames(2);
        UIManager::Instance()->GoBack();
        peer->GoBetween = {};
        // Proves that the tap did send something. Calling an empty function would throw.
        ASSERT_TRUE(reply);
        reply();
        Rest();
        // The late answer may not carry him off to a battle or another screen.
        EXPECT_TRUE(InSight("UIPvP")) << button;
    };
    Open();
    const int tickets = State().GetAmount("i_pvp_ticket");
    Taps({"battleObj"});
    tapsAndLosesTheScreen("OnClickStartPvp");
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets);
    Taps({"OnClickDefenceTeam", "OnClickAutoTeamSetting"});
    tapsAndLosesTheScreen("OnClickSaveTeam");
    // The saving itself counts, although its screen was gone when the answer came.
    EXPECT_TRUE(Arena().UserDefenceConfig);
}

TEST_F(ArenaTest, ADeveloperChoosesWhomHeMeets) {
    // Set before the arena opens, so that the screen can offer the developer's buttons.
    State().UseCheat = true;
    Open();
    Taps({"OnClickBattleTarget"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    EXPECT_EQ(Arena().EnemyTeam->Publickey, "player_marigold");
    PressKey(KeyCode::Escape);
    Rest();
    Taps({"OnClickForceBattle"});
    // The second way takes the key of an opponent from a text field.
    World::Current().Find("inputField")->Get<InputField>()->SetText("player_dalmuri");
    Taps({"OnClickReadyForceBattle"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    EXPECT_EQ(Arena().EnemyTeam->Publickey, "player_dalmuri");
}

}  // namespace
