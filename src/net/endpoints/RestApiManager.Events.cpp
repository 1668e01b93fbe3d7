/*
 * Sends the requests for passes and coupons and passes their rewards or mail on to the player. The
 * pass requests take in events first, then the reward or mail, and call the caller's callback
 * last.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "net/Replies.h"

RestRequest RestApiManager::GetPassReward(Text pass, int index, Text passType, OnReply done) {
    return Post(Needs::Init, "event/getpassreward",
                {{"pass", pass}, {"index", ToText(index)}, {"type", passType}},
                Events().Then(Rewards(Popup::Shown)).Then(done).OnlyWithResult());
}

RestRequest RestApiManager::GetAllPassReward(Text pass, OnReply done) {
    return Post(Needs::Init, "event/getallpassreward", {{"pass", pass}},
                Events().Then(Rewards(Popup::Shown)).Then(done).OnlyWithResult());
}

RestRequest RestApiManager::AddPassExp(Text pass, int exp, OnReply done) {
    // The mail stands at the top of this reply under "post", whereas using a coupon brings it
    // under "result" as "postinfo".
    return Post(Needs::Init, "event/addpassexp", {{"pass", pass}, {"exp", ToText(exp)}},
                Events().Then(Mail({"post"})).Then(done).OnlyWithResult());
}

RestRequest RestApiManager::RequestUseCoupon(Text couponTid, Text couponCode, OnCode refused, Done done) {
    // Added after OnlyOk, so refused replies reach it too. It skips code 200, which leaves done
    // for success and refused for the other codes.
    const auto tellRefusal = [refused](std::int64_t code, JToken) {
        if (code != 200) Call(refused, code);
    };
    return Post(Needs::Nothing, "coupon/usecoupon", {{"couponTid", couponTid}, {"couponCode", couponCode}},
                Mail({"result", "postinfo"}).Then(done).OnlyOk().Then(tellRefusal));
}

RestRequest RestApiManager::RequestCouponGetData(Done done) {
    return Ask(Needs::Nothing, "coupon/getdata", done);
}

RestRequest RestApiManager::aaaaaaRequestUpdateCouponData() {
    return Ask(Needs::Nothing, "coupon/updatecoupondata");
}

RestRequest RestApiManager::RequestGetUserCoupons(OnReply done) {
    return Ask(Needs::Nothing, "coupon/getcoupondata", [done](JToken reply) { Call(done, ResultOf(reply)); });
}

RestRequest RestApiManager::RequestCheckCouponVerification(Text couponCode, std::function<void(int)> done) {
    // The field is spelled "couponcode" here but "couponCode" when a coupon is used, so the two
    // can't share a body.
    return Post(Needs::Nothing, "coupon/checkcouponverification", {{"couponcode", couponCode}},
                [done](JToken reply) { Call(done, ExtensionMethod::PlainInt(ResultOf(reply))); });
}
