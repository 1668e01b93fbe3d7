/*
 * Checks how quest records from the server are ordered, matched to actions and turned into red
 * dots. The fixture's constructor gives the quest table and the dots first and then feeds one
 * update through Update, so every test starts from the same quests. Later updates build on that
 * state, and Tids reduces the resulting lists to ids that can be compared.
 */
#include "state/RecordTest.h"
#include "state/quests/QuestBase.h"

namespace {

using Consts::QUEST_TYPE;
using testing::ElementsAre;
using testing::IsEmpty;

class QuestTest : public RecordTest {
protected:
    QuestTest() {
        const auto quest = [](const char* tid, QUEST_TYPE type, const char* group, const char* condition,
                              const char* value, const char* event = "") {
            return Quest_TableData{.tid = tid,
                                   .quest_event_group_id = event,
                                   .quest_type = type,
                                   .group_id = group,
                                   .quest_condition_type = condition,
                                   .quest_condition_value = value};
        };
        using enum QUEST_TYPE;
        // q4 counts the quests of the daily group instead of a stage. moon differs from q3 only by
        // its event group, and that is what keeps its reward apart.
        tables.Give<Quest_Table>({quest("q1", daily, "", "Stage", "s"), quest("q2", daily, "", "Stage", "s"),
                                  quest("q3", daily, "", "Cook", "none"),
                                  quest("q4", daily, "stage_boss_01", "QuestGroup", "daily"),
                                  quest("moon", daily, "", "Cook", "none", "event"),
                                  quest("step1", feat, "climb", "Stage", "s")});
        GiveRedDots({{"quests"},
                     {"reddot_quests_daily", 1, 1, {"quests"}},
                     {"reddot_quests_feat", 1, 3, {"quests"}},
                     {"reddot_event_quest"}});
        // S decides the place in a list: 1 can be claimed, 2 is finished and 0 is still open. gone
        // has no row in the table and must not appear in a list, although its S is 1.
        Update(
            R"({"daily": {"T": "today", "q2": {"V": 1, "S": 0}, "q1": {"V": 1, "S": 2}, "q3": {"V": 1, "S": 1},
                             "q4": {}, "gone": {"V": 1, "S": 1}},
                   "yearly": {}, "feat": {"climb": {"T": "step1", "V": 2, "S": 0}}})");
    }
    void Update(std::string_view json) { player.QuestBase.UpdateNewQuest(Members(json)); }
    static std::vector<std::string> Tids(const SharedList<QuestData>& quests) {
        std::vector<std::string> tids;
        for (const auto& quest : quests) tids.push_back(quest->Tid);
        return tids;
    }
};

TEST_F(QuestTest, ATabListsWhatCanBeClaimedThenBossesThenTheRest) {
    // q4 comes without an S and still stands before q2 because of its boss group.
    EXPECT_THAT(Tids(player.QuestBase.GetQuestDatas(QUEST_TYPE::daily)), ElementsAre("q3", "q4", "q2", "q1"));
    EXPECT_THAT(Tids(player.QuestBase.GetQuestDatas(QUEST_TYPE::all)),
                ElementsAre("q3", "q4", "q2", "step1", "q1"));
    EXPECT_THAT(player.QuestBase.GetQuestDatas(QUEST_TYPE::week), IsEmpty());
}

TEST_F(QuestTest, AnActionConcernsOpenQuestsAndThoseThatCountThem) {
    // q1 has the same condition as q2 but is left out, as its S is 2. The feat goes by its group,
    // climb, here and by its step, step1, in the tabs.
    EXPECT_THAT(Tids(player.GetQuestDatasList("Stage", "s")), ElementsAre("q2", "q4", "climb"));
}

TEST_F(QuestTest, RewardsOfEventsWaitApartAndAchievementsByTheirGroup) {
    EXPECT_TRUE(IsLit("reddot_quests_daily") && !IsLit("reddot_quests_feat") && !IsLit("reddot_event_quest"));
    // An update merges with what is there: q3 isn't mentioned in this one and its reward still
    // waits.
    Update(R"({"daily": {"moon": {"V": 1, "S": 1}}, "feat": {"climb": {"T": "step1", "V": 3, "S": 1}}})");
    EXPECT_THAT(player.GetQuestRewardTidsAll(), ElementsAre("q3", "climb"));
    EXPECT_THAT(player.GetQuestRewardTids(QUEST_TYPE::daily, "event"), ElementsAre("moon"));
    EXPECT_TRUE(IsLit("reddot_quests_feat") && IsLit("reddot_event_quest"));
    // Without a feat section the reward of climb stays, and so does its dot.
    Update(R"({"daily": {"q3": {"V": 0, "S": 0}, "moon": {"V": 0, "S": 0}}})");
    EXPECT_FALSE(IsLit("reddot_quests_daily") || IsLit("reddot_event_quest")) << "a new day has begun";
    EXPECT_TRUE(IsLit("reddot_quests_feat"));
}

}  // namespace
