/*
 * Lists the kinds of content that a player can enter, with their difficulties, conditions,
 * missions, events and quests. All of it is constants without state. A stage, a quest or an event
 * is told by values from several of these lists together, which count separately, so equal numbers
 * in two of them need not mean the same thing.
 */
#pragma once

#include "engine/base/Enum.h"

// Stages, contents, events, quests and what opens, ends and rewards them.
namespace Consts {

// CONTENTS_TYPE_ID leaves out 4: stage_character is 3 and manjang 5, so a loop over the numbers
// meets one without a name. LEVEL_DIFFICULTY has none at -1 and normal at 0, so rule out none
// before using it as an index. DateType starts with daily at 0, but QUEST_TYPE puts all first,
// which makes its daily 1. QUEST_CONDITION_TYPE ends with None, so a zeroed condition means
// hunting, while a zeroed QUEST_CONDITION_VALUE is none.
ENUM(CONTENTS_TYPE_ID, none, stage_main, stage_sub, stage_character, manjang = 5, elemental, pvp, pvpline,
     prologue, gold, challenge, total, trial, exp, event_main, character_guide, story, story_main,
     story_event, relay_boss, content_class, infinity)
ENUM(CONTENTS_TAB_TYPE, none, resource, boss, tower, rank, pvp)
ENUM(CONTENT_OPEN_CONDITION_TYPE, none, open_key, level, max_stage)
ENUM(CONTENT_ENTER_CONDITION_TYPE, none, level, combat_power, daily_limit_count, weekly_limit_count)
ENUM(LEVEL_DIFFICULTY, none = -1, normal, hard, veryhard, hardcore, extreme, maniac)
ENUM(LEVEL_TYPE, basic, boss, sub, story, guide)
ENUM(STAGE_DIFF, Normal, Hard, Hell)
ENUM(STAGE_CLEAR_MISSION_TYPE, none, mission_star, clear, time_limit, die, use_skill, use_heal, no_use_skill,
     no_use_heal, use_itembox, tier_grade_limit)
ENUM(EC_FUNCTION_TYPE, start_position, walk, position_change, kill_single, kill_group, sequence, interaction,
     timeline, target_hp, fade_in, fade_out, change_team, spawn, despawn, camera, portal_open, stage_end,
     combat_guide, character_guide, need_point, tutorial)
ENUM(RECOMMEND_TYPE_ID, none, pve, pvp, boss)
ENUM(LEADERBOARDID, None, ManjangCave, PvP, Total, Challenge, Trial, Clan, Infinity)
ENUM(DateType, daily, weekly, season)
ENUM(TimerType, Day, Hour, Min, Sec)
ENUM(EVENT_TYPE, attendance, story, quest, pickup, drop, bingo, guide, shaft, block, pipe, flappybird, snake)
ENUM(MINIGAME_DIFFICULTY, normal, challenge)
ENUM(QUEST_TYPE, all, daily, week, feat, special)
ENUM(QUEST_ACCEPT_TYPE, ui, npc, item)
ENUM(QUEST_COMPLETE_TYPE, ui, npc)
ENUM(QUEST_CONDITION_TYPE, hunting, talk, interaction, gather, Stage, Gacha, ConsumItem, QuestGroup,
     StageGroup, ConsumCurrency, ConsumGold, CharacterCollection, UserLevel, CharacterLevel,
     CharacterFirstLevel, CharacterAwaken, CharacterSkill, CharacterLike, EquipmentAwaken, EquipmentEnchant,
     Attendance, Craft, Cook, StoreBuy, None)
ENUM(QUEST_CONDITION_VALUE, none, daily, stage_main, kkaebi, element, week, gold, pvp)
ENUM(QUEST_TRACKING_TYPE, none, field, npc, scene)
ENUM(MISSION_CLEAR_CONDITION_TYPE, level, awaken)
ENUM(RewardState, DeActive, Active, Received)
ENUM(BUILDING_ABILLTY, none, worker, buildingmax)
ENUM(NPCType, Equipment_001, crafting_001, stuff_001, bobusang_001, trader_001, guild_001, quest_001,
     dragonpower_001, NPC9, NPC10)

}  // namespace Consts
