/*
 * Tells which phase the season of each ranked content is in and looks up the player's results by
 * season number. Settings come in through SetSetting, and past results through SetPrevRankData
 * with a token. The queries for the current and the last season join the two by the setting's
 * Version. Phases are worked out from the player object's time at each call, so nothing has to be
 * updated when one ends.
 */
#include "state/ranking/Leaderboards.h"

#include "state/Shorthands.h"
#include "state/ranking/RankData.h"
#include "tables/BaseTable.h"

#include <boost/algorithm/string/erase.hpp>

using namespace shorthands;

namespace {

bool IsNowBetween(DateTime from, DateTime until) {
    const DateTime now = Player().NowTime();
    // The start belongs to the phase and the end doesn't, so at exactly CloseTime a season is
    // being tallied and no longer open.
    return from <= now && now < until;
}

}  // namespace

bool LeaderboardSetting::IsOpen() const { return IsNowBetween(OpenTime, CloseTime); }
bool LeaderboardSetting::IsVerify() const { return IsNowBetween(CloseTime, VerifyTime); }
bool LeaderboardSetting::IsEnd() const { return IsNowBetween(VerifyTime, NextOpenTime); }
bool LeaderboardSetting::IsWaitVerify() const { return IsNowBetween(OpenTime, VerifyTime); }

const LeaderboardSetting* Leaderboards::GetSetting(std::string_view leaderboardId) const {
    const auto id = ParseNameOrNumber<Id>(leaderboardId);
    // A text that is neither a name nor a number of the enum gives none, like a content without a
    // season.
    return id ? GetSetting(*id) : nullptr;
}

bool Leaderboards::IsCanEnter(Id id) const { return GetSetting(id) && GetSetting(id)->IsOpen(); }
DateTime Leaderboards::GetResetTime(Id id) const { return _versions.Get(id).CloseTime; }

const LeaderboardSetting* Leaderboards::GetMinVerifyTime() const {
    const LeaderboardSetting* next = nullptr;
    for (const auto& [id, season] : _versions)
        if (season.Version > 0 && season.IsWaitVerify() && (!next || season.VerifyTime < next->VerifyTime))
            next = &season;
    return next;
}

std::optional<DateTime> Leaderboards::GetNextPhase() const {
    std::optional<DateTime> next;
    for (const auto& [id, season] : _versions)
        for (const DateTime phase :
             {season.OpenTime, season.CloseTime, season.VerifyTime, season.NextOpenTime})
            if (phase > Player().NowTime() && (!next || phase < *next)) next = phase;
    // Only times after now count. At 12:00, with phases at 10:00, 12:00, 15:00 and 18:00, the
    // result is 15:00; with none ahead it is empty.
    return next;
}

void Leaderboards::SetPrevRankData(JToken token) {
    static constexpr std::pair<const char*, Id> boards[] = {
        {"T", Id::Total}, {"C", Id::Challenge}, {"TR", Id::Trial}, {"P", Id::PvP}};
    ReadSection("leaderboard", token, [&] {
        for (const auto& [key, id] : boards)
            for (const auto [name, value] : ServerMap::Of(token).Map(key)) {
                // The season's number is in the key: "season12" gives 12.
                SeasonRankData result{.Seaon = ReadNumberInName(boost::erase_all_copy(name, "season"), value),
                                      .Tier = {}};
                ServerMap::Of(value).Read("R", result.Rank);
                ServerMap::Of(value).Read("T", result.Tier);
                // Replaces an earlier result of the same season and keeps the other seasons.
                _seasonUserRankDatas[id].Set(result.Seaon, result);
            }
    });
}

const SeasonRankData* Leaderboards::GetUserSeasonRankData(Id id, int seasonNumber) const {
    return GroupOf(_seasonUserRankDatas, id).Find(seasonNumber);
}

const SeasonRankData* Leaderboards::GetCurrentSeasonRankData(Id id) const {
    const LeaderboardSetting* season = GetSetting(id);
    // None also while the server has sent no result for the running season.
    return season ? GetUserSeasonRankData(id, season->Version) : nullptr;
}

const SeasonRankData* Leaderboards::GetLastSeasonRankData(Id id) const {
    const LeaderboardSetting* season = GetSetting(id);
    // While season 5 is open or being tallied, the last one is 4; once its tally is over, it is 5
    // itself, until the next opens.
    return season ? GetUserSeasonRankData(id, season->IsEnd() ? season->Version : season->Version - 1)
                  : nullptr;
}

void Leaderboards::SetPrevRankData(Id id, const RankData& rankData, const std::string& name,
                                   const std::string& nation) {
    // Appends without looking for duplicates, so filling a board anew needs ClearPrevRankBoards
    // first, which empties the boards of all contents.
    _prevRankBoards[id].push_back(std::make_shared<RankBoard>(RankBoard{rankData, name, nation}));
}
