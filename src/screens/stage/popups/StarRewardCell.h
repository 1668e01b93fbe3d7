#pragma once

#include "core/consts/Content.h"
#include "state/progress/RewardType.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class RewardRow;

struct StarRewardCellData {
    std::string StageTid;  // any stage of the chapter or the dungeon
    Consts::RewardState RewardState{};
    std::string StarTid;
    std::string RewardGroupId;
    int StarCount = 0;  // that it takes

    ::RewardType RewardType() const;
};

// What a number of stars in a chapter or a dungeon earns, with the button that takes it.
class StarRewardCell final : public RecordCell<StarRewardCellData> {
public:
    void SetDatas(SharedList<StarRewardCellData>& records) { SetCellDatas(records); }
    void DeActiveButton(Consts::RewardState state);
    void UpdateReward(const std::string& groupId);
    void OnClickReceiveReward();

    FIELDS(StarRewardCell, _starCountTMP, _rewards, _activeObj, _deAtiveObj, _receivedObj)
    OPERATIONS(StarRewardCell, OnClickReceiveReward)

private:
    void ShowRecord(StarRewardCellData& data) override;

    Ref<ExTMPUI> _starCountTMP;
    Ref<RewardRow> _rewards;
    Ref<Object> _activeObj;
    Ref<Object> _deAtiveObj;
    Ref<Object> _receivedObj;
};
