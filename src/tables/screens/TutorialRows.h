#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

#include <string>

// One step of a tutorial. Sizes, positions and offsets are texts of two numbers: "120,80".
struct Tutorial_TableData {
    std::string tid;
    int out_tutorial_type = 0;  // 0: a normal tutorial; otherwise one that a screen starts
    std::string group_id;
    bool skip = false;           // a skip button shows during the step
    std::string light_box_size;  // empty: no highlight
    std::string light_box_position;
    int group_order = 0;
    std::string stage_clear;
    std::string open_codition_scene;
    Consts::OPEN_CONDITION_TYPE open_condition_type{};
    std::string open_condition_value;
    Consts::SHOW_CHAR_TYPE show_char_type{};
    std::string show_char_image;
    int show_char_position = 0;
    std::string point_position;
    std::string arrow_direction;  // empty: no arrow
    std::string arrow_spacing;
    std::string show_string;
    Consts::SAVE_TIMING save_timing{};
    Consts::END_CONDITION_TYPE end_condition_type{};
    std::string end_condition_value;
    std::string tutorial_reward;
    Consts::ACT_TYPE act_type{};
    std::string act_value;   // name of the object to act on
    std::string act_target;  // path of the target object
    std::string open_image;
    std::string close_image;
    float time_delay = 0;  // seconds before the step
    int dim_alpha = 0;     // percent

    FIELDS(Tutorial_TableData, tid, out_tutorial_type, group_id, skip, light_box_size, light_box_position,
           group_order, stage_clear, open_codition_scene, open_condition_type, open_condition_value,
           show_char_type, show_char_image, show_char_position, point_position, arrow_direction,
           arrow_spacing, show_string, save_timing, end_condition_type, end_condition_value, tutorial_reward,
           act_type, act_value, act_target, open_image, close_image, time_delay, dim_alpha)
};
