#pragma once

#include "core/SharedList.h"
#include "core/consts/Content.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <optional>
#include <string>
#include <string_view>

struct RankBoard;
struct RankData;

// The running season of a ranked content: it is played, then tallied, then over until the next one opens.
// The phases go by the last time that the server told.
class LeaderboardSetting {
public:
    Consts::LEADERBOARDID Id{};
    DateTime OpenTime;
    DateTime CloseTime;
    DateTime VerifyTime;
    DateTime NextOpenTime;
    int Version = 0;  // the number of the season

    bool IsOpen() const;
    bool IsVerify() const;
    bool IsEnd() const;
    // Open or being tallied.
    bool IsWaitVerify() const;
};

// How the player did in one season.
class SeasonRankData {
public:
    int Seaon = 0;
    int Rank = 0;
    std::string Tier;
};

// The seasons of the ranked contents, the player's results in them, and the boards of the last ones. Whatever
// the server hasn't told is none.
class Leaderboards {
public:
    using Id = Consts::LEADERBOARDID;
    using SeasonRanks = OrderedMap<int, SeasonRankData>;

    void SetSetting(const LeaderboardSetting& version) { _versions.Set(version.Id, version); }
    const LeaderboardSetting* GetSetting(Id id) const { return _versions.Find(id); }
    const LeaderboardSetting* GetSetting(std::string_view leaderboardId) const;
    bool IsCanEnter(Id id) const;
    // When the season closes.
    DateTime GetResetTime(Id id) const;
    // The season whose tally is next to end.
    const LeaderboardSetting* GetMinVerifyTime() const;
    // When a season next opens, closes or is tallied.
    std::optional<DateTime> GetNextPhase() const;

    // The "leaderboard" of "datainfo", with its wrapping.
    void SetPrevRankData(JToken token);
    const SeasonRanks* GetSeasonRanksDatas(Id id) const { return _seasonUserRankDatas.Find(id); }
    const SeasonRankData* GetUserSeasonRankData(Id id, int seasonNumber) const;
    const SeasonRankData* GetCurrentSeasonRankData(Id id) const;
    // Of the last season that has ended.
    const SeasonRankData* GetLastSeasonRankData(Id id) const;
    bool IsExistSeasonRankData(Id id, int season) const { return GetUserSeasonRankData(id, season); }

    // Adds a line to the board of the last season.
    void SetPrevRankData(Id id, const RankData& rankData, const std::string& name, const std::string& nation);
    void ClearPrevRankBoards() { _prevRankBoards.clear(); }
    const SharedList<RankBoard>* GetPrevRankBoards(Id id) const { return _prevRankBoards.Find(id); }

private:
    OrderedMap<Id, LeaderboardSetting> _versions;
    OrderedMap<Id, SeasonRanks> _seasonUserRankDatas;
    OrderedMap<Id, SharedList<RankBoard>> _prevRankBoards;
};
