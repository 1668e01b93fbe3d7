/*
 * Loads the build's settings from the built-in assets, and prepares settings and content folder
 * for a release.
 */
#include "core/CDNData.h"

#include "engine/content/Assets.h"

std::shared_ptr<const CDNData> CDNData::Load() {
    return Assets::Current().LoadBuiltIn<CDNData>("Setting/CDNObject");
}

void CDNData::Init(ServerType gameServer, Consts::BuildServerType contentServer, std::string buildVersion,
                   int bundleVersionCode, std::string platform) {
    // A release takes its content from remote whatever was set before; the three addresses are
    // left as they are.
    AddressableType = AddressableLoadType::Remote;
    GameServerType = gameServer;
    CDNServerType = contentServer;
    BuildVersion = std::move(buildVersion);
    BundleVersionCode = bundleVersionCode;
    Platform = std::move(platform);
}

void CDNData::ConvertCatalog(const std::filesystem::path& contentBuild) {
    // With an error code, remove does not throw, and a file that is already gone is no error.
    std::error_code absent;
    for (const char* file : {"catalog.json", "settings.json"})
        std::filesystem::remove(contentBuild / file, absent);
}
