/*
 * Answers questions about the player's supplies from the player state and the tables, and stores
 * nothing itself. Content takes the first entry of the supply data and Find looks that entry up;
 * the fill count, the due test and the countdown build on the two. Results follow the state, so
 * they may differ between calls.
 */
#include "screens/store/supplies/SupplyBox.h"

#include "core/TimeHelpers.h"
#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/items/SupplyInfo.h"
#include "tables/items/Supplies_Table.h"

using namespace shorthands;

const SupplyData* SupplyBox::Find() { return Player().SupplyInfo.SupplyDatas.Find(Content()); }

Consts::CONTENTS_TYPE_ID SupplyBox::Content() {
    const auto& boxes = Player().SupplyInfo.SupplyDatas;
    return boxes.empty() ? Consts::CONTENTS_TYPE_ID::none : boxes.begin()->first;
}

int SupplyBox::Fills() { return Find() ? Find()->RewardCount : 0; }
int SupplyBox::Room() { return Tables().Supplies_Table().GetTimeValue(Player().GetSupplyLevel()); }
// Without the first test, 0 fills in 0 places would count as full.
bool SupplyBox::IsFull() { return Room() > 0 && Fills() >= Room(); }

std::string SupplyBox::Percent() {
    // 10 fills in 8 places give 1.25, which the cap below turns from 125 into 100. No room gives 0
    // instead of a division by zero.
    const float share = Room() > 0 ? static_cast<float>(Fills()) / static_cast<float>(Room()) : 0;
    return fmt::format("{}%", std::min(RoundToInt(share * 100), 100));
}

bool SupplyBox::IsDue() {
    return Player().IsOpendSupplies() && Player().SupplyInfo.IsRequestUpdate(Content()) &&
           Find()->EnableUpdate();
}

float SupplyBox::SecondsToNextFill() {
    if (!Find()) return 0;
    const double left = ExtensionMethod::GetRemainTime(Find()->SupplyRefreshTime).TotalSeconds();
    // 0.2 seconds left count as 1, and a time already past counts as 0.
    return static_cast<float>(std::max(std::ceil(left), 0.0));
}

std::string SupplyBox::ClanId() { return Player().ClanInfo.GetUserClanId(); }
