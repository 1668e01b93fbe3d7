/*
 * Turns keys into loaded assets. Each opened folder or server catalogue becomes a location with
 * its own map of loaded assets, and keys are looked up from the location opened last back to the
 * first. A load goes through ReadAny to Load, which reads the file only when the map holds nothing
 * for the key; a key without a file may still become a template made from a component class and
 * kept in _made. LoadAny also builds templates, which LoadText leaves out. Servers add their
 * location in a callback, once their catalogue has come and could be read.
 */
#include "engine/content/Assets.h"

#include "engine/base/Log.h"
#include "engine/content/AssetFile.h"
#include "engine/content/Catalogue.h"
#include "engine/content/ContentServer.h"
#include "engine/content/Files.h"
#include "engine/content/Template.h"
#include "engine/net/Http.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif
#include <algorithm>
#include <ranges>

// A catalogue with the files behind it and what was loaded from them.
struct Assets::Location {
    Catalogue catalogue;
    // Takes a path as the catalogue writes it and gives the bytes, or none when they can't be read
    // or haven't been downloaded.
    AssetFile::ReadOther read;
    std::shared_ptr<ContentServer> server{};  // none for a folder
    // By key. A failed read leaves a null here, which Load treats as not loaded.
    std::unordered_map<std::string, std::shared_ptr<Asset>> loaded{};

    // The pointers lead into the catalogue and hold as long as the location does.
    std::vector<const Catalogue::Entry*> WithLabel(std::string_view label) const {
        std::vector<const Catalogue::Entry*> found;
        for (const Catalogue::Entry& entry : catalogue.Entries())
            if (std::find(entry.labels.begin(), entry.labels.end(), label) != entry.labels.end())
                found.push_back(&entry);
        return found;
    }
    // The parts come along, so that a downloaded text file isn't left without its picture. A file
    // under several keys is listed several times; ContentServer::Missing sorts that out.
    std::vector<std::string> FilesOf(std::string_view label) const {
        std::vector<std::string> files;
        for (const Catalogue::Entry* entry : WithLabel(label)) {
            files.push_back(entry->file);
            files.insert(files.end(), entry->parts.begin(), entry->parts.end());
        }
        return files;
    }
};

Assets::Assets() {
#ifdef __GLIBC__
    // Large blocks, such as decoded pictures, go back to the system as soon as they are freed. What else lies
    // free at the end of the heap stays up to a limit, or every frame would fetch it anew.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    // The limits are 1 MiB for a block of its own and 64 MiB for what stays free. Setting them
    // also stops glibc from raising them by itself when large blocks are freed.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
#endif
    AssetClass::Register("Template", []() -> std::shared_ptr<Asset> { return std::make_shared<Template>(); });
    AssetClass::Register("Scene",
                         []() -> std::shared_ptr<Asset> { return std::make_shared<SceneTemplate>(); });
    _originals.Sleep();
    // The builder gives false when no scene could be loaded under the name; the scene is then left
    // untouched.
    World::Current().SetSceneBuilder([this](const std::string& name, Scene& scene) {
        const auto content = Load<SceneTemplate>(name);
        if (content) content->Build(scene);
        return content != nullptr;
    });
}

// Members are destroyed in reverse order, _originals last. Destroying its objects here lets them
// go while the templates and locations still exist.
Assets::~Assets() { _originals.DestroyObjects(); }

bool Assets::OpenFolder(const std::string& folder) {
    auto location = Open(folder);
    if (!location) {
        Log::Error("there is no content in {}", folder);
        return false;
    }
    _locations.push_back(std::move(location));
    // They go into a list of their own, which DropFolders and the lookup by key leave alone. A
    // folder without built-ins opens all the same.
    if (auto builtIns = Open(folder + "/builtin")) _builtIns.push_back(std::move(builtIns));
    return true;
}

std::unique_ptr<Assets::Location> Assets::Open(const std::string& folder) {
    const std::filesystem::path path(folder);
    auto text = ReadWholeFile(path / Catalogue::fileName);
    if (!text) return nullptr;
    Catalogue catalogue(folder + "/" + Catalogue::fileName, std::move(*text), ListFiles(path));
    // The lambda keeps its own copy of the path, as it lives on in the location after this call.
    const auto read = [path](const std::string& file) { return ReadWholeFile(path / file); };
    return std::make_unique<Location>(std::move(catalogue), read);
}

void Assets::DropFolders() {
    std::erase_if(_locations, [](const auto& location) { return !location->server; });
}

void Assets::OpenServer(std::string address, std::function<void(bool)> done) {
    HttpRequest request;
    request.address = address;
    Http::Send(std::move(request),
               [this, address = std::move(address), done = std::move(done)](const HttpReply& reply) {
                   Catalogue catalogue("the downloaded catalogue", reply.Succeeded() ? reply.body : "");
                   const bool good = catalogue.IsGood();
                   // Only a catalogue that could be read becomes a location. Otherwise the list
                   // stays as it was and done gets false.
                   if (good) {
                       // The server gets a copy of the announced files, because the catalogue
                       // itself is moved into the location below.
                       const auto server =
                           std::make_shared<ContentServer>(address, catalogue.AnnouncedFiles(), _downloads);
                       const auto read = [server](const std::string& file) { return server->Read(file); };
                       // Standing last in the list, it comes before all folders opened so far when
                       // a key is looked up.
                       _locations.push_back(std::make_unique<Location>(std::move(catalogue), read, server));
                   }
                   if (done) done(good);
               });
}

// Of several servers the one opened last counts, and downloads and their sizes are asked of it
// alone. None when only folders are open.
Assets::Location* Assets::FindServer() const {
    const auto found = std::find_if(_locations.rbegin(), _locations.rend(),
                                    [](const auto& location) { return location->server; });
    return found == _locations.rend() ? nullptr : found->get();
}

std::int64_t Assets::DownloadSize(std::string_view label) const {
    const Location* location = FindServer();
    return location ? location->server->MissingSize(location->FilesOf(label)) : 0;
}

// Without a server the caller still gets an object, never null, but one that no server works on.
std::shared_ptr<ContentDownload> Assets::Download(std::string_view label) {
    const Location* location = FindServer();
    return location ? location->server->Download(location->FilesOf(label))
                    : std::make_shared<ContentDownload>();
}

// Looks only at names and reads nothing, so a file that has yet to be downloaded counts as well.
bool Assets::Exists(std::string_view key) const {
    const auto has = [&](const auto& location) { return location->catalogue.Find(key) != nullptr; };
    return std::any_of(_locations.begin(), _locations.end(), has) || Template::CanMake(key);
}

// Goes from the location opened first to the last. A key that two of them list under the label
// comes twice.
std::vector<std::string> Assets::KeysOf(std::string_view label) const {
    std::vector<std::string> keys;
    for (const auto& location : _locations)
        for (const Catalogue::Entry* entry : location->WithLabel(label)) keys.push_back(entry->key);
    return keys;
}

std::shared_ptr<Asset> Assets::LoadAny(std::string_view key) {
    auto asset = ReadAny(key);
    // Build is called on every load, not just the first, because LoadText may have put the
    // template into the map without building it.
    if (auto* original = dynamic_cast<Template*>(asset.get())) original->Build();
    return asset;
}

std::shared_ptr<Template> Assets::LoadText(std::string_view key) { return As<Template>(ReadAny(key), key); }

std::shared_ptr<Asset> Assets::ReadAny(std::string_view key) {
    // While a download runs, the shipped file stands in for one that has not arrived.
    const auto isShipped = [&](const auto& location) {
        return !location->server && location->catalogue.Find(key);
    };
    for (const auto& location : std::views::reverse(_locations)) {
        const Catalogue::Entry* entry = location->catalogue.Find(key);
        if (!entry) continue;
        // If a key is in a folder and on a server, and 500 bytes of the server's file are missing,
        // the loop goes on to the folder's file. Once they have arrived, the server's file is
        // taken. If no folder has the key, the server's entry is tried anyway, and Read reports
        // that its file can't be read.
        const bool isMissing = location->server && location->server->MissingSize({entry->file}) > 0;
        if (!isMissing || std::ranges::none_of(_locations, isShipped)) return Load(*location, *entry);
    }
    if (!Template::CanMake(key)) {
        ReportOnce(key, "there is no asset with this key");
        return nullptr;
    }
    auto& made = _made[std::string(key)];
    if (!made) {
        const auto original = std::make_shared<Template>();
        original->_key = key;
        // Kept before the class is read, so that asking for the same key meanwhile finds this
        // template instead of starting another.
        made = original;
        original->ReadClass(original->_key);
    }
    return made;
}

// Looks in the built-ins only, so an asset of the game with the same key can't take their place.
std::shared_ptr<Asset> Assets::LoadBuiltInAny(std::string_view path) {
    for (auto location = _builtIns.rbegin(); location != _builtIns.rend(); ++location)
        if (const Catalogue::Entry* entry = (*location)->catalogue.FindByPath(path)) {
            auto asset = Load(**location, *entry);
            if (auto* original = dynamic_cast<Template*>(asset.get())) original->Build();
            return asset;
        }
    ReportOnce(path, "there is no built-in resource at this path");
    return nullptr;
}

std::shared_ptr<Asset> Assets::Load(Location& location, const Catalogue::Entry& entry) {
    // Reading may load other assets into the same map. The reference survives that, since an
    // unordered_map doesn't move its elements when it grows.
    auto& loaded = location.loaded[entry.key];
    if (!loaded) loaded = Read(location, entry);
    return loaded;
}

std::shared_ptr<Asset> Assets::Read(const Location& location, const Catalogue::Entry& entry) {
    const AssetClass* assetClass = AssetClass::Find(entry.type);
    if (!assetClass) {
        ReportOnce(entry.key, "no kind of asset is called \"" + entry.type + "\"");
        return nullptr;
    }
    // If A contains B and B contains A, the inner request for A finds its key marked and gets
    // none, where it would otherwise go round without end.
    if (!_loading.insert(entry.key).second) {
        Log::Error("{}: it can't be loaded as a part of itself", entry.file);
        return nullptr;
    }
    // Also when reading ends with an error: the key may be asked for again.
    const struct Unmark {
        std::unordered_set<std::string>& loading;
        const std::string& key;
        ~Unmark() { loading.erase(key); }
    } unmark{_loading, entry.key};
    const std::shared_ptr<Asset> asset = assetClass->New();
    asset->_key = entry.key;
    auto bytes = location.read(entry.file);
    if (!bytes) ReportOnce(entry.key, "its file can't be read: " + entry.file);
    AssetFile file(entry.key, entry.file, std::move(bytes).value_or(""), location.read);
    // The optional still says whether there were bytes, although its string was moved away above.
    // Only .json files have to be readable as text; pictures and sounds go to their asset
    // unparsed.
    const bool readable = bytes && (!entry.file.ends_with(".json") || file.IsText());
    if (readable) {
        asset->Read(file);
        file.ReportUnasked();
    }
    return readable ? asset : nullptr;
}

// The key alone decides: after one message, another problem of the same key stays silent too.
void Assets::ReportOnce(std::string_view key, std::string_view problem) {
    if (_reported.emplace(key).second) Log::Error("\"{}\": {}", key, problem);
}

// The last opened location with the key takes it, in place of what was loaded there. An asset
// whose key is in no catalogue isn't kept.
void Assets::Adopt(std::shared_ptr<Asset> asset) {
    for (const auto& location : std::views::reverse(_locations))
        if (location->catalogue.Find(asset->Key())) {
            location->loaded[asset->Key()] = std::move(asset);
            return;
        }
}

// The built-ins are not touched, here or in the other ways of releasing.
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

void Assets::ReleaseUnused() {
    const auto release = [](auto& loaded) {
        // A count of 1 means that only this map holds the asset; 0 is the null of a failed read.
        return std::erase_if(loaded, [](const auto& one) { return one.second.use_count() <= 1; });
    };
    // A template holds its pictures, so they can only go after it.
    std::size_t released = 0;
    // If a template is the last holder of a picture, the picture's count falls to 1 when the
    // template goes, and this round or the next one takes it. The loop ends with a round that
    // releases nothing.
    do {
        released = release(_made);
        for (const auto& location : _locations) released += release(location->loaded);
    } while (released > 0);
    // Their memory is free when the frame ends. The C library would keep most of it for later.
    World::Current().Post([] {
#ifdef __GLIBC__
        // With 0 nothing extra is left at the end of the heap, not even what the trim threshold
        // lets stay there.
        malloc_trim(0);
#endif
    });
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
        // An empty Ref alone could also mean that no parent was asked for; hadParent tells the two
        // apart. If the parent has gone meanwhile, done gets none.
        Object* instance = hadParent && !parent ? nullptr : Instantiate(key, parent);
        if (done) done(instance);
    });
}

std::string ReadAssetKey(const boost::json::value& value, FieldReader& reader) {
    std::string key;
    if (value.is_null()) return key;
    ReadField(value, key, reader);
    // An unknown key is reported but still returned. Null and the empty key mean no asset and pass
    // without a message.
    if (!key.empty() && !Assets::Current().Exists(key)) reader.Report("there is no asset \"" + key + "\"");
    return key;
}
