/*
 * Checks how progress replies for stages, event stories, dungeons, liberation areas, guides and
 * collected rewards are merged into the player, and which rewards and red dots follow from them.
 * Most tests fill small tables, send replies as JSON and read back stars, reward states or lit
 * dots. Star rewards depend on two things together: the stars summed over a chapter and the record
 * of what was already received. Whether a reply adds to earlier data or replaces it differs by
 * section, and several tests exist to pin that down.
 */
#include "state/heroes/HeroTest.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/StageInfo.h"

using enum Consts::RewardState;
using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;
using testing::ElementsAre;

namespace {

// Chapter 1 of a content, with the stages "s1" to "s3" and "hard1", and rewards at 3, 6 and 9 stars.
class ProgressTest : public HeroTest {
protected:
    // Gives the same chapter to whichever content is tested, so the star sums can be compared
    // between main stages, events and dungeons.
    void GiveChapter(CONTENTS_TYPE_ID content) {
        const auto stage = [&](const char* tid, int number,
                               LEVEL_DIFFICULTY difficulty = LEVEL_DIFFICULTY::normal) {
            return Stage_TableData{.tid = tid,
                                   .contents_type_id = content,
                                   .theme_id = 1,
                                   .stage_id = number,
                                   .level_difficulty = difficulty};
        };
        tables.Give<Stage_Table>(
            {stage("s1", 1), stage("s2", 2), stage("s3", 3), stage("hard1", 1, LEVEL_DIFFICULTY::hard)});
        tables.Give<Stage_Star_Table>(
            {{"stars", 1, 0, 0, LEVEL_DIFFICULTY::normal, 3, "bronze", 6, "silver", 9, "gold"}});
        using enum Consts::STAGE_CLEAR_MISSION_TYPE;
        // The rows for s1 and s2 hold three missions, but s3 has only one. A single star is
        // therefore all that s3 can earn where the missions decide, as in the event story.
        tables.Give<Stage_Mission_Table>({{"s1", 1, 1, 0, 0, clear, 0, die, 0, time_limit},
                                          {"s2", 1, 2, 0, 0, clear, 0, die, 0, time_limit},
                                          {"s3", 1, 3, 0, 0, clear}});
    }
};

TEST_F(ProgressTest, ClearedStagesAreListedOnceAndInOrder) {
    GiveChapter(CONTENTS_TYPE_ID::stage_main);
    StageInfo& stages = player.StageInfo;
    // The stages come out of order, one tid has no row in the table, and s1 has a fifth number
    // beyond its three flags and clear count. The extra number is ignored and the unknown stage
    // does not count as cleared.
    stages.UpdateStage(Wrapped(
        R"({"CS": {"hard1": [1], "s3": [1, 0, 0], "s1": [1, 1, 1, 5, 9], "lost": [1]}, "K": {"1": ["a"]},
                                  "NC": ["a", "b", "c", "d", "e"], "BS": {"hard": "hard1"}})"));
    stages.UpdateStage(Wrapped(
        R"({"CS": {"s2": [1, 1, 0, 1], "s3": [1, 0, 0, 2]}, "K": {"1": ["a", "b"]}, "CR": {"normal_1": [1]}})"));
    // s3 came in both replies but is listed once, and the normal stages are sorted by stage
    // number. The hard stage is kept under its own difficulty.
    EXPECT_THAT(stages.ClearStageList[1].begin()->second, ElementsAre("s1", "s2", "s3"));
    EXPECT_EQ(stages.ClearStageList[1].rbegin()->first, LEVEL_DIFFICULTY::hard);
    EXPECT_FALSE(stages.IsClear("lost"));
    EXPECT_EQ(stages.GetStageCelarCount("s1"), 5);
    EXPECT_TRUE(stages.IsMaxStar("s1") && !stages.IsMaxStar("s2"));
    // The second reply repeats a and adds b, which makes two and not three.
    EXPECT_EQ(stages.GetRescuedKkaebigongCount("1"), 2);
    // The stars are 3 + 2 + 1 = 6. Bronze is marked as received by the reply, silver at 6 can be
    // taken, and gold needs 9.
    EXPECT_THAT(stages.GetRewardStates(1, LEVEL_DIFFICULTY::normal), ElementsAre(Received, Active, DeActive));

    // No difficulty is called easy, so the entry is reported under its path, and the silver reward
    // of the normal chapter stays available.
    stages.UpdateStage(Wrapped(R"({"CR": {"easy_1": [1, 1]}})"));
    TestLog::ExpectError("stage.M.CR.M.easy_1");
    EXPECT_TRUE(stages.IsActivateChapterReward(1, LEVEL_DIFFICULTY::normal));
}

TEST_F(ProgressTest, OneEventStageIsTheNextToPlay) {
    GiveChapter(CONTENTS_TYPE_ID::event_main);
    EventStoryInfo& story = player.EventStoryInfo;
    // Joins the tids of all open stages, so a second open stage would show up in the comparison. A
    // cleared event stage is no longer open, which is why s1 disappears once s2 is next.
    const auto next = [&] {
        std::string opened;
        for (const char* tid : {"s1", "s2", "s3"})
            if (story.IsOpened(*tables.Stage_Table()[tid])) opened += tid;
        return opened;
    };
    EXPECT_EQ(next(), "s1");
    story.UpdateEventStory(Wrapped(R"({"fair": {"stage": {"CS": {"s1": [1, 1, 1, 1]}}}})"));
    EXPECT_EQ(next(), "s2");
    // This reply leaves s1 out, yet its 3 stars still count: 3 + 2 + 1 = 6. The 2 under normal_1
    // marks bronze as received just as a 1 does for main stages.
    story.UpdateEventStory(Wrapped(
        R"({"fair": {"bonus": {"s1": 2}, "stage": {"CS": {"s2": [1, 1], "s3": [1]}, "CR": {"normal_1": [2]}}}})"));
    EXPECT_EQ(story.GetStarAchievedCount(1, LEVEL_DIFFICULTY::normal), 6);
    EXPECT_THAT(story.GetRewardStates(1, LEVEL_DIFFICULTY::normal), ElementsAre(Received, Active, DeActive));
    EXPECT_TRUE(story.IsMaxStar("s3") && !story.IsMaxStar("s2"));
    EXPECT_EQ(story.GetBonus("s1"), 2);
}

TEST_F(ProgressTest, DungeonStarsAreOnlyGainedUntilTheContentBeginsAnew) {
    constexpr auto cave = CONTENTS_TYPE_ID::manjang;
    GiveChapter(cave);
    GiveRedDots({{"reddot_manjang_reward"}});
    DungeonInfo& dungeons = player.DungeonInfo;
    dungeons.UpdateData(
        ReplyWith(R"({"dungeoninfo": {"manjang": ["s1"], "infinity": 12}, "dungeonseason": {"manjang": 4},
                                     "dungeonstar": {"manjang": {"s1": [1, 0, 0], "s2": [1, 1, 1]}}})"),
        true);
    // The number in the gold list is reported as an error, but the stars in the same reply are
    // still taken in.
    dungeons.UpdateData(
        ReplyWith(
            R"({"dungeoninfo": {"gold": [7]}, "dungeonstar": {"manjang": {"s1": [0, 1, 0, 1], "s3": [1, 1]}}})"),
        false);
    TestLog::ExpectError("dungeoninfo.M.gold.L[0]");
    // Stars alone open nothing: s2 follows the cleared s1, while s3 stays shut because s2 is not
    // among the cleared dungeons, although it has all its stars.
    EXPECT_TRUE(dungeons.IsOpen("s2") && !dungeons.IsOpen("s3"));
    EXPECT_TRUE(dungeons.IsClear(CONTENTS_TYPE_ID::infinity, "12"));
    // Flags are joined one by one, so 1, 0, 0 and 0, 1, 0 give 1, 1, 0. A later, worse run cannot
    // take a star away, and the fourth number is dropped.
    EXPECT_THAT(*dungeons.GetStarValue(cave, "s1"), ElementsAre(1, 1, 0));
    // Unlike in the event story, s3 is not full here, even with two stars.
    EXPECT_TRUE(dungeons.IsMaxStar(cave, "s2") && !dungeons.IsMaxStar(cave, "s3"));
    EXPECT_EQ(std::pair(dungeons.GetSeason(cave), dungeons.GetSeason("gold")), std::pair(4, -1));

    // Bronze has to be noted as received before the states are worked out, or it would still count
    // as waiting. The stars are 2 + 3 + 2 = 7, enough for silver but not for gold, and the waiting
    // silver lights the dot.
    player.RewardInfo.AddRewardData(RewardType::manjang, "bronze");
    dungeons.UpdateStarRewardStates(cave);
    EXPECT_THAT(*player.RewardInfo.GetStarRewardStates(RewardType::manjang),
                ElementsAre(Received, Active, DeActive));
    EXPECT_TRUE(IsLit("reddot_manjang_reward"));

    // An empty object for the content wipes its stars, whereas a filled one only adds to them.
    dungeons.UpdateData(ReplyWith(R"({"dungeonstar": {"manjang": {}}})"), false);
    EXPECT_EQ(dungeons.GetStarCount(cave), 0);
}

TEST_F(ProgressTest, AnAreaIsLitWhileAQuestOrItsOwnRewardWaits) {
    GiveChapter(CONTENTS_TYPE_ID::stage_main);
    tables.Give<Liberation_Table>({{"area", 1}});
    // The quest asks for three clears of s1 and reads them from StageInfo, so the replies about
    // areas need not carry the progress.
    tables.Give<Liberation_Quest_Table>({{.tid = "thrice",
                                          .liberation_chapter = "area",
                                          .liberation_quest_type = "Stage",
                                          .liberation_quest_condition = "s1",
                                          .completed_value = 3}});
    GiveRedDots({{"root"}, {"reddot_area_liberations", 1, -1, {"root"}}});
    dots.Renew("reddot_area_liberations", 0, 0);
    const auto isLitAfter = [&](const char* liberation) {
        player.LiberationInfo.Setup(Members(liberation));
        return IsLit("reddot_area_liberations");
    };
    // The fourth number is the clear count: 2 is still short of the quest, and 3 in the next reply
    // completes it. The dot then lights without another call to Setup.
    player.StageInfo.UpdateStage(Wrapped(R"({"CS": {"s1": [1, 0, 0, 2]}})"));
    EXPECT_FALSE(isLitAfter(R"({"area": {"R": 0, "thrice": {"R": 0}}})"));
    player.StageInfo.UpdateStage(Wrapped(R"({"CS": {"s1": [1, 0, 0, 3]}})"));
    EXPECT_TRUE(IsLit("reddot_area_liberations")) << "a clear tells of no areas";
    EXPECT_TRUE(isLitAfter(R"({"area": {"thrice": {"R": 1}}})")) << "now the area's reward waits";
    // This reply gives the quest no R, yet the quest still counts as complete and nothing waits,
    // so what was noted before is kept.
    EXPECT_FALSE(isLitAfter(R"({"area": {"R": 1, "thrice": {"V": 3}}})"));
    EXPECT_EQ(player.LiberationInfo.GetCompleteCount("area"), 1);
    player.LiberationInfo = {};
    EXPECT_TRUE(isLitAfter(R"({"area": {"thrice": {"R": 1}}})")) << "nothing is noted until it is taken";
}

TEST_F(ProgressTest, ReceivedRewardsAddUpUnlessAFamilyIsReplaced) {
    using Keys = std::vector<std::string>;
    RewardInfo& rewards = player.RewardInfo;
    // Each family keeps its own keys, so the a of stage and the a of pvp are separate. A family
    // that is not known is passed over without stopping the others.
    rewards.UpdateRewardData(Wrapped(R"({"stage": ["a"], "pvp": ["a"], "unheard": ["a"]})"));
    rewards.UpdateRewardData(Wrapped(R"({"stage": ["b"]})"));
    EXPECT_FALSE(rewards.IsReceivable(RewardType::stage, Keys{"a", "b"}));
    EXPECT_TRUE(rewards.IsReceivable(RewardType::snake, Keys{}));
    // With true, the families named in the reply are replaced: stage now holds only b, so a can be
    // received again. The pvp family is not named and keeps its key.
    rewards.UpdateRewardData(Wrapped(R"({"stage": ["b"]})"), true);
    EXPECT_TRUE(rewards.IsReceivable(RewardType::stage, "a"));
    EXPECT_FALSE(rewards.IsReceivable(RewardType::pvp, "a"));
}

TEST_F(ProgressTest, TheHeroCollectionIsLitForMissionsAndForCompleteGroups) {
    tables.Give<Collection_Character_Table>({{"c_ari", "guard", "", Ari}, {"c_bo", "guard", "", Bo}});
    tables.Give<Collection_Mission_Table>(
        {{"bo_5", Bo, "guard", Consts::MISSION_CLEAR_CONDITION_TYPE::level, 5}});
    GiveRedDots({{"book"},
                 {"reddot_collection_group", 1, -1, {"book"}},
                 {"reddot_collection_group_level", 2, -1, {"reddot_collection_group"}},
                 {"reddot_collection_group_character", 2, -1, {"reddot_collection_group"}}});
    // The nodes are registered before the heroes arrive, so that each Send can light them without
    // a separate update.
    RewardInfo::SetCharacterCollectionReddot();
    // Ari alone lights nothing, since the group also needs Bo and the only mission is Bo's. Bo at
    // level 5 then meets the mission and completes the group at once, so both branches light up.
    Send(Ari, R"({"L": 9, "B": 1})");
    EXPECT_FALSE(IsLit("book"));
    Send(Bo, R"({"L": 5})");
    EXPECT_TRUE(IsLit("reddot_collection_group_level"));
    EXPECT_THAT(Lit("reddot_collection_group_character"), ElementsAre(1));

    RewardInfo::SetCharacterCollectionReddot();
    // Both waiting rewards have to be recorded as received, the group's and the mission's, because
    // either one would keep the shared root lit.
    player.RewardInfo.UpdateRewardData(Wrapped(R"({"HC": ["guard_0"], "collection_mission": ["bo_5"]})"));
    player.RewardInfo.UpdateCharacterCollectionReddot();
    EXPECT_FALSE(IsLit("book")) << "also after the nodes were registered again";
}

TEST_F(ProgressTest, GuidesPointToWhatIsLeft) {
    tables.Give<Character_Guide_Table>(
        {{.tid = "a", .guide_stage = "drill_a"}, {.tid = "b", .guide_stage = "drill_b"}});
    GiveRedDots({{"reddot_character_guide"}});
    // The section lists the guide stages already done, and the dot is lit while one is missing.
    // Each section replaces the one before, so the empty one at the end lights the dot again.
    for (const auto& [section, isLit] : {std::pair(R"({"CL": ["drill_b"]})", true),
                                         {R"({"CL": ["drill_a", "drill_b"]})", false},
                                         {"{}", true}}) {
        player.GuideInfo.UpdateGuideInfo(Wrapped(section));
        player.GuideInfo.UpdateReddotDatas();
        EXPECT_EQ(IsLit("reddot_character_guide"), isLit) << section;
    }

    tables.Give<Quest_Table>({{.tid = "cook_1", .group_id = "cook"}});
    tables.Give<Navi_Quest_Table>({{.tid = "own", .connect_quest_id = "cook_1"},
                                   {.tid = "borrowed", .quest_check_type = 1, .connect_quest_id = "cook_1"}});
    player.NaviQuestInfo.UpdateNaviInfo(Members(R"({"T": "own"})"));
    // Joining the two answers checks both at once: cook must give own, and craft, which the quest
    // is not linked to, must add nothing.
    EXPECT_EQ(player.NaviQuestInfo.GetCheckTid("cook") + player.NaviQuestInfo.GetCheckTid("craft"), "own");
    // Both rows link to the same quest, so quest_check_type alone makes the difference here.
    player.NaviQuestInfo.UpdateNaviInfo(Members(R"({"T": "borrowed"})"));
    EXPECT_EQ(player.NaviQuestInfo.GetCheckTid("cook"), "");
}

}  // namespace
