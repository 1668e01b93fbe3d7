#include "tables/items/Coupon_Table.h"

void Coupon_Table::UpdateData() {
    // Of two coupons with the same code the first one has it.
    for (const auto& coupon : DataArray())
        for (const auto& code : coupon.coupon_codes) _codes.Add(code, coupon.tid);
}
