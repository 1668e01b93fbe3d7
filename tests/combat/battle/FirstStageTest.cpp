/*
 * Enters the first main stage and expects automatic play to win.
 */
#include "support/game/StageTest.h"

namespace {

TEST_F(StageTest, TheFirstStageIsWonOnAutomaticPlay) {
    ASSERT_TRUE(Enter("stage_main_01_01"));
    EXPECT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
}

}  // namespace
