/*
 * Takes a player from the click on a price to the outcome of the payment. Buy passes a row of
 * gates: payment must be possible here, the sale must still run, a guest must agree, and for goods
 * of the store the server is asked about the limit. Then Pay blocks the screen until the
 * platform's shop answers.
 */
#include "screens/store/PaidPurchase.h"

#include "core/Call.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/device/Purchases.h"
#include "net/RestApiManager.h"
#include "screens/store/UIStore.h"
#include "state/Shorthands.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

using namespace shorthands;
using ExtensionMethod::ToTableText;

bool PaidProduct::IsSaleOver() const {
    // A text that doesn't parse means no end. The very minute of the end already counts as over.
    const auto end = DateTime::ParseExact(saleEnd, "MM/dd/yyyy HH:mm");
    return end && *end <= ExtensionMethod::ServerNow();
}

void PaidProduct::TellSaleIsOver(const std::function<void()>& closePopup) {
    // All three ways out of the alert share this, so the player lands in the cash store however he
    // leaves it.
    const auto leave = [closePopup] {
        Call(closePopup);
        UIManager::Instance()->Show<UIStore>({{UIOption::Index, "cash"}});
    };
    UIManager::Instance()->ShowAlert({.title = ToTableText("str_ui_info_popup_title"),
                                      .message = ToTableText("str_store_sale_end_01"),
                                      .isUseDimdClose = true,
                                      .onClickOK = leave,
                                      .onClickClosed = leave,
                                      .onClickExit = leave});
}

bool PaidProduct::CanPay() {
    if (Purchases::Current().IsAvailable()) return true;
    Toast("str_store_money_deny_01");
    return false;
}

void PaidProduct::Buy(const std::function<void()>& bought, const std::function<void()>& saleOver) const {
    if (!CanPay()) return;
    if (IsSaleOver()) return TellSaleIsOver(saleOver);
    // The product is copied because the guest's answer and the server's come after Buy has
    // returned, when the caller's object may be gone.
    AskGuest([product = *this, bought] {
        if (!product.isStoreGoods) return product.Pay(bought);
        Session().RequestStoreLimitCheck(product.tid, [=](JToken) { product.Pay(bought); });
    });
}

void PaidProduct::AskGuest(const std::function<void()>& buy) {
    if (Session().GetLoginType(true) != LoginType::GUEST) return buy();
    UIManager::Instance()->ShowAlert({.alerType = Consts::AlerType::Middle,
                                      .buttonType = Consts::PopupButtonType::OK_CANCEL,
                                      .title = ToTableText("str_ui_info_popup_title"),
                                      .message = ToTableText("str_ui_guest_stoar_01"),
                                      .onClickOK = buy});
}

void PaidProduct::Pay(const std::function<void()>& bought) const {
    UIManager::Instance()->ShowUIBlockStore();
    Purchases::Current().Buy(tid, [bought](PurchaseOutcome outcome) {
        // The answer can come after the UI was torn down; then there is no block left to lift.
        if (!UIManager::IsInstance()) return;
        UIManager::Instance()->CloseUIBlockStore();
        // The block is lifted first, whatever the outcome. One that is neither Done nor Failed
        // ends without a message.
        if (outcome == PurchaseOutcome::Done) Call(bought);
        if (outcome == PurchaseOutcome::Failed) Toast("str_store_money_failed_01");
    });
}
