#pragma once

#include "core/consts/Story.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// A line that units say during a battle.
struct Speech_TableData {
    std::string tid;
    Consts::SPEECH_TYPE speech_type{};
    std::string speech_next_id;  // empty or its own id: the last line
    Consts::SPEECHTARGET speechtarget{};
    std::string receive_message;  // the message that it answers
    std::vector<std::string> speech_target_id;
    int speech_target_01_delaytime_min = 0;  // milliseconds, as all times here
    int speech_target_01_delaytime_max = 0;
    std::string speech_str_tid_01;
    std::string speech_str_tid_02;
    std::string speech_str_tid_03;
    int speech_display_time = 0;

    // One of the filled texts, drawn at each call.
    const std::string& GetStringId() const;
    // A delay in milliseconds, drawn at each call.
    int GetDelayTime() const;

    FIELDS(Speech_TableData, tid, speech_type, speech_next_id, speechtarget, receive_message,
           speech_target_id, speech_target_01_delaytime_min, speech_target_01_delaytime_max,
           speech_str_tid_01, speech_str_tid_02, speech_str_tid_03, speech_display_time)
};
