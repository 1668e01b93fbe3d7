/*
 * Turns the server's ranking replies into lines for the ranking lists. Both readers go through
 * ForEachRanker, which pairs each rank with the config at the same index, and take the common
 * fields from ReadProfile. They differ in the key of the nation, NAT or NT, and in what they add:
 * the boss ranking the hardest boss and the teams, the endless one a team and its levels.
 */
#include "screens/contents/ranked/RankingReply.h"

#include "ui/cells/RankedTables.h"
#include "ui/cells/TotalRankCell.h"

#include <boost/json.hpp>

using Consts::LEADERBOARDID;

namespace {

// Calls `read(rank, config)` for each player of a reply.
void ForEachRanker(JToken reply, const std::function<void(const RankData&, JToken)>& read) {
    using ExtensionMethod::Member;
    const JToken result = Member(reply, "result");
    const JToken ranks = Member(result, "rankDatas");
    const JToken configs = Member(result, "configs");
    // A reply without ranks is no error: nothing is read, and the caller returns an empty list.
    if (ExtensionMethod::IsNullOrEmpty(ranks)) return;
    ReadSection("result", result, [&] {
        // The loop below indexes the configs by rank, so 10 ranks with 9 configs must throw.
        // Surplus configs are allowed and ignored.
        if (!ranks->is_array() || !configs || !configs->is_array() ||
            configs->get_array().size() < ranks->get_array().size())
            throw ServerValueError("a ranking needs a config for each rank", result);
        for (std::size_t i = 0; const auto& rank : ranks->get_array())
            read(RankData(&rank), &configs->get_array()[i++]);
    });
}

// A raid has a list for each team, the other contents only the one.
template <class Read>
auto ReadTeams(LEADERBOARDID id, JToken token, Read readTeam) {
    std::vector<decltype(readTeam(token))> teams;
    // Other contents give exactly one entry. A raid gives one for each list, so three lists make
    // three teams, and none if the token is no array.
    if (id != LEADERBOARDID::Total)
        teams.push_back(readTeam(token));
    else if (const auto* lists = ExtensionMethod::L_JArray(token))
        for (const auto& list : *lists) teams.push_back(readTeam(&list));
    return teams;
}

// Of equally hard bosses, the first.
std::string HardestBoss(LEADERBOARDID id, const ServerMap& beaten) {
    std::string hardest;
    auto highest = Consts::LEVEL_DIFFICULTY::normal;
    WithRankedTables(id, [&](const auto& bosses, const auto&, const auto&) {
        for (const auto [tid, clear] : beaten) {
            const auto* boss = bosses.TryGetData(tid);
            // Only a boss above normal can count as harder at first, so the test for an empty
            // result is what lets in the first tid. Of two normal bosses the first stays; with
            // nothing beaten the result is empty.
            const bool isHarder = boss && boss->level_difficulty > highest;
            if (isHarder) highest = boss->level_difficulty;
            if (isHarder || hardest.empty()) hardest = tid;
        }
    });
    return hardest;
}

template <class Config>
Config ReadProfile(const ServerMap& members, std::string_view nationKey) {
    Config player;
    members.Read("N", player.Name);
    members.Read("I", player.Icon);
    members.Read("F", player.Frame);
    members.Read(nationKey, player.Nation);
    members.Read("CN", player.ClanName);
    return player;
}

}  // namespace

SharedList<TotalRankCellData> ReadBossRanking(LEADERBOARDID id, JToken reply) {
    SharedList<TotalRankCellData> lines;
    ForEachRanker(reply, [&](const RankData& rank, JToken config) {
        const ServerMap members(config);
        auto player = ReadProfile<TotalConfig>(members, "NAT");
        player.HighestTid = HardestBoss(id, members.Map("CI"));
        // Teams and levels are split by the same rule, so a raid's levels match its teams by index
        // as long as the reply lists both in the same order.
        player.UsedTeam = ReadTeams(id, members["HT"], ExtensionMethod::StringsOf);
        player.Levels = ReadTeams(id, members["HLS"], ExtensionMethod::IntsOf);
        lines.push_back(std::make_shared<TotalRankCellData>(TotalRankCellData{id, std::move(player), rank}));
    });
    return lines;
}

SharedList<InfinityRankCellData> ReadEndlessRanking(JToken reply) {
    SharedList<InfinityRankCellData> lines;
    ForEachRanker(reply, [&](const RankData& rank, JToken config) {
        const auto members = ServerMap::Of(config);
        auto player = ReadProfile<InfinityConfig>(members, "NT");
        members.Read("T", player.Team);
        members.Read("LV", player.Levels);
        lines.push_back(
            std::make_shared<InfinityRankCellData>(InfinityRankCellData{std::move(player), rank}));
    });
    return lines;
}
