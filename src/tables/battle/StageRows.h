#pragma once

#include "core/consts/Character.h"
#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// One stage of any content. The factors from s_hp on work on all monsters of the stage; 0 leaves a stat
// alone.
struct Stage_TableData {
    std::string tid;
    int stage_disable = 0;  // not 0: does not open its chapter in the lists
    Consts::CONTENTS_TYPE_ID contents_type_id{};
    std::string str_stage;
    std::string stage_bg;
    std::string stage_boss_icon;
    std::string stage_attribute;  // name of an ATTRIBUTE value; empty: the monsters keep their own
    std::string bgm_name;
    int stage_clearing = 0;  // 1: can't be swept
    int theme_id = 0;        // chapter
    int stage_id = 0;
    int extra_id = 0;
    std::string stage_scene;
    std::string stage_team_apply;  // team that the story gives
    std::string stage_buff;        // buff group for the player's heroes
    std::string stage_scene_opt;   // the Stage_Option row
    std::string content_link_id;
    Consts::LEVEL_DIFFICULTY level_difficulty{};
    Consts::LEVEL_TYPE level_type{};
    int limit_time = 0;  // milliseconds; 0: none
    int need_team_power = 0;
    std::string need_cost_type;  // item that entering costs
    int need_cost_value = 0;
    int acquire_char_exp = 0;
    int acquire_id_exp = 0;                   // for the account
    std::string boss_info;                    // the boss
    std::vector<std::string> enemy_all_info;  // all monsters
    std::vector<std::string> first_reward_clear;
    std::vector<std::string> daily_reward;
    std::vector<std::string> reward_01_info;
    std::string stage_mission;  // the Stage_Mission row
    std::string stage_mission_reward;
    int apply_level = 0;  // level of the monsters; 0: their own
    float s_hp = 0.0f;
    float s_hp_regen = 0.0f;
    float s_attack = 0.0f;
    float s_defence = 0.0f;
    float s_critical_rate = 0.0f;
    float s_critical_damage = 0.0f;
    float s_critical_defence = 0.0f;
    float s_mark_rate = 0.0f;
    float s_dodge_rate = 0.0f;
    float s_move_speed = 0.0f;
    float s_attack_speed = 0.0f;
    float s_critical_resist = 0.0f;
    float s_penetration = 0.0f;
    float s_patience = 0.0f;
    float s_life_steal = 0.0f;
    float s_mn_power = 0.0f;         // works on the weight
    float s_mn_power_resist = 0.0f;  // works on the hit recovery
    std::string lock_tid;
    std::vector<std::string> s_character_style;  // recommended attributes
    std::string infinity_tid;                    // first wave of the endless road

    // Worked out from the columns when the table is built.
    Consts::ATTRIBUTE StageAttribute{};

    // The hit points of the stage's boss at the stage's monster level.
    int GetBossMaxHp() const;
    // Whether the stage is played with its own story team.
    bool IsStroy() const;
    // The stage's team restrictions; they hold at the lowest difficulty only.
    std::string ToOptionTid(Consts::LEVEL_DIFFICULTY difficulty) const;

    FIELDS(Stage_TableData, tid, stage_disable, contents_type_id, str_stage, stage_bg, stage_boss_icon,
           stage_attribute, bgm_name, stage_clearing, theme_id, stage_id, extra_id, stage_scene,
           stage_team_apply, stage_buff, stage_scene_opt, content_link_id, level_difficulty, level_type,
           limit_time, need_team_power, need_cost_type, need_cost_value, acquire_char_exp, acquire_id_exp,
           boss_info, enemy_all_info, first_reward_clear, daily_reward, reward_01_info, stage_mission,
           stage_mission_reward, apply_level, s_hp, s_hp_regen, s_attack, s_defence, s_critical_rate,
           s_critical_damage, s_critical_defence, s_mark_rate, s_dodge_rate, s_move_speed, s_attack_speed,
           s_critical_resist, s_penetration, s_patience, s_life_steal, s_mn_power, s_mn_power_resist,
           lock_tid, s_character_style, infinity_tid)
};

// Who must, may and may not be in the team of a stage.
struct Stage_Option_TableData {
    std::string tid;
    bool special_team = false;  // the four fixed heroes are in the team
    bool change_team = false;
    Consts::ATTRIBUTE check_attribute{};
    std::string fixed_char_01;
    std::string fixed_char_02;
    std::string fixed_char_03;
    std::string fixed_char_04;
    std::string need_char_01;
    std::string need_char_02;
    std::string impossible_char_01;
    std::string impossible_char_02;
    std::string impossible_char_03;
    std::string impossible_char_04;
    std::string impossible_char_05;
    std::string bonus_group_id;  // buff group for the player's heroes

    FIELDS(Stage_Option_TableData, tid, special_team, change_team, check_attribute, fixed_char_01,
           fixed_char_02, fixed_char_03, fixed_char_04, need_char_01, need_char_02, impossible_char_01,
           impossible_char_02, impossible_char_03, impossible_char_04, impossible_char_05, bonus_group_id)
};

// Buffs for the heroes that match when they enter a stage. A condition that need not hold (its `_apply` is
// above 0) can still be the one that lets a hero in.
struct Stage_Buff_TableData {
    std::string tid;
    std::string stage_buff_group_id;
    std::string str_stage_buff;
    Consts::ATTRIBUTE attribute{};
    Consts::CHAR_SUBTYPE char_subtype{};
    Consts::CLASS_TYPE class_type{};
    int select_type = 0;  // 0: every hero; 1: by attribute; 2: by subtype; 3: by class
    int condition_attribute_apply = 0;
    int condition_grade = 0;  // 0: any
    int condition_grade_apply = 0;
    std::string condition_character;  // empty: any
    int condition_character_apply = 0;
    std::string apply_buff_01;
    std::string apply_buff_02;
    std::string apply_buff_03;
    std::string apply_buff_04;

    FIELDS(Stage_Buff_TableData, tid, stage_buff_group_id, str_stage_buff, attribute, char_subtype,
           class_type, select_type, condition_attribute_apply, condition_grade, condition_grade_apply,
           condition_character, condition_character_apply, apply_buff_01, apply_buff_02, apply_buff_03,
           apply_buff_04)
};

// The three missions of a stage, one star each.
struct Stage_Mission_TableData {
    std::string tid;
    int theme_id = 0;
    int stage_id = 0;
    int extra_id = 0;
    int stage_mission_level = 0;
    Consts::STAGE_CLEAR_MISSION_TYPE stage_clear_mission_type_01{};
    int stage_clear_mission_value_01 = 0;
    Consts::STAGE_CLEAR_MISSION_TYPE stage_clear_mission_type_02{};
    int stage_clear_mission_value_02 = 0;
    Consts::STAGE_CLEAR_MISSION_TYPE stage_clear_mission_type_03{};
    int stage_clear_mission_value_03 = 0;

    FIELDS(Stage_Mission_TableData, tid, theme_id, stage_id, extra_id, stage_mission_level,
           stage_clear_mission_type_01, stage_clear_mission_value_01, stage_clear_mission_type_02,
           stage_clear_mission_value_02, stage_clear_mission_type_03, stage_clear_mission_value_03)
};

// The rewards for the stars of a chapter at one difficulty.
struct Stage_Star_TableData {
    std::string tid;
    int theme_id = 0;
    int stage_id = 0;  // only rows with 0 count
    int extra_id = 0;
    Consts::LEVEL_DIFFICULTY level_difficulty{};
    int stage_clear_mission_position_01 = 0;  // stars needed; 0: no such step
    std::string stage_clear_reward_id_01;
    int stage_clear_mission_position_02 = 0;
    std::string stage_clear_reward_id_02;
    int stage_clear_mission_position_03 = 0;
    std::string stage_clear_reward_id_03;
    int stage_clear_mission_position_04 = 0;
    std::string stage_clear_reward_id_04;
    int stage_clear_mission_position_05 = 0;
    std::string stage_clear_reward_id_05;
    int stage_clear_mission_position_06 = 0;
    std::string stage_clear_reward_id_06;
    int stage_clear_mission_position_07 = 0;
    std::string stage_clear_reward_id_07;
    int stage_clear_mission_position_08 = 0;
    std::string stage_clear_reward_id_08;
    int stage_clear_mission_position_09 = 0;
    std::string stage_clear_reward_id_09;
    int stage_clear_mission_position_10 = 0;
    std::string stage_clear_reward_id_10;

    FIELDS(Stage_Star_TableData, tid, theme_id, stage_id, extra_id, level_difficulty,
           stage_clear_mission_position_01, stage_clear_reward_id_01, stage_clear_mission_position_02,
           stage_clear_reward_id_02, stage_clear_mission_position_03, stage_clear_reward_id_03,
           stage_clear_mission_position_04, stage_clear_reward_id_04, stage_clear_mission_position_05,
           stage_clear_reward_id_05, stage_clear_mission_position_06, stage_clear_reward_id_06,
           stage_clear_mission_position_07, stage_clear_reward_id_07, stage_clear_mission_position_08,
           stage_clear_reward_id_08, stage_clear_mission_position_09, stage_clear_reward_id_09,
           stage_clear_mission_position_10, stage_clear_reward_id_10)
};

// A hero that brings a bonus in some stages.
struct Stage_Bonus_TableData {
    std::string tid;
    std::string bonus_group_id;
    std::string bonus_char;
    std::string bonus_char_buff;
    std::string bonus_char_team_buff;
    std::string bonus_char_item_tid;
    int bonus_char_item_count = 0;
    float bonus_char_item_rate = 0.0f;

    FIELDS(Stage_Bonus_TableData, tid, bonus_group_id, bonus_char, bonus_char_buff, bonus_char_team_buff,
           bonus_char_item_tid, bonus_char_item_count, bonus_char_item_rate)
};
