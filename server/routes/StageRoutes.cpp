/*
 * Answers the requests that end or enter battles, claim chapter stars, and read or rank dungeon
 * progress. A clear handler finds the stage's row, checks that this kind of stage may be cleared
 * its way, and returns early on a loss. A win goes through WinStage, which takes the cost and
 * hands out rewards, experience and quest counts. What each content keeps for itself, such as
 * stars, best stage, area quests or floors, is written after that, because those steps read clear
 * counts and granted goods that WinStage has changed. The functions below the unnamed namespace
 * are shared with other routes.
 */
#include "engine/base/Log.h"
#include "engine/base/Sort.h"
#include "server/Routes.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Star_Table.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Event_Bonus_Character_Table.h"
#include "tables/content/Event_Story_Table.h"
#include "tables/content/Liberation_Quest_Table.h"
#include "tables/content/Liberation_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/screens/Lock_Table.h"

#include <algorithm>
#include <set>
#include <span>

namespace server {
namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;

// The upper bound handed to Count when a sweep names its number of runs.
constexpr int MostRunsOfASweep = 999;
// Bounds the list of heroes and the list of levels alike; see RequireTeam.
constexpr std::size_t MostHeroesOfATeam = 10;
// How long after its end an event still takes a clear. If it ends at 12:00, a win sent at 12:29
// counts and one sent at 12:30 doesn't, since 12:30 less thirty minutes is no longer before the
// end.
constexpr TimeSpan LongestFight = TimeSpan::FromMinutes(30);
constexpr std::size_t StarsOfAStage = 3;  // a stage's record has them first, then its count of clears

// What a request says of the end of a battle.
struct Outcome {
    // Stays false for every result but "Victory" and "Sweep", so an unknown text is handled as a
    // loss.
    bool isWon = false;
    // A sweep replays a stage without a battle: it eats no dish and earns no new stars.
    bool isSweep = false;
    // Multiplies the cost, the experience and the quest counts in WinStage. A fought battle leaves
    // it at 1.
    int runs = 1;
};

// Turns the request's result into an Outcome. The count of clears is read here before WinStage
// raises it, so a sweep needs a win from an earlier request.
Outcome OutcomeOf(const Call& call, const Stage_TableData& stage) {
    const std::string result = call.request.Text("resultType");
    if (result != "Sweep") return {.isWon = result == "Victory"};
    // Only rows whose stage_clearing is 0 can be swept, and only after a first clear.
    Require(stage.stage_clearing == 0 && call.player.ClearCount(stage.tid) > 0, "This stage can't be swept.");
    // The values follow the order of the fields: won, swept, runs.
    return {true, true, call.request.Count("clearCount", MostRunsOfASweep)};
}

// Where the clears and the star rewards of a chapter stand: an event has its own.
Record ProgressOf(const Call& call, int chapter) {
    // A chapter that belongs to no event gives a row with an empty tid, and its progress then lies
    // in the player's common stage data.
    const std::string& event = call.tables.Event_Story_Table().GetEventData(chapter).tid;
    return event.empty() ? call.player.Data("stage") : call.player.Section("storyinfo")[event]["stage"];
}

// Counts ones among the first three entries only, because the clear count stored behind them may
// be 1 as well: {1, 0, 1, 1} has two stars, not three. The min lets a shorter or empty record
// through, so a stage with no stars yet gives 0.
int StarsIn(const std::vector<int>& record) {
    return static_cast<int>(
        std::ranges::count(std::span(record).first(std::min(record.size(), StarsOfAStage)), 1));
}

// Stars are only gained. The third brings the reward for all missions.
void RecordClear(Call& call, const Stage_TableData& stage, const Outcome& outcome) {
    // A chapter's stage records lie under "CS" by tid; StarsOfChapter reads the same ones.
    Record cleared = ProgressOf(call, stage.theme_id)["CS"];
    std::vector<int> record = cleared.IntList(stage.tid);
    // Taken before the marks below, so that the step from fewer than three stars to three can be
    // seen.
    const int before = StarsIn(record);
    // Drops the old clear count from the end, or fills a new record with zeros.
    record.resize(StarsOfAStage);
    // The request names the missions star1 to star3. A mission that is not reported leaves its old
    // mark alone, and a sweep skips the loop altogether.
    for (std::size_t i = 0; i < StarsOfAStage && !outcome.isSweep; ++i)
        if (call.request.Int(fmt::format("star{}", i + 1)) == 1) record[i] = 1;
    // True for just the one win that completes the set. From {1, 1, 0} with star3 sent, the stars
    // go from 2 to 3 and the reward is given; on the next win they are 3 before and after, and
    // nothing is.
    if (before < StarsIn(record) && StarsIn(record) == StarsOfAStage)
        call.player.GrantGroup(stage.stage_mission_reward, "First");
    // Both callers run WinStage first, so the count is read after the runs of this win were added.
    record.push_back(call.player.ClearCount(stage.tid));
    cleared.Set(stage.tid, record);
}

// Keeps one best stage for each difficulty, under the difficulty's name. ClearStage calls it for
// main stages only, so other contents can't take the place.
void RecordBest(Call& call, const Stage_TableData& stage) {
    Record best = call.player.Data("stage")["BS"];
    // Null when nothing is recorded for this difficulty, or when the recorded tid is not in the
    // table; the new stage is then taken without a comparison.
    const auto* before = call.tables.Stage_Table().TryGetData(best.Text(NameOf(stage.level_difficulty)));
    if (!before || Stage_Table::Compare(stage, *before) > 0)
        best.Set(NameOf(stage.level_difficulty), stage.tid);
}

// The chapter's last stage opens the quests of its area. Those that ask for items count what the chapter
// drops.
void AdvanceLiberation(Call& call, const Stage_TableData& stage) {
    const std::string& areaTid = call.tables.Liberation_Table().GetData(stage.theme_id).tid;
    const auto& quests = call.tables.Liberation_Quest_Table().GetDatas(areaTid);
    const Record area = call.player.Data("liberation")[areaTid];
    // The normal main stages alone decide whether the area opens, whatever kind or difficulty of
    // stage was just won.
    const auto chapter = call.tables.Stage_Table().GetMainStageListByLevel(
        stage.theme_id, CONTENTS_TYPE_ID::stage_main, LEVEL_DIFFICULTY::normal);
    // A quest is either opened or advanced by one win, not both. The win that opens an item quest
    // therefore adds none of its own drops to it.
    for (const auto* quest : quests) {
        Record progress = area[quest->tid];
        // Asks for the clear count of the last stage instead of comparing it with the stage just
        // won, so quests without a record are also opened by a later win in the chapter.
        if (!progress.Exists() && !chapter.empty() && call.player.ClearCount(chapter.back()->tid) > 0) {
            // "R" turns 1 when the reward is taken, and "V" is how far the quest has come. That
            // the record exists at all marks the quest as open for the routes that claim and
            // donate.
            progress.Set("R", 0);
            progress.Set("V", 0);
        } else if (progress.Exists() && quest->liberation_quest_type == "Item") {
            const int found =
                progress.Int("V") + call.player.GrantedAmount(quest->liberation_quest_condition);
            // Capped at the goal: with 3 counted, 5 granted now and a goal of 6, it stores 6.
            progress.Set("V", std::min(found, quest->completed_value));
        }
    }
}

// The client doesn't apply this reply, so the stage is paid for when it is cleared.
Reply EnterStage(Call& call) {
    const Stage_TableData& stage = RowOf(call.tables.Stage_Table(), call.request.Text("stage"));
    // Checks the cost of one run without taking it; WinStage pays.
    RequireEntryCost(call.player, stage);
    // ClearStage falls back on this stage when its request names none, and uses the team only for
    // a win of this same stage.
    call.player.Private("entry").Set("stage", stage.tid);
    call.player.Private("entry").Set("team", call.request.Read<Texts>("character"));
    return Result("ok");
}

// The battle has been won with him, so a helper who can't be counted any more doesn't spoil it.
void CountHelperOfWin(Call& call) {
    // Runs after WinStage, so nothing that goes wrong with the helper here can hold back the
    // rewards of the win.
    if (!call.request.Has("helperPublicKey")) return;
    try {
        UseHelper(call, call.request.Text("helperPublicKey"), call.request.Text("helperSlotKey"));
    } catch (const Refusal& refusal) {
        // Only a Refusal is swallowed; any other exception still ends the request.
        Log::Info("The win in {} counts without its helper: {}", call.request.Text("selectStage"),
                  refusal.what());
    }
}

// Each content has its own request, with its own limits.
void RequireContent(const Stage_TableData& stage, std::initializer_list<CONTENTS_TYPE_ID> contents) {
    Require(std::ranges::count(contents, stage.contents_type_id) > 0,
            "This stage can't be cleared like this.");
}

// Whether a lock has opened for the player: by his level, or by a stage that he has won.
bool IsOpen(const Call& call, const std::string& lock) {
    // All conditions of a lock must hold, and a lock that has none is open.
    return std::ranges::all_of(call.tables.Lock_Table().GetOpenConditions(lock), [&](const auto& condition) {
        if (condition.Type == condition.ByLevel)
            return call.player.Account().Int("L") >= Parse<int>(condition.Value).value_or(0);
        // A stage condition needs one clear. Of the remaining types only Never keeps the lock
        // shut.
        return condition.Type == condition.ByStage ? call.player.ClearCount(condition.Value) > 0
                                                   : condition.Type != condition.Never;
    });
}

// Ends a main, sub, character or story stage. A loss returns before WinStage, so it costs nothing
// and leaves no record.
Reply ClearStage(Call& call) {
    const Record entry = call.player.Private("entry");
    // A request without selectStage means the stage that EnterStage noted.
    const std::string tid =
        call.request.Has("selectStage") ? call.request.Text("selectStage") : entry.Text("stage");
    const Stage_TableData& stage = RowOf(call.tables.Stage_Table(), tid);
    using enum CONTENTS_TYPE_ID;
    RequireContent(stage, {stage_main, stage_sub, stage_character, story_main, story_event});
    // Only story levels are held to their lock here.
    Require(stage.level_type != Consts::LEVEL_TYPE::story || IsOpen(call, stage.lock_tid),
            "This story isn't open yet.");
    const Outcome outcome = OutcomeOf(call, stage);
    if (!outcome.isWon) return call.Rewarded();
    // The noted team belongs to the stage that was entered. If another one is cleared, the team is
    // empty, and WinStage then gives no hero experience and eats no dish.
    WinStage(call, stage, entry.Text("stage") == tid ? entry.TextList("team") : Texts(), outcome.runs,
             outcome.isSweep);
    CountHelperOfWin(call);
    RecordClear(call, stage, outcome);
    if (stage.contents_type_id == CONTENTS_TYPE_ID::stage_main) RecordBest(call, stage);
    // Must follow WinStage: item quests count what it granted, and a chapter's last stage has to
    // have its clear counted to open the area.
    AdvanceLiberation(call, stage);
    return call.Rewarded();
}

// Pays out one star step of a chapter at one difficulty. The stars are counted afresh from the
// stage records, and only the taken steps are stored.
Reply ClaimChapterReward(Call& call) {
    const int chapter = call.request.Int("chapter"), index = call.request.Int("index");
    const auto level = call.request.Read<LEVEL_DIFFICULTY>("level");
    const StarInfo* steps = call.tables.Stage_Star_Table().GetStarInfo(chapter, level);
    // The order of the tests matters: steps may be null, and a step without a reward is turned
    // away before its star count is compared and before index is used on the flags.
    Require(steps && !steps->GetReward(index).empty() &&
                StarsOfChapter(call, chapter, level) >= steps->GetStarCount(index),
            "You don't have enough stars for this.");
    Record taken = ProgressOf(call, chapter)["CR"];
    // The difficulty is part of the key, so the same step can be claimed once at each difficulty.
    const std::string key = fmt::format("{}_{}", NameOf(level), chapter);
    std::vector<int> flags = taken.IntList(key);
    // Gives one flag for each step; steps without a stored flag start at 0.
    flags.resize(steps->StarRewards.size());
    // The exchange marks the step and tells its old state at once. With {1, 0, 0} and index 1 it
    // returns 0 and leaves {1, 1, 0}; a second claim gets 1 back and is refused.
    Require(std::exchange(flags[index], 1) == 0, "You have this reward already.");
    taken.Set(key, flags);
    call.player.GrantGroup(steps->GetReward(index));
    return call.Rewarded();
}

// Each bonus hero of the team adds its share to the event's item, in every run.
void GrantEventBonus(Call& call, const Event_Story_TableData& event, const Texts& team) {
    int share = 0;  // in ten-thousandths
    // A hero named twice in the team still adds its row's share once.
    for (const auto* bonus : call.tables.Event_Bonus_Character_Table().GetDatas(event.tid))
        if (std::ranges::count(team, bonus->event_bonus_character) > 0) share += bonus->event_bonus_value;
    // A copy, because the grants below add to the player's granted goods while this loop runs over
    // their sources.
    const JsonObject granted = call.player.Granted();
    for (const auto& source : granted) {
        // Leaves out the account's entry and the "First" rewards, so that only the drops of the
        // runs are raised.
        if (source.key() == "account" || source.key() == "First") continue;
        const std::int64_t dropped = call.player.GrantedAmount(event.event_bonus_item, source.key());
        // Whole-number division drops the fraction: with a share of 2000, 30 dropped items bring 6
        // more, while 4 bring 0. The bonus goes to the run it was reckoned from.
        call.player.Grant(event.event_bonus_item, dropped * share / 10000, source.key());
    }
}

// Ends a stage of an event. It differs from ClearStage in that the team comes with the request and
// the event's time is checked.
Reply ClearEventStage(Call& call) {
    const Stage_TableData& stage = RowOf(call.tables.Stage_Table(), call.request.Text("stageTid"));
    const Event_Story_TableData& event = call.tables.Event_Story_Table().GetEventData(stage.theme_id);
    const Record window = call.player.Section("eventinfo")["event"][event.event_connect_tid];
    // What was begun in time counts.
    Require(call.now.Ticks() >= window.Long("ST") && (call.now - LongestFight).Ticks() < window.Long("ET"),
            "This event is not running.");
    const Outcome outcome = OutcomeOf(call, stage);
    if (!outcome.isWon) return call.Rewarded();
    const auto team = SentTeam(call);
    WinStage(call, stage, team, outcome.runs, outcome.isSweep);
    // Works on the goods that WinStage has just granted, so it can't come earlier.
    GrantEventBonus(call, event, team);
    RecordClear(call, stage, outcome);
    return call.Rewarded();
}

// Gives a guide's reward once. There is no battle result to read; the request itself counts as the
// win.
Reply ClearGuide(Call& call) {
    const Stage_TableData& stage = RowOf(call.tables.Stage_Table(), call.request.Text("guideTid"));
    Require(stage.contents_type_id == CONTENTS_TYPE_ID::character_guide, "This is no guide.");
    // Enlist fails for a stage that is already listed, which keeps WinStage below from running
    // twice for one guide.
    Require(call.player.Section("guideinfo").Enlist("CL", stage.tid), "You have this reward already.");
    // Several guides may name the same stage, and each of them is claimed.
    for (const auto& guide : call.tables.Character_Guide_Table().DataArray())
        if (guide.guide_stage == stage.tid) call.player.Claim("guide", guide.tid);
    // Without a team, no dish is eaten and no hero gains experience.
    WinStage(call, stage, {});
    return call.Rewarded().With("guideinfo", call.player.Section("guideinfo").Wire());
}

// Adds the same three sections to the answer for reading the dungeons and to the one for clearing
// them.
Reply WithDungeons(Reply reply, const Player& player) {
    for (const char* section : {"dungeoninfo", "dungeonstar", "infinityinfo"})
        reply = std::move(reply).With(section, player.Section(section).Wire());
    return reply;
}

// Of the endless road only the highest floor is kept, with the team that reached it.
void RecordFloor(Call& call, const Stage_TableData& floor) {
    // Reaching the same floor again changes nothing either, so the team that got there first
    // stays.
    if (floor.stage_id <= call.player.Private("road").Int("floor")) return;
    call.player.Private("road").Set("floor", floor.stage_id);
    // A list of one tid that replaces the former floor. MailRoadReward reads its first entry.
    call.player.Section("dungeoninfo").Set(NameOf(floor.contents_type_id), Texts{floor.tid});
    // Without a team in the request the floor still counts, and the team stored earlier stays
    // beside it.
    if (!call.request.Has("infinityConfig")) return;
    const auto sent = call.request.Read<OrderedMap<std::string, Json>>("infinityConfig");
    Texts team;
    std::vector<int> levels;
    Require(FromJson(sent.Get("Team"), team) && FromJson(sent.Get("Levels"), levels), "This is no team.");
    RequireTeam(call, team, levels);
    // The same keys as in MadeUpRanker, so that RankRoad can send both kinds of ranker alike.
    Json config = Typed(JsonObject{{"T", ToJson(team)}, {"LV", ToJson(levels)}});
    call.player.Section("infinityinfo").Put("config", WithPresentLooks(call.player, std::move(config)));
}

// Ends a stage of a dungeon or of the endless road, then sends the dungeon sections back along
// with the rewards.
Reply ClearDungeon(Call& call) {
    const Stage_TableData& stage = RowOf(call.tables.Stage_Table(), call.request.Text("stageTid"));
    using enum CONTENTS_TYPE_ID;
    RequireContent(stage, {manjang, elemental, gold, exp, relay_boss, content_class, infinity});
    const Outcome outcome = OutcomeOf(call, stage);
    if (!outcome.isWon) return call.Rewarded();
    WinStage(call, stage, SentTeam(call), outcome.runs, outcome.isSweep);
    const std::string content = NameOf(stage.contents_type_id);
    // The road must not go through Enlist: its entry in "dungeoninfo" holds the highest floor
    // alone, where other contents gather every stage won.
    if (stage.contents_type_id == CONTENTS_TYPE_ID::infinity) {
        RecordFloor(call, stage);
    } else {
        call.player.Section("dungeoninfo").Enlist(content, stage.tid);
        // Nobody reports the missions of a dungeon: winning it earns all its stars.
        const int stars = call.tables.Stage_Mission_Table().GetMissionCount(stage.tid);
        // One mark for each mission: a stage with three missions gets {1, 1, 1}.
        call.player.Section("dungeonstar")[content].Set(stage.tid, std::vector<int>(stars, 1));
    }
    return WithDungeons(call.Rewarded(), call.player);
}

struct RoadRanker {
    std::string publicKey;
    int floor;
    Json config;
};

// Makes a ranker from a row of the account table, in the shape that a player's own stored team
// has.
RoadRanker MadeUpRanker(const Call& call, const Account_TableData& row) {
    const auto [team, levels] = TeamOf(row);
    JsonObject config = LooksOf(call, row);
    config.insert({{"T", ToJson(team)}, {"LV", ToJson(levels)}});
    return {row.tid, row.road_score, Typed(config)};
}

// Ranks the table's accounts together with the player. Places first to last count from 0 and
// include both ends, so 0 and 9 give the ranks 1 to 10.
Reply RankRoad(const Call& call, int first, int last) {
    std::vector<RoadRanker> rankers;
    for (const Account_TableData& row : call.tables.Account_Table().DataArray())
        if (row.road_score > 0) rankers.push_back(MadeUpRanker(call, row));
    const std::string own = call.player.PublicKey();
    // A player who has reached no floor isn't ranked, and his own entry keeps rank 0 and score 0.
    if (const int floor = call.player.Private("road").Int("floor"); floor > 0)
        rankers.push_back(
            {own, floor,
             WithPresentLooks(call.player, call.player.Section("infinityinfo")["config"].Wire())});
    // The player was added last, so a stable sort puts him behind accounts on the same floor: with
    // accounts on 50 and 30 and the player on 30, he is third.
    StableSort(rankers, [](const RoadRanker& a, const RoadRanker& b) { return a.floor > b.floor; });

    JsonArray ranks, configs;
    Json mine = JsonObject{{"rank", 0}, {"score", 0}, {"publicKey", own}};
    for (int place = 0; const RoadRanker& ranker : rankers) {
        const JsonObject rank{{"rank", place + 1}, {"score", ranker.floor}, {"publicKey", ranker.publicKey}};
        // Looked for at every place, because the player may stand outside the range asked for.
        if (ranker.publicKey == own) mine = rank;
        if (place >= first && place <= last) {
            ranks.push_back(rank);
            // Pushed together with the rank, so entry i of one list belongs to entry i of the
            // other.
            configs.push_back(ranker.config);
        }
        ++place;
    }
    return Result(
        JsonObject{{"rankDatas", ranks}, {"configs", configs}, {"myRankData", mine}, {"rankData", mine}});
}

}  // namespace

// Splits an account's heroes into tids and levels that match by position, and stops after size of
// them.
std::pair<Texts, std::vector<int>> TeamOf(const Account_TableData& row, std::size_t size) {
    Texts team;
    std::vector<int> levels;
    for (const auto& [hero, level] : row.heroes) {
        if (team.size() == size) break;
        team.push_back(hero);
        levels.push_back(level);
    }
    return {team, levels};
}

void RequireTeam(const Call& call, const Texts& heroes, const std::vector<int>& levels) {
    Require(heroes.size() <= MostHeroesOfATeam && levels.size() <= MostHeroesOfATeam, "This is no team.");
    // An empty tid is an empty place in the team. For others RowOf is called just for its check of
    // the tid, and the row is not used.
    for (const std::string& tid : heroes)
        if (!tid.empty()) RowOf(call.tables.Character_PC_Table(), tid);
}

Texts SentTeam(const Call& call) {
    const auto team = call.request.Read<Texts>("team");
    RequireTeam(call, team);
    return team;
}

std::vector<int> SentLevels(const Call& call) {
    const auto levels = call.request.Read<std::vector<int>>("levels");
    // An empty team is passed so that only the number of levels is checked.
    RequireTeam(call, {}, levels);
    return levels;
}

// Takes one piece of the dish chosen for this content. If none is chosen or none is left, it does
// nothing, and the choice stays for when there are more.
void EatFood(Player& player, CONTENTS_TYPE_ID content) {
    const std::string dish = player.Data("food").Text(FoodKeyOf(NameOf(content)));
    if (!dish.empty() && player.Amount(dish) > 0) player.Pay(dish, 1);
}

void RequireEntryCost(Player& player, const Stage_TableData& stage) {
    // Comes before the amount is read, so that the check sees the refilled points.
    player.RefillActionPoints();
    Require(stage.need_cost_value == 0 || player.Amount(stage.need_cost_type) >= stage.need_cost_value,
            "You don't have enough for this.");
}

// Does what every win has in common. The order counts: the cost is taken before anything is
// granted, so a stage's rewards can't pay for it, and the first clear is tested before the clears
// are added. Callers have already made sure that the stage may be won this way.
void WinStage(Call& call, const Stage_TableData& stage, const Texts& team, int runs, bool isSweep) {
    Player& player = call.player;
    // Widened before multiplying, so that a large cost times 999 runs stays within range.
    player.Pay(stage.need_cost_type, std::int64_t{stage.need_cost_value} * runs);
    // The floors of the endless road are one battle, and only the first one names its dish.
    const bool goesOn = stage.contents_type_id == CONTENTS_TYPE_ID::infinity && !call.request.Has("food");
    if (!isSweep && !team.empty() && !goesOn) EatFood(player, stage.contents_type_id);

    // Given once even if the first win has several runs; after the next step this test fails for
    // good.
    if (player.ClearCount(stage.tid) == 0)
        for (const std::string& group : stage.first_reward_clear) player.GrantGroup(group, "First");
    player.Private("clears").Add(stage.tid, runs);
    for (int run = 0; run < runs; ++run) {
        // Each run of a sweep has its own source, Run1, Run2 and so on, so the rewards can be told
        // apart. GrantEventBonus goes through these sources one by one.
        const std::string source = isSweep ? fmt::format("Run{}", run + 1) : "Item";
        for (const std::string& group : stage.reward_01_info) player.GrantGroup(group, source);
    }

    // The set removes a hero named twice, who would otherwise gain twice. Empty places and heroes
    // that the player doesn't own gain nothing.
    for (const std::string& hero : std::set(team.begin(), team.end()))
        if (player.Owns(hero)) player.AddHeroExp(hero, std::int64_t{stage.acquire_char_exp} * runs);
    player.AddAccountExp(std::int64_t{stage.acquire_id_exp} * runs);
    // Counted twice on purpose: for quests that name this stage and for quests that name its kind
    // of content.
    player.CountQuests(Consts::QUEST_CONDITION_TYPE::Stage, stage.tid, runs);
    player.CountQuests(Consts::QUEST_CONDITION_TYPE::StageGroup, NameOf(stage.contents_type_id), runs);
}

// Mails the daily reward of the highest floor. Without a floor, or with one that the table no
// longer has, no mail is sent.
void MailRoadReward(Call& call) {
    const Texts floors = call.player.Section("dungeoninfo").TextList(NameOf(CONTENTS_TYPE_ID::infinity));
    const auto* highest = floors.empty() ? nullptr : call.tables.Stage_Table().TryGetData(floors.front());
    if (!highest) return;
    Goods earned;
    // Adds up what the groups roll, so an item found in two of them is mailed as one amount.
    for (const std::string& group : highest->daily_reward)
        for (const auto& [tid, amount] : call.player.Roll(group)) earned[tid] += amount;
    call.player.Mail("post_road", earned);
}

// Adds up the stars of a chapter at one difficulty; story levels are left out. The chapter rewards
// and the star quests of the areas both rest on this sum.
int StarsOfChapter(const Call& call, int chapter, LEVEL_DIFFICULTY level) {
    const Record cleared = ProgressOf(call, chapter)["CS"];
    int stars = 0;
    for (const auto* stage : call.tables.Stage_Table().GetDatas(chapter, level))
        if (stage->level_type != Consts::LEVEL_TYPE::story) stars += StarsIn(cleared.IntList(stage->tid));
    return stars;
}

void AddStageRoutes(Routes& routes) {
    routes.Add("userdata/stageenter", EnterStage);
    routes.Add("userdata/stageclear", ClearStage);
    routes.Add("userdata/chapterreward", ClaimChapterReward);
    routes.AddNamed("eventstory/getdata", "storyinfo");
    routes.Add("eventstory/clear", ClearEventStage);
    routes.AddNamed("userguide/getdata", "guideinfo");
    routes.Add("userguide/clear", ClearGuide);

    routes.Add("dungeon/getdata", [](Call& call) { return WithDungeons(call.Whole({}), call.player); });
    routes.Add("userdata/dungeonclear", ClearDungeon);
    routes.Add("dungeon/getranking",
               [](Call& call) { return RankRoad(call, call.request.Int("start"), call.request.Int("end")); });
    // From 0 to -1 no place fits, so both lists stay empty and only the player's own rank is
    // filled in.
    routes.Add("dungeon/getmyranking", [](Call& call) { return RankRoad(call, 0, -1); });
    routes.Acknowledge({"dungeon/refresh", "userdata/updatebeststageadmin"});
}

}  // namespace server
