/*
 * Shows the help pages of one subject and turns them. SetData loads the pages and goes back to the
 * first; UpdateUI then draws the current page, its place in the paging and the arrows, so a new
 * subject needs both in that order. The page goes to the layout controller, which hands it to the
 * layout shown at the time.
 */
#include "scenes/lobby/help/UIHelper.h"

#include "tables/TableManager.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/UIPaging.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void HelperLayout::SetData(const HelperImageTextPair* page) {
    if (page) _data = *page;
}

void HelperLayout::UpdateUI(const HelperImageTextPair* page) {
    SetData(page);
    if (!_data) return;
    _helpImage->SetLocalizeId(_data->ImageId);
    _helpTextTmp->SetLocalizeID(_data->TextId);
}

void HelperLayoutController::UpdateLayout(const HelperImageTextPair& page) {
    if (_currentLayout) _currentLayout->UpdateUI(&page);
}

void HelperLayoutController::SwapLayout(const std::string& name) {
    const auto layouts = GetObject().GetAllInChildren<HelperLayout>();
    const auto found = std::ranges::find(layouts, name, &HelperLayout::Name);
    // The new layout is found before the old one is hidden, so an unknown name changes nothing.
    if (found == layouts.end()) return;
    SetShown(_currentLayout, false);
    _currentLayout = *found;
    SetShown(_currentLayout, true);
}

void UIHelper::Show(const UIOptions& options) {
    const Value* option = options.Find(UIOption::EnumType);
    if (!option) return;
    const auto type = option->Get(Consts::HELP_LOCATION_TYPE::none);
    // A value that the enum does not list closes the screen before it can reach the table.
    if (!std::ranges::count(ValuesOf<Consts::HELP_LOCATION_TYPE>(), type)) return Close(true);
    SetData(type);
    UpdateUI();
}

void UIHelper::SetData(Consts::HELP_LOCATION_TYPE type) {
    if (type == Consts::HELP_LOCATION_TYPE::none) return;
    const Help_Table& help = TableManager::Instance()->Help_Table();
    _dataList = help.GetImageTextPairDatas(type);
    // For a subject without pages the last picture and title stay, since UpdateUI returns on an
    // empty list too.
    if (_dataList.empty()) return;
    _pageIndex = 0;
    _uiPaging->ActivateCell(static_cast<int>(_dataList.size()));
    if (_titleTmp) _titleTmp->SetLocalizeID(help.GetData(type)->str);
}

void UIHelper::UpdateUI() {
    if (_dataList.empty()) return;
    _helperLayoutController->UpdateLayout(ItemAt(_dataList, _pageIndex));
    _uiPaging->UpdateCell(_pageIndex);
    // Of three pages, the first has only the right arrow, the second both and the third only the
    // left.
    if (const auto left = ItemAt(_arrows, 0)) left->SetActive(_pageIndex > 0);
    if (const auto right = ItemAt(_arrows, 1)) right->SetActive(_pageIndex + 1 < std::ssize(_dataList));
}

void UIHelper::UpdateUI(Consts::HELP_LOCATION_TYPE type) {
    SetData(type);
    UpdateUI();
}

void UIHelper::OnClickArrowButton(const std::string& direction) {
    if (direction == "Left" && _pageIndex > 0) --_pageIndex;
    if (direction == "Right" && _pageIndex + 1 < std::ssize(_dataList)) ++_pageIndex;
    UpdateUI();
}
