/*
 * Handles the player's mail: checks it, claims its rewards, adds posts, and reads the time of the
 * daily push. Lists of keys are sent as JSON text, and the replies bring the stored PostInfo up to
 * date, either through the common Mail action or through a lambda where the reply has its own
 * shape.
 */
#include "net/RestApiManager.h"
#include "net/Replies.h"
#include "state/account/PostInfo.h"

RestRequest RestApiManager::RequestPostVerifyExpired(const PostKeys& expired, Done done) {
    // The second argument of Mail is set here and not in RequestPostCheckCustomPost, though both
    // read the same path.
    return Post(Needs::Nothing, "userpost/verifyexpired", {{"expiredDatas", ToJsonText(expired)}},
                Mail({"result"}, true).Then(done));
}

RestRequest RestApiManager::RequestPostCheckCustomPost(const PostKeys& posts, Done done) {
    return Post(Needs::Nothing, "userpost/checkcustompost", {{"postRewards", ToJsonText(posts)}},
                Mail({"result"}).Then(done));
}

RestRequest RestApiManager::RequestPostGetCustomData(OnReply done) {
    return Ask(Needs::Nothing, "global/getcustomdata", done);
}

RestRequest RestApiManager::RequestPostGetReward(Text type, const Tids& postTids, const Tids& postKeys,
                                                 bool showReward, OnReply done) {
    const auto read = [](JToken reply) {
        // The changed posts lie under "M", and the keys of those to remove lie beside it, not
        // inside it. This runs after the rewards have been applied and before done, so the caller
        // finds both up to date.
        const JToken section = At(reply, {"result", "postinfo"});
        PlayerState().PostInfo.UpdatePostData(At(section, {"M"}), false, At(section, {"deleteKeys"}));
    };
    return Post(
        Needs::Nothing, "userpost/getreward",
        {{"type", type}, {"postTidList", ToJsonText(postTids)}, {"postKeyList", ToJsonText(postKeys)}},
        Rewards(showReward ? Popup::Shown : Popup::None).Then(read).Then(done));
}

RestRequest RestApiManager::RequestPostAddCustomPost(Text postTid, Text rewardGroupId, Text period,
                                                     Text openDate, Text openTime) {
    // Date and time are joined with one space before they are converted, and the server gets the
    // ticks. If the text can't be converted, nothing is sent and the request returned is empty.
    const auto ticks = ConvertToTicks(openDate + " " + openTime);
    if (!ticks) return {};
    return Post(Needs::Nothing, "global/addcustompost",
                {{"postTid", postTid},
                 {"openTime", ToText(*ticks)},
                 {"rewardGroupId", rewardGroupId},
                 {"period", period}});
}

RestRequest RestApiManager::RequestGetDailyPushTime(Done done) {
    const ReplyAction read = [](JToken reply) {
        // Both times come from the server, so the timer can be set from their difference without
        // relying on the device's clock.
        PlayerState().SetDailyPushTimer(TimeIn(At(reply, {"result", "now"})).Ticks(),
                                        TimeIn(At(reply, {"result", "pushTime"})).Ticks());
    };
    return Ask(Needs::Nothing, "base/pushtime", read.Then(done));
}

RestRequest RestApiManager::RequestGetPushPost(Text postTid) {
    return Post(Needs::Nothing, "global/addpushpost", {{"postTid", postTid}}, [](JToken reply) {
        // The mail is touched only if the section has an "AC" entry; otherwise the stored posts
        // stay as they are.
        const JToken section = At(reply, {"result", "postinfo", "M"});
        if (At(section, {"AC"})) PlayerState().PostInfo.UpdatePostData(section);
    });
}
