/*
 * Runs the screen of one long road of floors. Show rebuilds the records from the stage table and
 * scrolls to the current floor; a click on a floor makes it current, opens the side panel and
 * marks its cell. _currentStageData outlives the closing of the panel, so that a later visit can
 * return to that floor. Scrolling the road also drags the landscape along.
 */
#include "screens/contents/dungeons/UIDungeon.h"

#include "engine/input/Input.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/UIStarReward.h"
#include "state/Shorthands.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/StageCells.h"
#include "ui/lists/RecycleScroll.h"

#include <algorithm>
#include <cmath>

using namespace shorthands;

namespace {

constexpr auto ChallengeRoad = Consts::CONTENTS_TYPE_ID::manjang;

}  // namespace

void UIDungeon::Init() {
    UIBase::Init();
    RecycleScroll& road = _nodeScroll->List();
    road.Init();
    // The cells get the list while it is still empty; SetCells later refills this same object.
    for (const auto& cell : road.GetCellToList<RoadDungeonCell>()) cell->SetCellDatas(_cellDatas);
    road.ScrollRect()->OnValueChanged.Add(this, &UIDungeon::MoveBackground);
    _uiStageInfoSide->Init();
}

void UIDungeon::Show(const UIOptions& options) {
    if (const Value* stage = options.Find(UIOption::Data))
        _currentStageData = stage->Get<const Stage_TableData*>();
    _uiStageInfoSide->DeActive();
    SetCells();
    if (_currentStageData) OnFocusCurrentRoad(*_currentStageData);
}

void UIDungeon::Refresh() {
    UIBase::Refresh();
    _nodeScroll->List().UpdateAllActivedCellData();
    ShowStarReward();
    if (_currentStageData && _uiStageInfoSide->IsOpen()) _uiStageInfoSide->SetStageInfo(*_currentStageData);
}

void UIDungeon::SetCells() {
    _cellDatas.clear();
    for (const Stage_TableData* stage : Tables().Stage_Table().GetDatas(ChallengeRoad))
        _cellDatas.push_back(std::make_shared<RoadDungeonCellData>(RoadDungeonCellData{stage}));
    _nodeScroll->Fill(static_cast<int>(_cellDatas.size()));
    ShowStarReward();
}

void UIDungeon::ShowStarReward() {
    // The reward widget is keyed by the first floor's tid, so there must be one.
    if (_cellDatas.empty()) return;
    Player().DungeonInfo.UpdateStarRewardStates(ChallengeRoad);
    _uiStarReward->Show(_cellDatas.front()->StageData->tid, "reddot_manjang_reward");
}

bool UIDungeon::IsLast(const Stage_TableData& stage) const {
    // Compares addresses, not contents: the stage has to be the table's own row, not a copy of it.
    return !_cellDatas.empty() && _cellDatas.back()->StageData == &stage;
}

// Keeps some floors before the chosen one in view: stage_id 10 focuses 8, and stage_id 1 is held
// at 0. The last floor depends on the panel: with stage_id 100 it is 97 while the panel is open
// and 96 otherwise.
void UIDungeon::OnFocusCurrentRoad(const Stage_TableData& stage) {
    _nodeScroll->MakeRoom(4);
    if (IsLast(stage))
        _nodeScroll->Focus(stage.stage_id - (_uiStageInfoSide->IsOpen() ? 3 : 4), 0.2f);
    else
        _nodeScroll->Focus(std::max(stage.stage_id - 2, 0), 0.3f);
}

// The landscape follows at a tenth of the road's speed, as far as it reaches.
void UIDungeon::MoveBackground(glm::vec2) {
    constexpr float SlowestSpeed = 15;
    const RecycleScroll& road = _nodeScroll->List();
    // The wheel moves the road without a speed.
    if (Input::Wheel() == 0 && std::abs(road.ScrollRect()->Velocity().x) <= SlowestSpeed) return;
    // Half of what the landscape has beyond the screen: 3000 against 2000 gives 500, so a road at
    // -3000 moves it to -300 and one at -8000 stops at -500. The max keeps the lower bound of the
    // clamp from rising above 0 when the landscape is narrower.
    const float reach = std::max(_roadRender->Width() - Rect().Width(), 0.0f) / 2;
    _roadRender->SetAnchoredPosition(
        {std::clamp(road.ContentRect()->AnchoredPosition().x * 0.1f, -reach, 0.0f), 0});
}

// Marks one record and clears the others; -1 matches none and so clears them all. The visible
// cells are then redrawn from the records.
void UIDungeon::Select(int index) {
    for (int i = 0; const auto& floor : _cellDatas) floor->IsSelected = i++ == index;
    _nodeScroll->List().UpdateAllActivedCellData();
}

void UIDungeon::OnClickRoadCell(int index, const Stage_TableData& stage) {
    _currentStageData = &stage;
    // Has to come before the focus, which asks whether the panel is open.
    _uiStageInfoSide->Active();
    OnFocusCurrentRoad(stage);
    Select(index);
    _uiStageInfoSide->SetStageInfo(stage);
}

void UIDungeon::OnClickCurrentRoad() {
    // With no next stage the click does nothing. The index is taken from the id, which relies on
    // ids that count from 1 in the order of the records.
    if (const Stage_TableData* next = Player().DungeonInfo.GetNextStage(ChallengeRoad))
        OnClickRoadCell(next->stage_id - 1, *next);
}

void UIDungeon::OnClickCloseInfo() {
    Select(-1);
    _uiStageInfoSide->DeActive();
    // Only the last floor needs the road moved back, as its focus used the extra room made behind
    // the road.
    if (!_currentStageData || !IsLast(*_currentStageData)) return;
    RecycleScroll& road = _nodeScroll->List();
    road.FocusLine(_currentStageData->stage_id - road.ShowMaxCount());
    _nodeScroll->GiveRoomBack();
}
