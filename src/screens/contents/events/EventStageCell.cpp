/*
 * Draws the stages on an event's map and decides what a click on one of them does. A cell passes
 * its record to one of its two nodes, which reads the player's progress, the missions and the
 * stars anew whenever it is filled. A click on a battle goes to the callback that came with the
 * record, while an episode is played by the node itself and, the first time, reported to the
 * server. The reply hands out the reward and then redraws the map's cells if the map is still in
 * sight.
 */
#include "screens/contents/events/EventStageCell.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/stage/info/StageEntry.h"
#include "screens/stage/info/StageRules.h"
#include "screens/stage/maps/ChapterCell.h"
#include "state/Shorthands.h"
#include "state/progress/EventStoryInfo.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIContentLcok.h"

#include <algorithm>

using namespace shorthands;
using Consts::LEVEL_DIFFICULTY;

namespace {

bool IsEpisode(const Stage_TableData& stage) { return stage.level_type == Consts::LEVEL_TYPE::story; }

// None at the lowest difficulty.
const Stage_TableData* LastOfDifficultyBelow(const Stage_TableData& stage) {
    if (stage.level_difficulty <= LEVEL_DIFFICULTY::normal) return nullptr;
    const auto below = static_cast<LEVEL_DIFFICULTY>(ToInt(stage.level_difficulty) - 1);
    // The search keeps to the same theme, level type and contents type, so a hard battle leads to
    // the last normal battle and not to an episode.
    return Tables().Stage_Table().GetLastStageData(stage.theme_id, below, stage.level_type,
                                                   stage.contents_type_id);
}

// What the tab over the map is called that leads to the stage.
std::string TabNameOf(const Stage_TableData& stage) {
    static const std::vector<std::string> names = {
        "Story", "str_ui_content_difficulty_001", "str_ui_content_difficulty_002",
        "str_ui_content_difficulty_003", "str_ui_content_difficulty_004"};
    // The names stand in the order of the numbers from GetStageType: 0 picks "Story", 2 picks
    // "str_ui_content_difficulty_002".
    return ExtensionMethod::ToTableText(ItemAt(names, UIEventStage::GetStageType(stage)));
}

void ReportEpisode(const Stage_TableData& stage) {
    // An episode that is watched again sends no second report.
    if (Player().EventStoryInfo.IsClear(stage.tid)) return;
    const EventStoryReport report{
        .resultType = ResultType::Victory,
        .stageTid = stage.tid,
        .eventStoryTid = Tables().Event_Story_Table().GetEventData(stage.theme_id).tid,
        .isStory = true};
    RestApiManager::Instance()->RequestEventStoryClear(report, [](JToken reply) {
        RestApiManager::Instance()->UpdateReward(reply, true);
        // The player may have left the map before the reply arrives, so it is looked up here and
        // may be null.
        if (auto* map = UIManager::Instance()->GetUIInSight<UIEventStage>()) map->UpdateCells();
    });
}

}  // namespace

void EventStageNode::InitData(const Stage_TableData& stage, Click onClickCell) {
    const EventStoryInfo& progress = Player().EventStoryInfo;
    // Set before ShowTint and ShowStars, which read the stage from here. The pointer is kept, so
    // the row must outlive the node's use of it.
    _data = &stage;
    _onClickCell = std::move(onClickCell);
    ExtensionMethod::ToTableText(*_title, stage.str_stage);
    _stageNo->SetText(ToText(stage.stage_id));
    _uiContentLock->TID = stage.lock_tid;
    _uiContentLock->ContentStateUpdate();
    _nodeFrameObj->SetActive(progress.IsOpened(stage));
    // An episode is complete once cleared; a battle also needs its full stars.
    _completeObj->SetActive(progress.IsClear(stage.tid) &&
                            (IsEpisode(stage) || progress.IsMaxStar(stage.tid)));
    ShowTint();
    ShowStars();
}

void EventStageNode::ShowTint() {
    // Difficulties above the last StageType share its colour: a type of 4 becomes 3, veryhard.
    const auto type =
        static_cast<StageType>(std::min(UIEventStage::GetStageType(*_data), ToInt(StageType::veryhard)));
    // White is the colour when no setting matches; without this reset, a node filled again would
    // keep the tint of its former stage.
    ExtensionMethod::SetColor(*_bg, 255, 255, 255);
    for (const StringColorPair& setting : _levelSettings)
        if (setting.StageType == type) _bg->colour = setting.LevelColor;
}

void EventStageNode::ShowStars() {
    const auto missions = Tables().Stage_Mission_Table().GetStageMissionList(_data->stage_mission);
    const std::vector<int> taken = StageRules::StarsOf(*_data);
    for (int i = 0; const auto& star : _stars) {
        // Episodes show no stars, and a battle shows as many places as it has missions with a type
        // other than 0. Hiding the parent takes the dark star away with the lit one.
        const bool exists = !IsEpisode(*_data) && ToInt(ItemAt(missions, i).stage_clear_mission_type) != 0;
        star->Parent()->SetActive(exists);
        // The index moves on here, after its last use, so that mission, star and result stay in
        // step.
        star->SetActive(ItemAt(taken, i++) == 1);
    }
}

void EventStageNode::ShowLine(bool isShown, bool isLit) {
    _nextNodeLine->SetActive(isShown);
    _on->SetActive(isLit);
}

void EventStageNode::ChaeckFirstStage() {
    // Clearing that last stage is enough, whatever its stars. With no lower difficulty the number
    // shows at once.
    const Stage_TableData* before = LastOfDifficultyBelow(*_data);
    const bool isReached = !before || Player().EventStoryInfo.IsClear(before->tid);
    _stageNo->SetActive(isReached);
    SetShown(_onDecoObj, isReached);
}

void EventStageNode::OnClickStageNode() {
    if (IsEpisode(*_data))
        PlayEpisode();
    else
        Call(_onClickCell, *_data);
}

void EventStageNode::PlayEpisode() {
    // Captures the stage and not the node, since a reused cell may show another stage by the time
    // the story ends.
    const auto play = [stage = _data] { StageRules::PlayStory(*stage, [stage] { ReportEpisode(*stage); }); };
    // A cleared episode plays at once, past the inventory check and StageEntry that a first
    // viewing goes through.
    if (Player().EventStoryInfo.IsClear(_data->tid)) return play();
    if (Player().InventoryIsFullInStage(*_data)) return Toast("str_stage_play_deny_01");
    StageEntry::WhileOpen(*_data, play);
}

void EventStageNode::OnClickStageNodeDimd() {
    // Stage 4 names number 3 under its own tab. Stage 1 of a higher difficulty names the last
    // stage below it: if that is number 10, the text is the lower tab's name and "-10".
    const Stage_TableData* below = _data->stage_id == 1 ? LastOfDifficultyBelow(*_data) : nullptr;
    ShowClearFirstAlert(
        Format("{0}-{1}", TabNameOf(below ? *below : *_data), below ? below->stage_id : _data->stage_id - 1),
        ExtensionMethod::ToTableText("str_ui_info_popup_title"));
}

void EventStageCell::ShowRecord(EventStageCellData& data) {
    const Stage_TableData& stage = *data.StageData;
    // Index 0 uses the even node and index 1 the odd one. The other node is hidden and keeps its
    // old data.
    const bool isOdd = DataIndex() % 2 == 1;
    _oddNode->SetActive(isOdd);
    _evenNode->SetActive(!isOdd);
    EventStageNode& node = isOdd ? *_oddNode : *_evenNode;
    node.InitData(stage, data.OnClickCell);
    // The line is lit by clearing this stage, not the next. Of five records, index 4 draws none,
    // as 4 + 1 is not below 5.
    node.ShowLine(DataIndex() + 1 < RecordCount() && !GameInfoManager::IsLastStage(stage),
                  Player().EventStoryInfo.IsClear(stage.tid));
}

void UIEventStageLevel::InitData(const Stage_TableData& stage) {
    _buttonName->SetText(TabNameOf(stage));
    ExtensionMethod::SetSprite(*_bg, stage.stage_bg);
    SetSelectedUI(false);
}
