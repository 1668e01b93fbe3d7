#pragma once

#include "core/consts/Content.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <string>

// A box that fills with items while the player is away. Times are on the server's clock.
class SupplyData {
public:
    DateTime ReceiveTime;        // when it was last emptied
    DateTime SupplyRefreshTime;  // when it is next filled
    OrderedMap<std::string, int> SupplyItems;
    int RewardCount = 0;  // the fills that it holds

    void Setup(JToken token);
    // Whether a fill is due.
    bool EnableUpdate() const;
    DateTime GetNextSuppyRefreshTime() const;
    // Whether there is something to take.
    bool IsRecieve() const;
};

// The supply boxes of the contents.
class SupplyInfo {
public:
    OrderedMap<Consts::CONTENTS_TYPE_ID, SupplyData> SupplyDatas;

    // The section "supplyinfo".
    void UpdateSupplyInfo(JToken token);
    // What waits in a content's box; none without a box.
    const OrderedMap<std::string, int>* GetSupplyDatas(Consts::CONTENTS_TYPE_ID type) const;
    // Whether the server has filled the box since it was last asked.
    bool IsRequestUpdate(Consts::CONTENTS_TYPE_ID key) const;
};
