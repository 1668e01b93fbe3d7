/*
 * Lists the dishes that pass the filter, shows the details of the selected one and sends the
 * choice for one content to the server. UpdateCell rebuilds the records from the item tables and
 * the player's stock, and Select moves the tick, the detail pane and the submit button to one
 * dish. The selection and the dish in use are kept apart, as a dish can be looked at without being
 * eaten.
 */
#include "screens/crafting/UIUseCookPopup.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/crafting/UIUseCookFilter.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/items/FoodInfo.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Item_Use_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/SortHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using Consts::CONTENTS_TYPE_ID;

void UIUseCookItemCell::ShowRecord(UIUseCookItemCellData& record) {
    // Looks the record up at the time of the click, as a cell of the recycling list can stand for
    // another dish by then.
    _itemCell->SetOnClickCallback([this](const std::string&) {
        if (const auto dish = Record()) Call(dish->OnClickCallback, dish->Tid);
    });
    _itemCell->ShowReward(record.Tid, Consts::ITEM_TYPE::stuff, record.Amount);
    _itemCell->UpdateDimmedImage(!record.IsExist());
    _itemCell->SetActiveSelected(record.IsSelect);
    _usingObject->SetActive(record.IsUsing);
}

void UIUseCookPopup::Init() {
    UIPopup::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<UIUseCookItemCell>()) cell->SetCellDatas(_cellData);
    // Changing the filter leaves the selection alone, so the detail pane can show a dish that the
    // list has dropped.
    _filter->SetCallback([this](const UIUseCookFilter&) {
        UpdateCell();
        _scroll->FocusLine(0);
    });
}

void UIUseCookPopup::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const Value* onClose = options.Find(UIOption::Callback);
    _closeCallback = onClose && !onClose->IsNone() ? onClose->Get<std::function<void()>>() : nullptr;
    if (const Value* content = options.Find(UIOption::EnumType)) _content = content->Get<CONTENTS_TYPE_ID>();
    // Side stages share the dish of the main ones.
    if (_content == CONTENTS_TYPE_ID::stage_sub) _content = CONTENTS_TYPE_ID::stage_main;
    _useItemStirng = Player().FoodInfo.FoodDict.Get(ExtensionMethod::ToContentString(_content));
    _filter->FilterClear();
    // UpdateCell still marks the dish that was selected before; Select must follow, to move the
    // tick to the dish in use or to clear it.
    UpdateCell();
    Select(_useItemStirng);
}

void UIUseCookPopup::Refresh() {
    if (Player().GetAmount(_useItemStirng) == 0) _useItemStirng.clear();  // sold from the bag
    UpdateCell();
    Select(_selected);
}

void UIUseCookPopup::UpdateCell() {
    _cellData.clear();
    for (const auto& item : Tables().Item_Table().DataArray()) {
        const auto* use = Tables().Item_Use_Table().TryGetData(item.tid);
        // A dish without a row in the use table has no effect to filter by, so it is left out.
        if (!item.IsDish() || !use) continue;
        if (_filter->Passes(use->effect_apply))
            _cellData.push_back(std::make_shared<UIUseCookItemCellData>(
                UIUseCookItemCellData{.Tid = item.tid,
                                      .Amount = Player().GetAmount(item.tid),
                                      .StatType = use->effect_apply,
                                      .IsSelect = item.tid == _selected,
                                      .IsUsing = item.tid == _useItemStirng,
                                      .OnClickCallback = [this](const std::string& tid) { Select(tid); }}));
    }
    ExtensionMethod::ToSort(_cellData);
    _scroll->ActivateCells(static_cast<int>(_cellData.size()));
}

void UIUseCookPopup::Select(const std::string& tid) {
    const auto* item = Tables().Item_Table().TryGetData(tid);
    _selected = item ? tid : "";
    for (const auto& dish : _cellData) dish->IsSelect = dish->Tid == _selected;
    _scroll->UpdateAllActivedCellData();
    _selectItemLayer->SetActive(item != nullptr);
    _nonSelectItemLayer->SetActive(!item);
    // Dims the button in the cases where OnClickSubmit returns for want of a dish: none selected,
    // or none held.
    _submitDimmedImage->SetActive(!item || Player().GetAmount(tid) == 0);
    const bool isInUse = item && tid == _useItemStirng;
    _submitText->SetText(
        ExtensionMethod::ToTableText(isInUse ? "str_ui__equipment_button_unequip" : "str_ui_ok_default"));
    if (!item) return;
    _selectItem->ShowReward(tid, item->item_type, Player().GetAmount(tid));
    _selectItemNameText->SetText(ExtensionMethod::ToTableText(item->item_name_text_id));
    _selectItemDescText->SetText(ExtensionMethod::ToTableText("str_ui_stage_cook_effect_01") + " : " +
                                 Tables().Item_Use_Table().GetCookEffectString(tid));
}

void UIUseCookPopup::OnClickSubmit() {
    if (_selected.empty() || Player().GetAmount(_selected) == 0 || !_request.Ended()) return;
    // Submitting the dish in use takes it off; another one takes its place. The popup closes from
    // the request's callback, and until the request has ended further clicks do nothing.
    _request = Session().SetFood(NameOf(_content), _selected == _useItemStirng ? "" : _selected,
                                 Guard(this, [this] { Close(); }));
}

void UIUseCookPopup::OnClickFilterButton() { _filter->Show(); }

void UIUseCookPopup::Close(bool needCached) {
    UIPopup::Close(needCached);
    Call(_closeCallback);
}
