/*
 * Sells an event's goods under a row of tabs. Show turns the stores under one main option into
 * tabs and opens the first; choosing a tab rebuilds the records from that store and activates as
 * many cells. A click on a cell opens the purchase popup, whose callback makes the store rebuild
 * its records, so limits and sold-out marks are read again.
 */
#include "screens/contents/events/UIEventStore.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/store/StoreRules.h"
#include "screens/store/popups/UIPopupStoreItemBuy.h"
#include "state/Shorthands.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExButton.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

void UIEventMenuTab::InitData(const std::string& title) {
    for (const auto& label : {_onIndex, _offIndex}) label->SetText(title);
    // A tab starts unselected and with its decoration; UpdateTabData removes the decoration from
    // the last tab afterwards.
    On(false);
    SetDecoUI(true);
}

void UIEventMenuTab::On(bool isOn) {
    _on->SetActive(isOn);
    _off->SetActive(!isOn);
}

void EventStoreItemCell::ShowRecord(EventStoreItemCellData& data) {
    const Store_TableData& goods = *data.StoreData;
    ExtensionMethod::ToTableText(*_name, goods.product_str);
    if (const auto* product = Tables().Reward_Table().GetRewardDataByGroupId(goods.product))
        _itemCell->ShowReward(*product);
    _itemCell->SetOnClickCallback([this](const std::string&) { OnClickItemCell(); });

    // A negative remainder counts as 0 in the text.
    const int left = std::max(StoreRules::Left(goods), 0);
    // A limit of 0 hides the counter, and so does a "free" purchase, even one with a limit.
    _counterObj->SetActive(Player().ItemBuyLimitCount(goods) != 0 && goods.purchase_type != "free");
    _counter->SetText(ExtensionMethod::ToTableArgs("str_s_goods_bay_limit_01", {left}));
    _dimd->SetActive(StoreRules::IsSoldOut(goods));

    // Goods without a material show no icon, though the amount below is written regardless.
    _priceIcon->SetActive(!goods.material_01.empty());
    if (_priceIcon->ActiveSelf())
        ExtensionMethod::SetSprite(*_priceIcon,
                                   GameInfoManager::GetCostData(goods.material_01, goods.material_01_type));
    _price->SetText(ToText(goods.material_01_value, "N0"));
}

void EventStoreItemCell::OnClickItemCell() {
    // Asked for at the click, so a reused cell sells what it shows now; without a record the click
    // does nothing.
    const auto data = Record();
    if (!data) return;
    const auto bought = [] {
        // Captures nothing and looks the store up again, since it may be gone when the purchase is
        // done.
        if (auto* store = UIManager::Instance()->GetUI<UIEventStore>()) store->UpdateData();
    };
    UIManager::Instance()->Show<UIPopupStoreItemBuy>(
        {{UIOption::Data, data->StoreData}, {UIOption::OnClickOk, bought}});
}

void UIEventStore::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<EventStoreItemCell>()) cell->SetCellDatas(_cellDatas);
    for (int i = 0; const auto& tab : _tabs)
        tab->Button()->OnClick.Add(this, [this, index = i++] { OnClickTab(index); });
}

void UIEventStore::Show(const UIOptions& options) {
    UpdateTabData(options.Get(UIOption::Tid).Get<std::string>());
    // No tab has this index, so OnClickTab(0) runs in full even if the first tab was open before.
    _tabIndex = -1;
    OnClickTab(0);
}

void UIEventStore::Refresh() {
    UIBase::Refresh();
    UpdateData();
}

void UIEventStore::UpdateTabData(const std::string& mainOptionTid) {
    const auto& stores = Tables().Store_Option_Table().GetStoreOptionGroupByMainOption(mainOptionTid);
    // Stores beyond the number of tabs in the layout get no tab, and tabs beyond the stores are
    // hidden.
    const std::size_t count = std::min(stores.size(), _tabs.size());
    _tabIds = ColumnOf(stores, &Store_Option_TableData::tid);
    ShowFirst(_tabs, static_cast<int>(count));
    for (std::size_t i = 0; i < count; ++i) {
        _tabs[i]->InitData(ExtensionMethod::ToTableText(stores[i]->store_str_tid));
        // Must follow InitData, which switches the decoration on. Of three tabs, 0 and 1 keep it
        // and 2 loses it.
        _tabs[i]->SetDecoUI(i + 1 < count);
    }
}

void UIEventStore::OnClickTab(int index) {
    if (std::exchange(_tabIndex, index) == index) return;
    for (int i = 0; const auto& tab : _tabs) tab->On(i++ == index);
    // Reads the store through _tabIndex, which the exchange above has already changed.
    UpdateData();
    // The list returns to its top on a change of tab; a refresh or a purchase calls UpdateData
    // alone and doesn't ask for that.
    _scroll->FocusLine(0);
}

void UIEventStore::UpdateData() {
    _cellDatas.clear();
    // The tab's index picks the store's id, in the order in which UpdateTabData filled both lists.
    for (const Store_TableData* goods : Player().CheckExpiredTime(ItemAt(_tabIds, _tabIndex)))
        _cellDatas.push_back(std::make_shared<EventStoreItemCellData>(EventStoreItemCellData{goods}));
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
}
