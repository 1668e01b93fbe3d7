#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// The medals of a ranked content.
struct Profile_Trophy_TableData {
    std::string tid;
    Consts::LEADERBOARDID leaderboardid{};
    std::vector<std::string> medal_item_all_info;  // one item for each tier; empty: none

    FIELDS(Profile_Trophy_TableData, tid, leaderboardid, medal_item_all_info)
};

// An entry of a hero's records.
struct Record_Group_TableData {
    std::string tid;
    std::string group_id;
    std::string text_str;
    std::string category_str;

    FIELDS(Record_Group_TableData, tid, group_id, text_str, category_str)
};

// A country that players can choose.
struct Nation_TableData {
    std::string tid;
    std::string nation_name;
    std::string nation_img;

    FIELDS(Nation_TableData, tid, nation_name, nation_img)
};

// A word that names and introductions may not contain.
struct Ban_TableData {
    std::string tid;
    std::string ko;

    FIELDS(Ban_TableData, tid, ko)
};
