#include "server/Routes.h"
#include "tables/PlainTables.h"
#include "tables/content/MinigameWindow.h"
#include "tables/content/Minigame_Mission_Table.h"

namespace server {
namespace {

// How long a run that was under way when its game closed is still taken.
constexpr int LastRunHours = 1;

// The record in the game that a request names. One from an earlier window starts anew, with its missions.
Record OpenGame(Call& call, bool takesLastRun = false) {
    const auto& row = RowOf(call.tables.Minigame_Table(), call.request.Text("miniGameTid"));
    const auto window = MinigameWindow::At(row, call.now);
    Record games = call.player.Section("minigameinfo");
    const bool isOpen = window && window->Contains(call.now);
    const bool isLastRun = takesLastRun && window && call.now < window->close.AddHours(LastRunHours) &&
                           games[row.minigame_group].Long("PT") == window->open.Ticks();
    Require(isOpen || isLastRun, "This game is closed.");
    if (games[row.minigame_group].Long("PT") < window->open.Ticks()) {
        games.Set(row.minigame_group, JsonObject{{"HS", 0}, {"PC", 0}, {"PT", window->open.Ticks()}});
        call.player.Section("rewardinfo").Set(row.minigame_group, Texts());
    }
    return games[row.minigame_group];
}

Reply LoadMinigames(Call& call) {
    Record games = call.player.Section("minigameinfo");
    for (const Minigame_TableData& season : call.tables.Minigame_Table().DataArray())
        if (!games.Has(season.minigame_group))
            games.Set(season.minigame_group, JsonObject{{"HS", 0}, {"PC", 0}, {"PT", 0}});
    return call.Whole({"minigameinfo"});
}

Reply RefreshMinigame(Call& call) {
    if (call.request.Has("miniGameTid")) OpenGame(call);
    return call.Whole({"minigameinfo", "rewardinfo"});
}

Reply RecordScore(Call& call) {
    Record game = OpenGame(call, true);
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
