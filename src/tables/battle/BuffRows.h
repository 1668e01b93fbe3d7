#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A buff or debuff.
struct Buff_TableData {
    std::string tid;
    std::string buff_group;
    Consts::BUFF_TYPE buff_type{};
    Consts::BUFF_CLASSIFICATION buff_classification{};
    Consts::BUFF_EFFECT buff_effect{};
    std::string buff_icon;
    bool buff_icon_haed = false;
    int buff_time = 0;        // milliseconds
    int is_infinity = 0;      // 0: it never ends; 1: after its time; 2: never, but shows the time
    int buff_multiplier = 0;  // ten-thousandths
    int interval = 0;         // milliseconds between two ticks
    int option_value = 0;
    Consts::STAT_APPLY stat_apply{};
    int shield_value = 0;
    int shield_rate = 0;
    int buff_level = 0;
    int dispel_level = 0;
    std::vector<std::string> dispel_tid;
    std::string status_fx;
    std::string status_fx_born;
    std::string tick_fx;
    std::string tick_fx_born;
    bool reiteration_apply = false;
    int reiteration_count = 0;  // how often it stacks; 0 means once

    // Worked out from the columns when the table is built.
    float buff_skill_multiplier = 0.0f;
    float buff_time_second = 0.0f;
    float interval_second = 0.0f;

    FIELDS(Buff_TableData, tid, buff_group, buff_type, buff_classification, buff_effect, buff_icon,
           buff_icon_haed, buff_time, is_infinity, buff_multiplier, interval, option_value, stat_apply,
           shield_value, shield_rate, buff_level, dispel_level, dispel_tid, status_fx, status_fx_born,
           tick_fx, tick_fx_born, reiteration_apply, reiteration_count)
};
