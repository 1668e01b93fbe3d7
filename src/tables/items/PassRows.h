#pragma once

#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A season pass on sale.
struct Pass_TableData {
    std::string tid;
    std::string pass_char_img;
    std::string pass_name;
    int steam_item_id = 0;
    std::string pass_type;  // "normal", "premium" or "discount"
    int pass_price = 0;     // in hundredths
    std::string group_id;
    std::vector<int> pass_sales_start;  // year, month, day
    std::vector<int> pass_sales_end;    // year, month, day in UTC+9; the first day without the pass
    std::string pass_reward_group;      // group of its levels
    std::string pass_premium_reward_group;
    std::string costume_tid;

    FIELDS(Pass_TableData, tid, pass_char_img, pass_name, steam_item_id, pass_type, pass_price, group_id,
           pass_sales_start, pass_sales_end, pass_reward_group, pass_premium_reward_group, costume_tid)
};

// One level of a pass.
struct Pass_Reward_TableData {
    std::string tid;
    std::string group_id;
    int pass_lv = 0;
    int pass_exp = 0;
    int pass_cumulative_exp = 0;  // above 0: the shown experience starts anew at each multiple
    std::string free_banner_image;
    std::string free_reward;
    std::string paid_banner_image;
    std::string paid_reward;
    std::string premium_reward;
    std::vector<std::string> premium_reward_images;

    FIELDS(Pass_Reward_TableData, tid, group_id, pass_lv, pass_exp, pass_cumulative_exp, free_banner_image,
           free_reward, paid_banner_image, paid_reward, premium_reward, premium_reward_images)
};
