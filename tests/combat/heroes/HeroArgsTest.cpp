#include "combat/heroes/kit/HeroArgs.h"

#include "support/TestLog.h"
#include "tables/battle/SkillHitRows.h"

#include <gtest/gtest.h>

namespace {

// Daduvor's core strikes once for each such time that has passed, which for 0 would never end.
TEST(HeroArgsTest, ATimeOfZeroOrOneThatIsMissingIsReportedAndTheFallbackUsed) {
    Skill_Hit_TableData row;
    row.tid = "a_hit";
    row.custome_float_arg = {0.3f, 0};
    const HitArgs args(&row, "");
    EXPECT_EQ(args.CustomTime(0, 0.2f), 0.3f);
    EXPECT_EQ(args.CustomTime(1, 0.2f), 0.2f);
    TestLog::ExpectError("custome_float_arg of a_hit must be above 0");
    EXPECT_EQ(args.CustomTime(2, 0.2f), 0.2f);
    TestLog::ExpectError("custome_float_arg of a_hit needs at least 3 values");
}

}  // namespace
