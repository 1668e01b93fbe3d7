/*
 * Sorts what a player can own, wear, spend or buy into named kinds, along with the tabs, filters
 * and orders in which it is shown. These are constants only. Some lists mix real kinds with values
 * that stand for no kind or for all of them, such as none and All in ITEM_TYPE, so code that walks
 * a list has to leave those out.
 */
#pragma once

#include "engine/base/Enum.h"

// Items, equipment, the inventory's filters, currencies and shops.
namespace Consts {

// In ITEM_TYPE the equip kinds are neighbours, with equip_01 at 15 and equip_06 at 20, so equip_03
// is 14 + 3 = 17; keep them together if ranges are tested. EQUIP_GRADE sets none to 999, above t8,
// so a test for a grade of at least t5 also lets none through, and a zeroed grade is t0 and not
// none. EQUIP_ATTRIBUTE counts from 0, which makes equip_set_01 0, equip_set_12 11 and none 12.
ENUM(ITEM_TYPE, none, All, currency, consumables, stuff, character_coin, soul, quest, etc, box, token,
     noreward, subscribe, equipment, NonItem, equip_01, equip_02, equip_03, equip_04, equip_05, equip_06,
     infinity_pack)
ENUM(ITEM_GRADE, normal, magic, rare, unique, legend)
ENUM(ITEM_OVERLAP, Stack, Split, Onlyone)
ENUM(ITEM_ID_TYPE, Tid, Uid)
ENUM(ITEM_USE_EFFECT, none, coin_sarn, coin_monster, cost_option_all, cost_option_value, cost_skill,
     cost_equip_reinforce, cost_infinity_stone_reinforce, exp_pellet, action_point_pellet,
     reinforce_rate_pellet, sarn_pass, acquire_item, treasure, evolution_soul, cook, random, choice, single,
     create_character)
ENUM(ITEM_ACQUIRE_EFFECT, none, coin, costume, tier_pvp, tier_challenge, tier_trial)
ENUM(ITEM_ETC_SUBGROUP, none, trophy, icon, edge, costume)
ENUM(ITEM_NAVI_SORT_TYPE, exception, content, store, stage_normal, stage_hard, stage_veryhard, cook, massage,
     quest, production, collection_character, change, event_main, like)
ENUM(ItemCustomValueType, None, Awake, Amount, NeedAmount, RewardAmount)
ENUM(EQUIP_ATTRIBUTE, equip_set_01, equip_set_02, equip_set_03, equip_set_04, equip_set_05, equip_set_06,
     equip_set_07, equip_set_08, equip_set_09, equip_set_10, equip_set_11, equip_set_12, none)
ENUM(EQUIP_GRADE, none = 999, t0 = 0, t1, t2, t3, t4, t5, t6, t7, t8)
ENUM(EQUIP_FILTER_TYPE, islock, engrave, none)
ENUM(INVENTORY_TAB_TYPE, infinityPack, equipment, consumables, stuff, cook)
ENUM(INVENTORY_FILTER_DATA_TYPE, ItemType, CookType, EquipState, SetType, EquipGrade)
ENUM(INVENTORY_FILTER_SORT_OPTION, NONE, Attack, Defense, Hp, MainOption, Awaken, Reinforce, Attribute, Grade,
     Tid, Cook_Complete, Set)
ENUM(TICKET_TYPE, none, i_gold, i_cash, i_free_cash, i_resource_ticket, i_boss_ticket, i_pvp_ticket,
     i_pvp_coin, i_rank_coin, i_action_point, i_character_gacha_ticket_01, i_pickup_gacha_ticket_01,
     i_hope_gacha_ticket_01, i_option_dice, i_hopae_g_powder, i_hopae_s_powder, i_hopae_b_powder,
     i_character_token_r, i_character_token_sr, i_character_token_ssr, i_option_dice_low)
ENUM(TICKET_CONSUM_TYPE, cleared, entered, finished)
ENUM(StoreCurrencyKind, none, money, gold, cach, pvp_token, total_token, mileage_token, sarn_token)
ENUM(STORETAB_TYPE, bundle, package, pay, pvp, none)
ENUM(EconomyType, CURRENCY, INVENTORY_ITEM, VIRTUAL_PURCHASE, MONEY_PURCHASE)
ENUM(DEAL_TRIGGER, character, ac_lv, clear)
ENUM(AD_TYPE, goods, gacha)
ENUM(DrawType, character, card)
ENUM(PASS_TYPE, free, platinum, premium)
ENUM(POST_TYPE, reward, custom, payment)

}  // namespace Consts
