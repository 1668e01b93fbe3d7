#include "server/Routes.h"
#include "tables/PlainTables.h"
#include "tables/content/Minigame_Mission_Table.h"

namespace server {
namespace {

// The season that a request names. A record from before it starts anew, with its missions.
Record OpenSeason(Call& call) {
    const auto& season = RowOf(call.tables.Minigame_Table(), call.request.Text("miniGameTid"));
    const DateTime start = DateOf(season.minigame_open);
    Require(call.now >= start && call.now < DateOf(season.minigame_close), "This game is closed.");
    Record games = call.player.Section("minigameinfo");
    if (games[season.minigame_group].Long("PT") < start.Ticks()) {
        games.Set(season.minigame_group, JsonObject{{"HS", 0}, {"PC", 0}, {"PT", start.Ticks()}});
        call.player.Section("rewardinfo").Set(season.minigame_group, Texts());
    }
    return games[season.minigame_group];
}

Reply LoadMinigames(Call& call) {
    Record games = call.player.Section("minigameinfo");
    for (const Minigame_TableData& season : call.tables.Minigame_Table().DataArray())
        if (!games.Has(season.minigame_group))
            games.Set(season.minigame_group, JsonObject{{"HS", 0}, {"PC", 0}, {"PT", 0}});
    return call.Whole({"minigameinfo"});
}

Reply RefreshMinigame(Call& call) {
    if (call.request.Has("miniGameTid")) OpenSeason(call);
    return call.Whole({"minigameinfo", "rewardinfo"});
}

Reply RecordScore(Call& call) {
    Record game = OpenSeason(call);
    game.Add("PC", 1);
    game.Set("HS", std::max(game.Int("HS"), call.request.Int("score")));
    return call.Changed();
}

Reply ClaimMinigameMissions(Call& call) {
    for (const std::string& tid : call.request.Read<Texts>("misstionTids")) {
        const auto& mission = RowOf(call.tables.Minigame_Mission_Table(), tid);
        const Record game = call.player.Section("minigameinfo")[mission.game_group];
        Require(game.Int(mission.mission_condition_type == "play" ? "PC" : "HS") >= mission.completed_value,
                "This mission isn't done yet.");
        call.player.Claim(mission.game_group, tid);
        call.player.GrantGroup(mission.minigame_reward);
    }
    return call.Rewarded();
}

}  // namespace

void AddMinigameRoutes(Routes& routes) {
    routes.Add("userminigame/getdata", LoadMinigames);
    routes.Add("userminigame/refresh", RefreshMinigame);
    routes.Add("userminigame/result", RecordScore);
    routes.Add("userminigame/getreward", ClaimMinigameMissions);
}

}  // namespace server
