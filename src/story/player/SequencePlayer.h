#pragma once

#include "core/consts/Story.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <memory>
#include <string>
#include <vector>

class CanvasGroup;
class Image;
class SequenceManager;
class SequenceObjectShake;
class SequencePlayer_Prefab;
class StoryUICharacterSet;
struct SequenceData;
struct Sequence_TableData;
struct Sprite;

// The stage of the story player: the background of a step, who stands before it, and what happens around
// them. All that it shows was loaded before the story; what is missing is left out.
class SequencePlayer final : public Component {
public:
    // Each loads one thing that the story will show.
    void AddStoryCharacter(const std::string& code);
    void AddStoryImage(const std::string& code);
    void AddStoryPrefab(const std::string& key);
    // Backdrops in the world stand below `world`.
    void AddBackPrefab(const std::string& key, Object& world);
    // Gives everything back.
    void Dispose();

    void Play(const SequenceData& story, const Sequence_TableData& row);
    void SetAlpha(float alpha);
    void BlackAndWhite(bool on);

    // The shadows that portraits wear: a portrait takes one and gives it back.
    Object* GetDarkAura();
    void PoolDarkAura(Object& aura);

    void OnCreated() override;
    void OnDisabled() override;

    FIELDS(SequencePlayer, _mainContant, _backcloth, _mainBG, _backPrefabTransform, _depthObj, _prefabParent,
           _storyCharacterPrefab, _sequenceEffectObject, _sequenceObjectShake, _darkAura)

private:
    void ShowFrontObject(const Sequence_TableData& row);
    void ShowBackdrop(const Sequence_TableData& row);
    void ShowCharacters(const SequenceData& story, const Sequence_TableData& row);
    void ShowEffects(const std::vector<Consts::SEQUENCE_EFFECT>& effects);
    void CoverWithBackground();

    Ref<CanvasGroup> _mainContant;
    Ref<Object> _backcloth;  // black, behind everything that is no camera's picture
    Ref<Image> _mainBG;
    Ref<Object> _backPrefabTransform;
    Ref<Object> _depthObj;  // has a layer for each character of a step, the farthest first
    Ref<Object> _prefabParent;
    Ref<StoryUICharacterSet> _storyCharacterPrefab;
    Ref<Object> _sequenceEffectObject;  // has an object for each effect that is one, by its name
    Ref<SequenceObjectShake> _sequenceObjectShake;
    Ref<Object> _darkAura;

    OrderedMap<std::string, Ref<StoryUICharacterSet>> _storyCharacterSets;  // by the character's code
    OrderedMap<std::string, std::shared_ptr<const Sprite>> _sprites;
    OrderedMap<std::string, Ref<Object>> _prefabs;
    OrderedMap<std::string, Ref<SequencePlayer_Prefab>> _backPrefabs;
    std::vector<Ref<Object>> _darkAuras;            // free ones
    std::vector<Consts::SEQUENCE_EFFECT> _effects;  // of the last step
};
