#include "core/CDNData.h"

#include "engine/content/AssetFile.h"
#include "engine/content/Assets.h"

std::shared_ptr<const CDNData> CDNData::Load() {
    return Assets::Current().LoadBuiltIn<CDNData>("Setting/CDNObject");
}

void CDNData::Read(AssetFile& file) { file.Read("GameServerType", GameServerType); }
