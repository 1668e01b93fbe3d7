/*
 * Runs the store screen with its two levels of tabs. Show picks a set of main tabs, a main tab
 * yields its stores in SetSubTabsUI, and OnClickSubTab opens one of them through UpdateTab, which
 * ends in UpdateScroll. That refills _cellDatas, the one list behind all three scrolls, and turns
 * on the view that fits the store. _selectedSubTab holds the open store, and Selected looks its
 * row up again whenever it is needed. The static methods lead to the purchase pop-ups and fetch
 * the player's data after a payment.
 */
#include "screens/store/UIStore.h"

#include "core/TimerManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Log.h"
#include "engine/base/Sort.h"
#include "net/RestApiManager.h"
#include "screens/store/PaidPurchase.h"
#include "screens/store/StoreCells.h"
#include "screens/store/StoreRules.h"
#include "screens/store/popups/StoreOffers.h"
#include "screens/store/popups/UIPopupStoreRefresh.h"
#include "screens/team/UIPvpTab.h"
#include "state/Shorthands.h"
#include "state/ranking/Leaderboards.h"
#include "tables/content/Content_Season_Table.h"
#include "tables/items/Store_MainOption_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/TimeLeft.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/lists/UITab.h"
#include "ui/lists/UITabMenu.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

namespace {

// How a store shows its goods.
enum class StoreView { Goods = 1, Subscriptions = 2, Heroes = 3, Packages = 4 };

// The one store for which UpdateTab turns on _experienceObj.
const std::string PieceStore = "store_char_01";

DateTime NextGoodsOf(const Store_Option_TableData& store) {
    // A store tied to a season follows that season's next opening; its own reset type only counts
    // when no such setting is found. An unknown type gives a default DateTime.
    const auto* season = Tables().Content_Season_Table().TryGetData(store.store_refresh_timer);
    if (const auto* setting = season ? Player().Leaderboards.GetSetting(season->leaderboard_id) : nullptr)
        return setting->NextOpenTime;
    if (store.refresh_reset_type == "daily") return Player().DailyResetTime;
    if (store.refresh_reset_type == "weekly") return Player().WeeklyResetTime;
    return store.refresh_reset_type == "month" ? Player().MonthlyResetTime : DateTime();
}

template <class Cell>
void SetUpList(RecycleScroll& list, SharedList<StoreItemCellData>& goods) {
    list.Init();
    // The cells are handed the goods only here. UpdateScroll later refills the same list object
    // and doesn't hand it over again.
    for (const auto& cell : list.template GetCellToList<Cell>()) cell->SetCellDatas(goods);
}

}  // namespace

void UIStoreRefreshTimer::SetRefreshTimer(const Store_Option_TableData& store) {
    SetActive(store.refresh == 1 || !store.store_refresh_timer.empty());
    _refreshBtn->SetActive(store.refresh_cost_type != Consts::ITEM_TYPE::none);
    // Clears the time of the store shown before, which would otherwise stand until the countdown
    // writes.
    _resetTimer->SetText({});
    _countdown.Restart(*this, CountDown(NextGoodsOf(store)));
}

// `end` is taken by value because the coroutine goes on after its caller has returned; a reference
// to the caller's temporary would dangle.
Routine UIStoreRefreshTimer::CountDown(DateTime end) {
    co_await WhileTimeIsLeft(
        end, [&] { _resetTimer->SetText(TimeLeftText(ToTableText("str_ui_time_count_mod_01"), end, "D2")); });
    _resetTimer->SetText("00");
}

void UIStore::Init() {
    UIBase::Init();
    // All three lists show _cellDatas, which works because UpdateScroll activates the cells of
    // only one at a time.
    SetUpList<StoreItemCellDefault>(*_storeDefault, _cellDatas);
    SetUpList<StoreItemCellPackage>(*_storePackage, _cellDatas);
    SetUpList<StoreItemCharacter>(*_storeCharacter, _cellDatas);
}

// A store's tid goes before the index: its main option decides which set of tabs is shown. Without
// a known store the index names the set, as in "cash", and without an index it is "none".
void UIStore::Show(const UIOptions& options) {
    const Value tid = options.Get(UIOption::Tid), index = options.Get(UIOption::Index);
    const auto* store =
        tid.IsAbsent() ? nullptr : Tables().Store_Option_Table().TryGetData(tid.Get<std::string>());
    const auto* main =
        store ? Tables().Store_MainOption_Table().TryGetData(store->main_option_group_tid) : nullptr;
    SetStoreMainTabs(main               ? main->store_classification
                     : index.IsAbsent() ? "none"
                                        : index.Get<std::string>());
    // Can only be looked up now that SetStoreMainTabs has filled _mainTabs; a tab not among them
    // falls back to the first.
    const auto place = main ? std::ranges::find(_mainTabs, main->tid) : _mainTabs.end();
    _selectedMainTab = place == _mainTabs.end() ? 0 : static_cast<int>(place - _mainTabs.begin());
    // The day's reset has not come through; this tries it again.
    if (TimerManager::IsInstance() && TimerManager::Instance()->IsEndTimer(TimerKey::RefreshDayTimer))
        Player().InvokeResetTimeEvent(true);

    _uiTabMenu->ReturnTab(_selectedMainTab);
    // This opens the first store. The wanted one is opened after it, and if that is the first,
    // OnClickSubTab sees that nothing changes.
    SetSubTabsUI();
    if (const auto wanted = store ? std::ranges::find(_subTabs, store->tid) : _subTabs.end();
        wanted != _subTabs.end())
        OnClickSubTab(static_cast<int>(wanted - _subTabs.begin()));
}

void UIStore::Refresh() {
    UIBase::Refresh();
    _uiTabMenu->RefreshTab(_selectedMainTab);
    RefreshSelectedStore();
}

void UIStore::RefreshSelectedStore() {
    Redraw();
    // With no store selected the timer is left as it is.
    if (const auto* store = Selected()) _uiStoreRefreshTimer->SetRefreshTimer(*store);
}

const Store_Option_TableData* UIStore::Selected() const {
    return Tables().Store_Option_Table().TryGetData(_selectedSubTab);
}

void UIStore::SetStoreMainTabs(const std::string& classification) {
    const auto tabs = Tables().Store_MainOption_Table().SortedStoreMainOptions(classification);
    // Kept in the order of the tabs, so that a clicked position leads back to its main option.
    _mainTabs = ColumnOf(tabs, &Store_MainOption_TableData::tid);
    // The old tabs are cleared before the new ones are added, since Show may run again with
    // another set.
    _uiTabMenu->SetResetTabsList();
    for (const auto* tab : tabs)
        _uiTabMenu->SetUITabsList({._title = tab->store_str_tid, ._image = "glyph/shop"});
    _uiTabMenu->SetUITabMenu([this](int position) { OnClickMainTab(position); });
    const bool isCash = classification == "cash";
    for (const auto& tab : _uiTabMenu->UITabs())
        tab->SetTabRedDotInfo(isCash ? "reddot_cashstore_main_tab" : "reddot_store_main_tab",
                              tab->DataIndex(), isCash ? 5 : 6);
}

void UIStore::OnClickMainTab(int position) {
    _selectedMainTab = position;
    SetSubTabsUI();
}

// The badges of the stores are known by their order.
void UIStore::SetSubTabsUI() {
    const std::string mainTab = ItemAt(_mainTabs, _selectedMainTab);
    // Whatever its name suggests, this returns the ids of the stores that become the tabs.
    _subTabs = Player().CheckIsSubTabDisable(mainTab);
    // The layout has a fixed number of tabs, and the loop below indexes them by store. With 5 tabs
    // and 7 stores the first 5 stay, and the log names the sixth.
    if (_subTabs.size() > _uisubTab.size()) {
        Log::ErrorOnce("UIStore has {} tabs, so there is none for the store {}", _uisubTab.size(),
                       _subTabs[_uisubTab.size()]);
        _subTabs.resize(_uisubTab.size());
    }
    ShowFirst(_uisubTab, static_cast<int>(_subTabs.size()));
    for (std::size_t i = 0; i < _subTabs.size(); ++i) {
        const Store_Option_TableData& store = *Tables().Store_Option_Table()[_subTabs[i]];
        _uisubTab[i]->TabTId = store.tid;
        _uisubTab[i]->SetTabTitle(store.store_str_tid);
        _uisubTab[i]->SetRedDot(store.order, mainTab, _selectedMainTab);
    }
    // Forgets the old position, or OnClickSubTab(0) would take the first store of the new main tab
    // for the one already open and return.
    _tabIndex = -1;
    // Otherwise Selected would still give a store of the main tab just left when the new one has
    // none.
    _selectedSubTab.clear();
    if (!_subTabs.empty()) return OnClickSubTab(0);
    _uiStoreRefreshTimer->SetActive(false);
    // With no stores the view is still redrawn, so that the goods of the last store don't stay.
    UpdateScroll(true);
}

void UIStore::OnClickSubTab(int position) {
    const auto* store = Tables().Store_Option_Table().TryGetData(ItemAt(_subTabs, position));
    // The store is checked first, so a position without one leaves _tabIndex untouched. After that
    // the exchange records the new position, and a second click on the open tab does nothing.
    if (!store || std::exchange(_tabIndex, position) == position) return;
    for (int i = 0; const auto& tab : _uisubTab) tab->Active(i++ == position);
    UpdateTab(*store);
}

void UIStore::UpdateTab(const Store_Option_TableData& store) {
    // Has to be set before UpdateScroll, which finds the store and its goods through it.
    _selectedSubTab = store.tid;
    _uiStoreRefreshTimer->SetRefreshTimer(store);
    _paymenyRegulationObj->SetActive(store.store_payment_regulation == 1);
    _experienceObj->SetActive(store.tid == PieceStore);
    std::vector<std::string> tickets = {store.store_ticket_type_01, store.store_ticket_type_02,
                                        store.store_ticket_type_03};
    // Stores with fewer than three tickets leave columns empty; the top menu gets only the filled
    // ones.
    std::erase(tickets, "");
    UpdateTopMenu(Consts::HELP_LOCATION_TYPE::none, std::move(tickets));
    UpdateScroll(true);
}

// Rebuilds the goods of the open store. `resetPosition` is for a change of store and scrolls back
// to the top; otherwise the list stays where the player left it.
void UIStore::UpdateScroll(bool resetPosition) {
    const auto* store = Selected();
    // With no store selected the view for goods is used.
    const auto view = static_cast<StoreView>(store ? store->store_type : ToInt(StoreView::Goods));
    _cellDatas.clear();
    auto offered = Player().CheckExpiredTime(_selectedSubTab);
    // Last comes also what the player has got elsewhere.
    StableSort(offered, [](const auto* a, const auto* b) {
        // False sorts before true, so what can be bought comes first; the stable sort keeps the
        // given order within both halves.
        return StoreRules::IsSoldOut(*a) < StoreRules::IsSoldOut(*b);
    });
    for (const auto* goods : offered)
        _cellDatas.push_back(std::make_shared<StoreItemCellData>(StoreItemCellData{goods}));
    // Comes after the sort, so a cut drops sold-out goods first: of 8 with a count of 6 the last
    // two go. The smaller size is taken because growing the list would add null entries, and the
    // floor of 0 keeps a negative count from turning into a huge one.
    if (view == StoreView::Goods && store)
        _cellDatas.resize(std::min(
            _cellDatas.size(), static_cast<std::size_t>(std::max(Player().GetShowListCount(store->tid), 0))));

    // Above deliveries the bar is only shown where it leads somewhere else.
    _subtabsObj->SetActive(view != StoreView::Subscriptions || _subTabs.size() > 1);
    _storeSubscribe->SetActive(view == StoreView::Subscriptions);
    ShowFirst(_subscribeItems, static_cast<int>(_cellDatas.size()));
    // Deliveries stand in the layout instead of a scroll, so they are filled directly, and no more
    // of them than the layout has places.
    for (std::size_t i = 0; view == StoreView::Subscriptions && i < _cellDatas.size(); ++i)
        if (i < _subscribeItems.size()) _subscribeItems[i]->UpdateInfo(*_cellDatas[i]->storeData);
    for (const auto& [kind, list] : {std::pair{StoreView::Goods, _storeDefault},
                                     {StoreView::Heroes, _storeCharacter},
                                     {StoreView::Packages, _storePackage}}) {
        list->SetActive(view == kind);
        // The lists that don't fit the view are only hidden; their cells are not touched.
        if (view != kind) continue;
        list->ActivateCells(static_cast<int>(_cellDatas.size()));
        if (resetPosition) list->FocusLine(0);
    }
}

void UIStore::OnClickResetBtn() {
    const auto* store = Selected();
    if (!store) return;
    // The count is checked before the pop-up, so a player without refreshes left gets only the
    // message.
    if (Player().CheckRemainRefreshCount(store->tid) <= 0) return Toast("str_ui_shop_failed_refresh");
    UIManager::Instance()->Show<UIPopupStoreRefresh>({{UIOption::Data, store}});
}

void UIStore::OnClickGoCharacterGuide() { UIManager::Instance()->Show("UICharacterGuide"); }
void UIStore::OnClickMoreGuid() { UIManager::Instance()->Show<UIPopupStoreGuid>(); }

void UIStore::ShowUIPopupStoreBuyInfo(const Store_TableData& goods) {
    UIManager::Instance()->Show<UIPopupStoreBuyInfo>({{UIOption::Data, &goods}});
}

void UIStore::ShowUIPopupSubscribePopup(const Store_TableData& goods) {
    UIManager::Instance()->Show<UIPopupStoreSubscribe>({{UIOption::Data, &goods}});
}

void UIStore::ShowPurchaseUI(const Store_TableData& goods) {
    // A guest answers later, so `goods` must be a row that is still there then; anyone else sees
    // the pop-up at once.
    PaidProduct::AskGuest([&goods] { ShowUIPopupStoreBuyInfo(goods); });
}

// Tells the player that the purchase is complete and fetches his data anew beside it. `end` runs
// when he confirms the alert, not when the answers are in; a caller who needs the end of the event
// data can wait for the returned request.
RestRequest UIStore::CompletePurchase(const std::function<void()>& end) {
    UIManager::Instance()->ShowAlert({.title = ToTableText("str_ui_info_popup_title"),
                                      .message = ToTableText("str_store_purchase_complete_01"),
                                      .onClickOK = end});
    RestApiManager& session = Session();
    session.RequestStoreGetData(
        [&session](bool, ExtensionMethod::JToken stores) { session.SettingStoreItemsInfo(stores, false); });
    session.RequestPostGetData();
    session.GetUserData();
    // The event data holds the deliveries that DaysLeft reads, so the store is drawn again after
    // it. The result is ignored: the redraw comes after a failure too.
    return session.RequestGetEventData().WhenEnded([](bool) {
        if (auto* store = UIManager::Instance()->GetUI<UIStore>()) store->Redraw();
    });
}
