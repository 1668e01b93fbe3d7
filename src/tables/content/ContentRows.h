#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A content of the game, or one chapter of it.
struct Content_TableData {
    std::string tid;
    Consts::CONTENTS_TYPE_ID contents_type_id{};
    Consts::CONTENTS_TAB_TYPE contents_tab_type{};
    std::string str;              // name
    std::string str_error_guide;  // shown while it is closed
    std::string str_desc_content_stage;
    std::string content_bg_icon;
    std::string content_item_icon;
    std::string content_map_prefab;
    int content_chapter_group = 0;  // difficulty
    int content_chapter_id = 0;

    FIELDS(Content_TableData, tid, contents_type_id, contents_tab_type, str, str_error_guide,
           str_desc_content_stage, content_bg_icon, content_item_icon, content_map_prefab,
           content_chapter_group, content_chapter_id)
};

// The season of a ranked content. The key is the content's name with "_season".
struct Content_Season_TableData {
    std::string tid;
    std::string season_open;
    std::string season_close;
    std::string season_verify;
    std::string season_next_open;
    int season_number = 0;
    std::string boss_group_id;
    std::string trophy_tid;
    std::string leaderboard_id;

    FIELDS(Content_Season_TableData, tid, season_open, season_close, season_verify, season_next_open,
           season_number, boss_group_id, trophy_tid, leaderboard_id)
};

// What keeps a content or feature closed. The lists run in parallel, one entry for each condition.
struct Lock_TableData {
    std::string tid;
    std::vector<int> use_parameter;  // 0: the message takes the value
    std::vector<std::string> str_error_guide;
    std::vector<int> content_open_condition_type;  // see OpenConditionData
    std::vector<std::string> open_condition_value_01;
    int open_msg_check = 0;  // 1: the opening is announced with unlock_msg
    std::string unlock_msg;

    FIELDS(Lock_TableData, tid, use_parameter, str_error_guide, content_open_condition_type,
           open_condition_value_01, open_msg_check, unlock_msg)
};

// One task of a stage script. Tasks of a group run together.
struct EventController_TableData {
    std::string tid;
    std::string stage_number;
    std::string ec_group;
    bool ec_confirm = false;
    bool ec_confirm_sfx = false;
    std::string ec_str;
    Consts::EC_FUNCTION_TYPE ec_function_type{};
    std::string ec_value_01;   // what the function works on
    int ec_value_02 = 0;       // how many
    std::string send_message;  // speech that starts with the group
    bool use_point_guide = false;
    std::string system_message_tid;
    int system_message_time = 0;  // 0: no message
    std::string stage_tid;        // becomes the player's current stage
    std::string ec_title_str;

    FIELDS(EventController_TableData, tid, stage_number, ec_group, ec_confirm, ec_confirm_sfx, ec_str,
           ec_function_type, ec_value_01, ec_value_02, send_message, use_point_guide, system_message_tid,
           system_message_time, stage_tid, ec_title_str)
};

// One wave of the endless road.
struct Infinity_Road_TableData {
    std::string tid;
    std::string monster_spawn_01;
    std::string monster_spawn_02;
    std::string monster_spawn_03;
    int monster_spawn_rate_01 = 0;  // weight
    int monster_spawn_rate_02 = 0;
    int monster_spawn_rate_03 = 0;
    std::string monster_spawn_certainly;  // always among them
    int kill_count = 0;                   // kills that end the wave
    std::string map_type;
    int group_id = 0;
    std::string next_tid;
    int infinity_index = 0;

    FIELDS(Infinity_Road_TableData, tid, monster_spawn_01, monster_spawn_02, monster_spawn_03,
           monster_spawn_rate_01, monster_spawn_rate_02, monster_spawn_rate_03, monster_spawn_certainly,
           kill_count, map_type, group_id, next_tid, infinity_index)
};

// The rewards for freeing a chapter.
struct Liberation_TableData {
    std::string tid;
    int content_chapter_id = 0;
    std::vector<std::string> liberation_reward_all;

    FIELDS(Liberation_TableData, tid, content_chapter_id, liberation_reward_all)
};

// One thing to do to free a chapter.
struct Liberation_Quest_TableData {
    std::string tid;
    std::string liberation_chapter;  // the Liberation row
    std::string str_quest;
    std::string str_desc_quest;
    std::string liberation_quest_type;       // "Star", "Donation", "Item" or "Stage"
    std::string liberation_quest_condition;  // the item or the stage
    int completed_value = 0;
    std::string quest_reward;

    FIELDS(Liberation_Quest_TableData, tid, liberation_chapter, str_quest, str_desc_quest,
           liberation_quest_type, liberation_quest_condition, completed_value, quest_reward)
};
