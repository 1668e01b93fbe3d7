#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string_view>
#include <vector>

class HorizontalLayoutGroup;
class ItemCell;
class ScrollView;
struct ItemCellData;

// A few rewards side by side. It begins with one tile below it and makes more of it as they are needed.
class RewardRow final : public Component {
public:
    void Show(const SharedList<ItemCellData>& rewards);
    // The same in a narrow strip, which can be scrolled as soon as they don't fit.
    void ShowInStrip(const SharedList<ItemCellData>& rewards, ScrollView& strip,
                     HorizontalLayoutGroup& layout);
    // The rows of a reward group, each with its least amount.
    void ShowGroup(std::string_view groupId);
    // The same for what is still to come, of which the player may have something already.
    void ShowComing(std::string_view groupId);
    // Makes the tiles as large as they fit into the row side by side.
    void FitTiles();
    // All tiles so far, hidden ones too.
    const std::vector<Ref<ItemCell>>& ItemCells();

private:
    void CreateCell(std::size_t count);

    std::vector<Ref<ItemCell>> _itemCells;
};
