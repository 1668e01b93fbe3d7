/*
 * Lists the missions of one minigame group and claims their rewards, singly or together.
 * UpdateData builds the list from the mission table, the player's record and the reward state, and
 * Redraw sorts it and dims the button when nothing can be claimed. The cells are given the list
 * once, in Init; later it is cleared and refilled, not replaced. Both ways of claiming meet in
 * Claim.
 */
#include "minigames/host/UIPopupMinigameMission.h"

#include "engine/base/Sort.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/events/MiniGameInfo.h"
#include "state/progress/RewardInfo.h"
#include "tables/content/Minigame_Mission_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/RecycleScroll.h"

#include <algorithm>

using namespace shorthands;

void UIPopupMinigameMission::Init() {
    UIBase::Init();
    _recycleScroll->Init();
    for (const auto& cell : _recycleScroll->GetCellToList<MiniGameMissionCell>()) {
        cell->SetCellDatas(_dataList);
        cell->OnClaim = [this](std::shared_ptr<MiniGameMissionCellData> mission) { Claim({mission}); };
    }
}

void UIPopupMinigameMission::Show(const UIOptions& options) {
    _isClaiming = false;
    if (const Value* group = options.Find(UIOption::Tid)) _minigameId = group->Get<std::string>();
    UpdateData();
    Redraw();
}

void UIPopupMinigameMission::UpdateData() {
    _dataList.clear();
    const MiniGameData* record = Player().MiniGameInfo.GetMiniGameData(_minigameId);
    // If the group isn't the name of a reward type, this is empty and no mission counts as
    // received.
    const auto family = Parse<RewardType>(_minigameId);
    for (const auto* mission : Tables().Minigame_Mission_Table().GetDatasByGroupId(_minigameId)) {
        const bool isReached =
            record && record->GetMissionProgress(mission->mission_condition_type) >= mission->completed_value;
        const bool isReceived = family && !Player().RewardInfo.IsReceivable(*family, mission->tid);
        _dataList.push_back(std::make_shared<MiniGameMissionCellData>(mission->tid, isReached, isReceived));
    }
}

void UIPopupMinigameMission::Redraw() {
    // A negative difference puts the lower band first; missions of the same band keep their order.
    StableSortBy(_dataList, [](const auto& a, const auto& b) { return a->Band() - b->Band(); });
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    const bool canReceive =
        std::ranges::any_of(_dataList, [](const auto& mission) { return mission->IsClaimable(); });
    SetShown(_receiveAllDimmedObject, !canReceive);
}

void UIPopupMinigameMission::OnClickReceiveAll() {
    SharedList<MiniGameMissionCellData> missions;
    std::ranges::copy_if(_dataList, std::back_inserter(missions),
                         [](const auto& one) { return one->IsClaimable(); });
    if (!missions.empty()) Claim(std::move(missions));
}

void UIPopupMinigameMission::Claim(SharedList<MiniGameMissionCellData> missions) {
    if (_isClaiming) return;
    _isClaiming = true;
    std::vector<std::string> tids;
    for (const auto& mission : missions) tids.push_back(mission->Tid);
    // The closure shares ownership of the missions, so they outlive a rebuilding of the list while
    // the request runs.
    const auto ended = [this, missions](bool answered) {
        _isClaiming = false;
        // Without an answer nothing is marked, so the missions stay claimable and can be tried
        // again.
        if (!answered) return;
        for (const auto& mission : missions) mission->IsReceived = true;
        Redraw();
    };
    RestApiManager::Instance()->RequestMiniGameGetReward(tids, _minigameId, {}).WhenEnded(Guard(this, ended));
}
