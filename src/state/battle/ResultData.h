#pragma once

#include "state/ResultType.h"
#include "state/ranking/RankData.h"

#include <string>
#include <utility>
#include <vector>

enum class CHARACTER_USE_TYPE : std::int32_t;

// The outcome of a battle or a sweep, on its way to the server and to the result screen. The contents add
// what they show beside it.
class ResultData {
public:
    std::string SelectedSarn;  // the hero that the player controlled last
    std::string StageTid;
    float RemainTime = 0;  // seconds; in a stage without a limit, those that have passed
    ::ResultType ResultType = ::ResultType::Defeat;
    std::vector<std::string> Team;  // slot by slot
    std::vector<CHARACTER_USE_TYPE> TeamUseType;
    int ClearCount = 1;
    std::vector<int> TopDamage;
    int CombatPower = 0;

    ResultData() = default;
    ResultData(const ResultData&) = default;
    ResultData& operator=(const ResultData&) = default;
    virtual ~ResultData() = default;

    // How long the battle took, by the clock that the player saw in it.
    int PlaySeconds() const;
    // For each of the stage's missions 1 when it is met, else 0.
    std::vector<int> GetAchieveStarCount(int deathCount) const;
};

class StageResutlData final : public ResultData {
public:
    std::vector<int> Stars;  // empty: no missions were looked at

    explicit StageResutlData(const ResultData& result, std::vector<int> stars = {})
        : ResultData(result), Stars(std::move(stars)) {}
};

class EventStageResultData final : public ResultData {
public:
    std::string EventGroupId;
    std::vector<int> Stars;

    EventStageResultData(const ResultData& result, std::vector<int> stars, std::string eventGroupId)
        : ResultData(result), EventGroupId(std::move(eventGroupId)), Stars(std::move(stars)) {}
};

// Of the three ranked boss contents.
class TotalResultData final : public ResultData {
public:
    std::string Tid;  // the boss, in its content's table
    int Score = 0;

    TotalResultData(const ResultData& result, std::string tid, int score)
        : ResultData(result), Tid(std::move(tid)), Score(score) {}
};

// The outcome of a battle in the arena.
struct PvPResultInfo {
    bool IsVictory = false;
    bool IsRevenge = false;  // for an attack on the player
    int PlayTime = 0;
    int Coin = 0;   // gained
    int Score = 0;  // gained, or lost
    std::string MvpTid;
    std::string IllustKey;  // the picture of that hero
    ::RankData RankData;

    void SetMvp(const std::string& heroTid);
};
