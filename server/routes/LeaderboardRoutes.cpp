/*
 * Answers requests about the seasonal boards from the season table, the table of made-up players
 * and the ranks that the player's own data remembers. RankedBoards drives the replies about
 * seasons, and a board without a row in the season table is left out of them. NoteSeason stores a
 * rank under "season" and the number, and TellLastBoards later reads the same key to put the
 * player among the made-up players, so both must spell it alike. The other shared functions supply
 * the looks of players and refuse requests outside an open season.
 */
#include "engine/base/Sort.h"
#include "server/Routes.h"
#include "server/Season.h"
#include "server/routes/People.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/content/Content_Season_Table.h"
#include "tables/content/Profile_Trophy_Table.h"

namespace server {
namespace {

using Consts::LEADERBOARDID;

// The loops below unpack these fields by position, so a new or moved field has to be followed
// there.
struct RankedBoard {
    LEADERBOARDID id;
    const char* season;
    const char* pastRanks;  // the key of the player's own
};
constexpr RankedBoard RankedBoards[] = {{LEADERBOARDID::PvP, "pvp_season", "P"},
                                        {LEADERBOARDID::Total, "total_season", "T"},
                                        {LEADERBOARDID::Challenge, "challenge_season", "C"},
                                        {LEADERBOARDID::Trial, "trial_season", "TR"}};

// The name of a made-up player's clan; empty for none.
std::string ClanNameOf(const Call& call, const Account_TableData& row) {
    // He may have joined a clan that the player has founded.
    std::vector<Record> clans{call.player.Private("clan")};
    // Clans that he has left are kept by id in the same form as the present one, so the mates in
    // them still find their clan's name.
    const Record left = call.player.Private("clansLeft");
    for (const std::string& id : left.Keys()) clans.push_back(left[id]);
    for (const Record& clan : clans)
        if (clan["mates"].Has(row.tid)) return clan["data"].Text("N");
    // The name may stand in another row than his own, so the first row of the same clan that has
    // one decides.
    for (const Account_TableData& master : call.tables.Account_Table().DataArray())
        if (!row.clan.empty() && master.clan == row.clan && !master.clan_name.empty())
            return master.clan_name;
    return {};
}

Reply TellSeasonWindows(Call& call) {
    JsonObject windows;
    for (const auto& [id, tid, pastRanks] : RankedBoards) {
        // Season::Present is asked only for a season that the table has.
        if (!call.tables.Content_Season_Table().TryGetData(tid)) continue;
        const Season season = Season::Present(call, tid);
        // Keyed by the name of the board, while TellSeasons keys its entries by the tid of the
        // season.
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
    for (const auto& [id, tid, pastRanks] : RankedBoards) {
        if (!call.tables.Content_Season_Table().TryGetData(tid)) continue;
        const int number = Season::Present(call, tid).number;
        JsonObject season{{"season", number}};
        if (const auto* trophy = call.tables.Profile_Trophy_Table().GetData(id)) {
            JsonObject& trophies = season["boss"].emplace_object();
            // Both ends count: in season 2 the keys are "0", "1" and "2", each with the same
            // trophy.
            for (int past = 0; past <= number; ++past) trophies[std::to_string(past)] = trophy->tid;
        }
        seasons[tid] = std::move(season);
    }
    return call.Whole({}).With("seasoninfo", Typed(seasons));
}

// The made-up players as they did that day, the best of them first.
std::vector<const Account_TableData*> PeopleByScore(const Call& call, LEADERBOARDID id, DateTime day) {
    // These point into the table's own rows, so nothing is copied while sorting.
    std::vector<const Account_TableData*> people;
    for (const Account_TableData& row : call.tables.Account_Table().DataArray()) people.push_back(&row);
    const auto scoreOf = [&](const Account_TableData* row) {
        if (id == LEADERBOARDID::PvP) return ArenaScoreOf(*row, day);
        // The whim runs from 0 to 10, so the factor is 95 to 105 percent: a boss score of 2000
        // with a whim of 3 gives 2000 * 98 / 100 = 1960. The board's name goes into the whim, so
        // that a player's form differs between boards on the same day.
        const int form = WhimOf(row->tid, day, NameOf(id), 11);  // in percent
        return row->boss_score * (95 + form) / 100;
    };
    // Scores are worked out again at each comparison, which is sound because the same row and day
    // give the same score. Equal ones stay in the order of the table.
    StableSort(people, [&](const auto* a, const auto* b) { return scoreOf(a) > scoreOf(b); });
    return people;
}

// The best three of each last season. Nobody asks for their scores.
Reply TellLastBoards(Call& call) {
    constexpr int placesShown = 3;
    const Record account = call.player.Account();
    JsonObject boards;
    for (const auto& [id, tid, pastRanks] : RankedBoards) {
        const auto* first = call.tables.Content_Season_Table().TryGetData(tid);
        if (!first) continue;
        const Season present = Season::Present(call, tid);
        // In the first season there is no earlier one to tell of.
        if (present.number == first->season_number) continue;
        // In season 5 this is "season4", the key under which NoteSeason has put the rank.
        const std::string last = "season" + std::to_string(present.number - 1);
        const int own = call.player.Data("leaderboard")[pastRanks][last].Int("R");
        // Goes back from the present verify time by the length of one round, from opening to next
        // opening. With an opening on day 10, the next on day 24 and verifying on day 22, the last
        // season was tallied on day 8.
        const DateTime tallied = present.verify - (present.nextOpen - present.open);
        const auto people = PeopleByScore(call, id, tallied);
        JsonArray& board = boards[NameOf(id)].emplace_array();
        const auto add = [&board](const std::string& name, const std::string& nation) {
            board.push_back(
                JsonObject{{"rank", board.size() + 1}, {"score", 0}, {"name", name}, {"nation", nation}});
        };
        // The player goes in just before the person who would have taken his place. With an own
        // rank of 2 the board is the best person, the player, then the second best person.
        for (auto person = people.begin(); board.size() < placesShown && person != people.end(); ++person) {
            if (static_cast<int>(board.size()) + 1 == own) add(account.Text("N"), account.Text("NT"));
            // Asked again because the player may just have taken the last place, as he does with
            // rank 3.
            if (board.size() < placesShown) add((*person)->name, (*person)->nation);
        }
    }
    return Result(std::move(boards));
}

}  // namespace

// The caller chooses the key for the nation; the other keys are fixed.
JsonObject LooksOf(const Call& call, const Account_TableData& row, std::string_view countryKey) {
    return {{"N", row.name},
            {"I", row.icon},
            {"F", row.frame},
            {countryKey, row.nation},
            {"CN", ClanNameOf(call, row)}};
}

Json WithPresentLooks(const Player& player, Json entry) {
    // This writes through to the entry, so what is set here is in the value returned.
    Record looks(entry);
    // The second of each pair is the key in the account, which differs for the icon and the frame.
    // Taking them at the time of the reply keeps a stored entry from showing an old name or icon.
    for (const auto& [key, own] : {std::pair{"N", "N"}, {"I", "IC"}, {"F", "LI"}, {"NT", "NT"}})
        looks.Set(key, player.Account().Text(own));
    looks.Set("CN", player.Section("claninfo")["config"].Text("CN"));
    return entry;
}

// The id must be one of those in RankedBoards. A rank of 0 means that he had no place, and then
// nothing is written.
void NoteSeason(Call& call, LEADERBOARDID id, int season, int rank, const std::string& tier) {
    const auto* board = std::ranges::find(RankedBoards, id, &RankedBoard::id);
    if (rank > 0)
        call.player.Data("leaderboard")[board->pastRanks].Set("season" + std::to_string(season),
                                                              JsonObject{{"R", rank}, {"T", tier}});
}

void RequireOpenSeason(const Call& call, std::string_view seasonTid) {
    const Season season = Season::Present(call, seasonTid);
    // The moment of opening belongs to the season, the moment of closing no longer does.
    Require(season.open <= call.now && call.now < season.close, "The season is not open.");
}

void AddLeaderboardRoutes(Routes& routes) {
    routes.Add("leaderboard/getallsetting", TellSeasonWindows);
    routes.Add("leaderboard/getdata", TellSeasonWindows);
    routes.Add("season/getdata", TellSeasons);
    routes.Add("leaderboard/update", [](Call& call) {
        return call.Whole({}).With("leaderboard", call.player.Data("leaderboard").Wire());
    });
    routes.Add("leaderboard/getprevrankboard", TellLastBoards);
    routes.Acknowledge({"leaderboard/refreshseason"});

    // The sent score isn't read, since the boards told here are worked out from the tables and the
    // player's noted ranks.
    routes.Add("leaderboard/addscore", [](Call&) { return Reply({}); });
    routes.Acknowledge({"leaderboard/refresh", "leaderboard/deleteall", "leaderboard/deleteuser",
                        "leaderboard/createtable", "leaderboard/createtabletarget", "leaderboard/cleartable",
                        "leaderboard/deletealltable", "leaderboard/describe", "pvp/createleaderboard",
                        "total/createtotalleaderboard", "total/createchallengeleaderboard",
                        "userclan/createclanleaderboard", "dungeon/createleaderboard", "season/update",
                        "season/create", "season/refresh"});
}

}  // namespace server
