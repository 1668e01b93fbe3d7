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
            ASSERT_TRUE(
                WaitFor([&] { return GameManager::CurrentBattle() && State().EnterStageTid == tid; }));
            ASSERT_TRUE(GoToLobby());
        }
    }
}

TEST_F(RankedEntryTest, ABeatenBossShowsItsScoreAndCanThenBeSwept) {
    ShowStage("UIStageInfoBoss", "challenge_01_lv1");
    EXPECT_TRUE(Sees("sweepDimd", "uiStageButtons"));
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(WaitFor([] { return GameManager::CurrentBattle(); }));
    ASSERT_TRUE(WaitFor([] { return WeakenMonsters(), InSight("UIResult"); }, 90));
    Pass(1);
    EXPECT_EQ(Says("UIResult", "rankingScoreTMP"), ToText(State().ChallengeInfo.Score, "N0"));
    EXPECT_TRUE(Sees("recordObj", "uiTotalResult"));

    ASSERT_TRUE(GoToLobby());
    ShowStage("UIStageInfoBoss", "challenge_01_lv1");
    const int rewarded = State().ChallengeInfo.RewardedCount;
    Taps({"sweepButtonObj", "OnClickOk"});
    ASSERT_TRUE(InSight("UIResult"));
    EXPECT_EQ(State().ChallengeInfo.RewardedCount, rewarded + 1);
    EXPECT_FALSE(
        UIManager::Instance()->GetUIByName("UIResult")->GetInChildren<UISweepResult>()->Totals().empty());
}

}  // namespace
