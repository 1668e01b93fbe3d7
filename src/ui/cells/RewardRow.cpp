/*
 * Lays out rewards in a row of tiles that are reused from one call to the next. Each way of
 * showing them first has CreateCell provide enough tiles and then fills them by index; ShowComing
 * and ShowInStrip do so through Show. The tiles are gathered from the children on first use and
 * the list only grows. FitTiles counts the visible tiles, so it belongs after the row is filled.
 */
#include "ui/cells/RewardRow.h"

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "state/helpers/RewardHelpers.h"
#include "tables/items/Reward_Table.h"
#include "ui/cells/ItemCell.h"

#include <algorithm>

using namespace shorthands;

const std::vector<Ref<ItemCell>>& RewardRow::ItemCells() {
    if (_itemCells.empty())
        for (ItemCell* tile : GetObject().GetAllInChildren<ItemCell>()) _itemCells.emplace_back(tile);
    return _itemCells;
}

// Leaves this many tiles in sight.
void RewardRow::CreateCell(std::size_t count) {
    // The call to ItemCells also fills _itemCells for the loop below. At least one tile must exist
    // as the pattern for copies, or at(0) throws.
    const ItemCell& first = *ItemCells().at(0);
    while (_itemCells.size() < count)
        _itemCells.emplace_back(&Instantiate(first, first.GetObject().Parent()));
    // With 3 tiles, a count of 5 makes 2 more; a later count of 2 keeps all 5 in the list for
    // reuse.
    ShowFirst(_itemCells, static_cast<int>(count));
}

void RewardRow::Show(const SharedList<ItemCellData>& rewards) {
    CreateCell(rewards.size());
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        _itemCells[i]->ShowReward(rewards[i]->Tid, rewards[i]->ItemType, rewards[i]->RewardAmount);
        // The parameter says whether the stage is cleared, hence the negation: IsFirst passes
        // false, which shows the mark.
        _itemCells[i]->SetIsFirstReward(!rewards[i]->IsFirst);
    }
}

void RewardRow::ShowInStrip(const SharedList<ItemCellData>& rewards, ScrollView& strip,
                            HorizontalLayoutGroup& layout) {
    constexpr std::size_t inSight = 3;
    // Three rewards stay clamped without padding; a fourth makes the strip elastic and adds 30 at
    // the right.
    const bool scrolls = rewards.size() > inSight;
    Show(rewards);
    strip.movement = scrolls ? ScrollMovement::Elastic : ScrollMovement::Clamped;
    // Back to the start, as the strip may still be scrolled from earlier rewards.
    strip.SetHorizontalPosition(0);
    layout.padding.right = scrolls ? 30 : 0;
}

void RewardRow::ShowGroup(std::string_view groupId) {
    const auto& rewards = Tables().Reward_Table().GetDatas(groupId);
    CreateCell(rewards.size());
    for (std::size_t i = 0; i < rewards.size(); ++i) _itemCells[i]->ShowReward(*rewards[i]);
}

void RewardRow::ShowComing(std::string_view groupId) {
    auto rewards = Utils::ToItemCellDatas(groupId);
    // Changes the list in place, so it must come before Show reads it.
    Utils::ReplaceOwned(rewards);
    Show(rewards);
}

void RewardRow::FitTiles() {
    const auto shown = static_cast<float>(
        std::ranges::count_if(ItemCells(), [](const auto& tile) { return tile->ActiveSelf(); }));
    const glm::vec2 room = RectTransform::Of(GetObject()).Size();
    const float gaps = GetObject().Get<HorizontalLayoutGroup>()->spacing * (shown - 1);
    // Three tiles in a room of 320 by 120 with spacing 10 leave (320 - 20) / 3 = 100, which is
    // below the height, so the side is 100. The lower bound of 1 avoids dividing by zero when no
    // tile is visible.
    const float side = std::min(room.y, (room.x - gaps) / std::max(shown, 1.0f));
    for (const auto& tile : ItemCells()) RectTransform::Of(tile->GetObject()).SetSize({side, side});
}
