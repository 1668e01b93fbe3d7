#pragma once

#include "core/consts/Content.h"
#include "state/progress/RewardType.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class RewardRow;
class UITier;

struct TotalRewardCellData {
    Consts::LEADERBOARDID Id{};
    std::string Tid;  // of a tier, or of a reward for a score
    bool IsRankReward = false;

    ::RewardType RewardType() const;
};

// What a ranked boss content gives for a score or for a tier; dimmed once it was taken.
class TotalRewardCell final : public RecordCell<TotalRewardCellData> {
public:
    void Init() override;
    void SetDatas(SharedList<TotalRewardCellData>& records) { SetCellDatas(records); }
    void UpdateDimmed();

    FIELDS(TotalRewardCell, _uiTier, _rankTMP, _scoreObj, _scoreTMP, _rewards, _dimmed)

private:
    void ShowRecord(TotalRewardCellData& data) override;

    Ref<UITier> _uiTier;
    Ref<ExTMPUI> _rankTMP;
    Ref<Object> _scoreObj;
    Ref<ExTMPUI> _scoreTMP;
    Ref<RewardRow> _rewards;
    Ref<Object> _dimmed;
};
