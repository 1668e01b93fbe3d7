#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "core/consts/Content.h"
#include "core/consts/Item.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// An equipment item at one awakening tier. The base stats lie between the bounds; the item's own ratios say
// where.
struct Equipment_TableData {
    std::string tid;
    std::string equip_str;
    std::string equip_icon;
    Consts::EQUIP_GRADE equip_grade{};  // the tier
    Consts::ITEM_TYPE item_type{};      // the slot
    int equip_attribute = 0;            // the set, counted from 1
    int attack_min = 0;
    int attack_max = 0;
    int defense_min = 0;
    int defense_max = 0;
    int hp_min = 0;
    int hp_max = 0;
    std::string set_effect_id;  // key of the set
    int reinforce_exp = 0;      // what it is worth as material
    std::string awaken_id;      // group of its awakenings
    Consts::ITEM_OVERLAP item_overlap{};
    std::string change_item;
    int main_option_count_min = 0;
    int main_option_count_max = 0;
    Consts::STAT_APPLY engrave_stat{};
    int engrave_stat_value = 0;
    int sub_option_count = 0;
    int retuning_dice_low = 0;
    int retuning_dice = 0;
    std::string retune_sub_group_id;

    FIELDS(Equipment_TableData, tid, equip_str, equip_icon, equip_grade, item_type, equip_attribute,
           attack_min, attack_max, defense_min, defense_max, hp_min, hp_max, set_effect_id, reinforce_exp,
           awaken_id, item_overlap, change_item, main_option_count_min, main_option_count_max, engrave_stat,
           engrave_stat_value, sub_option_count, retuning_dice_low, retuning_dice, retune_sub_group_id)
};

// One awakening tier of an equipment slot; the first row of a group is tier 0.
struct Equipment_Awaken_TableData {
    std::string tid;
    std::string group_id;  // name of an ITEM_TYPE value, or the awaken_id of an item
    int equip_awaken = 0;
    std::string awaken_material_01;
    int awaken_material_01_value = 0;
    std::string awaken_material_02;
    int awaken_material_02_value = 0;
    int cost_gold = 0;
    Consts::STAT_APPLY awaken_stat{};
    float awaken_stat_value = 0.0f;
    float awaken_muliply = 0.0f;

    FIELDS(Equipment_Awaken_TableData, tid, group_id, equip_awaken, awaken_material_01,
           awaken_material_01_value, awaken_material_02, awaken_material_02_value, cost_gold, awaken_stat,
           awaken_stat_value, awaken_muliply)
};

// One reinforcement level of the items of a tier.
struct Equipment_Reinforce_TableData {
    std::string tid;
    Consts::EQUIP_GRADE group_id{};  // the tier
    int reinforce_level = 0;
    int reinforce_need_exp = 0;             // to the next level
    int reinforce_cumulative_need_exp = 0;  // the same from level 0
    int riseup_attack = 0;                  // added to the item's base attack
    int riseup_defence = 0;
    int riseup_hp = 0;
    int riseup_skill_level = 0;
    std::string reinforce_material;
    int reinforce_material_value = 0;
    int cost_gold = 0;

    // What this level adds to a main stat; other stats get nothing.
    int GetAddMainStat(Consts::STAT_APPLY stat) const;

    FIELDS(Equipment_Reinforce_TableData, tid, group_id, reinforce_level, reinforce_need_exp,
           reinforce_cumulative_need_exp, riseup_attack, riseup_defence, riseup_hp, riseup_skill_level,
           reinforce_material, reinforce_material_value, cost_gold)
};

// The bonus for wearing enough pieces of one set. The row's position is the EQUIP_ATTRIBUTE value.
struct Equipment_Set_TableData {
    std::string tid;
    std::string set_effect_str;
    std::string set_effect_str_desc;
    Consts::EQUIP_ATTRIBUTE equip_attribute{};
    int set_effect_value = 0;  // percent for most sets
    Consts::STAT_APPLY stat_apply{};

    FIELDS(Equipment_Set_TableData, tid, set_effect_str, set_effect_str_desc, equip_attribute,
           set_effect_value, stat_apply)
};

// An option that an equipment item can carry. Its value lies between the two bounds; retuning can give the
// three other values, with rates in hundredths of a percent.
struct Equipment_SubOption_TableData {
    std::string tid;
    Consts::STAT_APPLY stat_apply{};
    Consts::SKILL_CATEGORY retune_skill{};
    Consts::CHAR_SUBTYPE retune_subtype{};  // the heroes it is for
    Consts::ATTRIBUTE retune_attribute{};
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
    Consts::ATTRIBUTE attribute{};
    std::string group_id;

    FIELDS(Equipment_SubOption_TableData, tid, stat_apply, retune_skill, retune_subtype, retune_attribute,
           retune_effect, opt_01_type, opt_01_min, opt_01_max, retune_01, retune_01_rate, retune_02,
           retune_02_rate, retune_03, retune_03_rate, attribute, group_id)
};

// The sets that suit a hero, best first, for one use.
struct Equipment_Recommend_TableData {
    std::string tid;
    std::string group_id;  // the hero
    Consts::RECOMMEND_TYPE_ID recommend_type_id{};
    std::vector<std::string> priority_set_all;

    FIELDS(Equipment_Recommend_TableData, tid, group_id, recommend_type_id, priority_set_all)
};

// An infinity pack, the second kind of thing that heroes wear, at one tier.
struct InfinityPack_TableData {
    std::string tid;
    std::string equip_str;
    std::string equip_option_str;
    std::string equip_icon;
    std::string equip_big_icon;
    Consts::EQUIP_GRADE equip_grade{};  // the tier
    Consts::ITEM_TYPE item_type{};
    Consts::INFINITY_PACK_TYPE infinity_pack_type{};  // its name is the pack's option group
    int level_limit = 0;                              // highest reinforcement level
    int reinforce_exp = 0;
    Consts::ITEM_OVERLAP item_overlap{};
    std::string change_item;
    float multiply = 0.0f;  // factor on the option of the pack's level
    std::string enhance10_str;
    std::string enhance20_str;
    std::string enhance30_str;

    FIELDS(InfinityPack_TableData, tid, equip_str, equip_option_str, equip_icon, equip_big_icon, equip_grade,
           item_type, infinity_pack_type, level_limit, reinforce_exp, item_overlap, change_item, multiply,
           enhance10_str, enhance20_str, enhance30_str)
};

// What a kind of infinity pack does at one reinforcement level; the first row of a group is level 0.
struct InfinityPack_Option_TableData {
    std::string tid;
    std::string group_id;  // name of an INFINITY_PACK_TYPE value
    int skill_reinforce_step = 0;
    int multiply = 0;  // skill damage
    float cooltime = 0.0f;
    float probability = 0.0f;
    Consts::STAT_APPLY stat_apply{};
    Consts::OPT_TYPE opt_type{};
    float opt_value = 0.0f;
    std::vector<float> enhance_value;  // the kind knows what they mean

    FIELDS(InfinityPack_Option_TableData, tid, group_id, skill_reinforce_step, multiply, cooltime,
           probability, stat_apply, opt_type, opt_value, enhance_value)
};

// One reinforcement level of infinity packs; the first row is level 0.
struct InfinityPack_Reinforce_TableData {
    std::string tid;
    Consts::EQUIP_GRADE infinity_pack_grade{};
    int reinforce_level = 0;
    int reinforce_need_exp = 0;
    int reinforce_cumulative_need_exp = 0;

    FIELDS(InfinityPack_Reinforce_TableData, tid, infinity_pack_grade, reinforce_level, reinforce_need_exp,
           reinforce_cumulative_need_exp)
};
