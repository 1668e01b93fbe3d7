#pragma once

#include "engine/base/Fields.h"

#include <string>

// A clan emblem.
struct Clan_Icon_TableData {
    std::string tid;
    std::string icon_id;
    int order = 0;

    FIELDS(Clan_Icon_TableData, tid, icon_id, order)
};

// One clan level. The key is "level_" with the number.
struct Clan_Level_TableData {
    std::string tid;
    int clan_level_exp = 0;
    int clan_member_max = 0;
    int clan_skill_point = 0;

    FIELDS(Clan_Level_TableData, tid, clan_level_exp, clan_member_max, clan_skill_point)
};

// One level of a clan skill.
struct Clan_Skill_TableData {
    std::string tid;
    std::string skill_group;
    std::string clan_item_tid;
    std::string skill_name_text_id;
    int clan_skill_level = 0;
    std::string bonus_id;  // the Item_Bonus row

    FIELDS(Clan_Skill_TableData, tid, skill_group, clan_item_tid, skill_name_text_id, clan_skill_level,
           bonus_id)
};
