/*
 * Holds the player's record in the challenge, the trial and the boss raid, and ends raid attempts
 * whose time is over. The InitData and InitResult overloads unwrap a reply and pass its section on
 * to ReadCommon, which reads the fields that the contents share; the raid first reads its own.
 * GiveUpIfExpired checks the deadline locally, then against the server's time, and only then calls
 * the virtual GiveUp. The hardest beaten boss is derived from the clears while they are read, and
 * IsClear depends on it.
 */
#include "state/ranking/BossInfo.h"

#include "core/Call.h"
#include "core/TimeHelpers.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/ContentHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Challenge_Table.h"
#include "tables/content/Total_Table.h"
#include "tables/content/Trial_Table.h"
#include "tables/heroes/Character_Monster_Table.h"

#include <boost/json/array.hpp>
#include <boost/json/value.hpp>

using Consts::LEADERBOARDID;

namespace {

DateTime OnServerClock(std::int64_t unixMilliseconds) {
    // Zero, negative and far too large times become the empty DateTime, which IsExpired takes as
    // no deadline.
    if (unixMilliseconds <= 0 || unixMilliseconds >= DateTime(9999, 1, 1).ToUnixMilliseconds()) return {};
    // The server's clock runs nine hours ahead of UTC: 1000 milliseconds become 09:00:01 on the
    // first day of 1970.
    return DateTime::FromUnixMilliseconds(unixMilliseconds).AddHours(9);
}

int DifficultyOfBoss(LEADERBOARDID id, const std::string& tid) {
    // Generic because each content has its own row type; they share only the field for the
    // difficulty. A boss without a row counts as 0.
    const auto of = [&](const auto& bosses) {
        const auto* boss = bosses.TryGetData(tid);
        return boss ? ToInt(boss->level_difficulty) : 0;
    };
    const TableManager& tables = *TableManager::Instance();
    if (id == LEADERBOARDID::Total) return of(tables.Total_Table());
    // Any id other than the raid and the challenge is looked up among the trials.
    return id == LEADERBOARDID::Challenge ? of(tables.Challenge_Table()) : of(tables.Trial_Table());
}

JToken InBossReply(JToken reply, std::string_view name) {
    return ExtensionMethod::Member(ExtensionMethod::Member(reply, "result"), name);
}

JToken BossSection(JToken reply, std::string_view name) {
    return ExtensionMethod::Member(InBossReply(reply, name), "M");
}

}  // namespace

BossReport BossInfo::NewReport(const Stage_TableData& stage) {
    const AccountInfo& account = GameInfoManager::Instance()->AccountInfo;
    const auto hero = account.GetRepresentative();
    const auto* boss = TableManager::Instance()->Character_Monster_Table().TryGetData(stage.boss_info);
    // Without a representative hero the name of the main character is empty, and without a monster
    // row the guard is 0.
    return {.id = ExtensionMethod::ToLeaderboardId(stage.contents_type_id),
            .icon = account.IconTid(),
            .frame = account.LineTid(),
            .maxHp = stage.GetBossMaxHp(),
            .name = account.Name,
            .mainChar = hero ? hero->Tid : "",
            .dp = boss ? boss->dp_max : 0};
}

// There is no running attempt to end here, but callers wait for the callback, so it is still
// called. TotalInfo overrides this.
void BossInfo::GiveUp(const std::function<void()>& ended) { Call(ended); }

void BossInfo::SetEnterExpiredTime(std::int64_t unixMilliseconds) {
    EnterExpiredTime = OnServerClock(unixMilliseconds);
}

void BossInfo::GiveUpIfExpired(const std::function<void()>& ended) {
    // Spares the request to the server in the usual case that nothing has expired.
    if (!IsExpired()) return Call(ended);
    GameInfoManager* player = GameInfoManager::Instance();
    RestApiManager::Instance()->RequestGetNowTime(Guard(player, [this, player, ended] {
        // Compares again after the server has answered. With a deadline of 12:00, a device at
        // 12:01 and a server at 11:59, the attempt goes on.
        if (EnterExpiredTime <= player->NowTime())
            GiveUp(ended);
        else
            Call(ended);
    }));
}

bool BossInfo::IsExpired() const {
    // Needs a boss and a deadline: without the second test, an attempt that has none could count
    // as over.
    return !Tid.empty() && EnterExpiredTime != DateTime() && EnterExpiredTime < ExtensionMethod::ServerNow();
}

bool BossInfo::IsTodayClear(const std::string& tid) const {
    const ClearInfo* clear = ClearInfos.Find(tid);
    const DateTime reset = GameInfoManager::Instance()->DailyResetTime;
    // DailyResetTime is the coming reset, so today is the day before it. With a reset at 09:00
    // tomorrow, a clear at 09:00 today counts and one at 08:59 doesn't.
    return clear && reset.AddDays(-1) <= clear->ClearTime && clear->ClearTime < reset;
}

bool BossInfo::IsClear(LEADERBOARDID leaderboardId, const std::string& tid) const {
    // With nothing beaten the answer is no, before any difficulties are compared.
    return !HighestTid.empty() &&
           DifficultyOfBoss(leaderboardId, HighestTid) >= DifficultyOfBoss(leaderboardId, tid);
}

void BossInfo::ReadCommon(LEADERBOARDID leaderboardId, JToken section, JToken rankToken) {
    const ServerMap record(section);
    record.Read("T", Tid);
    record.Read("NS", NeedShow);
    record.Read("TS", TotalScore);
    record.Read("RR", RiseRank);
    record.Read("RH", RiseHighScore);
    record.Read("RS", Score);
    record.Read("RC", RewardedCount);

    // A list of clears replaces the old one as a whole; a reply without it keeps the old clears
    // and the hardest boss.
    if (record["CI"]) {
        ClearInfos.clear();
        HighestTid.clear();
    }
    int hardest = 0;
    for (const auto [tid, value] : record.Map("CI")) {
        const auto clear = ServerMap::Of(value);
        ClearInfos.Set(tid, {OnServerClock(ExtensionMethod::N_Long(clear.Need("CT"))),
                             ExtensionMethod::N_Int(clear.Need("HS"))});
        const int difficulty = DifficultyOfBoss(leaderboardId, tid);
        // The first boss is taken even at difficulty 0, and among equals the earlier one stays.
        // Difficulties 1, 3, 3, 2 select the second boss.
        if (HighestTid.empty() || difficulty > hardest) HighestTid = tid;
        hardest = std::max(hardest, difficulty);
    }

    // A reply without a rank leaves the last known rank and high score in place.
    if (!ServerMap(rankToken)) return;
    RankData = ::RankData(rankToken);
    HighScore = RankData->Score;
}

void ChallengeInfo::InitData(LEADERBOARDID id, JToken section, JToken rankToken) {
    // Leaves before anything is read, so an empty section keeps the record as it is.
    if (ExtensionMethod::IsNullOrEmpty(section)) return;
    ReadSection("challengeinfo", section, [&] { ReadCommon(id, section, rankToken); });
}

void ChallengeInfo::InitData(JToken response, LEADERBOARDID id) {
    InitData(id, BossSection(response, id == LEADERBOARDID::Challenge ? "challengeinfo" : "trialinfo"),
             InBossReply(response, "rankData"));
}

// The result of a trial comes under this name too.
void ChallengeInfo::InitResult(LEADERBOARDID id, JToken response) {
    InitData(id, BossSection(response, "challengeinfo"), InBossReply(response, "rankData"));
}

void TotalInfo::InitData(JToken section, JToken rankToken) {
    if (ExtensionMethod::IsNullOrEmpty(section)) return;
    ReadSection("totalinfo", section, [&] {
        const ServerMap record(section);
        // Asks for the required keys before the first field is changed.
        for (const char* key : {"UT", "ET", "D", "T", "CT"}) record.Need(key);
        record.Read("PT", PlayTime);
        record.Read("D", Damage);
        record.Read("CT", CombatType);
        // The guard doesn't keep its old value when the server leaves it out.
        if (!record.Read("DP", Dp)) Dp = 0;
        SetEnterExpiredTime(ExtensionMethod::N_Long(record["ET"]));
        UsedTeam.clear();
        if (const auto* teams = ExtensionMethod::L_JArray(record["UT"]))
            for (const auto& team : *teams) UsedTeam.push_back(ExtensionMethod::StringsOf(&team));
        // Needs the new UsedTeam, from which the heroes' marks are set.
        MarkUsedHeroes();

        // Unlike the other contents, the raid forgets its clears even if the reply has no list of
        // them. This has to precede ReadCommon, which fills both again.
        ClearInfos.clear();
        HighestTid.clear();
        ReadCommon(LEADERBOARDID::Total, section, rankToken);
    });
}

void TotalInfo::InitData(JToken response) {
    InitData(BossSection(response, "totalinfo"), InBossReply(response, "rankData"));
}

bool TotalInfo::HasFought(const std::string& tid) const {
    return std::ranges::any_of(UsedTeam, [&](const auto& team) { return std::ranges::count(team, tid) > 0; });
}

void TotalInfo::MarkUsedHeroes() const {
    const CharacterInfo& heroes = GameInfoManager::Instance()->CharacterInfo;
    // Marks are taken back only when no team has fought; otherwise the loop below just adds to
    // them.
    if (UsedTeam.empty()) heroes.For([](SarnInfo& hero) { hero.UsedTotal = false; });
    for (const auto& team : UsedTeam)
        for (const std::string& tid : team)
            if (const auto hero = heroes.GetSarn(tid)) hero->UsedTotal = true;
}

void TotalInfo::GiveUp(const std::function<void()>& ended) {
    const TableManager& tables = *TableManager::Instance();
    const auto* boss = tables.Total_Table().TryGetData(Tid);
    const auto* stage = boss ? tables.Stage_Table().TryGetData(boss->stage_tid) : nullptr;
    // Without the rows for boss and stage no report can be made, so the caller just goes on.
    if (!stage) return Call(ended);
    // The general report describes the boss at full strength; the lines below add what this
    // attempt has reached.
    BossReport report = NewReport(*stage);
    report.tid = Tid;
    report.playTime = PlayTime;
    report.resultType = ResultType::GiveUp;
    report.damage = Damage;
    // The callback waits for the server's reply but gets nothing of its content.
    RestApiManager::Instance()->RequestTotalResult(report, [ended](JToken) { Call(ended); });
}
