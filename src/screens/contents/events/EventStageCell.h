#pragma once

#include "core/Call.h"
#include "engine/base/Colour.h"
#include "ui/lists/RecordCell.h"

#include <functional>
#include <vector>

class ExTMPUI;
class Image;
class UIContentLcok;
struct Stage_TableData;

// The tabs of an event's map: its story, and its battles by their difficulty.
ENUM(StageType, story = 0, normal = 1, hard = 2, veryhard = 3)

struct StringColorPair {
    ::StageType StageType{};
    Colour LevelColor;

    FIELDS(StringColorPair, StageType, LevelColor)
};

// A battle or an episode on the map of an event, with the line to the next one.
class EventStageNode final : public Component {
public:
    using Click = std::function<void(const Stage_TableData& stage)>;

    // `onClickCell` hears of clicks on a battle; an episode is played by the node.
    void InitData(const Stage_TableData& stage, Click onClickCell);
    void ShowLine(bool isShown, bool isLit);
    // The number shows only once the difficulty below has been played through.
    void ChaeckFirstStage();
    void OnClickStageNode();
    // Says which stage comes first.
    void OnClickStageNodeDimd();

    FIELDS(EventStageNode, _bg, _title, _stageNo, _completeObj, _nodeFrameObj, _nextNodeLine, _on,
           _uiContentLock, _stars, _levelSettings)
    OPTIONAL_FIELDS(EventStageNode, _onDecoObj)
    OPERATIONS(EventStageNode, OnClickStageNode, OnClickStageNodeDimd)

private:
    void ShowTint();
    void ShowStars();
    void PlayEpisode();

    Ref<Image> _bg;
    Ref<ExTMPUI> _title;
    Ref<ExTMPUI> _stageNo;
    Ref<Object> _completeObj;
    Ref<Object> _nodeFrameObj;  // it is the next one to play
    Ref<Object> _onDecoObj;
    Ref<Object> _nextNodeLine;
    Ref<Object> _on;  // the light on that line
    Ref<UIContentLcok> _uiContentLock;
    std::vector<Ref<Object>> _stars;  // the lit stars, each below a dark one
    std::vector<StringColorPair> _levelSettings;
    Click _onClickCell;
    const Stage_TableData* _data = nullptr;
};

struct EventStageCellData {
    const Stage_TableData* StageData = nullptr;
    EventStageNode::Click OnClickCell;
};

// Shows its stage in one of two places, so that the map runs in a zigzag.
class EventStageCell final : public RecordCell<EventStageCellData> {
public:
    // For clicks beside the node.
    void SetEvent(std::function<void()> action) { _onClickBeside = std::move(action); }
    void OnClickBeside() { Call(_onClickBeside); }

    FIELDS(EventStageCell, _oddNode, _evenNode)
    OPERATIONS(EventStageCell, OnClickBeside)

private:
    void ShowRecord(EventStageCellData& data) override;

    Ref<EventStageNode> _oddNode;
    Ref<EventStageNode> _evenNode;
    std::function<void()> _onClickBeside;
};

// A button with the name and the picture of one group of an event's stages.
class UIEventStageLevel final : public Component {
public:
    // Takes a stage of the group.
    void InitData(const Stage_TableData& stage);
    void SetSelectedUI(bool isOn) { _selected->SetActive(isOn); }

    FIELDS(UIEventStageLevel, _buttonName, _bg, _selected)

private:
    Ref<ExTMPUI> _buttonName;
    Ref<Image> _bg;
    Ref<Object> _selected;
};
