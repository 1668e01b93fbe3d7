#pragma once

#include "core/ServerType.h"
#include "engine/base/Ordered.h"
#include "engine/content/Asset.h"
#include "engine/content/AssetFile.h"

#include <string>

// The advertising service's key for each server environment. A server without one of its own takes that of
// "other".
class AdvertisingSettings final : public Asset {
public:
    void Read(AssetFile& file) override { file.Read("keys", _keys); }

    std::string KeyOf(ServerType type) const {
        const std::string* own = _keys.Find(NameOf(type));
        return own ? *own : _keys.Get("other");
    }

private:
    OrderedMap<std::string, std::string> _keys;
};
