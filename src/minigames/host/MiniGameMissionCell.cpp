/*
 * Fills a mission row from the mission table and the player's record of that game, and passes a
 * tap on the claim button to OnClaim. The cell changes no mission data itself.
 */
#include "minigames/host/MiniGameMissionCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "state/Shorthands.h"
#include "state/events/MiniGameInfo.h"
#include "tables/content/Minigame_Mission_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>

using namespace shorthands;

void MiniGameMissionCell::ShowRecord(MiniGameMissionCellData& data) {
    const auto* mission = Tables().Minigame_Mission_Table().TryGetData(data.Tid);
    // An unknown mission leaves the cell as it was.
    if (!mission) return;
    const MiniGameData* record = Player().MiniGameInfo.GetMiniGameData(mission->game_group);
    // A game without a record counts as no progress.
    const int progress = record ? record->GetMissionProgress(mission->mission_condition_type) : 0;

    ExtensionMethod::ToTableText(*_missionTitleTmp, mission->str_mission);
    ExtensionMethod::ToTableText(*_missionDescriptionTmp, mission->str_desc_mission,
                                 {mission->completed_value});
    // The text stops at the goal: 12 of 10 reads as 10. The slider below gets the full 12 with a
    // maximum of 10.
    _progressTmp->SetText(ToText(std::min(mission->completed_value, progress)));
    _goalTmp->SetText(ToText(mission->completed_value));
    _progressSlider->SetMax(static_cast<float>(mission->completed_value));
    _progressSlider->SetValue(static_cast<float>(progress));

    _rewardReceivedObject->SetActive(data.IsReceived);
    _rewardReceivableObject->SetActive(data.IsReceivable);
    _rewardInProgressObject->SetActive(!data.IsReceivable);
    _rewards->ShowGroup(mission->minigame_reward);
    for (const auto& tile : _rewards->ItemCells()) tile->SetActiveAcquired(data.IsReceived);
}

void MiniGameMissionCell::OnClickRewardReceive() {
    // A tap does nothing before the goal is reached or once the reward has been received.
    if (const auto data = Record(); data && data->IsClaimable()) Call(OnClaim, data);
}
