#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/content/MinigameWindow.h"
#include "tables/content/Minigame_Mission_Table.h"

namespace server {
namespace {

// How long a run that was under way when its game closed is still taken.
constexpr int LastRunHours = 1;

// By game, those whose rewards came by mail. The client doesn't know of them: nobody sees a closed game.
Record MailedMissions(const Call& call) { return call.player.Private("minigames"); }

bool IsReached(const Call& call, const Minigame_Mission_TableData& mission) {
    const Record game = call.player.Section("minigameinfo")[mission.game_group];
    return game.Int(mission.mission_condition_type == "play" ? "PC" : "HS") >= mission.completed_value;
}

// Whether nothing can be added any more to what the player has reached in a game.
bool IsOver(const Call& call, const Minigame_TableData& row) {
    const auto window = MinigameWindow::At(row, call.now);
    const std::int64_t played = call.player.Section("minigameinfo")[row.minigame_group].Long("PT");
    return window && (played < window->open.Ticks() || call.now >= window->close.AddHours(LastRunHours));
}

// The record in the game that a request names; none while it is closed. One from an earlier window starts
// anew, with its missions.
std::optional<Record> OpenGame(Call& call, int hoursAfterItsEnd = 0) {
    const auto& row = RowOf(call.tables.Minigame_Table(), call.request.Text("miniGameTid"));
    const auto window = MinigameWindow::At(row, call.now);
    if (!window || call.now < window->open || call.now >= window->close.AddHours(hoursAfterItsEnd))
        return std::nullopt;
    Record games = call.player.Section("minigameinfo");
    if (games[row.minigame_group].Long("PT") < window->open.Ticks()) {
        MailMinigameRewards(call);
        games.Set(row.minigame_group, JsonObject{{"HS", 0}, {"PC", 0}, {"PT", window->open.Ticks()}});
        call.player.Section("rewardinfo").Set(row.minigame_group, Texts());
        MailedMissions(call).Erase(row.minigame_group);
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
    if (call.request.Has("miniGameTid")) Require(OpenGame(call).has_value(), "This game is closed.");
    return call.Whole({"minigameinfo", "rewardinfo"});
}

// One that comes too late is dropped: a refusal would hold up the sign-in that sends it.
Reply RecordScore(Call& call) {
    if (auto game = OpenGame(call, LastRunHours)) {
        game->Add("PC", 1);
        game->Set("HS", std::max(game->Int("HS"), call.request.Int("score")));
    }
    return call.Changed();
}

Reply ClaimMinigameMissions(Call& call) {
    for (const std::string& tid : call.request.Read<Texts>("misstionTids")) {
        const auto& mission = RowOf(call.tables.Minigame_Mission_Table(), tid);
        Require(IsReached(call, mission), "This mission isn't done yet.");
        Require(!MailedMissions(call).Lists(mission.game_group, tid), "You have this reward already.");
        call.player.Claim(mission.game_group, tid);
        call.player.GrantGroup(mission.minigame_reward);
    }
    return call.Rewarded();
}

}  // namespace

void MailMinigameRewards(Call& call) {
    Goods waiting;
    for (const Minigame_TableData& row : call.tables.Minigame_Table().DataArray()) {
        const std::string& game = row.minigame_group;
        if (!IsOver(call, row)) continue;
        for (const auto* mission : call.tables.Minigame_Mission_Table().GetDatasByGroupId(game))
            if (IsReached(call, *mission) && !call.player.Section("rewardinfo").Lists(game, mission->tid) &&
                MailedMissions(call).Enlist(game, mission->tid))
                for (const auto& [tid, amount] : call.player.Roll(mission->minigame_reward))
                    waiting[tid] += amount;
    }
    if (!waiting.empty()) call.player.Mail("post_season", waiting);
}

void AddMinigameRoutes(Routes& routes) {
    routes.Add("userminigame/getdata", LoadMinigames);
    routes.Add("userminigame/refresh", RefreshMinigame);
    routes.Add("userminigame/result", RecordScore);
    routes.Add("userminigame/getreward", ClaimMinigameMissions);
}

}  // namespace server
