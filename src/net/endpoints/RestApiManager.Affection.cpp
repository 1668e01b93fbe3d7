/*
 * Raises, resets and configures the affection of heroes, and sends the player's talk progress.
 * Replies to raising and resetting carry batches of changed entries, which ApplyBatches feeds into
 * the session's state; if there are none to apply, the caller's callback isn't run. Raising also
 * compares the hero's level before the request with the one after the batches, to notice when the
 * special touch is reached.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "net/Replies.h"
#include "state/account/TalkInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/progress/RewardInfo.h"

namespace {

constexpr int NothingToApply = 201;
constexpr int SpecialTouchLevel = 10;

// A hero with no affection record counts as level 0, and so as below SpecialTouchLevel.
int AffectionLevelOf(const std::string& heroTid) {
    const CharacterLikeAbilityInfo* affection = PlayerState().LikeAbilityinfo.GetData(heroTid);
    return affection ? affection->Level : 0;
}

// Applies every batch of entries, and says whether the reply had any to apply.
bool ApplyBatches(RestApiManager& session, std::int64_t code, JToken reply) {
    const JToken batches = ResultOf(reply);
    if (code == NothingToApply || !batches || !batches->is_array()) return false;
    // An empty array still counts as applied and gives true, unlike code 201 or a result that is
    // no array.
    for (const auto& batch : ItemsOf(batches)) session.UpdateEntries(At(&batch, {"json", "response"}));
    return true;
}

}  // namespace

RestRequest RestApiManager::AddExpLikeAbility(Text heroTid, Text addType,
                                              const std::optional<ItemEntries>& items, OnReply done) {
    Fields body{{"questdata", QuestField({{Consts::QUEST_CONDITION_TYPE::CharacterLike, "none"}})},
                {"character", heroTid},
                {"addtype", addType}};
    // Without items the body has no "data" at all, as for a touch.
    if (items) body.Set("data", ToIndentedJson(*items));
    // levelBefore is taken when the request is made. By the time the handler compares,
    // ApplyBatches has already overwritten the level in the player's state.
    const auto read = [=, this, levelBefore = AffectionLevelOf(heroTid)](std::int64_t code, JToken reply) {
        if (!ApplyBatches(*this, code, reply)) return;
        UpdateEntries(At(reply, {"levelupreward", "server"}));
        PlayerState().RewardInfo.UpdateRewardData(At(reply, {"levelupreward", "rewardinfo"}));
        const auto hero = PlayerState().CharacterInfo.GetSarn(heroTid);
        // True just for the step across the limit: from 9 to 10, or from 8 to 12, but not from 10
        // to 11. So the touch is not saved again with later gains.
        if (hero && levelBefore < SpecialTouchLevel && AffectionLevelOf(heroTid) >= SpecialTouchLevel)
            hero->SaveSpecialTouch(1);
        Call(done, reply);
    };
    return Post(Needs::Login, "likeability/addexp", body, read);
}

RestRequest RestApiManager::ResetLikeAbility(Text heroTid, OnReply done) {
    return Post(Needs::Login, "likeability/reset", {{"character", heroTid}},
                [this, done](std::int64_t code, JToken reply) {
                    // Code 201 or a reply without batches ends here, and done is not called.
                    if (ApplyBatches(*this, code, reply)) Call(done, reply);
                });
}

RestRequest RestApiManager::SetLikeAbilityIndex(Text heroTid, int index, OnReply done) {
    return Post(Needs::Login, "likeability/setindex", {{"character", heroTid}, {"index", ToText(index)}},
                Sections().Then(done).OnlyWithResult());
}

RestRequest RestApiManager::TestButton1(Text heroTid) {
    return AddExpLikeAbility(heroTid, "gift", ItemEntries{CountedItem("i_like_complete_r_01", 1)});
}

RestRequest RestApiManager::TestButton2(Text heroTid) {
    return AddExpLikeAbility(heroTid, "touch", std::nullopt);
}
RestRequest RestApiManager::TestButton3() { return ResetLikeAbility({}); }

RestRequest RestApiManager::RequestTalkSetData(const OrderedMap<std::string, int>& options,
                                               const Fields& history, Text talkTid, OnReply done) {
    Fields body;
    // Empty options or an empty history are left out of the body instead of being sent as empty
    // JSON.
    if (!options.empty()) body.Set("options", ToJsonText(options));
    if (!history.empty()) body.Set("history", ToJsonText(history));
    SetIfGiven(body, "talkTid", talkTid);
    const ReplyAction read = [](JToken reply) { PlayerState().TalkInfo.UpdateInfo(reply); };
    // TalkInfo is brought up to date first, then the rewards are shown, and done comes last.
    return Post(Needs::Nothing, "talk/setdata", body, read.Then(Rewards(Popup::Shown)).Then(done));
}
