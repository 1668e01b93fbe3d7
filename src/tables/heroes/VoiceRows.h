#pragma once

#include "core/consts/Character.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"

#include <string>

// A voice line in a hero's gallery.
struct Character_Voice_TableData {
    std::string tid;
    std::string voice_character;
    std::string voice;
    std::string voice_str;  // title, with the line's number among the lines of this title
    Consts::VOICE_OPEN_CONDITION_TYPE open_condition_type{};
    int open_condition_value = 0;  // affection level
    std::string unlock_msg;        // shown while the line is locked
    std::string speech_str;        // subtitle

    FIELDS(Character_Voice_TableData, tid, voice_character, voice, voice_str, open_condition_type,
           open_condition_value, unlock_msg, speech_str)
};

// What a hero says on joining a team. The key is "formation_sound_" with the hero's id.
struct Formation_Sound_TableData {
    std::string tid;
    std::string connect_character_01;
    std::string formation_sound_01;
    std::string previous_character_01;  // with this hero in the team, the second sound plays
    std::string formation_sound_02;

    FIELDS(Formation_Sound_TableData, tid, connect_character_01, formation_sound_01, previous_character_01,
           formation_sound_02)
};

ENUM(CharacterMainMenuType, Info, Skill, Equip, Limit, LikeAbility, Growth, Awaken, Welcome, Touch01, Touch02,
     Special01, Special02, none, rebalance)

// How a hero in the lobby answers a touch or greets the player.
struct Interaction_Data_TableData {
    std::string tid;
    std::string group_id;  // the hero with its lobby look
    int grade = 0;
    Consts::INTERACTION_PARTS interaction_parts{};
    Consts::INTERACTION_PARENTS_TYPE interaction_parents_type{};
    Consts::INTERACTION_TYPE interaction_type{};
    std::string charactermainmenutype;  // name of a CharacterMainMenuType value
    std::string talk_str;
    std::string talk_sound;
    int interaction_time = 0;  // how long the talk box stays

    FIELDS(Interaction_Data_TableData, tid, group_id, grade, interaction_parts, interaction_parents_type,
           interaction_type, charactermainmenutype, talk_str, talk_sound, interaction_time)
};
