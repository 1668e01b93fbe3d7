#pragma once

#include "core/consts/Combat.h"
#include "core/consts/Item.h"
#include "engine/base/Fields.h"

#include <string>

// An item or a currency.
struct Item_TableData {
    std::string tid;
    std::string icon_id;
    std::string item_name_text_id;
    std::string item_description_text_id;
    int item_grade = 0;
    Consts::ITEM_TYPE item_type{};
    Consts::ITEM_ETC_SUBGROUP item_etc_subgroup{};
    Consts::ITEM_OVERLAP item_overlap{};
    Consts::ITEM_ACQUIRE_EFFECT item_acquire_effect{};
    std::string item_acquire_effect_value;  // the tier of a trophy
    Consts::ITEM_USE_EFFECT item_use_effect{};
    std::string item_use_effect_value;  // for materials, what one is worth
    int item_use_cost = 0;              // gold for each item that a hero's growth uses up
    std::string change_item;

    // Whoever is given it has the hero, and no item.
    bool IsHero() const { return item_use_effect == Consts::ITEM_USE_EFFECT::create_character; }
    // A team eats it before a battle.
    bool IsDish() const { return item_use_effect == Consts::ITEM_USE_EFFECT::cook; }

    FIELDS(Item_TableData, tid, icon_id, item_name_text_id, item_description_text_id, item_grade, item_type,
           item_etc_subgroup, item_overlap, item_acquire_effect, item_acquire_effect_value, item_use_effect,
           item_use_effect_value, item_use_cost, change_item)
};

// What eating an item adds to a stat.
struct Item_Use_TableData {
    std::string tid;
    std::string group_tid;
    Consts::STAT_APPLY effect_apply{};
    Consts::OPT_TYPE upgrade_type{};
    float upgrade_value = 0.0f;  // hundredths unless the type is `value`

    FIELDS(Item_Use_TableData, tid, group_tid, effect_apply, upgrade_type, upgrade_value)
};

// What a clan skill adds to a reward.
struct Item_Bonus_TableData {
    std::string tid;
    std::string bonus_item;
    std::string reward;      // reward group
    std::string bonus_type;  // "amount" or "rate"
    float bonus_value = 0.0f;

    FIELDS(Item_Bonus_TableData, tid, bonus_item, reward, bonus_type, bonus_value)
};

// One entry of a reward group.
struct Reward_TableData {
    std::string tid;
    std::string group_id;
    int weight_value = 0;
    int reward_output = 0;  // 0: shown
    Consts::ITEM_TYPE item_type{};
    std::string item_tid;
    int item_min = 0;  // the amount that is shown; 0: not shown
    int item_max = 0;
    int is_total_weight = 0;  // splits a group into two lists
    std::string reward_post;

    FIELDS(Reward_TableData, tid, group_id, weight_value, reward_output, item_type, item_tid, item_min,
           item_max, is_total_weight, reward_post)
};

// Where an item can be had: up to seven places, each an ITEM_NAVI_SORT_TYPE name with what that kind of
// place needs.
struct Navi_TableData {
    std::string tid;
    std::string navi_solt_type_1;
    std::string navi_solt_value_1;
    std::string navi_solt_type_2;
    std::string navi_solt_value_2;
    std::string navi_solt_type_3;
    std::string navi_solt_value_3;
    std::string navi_solt_type_4;
    std::string navi_solt_value_4;
    std::string navi_solt_type_5;
    std::string navi_solt_value_5;
    std::string navi_solt_type_6;
    std::string navi_solt_value_6;
    std::string navi_solt_type_7;
    std::string navi_solt_value_7;

    FIELDS(Navi_TableData, tid, navi_solt_type_1, navi_solt_value_1, navi_solt_type_2, navi_solt_value_2,
           navi_solt_type_3, navi_solt_value_3, navi_solt_type_4, navi_solt_value_4, navi_solt_type_5,
           navi_solt_value_5, navi_solt_type_6, navi_solt_value_6, navi_solt_type_7, navi_solt_value_7)
};
