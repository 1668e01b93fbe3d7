#pragma once

#include "ui/UIPopup.h"

#include <string>
#include <vector>

class ExTMPUI;
class Image;
class UICounter;
struct Item_Charge_TableData;

// Buys more of a ticket, or vigour. The price rises with the purchases of the day.
//
// Options: Tid (the ticket, such as "i_action_point").
class UIPopupPurchaseGoods final : public UIPopup {
public:
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickOkButton();

    const std::string& CurrentTicketType() const { return _currentTicketType; }
    int BuyMaxCount() const { return _buyMaxCount; }
    int TotalCost() const { return _totalCost; }

    FIELDS(UIPopupPurchaseGoods, _uiCounter, _titleTmp, _askTmp, _totayBuyRemainTmp, _targetIconImage,
           _currentAmountTmp, _afterAmountTmp, _totalCostTmp, _currencyTmp, _costTypeImageArray)
    OPERATIONS(UIPopupPurchaseGoods, OnClickOkButton)

private:
    void ShowAmounts(int chosen);
    bool SetData();
    void ShowTicket();
    void UpdateUI(int buyCount);
    int AffordableCount() const;

    Ref<UICounter> _uiCounter;
    Ref<ExTMPUI> _titleTmp;  // its text and that of the next take the ticket's name
    Ref<ExTMPUI> _askTmp;
    Ref<ExTMPUI> _totayBuyRemainTmp;
    Ref<Image> _targetIconImage;
    Ref<ExTMPUI> _currentAmountTmp;
    Ref<ExTMPUI> _afterAmountTmp;
    Ref<ExTMPUI> _totalCostTmp;
    Ref<ExTMPUI> _currencyTmp;
    std::vector<Ref<Image>> _costTypeImageArray;

    const Item_Charge_TableData* _currentChargeTableData = nullptr;
    std::string _currentTicketType;
    std::string _ticketName;
    int _purchased = 0;  // times in this period
    int _maxAmount = 0;  // the most of the ticket that the player may hold
    int _buyMaxCount = 0;
    int _totalCost = 0;
};
