/*
 * Each parameter is a stage id that both SetUp and the test look up through Stage(). SetUp earns
 * the content first: it wins main stages until the lock opens, signs in again and selects a team.
 * The test then opens the scene directly with a fixed seed and takes a victory or a floor left
 * behind as success.
 */
#include "engine/base/Random.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"

namespace {

// The lowest level of each content beside the main story, for a player who has just opened it: he has the
// team that he was given, and no more levels than the first chapter has brought so far.
class FirstLevelsTest : public StageTest, public testing::WithParamInterface<std::string> {
protected:
    static const Stage_TableData& Stage() {
        return *TableManager::Instance()->Stage_Table().TryGetData(GetParam());
    }

    void SetUp() override {
        StageTest::SetUp();
        const Stage_TableData& stage = Stage();
        const bool isEvent = stage.contents_type_id == Consts::CONTENTS_TYPE_ID::event_main;
        // The lock is checked before each win, so a content that is open from the start needs
        // none. Events share one lock here instead of using their row's lock_tid.
        for (int number = 1; !State().CheckOpend(isEvent ? "content_tool_event_unlock" : stage.lock_tid);
             ++number) {
            // A failure returns from SetUp, so the loop can't run on to a sixth stage.
            ASSERT_LE(number, 5);
            WinWithTheTeam(fmt::format("stage_main_01_{:02}", number));
        }
        SignInAgain();
        State().OrganizationInfo.SelectedTeam = State().OrganizationInfo.GetLastTeam(stage.contents_type_id);
        if (stage.stage_team_apply.empty()) return;
        // A stage that names its own team replaces the player's last one.
        State().OrganizationInfo.SelectedTeam = std::make_shared<SarnTeamData>();
        State().OrganizationInfo.SelectedTeam->SetStoryTeam(stage.stage_team_apply, true);
    }
};

TEST_P(FirstLevelsTest, DISABLED_IsWonByAPlayerWhoHasJustOpenedIt) {
    const Stage_TableData& stage = Stage();
    EXPECT_GE(State().OrganizationInfo.GetTeam()->GetCombatPower(), stage.need_team_power);
    State().EnterStageTid = stage.tid;
    Random::Seed(1);
    ASSERT_TRUE(Open(stage.stage_scene));
    // An endless run doesn't stop after a floor, so an index above 0 shows that the first was won.
    const auto hasLeftFirstFloor = [] { return Script().IsInfinity() && Script().InfinifyIndex() > 0; };
    WaitFor([&] { return Script().IsEnd || hasLeftFirstFloor(); }, 400);
    EXPECT_TRUE(hasLeftFirstFloor() || Script().Result() == ResultType::Victory) << Situation();
}

// The ids also name the cases, so they must be unique and contain just letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(
    Shipped, FirstLevelsTest,
    testing::Values("stage_sub_01_03_01", "stage_character_noa_01", "con_elemental_red_lv1",
                    "con_elemental_green_lv1", "con_elemental_blue_lv1", "con_elemental_purple_lv1",
                    "con_gold_01_lv1", "con_exp_01_lv1", "con_position_01_lv1", "con_position_02_lv1",
                    "con_position_03_lv1", "con_position_04_lv1", "con_relay_boss_01_lv1",
                    "con_relay_boss_02_lv1", "con_relay_boss_03_lv1", "con_cave_001", "con_road_001",
                    "challenge_01_lv1", "trial_01_lv1", "instance_total", "event_moon_01"),
    [](const auto& test) { return test.param; });

}  // namespace
