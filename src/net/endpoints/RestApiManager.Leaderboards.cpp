/*
 * Loads leaderboard settings, ranks and season data into the player state, and sends the commands
 * that create, refresh or clear boards and tables. Both settings requests share one reader, which
 * compares the version of each board with the stored one; a changed version means a new season and
 * sets off a round of further requests through BeginSeasons. The previous ranks are replaced as a
 * whole, while a posted score replaces the player's own arena rank. The administrative commands
 * send fixed or given names and attach no reply action, so they change nothing locally.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "state/progress/RewardInfo.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/RankData.h"
#include "state/ranking/SeasonInfo.h"

namespace {

using Consts::LEADERBOARDID;

// What the player had in the boss contents is over, and his score in the arena is lower. What was claimed can
// be claimed again, and what wasn't has come by mail.
void BeginSeasons() {
    // This is a free function called from a reply, so it reaches the session through the
    // singleton. The requests are started one after another without waiting for each other's
    // replies.
    RestApiManager& session = *RestApiManager::Instance();
    for (const auto id : {LEADERBOARDID::Total, LEADERBOARDID::Challenge, LEADERBOARDID::Trial})
        session.RequestTotalGetData(id);
    session.RequestLeaderboardGetPrevRankBoard();
    session.RequesetPvpGetRankData();
    session.RequestPostGetData();
    session.RequestRewardGetData([](JToken reply) {
        // The season timer is set in the same action, after the reward data has been renewed from
        // the reply.
        PlayerState().RewardInfo.UpdateRewardData(ResultOf(reply), true);
        PlayerState().SetSeasonContetntTimer();
    });
}

void ReadLeaderboardSettings(JToken reply) {
    bool isNewSeason = false;
    for (const auto [name, setting] : ServerMap(ResultOf(reply))) {
        const auto id = Parse<LEADERBOARDID>(name);
        // A name that isn't a known board is skipped, so a board added on the server doesn't break
        // the reading. The clan board is left out as well: its settings aren't stored here and its
        // version can't begin a season.
        if (!id || id == LEADERBOARDID::Clan) continue;
        const auto timeOf = [&](const char* key) {
            // A time that the setting lacks becomes a default DateTime, and the rest of the
            // setting is still stored.
            const JToken ticks = At(setting, {key});
            return ticks ? TimeIn(ticks) : DateTime();
        };
        const int version = ExtensionMethod::PlainInt(At(setting, {"version"}));
        // The old setting must be looked at before SetSetting puts the new one in its place. With
        // version 3 stored, a reply with 4 means a new season and a reply with 3 doesn't. With
        // nothing stored, as on the first load, the pointer is null and no season begins.
        const LeaderboardSetting* before = PlayerState().Leaderboards.GetSetting(*id);
        isNewSeason |= before && before->Version != version;
        PlayerState().Leaderboards.SetSetting({*id, timeOf("openTime"), timeOf("closeTime"),
                                               timeOf("verifyTime"), timeOf("nextOpenTime"), version});
    }
    // Done after the loop, so the follow-up requests go out once, however many boards have
    // changed, and with the new settings already stored.
    if (isNewSeason) BeginSeasons();
}

void ReadPreviousBoards(JToken reply) {
    // Cleared first, so that a board or player missing from this reply doesn't linger from the
    // last one.
    PlayerState().Leaderboards.ClearPrevRankBoards();
    for (const auto [name, board] : ServerMap(ResultOf(reply))) {
        const auto id = Parse<LEADERBOARDID>(name);
        if (!id) continue;
        for (const auto& entry : ItemsOf(board)) {
            const auto textOf = [&](const char* key) {
                // An entry without a name or nation is kept, with empty text in its place.
                const JToken text = At(&entry, {key});
                return text ? ExtensionMethod::PlainText(text) : "";
            };
            PlayerState().Leaderboards.SetPrevRankData(*id, RankData(&entry), textOf("name"),
                                                       textOf("nation"));
        }
    }
}

}  // namespace

RestRequest RestApiManager::RequestLeaderboardGetAllSetting(OnReply done) {
    return Ask(Needs::Nothing, "leaderboard/getallsetting", ReplyAction(ReadLeaderboardSettings).Then(done));
}

RestRequest RestApiManager::RequestLeaderboardGetData(OnReply done) {
    return Ask(Needs::Nothing, "leaderboard/getdata", ReplyAction(ReadLeaderboardSettings).Then(done));
}

RestRequest RestApiManager::RequestLeaderboardGetPrevRankBoard(OnReply done) {
    return Ask(Needs::Nothing, "leaderboard/getprevrankboard", ReplyAction(ReadPreviousBoards).Then(done));
}

RestRequest RestApiManager::RequestContentGetData(Done done) {
    const ReplyAction read = [](JToken reply) {
        // The season data lies under "M" in its section, so the path goes one step further than
        // the section's name.
        PlayerState().SeasonInfo.SetInfo(At(reply, {"result", "seasoninfo", "M"}));
        PlayerState().SetContentStoreRefresh();
    };
    return Ask(Needs::Nothing, "season/getdata", read.Then(done));
}

RestRequest RestApiManager::RequestLeaderboardUpdate(const std::vector<LEADERBOARDID>& ids, Done done) {
    const ReplyAction read = [](JToken reply) {
        // Here the leaderboard section is handed over whole, unlike ReadPreviousBoards, which goes
        // through the entries itself and clears the old ones first.
        PlayerState().Leaderboards.SetPrevRankData(At(reply, {"result", "leaderboard"}));
    };
    // The ids are written by name and not by number, so PvP and Total go out as ["PvP","Total"].
    // The server's names and the enum's must therefore agree.
    return Post(Needs::Nothing, "leaderboard/update",
                {{"ids", ToJsonText(ids, JsonLayout::Compact, JsonEnums::Names)}}, read.Then(done));
}

RestRequest RestApiManager::RequestRefreshSeason(OnReply done) {
    return Ask(Needs::Nothing, "leaderboard/refreshseason", Sections().Then(done));
}

RestRequest RestApiManager::AddScore(LEADERBOARDID id, int score) {
    const ReplyAction read = [](JToken reply) {
        // A new RankData replaces the old one instead of being written into it, so whoever still
        // holds the former pointer keeps the former values. OnlyWithResult guards this, as the
        // object is built straight from the result.
        PlayerState().PvpInfo.UserRankData = std::make_shared<RankData>(ResultOf(reply));
    };
    return Post(Needs::Nothing, "leaderboard/addscore",
                {{"id", NameOf(id)}, {"publicKey", publicKey}, {"score", ToText(score)}},
                read.OnlyWithResult());
}

RestRequest RestApiManager::RefreshLeaderboard(LEADERBOARDID id) {
    return Post(Needs::Nothing, "leaderboard/refresh", {{"id", NameOf(id)}});
}

RestRequest RestApiManager::CreateLeaderboard(LEADERBOARDID id) {
    // Each kind of board is created by its own endpoint, but Challenge and Trial share one and are
    // told apart by the season: Trial sends "trial_season", Challenge "challenge_season". An id
    // without a case sends nothing and gives back an empty request.
    switch (id) {
        case LEADERBOARDID::PvP: return Ask(Needs::Nothing, "pvp/createleaderboard");
        case LEADERBOARDID::Total: return Ask(Needs::Nothing, "total/createtotalleaderboard");
        case LEADERBOARDID::Clan: return Ask(Needs::Nothing, "userclan/createclanleaderboard");
        case LEADERBOARDID::Infinity: return Ask(Needs::Nothing, "dungeon/createleaderboard");
        case LEADERBOARDID::Challenge:
        case LEADERBOARDID::Trial:
            return Post(Needs::Nothing, "total/createchallengeleaderboard",
                        {{"id", NameOf(id)},
                         {"seasonId", id == LEADERBOARDID::Trial ? "trial_season" : "challenge_season"}});
        default: return {};
    }
}

RestRequest RestApiManager::DeleteAll() {
    // The id is fixed, so this concerns the PvP board alone.
    return Post(Needs::Nothing, "leaderboard/deleteall", {{"id", "PvP"}});
}

RestRequest RestApiManager::DeleteUser(LEADERBOARDID id, Text userPublicKey) {
    // The player is named by the caller here, while AddScore sends the session's own publicKey.
    return Post(Needs::Nothing, "leaderboard/deleteuser", {{"id", NameOf(id)}, {"publicKey", userPublicKey}});
}

RestRequest RestApiManager::CreateTable() { return Ask(Needs::Nothing, "leaderboard/createtable"); }

RestRequest RestApiManager::CreateTableTarget() {
    return Post(Needs::Nothing, "leaderboard/createtabletarget", {{"type", "QA"}, {"target", "Test"}});
}

RestRequest RestApiManager::ClearTable() {
    // The type is fixed to "Real", as in DeleteAllTable, while CreateTableTarget names "QA" and
    // "Test".
    return Post(Needs::Nothing, "leaderboard/cleartable", {{"type", "Real"}});
}

RestRequest RestApiManager::DeleteAllTable() {
    return Post(Needs::Nothing, "leaderboard/deletealltable", {{"type", "Real"}});
}

RestRequest RestApiManager::DescribeTable() { return Ask(Needs::Nothing, "leaderboard/describe"); }

RestRequest RestApiManager::RequestSeasonUpdate() {
    return Post(Needs::Nothing, "season/update", {{"tid", "manjang_season"}});
}

RestRequest RestApiManager::RequestSeasonCreate() { return Ask(Needs::Nothing, "season/create"); }
RestRequest RestApiManager::RequestSeasonRefresh() { return Ask(Needs::Nothing, "season/refresh"); }
