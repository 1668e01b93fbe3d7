/*
 * Shows an event's chapter as groups of stages, one group at a time, with a side panel for the
 * chosen battle. Show sorts the chapter's rows into groups, and choosing a group rebuilds the
 * records, the strip of nodes and the head. A click on a battle's node comes back through the
 * callback in its record to OpenStageInfo; a click beside a node closes the panel. The rows are
 * held as pointers into the stage table.
 */
#include "screens/contents/events/UIEventStage.h"

#include "engine/ui/Image.h"
#include "screens/contents/events/EventStageCell.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/UIStageLevelTab.h"
#include "screens/stage/maps/UIStarReward.h"
#include "state/Shorthands.h"
#include "tables/battle/Stage_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"

using namespace shorthands;

int UIEventStage::GetStageType(const Stage_TableData& stage) {
    const bool isStory = stage.level_type == Consts::LEVEL_TYPE::story &&
                         stage.level_difficulty == Consts::LEVEL_DIFFICULTY::normal;
    // A story stage at normal difficulty gives 0. Anything else, even a story stage at a higher
    // difficulty, gives its difficulty's number plus one, so 1 becomes 2.
    return isStory ? 0 : ToInt(stage.level_difficulty) + 1;
}

void UIEventStage::Init() {
    UIBase::Init();
    _scroll->List().Init();
    for (const auto& cell : _scroll->List().GetCellToList<EventStageCell>()) {
        cell->SetCellDatas(_cellDatas);
        cell->SetEvent([this] { OnClickCloseInfo(); });
    }
    _uiStageInfoSide->Init();
}

void UIEventStage::Show(const UIOptions& options) {
    // A text that isn't a number becomes chapter -1.
    SetStageData(Parse<int>(options.Get(UIOption::Tid).Get<std::string>()).value_or(-1));
    const int group = options.Get(UIOption::Index).Get<int>();
    // Reset so that OnClickLevelBtn doesn't take the group for the one already shown and return
    // early, leaving the former chapter's nodes.
    _levelIndex = -1;
    // A group without stages gives way to the first one in the map: asked for 0 with stages in 1
    // and 2, it opens 1. If the chapter has no stages, the requested index stays.
    OnClickLevelBtn(_stageDatas.Contains(group) || _stageDatas.empty() ? group : _stageDatas.begin()->first);
    const auto* battle = options.Get(UIOption::Data).Get<const Stage_TableData*>();
    // Comes after the group is chosen, because OnClickLevelBtn clears the chosen stage and closes
    // the panel. Story stages and locked battles open none.
    if (battle && battle->level_type != Consts::LEVEL_TYPE::story && Player().CheckOpend(battle->lock_tid))
        OpenStageInfo(*battle);
}

void UIEventStage::Refresh() {
    UIBase::Refresh();
    UpdateCells();
    ShowHead();
    if (_currentStageData && _uiStageInfoSide->IsOpen()) _uiStageInfoSide->SetStageInfo(*_currentStageData);
}

void UIEventStage::SetStageData(int chapter) {
    _stageDatas.clear();
    for (const Stage_TableData* stage : Tables().Stage_Table().GetDatas(chapter))
        _stageDatas[GetStageType(*stage)].push_back(stage);
    for (int group = 0; const auto& button : _levelButtons) {
        // A button's place in the list is its group's number, so the layout must keep that order.
        button->SetActive(_stageDatas.Contains(group++));
        if (button->ActiveSelf()) button->InitStoryTab();
    }
}

void UIEventStage::OnClickLevelBtn(int index) {
    // Stores the new index and compares the old one in a single step; a second click on the same
    // group leaves the panel and the scroll position alone.
    if (std::exchange(_levelIndex, index) == index) return;
    for (int group = 0; const auto& button : _levelButtons)
        group++ == index ? button->Active() : button->DeActive();
    _currentStageData = nullptr;
    _uiStageInfoSide->DeActive();
    SetStageList();
    _scroll->List().FocusLine(0);
}

void UIEventStage::SetStageList() {
    const auto& stages = GroupOf(_stageDatas, _levelIndex);
    _cellDatas.clear();
    for (const Stage_TableData* stage : stages)
        _cellDatas.push_back(std::make_shared<EventStageCellData>(
            EventStageCellData{stage, [this](const Stage_TableData& chosen) { OpenStageInfo(chosen); }}));
    // The records must be complete before the strip is filled with their number.
    _scroll->Fill(static_cast<int>(stages.size()));
    ShowHead();
}

void UIEventStage::ShowHead() {
    // The group's first stage stands for the whole group. In an empty group the background stays
    // and the star reward is hidden.
    const Stage_TableData* first = ItemAt(GroupOf(_stageDatas, _levelIndex), 0);
    if (first) ExtensionMethod::SetSprite(*_background, first->stage_bg);
    _uiStarReward->SetActive(first && first->level_type != Consts::LEVEL_TYPE::story);
    if (_uiStarReward->ActiveSelf())
        _uiStarReward->Show(first->tid, "reddot_event_story_star_reward_" + NameOf(first->level_difficulty));
}

void UIEventStage::UpdateCells() { _scroll->List().UpdateAllActivedCellData(); }

void UIEventStage::OpenStageInfo(const Stage_TableData& stage) {
    _currentStageData = &stage;
    _uiStageInfoSide->Active();
    if (stage.stage_id > 1)
        _scroll->MakeRoom(stage.contents_type_id == Consts::CONTENTS_TYPE_ID::stage_main ? 1.2f : 1.75f);
    if (stage.stage_id > 0) _scroll->Focus(stage.stage_id - 1, 0.4f);
    _uiStageInfoSide->SetStageInfo(stage);
}

void UIEventStage::OnClickCloseInfo() {
    // The chosen stage stays remembered, which is why Refresh also asks whether the panel is open.
    _uiStageInfoSide->DeActive();
    _scroll->GiveRoomBack();
}
