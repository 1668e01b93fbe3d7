/*
 * Keeps a bar of hero buttons in step with a big list of the same records. `SetupCellData` builds
 * the records and hands them to the big list along with `UpdateCellData`, through which they come
 * back in that list's order and go on to the bar's cells. `Init` must run first, as it gathers
 * those cells and stores the click and type that the records are built from.
 */
#include "screens/team/UICharacterSlide.h"

#include "screens/team/CharacterSlideCell.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/lists/RecycleScroll.h"

using namespace shorthands;

void UICharacterSlide::Init(CharacterCellData::Click onClick, Consts::CHAR_TYPE type) {
    _slideScroll->Init();
    _slideCellArr = _slideScroll->GetCellToList<CharacterSlideCell>();
    for (const auto& cell : _slideCellArr) cell->PlayAnim(false, 0);
    _onClick = std::move(onClick);
    _type = type;
    SetupCellData();
    CloseEvent();
}

// With a type other than `pc` each row is skipped, and the big list gets an empty set.
void UICharacterSlide::SetupCellData() {
    UICharacterList::Records records;
    for (const auto& row : Tables().Character_PC_Table().DataArray()) {
        if (_type != Consts::CHAR_TYPE::pc || !row.party_page_print) continue;
        records.push_back(
            std::make_shared<CharacterCellData>(CharacterCellData::OfRoster(row.tid, _onClick)));
        records.back()->attribute = row.attribute;
    }
    _bigScroll->SetCharacterClickCallback(_onClick);
    _bigScroll->SetCellData(std::move(records), std::bind_front(&UICharacterSlide::UpdateCellData, this));
}

void UICharacterSlide::UpdateCellData(const UICharacterList::Records& records) {
    _characterCellDataList = records;
    UpdateSlideData();
}

// The cells get the records before the scroll activates them, so none is activated with the former
// list.
void UICharacterSlide::UpdateSlideData() {
    for (const auto& cell : _slideCellArr) cell->SetCellDatas(_characterCellDataList);
    _slideScroll->ActivateCells(static_cast<int>(_characterCellDataList.size()));
}

// Only shows or hides the bar; the records stay until `SetupCellData` runs again.
void UICharacterSlide::ChangeType(Consts::CHAR_TYPE type) {
    _type = type;
    _slideScroll->SetActive(type == Consts::CHAR_TYPE::pc);
}

void UICharacterSlide::FilterInit() {
    _bigScroll->SettingInit();
    _bigScroll->SortTypeInit();
}

// The first hero is read after the refresh, since a new order can put somebody else in front.
void UICharacterSlide::SettingInit() {
    FilterInit();
    _bigScroll->Refresh();
    _selectedTid = GetFirstTid();
}

void UICharacterSlide::Refreash() {
    _bigScroll->Refresh();
    _slideScroll->Refresh();
}

// The index counts in the bar's list, so the hero is passed on by id. An index out of range is
// ignored.
void UICharacterSlide::SelectSlideCell(int index) {
    if (index < 0 || index >= std::ssize(_characterCellDataList)) return;
    _bigScroll->UpdateSelectCell(_characterCellDataList[index]->Tid);
    UpdateSelectCell();
}

// Sets the mark on every record, so an id that matches nobody clears them all, which `AllDeSelect`
// uses. The cells aren't redrawn here; `UpdateSelectCell` does that.
void UICharacterSlide::SelectSlideCell(const std::string& tid) {
    for (const auto& record : _characterCellDataList) record->Selected = record->Tid == tid;
}

void UICharacterSlide::UpdateSelectCell() {
    for (const auto& cell : _slideCellArr) cell->UpdateSelectUI(true);
}

void UICharacterSlide::UpdateTargetCellToTid(const std::string& tid) {
    for (const auto& cell : _slideCellArr)
        if (cell->GetTid() == tid) cell->UpdateCellData(cell->DataIndex());
}

// With 10 records, 15 becomes 9 and -1 becomes 0. An empty list must be left out, as its upper
// bound of -1 would be below the lower one, which `std::clamp` doesn't allow.
void UICharacterSlide::FocusSlide(int index) {
    const int count = static_cast<int>(_characterCellDataList.size());
    if (count > 0) _slideScroll->FocusLine(std::clamp(index, 0, count - 1));
}

std::string UICharacterSlide::GetFirstTid() const {
    return _characterCellDataList.empty() ? "" : _characterCellDataList.front()->Tid;
}

int UICharacterSlide::GetIndexToTid(const std::string& tid) const {
    const auto found = std::ranges::find(_characterCellDataList, tid, &CharacterCellData::Tid);
    return found == _characterCellDataList.end() ? -1
                                                 : static_cast<int>(found - _characterCellDataList.begin());
}
