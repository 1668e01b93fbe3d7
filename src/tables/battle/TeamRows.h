#pragma once

#include "engine/base/Fields.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

// One slot of a fixed team that a stage imposes.
struct Team_TableData {
    std::string tid;
    int team_change_type = 0;  // 0: the slot is team_slot; otherwise the next free one
    int team_add = 0;          // 1: the player can't change the team
    std::string team_group_tid;
    int team_slot = 0;
    std::string chracter_pc_id;
    int chracter_pc_lv = 0;
    std::string character_awaken_lv;
    std::string equipment_tid;
    int equipment_lv = 0;

    FIELDS(Team_TableData, tid, team_change_type, team_add, team_group_tid, team_slot, chracter_pc_id,
           chracter_pc_lv, character_awaken_lv, equipment_tid, equipment_lv)
};

// How the units of one tribe treat those of others. The lists hold tribe keys.
struct Tribe_TableData {
    std::string tid;
    std::vector<std::string> aggressive;
    std::vector<std::string> hostile;
    std::vector<std::string> neutrality;
    std::vector<std::string> friendly;
    std::vector<std::string> disregard;

    bool HasAggressive(std::string_view tribe) const { return Has(aggressive, tribe); }
    bool HasHostile(std::string_view tribe) const { return Has(hostile, tribe); }
    bool HasNeutrality(std::string_view tribe) const { return Has(neutrality, tribe); }
    bool HasFriendly(std::string_view tribe) const { return Has(friendly, tribe); }
    bool HasDisregard(std::string_view tribe) const { return Has(disregard, tribe); }

    FIELDS(Tribe_TableData, tid, aggressive, hostile, neutrality, friendly, disregard)

private:
    static bool Has(const std::vector<std::string>& tribes, std::string_view tribe) {
        return std::find(tribes.begin(), tribes.end(), tribe) != tribes.end();
    }
};
