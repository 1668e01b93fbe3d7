#pragma once

#include "core/Consts.h"
#include "core/Singleton.h"
#include "engine/base/Ordered.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

class AudioClip;
class SpriteAtlas;
struct Picture;
struct Sprite;

// Gives the game its art, sounds, screens and data by key. It keeps what it has loaded until a scene change
// gives back what was asked for only for the scene, and it finds sprites in the atlases that are loaded at
// the start.
class ResourceManager : public Singleton<ResourceManager> {
public:
    ResourceManager();
    ~ResourceManager() override;

    Routine Initialize() override;
    void InitializeDirect() override;
    bool IsInit() const { return _isInit; }

    // The asset of a key, or none when it is missing or of another kind; a miss is tried again the next time.
    // With `needRelease` it is given back at the next ReleaseReservedAssets.
    template <class T>
    std::shared_ptr<T> Load(const std::string& key, bool needRelease = false) {
        return std::dynamic_pointer_cast<T>(LoadCached(key, needRelease));
    }
    // A new copy of a template below a parent, or none.
    Object* Create(const std::string& key, Object* parent = nullptr, bool needRelease = false);
    // The same as Load, with the asset handed to a callback between frames.
    template <class T>
    void LoadAssetAsync(const std::string& key, std::function<void(std::shared_ptr<T>)> callBack) {
        World::Current().Post(Guard(this, [this, key, callBack = std::move(callBack)] {
            auto asset = Load<T>(key);
            if (callBack) callBack(std::move(asset));
        }));
    }
    // The asset of a key without keeping it here: it may go with a change of the scene when nobody holds it.
    template <class T>
    std::shared_ptr<T> LoadAsset(const std::string& key) {
        return Assets::Current().Load<T>(key);
    }
    // Loads in advance; the manager counts as ready when the last of these loads has ended.
    template <class T>
    void PreLoadAsset(const std::string& key, std::function<void(std::shared_ptr<T>)> callBack = {}) {
        ++_preLoadCount;
        Assets::Current().Load<T>(key, Guard(this, [this, callBack](std::shared_ptr<T> asset) {
                                      if (callBack) callBack(std::move(asset));
                                      if (--_preLoadCount == 0) _isInit = true;
                                  }));
    }
    // A built-in template, sound, material or picture, from the folder of its kind.
    template <class T>
    std::shared_ptr<T> LocalLoad(const std::string& key) {
        const std::string folder = BuiltInFolderOf(typeid(T));
        return folder.empty() ? nullptr : Assets::Current().LoadBuiltIn<T>(folder + key);
    }
    // Every sound with a label.
    std::vector<std::shared_ptr<AudioClip>> GetAudioPack(const std::string& label);
    void ReleaseAsset(const Asset* asset) { Assets::Current().Release(asset); }

    // A copy of a template that is not kept here: at once, or between frames.
    Object* Instantiate(const std::string& key, Object* parent = nullptr);
    void InstantiateAsync(const std::string& key, Object* parent = nullptr,
                          std::function<void(Object*)> callBack = {});
    void ReleaseInstance(Object* instance) { Assets::Current().ReleaseInstance(instance); }

    // The sprite of an atlas or of a picture of its own, or none. A name that was not found once stays
    // unknown.
    std::shared_ptr<const Sprite> GetSprite(const std::string& key);
    std::shared_ptr<const Sprite> GetElementSprite(Consts::ATTRIBUTE element);
    // A picture of its own for the key; for a sprite that is a part of a larger picture, a copy of that part.
    std::shared_ptr<const Picture> GetTexture(const std::string& key);

    // Marks what is loaded under the key to be given back at the next ReleaseReservedAssets.
    void ReserveRelease(const std::string& key);
    void ReleaseReservedAssets();
    // Gives an asset back at once, except while the game quits.
    void ForceRelease(const std::string& key);

private:
    std::shared_ptr<Asset> LoadCached(const std::string& key, bool needRelease);
    static std::string BuiltInFolderOf(const std::type_info& kind);
    bool AddAtlas(const std::string& name);
    void Release(const std::string& key);

    bool _isInit = false;
    int _preLoadCount = 0;
    std::unordered_map<std::string, std::shared_ptr<Asset>> _cachedObjectDic;
    std::vector<std::string> _releaseStack;
    std::unordered_map<std::string, std::shared_ptr<const Sprite>> _atlasSprites;
    std::unordered_map<std::string, std::shared_ptr<const Sprite>> _foundSprites;
    std::unordered_map<std::string, std::shared_ptr<const Picture>> _textures;
};
