/*
 * Checks a typed coupon against the local table and lets the server redeem it. Unknown and expired
 * codes are turned down here without a request; that a code was used before is learned only from
 * the server. Both sources go through ShowAlert, which maps their numbers to one set of texts.
 */
#include "screens/social/profile/UIInputCouponPopup.h"

#include "core/Cases.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/InputField.h"
#include "net/RestApiManager.h"
#include "screens/store/daily/UIPost.h"
#include "state/Shorthands.h"
#include "tables/items/Coupon_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

using namespace shorthands;

namespace {

constexpr int ExpiredCoupon = 210;
constexpr int UsedCoupon = 220;
constexpr int UnknownCoupon = 230;

}  // namespace

void UIInputCouponPopup::Show() {
    SetActive(true);
    _couponcodeInput->SetText("");
}

void UIInputCouponPopup::OnClickUseCoupon() {
    // A second tap during a request would otherwise replace it.
    if (!_request.Ended()) return;
    const std::string code = _couponcodeInput->GetText();
    const Coupon_Table& coupons = Tables().Coupon_Table();
    const auto* coupon = coupons.TryGetData(coupons.GetTid(code));
    if (!coupon) return ShowAlert(UnknownCoupon);
    // The end is moved on by nine hours to match the server's clock: 12/31/2024 15:00 is compared
    // as 01/01/2025 00:00. Without a readable end the coupon is not held to be expired here.
    const auto endInUtc = DateTime::ParseExact(coupon->coupon_time, "MM/dd/yyyy HH:mm");
    if (endInUtc && endInUtc->AddHours(9) < ExtensionMethod::ServerNow()) return ShowAlert(ExpiredCoupon);

    _request = Session().RequestUseCoupon(coupon->tid, code, &UIInputCouponPopup::ShowAlert, [] {
        // Who has come from the mailbox finds the letter there.
        if (UIPost* mailbox = UIManager::Instance()->GetUI<UIPost>()) mailbox->UpdateUI();
        UIManager::Instance()->ShowAlert(
            {.title = ExtensionMethod::ToTableText("str_option_use_coupon_04"),
             .message = ExtensionMethod::ToTableText("str_option_use_coupon_05")});
    });
}

void UIInputCouponPopup::ShowAlert(std::int64_t code) {
    const std::string text = CaseOf<const char*>(code,
                                                 {{ExpiredCoupon, "str_option_use_coupon_07"},
                                                  {UsedCoupon, "str_option_use_coupon_08"},
                                                  {UnknownCoupon, "str_option_use_coupon_06"}},
                                                 "");
    // A number without a text of its own shows nothing.
    if (!text.empty()) Toast(text);
}
