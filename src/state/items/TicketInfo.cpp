/*
 * Keeps a purchase count for each currency from the server's "ticket" members; both entry points
 * share Merge and differ only in the map that it starts from, an empty one or a copy of the held
 * counts.
 */
#include "state/items/TicketInfo.h"

#include "state/helpers/ItemHelpers.h"

void TicketInfo::SetTicketInfo(JToken members) { Merge(members, {}); }
void TicketInfo::UpdateTicketInfo(JToken members) { Merge(members, _purchasedCounts); }

void TicketInfo::Merge(JToken members, OrderedMap<std::string, int> counts) {
    ReadSection("ticket", members, [&] {
        for (const auto [code, count] : ServerMap(members)) {
            const bool isTime = code == "T" || code == "NRT";
            if (!isTime) counts.Set(Utils::ServerKeyToCurrency(code), ExtensionMethod::N_Int(count));
        }
        // Assigned last, so a read that throws partway leaves the old counts whole.
        _purchasedCounts = std::move(counts);
    });
}

std::optional<int> TicketInfo::TryGetPurchaseCount(std::string_view tid) const {
    const int* count = _purchasedCounts.Find(tid);
    return count ? std::optional(*count) : std::nullopt;
}
