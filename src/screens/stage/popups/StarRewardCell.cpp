/*
 * Draws one star reward and claims it from the server. ShowRecord fills the cell from its record;
 * a click sends one of two requests, depending on the record's reward type, and the reply marks
 * the record as received and redraws the button.
 */
#include "screens/stage/popups/StarRewardCell.h"

#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/progress/DungeonInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/RewardRow.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

RewardType StarRewardCellData::RewardType() const {
    const auto* stage = Tables().Stage_Table()[StageTid];
    const bool isDungeon = stage && stage->contents_type_id == Consts::CONTENTS_TYPE_ID::manjang;
    // A missing stage counts as a chapter stage. The leading :: is needed because the method's own
    // name hides the enum here.
    return isDungeon ? ::RewardType::manjang : ::RewardType::stage;
}

void StarRewardCell::ShowRecord(StarRewardCellData& data) {
    _starCountTMP->SetText(ToText(data.StarCount));
    DeActiveButton(data.RewardState);
    UpdateReward(data.RewardGroupId);
}

void StarRewardCell::DeActiveButton(Consts::RewardState state) {
    using enum Consts::RewardState;
    _activeObj->SetActive(state == Active);
    _receivedObj->SetActive(state == Received);
    // Exactly one of the three objects is on; any state besides Active and Received falls to this
    // one.
    _deAtiveObj->SetActive(state != Active && state != Received);
}

void StarRewardCell::UpdateReward(const std::string& groupId) { _rewards->ShowGroup(groupId); }

void StarRewardCell::OnClickReceiveReward() {
    const auto data = Record();
    const auto* stage = data ? Tables().Stage_Table()[data->StageTid] : nullptr;
    if (!stage) return;
    // The cell may be gone by then, or show another reward.
    const auto markReceived = [data, cell = Ref(this)] {
        // The record is marked even when the cell has moved on, so the list shows the reward as
        // received when it scrolls back.
        data->RewardState = Consts::RewardState::Received;
        if (cell && cell->Record() == data) cell->DeActiveButton(data->RewardState);
    };
    RestApiManager& server = *RestApiManager::Instance();
    // A chapter reward is named by theme and difficulty, a dungeon's by its star tid; DataIndex
    // tells the step in both.
    if (data->RewardType() == RewardType::stage) {
        server.RequestChapterReward(stage->theme_id, stage->level_difficulty, DataIndex(),
                                    [=](auto) { markReceived(); });
        return;
    }
    server.RequestReceiveStarReward(data->StarTid, data->RewardType(), DataIndex(), [=] {
        markReceived();
        Player().DungeonInfo.UpdateStarRewardStates(Consts::CONTENTS_TYPE_ID::manjang);
    });
}
