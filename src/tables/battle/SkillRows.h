#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"

#include <span>
#include <string>
#include <vector>

struct Skill_Hit_TableData;

// One step of a skill. Steps with the same connect group make one skill, such as the strokes of a combo.
struct Skill_TableData {
    std::string tid;
    std::string str;
    std::string str_desc;
    std::string str_short_desc;
    std::string skill_icon;
    Consts::SKILL_ACTION_TYPE skill_action_type{};
    int skill_stop_time = 0;  // how long the battle waits while the player aims
    int skill_dim_time = 0;   // how long the screen dims
    Consts::SKILL_INPUT_TYPE skill_input_type{};
    Consts::SKILL_TYPE skill_type{};
    Consts::SKILL_ATK_TYPE skill_atk_type{};
    std::string skill_connect_group;
    int skill_connect_order = 0;
    int skill_combo_time = 0;
    std::string skill_reinforce_link;  // reinforce group; empty: the connect group
    int skill_level = 0;
    int use_distance = 0;  // thousandths
    Consts::COST_TYPE cost_type{};
    int cost_dp = 0;    // before the unit's own reductions
    int charge_dp = 0;  // for each landed strike
    int charge_sp = 0;  // for starting the skill
    int aggro_value = 0;
    Consts::TARGET_TYPE target_type{};
    Consts::INDICATOR_TYPE indicator_type{};
    int cooltime = 0;                // milliseconds
    bool cooltime_end_mode = false;  // the cool-down starts when the skill ends, not when it begins
    int stack = 0;                   // charges that can be saved up
    std::string attack_voice;
    std::string first_sound;
    std::string custom_sound;
    std::string summon_char_name;
    int summon_count = 0;
    int summon_time = 0;  // milliseconds
    int obstacle_level = 0;

    // The hits of this step in hit order. They know their variants for PvP battles.
    std::vector<const Skill_Hit_TableData*> _hitData;

    int HitDataCount() const { return static_cast<int>(_hitData.size()); }
    // The hit as the running battle plays it; none past the end.
    const Skill_Hit_TableData* GetSkillHitTableData(int index) const;
    // The sum over the normal hits, also during a PvP battle.
    int GetTotalSkillMultiplier() const;

    // Only combos have a combo time, whatever the sheet says. The table's build sees to it.
    void SetComboTime();

    FIELDS(Skill_TableData, tid, str, str_desc, str_short_desc, skill_icon, skill_action_type,
           skill_stop_time, skill_dim_time, skill_input_type, skill_type, skill_atk_type, skill_connect_group,
           skill_connect_order, skill_combo_time, skill_reinforce_link, skill_level, use_distance, cost_type,
           cost_dp, charge_dp, charge_sp, aggro_value, target_type, indicator_type, cooltime,
           cooltime_end_mode, stack, attack_voice, first_sound, custom_sound, summon_char_name, summon_count,
           summon_time, obstacle_level)
};

// Whether these are the steps of an active skill that neither hurts nor heals. Its level makes its buffs
// stronger instead.
bool OnlyGivesBuffs(std::span<const Skill_TableData* const> steps);

// How the values in a skill's description are made. Each of the three values is the sum over its ids.
struct Skill_Info_TableData {
    std::string tid;
    std::string skill_group;  // the skill
    std::string str_skill_name;
    std::string str_skill_detail_desc;
    std::string str_skill_desc_value_01;
    std::vector<Consts::SKILL_INFO_VALUE_TYPE> skill_info_value_type;  // one for each value
    std::vector<std::string> skill_value_01;
    std::string skill_value_sign_01;  // after the value: "0" a plus, "1" a slash
    std::vector<std::string> skill_value_02;
    std::string skill_value_sign_02;
    std::vector<std::string> skill_value_03;
    std::string str_skill_value_direct;
    std::vector<float> skill_value_direct;

    FIELDS(Skill_Info_TableData, tid, skill_group, str_skill_name, str_skill_detail_desc,
           str_skill_desc_value_01, skill_info_value_type, skill_value_01, skill_value_sign_01,
           skill_value_02, skill_value_sign_02, skill_value_03, str_skill_value_direct, skill_value_direct)
};

// What one reinforcement level makes of a skill; the first row of a group is level 1.
struct Skill_Reinforce_TableData {
    std::string tid;
    std::string group_id;
    int skill_reinforce_step = 0;
    float cooltime_multiply = 0.0f;
    int cooltime_add = 0;  // milliseconds, after the factor
    float multiplier_multiply = 0.0f;
    int multiplier_add = 0;  // after the factor
    std::string buff_01_tid;
    float buff_01_time_multiply = 0.0f;
    int buff_01_time_add = 0;
    float buff_01_multiplier_multiply = 0.0f;
    int buff_01_multiplier_add = 0;
    float buff_01_interval_multiply = 0.0f;
    int buff_01_interval_add = 0;
    float buff_01_option_multiply = 0.0f;
    int buff_01_option_add = 0;
    float buff_01_shield_value_multiply = 0.0f;
    int buff_01_shield_value_add = 0;
    float buff_01_shield_rate_multiply = 0.0f;
    int buff_01_shield_rate_add = 0;
    int buff_01_reiteration_count_add = 0;
    std::string buff_02_tid;
    float buff_02_time_multiply = 0.0f;
    int buff_02_time_add = 0;
    float buff_02_multiplier_multiply = 0.0f;
    int buff_02_multiplier_add = 0;
    float buff_02_interval_multiply = 0.0f;
    int buff_02_interval_add = 0;
    float buff_02_option_multiply = 0.0f;
    int buff_02_option_add = 0;
    float buff_02_shield_value_multiply = 0.0f;
    int buff_02_shield_value_add = 0;
    float buff_02_shield_rate_multiply = 0.0f;
    int buff_02_shield_rate_add = 0;
    int buff_02_reiteration_count_add = 0;
    std::string buff_03_tid;
    float buff_03_time_multiply = 0.0f;
    int buff_03_time_add = 0;
    float buff_03_multiplier_multiply = 0.0f;
    int buff_03_multiplier_add = 0;
    float buff_03_interval_multiply = 0.0f;
    int buff_03_interval_add = 0;
    float buff_03_option_multiply = 0.0f;
    int buff_03_option_add = 0;
    float buff_03_shield_value_multiply = 0.0f;
    int buff_03_shield_value_add = 0;
    float buff_03_shield_rate_multiply = 0.0f;
    int buff_03_shield_rate_add = 0;
    int buff_03_reiteration_count_add = 0;
    std::string buff_04_tid;
    float buff_04_time_multiply = 0.0f;
    int buff_04_time_add = 0;
    float buff_04_multiplier_multiply = 0.0f;
    int buff_04_multiplier_add = 0;
    float buff_04_interval_multiply = 0.0f;
    int buff_04_interval_add = 0;
    float buff_04_option_multiply = 0.0f;
    int buff_04_option_add = 0;
    float buff_04_shield_value_multiply = 0.0f;
    int buff_04_shield_value_add = 0;
    float buff_04_shield_rate_multiply = 0.0f;
    int buff_04_shield_rate_add = 0;
    int buff_04_reiteration_count_add = 0;

    FIELDS(Skill_Reinforce_TableData, tid, group_id, skill_reinforce_step, cooltime_multiply, cooltime_add,
           multiplier_multiply, multiplier_add, buff_01_tid, buff_01_time_multiply, buff_01_time_add,
           buff_01_multiplier_multiply, buff_01_multiplier_add, buff_01_interval_multiply,
           buff_01_interval_add, buff_01_option_multiply, buff_01_option_add, buff_01_shield_value_multiply,
           buff_01_shield_value_add, buff_01_shield_rate_multiply, buff_01_shield_rate_add,
           buff_01_reiteration_count_add, buff_02_tid, buff_02_time_multiply, buff_02_time_add,
           buff_02_multiplier_multiply, buff_02_multiplier_add, buff_02_interval_multiply,
           buff_02_interval_add, buff_02_option_multiply, buff_02_option_add, buff_02_shield_value_multiply,
           buff_02_shield_value_add, buff_02_shield_rate_multiply, buff_02_shield_rate_add,
           buff_02_reiteration_count_add, buff_03_tid, buff_03_time_multiply, buff_03_time_add,
           buff_03_multiplier_multiply, buff_03_multiplier_add, buff_03_interval_multiply,
           buff_03_interval_add, buff_03_option_multiply, buff_03_option_add, buff_03_shield_value_multiply,
           buff_03_shield_value_add, buff_03_shield_rate_multiply, buff_03_shield_rate_add,
           buff_03_reiteration_count_add, buff_04_tid, buff_04_time_multiply, buff_04_time_add,
           buff_04_multiplier_multiply, buff_04_multiplier_add, buff_04_interval_multiply,
           buff_04_interval_add, buff_04_option_multiply, buff_04_option_add, buff_04_shield_value_multiply,
           buff_04_shield_value_add, buff_04_shield_rate_multiply, buff_04_shield_rate_add,
           buff_04_reiteration_count_add)
};

// What a level of a skill costs; the first row of a category serves level 0.
struct Skill_Reinforce_Cost_TableData {
    std::string tid;
    Consts::SKILL_CATEGORY group_id{};
    int skill_reinforce_step = 0;
    int skill_reinforce_item_value_01 = 0;
    int skill_reinforce_item_value_02 = 0;
    int skill_reinforce_item_value_03 = 0;
    int skill_reinforce_item_value_04 = 0;
    int skill_reinforce_gold = 0;

    FIELDS(Skill_Reinforce_Cost_TableData, tid, group_id, skill_reinforce_step, skill_reinforce_item_value_01,
           skill_reinforce_item_value_02, skill_reinforce_item_value_03, skill_reinforce_item_value_04,
           skill_reinforce_gold)
};

// The materials for the skills of one attribute and class, matching the counts of the cost row.
struct Skill_Reinforce_Item_TableData {
    std::string tid;
    Consts::ATTRIBUTE char_pc_attribute{};
    Consts::CLASS_TYPE char_pc_class{};
    std::string skill_reinforce_item_01_tid;
    std::string skill_reinforce_item_02_tid;
    std::string skill_reinforce_item_03_tid;
    std::string skill_reinforce_item_04_tid;

    FIELDS(Skill_Reinforce_Item_TableData, tid, char_pc_attribute, char_pc_class, skill_reinforce_item_01_tid,
           skill_reinforce_item_02_tid, skill_reinforce_item_03_tid, skill_reinforce_item_04_tid)
};
