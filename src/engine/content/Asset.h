#pragma once

#include <memory>
#include <string>
#include <string_view>

class AssetFile;

// What a content file holds, loaded through `Assets` by its key. A new kind of asset is one class that reads
// its file:
//
//     class Curve final : public Asset {
//     public:
//         void Read(AssetFile& file) override { file.Read("points", _points); }
//     };
//
// and one line in the registration list of its folder: REGISTER_ASSET(Curve). The catalogue names the class
// of each file or folder.
class Asset {
public:
    virtual ~Asset() = default;
    Asset(const Asset&) = delete;
    Asset& operator=(const Asset&) = delete;

    const std::string& Key() const { return _key; }
    // Called once, before anybody else sees the asset. What is wrong with the file is reported, and reading
    // goes on.
    virtual void Read(AssetFile& file) = 0;

protected:
    Asset() = default;

private:
    friend class Assets;

    std::string _key;
};

// A registered kind of asset.
class AssetClass {
public:
    using Create = std::shared_ptr<Asset> (*)();

    static const AssetClass* Find(std::string_view name);
    // Registering a class twice changes nothing.
    static void Register(std::string name, Create create);

    explicit AssetClass(Create create) : _create(create) {}
    std::shared_ptr<Asset> New() const { return _create(); }

private:
    Create _create;
};
