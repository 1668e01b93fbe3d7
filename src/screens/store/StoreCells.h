#pragma once

#include "ui/lists/RecordCell.h"

class Button;
class ExTMPUI;
class Image;
class ItemCell;
class RewardRow;
struct Store_TableData;

// Goods that a store lists.
struct StoreItemCellData {
    const Store_TableData* storeData = nullptr;
};

// The price of goods: in items, in money, a video, or nothing.
class UIStoreCost final : public Component {
public:
    // `adFree`: the player gets the goods without watching the video.
    void InitData(const Store_TableData& goods, Button* buyButton = nullptr, bool adFree = false);

    FIELDS(UIStoreCost, _costImg, _costText, _isPurchase)

private:
    Ref<Image> _costImg;
    Ref<ExTMPUI> _costText;
    bool _isPurchase = true;  // a store that only shows its goods turns it off
};

// Goods for items of the game, with how many are left.
class StoreItemCellDefault final : public RecordCell<StoreItemCellData> {
public:
    void OnClickItem();

    FIELDS(StoreItemCellDefault, _itemCell, _itemTitle, _buyCount, _buyObject, _uiStoreCost, _dimdObj,
           _reason)
    OPERATIONS(StoreItemCellDefault, OnClickItem)

private:
    void ShowRecord(StoreItemCellData& data) override;

    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _itemTitle;
    Ref<ExTMPUI> _buyCount;
    Ref<Object> _buyObject;
    Ref<UIStoreCost> _uiStoreCost;
    Ref<Object> _dimdObj;  // covers what can't be bought
    Ref<ExTMPUI> _reason;
};

// A package with its picture, a mark, and the time until its sale ends.
class StoreItemCellPackage final : public RecordCell<StoreItemCellData> {
public:
    void OnClickPackageItem();

    FIELDS(StoreItemCellPackage, _itemImg, _title, _uiStoreCost, _mark, _markPlate, _timerText, _dimd,
           _ablePurchaseObject, _ableBuyIndex)
    OPERATIONS(StoreItemCellPackage, OnClickPackageItem)

private:
    void ShowRecord(StoreItemCellData& data) override;
    void ShowMark(const std::string& mark);
    void ShowTimeLeft(const std::string& saleEnd);

    Ref<Image> _itemImg;
    Ref<ExTMPUI> _title;
    Ref<UIStoreCost> _uiStoreCost;
    Ref<ExTMPUI> _mark;
    Ref<Object> _markPlate;
    Ref<ExTMPUI> _timerText;
    Ref<Object> _dimd;  // sold out
    Ref<Object> _ablePurchaseObject;
    Ref<ExTMPUI> _ableBuyIndex;
};

// A delivery: what comes at once, what comes every day, and for how long it goes on. It stands in the layout
// of its store.
class StoreItemCellSubscribe final : public RecordCell<StoreItemCellData> {
public:
    void UpdateInfo(const Store_TableData& goods);
    void OnClickSubscribeItem();
    void OnClickDimdButton();

    FIELDS(StoreItemCellSubscribe, _itemTitle, _bannerImg, _remainIndex, _alreadyBuy, _buyButton,
           _uiStoreCost, _buttonDimd, _immItems, _dailyItems)
    OPERATIONS(StoreItemCellSubscribe, OnClickSubscribeItem, OnClickDimdButton)

private:
    void ShowRecord(StoreItemCellData& data) override { UpdateInfo(*data.storeData); }

    Ref<ExTMPUI> _itemTitle;
    Ref<Image> _bannerImg;
    Ref<ExTMPUI> _remainIndex;
    Ref<Object> _alreadyBuy;
    Ref<Button> _buyButton;
    Ref<UIStoreCost> _uiStoreCost;
    Ref<Object> _buttonDimd;  // it still runs for too long to be bought again
    Ref<RewardRow> _immItems;
    Ref<RewardRow> _dailyItems;
    const Store_TableData* _data = nullptr;
};

// A hero who can be invited, or a costume.
class StoreItemCharacter final : public RecordCell<StoreItemCellData> {
public:
    void OnClickPayItem();

    FIELDS(StoreItemCharacter, _itemIcon, _nameTMP, _limitCountTMP, _timeObj, _uiStoreCost, _dimd)
    OPERATIONS(StoreItemCharacter, OnClickPayItem)

private:
    void ShowRecord(StoreItemCellData& data) override;

    Ref<Image> _itemIcon;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _limitCountTMP;
    Ref<Object> _timeObj;  // the offer ends some day
    Ref<UIStoreCost> _uiStoreCost;
    Ref<Object> _dimd;  // the player has it
};
