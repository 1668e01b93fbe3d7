#pragma once

#include "core/SharedList.h"
#include "core/consts/Combat.h"
#include "core/consts/Content.h"
#include "core/consts/Item.h"

#include <string>
#include <string_view>
#include <vector>

class EquipInfo;
struct Equipment_Set_TableData;

// Kinds of items, the slots and sets of equipment, the sorting of the inventory, currencies and trophies.
namespace ExtensionMethod {

bool IsEquip(Consts::ITEM_TYPE type);
bool IsHero(std::string_view itemTid);  // whoever is given it has the hero, and no item
std::string ItemTypeString(Consts::ITEM_TYPE type);
std::string GetEquipTypeText(Consts::ITEM_TYPE type);  // the number of the slot
// The stat that a slot's equipment raises.
Consts::STAT_APPLY GetStatType(Consts::ITEM_TYPE type);
std::string EquipGradeString(Consts::EQUIP_GRADE grade);

// The row of a set: by its value, and by the number from 1 that pieces of equipment have.
const Equipment_Set_TableData* GetEquipmentSetTid(Consts::EQUIP_ATTRIBUTE set);
const Equipment_Set_TableData* GetEquipmentSetData(int number);
// The value that a row is named after: "equip_set_03". Any other row is taken for the first.
Consts::EQUIP_ATTRIBUTE GetEquipmentSetTid(const Equipment_Set_TableData& set);
std::string GetEquipAttributeString(Consts::EQUIP_ATTRIBUTE set);
// The sets that a hero's pieces complete; one that is completed twice stands there twice.
std::vector<const Equipment_Set_TableData*> GetActiveEquipSetEffect(const SharedList<EquipInfo>& pieces);

// How each tab of the inventory can be sorted, and is at first.
std::vector<Consts::INVENTORY_FILTER_SORT_OPTION> GetFilterData(Consts::INVENTORY_TAB_TYPE tab);
Consts::INVENTORY_FILTER_SORT_OPTION GetDefaultOption(Consts::INVENTORY_TAB_TYPE tab);
std::string GetTableString(Consts::INVENTORY_FILTER_SORT_OPTION option);  // text id
std::string GetTableText(Consts::EQUIP_FILTER_TYPE filter);
std::string GetTableText(Consts::RECOMMEND_TYPE_ID type);

// The position in the item table.
int ToItemIndex(Consts::TICKET_TYPE type);
std::string ToIconId(Consts::TICKET_TYPE type);
std::string ToChargeTid(Consts::TICKET_TYPE type);

}  // namespace ExtensionMethod

namespace Utils {

// Slots of equipment, counted from 0; what is no equipment has -1.
Consts::ITEM_TYPE IntToItemType(int slot);
int ItemTypeToSlotInt(Consts::ITEM_TYPE type);

// The name of a currency from the short one that the server uses; other names stay.
std::string ServerKeyToCurrency(std::string_view code);

// The position of a tier in its leaderboard, or -1.
int GetTierIndex(Consts::LEADERBOARDID leaderboard, std::string_view tierTid);
// The icon of an item. A trophy for a tier shows the medal of that tier.
std::string GetTrophyName(std::string_view itemTid);

}  // namespace Utils
