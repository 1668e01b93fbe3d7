/*
 * Names the fixed choices that describe a character, from its kind, class and attribute to the
 * parts of it that can be touched. It holds constants only, so there is no state and no order of
 * calls to keep. Values without a number of their own count on from the one before, starting at 0,
 * so a name put in the middle of a list moves all that follow it.
 */
#pragma once

#include "engine/base/Enum.h"

// Heroes and monsters outside of battle: what they are, how lists sort them, how they grow and answer a
// touch.
namespace Consts {

// TIER_GRADE starts at 2, so SSR is 4 and a zeroed value names no grade. POTENTIAL_STAT_APPLY runs
// level with STAT_APPLY only up to move_speed, 23: the next number is mon_power here and weight
// there, so convert by name and not by number. LIKEABILITY_STAT_TYPE goes in fours after none, as
// base, def, hp, atk: gur_base is 9 and gur_hp 11. INTERACTION_PARTS has none at the end, so a
// zeroed value means head.
ENUM(CHAR_TYPE, pc, npc, rare_mon, npc_boss)
ENUM(CHAR_SUBTYPE, none, subtype_01, subtype_02, subtype_03, subtype_04, subtype_05, subtype_06, subtype_07,
     subtype_08, subtype_09, subtype_10, subtype_11, subtype_12)
ENUM(CLASS_TYPE, none, guardian, striker, ranger, supporter)
ENUM(ATTRIBUTE, none, red, purple, blue, green)
ENUM(TRIBE, tribe_neutrality, tribe_friend, tribe_enemy)
ENUM(TIER_GRADE, R = 2, SR, SSR)
ENUM(GACHA_GRADE, piece_one = 1, piece_two, piece_five, character)
ENUM(CHARACTER_ACTIVE_TYPE, Any1, Any2, Any3, Any4, Any5, Any6)
ENUM(CharacterFilter, Grade)
ENUM(CharacterSortType, Exist, Favorite, Grade, Level, AwakeRank, CombatPower, Tid, Alphabet, Attribute, Used,
     LikeAbility, Limit)
ENUM(MainSortType, Grade, CombatPower, Level)
ENUM(UpdateType, Level, Grade, Exp, IsFavorites, IsIncludeTeam, IsRepresentative)
ENUM(POTENTIAL_OPEN_REWARD, Attack, Defence, Hp, PotentialPoint, PotentialCorePoint)
ENUM(POTENTIAL_STAT_APPLY, None, TMP, TMP_charge_hit, TMP_charge_damage, TMP_charge_damage_value,
     TMP_charge_damage_limit, dp_regen, hp, hp_growth, hp_regen, hp_regen_growth, attack, attack_growth,
     defence, defence_growth, critical_rate, critical_damage, critical_resist, critical_defence, penetration,
     patience, life_steal, attack_speed, move_speed, mon_power, mon_power_resist, attribute_attack,
     attribute_defence, skill_level_up, if_hp_atk, dmg_critical_rate, switch_time, skill_time_dmg,
     critical_dmg_rate, DP_ult_dmg, non_combat_barrier, if_hp_defence, if_barrier_dmg, reflect, dmg_wave,
     dmg_DP, time_defence, recycle, if_hp_DP, dmg_hp_reduce, action_stack, if_hp_up_atk, defence_hp,
     action_invincible, switch_atk, clear_gold, clear_exp, clear_item, stat_buff, DP_share, switch_invincible)
ENUM(LIKEABILITY_STAT_TYPE, none, str_base, str_def, str_hp, str_atk, ran_base, ran_def, ran_hp, ran_atk,
     gur_base, gur_def, gur_hp, gur_atk, sup_base, sup_def, sup_hp, sup_atk)
ENUM(PORTRAIT_TYPE, change, cohosion, list, result, slide, talisman, team)
ENUM(LOBBY_INTERACTION_TYPE, character, illust, bg, defaultlobby, memorial, none)
ENUM(INTERACTION_TYPE, touch, welcom)
ENUM(INTERACTION_PARTS, head, boobs, none)
ENUM(INTERACTION_PARENTS_TYPE, defalt, special, all)
ENUM(VOICE_OPEN_CONDITION_TYPE, get, likeabilitylevel)

}  // namespace Consts
