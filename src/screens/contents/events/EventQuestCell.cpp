/*
 * Fills one cell of an event's quest list and claims its reward. ShowRecord finds the table row
 * for the record's quest and stores it in _data, from which the titles, rewards and progress are
 * drawn. The claim uses the same row, together with the group and callback that SetEvent stored.
 */
#include "screens/contents/events/EventQuestCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/clan/ClanInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "state/quests/QuestBase.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Quest_Table.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void EventQuestCell::Init() { Utils::SetResolutionUI(GetObject()); }

void EventQuestCell::SetEvent(std::string questGroupId, Received received) {
    _questGroupId = std::move(questGroupId);
    _received = std::move(received);
}

void EventQuestCell::ShowRecord(EventQuestCellData& data) {
    const auto* quest = Tables().Quest_Table().TryGetData(data.QuestData->Tid);
    // An unknown quest leaves the cell and _data as they were.
    if (!quest) return;
    // Set before the helpers below, which read _data without a check.
    _data = quest;
    ExtensionMethod::ToTableText(*_questTitleTMP, quest->str_quest);
    SetSubTitle();
    SetRewardUI();
    SetQuestStateUI(*data.QuestData);
}

void EventQuestCell::SetSubTitle() {
    using ExtensionMethod::ToTableArgs;
    // Most of the text depends on the kind of condition: others name the amount to reach, while a
    // stage quest names the theme and the stage's number within it. A stage that isn't in the
    // table gives an empty line.
    if (_data->quest_condition_type != "Stage")
        return _questSubTitleTMP->SetText(
            ToTableArgs(_data->str_desc_quest, {ToText(_data->completed_value, "N0")}));
    const Stage_Table& stages = Tables().Stage_Table();
    const auto* stage = stages.TryGetData(_data->quest_condition_value);
    if (!stage) return _questSubTitleTMP->SetText({});
    const int number =
        stages.GetStageNumber(stage->theme_id, stage->level_difficulty, stage->level_type, stage->tid);
    _questSubTitleTMP->SetText(ToTableArgs(_data->str_desc_quest, {stage->theme_id, number}));
}

void EventQuestCell::SetRewardUI() {
    _rewards->ShowInStrip(Utils::ToItemCellDatas(_data->quest_reward), *_scrollRect, *_layout);
}

void EventQuestCell::SetQuestStateUI(const QuestData& progress) {
    _targetSlider->SetMax(static_cast<float>(_data->completed_value));
    _targetSlider->SetValue(static_cast<float>(progress.Value));
    // The text stops at the goal, so 7 of 5 reads 5, while the slider is handed the raw 7.
    _currentValueTMP->SetText(ToText(std::min(progress.Value, _data->completed_value)));
    _goalValueTMP->SetText(ToText(_data->completed_value));
    _acceptableFrame->SetActive(progress.IsClaimable());
    _acccptableIcon->SetActive(progress.IsClaimable());
    _progressTMP->SetActive(progress.IsOpen());
    // Dimmed when the quest is neither in progress nor waiting to be claimed.
    _acquiredDimed->SetActive(!progress.IsOpen() && !progress.IsClaimable());
}

void EventQuestCell::OnClickReceiveButton() {
    using ExtensionMethod::Member;
    // Null until a record with a known quest has been shown.
    if (!_data) return;
    // The callback is captured as a copy and not through this, so the reply can still be delivered
    // after the cell has changed or gone.
    RestApiManager::Instance()->RequestQuestReward(
        _data->tid, _data->quest_type, Player().ClanInfo.GetUserClanId(), _questGroupId,
        [received = _received](JToken reply) { Call(received, Member(Member(reply, "result"), "reward")); });
}
