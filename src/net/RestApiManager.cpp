#include "net/RestApiManager.h"

#include "core/QNPlayerPrefs.h"
#include "engine/base/Log.h"

namespace {

constexpr const char* ServerTypeKey = "serverType";

}  // namespace

void RestApiManager::InitializeDirect() {
    RegisterInstance();
    serverType = static_cast<ServerType>(QNPlayerPrefs::GetInt(ServerTypeKey, ToInt(serverType)));
}

void RestApiManager::Login() {
    NOT_BUILT();
    isInit = true;
}

void RestApiManager::SetServer(ServerType type) {
    serverType = type;
    QNPlayerPrefs::SetInt(ServerTypeKey, ToInt(type));
}

void RestApiManager::Clear() {
    publicKey.clear();
    isInit = false;
    QNPlayerPrefs::DeleteAll();
}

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
