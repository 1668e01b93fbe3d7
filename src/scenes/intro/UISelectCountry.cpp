/*
 * Lists the nations of a table, lets the player mark one and sends the choice to the server. Init
 * must come before Show, because it links the cells to this panel, and a cell without a panel
 * neither fills itself nor answers clicks. Show builds and sorts the list, and the final request
 * finds the country by its position there. OnClickOk asks for confirmation when it has a popup,
 * and the panel hides once the request calls back.
 */
#include "scenes/intro/UISelectCountry.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Sort.h"
#include "engine/base/Utf8.h"
#include "engine/ui/Text.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/widgets/ExImage.h"

void SelectCountryCell::UpdateCellData(int dataIndex) {
    if (!Panel) return;
    const SelectCountryCellData& country = ItemAt(Panel->Countries(), dataIndex);
    // The same cell can be filled again for another index, so the mark is switched off as well as
    // on.
    _selectedObject->SetActive(dataIndex == Panel->SelectedIndex());
    _nationImage->SetLocalizeId(country.Flag);
    _nationTmp->SetText(ExtensionMethod::ToTableText(country.Nation_Name));
}

void SelectCountryCell::OnClickCell() {
    if (Panel) Panel->OnClickedCell(*this);
}

void UISelectCountry::Init(UIPopupAlert* confirmation) {
    _uiPopupAlert = confirmation;
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<SelectCountryCell>()) cell->Panel = this;
}

void UISelectCountry::Show(std::function<void()> onClose) {
    _onClose = std::move(onClose);
    SetActive(true);
    _dataList.clear();
    for (const auto& nation : TableManager::Instance()->Nation_Table().DataArray())
        _dataList.push_back({nation.tid, nation.nation_name, nation.nation_img});
    // Names are compared as the player reads them, so the order depends on the language; nations
    // with equal names keep their table order.
    StableSortBy(_dataList, [](const auto& a, const auto& b) {
        return CompareNames(ExtensionMethod::ToTableText(a.Nation_Name),
                            ExtensionMethod::ToTableText(b.Nation_Name));
    });
    // Cells look up their country by index, so the list must be complete and sorted by now.
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    if (_stopper) _stopper->MoveScrollToIndex(0);
}

void UISelectCountry::OnClickedCell(const SelectCountryCell& cell) {
    if (std::exchange(_selectedIndex, cell.DataIndex()) != _selectedIndex)
        _recycleScroll->UpdateAllActivedCellData();
}

void UISelectCountry::OnClickOk() {
    using ExtensionMethod::ToTableText;
    if (!_uiPopupAlert) return Send();
    const Alert question{
        .buttonType = Consts::PopupButtonType::OK_CANCEL,
        .title = ToTableText("str_ui_info_popup_title"),
        .message = ExtensionMethod::ToTableArgs("str_nation_pick_alarm_01",
                                                {ToTableText(ItemAt(_dataList, _selectedIndex).Nation_Name)}),
        .isExitHide = false,
        .isUseDimdClose = true,
        .onClickOK = Guard(this, [this] { Send(); })};
    question.ShowOn(*_uiPopupAlert);
}

void UISelectCountry::Send() {
    RestApiManager::Instance()->RequestUserDataSetNation(ItemAt(_dataList, _selectedIndex).Tid,
                                                         Guard(this, [this] {
                                                             // The panel hides before the callback, so a callback
                                                             // that shows it again is not undone.
                                                             SetActive(false);
                                                             Call(_onClose);
                                                         }));
}
