#pragma once

#include "core/Singleton.h"
#include "engine/device/RewardedVideos.h"

#include <functional>
#include <string>

// Lets the player watch a video for an item of the store. The reward counts only when the game server has
// granted it.
class LevelPlayManager : public Singleton<LevelPlayManager> {
public:
    // Starts the service for the account that has signed in.
    void Init();
    // Shows a video for a place in the game, "" for none. `failure` runs at once when there is no video.
    void ShowRewardedVideo(const std::string& placementName, std::function<void()> success,
                           std::function<void()> failure);
    // Shows a video as soon as the service has one.
    Routine WaitLoadRewardedVideo(std::string placementName);
    void OnClickLaunchTest() { RewardedVideos::Current().OpenTestSuite(); }

    void OnApplicationPaused(bool paused) override { RewardedVideos::Current().SetPaused(paused); }

private:
    void OnRewarded(const RewardedVideos::Placement& placement, const boost::json::value& adInfo);

    bool _listens = false;
    std::function<void()> _successCallBack;
};
