/*
 * Answers questions about items from their type or table row: equipment slots and sets, inventory
 * sorting, currencies, and the icons of trophies. The slot helpers build on IsSlot and
 * Utils::ItemTypeToSlotInt, which count the six slots from 0, while texts count them from 1. Sets
 * are reached by two routes, by a key made from the set's name or by the position of their row.
 * Nothing is stored between calls. Unknown input mostly gives an empty text, a null pointer or a
 * default, so callers have to expect these.
 */
#include "state/helpers/ItemHelpers.h"

#include "core/Cases.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Ordered.h"
#include "state/items/EquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/content/Challenge_Tier_Table.h"
#include "tables/content/Profile_Trophy_Table.h"
#include "tables/content/Total_Tier_Table.h"
#include "tables/content/Trial_Tier_Table.h"
#include "tables/items/CurrencyCodes.h"
#include "tables/items/Item_Table.h"
#include "tables/screens/Define_Table.h"

namespace {

using Consts::EQUIP_ATTRIBUTE;
using Consts::INVENTORY_FILTER_SORT_OPTION;
using Consts::INVENTORY_TAB_TYPE;
using Consts::ITEM_TYPE;
using Consts::LEADERBOARDID;
using Consts::STAT_APPLY;
using Consts::TICKET_TYPE;

// Needs equip_01 to equip_06 to stay consecutive in the enum, as does the arithmetic on slots
// further down.
bool IsSlot(ITEM_TYPE type) { return type >= ITEM_TYPE::equip_01 && type <= ITEM_TYPE::equip_06; }

// The sets are named after the signs of the zodiac; what is no set has no name.
std::string_view NameOfSet(EQUIP_ATTRIBUTE set) {
    static constexpr std::string_view names[] = {"aries",       "taurus",    "gemini",   "cancer",
                                                 "leo",         "virgo",     "libra",    "scorpius",
                                                 "sagittarius", "capricorn", "aquarius", "pisces"};
    // The enum value is the index, so 0 is "aries" and the order of the names must follow the
    // enum. A negative value turns into a huge unsigned number and fails the range check as well.
    const auto number = static_cast<std::size_t>(set);
    return number < std::size(names) ? names[number] : "";
}

}  // namespace

bool ExtensionMethod::IsEquip(ITEM_TYPE type) {
    // Wider than IsSlot: equipment and infinity_pack pass here, but have no slot of their own, so
    // GetStatType gives None for both.
    return type == ITEM_TYPE::equipment || IsSlot(type) || type == ITEM_TYPE::infinity_pack;
}

bool ExtensionMethod::IsHero(std::string_view itemTid) {
    const auto* item = TableManager::Instance()->Item_Table().TryGetData(itemTid);
    return item && item->IsHero();
}

std::string ExtensionMethod::ItemTypeString(ITEM_TYPE type) {
    if (type == ITEM_TYPE::consumables) return "str_ui_inventory_category_001";
    if (type == ITEM_TYPE::stuff) return "str_ui_inventory_category_002";
    // A slot gives the name of its enumerator, where the two types above give a text id. Other
    // types give nothing.
    return IsSlot(type) ? NameOf(type) : "";
}

std::string ExtensionMethod::GetEquipTypeText(ITEM_TYPE type) {
    // Slots are counted from 0 but shown from 1, so equip_03 reads "3".
    return IsSlot(type) ? ToText(Utils::ItemTypeToSlotInt(type) + 1) : "";
}

STAT_APPLY ExtensionMethod::GetStatType(ITEM_TYPE type) {
    static constexpr STAT_APPLY stats[] = {STAT_APPLY::attack, STAT_APPLY::defence, STAT_APPLY::hp};
    // The three stats repeat over the six slots: equip_01 and equip_04 are attack, equip_02 and
    // equip_05 defence, equip_03 and equip_06 hp. IsSlot must be asked first, because other types
    // can give slot -1, which would index before the array.
    return IsSlot(type) ? stats[Utils::ItemTypeToSlotInt(type) % 3] : STAT_APPLY::None;
}

std::string ExtensionMethod::EquipGradeString(Consts::EQUIP_GRADE grade) {
    return "T" + ToText(::ToInt(grade));
}

const Equipment_Set_TableData* ExtensionMethod::GetEquipmentSetTid(EQUIP_ATTRIBUTE set) {
    // For the set at index 0 the key is "equip_set_aries_01".
    return TableManager::Instance()->Equipment_Set_Table().TryGetData(
        fmt::format("equip_set_{}_01", NameOfSet(set)));
}

const Equipment_Set_TableData* ExtensionMethod::GetEquipmentSetData(int number) {
    // Numbers begin at 1 and rows at 0. A number of 0 or less gives the first row.
    return TableManager::Instance()->Equipment_Set_Table().GetDataByIndex(std::max(number - 1, 0));
}

EQUIP_ATTRIBUTE ExtensionMethod::GetEquipmentSetTid(const Equipment_Set_TableData& set) {
    // A tid that names no set falls back to equip_set_01, so the result alone doesn't show that
    // the tid was known.
    return Parse<EQUIP_ATTRIBUTE>(set.tid).value_or(EQUIP_ATTRIBUTE::equip_set_01);
}

std::string ExtensionMethod::GetEquipAttributeString(EQUIP_ATTRIBUTE set) {
    const std::string_view name = NameOfSet(set);
    return name.empty() ? "" : fmt::format("str_ui_dimension_{}_01", name);
}

// Goes through the pieces once and counts them by set. An effect is added at the piece that
// completes its set, so the list follows the order of completion: if two pieces are needed, pieces
// of the sets 3, 5, 5, 3 give the effect of 5 before that of 3.
std::vector<const Equipment_Set_TableData*> ExtensionMethod::GetActiveEquipSetEffect(
    const SharedList<EquipInfo>& pieces) {
    const TableManager& tables = *TableManager::Instance();
    std::vector<const Equipment_Set_TableData*> effects;
    const auto* condition = tables.Define_Table().TryGetData("qn_equip_set_condition_count");
    // Without the row that says how many pieces a set needs, no set takes effect.
    if (!condition) return effects;
    const int needed = condition->opt_01_int;

    OrderedMap<int, int> counts;
    OrderedSet<int> granted;
    for (const auto& piece : pieces) {
        // Empty slots and pieces without a table row are skipped and don't count for any set.
        if (!piece || !piece->EquipmentData) continue;
        const int set = piece->EquipmentData->equip_attribute;
        // equip_attribute counts from 1 and rows from 0, so attribute 1 is the first row. A piece
        // whose set has no row is left out before it is counted.
        const auto* effect = tables.Equipment_Set_Table().GetDataByIndex(set - 1);
        if (!effect) continue;
        const int count = ++counts[set];
        // One piece alone never gives an effect, even if the table asked for just one. If it asks
        // for four, the first three pieces stop here.
        if (count == 1 || count < needed) continue;
        // A second time needs as many pieces again.
        if (granted.Contains(set) && count - needed < needed) continue;
        effects.push_back(effect);
        granted.Add(set);
    }
    return effects;
}

// The order matters, because GetDefaultOption takes the last entry: for stuff that is Tid. Adding
// an option at the end therefore changes how that tab is sorted at first.
std::vector<INVENTORY_FILTER_SORT_OPTION> ExtensionMethod::GetFilterData(INVENTORY_TAB_TYPE tab) {
    using enum INVENTORY_FILTER_SORT_OPTION;
    switch (tab) {
        case INVENTORY_TAB_TYPE::infinityPack: return {Reinforce, Grade};
        case INVENTORY_TAB_TYPE::equipment: return {Set, Reinforce, Grade};
        case INVENTORY_TAB_TYPE::consumables: return {Tid};
        case INVENTORY_TAB_TYPE::stuff: return {Grade, Tid};
        case INVENTORY_TAB_TYPE::cook: return {Tid};
    }
    return {};
}

// Always the last of the options.
INVENTORY_FILTER_SORT_OPTION ExtensionMethod::GetDefaultOption(INVENTORY_TAB_TYPE tab) {
    const auto options = GetFilterData(tab);
    // Tabs without options give NONE, and the check keeps back() from being called on an empty
    // list.
    return options.empty() ? INVENTORY_FILTER_SORT_OPTION::NONE : options.back();
}

std::string ExtensionMethod::GetTableString(INVENTORY_FILTER_SORT_OPTION option) {
    using enum INVENTORY_FILTER_SORT_OPTION;
    // Tid and Cook_Complete share one text on purpose of the same id, so an option can't be told
    // from its text.
    return CaseOf<const char*>(option,
                               {{Attack, "str_ui_stat_attack_001"},
                                {Defense, "str_ui_stat_defence_001"},
                                {Hp, "str_ui_stat_hp_001"},
                                {Awaken, "str_ui_equipment_awaken_01"},
                                {Reinforce, "str_ui_char_list_main_menu_003"},
                                {Attribute, "str_ui_team_list_alignment_004"},
                                {Grade, "str_ui_team_list_alignment_003"},
                                {Tid, "str_ui_inventory_material_sorting_01"},
                                {Cook_Complete, "str_ui_inventory_material_sorting_01"},
                                {Set, "str_ui_equip_set_option_01"}},
                               "");
}

// These have no text ids yet.
std::string ExtensionMethod::GetTableText(Consts::EQUIP_FILTER_TYPE filter) {
    using enum Consts::EQUIP_FILTER_TYPE;
    return CaseOf<const char*>(filter,
                               {{islock, "잠금 상태(스트링 필요)"}, {engrave, "각인 상태(스트링 필요)"}}, "");
}

std::string ExtensionMethod::GetTableText(Consts::RECOMMEND_TYPE_ID type) {
    using enum Consts::RECOMMEND_TYPE_ID;
    return ToTableText(CaseOf<const char*>(type,
                                           {{pve, "str_ui_inventory_material_sorting_01"},
                                            {pvp, "str_stage_pvp_popup_name_01"},
                                            {boss, "str_ui_content_tab_05"}},
                                           ""));
}

int ExtensionMethod::ToItemIndex(TICKET_TYPE type) {
    using enum TICKET_TYPE;
    // Paid and free cash share one item, so the way back from the index to the ticket isn't
    // unique. Tickets without a case give 1.
    return CaseOf<int>(
        type, {{i_gold, 600000}, {i_action_point, 600001}, {i_cash, 600002}, {i_free_cash, 600002}}, 1);
}

std::string ExtensionMethod::ToIconId(TICKET_TYPE type) {
    // The table is keyed by text, so the number is turned into text first: i_gold looks up
    // "600000". If there is no such item, the icon id is empty.
    const auto* item = TableManager::Instance()->Item_Table()[ToText(ToItemIndex(type))];
    return item ? item->icon_id : "";
}

std::string ExtensionMethod::ToChargeTid(TICKET_TYPE type) { return "buy_" + NameOf(type); }

ITEM_TYPE Utils::IntToItemType(int slot) {
    // Counts from 0, as ItemTypeToSlotInt does: 3 gives equip_04. Slot 0 and anything outside 1 to
    // 5 give equip_01, so a wrong slot can't be told from the first.
    return slot > 0 && slot < 6 ? static_cast<ITEM_TYPE>(ToInt(ITEM_TYPE::equip_01) + slot)
                                : ITEM_TYPE::equip_01;
}

int Utils::ItemTypeToSlotInt(ITEM_TYPE type) {
    // An infinity pack shares slot 0 with equip_01, so IntToItemType turns it into equip_01. Other
    // types that are no slot give -1, which must not be used as an index.
    if (type == ITEM_TYPE::infinity_pack) return 0;
    return IsSlot(type) ? ToInt(type) - ToInt(ITEM_TYPE::equip_01) : -1;
}

std::string Utils::ServerKeyToCurrency(std::string_view code) {
    const auto* found = std::ranges::find(CurrencyCodes, code, &CurrencyCode::code);
    // A code that isn't listed comes back unchanged, so a caller may also pass something that is a
    // tid already.
    return std::string(found == std::end(CurrencyCodes) ? code : found->tid);
}

// The position of the tier within the table of its own leaderboard, so positions from two
// leaderboards can't be compared. A leaderboard without tiers gives 0, which looks like a first
// position.
int Utils::GetTierIndex(LEADERBOARDID leaderboard, std::string_view tierTid) {
    const TableManager& tables = *TableManager::Instance();
    switch (leaderboard) {
        case LEADERBOARDID::PvP: return tables.PvP_Tier_Table().PositionOf(tierTid);
        case LEADERBOARDID::Total: return tables.Total_Tier_Table().PositionOf(tierTid);
        case LEADERBOARDID::Challenge: return tables.Challenge_Tier_Table().PositionOf(tierTid);
        case LEADERBOARDID::Trial: return tables.Trial_Tier_Table().PositionOf(tierTid);
        default: return 0;
    }
}

// Gives an icon id, not a name to read. For a trophy, the acquire effect tells the leaderboard and
// its value the tier, and the tier's position then picks the medal whose icon is shown. When a
// step leads nowhere, the item's own icon is used, and only an unknown item gives an empty text.
std::string Utils::GetTrophyName(std::string_view itemTid) {
    using enum Consts::ITEM_ACQUIRE_EFFECT;
    const TableManager& tables = *TableManager::Instance();
    const auto* item = tables.Item_Table().TryGetData(itemTid);
    if (!item) return {};
    const auto leaderboard = CaseOf<LEADERBOARDID>(item->item_acquire_effect,
                                                   {{tier_pvp, LEADERBOARDID::PvP},
                                                    {tier_challenge, LEADERBOARDID::Challenge},
                                                    {tier_trial, LEADERBOARDID::Trial}},
                                                   LEADERBOARDID::None);
    const std::string& tier = item->item_acquire_effect_value;
    if (item->item_etc_subgroup != Consts::ITEM_ETC_SUBGROUP::trophy || tier.empty() ||
        leaderboard == LEADERBOARDID::None)
        return item->icon_id;
    const auto* trophies = tables.Profile_Trophy_Table().GetData(leaderboard);
    if (!trophies) return item->icon_id;
    // The medals are picked by the tier's position, so their list must have the same order as the
    // rows of the tier table: the tier at position 2 takes the medal at index 2.
    const std::string& medalTid = ItemAt(trophies->medal_item_all_info, GetTierIndex(leaderboard, tier));
    const auto* medal = tables.Item_Table().TryGetData(medalTid);
    return (medal ? medal : item)->icon_id;
}
