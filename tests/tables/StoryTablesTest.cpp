/*
 * Checks the tables behind stories, talks, stage scripts, the endless road, event heroes, help
 * pages and touch reactions. Each test loads a few rows into tables of its own and then asks for
 * what the table has built from them: rows gathered into groups, chains followed from row to row,
 * or a value picked out of several. Nothing is shared between the tests. Many expectations concern
 * the edges, such as unknown ids, empty keys, last entries and repeated names, which answer with
 * an empty text, an empty list, -1 or 0.
 */
#include "tables/GivenTables.h"
#include "tables/battle/EventController_Table.h"
#include "tables/battle/Infinity_Road_Table.h"
#include "tables/battle/Speech_Table.h"
#include "tables/content/Event_Bonus_Character_Table.h"
#include "tables/screens/Help_Table.h"
#include "tables/screens/Interaction_Data_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "tables/screens/SarnTalk_Table.h"
#include "tables/screens/Sequence_Table.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(StoryTablesTest, StoriesKnowTheirStepsCharactersAndAssets) {
    Sequence_Table sheet;
    // The rows of S1 are split by one of S2, so grouping has to go by group_id and not by
    // neighbouring rows. Both S1 rows name noa and beach, which tests that preload lists hold each
    // name once.
    sheet.Load({{.group_id = "S1",
                 .char02_code = "noa",
                 .char02_size = 1.5f,
                 .char04_code = "canna",
                 .bgm_sound = "song",
                 .narration_sound = "v1",
                 .bg_name = "beach",
                 .sequence_id = 50},
                {.group_id = "S2", .sequence_id = 1},
                {.group_id = "S1",
                 .char01_code = "noa",
                 .effect_sound = "boom",
                 .bg_name = "beach",
                 .sequence_id = 51,
                 .skip_point = true}});
    const auto* story = sheet.SequenceGroupDatas().Find("S1");
    ASSERT_TRUE(story);
    EXPECT_EQ(story->DataList.size(), 2u);
    // The skip point is the sequence_id of the row that sets skip_point. A story without such a
    // row has a value below 1.
    EXPECT_EQ(story->SkipPoint, 51);
    EXPECT_LT(sheet.SequenceGroupDatas().Find("S2")->SkipPoint, 1);
    // Slots 02 and 04 are filled in step 50; the blank slots give no entry, so index 0 is the
    // character from slot 02.
    ASSERT_EQ(story->CharacterSequenceDatas.Find(50)->size(), 2u);
    EXPECT_EQ(story->CharacterSequenceDatas.Find(50)->at(0).size, 1.5f);
    EXPECT_THAT(story->PreLoadCharacterCode, ElementsAre("noa", "canna"));
    // Narration and effects are preloaded, but the background music "song" is not.
    EXPECT_THAT(story->PreLoadSoundCode, ElementsAre("v1", "boom"));
    EXPECT_THAT(story->PreLoadImageCode, ElementsAre("beach"));
}

TEST(StoryTablesTest, SpeechesThatLeadInACircleEnd) {
    Speech_Table speeches;
    speeches.Load({{.tid = "a", .speech_next_id = "b"},
                   {.tid = "b", .speech_next_id = "c"},
                   {.tid = "c", .speech_next_id = "b"},
                   {.tid = "self", .speech_next_id = "self", .receive_message = "hi"},
                   {.tid = "torn", .speech_next_id = "gone"}});
    const auto next = [&](std::string_view tid) {
        return ColumnOf(speeches.GetNextSpeechDatas(tid), &Speech_TableData::tid);
    };
    // The chain from a runs b, c and then b again, where it stops because b has been listed. The
    // starting speech is not part of the result unless the chain leads back to it, as it does for
    // "self".
    EXPECT_THAT(next("a"), ElementsAre("b", "c"));
    EXPECT_THAT(next("self"), ElementsAre("self"));
    // An id that no row has ends the chain.
    EXPECT_THAT(next("torn"), IsEmpty());
    EXPECT_EQ(speeches.GetReceiveDatas("hi").size(), 1u);
    // Rows without a receive_message must not answer to an empty message.
    EXPECT_THAT(speeches.GetReceiveDatas(""), IsEmpty());
}

TEST(StoryTablesTest, ConversationsFollowEachOtherInTheirRoom) {
    SarnTalk_Room_Table rooms;
    rooms.Load(
        {{.sarn_talk_id = "r", .sarn_talk_group_type = "private", .sarn_talk_sequence = {"g1", "g2"}}});
    // The last conversation of a room and one that the room doesn't know both have no successor,
    // so the empty answer alone can't tell them apart.
    EXPECT_EQ(rooms.GetNextSequence("r", "g1"), "g2");
    EXPECT_EQ(rooms.GetNextSequence("r", "g2"), "");
    EXPECT_EQ(rooms.GetNextSequence("r", "g9"), "");
    EXPECT_EQ(rooms.GetSequenceIndex("x", "g1"), -1);

    SarnTalk_Table lines;
    lines.Load({{.tid = "1",
                 .sarn_talk_id = "r",
                 .chat_group_id = "g1",
                 .open_type = {"like", "char"},
                 .open_type_value_01 = {"3", "CH_noa_01"}},
                {.tid = "2",
                 .sarn_talk_id = "r",
                 .chat_group_id = "g1",
                 .open_type = {"char"},
                 .open_type_value_01 = {"CH_x"}}});
    EXPECT_EQ(lines.GetCharacterTidByRoomId("r"), "CH_noa_01");
    // Lines within a conversation are counted from 1, and a number past the end gives an empty id.
    EXPECT_EQ(lines.GetTidByChatGroupId("g1", 2), "2");
    EXPECT_EQ(lines.GetTidByChatGroupId("g1", 3), "");
    EXPECT_FALSE(lines.IsEnd("1"));
    EXPECT_TRUE(lines.IsEnd("2"));
    // An unknown line counts as an end, so a conversation can't wait for a line that doesn't
    // exist.
    EXPECT_TRUE(lines.IsEnd("none"));

    SarnTalk_Profile_Table profiles;
    profiles.Load({{.tid = "p",
                    .sarn_talk_character = "CH_noa_01",
                    .sarntalk_stage = {"memorial_noa_01_1", "memorial_noa_01_2"}}});
    // Memorial stages count from 1 as well. A name that the profile doesn't list, or one too short
    // to name a hero, gives -1.
    EXPECT_EQ(profiles.GetMemorialStageIndex("memorial_noa_01_2"), 2);
    EXPECT_EQ(profiles.GetMemorialStageIndex("memorial_noa_01_3"), -1);
    EXPECT_EQ(profiles.GetMemorialStageIndex("memorial"), -1);
}

TEST(StoryTablesTest, ScriptsListTheirTasksAndUnits) {
    using Type = Consts::EC_FUNCTION_TYPE;
    EventController_Table scripts;
    scripts.Load({{.tid = "t1",
                   .stage_number = "1",
                   .ec_group = "a",
                   .ec_function_type = Type::spawn,
                   .ec_value_01 = "MN_imp"},
                  {.tid = "t2", .stage_number = "2", .ec_group = "a"},
                  {.tid = "t3",
                   .stage_number = "1",
                   .ec_group = "b",
                   .ec_function_type = Type::sequence,
                   .ec_value_01 = "S1"},
                  {.tid = "t4", .stage_number = "1", .ec_group = "a"}});
    // Stage and group must both match: t1 and t4 do, while t2 is in group a of another stage.
    EXPECT_EQ(scripts.GetGroupList("1", "a").size(), 2u);
    EXPECT_THAT(scripts.GetGroupList("3", "a"), IsEmpty());
    // Only spawn tasks get an entry, from the task's tid to its unit, so t4 doesn't appear
    // although it belongs to the stage.
    EXPECT_EQ(scripts.GetEventControllerSpawnNameList("1"),
              (OrderedMap<std::string, std::string>{{"t1", "MN_imp"}}));
    EXPECT_THAT(scripts.GetSequenceKeyList("1"), ElementsAre("S1"));
}

TEST(StoryTablesTest, TheEndlessRoadTellsWhereNewMonstersCome) {
    // Builds one floor whose tid is its index as text, which lets the loop below use either. The
    // second rate is 1 even where no second monster is named.
    const auto floor = [](int index, int group, std::string one, int ones, std::string two = "",
                          std::string certain = "") {
        return Infinity_Road_TableData{.tid = std::to_string(index),
                                       .monster_spawn_01 = one,
                                       .monster_spawn_02 = two,
                                       .monster_spawn_rate_01 = ones,
                                       .monster_spawn_rate_02 = 1,
                                       .monster_spawn_certainly = certain,
                                       .group_id = group,
                                       .infinity_index = index};
    };
    Infinity_Road_Table road;
    road.Load(
        {floor(1, 5, "A", 2), floor(2, 5, "A", 4, "B"), floor(3, 5, "A", 3), floor(4, 6, "A", 1, "", "C")});
    // For each monster the group keeps the largest number that one floor needs, not the sum: A is
    // 2, 4 and 3 on its floors, which gives 4.
    EXPECT_EQ(road.GetCachData(5), (OrderedMap<std::string, int>{{"A", 4}, {"B", 1}}));
    EXPECT_EQ(road.GetLastData(5), "3");
    // A floor counts as changed when it brings a monster that the floor before lacked. Floor 2
    // adds B and floor 4 adds C, while floor 3 merely loses B. The next index skips to the next
    // changed floor, so floors 2 and 3 both give 4, and 0 means that none follows.
    for (const auto& [tid, isNew, next] : std::vector<std::tuple<std::string, bool, int>>{
             {"1", true, 2}, {"2", true, 4}, {"3", false, 4}, {"4", true, 0}, {"9", false, 0}}) {
        EXPECT_EQ(road.IsChangeSpawn(tid), isNew) << tid;
        EXPECT_EQ(road.GetNextSpawnIndex(tid), next) << tid;
    }
    // Just the newcomer is listed; A was there on floor 1.
    EXPECT_THAT(road.GetNextSpawnDatas(2)->Tids, ElementsAre("B"));
    // The certain monster is put before the ones from the numbered columns.
    EXPECT_THAT(road.GetMonsterData("4").Tids, ElementsAre("C", "A"));
    EXPECT_EQ(road.GetMonsterData("4").CertainlyTid, "C");
}

TEST(StoryTablesTest, EventHeroesAndHelpPagesAreFoundByTheirPlace) {
    Event_Bonus_Character_Table heroes;
    heroes.Load(
        {{.tid = "1", .event_bonus_group_id = "e", .event_bonus_character = "a", .event_bonus_value = 1000},
         {.tid = "2", .event_bonus_group_id = "e", .event_bonus_character = "a", .event_bonus_value = 1550}});
    // Of two rows for the same hero 1550 counts, not the sum. It is divided by 100 and the
    // fraction is dropped: 15.5 becomes 15.
    EXPECT_EQ(heroes.GetBonusValue("e", "a"), 15);
    EXPECT_EQ(heroes.GetBonusValue("e", "b"), 0);
    EXPECT_THAT(heroes.GetBonusList("e"), ElementsAre("a"));

    Help_Table help;
    help.Load({{.tid = "1",
                .location_type = "char_skill",
                .help_image_all = {"i1", "i2"},
                .help_string_all = {"s1"}},
               {.tid = "2", .location_type = "4", .help_image_all = {"i3"}, .help_string_all = {"s3"}},
               {.tid = "3", .location_type = "cellar", .help_image_all = {"i4"}}});
    EXPECT_EQ(help.GetData(Consts::HELP_LOCATION_TYPE::char_skill)->tid, "1");
    // The location may be written as a name or a number, so "char_skill" and "4" both belong here:
    // two images of row 1 and one of row 2. The second image has no text of its own and still
    // makes a page. "cellar" is no known location and adds nothing.
    EXPECT_EQ(help.GetImageTextPairDatas(Consts::HELP_LOCATION_TYPE::char_skill).size(), 3u);
}

TEST(StoryTablesTest, HeroesAnswerTouchesForTheirLookBeforeGeneralOnes) {
    using Parent = Consts::INTERACTION_PARENTS_TYPE;
    using Parts = Consts::INTERACTION_PARTS;
    Interaction_Data_Table talks;
    talks.Load({{.tid = "all", .group_id = "a", .interaction_parents_type = Parent::all},
                {.tid = "own", .group_id = "a", .interaction_parents_type = Parent::special},
                {.tid = "greeting",
                 .group_id = "a",
                 .interaction_parts = Parts::none,
                 .interaction_parents_type = Parent::all,
                 .interaction_type = Consts::INTERACTION_TYPE::welcom}});
    // The general row was loaded first, yet the one for the hero's special look comes out ahead of
    // it. The greeting stays out of the touch reactions.
    EXPECT_THAT(
        ColumnOf(talks.GetTouchData("a", Parts::head, Parent::special), &Interaction_Data_TableData::tid),
        ElementsAre("own", "all"));
    // A look with no greeting of its own falls back to the general one.
    EXPECT_THAT(ColumnOf(talks.GetWelcomeData("a", Parent::defalt), &Interaction_Data_TableData::tid),
                ElementsAre("greeting"));
}

}  // namespace
