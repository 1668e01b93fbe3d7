/*
 * Fills the plaza with hero models and a portal. Show goes through the hero table, and LoadModel
 * caches each model by its key, seats it and hands the tid to its LobbyCharacter, which idles
 * until SetEmotion. The portal lives from OnEnabled to OnDisabled, so each enabling brings a new
 * one whose animation can play again.
 */
#include "scenes/lobby/plaza/LobbyBackground.h"

#include "core/ResourceManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "scenes/lobby/hero/HeroModels.h"
#include "scenes/lobby/plaza/CustomAni_Lobby.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/Shown.h"

namespace {

// Like the seeds of a sunflower: any number of them are evenly spread.
glm::vec3 SeatOnSpiral(int number) {
    // Seat 4 is at 70 + 550 = 620 degrees, that is 260, and 0.9 * 3 = 2.7 from the middle. The 5
    // under the root keeps seat 0 about 2 away from it.
    const float turn = static_cast<float>(number);
    return Euler({0, 70 + 137.5f * turn, 0}) * glm::vec3(0, 0, 0.9f * std::sqrt(turn + 5));
}

}  // namespace

void LobbyCharacter::Initialize(std::string tid) {
    _tid = std::move(tid);
    // Each is at another point of the same idling, or else they would all blink at once.
    _mainAnimator->Play("Idle", 0, std::fmod(0.618f * static_cast<float>(GetObject().SiblingIndex()), 1.0f));
    ResetEmotionObject();
}

void LobbyCharacter::SetEmotion() {
    if (IsEmotion()) return;
    for (const auto& sign : _emotionAniArr) {
        sign->SetActive(true);
        sign->Play();
    }
    _mainAnimator->CrossFade("emotion", 0.2f, 0);
    _emotion.Restart(*this, CheckEmotionObject());
}

Routine LobbyCharacter::CheckEmotionObject() {
    // The wait outlasts the cross-fade of 0.2 seconds. A state read during the fade might not be
    // "emotion" yet, and the signs would vanish at once.
    co_await Seconds(1);
    co_await Until([this] { return _mainAnimator->CurrentState().name != "emotion"; });
    ResetEmotionObject();
}

void LobbyCharacter::ResetEmotionObject() { SetShown(_emotionAniArr, false); }

void LobbyBackground::Show() {
    SetActive(true);
    for (const auto& hero : TableManager::Instance()->Character_PC_Table().DataArray())
        if (hero.char_type == Consts::CHAR_TYPE::pc) LoadModel(hero.tid, hero.prefab_name + "_Lobby");
}

void LobbyBackground::LoadModel(const std::string& tid, const std::string& key) {
    Ref<Object> model = _modelCachedDict.Get(key);
    if (!model) model = HeroModels::Create(key, "PlazaHero", tid, _modelTranform);
    if (!model) return;
    _modelObj = _modelCachedDict.Set(key, model);
    model->SetLayer(Consts::Layer::UILobby, true);
    model->SetActive(true);

    // A cached model comes through here again, so its scale, rotation and place are set anew. A
    // listed position is in world space, a seat on the spiral is relative to the parent.
    Transform& place = model->GetTransform();
    place.SetLocalScale(glm::vec3(1));
    place.SetLocalEulerAngles({});
    if (const glm::vec3* position = _modelPositionDict.Find(tid))
        place.SetPosition(*position);
    else
        place.SetLocalPosition(SeatOnSpiral(model->SiblingIndex()));
    if (auto* hero = model->Get<LobbyCharacter>()) hero->Initialize(tid);
}

LobbyCharacter* LobbyBackground::GetLobbyCharacterByValue(const Object& object) const {
    // Compares addresses with the models themselves, so a child object of a model finds nothing.
    for (const auto& [key, model] : _modelCachedDict)
        if (model == &object) return object.Get<LobbyCharacter>();
    return nullptr;
}

void LobbyBackground::PlayPortalAnimation() {
    if (_portalAnimation) _portalAnimation->Play();
}

void LobbyBackground::OnEnabled() {
    if (_portalAnimation) return;
    Object* portal = ResourceManager::Instance()->Create("LobbyPortal", _portalParent, true);
    if (!portal) return;
    portal->GetTransform().SetLocalPosition({});
    _portalAnimation = portal->Get<CustomAni_Lobby>();
}

void LobbyBackground::OnDisabled() {
    if (_portalAnimation) _portalAnimation->GetObject().Destroy();
    _portalAnimation = nullptr;
}
