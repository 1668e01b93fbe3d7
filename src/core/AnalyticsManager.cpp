/*
 * Starts the analytics service for the current server environment and sends it events, flushing
 * after each one. The service reports through a callback whether it has started, and until then
 * IsInitialized says no. The static helpers supply the time and the player's holdings as values
 * for events.
 */
#include "core/AnalyticsManager.h"

#include "core/DeepLinkManager.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "core/TimeHelpers.h"
#include "engine/device/Analytics.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"

namespace {

constexpr const char* GameInstalledKey = "GameInstalled";

std::string Environment(ServerType type) {
    switch (type) {
        case ServerType::Test: return "test";
        case ServerType::QA: return "qa";
        case ServerType::Live: return "live";
        case ServerType::External: return "external";
        default: return "production";
    }
}

int Held(const char* item) {
    // Without a player the amount is 0, the same as for a player who holds none.
    const GameInfoManager* player = GameInfoManager::Instance();
    return player ? player->GetAmount(item) : 0;
}

}  // namespace

Routine AnalyticsManager::Initialize() {
    RegisterInstance();
    const RestApiManager* session = RestApiManager::Instance();
    // Without a session the environment is "live", not the "production" that unlisted server types
    // get.
    Analytics::Current().Start(Environment(session ? session->serverType : ServerType::Live),
                               Guard(this, [this](bool started) { _isInitialized = started; }));
    co_return;
}

bool AnalyticsManager::IsInitialized() const {
    const ManagerLoader* loader = ManagerLoader::Instance();
    // Two things must agree: the service has reported its start, and the loader's AT flag is set.
    return _isInitialized && loader && loader->AT;
}

void AnalyticsManager::SendCustomEvent(const std::string& event, const boost::json::object& parameters) {
    Analytics::Current().Record(event, parameters);
    Analytics::Current().Flush();
}

void AnalyticsManager::SendGameInstallEvent() {
    // The key is written only after the event has been sent, so a call that comes before the
    // service is ready leaves no mark, and a later one can still send it.
    if (!IsInitialized() || QNPlayerPrefs::HasKey(GameInstalledKey)) return;
    const DeepLinkManager* links = DeepLinkManager::Instance();
    SendCustomEvent("Game_Installed", {{"ad_platform", links ? links->AdPlatform : ""}});
    QNPlayerPrefs::SetInt(GameInstalledKey, 1);
}

std::string AnalyticsManager::SetKoreaTime() {
    return ExtensionMethod::ServerNow().ToString("yyyy-MM-dd HH:mm:ss");
}
int AnalyticsManager::GetHoldGold() { return Held("i_gold"); }
int AnalyticsManager::GetHoldCash() { return Held("i_cash"); }
