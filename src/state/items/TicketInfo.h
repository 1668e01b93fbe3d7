#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <optional>
#include <string>
#include <string_view>

// How often the player has bought tickets and action points today.
class TicketInfo {
public:
    // Both take the members of the "ticket" of "datainfo". The first forgets the counts that they don't name.
    void SetTicketInfo(JToken members);
    void UpdateTicketInfo(JToken members);
    std::optional<int> TryGetPurchaseCount(std::string_view tid) const;

private:
    void Merge(JToken members, OrderedMap<std::string, int> counts);

    OrderedMap<std::string, int> _purchasedCounts;
};
