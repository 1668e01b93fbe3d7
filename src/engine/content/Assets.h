#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Catalogue.h"
#include "engine/object/World.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

class ContentDownload;
class Template;

// The game's content: every file has a key, a type and labels, which catalogues give it. What is loaded
// stays, and loading its key again gives the same asset, until it is released. What is missing or of another
// type loads as none and is logged once. Callbacks come exactly once, also for what is missing, and always
// between frames.
class Assets final : public FrameSystem {
public:
    Assets();
    ~Assets() override;
    static Assets& Current() { return World::Current().System<Assets>(); }

    // Opens a folder with a catalogue. Of two folders that have a key, the one opened last counts. The
    // built-in resources stand in the folder "builtin" there, with a catalogue of their own.
    bool OpenFolder(const std::string& folder);
    // Forgets the opened folders, except the built-in resources, once a download has brought what takes their
    // place. What is loaded stays usable for those who hold it.
    void DropFolders();

    // Opens the catalogue at an address. Its files are there once they have been downloaded.
    void OpenServer(std::string address, std::function<void(bool opened)> done);
    // Where downloaded files are kept; to be set before a catalogue is opened. Without it they stay in
    // memory.
    void SetDownloadFolder(std::string folder) { _downloads = std::move(folder); }
    // How many bytes of a label are still to be downloaded.
    std::int64_t DownloadSize(std::string_view label) const;
    std::shared_ptr<ContentDownload> Download(std::string_view label);

    // Whether the key would load: it has a file, or it names a component class, of which a template is made.
    bool Exists(std::string_view key) const;
    // The keys with a label, in the order of the catalogue.
    std::vector<std::string> KeysOf(std::string_view label) const;

    template <class T>
    std::shared_ptr<T> Load(std::string_view key) {
        return As<T>(LoadAny(key), key);
    }
    template <class T>
    void Load(std::string key, std::function<void(std::shared_ptr<T>)> done) {
        World::Current().Post([this, key = std::move(key), done = std::move(done)] { done(Load<T>(key)); });
    }
    // Loads every asset of a label that is of the class; the callback gets each as it arrives.
    template <class T>
    std::vector<std::shared_ptr<T>> LoadLabel(std::string_view label,
                                              const std::function<void(std::shared_ptr<T>)>& each = {}) {
        std::vector<std::shared_ptr<T>> found;
        for (const std::string& key : KeysOf(label)) {
            auto asset = std::dynamic_pointer_cast<T>(LoadAny(key));
            if (!asset) continue;
            if (each) each(asset);
            found.push_back(std::move(asset));
        }
        return found;
    }
    // A template of which only the text is wanted.
    std::shared_ptr<Template> LoadText(std::string_view key);
    // A built-in resource, by its path without an ending: "Setting/CDNObject".
    template <class T>
    std::shared_ptr<T> LoadBuiltIn(std::string_view path) {
        return As<T>(LoadBuiltInAny(path), path);
    }

    // Takes over what another world has loaded under the same key, so that its file isn't read again.
    void Adopt(std::shared_ptr<Asset> asset);
    // The next load of the key reads its file again. Whoever still holds the asset may go on using it.
    void Release(std::string_view key);
    void Release(const Asset* asset);
    // Releases everything that nobody holds.
    void ReleaseUnused();

    // Makes a copy of a template; none for an unknown key.
    Object* Instantiate(std::string_view key, Object* parent = nullptr);
    void Instantiate(std::string key, Object* parent, std::function<void(Object*)> done);
    void ReleaseInstance(Object* instance);

    // The sleeping scene in which the originals of templates stand.
    Scene& Originals() { return _originals; }

    void OnPhase(FramePhase) override {}

private:
    struct Location;

    template <class T>
    std::shared_ptr<T> As(const std::shared_ptr<Asset>& asset, std::string_view key) {
        auto found = std::dynamic_pointer_cast<T>(asset);
        if (asset && !found) ReportOnce(key, "it is another kind of asset than the one asked for");
        return found;
    }
    std::shared_ptr<Asset> LoadAny(std::string_view key);
    std::shared_ptr<Asset> ReadAny(std::string_view key);
    std::shared_ptr<Asset> LoadBuiltInAny(std::string_view path);
    std::shared_ptr<Asset> Load(Location& location, const Catalogue::Entry& entry);
    std::shared_ptr<Asset> Read(const Location& location, const Catalogue::Entry& entry);
    static std::unique_ptr<Location> Open(const std::string& folder);
    Location* FindServer() const;
    void ReportOnce(std::string_view key, std::string_view problem);

    Scene _originals{"Templates"};
    std::vector<std::unique_ptr<Location>> _locations;
    std::vector<std::unique_ptr<Location>> _builtIns;
    std::string _downloads;
    std::unordered_map<std::string, std::shared_ptr<Asset>> _made;  // templates without a file
    std::unordered_set<std::string> _loading;
    std::unordered_set<std::string> _reported;
};
