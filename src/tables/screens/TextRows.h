#pragma once

#include "engine/base/Fields.h"

#include <string>

// One text in every language.
struct String_TableData {
    std::string tid;
    std::string ko;
    std::string en;
    std::string jp;
    std::string ch;

    FIELDS(String_TableData, tid, ko, en, jp, ch)
};

// One text of the intro scene, whose screens hold their texts themselves.
struct String_Intro_TableData {
    std::string tid;
    std::string ko;
    std::string en;
    std::string jp;
    std::string ch;

    FIELDS(String_Intro_TableData, tid, ko, en, jp, ch)
};

// A sound that may play when the player taps to start.
struct Start_Sound_TableData {
    std::string tid;
    std::string start_sound;

    FIELDS(Start_Sound_TableData, tid, start_sound)
};
