#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <vector>

class ExTMPUI;
class Image;
class NodeStrip;
class UILiberation;
class UIStageInfoSide;
class UIStageLevelTab;
class UIStarReward;
struct StageNodeCellData;
struct Stage_TableData;

// The map of a chapter: its main stages at one difficulty as a chain of nodes, and beside the chosen one the
// panel that enters it.
//
// Options: Index (the chapter), Data (the row of a stage to choose), Bool (only scroll to that stage).
class UIStage final : public UIBase {
public:
    void Init() override;
    void Display() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void Close(bool needCached = true) override;

    // Chooses a stage, and opens the panel unless the stage is locked.
    void OpenStageInfo(const Stage_TableData& stage);
    // Before the menu leads elsewhere.
    void SetResetInfoWindow();
    UIStageInfoSide& InfoSide() const { return *_uiStageInfoSide; }
    // Whether the last stage of a difficulty is cleared; the game's very first difficulty counts as such.
    bool isOpenLevel(int index) const;

    void OnClickLevelButton(int index);
    void OnClickCloseInfo();
    void OnClickStageList();

    FIELDS(UIStage, _stageNumberTMP, _stagetitleTMP, _background, _scroll, _uiStarReward, _uiStageInfoSide,
           _uiLiberation, _levelTabs, _stageListObj)
    OPERATIONS(UIStage, OnClickLevelButton, OnClickCloseInfo, OnClickStageList)

private:
    std::vector<const Stage_TableData*> StagesAt(int levelIndex) const;
    void SetLevelButtons();
    void ShowChapter(const Stage_TableData& first);
    void SetStageNode();
    void SetSelectUI(int index);
    void ScrollTo(const Stage_TableData& stage, float share);
    void FocusBesidePanel(const Stage_TableData& stage);
    void CheckHelper() const;

    Ref<ExTMPUI> _stageNumberTMP;
    Ref<ExTMPUI> _stagetitleTMP;
    Ref<Image> _background;
    Ref<NodeStrip> _scroll;
    Ref<UIStarReward> _uiStarReward;
    Ref<UIStageInfoSide> _uiStageInfoSide;
    Ref<UILiberation> _uiLiberation;
    std::vector<Ref<UIStageLevelTab>> _levelTabs;  // in the order of the difficulties

    Ref<Object> _stageListObj;
    SharedList<StageNodeCellData> _cellDatas;
    const Stage_TableData* _currentStageData = nullptr;
    int _chapterIndex = 1;
    int _levelIndex = -1;
    RoutineSlot _unlockPopups;
};
