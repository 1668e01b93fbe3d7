#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <glm/vec2.hpp>

class NodeStrip;
class RectTransform;
class UIStageInfoSide;
class UIStarReward;
struct RoadDungeonCellData;
struct Stage_TableData;

// The challenge road: all its floors in one long row, and beside the chosen one the panel that enters it.
//
// Options: Data (the row of a stage to scroll to; without it, that of the last visit).
class UIDungeon final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickRoadCell(int index, const Stage_TableData& stage);
    // Chooses the floor that comes next.
    void OnClickCurrentRoad();
    void OnClickCloseInfo();

    FIELDS(UIDungeon, _nodeScroll, _uiStageInfoSide, _uiStarReward, _roadRender)
    OPERATIONS(UIDungeon, OnClickCurrentRoad, OnClickCloseInfo)

private:
    void SetCells();
    void ShowStarReward();
    void Select(int index);
    void OnFocusCurrentRoad(const Stage_TableData& stage);
    void MoveBackground(glm::vec2);
    bool IsLast(const Stage_TableData& stage) const;

    Ref<NodeStrip> _nodeScroll;
    Ref<UIStageInfoSide> _uiStageInfoSide;
    Ref<UIStarReward> _uiStarReward;
    Ref<RectTransform> _roadRender;  // the landscape, which is wider than the screen
    SharedList<RoadDungeonCellData> _cellDatas;
    const Stage_TableData* _currentStageData = nullptr;
};
