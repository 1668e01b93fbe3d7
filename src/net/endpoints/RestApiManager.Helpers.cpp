/*
 * Sends the requests for lending and borrowing helpers, and those for hot deals. Apart from
 * RequestHelperChoose, they run Sections() on the reply before the caller's callback, so shared
 * data is taken in first.
 */
#include "net/RestApiManager.h"
#include "core/Call.h"
#include "net/Replies.h"
#include "state/clan/HelperInfo.h"

RestRequest RestApiManager::RequestHelperSetData(const Helpers& helpers, OnReply done) {
    boost::json::object slots;
    // A slot without a helper is sent as null instead of being left out, so the server gets the
    // slot's key and can tell that it is empty.
    for (const auto& [slot, helper] : helpers) slots[slot] = helper ? ToJson(*helper) : nullptr;
    return Post(Needs::Nothing, "userhelper/setdata", {{"helperDatas", WriteJson(slots)}},
                Sections().Then(done));
}

// The result is the text "NoData" where nobody lends anything.
RestRequest RestApiManager::RequestHelperGetClanHelpers(Text clanId, OnReply done) {
    return Post(Needs::Nothing, "userhelper/getclanhelpers", {{"clanId", clanId}}, Sections().Then(done));
}

RestRequest RestApiManager::RequestHelperChoose(Text clanId, Text targetPublicKey, Text slotKey,
                                                const HelperData& helper,
                                                std::function<void(JToken reply, bool borrowed)> done) {
    return Post(Needs::Nothing, "userhelper/choose",
                {{"clanId", clanId},
                 {"targetPublicKey", targetPublicKey},
                 {"slotKey", slotKey},
                 {"helperData", ToJsonText(helper)}},
                [this, targetPublicKey, slotKey, done](JToken reply) {
                    // ResponseHelperChoose reads the reply before done runs, and its result is the
                    // borrowed flag that done receives. The key and slot are copied into the
                    // lambda, since the reply arrives after this method has returned.
                    Call(done, reply, ResponseHelperChoose(reply, targetPublicKey, slotKey));
                });
}

RestRequest RestApiManager::RequestHelperUse(Text targetPublicKey, Text slotKey, Done done) {
    return Post(Needs::Nothing, "userhelper/use",
                {{"targetPublicKey", targetPublicKey}, {"slotKey", slotKey}}, Sections().Then(done));
}

RestRequest RestApiManager::RequestHelperGetReward(Text slotKey, OnReply done) {
    return Post(Needs::Nothing, "userhelper/getreward", {{"slotKey", slotKey}}, Sections().Then(done));
}

RestRequest RestApiManager::RequestHelperRefreshCount(Done done) {
    // Has no fields to send, hence Ask instead of Post; the new count can reach the caller through
    // the player's data, as done gets no reply.
    return Ask(Needs::Nothing, "userhelper/refreshcount", Sections().Then(done));
}

RestRequest RestApiManager::RequestHotdealAdd(Text hotdealTid, OnReply done) {
    return Post(Needs::Nothing, "userhotdeal/add", {{"hotdealTid", hotdealTid}}, Sections().Then(done));
}

RestRequest RestApiManager::RequestHotdealPurchase(Text hotdealTid, OnReply done) {
    return Post(Needs::Nothing, "userhotdeal/purchase", {{"hotdealTid", hotdealTid}}, Sections().Then(done));
}
