/*
 * Runs the map of one chapter. Show sets chapter and difficulty, and OnClickLevelButton leads to
 * SetStageNode, which turns the table's stages into the records in _cellDatas that the nodes draw.
 * A click on a node comes back through OpenStageInfo, which marks the record, moves the strip and
 * fills the side panel; OnClickCloseInfo clears the mark, closes the panel and gives the room
 * back. Stage ids count from 1 and records from 0, hence stage_id - 1.
 */
#include "screens/stage/maps/UIStage.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "screens/contents/liberation/UILiberation.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/maps/NodeStrip.h"
#include "screens/stage/maps/StageNodeCell.h"
#include "screens/stage/maps/UIStageLevelTab.h"
#include "screens/stage/maps/UIStageList.h"
#include "screens/stage/maps/UIStarReward.h"
#include "screens/stage/popups/ProgressPopups.h"
#include "state/Shorthands.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Content_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;

namespace {

constexpr const char* StarRewardDot = "reddot_story_rewards";

}  // namespace

void UIStage::Init() {
    UIBase::Init();
    _scroll->List().Init();
    _uiStageInfoSide->Init();
}

void UIStage::Show(const UIOptions& options) {
    const auto* stage = options.Get(UIOption::Data).Get<const Stage_TableData*>();
    // Without an Index the screen stays at the chapter it showed before.
    _chapterIndex = options.Get(UIOption::Index).Get(_chapterIndex);
    _uiStageInfoSide->DeActive();
    SetLevelButtons();
    // OnClickLevelButton returns early for the level already chosen. With -1 it runs in full, or a
    // new chapter at the same difficulty would keep the old nodes.
    _levelIndex = -1;
    OnClickLevelButton(stage ? ToInt(stage->level_difficulty) : 0);

    if (stage) _currentStageData = stage;
    // Comes after the stage is set, as the stage's content type picks the teams. When no stage was
    // passed, the one chosen earlier still counts.
    CheckHelper();
    if (stage && options.Get(UIOption::Bool).Get<bool>())
        ScrollTo(*stage, 0.7f);
    else if (stage)
        OpenStageInfo(*stage);

    _uiLiberation->Init(_chapterIndex);
}

void UIStage::Display() {
    UIBase::Display();
    _unlockPopups.Restart(*this, UIUnlockPopup::ShowWaiting());
}

void UIStage::Refresh() {
    UIBase::Refresh();
    // The tabs' animators have begun anew while the screen was hidden.
    if (const auto tab = ItemAt(_levelTabs, _levelIndex)) tab->Active();
    // Only the title, background and stars are renewed here; the records and the scroll position
    // stay.
    if (const auto stages = StagesAt(_levelIndex); !stages.empty()) ShowChapter(*stages.front());

    _scroll->List().UpdateAllActivedCellData();
    if (_currentStageData && _uiStageInfoSide->IsOpen()) _uiStageInfoSide->SetStageInfo(*_currentStageData);
    _uiLiberation->Init(_chapterIndex);
}

void UIStage::Close(bool needCached) {
    OnClickCloseInfo();
    UIBase::Close(needCached);
}

std::vector<const Stage_TableData*> UIStage::StagesAt(int levelIndex) const {
    return Tables().Stage_Table().GetDatas(_chapterIndex, CONTENTS_TYPE_ID::stage_main,
                                           static_cast<LEVEL_DIFFICULTY>(levelIndex));
}

bool UIStage::isOpenLevel(int index) const {
    if (_chapterIndex == 1 && index == ToInt(LEVEL_DIFFICULTY::normal)) return true;
    const auto stages = StagesAt(index);
    // The last row of the difficulty decides. A difficulty without stages doesn't count as open,
    // and this check also keeps back() from an empty list.
    return !stages.empty() && Player().StageInfo.IsClear(stages.back()->tid);
}

void UIStage::SetLevelButtons() {
    for (int level = 0; const auto& tab : _levelTabs) {
        const auto* content = Tables().Content_Table().TryGetData(fmt::format(
            "content_main_chapter_{}_{:02}", NameOf(static_cast<LEVEL_DIFFICULTY>(level)), _chapterIndex));
        // A difficulty without stages in this chapter has no tab to click.
        tab->SetActive(!StagesAt(level).empty());
        tab->InitTab();
        tab->InitLock(content ? content->str_error_guide : "");
        // The increment stands in the last use of level, since the lines above need the number of
        // this tab. The dots count chapters from 0, so chapter 3 passes 2.
        tab->RedDot().UpdateRedDot(StarRewardDot, level++, _chapterIndex - 1);
    }
}

void UIStage::OnClickLevelButton(int index) {
    if (index == _levelIndex) return;
    if (const auto tab = ItemAt(_levelTabs, _levelIndex)) tab->DeActive();
    if (const auto tab = ItemAt(_levelTabs, index)) tab->Active();
    _levelIndex = index;
    SetStageNode();
    // Runs after the new records are in place, so it clears the marks on these and redraws their
    // cells.
    OnClickCloseInfo();
}

void UIStage::SetStageNode() {
    const auto stages = StagesAt(_levelIndex);
    ExtensionMethod::ToTableText(*_stageNumberTMP, "str_stage_area_name_01", {ToText(_chapterIndex, "D2")});
    // Title and stars are hidden first because ShowChapter brings them back only if there are
    // stages. An empty difficulty would otherwise keep those of the last one.
    _stagetitleTMP->SetActive(false);
    _uiStarReward->SetActive(false);
    _stageListObj->SetActive(
        UIStageList::HasMoreThanMap(_chapterIndex, static_cast<LEVEL_DIFFICULTY>(_levelIndex)));
    if (!stages.empty()) ShowChapter(*stages.front());

    _cellDatas.clear();
    for (const auto* stage : stages)
        _cellDatas.push_back(std::make_shared<StageNodeCellData>(stage, stage == stages.back()));
    for (const auto& cell : _scroll->List().GetCellToList<StageNodeCell>()) cell->SetCellDatas(_cellDatas);
    _scroll->Fill(static_cast<int>(stages.size()));
    _scroll->List().FocusLine(0);
}

void UIStage::ShowChapter(const Stage_TableData& first) {
    const std::string title =
        Tables().Content_Table().GetData(first.contents_type_id, _chapterIndex, _levelIndex);
    _stagetitleTMP->SetActive(!title.empty());
    _stagetitleTMP->SetText(ExtensionMethod::ToTableText(title));
    ExtensionMethod::SetSprite(*_background, first.stage_bg);
    _uiStarReward->Show(first.tid, StarRewardDot);
}

void UIStage::OpenStageInfo(const Stage_TableData& stage) {
    _currentStageData = &stage;
    // A locked stage doesn't open the panel, but it is still marked and scrolled to. If the panel
    // is open already, it changes to this stage, since the last step asks only whether it is open.
    if (Player().CheckOpend(stage.lock_tid) || Player().IsAllOpen) _uiStageInfoSide->Active();
    FocusBesidePanel(stage);
    SetSelectUI(stage.stage_id - 1);
    if (_uiStageInfoSide->IsOpen()) _uiStageInfoSide->SetStageInfo(stage);
}

// Of ten main stages, the first gets a share of 0.05, the fifth 0.7 and the tenth 0.8. The check
// for the last stage comes second and wins if a chapter has just one. Room is made before the
// focus moves, and OnClickCloseInfo gives it back.
void UIStage::FocusBesidePanel(const Stage_TableData& stage) {
    const bool isMain = stage.contents_type_id == CONTENTS_TYPE_ID::stage_main;
    float share = stage.stage_id == 1 ? 0.05f : 0.7f;
    if (stage.stage_id == std::ssize(_cellDatas)) share = isMain ? 0.8f : 0.6f;
    if (stage.stage_id > 1) _scroll->MakeRoom(isMain ? 1.2f : 1.5f);
    if (stage.stage_id > 0) _scroll->Focus(stage.stage_id - 1, share);
}

// The first two stages are in sight anyway.
void UIStage::ScrollTo(const Stage_TableData& stage, float share) {
    const bool isLast = stage.stage_id == std::ssize(_cellDatas);
    // The last stage focuses the node before it: of ten, stage 10 focuses index 8, while stage 5
    // focuses its own index 4.
    if (stage.stage_id > 2) _scroll->Focus(stage.stage_id - (isLast ? 2 : 1), share);
}

void UIStage::SetSelectUI(int index) {
    // The index counts down and marks the node at which it is 0: from 2 it goes 2, 1, 0 and marks
    // the third. From -1 it never meets 0, so all marks are cleared.
    for (const auto& node : _cellDatas) node->IsSelected = index-- == 0;
    _scroll->List().UpdateAllActivedCellData();
}

void UIStage::OnClickCloseInfo() {
    SetSelectUI(-1);
    _uiStageInfoSide->DeActive();
    _scroll->GiveRoomBack();
}

void UIStage::OnClickStageList() {
    OnClickCloseInfo();
    UIManager::Instance()->Show<UIStageList>(
        {{UIOption::Index, _chapterIndex}, {UIOption::Int, _levelIndex}});
}

void UIStage::SetResetInfoWindow() { OnClickCloseInfo(); }

// A hero is borrowed for one battle.
void UIStage::CheckHelper() const {
    if (!_currentStageData) return;
    // Goes through all teams of the preset for this content type, not only one.
    for (const auto& team : Player().OrganizationInfo.GetPreset(_currentStageData->contents_type_id))
        team->DropHelper();
}
