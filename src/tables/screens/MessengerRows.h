#pragma once

#include "core/consts/Story.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A hero's profile in the messenger.
struct SarnTalk_Profile_TableData {
    std::string tid;
    std::string sarn_talk_character;
    std::string sarn_talk_private_room;
    std::string sarn_talk_status_message_01;
    std::string sarn_talk_status_message_02;
    std::string sarn_talk_img_01;
    std::string sarn_talk_img_02;
    std::string sarn_talk_img_open;
    std::vector<std::string> sarntalk_stage;  // the hero's memorial stages in order

    FIELDS(SarnTalk_Profile_TableData, tid, sarn_talk_character, sarn_talk_private_room,
           sarn_talk_status_message_01, sarn_talk_status_message_02, sarn_talk_img_01, sarn_talk_img_02,
           sarn_talk_img_open, sarntalk_stage)
};

// A talk room of the messenger.
struct SarnTalk_Room_TableData {
    std::string sarn_talk_id;
    std::string sarn_talk_group_icon;
    std::string sarn_talk_group_name;
    std::string sarn_talk_group_type;
    std::vector<std::string> sarn_talk_sequence;  // its conversations in order

    FIELDS(SarnTalk_Room_TableData, sarn_talk_id, sarn_talk_group_icon, sarn_talk_group_name,
           sarn_talk_group_type, sarn_talk_sequence)
};

// One line of a conversation in the messenger. The lines of a conversation follow each other in the sheet
// and in `index`.
struct SarnTalk_TableData {
    std::string tid;
    std::string sarn_talk_id;
    std::string chat_group_id;                    // the conversation
    std::vector<std::string> open_type;           // "char", "like" or "stage"; all must hold
    std::vector<std::string> open_type_value_01;  // hero, affection level or stage, one for each open_type
    Consts::SEQUENCE_TYPE chat_type{};
    bool chat_first = false;             // shown without delay when it opens the conversation
    float chat_after_delay_time = 0.0f;  // seconds
    float chat_delay_time = 0.0f;        // seconds
    std::string chat_char_icon;
    std::string chat_char_name;
    std::string chat_img;
    std::string chat_text_id;
    bool option_out = false;  // whether an answer shows in the chat
    std::string option_id_01;
    std::string option_id_02;
    int click_id_next_01 = 0;  // index of the line after the first answer; 0: the next one
    int click_id_next_02 = 0;
    int click_id_next = 0;  // index of the following line; 0: the next one
    int index = 0;
    std::string next_stage_01;  // the stage whose story scene can be played from here

    FIELDS(SarnTalk_TableData, tid, sarn_talk_id, chat_group_id, open_type, open_type_value_01, chat_type,
           chat_first, chat_after_delay_time, chat_delay_time, chat_char_icon, chat_char_name, chat_img,
           chat_text_id, option_out, option_id_01, option_id_02, click_id_next_01, click_id_next_02,
           click_id_next, index, next_stage_01)
};
