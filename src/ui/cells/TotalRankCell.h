#pragma once

#include "core/consts/Content.h"
#include "state/ranking/RankData.h"
#include "state/ranking/RankerConfigs.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class Image;
class RankerProfile;
class UITeamSlot;
class UITier;

struct TotalRankCellData {
    Consts::LEADERBOARDID Id{};
    TotalConfig Config;
    ::RankData RankData;
    int IsShowDetail = 0;

    bool IsStriker() const { return Id != Consts::LEADERBOARDID::Total; }
};

// A line of the ranking of the boss raid, the challenge or the trial.
class TotalRankCell final : public RecordCell<TotalRankCellData> {
public:
    void Init() override;
    void SetDatas(SharedList<TotalRankCellData>& records) { SetCellDatas(records); }
    void UpdateRank(const RankData& rank);
    void UpdateTier(Consts::LEADERBOARDID id, const std::string& bestTid, const std::string& tierTid);
    // Opens all teams of the player; the pop-up gets a TotalConfig as `Data`.
    void OnClickDetail();

    FIELDS(TotalRankCell, _profile, _rankObjList, _rankTMP, _scoreTMP, _slotList, _uiTier, _difficultyImage)
    OPERATIONS(TotalRankCell, OnClickDetail)

private:
    void ShowRecord(TotalRankCellData& data) override;

    Ref<RankerProfile> _profile;
    std::vector<Ref<Object>> _rankObjList;
    Ref<ExTMPUI> _rankTMP;
    Ref<ExTMPUI> _scoreTMP;
    std::vector<Ref<UITeamSlot>> _slotList;
    Ref<UITier> _uiTier;
    Ref<Image> _difficultyImage;
};

struct InfinityRankCellData {
    InfinityConfig Config;
    ::RankData RankData;
    int State = 0;
};

// A line of the ranking of the endless road.
class InfinityRankCell final : public RecordCell<InfinityRankCellData> {
public:
    void SetDatas(SharedList<InfinityRankCellData>& records) { SetCellDatas(records); }
    void UpdateUI(const RankData& rank, const InfinityConfig& config);
    void UpdateRank(const RankData& rank);
    void UpdateMain(const InfinityConfig& config);
    // The player's own line while he has no place.
    void AllEmpty(const std::string& name);

    FIELDS(InfinityRankCell, _profile, _rankObjList, _rankTMP, _clearTMP, _slots)

private:
    void ShowRecord(InfinityRankCellData& data) override { UpdateUI(data.RankData, data.Config); }

    Ref<RankerProfile> _profile;
    std::vector<Ref<Object>> _rankObjList;
    Ref<ExTMPUI> _rankTMP;
    Ref<ExTMPUI> _clearTMP;  // its text takes the score
    std::vector<Ref<UITeamSlot>> _slots;
};
