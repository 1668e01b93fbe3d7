#pragma once

#include "core/consts/Content.h"
#include "ui/UIBase.h"

#include <vector>

class UIRedDot;
class UITotalRank;
class UITotalReward;

// The ranking and the rewards of a ranked boss content, on two tabs.
//
// Options: EnumType (LEADERBOARDID), Data (the first lines of the ranking, a SharedList<TotalRankCellData>).
class UITotalDetail final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnClickTab(int index);

    FIELDS(UITotalDetail, _uiTotalReward, _uiTotalRank, _tabs, _rewardRedDot)
    OPERATIONS(UITotalDetail, OnClickTab)

private:
    void ShowTab(int index);
    void ShowRewardBadge();

    Ref<UITotalReward> _uiTotalReward;
    Ref<UITotalRank> _uiTotalRank;
    std::vector<Ref<Object>> _tabs;  // their highlights
    Ref<UIRedDot> _rewardRedDot;
    Consts::LEADERBOARDID _leaderboardId = Consts::LEADERBOARDID::None;
    int _tabIndex = 0;
};
