/*
 * Shows one mission of an area and handles its button. ShowRecord works out the progress and
 * leaves in EnableReward whether the reward can be taken; OnClickAction relies on that flag, so a
 * record has to be shown before it is clicked. The click then tells what opens the area, opens the
 * donation popup, or asks the server for the reward.
 */
#include "screens/contents/liberation/LiberationMissionCell.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/contents/liberation/UILiberationMission.h"
#include "screens/stage/maps/ChapterCell.h"
#include "state/Shorthands.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/StageInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"

using namespace shorthands;

namespace {

bool IsDonation(const Liberation_Quest_TableData& quest) { return quest.liberation_quest_type == "Donation"; }

// Its area opens with the last stage of its chapter.
bool IsAreaOpen(const Liberation_Quest_TableData& quest) {
    // Only the presence of an entry for this quest counts here, not what it holds.
    return Player().LiberationInfo.GetInfo(quest.liberation_chapter, quest.tid);
}

void ShowWhatOpensTheArea(int chapter) {
    const auto stages = Tables().Stage_Table().GetMainStageListByLevel(
        chapter, Consts::CONTENTS_TYPE_ID::stage_main, Consts::LEVEL_DIFFICULTY::normal);
    // back() needs a stage, so a chapter without any gives no alert. If the last stage of chapter
    // 3 has the id 10, the alert names 3-10.
    if (!stages.empty())
        ShowClearFirstAlert(Format("{0}-{1}", chapter, stages.back()->stage_id),
                            ExtensionMethod::ToTableText("str_ui_info_popup_title"));
}

// Donation and Item missions use the count in the record, Star missions the stars of the area;
// every other kind asks StageInfo about the quest's condition.
int ProgressOf(const LiberationMissionCellData& mission) {
    const Liberation_Quest_TableData& quest = *mission.TableData;
    const GameInfoManager& player = Player();
    if (IsDonation(quest) || quest.liberation_quest_type == "Item") return mission.Data.Value;
    if (quest.liberation_quest_type == "Star") return player.GetRewardStarCount(mission.AreaNo);
    return player.StageInfo.GetStageCelarCount(quest.liberation_quest_condition);
}

}  // namespace

void LiberationMissionCell::ShowRecord(LiberationMissionCellData& mission) {
    using ExtensionMethod::ToTableText;
    const Liberation_Quest_TableData& quest = *mission.TableData;
    const bool isRewarded = mission.Data.Rewarded == 1;
    // Capped at the goal, so 12 of 10 reads 10 / 10 and still meets the test for the reward below.
    const int progress = std::min(ProgressOf(mission), quest.completed_value);
    const bool isOpen = IsAreaOpen(quest);
    mission.EnableReward = isOpen && !isRewarded && progress >= quest.completed_value;

    _missionInfoTMP->SetText(ToTableText(quest.str_quest));
    _missionDecsTMP->SetText(ExtensionMethod::ToTableArgs(quest.str_desc_quest, {quest.completed_value}));
    _missionAmount->SetText(Format("{0} / {1}", progress, quest.completed_value));
    _rewards->ShowGroup(quest.quest_reward);
    for (const auto& tile : _rewards->ItemCells()) tile->SetActiveAcquired(isRewarded);
    _dimd->SetActive(isRewarded);
    _completeButton->SetActive(isRewarded);
    _nonCompleteButton->SetActive(!isRewarded);
    // An open donation stays uncovered even when its reward can't be taken yet, because its button
    // is what opens the popup.
    _nonCompleteDimd->SetActive(!mission.EnableReward && !(isOpen && IsDonation(quest)));
    _rewardBtnTMP->SetText(ToTableText(mission.EnableReward ? "str_ui_receive_default_001"
                                       : IsDonation(quest)  ? "str_ui_donation_default_001"
                                                            : "str_ui_Proceeding"));
}

void LiberationMissionCell::OnClickAction() {
    const auto mission = Record();
    if (!mission) return;
    if (!IsAreaOpen(*mission->TableData)) return ShowWhatOpensTheArea(mission->AreaNo);
    // Looked up at each use, since the screen may have left sight by the time the server replies.
    const auto screen = [] { return UIManager::Instance()->GetUIInSight<UILiberationMission>(); };
    if (!mission->EnableReward) {
        if (IsDonation(*mission->TableData) && screen()) screen()->OpenDonationPopup(*mission->TableData);
        return;
    }
    // The callback holds the record itself, because the cell may show another mission by the time
    // of the reply. The cell is redrawn only if it still has this record.
    RestApiManager::Instance()->RequestUserLiberationQuestGetReward(
        mission->TableData->tid, [mission, screen, cell = Ref(this)](auto) {
            mission->Data.Rewarded = 1;
            if (cell && cell->Record() == mission) cell->ShowRecord(*mission);
            if (screen()) screen()->SetPercentUI();
        });
}
