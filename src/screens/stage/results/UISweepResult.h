/*
 * Declares the panel that takes the rewards of a sweep as one list for each run and keeps two
 * lists of its own: cell data for the rows of the scroll, and the summed items, which outside code
 * reads through Totals().
 */
#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

class ExTMPUI;
class ItemCell;
class RecycleScroll;
struct ItemCellData;
struct Stage_TableData;
struct SweepRewardCellData;

// The rewards of a sweep, run by run and summed up.
class UISweepResult final : public Component {
public:
    using Runs = std::vector<SharedList<ItemCellData>>;

    void Init();
    void SetDatas(const Runs& runs);
    void Show(const Stage_TableData& stage);
    // In the order in which the items first came.
    const SharedList<ItemCellData>& Totals() const { return _totalFinalItemDatas; }

    void OnClickSweepRewardDetail();

    FIELDS(UISweepResult, _detailButtonObj, _stageNameTMP, _scroll, _finalItemCells)
    OPERATIONS(UISweepResult, OnClickSweepRewardDetail)

private:
    void AddToTotals(const ItemCellData& reward);

    Ref<Object> _detailButtonObj;
    Ref<ExTMPUI> _stageNameTMP;
    Ref<RecycleScroll> _scroll;
    std::vector<Ref<ItemCell>> _finalItemCells;
    SharedList<SweepRewardCellData> _cellDatas;
    // Totals() returns a reference to this very list, so a caller who needs it longer than the
    // component lives has to copy it.
    SharedList<ItemCellData> _totalFinalItemDatas;
};
