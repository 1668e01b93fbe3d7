/*
 * Keeps the chosen values of a filter in one list per kind and tests inventory entries against
 * them. Toggle and Contains reach the right list through VisitKind, so buttons of every kind share
 * one path. Passes decides about a single entry of the inventory, while
 * GetEquipDecompositionFilterData picks equipment and packs by set and tier.
 */
#include "screens/items/inventory/InventoryFilterData.h"

#include "state/Shorthands.h"
#include "state/items/EquipInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Equipment_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/cells/ItemCellData.h"

#include <algorithm>

using namespace shorthands;

namespace {

template <class T>
void ToggleIn(std::vector<T>& values, T value) {
    // std::erase tells how many it removed: 0 means that the value was absent and is now added. So
    // a value is in a list at most once if it got there this way.
    if (std::erase(values, value) == 0) values.push_back(value);
}

template <class T>
bool IsIn(const std::vector<T>& values, T value) {
    return std::ranges::count(values, value) > 0;
}

// Calls `visit` with the list of a button's kind and its value.
template <class Filter, class Visit>
auto VisitKind(Filter& filter, const InventoryFilterData& data, Visit visit) {
    // Filter is deduced as const or not, which lets Toggle and Contains share the switch. The
    // visitor must return the same type for each list, as the return type is deduced from all
    // branches.
    switch (data.SendData) {
        using enum Consts::INVENTORY_FILTER_DATA_TYPE;
        case CookType: return visit(filter.CookTypeList, data.CookType);
        case EquipState: return visit(filter.EquipStateList, data.EquipState);
        case SetType: return visit(filter.SetEffectList, data.SetType);
        case EquipGrade: return visit(filter.EquipGradeList, data.EquipGrede);
        default: return visit(filter.ItemTypeList, data.ItemType);
    }
}

}  // namespace

int InventoryFilterDataList::GetFilterDataCount() const {
    // Two sets, one tier and one item type make 3 + 1 = 4.
    return GetFilterDataCountToDecomposition() +
           static_cast<int>(EquipStateList.size() + ItemTypeList.size() + CookTypeList.size() +
                            CharacterGradeTypeList.size());
}

int InventoryFilterDataList::GetFilterDataCountToDecomposition() const {
    return static_cast<int>(SetEffectList.size() + EquipGradeList.size());
}

void InventoryFilterDataList::Toggle(const InventoryFilterData& data) {
    VisitKind(*this, data, [](auto& values, auto value) { ToggleIn(values, value); });
}

bool InventoryFilterDataList::Contains(const InventoryFilterData& data) const {
    return VisitKind(*this, data, [](const auto& values, auto value) { return IsIn(values, value); });
}

bool InventoryFilterDataList::Passes(const ItemCellData& entry) const {
    if (!ItemTypeList.empty() && !IsIn(ItemTypeList, entry.ItemType)) return false;
    const auto* item = Tables().Item_Table().TryGetData(entry.Tid);
    // Items are settled here, before the tests for equipment. An effect value of "0" counts as raw
    // (0), any other as cooked (1).
    if (item) return CookTypeList.empty() || IsIn(CookTypeList, item->item_use_effect_value == "0" ? 0 : 1);

    const auto* row = Tables().Equipment_Table().TryGetData(entry.Tid);
    // An entry without an equipment row is not tested by set.
    if (row && !SetEffectList.empty() && !IsIn(SetEffectList, row->equip_attribute)) return false;
    if (EquipStateList.empty()) return true;
    const auto piece = entry.NoUUIDEquip ? entry.NoUUIDEquip : Player().GetEquipInfo(entry.Uid);
    using enum Consts::EQUIP_FILTER_TYPE;
    // Each condition counts just when it is chosen. With both chosen, a locked piece that belongs
    // to nobody passes the first and fails the second, so it is left out. An entry without a piece
    // fails as soon as any state is chosen.
    return piece && (piece->IsLock || !IsIn(EquipStateList, islock)) &&
           (!piece->Belonging.empty() || !IsIn(EquipStateList, engrave));
}

SharedList<ItemCellData> InventoryFilterDataList::GetEquipDecompositionFilterData(
    const SharedList<ItemCellData>& originData) const {
    const auto isChosen = [&](Consts::EQUIP_GRADE grade, int set) {
        // The first tier in the list is an upper limit, not a match: lower ones are taken along.
        // Further tiers in the list have no effect.
        return (EquipGradeList.empty() || grade <= EquipGradeList.front()) &&
               (SetEffectList.empty() || IsIn(SetEffectList, set));
    };
    SharedList<ItemCellData> kept;
    for (const auto& cell : originData) {
        const auto* piece = Tables().Equipment_Table().TryGetData(cell->Tid);
        const auto* pack = Tables().InfinityPack_Table().TryGetData(cell->Tid);
        // Packs are tested as set 0, so choosing other sets leaves them out. What is in neither
        // table is dropped.
        if (piece ? isChosen(piece->equip_grade, piece->equip_attribute)
                  : pack && isChosen(pack->equip_grade, 0))
            kept.push_back(cell);
    }
    return kept;
}
