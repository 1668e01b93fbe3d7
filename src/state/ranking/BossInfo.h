#pragma once

#include "core/consts/Content.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "state/ranking/RankData.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

struct BossReport;
struct Stage_TableData;

// A boss that the player has beaten.
struct ClearInfo {
    DateTime ClearTime;
    int HighScore = 0;
};

// The player's season in a ranked boss content. The server sends its times as milliseconds since 1970; here
// they are on the server's clock like all others.
class BossInfo {
public:
    DateTime EnterExpiredTime;  // the end of the running attempt; only the raid has one
    std::string Tid;            // the boss of that attempt
    int PlayTime = 0;           // tenths of a second
    int Damage = 0;             // dealt to that boss so far
    int Dp = 0;                 // what is left of its guard
    int HighScore = 0;
    int RiseRank = 0;  // what the last result has changed
    int RiseHighScore = 0;
    std::string HighestTid;  // the hardest boss that was beaten
    int TotalScore = 0;
    int Score = 0;  // of the last result
    int CombatType = 0;
    OrderedMap<std::string, ClearInfo> ClearInfos;
    std::optional<::RankData> RankData;
    int NeedShow = 0;       // 1: a result waits to be shown
    int RewardedCount = 0;  // today

    virtual ~BossInfo() = default;

    // What every report of a fight in this stage says: who fought, and the boss as it begins.
    static BossReport NewReport(const Stage_TableData& stage);
    // Ends the running attempt, where the content has such, and calls back.
    virtual void GiveUp(const std::function<void()>& ended);

    // Gives up an attempt whose time is over, and calls back in any case. The device's clock may be ahead,
    // and the attempt has been paid for, so the server is asked for its time first.
    void GiveUpIfExpired(const std::function<void()>& ended);
    void SetEnterExpiredTime(std::int64_t unixMilliseconds);
    bool IsExpired() const;
    bool NeedShowResult() const { return NeedShow == 1; }
    void SetNeedShow(int value) { NeedShow = value; }
    bool IsTodayClear(const std::string& tid) const;
    // Whether this boss or a harder one was beaten.
    bool IsClear(Consts::LEADERBOARDID leaderboardId, const std::string& tid) const;
    int GetHighScore(const std::string& tid) const { return ClearInfos.Get(tid).HighScore; }

protected:
    // Reads what all three contents have.
    void ReadCommon(Consts::LEADERBOARDID leaderboardId, JToken section, JToken rankToken);
};

// The challenge and the trial: one battle for each attempt. Sections are maps without their wrapping, and
// empty ones change nothing.
class ChallengeInfo final : public BossInfo {
public:
    std::vector<std::string> Team;

    void InitData(Consts::LEADERBOARDID id, JToken section, JToken rankToken);
    // From whole replies: to the question for the record, and to a result.
    void InitData(JToken response, Consts::LEADERBOARDID id);
    void InitResult(Consts::LEADERBOARDID id, JToken response);
};

// The boss raid, where one attempt may take several teams and no hero fights twice.
class TotalInfo final : public BossInfo {
public:
    std::vector<std::vector<std::string>> UsedTeam;
    std::vector<std::string> CurTeam;

    void InitData(JToken section, JToken rankToken);
    // From a whole reply.
    void InitData(JToken response);
    void InitResult(JToken response) { InitData(response); }
    // Whether a hero is out of the running raid, the player's own or a borrowed one.
    bool HasFought(const std::string& tid) const;
    void GiveUp(const std::function<void()>& ended) override;

private:
    void MarkUsedHeroes() const;
};
