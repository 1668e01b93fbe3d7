/*
 * Ranks the player among the made-up players, draws opponents for him, settles fights and pays
 * rewards. The ranking is worked out anew at each use from the tables and his stored score, and
 * tiers follow from it. A fight is paid for in EnterArena, which leaves the mark "entered" that
 * EndArenaFight requires and takes away. Attacks on his defence are added when he lists them or
 * wins an ordinary fight, and he answers them by their index. A season that has ended is settled
 * by the first later request for his rank or his rewards.
 */
#include "engine/base/Sort.h"
#include "server/Routes.h"
#include "server/Season.h"
#include "server/routes/People.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/battle/Stage_Table.h"

#include <algorithm>

// The arena. The player's standing is `Private("arena")`; his opponents are the made-up players.
namespace server {
namespace {

// The score that counts before the first fight, and the one towards which the end of a season
// pulls.
constexpr int FirstArenaScore = 1000;
constexpr std::size_t HeroesOfAnArenaTeam = 5;
constexpr std::size_t OpponentsOfAList = 5;
constexpr std::size_t OpponentsToDrawFrom = 9;  // those whose scores are nearest
constexpr std::size_t MostAttacksKept = 10;
constexpr TimeSpan TimeForRevenge = TimeSpan::FromDays(1);
// The numbers are stored with opponents and attacks and sent to the client, so their order must
// stay.
enum FightState { NotFought, FightWon, FightLost };
// Compared with the "type" of a request, so the order must stay here too.
enum ListRequest { PresentList, FreeRefresh, PaidRefresh };

Record ArenaOf(const Call& call) { return call.player.Private("arena"); }
// The stored "score" appears with the first fight, and its presence is the sign elsewhere that he
// has fought.
int ArenaScore(const Call& call) { return ArenaOf(call).Int("score", FirstArenaScore); }

// A rank of 0 means not ranked. The row points into the table, and its absence is how the player
// is told from the others.
struct Contender {
    std::string publicKey;
    int score = 0;
    int rank = 0;
    const Account_TableData* row = nullptr;  // none for the player
};

// The player is among them once he has fought.
std::vector<Contender> ArenaRanking(const Call& call) {
    std::vector<Contender> ranking;
    for (const Account_TableData& row : call.tables.Account_Table().DataArray())
        if (row.pvp_score > 0) ranking.push_back({row.tid, ArenaScoreOf(row, call.now), 0, &row});
    // Added last and sorted stably, so he stands behind made-up players with the same score.
    if (ArenaOf(call).Has("score")) ranking.push_back({call.player.PublicKey(), ArenaScore(call)});
    StableSort(ranking, [](const Contender& a, const Contender& b) { return a.score > b.score; });
    // Equal scores still get different ranks, in the order of the sorting.
    for (int rank = 0; Contender & contender : ranking) contender.rank = ++rank;
    return ranking;
}

Contender ContenderOf(const Call& call, const std::string& publicKey) {
    for (const Contender& contender : ArenaRanking(call))
        if (contender.publicKey == publicKey) return contender;
    // Only the player himself may be missing from the ranking, before his first fight. He then
    // gets the first score and rank 0.
    Require(publicKey == call.player.PublicKey(), "There is no such player.");
    return {publicKey, FirstArenaScore};
}

Contender OwnStanding(const Call& call) { return ContenderOf(call, call.player.PublicKey()); }

// Besides refusing the player himself, this makes sure that the row is set, which LetAttack and
// BattleDataOf rely on.
Contender OpponentOf(const Call& call, const std::string& publicKey) {
    Require(publicKey != call.player.PublicKey(), "There is no such player.");
    return ContenderOf(call, publicKey);
}

// The highest tier whose score, and place if it asks for one, he has reached.
const PvP_Tier_TableData& ArenaTier(const Call& call, const Contender& contender) {
    const auto& tiers = call.tables.PvP_Tier_Table().DataArray();
    Require(!tiers.empty(), "This is not known here.");
    // The first tier stands in when none is reached. The last match wins, so the table has to
    // rise: with tiers from 0, 1000 and 1200 points and no places asked, 1100 gives the second.
    // The result refers to the table's own row, which ArenaPoints needs.
    const PvP_Tier_TableData* reached = &tiers.front();
    for (const PvP_Tier_TableData& tier : tiers)
        if (contender.score >= tier.pvp_point &&
            (tier.pvp_ranking_point == 0 || (contender.rank > 0 && contender.rank <= tier.pvp_ranking_point)))
            reached = &tier;
    return *reached;
}

// Before his first fight a player has no tier.
JsonObject ArenaRankEntry(const Call& call, const Contender& contender) {
    return {{"rank", contender.rank},
            {"score", contender.score},
            {"tier", contender.rank > 0 ? ArenaTier(call, contender).tid : ""},
            {"publicKey", contender.publicKey}};
}

// In the form of the wire.
Json DefenceOf(const Call& call, const Contender& contender) {
    // The stored defence may be older than his name or icon, so the looks are renewed for each
    // reply.
    if (!contender.row) return WithPresentLooks(call.player, ArenaOf(call)["defence"].Wire());
    const Account_TableData& row = *contender.row;
    const auto [team, levels] = TeamOf(row, HeroesOfAnArenaTeam);
    JsonObject defence = LooksOf(call, row);
    // The same keys as StoreDefence writes, so that both kinds of defence read alike. "C" gets a
    // zero for each hero.
    defence.insert({{"CP", row.combat_power},
                    {"T", ToJson(team)},
                    {"LS", ToJson(levels)},
                    {"P", ToJson(row.positions)},
                    {"C", ToJson(std::vector<int>(team.size()))}});
    return Typed(defence);
}

// For items that are already in the form of the wire; such lists are put in after Typed has run
// over the rest.
Json TypedList(JsonArray items) { return JsonObject{{"L", std::move(items)}}; }

struct SentDefence {
    int CombatPower = 0;
    Texts Team;
    std::vector<int> Levels, Positions, Cards;
    FIELDS(SentDefence, CombatPower, Team, Levels, Positions, Cards)
};

struct SentPresets {
    std::vector<Texts> Teams;
    std::vector<std::vector<int>> Positions;
    int Index = 0;
    FIELDS(SentPresets, Teams, Positions, Index)
};

// An empty tid is a free place in the team. The result of Hero is dropped, as the call serves only
// as the check.
void RequireOwnHeroes(const Call& call, const Texts& team) {
    Require(team.size() <= HeroesOfAnArenaTeam, "This is no team.");
    for (const std::string& tid : team)
        if (!tid.empty()) call.player.Hero(tid);
}

// The field differs by route: "config" when the defence is set directly, "defenceConfig" or
// "attackConfig" after a fight.
void StoreDefence(Call& call, std::string_view field) {
    const auto sent = call.request.Read<SentDefence>(field);
    RequireOwnHeroes(call, sent.Team);
    // Each list is held to the size of a team, but may be shorter than the team itself.
    for (const auto* list : {&sent.Levels, &sent.Positions, &sent.Cards})
        Require(list->size() <= HeroesOfAnArenaTeam, "This is no team.");
    Json defence = Typed(JsonObject{{"CP", sent.CombatPower},
                                    {"T", ToJson(sent.Team)},
                                    {"LS", ToJson(sent.Levels)},
                                    {"P", ToJson(sent.Positions)},
                                    {"C", ToJson(sent.Cards)}});
    ArenaOf(call).Put("defence", WithPresentLooks(call.player, std::move(defence)));
}

Reply SetPresets(Call& call) {
    const auto sent = call.request.Read<SentPresets>("offenceConfig");
    // This also refuses a request without teams, as no index fits an empty list.
    Require(sent.Index >= 0 && sent.Index < std::ssize(sent.Teams), "There is no such team.");
    for (const Texts& team : sent.Teams) RequireOwnHeroes(call, team);
    ArenaOf(call).Set(
        "offence", JsonObject{{"T", ToJson(sent.Teams)}, {"P", ToJson(sent.Positions)}, {"I", sent.Index}});
    return Result(ArenaOf(call)["offence"].Wire());
}

std::vector<Contender> NearestOpponents(const Call& call) {
    std::vector<Contender> near = ArenaRanking(call);
    // Otherwise the player would be the nearest to himself.
    std::erase_if(near, [](const Contender& contender) { return !contender.row; });
    // Of two that are equally far away, the one ranked higher stays in front.
    StableSort(near, [own = ArenaScore(call)](const Contender& a, const Contender& b) {
        return std::abs(a.score - own) < std::abs(b.score - own);
    });
    // Growing the list would add contenders without a row, hence the smaller of the two sizes.
    near.resize(std::min(near.size(), OpponentsToDrawFrom));
    return near;
}

// An attack on the player's defence: the stronger team wins. A defence that holds brings coins, which come
// with the day's letter. Says whether it has.
bool LetAttack(const Call& call, const Contender& attacker, DateTime moment) {
    constexpr int coinsOfADefence = 5;
    Record arena = ArenaOf(call);
    // With equal power the defence holds.
    const bool isHeld = arena["defence"].Int("CP") >= attacker.row->combat_power;
    if (isHeld) arena.Add("coins", coinsOfADefence);
    // Counted up first, so the number is a new key for each attack, also after older ones have
    // been erased.
    arena.Add("attackCount", 1);
    // "R" is 1 when the defence held. "ET" is the end of the time for revenge: for an attack at
    // 14:00 it is 14:00 on the next day.
    arena["attacks"].Set(std::to_string(arena.Long("attackCount")),
                         JsonObject{{"by", attacker.publicKey},
                                    {"R", isHeld ? 1 : 0},
                                    {"ET", (moment + TimeForRevenge).Ticks()},
                                    {"S", int{NotFought}}});
    return isHeld;
}

// The list is a map from the opponents' keys to the states of the fights.
void DrawOpponents(Call& call) {
    std::vector<Contender> near = NearestOpponents(call);
    // Takes out one at random until five are left: of nine, four go. With five or fewer all stay.
    while (near.size() > OpponentsOfAList)
        near.erase(near.begin() + call.dice.Between(0, static_cast<int>(near.size()) - 1));
    // They came sorted by distance in score, and the list is shown by rank.
    StableSort(near, [](const Contender& a, const Contender& b) { return a.rank < b.rank; });
    ArenaOf(call).Set("opponents", JsonObject());
    for (const Contender& opponent : near) ArenaOf(call)["opponents"].Set(opponent.publicKey, int{NotFought});
}

Reply TellOpponents(const Call& call) {
    const Record arena = ArenaOf(call);
    JsonArray configs, ranks;
    std::vector<int> states;
    // The three lists belong together by index, so each opponent adds one entry to each of them.
    for (const std::string& key : arena["opponents"].Keys()) {
        const Contender opponent = OpponentOf(call, key);
        configs.push_back(DefenceOf(call, opponent));
        ranks.push_back(ArenaRankEntry(call, opponent));
        states.push_back(arena["opponents"].Int(key));
    }
    Json result =
        Typed(JsonObject{{"daily", NextDay(call.now).Ticks()},
                         {"weekly", NextWeek(call.now).Ticks()},
                         {"season", Season::Present(call, "pvp_season").close.Ticks()},
                         {"UR", ToJson(arena.TextList("tiers"))},
                         {"battleList", JsonObject{{"S", ToJson(states)}, {"RT", arena.Long("refresh")}}}});
    // A view of the result for adding parts that are already in the form of the wire, which must
    // not go through Typed again.
    Record members(result);
    members["battleList"].Put("C", TypedList(std::move(configs)));
    members["datainfo"].Put("currency", call.player.Data("currency").Wire());
    members.Put("rankDatas", std::move(ranks));
    if (arena.Has("defence")) members.Put("defenceConfig", arena["defence"].Wire());
    // Typed has put the members under "M", and only they are sent.
    return Result(result.at("M"));
}

Reply ListOpponents(Call& call) {
    Record arena = ArenaOf(call);
    const int type = call.request.Int("type");
    const Define_TableData& refresh = call.tables.Define("qn_pvp_free_refresh");
    // A paid refresh leaves the waiting time of the free one as it is.
    if (type == PaidRefresh) call.player.Pay("i_cash", refresh.opt_02_int);
    if (type == FreeRefresh) {
        Require(call.now.Ticks() >= arena.Long("refresh"), "The list can't be refreshed yet.");
        // The wait starts at the moment of the refresh: with 30 minutes, one at 12:00 allows the
        // next at 12:30.
        arena.Set("refresh", (call.now + TimeSpan::FromMinutes(refresh.opt_01_int)).Ticks());
    }
    // Asking for the present list draws one only if there has never been any.
    if (type == FreeRefresh || type == PaidRefresh || !arena.Has("opponents")) DrawOpponents(call);
    return TellOpponents(call);
}

Reply ListOneOpponent(Call& call) {
    const Contender target = OpponentOf(call, call.request.Text("targetPublicKey"));
    // Replaces the whole list, so that the target is the only opponent whose state is kept.
    ArenaOf(call).Set("opponents", JsonObject{{target.publicKey, int{NotFought}}});
    return TellOpponents(call);
}

// The two callers spell the name of the affection section differently, so it is handed in and has
// to be kept as each gives it.
JsonObject BattleDataOf(const Call& call, const Contender& opponent, std::string_view affectionSection) {
    JsonObject sections = SectionsOfHeroes(
        call.Other(opponent.publicKey), TeamOf(*opponent.row, HeroesOfAnArenaTeam).first, affectionSection);
    sections["defenceConfig"] = DefenceOf(call, opponent);
    return sections;
}

Reply TellBattleData(Call& call) {
    const Contender opponent = OpponentOf(call, call.request.Text("publicKey"));
    return Result(BattleDataOf(call, opponent, "likeAbilityInfo"))
        .With("rankData", ArenaRankEntry(call, opponent));
}

// What neighbours did to the player's defence since he last looked, at most three times a day. A defeat costs
// a few points and can be avenged.
void LetNeighboursAttack(Call& call) {
    constexpr int mostAttacksADay = 3, daysRemembered = 3, pointsOfADefeat = 3;
    Record arena = ArenaOf(call);
    // Leaves before "looked" is written, so the time without a defence isn't noted as looked at.
    if (!arena.Has("defence")) return;
    // At the first look nothing lies in the past, since the time defaults to now.
    const DateTime looked(arena.Long("looked", call.now.Ticks()));
    arena.Set("looked", call.now.Ticks());
    // From the oldest day on, so that attacks are numbered in order of time. After a longer
    // absence, what came before the three days is left out.
    for (int daysAgo = daysRemembered; daysAgo >= 0; --daysAgo)
        for (const DateTime moment :
             MomentsOf(call.player.PublicKey(), call.now.AddDays(-daysAgo), "attacked", mostAttacksADay)) {
            // Counts what came after the last look up to now, so no moment counts twice: having
            // looked at 10:00 and again at 15:00, an attack at 10:00 is passed over and one at
            // 15:00 is taken.
            if (moment <= looked || moment > call.now) continue;
            // Asked again for each attack, because a defeat just before may have changed the
            // score.
            std::vector<Contender> near = NearestOpponents(call);
            if (near.empty()) return;
            // The moment goes into the whim, so that several attacks on one day can come from
            // different neighbours.
            const Contender& attacker = near[WhimOf(call.player.PublicKey(), moment, moment.ToString(),
                                                    static_cast<int>(near.size()))];
            // LetAttack comes first in the condition because it has to run in either case. Without
            // a score nothing is deducted: writing one would make him count as having fought.
            if (!LetAttack(call, attacker, moment) && arena.Has("score"))
                arena.Set("score", std::max(ArenaScore(call) - pointsOfADefeat, 0));
        }
}

// An attack on the player that he can still answer. Its index is its place in the list that he was last sent.
Record OpenAttack(const Call& call, int index) {
    const Record attacks = ArenaOf(call)["attacks"];
    const Texts keys = attacks.Keys();
    Require(index >= 0 && index < std::ssize(keys), "There is no such attack.");
    const Record attack = attacks[keys[index]];
    // The time isn't looked at here, so a revenge begun in time can still be settled after "ET".
    Require(attack.Int("S") == NotFought, "This attack has been answered.");
    return attack;
}

Reply TellRevengeData(Call& call) {
    const Record attack = OpenAttack(call, call.request.Int("revengeIndex"));
    // The same bound as in ListAttacks, which erases an attack as soon as "ET" is reached.
    Require(call.now.Ticks() < attack.Long("ET"), "It is too late to avenge this.");
    const Contender opponent = OpponentOf(call, attack.Text("by"));
    return Result(JsonObject{{"M", BattleDataOf(call, opponent, "likeabilityinfo")},
                             {"rankData", ArenaRankEntry(call, opponent)}});
}

Reply ListAttacks(Call& call) {
    LetNeighboursAttack(call);
    Record attacks = ArenaOf(call)["attacks"];
    // Erasing comes before the lists are built, so that the indices sent are those that OpenAttack
    // counts. The size is asked anew each time: with twelve open attacks the first two go, and
    // then ten are left.
    for (const std::string& key : attacks.Keys())
        if (attacks[key].Long("ET") <= call.now.Ticks() || attacks.Keys().size() > MostAttacksKept)
            attacks.Erase(key);
    // Five lists that belong together by index, one entry in each for every attack.
    JsonArray configs, ranks, results, ends, states;
    for (const std::string& key : attacks.Keys()) {
        const Contender attacker = OpponentOf(call, attacks[key].Text("by"));
        configs.push_back(JsonObject{{"M", JsonObject{{"defenceConfig", DefenceOf(call, attacker)}}}});
        ranks.push_back(ArenaRankEntry(call, attacker));
        results.push_back(attacks[key].Int("R"));
        ends.push_back(attacks[key].Long("ET"));
        states.push_back(attacks[key].Int("S"));
    }
    Json list = Typed(JsonObject{{"R", results}, {"ET", ends}, {"S", states}});
    Record(list).Put("C", TypedList(std::move(configs)));
    return Result(std::move(list))
        .With("rankDatas", std::move(ranks))
        .With("ownRank", ArenaRankEntry(call, OwnStanding(call)));
}

const Stage_TableData& ArenaStage(const Call& call) {
    const auto& stages = call.tables.Stage_Table().DataArray();
    // The first stage of this kind sets the price, the rewards and the experience of all arena
    // fights.
    const auto stage =
        std::ranges::find(stages, Consts::CONTENTS_TYPE_ID::pvp, &Stage_TableData::contents_type_id);
    Require(stage != stages.end(), "This is not known here.");
    return *stage;
}

Reply EnterArena(Call& call) {
    RequireOpenSeason(call, "pvp_season");
    // The mark is set only after the payment, so a refused payment leaves no fight open.
    call.player.Pay(ArenaStage(call).need_cost_type, ArenaStage(call).need_cost_value);
    ArenaOf(call).Set("entered", 1);
    return call.Changed();
}

// By how many tiers the opponent stands higher.
int ArenaPoints(const PvP_Tier_TableData& own, const PvP_Tier_TableData& opponent, bool isWon) {
    // Ordered from one tier lower to three tiers higher, which is what the index below counts on.
    const int forWins[] = {own.atk_victory_point_m1, own.atk_victory_point, own.atk_victory_point_1,
                           own.atk_victory_point_2, own.atk_victory_point_3};
    const int forDefeats[] = {own.atk_depeat_point_m1, own.atk_depeat_point, own.atk_depeat_point_1,
                              own.atk_depeat_point_2, own.atk_depeat_point_3};
    // The distance is taken from the places of the two rows in the table, so both must refer to it
    // and not be copies. An opponent two tiers higher gives 2 + 1 = 3, which is
    // atk_victory_point_2; one four tiers lower is held at -1 and gives index 0.
    return (isWon ? forWins : forDefeats)[std::clamp<std::ptrdiff_t>(&opponent - &own, -1, 3) + 1];
}

Reply EndArenaFight(Call& call) {
    Record arena = ArenaOf(call);
    Require(arena.Has("entered"), "No battle has begun.");
    // One entry stands for one result; a second result needs a new payment.
    arena.Erase("entered");
    const Contender opponent = OpponentOf(call, call.request.Text("enemyPublickey"));
    const bool isWon = call.request.Int("resultType") == 1;
    const int state = isWon ? FightWon : FightLost, revenge = call.request.Int("revengeIndex");
    // A negative index means an ordinary fight. For a revenge, the index and the named enemy have
    // to agree.
    if (revenge >= 0) {
        Record attack = OpenAttack(call, revenge);
        Require(attack.Text("by") == opponent.publicKey, "There is no such attack.");
        attack.Set("S", state);
    } else if (arena["opponents"].Has(opponent.publicKey)) {
        arena["opponents"].Set(opponent.publicKey, state);
    }

    // The first fight begins the rewards, and gives a player without a defence one.
    if (!arena.Has("score")) {
        // The first rewards of a day and a week come due with the next ones, not at once. This has
        // to run before the score is written, which ends the sign of a first fight.
        arena.Set("daily", NextDay(call.now).Ticks());
        arena.Set("weekly", NextWeek(call.now).Ticks());
    }
    if (call.request.Has("defenceConfig") || !arena.Has("defence"))
        StoreDefence(call, call.request.Has("defenceConfig") ? "defenceConfig" : "attackConfig");
    // Both tiers are taken before the score changes, so the points follow from the standing before
    // the fight.
    const int points = ArenaPoints(ArenaTier(call, OwnStanding(call)), ArenaTier(call, opponent), isWon);
    // Held at 0 from below. From here on the player is in the ranking.
    arena.Set("score", std::max(ArenaScore(call) + points, 0));

    // The strike back that follows an ordinary victory brings coins or an attack to avenge, but
    // takes nothing from the score. A won revenge brings none, so the two don't go on answering
    // each other.
    if (isWon) {
        for (const std::string& group : ArenaStage(call).reward_01_info) call.player.GrantGroup(group);
        call.player.AddAccountExp(ArenaStage(call).acquire_id_exp);
        // A beaten opponent strikes back at once.
        if (revenge < 0) LetAttack(call, opponent, call.now);
    }
    // Worked out again, as the new score may have brought a new tier.
    const PvP_Tier_TableData& tier = ArenaTier(call, OwnStanding(call));
    // Enlist says whether the tier is new to the list, so its first reward is granted once, even
    // if he falls and rises again.
    if (arena.Enlist("tiers", tier.tid)) call.player.GrantGroup(tier.reward_upgrade, "First");
    call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::StageGroup, "pvp");
    return call.Rewarded()
        .With("score", points)
        .With("addCoin", call.player.GrantedAmount("i_pvp_coin"))
        .With("rankData", ArenaRankEntry(call, OwnStanding(call)))
        .With("defenceConfig", arena["defence"].Wire());
}

// The presets for attacking. Until the player has saved some, the first holds the heroes he has.
Reply TellPresets(Call& call) {
    Record arena = ArenaOf(call);
    if (!arena.Has("offence")) {
        constexpr std::size_t presets = 3;
        Texts heroes = call.player.Section("characterinfo").Keys();
        // Cuts the list to five heroes or fills it up with empty names.
        heroes.resize(HeroesOfAnArenaTeam);
        // Needs one number for each hero of a team, since the loop sets them by index; -1 marks a
        // place without a hero.
        std::vector<int> places{0, 1, 2, 3, 12};
        for (std::size_t i = 0; i < heroes.size(); ++i)
            if (heroes[i].empty()) places[i] = -1;
        std::vector<Texts> teams(presets, Texts(HeroesOfAnArenaTeam));
        std::vector<std::vector<int>> positions(presets, std::vector<int>(HeroesOfAnArenaTeam, -1));
        teams.front() = heroes;
        positions.front() = places;
        // Stored at the first request, so heroes won later don't change these presets.
        arena.Set("offence", JsonObject{{"T", ToJson(teams)}, {"P", ToJson(positions)}, {"I", 0}});
    }
    return Result(arena["offence"].Wire());
}

// The profile remembers the rank of a season that has ended, and the score goes halfway back to where all
// begin. Says whether the season has brought anything.
bool EndArenaSeason(Call& call) {
    Record arena = ArenaOf(call);
    const int season = Season::Present(call, "pvp_season").number;
    // A season must have been noted before, or there is nothing to compare with. If several have
    // passed, they are settled once, as the one noted last.
    const bool isRanked = arena.Has("score") && arena.Has("season") && arena.Int("season") < season;
    if (isRanked) {
        // Taken before the score is changed, so that the reward and the remembered rank belong to
        // the old score.
        const Contender own = OwnStanding(call);
        const PvP_Tier_TableData& tier = ArenaTier(call, own);
        call.player.Mail("post_season", tier.reward_season);
        NoteSeason(call, Consts::LEADERBOARDID::PvP, arena.Int("season"), own.rank, tier.tid);
        // From 1400 to 1200, and from 800 up to 900.
        arena.Set("score", (own.score + FirstArenaScore) / 2);
    }
    // Noted in each case, so a second call in the same season settles nothing.
    arena.Set("season", season);
    return isRanked;
}

Reply RankArena(Call& call) {
    const int first = call.request.Int("start"), last = call.request.Int("end");
    JsonArray configs, ranks;
    for (const Contender& contender : ArenaRanking(call)) {
        // The bounds count from 0 and both belong to the range: 0 to 9 gives the ranks 1 to 10.
        if (contender.rank - 1 < first || contender.rank - 1 > last) continue;
        configs.push_back(DefenceOf(call, contender));
        ranks.push_back(ArenaRankEntry(call, contender));
    }
    return Result(JsonObject{{"defenceConfigs", configs}, {"rankDatas", ranks}});
}

// All that the arena has brought since the last time, in one letter a day. The week's reward comes with that
// of its first day.
Reply MailArenaRewards(Call& call) {
    Record arena = ArenaOf(call);
    // Comes first, so that the daily reward below follows the tier after the season's reset.
    bool isAnyDue = EndArenaSeason(call);
    if (call.now.Ticks() >= arena.Long("daily")) {
        Goods letter;
        if (const int coins = arena.Int("coins"); coins > 0) letter["i_pvp_coin"] = coins;
        const auto add = [&](const std::string& rewardGroup) {
            // Adds up, so an item that comes from coins, day and week stands in the letter once
            // with its sum.
            for (const auto& [tid, amount] : call.player.Roll(rewardGroup)) letter[tid] += amount;
        };
        // Without a fight there is no tier to pay for, but coins from a held defence still come.
        if (arena.Has("score")) {
            const PvP_Tier_TableData& tier = ArenaTier(call, OwnStanding(call));
            add(tier.reward_daily);
            if (call.now.Ticks() >= arena.Long("weekly")) add(tier.reward_weekly);
        }
        if (!letter.empty()) call.player.Mail("post_arena", letter);
        isAnyDue = isAnyDue || !letter.empty();
        // The coins are in the letter now and would otherwise be paid again the next day.
        arena.Erase("coins");
        // Counted from now, so several missed days bring one daily reward.
        arena.Set("daily", NextDay(call.now).Ticks());
        arena.Set("weekly", NextWeek(call.now).Ticks());
    }
    return isAnyDue ? call.Whole({"postinfo"}) : Result("NoData", 201);
}

}  // namespace

void AddPvpRoutes(Routes& routes) {
    routes.Add("pvp/getrankdata", [](Call& call) {
        // Settles an ended season first, so that the rank told is that of the new score.
        EndArenaSeason(call);
        return Result(ArenaRankEntry(call, OwnStanding(call)));
    });
    routes.Add("pvp/getdefenceconfig", [](Call& call) { return Result(ArenaOf(call)["defence"].Wire()); });
    routes.Add("pvp/setdefenceconfig", [](Call& call) {
        StoreDefence(call, "config");
        return Result(ArenaOf(call)["defence"].Wire());
    });
    routes.Add("pvp/getoffenceconfig", TellPresets);
    routes.Add("pvp/setoffenceconfig", SetPresets);
    routes.Add("pvp/getpvplist", ListOpponents);
    routes.Add("pvp/getpvptargetlist", ListOneOpponent);
    routes.Add("pvp/getbattledata", TellBattleData);
    routes.Add("pvp/getdefencelist", ListAttacks);
    routes.Add("pvp/getrevengedata", TellRevengeData);
    routes.Add("pvp/enter", EnterArena);
    routes.Add("pvp/result", EndArenaFight);
    routes.Add("pvp/getranking", RankArena);
    routes.Add("pvp/getreward", MailArenaRewards);
}

}  // namespace server
