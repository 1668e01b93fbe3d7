#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// One hero level; the first row is level 1.
struct Character_Level_TableData {
    std::string tid;
    int character_exp = 0;   // from this level to the next
    int cumulative_exp = 0;  // up to this level

    FIELDS(Character_Level_TableData, tid, character_exp, cumulative_exp)
};

// One awakening step of the heroes of a class and attribute.
struct Character_Awakening_TableData {
    std::string tid;
    std::string group_id;
    int max_apply = 0;  // 1: the last step
    int base_lv = 0;    // highest level before the step
    int max_lv = 0;     // highest level after it
    std::string item_01;
    int item_value_01 = 0;
    std::string item_02;
    int item_value_02 = 0;
    std::string item_03;
    int item_value_03 = 0;
    std::string item_04;
    int item_value_04 = 0;
    int cost_gold = 0;

    FIELDS(Character_Awakening_TableData, tid, group_id, max_apply, base_lv, max_lv, item_01, item_value_01,
           item_02, item_value_02, item_03, item_value_03, item_04, item_value_04, cost_gold)
};

// One breakthrough level; the first row is level 0.
struct Character_Breakthrough_TableData {
    std::string tid;
    int tuning = 0;  // 1: unlocks the next tuning slot
    std::string group_id;
    int piece_cost = 0;          // pieces of the hero
    int stone_cost = 0;          // stones that may be paid instead
    float stat_multiply = 0.0f;  // factor on attack, defence and hp
    int cost_gold = 0;
    int char_awaken_passvie_lv_value = 0;
    float striker_stat = 0.0f;

    FIELDS(Character_Breakthrough_TableData, tid, tuning, group_id, piece_cost, stone_cost, stat_multiply,
           cost_gold, char_awaken_passvie_lv_value, striker_stat)
};

// What the breakthroughs of one hero add to its skills. The numbers in the column names are the breakthrough
// levels that unlock the effects; the hero's unit knows what each argument means.
struct Breakthrough_Skill_TableData {
    std::string tid;
    std::string breakthrough_charcter;  // the hero
    std::vector<float> breakthrough_float_arg_01;
    std::vector<std::string> breakthrough_string_arg_01;
    std::vector<float> breakthrough_float_arg_03;
    std::vector<std::string> breakthrough_string_arg_03;
    std::vector<float> breakthrough_float_arg_05;
    std::vector<std::string> breakthrough_string_arg_05;
    std::vector<float> breakthrough_float_arg_07;
    std::vector<std::string> breakthrough_string_arg_07;
    std::vector<std::string> str_breakthrough_all;  // descriptions of the levels

    FIELDS(Breakthrough_Skill_TableData, tid, breakthrough_charcter, breakthrough_float_arg_01,
           breakthrough_string_arg_01, breakthrough_float_arg_03, breakthrough_string_arg_03,
           breakthrough_float_arg_05, breakthrough_string_arg_05, breakthrough_float_arg_07,
           breakthrough_string_arg_07, str_breakthrough_all)
};

// An option that the tuning of a hero can give. Its value lies between the two bounds.
struct Character_SubOption_TableData {
    std::string tid;
    Consts::STAT_APPLY stat_apply{};
    Consts::SKILL_CATEGORY retune_skill{};
    Consts::CHAR_SUBTYPE retune_subtype{};  // the heroes it is for
    Consts::RETUNE_EFFECT retune_effect{};
    Consts::OPT_TYPE opt_01_type{};
    float opt_01_min = 0.0f;
    float opt_01_max = 0.0f;
    float retune_01 = 0.0f;
    int retune_01_rate = 0;
    float retune_02 = 0.0f;
    int retune_02_rate = 0;
    float retune_03 = 0.0f;
    int retune_03_rate = 0;

    FIELDS(Character_SubOption_TableData, tid, stat_apply, retune_skill, retune_subtype, retune_effect,
           opt_01_type, opt_01_min, opt_01_max, retune_01, retune_01_rate, retune_02, retune_02_rate,
           retune_03, retune_03_rate)
};

// Chances and costs of item upgrades.
struct Character_Enhance_Level_TableData {
    int id = 0;
    std::string tid;
    int item_upgrade_normal_cost = 0;
    int item_upgrade_normal_posibility = 0;
    int item_upgrade_magic_cost = 0;
    int item_upgrade_magic_posibility = 0;
    int item_upgrade_rare_cost = 0;
    int item_upgrade_rare_posibility = 0;
    int item_upgrade_legend_cost = 0;
    int item_upgrade_legend_posibility = 0;

    FIELDS(Character_Enhance_Level_TableData, id, tid, item_upgrade_normal_cost,
           item_upgrade_normal_posibility, item_upgrade_magic_cost, item_upgrade_magic_posibility,
           item_upgrade_rare_cost, item_upgrade_rare_posibility, item_upgrade_legend_cost,
           item_upgrade_legend_posibility)
};

// The practice stage of a hero.
struct Character_Guide_TableData {
    std::string tid;
    std::string guide_icon;
    std::string guide_stage;
    std::string str_character_guide;
    std::vector<std::string> guide_reward;

    FIELDS(Character_Guide_TableData, tid, guide_icon, guide_stage, str_character_guide, guide_reward)
};

// A costume of a hero.
struct Costume_TableData {
    std::string tid;
    std::string costume_name;
    std::string costume_desc;
    std::string costume_character;
    std::string cosutume_grade;         // "default": comes with the hero; "cash": comes with an item
    std::string coustume_item_groupid;  // the item that grants it
    std::string costume_icon;
    std::string costume_illust;
    std::string costume_art_01;  // takes the hero's id's place in the names of its models and pictures
    int navi = 0;
    std::string end_time;  // "MM/dd/yyyy HH:mm"; the season pass has it until then

    FIELDS(Costume_TableData, tid, costume_name, costume_desc, costume_character, cosutume_grade,
           coustume_item_groupid, costume_icon, costume_illust, costume_art_01, navi, end_time)
};
