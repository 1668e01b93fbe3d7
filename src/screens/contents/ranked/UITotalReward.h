#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <string>
#include <vector>

class ExTMPUI;
class RecycleScroll;
struct TotalRewardCellData;

// The marker of a tab with a look for when it is chosen and one for when it is not.
class UITotalRewardTab final : public Component {
public:
    void Active(bool isOn);

    FIELDS(UITotalRewardTab, _on, _off)

private:
    Ref<Object> _on;
    Ref<Object> _off;
};

// What a boss content gives for the player's tier and for his score, on two tabs. Rewards for the score can
// be taken all through the season, that for the tier once the ranks are final.
class UITotalReward final : public Component {
public:
    void Init();
    void Show(Consts::LEADERBOARDID id);
    void OnClickRewardTab(int index);
    void OnClickGetRankReward();
    void OnClickGetScoreReward();
    // Says why nothing can be taken.
    void OnClickTotalRewardDimmed();
    void OnClickTotalStore();

    FIELDS(UITotalReward, _rankRewardObj, _scoreRewardObj, _rewardDimmed, _rewardPeriodTMP, _storeTMP,
           _rewardScroll, _rewardTabs)
    OPERATIONS(UITotalReward, OnClickRewardTab, OnClickGetRankReward, OnClickGetScoreReward,
               OnClickTotalRewardDimmed, OnClickTotalStore)

private:
    bool ShowsRankRewards() const { return _tabIndex == 0; }
    bool IsInPeriod() const;
    // The rows of the rewards that the player has earned, whether he has taken them or not.
    std::vector<std::string> EarnedRewards() const;
    bool IsReceivable() const;
    // These two tell the player when they say no.
    bool CheckReceivable() const;
    bool CheckPeriod() const;
    // The time that the server told last may be older than the end of the season.
    void AskTimeAndClaim(const std::function<void()>& claim);
    void OnReceived();
    void UpdateCell();
    void UpdateButton();

    Ref<Object> _rankRewardObj;
    Ref<Object> _scoreRewardObj;
    Ref<Object> _rewardDimmed;
    Ref<ExTMPUI> _rewardPeriodTMP;  // its text takes the start, the end and the content's name
    Ref<ExTMPUI> _storeTMP;
    Ref<RecycleScroll> _rewardScroll;
    std::vector<Ref<UITotalRewardTab>> _rewardTabs;
    SharedList<TotalRewardCellData> _cellDatas;
    Consts::LEADERBOARDID _leaderboardId = Consts::LEADERBOARDID::None;
    int _tabIndex = 0;
};
