/*
 * Holds the keys and choices with which screens are opened, layered and set up. UIOption names
 * single entries of what a screen is given, and the other lists name canvases, menus, help pages,
 * popups and settings. There is no state here. A numbered twin such as Value2 or Callback2 is a
 * key of its own beside the plain one.
 */
#pragma once

#include "engine/base/Enum.h"

// Screens: what they are opened with, where they are drawn, and the settings that they offer.
namespace Consts {

// MenuType has None at -1 and skips 5: Inventory is 4 and Guild 6. HELP_LOCATION_TYPE has wider
// gaps, as from char_skill, 4, to content_exp, 11, and from content_pvp, 18, to system_pass, 26.
// Do not count through either as if each number had a name. Names that begin alike are not always
// neighbours: content_relay_boss_01 is 16 and content_relay_boss_02 is 53, so test for a group by
// its names and not by a range.
ENUM(UIOption, Title, Desc, Message, OkButtonText, CancelButtonText, Min, Max, Object, Image, Sprite, Name,
     Action, Price, Count, Current, After, Amount, Tid, Index, IndexArr, Transform, List, Info, AnchorsMin,
     AnchorsMax, State, Id, TableId, Value, Value2, Callback, Callback2, Callback3, Uid, Bool, Int, TableData,
     Chapter, StartBasicEvent, StartEvent, EndEvent, CompletedEvent, OnClickOk, OnClickCancel, OnClickExit,
     OnClickClosed, CloseAction, OnClickCell, Vector, Time, Alignment, Blur, Camera, Interactable, Scale,
     EnumType, EnumType2, Trigger, Data, Data2, Delay, Response, Pid, Reward, OnVerify, CombatController,
     WaitDim, Bool2, Int2, GroupId)
ENUM(UICanvasType, UI, UIModel, UIPopup, UITop, UITutorial, UILobby, UIClickEffect, UIFade, UIIllust)
ENUM(UI_BACKGROUND_TYPE, myeongbu, craft, cook)
ENUM(MenuType, None = -1, Story, Contents, Character, Team, Inventory, Guild = 6, Shop, Quest, Setting,
     InputSetting, Friend, Dungeon, Forum, Collection, Event, PVP, Book, Fusion, Craft, Cook, UserAbility,
     Pass, Post, CashStore, HelperCollection, CharacterGuide, Gallery)
ENUM(HELP_LOCATION_TYPE, none, char_info, char_equip, char_breakthrough, char_skill, content_exp = 11,
     content_position, content_gold, content_element, content_challenger, content_relay_boss_01,
     content_challenge, content_pvp, system_pass = 26, content_trial = 28, system_event, system_inven,
     system_helper, system_area_liber, system_char_exp, system_relate, system_relate_point, system_snake,
     system_flappy, system_down, char_list, char_profile, system_craft, system_quest, system_stage,
     duzeda_devazizo, content_supply, content_road, content_raid, content_arena, system_clan, system_block,
     content_story, content_cook, content_relay_boss_02, char_ability)
ENUM(AlerType, Small, Middle)
ENUM(PopupButtonType, OK, OK_CANCEL)
ENUM(ButtonColorType, Normal, Highlight, Pressed, Selected, Disabled)
ENUM(ButtonTouchSound, sfx_button_01, sfx_button_02, sfx_ui_back_01, sfx_button_tab)
ENUM(UISETTING_TAB_TYPE, graphic, combat, sound, alarm, account, other, launguage)
ENUM(UISETTING_TOGGLE_BUTTON_TYPE, resolution_mobile, resolution_pc, screen_mode, frame, shadow, show_special,
     vibration, alarm, action_point, language, auto_target, hp_gage, text_language, sound_language,
     controller_type)
ENUM(UISETTING_VOLUME_TYPE, master, bgm, effect, voice)

}  // namespace Consts
