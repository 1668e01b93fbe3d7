#pragma once

#include "ui/UIPopup.h"

class ExTMPUI;
class Image;
class RewardRow;
class UIStoreCost;
struct Costume_TableData;
struct Store_TableData;

// The pop-ups that present what is free or sold for money.

// What both a package and a delivery do: they cost nothing or money, and the store shows what is left.
class StoreOffer : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void OnClickPurchase();

protected:
    // Fills the pop-up for its goods.
    virtual void UpdateUI() = 0;
    // Their own picture, or else that of the first item.
    void ShowPicture(Image& image) const;

    const Store_TableData* _data = nullptr;
};

// Everything in a package.
//
// Options: Data (the goods).
class UIPopupStoreBuyInfo : public StoreOffer {
public:
    FIELDS(UIPopupStoreBuyInfo, _itemExplain, _rewards, _dailyRewardArea, _dailyRewards, _productImg,
           _productName, _productCount, _uiStoreCost)
    OPERATIONS(UIPopupStoreBuyInfo, OnClickPurchase)

protected:
    void UpdateUI() override;

private:
    Ref<ExTMPUI> _itemExplain;
    Ref<RewardRow> _rewards;
    Ref<Object> _dailyRewardArea;
    Ref<RewardRow> _dailyRewards;
    Ref<Image> _productImg;
    Ref<ExTMPUI> _productName;
    Ref<ExTMPUI> _productCount;
    Ref<UIStoreCost> _uiStoreCost;
};

// The same for a delivery, which may also spare the player the videos.
class UIPopupStoreSubscribe final : public UIPopupStoreBuyInfo {
public:
    FIELDS(UIPopupStoreSubscribe, _deleteADObj)

private:
    void UpdateUI() override;

    Ref<Object> _deleteADObj;
};

// A costume that is sold.
//
// Options: Data (the row of the costume), Data2 (the goods).
class UISkinInfoPopup final : public StoreOffer {
public:
    void Show(const UIOptions& options) override;
    // Tries the costume on.
    void OnClickInfo();

    FIELDS(UISkinInfoPopup, _mainImg, _nameTMP, _infoTMP, _characterNameTMP, _characterImg, _ownedTMP,
           _uiStoreCost)
    OPERATIONS(UISkinInfoPopup, OnClickPurchase, OnClickInfo)

private:
    void UpdateUI() override;

    Ref<Image> _mainImg;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _infoTMP;
    Ref<ExTMPUI> _characterNameTMP;
    Ref<Image> _characterImg;
    Ref<ExTMPUI> _ownedTMP;
    Ref<UIStoreCost> _uiStoreCost;
    const Costume_TableData* _costume = nullptr;
};

// These show just what their layout says.
class UIPopupStoreGuid final : public UIPopup {};
class UIPopupStoreBuySuccess final : public UIPopup {};
class UIPopupStoreBuyFail final : public UIPopup {};
