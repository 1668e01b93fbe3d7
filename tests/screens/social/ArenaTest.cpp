#include "combat/battle/pvp/CombatControllerPvP.h"
#include "combat/units/AIModule.h"
#include "net/RestApiManager.h"
#include "screens/social/arena/UIPvP.h"
#include "screens/social/arena/UIPvpOffenceTeam.h"
#include "screens/social/arena/UIPvpTeamFormation.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "support/game/TapsTest.h"

namespace {

TEST(PvpFormationTest, HeroesChangePlacesAndAFullTeamKeepsItsSupporter) {
    PvpFormation team({"a", "b", "c", "d", "e"}, {0, 1, 2, 3, 12});
    EXPECT_TRUE(team.Move("a", 2));
    EXPECT_EQ(team.Positions, (std::vector{2, 1, 0, 3, 12}));
    EXPECT_FALSE(team.Move("e", 7));
    EXPECT_TRUE(team.Move("e", 1));
    EXPECT_EQ(team.EntryAt(12), 1);
    EXPECT_FALSE(team.Move("nobody", 1));
    team.Remove("d");
    EXPECT_TRUE(team.Move("b", 7));
    EXPECT_EQ(team.EntryAt(12), -1);
    team.Add("d", 5);
    team.Add("f", 6);
    EXPECT_EQ(team.Team, (std::vector<std::string>{"a", "b", "c", "d", "e"}));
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
    static PvpInfo& Arena() { return State().PvpInfo; }
    void Open() {
        UIManager::Instance()->Show<UIPvP>();
        Rest();
    }
};

TEST_F(ArenaTest, AFightIsWonAndLeadsBackToTheArena) {
    Open();
    const int tickets = State().GetAmount("i_pvp_ticket"), coins = State().GetAmount("i_pvp_coin");
    Taps({"battleObj"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    const std::string opponent = Arena().EnemyTeam->Publickey;
    Tap("OnClickStartPvp");
    Tap("OnClickStartPvp");
    ASSERT_TRUE(WaitFor([] { return GameManager::Instance()->IsPvp() && GameManager::CurrentBattle(); }, 60));
    EXPECT_TRUE(WaitFor(
        [] {
            if (const auto* battle = dynamic_cast<CombatControllerPvP*>(GameManager::CurrentBattle()))
                for (AIModule* unit : battle->GetAllPlayers(true))
                    if (unit->isActive() && unit->CurrentHitPoint() > 1) unit->SetCurrentHitPoint(1);
            return InSight("UIPvpResult");
        },
        150));
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets - 1);
    EXPECT_EQ(State().GetAmount("i_pvp_coin"), coins + 5);
    Taps({"OnClickExit"});
    ASSERT_TRUE(WaitFor([] { return InSight("UIPvP"); }, 60));
    Rest();
    EXPECT_EQ(Arena().BattleData->GetState(Arena().BattleData->GetIndex(opponent)), PvpBattleData::Won);
    EXPECT_TRUE(InSight("UIPvpChangeTier")) << "the first fight gives a tier";
    ExpectSameAfterSignIn();
}

TEST_F(ArenaTest, TheDefenceIsFormedBySaveAndSurvivesARestart) {
    Open();
    Taps({"OnClickDefenceTeam", "OnClickSaveTeam"});
    ExpectToast("str_ui_pvp_part_error_001");
    Taps({"OnClickAutoTeamSetting", "OnClickSaveTeam"});
    EXPECT_TRUE(InSight("UIPvP"));
    const auto team = Arena().UserDefenceConfig->Team;
    EXPECT_EQ(Arena().UserDefenceConfig->Positions, (std::vector{0, 1, 2, 3, 12}));
    SignInAgain();
    ASSERT_TRUE(Await(Session().RequestPvpGetDefenceConfig()));
    EXPECT_EQ(Arena().UserDefenceConfig->Team, team);
}

TEST_F(ArenaTest, AnotherPresetIsChosenAndFights) {
    Open();
    Taps({"battleObj", "OnClickTeamSetting"});
    auto& editor = *UIManager::Instance()->GetUI<UIPvpOffenceTeam>();
    editor.OnClickPreset(1);
    Taps({"OnClickAutoTeamSetting", "OnClickSaveTeam"});
    ASSERT_TRUE(InSight("UIPvpReady"));
    EXPECT_EQ(Arena().OffenceData->Index, 1);
    Taps({"OnClickTeamSetting"});
    editor.OnClickPreset(0);
    const std::size_t sent = peer->Sent.size();
    Taps({"OnClickSaveTeam"});
    EXPECT_EQ(peer->Sent.size(), sent) << "nothing but the choice has changed";
    EXPECT_EQ(Arena().MyTeam->Teams, Arena().OffenceData->Teams[0]);
}

}  // namespace
