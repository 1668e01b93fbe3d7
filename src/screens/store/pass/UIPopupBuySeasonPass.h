#pragma once

#include "core/SharedList.h"
#include "ui/UIPopup.h"

#include <string>

class ExTMPUI;
class RecycleScroll;
class RewardRow;
struct RewardCellData;

// One way to buy a pass: what it brings, and its price or that the player has it.
class SeasonPassBuyCell final : public Component {
public:
    void Init();
    void Show(const std::string& productTid);
    void OnClickBuyPassButton();
    std::function<void()> OnPurchase;

    FIELDS(SeasonPassBuyCell, _rewards, _recycleScroll, _priceTmp, _purchaseBefore, _purchaseAfter)
    OPERATIONS(SeasonPassBuyCell, OnClickBuyPassButton)

private:
    void Buy();

    Ref<RewardRow> _rewards;            // what comes at once with the premium pass
    Ref<RecycleScroll> _recycleScroll;  // what the levels of a paid track give
    SharedList<RewardCellData> _dataList;
    Ref<ExTMPUI> _priceTmp;
    Ref<Object> _purchaseBefore;
    Ref<Object> _purchaseAfter;
    std::string _tid;
};

// Offers a pass alone and with its premium rewards.
//
// Options: GroupId (the pass), Action (after a purchase).
class UIPopupBuySeasonPass final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnPassPurchase();

    FIELDS(UIPopupBuySeasonPass, _normalPassCell, _premiumPassCell)

private:
    void UpdateUI();

    Ref<SeasonPassBuyCell> _normalPassCell;
    Ref<SeasonPassBuyCell> _premiumPassCell;
    std::string _groupId;
    std::function<void()> _onPassPurchased;
};

// What a kind of pass is good for.
//
// Options: Tid (the pass).
class SarnPassDescPopup final : public UIPopup {
public:
    void Show(const UIOptions& options) override;

    FIELDS(SarnPassDescPopup, _name, _description)

private:
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _description;
};

// Gives every pass on sale experience; content calls it.
class SarnPassExp final : public Component {
public:
    void GetPassExp(int exp);

    OPTIONAL_OPERATIONS(SarnPassExp, GetPassExp)
};
