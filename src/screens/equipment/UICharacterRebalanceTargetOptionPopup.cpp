#include "screens/equipment/UICharacterRebalanceTargetOptionPopup.h"

#include "core/Call.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"
#include "ui/lists/RecycleScroll.h"

using namespace shorthands;

void UICharacterRebalanceTargetOptionPopup::SetupCellData() {
    const auto add = [this](const auto& table) {
        for (const auto& row : table.DataArray())
            _options.push_back(std::make_shared<EquipSubOptionCellData>(EquipSubOptionCellData{
                .tid = row.tid,
                .optionType = row.opt_01_type,
                .optionStat = row.stat_apply,
                .TableType = _tableType,
                .onClickCallback = [this](int, const std::string& tid) { UpdateCellData(tid); }}));
    };
    if (_tableType == SUBOPTION_TABLE_TYPE::character)
        add(Tables().Character_SubOption_Table());
    else
        add(Tables().Equipment_SubOption_Table());
    _subOptionScroll->Init();
    _cells = _subOptionScroll->GetCellToList<EquipSubOptionCell>();
    for (const auto& cell : _cells) cell->SetDataCells(_options);
}

void UICharacterRebalanceTargetOptionPopup::Show() {
    SetActive(true);
    if (_options.empty()) SetupCellData();
    _tmpOptionString.clear();
    for (const auto& option : _options) option->isSelect = false;
    _subOptionScroll->ActivateCells(static_cast<int>(_options.size()));
}

void UICharacterRebalanceTargetOptionPopup::UpdateCellData(const std::string& tid) {
    _tmpOptionString = tid;
    for (const auto& option : _options) option->isSelect = option->tid == tid;
    for (const auto& cell : _cells) cell->UpdateSelectImage();
}

void UICharacterRebalanceTargetOptionPopup::OnClickSubmit() {
    if (!_tmpOptionString.empty()) Call(_onSubmitCallback, _tmpOptionString);
    Close();
}
