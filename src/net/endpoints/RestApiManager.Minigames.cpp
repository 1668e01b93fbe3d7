/*
 * Sends minigame refreshes, claims and scores, and ends each reply by renewing the badges. The
 * badges are worked out from the stored state, so UpdateMinigameBadges has to come after the steps
 * that change it and before the caller's done.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "state/events/MiniGameInfo.h"
#include "state/progress/RewardInfo.h"

namespace {

// Two of these replies have it beside their "result".
void ReadClaimedMissions(JToken reply) {
    PlayerState().RewardInfo.UpdateRewardData(At(reply, {"rewardinfo"}));
}
void UpdateMinigameBadges() { PlayerState().MiniGameInfo.UpdateReddotData(); }

}  // namespace

RestRequest RestApiManager::RequestMiniGameRefresh(Text miniGameTid, OnReply done) {
    Fields body;
    SetIfGiven(body, "miniGameTid", miniGameTid);
    const auto read = [](JToken reply) {
        // This reply has the reward info inside its "result", so ReadClaimedMissions, which looks
        // beside it, can't be used.
        PlayerState().RewardInfo.UpdateRewardData(At(reply, {"result", "rewardinfo"}), true);
    };
    return Post(Needs::Nothing, "userminigame/refresh", body,
                Sections().Then(read).Then(UpdateMinigameBadges).Then(done));
}

RestRequest RestApiManager::RequestMiniGameGetReward(const Tids& misstionTids, Text type, OnReply done) {
    return Post(
        Needs::Nothing, "userminigame/getreward",
        {{"misstionTids", ToJsonText(misstionTids)}, {"type", type}},
        ReplyAction(ReadClaimedMissions).Then(Rewards(Popup::Shown)).Then(UpdateMinigameBadges).Then(done));
}

RestRequest RestApiManager::RequestMiniGameResult(Text miniGameTid, int score, OnReply done) {
    return Post(Needs::Nothing, "userminigame/result",
                {{"miniGameTid", miniGameTid}, {"score", ToText(score)}},
                Sections().Then(ReadClaimedMissions).Then(UpdateMinigameBadges).Then(done));
}
