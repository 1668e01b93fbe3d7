/*
 * Shows an option's name and tick and passes clicks on. A record drawn into the cell goes through
 * UpdateData, which copies its tid and callback and jumps to the end of the animation;
 * UpdateSelectImage rereads the record and plays the animation from its start.
 */
#include "screens/equipment/EquipSubOptionCell.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "tables/PlainTables.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void EquipSubOptionCellData::CopyData(const EquipSubOptionCellData& other) {
    const float kept = Value;
    *this = other;
    Value = kept;
}

void EquipSubOptionCell::UpdateData(const EquipSubOptionCellData& option) {
    const TableManager& tables = Tables();
    const auto nameOf = [](const auto* row) { return row ? ExtensionMethod::GetStatString(*row, "") : ""; };
    const std::string name = option.TableType == SUBOPTION_TABLE_TYPE::character
                                 ? nameOf(tables.Character_SubOption_Table()[option.tid])
                                 : nameOf(tables.Equipment_SubOption_Table()[option.tid]);
    for (const auto& label : _optionText) label->SetText(name + " ");
    _optionTid = option.tid;
    _onClickCallback = option.onClickCallback;
    SetSelectImage(option.isSelect);
    PlayAnim(option.isSelect, 1);
}

void EquipSubOptionCell::UpdateSelectImage() {
    const auto option = Record();
    if (!option) return;
    SetSelectImage(option->isSelect);
    PlayAnim(option->isSelect, 0);
}

// Hiding the cell has put its animator back to the start, whatever was played last.
void EquipSubOptionCell::PlayAnim(bool isSelect, float time) {
    const std::string state = isSelect ? "On" : "Off";
    // The exchange comes first, so _animKey is updated in either case. With "On" remembered and
    // wanted but the animator back at "Off", the second test still plays "On".
    if (std::exchange(_animKey, state) != state || _anim->CurrentState().name != state)
        _anim->Play(state, 0, time);
}

// Passes a copy, since a callback that redraws this cell overwrites _optionTid.
void EquipSubOptionCell::OnClickCell() { Call(_onClickCallback, DataIndex(), std::string(_optionTid)); }
