#pragma once

#include "engine/content/Assets.h"
#include "engine/content/FieldType.h"

#include <memory>
#include <string>

// A content field that names an asset by its key: `AssetRef<Template> _cell;`. The asset is loaded when it is
// first asked for and then kept. T is any kind of asset.
template <class T>
class AssetRef {
public:
    AssetRef() = default;
    explicit AssetRef(std::string key) : _key(std::move(key)) {}
    AssetRef(std::shared_ptr<T> asset) : _asset(std::move(asset)) {
        if (_asset) _key = _asset->Key();
    }

    const std::string& Key() const { return _key; }
    const std::shared_ptr<T>& Get() const {
        if (!_asset && !_key.empty()) _asset = Assets::Current().Load<T>(_key);
        return _asset;
    }
    T* operator->() const { return Get().get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

private:
    std::string _key;
    mutable std::shared_ptr<T> _asset;
};

// The key, checked against the catalogue when it is read; none for no asset.
std::string ReadAssetKey(const boost::json::value& value, FieldReader& reader);

template <class T>
struct FieldFormat<AssetRef<T>> {
    static void Read(const boost::json::value& value, AssetRef<T>& field, FieldReader& reader) {
        field = AssetRef<T>(ReadAssetKey(value, reader));
    }
};
