#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// The profile of a hero, and the records that open with affection. The lists of the records run in parallel.
struct Character_LikeAbility_TableData {
    std::string tid;
    std::string constellation;
    std::string height;
    std::string birthday;
    std::vector<int> birthday_date;  // month, day
    std::string like;
    std::string hate;
    std::string cast_voice_01;
    std::string significant;
    std::vector<int> open_condition_likeability_level;  // affection level that opens each record
    std::vector<std::string> lock_msg;
    std::vector<std::string> text_str_group_id;

    FIELDS(Character_LikeAbility_TableData, tid, constellation, height, birthday, birthday_date, like, hate,
           cast_voice_01, significant, open_condition_likeability_level, lock_msg, text_str_group_id)
};

// One affection level.
struct LikeAbility_Level_TableData {
    std::string tid;
    int likeability_exp = 0;             // within this level
    int likeability_cumulative_exp = 0;  // where this level begins

    FIELDS(LikeAbility_Level_TableData, tid, likeability_exp, likeability_cumulative_exp)
};

// Which set of affection stats a hero has.
struct LikeAbility_Stat_Type_TableData {
    std::string tid;
    std::string likeability_character;
    Consts::LIKEABILITY_STAT_TYPE likeability_stat_type{};

    FIELDS(LikeAbility_Stat_Type_TableData, tid, likeability_character, likeability_stat_type)
};

// What one affection level adds to the stats.
struct LikeAbility_Stat_TableData {
    std::string tid;
    Consts::LIKEABILITY_STAT_TYPE likeability_stat_type{};
    int likeability_lv = 0;
    std::vector<Consts::STAT_APPLY> likeability_stat_apply;
    std::vector<int> stat_value_type;
    std::vector<int> stat_value;  // one value for each stat

    FIELDS(LikeAbility_Stat_TableData, tid, likeability_stat_type, likeability_lv, likeability_stat_apply,
           stat_value_type, stat_value)
};

// A gift.
struct LikeAbility_Item_TableData {
    std::string tid;
    int likeability_item_exp = 0;
    int likeability_item_exp_bonus = 0;
    std::vector<std::string> likeability_bonus_character;  // the heroes who like it best

    FIELDS(LikeAbility_Item_TableData, tid, likeability_item_exp, likeability_item_exp_bonus,
           likeability_bonus_character)
};

// The reward for an affection level of a hero.
struct LikeAbility_Talk_Reward_TableData {
    std::string tid;
    std::string likeability_character;
    int likeability_lv = 0;
    std::string likeability_reward_01;
    std::string likeability_reward_02;

    FIELDS(LikeAbility_Talk_Reward_TableData, tid, likeability_character, likeability_lv,
           likeability_reward_01, likeability_reward_02)
};

// What a hero says to a gift and to a new affection level.
struct LikeAbility_Sound_TableData {
    std::string tid;
    std::string likeability_sound_character;
    std::string gift_sound;
    std::string likeability_up_sound;

    FIELDS(LikeAbility_Sound_TableData, tid, likeability_sound_character, gift_sound, likeability_up_sound)
};
