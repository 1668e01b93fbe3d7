/*
 * Takes in the links that open the game, whether it was started by one or was already running.
 * Both ways meet in OnDeepLinkActivated, which stores the link, reads the advertising platform,
 * reports the click and, for the intro's address, starts the way back to the intro.
 */
#include "core/DeepLinkManager.h"

#include "core/AnalyticsManager.h"
#include "core/ManagerLoader.h"
#include "engine/device/Device.h"
#include "ui/SceneManager.h"

#include <boost/json/object.hpp>

#include <string_view>

namespace {

constexpr std::string_view IntroLink = "sarn://sarn";

// The value of "adplatform" in the query; a later one wins, and one with a second "=" is no value.
void ReadAdPlatform(std::string_view link, std::string& platform) {
    const auto question = link.find('?');
    if (question == link.npos) return;
    std::string_view query = link.substr(question + 1);
    // Without a '#', find gives npos and substr keeps the whole query. From
    // "?a=1&adplatform=x#top" this leaves "a=1&adplatform=x", and the loop takes x from the second
    // piece.
    query = query.substr(0, query.find('#'));
    while (!query.empty()) {
        const std::string_view piece = query.substr(0, query.find('&'));
        // Removes the piece and the '&' behind it. The last piece has no '&', so the minimum keeps
        // the cut within the query.
        query.remove_prefix(std::min(piece.size() + 1, query.size()));
        const auto equals = piece.find('=');
        if (piece.substr(0, equals) != "adplatform" || equals == piece.npos) continue;
        const std::string_view value = piece.substr(equals + 1);
        if (value.find('=') == value.npos) platform = value;
    }
}

}  // namespace

void DeepLinkManager::Init() {
    RegisterInstance();
    // The exchange gives the earlier value, so a second call neither subscribes again nor handles
    // the launch link twice.
    if (std::exchange(_listens, true)) return;
    Device::LinkOpened().Add(this, [this](const std::string& link) { OnDeepLinkActivated(link); });
    if (!Device::LaunchLink().empty()) OnDeepLinkActivated(Device::LaunchLink());
}

void DeepLinkManager::OnDeepLinkActivated(const std::string& link) {
    DeeplinkURL = link;
    IsDeepLinkActivated = true;
    // Text without a scheme is still stored and flagged above, but goes no further.
    if (link.find("://") == link.npos) return;
    // Must come before the click event, which sends the platform. A link that names none leaves
    // the earlier one in place.
    ReadAdPlatform(link, AdPlatform);
    SendDeepLinkClickEvent();
    if (link.starts_with(IntroLink)) _return.Restart(*this, ReturnToIntro());
}

void DeepLinkManager::SendDeepLinkClickEvent() {
    AnalyticsManager* analytics = AnalyticsManager::Instance();
    if (analytics && analytics->IsInitialized())
        analytics->SendCustomEvent("DeepLink_Clicked", {{"ad_platform", AdPlatform}});
}

Routine DeepLinkManager::ReturnToIntro() {
    const auto isFree = [] { return !IsBattle(SceneManager::Current()); };
    if (!isFree()) co_await Until(isFree);
    // The scene is looked up again after the wait, since the player may have reached the intro by
    // himself.
    if (SceneManager::Current() != SceneState::IntroScene) ManagerLoader::Instance()->ReturnToIntro();
}
