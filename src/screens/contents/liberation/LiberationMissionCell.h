#pragma once

#include "state/progress/LiberationInfo.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class RewardRow;

struct LiberationMissionCellData {
    int AreaNo = 0;
    const Liberation_Quest_TableData* TableData = nullptr;
    LiberationData Data;
    bool EnableReward = false;  // the cell works it out
};

// A mission of an area's liberation: how far it is, and the button that donates or takes its reward.
class LiberationMissionCell final : public RecordCell<LiberationMissionCellData> {
public:
    void OnClickAction();

    FIELDS(LiberationMissionCell, _missionInfoTMP, _missionDecsTMP, _missionAmount, _rewards, _rewardBtnTMP,
           _completeButton, _nonCompleteButton, _nonCompleteDimd, _dimd)
    OPERATIONS(LiberationMissionCell, OnClickAction)

private:
    void ShowRecord(LiberationMissionCellData& mission) override;

    Ref<ExTMPUI> _missionInfoTMP;
    Ref<ExTMPUI> _missionDecsTMP;
    Ref<ExTMPUI> _missionAmount;
    Ref<RewardRow> _rewards;
    Ref<ExTMPUI> _rewardBtnTMP;
    Ref<Object> _completeButton;
    Ref<Object> _nonCompleteButton;
    Ref<Object> _nonCompleteDimd;
    Ref<Object> _dimd;
};
