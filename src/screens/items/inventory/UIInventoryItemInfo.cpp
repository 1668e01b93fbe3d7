/*
 * Fills the panel for one item and switches it between two layers, the item's details and the
 * places where it is found. UpdateItem looks up the table row, keeps it in _data and ends on the
 * details layer. The layer switch and the use button then work from that kept row.
 */
#include "screens/items/inventory/UIInventoryItemInfo.h"

#include "core/text/TextHelpers.h"
#include "screens/items/UIPopupUseBox.h"
#include "screens/items/details/UIItemPopupNavigation.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Item_Use_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"

using namespace shorthands;

namespace {

// A dish says what it does.
std::string DescriptionOf(const Item_TableData& item) {
    if (!item.IsDish()) return ExtensionMethod::ToTableText(item.item_description_text_id);
    return ExtensionMethod::ToTableText("str_ui_stage_cook_effect_01") + " : " +
           Tables().Item_Use_Table().GetCookEffectString(item.tid);
}

}  // namespace

void UIInventoryItemInfo::UpdateItem(const std::string& tid) {
    SetActive(true);
    const auto* item = Tables().Item_Table().TryGetData(tid);
    if (!item) return;
    _data = item;
    _consumableUseObj->SetActive(UIPopupUseBox::IsBox(*item));
    _itemCell->UpdateData(tid, item->item_type, Consts::ItemCustomValueType::None, 0);
    _itemNameText->SetText(ExtensionMethod::ToTableText(item->item_name_text_id));
    _itemDescText->SetText(DescriptionOf(*item));
    ExtensionMethod::ToTableText(*_haveAmountText, "str_ui_amount_001", {Player().GetAmount(tid)});
    UpdateLayer(true);
}

void UIInventoryItemInfo::UpdateLayer(bool isInfoLayer) {
    _infoLayer->SetActive(isInfoLayer);
    _navLayer->SetActive(!isInfoLayer);
    // The label belongs to the layer that a click leads to, not to the one on show.
    ExtensionMethod::ToTableText(*_buttonText,
                                 isInfoLayer ? "str_ui_item_obtain" : "str_ui_more information");
    if (!isInfoLayer && _data) _nav->Show(_data->tid);
}

// Hands over the whole table row rather than its id. Until a known item has been shown, _data is
// null and the click does nothing.
void UIInventoryItemInfo::OnClickUseButton() {
    if (_data) UIManager::Instance()->Show<UIPopupUseBox>({{UIOption::Data, _data}});
}
