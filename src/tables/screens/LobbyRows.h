#pragma once

#include "core/consts/Character.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// Something the player can put into the lobby: a hero, an illustration, a background or a whole preset.
struct Lobby_TableData {
    std::string tid;
    int lobby_disable = 0;  // not 0: left out
    std::string group_id;
    Consts::LOBBY_INTERACTION_TYPE lobby_interaction_type{};
    std::string lobby_bg_type;  // "image", "mprefab" (illustration) or "lprefab" (scene)
    std::string lobby_img;
    std::string lobby_bgm;
    std::string lobby_interaction;
    std::string lobby_preview_img;
    std::string lobby_3d_preview_img;
    std::string lobby_slot_img;
    std::string lobby_open_type;  // "clear": opens with a stage
    std::string lobby_open;       // the stage
    std::string lock_massage;

    FIELDS(Lobby_TableData, tid, lobby_disable, group_id, lobby_interaction_type, lobby_bg_type, lobby_img,
           lobby_bgm, lobby_interaction, lobby_preview_img, lobby_3d_preview_img, lobby_slot_img,
           lobby_open_type, lobby_open, lock_massage)
};

// A picture with texts for the loading screen.
struct Loading_TableData {
    std::string tid;
    std::string loading_image;
    std::string loading_string;
    std::string loading_string2;

    FIELDS(Loading_TableData, tid, loading_image, loading_string, loading_string2)
};

// An image that differs from language to language.
struct Localizing_TableData {
    std::string tid;
    std::string ko;
    std::string en;
    std::string jp;
    std::string ch;

    FIELDS(Localizing_TableData, tid, ko, en, jp, ch)
};

// A banner in the lobby.
struct Banner_TableData {
    std::string tid;
    std::string banner_type;
    std::string banner_navi;  // where it leads
    std::string banner_image;
    bool banner_popup = false;

    FIELDS(Banner_TableData, tid, banner_type, banner_navi, banner_image, banner_popup)
};

// A board of daily rewards.
struct Attendance_TableData {
    std::string tid;
    std::string attendance_manager;
    int attendance_type = 0;
    bool loop_value = false;
    std::string attendance_prefab;

    FIELDS(Attendance_TableData, tid, attendance_manager, attendance_type, loop_value, attendance_prefab)
};

// One day of an attendance board.
struct Attendance_Reward_TableData {
    std::string tid;
    std::string group_id;
    int attendance_date = 0;  // number of the day
    std::string attendance_banner_image;
    std::string attendance_reward;  // reward group
    std::string attendance_dialogue;
    std::string attendance_post;

    FIELDS(Attendance_Reward_TableData, tid, group_id, attendance_date, attendance_banner_image,
           attendance_reward, attendance_dialogue, attendance_post)
};

// The help pages of one screen. Pictures and texts run in parallel.
struct Help_TableData {
    std::string tid;
    std::string str;
    std::string location_type;  // name of a HELP_LOCATION_TYPE value
    int help_disable = 0;       // 1: not in the help collection
    std::vector<std::string> help_image_all;
    std::vector<std::string> help_string_all;

    FIELDS(Help_TableData, tid, str, location_type, help_disable, help_image_all, help_string_all)
};
