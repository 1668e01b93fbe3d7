#include "server/Routes.h"
#include "tables/PlainTables.h"

namespace server {
namespace {

// The content lies beside the game, so there is no address to download it from. "1" switches a part off.
Reply TellVersion(const Setting& setting) {
    const char* off = setting.hasPrologue ? "0" : "1";
    return JsonObject{{"result", ""}, {"prologue", off}, {"tutorial", off}};
}

Reply TellTime(const Setting& setting) {
    return Result(JsonObject{{"now", setting.now.Ticks()},
                             {"resetDaily", NextDay(setting.now).Ticks()},
                             {"resetWeekly", NextWeek(setting.now).Ticks()},
                             {"resetMonth", NextMonth(setting.now).Ticks()}});
}

Reply RefillActionPoints(Call& call) {
    call.player.RefillActionPoints();
    // Whole, because replies that the client doesn't apply may have refilled them before.
    const JsonObject parts{{"account", call.player.Account().Wire()},
                           {"currency", call.player.Data("currency").Wire()}};
    return call.Whole({}).With("datainfo", JsonObject{{"M", parts}});
}

Reply RewardAdvertisement(Call& call) {
    const auto& ads = call.tables.Ad_Table().DataArray();
    const auto ad = std::ranges::find(ads, call.request.Text("placementName"), &Ad_TableData::placement);
    Record left = call.player.Data("ads")["AD"];
    Require(ad != ads.end() && left.Int(ad->tid) > 0, "There is no reward for this today.");
    left.Add(ad->tid, -1);
    call.player.GrantGroup(ad->reward_group_tid);
    return call.Rewarded();
}

Reply RefuseSocialAccount(Call&) { throw Refusal("This server knows guests and e-mail accounts only."); }

}  // namespace

void AddAccountRoutes(Routes& routes) {
    routes.AddOpen("global/getserverversion", TellVersion);
    // With a "result" the client would go on at another host's port 3000.
    routes.AddOpen("global/geturl", [](const Setting&) { return Reply({}); });
    routes.AddOpen("global/getmaintenance", [](const Setting&) { return Result(Typed(JsonObject())); });
    routes.AddOpen("systemmessage", [](const Setting&) { return Reply({{"pass", "ok"}}); });
    routes.AddOpen("base/getnowtimenonecheck", TellTime);
    for (const char* path : {"base/gettime", "base/getnowtime"})
        routes.Add(path, [](Call& call) { return TellTime({call.tables, call.dice, call.now}); });

    routes.Add("userdata/actionpointadd", RefillActionPoints);
    routes.Add("account/getadsreward", RewardAdvertisement);
    routes.Add("account/linkage", RefuseSocialAccount);
    routes.Acknowledge({"account/completedlogin", "global/setcustomrefreshtime"});
}

}  // namespace server
