/*
 * Checks the rules that decide which stages are open, how many stars they are worth, what a lock
 * says, where an item drops and which heroes a stage buff reaches. The fixture builds a small
 * stage table, and a helper writes clears straight into the player's StageInfo, so no reply is
 * parsed here. Clears pile up on one player, so the order of calls within a test matters.
 */
#include "state/RecordTest.h"
#include "state/account/AccountInfo.h"
#include "state/battle/ResultData.h"
#include "state/progress/StageInfo.h"

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;
using testing::ElementsAre;
using testing::IsEmpty;

// Two chapters of three stages at two difficulties; the first stage has two side stages.
class StageRulesTest : public RecordTest {
protected:
    // A tid is the first letter of the difficulty, then the chapter and the number: h23 is hard,
    // chapter 2, stage 3. Only the second and third stages of a chapter carry the herbs group,
    // which the test of item drops relies on.
    StageRulesTest() {
        std::vector<Stage_TableData> stages;
        for (const auto level : {LEVEL_DIFFICULTY::normal, LEVEL_DIFFICULTY::hard})
            for (int chapter = 1; chapter <= 2; ++chapter)
                for (int number = 1; number <= 3; ++number)
                    stages.push_back({.tid = fmt::format("{}{}{}", NameOf(level)[0], chapter, number),
                                      .contents_type_id = CONTENTS_TYPE_ID::stage_main,
                                      .theme_id = chapter,
                                      .stage_id = number,
                                      .level_difficulty = level,
                                      .limit_time = 180'000,
                                      .reward_01_info = {number == 1 ? "" : "herbs"},
                                      .stage_mission = "missions"});
        // Both side stages share the chapter and stage number of n11 and differ from it by
        // extra_id. They name no mission group, so they earn no mission stars.
        for (int side = 1; side <= 2; ++side)
            stages.push_back({.tid = fmt::format("side{}", side),
                              .contents_type_id = CONTENTS_TYPE_ID::stage_sub,
                              .theme_id = 1,
                              .stage_id = 1,
                              .extra_id = side});
        tables.Give<Stage_Table>(stages);
    }
    // Stores three star flags and a clear count. A main stage also becomes the best stage of its
    // difficulty, even if a later one was cleared before, so clear stages in rising order. The tid
    // must be in the stage table, because its row is dereferenced.
    void Clear(const std::string& tid, StageClear clear = {1, 1, 1, 1}) {
        player.StageInfo.ClearStage.Set(tid, clear);
        const auto& stage = *tables.Stage_Table()[tid];
        if (stage.extra_id == 0) player.StageInfo.BestStages.Set(stage.level_difficulty, tid);
    }
    // Keeps the tids in the order given, so the expected lists can be compared element by element.
    std::vector<std::string> OpenOf(std::vector<std::string> tids) const {
        std::erase_if(tids, [&](const std::string& tid) { return !player.IsOpened(tid); });
        return tids;
    }
};

TEST_F(StageRulesTest, AClearOpensTheNextStageOfItsDifficultyAndItsSideStage) {
    EXPECT_THAT(OpenOf({"n11", "n12", "n21", "side1"}), ElementsAre("n11")) << "a new player has to begin";
    Clear("n11");
    EXPECT_THAT(OpenOf({"n11", "n12", "n13", "side1", "side2", "h11", "h12", "none"}),
                ElementsAre("n11", "n12", "side1", "h11"));
    EXPECT_THAT(player.GatCheckChapterIsOpend(CONTENTS_TYPE_ID::stage_main), ElementsAre(1));
    // n12 is never cleared, yet n21 opens, because clearing the last stage of chapter 1 is enough.
    // In the same way side1 opens side2 and h11 opens h12, while h13 stays shut.
    for (const char* tid : {"side1", "n13", "h11"}) Clear(tid);
    EXPECT_THAT(OpenOf({"n21", "n22", "side2", "h12", "h13"}), ElementsAre("n21", "side2", "h12"));
    EXPECT_THAT(player.GatCheckChapterIsOpend(CONTENTS_TYPE_ID::stage_main), ElementsAre(1, 2));
}

TEST_F(StageRulesTest, StarsAreTheFlagsOfMainStagesAndOneOfEachSideStage) {
    // In the normal chapter n11 gives 1 + 0 + 1 = 2 stars and side1 gives one, whatever its flags,
    // which makes 3. The reward count spans the difficulties and adds the 3 stars of h11. The
    // fourth number is the clear count and earns nothing.
    Clear("n11", {1, 0, 1, 1});
    Clear("side1", {1, 1, 1, 3});
    Clear("h11");
    EXPECT_EQ(player.GetStarAchievedCount(1, LEVEL_DIFFICULTY::normal), 3);
    EXPECT_EQ(player.GetRewardStarCount(1), 6);
}

TEST_F(StageRulesTest, MissionsAreJudgedByOutcomeDeathsAndWholeSeconds) {
    using enum Consts::STAGE_CLEAR_MISSION_TYPE;
    tables.Give<Stage_Mission_Table>({{"missions", 0, 0, 0, 0, clear, 0, die, 1, time_limit, 60}});
    ResultData result;
    result.StageTid = "n11";
    // Of the 180 seconds allowed, 59.1 have passed, which is within the mission's 60; with 119.9
    // left it is 60.1 and the star is lost. The flags are judged apart, so the other two count
    // even without a victory.
    result.RemainTime = 120.9f;
    EXPECT_THAT(result.GetAchieveStarCount(0), ElementsAre(0, 1, 1));
    result.ResultType = ResultType::Victory;
    result.RemainTime = 119.9f;
    // The argument is the number of deaths, and one death already misses the mission whose value
    // is 1.
    EXPECT_THAT(result.GetAchieveStarCount(1), ElementsAre(1, 0, 0));
    result.StageTid = "side1";
    EXPECT_THAT(result.GetAchieveStarCount(0), ElementsAre(0, 0, 0));
}

TEST_F(StageRulesTest, ALockNamesItsFirstConditionThatIsNotMet) {
    tables.Give<StringTableCombiner>({{.tid = "str_level", .ko = "Level {0}"},
                                      {.tid = "str_stage", .ko = "Win {0}"},
                                      {.tid = "str_ui_content_difficulty_001", .ko = "Normal"},
                                      {.tid = "str_stage_sub_number_default", .ko = "Side {0}"}});
    // The lists run in parallel: entry 0 asks for level 5 and entry 1 for a win in side2, each
    // with its own message.
    tables.Give<Lock_Table>(
        {{"content_tool_arena_unlock", {0, 0}, {"str_level", "str_stage"}, {1, 2}, {"5", "side2"}}});
    const std::string lock = "content_tool_arena_unlock";
    EXPECT_THAT(player.GetLockedIndexs(lock), ElementsAre(0, 1));
    EXPECT_EQ(player.StageLockMessage(lock), "Level 5");
    player.AccountInfo.Level = 5;
    EXPECT_EQ(player.StageLockMessage(lock), "Win 01 Normal 01 Side 2");
    // CheckIsLocked returns true when the content is open. It is false here while side2 is not
    // won, and true for a name that has no lock at all.
    EXPECT_FALSE(player.CheckIsLocked("arena"));
    Clear("side2");
    EXPECT_TRUE(player.CheckIsLocked("arena") && player.CheckIsLocked("without a lock"));
}

TEST_F(StageRulesTest, AnItemLeadsToTheLastClearedStageThatDropsIt) {
    tables.Give<Reward_Table>({{.tid = "1", .group_id = "herbs", .item_tid = "herb"}});
    const auto best = [&] { return player.GetItemDropBestStageData("herb", LEVEL_DIFFICULTY::normal); };
    // With nothing cleared, the answer is the first stage that drops the herb. After the clears it
    // is n13, since n21 was cleared later but drops none.
    EXPECT_EQ(best(), "n12");
    for (const char* tid : {"n11", "n12", "n13", "n21"}) Clear(tid);
    EXPECT_EQ(best(), "n13");
    EXPECT_EQ(player.GetItemDropBestStageData("herb", Consts::ITEM_NAVI_SORT_TYPE::stage_hard), "h12");
    EXPECT_THAT(player.GetItemDropBestStageData("herb", Consts::ITEM_NAVI_SORT_TYPE::store), IsEmpty());
}

TEST_F(StageRulesTest, StageBuffsGoToTheHeroesThatMeetTheirConditions) {
    Character_PC_TableData blue, red;
    std::tie(blue.tid, blue.character_style, blue.tier_grade) =
        std::tuple("blue", Consts::ATTRIBUTE::blue, 3);
    std::tie(red.tid, red.character_style, red.tier_grade) = std::tuple("red", Consts::ATTRIBUTE::red, 5);
    tables.Give<Character_PC_Table>({blue, red});
    // Blue has grade 3 and red grade 5, so grade reaches only red. The wish row asks for the same
    // grade but sets condition_grade_apply, and there blue gets the buff too.
    std::vector<Stage_Buff_TableData> rows = {
        {.tid = "colour", .attribute = Consts::ATTRIBUTE::blue, .select_type = 1},
        {.tid = "grade", .condition_grade = 5},
        {.tid = "wish", .condition_grade = 5, .condition_grade_apply = 1},
        {.tid = "name", .select_type = 9, .condition_attribute_apply = 1, .condition_character = "red"}};
    // Each row applies a buff named after itself, so the results show which rows matched, in table
    // order.
    for (auto& row : rows)
        std::tie(row.stage_buff_group_id, row.apply_buff_01) = std::tuple("group", row.tid);
    tables.Give<Stage_Buff_Table>(rows);
    const auto buffs = player.GetStageBuff("group", {"blue", "", "red"});
    EXPECT_THAT(buffs.Get("blue"), ElementsAre("colour", "wish"));
    EXPECT_THAT(buffs.Get("red"), ElementsAre("grade", "wish", "name"));
}

}  // namespace
