#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A refill of tickets or action points for currency, which gets dearer the more is bought. The key is "buy_"
// with the goods' id.
struct Item_Charge_TableData {
    std::string tid;
    std::string purchase_item;
    int item_quantity = 0;
    std::string cost_type;
    int cost_value = 0;
    int buy_count = 0;    // purchases for each price step
    int count_value = 0;  // what a step adds to the price
    int count_max = 0;    // purchases in a period; 0: no limit

    FIELDS(Item_Charge_TableData, tid, purchase_item, item_quantity, cost_type, cost_value, buy_count,
           count_value, count_max)

    // What so many cost at once. Purchase number 0 is the first of the period: with a price of 50 that rises
    // by 50 after every two, numbers 1 to 3 cost 50, 100 and 100.
    int PriceOf(int firstPurchase, int count) const;
};

// An offer that opens for some hours when the player reaches something.
struct Hot_Deal_TableData {
    std::string tid;
    Consts::DEAL_TRIGGER deal_trigger{};
    std::string deal_trigger_value;  // hero, account level or stage
    std::string deal_str;
    int deal_period = 0;      // hours
    std::string deal_reward;  // reward group
    int use_cost = 0;         // the price in hundredths
    int steam_item_id = 0;
    std::string deal_img;
    std::string deal_localizing;

    FIELDS(Hot_Deal_TableData, tid, deal_trigger, deal_trigger_value, deal_str, deal_period, deal_reward,
           use_cost, steam_item_id, deal_img, deal_localizing)
};

// A coupon with all codes that redeem it.
struct Coupon_TableData {
    std::string tid;
    std::vector<std::string> coupon_codes;
    std::string coupon_type;
    std::string coupon_time;  // end in UTC, "MM/dd/yyyy HH:mm"
    std::string coupon_reward;
    std::string coupon_post;

    FIELDS(Coupon_TableData, tid, coupon_codes, coupon_type, coupon_time, coupon_reward, coupon_post)
};

// A reward for watching an advertisement.
struct Ad_TableData {
    std::string tid;
    Consts::AD_TYPE ad_type{};
    std::string reward_group_tid;
    int use_daily_count = 0;
    std::string placement;

    FIELDS(Ad_TableData, tid, ad_type, reward_group_tid, use_daily_count, placement)
};
