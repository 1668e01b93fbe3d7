/*
 * Holds one sheet row of a story scene: the flow between steps, the spoken line, five character
 * slots, scenery, sound and up to three choices. Sequence_Table groups these rows into stories,
 * turns the slots into character lists and collects the asset names to load ahead. The slots are
 * flat columns with the same ten suffixes, which lets one macro there read them all, so a suffix
 * renamed in one slot has to change in the others too.
 */
#pragma once

#include "core/consts/Story.h"
#include "engine/base/Fields.h"

#include <string>
#include <vector>

// One step of a story scene. The steps of a story follow each other in the sheet, with `sequence_id` rising
// by one; jumps name a `sequence_id`. Up to five characters stand on the stage.
struct Sequence_TableData {
    // Rows with the same value form one story, with its steps in sheet order.
    std::string group_id;
    // The empty braces on the enum fields give them their zero value until a row fills them.
    Consts::SEQUENCE_TYPE sequence_type{};
    Consts::SEQUENCE_NEXT_IF sequence_next_if{};
    float delay_time = 0.0f;     // seconds before a `Time` step goes on
    std::string target_text_id;  // who speaks
    std::string target_division_id;
    std::string narration_text_id;  // the line
    // An empty code drops the slot from the step's character list, whatever its other columns
    // hold, and later slots move up: with just char01 and char03 filled, char03 comes second.
    std::string char01_code;        // empty: nobody
    int char01_body = 0;
    int char01_dissolve = 0;
    std::string char01_emotion;
    Consts::CHARACTER_POSITION char01_position{};
    Consts::CHARACTER_MOVEMENT char01_movement{};
    Consts::CHARACTER_EFFECT char01_effect{};
    float char01_size = 0.0f;
    int char01_overlay = 0;
    int char01_custom = 0;
    // Slots 02 to 05 repeat the columns of slot 01. Their order decides the order of the character
    // list, and with it the depth.
    std::string char02_code;
    int char02_body = 0;
    int char02_dissolve = 0;
    std::string char02_emotion;
    Consts::CHARACTER_POSITION char02_position{};
    Consts::CHARACTER_MOVEMENT char02_movement{};
    Consts::CHARACTER_EFFECT char02_effect{};
    float char02_size = 0.0f;
    int char02_overlay = 0;
    int char02_custom = 0;
    std::string char03_code;
    int char03_body = 0;
    int char03_dissolve = 0;
    std::string char03_emotion;
    Consts::CHARACTER_POSITION char03_position{};
    Consts::CHARACTER_MOVEMENT char03_movement{};
    Consts::CHARACTER_EFFECT char03_effect{};
    float char03_size = 0.0f;
    int char03_overlay = 0;
    int char03_custom = 0;
    std::string char04_code;
    int char04_body = 0;
    int char04_dissolve = 0;
    std::string char04_emotion;
    Consts::CHARACTER_POSITION char04_position{};
    Consts::CHARACTER_MOVEMENT char04_movement{};
    Consts::CHARACTER_EFFECT char04_effect{};
    float char04_size = 0.0f;
    int char04_overlay = 0;
    int char04_custom = 0;
    // The last slot. Another one would also have to be named in the character macro's slot list in
    // Sequence_Table and in FIELDS below.
    std::string char05_code;
    int char05_body = 0;
    int char05_dissolve = 0;
    std::string char05_emotion;
    Consts::CHARACTER_POSITION char05_position{};
    Consts::CHARACTER_MOVEMENT char05_movement{};
    Consts::CHARACTER_EFFECT char05_effect{};
    float char05_size = 0.0f;
    int char05_overlay = 0;
    int char05_custom = 0;
    std::string timeline_name;
    // Front and back prefabs are collected in separate preload sets, so a name used in both
    // columns is listed in both.
    std::string front_prefab_name;  // empty: hides the last one
    std::string front_prefab_ani;
    std::string back_prefab_name;  // empty: the plain background
    std::string back_prefab_ani;
    Consts::DISSOLVE_TYPE dissolve_type{};
    // A step can combine several effects, but has a single dissolve type.
    std::vector<Consts::SEQUENCE_EFFECT> sequence_effect;
    // Effect and narration sounds share one preload set; bgm_sound isn't collected there.
    std::string effect_sound;
    std::string bgm_sound;  // "None" or the playing one again: silence; empty: no change
    std::string narration_sound;
    // Collected as an image to preload, while title_img goes into the set of sprite keys.
    std::string bg_name;
    std::string place_name;
    std::string title_name;
    std::string title_img;
    std::string option_id_1;
    std::string option_id_2;
    std::string option_id_3;
    // Pairs with the option of the same number and holds a `sequence_id`, not a row position.
    int option_id_1_next = 0;  // where the choice leads
    int option_id_2_next = 0;
    int option_id_3_next = 0;
    int click_id_next = 0;  // 0: the next step
    // The step's characters are filed under this number within their story, so it has to be unique
    // there.
    int sequence_id = 0;
    // If several steps of a story set this, the last one in the sheet counts.
    bool skip_point = false;  // skipping the story leads to this step

    // Names each member again, so a renamed one has to change here too.
    FIELDS(Sequence_TableData, group_id, sequence_type, sequence_next_if, delay_time, target_text_id,
           target_division_id, narration_text_id, char01_code, char01_body, char01_dissolve, char01_emotion,
           char01_position, char01_movement, char01_effect, char01_size, char01_overlay, char01_custom,
           char02_code, char02_body, char02_dissolve, char02_emotion, char02_position, char02_movement,
           char02_effect, char02_size, char02_overlay, char02_custom, char03_code, char03_body,
           char03_dissolve, char03_emotion, char03_position, char03_movement, char03_effect, char03_size,
           char03_overlay, char03_custom, char04_code, char04_body, char04_dissolve, char04_emotion,
           char04_position, char04_movement, char04_effect, char04_size, char04_overlay, char04_custom,
           char05_code, char05_body, char05_dissolve, char05_emotion, char05_position, char05_movement,
           char05_effect, char05_size, char05_overlay, char05_custom, timeline_name, front_prefab_name,
           front_prefab_ani, back_prefab_name, back_prefab_ani, dissolve_type, sequence_effect, effect_sound,
           bgm_sound, narration_sound, bg_name, place_name, title_name, title_img, option_id_1, option_id_2,
           option_id_3, option_id_1_next, option_id_2_next, option_id_3_next, click_id_next, sequence_id,
           skip_point)
};
