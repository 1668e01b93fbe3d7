#include "engine/content/Assets.h"

#include "engine/base/Log.h"
#include "engine/content/AssetFile.h"
#include "engine/content/Catalogue.h"
#include "engine/content/Template.h"
#include "engine/object/ComponentClass.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace {

constexpr const char* catalogueName = "catalogue.json";

std::optional<std::string> ReadWholeFile(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    if (!file) return std::nullopt;
    std::string bytes(static_cast<std::size_t>(file.tellg()), '\0');
    file.seekg(0);
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return file ? std::optional(std::move(bytes)) : std::nullopt;
}

std::vector<std::string> ListFiles(const std::filesystem::path& folder) {
    std::vector<std::string> files;
    std::error_code error;
    for (const auto& one : std::filesystem::recursive_directory_iterator(folder, error))
        if (one.is_regular_file()) files.push_back(one.path().lexically_relative(folder).generic_string());
    return files;
}

}  // namespace

// A catalogue with the files behind it and what was loaded from them.
struct Assets::Location {
    Catalogue catalogue;
    AssetFile::ReadOther read;
    std::unordered_map<std::string, std::shared_ptr<Asset>> loaded;
};

Assets::Assets() {
    _originals.Sleep();
    World::Current().SetSceneBuilder([this](const std::string& name, Scene& scene) {
        const auto content = Load<SceneTemplate>(name);
        if (content) content->Build(scene);
        return content != nullptr;
    });
}

Assets::~Assets() { _originals.DestroyObjects(); }

bool Assets::OpenFolder(const std::string& folder) { return Open(folder, _locations); }
bool Assets::OpenBuiltIns(const std::string& folder) { return Open(folder, _builtIns); }

bool Assets::Open(const std::string& path, std::vector<std::unique_ptr<Location>>& locations) {
    const std::filesystem::path folder(path);
    auto text = ReadWholeFile(folder / catalogueName);
    if (!text) {
        Log::Error("there is no content in {}", folder.string());
        return false;
    }
    Catalogue catalogue((folder / catalogueName).string(), std::move(*text), ListFiles(folder));
    const auto read = [folder](const std::string& file) { return ReadWholeFile(folder / file); };
    locations.push_back(std::make_unique<Location>(std::move(catalogue), read));
    return true;
}

void Assets::DropLocations() {
    _locations.clear();
    _made.clear();
    _reported.clear();
}

bool Assets::Exists(std::string_view key) const {
    const auto has = [&](const auto& location) { return location->catalogue.Find(key) != nullptr; };
    return std::any_of(_locations.begin(), _locations.end(), has) || Template::CanMake(key);
}

std::vector<std::string> Assets::KeysOf(std::string_view label) const {
    std::vector<std::string> keys;
    for (const auto& location : _locations)
        for (const Catalogue::Entry& entry : location->catalogue.Entries())
            if (std::find(entry.labels.begin(), entry.labels.end(), label) != entry.labels.end())
                keys.push_back(entry.key);
    return keys;
}

std::shared_ptr<Asset> Assets::LoadAny(std::string_view key) {
    if (auto found = LoadFrom(_locations, key)) return *found;
    if (!Template::CanMake(key)) {
        ReportOnce(key, "there is no asset with this key");
        return nullptr;
    }
    auto& made = _made[std::string(key)];
    if (!made) {
        const auto original = std::make_shared<Template>();
        original->_key = key;
        made = original;
        original->ReadClass(original->_key);
    }
    return made;
}

std::shared_ptr<Asset> Assets::LoadBuiltInAny(std::string_view path) {
    if (auto found = LoadFrom(_builtIns, path)) return *found;
    ReportOnce(path, "there is no built-in resource at this path");
    return nullptr;
}

// None when no location has the key, and an empty asset when its file is no good.
std::optional<std::shared_ptr<Asset>> Assets::LoadFrom(std::vector<std::unique_ptr<Location>>& locations,
                                                       std::string_view key) {
    for (auto location = locations.rbegin(); location != locations.rend(); ++location) {
        const Catalogue::Entry* entry = (*location)->catalogue.Find(key);
        if (!entry) continue;
        auto& loaded = (*location)->loaded[entry->key];
        if (!loaded) loaded = Read(**location, *entry);
        return loaded;
    }
    return std::nullopt;
}

std::shared_ptr<Asset> Assets::Read(const Location& location, const Catalogue::Entry& entry) {
    const AssetClass* assetClass = AssetClass::Find(entry.type);
    if (!assetClass) {
        ReportOnce(entry.key, "no kind of asset is called \"" + entry.type + "\"");
        return nullptr;
    }
    if (!_loading.insert(entry.key).second) {
        Log::Error("{}: it can't be loaded as a part of itself", entry.file);
        return nullptr;
    }
    const std::shared_ptr<Asset> asset = assetClass->New();
    asset->_key = entry.key;
    auto bytes = location.read(entry.file);
    if (!bytes) ReportOnce(entry.key, "its file can't be read: " + entry.file);
    AssetFile file(entry.key, entry.file, std::move(bytes).value_or(""), location.read);
    const bool readable = bytes && (!entry.file.ends_with(".json") || file.IsText());
    if (readable) {
        asset->Read(file);
        file.ReportUnasked();
    }
    _loading.erase(entry.key);
    return readable ? asset : nullptr;
}

void Assets::ReportOnce(std::string_view key, std::string_view problem) {
    if (_reported.emplace(key).second) Log::Error("\"{}\": {}", key, problem);
}

void Assets::Release(std::string_view key) {
    for (const auto& location : _locations) location->loaded.erase(std::string(key));
    _made.erase(std::string(key));
}

void Assets::Release(const Asset* asset) {
    const auto release = [&](auto& loaded) {
        const auto found = loaded.find(asset->Key());
        if (found != loaded.end() && found->second.get() == asset) loaded.erase(found);
    };
    if (!asset) return;
    for (const auto& location : _locations) release(location->loaded);
    release(_made);
}

Object* Assets::Instantiate(std::string_view key, Object* parent) {
    const auto original = Load<Template>(key);
    if (!original) return nullptr;
    return &original->Instantiate(parent);
}

void Assets::ReleaseInstance(Object* instance) {
    if (instance) instance->Destroy();
}

void Assets::Instantiate(std::string key, Object* parent, std::function<void(Object*)> done) {
    // Without its parent the copy would stand in the wrong place.
    World::Current().Post([this, key = std::move(key), hadParent = parent != nullptr,
                           parent = Ref<Object>(parent), done = std::move(done)] {
        Object* instance = hadParent && !parent ? nullptr : Instantiate(key, parent);
        if (done) done(instance);
    });
}

std::string ReadAssetKey(const boost::json::value& value, FieldReader& reader) {
    std::string key;
    if (value.is_null()) return key;
    ReadField(value, key, reader);
    if (!key.empty() && !Assets::Current().Exists(key)) reader.Report("there is no asset \"" + key + "\"");
    return key;
}
