#include "server/Routes.h"
#include "server/Season.h"
#include "server/routes/SharedRules.h"
#include "tables/content/Content_Season_Table.h"
#include "tables/content/Profile_Trophy_Table.h"

namespace server {
namespace {

using Consts::LEADERBOARDID;

constexpr std::pair<LEADERBOARDID, const char*> SeasonOfBoard[] = {
    {LEADERBOARDID::PvP, "pvp_season"},
    {LEADERBOARDID::Total, "total_season"},
    {LEADERBOARDID::Challenge, "challenge_season"},
    {LEADERBOARDID::Trial, "trial_season"}};

Reply TellSeasonWindows(Call& call) {
    JsonObject windows;
    for (const auto& [id, tid] : SeasonOfBoard) {
        if (!call.tables.Content_Season_Table().TryGetData(tid)) continue;
        const Season season = Season::Present(call, tid);
        windows[NameOf(id)] = JsonObject{{"openTime", season.open.Ticks()},
                                         {"closeTime", season.close.Ticks()},
                                         {"verifyTime", season.verify.Ticks()},
                                         {"nextOpenTime", season.nextOpen.Ticks()},
                                         {"version", season.number}};
    }
    return Result(std::move(windows));
}

Reply TellSeasons(Call& call) {
    JsonObject seasons;
    for (const auto& [id, tid] : SeasonOfBoard) {
        if (!call.tables.Content_Season_Table().TryGetData(tid)) continue;
        const int number = Season::Present(call, tid).number;
        JsonObject season{{"season", number}};
        if (const auto* trophy = call.tables.Profile_Trophy_Table().GetData(id)) {
            JsonObject& trophies = season["boss"].emplace_object();
            for (int past = 0; past <= number; ++past) trophies[std::to_string(past)] = trophy->tid;
        }
        seasons[tid] = std::move(season);
    }
    return call.Whole({}).With("seasoninfo", Typed(seasons));
}

}  // namespace

Json WithPresentLooks(const Player& player, Json entry) {
    Record looks(entry);
    for (const auto& [key, own] : {std::pair{"N", "N"}, {"I", "IC"}, {"F", "LI"}, {"NT", "NT"}})
        looks.Set(key, player.Account().Text(own));
    looks.Set("CN", player.Section("claninfo")["config"].Text("CN"));
    return entry;
}

void NoteSeason(Call& call, std::string_view board, int season, int rank, const std::string& tier) {
    if (rank > 0)
        call.player.Data("leaderboard")[board].Set("season" + std::to_string(season),
                                                   JsonObject{{"R", rank}, {"T", tier}});
}

void RequireOpenSeason(const Call& call, std::string_view seasonTid) {
    const Season season = Season::Present(call, seasonTid);
    Require(season.open <= call.now && call.now < season.close, "The season is not open.");
}

void AddLeaderboardRoutes(Routes& routes) {
    routes.Add("leaderboard/getallsetting", TellSeasonWindows);
    routes.Add("leaderboard/getdata", TellSeasonWindows);
    routes.Add("season/getdata", TellSeasons);
    routes.Add("leaderboard/update", [](Call& call) {
        return call.Whole({}).With("leaderboard", call.player.Data("leaderboard").Wire());
    });
    // The rankings of past seasons are not kept.
    routes.Acknowledge({"leaderboard/getprevrankboard", "leaderboard/refreshseason"});

    routes.Add("leaderboard/addscore", [](Call&) { return Reply({}); });
    routes.Acknowledge({"leaderboard/refresh", "leaderboard/deleteall", "leaderboard/deleteuser",
                        "leaderboard/createtable", "leaderboard/createtabletarget", "leaderboard/cleartable",
                        "leaderboard/deletealltable", "leaderboard/describe", "pvp/createleaderboard",
                        "total/createtotalleaderboard", "total/createchallengeleaderboard",
                        "userclan/createclanleaderboard", "dungeon/createleaderboard", "season/update",
                        "season/create", "season/refresh"});
}

}  // namespace server
