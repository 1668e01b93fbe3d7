/*
 * Fills a scrolling list with the options of one table and hands the one the player marks to a
 * callback. Each option's data carries a click handler that leads back to UpdateCellData, which
 * moves the mark. The choice stays inside the popup until OnClickSubmit, and Show begins with
 * none.
 */
#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"

#include "core/Call.h"
#include "screens/equipment/OptionRows.h"
#include "ui/lists/RecycleScroll.h"

void UICharacterRebalanceTargetOptionPopup::SetupCellData(const std::string& group) {
    _options.clear();
    VisitOptions(_tableType, group, [this](const auto& row) {
        _options.push_back(std::make_shared<EquipSubOptionCellData>(EquipSubOptionCellData{
            .tid = row.tid,
            .optionType = row.opt_01_type,
            .optionStat = row.stat_apply,
            .TableType = _tableType,
            .onClickCallback = [this](int, const std::string& tid) { UpdateCellData(tid); }}));
    });
}

void UICharacterRebalanceTargetOptionPopup::Show(const std::string& group) {
    SetActive(true);
    // The cells are made on the first showing and used again later.
    if (_cells.empty()) {
        _subOptionScroll->Init();
        _cells = _subOptionScroll->GetCellToList<EquipSubOptionCell>();
        for (const auto& cell : _cells) cell->SetDataCells(_options);
    }
    _tmpOptionString.clear();
    SetupCellData(group);
    _subOptionScroll->ActivateCells(static_cast<int>(_options.size()));
}

void UICharacterRebalanceTargetOptionPopup::UpdateCellData(const std::string& tid) {
    _tmpOptionString = tid;
    for (const auto& option : _options) option->isSelect = option->tid == tid;
    for (const auto& cell : _cells) cell->UpdateSelectImage();
}

void UICharacterRebalanceTargetOptionPopup::OnClickSubmit() {
    // With nothing marked the popup just closes, and the callback does not hear of it.
    if (!_tmpOptionString.empty()) Call(_onSubmitCallback, _tmpOptionString);
    Close();
}
