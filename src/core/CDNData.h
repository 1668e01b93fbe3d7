#pragma once

#include "core/ServerType.h"
#include "core/consts/App.h"
#include "engine/base/Fields.h"
#include "engine/content/Asset.h"

#include <filesystem>
#include <memory>
#include <string>

ENUM(AddressableLoadType, None, Local, Remote)

// The settings of this build of the game: its version, and where its servers and its content are.
class CDNData : public Asset {
public:
    // None when the build has none.
    static std::shared_ptr<const CDNData> Load();

    AddressableLoadType AddressableType = AddressableLoadType::Local;
    ServerType GameServerType = ServerType::Test;
    Consts::BuildServerType CDNServerType = Consts::BuildServerType::Test;
    std::string BuildVersion;
    int BundleVersionCode = 0;
    std::string Platform;
    std::string ContentAddress;        // ends in "/"; empty: wherever the server says that the catalogue is
    std::string SystemMessageAddress;  // likewise; empty: the game server
    std::string ForumAddress;          // where the players meet
    FIELDS(CDNData, AddressableType, GameServerType, CDNServerType, BuildVersion, BundleVersionCode, Platform,
           ContentAddress, SystemMessageAddress, ForumAddress)

    std::string URL() const { return ContentAddress + Platform + "/" + NameOf(CDNServerType); }

    // For making a release: a build that downloads its content, and a content folder without the old
    // catalogue.
    void Init(ServerType gameServer, Consts::BuildServerType contentServer, std::string buildVersion,
              int bundleVersionCode, std::string platform);
    static void ConvertCatalog(const std::filesystem::path& contentBuild);
};
