#pragma once

#include "ui/lists/RecordCell.h"

#include <vector>

class ExTMPUI;
class RectTransform;
class UIConditionItem;
class UIContentLcok;
struct Stage_TableData;

struct StageNodeCellData {
    const Stage_TableData* StageData = nullptr;
    bool IsLastStage = false;
    bool IsSelected = false;
};

// A stage on the map of a chapter, with its stars and the way on to the next one.
class StageNodeCell final : public RecordCell<StageNodeCellData> {
public:
    void OnClickStageNode();
    void OnClickLock();

    FIELDS(StageNodeCell, _node, _stageNoTMP, _bossObj, _nextLine, _selected, _uiContentLock, _stars, _wave)
    OPERATIONS(StageNodeCell, OnClickStageNode, OnClickLock)

private:
    void ShowRecord(StageNodeCellData& node) override;
    void FollowPath();

    Ref<RectTransform> _node;
    Ref<ExTMPUI> _stageNoTMP;
    Ref<Object> _bossObj;
    Ref<Object> _nextLine;
    Ref<Object> _selected;
    Ref<UIContentLcok> _uiContentLock;
    std::vector<Ref<UIConditionItem>> _stars;
    float _wave = 0;  // the nodes stand this far below and above the middle, in turns
};
