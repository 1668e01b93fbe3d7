#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

#include <string>

// A main tab of a store screen.
struct Store_MainOption_TableData {
    std::string tid;
    std::string store_classification;  // the store screen that shows the tab
    std::string store_str_tid;
    int order = 0;

    FIELDS(Store_MainOption_TableData, tid, store_classification, store_str_tid, order)
};

// One store under a main tab.
struct Store_Option_TableData {
    std::string tid;
    std::string main_option_group_tid;
    int store_type = 0;
    int store_payment_regulation = 0;  // 1: the store shows its payment notice
    std::string store_str_tid;
    int order = 0;
    int store_ch_icon = 0;
    int product_show_count = 0;             // goods shown at once
    int refresh = 0;                        // 1: the store shows its refresh timer and controls
    std::string store_refresh_timer;        // the content season whose schedule renews the goods
    Consts::ITEM_TYPE refresh_cost_type{};  // none: the player can't refresh the goods
    std::string refresh_item;
    int refresh_item_value = 0;        // cost of the first refresh
    float refresh_reuse_multiple = 0;  // growth of that cost; 0: it grows by the next column
    int refresh_reuse_increase_count = 0;
    int refresh_limit = 0;
    std::string refresh_reset_type;  // daily, weekly or month
    // Currencies shown above the goods.
    std::string store_ticket_type_01, store_ticket_type_02, store_ticket_type_03;

    FIELDS(Store_Option_TableData, tid, main_option_group_tid, store_type, store_payment_regulation,
           store_str_tid, order, store_ch_icon, product_show_count, refresh, store_refresh_timer,
           refresh_cost_type, refresh_item, refresh_item_value, refresh_reuse_multiple,
           refresh_reuse_increase_count, refresh_limit, refresh_reset_type, store_ticket_type_01,
           store_ticket_type_02, store_ticket_type_03)
};

// One item of goods.
struct Store_TableData {
    std::string tid;
    int steam_item_id = 0;
    std::string store_type;  // store; craft, cook and like are listed by the crafting screens
    int order = 0;
    std::string group_id;            // the store that sells it
    int product_show_rate = 0;       // 0: not on sale
    int product_image_use_type = 0;  // 1: the cell shows product_image
    std::string product_image;
    std::string product_popup_image;
    std::string mark_type;     // hot, new or none
    std::string expired_time;  // MM/dd/yyyy HH:mm; empty: no end
    std::string product_str;
    std::string product_str_desc;
    std::string product;  // reward group
    std::string product_type;
    std::string ad_goods_tid;  // key under which the account counts watched advertisements
    int use_daily = 0;         // purchases allowed per day; 0: any number, as in the next three
    int use_weekliy = 0;
    int use_month = 0;
    int use_limit = 0;
    std::string purchase_type;  // free, ad or none
    int use_cost_sale = 0;
    int use_cost = 0;
    Consts::ITEM_TYPE material_01_type{};
    std::string material_01;
    int material_01_value = 0;
    Consts::ITEM_TYPE material_02_type{};
    std::string material_02;
    int material_02_value = 0;
    Consts::ITEM_TYPE material_03_type{};
    std::string material_03;
    int material_03_value = 0;

    FIELDS(Store_TableData, tid, steam_item_id, store_type, order, group_id, product_show_rate,
           product_image_use_type, product_image, product_popup_image, mark_type, expired_time, product_str,
           product_str_desc, product, product_type, ad_goods_tid, use_daily, use_weekliy, use_month,
           use_limit, purchase_type, use_cost_sale, use_cost, material_01_type, material_01,
           material_01_value, material_02_type, material_02, material_02_value, material_03_type, material_03,
           material_03_value)
};
