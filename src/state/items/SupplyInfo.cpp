/*
 * Keeps a supply box for each content and tells when it may be filled again. UpdateSupplyInfo
 * reads the server's state into the boxes, and the queries compare their times with the server's
 * clock.
 */
#include "state/items/SupplyInfo.h"

#include "core/TimeHelpers.h"
#include "state/Shorthands.h"
#include "tables/items/Supplies_Table.h"

#include <algorithm>

using namespace shorthands;

namespace {

TimeSpan SupplyInterval() {
    return TimeSpan::FromSeconds(std::int64_t{GameInfoManager::GetNextRefreshValue()});
}

}  // namespace

void SupplyData::Setup(JToken token) {
    const auto box = ServerMap::Of(token);
    box.Read("RC", RewardCount);
    box.Read("RT", ReceiveTime);
    box.Read("SRT", SupplyRefreshTime);
    box.Read("SI", SupplyItems);
}

bool SupplyData::EnableUpdate() const {
    const DateTime now = ExtensionMethod::ServerNow();
    // Both conditions must hold. With an interval of 600 seconds and a receipt at 12:00, the
    // answer is false until 12:10, and later still if the refresh time lies beyond that.
    return now - ReceiveTime >= SupplyInterval() && SupplyRefreshTime <= now;
}

DateTime SupplyData::GetNextSuppyRefreshTime() const { return SupplyRefreshTime + SupplyInterval(); }

bool SupplyData::IsRecieve() const {
    // One item with a count of 1 or more is enough; entries of 0 don't count.
    return std::ranges::any_of(SupplyItems, [](const auto& item) { return item.second >= 1; });
}

void SupplyInfo::UpdateSupplyInfo(JToken token) {
    ReadSection("supplyinfo", token, [&] {
        // A content that is named for the first time gets its box here; boxes that the server
        // doesn't name stay.
        for (const auto [content, box] : ServerMap::Of(token))
            SupplyDatas[ReadEnum<Consts::CONTENTS_TYPE_ID>(content, box)].Setup(box);
    });
}

const OrderedMap<std::string, int>* SupplyInfo::GetSupplyDatas(Consts::CONTENTS_TYPE_ID type) const {
    const SupplyData* box = SupplyDatas.Find(type);
    // Null means that the content has no box, unlike a box without items.
    return box ? &box->SupplyItems : nullptr;
}

bool SupplyInfo::IsRequestUpdate(Consts::CONTENTS_TYPE_ID key) const {
    const SupplyData* box = SupplyDatas.Find(key);
    const int mostFills = Tables().Supplies_Table().GetTimeValue(Player().GetSupplyLevel());
    // The refresh time must have passed and fills must be left: with a limit of 3 at the player's
    // supply level, a count of 2 still allows a request and 3 does not.
    return box && box->SupplyRefreshTime < ExtensionMethod::ServerNow() && box->RewardCount < mostFills;
}
