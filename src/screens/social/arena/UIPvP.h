#pragma once

#include "core/SharedList.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"

#include <vector>

class ExInputField;
class ExTMPUI;
class PvPBattleCell;
class PvpRankCell;
class RecycleScroll;
class Slider;
class UIPvpTab;
class UITier;
struct PvPRankCellData;
struct PvpRewardCellData;

// The arena: the opponents that the player can attack, those who have attacked him, the ranking, and what
// each tier brings. While no season is open it says so.
//
// Options: Index (a tab; without it the opponents).
class UIPvP : public UIBase {
public:
    enum Tab { Battle, Defence, Ranking, Rewards };

    void Show(const UIOptions& options) override;
    void Refresh() override;

    // Show the opponents as they are now; the second also the time until new ones are free.
    void UpdatePvPList();
    void RefreshList();

    void OnClickTab(int index);
    void OnClickRefreshPvPList();
    void OnClickDefenceTeam();
    void OnClickPvpStore();
    // For developers: a battle against a fixed player, or one whose key is typed.
    void OnClickBattleTarget();
    void OnClickForceBattle();
    void OnClickReadyForceBattle();

    FIELDS(UIPvP, _refreshListObj, _rankObj, _pvpObj, _pvpListObj, _defenceObj, _rewardObj, _seasonEndObj,
           _noDataObj, _resetTimeObject, _resetTimeTMP, _tierScoreTMP, _refreshTimeTMP, _uiPvpTier,
           _scoreSlider, _tabs, _pvpCells, _playerRankCell, _rankScroll, _defenceScroll, _rewardScroll)
    OPTIONAL_FIELDS(UIPvP, _targetObj, _forceObj, _inputField, _targetKey)
    OPERATIONS(UIPvP, OnClickTab, OnClickRefreshPvPList, OnClickDefenceTeam, OnClickPvpStore)
    OPTIONAL_OPERATIONS(UIPvP, OnClickBattleTarget, OnClickForceBattle, OnClickReadyForceBattle)

private:
    void UpdateSeasonInfo();
    void UpdateObj();
    void OnAttacksKnown();
    void RefreshRecords();
    void UpdateDefenceList();
    void UpdatePlayerRank();
    void SetupRanking();
    void UpdateRankList();
    void SetupReward();
    Routine CountDownRefresh();
    void ShowSeasonEnd();
    void AskForSeason();
    void RedrawSeason();

    Ref<Object> _refreshListObj;
    Ref<Object> _rankObj;
    Ref<Object> _pvpObj;
    Ref<Object> _pvpListObj;
    Ref<Object> _defenceObj;
    Ref<Object> _rewardObj;
    Ref<Object> _seasonEndObj;
    Ref<Object> _noDataObj;
    Ref<Object> _resetTimeObject;
    Ref<ExTMPUI> _resetTimeTMP;
    Ref<ExTMPUI> _tierScoreTMP;
    Ref<ExTMPUI> _refreshTimeTMP;
    Ref<UITier> _uiPvpTier;
    Ref<Slider> _scoreSlider;
    std::vector<Ref<UIPvpTab>> _tabs;
    std::vector<Ref<PvPBattleCell>> _pvpCells;
    Ref<PvpRankCell> _playerRankCell;
    Ref<RecycleScroll> _rankScroll;
    Ref<RecycleScroll> _defenceScroll;
    Ref<RecycleScroll> _rewardScroll;
    Ref<Object> _targetObj;
    Ref<Object> _forceObj;
    Ref<ExInputField> _inputField;
    std::string _targetKey;

    SharedList<PvPRankCellData> _rankCellDatas;
    SharedList<PvpRewardCellData> _rewardCellDatas;
    int _tabIndex = -1;
    RestRequest _request;
    RoutineSlot _refreshCountdown;
    RoutineSlot _seasonCountdown;
};
