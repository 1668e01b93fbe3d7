/*
 * Holds the plain rows that describe hero draws: the draw itself, the entries it can give and the
 * films it can play. A draw refers to the other two by group ids, not by tids, so several reward
 * or film rows can belong to one draw and several draws can share a group. The rows have no logic
 * of their own; each lists its members in FIELDS, which has to be kept in step with them.
 */
#pragma once

#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A hero draw with its ten steps of point rewards.
struct Draw_TableData {
    std::string tid;
    std::string draw_button_image;
    std::string draw_banner_image;
    std::string draw_rule_desc;
    // A list of numbers, unlike the text date of a costume's end_time, so the two can't be
    // compared directly.
    std::vector<int> draw_start_time;
    std::vector<int> draw_end_time;
    int draw_pickup_value = 0;
    std::string draw_pickup_character;
    // Matches cinema_group_id in Draw_Cinema_TableData.
    std::string draw_cinema_group_id;
    std::string draw_reward_type;
    // Matches group_id in Draw_Reward_TableData, not the tid of a single entry.
    std::string draw_reward_group_id;
    std::string draw_cost_type;
    std::string draw_ticket_type;
    // The single and the tenfold draw have separate prices, so the tenfold price must not be
    // worked out from the single one.
    int draw_1_cost_cash_value = 0;
    int draw_10_cost_cash_value = 0;
    int draw_list_order = 0;
    int draw_5t_nameplate = 0;
    int draw_4t_nameplate = 0;
    int draw_3t_nameplate = 0;
    // Each of the ten steps has the same four columns: points, icon, value and reward group. The
    // points are counted from the step before, so a step's total is the sum up to it: with 10 here
    // and 20 in draw_count_02, the second step is reached at 30.
    int draw_count_01 = 0;  // points from the step before
    std::string draw_count_icon_01;
    int draw_count_value_01 = 0;
    std::string draw_count_reward_01;  // reward group
    int draw_count_02 = 0;
    std::string draw_count_icon_02;
    int draw_count_value_02 = 0;
    std::string draw_count_reward_02;
    int draw_count_03 = 0;
    std::string draw_count_icon_03;
    int draw_count_value_03 = 0;
    std::string draw_count_reward_03;
    int draw_count_04 = 0;
    std::string draw_count_icon_04;
    int draw_count_value_04 = 0;
    std::string draw_count_reward_04;
    int draw_count_05 = 0;
    std::string draw_count_icon_05;
    int draw_count_value_05 = 0;
    std::string draw_count_reward_05;
    int draw_count_06 = 0;
    std::string draw_count_icon_06;
    int draw_count_value_06 = 0;
    std::string draw_count_reward_06;
    int draw_count_07 = 0;
    std::string draw_count_icon_07;
    int draw_count_value_07 = 0;
    std::string draw_count_reward_07;
    int draw_count_08 = 0;
    std::string draw_count_icon_08;
    int draw_count_value_08 = 0;
    std::string draw_count_reward_08;
    int draw_count_09 = 0;
    std::string draw_count_icon_09;
    int draw_count_value_09 = 0;
    std::string draw_count_reward_09;
    int draw_count_10 = 0;
    std::string draw_count_icon_10;
    int draw_count_value_10 = 0;
    std::string draw_count_reward_10;

    // A new column needs a member above and its name here. The numbered steps are separate
    // members, so an eleventh step would add four names.
    FIELDS(Draw_TableData, tid, draw_button_image, draw_banner_image, draw_rule_desc, draw_start_time,
           draw_end_time, draw_pickup_value, draw_pickup_character, draw_cinema_group_id, draw_reward_type,
           draw_reward_group_id, draw_cost_type, draw_ticket_type, draw_1_cost_cash_value,
           draw_10_cost_cash_value, draw_list_order, draw_5t_nameplate, draw_4t_nameplate, draw_3t_nameplate,
           draw_count_01, draw_count_icon_01, draw_count_value_01, draw_count_reward_01, draw_count_02,
           draw_count_icon_02, draw_count_value_02, draw_count_reward_02, draw_count_03, draw_count_icon_03,
           draw_count_value_03, draw_count_reward_03, draw_count_04, draw_count_icon_04, draw_count_value_04,
           draw_count_reward_04, draw_count_05, draw_count_icon_05, draw_count_value_05, draw_count_reward_05,
           draw_count_06, draw_count_icon_06, draw_count_value_06, draw_count_reward_06, draw_count_07,
           draw_count_icon_07, draw_count_value_07, draw_count_reward_07, draw_count_08, draw_count_icon_08,
           draw_count_value_08, draw_count_reward_08, draw_count_09, draw_count_icon_09, draw_count_value_09,
           draw_count_reward_09, draw_count_10, draw_count_icon_10, draw_count_value_10, draw_count_reward_10)
};

// One entry of a draw's reward group.
struct Draw_Reward_TableData {
    std::string tid;
    int grade = 0;
    // Shared by the entries of one group; tid tells them apart.
    std::string group_id;
    std::string draw_reward;
    int draw_reward_count = 0;
    int draw_mileage = 0;
    int draw_char_rate = 0;
    // A fraction is possible here, whereas draw_char_rate is a whole number. Keep the underscore,
    // since FIELDS uses the member's name.
    float _percent = 0.0f;

    FIELDS(Draw_Reward_TableData, tid, grade, group_id, draw_reward, draw_reward_count, draw_mileage,
           draw_char_rate, _percent)
};

// The films that a draw may play.
struct Draw_Cinema_TableData {
    std::string tid;
    // Shared by the films among which a draw chooses; a draw names this id and not the tid.
    std::string cinema_group_id;
    int rate = 0;
    std::string cinema_01_name;
    std::string cinema_02_name;
    std::string cinema_03_name;
    // Separate whole numbers for two to five stars, apart from the row's general rate.
    int fixed_2star_rate = 0;
    int fixed_3star_rate = 0;
    int fixed_4star_rate = 0;
    int fixed_5star_rate = 0;

    FIELDS(Draw_Cinema_TableData, tid, cinema_group_id, rate, cinema_01_name, cinema_02_name, cinema_03_name,
           fixed_2star_rate, fixed_3star_rate, fixed_4star_rate, fixed_5star_rate)
};
