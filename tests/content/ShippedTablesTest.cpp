/*
 * Looks through the shipped tables for rows that contradict each other or point nowhere. Some
 * tests work on the raw texts by column, with the lists of references and of beginnings below;
 * these also see columns that no table class is asked for. The others join the loaded tables by
 * their ids and check the rules of one part of the game, such as conversations, red dots, stories,
 * stages, rewards or heroes. The tests only read, so their order doesn't matter. EXPECT lets a
 * test go on and report further rows, while ASSERT stops it where the next lines need the value.
 */
#include "content/ShippedTables.h"
#include "engine/base/Utf8.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/ui/SpriteAtlas.h"
#include "screens/team/UIPvpTab.h"
#include "state/account/TalkWalk.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/TidParts.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/EventController_Table.h"
#include "tables/battle/Infinity_Road_Table.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/battle/Skill_Info_Table.h"
#include "tables/battle/Skill_Reinforce_Cost_Table.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/battle/Stage_Buff_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/content/Liberation_Table.h"
#include "tables/heroes/Breakthrough_Skill_Table.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_Level_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/heroes/Collection_Character_Table.h"
#include "tables/heroes/Collection_Mission_Table.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/heroes/LikeAbility_Stat_Type_Table.h"
#include "tables/heroes/LikeAbility_Talk_Reward_Table.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_MainOption_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"
#include "tables/items/Supplies_Table.h"
#include "tables/screens/RedDot_Table.h"
#include "tables/screens/SarnTalk_Profile_Table.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "tables/screens/Sequence_Table.h"
#include "tables/screens/String_Table.h"
#include "tables/screens/Tutorial_Table.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

// The tables that the game ships are written by hand, so these look for what is easily forgotten. Failures
// name the file, row and column to mend.
namespace {

// What texts in the sheets refer to: columns, a "*" at the end standing for the rest of a name, and the
// columns in one of which the text has to stand. Ids that begin with "str_" are texts and need no line here.
const struct {
    Column column;
    // These are views of string literals, which last as long as the program. Stands keeps them as
    // keys of its cache, so a temporary string must not be put here.
    std::vector<Column> targets;
} references[] = {
    {"Ad.reward_group_tid", {"Reward.group_id"}},
    {"Attendance_Reward.attendance_post", {"Post.tid"}},
    {"Attendance_Reward.attendance_reward", {"Reward.group_id"}},
    {"Attendance_Reward.group_id", {"Attendance.tid", "Store.tid"}},
    {"Breakthrough_Skill.breakthrough_charcter", {"Character_PC.tid"}},
    {"Breakthrough_Skill.breakthrough_string_arg*", {"Buff.tid"}},
    {"Buff.dispel_tid", {"Buff.tid"}},
    {"Challenge.monster_skills", {"Skill.tid"}},
    {"Challenge.stage_tid", {"Stage.tid"}},
    {"Challenge_Reward.point_reward", {"Reward.group_id"}},
    {"Challenge_Tier.reward*", {"Reward.group_id"}},
    {"Character_Awakening.item*", {"Item.tid"}},
    {"Character_Guide.guide_reward", {"Reward.group_id"}},
    {"Character_Guide.guide_stage", {"Stage.tid"}},
    {"Character_Guide.tid", {"Character_PC.tid"}},
    {"Character_LikeAbility.text_str_group_id", {"Record_Group.tid"}},
    {"Character_LikeAbility.tid", {"Character_PC.tid"}},
    {"Character_Monster.race", {"Tribe.tid"}},
    {"Character_Monster.skill*", {"Skill.tid"}},
    {"Character_PC.awaken_group_id", {"Character_Awakening.group_id"}},
    {"Character_PC.race", {"Tribe.tid"}},
    {"Character_PC.skill*", {"Skill.tid"}},
    {"Character_PC.str_item_piece_tid", {"Item.tid"}},
    {"Character_Voice.voice_character", {"Character_PC.tid"}},
    {"Clan_Skill.bonus_id", {"Item_Bonus.tid"}},
    {"Clan_Skill.clan_item_tid", {"Item.tid"}},
    {"Collection_Character.character_tid", {"Character_PC.tid"}},
    {"Collection_Mission.char_tid", {"Collection_Character.character_tid"}},
    {"Collection_Mission.collection_tid", {"Collection_Character.affiliation_type"}},
    {"Collection_Mission.mission_reward", {"Reward.group_id"}},
    {"Content.str_error_guide", {"Lock.tid"}},
    {"Content_Season.boss_group_id", {"Challenge.group_tid", "Trial.group_tid"}},
    {"Content_Season.trophy_tid", {"Item.tid"}},
    {"Costume.costume_character", {"Character_PC.tid"}},
    {"Costume.coustume_item_groupid", {"Item.tid"}},
    {"Coupon.coupon_post", {"Post.tid"}},
    {"Coupon.coupon_reward", {"Reward.group_id"}},
    {"Draw.draw_cinema_group_id", {"Draw_Cinema.cinema_group_id"}},
    {"Draw.draw_cost_type", {"Item.tid"}},
    {"Draw.draw_count_reward*", {"Reward.group_id"}},
    {"Draw.draw_pickup_character", {"Character_PC.tid"}},
    {"Draw.draw_reward_group_id", {"Draw_Reward.group_id"}},
    {"Draw.draw_ticket_type", {"Item.tid"}},
    {"Draw_Reward.draw_reward", {"Item.tid"}},
    {"Equipment.awaken_id", {"Equipment_Awaken.group_id"}},
    {"Equipment.retune_sub_group_id", {"Equipment_SubOption.group_id"}},
    {"Equipment.set_effect_id", {"Equipment_Set.tid"}},
    {"Equipment_Awaken.awaken_material*", {"Item.tid"}},
    {"Equipment_Recommend.group_id", {"Character_PC.tid"}},
    {"Equipment_Recommend.priority_set_all", {"Equipment_Set.tid"}},
    {"Equipment_Reinforce.reinforce_material", {"Item.tid"}},
    {"EventController.send_message", {"Speech.tid"}},
    {"EventController.stage_tid", {"Stage.tid"}},
    {"Event_Bonus_Character.event_bonus_character", {"Character_PC.tid"}},
    {"Event_Bonus_Character.event_bonus_group_id", {"Event_Story.tid"}},
    {"Event_Bonus_Character.event_bonus_item", {"Item.tid"}},
    {"Event_Story.event_bonus_item", {"Item.tid"}},
    {"Event_Story.event_connect_tid", {"Event.tid"}},
    {"Event_Story.event_main_characters", {"Character_PC.tid"}},
    {"Event_Story.event_quest", {"Event.tid"}},
    {"Event_Story.event_store", {"Store_MainOption.tid"}},
    {"Formation_Sound.connect_character_01", {"Character_PC.tid"}},
    {"Formation_Sound.previous_character_01", {"Character_PC.tid"}},
    {"Hot_Deal.deal_localizing", {"Localizing.tid"}},
    {"Hot_Deal.deal_reward", {"Reward.group_id"}},
    {"Infinity_Road.monster_spawn*", {"Character_Monster.tid"}},
    {"Infinity_Road.next_tid", {"Infinity_Road.tid"}},
    {"Interaction_Data.group_id", {"Character_PC.tid"}},
    {"Item_Bonus.bonus_item", {"Item.tid"}},
    {"Item_Bonus.reward", {"Reward.group_id"}},
    {"Item_Charge.cost_type", {"Item.tid"}},
    {"Item_Charge.purchase_item", {"Item.tid"}},
    {"Item_Use.tid", {"Item.tid"}},
    {"Liberation.liberation_reward_all", {"Reward.group_id"}},
    {"Liberation_Quest.liberation_chapter", {"Liberation.tid"}},
    {"Liberation_Quest.liberation_quest_condition", {"Item.tid", "Stage.tid"}},
    {"Liberation_Quest.quest_reward", {"Reward.group_id"}},
    {"LikeAbility_Item.likeability_bonus_character", {"Character_PC.tid"}},
    {"LikeAbility_Item.tid", {"Item.tid"}},
    {"LikeAbility_Sound.likeability_sound_character", {"Character_PC.tid"}},
    {"LikeAbility_Stat_Type.likeability_character", {"Character_PC.tid"}},
    {"LikeAbility_Talk_Reward.likeability_character", {"Character_PC.tid"}},
    {"LikeAbility_Talk_Reward.likeability_reward*", {"Reward.group_id"}},
    {"Lobby.lobby_open", {"Stage.tid"}},
    {"Minigame_Flappybird.minigame_group", {"Minigame.minigame_group"}},
    {"Minigame_Mission.game_group", {"Minigame.minigame_group"}},
    {"Minigame_Mission.minigame_reward", {"Reward.group_id"}},
    {"Minigame_Shaft.minigame_group", {"Minigame.minigame_group"}},
    {"Minigame_Snake.minigame_group", {"Minigame.minigame_group"}},
    {"Navi.tid", {"Equipment.tid", "InfinityPack.tid", "Item.tid"}},
    {"Navi_Quest.connect_quest_id", {"Quest.tid"}},
    {"Navi_Quest.next_tid", {"Navi_Quest.tid"}},
    {"Navi_Quest.quest_reward", {"Reward.group_id"}},
    {"Pass.costume_tid", {"Costume.tid"}},
    {"Pass.pass_premium_reward_group", {"Pass_Reward.group_id"}},
    {"Pass.pass_reward_group", {"Pass_Reward.group_id"}},
    {"Pass_Reward.free_reward", {"Reward.group_id"}},
    {"Pass_Reward.paid_reward", {"Reward.group_id"}},
    {"Pass_Reward.premium_reward", {"Reward.group_id"}},
    {"Profile_Trophy.medal_item_all_info", {"Item.tid"}},
    {"Push.reward_group_id", {"Reward.group_id"}},
    {"PvP_Tier.reward*", {"Reward.group_id"}},
    {"Pvp_NpcTeam.pvp_npc_solt_edge", {"Item.tid"}},
    {"Pvp_NpcTeam.pvp_npc_solt_icon", {"Item.tid"}},
    {"Pvp_NpcTeam.pvp_npc_solt_id", {"Character_PC.tid"}},
    {"Quest.quest_event_group_id", {"Event.tid"}},
    {"Quest.quest_reward", {"Reward.group_id"}},
    {"Reward.item_tid", {"Item.tid", "Equipment.tid", "InfinityPack.tid"}},
    {"SarnTalk.sarn_talk_id", {"SarnTalk_Room.sarn_talk_id"}},
    {"SarnTalk_Profile.sarn_talk_character", {"Character_PC.tid"}},
    {"SarnTalk_Profile.sarn_talk_private_room", {"SarnTalk_Room.sarn_talk_id"}},
    {"SarnTalk_Profile.sarntalk_stage", {"Stage.tid"}},
    {"SarnTalk_Room.sarn_talk_sequence", {"SarnTalk.chat_group_id"}},
    {"Skill_Hit.buff_names", {"Buff.tid"}},
    {"Skill_Info.skill_group", {"Skill.tid"}},
    {"Skill_Info.skill_value*", {"Skill_Hit.tid", "Skill.tid", "Buff.tid"}},
    {"Skill_Reinforce_Item.skill_reinforce_item*", {"Item.tid"}},
    {"Speech.speech_next_id", {"Speech.tid"}},
    {"Speech.speech_target_id", {"Character_PC.tid", "Character_Monster.tid"}},
    {"Stage.boss_info", {"Character_Monster.tid"}},
    {"Stage.content_link_id", {"Content.tid"}},
    {"Stage.daily_reward", {"Reward.group_id"}},
    {"Stage.enemy_all_info", {"Character_Monster.tid"}},
    {"Stage.first_reward_clear", {"Reward.group_id"}},
    {"Stage.infinity_tid", {"Infinity_Road.tid"}},
    {"Stage.lock_tid", {"Lock.tid"}},
    {"Stage.need_cost_type", {"Item.tid"}},
    {"Stage.reward_01_info", {"Reward.group_id"}},
    {"Stage.stage_buff", {"Stage_Buff.stage_buff_group_id"}},
    {"Stage.stage_mission", {"Stage_Mission.tid"}},
    {"Stage.stage_mission_reward", {"Reward.group_id"}},
    {"Stage.stage_scene_opt", {"Stage_Option.tid"}},
    {"Stage.stage_team_apply", {"Team.team_group_tid"}},
    {"Stage_Bonus.bonus_char", {"Character_PC.tid"}},
    {"Stage_Bonus.bonus_char_buff", {"Buff.tid"}},
    {"Stage_Bonus.bonus_char_item_tid", {"Item.tid"}},
    {"Stage_Bonus.bonus_char_team_buff", {"Buff.tid"}},
    {"Stage_Buff.apply_buff*", {"Buff.tid"}},
    {"Stage_Buff.condition_character", {"Character_PC.tid"}},
    {"Stage_Option.bonus_group_id", {"Stage_Buff.stage_buff_group_id"}},
    {"Stage_Option.fixed_char*", {"Character_PC.tid"}},
    {"Stage_Option.impossible_char*", {"Character_PC.tid"}},
    {"Stage_Option.need_char*", {"Character_PC.tid"}},
    {"Stage_Star.stage_clear_reward*", {"Reward.group_id"}},
    {"Store.material_01", {"Item.tid"}},
    {"Store.material_02", {"Item.tid"}},
    {"Store.material_03", {"Item.tid"}},
    {"Store.product", {"Reward.group_id"}},
    {"Store_Option.main_option_group_tid", {"Store_MainOption.tid"}},
    {"Store_Option.refresh_item", {"Item.tid"}},
    {"Store_Option.store_refresh_timer", {"Content_Season.tid"}},
    {"Store_Option.store_ticket_type*", {"Item.tid"}},
    {"Story_Group.open_value_tid", {"Lock.tid"}},
    {"Supplies.supplies_lv_condition", {"Stage.tid"}},
    {"Supplies.supplies_reward*", {"Reward.group_id"}},
    {"Team.chracter_pc_id", {"Character_PC.tid"}},
    {"Team.equipment_tid", {"Equipment.tid"}},
    {"Total.stage_tid", {"Stage.tid"}},
    {"Total_Reward.point_reward", {"Reward.group_id"}},
    {"Total_Tier.reward*", {"Reward.group_id"}},
    {"Trial.monster_skills", {"Skill.tid"}},
    {"Trial.stage_tid", {"Stage.tid"}},
    {"Trial_Reward.point_reward", {"Reward.group_id"}},
    {"Trial_Tier.reward*", {"Reward.group_id"}},
    {"Tribe.*", {"Tribe.tid"}},
    {"UserAccount_Level.reward_group_id", {"Reward.group_id"}},
};

// What the program names in its code: where ids with these beginnings have to stand.
const struct {
    // Compared with the start of a quoted text, so anything in the code that begins like this is
    // taken for an id, whatever it is used for. The beginnings don't overlap, and an id is held
    // against one entry at most.
    std::string_view beginning;
    std::vector<Column> targets;
} namedByTheProgram[] = {
    {"str_", {"StringTableCombiner.tid", "String_Intro.tid"}},
    {"qn_", {"Define.tid"}},
    {"reddot_", {"RedDot.tid"}},
    {"i_", {"Item.tid"}},
};

class ShippedTablesTest : public ShippedTables {};

// Beside the hits on a skill's page stands how often they strike, and what joins them.
bool IsNumberOnPage(std::string_view column, const std::string& text) {
    // A number is let through in these columns alone. "3" may stand in Skill_Info.skill_value_01,
    // but in Skill_Info.skill_group it would have to be the tid of a skill.
    return column.starts_with("Skill_Info.skill_value") && Parse<float>(text);
}

TEST_F(ShippedTablesTest, WhatRowsReferToIsThere) {
    // Each pattern is laid against all columns, so "Character_PC.skill*" takes in skill_02 as well
    // as skill_special. Empty cells were left out when the texts were read, so a row that refers
    // to nothing passes. A column that no pattern fits isn't checked here, so a new one that holds
    // ids needs its own line in the list.
    for (const auto& [pattern, targets] : references)
        for (const auto& [column, found] : texts)
            // Beside a skill's id, skill_04_arg says how it starts.
            if (Fits(pattern, column) && !column.ends_with("_arg"))
                for (const Text& text : found)
                    EXPECT_TRUE(Stands(text.text, targets) || IsNumberOnPage(column, text.text))
                        << text.place << ": \"" << text.text << "\" is no "
                        << fmt::to_string(fmt::join(targets, " or "));
}

// Without its file an icon is a white box, a shot doesn't fly and a sound is silent. Nobody has recorded the
// voices.
TEST_F(ShippedTablesTest, TheFilesThatRowsNameAreThere) {
    // The part in brackets after "sfx_" looks ahead and drops names that contain "_v_" further on.
    // Banners of events are checked whatever they are called. Of a text with a "-", only what
    // stands before it is looked up: "IC_a-b" asks for "IC_a".
    const std::regex file("(IC_|BG_|PR_|bgm_|sfx_(?!.*_v_)).*");
    for (const auto& [column, found] : texts)
        for (const Text& text : found)
            if (column == "Event.event_banner_image" || std::regex_match(text.text, file))
                EXPECT_TRUE(Assets::Current().Exists(text.text.substr(0, text.text.find('-'))))
                    << text.place << ": there is no file of \"" << text.text << "\"";
}

TEST_F(ShippedTablesTest, TheStoreHasATabForEachStoreOfAKind) {
    const auto layout = Assets::Current().Load<Template>("UIStore");
    // The tabs are counted in the layout itself, so adding a store may mean adding a widget there.
    // Fewer stores than tabs are fine: with four tabs a kind may have up to four options, and a
    // fifth fails.
    const std::size_t tabs = layout->Root().GetAllInChildren<UIPvpTab>().size();
    for (const auto& kind : Tables().Store_MainOption_Table().DataArray())
        EXPECT_LE(Tables().Store_Option_Table().GetSortedOptions(kind.tid).size(), tabs)
            << "UIStore.json has too few tabs for " << kind.tid;
}

TEST_F(ShippedTablesTest, EachBuffOfAHitHasItsRate) {
    // Rates and names are two lists side by side, and one that is longer than the other fails in
    // either direction.
    for (const auto& hit : Tables().Skill_Hit_Table().DataArray())
        EXPECT_EQ(hit.buff_rates.size(), hit.buff_names.size())
            << hit.tid << ": without its rate a buff is never given";
}

TEST_F(ShippedTablesTest, RankedBossesFavourTheAttributeThatBeatsThem) {
    using enum Consts::ATTRIBUTE;
    using Content = Consts::CONTENTS_TYPE_ID;
    // Read each pair as "the first is beaten by the second": red beats green, green beats purple,
    // purple beats blue and blue beats red. The four form a ring, so each stands once on either
    // side. An attribute outside the ring makes at() throw.
    const std::map<Consts::ATTRIBUTE, Consts::ATTRIBUTE> beatenBy{
        {green, red}, {purple, green}, {blue, purple}, {red, blue}};
    for (const auto content : {Content::challenge, Content::trial, Content::total})
        for (const auto* stage : Tables().Stage_Table().GetDatas(content)) {
            const auto& buffs = Tables().Stage_Buff_Table().GetGroupData(stage->stage_buff);
            // There has to be exactly one row, as only buffs[0] is compared below. A second row of
            // the group would go unseen, and with none the access would be out of range.
            ASSERT_EQ(buffs.size(), 1u) << stage->tid;
            const auto* boss = Tables().Character_Monster_Table().TryGetData(stage->boss_info);
            EXPECT_EQ(buffs[0]->attribute, beatenBy.at(boss->attribute)) << stage->tid;
        }
}

// The filter of the heroes offers them all, and their explanation says that stages favour some.
TEST_F(ShippedTablesTest, EveryStyleHasHeroesAndSomeStagesFavourOne) {
    // A hero may have several styles, and one that many heroes share counts once. If a style is
    // added, the number below has to grow with it, and at least one hero has to have the new
    // style.
    std::set<Consts::CHAR_SUBTYPE> styles;
    for (const auto& hero : Tables().Character_PC_Table().DataArray())
        styles.insert(hero.char_subtype.begin(), hero.char_subtype.end());
    EXPECT_EQ(styles.size(), 12u);
    // One stage is enough, and it has to favour a style that some hero really has; a bonus for a
    // style without heroes doesn't count.
    EXPECT_TRUE(std::ranges::any_of(Tables().Stage_Table().DataArray(), [&](const auto& stage) {
        const auto bonuses = Tables().Stage_Buff_Table().GetGroupData(stage.stage_buff);
        return std::ranges::any_of(bonuses,
                                   [&](const auto* bonus) { return styles.contains(bonus->char_subtype); });
    }));
}

// Of two rows with one key, the game finds only one.
TEST_F(ShippedTablesTest, KeysAreUnique) {
    // Files whose names give the same sheet share a column, so a key that stands in two of them is
    // found as well as one that stands twice in a file. Columns such as group_id may repeat and
    // are passed over by their ending.
    for (const auto& [column, found] : texts) {
        if (!column.ends_with(".tid") || column == "Navi.tid")
            continue;  // places of an item may go on in a second row
        std::set<std::string_view> keys;
        for (const Text& key : found)
            EXPECT_TRUE(keys.insert(key.text).second)
                << key.place << ": there is another \"" << key.text << "\"";
    }
}

TEST_F(ShippedTablesTest, TextsAreThereInEveryLanguage) {
    // Takes "{0" without the closing brace, so "{0}" and "{0:00}" count as the same slot and a
    // language may format a number in its own way. The other form is a name in square brackets,
    // such as "[@abc]".
    const std::regex slot(R"(\{\d+|\[@\w+\])");
    // A set, since word order differs between languages: "{0} of {1}" and "{1}, {0}" agree, and so
    // does a text that uses a slot twice. What fails is a slot that the Korean text has and
    // another lacks, or the other way round.
    const auto slots = [&](const std::string& text) {
        return std::set<std::string>(std::sregex_token_iterator(text.begin(), text.end(), slot), {});
    };
    const auto check = [&](const auto& table) {
        for (const auto& row : table.DataArray())
            for (const std::string* text : {&row.ko, &row.en, &row.jp, &row.ch}) {
                EXPECT_FALSE(text->empty()) << row.tid;
                EXPECT_EQ(slots(*text), slots(row.ko)) << row.tid << ": " << *text;
            }
    };
    check(Tables().StringTableCombiner());
    // The texts of the intro are a built-in table of their own, which is loaded apart from the
    // others. The check is generic because the two tables have different types.
    check(*Assets::Current().LoadBuiltIn<String_Intro_Table>("Tables/String_Intro_Table"));
    for (const auto& [column, found] : texts)
        for (const Text& text : found)
            if (text.text.starts_with("str_") && text.text != "str_base")  // a kind of stat, not a text
                EXPECT_TRUE(Stands(text.text, {"StringTableCombiner.tid", "String_Intro.tid"}))
                    << text.place << ": there is no text \"" << text.text << "\"";
}

TEST_F(ShippedTablesTest, WhatTheProgramNamesIsThere) {
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        std::ifstream code(file.path());
        for (std::string line; std::getline(code, line);) {
            // Comments may name ids that don't exist, so the line is cut at the first "//".
            // Without one, find returns npos, which is larger than any size, and min leaves the
            // line as it is.
            line.resize(std::min(line.find("//"), line.size()));
            std::istringstream parts(line);
            std::string between, id;
            // Splitting at the quotes gives in turn what stands outside and inside of them. In
            // f("i_a", "qn_b") the first round reads f( and then i_a, the second the comma and
            // then qn_b. The loop ends when no further pair can be read.
            while (std::getline(parts, between, '"') && std::getline(parts, id, '"'))
                for (const auto& [beginning, targets] : namedByTheProgram)
                    // What ends in "_" or has places is only a part of an id.
                    if (id.starts_with(beginning) && !id.ends_with('_') && id.find('{') == std::string::npos)
                        EXPECT_TRUE(Stands(id, targets))
                            << file.path() << " names \"" << id << "\", which is no "
                            << fmt::to_string(fmt::join(targets, " or "));
        }
    }
}

// A conversation that breaks one of these rules leaves its room stuck without a word.
TEST_F(ShippedTablesTest, ConversationsReachTheirEnd) {
    using enum Consts::SEQUENCE_TYPE;
    const SarnTalk_Table& lines = Tables().SarnTalk_Table();
    const SarnTalk_Profile_Table& profiles = Tables().SarnTalk_Profile_Table();
    for (const auto& room : Tables().SarnTalk_Room_Table().DataArray())
        for (const std::string& group : room.sarn_talk_sequence) {
            const auto& tids = lines.GetTidsByChatGroupId(group);
            ASSERT_FALSE(tids.empty()) << group;
            const SarnTalk_TableData& last = *lines[tids.back()];
            // A question can't be the last line, as nothing would follow the answer.
            EXPECT_TRUE(last.chat_type == Normal || last.chat_type == System) << last.tid;
            bool hasAsked = false;
            for (int i = 0; i < std::ssize(tids); ++i) {
                const SarnTalk_TableData& line = *lines[tids[i]];
                // The numbers run from 1 without a gap in the order of the table, so the line at
                // position 0 has index 1. The walks below start from this number.
                EXPECT_EQ(line.index, i + 1) << line.tid;
                EXPECT_EQ(line.sarn_talk_id, room.sarn_talk_id) << line.tid;
                // Only the first line of a conversation may have a condition for opening; the
                // later ones have to leave the list empty.
                if (i > 0) EXPECT_TRUE(line.open_type.empty()) << line.tid;
                // The kinds and their values are two lists that belong together by position. For
                // "stage" the value has to be one that the profiles count among their memorial
                // stages, with an index above zero.
                for (int k = 0; k < std::ssize(line.open_type); ++k)
                    if (line.open_type[k] == "stage")
                        EXPECT_GT(profiles.GetMemorialStageIndex(ItemAt(line.open_type_value_01, k)), 0)
                            << line.tid;
                // With two answers, either both lead to a line of their own or neither does, and
                // the common next line stays 0. Answers that lead to 5 and 0 fail, and so does a
                // common 7 beside them.
                if (line.chat_type == Option && !line.option_id_01.empty() && !line.option_id_02.empty()) {
                    EXPECT_EQ(line.click_id_next_01 > 0, line.click_id_next_02 > 0) << line.tid;
                    EXPECT_EQ(line.click_id_next, 0) << line.tid;
                }
                // Set before the next check, so that it holds from the first question on. Until
                // then a normal line has to be marked with chat_first; after it the mark is free.
                hasAsked = hasAsked || line.chat_type == Option;
                if (!hasAsked && line.chat_type == Normal) EXPECT_TRUE(line.chat_first) << line.tid;
                // Walks to the end from each line, once with the first answer to whatever is asked
                // and once with the second; lines that ask nothing get -1. Starting at each line
                // and not just at the first also covers those that one choice jumps over.
                // Whichever way is taken, it has to come out at the last line of the group.
                for (const int answer : {0, 1}) {
                    TalkWalk walk(group, line.index);
                    std::string end;
                    for (const auto* at = walk.Line(); at; at = walk.Line()) {
                        end = at->tid;
                        walk.Next(at->chat_type == Option ? answer : -1);
                    }
                    EXPECT_EQ(end, last.tid) << line.tid;
                }
            }
        }
    for (const auto& profile : profiles.DataArray()) {
        const auto* room = Tables().SarnTalk_Room_Table()[profile.sarn_talk_private_room];
        ASSERT_TRUE(room) << profile.tid;
        EXPECT_THAT(lines[lines.GetTidByChatGroupId(room->sarn_talk_sequence.front(), 1)]->open_type,
                    testing::ElementsAre("char"))
            << profile.tid;
    }
}

// A red dot that breaks one of these rules stays dark without a word.
TEST_F(ShippedTablesTest, RedDotsCanLight) {
    const RedDot_Table& dots = Tables().RedDot_Table();
    for (const auto& row : dots.DataArray()) {
        // The index has to be a single digit, like the counts further below. It may be negative,
        // which marks a row that has no dot of its own.
        EXPECT_LE(row.rd_level, 8) << row.tid;
        EXPECT_LT(row.rd_index, 10) << row.tid;
        // Each parent has to exist, but only the first one sets the level below. A row without
        // parents is a root, and the rest doesn't apply to it.
        for (const std::string& parent : row.parent_tids)
            EXPECT_TRUE(dots[parent]) << row.tid << ": " << parent;
        if (row.parent_tids.empty()) continue;
        const auto& parent = *dots[row.parent_tids.front()];
        // Levels go down one at a time: under a parent of level 2 the row has level 3. The rule
        // holds along the first parents, so a row that is moved needs a new level, and so do the
        // rows under it.
        EXPECT_EQ(parent.rd_level + 1, row.rd_level) << row.tid;
        // A row with a dot needs a parent with a dot. A negative index is therefore fine in a
        // parent only as long as this row has none either.
        if (row.rd_index >= 0)
            EXPECT_GE(parent.rd_index, 0) << row.tid << ": its parent has no dot of its own";
    }
    // Entries of these kinds are switched by their number alone.
    for (const char* tid :
         {"reddot_quests_all", "reddot_quests_daily", "reddot_quests_week", "reddot_quests_feat",
          "reddot_quests_special", "reddot_pass_tab", "reddot_sarntalk_room_room",
          "reddot_sarntalk_grouproom_room", "reddot_collection_group"}) {
        const auto* row = dots[tid];
        ASSERT_TRUE(row && !row->parent_tids.empty()) << tid;
        const auto& parent = *dots[row->parent_tids.front()];
        EXPECT_GE(parent.rd_index, 0) << tid;
        // If there is a grandparent, its index has to be exactly 0, which is stricter than the
        // rule for the parent. A parent that is a root has nothing above it to check.
        if (!parent.parent_tids.empty()) EXPECT_EQ(dots[parent.parent_tids.front()]->rd_index, 0) << tid;
    }
    // The entries of one kind are counted with one digit.
    EXPECT_LT(Tables().Pass_Table().GetPassDataList().size(), 10);
    EXPECT_LT(Tables().Stage_Table().GetThemeIds(Consts::CONTENTS_TYPE_ID::stage_main).size(), 10);
    // Here the value in the column has to be a single digit, and not the number of rows as in the
    // two lines above.
    for (const auto& store : Tables().Store_Option_Table().DataArray())
        EXPECT_LT(store.order, 10) << store.tid;
    const auto& collection = Tables().Collection_Character_Table();
    const auto& missions = Tables().Collection_Mission_Table();
    // Two counts matter for a group: its members, and the missions of one member of one type. The
    // limit is for each type by itself, so nine missions for levels and nine for awakening pass
    // together.
    for (const std::string& group : collection.GetGroupIds()) {
        EXPECT_LT(collection.GetDataList(group).size(), 10u) << group;
        for (const auto* member : collection.GetDataList(group))
            for (const auto type :
                 {Consts::MISSION_CLEAR_CONDITION_TYPE::level, Consts::MISSION_CLEAR_CONDITION_TYPE::awaken})
                EXPECT_LT(missions.GetCharacterMissionTidsByType(group, member->character_tid, type).size(),
                          10u)
                    << member->tid;
    }
}

// A stage's stars are counted under its own tid.
TEST_F(ShippedTablesTest, MissionsAreKeyedByTheirStage) {
    // An empty stage_mission means that the stage has none. The list of references asks only that
    // the mission exists, so a stage with the missions of another would pass there and fails here.
    for (const auto& stage : TableManager::Instance()->Stage_Table().DataArray())
        if (!stage.stage_mission.empty()) EXPECT_EQ(stage.stage_mission, stage.tid);
}

// The first two parts of a story's name choose the sheet that has to hold it. If there is no such
// sheet the answer is false, so the caller reports the row.
bool HasStory(const TableManager& tables, const std::string& name) {
    const auto* sheet = tables.Sequence_Table("Sequence_Table_" + std::string(FirstParts(name, 2)));
    return sheet && sheet->SequenceGroupDatas().Contains(name);
}

TEST_F(ShippedTablesTest, EachStageHasItsSceneOrStory) {
    for (const auto& stage : Tables().Stage_Table().DataArray()) {
        // What stage_scene names depends on the type of the level: a story in one of the sequence
        // sheets, or else an asset that has to load. The arena needs neither and is left out.
        if (stage.level_type == Consts::LEVEL_TYPE::story)
            EXPECT_TRUE(HasStory(Tables(), stage.stage_scene)) << stage.tid;
        else if (stage.contents_type_id != Consts::CONTENTS_TYPE_ID::pvp)
            EXPECT_TRUE(Assets::Current().Load<Asset>(stage.stage_scene)) << stage.tid;
    }
}

// "Hard" is the same road with stronger enemies.
TEST_F(ShippedTablesTest, HardStagesArePlayedWhereTheNormalOnesAre) {
    // Serves both as the value that is looked for and as the projection of the rows, so two rows
    // count as the same place if content, theme and stage agree. The difficulty is left out on
    // purpose, as it is what tells them apart. The search can't come back empty, since the hard
    // row has that place itself. It gives the first row there, so the normal stage has to stand
    // before the hard one in the table.
    const auto placeOf = [](const Stage_TableData& stage) {
        return std::tuple(stage.contents_type_id, stage.theme_id, stage.stage_id);
    };
    const auto& stages = Tables().Stage_Table().DataArray();
    for (const auto& hard : stages)
        if (hard.contents_type_id == Consts::CONTENTS_TYPE_ID::stage_main &&
            hard.level_difficulty == Consts::LEVEL_DIFFICULTY::hard)
            EXPECT_EQ(hard.stage_scene, std::ranges::find(stages, placeOf(hard), placeOf)->stage_scene)
                << hard.tid;
}

// A step that isn't there ends the story, and a picture that isn't there leaves a hole in it.
TEST_F(ShippedTablesTest, StoriesHoldTogether) {
    const Assets& assets = Assets::Current();
    const auto isThere = [&](const std::string& key) { return assets.Exists(key); };
    for (const std::string& key : assets.KeysOf("SequenceTable")) {
        const auto sheet = Assets::Current().Load<Sequence_Table>(key);
        for (const auto& [name, story] : sheet->SequenceGroupDatas()) {
            SCOPED_TRACE(name);
            // The tids of the two texts for skipping are made from the story's name, so a new or
            // renamed story needs both rows in the string table.
            EXPECT_TRUE(Stands("str_title_skip_" + name, {"StringTableCombiner.tid"}));
            EXPECT_TRUE(Stands("str_desc_skip_" + name, {"StringTableCombiner.tid"}));
            const int first = story.DataList.front()->sequence_id;
            // The steps are numbered without a gap, which the loop below checks. A story of 12
            // rows that begins with 1 therefore ends with 12.
            const int last = first + static_cast<int>(story.DataList.size()) - 1;
            int expected = first;
            for (const Sequence_TableData* row : story.DataList) {
                EXPECT_EQ(row->sequence_id, expected++);
                // Steps without a narration have no row in the string table and no length to
                // check. Only the Korean text is measured.
                const auto* line = Tables().StringTableCombiner().TryGetData(row->narration_text_id);
                if (line)
                    EXPECT_LE(CountCharacters(line->ko), 45) << line->tid << " is more than one thought";
                // 0 means that nothing is chosen here. Any other number has to be a step of the
                // same story: with steps 1 to 12, a jump to 13 fails.
                for (const int next : {row->click_id_next, row->option_id_1_next, row->option_id_2_next,
                                       row->option_id_3_next})
                    if (next != 0) EXPECT_TRUE(next >= first && next <= last) << "no step " << next;
            }
            // These lists hold what the story asks for ahead of time. They are keys of different
            // kinds of assets, but each has to exist, and this is all that is asked of them.
            for (const auto* keys :
                 {&story.PreLoadImageCode, &story.PreLoadSpriteKey, &story.PreLoadPrefabCode,
                  &story.PreLoadBackPrefabCode, &story.PreLoadTimeLineCode, &story.PreLoadSoundCode})
                for (const std::string& needed : *keys) EXPECT_TRUE(isThere(needed)) << needed;
            for (const auto& [step, characters] : story.CharacterSequenceDatas)
                for (const SequenceCharacterData& character : characters) {
                    const std::string& code = character.CharacterCode;
                    // A figure that is on the stage twice has "_copy" in its code but uses the
                    // files of the first. Without it find returns npos, and the code is kept
                    // whole.
                    const std::string tid = code.substr(0, code.find("_copy"));
                    ASSERT_TRUE(isThere(tid + "_Sequence")) << tid;
                    const auto layers = Assets::Current().Load<SpriteAtlas>(tid + "_layers");
                    ASSERT_TRUE(layers) << tid;
                    // Without an emotion no layer is asked for. With one, the atlas has to have a
                    // layer of exactly that name.
                    if (!character.emotion.empty())
                        EXPECT_TRUE(layers->Find(character.emotion)) << tid << " " << character.emotion;
                }
        }
    }
}

// Gives the steps that can follow a row. A step for the click goes before the options. An option
// without a text isn't offered, and one that leads to 0 goes on to the following step: in step 5,
// an answer that leads to 9 and another that leads to 0 give 6 and 9. With no option at all it is
// 6. Behind the last row this is a step that doesn't exist, which the caller has to expect.
std::set<int> StepsAfter(const Sequence_TableData& row) {
    if (row.click_id_next != 0) return {row.click_id_next};
    std::set<int> steps;
    for (const auto& [answer, next] : {std::pair(row.option_id_1, row.option_id_1_next),
                                       {row.option_id_2, row.option_id_2_next},
                                       {row.option_id_3, row.option_id_3_next}})
        if (!answer.empty()) steps.insert(next != 0 ? next : row.sequence_id + 1);
    return steps.empty() ? std::set{row.sequence_id + 1} : steps;
}

// "Left" of "Left_move".
std::string PlaceOnStage(const SequenceCharacterData& character) {
    // The name of the position is a place and a manner with "_" between them, and only the place
    // counts here. Without a "_" the whole name is the place.
    const std::string position = NameOf(character.characterPos);
    return position.substr(0, position.find('_'));
}

TEST_F(ShippedTablesTest, WhoeverStaysOnTheStageOfAStoryWalksToAnotherPlace) {
    for (const std::string& key : Assets::Current().KeysOf("SequenceTable")) {
        const auto sheet = Assets::Current().Load<Sequence_Table>(key);
        for (const auto& [name, story] : sheet->SequenceGroupDatas())
            for (const Sequence_TableData* row : story.DataList)
                for (const int next : StepsAfter(*row)) {
                    const auto* before = story.CharacterSequenceDatas.Find(row->sequence_id);
                    const auto* after = story.CharacterSequenceDatas.Find(next);
                    // Nobody is on the stage in one of the two steps, or the story ends after this
                    // one, so nobody can leap.
                    if (!before || !after) continue;
                    for (const SequenceCharacterData& now : *after) {
                        // Compared with the whole code, including "_copy", so that two figures of
                        // one character are followed separately.
                        const auto was = std::ranges::find(*before, now.CharacterCode,
                                                           &SequenceCharacterData::CharacterCode);
                        // Whoever wasn't there before may appear standing, and whoever keeps the
                        // place may stand as well. Only a change of place needs a position that
                        // moves, so the new one must not end in "_stand". Since StepsAfter gives
                        // each possible step, the branches of a choice are looked at, too.
                        if (was != before->end() && PlaceOnStage(*was) != PlaceOnStage(now))
                            EXPECT_FALSE(NameOf(now.characterPos).ends_with("_stand"))
                                << now.CharacterCode << " leaps in step " << next << " of " << name;
                    }
                }
    }
}

TEST_F(ShippedTablesTest, TutorialsCanBeDoneAndAreRemembered) {
    using enum Consts::ACT_TYPE;
    const Tutorial_Table& table = Tables().Tutorial_Table();
    std::map<std::string, int> saves;
    for (const Tutorial_TableData& row : table.DataArray()) {
        // Adds 1 for a row that saves and 0 for another, so a group whose rows don't save is still
        // entered, with 0.
        saves[row.group_id] += row.save_timing != Consts::SAVE_TIMING::none;
        // By a widget, a key, a touch anywhere, or by itself.
        EXPECT_TRUE(!row.act_value.empty() || !row.end_condition_value.empty() || row.act_type == show_ui ||
                    row.act_type == popup || row.act_type == wait)
            << row.tid << " never ends";
    }
    // Exactly one row of a group has to save, wherever in the group it stands. Groups that aren't
    // in this list are free to save as they like. A listed group without rows counts 0 and fails.
    for (const std::string& group : table.NormalTutorialList())
        EXPECT_EQ(saves[group], 1) << group << " comes again in every lobby, or is saved twice";
}

// That they can be won shows when they are played, in tests/combat.
TEST_F(ShippedTablesTest, ScriptsBeginByThemselvesAndUseEveryKindOfTask) {
    using enum Consts::EC_FUNCTION_TYPE;
    const TableManager& tables = Tables();
    std::set<std::string> scripts;
    std::set<Consts::EC_FUNCTION_TYPE> kinds;
    for (const auto& task : tables.EventController_Table().DataArray()) {
        SCOPED_TRACE(task.tid);
        kinds.insert(task.ec_function_type);
        // insert succeeds only for the first task of a script, so this looks at the one that comes
        // first in the table. The order of the rows therefore matters: a task that is put in front
        // of start_position breaks the script.
        if (scripts.insert(task.stage_number).second) EXPECT_EQ(task.ec_function_type, start_position);
        if (task.ec_function_type == sequence) EXPECT_TRUE(HasStory(tables, task.ec_value_01));
        // The rest is for tasks to defeat a group: they need a text for the player and at least
        // one monster in the group that they name.
        if (task.ec_function_type != kill_group) continue;
        EXPECT_FALSE(task.ec_str.empty()) << "the player isn't told what to do";
        EXPECT_FALSE(tables.Character_Monster_Table().GetMonsterGroupIdList(task.ec_value_01).empty());
    }
    kinds.insert(character_guide);  // a try-out introduces its hero without its script
    // Counts on the values of the enum running from 0 without a gap, with tutorial as the last. If
    // it were 9, ten kinds would be needed. A kind that is added behind it changes this line, and
    // each new one needs a script that uses it.
    EXPECT_EQ(std::ssize(kinds), ToInt(tutorial) + 1);
}

TEST_F(ShippedTablesTest, EachFloorOfTheEndlessRoadHasItsStage) {
    const TableManager& tables = Tables();
    std::vector<std::string> floors, named;
    for (const auto& floor : tables.Infinity_Road_Table().DataArray()) floors.push_back(floor.tid);
    for (const auto* stage : tables.Stage_Table().GetDatas(Consts::CONTENTS_TYPE_ID::infinity))
        named.push_back(stage->infinity_tid);
    // Compared as lists and not as sets. A floor without a stage fails, and so does one that two
    // stages name, or stages that stand in another order than the floors.
    EXPECT_EQ(named, floors);
}

// Whatever can be won again and again has its price. The challenge and the trial count their rewards of a
// day.
TEST_F(ShippedTablesTest, NoStageGivesItsRewardsWithoutAPriceOrALimit) {
    using enum Consts::CONTENTS_TYPE_ID;
    // A price is both an item and an amount above zero; one without the other fails. Stages that
    // have no repeated reward need none, so a first reward alone is free.
    for (const auto& stage : Tables().Stage_Table().DataArray())
        if (!stage.reward_01_info.empty() && stage.contents_type_id != challenge &&
            stage.contents_type_id != trial)
            EXPECT_TRUE(!stage.need_cost_type.empty() && stage.need_cost_value > 0) << stage.tid;
}

// The game looks only among the cleared floors of the challenge road.
TEST_F(ShippedTablesTest, SuppliesGrowOnTheChallengeRoad) {
    // The list of references accepts any stage for this column. Here it has to be one of these
    // floors, or the level of the supplies could not be reached.
    const auto floors = Tables().Stage_Table().GetStages(Consts::CONTENTS_TYPE_ID::manjang);
    for (const auto& level : Tables().Supplies_Table().DataArray())
        EXPECT_THAT(floors, testing::Contains(level.supplies_lv_condition)) << level.tid;
}

TEST_F(ShippedTablesTest, APassGivesTheCostumeThatItShows) {
    for (const auto& pass : Tables().Pass_Table().DataArray()) {
        const auto* costume = Tables().Costume_Table().TryGetData(pass.costume_tid);
        // A pass may do without a costume, and then there is nothing to compare.
        if (!costume) continue;
        std::vector<std::string> groups;
        // Gathers the paid rewards over the levels of the pass. The free and the premium ones
        // aren't looked at, so the costume has to be among those that are paid for, at whatever
        // level.
        for (const auto* level : Tables().Pass_Reward_Table().GetDatasByGroupId(pass.pass_reward_group))
            groups.push_back(level->paid_reward);
        EXPECT_THAT(Tables().Reward_Table().GetRewardItems(groups),
                    testing::Contains(costume->coustume_item_groupid))
            << pass.tid;
    }
}

// The map of every chapter has a way to its missions.
TEST_F(ShippedTablesTest, EachChapterHasAnAreaToFree) {
    const auto& areas = Tables().Liberation_Table();
    // Goes from the number of the chapter to its area, and by the tid of the area to the missions.
    // A new chapter therefore needs rows in both tables.
    for (const int chapter : Tables().Stage_Table().GetMainChapterList(Consts::CONTENTS_TYPE_ID::stage_main))
        EXPECT_FALSE(Tables().Liberation_Quest_Table().GetDatas(areas.GetData(chapter).tid).empty())
            << "chapter " << chapter
            << " needs a row of Liberation_Table and missions in Liberation_Quest_Table";
}

// A dungeon's screen finds its title, and a boss's screen its levels, by the row's chapter.
TEST_F(ShippedTablesTest, ListedDungeonsNameTheirChapter) {
    using enum Consts::CONTENTS_TAB_TYPE;
    // Only the contents in these three tabs are listed this way. The chapter that a row names has
    // to be one of the themes that the stages of its type have.
    for (const auto* content :
         Tables().Content_Table().GetDataByContentTab(std::array{resource, boss, tower}))
        EXPECT_THAT(Tables().Stage_Table().GetThemeIds(content->contents_type_id),
                    testing::Contains(content->content_chapter_id))
            << content->tid;
}

// Which of two limits would count depends on who asks.
TEST_F(ShippedTablesTest, GoodsHaveOneLimitAtMost) {
    for (const auto& goods : Tables().Store_Table().DataArray()) {
        // 0 stands for no limit, so at least three of the four have to be 0. A row with {0, 5, 0,
        // 0} passes, and {1, 5, 0, 0} has only two zeros and fails. Goods without a limit pass,
        // too.
        const std::array limits = {goods.use_daily, goods.use_weekliy, goods.use_month, goods.use_limit};
        EXPECT_GE(std::ranges::count(limits, 0), 3) << goods.tid;
    }
}

// Nobody should have to dismantle a piece before it reinforces another.
TEST_F(ShippedTablesTest, EquipmentIsWorthAsMuchAsItsScrap) {
    for (const auto& piece : Tables().Equipment_Table().DataArray()) {
        int scrap = 0;
        // Adds up the experience of the scrap: the smallest number of pieces times what one is
        // worth. Three parts of 100 and two of 10 make 320, and the piece has to give exactly
        // that. An item whose value isn't a number counts as 0, so other things may be among the
        // scrap.
        for (const auto* part : Tables().Reward_Table().GetDatas(piece.change_item))
            scrap += part->item_min *
                     Parse<int>(Tables().Item_Table()[part->item_tid]->item_use_effect_value).value_or(0);
        EXPECT_EQ(piece.reinforce_exp, scrap) << piece.tid;
    }
}

TEST_F(ShippedTablesTest, TheStoreHasPiecesOfEveryHero) {
    // The goods are found by a tid that is built from the hero's, so a new hero needs a row of
    // just this name.
    for (const auto& hero : Tables().Character_PC_Table().DataArray())
        EXPECT_TRUE(Tables().Store_Table().TryGetData("goods_piece_" + hero.tid)) << hero.tid;
}

TEST_F(ShippedTablesTest, EveryHeroIsThereFromTheStartOrWonInAStage) {
    const TableManager& tables = Tables();
    std::set<std::string> prizes;
    // Collects what the first clearing of any stage can give. A stage may name several groups, and
    // a group may have several items. Rewards that come with each clearing aren't counted.
    for (const auto& stage : tables.Stage_Table().DataArray())
        for (const std::string& group : stage.first_reward_clear)
            for (const auto* reward : tables.Reward_Table().GetDatas(group)) prizes.insert(reward->item_tid);
    const auto accounts = Assets::Current().Load<Account_Table>("Account_Table");
    // The account that a new player starts with. It has the heroes by their own tid, while a prize
    // is an item with "i_hero_" in front of it, so the two are asked in different forms.
    const auto& starters = (*accounts)["start"]->heroes;
    for (const auto& hero : tables.Character_PC_Table().DataArray())
        EXPECT_TRUE(starters.Contains(hero.tid) || prizes.contains("i_hero_" + hero.tid)) << hero.tid;
}

// The list of a hero's affection bonuses shows the first group only.
TEST_F(ShippedTablesTest, AffectionGivesNothingThatItsListHides) {
    for (const auto& step : Tables().LikeAbility_Talk_Reward_Table().DataArray())
        EXPECT_EQ(step.likeability_reward_02, "") << step.tid;
}

TEST_F(ShippedTablesTest, SignsOverAHeadHaveAPictureForEachStack) {
    int signs = 0;
    // Buffs without a sign end the loop at once, as the flag is part of its condition. A count of
    // 0 is raised to 1, since a buff that doesn't stack shows a sign as well. With a count of 3
    // the pictures end in _01, _02 and _03.
    for (const auto& buff : Tables().Buff_Table().DataArray())
        for (int stack = 1; buff.buff_icon_haed && stack <= std::max(buff.reiteration_count, 1); ++stack) {
            const std::string picture = fmt::format("{}_{:02}", buff.tid, stack);
            EXPECT_TRUE(Assets::Current().Exists(picture)) << picture;
            ++signs;
        }
    // If no buff had a sign any more, the loop would check nothing and pass. This keeps the test
    // from becoming empty.
    EXPECT_GT(signs, 0);
}

// One of a pool keeps the sound of whoever shot it first.
TEST_F(ShippedTablesTest, WhoeverSharesAProjectileSharesItsSound) {
    std::map<std::string, const Skill_Hit_TableData*> first;
    for (const auto& hit : Tables().Skill_Hit_Table().DataArray()) {
        if (hit.projectile_prefab.empty()) continue;
        // try_emplace leaves the first hit of a projectile in the map, and later ones are compared
        // with it. The first is compared with itself. As the sounds all have to equal the same
        // one, they equal each other.
        const auto* other = first.try_emplace(hit.projectile_prefab, &hit).first->second;
        EXPECT_EQ(hit.attack_sound, other->attack_sound) << hit.tid << " and " << other->tid;
    }
    EXPECT_FALSE(first.empty());
}

// Otherwise time can never be stopped.
TEST_F(ShippedTablesTest, EveryHeroEarnsTheTimeStopByFighting) {
    const auto charges = [](const Skill_Hit_TableData* hit) { return hit->charge_sp > 0; };
    // Each of the three skills has to charge, not just one of them. Either the skill does it
    // itself or at least one of its hits; both are fine.
    for (const auto& hero : Tables().Character_PC_Table().DataArray())
        for (const std::string& tid : {hero.skill_02, hero.skill_03, hero.skill_special}) {
            const auto* skill = Tables().Skill_Table().TryGetData(tid);
            ASSERT_TRUE(skill) << tid;
            EXPECT_TRUE(skill->charge_sp > 0 || std::ranges::any_of(skill->_hitData, charges)) << tid;
        }
}

// "She strikes harder" leaves open by how much.
TEST_F(ShippedTablesTest, PassivesSayInNumbersWhatTheyGive) {
    for (const auto& hero : Tables().Character_PC_Table().DataArray()) {
        std::set<std::string> told;
        // A skill may have several lines on its page, and what they tell is put together. Only
        // skill_value_01 counts, so a buff that stands in another value column is not taken as
        // told.
        for (const auto* line : Tables().Skill_Info_Table().GetSkillInfoData(hero.skill_passive))
            told.insert(line->skill_value_01.begin(), line->skill_value_01.end());
        const auto* passive = Tables().Skill_Table()[hero.skill_passive];
        ASSERT_TRUE(passive) << hero.tid << " has no passive skill";
        for (const auto* hit : passive->_hitData)
            for (const std::string& buff : hit->buff_names)
                if (Tables().Buff_Table()[buff]->buff_effect == Consts::BUFF_EFFECT::statup)
                    EXPECT_TRUE(told.contains(buff)) << "no row of Skill_Info_Table tells of " << buff;
    }
}

TEST_F(ShippedTablesTest, HeroesCanFightAndGrow) {
    using Consts::SKILL_CATEGORY;
    const TableManager& tables = Tables();
    const std::regex token(R"(\[@\w+\])");
    for (const auto& hero : tables.Character_PC_Table().DataArray()) {
        const auto& awakenings = tables.Character_Awakening_Table();
        // At the last awakening, the level that a hero can reach has to equal the number of rows
        // in the level table. If rows are added there, the awakenings of each class and attribute
        // have to be extended as well.
        const int last = awakenings.GetMaxAwaken(hero.class_type, hero.attribute);
        EXPECT_EQ(awakenings.GetAwakenAbleLevel(hero.class_type, hero.attribute, last),
                  tables.Character_Level_Table().ArrayCount())
            << hero.tid << " can't reach the highest level";
        EXPECT_TRUE(tables.Item_Table()["i_piece_" + hero.tid]) << hero.tid;
        EXPECT_TRUE(tables.Formation_Sound_Table()["formation_sound_" + hero.tid]) << hero.tid;
        EXPECT_EQ(tables.Breakthrough_Skill_Table().GetBreakthroughStringList(hero.tid).size(), 10)
            << hero.tid;
        const bool isGuardian = hero.class_type == Consts::CLASS_TYPE::guardian;
        // The bonus types begin with the first three letters of the class. The guardian is the
        // exception: its types begin with "gur", while its name would give "gua".
        EXPECT_THAT(NameOf(tables.LikeAbility_Stat_Type_Table().GetTypeByCharacterTid(hero.tid)),
                    testing::StartsWith(isGuardian ? "gur" : NameOf(hero.class_type).substr(0, 3)))
            << hero.tid << ": the bonus of another class";
        for (const auto slot : {SKILL_CATEGORY::Passive, SKILL_CATEGORY::Normal, SKILL_CATEGORY::ActiveA,
                                SKILL_CATEGORY::ActiveB, SKILL_CATEGORY::Special}) {
            const auto* skill = tables.Skill_Table()[hero.GetSkill(slot)];
            // Stops here if the skill is missing, as the lines below read from it. A skill without
            // hits counts as missing, too.
            ASSERT_TRUE(skill && skill->HitDataCount() > 0) << hero.tid << ": " << NameOf(slot);
            EXPECT_FALSE(tables.Skill_Reinforce_Cost_Table()
                             .GetMaterialData(hero.attribute, hero.class_type, slot, 0)
                             .empty())
                << hero.tid << ": " << NameOf(slot);
            // One language is enough here, since TextsAreThereInEveryLanguage makes sure that the
            // others have the same tokens.
            const std::string& description = tables.StringTableCombiner()[skill->str_desc]->en;
            for (std::sregex_iterator found(description.begin(), description.end(), token), end; found != end;
                 ++found) {
                const ReserveInfo value(found->str());
                // Each token in the text has to stand for something other than zero. Col is the
                // cooldown, which comes from the skill itself; the other types get their
                // multiplier from the group of connected skills. Because of EXPECT_FALSE, the
                // conditions are those that fail.
                EXPECT_FALSE(
                    value.Type() == ReserveInfo::DescType::Col
                        ? skill->cooltime == 0
                        : tables.Skill_Table()
                                  .GetConnectSkillMultiplier(skill->skill_connect_group, value.Type())
                                  .Value == 0)
                    << skill->tid << " shows nothing for " << found->str();
            }
        }
    }
}

TEST_F(ShippedTablesTest, TheHighestSkillGrowsWithTwoSetsOfExtraLevels) {
    // Twice the effect of the set, for two sets that are worn together, comes on top of the
    // highest level that can be bought.
    const int levels = 2 * Tables().Equipment_Set_Table()["equip_set_gemini_01"]->set_effect_value;
    const int highest = Tables().Skill_Reinforce_Cost_Table().GetMaxLevel() + levels;
    const auto strength = [](int level) {
        return Tables().Skill_Reinforce_Table().GetReinforceDamageMulValue(level);
    };
    // The damage has to grow up to the very last step. If the set gave 2 and the highest level
    // were 10, level 14 would have to be stronger than 13, so raising either number may call for
    // more rows in Skill_Reinforce_Table.
    EXPECT_GT(strength(highest), strength(highest - 1));
}

}  // namespace
