#pragma once

#include "screens/items/DecompositionRewardData.h"
#include "ui/lists/RecordCell.h"

class ItemCell;

// Something that is taken apart, or that taking things apart gives. A click takes the one out of the
// inventory's selection again, and opens the details of the other.
class DecompositionRewardCell final : public RecordCell<DecompositionRewardData> {
public:
    bool IsPick = false;

    void OnClickCell();

    FIELDS(DecompositionRewardCell, _cell)
    OPERATIONS(DecompositionRewardCell, OnClickCell)

private:
    void ShowRecord(DecompositionRewardData& record) override;

    Ref<ItemCell> _cell;
};
