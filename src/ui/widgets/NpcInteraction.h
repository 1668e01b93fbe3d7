#pragma once

#include "engine/base/Fields.h"

#include <string>
#include <vector>

// What a character in a shop or workshop does and says once.
struct NpcInteractionData {
    std::string AnimationName;
    std::string DialogueTid;
    float TextDuringTime = 0;  // seconds
    std::string SoundFileName;
    FIELDS(NpcInteractionData, AnimationName, DialogueTid, TextDuringTime, SoundFileName)
};

// How such a character reacts to the player.
struct NpcInteraction {
    std::vector<NpcInteractionData> WelcomeInteraction;
    std::vector<NpcInteractionData> BuyInteraction;
    std::vector<NpcInteractionData> TouchInteraction;
    FIELDS(NpcInteraction, WelcomeInteraction, BuyInteraction, TouchInteraction)
};
