#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// An event with its banner.
struct Event_TableData {
    std::string tid;
    std::string event_name;
    Consts::EVENT_TYPE event_type{};
    std::string event_type_manager;  // the screen that shows it
    std::string event_type_string;
    std::vector<int> event_start_date;
    std::vector<int> event_end_date;
    std::vector<int> event_reward_end_date;
    int event_before_end_day = 0;
    std::string event_banner_image;
    int event_open_condition_type = 0;
    std::string event_open_value_01;
    std::string event_errer_massage;
    bool event_popup = false;  // whether it shows in the event pop-up

    FIELDS(Event_TableData, tid, event_name, event_type, event_type_manager, event_type_string,
           event_start_date, event_end_date, event_reward_end_date, event_before_end_day, event_banner_image,
           event_open_condition_type, event_open_value_01, event_errer_massage, event_popup)
};

// The main screen of a story event. What has no icon or target shows no button.
struct Event_Story_TableData {
    std::string tid;
    std::string event_connect_tid;
    std::string event_bgm;
    std::string event_stage_icon;
    std::string event_stage;  // number of the stages' chapter
    std::string event_store_icon;
    std::string event_store;
    std::string event_quest_icon;
    std::string event_quest_string;
    std::string event_quest;
    std::string event_content_icon;
    std::string event_content;
    std::string event_logo;
    std::string event_background;
    std::string event_bonus_item;  // what the bonus heroes bring more of
    int event_spoiler_type = 0;
    std::vector<std::string> event_main_characters;

    FIELDS(Event_Story_TableData, tid, event_connect_tid, event_bgm, event_stage_icon, event_stage,
           event_store_icon, event_store, event_quest_icon, event_quest_string, event_quest,
           event_content_icon, event_content, event_logo, event_background, event_bonus_item,
           event_spoiler_type, event_main_characters)
};

// A hero that brings more of an event's currency.
struct Event_Bonus_Character_TableData {
    std::string tid;
    std::string event_bonus_group_id;  // the event
    std::string event_bonus_character;
    int event_bonus_value = 0;  // hundredths of a percent
    std::string event_bonus_item;

    FIELDS(Event_Bonus_Character_TableData, tid, event_bonus_group_id, event_bonus_character,
           event_bonus_value, event_bonus_item)
};
