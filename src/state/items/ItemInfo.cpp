/*
 * Holds a stack's amount within its limit and has the player drop the stack when it runs out.
 */
#include "state/items/ItemInfo.h"

#include "engine/base/Numbers.h"
#include "state/Shorthands.h"
#include "tables/items/Item_Table.h"

#include <algorithm>
#include <cstdint>

using namespace shorthands;

ItemInfo::ItemInfo(std::string tid, int amount) : ItemInfo(std::move(tid), {}, amount) {}

// The row is looked up by the member Tid, since the parameter has been moved from; Tid must stay
// declared before ItemData.
ItemInfo::ItemInfo(std::string tid, std::string uid, int amount)
    : Tid(std::move(tid)),
      Uid(std::move(uid)),
      ItemData(Tables().Item_Table().TryGetData(Tid)),
      Amount(amount) {
    // Other items keep the limit of 1, so adding 3 to 1 leaves 1.
    if (ItemData && ItemData->item_overlap == Consts::ITEM_OVERLAP::Stack) MaxAmount = StackLimit;
}

void ItemInfo::AddAmount(int amount) {
    SetAmount(std::min(SaturatingCast<int>(std::int64_t{Amount} + amount), MaxAmount));
}

void ItemInfo::SetAmount(int amount) {
    Amount = amount;
    if (amount == 0) RemoveItem();
}

// The id is copied, since this record may not outlive its removal.
void ItemInfo::RemoveItem() { Player().RemoveItem(std::string(Uid)); }
