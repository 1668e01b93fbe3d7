/*
 * Keeps the currency amounts, adding to known ones within limits and passing the server's list on
 * through the player.
 */
#include "state/items/CurrencyInfo.h"

#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"

#include <algorithm>

using namespace shorthands;

std::optional<int> CurrencyInfo::GetCurrency(std::string_view key) const {
    const int* amount = _currencyDict.Find(key);
    return amount ? std::optional(*amount) : std::nullopt;
}

void CurrencyInfo::AddCurrency(std::string_view key, int currency) {
    // The sum is made in 64 bits, so that it stops at the bounds of int instead of wrapping. With
    // a cap of 100, 95 action points plus 10 give 100.
    int* amount = _currencyDict.Find(key);
    if (!amount) return;
    *amount = SaturatingCast<int>(std::int64_t{*amount} + currency);
    if (key == NameOf(Consts::TICKET_TYPE::i_action_point))
        *amount = std::min(*amount, Player().ActionMaxCount);
}

void CurrencyInfo::UpdateCurrency(JToken currencyData) {
    ReadSection("currency", currencyData, [&] {
        for (const auto [code, amount] : ServerMap::Of(currencyData))
            Player().UpdateCurrency(Utils::ServerKeyToCurrency(code), ExtensionMethod::N_Int(amount));
    });
}
