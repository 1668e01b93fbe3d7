/*
 * Frees an area mission by mission and collects the reward for the whole. OpenFromTheMap has to
 * come before Claim, which taps a cell of the missions screen and closes the reward list again for
 * the next one. Donations and repeated wins come before the claims that need them, and
 * ClosedAreaTest looks at an area that isn't open yet.
 */
#include "screens/contents/ContentTest.h"
#include "screens/contents/liberation/LiberationMissionCell.h"
#include "state/progress/LiberationInfo.h"

namespace {

class LiberationScreensTest : public ContentTest {
protected:
    static constexpr const char* Missions = "UILiberationMission";

    void OpenFromTheMap(int chapter = 1) {
        Screens().Show("UIStage", {{UIOption::Index, chapter}});
        Rest();
        Taps({"uiLiberation"});
        ASSERT_TRUE(InSight(Missions));
    }
    // The same button opens the donation while mission 1 is unpaid, so the check for the reward
    // list tells a real claim from that.
    void Claim(int mission) {
        TapsCell<LiberationMissionCell>(mission, "nonCompleteButton");
        ASSERT_TRUE(InSight("UIRewardList")) << mission;
        PressKey(KeyCode::Escape);
    }
};

TEST_F(LiberationScreensTest, AnAreaIsFreedMissionByMission) {
    ASSERT_NO_FATAL_FAILURE(OpenFromTheMap());
    Claim(0);
    Claim(3);
    // Two of the four missions are claimed, hence 50.
    EXPECT_EQ(TextOf(Screen(Missions), "percentTMP"), "50");
    Taps({"OnClickReward"});
    EXPECT_EQ(ServerMessage(), std::nullopt) << "nothing is asked for before the area is free";

    const int gold = State().GetAmount("i_gold");
    TapsCell<LiberationMissionCell>(1, "nonCompleteButton");
    TapsBelow(*Seen("uiPopupDonation"), "OnClickOk");
    // Donating takes the gold but gives no reward yet; mission 1 still has to be claimed.
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 10000);
    Claim(1);

    Taps({"OnClickBack"});
    Win(std::vector<std::string>(40, "stage_main_01_05"));
    Taps({"uiLiberation"});
    Claim(2);
    EXPECT_EQ(TextOf(Screen(Missions), "amountTMP"), "4 / 4");

    Taps({"OnClickReward"});
    EXPECT_TRUE(InSight("UILiberationReward"));
    EXPECT_TRUE(State().LiberationInfo.IsReward("liberation_01"));
    PressKey(KeyCode::Escape);
    Taps({"OnClickReward"});
    EXPECT_EQ(ServerMessage(), std::nullopt) << "nor a second time";
}

TEST_F(LiberationScreensTest, TheSecondChapterIsFreedToo) {
    Give({{"i_gold", 20000}, {"i_action_point", 600}});
    Win({"stage_main_02_01", "stage_main_02_02", "stage_main_02_03", "stage_main_02_04"});
    Win(std::vector<std::string>(40, "stage_main_02_01"));
    ASSERT_NO_FATAL_FAILURE(OpenFromTheMap(2));
    // Paid before the loop, so that all four claims find a finished mission.
    TapsCell<LiberationMissionCell>(1, "nonCompleteButton");
    TapsBelow(*Seen("uiPopupDonation"), "OnClickOk");
    for (int mission = 0; mission < 4; ++mission) Claim(mission);
    Taps({"OnClickReward"});
    EXPECT_EQ(State().GetAmount("i_edge_pricetag"), 1);
}

TEST_F(LiberationScreensTest, WhoHasTooLittleCantDonate) {
    ASSERT_NO_FATAL_FAILURE(OpenFromTheMap());
    // 7 lies far below the 10000 that a donation takes, so the amount is shown in red and the
    // button is dimmed.
    State().UpdateCurrency("i_gold", 7);
    TapsCell<LiberationMissionCell>(1, "nonCompleteButton");
    EXPECT_THAT(TextOf(Screen(Missions), "holdTMP"), testing::HasSubstr("<color=red>7</color>"));
    TapsBelow(*Seen("uiPopupDonation"), "dimd");
    ExpectToast("str_ui_liberation_donation_itemplz");
    TapsBelow(*Seen("uiPopupDonation"), "OnClickClose");
    EXPECT_FALSE(Seen("uiPopupDonation"));
    // Opened once more to see that Escape closes the donation alone and leaves the missions
    // standing.
    TapsCell<LiberationMissionCell>(1, "nonCompleteButton");
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(Seen("uiPopupDonation"));
    EXPECT_TRUE(InSight(Missions));
}

using ClosedAreaTest = TapsTest;

TEST_F(ClosedAreaTest, AMissionSaysWhatOpensItsArea) {
    // Stops short of 1-5, the stage that the notice of each mission has to begin with.
    for (int stage = 1; stage <= 4; ++stage) Win({fmt::format("stage_main_01_{:02}", stage)});
    ASSERT_TRUE(GoToLobby());
    UIManager::Instance()->Show("UILiberationMission", {{UIOption::Tid, std::string("liberation_01")}});
    Rest();
    for (auto* mission : UIManager::Instance()->GetObject().GetAllInChildren<LiberationMissionCell>(false)) {
        mission->OnClickAction();
        Rest();
        ASSERT_TRUE(InSight("UIPopupAlert"));
        EXPECT_THAT(TextOf(UIManager::Instance()->GetUIByName("UIPopupAlert")->GetObject(), "message"),
                    testing::StartsWith("1-5 "));
        PressKey(KeyCode::Escape);
        Rest();
    }
    EXPECT_EQ(ServerMessage(), std::nullopt);
}

}  // namespace
