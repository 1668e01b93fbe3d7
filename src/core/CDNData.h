#pragma once

#include "core/ServerType.h"
#include "engine/content/Asset.h"

#include <memory>

// The settings of this build of the game.
class CDNData final : public Asset {
public:
    // None when the build has none.
    static std::shared_ptr<const CDNData> Load();

    void Read(AssetFile& file) override;

    ServerType GameServerType = ServerType::Test;
};
