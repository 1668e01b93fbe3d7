/*
 * Pays out finished quests, attendance and guide steps. A claim is checked against the player's
 * own records before anything is granted; then the record moves on and the goods follow. The
 * experience of the quests in one request is summed up, so that the passes and, if the request
 * names a clan, the player's clan get it in one sum. AddQuestRoutes ties the handlers to their
 * paths.
 */
#include "server/Routes.h"
#include "server/routes/Clan.h"
#include "server/routes/SharedRules.h"
#include "tables/PlainTables.h"
#include "tables/content/Quest_Table.h"

// The server counts progress by what it sees the player do, so it needs the "questdata" of a request only
// when rewards are claimed.
namespace server {
namespace {

using Consts::QUEST_TYPE;
using Consts::RewardState;

struct NamedQuests {
    std::vector<OrderedMap<std::string, std::string>> quests;
    FIELDS(NamedQuests, quests)
};

// A feat may be named by its group.
const Quest_TableData& ClaimQuest(Call& call, const std::string& name) {
    const Quest_Table& quests = call.tables.Quest_Table();
    // If the name has a record among the feats, the quest is the one in its "T"; otherwise the
    // name itself is looked up as the tid.
    const Record feat = call.player.Data("quest")[NameOf(QUEST_TYPE::feat)][name];
    const Quest_TableData& quest = RowOf(quests, feat.Exists() ? feat.Text("T") : name);
    Record entry = call.player.QuestEntry(quest);
    // The entry must stand at this very quest and be Active, so a reward already marked Received
    // is refused.
    Require(entry.Text("T") == quest.tid && entry.Int("S") == ToInt(RewardState::Active),
            "This quest has no reward for you now.");
    entry.Set("S", ToInt(RewardState::Received));
    call.player.BeginNextStep(quest);

    // The client takes the list "Quest" to have one entry for each quest.
    std::string_view source = "Quest";
    // Only the first goods go under "Quest": three of them are granted as "Quest", "Item", "Item".
    for (const auto& [tid, amount] : call.player.Roll(quest.quest_reward))
        call.player.Grant(tid, amount, std::exchange(source, "Item"));
    call.player.AddAccountExp(quest.quest_account_exp);
    return quest;
}

Reply ClaimQuests(Call& call) {
    int exp = 0;
    for (const auto& named : call.request.Read<NamedQuests>("questdata").quests)
        exp += ClaimQuest(call, named.Get("tid")).quest_exp;
    // Quests worth 10 and 20 offer 30 to each pass at once.
    for (const std::string& pass : call.player.Section("eventinfo")["pass"].Keys())
        AddPassExp(call, pass, exp);
    const auto clan = call.request.Has("clanId") ? Clan::Own(call) : std::nullopt;
    if (!clan) return call.Rewarded();
    clan->Contribute(exp);
    return clan->AddTo(call.Rewarded().With("claninfo", call.player.Section("claninfo").Wire()));
}

Reply Attend(Call& call) {
    call.player.BeginDay();
    // Enlist decides whether this visit counts as attendance; the reply is the same either way.
    if (call.player.Private("today").Enlist("visits", "quests"))
        call.player.CountQuests(Consts::QUEST_CONDITION_TYPE::Attendance);
    return call.Changed();
}

Reply ClaimGuideQuest(Call& call) {
    const auto& step = RowOf(call.tables.Navi_Quest_Table(), call.request.Text("naviQuestTid"));
    // The request must name the step at which the player stands, and its task must be done.
    Require(call.player.Data("naviquest").Text("T") == step.tid && call.player.IsDone(step),
            "This quest has no reward for you now.");
    call.player.LeaveGuideStep(step);
    call.player.GrantGroup(step.quest_reward);
    return call.Rewarded();
}

}  // namespace

void AddQuestRoutes(Routes& routes) {
    routes.Add("quest/questreward", ClaimQuests);
    routes.Add("quest/attendancequest", Attend);
    routes.Add("userdata/getnaviquestreward", ClaimGuideQuest);
    routes.Acknowledge({"quest/updatequestAdmin"});
}

}  // namespace server
