#pragma once

#include "engine/base/Fields.h"

#include <string>

// A minigame with the time in which it can be played; `MinigameWindow` reads the dates.
struct Minigame_TableData {
    std::string tid;
    std::string minigame_group;
    std::string minigame_open;
    std::string minigame_close;
    std::string minigame_logo;
    int repeat_days = 0;  // from one opening to the next; 0: it opens once

    FIELDS(Minigame_TableData, tid, minigame_group, minigame_open, minigame_close, minigame_logo, repeat_days)
};

// A mission of a minigame.
struct Minigame_Mission_TableData {
    std::string tid;
    std::string str_mission;
    std::string str_desc_mission;
    std::string mission_condition_type;  // name of the counter
    std::string game_group;              // the minigame
    int completed_value = 0;
    std::string minigame_reward;

    FIELDS(Minigame_Mission_TableData, tid, str_mission, str_desc_mission, mission_condition_type, game_group,
           completed_value, minigame_reward)
};

// The settings of the flight game. Times are in milliseconds.
struct Minigame_Flappybird_TableData {
    std::string tid;
    std::string minigame_group;
    float move_speed = 0.0f;
    float fall_speed = 0.0f;
    float gravi_acc = 0.0f;
    float jump_length = 0.0f;
    int wall_time = 0;
    int item_period_01 = 0;
    int item_period_02 = 0;
    float item_move_up = 0.0f;
    int item_time = 0;
    int difficulty_score_01 = 0;
    int difficulty_score_02 = 0;
    int difficulty_score_03 = 0;
    int difficulty_score_04 = 0;
    int difficulty_distance = 0;  // narrows the passage, in hundredths

    FIELDS(Minigame_Flappybird_TableData, tid, minigame_group, move_speed, fall_speed, gravi_acc, jump_length,
           wall_time, item_period_01, item_period_02, item_move_up, item_time, difficulty_score_01,
           difficulty_score_02, difficulty_score_03, difficulty_score_04, difficulty_distance)
};

// The settings of the falling-block game. Times are in milliseconds.
struct Minigame_Shaft_TableData {
    std::string tid;
    std::string minigame_group;
    int hp = 0;
    float move_speed = 0.0f;
    float block_speed = 0.0f;
    int immune_time = 0;
    int time_score = 0;
    int item_score = 0;
    int difficulty_score = 0;  // score for each difficulty step; 0: no steps
    int difficulty_score_max = 0;
    int map_speed = 0;
    float map_speed_up = 0.0f;
    int block_time = 0;
    int block_time_down = 0;
    int block_percent = 0;       // millionths
    int block_percent_down = 0;  // millionths
    int item_percent = 0;
    int block_correction = 0;  // most special blocks in a row

    FIELDS(Minigame_Shaft_TableData, tid, minigame_group, hp, move_speed, block_speed, immune_time,
           time_score, item_score, difficulty_score, difficulty_score_max, map_speed, map_speed_up,
           block_time, block_time_down, block_percent, block_percent_down, item_percent, block_correction)
};

// The settings of the snake game.
struct Minigame_Snake_TableData {
    std::string tid;
    std::string minigame_group;
    int obstacle_count_01 = 0;  // of one field
    int obstacle_count_02 = 0;  // of two by two fields
    int object_count = 0;       // animals
    int object_down_condition = 0;
    int object_count_down = 0;
    float speed_up = 0.0f;  // while dashing

    FIELDS(Minigame_Snake_TableData, tid, minigame_group, obstacle_count_01, obstacle_count_02, object_count,
           object_down_condition, object_count_down, speed_up)
};
