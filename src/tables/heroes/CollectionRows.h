#pragma once

#include "core/consts/Combat.h"
#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>

// A hero's place in the collection.
struct Collection_Character_TableData {
    std::string tid;
    std::string affiliation_type;  // the group
    std::string affiliation_name;
    std::string character_tid;

    FIELDS(Collection_Character_TableData, tid, affiliation_type, affiliation_name, character_tid)
};

// A mission of the hero collection.
struct Collection_Mission_TableData {
    std::string tid;
    std::string char_tid;
    std::string collection_tid;  // the group of the collection
    Consts::MISSION_CLEAR_CONDITION_TYPE mission_clear_condition_type{};
    int mission_clear_value = 0;
    std::string mission_reward;
    std::string mission_str;

    FIELDS(Collection_Mission_TableData, tid, char_tid, collection_tid, mission_clear_condition_type,
           mission_clear_value, mission_reward, mission_str)
};

// A monster of the collection. Each of its levels raises a stat of all heroes.
struct Collection_Monster_TableData {
    std::string tid;
    std::string affiliation_type;  // the group
    std::string monster_str;
    std::string monster_str_desc;
    int monster_grade = 0;
    int level_max = 0;
    std::string item_icon;
    int item_default = 0;
    int item_value = 0;
    Consts::STAT_APPLY stat_apply{};
    Consts::OPT_TYPE stat_upgrade_type{};
    float stat_upgrade_value = 0.0f;  // hundredths for `rate` and `float_value`

    // What the monster adds to the stat at a level.
    float GetStatValue(int level) const;

    FIELDS(Collection_Monster_TableData, tid, affiliation_type, monster_str, monster_str_desc, monster_grade,
           level_max, item_icon, item_default, item_value, stat_apply, stat_upgrade_type, stat_upgrade_value)
};
