/*
 * Sends entries, results, sweeps and reward claims for the boss boards and stores what comes back.
 * The board's id decides where: LEADERBOARDID::Total has its own TotalInfo, and the other boards
 * are reached through GetChallengeInfo(id). Both kinds of results share the fields that SetFight
 * writes. The handlers capture the id, since not all replies are read the same way and the choice
 * is made when they arrive.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "state/progress/DungeonInfo.h"
#include "state/ranking/BossInfo.h"

namespace {

using Consts::LEADERBOARDID;

// What both kinds of results begin with.
void SetFight(RestApiManager::Fields& body, const BossReport& report) {
    // resultType goes out as a name, not as the "1" or "0" of the arena. IsResult in
    // UnsentResults.cpp compares that name to tell a sweep from a fight.
    body.Set("tid", report.tid);
    body.Set("maxHp", ToText(report.maxHp));
    body.Set("playTime", ToText(report.playTime));
    body.Set("resultType", NameOf(report.resultType));
    body.Set("clearCount", ToText(report.clearCount));
    body.Set("damage", ToText(report.damage));
    body.Set("team", ToJsonText(report.team));
}

}  // namespace

RestRequest RestApiManager::RequestTotalEnter(const BossEntry& entry, Done done) {
    Fields body{{"type", entry.type},
                {"tid", entry.tid},
                {"name", entry.name},
                {"id", NameOf(entry.id)},
                {"nation", entry.nation}};
    // The clan's name is the one field here that may be missing.
    SetIfGiven(body, "clanName", entry.clanName);
    return PostEntry(Needs::Nothing, "total/enter", body, done);
}

RestRequest RestApiManager::RequestTotalResult(const BossReport& report, OnReply done) {
    Fields body;
    SetFight(body, report);
    body.Set("levels", ToJsonText(report.levels));
    body.Set("name", report.name);
    body.Set("mainChar", report.mainChar);
    body.Set("dp", ToText(report.dp));
    body.Set("icon", report.icon);
    body.Set("frame", report.frame);
    // The id isn't part of this body; it only picks the state that takes the reply. It is copied
    // on its own because report is a reference that may be gone when the reply comes.
    const auto read = [this, id = report.id](JToken reply) { ResponseTotalGetData(reply, id); };
    // The rewards are taken in without a popup, before the board's state and done. IsResult lists
    // this path and total/challengeresult by their text, so a change here is needed there too.
    return Post(Needs::Nothing, "total/result", body, Rewards(Popup::None).Then(read).Then(done));
}

RestRequest RestApiManager::RequestChallengeResult(const BossReport& report, OnReply done) {
    // Unlike RequestTotalResult, this one sends the id to the server.
    Fields body{{"id", NameOf(report.id)}};
    SetFight(body, report);
    body.Set("topDamages", ToJsonText(report.topDamages));
    body.Set("levels", ToJsonText(report.levels));
    body.Set("name", report.name);
    body.Set("mainChar", report.mainChar);
    body.Set("icon", report.icon);
    body.Set("frame", report.frame);
    body.Set("dp", ToText(report.dp));
    body.Set("isClear", report.isClear ? "1" : "0");
    body.Set("combatPower", ToText(report.combatPower));
    if (report.quests) body.Set("questdata", ToJsonText(*report.quests));
    // Goes to GetChallengeInfo without a case for Total, so the report must be that of a challenge
    // board. DungeonInfo is updated first, then the board's result.
    const auto read = [id = report.id](JToken reply) {
        PlayerState().DungeonInfo.UpdateData(reply, false);
        PlayerState().GetChallengeInfo(id).InitResult(id, reply);
    };
    return Post(Needs::Nothing, "total/challengeresult", body, Rewards(Popup::None).Then(read).Then(done));
}

RestRequest RestApiManager::RequestTotalSweep(LEADERBOARDID id, Text tid, int clearCount, const Tids& team,
                                              const std::optional<ResponseQuest>& quests, OnReply done) {
    // A sweep has no fight behind it: resultType is fixed to Sweep, and no damage, playing time or
    // maxHp is sent.
    Fields body{{"tid", tid},
                {"team", ToJsonText(team)},
                {"clearCount", ToText(clearCount)},
                {"id", NameOf(id)},
                {"resultType", NameOf(ResultType::Sweep)}};
    if (quests) body.Set("questdata", ToJsonText(*quests));
    // A sweep's reply has the board's record under result.info.M and the rank beside it, so both
    // are picked out here. ResponseTotalGetData hands over the whole reply instead and doesn't
    // fit.
    const auto read = [id](JToken reply) {
        const JToken section = At(reply, {"result", "info", "M"}), rank = At(reply, {"result", "rankData"});
        if (id == LEADERBOARDID::Total)
            PlayerState().TotalInfo.InitData(section, rank);
        else
            PlayerState().GetChallengeInfo(id).InitData(id, section, rank);
    };
    return Post(Needs::Nothing, "total/sweep", body, Rewards(Popup::None).Then(read).Then(done));
}

RestRequest RestApiManager::RequestTotalShowResult(LEADERBOARDID id, Done done) {
    // The flag is cleared when the reply is read, not when the request goes out, so until then the
    // result still counts as one to be shown.
    const ReplyAction markShown = [id] {
        if (id == LEADERBOARDID::Total)
            PlayerState().TotalInfo.SetNeedShow(0);
        else
            PlayerState().GetChallengeInfo(id).SetNeedShow(0);
    };
    return Post(Needs::Nothing, "total/showresult", {{"id", NameOf(id)}}, markShown.Then(done));
}

RestRequest RestApiManager::RequestTotalGetScoreReward(LEADERBOARDID id, Done done) {
    // A claimed reward is shown in a popup, as in RequestTotalGetRankReward, whereas the results
    // and sweeps above pass Popup::None.
    return Post(Needs::Nothing, "total/getscorereward", {{"id", NameOf(id)}},
                Rewards(Popup::Shown).Then(done));
}

RestRequest RestApiManager::RequestTotalGetRankReward(LEADERBOARDID id, Done done) {
    return Post(Needs::Nothing, "total/getrankreward", {{"id", NameOf(id)}},
                Rewards(Popup::Shown).Then(done));
}

// The ranking isn't stored in the player's state; done gets the reply and has to read it itself.
RestRequest RestApiManager::RequestTotalGetRanking(LEADERBOARDID id, int start, int end, OnReply done) {
    return Post(Needs::Nothing, "total/getranking",
                {{"id", NameOf(id)}, {"start", ToText(start)}, {"end", ToText(end)}}, done);
}

RestRequest RestApiManager::RankUserData() {
    return Post(Needs::Nothing, "total/getuserdata", {{"id", "test"}});
}

// Takes the whole reply, as RequestTotalResult gets it, and leaves it to the board's InitData to
// find its parts.
void RestApiManager::ResponseTotalGetData(JToken reply, LEADERBOARDID id) {
    if (id == LEADERBOARDID::Total)
        PlayerState().TotalInfo.InitData(reply);
    else
        PlayerState().GetChallengeInfo(id).InitData(reply, id);
}
