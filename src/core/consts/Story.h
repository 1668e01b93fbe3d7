/*
 * Describes how a told scene runs: which kind of line comes, what leads on to the next, how the
 * picture dissolves, and where a character stands, moves and shows feeling. The later lists do the
 * same for speeches, chat and the steps of a tutorial. All are constants without state.
 */
#pragma once

#include "engine/base/Enum.h"

// Story scenes, speeches, the messenger and the tutorial.
namespace Consts {

// In DISSOLVE_TYPE each On is odd and its Off follows it: Black_1s_On is 5 and Black_1s_Off 6.
// CHARACTER_POSITION pairs stand and move in the same way from Left_stand, 3, to Right_move, 12,
// but the Out places lie 12 apart: OutLeft_stand is 1 and OutLeft_move 13. CUSTOM_EVENT disables
// five after it enables, so st_enable_top, 3, goes with st_disable_top, 8. CHARACTER_EFFECT and
// CODE_CHAR_ANI share names but not numbers: angry is 6 and 4.
ENUM(STORY_TYPE_ID, none, story_main, story_fate, story_event)
ENUM(SEQUENCE_TYPE, Normal, Option, Input, Title, Think, System, Story, Subtitle)
ENUM(SEQUENCE_NEXT_IF, click, Time)
ENUM(SEQUENCE_EFFECT, None, Smoke, Rain, Rockfall, Shake_Long, Shake_Short, BlackandWhite, ConcentrateLine)
ENUM(DISSOLVE_TYPE, None, White_1s_On, White_1s_Off, White_2s_On, White_2s_Off, Black_1s_On, Black_1s_Off,
     Black_2s_On, Black_2s_Off, Red_1s_On, Red_1s_Off, Red_2s_On, Red_2s_Off)
ENUM(CHARACTER_POSITION, None, OutLeft_stand, OutRight_stand, Left_stand, Left_move, LeftMiddle_stand,
     LeftMiddle_move, Middle_stand, Middle_move, RightMiddle_stand, RightMiddle_move, Right_stand, Right_move,
     OutLeft_move, OutRight_move)
ENUM(CHARACTER_MOVEMENT, None, Jump_Up, Jump_Up2, Jump_Down, Jump_Down2, Shake_LeftRight, Shake_LeftRight2,
     Shake_LeftRight4, Shake_RightLeft, Shake_RightLeft2, Shake_RightLeft4, Under_Up, Under_Down)
ENUM(CHARACTER_EFFECT, normal, sigh, angrysmoke, flustrered, panic, embarrassed, angry, surprised, question,
     blink, thinking, exclamation, excited, frustrating, twinkling, lol, beep, shake_rightleft, jump_down)
ENUM(CODE_CHAR_ANI, normal, smile, sad, surprised, angry, fear, sigh, agonize, tear, frown, Shiny, smile2,
     embarrassed)
ENUM(SHOW_CHAR_TYPE, sequence, speech, none)
ENUM(IMAGE_POSITION, none)
ENUM(IMAGE_APPEAR_TYPE, none)
ENUM(IMAGE_DISAPPEAR_TYPE, none)
ENUM(SPEECHTARGET, Player, NPC, Monster, Object)
ENUM(SPEECH_TYPE, box, balloon)
ENUM(SPEECH_SAME_TYPE, Same, End)
ENUM(SARNTALK_CHAT_TYPE, Message, Image)
ENUM(TUTORIAL_EVENT_TYPE, none, enter_scene, show_ui, active_ui, hide_ui, enter_task, complete_task,
     start_speech, check_event)
ENUM(ACT_TYPE, button, button_hold, toast, act, show_ui, skill_tab, wait, drag, point_up, point_down, popup)
ENUM(OPEN_CONDITION_TYPE, enter_ui, exit_ui, tutorial_end, none)
ENUM(END_CONDITION_TYPE, none, open, close, end, reward, input)
ENUM(CUSTOM_EVENT, st_enable, st_enable_left, st_enable_right, st_enable_top, st_enable_bottom, st_disable,
     st_disable_left, st_disable_right, st_disable_top, st_disable_bottom, st_wait)
ENUM(SAVE_TIMING, none, enter_save, exit_save)

}  // namespace Consts
