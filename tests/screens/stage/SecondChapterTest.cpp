/*
 * Plays three stages of the second chapter to the end with one fixed team at level 25, as a test
 * each, and reports Situation() if one isn't won.
 */
#include "support/game/StageTest.h"

namespace {

class SecondChapterTest : public StageTest, public testing::WithParamInterface<std::string> {};

TEST_P(SecondChapterTest, AStageIsWonOnAutomaticPlay) {
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, 25);
    ASSERT_TRUE(Enter(GetParam()));
    EXPECT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
}

INSTANTIATE_TEST_SUITE_P(OwnScenes, SecondChapterTest,
                         testing::Values("stage_main_02_01", "stage_main_02_02", "stage_main_02_03"));

}  // namespace
