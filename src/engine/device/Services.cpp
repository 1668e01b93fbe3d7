/*
 * Answers for platforms without these services: each call replies through work posted to the
 * World, so a callback does not run inside the call that takes it.
 */
#include "engine/device/Analytics.h"
#include "engine/device/Purchases.h"
#include "engine/device/RewardedVideos.h"
#include "engine/device/SocialLogin.h"

void RewardedVideos::Start(const Settings&) {
    // The service can be replaced before this runs, and its event with it, hence the Guard.
    World::Current().Post(Guard(this, [this] { Started.Raise(); }));
}

void Purchases::Buy(const std::string&, std::function<void(PurchaseOutcome)> done) {
    World::Current().Post([done = std::move(done)] { done(PurchaseOutcome::Failed); });
}

void Analytics::Start(const std::string&, std::function<void(bool started)> done) {
    World::Current().Post([done = std::move(done)] { done(true); });
}

void SocialLogin::LogIn(SocialAccount account, std::function<void(const boost::json::value& result)>,
                        std::function<void(const std::string& error)> failed) {
    World::Current().Post([account, failed = std::move(failed)] {
        if (failed) failed("this device has no " + NameOf(account) + " log-in");
    });
}
