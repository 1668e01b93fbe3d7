/*
 * Enters ranked contents from their information screens and checks what is special about them:
 * presets of their own, heroes used up in a raid, tickets, scores and sweeps. ShowStage opens a
 * screen directly, without a walk over the map, and uiCombatButton leads on from there.
 * "instance_total" has a further screen in between, so it needs an extra tap on OnClickEnter.
 * GoToLobby ends a round before the next begins, so no battle is left over.
 */
#include "screens/stage/results/UISweepResult.h"
#include "state/battle/ResultData.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/ranking/BossInfo.h"
#include "support/game/RoadTest.h"

namespace {

using RankedEntryTest = RoadTest;

TEST_F(RankedEntryTest, EveryRankedContentIsEnteredFromBothScreens) {
    for (const std::string screen : {"UIStageInfoBoss", "UIStageInfo"}) {
        for (const std::string tid : {"challenge_01_lv1", "trial_01_lv1", "instance_total"}) {
            SCOPED_TRACE(screen + " " + tid);
            ShowStage(screen, tid);
            ASSERT_TRUE(Tap("uiCombatButton"));
            Rest();
            if (tid == "instance_total") ASSERT_TRUE(Tap("OnClickEnter"));
            // A battle alone isn't proof enough; the stage entered must also be the one asked for.
            ASSERT_TRUE(
                WaitFor([&] { return GameManager::CurrentBattle() && State().EnterStageTid == tid; }));
            ASSERT_TRUE(GoToLobby());
        }
    }
}

TEST_F(RankedEntryTest, TheTeamOnTheScreenFightsAndStaysTheContentsPreset) {
    using enum Consts::CONTENTS_TYPE_ID;
    OrganizationInfo& teams = State().OrganizationInfo;
    for (const auto& [tid, content] : {std::pair{"challenge_01_lv1", challenge}, {"instance_total", total}}) {
        auto team = std::make_shared<SarnTeamData>();
        team->SarnInfos[0] = State().CharacterInfo.GetSarn("CH_shion_01");
        // Presets count from 0, so this team at index 1 is the one behind the tab "Preset2" tapped
        // below.
        teams.SetTeam(content, 1, team);
        ShowStage("UIStageInfoBoss", tid);
        TapsIn("presetTabs", "Preset2");
        // A pop-up shows the team of another stage.
        UIManager::Instance()->Show("UIStageInfoPopup", {{UIOption::Data, &Stage("stage_main_01_01")}});
        Rest();
        PressKey(KeyCode::Escape);
        Rest();
        ASSERT_TRUE(Tap("uiCombatButton"));
        Rest();
        if (content == total) ASSERT_TRUE(Tap("OnClickEnter"));
        ASSERT_TRUE(WaitFor([&] { return GameManager::CurrentBattle() && State().EnterStageTid == tid; }));
        // Two shared pointers are compared, so it must be this very team and not another with the
        // same heroes.
        EXPECT_EQ(teams.GetTeam(), team) << tid;
        EXPECT_EQ(teams.GetPresetIndex(content), 1) << tid;
        ASSERT_TRUE(GoToLobby());
    }
}

TEST_F(RankedEntryTest, ABorrowedHeroFightsOnceInARaid) {
    SarnTeamData team;
    // A helper counts by his tid like an owned hero: "CH_verorov_01" is in the used team below,
    // and one such match is enough.
    team.SarnInfos[2] = std::make_shared<SarnInfo>("CH_verorov_01", 5, CHARACTER_USE_TYPE::Helper);
    EXPECT_FALSE(team.IsContainsUsedTotal());
    State().TotalInfo.UsedTeam = {{"CH_noa_01", "", "CH_verorov_01"}};
    EXPECT_TRUE(team.IsContainsUsedTotal());
}

TEST_F(RankedEntryTest, WhoLacksAPassForTheRaidIsOfferedOne) {
    // The ticket count is set to zero before the screen opens, so the tap on the button has to end
    // in the offer.
    State().UpdateCurrency("i_boss_ticket", 0);
    ShowStage("UIStageInfoBoss", "instance_total");
    Taps({"uiCombatButton"});
    EXPECT_TRUE(InSight("UIPopupPurchaseGoods"));
}

TEST_F(RankedEntryTest, ABeatenBossShowsItsScoreAndCanThenBeSwept) {
    ShowStage("UIStageInfoBoss", "challenge_01_lv1");
    // Before the first win the sweep button is still covered; the same screen is opened again
    // after the win to sweep.
    EXPECT_TRUE(Sees("sweepDimd", "uiStageButtons"));
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(WaitFor([] { return GameManager::CurrentBattle(); }));
    // WeakenMonsters runs at each poll, so monsters that appear later are weakened too.
    ASSERT_TRUE(WaitFor([] { return WeakenMonsters(), InSight("UIResult"); }, 90));
    Pass(1);
    EXPECT_EQ(Says("UIResult", "rankingScoreTMP"), ToText(State().ChallengeInfo.Score, "N0"));
    EXPECT_TRUE(Sees("recordObj", "uiTotalResult"));

    ASSERT_TRUE(GoToLobby());
    ShowStage("UIStageInfoBoss", "challenge_01_lv1");
    // Read after the battle, since only the sweep is to add the one reward checked below.
    const int rewarded = State().ChallengeInfo.RewardedCount;
    Taps({"sweepButtonObj", "OnClickOk"});
    ASSERT_TRUE(InSight("UIResult"));
    EXPECT_EQ(State().ChallengeInfo.RewardedCount, rewarded + 1);
    EXPECT_FALSE(
        UIManager::Instance()->GetUIByName("UIResult")->GetInChildren<UISweepResult>()->Totals().empty());
}

}  // namespace
