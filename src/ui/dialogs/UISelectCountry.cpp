/*
 * Lists the countries by name, lets the player mark one and sends it to the server. Init prepares
 * the cells and must come before Show, which rebuilds and sorts the records. A click on a cell
 * comes back through OnClickedCell, which moves the mark, and OnClickOk sends the marked country,
 * after a question if there is a pop-up. Close runs when the request is done and calls _onClose.
 */
#include "ui/dialogs/UISelectCountry.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Utf8.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/CellHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/ScrollAnimationStopper.h"
#include "ui/widgets/ExTMPUI.h"

void SelectCountryCell::ShowRecord(SelectCountryCellData& country) {
    _selectedObject->SetActive(country.IsSelected);
    Utils::ShowFlag(*_nationImage, country.Tid);
    _nationTmp->SetText(ExtensionMethod::ToTableText(country.Nation_Name));
}

void SelectCountryCell::OnClickCell() { Call(OnClickedCell, *this); }

void UISelectCountry::Init(UIPopupAlert* confirmation) {
    _uiPopupAlert = confirmation;
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<SelectCountryCell>()) {
        cell->SetData(_dataList);
        cell->OnClickedCell = [this](SelectCountryCell& clicked) { OnClickedCell(clicked); };
    }
}

void UISelectCountry::Show(std::function<void()> onClose) {
    using ExtensionMethod::ToTableText;
    _onClose = std::move(onClose);
    SetActive(true);
    _dataList.clear();
    for (const Nation_TableData& nation : TableManager::Instance()->Nation_Table().DataArray())
        _dataList.push_back(std::make_shared<SelectCountryCellData>(nation.tid, nation.nation_name));
    // Compares the translated names, not the text ids, so the order depends on the language.
    std::ranges::stable_sort(_dataList, [](const auto& a, const auto& b) {
        return CompareNames(ToTableText(a->Nation_Name), ToTableText(b->Nation_Name)) < 0;
    });
    // The index is a position in the sorted list, so it can only be applied after the sort. It is
    // kept from the last time, 0 at first.
    Select(_selectedIndex);
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    if (_stopper) _stopper->MoveScrollToIndex(0);
}

void UISelectCountry::Select(int index) {
    _selectedIndex = index;
    // Counts the index down along the list and marks the country where it meets 0. For 2 the
    // tested values are 2, 1, 0, -1 and so on, so only the third is marked.
    for (const auto& country : _dataList) country->IsSelected = index-- == 0;
}

void UISelectCountry::OnClickedCell(SelectCountryCell& cell) {
    Select(cell.DataIndex());
    // The mark lives in the records, so the cells have to be drawn again to show it.
    _recycleScroll->UpdateAllActivedCellData();
}

void UISelectCountry::OnClickOk() {
    using ExtensionMethod::ToTableText;
    const auto country = ItemAt(_dataList, _selectedIndex);
    if (!country) return;
    // Both steps run later, the outer one when the player confirms and the inner one when the
    // request is done, so each is wrapped in a Guard on this dialog.
    const std::function<void()> send =
        Guard(this, [this, country] { SetNation(country->Tid, Guard(this, [this] { Close(); })); });
    // Without a pop-up the request goes out at once.
    if (!_uiPopupAlert) return send();
    _uiPopupAlert->SetActive(true);
    _uiPopupAlert->Show({{UIOption::EnumType2, Consts::AlerType::Small},
                         {UIOption::EnumType, Consts::PopupButtonType::OK_CANCEL},
                         {UIOption::Title, ToTableText("str_ui_info_popup_title")},
                         {UIOption::Message, ToTableText("str_nation_pick_alarm_01")},
                         {UIOption::Bool2, true},
                         {UIOption::OnClickOk, send}});
}

void UISelectCountry::SetNation(const std::string& nationTid, std::function<void()> done) {
    RestApiManager::Instance()->RequestUserDataSetNation(nationTid, std::move(done));
}

void UISelectCountry::Close() {
    SetActive(false);
    Call(_onClose);
}
