#pragma once

#include "engine/base/Event.h"
#include "engine/base/Ordered.h"
#include "engine/device/PlatformService.h"

#include <boost/json/value.hpp>

#include <string>

// Advertising videos for which the player gets a reward. Without a service there is never one to show.
class RewardedVideos : public PlatformService<RewardedVideos> {
public:
    struct Settings {
        std::string appKey;
        std::string userId;
        OrderedMap<std::string, std::string>
            serverParameters;  // come back with the service's own reward notices
        OrderedMap<std::string, std::string> metadata;
    };
    // The place in the game where a video is offered, and its reward.
    struct Placement {
        std::string name;
        std::string rewardName;
        int rewardAmount = 0;
    };

    virtual void Start(const Settings& settings);
    virtual void Load() {}
    virtual bool IsAvailable() const { return false; }
    virtual void Show(const std::string& /*placement*/) {}  // "" for none
    virtual void OpenTestSuite() {}
    virtual void SetPaused(bool /*paused*/) {}

    Event<> Started;
    // The player has seen a video to its end; the value describes the video.
    Event<const Placement&, const boost::json::value&> Rewarded;
};
