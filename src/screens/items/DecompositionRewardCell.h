#pragma once

#include "screens/items/DecompositionRewardData.h"
#include "ui/lists/RecordCell.h"

class ItemCell;

// Something that is taken apart, or that taking things apart gives. A click takes it out of the inventory's
// selection again.
class DecompositionRewardCell final : public RecordCell<DecompositionRewardData> {
public:
    void OnClickCell();

    FIELDS(DecompositionRewardCell, _cell)

private:
    void ShowRecord(DecompositionRewardData& record) override;

    Ref<ItemCell> _cell;
};
