#pragma once

#include "core/SharedList.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>
#include <vector>

class ExTMPUI;
class RecycleScroll;
class StoreItemCellSubscribe;
class UIPvpTab;
class UITabMenu;
struct StoreItemCellData;
struct Store_Option_TableData;
struct Store_TableData;

// Counts down to the next goods of a store, beside the button that has them changed at once.
class UIStoreRefreshTimer final : public Component {
public:
    void SetRefreshTimer(const Store_Option_TableData& store);

    FIELDS(UIStoreRefreshTimer, _refreshBtn, _resetTimer)

private:
    Routine CountDown(DateTime end);

    Ref<Object> _refreshBtn;
    Ref<ExTMPUI> _resetTimer;
    RoutineSlot _countdown;
};

// The stores: a column of main tabs, the stores of the chosen one above, and its goods in the way that suits
// them. There are two such screens, one for what the game gives and one with packages.
//
// Options: Index ("none" or "cash"), Tid (a store to open; then its main tab decides).
class UIStore final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    const std::string& SelectedTab() const { return _selectedSubTab; }
    // Lists the goods of the selected store anew.
    void Redraw() { UpdateScroll(false); }
    // The same, with a new countdown: other screens and resets end the old one.
    void RefreshSelectedStore();

    void OnClickMainTab(int position);
    void OnClickSubTab(int position);
    void OnClickResetBtn();
    void OnClickGoCharacterGuide();
    void OnClickMoreGuid();

    static void ShowUIPopupStoreBuyInfo(const Store_TableData& goods);
    static void ShowUIPopupSubscribePopup(const Store_TableData& goods);
    // The same as the first, but a guest is warned before.
    static void ShowPurchaseUI(const Store_TableData& goods);
    // Thanks the player for what he has bought with money, and asks for all that it may have changed: the
    // game knows of it when the request has ended. The screen may be closed by then.
    static RestRequest CompletePurchase(const std::function<void()>& end = {});

    FIELDS(UIStore, _uiTabMenu, _uisubTab, _storeDefault, _storeSubscribe, _storePackage, _storeCharacter,
           _subscribeItems, _subtabsObj, _paymenyRegulationObj, _experienceObj, _uiStoreRefreshTimer)
    OPERATIONS(UIStore, OnClickSubTab, OnClickResetBtn, OnClickGoCharacterGuide, OnClickMoreGuid)

private:
    void SetStoreMainTabs(const std::string& classification);
    void SetSubTabsUI();
    void UpdateTab(const Store_Option_TableData& store);
    void UpdateScroll(bool resetPosition);
    const Store_Option_TableData* Selected() const;

    Ref<UITabMenu> _uiTabMenu;
    std::vector<Ref<UIPvpTab>> _uisubTab;
    // One for each way to show goods.
    Ref<RecycleScroll> _storeDefault;
    Ref<Object> _storeSubscribe;
    Ref<RecycleScroll> _storePackage;
    Ref<RecycleScroll> _storeCharacter;
    std::vector<Ref<StoreItemCellSubscribe>> _subscribeItems;
    Ref<Object> _subtabsObj;
    Ref<Object> _paymenyRegulationObj;
    Ref<Object> _experienceObj;  // the way to the heroes' try-outs
    Ref<UIStoreRefreshTimer> _uiStoreRefreshTimer;

    SharedList<StoreItemCellData> _cellDatas;
    std::vector<std::string> _mainTabs;  // rows of the Store_MainOption table
    std::vector<std::string> _subTabs;   // rows of the Store_Option table
    std::string _selectedSubTab;
    int _selectedMainTab = 0;
    int _tabIndex = -1;
};
