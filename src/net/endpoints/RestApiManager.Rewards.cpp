/*
 * Claims rewards for stars, collections, boxes, account levels and seasons, and refreshes the
 * supply. The requests differ mainly in what they name and in the chain that reads the reply:
 * Sections() brings the stored data up to date, Rewards() handles what was gained and its popup,
 * and done comes last, so the caller sees the finished state. None of them changes the state
 * before the reply.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/RewardType.h"

namespace {

// Takes no reply, as it works from the stored state. In a chain it therefore belongs after
// Sections() and Rewards().
void UpdateCollectionBadges() { PlayerState().RewardInfo.UpdateCharacterCollectionReddot(); }

}  // namespace

RestRequest RestApiManager::RequestReceiveStarReward(Text starTid, RewardType type, int index, Done done) {
    // The reply goes through Rewards() alone, without Sections(), as do the season and limit
    // claims further down.
    return Post(Needs::Nothing, "userreward/receivestarreward",
                {{"starTid", starTid}, {"rewardType", NameOf(type)}, {"index", ToText(index)}},
                Rewards(Popup::Shown).Then(done));
}

RestRequest RestApiManager::RequestRewardGetCollecionMissionReward(const Tids& missionTids, Done done) {
    // Several missions are claimed with one request, and the collection badges are renewed once,
    // after the whole reply has been applied.
    return Post(Needs::Nothing, "userreward/getcollecionmissionreward",
                {{"missionTids", ToJsonText(missionTids)}},
                Sections().Then(Rewards(Popup::Shown)).Then(UpdateCollectionBadges).Then(done));
}

RestRequest RestApiManager::RequestRewardReceiveCollection(Text collectionTid,
                                                           const std::vector<int>& indexes, Done done) {
    // The indexes say which rewards of this one collection to claim, and go out as a JSON list: 0
    // and 2 become [0,2].
    return Post(Needs::Nothing, "userreward/receivecollection",
                {{"collectionTid", collectionTid}, {"rewardIndexList", ToJsonText(indexes)}},
                Sections().Then(Rewards(Popup::Shown)).Then(UpdateCollectionBadges).Then(done));
}

RestRequest RestApiManager::RequestRewardUseRandomBox(Text itemTid, int useCount, bool showReward,
                                                      OnReply done) {
    // showReward decides about the popup alone; the rewards pass through the same step either way.
    // A caller that shows the gains in its own way can pass false.
    return Post(Needs::Nothing, "userreward/userandombox",
                {{"itemTid", itemTid}, {"useCount", ToText(useCount)}},
                Sections().Then(Rewards(showReward ? Popup::Shown : Popup::None)).Then(done));
}

RestRequest RestApiManager::RequestRewardUseChoiceBox(Text itemTid,
                                                      const OrderedMap<std::string, int>& choices,
                                                      OnReply done) {
    // The choices go out as a JSON object from name to number, so two of item a become {"a":2}.
    return Post(Needs::Nothing, "userreward/usechoicebox",
                {{"itemTid", itemTid}, {"rewardDatas", ToJsonText(choices)}},
                Sections().Then(Rewards(Popup::Shown)).Then(done));
}

RestRequest RestApiManager::RequestRewardGetAccountLevelReward(const std::optional<Tids>& levelTids,
                                                               OnReply done) {
    Fields body;
    // No list and an empty list are different requests: without a list the field is left out,
    // while an empty one is sent as [].
    if (levelTids) body.Set("accountLevelTids", ToJsonText(*levelTids));
    return Post(Needs::Nothing, "userreward/getaccountlevelreward", body,
                Sections().Then(Rewards(Popup::Shown)).Then(done));
}

RestRequest RestApiManager::RequestRewardRefreshData(Done done) {
    // The reward types to refresh are fixed here. The reply may bring rewards, so it is read like
    // a claim, with the popup shown.
    return Post(Needs::Nothing, "userreward/refreshdata",
                {{"rewardTypes", ToJsonText(Tids{"kkaebidungeon", "manjang"})}},
                Rewards(Popup::Shown).Then(done));
}

RestRequest RestApiManager::RequestRewardGetKkaebiLimit(const Tids& limitTids, Done done) {
    return Post(Needs::Nothing, "userreward/getkkaebilimit", {{"limitTids", ToJsonText(limitTids)}},
                Rewards(Popup::Shown).Then(done));
}

RestRequest RestApiManager::RequestRewardGetKkaebiSeasonReward(const Tids& rewardTids, Done done) {
    return Post(Needs::Nothing, "userreward/getkkaebiseasonreward", {{"rewardTids", ToJsonText(rewardTids)}},
                Rewards(Popup::Shown).Then(done));
}

RestRequest RestApiManager::RequestSupplyGetReward(Text clanId, OnReply done) {
    Fields body;
    // The clan is optional, so a player without one can use the same request.
    SetIfGiven(body, "clanId", clanId);
    return Post(Needs::Nothing, "supply/getreward", body, Sections().Then(Rewards(Popup::Shown)).Then(done));
}

RestRequest RestApiManager::RequestSupplyUpdate(Text clanId, OnReply done) {
    Fields body;
    SetIfGiven(body, "clanId", clanId);
    // Updates the stored data without a reward step, so unlike RequestSupplyGetReward it shows no
    // popup.
    return Post(Needs::Nothing, "supply/update", body, Sections().Then(done));
}
