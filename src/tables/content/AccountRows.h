#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"

#include <string>
#include <vector>

// An account level. The row at position 0 is level 1, and no level is left out.
struct UserAccount_Level_TableData {
    std::string tid;
    int user_account_exp = 0;  // from this level to the next
    int max_action_point = 0;
    std::string reward_group_id;
    std::string content_code;
    int cumulative_exp = 0;  // up to this level

    FIELDS(UserAccount_Level_TableData, tid, user_account_exp, max_action_point, reward_group_id,
           content_code, cumulative_exp)
};

// A node of the account's ability tree. It raises up to three stats.
struct User_Ability_TableData {
    std::string tid;
    int ability_level = 0;  // place in the ladder of its style, from 1
    Consts::ATTRIBUTE ability_style{};
    int cost_point = 0;
    Consts::STAT_APPLY stat_apply{};
    int opt_type = 0;  // an OPT_TYPE number; a rate is in hundredths
    int apply_stat_value = 0;
    Consts::STAT_APPLY stat_apply2{};
    int opt_type2 = 0;
    int apply_stat_value2 = 0;
    Consts::STAT_APPLY stat_apply3{};
    int opt_type3 = 0;
    int apply_stat_value3 = 0;

    FIELDS(User_Ability_TableData, tid, ability_level, ability_style, cost_point, stat_apply, opt_type,
           apply_stat_value, stat_apply2, opt_type2, apply_stat_value2, stat_apply3, opt_type3,
           apply_stat_value3)
};

// A supply level: how many rewards pile up while the player is away, and which.
struct Supplies_TableData {
    std::string tid;
    int supplies_lv = 0;
    std::string supplies_lv_condition;  // stage whose clear raises the player to this level
    int supplies_time_value = 0;        // rewards that can pile up
    std::string supplies_reward_01, supplies_reward_02, supplies_reward_03;  // reward groups; may be empty
    std::string supplies_box_icon;

    FIELDS(Supplies_TableData, tid, supplies_lv, supplies_lv_condition, supplies_time_value,
           supplies_reward_01, supplies_reward_02, supplies_reward_03, supplies_box_icon)
};

// An account of the game's own server: the one that new players start from, or a made-up other player.
struct Account_TableData {
    std::string tid;   // "start", or the public key of a made-up player
    std::string name;  // empty: the public key
    int level = 1;
    std::string about;
    std::string icon;
    std::string frame;
    std::string nation;
    OrderedMap<std::string, int> heroes;  // with their levels; the first five are the team
    OrderedMap<std::string, int> items;   // currencies, items and equipment
    std::vector<std::string> mail;        // reward groups that wait in the mailbox
    int road_score = 0;                   // on the endless road
    int boss_score = 0;                   // with ranked bosses; each content scales it to its points
    int pvp_score = 0;                    // in the arena; 0: he is no opponent
    std::string clan;                     // its id; those without one apply to the player's own
    // Of the team in the arena: where each hero stands, and what the game reckons their power to be.
    std::vector<int> positions;
    int combat_power = 0;
    // These stand in the row of that clan's master.
    std::string clan_name;
    std::string clan_notice;
    int clan_level = 1;
    bool clan_approves = false;
    FIELDS(Account_TableData, tid, name, level, about, icon, frame, nation, heroes, items, mail, road_score,
           boss_score, pvp_score, clan, positions, combat_power, clan_name, clan_notice, clan_level,
           clan_approves)
};
