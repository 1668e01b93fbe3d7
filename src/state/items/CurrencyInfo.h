#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <optional>
#include <string>
#include <string_view>

// How much the account has of each currency, by the names of Consts::TICKET_TYPE. Screens go through
// GameInfoManager, which also refreshes the counters.
class CurrencyInfo {
public:
    // None for a currency that the server never named.
    std::optional<int> GetCurrency(std::string_view key) const;
    void UpdateCurrency(const std::string& key, int currency) { _currencyDict.Set(key, currency); }
    // Only to a currency that is known. Action points stop at their cap.
    void AddCurrency(std::string_view key, int currency);
    // The "currency" of "datainfo", with its wrapping.
    void UpdateCurrency(JToken currencyData);

private:
    OrderedMap<std::string, int> _currencyDict;
};
