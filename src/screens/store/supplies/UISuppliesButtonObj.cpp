#include "screens/store/supplies/UISuppliesButtonObj.h"

#include "net/RestApiManager.h"
#include "screens/store/supplies/SupplyBox.h"
#include "screens/store/supplies/UIPopupSupply.h"
#include "state/Shorthands.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UISuppliesButtonObj::Init() {
    Player().SetCurrentSupplyLevel(Player().GetSupplyLevel());
    UpdateUI();
    if (!_refresh.Running()) _refresh.Restart(*this, SetRecieveGauage());
}

void UISuppliesButtonObj::UpdateUI() {
    const bool isOpen = Player().IsOpendSupplies();
    _lockedObj->SetActive(!isOpen);
    _maxObj->SetActive(isOpen && SupplyBox::IsFull());
    _normalObj->SetActive(!_maxObj->ActiveSelf());
    _percentageTMP->SetText(isOpen ? SupplyBox::Percent() : "0%");
}

// A full box needs no more fills, and a claim calls `Init` again. The open pop-up asks for itself. After a
// request that failed the lobby tries again when it is next shown.
Routine UISuppliesButtonObj::SetRecieveGauage() {
    while (Player().IsOpendSupplies() && !SupplyBox::IsFull()) {
        co_await RealSeconds(std::max(SupplyBox::SecondsToNextFill(), 1.0f));
        if (!SupplyBox::IsDue() || UIManager::Instance()->IsInSight("UIPopupSupply")) continue;
        const RestRequest request = Session().RequestSupplyUpdate(SupplyBox::ClanId());
        co_await Until([request] { return request.Ended(); });
        if (!request.Answered()) co_return;
        UpdateUI();
    }
}

void UISuppliesButtonObj::OnClickSupply() {
    if (!Player().IsOpendSupplies()) return;
    const auto open = [] { UIManager::Instance()->Show<UIPopupSupply>(); };
    if (!SupplyBox::IsDue()) return open();
    Session().RequestSupplyUpdate(SupplyBox::ClanId(), [open](JToken) { open(); });
}

void UISuppliesButtonObj::OnClickSupplyDimd() { Toast("str_ui_supply_con_open_01"); }
