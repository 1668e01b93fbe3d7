/*
 * Takes a rewarded video from the start of the service to the grant. Init hooks up the events,
 * ShowRewardedVideo keeps the success callback, and OnRewarded passes it along with the server
 * request, to run once the server has granted the reward. The next video is loaded after that.
 */
#include "core/LevelPlayManager.h"

#include "core/AdvertisingSettings.h"
#include "engine/base/Json.h"
#include "engine/content/Assets.h"
#include "net/RestApiManager.h"

void LevelPlayManager::Init() {
    const RestApiManager& session = *RestApiManager::Instance();
    const auto settings = Assets::Current().LoadBuiltIn<AdvertisingSettings>("Setting/Advertising");
    const std::string appKey = settings ? settings->KeyOf(session.serverType) : std::string();
    // Without settings or a key for this server type the service is not started.
    if (appKey.empty()) return;

    RewardedVideos& service = RewardedVideos::Current();
    // Every log-in comes here, and a reward must count once.
    if (!std::exchange(_listens, true)) {
        // Added before Start, so that the first Started event is heard and loads the first video.
        service.Started.Add(this, [] { RewardedVideos::Current().Load(); });
        service.Rewarded.Add(this, &LevelPlayManager::OnRewarded);
    }
    service.Start(
        {appKey,
         session.publicKey,
         {{"publickey", session.publicKey}, {"servertype", NameOf(session.serverType)}, {"platform", "aos"}},
         {{"is_child_directed", "false"}, {"is_test_suite", "disable"}}});
}

void LevelPlayManager::ShowRewardedVideo(const std::string& placementName, std::function<void()> success,
                                         std::function<void()> failure) {
    RewardedVideos& service = RewardedVideos::Current();
    if (service.IsAvailable()) {
        _successCallBack = std::move(success);
        service.Show(placementName);
        return;
    }
    // Asks for a video so that a later try may find one; this try still fails.
    service.Load();
    if (failure) failure();
}

Routine LevelPlayManager::WaitLoadRewardedVideo(std::string placementName) {
    co_await Until([] { return RewardedVideos::Current().IsAvailable(); });
    RewardedVideos::Current().Show(placementName);
}

void LevelPlayManager::OnRewarded(const RewardedVideos::Placement& placement,
                                  const boost::json::value& adInfo) {
    // The next video may run before the server has answered.
    const auto granted = [success = std::exchange(_successCallBack, {})] {
        // May be empty: WaitLoadRewardedVideo shows a video without setting a callback.
        if (success) success();
        RewardedVideos::Current().Load();
    };
    RestApiManager::Instance()->RequestAccountGetAdsReward(placement.name, placement.rewardAmount,
                                                           placement.rewardName, WriteJson(adInfo), granted);
}
