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

int RestApiManager::RestQueueCount() const {
    NOT_BUILT();
    return 0;
}

void RestApiManager::ActionPointAdd() { NOT_BUILT(); }
void RestApiManager::RequestGetPvpList(int, std::function<void()>) { NOT_BUILT(); }
void RestApiManager::RequestTotalGetData(Consts::LEADERBOARDID, std::function<void()>) { NOT_BUILT(); }
