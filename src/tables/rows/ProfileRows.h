/*
 * Plain rows for trophies, record groups, nations and bans. Each struct names its members a second
 * time in FIELDS, so renaming or removing one means changing both places.
 */
#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

struct Profile_Trophy_TableData {
    std::string tid;
    /* The braces give a row that hasn't been filled the enum's zero value instead of an
       indeterminate one. */
    Consts::LEADERBOARDID leaderboardid{};
    std::vector<std::string> medal_item_all_info;

    FIELDS(Profile_Trophy_TableData, tid, leaderboardid, medal_item_all_info)
};

struct Record_Group_TableData {
    std::string tid;
    std::string group_id;
    std::string text_str;
    std::string category_str;

    FIELDS(Record_Group_TableData, tid, group_id, text_str, category_str)
};

struct Nation_TableData {
    std::string tid;
    std::string nation_name;
    std::string nation_img;

    FIELDS(Nation_TableData, tid, nation_name, nation_img)
};

struct Ban_TableData {
    std::string tid;
    std::string ko;

    FIELDS(Ban_TableData, tid, ko)
};
