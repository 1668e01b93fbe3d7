#pragma once

#include "core/SharedList.h"
#include "engine/base/Ordered.h"
#include "ui/UIBase.h"

#include <string>
#include <vector>

class Image;
class NodeStrip;
class UIStageInfoSide;
class UIStageLevelTab;
class UIStarReward;
struct EventStageCellData;
struct Stage_TableData;

// The map of a story event: one group of its stages as a chain of nodes, and beside the chosen battle the
// panel that enters it. Group 0 is the story, and the difficulties follow.
//
// Options: Tid (the number of the stages' chapter, as a text), Index (the group; without stages, the first
// that has some), Data (a battle whose panel opens).
class UIEventStage final : public UIBase {
public:
    static int GetStageType(const Stage_TableData& stage);

    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void OnClickLevelBtn(int index);
    void OpenStageInfo(const Stage_TableData& stage);
    void OnClickCloseInfo();
    void UpdateCells();
    int LevelIndex() const { return _levelIndex; }
    UIStageInfoSide& InfoSide() const { return *_uiStageInfoSide; }

    FIELDS(UIEventStage, _scroll, _uiStarReward, _levelButtons, _uiStageInfoSide, _background)
    OPERATIONS(UIEventStage, OnClickLevelBtn, OnClickCloseInfo)

private:
    void SetStageData(int chapter);
    void SetStageList();
    void ShowHead();

    Ref<NodeStrip> _scroll;
    Ref<UIStarReward> _uiStarReward;
    std::vector<Ref<UIStageLevelTab>> _levelButtons;  // in the order of the groups
    Ref<UIStageInfoSide> _uiStageInfoSide;
    Ref<Image> _background;
    SharedList<EventStageCellData> _cellDatas;
    OrderedMap<int, std::vector<const Stage_TableData*>> _stageDatas;  // by their group
    const Stage_TableData* _currentStageData = nullptr;
    int _levelIndex = -1;
};
