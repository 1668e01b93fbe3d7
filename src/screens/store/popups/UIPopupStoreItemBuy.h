#pragma once

#include "ui/UIPopup.h"

class ExTMPUI;
class Image;
class ItemCell;
class UICounter;
struct Reward_TableData;
struct Store_TableData;

// Asks how many of some goods to buy, and buys them.
//
// Options: Data (the goods), OnClickOk (after the purchase), Bool (goods for a video are free), Action (shows
// the video).
class UIPopupStoreItemBuy final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickBuyBtn();

    FIELDS(UIPopupStoreItemBuy, _itemCell, _ableBuyObj, _ableBuyIndex, _itemName, _itemHoldCount, _uiCounter,
           _itemExplain, _costTypeIcon, _totalCostTxt, _currentCost, _currentTypeIcon, _currentCostTxt)
    OPERATIONS(UIPopupStoreItemBuy, OnClickBuyBtn)

private:
    bool IsForItems() const;
    // 0: any number.
    int MostAtOnce() const;
    int MostToBuy() const;
    int MostInStock() const;
    void ShowAmounts(int chosen);
    void SetItemInfoLeft();
    void SetItemExplain();
    void SetItemCostUI();
    void UpdateUICounter(int count);
    void Buy(int count);

    Ref<ItemCell> _itemCell;
    Ref<Object> _ableBuyObj;
    Ref<ExTMPUI> _ableBuyIndex;
    Ref<ExTMPUI> _itemName;
    Ref<ExTMPUI> _itemHoldCount;
    Ref<UICounter> _uiCounter;
    Ref<ExTMPUI> _itemExplain;
    Ref<Image> _costTypeIcon;
    Ref<ExTMPUI> _totalCostTxt;
    Ref<Object> _currentCost;  // how much of the price's item the player has
    Ref<Image> _currentTypeIcon;
    Ref<ExTMPUI> _currentCostTxt;

    const Store_TableData* _data = nullptr;
    const Reward_TableData* _rewardTableData = nullptr;
    std::function<void()> _adAction;
    bool _adfree = false;
    int _holdAmount = 0;
    int _totalCost = 0;
};
