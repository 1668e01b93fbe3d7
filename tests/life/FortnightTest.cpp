#include "life/Newcomer.h"

namespace {

// Two weeks in the life of a player who pays no money.
class FortnightTest : public NewcomerTest {
protected:
    void Spends(int day) {
        // He comes home with the new game, and from then on also plays over breakfast.
        for (const int hour : {9, 20}) {
            if (day == 1 && hour < 12) continue;
            ASSERT_NO_FATAL_FAILURE(SitsDown(day, hour));
            PlaysHisRound();
            ASSERT_NO_FATAL_FAILURE(PutsItAway());
        }
    }
};

TEST_F(FortnightTest, BeginsWithTwoGoodDays) {
    for (int day = 1; day <= 2; ++day) ASSERT_NO_FATAL_FAILURE(Spends(day));
}

TEST_F(FortnightTest, DISABLED_GoesOnWell) {
    for (int day = 1; day <= 14; ++day) ASSERT_NO_FATAL_FAILURE(Spends(day));
}

}  // namespace
