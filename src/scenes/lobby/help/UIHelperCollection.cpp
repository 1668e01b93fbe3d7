/*
 * Lists the help subjects and keeps one of them chosen, whose pages the helper beside the list
 * shows. Init fills the list once; a click goes through the cell's callback to Select, which moves
 * the mark and passes the subject's type on. The mark is kept in the records, so a cell that is
 * drawn later shows it rightly, while Mark also animates the cells in sight.
 */
#include "scenes/lobby/help/UIHelperCollection.h"

#include "engine/animation/Animator.h"
#include "scenes/lobby/help/UIHelper.h"
#include "tables/TableManager.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

void HelperCollectionCell::ShowRecord(HelperCollectionCellData& subject) {
    if (const Help_TableData* row = TableManager::Instance()->Help_Table().GetData(subject.Type))
        for (const auto& title : {_titleTmp, _titleTmp2}) title->SetLocalizeID(row->str);
    // Starts the state at 1, not at the 0 of a click, so that drawing a cell does not play the
    // change.
    Select(subject.IsSelected, 1);
}

void HelperCollectionCell::Select(bool isSelected, float fromTime) {
    _animator->Play(isSelected ? "On" : "Off", -1, fromTime);
}

void HelperCollectionCell::OnClickCell() {
    if (OnClickedCell) OnClickedCell(*this);
}

// Being hidden has ended the state of its animator.
void HelperCollectionCell::OnEnabled() {
    if (Record()) Select(Record()->IsSelected, 1);
}

void UIHelperCollection::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    _cellList = _recycleScroll->GetCellToList<HelperCollectionCell>();
    for (const auto& cell : _cellList) {
        cell->SetCellDatas(_dataList);
        cell->OnClickedCell = [this](const HelperCollectionCell& clicked) { OnClickedCell(clicked); };
    }
    for (const Help_TableData& row : TableManager::Instance()->Help_Table().DataArray()) {
        const auto type = Parse<Consts::HELP_LOCATION_TYPE>(row.location_type);
        // Disabled subjects and unknown types are left out, so an index into this list is not a
        // row number of the table.
        if (type && row.help_disable != 1)
            _dataList.push_back(std::make_shared<HelperCollectionCellData>(HelperCollectionCellData{*type}));
    }
}

void UIHelperCollection::Show(const UIOptions&) {
    if (_dataList.empty()) return;
    // Forgets the choice first: Select does nothing for the index already chosen, so without this
    // the first subject would not be loaded when it was the last one seen.
    Mark(std::exchange(_selectedIndex, -1), false);
    Select(0);
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void UIHelperCollection::Select(int index) {
    const auto subject = ItemAt(_dataList, index);
    if (!subject || index == _selectedIndex) return;
    Mark(std::exchange(_selectedIndex, index), false);
    Mark(index, true);
    _uiHelper->UpdateUI(subject->Type);
}

void UIHelperCollection::Mark(int index, bool isSelected) {
    if (const auto subject = ItemAt(_dataList, index)) subject->IsSelected = isSelected;
    for (const auto& cell : _cellList)
        if (cell->ActiveInHierarchy() && cell->DataIndex() == index) cell->Select(isSelected);
}
