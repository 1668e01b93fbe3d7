#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A tier of the arena, from the lowest to the highest. Rows with the same `condition_tier` stand together.
struct PvP_Tier_TableData {
    std::string tid;
    std::string str_tier;
    std::string icon_tier;
    std::string icon_tier_rank;
    std::string grade_tier;
    int pvp_point = 0;              // score where the tier begins
    float pvp_ranking_rate = 0.0f;  // or the best so many percent; 0: by score
    int pvp_ranking_point = 0;      // or the best so many players; 0: by rate or score
    std::string reward_upgrade;     // for reaching the tier the first time
    std::string reward_daily;
    std::string reward_weekly;
    std::string reward_season;
    std::string reward_tier;
    int condition_tier = 0;  // how many of an opponent's last slots stay hidden
    int atk_victory_point = 0;
    int atk_victory_point_m1 = 0;
    int atk_victory_point_1 = 0;
    int atk_victory_point_2 = 0;
    int atk_victory_point_3 = 0;
    int atk_depeat_point = 0;
    int atk_depeat_point_m1 = 0;
    int atk_depeat_point_1 = 0;
    int atk_depeat_point_2 = 0;
    int atk_depeat_point_3 = 0;

    FIELDS(PvP_Tier_TableData, tid, str_tier, icon_tier, icon_tier_rank, grade_tier, pvp_point,
           pvp_ranking_rate, pvp_ranking_point, reward_upgrade, reward_daily, reward_weekly, reward_season,
           reward_tier, condition_tier, atk_victory_point, atk_victory_point_m1, atk_victory_point_1,
           atk_victory_point_2, atk_victory_point_3, atk_depeat_point, atk_depeat_point_m1,
           atk_depeat_point_1, atk_depeat_point_2, atk_depeat_point_3)
};

// What changes in a row for PvP battles.
struct PvP_Correction_TableData {
    int index = 0;
    std::string tid;
    Consts::PVP_CORRECTION_TYPE pvp_correction_type{};
    std::string correction_column_name;
    std::string correction_target_tid;
    std::string correction_str;
    float correction_ratio = 0.0f;

    FIELDS(PvP_Correction_TableData, index, tid, pvp_correction_type, correction_column_name,
           correction_target_tid, correction_str, correction_ratio)
};

// A team that the computer made up.
struct Pvp_NpcTeam_TableData {
    int tid = 0;  // number of the team
    int pvp_npc_tier = 0;
    int pvp_npc_rank_point = 0;
    std::string pvp_npc_nick_name;
    float pvp_npc_balance_rate = 0.0f;
    std::vector<int> pvp_npc_slot_position;
    std::vector<std::string> pvp_npc_solt_id;
    std::vector<int> pvp_npc_solt_lv;
    std::string pvp_npc_solt_icon;
    std::string pvp_npc_solt_edge;

    FIELDS(Pvp_NpcTeam_TableData, tid, pvp_npc_tier, pvp_npc_rank_point, pvp_npc_nick_name,
           pvp_npc_balance_rate, pvp_npc_slot_position, pvp_npc_solt_id, pvp_npc_solt_lv, pvp_npc_solt_icon,
           pvp_npc_solt_edge)
};
