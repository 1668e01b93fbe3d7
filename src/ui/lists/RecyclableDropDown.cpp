/*
 * Lets the user choose one option from a RecycleScroll that opens above a blocker covering the
 * root canvas. Show fills the list, its cells read the options and the selection back from the
 * drop-down, and a click on one returns through OnClickCell to ChangeIndex. OnCreated has to run
 * first, as it gives the cells their drop-down.
 */
#include "ui/lists/RecyclableDropDown.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/WidgetMaker.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

void ShowCaption(ExTMPUI& text, const std::string& tid) {
    text.SetActive(!tid.empty());
    if (!tid.empty()) ExtensionMethod::ToTableText(text, tid);
}

}  // namespace

// Expects an index within DataList; Show passes the list's length to ActivateCells for this.
void RecyclableDropDownCell::UpdateCellData(int dataIndex) {
    if (!_dropDown) return;
    const RecyclableDropDownCellData& option = _dropDown->DataList()[dataIndex];
    if (_selectedObject) _selectedObject->SetActive(dataIndex == _dropDown->SelectedIndex());
    _iconImage->SetActive(!option.ImageId.empty());
    if (!option.ImageId.empty()) ExtensionMethod::SetSprite(*_iconImage, option.ImageId);
    ShowCaption(*_captionTmp, option.CaptionTid);
}

void RecyclableDropDownCell::OnClickCell() {
    if (_dropDown) _dropDown->OnClickCell(DataIndex());
}

void RecyclableDropDown::OnCreated() {
    // Init comes first because the cells are collected right after it.
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<RecyclableDropDownCell>()) cell->SetDropDown(*this);
    Hide();
    UpdateUI();
}

void RecyclableDropDown::SetData(std::vector<RecyclableDropDownCellData> list, int index) {
    // No index fits an empty list, so such a list is ignored too.
    if (index < 0 || index >= std::ssize(list)) return;
    _dataList = std::move(list);
    _selectedIndex = index;
    _recycleScroll->SetActive(false);
    UpdateUI();
}

void RecyclableDropDown::Initialize(int index) {
    _selectedIndex = index;
    UpdateUI();
}

void RecyclableDropDown::UpdateUI() {
    if (_selectedIndex >= 0 && _selectedIndex < std::ssize(_dataList))
        ShowCaption(*_captionTmp, _dataList[_selectedIndex].CaptionTid);
}

void RecyclableDropDown::ChangeIndex(int index) {
    // Choosing the selected option again raises no event.
    if (index < 0 || index >= std::ssize(_dataList) || index == _selectedIndex) return;
    Initialize(index);
    _onValueChanged.Raise(index);
}

void RecyclableDropDown::Show() {
    const Canvas* canvas = Utils::GetRootCanvas(GetObject());
    // An existing blocker means that the list is open already.
    if (_blocker || !canvas) return;
    _blocker = &MakeBox(canvas->GetObject(), "Blocker").GetObject();
    _blocker->Add<Button>().OnClick.Add(this, &RecyclableDropDown::Hide);
    // The list lies over it.
    Canvas* above = _recycleScroll->Get<Canvas>();
    if (!above) above = &_recycleScroll->GetObject().Add<Canvas>();
    above->overridesSorting = true;
    above->sortingOrder = canvas->sortingOrder + 1;
    // The list is active before it is filled.
    _recycleScroll->SetActive(true);
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
}

void RecyclableDropDown::Hide() {
    if (_recycleScroll) _recycleScroll->SetActive(false);
    if (_blocker) _blocker->Destroy();
    _blocker = nullptr;
}

void RecyclableDropDown::OnClickCell(int index) {
    // The list is closed first, so listeners to the change find it closed.
    Hide();
    ChangeIndex(index);
}
