#pragma once

#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <string>
#include <vector>

class ExButton;
class ExTMPUI;
class Image;
class ItemCell;
class RecycleScroll;
struct Store_TableData;

// A tab of an event's store or quests.
class UIEventMenuTab final : public Component {
public:
    // Leaves it off, and with the ornament that parts it from the next tab.
    void InitData(const std::string& title);
    void On(bool isOn);
    void SetDecoUI(bool isOn) { _deco->SetActive(isOn); }
    ExButton* Button() const { return _button; }

    FIELDS(UIEventMenuTab, _deco, _on, _off, _onIndex, _offIndex, _button)

private:
    Ref<Object> _deco;
    Ref<Object> _on;
    Ref<Object> _off;
    Ref<ExTMPUI> _onIndex;  // the title in either look
    Ref<ExTMPUI> _offIndex;
    Ref<ExButton> _button;
};

struct EventStoreItemCellData {
    const Store_TableData* StoreData = nullptr;
};

// Goods of an event's store with their price and how many are left. A click offers to buy them.
class EventStoreItemCell final : public RecordCell<EventStoreItemCellData> {
public:
    void OnClickItemCell();

    FIELDS(EventStoreItemCell, _itemCell, _name, _counter, _price, _priceIcon, _counterObj, _dimd)
    OPERATIONS(EventStoreItemCell, OnClickItemCell)

private:
    void ShowRecord(EventStoreItemCellData& data) override;

    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _counter;
    Ref<ExTMPUI> _price;
    Ref<Image> _priceIcon;
    Ref<Object> _counterObj;
    Ref<Object> _dimd;  // sold out
};

// The store of an event, with a tab for each of its parts.
//
// Options: Tid (of a row of the Store_MainOption table).
class UIEventStore final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickTab(int index);
    // Lists the goods of the tab anew.
    void UpdateData();

    FIELDS(UIEventStore, _scroll, _tabs)

private:
    void UpdateTabData(const std::string& mainOptionTid);

    Ref<RecycleScroll> _scroll;
    std::vector<Ref<UIEventMenuTab>> _tabs;
    SharedList<EventStoreItemCellData> _cellDatas;
    std::vector<std::string> _tabIds;  // rows of the Store_Option table
    int _tabIndex = -1;
};
