/*
 * Shows one quest with its goal, progress and rewards, and collects them on a click. ShowRecord
 * finds the table row of the quest, keeps it in _data, fills the line and leaves the choice of
 * buttons to CheckQuestStatus. The click works from _data alone, so it does nothing until a quest
 * has been shown. After the reply, the quest screen redraws its selected tab, and the cell with
 * it.
 */
#include "screens/store/daily/QuestCell.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "screens/store/daily/UIQuest.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/helpers/ContentHelpers.h"
#include "state/helpers/RewardHelpers.h"
#include "state/quests/QuestBase.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Quest_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;
using ExtensionMethod::ToTableArgs;

namespace {

// Stages of other contents only have a number.
std::string NameOfStage(const Stage_TableData& stage) {
    using enum Consts::CONTENTS_TYPE_ID;
    const bool isMain = stage.contents_type_id == stage_main || stage.contents_type_id == stage_sub;
    return isMain ? GameInfoManager::GetShortStageLabel(stage) : ToText(stage.stage_id);
}

// What the description names as the goal: the stage for a "Stage" quest, otherwise the amount to
// reach. A stage that is not in the table falls back to the amount too.
std::string GoalOf(const Quest_TableData& quest) {
    const auto* stage = quest.quest_condition_type == "Stage"
                            ? Tables().Stage_Table().TryGetData(quest.quest_condition_value)
                            : nullptr;
    return stage ? NameOfStage(*stage) : ToText(quest.completed_value, "N0");
}

}  // namespace

void QuestCell::Init() { Utils::SetResolutionUI(GetObject()); }

void QuestCell::ShowRecord(QuestCellData& data) {
    const auto* quest = Tables().Quest_Table().TryGetData(data.QuestData->Tid);
    if (!quest) return;
    _data = quest;
    ExtensionMethod::ToTableText(*_tagText, GameInfoManager::ReturnQuestTypeString(quest->quest_type));
    // Only the titles of feats are filled in with a value, their quest_type_value.
    _questTitle->SetText(quest->quest_type == Consts::QUEST_TYPE::feat
                             ? ToTableArgs(quest->str_quest, {quest->quest_type_value})
                             : ExtensionMethod::ToTableText(quest->str_quest));
    _questSubTitle->SetText(ToTableArgs(quest->str_desc_quest, {GoalOf(*quest)}));

    // The maximum goes first, so that the value is set against the range of this quest and not
    // that of the one shown before.
    _targetSlider->SetMax(static_cast<float>(quest->completed_value));
    _targetSlider->SetValue(static_cast<float>(data.QuestData->Value));
    // The text stops at the goal: a progress of 12 with a goal of 10 is shown as 10.
    _currentValue->SetText(ToText(std::min(data.QuestData->Value, quest->completed_value), "N0"));
    _goalValue->SetText(ToText(quest->completed_value, "N0"));
    _rewards->ShowInStrip(Utils::ToItemCellDatas(quest->quest_reward), *_scrollRect, *_layout);
    CheckQuestStatus(*data.QuestData);
}

// An open quest shows the progress button, and any other the receive button. One that is neither
// open nor claimable has been collected: it keeps the receive button, but is dimmed along with its
// reward tiles.
void QuestCell::CheckQuestStatus(const QuestData& progress) {
    const bool isReceived = !progress.IsOpen() && !progress.IsClaimable();
    _progressBtn->SetActive(progress.IsOpen());
    _receiveBtn->SetActive(!progress.IsOpen());
    _dim->SetActive(isReceived);
    for (const auto& tile : _rewards->ItemCells()) tile->UpdateDimmedImage(isReceived);
}

void QuestCell::OnClickRewardButton() {
    if (!_data) return;
    const bool isFeat = _data->quest_type == Consts::QUEST_TYPE::feat;
    // Feats are claimed by their group and other quests by their own id. The handler captures
    // nothing and looks the screen up when the reply comes, since it may be closed by then.
    Session().RequestQuestReward(isFeat ? _data->group_id : _data->tid, _data->quest_type,
                                 Player().ClanInfo.GetUserClanId(), {}, [](JToken) {
                                     if (auto* screen = UIManager::Instance()->GetUI<UIQuest>())
                                         screen->UpdateTab(screen->SelectedTab());
                                 });
}
