#pragma once

#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>

class ExTMPUI;
class RewardRow;
class Slider;

struct MiniGameMissionCellData {
    std::string Tid;
    bool IsReceivable = false;  // the goal is reached
    bool IsReceived = false;

    // What can be claimed comes first, what was claimed last.
    int Band() const { return IsReceived ? 2 : IsReceivable ? 0 : 1; }
    bool IsClaimable() const { return IsReceivable && !IsReceived; }
};

// A mission of a minigame with its progress and its reward.
class MiniGameMissionCell final : public RecordCell<MiniGameMissionCellData> {
public:
    // Told of a tap on the claim button; the screen sends the request.
    std::function<void(std::shared_ptr<MiniGameMissionCellData>)> OnClaim;

    void OnClickRewardReceive();

    FIELDS(MiniGameMissionCell, _missionTitleTmp, _missionDescriptionTmp, _progressTmp, _goalTmp,
           _progressSlider, _rewards, _rewardReceivedObject, _rewardReceivableObject, _rewardInProgressObject)
    OPERATIONS(MiniGameMissionCell, OnClickRewardReceive)

private:
    void ShowRecord(MiniGameMissionCellData& data) override;

    Ref<ExTMPUI> _missionTitleTmp;
    Ref<ExTMPUI> _missionDescriptionTmp;
    Ref<ExTMPUI> _progressTmp;
    Ref<ExTMPUI> _goalTmp;
    Ref<Slider> _progressSlider;
    Ref<RewardRow> _rewards;
    Ref<Object> _rewardReceivedObject;
    Ref<Object> _rewardReceivableObject;
    Ref<Object> _rewardInProgressObject;
};
