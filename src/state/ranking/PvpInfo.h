#pragma once

#include "state/ServerValues.h"

#include <memory>
#include <string>
#include <vector>

class AIModule;
class PvPTeam;
class PvpBattleData;
class PvpDefenceList;
struct PvpConfig;
struct PvpOffenceData;
struct RankData;
struct RankReward;

// All that is known of the arena. What is held by pointer is none until the server has sent it, except for
// the two sides.
class PvpInfo {
public:
    PvpInfo();
    ~PvpInfo();

    bool IsInit = false;                          // the list of opponents has come once
    std::shared_ptr<PvpBattleData> BattleData;    // the opponents
    std::shared_ptr<PvpDefenceList> DefenceList;  // the attacks on the player
    std::shared_ptr<PvpOffenceData> OffenceData;  // the player's presets for attacking
    std::shared_ptr<PvpConfig> UserDefenceConfig;
    std::shared_ptr<RankData> UserRankData;
    std::vector<std::string> ReceivedTierRewards;
    // The sides of the battle that is being prepared, and which attack it avenges, or -1.
    std::shared_ptr<PvPTeam> MyTeam;
    std::shared_ptr<PvPTeam> EnemyTeam;
    int RevengeIndex = -1;

    // Both take the "result" of the reply with the list of opponents; the second only its reward times.
    void SetPvpData(JToken token);
    void SetReward(JToken token);
    const RankReward& GetRankReward() const { return *_rankReward; }

    // The ranking: two lists side by side. New profiles restart the timer after which it is asked for again.
    const std::vector<PvpConfig>& GetRankingConfigs() const { return _rankConfigs; }
    const std::vector<RankData>& GetRankingRankDatas() const { return _rankDatas; }
    void SetRankingConfigs(std::vector<PvpConfig> ranks);
    void SetRankingRankDatas(std::vector<RankData> rankDatas);

    // The presets for attacking: all, the chosen one, or one by its index. What isn't there is empty.
    int GetOffencePreset() const;
    std::vector<std::vector<std::string>> GetOffenceTeams() const;
    std::vector<std::vector<int>> GetOffencePositions() const;
    std::vector<std::string> GetOffenceTeam() const { return GetOffenceTeam(GetOffencePreset()); }
    std::vector<std::string> GetOffenceTeam(int index) const;
    std::vector<int> GetOffencePosition() const { return GetOffencePosition(GetOffencePreset()); }
    std::vector<int> GetOffencePosition(int index) const;

    // Whether a unit is the hero that waits to come in for its side.
    bool IsSupporter(const AIModule& unit) const;

private:
    void ReadOpponents(const ServerMap& result);

    std::vector<PvpConfig> _rankConfigs;
    std::vector<RankData> _rankDatas;
    std::unique_ptr<RankReward> _rankReward;
};
