/*
 * Lists rewards in two pop-ups: the star rewards of a chapter or dungeon, and the items won by a
 * sweep. The star list is rebuilt on each Show by joining the reward states, which come from the
 * player's progress, with the steps of the star table. The item list comes ready-made in the
 * options, and a click only moves the mark on it.
 */
#include "screens/stage/popups/RewardPopups.h"

#include "engine/input/Input.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "screens/stage/popups/StarRewardCell.h"
#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Star_Table.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/ItemCellData.h"
#include "ui/lists/RecycleScroll.h"

using namespace shorthands;

namespace {

// Story and event chapters keep their states by theme and difficulty, the other families by reward
// type. If none are found there, the empty list leaves the pop-up without lines.
std::vector<Consts::RewardState> StarStepStatesOf(const Stage_TableData& stage) {
    const StageFamily family = StageRules::FamilyOf(stage);
    if (family == StageFamily::Story)
        return Player().StageInfo.GetRewardStates(stage.theme_id, stage.level_difficulty);
    if (family == StageFamily::Event)
        return Player().EventStoryInfo.GetRewardStates(stage.theme_id, stage.level_difficulty);
    const auto* states =
        Player().RewardInfo.GetStarRewardStates(ExtensionMethod::ToRewardType(stage.contents_type_id));
    return states ? *states : RewardInfo::RewardStates();
}

}  // namespace

void UIPopupStarReward::Init() {
    UIPopup::Init();
    _scroll->Init();
}

void UIPopupStarReward::Show(const UIOptions& options) {
    UIPopup::Show(options);
    // The pop-up may be shown again for another stage, so the scroll position and old lines must
    // not carry over.
    _focusedLine = 0;
    _datas.clear();
    if (const auto* stage = Tables().Stage_Table().TryGetData(options.Get(UIOption::Tid).Get<std::string>()))
        AddSteps(*stage);
    for (const auto& cell : _scroll->GetCellToList<StarRewardCell>()) cell->SetDatas(_datas);
    _scroll->ActivateCells(static_cast<int>(_datas.size()));
}

void UIPopupStarReward::AddSteps(const Stage_TableData& stage) {
    const StarInfo* steps = Tables().Stage_Star_Table().GetStarInfo(stage.theme_id, stage.level_difficulty);
    if (!steps) return;
    // The states set the number of lines, and step picks the matching reward and star count: state
    // 0 goes with reward 0.
    for (int step = 0; const Consts::RewardState state : StarStepStatesOf(stage)) {
        _datas.push_back(std::make_shared<StarRewardCellData>(
            stage.tid, state, steps->Tid, steps->GetReward(step), steps->GetStarCount(step)));
        ++step;
    }
}

void UIPopupStarReward::OnFrame() {
    const int step = int{Input::KeyUp(KeyCode::UpArrow)} - int{Input::KeyUp(KeyCode::DownArrow)};
    if (step == 0) return;
    _focusedLine = std::clamp(_focusedLine + step, 0, static_cast<int>(_datas.size()));
    _scroll->FocusLine(_focusedLine);
}

void UIPopupFinalReward::Init() {
    UIPopup::Init();
    _scroll->Init();
}

void UIPopupFinalReward::Show(const UIOptions& options) {
    UIPopup::Show(options);
    _cellDatas = options.Get(UIOption::List).Get<SharedList<ItemCellData>>();
    ShowItemList(*_scroll, _cellDatas);
}

void UIPopupFinalReward::OnClickCell(int index) {
    // index counts down as the loop runs: for index 2 the items see 2, 1, 0, -1, so only the third
    // is selected. A negative index clears every mark.
    for (const auto& item : _cellDatas) item->Selected = index-- == 0;
    // The whole list is refreshed because the tile that lost the mark must change as well.
    _scroll->UpdateAllActivedCellData();
}
