/*
 * Draws a material with the count that is put in. Two counts are at work: SelectCount in the
 * record, which the plus and minus steps change, and _applyCount in the cell, which the badge
 * shows and ShowRecord copies from the record.
 */
#include "screens/equipment/EquipmentReinforceCell.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "tables/items/Equipment_Table.h"

using namespace shorthands;

bool EquipmentReinforceCell::IsEquip() const {
    return Record() && ExtensionMethod::IsEquip(Record()->ItemType);
}

// A stack of equipment carries the id of its table row as Uid, so a Uid that the table doesn't
// know belongs to a single piece.
bool EquipmentReinforceCell::IsHaveUUID() const {
    return Record() && !Tables().Equipment_Table().TryGetData(Record()->Uid);
}

void EquipmentReinforceCell::ShowRecord(ItemCellData& record) {
    ItemCell::ShowRecord(record);
    SetApplyCount(record.SelectCount);
}

void EquipmentReinforceCell::SetApplyCount(int count) {
    _applyCount = count;
    UpdateApplyCountUI();
}

void EquipmentReinforceCell::UpdateApplyCountUI() {
    const bool isStack = IsEquip() && !IsHaveUUID();
    const int held = isStack ? Record()->HaveCount : Player().GetAmount(_tid);
    _applyCount = std::max(std::min(_applyCount, held), 0);
    _applyCountImage->SetActive(_applyCount > 0);
    _applyCountText->SetText(ToText(_applyCount));
    SetShown(_minusButtonObj, _applyCount > 0);
}

int EquipmentReinforceCell::AddApplyCount(bool isEquipment) {
    const auto record = Record();
    if (!record) return 0;
    // Equipment is capped by what is held, other materials by CustomValue: at 4 of 4 another step
    // stays at 4.
    record->SelectCount =
        std::min(record->SelectCount + 1, isEquipment ? record->HaveCount : record->CustomValue);
    UpdateApplyCountUI();
    return record->SelectCount;
}

int EquipmentReinforceCell::MinusApplyCount() {
    const auto record = Record();
    if (!record) return 0;
    record->SelectCount = std::max(record->SelectCount - 1, 0);
    UpdateApplyCountUI();
    return record->SelectCount;
}

void EquipmentReinforceCell::OnClickCell() {
    ItemCell::OnClickCell();
    if (IsEquip() && IsHaveUUID()) _applyCountImage->SetActive(false);
}

void EquipmentReinforceCell::OnClickItemMinusButton() { Call(_minusButtonCallback, std::string(_tid)); }
