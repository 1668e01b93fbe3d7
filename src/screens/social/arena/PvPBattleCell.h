#pragma once

#include "core/SharedList.h"
#include "state/ranking/PvpBattleData.h"
#include "ui/lists/ScrollCell.h"

class ExTMPUI;
class Image;
class RankerProfile;
class UITeamSlot;
class UITier;

// The line of another player in the arena, with his team. As it is, it shows one of the opponents that the
// player can attack.
class PvPBattleCell : public ScrollCell {
public:
    void UpdateCellData(int dataIndex) override;
    void UpdateUI(const PvpConfig& config, const RankData& rank, int state);
    void UpdateMain(const PvpConfig& config, const RankData& rank);
    void UpdateSlot(const PvpConfig* config, const RankData& rank);
    void SetState(int state);
    void OnClickPvPDetail();
    // Opens the screen before the battle, once the player's presets for attacking are known.
    static void ShowReadyScreen();

    FIELDS(PvPBattleCell, _profile, _slots, _uiPvpTier, _combatPowerTMP)
    OPTIONAL_FIELDS(PvPBattleCell, _scoreTMP, _battleObj, _victoryObj, _defeatObj)
    OPTIONAL_OPERATIONS(PvPBattleCell, OnClickPvPDetail)

protected:
    Ref<RankerProfile> _profile;
    std::vector<Ref<UITeamSlot>> _slots;
    Ref<UITier> _uiPvpTier;
    Ref<ExTMPUI> _combatPowerTMP;
    Ref<ExTMPUI> _scoreTMP;
    Ref<Object> _battleObj;
    Ref<Object> _victoryObj;
    Ref<Object> _defeatObj;
    std::string _targetKey;
};

// Somebody who has attacked the player: how it went, and how long there is for a revenge.
class PvpDefenceCell final : public PvPBattleCell {
public:
    void UpdateCellData(int dataIndex) override;
    void OnClickRevenge();

    FIELDS(PvpDefenceCell, _coinObj, _coinTMP, _dimmedObj, _stateBg, _expiredTMP, _revengeResultTMP,
           _victoryCoin)
    OPERATIONS(PvpDefenceCell, OnClickRevenge)

private:
    void ShowOutcome(bool held, int revenge);
    void ShowRevenge(bool isPossible);
    Routine OfferRevenge(DateTime end);

    Ref<Object> _coinObj;
    Ref<ExTMPUI> _coinTMP;
    Ref<Object> _dimmedObj;
    Ref<Image> _stateBg;
    Ref<ExTMPUI> _expiredTMP;  // its text takes hours and minutes
    Ref<ExTMPUI> _revengeResultTMP;
    int _victoryCoin = 0;
    RoutineSlot _countdown;
};

struct PvPRankCellData {
    PvpConfig Config;
    ::RankData RankData;
    int State = 0;
};

// A line of the arena's ranking.
class PvpRankCell final : public PvPBattleCell {
public:
    // It refers to the screen's own list.
    void SetCellDatas(SharedList<PvPRankCellData>& records) { _cellDatas = &records; }
    void UpdateCellData(int dataIndex) override;
    void UpdateRank(const RankData& rank);
    // The player's own line while he has no team that defends him.
    void AllEmpty(const RankData* rank, const std::string& publicKey, const std::string& name);

    FIELDS(PvpRankCell, _rankObjList, _rankTMP)

private:
    std::vector<Ref<Object>> _rankObjList;
    Ref<ExTMPUI> _rankTMP;
    const SharedList<PvPRankCellData>* _cellDatas = nullptr;
};
