#pragma once

#include <functional>
#include <string>

// What is sold for real money. Every button that asks for money goes this way, so that each asks guests first
// and gives the screen back whatever the outcome.
struct PaidProduct {
    std::string tid;
    std::string saleEnd;        // as a row of the store has it; empty: no end
    bool isStoreGoods = false;  // the server says first whether the player may have one more

    bool IsSaleOver() const;
    // Tells the player that the sale is over and leads him to the store.
    static void TellSaleIsOver(const std::function<void()>& closePopup = {});
    // Whether anything can be paid here; if not, the player is told.
    static bool CanPay();

    // `bought` runs when the server has what it needs to give the product; `saleOver` when it is too late.
    void Buy(const std::function<void()>& bought, const std::function<void()>& saleOver = {}) const;
    // Warns a guest, whose purchases are lost with his device; everybody else goes on at once.
    static void AskGuest(const std::function<void()>& buy);

private:
    void Pay(const std::function<void()>& bought) const;
};
