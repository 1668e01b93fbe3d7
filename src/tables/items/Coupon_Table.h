#pragma once

#include "tables/BaseTable.h"
#include "tables/items/OfferRows.h"

// The coupons.
class Coupon_Table : public BaseTable<Coupon_TableData> {
public:
    // The coupon that a code redeems; empty for an unknown code.
    std::string GetTid(std::string_view couponCode) const { return _codes.Get(couponCode); }

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, std::string> _codes;
};
