/*
 * Draws a speech's text and delay anew at each call, so a caller that needs the same one twice
 * must keep the result.
 */
#include "tables/battle/SpeechRows.h"

const std::string& Speech_TableData::GetStringId() const {
    // The sheet fills the texts from the first one on.
    const int filled = !speech_str_tid_01.empty() + !speech_str_tid_02.empty() + !speech_str_tid_03.empty();
    switch (Random::Range(0, filled)) {
        case 0: return speech_str_tid_01;
        case 1: return speech_str_tid_02;
        default: return speech_str_tid_03;
    }
}

int Speech_TableData::GetDelayTime() const {
    return Random::Range(speech_target_01_delaytime_min, speech_target_01_delaytime_max);
}
