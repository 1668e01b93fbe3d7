#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class RecycleScroll;
struct ItemCellData;
struct Stage_TableData;

// Gives a list of item tiles its records, which have to outlive it. A tap on a tile opens the item's pop-up.
void ShowItemList(RecycleScroll& list, SharedList<ItemCellData>& items);

// What a stage gives, each item of a group once: first what its first clear brings, while that is to come.
class UIStageRewardInfo final : public Component {
public:
    void Show(const Stage_TableData& stage);
    const SharedList<ItemCellData>& Rewards() const { return _rewardCellDatas; }

    void init();

    FIELDS(UIStageRewardInfo, _rewardScroll, _onlyOneFirstReward)

private:
    SharedList<ItemCellData> FirstRewards(const Stage_TableData& stage) const;

    Ref<RecycleScroll> _rewardScroll;
    bool _onlyOneFirstReward = false;
    SharedList<ItemCellData> _rewardCellDatas;
    const Stage_TableData* _stage = nullptr;
};
