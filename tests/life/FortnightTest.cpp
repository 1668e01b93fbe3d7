#include "life/Newcomer.h"

#include <gmock/gmock.h>

#include <span>

namespace {

using testing::AllOf;
using testing::Ge;
using testing::IsEmpty;
using testing::Le;

auto Between(int least, int most) { return AllOf(Ge(least), Le(most)); }

constexpr int DaysOfAWeek = 7, DaysOfAFortnight = 14;

// The first weeks in the life of a player who pays no money. Where he stands on a day is what the content is
// made for; build/diary.txt says how he got there.
class FortnightTest : public NewcomerTest {
protected:
    void Spends(int day) {
        SCOPED_TRACE("day " + std::to_string(day));
        ASSERT_NO_FATAL_FAILURE(LivesThrough(day));
        Judges(diary.Today());
    }

    void LivesThrough(int day) {
        // He comes home with the new game, and from then on also plays over breakfast.
        for (const int hour : {9, 20}) {
            if (day == 1 && hour < 12) continue;
            ASSERT_NO_FATAL_FAILURE(SitsDown(day, hour));
            PlaysHisRound();
            ASSERT_NO_FATAL_FAILURE(PutsItAway());
        }
    }

    // Whatever comes in has a use: he never holds more than two weeks bring. Jade always buys vigour, and
    // bells buy pieces once a month, so he may save those.
    void JudgesWeek() {
        SCOPED_TRACE("the week up to day " + std::to_string(diary.Today().number));
        std::size_t news = 0;
        std::map<std::string, int> income;
        for (const DiaryDay& day : std::span(diary.Days()).last(DaysOfAWeek)) {
            news += day.isNew.size();
            for (const auto& [item, habits] : day.changes)
                for (const auto& [habit, change] : habits) income[item] += std::max(change, 0);
        }
        EXPECT_GT(news, 0);
        // He may wait some days for what the next awakening takes.
        EXPECT_GT(income["experience"], 0);
        for (const char* currency : {"i_gold", "i_pvp_coin", "i_rank_coin"})
            EXPECT_LE(diary.Today().purse.at(currency), 2 * income[currency]) << currency;
    }

private:
    void Judges(const DiaryDay& day) {
        if (day.number <= DaysOfAFortnight) {
            EXPECT_THAT(day.isNew, Not(IsEmpty()));
            EXPECT_TRUE(day.changes.contains("experience")) << "he could neither fight nor grow";
        }
        EXPECT_THAT(static_cast<int>(day.minutes), Between(10, 60));
        // Nothing piles up without a use: ten days' gold, two weeks' coins.
        EXPECT_LE(day.purse.at("i_gold"), 600'000);
        EXPECT_LE(day.purse.at("i_pvp_coin"), 1200);
        EXPECT_LE(day.purse.at("i_rank_coin"), 1300);

        struct Milestone {
            int day, account[2], power[2];
        };
        for (const Milestone& goal : {Milestone{1, {7, 12}, {8'000, 10'500}},
                                      {3, {15, 19}, {10'500, 14'000}},
                                      {7, {21, 27}, {12'000, 17'000}},
                                      {14, {28, 35}, {15'000, 22'000}}}) {
            if (goal.day != day.number) continue;
            EXPECT_THAT(day.account, Between(goal.account[0], goal.account[1]));
            EXPECT_THAT(day.power, Between(goal.power[0], goal.power[1]));
        }
    }
};

TEST_F(FortnightTest, BeginsWithTwoGoodDays) {
    for (int day = 1; day <= 2; ++day) ASSERT_NO_FATAL_FAILURE(Spends(day));
    EXPECT_EQ(diary.DayOf("stage_main_01_05"), 1);
}

TEST_F(FortnightTest, DISABLED_BringsSomethingNewEachDay) {
    for (int day = 1; day <= 14; ++day) ASSERT_NO_FATAL_FAILURE(Spends(day));
    EXPECT_EQ(diary.DayOf("stage_main_01_05"), 1);
    EXPECT_THAT(diary.DayOf("stage_main_02_04"), Between(1, 4));
    // These may also fall in the days after.
    for (const char* wall : {"stage_main_hard_01_05", "con_exp_01_lv3"})
        EXPECT_THAT(diary.DayOf(wall), testing::AnyOf(0, Ge(9))) << wall;
}

// He fights whatever is open to him, however weak the game says that he is.
TEST_F(FortnightTest, DISABLED_StopsWhoIsBold) {
    courage = 0;
    diary = Diary("build/bold_diary.txt");
    for (int day = 1; day <= DaysOfAWeek; ++day) ASSERT_NO_FATAL_FAILURE(LivesThrough(day));
    EXPECT_EQ(diary.DayOf("stage_main_hard_02_03"), 0);
}

// This one takes a quarter of an hour: tools/check-month runs it.
TEST_F(FortnightTest, DISABLED_GoesOnForAMonthWithSomethingNewEachWeek) {
    for (int day = 1; day <= 30; ++day) {
        ASSERT_NO_FATAL_FAILURE(Spends(day));
        if (day % DaysOfAWeek == 0) JudgesWeek();
    }
}

}  // namespace
