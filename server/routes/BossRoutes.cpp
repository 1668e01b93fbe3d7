/*
 * Serves the raid, the challenge and the trial with one set of functions. Most handlers begin with
 * ContentOf, which copies the tables of the requested kind into a BossContent, and then look up
 * the boss in it. A result goes through ScoreOf and Conclude, which update the standing in the
 * player's section and his best result under "bosses", and WithStanding sends both back with his
 * rank. Ranks come from comparing his best score with rivals made up from the account table.
 * EndPastBossSeasons settles a season that is over and empties both records, so it has to see the
 * old season's data before anything of the new one is added.
 */
#include "engine/base/Sort.h"
#include "server/Routes.h"
#include "server/Season.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Reward_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Challenge_Tier_Table.h"
#include "tables/content/Content_Season_Table.h"
#include "tables/content/Total_Reward_Table.h"
#include "tables/content/Total_Table.h"
#include "tables/content/Total_Tier_Table.h"
#include "tables/content/Trial_Reward_Table.h"
#include "tables/content/Trial_Table.h"
#include "tables/content/Trial_Tier_Table.h"

#include <algorithm>
#include <ranges>

namespace server {
namespace {

using Consts::LEADERBOARDID;

// Counted from the result of the raid's first fight, and stored as "ET" in milliseconds.
constexpr TimeSpan LengthOfARaid = TimeSpan::FromHours(1);
// Play times are in tenths of a second, so one step is ten seconds.
constexpr int TenthsOfATimeStep = 100;  // a win loses `time_lost_score` with each of these
constexpr int MostBossSweeps = 999;

// hpScore is the part that a lost fight can earn a share of. The other scores count with a win.
struct Boss {
    std::string tid, stage;
    Consts::LEVEL_DIFFICULTY difficulty;
    int timeScore, timeLostScore, hpScore, difficultyScore;
};

// A reward for a score, or a tier with the last place that it takes.
struct BossPrize {
    std::string tid;
    int threshold;
    std::string reward;
};

// The raid, the challenge or the trial, whose tables have the same columns.
struct BossContent {
    LEADERBOARDID id;
    // Names the player's section, his record under "bosses" and his counter of the day.
    const char* section;
    // The key of the season, both in the season table and in the player's "seasons".
    const char* season;
    // The list in "rewardinfo" that holds the claimed score prizes and tiers together, so their
    // tids must differ.
    const char* rewardFamily;
    std::vector<Boss> bosses;
    // The order of the tables matters for both: ClaimScorePrizes stops at the first threshold that
    // is too high, and TierOf reads the tiers from the back.
    std::vector<BossPrize> scorePrizes, tiers;

    bool IsRaid() const { return id == LEADERBOARDID::Total; }
};

// Takes a content that has its names and adds copies of the rows, in the order of the tables. The
// braces fill Boss and BossPrize by position, so a change in the order of their members has to be
// made here, too.
BossContent WithRows(BossContent content, const auto& bosses, const auto& prizes, const auto& tiers) {
    for (const auto& row : bosses.DataArray())
        content.bosses.push_back({row.tid, row.stage_tid, row.level_difficulty, row.time_score,
                                  row.time_lost_score, row.hp_score, row.difficulty_score});
    for (const auto& row : prizes.DataArray())
        content.scorePrizes.push_back({row.tid, row.point, row.point_reward});
    for (const auto& row : tiers.DataArray())
        content.tiers.push_back({row.tid, row.ranking_point, row.reward_season});
    return content;
}

// Copies the tables anew with each call. Pointers and references into the result, such as those
// from BossOf and TierOf, last as long as the caller keeps it in a variable.
BossContent ContentOf(const Call& call, LEADERBOARDID id) {
    const ServerTables& tables = call.tables;
    if (id == LEADERBOARDID::Total)
        return WithRows({id, "totalinfo", "total_season", "totalcontent"}, tables.Total_Table(),
                        tables.Total_Reward_Table(), tables.Total_Tier_Table());
    if (id == LEADERBOARDID::Challenge)
        return WithRows({id, "challengeinfo", "challenge_season", "challenge"}, tables.Challenge_Table(),
                        tables.Challenge_Reward_Table(), tables.Challenge_Tier_Table());
    // Boards other than these three are refused here, so the last return can take the trial for
    // granted.
    Require(id == LEADERBOARDID::Trial, "This is not known here.");
    return WithRows({id, "trialinfo", "trial_season", "trial"}, tables.Trial_Table(),
                    tables.Trial_Reward_Table(), tables.Trial_Tier_Table());
}

BossContent ContentOf(const Call& call) { return ContentOf(call, call.request.Read<LEADERBOARDID>("id")); }

// The reference points into the given content, so it must not be called with a temporary one.
const Boss& BossOf(const Call& call, const BossContent& content) {
    const auto boss = std::ranges::find(content.bosses, call.request.Text("tid"), &Boss::tid);
    Require(boss != content.bosses.end(), "This is not known here.");
    return *boss;
}

// The player's best result: its "score", and its teams as the ranking shows them.
Record BestOf(const Call& call, const BossContent& content) {
    // The same record holds "entered" and "paid", and for a raid the "levels" and "maxHp" of its
    // fights. Erasing it at the end of a season removes these as well.
    return call.player.Private("bosses")[content.section];
}

// Returns the first match from the back, so the tier with the narrowest range must stand last.
// With thresholds 0, 100 and 10, rank 50 fails 10 and gets 100, and rank 500 gets the one with 0,
// which has no last place. Rank 0 gets null.
const BossPrize* TierOf(const BossContent& content, int rank) {
    for (const BossPrize& tier : content.tiers | std::views::reverse)
        if (rank > 0 && (tier.threshold == 0 || tier.threshold >= rank)) return &tier;
    return nullptr;
}

// An attempt that has come to its end.
struct BossAttempt {
    // A win is scored by playTime and a loss by damage and maxHp, so a made-up win can leave the
    // rest empty.
    bool isWon;
    std::int64_t damage;
    std::int64_t maxHp;
    std::int64_t playTime;
    Json teams, levels;  // in the form of the wire
};

int ScoreOf(const Boss& boss, const BossAttempt& attempt) {
    if (attempt.isWon) {
        // The division drops a step that has just begun. With a timeScore of 1000 and a
        // timeLostScore of 30, a playTime of 250 is two full steps and leaves 940. Below zero the
        // time score stops, so a slow win still keeps its other points.
        const std::int64_t lost = attempt.playTime / TenthsOfATimeStep * boss.timeLostScore;
        return boss.hpScore + boss.difficultyScore +
               static_cast<int>(std::max<std::int64_t>(boss.timeScore - lost, 0));
    }
    // The least maxHp of 1 avoids a division by zero.
    const double share =
        static_cast<double>(attempt.damage) / static_cast<double>(std::max<std::int64_t>(attempt.maxHp, 1));
    // A damage of 300 from 1200 with an hpScore of 1000 gives 250. The clamp keeps a reported
    // damage above maxHp from earning more than hpScore.
    return static_cast<int>(boss.hpScore * std::clamp(share, 0.0, 1.0));
}

// The row points into the account table. The score is at first the one of the table and is then
// replaced by one of the content's size.
struct Rival {
    const Account_TableData* row;
    int score;
};

// The made-up players, the best first, with scores of this content's size. Ten of them have beaten its
// hardest boss: the first in 40 seconds, and each next one in 15 more.
std::vector<Rival> RivalsIn(const Call& call, const BossContent& content) {
    // The tenth winner needs 400 + 9 * 150 = 1750 tenths, or 175 seconds.
    constexpr int winners = 10, tenthsOfTheFirst = 400, tenthsBetween = 150;
    std::vector<Rival> rivals;
    // Without a boss, max_element below would have nothing to point at.
    if (content.bosses.empty()) return rivals;
    // Accounts without a score are left out, which also keeps the divisor below above zero.
    for (const Account_TableData& row : call.tables.Account_Table().DataArray())
        if (row.boss_score > 0) rivals.push_back({&row, row.boss_score});
    // Equal scores stay in the order of the table, so places don't change from one call to the
    // next.
    StableSort(rivals, [](const Rival& a, const Rival& b) { return a.score > b.score; });

    const auto pointsOf = [](const Boss& boss) { return boss.hpScore + boss.difficultyScore; };
    const Boss& hardest = *std::ranges::max_element(content.bosses, {}, pointsOf);
    // The scores are overwritten in place, so the divisor is read from the first one's row and not
    // from his score, which is already a new one. If the hardest boss is worth 9000 and the first
    // has 400 in the table, a rival with 300 gets 6750. The product is made in 64 bits because it
    // may not fit an int.
    for (int place = 0; auto& [row, score] : rivals) {
        if (place < winners)
            score = ScoreOf(hardest, {.isWon = true, .playTime = tenthsOfTheFirst + place * tenthsBetween});
        else
            score =
                static_cast<int>(std::int64_t{pointsOf(hardest)} * score / rivals.front().row->boss_score);
        ++place;
    }
    return rivals;
}

// From 1; 0 without a score. Of equal scores the player's comes last.
int RankOf(const Call& call, const BossContent& content) {
    // With rivals at 900, 700, 700 and 500, a score of 700 has three at or above it and takes
    // place 4.
    const int score = BestOf(call, content).Int("score");
    if (score == 0) return 0;
    return 1 + static_cast<int>(std::ranges::count_if(
                   RivalsIn(call, content), [&](const Rival& rival) { return rival.score >= score; }));
}

// A rank without a tier is sent with an empty tier name.
JsonObject RankEntry(const BossContent& content, int rank, int score, const std::string& publicKey) {
    const BossPrize* tier = TierOf(content, rank);
    return {{"rank", rank}, {"score", score}, {"tier", tier ? tier->tid : ""}, {"publicKey", publicKey}};
}

// A Record refers to the player's data, so these changes stay although it is passed by value. An
// empty "T" means that no raid is open. "UT" must remain a list, because AppendTo adds to it.
void CloseRaid(Record raid) {
    raid.Set("T", "");
    raid.Set("UT", Texts());
    for (const char* key : {"ET", "D", "PT", "DP", "CT"}) raid.Set(key, 0);
}

// The game keeps what isn't sent, also that of an earlier season.
Json StandingOf(const Call& call, const BossContent& content) {
    // Missing values are written into the player's own section and not just into the reply. After
    // EndSeason has erased the keys, this sends zeros that replace the old numbers in the game.
    Record standing = call.player.Section(content.section);
    if (content.IsRaid() && !standing.Has("T")) CloseRaid(standing);
    for (const char* key : {"TS", "RS", "RH", "RR", "NS"})
        if (!standing.Has(key)) standing.Set(key, 0);
    if (!standing.Has("CI")) standing.Set("CI", JsonObject());
    // Taken from the day's counter, which RewardWins raises, so it is set anew each time and not
    // just when missing.
    standing.Set("RC", call.player.Private("today").Int(content.section));
    return standing.Wire();
}

// The name is given apart from the content, since some routes answer under a name that isn't the
// section's.
Reply WithStanding(Reply reply, const Call& call, const BossContent& content, std::string_view name) {
    const JsonObject rank = RankEntry(content, RankOf(call, content), BestOf(call, content).Int("score"),
                                      call.player.PublicKey());
    return std::move(reply).With(name, StandingOf(call, content)).With("rankData", rank);
}

// The challenge and the trial give their rewards only a few times a day.
void RewardWins(Call& call, const BossContent& content, const Boss& boss, int runs, bool isSweep) {
    Record today = call.player.Private("today");
    if (!content.IsRaid()) {
        // With a limit of 3 and 2 runs counted, one is left: a sweep of 2 is refused, while a won
        // fight still gets its reward.
        const int left =
            call.tables.Define("qn_raid_reward_max_count").opt_01_int - today.Int(content.section);
        Require(!isSweep || runs <= left, "There are no more rewards today.");
        // A fight that was won beyond the limit is no error. Its score counts, but it brings no
        // reward.
        if (left <= 0) return;
        today.Add(content.section, runs);
    }
    // A copy, so that setting the cost to zero doesn't change the shared table.
    Stage_TableData stage = RowOf(call.tables.Stage_Table(), boss.stage);
    if (content.IsRaid() && !isSweep) stage.need_cost_value = 0;  // paid for with its first fight
    WinStage(call, stage, SentTeam(call), runs, isSweep);
}

// Books an attempt that has ended, whether won or lost. The best result, the sums and the rank
// change with either, while the cleared boss and the rewards need a win.
void Conclude(Call& call, const BossContent& content, const Boss& boss, const BossAttempt& attempt) {
    Record standing = call.player.Section(content.section), best = BestOf(call, content);
    // The old rank has to be taken before the new best score is stored.
    const int score = ScoreOf(boss, attempt), rankBefore = RankOf(call, content);
    const int rise = std::max(score - best.Int("score"), 0);
    // Teams and levels change together with the score, so the ranking shows those that reached it.
    // OwnBossRanker counts on all three being there.
    if (rise > 0) {
        best.Set("score", score);
        best.Put("HT", attempt.teams);
        best.Put("HLS", attempt.levels);
    }
    // The sum of all results, which the score prizes are measured by.
    standing.Add("TS", score);
    standing.Set("RS", score);
    standing.Set("RH", rise);
    // Going from place 12 to 9 gives 3. The first score of a season starts from rank 0 and
    // therefore gives 0.
    standing.Set("RR", std::max(rankBefore - RankOf(call, content), 0));
    // Marks a result that is still to be shown, until "total/showresult" clears it.
    standing.Set("NS", score > 0 ? 1 : 0);
    if (!attempt.isWon) return;
    // An entry under "CI" is what SweepBoss asks for. Its "HS" is the best score against this one
    // boss, unlike the best result, which covers all of them.
    Record clear = standing["CI"][boss.tid];
    clear.Set("CT", EpochMilliseconds(call.now));
    clear.Set("HS", std::max(score, clear.Int("HS")));
    RewardWins(call, content, boss, 1, false);
}

// Keeps a negative number in the request from lowering the sums.
int AtLeastZero(const Call& call, std::string_view field) { return std::max(call.request.Int(field), 0); }

// A fight that was begun in time counts, also when the season has closed meanwhile.
void RequireBegunInTime(const Call& call, const BossContent& content, const Boss& boss) {
    const bool isOpenRaid = content.IsRaid() && call.player.Section(content.section).Text("T") == boss.tid;
    if (!isOpenRaid && BestOf(call, content).Text("entered") != boss.tid)
        RequireOpenSeason(call, content.season);
    // Used up by this result, so one entry lets one result through after the close.
    BestOf(call, content).Set("entered", "");
}

Reply EnterBoss(Call& call) {
    const BossContent content = ContentOf(call);
    RequireOpenSeason(call, content.season);
    const Boss& boss = BossOf(call, content);
    const bool isOpenRaid = content.IsRaid() && call.player.Section(content.section).Text("T") == boss.tid;
    // An open raid against this boss needs no cost any more, as it was settled with its first
    // fight.
    if (!isOpenRaid) RequireEntryCost(call.player, RowOf(call.tables.Stage_Table(), boss.stage));
    BestOf(call, content).Set("entered", boss.tid);
    // A new entry drops the mark that EndSeason may have left. The mark thus helps a fight that
    // was begun before the season changed, and not a later one.
    BestOf(call, content).Erase("paid");
    return Result("ok");
}

Reply EndChallenge(Call& call) {
    const BossContent content = ContentOf(call);
    // A raid has several fights and is booked by EndRaidFight.
    Require(!content.IsRaid(), "This is not known here.");
    const Boss& boss = BossOf(call, content);
    RequireBegunInTime(call, content, boss);
    const bool isWon = call.request.Text("resultType") == "Victory";
    Conclude(call, content, boss,
             {isWon, AtLeastZero(call, "damage"), AtLeastZero(call, "maxHp"), AtLeastZero(call, "playTime"),
              Typed(ToJson(SentTeam(call))), Typed(ToJson(SentLevels(call)))});
    Record dungeons = call.player.Section("dungeoninfo");
    if (isWon)
        dungeons.Enlist(NameOf(RowOf(call.tables.Stage_Table(), boss.stage).contents_type_id), boss.stage);
    // The trial's standing goes under this name, too.
    return WithStanding(call.Rewarded(), call, content, "challengeinfo").With("dungeoninfo", dungeons.Wire());
}

// Changes a copy of the list and puts it back. The key must already hold a list, which CloseRaid
// sees to for "UT" and the start of a raid for "levels".
void AppendTo(Record record, std::string_view key, const Json& plain) {
    Json list = *record.Find(key);
    list.at("L").as_array().push_back(Typed(plain));
    record.Put(key, std::move(list));
}

// Scores all fights of the raid as one attempt, with the damage and the time added up. CloseRaid
// comes last, since it empties the very fields that Conclude is given.
void EndRaid(Call& call, const BossContent& content, const Boss& boss, bool isWon) {
    Record raid = call.player.Section(content.section), kept = BestOf(call, content);
    Conclude(
        call, content, boss,
        {isWon, raid.Long("D"), kept.Long("maxHp"), raid.Long("PT"), *raid.Find("UT"), *kept.Find("levels")});
    CloseRaid(raid);
}

// When a season closes, a raid that is still open ends with the damage that it has done.
void EndRaidOfClosedSeason(Call& call, const BossContent& content) {
    // Without an open raid "T" is empty and matches no boss, so nothing happens.
    const auto boss =
        std::ranges::find(content.bosses, call.player.Section(content.section).Text("T"), &Boss::tid);
    if (content.IsRaid() && boss != content.bosses.end()) EndRaid(call, content, *boss, false);
}

// One team of a raid has fought. The first pays for the whole raid. The raid ends with a win, or with a
// result without a team: the player has given up, or the game has found that his time is over.
Reply EndRaidFight(Call& call) {
    const BossContent content = ContentOf(call, LEADERBOARDID::Total);
    const Boss& boss = BossOf(call, content);
    // Has to come before "T" is changed below, because it recognises an open raid by it.
    RequireBegunInTime(call, content, boss);
    Record raid = call.player.Section(content.section), kept = BestOf(call, content);
    const auto team = SentTeam(call);
    // Either no raid is open or it is one against another boss. A new one begins, and what was
    // noted of the other is cleared without a score.
    if (raid.Text("T") != boss.tid) {
        const Stage_TableData& stage = RowOf(call.tables.Stage_Table(), boss.stage);
        const bool isPaid = kept.Text("paid") == boss.tid;
        // A result without a team costs nothing, as nobody has fought.
        if (!team.empty() && !isPaid) call.player.Pay(stage.need_cost_type, stage.need_cost_value);
        kept.Erase("paid");
        CloseRaid(raid);
        raid.Set("T", boss.tid);
        raid.Set("ET", EpochMilliseconds(call.now + LengthOfARaid));
        kept.Set("levels", Texts());
    }
    // The earlier teams are checked before this one is added, or each hero would be found in his
    // own team. Empty places in a team may repeat.
    if (!team.empty()) {
        for (const Json& used : raid.Find("UT")->at("L").as_array())
            for (const Json& hero : used.at("L").as_array())
                Require(TextIn(hero).empty() || std::ranges::count(team, TextIn(hero)) == 0,
                        "A hero fights only once in a raid.");
        AppendTo(raid, "UT", ToJson(team));
        AppendTo(kept, "levels", ToJson(SentLevels(call)));
        // Damage and time grow with each team, while "DP" and "maxHp" are those of the latest
        // fight.
        raid.Add("D", AtLeastZero(call, "damage"));
        raid.Add("PT", AtLeastZero(call, "playTime"));
        raid.Set("DP", AtLeastZero(call, "dp"));
        kept.Set("maxHp", AtLeastZero(call, "maxHp"));
    }
    const bool isWon = !team.empty() && call.request.Text("resultType") == "Victory";
    // A team that has lost leaves the raid open for the next one.
    if (isWon || team.empty()) EndRaid(call, content, boss, isWon);
    return WithStanding(call.Rewarded(), call, content, content.section);
}

// Each run counts with the best score against that boss. Who has beaten a harder one can sweep him, too.
Reply SweepBoss(Call& call) {
    const BossContent content = ContentOf(call);
    RequireOpenSeason(call, content.season);
    const Boss& boss = BossOf(call, content);
    Record standing = call.player.Section(content.section);
    // Difficulties are compared by their order in the enum, and one beaten boss of the same or a
    // higher one is enough.
    Require(std::ranges::any_of(content.bosses,
                                [&](const Boss& beaten) {
                                    return beaten.difficulty >= boss.difficulty &&
                                           standing["CI"].Has(beaten.tid);
                                }),
            "This stage can't be swept.");
    const int runs = call.request.Count("clearCount", MostBossSweeps);
    // Comes before the points are added, so a sweep beyond the day's limit is refused without
    // counting.
    RewardWins(call, content, boss, runs, true);
    // A best of 4000 and three runs add 12000. The best result stays as it is, so sweeping doesn't
    // change the rank.
    standing.Add("TS", standing["CI"][boss.tid].Long("HS") * runs);
    return WithStanding(call.Rewarded(), call, content, "info");
}

// One request takes all prizes that are due.
Reply ClaimScorePrizes(Call& call) {
    const BossContent content = ContentOf(call);
    bool isAnyDue = false;
    for (const BossPrize& prize : content.scorePrizes) {
        if (call.player.Section(content.section).Long("TS") < prize.threshold) break;
        // Enlist notes the prize and tells whether it is new, so one that was taken before is
        // passed over.
        if (!call.player.Section("rewardinfo").Enlist(content.rewardFamily, prize.tid)) continue;
        call.player.GrantGroup(prize.reward);
        isAnyDue = true;
    }
    Require(isAnyDue, "No reward is waiting.");
    return call.Rewarded();
}

Reply ClaimTierPrize(Call& call) {
    const BossContent content = ContentOf(call);
    const BossPrize* tier = TierOf(content, RankOf(call, content));
    // The tier is given from the season's verify time on. Without a score there is no tier.
    Require(tier && Season::Present(call, content.season).verify <= call.now, "No reward is waiting.");
    call.player.Claim(content.rewardFamily, tier->tid);
    call.player.GrantGroup(tier->reward);
    return call.Rewarded();
}

// Keeps the player's rank for the medals of his profile, and gives the tier that he has reached.
const BossPrize* NoteRank(Call& call, const BossContent& content, int season) {
    const int rank = RankOf(call, content);
    const BossPrize* reached = TierOf(content, rank);
    NoteSeason(call, content.id, season, rank, reached ? reached->tid : "");
    return reached;
}

// What the player has earned and not taken comes by mail. Then he begins anew. A further team of an open raid
// may still be fighting: with its result the raid goes on in the new season, and isn't paid for again.
void EndSeason(Call& call, const BossContent& content, int season) {
    // Read first, because ending the raid empties "T".
    const std::string openRaid = call.player.Section(content.section).Text("T");
    // The open raid may still raise the score, so it ends before the rank is noted and the prizes
    // are counted.
    EndRaidOfClosedSeason(call, content);
    const BossPrize* reached = NoteRank(call, content, season);
    Record claimed = call.player.Section("rewardinfo");
    const auto mail = [&](const BossPrize& prize) {
        if (!claimed.Lists(content.rewardFamily, prize.tid)) call.player.Mail("post_season", prize.reward);
    };
    if (reached) mail(*reached);
    // Goes through all prizes without stopping, so the order of the table doesn't matter here.
    for (const BossPrize& prize : content.scorePrizes)
        if (call.player.Section(content.section).Long("TS") >= prize.threshold) mail(prize);

    // Only after the mails may the list of claimed prizes be emptied, since they are checked
    // against it.
    claimed.Set(content.rewardFamily, Texts());
    call.player.Private("bosses").Erase(content.section);
    Record standing = call.player.Section(content.section);
    for (const std::string& key : standing.Keys()) standing.Erase(key);
    // Set after the old record was erased, or it would be lost with it. EndRaidFight reads it when
    // the late result arrives.
    if (!openRaid.empty()) BestOf(call, content).Set("paid", openRaid);
}

struct BossRanker {
    std::string publicKey;
    int score;
    Json config;  // the members of a map in the form of the wire
};

// He has beaten every boss that gives no more than his score, with the first heroes of his row.
BossRanker MadeUpBossRanker(const Call& call, const BossContent& content, const Rival& rival) {
    const Account_TableData& row = *rival.row;
    const auto [team, levels] = TeamOf(row);
    JsonObject cleared;
    // A boss that is worth no points for its health is left out.
    for (const Boss& boss : content.bosses)
        if (boss.hpScore > 0 && boss.hpScore + boss.difficultyScore <= rival.score)
            cleared[boss.tid].emplace_object();
    JsonObject config = LooksOf(call, row, "NAT");
    // The raid shows a list of teams, so the one team is wrapped in a further list.
    config.insert({{"CI", cleared},
                   {"HT", content.IsRaid() ? ToJson(std::vector<Texts>(1, team)) : ToJson(team)},
                   {"HLS", content.IsRaid() ? ToJson(std::vector(1, levels)) : ToJson(levels)}});
    return {row.tid, rival.score, Typed(config).at("M")};
}

BossRanker OwnBossRanker(const Call& call, const BossContent& content) {
    const Record account = call.player.Account(), best = BestOf(call, content);
    Json config = Typed(JsonObject{{"N", account.Text("N")},
                                   {"I", account.Text("IC")},
                                   {"F", account.Text("LI")},
                                   {"NAT", account.Text("NT")},
                                   {"CN", call.player.Section("claninfo")["config"].Text("CN")}})
                      .at("M");
    // These parts are already in the form of the wire, so they are added after Typed has converted
    // the rest.
    config.as_object()["CI"] = call.player.Section(content.section)["CI"].Wire();
    // Both are there because a rank above 0 needs a score, and Conclude stores them with it.
    for (const char* key : {"HT", "HLS"}) config.as_object()[key] = *best.Find(key);
    return {call.player.PublicKey(), best.Int("score"), std::move(config)};
}

Reply RankBossContent(Call& call) {
    const BossContent content = ContentOf(call);
    std::vector<BossRanker> rankers;
    for (const Rival& rival : RivalsIn(call, content))
        rankers.push_back(MadeUpBossRanker(call, content, rival));
    // Added last, so the stable sort leaves him behind equal scores, just as RankOf counts.
    if (RankOf(call, content) > 0) rankers.push_back(OwnBossRanker(call, content));
    StableSort(rankers, [](const BossRanker& a, const BossRanker& b) { return a.score > b.score; });

    JsonArray ranks, configs;
    // The last place is included. With 25 rankers and an "end" of 49 it becomes 24, and without
    // rankers -1, which leaves the lists empty.
    const int last = std::min(call.request.Int("end"), static_cast<int>(rankers.size()) - 1);
    for (int place = AtLeastZero(call, "start"); place <= last; ++place) {
        const BossRanker& ranker = rankers[place];
        ranks.push_back(RankEntry(content, place + 1, ranker.score, ranker.publicKey));
        configs.push_back(ranker.config);
    }
    return Result(JsonObject{{"rankDatas", ranks}, {"configs", configs}});
}

// A new day gives back the tickets, and the rewards of the challenge and the trial.
Reply RefreshTickets(Call& call) {
    // Has to come first, as the standings below read the counters of the day.
    call.player.BeginDay();
    return call.Whole({"datainfo"})
        .With("challengeinfo", StandingOf(call, ContentOf(call, LEADERBOARDID::Challenge)))
        .With("trialinfo", StandingOf(call, ContentOf(call, LEADERBOARDID::Trial)));
}

}  // namespace

void EndPastBossSeasons(Call& call) {
    Record played = call.player.Private("seasons");
    for (const auto id : {LEADERBOARDID::Total, LEADERBOARDID::Challenge, LEADERBOARDID::Trial}) {
        const BossContent content = ContentOf(call, id);
        if (!call.tables.Content_Season_Table().TryGetData(content.season)) continue;
        const Season present = Season::Present(call, content.season);
        // A player without a noted season is taken to be in the present one, so nothing is ended
        // for him.
        const int last = played.Int(content.season, present.number);
        // If he last played in season 4 and it is now 6, season 4 is settled once and 6 is noted.
        if (last < present.number) EndSeason(call, content, last);
        played.Set(content.season, present.number);
        // From the verify time on, the rank of the present season is noted without waiting for the
        // next one.
        if (present.verify <= call.now) NoteRank(call, content, present.number);
    }
}

void AddBossRoutes(Routes& routes) {
    // Nobody asks for it in the middle of a fight, so one that was begun in time has ended, too.
    routes.Add("total/getdata", [](Call& call) {
        const BossContent content = ContentOf(call);
        if (Season::Present(call, content.season).close <= call.now) EndRaidOfClosedSeason(call, content);
        return WithStanding(call.Whole({}), call, content, content.section);
    });
    routes.Add("total/enter", EnterBoss);
    routes.Add("total/result", EndRaidFight);
    routes.Add("total/challengeresult", EndChallenge);
    routes.Add("total/sweep", SweepBoss);
    routes.Add("total/showresult", [](Call& call) {
        call.player.Section(ContentOf(call).section).Set("NS", 0);
        return Result("ok");
    });
    routes.Add("total/getscorereward", ClaimScorePrizes);
    routes.Add("total/getrankreward", ClaimTierPrize);
    routes.Add("total/getranking", RankBossContent);
    routes.Add("userdata/refreshticket", RefreshTickets);
    routes.Acknowledge({"total/getuserdata"});
}

}  // namespace server
