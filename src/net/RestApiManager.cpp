#include "net/RestApiManager.h"

#include "engine/base/Log.h"

void RestApiManager::SetServer(ServerType type) { serverType = type; }

void RestApiManager::Clear() { publicKey.clear(); }

void RestApiManager::RequestAccountLogOut(std::optional<std::string> /*clanId*/,
                                          std::function<void()> ended) {
    NOT_BUILT();
    ended();
}

void RestApiManager::RequestAccountGetAdsReward(const std::string& /*placementName*/, int /*rewardAmount*/,
                                                const std::string& /*rewardName*/,
                                                const std::string& /*adInfo*/,
                                                std::function<void()> /*success*/) {
    NOT_BUILT();
}
