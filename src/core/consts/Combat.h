/*
 * Gives names to the parts of a fight: first stats and the ways in which they change, then team
 * bonuses, skills and how they are aimed, targets, hit shapes, states and buffs, and last the
 * computer's moves, cameras and kinds of combat. These are plain constants that share no state.
 * ToTableText takes a STAT_APPLY, and ToOptionString takes an OPT_TYPE to choose the sign behind a
 * number. Several lists look alike but number their values differently, so a number is only good
 * for the list that it came from.
 */
#pragma once

#include "engine/base/Enum.h"

// What skills, buffs, stats, teams and the computer's moves are made of.
namespace Consts {

// The attribute stats come in pairs, attack then defence, in the order of ATTRIBUTE, so attack for
// attribute n is 24 + 2n: red, 1, gives 26 and green, 4, gives 32, with defence one higher. A stat
// put in before them breaks that. TEAM_STAT_APPLY counts anew, so hp is 0 there and 7 here.
// SET_TARGET_TYPE lacks the rare_mon of CHAR_TYPE, so 3 is all there but npc_boss in CHAR_TYPE.
// Number 1 is team in APPLY_TYPE and enemy in SET_APPLY_TYPE. SKILL_CATEGORY and APPLY_TARGET end
// with their none, so zeroed values mean Passive and tg_me.
ENUM(STAT_APPLY, None, TMP, TMP_charge_hit, TMP_charge_damage, TMP_charge_damage_value,
     TMP_charge_damage_limit, dp_regen, hp, hp_growth, hp_regen, hp_regen_growth, attack, attack_growth,
     defence, defence_growth, critical_rate, critical_damage, critical_resist, critical_defence, penetration,
     patience, life_steal, attack_speed, move_speed, weight, hit_recovery, attribute_attack_red,
     attribute_defence_red, attribute_attack_purple, attribute_defence_purple, attribute_attack_blue,
     attribute_defence_blue, attribute_attack_green, attribute_defence_green, mark_rate, dodge_rate,
     skill_normal_damage, skill_activeA_damage, skill_activeB_damage, skill_special_damage, skill_type_damage,
     skill_activeA_decrease_mp, skill_activeB_decrease_mp, status_abnormality, subtype_damage_up,
     subtype_decrease_mp, subtype_party_damage_up, finish_damage, pvp_finish_damage_up,
     pvp_finish_damage_down, boss_finish_damage_up, boss_finish_damage_down, normal_monster_finish_damage_up,
     normal_monster_finish_damage_down, atk_base_increased_def_hp, def_base_increased_atk_hp,
     hp_base_increased_atk_def, dp_decerase_use_value, get_dp_increased, finish_receive_damage,
     status_abnormality_receivedamage, status_all_abnormality_receivedamage)
ENUM(StatType, Mul, Plus, SumPlus)
ENUM(OPT_TYPE, value, rate, float_value, add_rate)
ENUM(TEAM_STAT_APPLY, hp, hp_regen, attack, defence, critical_rate, critical_damage, critical_resist,
     critical_defence, penetration, patience, life_steal, mon_power_resist, Teamskill_bonus_atk)
ENUM(TEAM_TAGET_IF, if_attribute_3, if_attribute_4, if_attribute_2and2, if_attribute_4not, if_gender_4girls,
     if_gender_4boys, if_gender_2and2)
ENUM(TEAMBONUS_BUFF_TYPE, Team_none, Team_skill, Team_status)
ENUM(SKILL_TYPE, s_normal, s_active, s_passive, s_special, s_action, s_talisman, s_monster)
ENUM(SKILL_CATEGORY, Passive, Normal, ActiveA, ActiveB, Special, Action, Swap, Dash, None)
ENUM(SKILL_ATK_TYPE, a_normal, a_link, a_combo, a_combo_link)
ENUM(SKILL_ACTION_TYPE, auto_aim, manual, time_stop, custome, charge, charge_range, charge_area, point,
     custom)
ENUM(SKILL_ACTIVE_TYPE, Any1, Any2, Any3, Any4, Any5, Any6)
ENUM(SKILL_INPUT_TYPE, key_down, key_hold, key_toggle, key_charge)
ENUM(SKILL_ARG, none, ignore_cooltime, pre_cooltime)
ENUM(SKILL_REINFORCE_CONDITION, none, char_star, skill_item)
ENUM(SKILL_INFO_VALUE_TYPE, damage, damage_mul, cost, cooltime, charge_dp, charge_party_dp, charge_sp,
     buff_time, buff_multiplier, buff_interval, buff_shield, buff_count, direct, damage_atk, damage_def,
     damage_hp)
ENUM(MULTIPLIER_REINFORCE_TYPE, none, skill_atk, atk, hp, def, skill_time)
ENUM(RETUNE_EFFECT, none, damage, mp, party)
ENUM(COST_TYPE, one, loopseconds)
ENUM(TARGET_TYPE, nontarget, point, drag)
ENUM(APPLY_TARGET, tg_me, tg_friend, tg_friendwithme, tg_enemy, tg_all, tg_none)
ENUM(APPLY_TYPE, me, team)
ENUM(SET_APPLY_TYPE, me, enemy)
ENUM(SET_TARGET_TYPE, pc, npc, npc_boss, all)
ENUM(HIT_USE_TYPE, damage, heal, continuous_heal, buff_only)
ENUM(COLLIDER_TYPE, sphere, box)
ENUM(INDICATOR_TYPE, none, box, circle, box_projectile, circle_projectile, box_absolute, circle_absolute)
ENUM(PROJECTILE_VECTOR_USE, none, point, range, all)
ENUM(ABNORMAL_STATE, none, airborn, stiffen, knockdown, knockback, pulledbeeline, pulledariborn,
     pulledstiffenhorizontal, pulledstiffendistance, pulledstiffenforce)
ENUM(ABNORMAL_STATE_TYPE, holdfromthis, holdfromhit, anglefromthis, anglefromhit, targetfromthis,
     targetfromhit, active)
ENUM(BUFF_TYPE, t_buff, t_debuff)
ENUM(BUFF_CLASSIFICATION, c_normal, c_dot, c_heal, c_stat, c_unnormal, c_shield, c_passive)
ENUM(BUFF_EFFECT, bleed, poison, confuse, burn, dot, blindness, silence, statup, statdown, fascinate, shock,
     heal, cure, dispel, revive, resurrect, sleep, stun, restriction, paralysis, stone, freezing, feal,
     pulled, healReduction, shield, shield_hp, shield_attack, dpchange, custom, damage_up, damage_down,
     groggy)
ENUM(BUFF_TID_REINFORCE_TYPE, none, buff_heal, buff_atk, buff_def, buff_hp, debuff_fire)
ENUM(INFINITY_PACK_TYPE, Chain, Bombing, Chase, Void, Red, Purple, Blue, Green, Attack, Expansion, Precision,
     Basic, TechnologyA, TechnologyB, Ultimate)
ENUM(AI_ACTION, nothing, use_skill, say_str, run_obj, run_coordinate, animation)
ENUM(AI_NEXT_CONDITION, hp, dp_charge, dp_cousume, time, hit, atk)
ENUM(CombatType, Stage, Boss, Adventure, Pvp)
ENUM(CombatCameraType, Main, Mvp, Map)
ENUM(CAMERA_EFFECT, none, camera_effect_left_right, camera_effect_top_down, camera_effect_front_back,
     camera_effect_random)
ENUM(PVP_CORRECTION_TYPE, pc, skill, hit)
ENUM(FOOT_TYPE, foot_none, foot_basic, foot_kkaebigong)
ENUM(USE_TYPE, team_change_extinction, team_change_progress, dummy_team)

}  // namespace Consts
