/*
 * Names the quests that an action may advance, for the "questdata" field of many requests, and
 * claims quest rewards. Conditions go in as pairs of type and value; the player state collects the
 * matching quests in QuestDataList, and these become a ResponseQuest together with their groups
 * and at most one guide quest. QuestField gives the same payload as JSON text. On the way back, a
 * claim reports to analytics, lowers the badges, applies the reward and, where it counts for the
 * clan, renews the clan's data.
 */
#include "net/RestApiManager.h"
#include "core/AnalyticsManager.h"
#include "engine/base/Log.h"
#include "net/Replies.h"
#include "state/RedDotManager.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanInfo.h"
#include "state/events/EventInfo.h"
#include "state/progress/NaviQuestInfo.h"
#include "state/quests/QuestBase.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/content/Quest_Table.h"
#include "tables/items/CurrencyCodes.h"

namespace {

using Consts::QUEST_CONDITION_TYPE;
using Consts::QUEST_TYPE;

bool NamesQuest(const ResponseQuest& payload, const std::string& tid) {
    return std::ranges::find(payload.quests, tid, &ResponseQuest::Entry::tid) != payload.quests.end();
}

// The first group for which the guide quest waits names that too.
void NameFeatGroup(ResponseQuest& payload, const std::string& group) {
    if (group.empty()) return;
    // Several quests may share a group, but the payload names it once.
    if (!NamesQuest(payload, group)) payload.quests.push_back({group});
    // The guide quest is set once, so the order in which groups are named decides which one gets
    // to supply it.
    if (payload.NaviQuestTid) return;
    if (std::string guide = PlayerState().NaviQuestInfo.GetCheckTid(group); !guide.empty())
        payload.NaviQuestTid = std::move(guide);
}

}  // namespace

ResponseQuest RestApiManager::GetQuestsBodyDatas(QUEST_CONDITION_TYPE type, Text value) {
    return GetQuestsBodyDatas({{type, value}}, {});
}

ResponseQuest RestApiManager::GetQuestsBodyDatas(QUEST_CONDITION_TYPE type,
                                                 Consts::QUEST_CONDITION_VALUE value) {
    return GetQuestsBodyDatas(type, NameOf(value));
}

ResponseQuest RestApiManager::GetQuestsBodyDatas(const std::vector<QuestCondition>& conditions,
                                                 Text customKey) {
    GameInfoManager& state = PlayerState();
    // QuestDataList is shared state that each call empties and refills, so a reference to it
    // doesn't keep the result of an earlier call. The conditions of one call add to the same list.
    state.QuestDataList.clear();
    // None is passed on as an empty name.
    for (const auto& [type, value] : conditions)
        state.GetQuestDatasList(type == QUEST_CONDITION_TYPE::None ? "" : NameOf(type), value, customKey);

    const Quest_Table& quests = TableManager::Instance()->Quest_Table();
    ResponseQuest payload;
    for (const auto& quest : state.QuestDataList) {
        const bool isGroup = quests.QuestGroupDic().Contains(quest->Tid);
        // A group is named by itself; a single quest is preceded by its group, if it has one. With
        // quests a1 and a2 in group a, the payload becomes a, a1, a2.
        NameFeatGroup(payload, isGroup ? quest->Tid : quests.GetFeatGroupId(quest->Tid));
        if (!isGroup) payload.quests.push_back({quest->Tid});
    }
    return payload;
}

ResponseQuest RestApiManager::GetQuestsBodyDatas(const Tids& questTids) {
    ResponseQuest payload;
    // Used for claims: the given quests are taken as they are, without groups or a guide quest. A
    // repeated one is dropped and the order of first mention kept, so a, b, a gives a, b.
    for (const std::string& tid : questTids)
        if (!NamesQuest(payload, tid)) payload.quests.push_back({tid});
    return payload;
}

std::string RestApiManager::QuestField(const std::vector<QuestCondition>& conditions, Text customKey) {
    return ToJsonText(GetQuestsBodyDatas(conditions, customKey));
}

// Builds the payload for playing a stage from its cost and content type. A stage that isn't in the
// table gives nullopt, which callers must tell from a payload without quests.
std::optional<ResponseQuest> RestApiManager::GetStageQuestDatas(Text stageTid, bool useHelper) {
    const TableManager& tables = *TableManager::Instance();
    const Stage_TableData* stage = tables.Stage_Table().TryGetData(stageTid);
    if (!stage) return std::nullopt;

    const std::string content = NameOf(stage->contents_type_id);
    std::vector<QuestCondition> conditions;
    // A free stage spends nothing, so it adds no currency condition.
    if (!stage->need_cost_type.empty() && stage->need_cost_value > 0)
        conditions.push_back({QUEST_CONDITION_TYPE::ConsumCurrency, stage->need_cost_type});
    conditions.push_back({QUEST_CONDITION_TYPE::StageGroup, content});
    ResponseQuest payload = GetQuestsBodyDatas(conditions);

    const Quest_Table& quests = tables.Quest_Table();
    const std::string ofStage = quests.GetFeatGroupId("Stage", stageTid);
    // A feat group made for this very stage comes before the one for its content type, which
    // serves as the fallback. Since this follows GetQuestsBodyDatas, a guide quest found there
    // stays.
    NameFeatGroup(payload, ofStage.empty() ? quests.GetFeatGroupId("StageGroup", content) : ofStage);
    // Playing with a helper also names the group for spending gold, whatever the stage itself
    // costs.
    if (useHelper) NameFeatGroup(payload, quests.GetFeatGroupId("ConsumCurrency", "i_gold"));
    return payload;
}

RestRequest RestApiManager::RequestQuestReward(Text questTid, QUEST_TYPE type, Text clanId, Text eventId,
                                               OnReply done) {
    return RequestQuestReward(Tids{questTid}, type, clanId, eventId, std::move(done));
}

RestRequest RestApiManager::RequestQuestReward(const Tids& questTids, QUEST_TYPE type, Text clanId,
                                               Text eventId, OnReply done) {
    // Without a login or without quests nothing is sent, the request returned is empty and done
    // isn't called.
    if (!isLogin || questTids.empty()) return {};
    const auto& membership = PlayerState().ClanInfo.UserClanData;
    // Feats, event quests and members who have reached their maximum of points don't count for the
    // clan. The answer is captured by value, so the reply is read by the same decision that shaped
    // the request, even if the membership has changed meanwhile.
    const bool countsForClan = type != QUEST_TYPE::feat && eventId.empty() && !clanId.empty() && membership &&
                               !membership->IsMaxPoint();
    Fields body{{"questdata", ToJsonText(GetQuestsBodyDatas(questTids))},
                {"passarray", ToJsonText(PlayerState().EventInfo.GetPassList())}};
    if (countsForClan) body.Set("clanId", clanId);

    const ReplyAction read = [=, this](JToken reply) {
        // Rewards belong to quests by position, and each holds the item at 0 and the amount at 1.
        // The shorter list sets the limit: three quests with two rewards give two events.
        const auto& rewards = ItemsOf(At(reply, {"result", "reward", "Quest"}));
        // Analytics runs inside RunSafely, apart from the updates below, which don't depend on it.
        RunSafely("the analytics of a quest", [&] {
            for (std::size_t i = 0; i < std::min(rewards.size(), questTids.size()); ++i)
                SetAnalyticsQuestEvent(questTids[i], ExtensionMethod::PlainText(NthOf(&rewards[i], 0)),
                                       ExtensionMethod::PlainInt(NthOf(&rewards[i], 1)));
        });
        // Comes before UpdateReward because for QUEST_TYPE::all it counts what is claimable in the
        // current state.
        UpdateQuestRedDotValue(questTids, type, eventId);
        UpdateReward(reply, true);
        UpdateLevelUPPopup(ResultOf(reply));
        if (!countsForClan) return;
        UpdateUserClanInfo(At(reply, {"result", "claninfo"}));
        if (const auto& clan = PlayerState().ClanInfo.MyClanData) clan->Setup(ResultOf(reply));
    };
    return Post(Needs::Login, "quest/questreward", body, read.Then(done));
}

RestRequest RestApiManager::QuestReward(Text, OnReply done) {
    return Post(Needs::Login, "quest/questreward",
                {{"questdata", QuestField({{QUEST_CONDITION_TYPE::None, ""}})}}, done);
}

RestRequest RestApiManager::UpdateQuesAdmin(Text questTid, int value) {
    return Post(Needs::Init, "quest/updatequestAdmin", {{"tid", questTid}, {"value", ToText(value)}});
}

void RestApiManager::SetAnalyticsQuestEvent(Text questTid, Text rewardTid, int amount) {
    AnalyticsManager* analytics = AnalyticsManager::Instance();
    // Without an initialised manager no event is built or sent.
    if (!analytics || !analytics->IsInitialized()) return;
    boost::json::object event{
        {"time", AnalyticsManager::SetKoreaTime()},     {"uid", publicKey},
        {"name", PlayerState().AccountInfo.Name},       {"quest_tid", questTid},
        {"have_cash", AnalyticsManager::GetHoldCash()}, {"have_gold", AnalyticsManager::GetHoldGold()}};
    // Gold and cash fill both fields, one with the amount and the other with 0: 500 of "i_gold"
    // gives get_gold 500 and get_cash 0. For another reward neither field is set.
    if (const bool isGold = rewardTid == "i_gold"; isGold || IsCash(rewardTid)) {
        event[isGold ? "get_gold" : "get_cash"] = amount;
        event[isGold ? "get_cash" : "get_gold"] = 0;
    }
    analytics->SendCustomEvent("SarnQuestCheckCompletion", event);
}

void RestApiManager::UpdateQuestRedDotValue(const Tids& questTids, QUEST_TYPE type, Text eventId) {
    // The badge is switched off once for each quest claimed, not once for the whole claim.
    const auto lower = [](const std::string& badge, std::size_t times) {
        for (std::size_t i = 0; i < times; ++i) RedDotManager::Instance()->SetActiveRedDot(badge, false);
    };
    // An event id takes precedence over the type, as event quests share one badge. A single type
    // has its own badge, and for all of them each kind is lowered as many times as it has
    // claimable quests.
    if (!eventId.empty()) return lower("reddot_event_quest", questTids.size());
    if (type != QUEST_TYPE::all) return lower("reddot_quests_" + NameOf(type), questTids.size());
    for (const auto& [kind, claimable] : PlayerState().GetQuestRewardDataall())
        lower("reddot_quests_" + NameOf(kind), claimable.size());
}
