/*
 * Loads assets by key, keeps them, and finds sprites by name in the atlases before it turns to
 * single pictures. Either form of the first phase fills the table of atlas sprites, which
 * GetSprite needs. GetTexture builds on GetSprite and keeps its own results. Keys wait on a
 * release stack until ReleaseReservedAssets lets them go and thins out the kept sprites and
 * pictures as well.
 */
#include "core/ResourceManager.h"

#include "engine/audio/AudioClip.h"
#include "engine/render/Material.h"
#include "engine/render/Picture.h"
#include "engine/render/Sprite.h"
#include "engine/ui/SpriteAtlas.h"
#include "state/GameInfoManager.h"

#include <utility>

namespace {

// A sprite name in two of these belongs to the later one.
constexpr const char* AtlasNames[] = {"AttendanceAtlas",
                                      "BattlePassAtlas",
                                      "ChallengeAtlas",
                                      "CharacterAtlas",
                                      "CHIconAtlas",
                                      "ClanAtlas",
                                      "CollectionAtlas",
                                      "ContentsAtlas",
                                      "CraftAtlas",
                                      "CustomLobbyAtlas",
                                      "Ev01Atlas",
                                      "FlagAtlas",
                                      "HotDealAtlas",
                                      "LumoTalkAtlas",
                                      "IngameAtlas",
                                      "ItemIconAtlas",
                                      "MinigameFlappyBirdAtlas",
                                      "MinigameShaftAtlas",
                                      "MinigameSnakeAtlas",
                                      "MNIconAtlas",
                                      "Post_QuestAtlas",
                                      "PVPAtlas",
                                      "RankAtlas",
                                      "SkillIconAtlas",
                                      "StageNodeAtlas",
                                      "StoreAtlas",
                                      "Type&ClassAtlas",
                                      "UIAtlas",
                                      "UserProfileAtlas"};

// The area holds left, top, width and height in pixels. A sprite that covers its whole picture can
// share it, and GetTexture needs no copy.
bool IsWholePicture(const Sprite& sprite) {
    return sprite.area.z >= static_cast<float>(sprite.picture->width) &&
           sprite.area.w >= static_cast<float>(sprite.picture->height);
}

std::shared_ptr<const Picture> CutOut(const Sprite& sprite) {
    const Picture& from = *sprite.picture;
    const int left = static_cast<int>(sprite.area.x), top = static_cast<int>(sprite.area.y);
    auto cut = std::make_shared<Picture>();
    // An area that reaches past the edge is cut short: from left 100 with width 50, a picture 128
    // wide gives 28. The area has to begin inside the picture, since the upper bound of the clamp
    // must not fall below 0.
    cut->width = std::clamp(static_cast<int>(sprite.area.z), 0, from.width - left);
    cut->height = std::clamp(static_cast<int>(sprite.area.w), 0, from.height - top);
    for (int y = 0; y < cut->height; ++y) {
        // A pixel takes four entries and rows follow each other without gaps. In a picture 64
        // wide, with top 2 and left 3, row 1 of the cut begins at ((2 + 1) x 64 + 3) x 4 = 780.
        const auto row = from.Pixels().begin() + ((top + y) * from.width + left) * 4;
        cut->Pixels().insert(cut->Pixels().end(), row, row + cut->width * 4);
    }
    return cut;
}

}  // namespace

ResourceManager::ResourceManager() = default;
ResourceManager::~ResourceManager() = default;

void ResourceManager::InitializeDirect() {
    RegisterInstance();
    _cachedObjectDic.clear();
    for (const char* name : AtlasNames) AddAtlas(name);
    _isInit = true;
}

// One atlas a frame keeps the loading picture moving.
Routine ResourceManager::Initialize() {
    RegisterInstance();
    _cachedObjectDic.clear();
    for (const char* name : AtlasNames) {
        // An atlas that the content lacks costs no frame.
        if (AddAtlas(name)) co_await NextFrame();
    }
    _isInit = true;
}

bool ResourceManager::AddAtlas(const std::string& name) {
    const auto atlas = Assets::Current().Exists(name) ? LoadAsset<SpriteAtlas>(name) : nullptr;
    if (!atlas) return false;
    // Assigning, where an insertion would keep the first, is what lets the later atlas win a
    // shared name.
    for (const auto& sprite : atlas->Sprites()) _atlasSprites[sprite->name] = sprite;
    return true;
}

std::shared_ptr<Asset> ResourceManager::LoadCached(const std::string& key, bool needRelease) {
    std::shared_ptr<Asset>& cached = _cachedObjectDic[key];
    // An entry can hold null after a load that failed. It doesn't count as cached, so the next
    // call tries again, and ReserveRelease and Release test the value as well as the entry.
    if (cached) return cached;
    auto asset = Assets::Current().Load<Asset>(key);
    // Reading an asset may load others, so the place is looked up anew.
    _cachedObjectDic[key] = asset;
    // Only the call that loads the asset reserves its release. For a key already in the cache
    // `needRelease` changes nothing, and ReserveRelease has to be used.
    if (needRelease && asset) _releaseStack.push_back(key);
    return asset;
}

Object* ResourceManager::Create(const std::string& key, Object* parent, bool needRelease) {
    const auto original = Load<Template>(key, needRelease);
    return original ? &original->Instantiate(parent) : nullptr;
}

// Compares the exact type, so a class derived from one of these gets the empty answer. The folders
// carry their slash and can be put straight before a name.
std::string ResourceManager::BuiltInFolderOf(const std::type_info& kind) {
    if (kind == typeid(Template)) return "Prefabs/";
    if (kind == typeid(AudioClip)) return "Sounds/";
    if (kind == typeid(Material)) return "Materials/";
    return kind == typeid(Picture) ? "Sprites/" : "";
}

std::vector<std::shared_ptr<AudioClip>> ResourceManager::GetAudioPack(const std::string& label) {
    return Assets::Current().LoadLabel<AudioClip>(label);
}

Object* ResourceManager::Instantiate(const std::string& key, Object* parent) {
    return Assets::Current().Instantiate(key, parent);
}

void ResourceManager::InstantiateAsync(const std::string& key, Object* parent,
                                       std::function<void(Object*)> callBack) {
    Assets::Current().Instantiate(key, parent, std::move(callBack));
}

std::shared_ptr<const Sprite> ResourceManager::GetSprite(const std::string& key) {
    if (key.empty()) return nullptr;
    // A key found nowhere is remembered as null and not searched for again. ReleaseReservedAssets
    // passes over such entries.
    if (const auto found = _foundSprites.find(key); found != _foundSprites.end()) return found->second;
    std::shared_ptr<const Sprite> sprite;
    if (const auto inAtlas = _atlasSprites.find(key); inAtlas != _atlasSprites.end())
        sprite = inAtlas->second;
    else if (const auto picture = Load<Picture>(key))
        sprite = WholePicture(picture, key);
    return _foundSprites[key] = sprite;
}

std::shared_ptr<const Sprite> ResourceManager::GetElementSprite(Consts::ATTRIBUTE element) {
    return GetSprite("UI_ic_ele_" + NameOf(element));
}

std::shared_ptr<const Picture> ResourceManager::GetTexture(const std::string& key) {
    // Keeps a cut-out picture, so that its pixels are copied once and not at every call. A failure
    // isn't stored here, but GetSprite remembers it.
    if (const auto known = _textures.find(key); known != _textures.end()) return known->second;
    const auto sprite = GetSprite(key);
    if (!sprite || !sprite->picture) return nullptr;
    return _textures[key] = IsWholePicture(*sprite) ? sprite->picture : CutOut(*sprite);
}

void ResourceManager::ReserveRelease(const std::string& key) {
    const auto found = _cachedObjectDic.find(key);
    if (found != _cachedObjectDic.end() && found->second) _releaseStack.push_back(key);
}

void ResourceManager::ReleaseReservedAssets() {
    // The stack is emptied before the first release, so a key reserved meanwhile waits for the
    // next call.
    for (const std::string& key : std::exchange(_releaseStack, {})) Release(key);

    // Pictures are by far the largest. Those that only the scene before has shown are read again when needed.
    const auto release = [](auto& found) {
        // A count of 1 means that this table is the last holder. Sprites from an atlas are also
        // held by `_atlasSprites` and therefore stay.
        std::erase_if(found, [](const auto& one) { return one.second && one.second.use_count() == 1; });
    };
    release(_textures);
    release(_foundSprites);
    // Whoever still shows one holds it himself.
    std::erase_if(_cachedObjectDic,
                  [](const auto& one) { return std::dynamic_pointer_cast<Picture>(one.second) != nullptr; });
}

void ResourceManager::ForceRelease(const std::string& key) {
    const GameInfoManager* player = GameInfoManager::Instance();
    // Once the game is quitting nothing is released this way. Without a GameInfoManager the
    // release goes ahead.
    if (!player || !player->IsQuit) Release(key);
}

void ResourceManager::Release(const std::string& key) {
    const auto found = _cachedObjectDic.find(key);
    // A key can stand on the stack twice; the second time finds no entry and ends here.
    if (found == _cachedObjectDic.end() || !found->second) return;
    // The entry is erased only afterwards, because it keeps the asset alive while its plain
    // pointer is handed over.
    Assets::Current().Release(found->second.get());
    _cachedObjectDic.erase(found);
}
