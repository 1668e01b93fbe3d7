#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A kind of mail.
struct Post_TableData {
    std::string tid;
    Consts::POST_TYPE post_type{};
    std::string reward_id;
    std::string ic_post_type_str;
    std::string ic_post_name_str;
    std::string ic_msg_type_str;
    std::string msg_str;
    int post_period = 0;

    FIELDS(Post_TableData, tid, post_type, reward_id, ic_post_type_str, ic_post_name_str, ic_msg_type_str,
           msg_str, post_period)
};

// The daily mail of one weekday. The key is its number, 0 for Sunday.
struct Push_TableData {
    std::string tid;
    std::vector<std::string> reward_group_id;

    FIELDS(Push_TableData, tid, reward_group_id)
};

// An entry of a notice pop-up.
struct Notice_TableData {
    std::string tid;
    std::string popup_group_id;
    std::string tap_type;  // what a banner names to open the address
    std::string banner_img_tid;
    std::string url;

    FIELDS(Notice_TableData, tid, popup_group_id, tap_type, banner_img_tid, url)
};
