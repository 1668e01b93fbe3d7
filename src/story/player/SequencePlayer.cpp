/*
 * Puts together the picture of each step from things that were loaded before. The Add methods fill
 * maps by code or key, `Play` shows what the row names and hides the rest, and `Dispose` empties
 * the maps again. The background picture and the list of effects carry over: a step that names no
 * loaded picture keeps the last one, and effects are compared with those of the step before.
 */
#include "story/player/SequencePlayer.h"

#include "core/ResourceManager.h"
#include "engine/animation/Animator.h"
#include "engine/render/WorldCover.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Window.h"
#include "story/player/SequenceManager.h"
#include "story/player/SequenceObjectShake.h"
#include "story/player/StoryBackdrops.h"
#include "story/player/StoryUICharacterSet.h"
#include "tables/screens/Sequence_Table.h"
#include "ui/helpers/Shown.h"

#include <algorithm>

using Consts::SEQUENCE_EFFECT;

namespace {

// A template that is known to be there: a story goes on without what is missing.
Object* CopyOf(const std::string& key, Object& parent) {
    if (!Assets::Current().Exists(key)) return nullptr;
    Object* copy = ResourceManager::Instance()->Instantiate(key, &parent);
    // Stays hidden until a step names it.
    if (copy) copy->SetActive(false);
    return copy;
}

void PlayFromStart(const Object& object, const std::string& state) {
    auto* animator = object.Get<Animator>();
    if (!animator || state.empty()) return;
    // Two steps in a row can name the same state. The rebind is for that case, so that the
    // animation begins anew.
    if (animator->CurrentState().name == state) animator->Rebind();
    animator->Play(state);
}

}  // namespace

void SequencePlayer::OnCreated() {
    // The size of the picture depends on the room it has to fill, so it is worked out again when
    // that changes in the middle of a step.
    RectTransform::Of(*_backcloth).SizeChanged.Add(this, &SequencePlayer::CoverWithBackground);
}

// Copies of a character, as "CH_noa_01_copy2", share the original's portrait.
void SequencePlayer::AddStoryCharacter(const std::string& code) {
    const bool isCopy = code.find("copy") != code.npos;
    Ref<StoryUICharacterSet>& place = _storyCharacterSets[code];
    // Places are kept by the full code, so a copy gets one of its own beside the original. A code
    // that is added twice only has its place initialized again.
    if (!place) {
        place = &Instantiate(*_storyCharacterPrefab, _storyCharacterPrefab->GetObject().Parent());
        place->GetObject().SetName(code);
    }
    // A copy's code is cut at its last underscore: "CH_noa_01_copy2" loads "CH_noa_01".
    place->Initialize(isCopy ? code.substr(0, code.rfind('_')) : code, *this);
}

void SequencePlayer::AddStoryImage(const std::string& code) {
    if (_sprites.Contains(code) || !Assets::Current().Exists(code)) return;
    const auto picture = Assets::Current().Load<Picture>(code);
    if (!picture) return;
    // Decoded now and not when it is first drawn.
    if (Window::Current()) picture->Pixels();
    _sprites.Set(code, WholePicture(picture, code));
}

void SequencePlayer::AddStoryPrefab(const std::string& key) {
    if (_prefabs.Get(key)) return;
    if (Object* front = CopyOf(key, *_prefabParent)) _prefabs.Set(key, front);
}

void SequencePlayer::AddBackPrefab(const std::string& key, Object& world) {
    if (_backPrefabs.Get(key)) return;
    Object* copy = CopyOf(key, *_backPrefabTransform);
    if (!copy) return;
    auto* backdrop = copy->Get<SequencePlayer_Prefab>();
    // `ShowBackdrop` drives every backdrop through this component, so a template that brings none
    // is given one.
    if (!backdrop) backdrop = &copy->Add<SequencePlayer_Prefab>();
    if (backdrop->HasCamera()) {
        // Far from everything else that stands in the world.
        copy->SetParent(&world, false);
        copy->GetTransform().SetLocalPosition({200, 0, 0});
    }
    _backPrefabs.Set(key, backdrop);
}

// The characters were cloned from the stage's own prefab and are destroyed, while the other copies
// came from `ResourceManager` and go back to it.
void SequencePlayer::Dispose() {
    for (const auto& [code, place] : _storyCharacterSets) {
        if (!place) continue;
        place->Dispose();
        place->GetObject().Destroy();
    }
    _storyCharacterSets.clear();
    ResourceManager& resources = *ResourceManager::Instance();
    for (const auto& [key, front] : _prefabs)
        if (front) resources.ReleaseInstance(front);
    _prefabs.clear();
    for (const auto& [key, backdrop] : _backPrefabs)
        if (backdrop) resources.ReleaseInstance(&backdrop->GetObject());
    _backPrefabs.clear();
    _sprites.clear();
    // Left in place, this picture would show in the next story until a step there names another.
    _mainBG->sprite = nullptr;
    _mainBG->SetActive(false);
}

void SequencePlayer::Play(const SequenceData& story, const Sequence_TableData& row) {
    ShowFrontObject(row);
    ShowBackdrop(row);
    ShowCharacters(story, row);
    ShowEffects(row.sequence_effect);
}

void SequencePlayer::ShowFrontObject(const Sequence_TableData& row) {
    // An empty or unknown name matches no key, so all of them go off.
    for (const auto& [key, front] : _prefabs)
        if (front) front->SetActive(key == row.front_prefab_name);
    if (Object* front = _prefabs.Get(row.front_prefab_name)) PlayFromStart(*front, row.front_prefab_ani);
}

void SequencePlayer::ShowBackdrop(const Sequence_TableData& row) {
    const Ref<SequencePlayer_Prefab> backdrop = _backPrefabs.Get(row.back_prefab_name);
    // An unknown name gives an empty reference, which equals no loaded backdrop, so none stays on.
    // One that both steps name stays active throughout.
    for (const auto& [key, other] : _backPrefabs)
        if (other) other->SetActive(other == backdrop);
    if (backdrop) backdrop->SetTrigger(row.back_prefab_ani);

    // A row has to name a picture only when it changes.
    if (const auto* sprite = _sprites.Find(row.bg_name)) _mainBG->sprite = *sprite;
    // A backdrop with a camera stands in the world, where the backcloth and the picture would
    // cover it.
    const bool isHidden = backdrop && backdrop->HasCamera();
    _backcloth->SetActive(!isHidden);
    _mainBG->SetActive(!isHidden && _mainBG->sprite);
    CoverWithBackground();
}

// The picture fills the screen whatever its shape is, and keeps its own. It goes beyond the edges, which a
// shake would show.
void SequencePlayer::CoverWithBackground() {
    constexpr float spare = 1.06f;
    const glm::vec2 picture = _mainBG->SpriteSize();
    // A width of zero would leave the division below without a usable result.
    if (picture.x <= 0) return;
    // The larger ratio fills both directions. A picture of 1000 x 500 in a room of 1200 x 900 has
    // the ratios 1.2 and 1.8, so it becomes 1800 x 900, and with the spare 1908 x 954.
    const glm::vec2 room = RectTransform::Of(*_backcloth).Size() / picture;
    _mainBG->Box().SetSize(picture * std::max(room.x, room.y) * spare);
}

void SequencePlayer::ShowCharacters(const SequenceData& story, const Sequence_TableData& row) {
    const auto* characters = story.CharacterSequenceDatas.Find(row.sequence_id);
    const auto stands = [&](const std::string& code) {
        return characters && std::ranges::count(*characters, code, &SequenceCharacterData::CharacterCode) > 0;
    };
    // Whoever stands in both steps stays active in between. A step without characters clears the
    // stage here, before the return below.
    for (const auto& [code, place] : _storyCharacterSets) place->SetActive(stands(code));
    if (!characters) return;
    for (std::size_t i = 0; i < characters->size(); ++i) {
        const Ref<StoryUICharacterSet> place = _storyCharacterSets.Get((*characters)[i].CharacterCode);
        if (!place) continue;
        const auto layers = _depthObj->Children();
        // The position in the step's list picks the layer. With three layers, a fourth character
        // has the index 3 and shares the last layer, index 2.
        if (!layers.empty()) place->GetObject().SetParent(layers[std::min(i, layers.size() - 1)], false);
        place->SetData((*characters)[i]);
    }
}

// What consecutive steps list goes on without a break.
void SequencePlayer::ShowEffects(const std::vector<SEQUENCE_EFFECT>& effects) {
    using enum SEQUENCE_EFFECT;
    const auto has = [](const auto& list, SEQUENCE_EFFECT effect) {
        return std::ranges::count(list, effect) > 0;
    };
    // An effect begins when this step lists it and the one before did not. With the lists
    // {Shake_Long}, {Shake_Long, Rain}, {} the shake starts at the first step, runs through the
    // second and stops at the third.
    const auto begins = [&](SEQUENCE_EFFECT effect) {
        return has(effects, effect) && !has(_effects, effect);
    };
    const auto ends = [&](SEQUENCE_EFFECT effect) { return !has(effects, effect) && has(_effects, effect); };

    if (begins(Shake_Long)) _sequenceObjectShake->StartShake();
    if (ends(Shake_Long)) _sequenceObjectShake->StopShake();
    if (has(effects, Shake_Short)) {
        // A running shake keeps the time that has passed. Three seconds into a long one, a new end
        // at 0.5 would be over at once, so it is stopped and begun afresh.
        _sequenceObjectShake->StopShake();
        _sequenceObjectShake->StartShake(0.5f);
    }
    // The manager above is told only when the look changes, not on each step.
    if (begins(BlackandWhite) || ends(BlackandWhite))
        GetInParent<SequenceManager>()->VCRSwitch(has(effects, BlackandWhite));
    for (const SEQUENCE_EFFECT effect : {Smoke, Rain, Rockfall, ConcentrateLine})
        if (Object* shown = _sequenceEffectObject->Find(NameOf(effect)))
            shown->SetActive(has(effects, effect));
    // Stored last, since the comparisons above need the list of the step before.
    _effects = effects;
}

// Cut-scenes show in the world.
void SequencePlayer::SetAlpha(float alpha) {
    _mainContant->alpha = alpha;
    if (auto* cover = _backcloth->Get<WorldCover>()) cover->SetEnabled(alpha > 0);
}

void SequencePlayer::BlackAndWhite(bool on) { _mainBG->grey = on; }

Object* SequencePlayer::GetDarkAura() {
    // The first aura is only a template and is never handed out. A free one is used again before a
    // new clone is made, and it comes back inactive.
    if (_darkAuras.empty()) return &_darkAura->Clone(_darkAura->Parent());
    Object* aura = _darkAuras.back();
    _darkAuras.pop_back();
    return aura;
}

void SequencePlayer::PoolDarkAura(Object& aura) {
    aura.SetActive(false);
    // Back below the template's parent, it no longer hangs on the portrait that wore it.
    aura.SetParent(_darkAura->Parent(), false);
    _darkAuras.emplace_back(&aura);
}

// With an empty list whatever runs comes to its end: the shake stops, the film look goes off and
// the effect objects hide. The stored list is empty afterwards, so the next step begins its
// effects anew.
void SequencePlayer::OnDisabled() { ShowEffects({}); }
