/*
 * Swaps the hero model on display and moves, turns and frees it. A model comes either from the
 * lobby, through ChangeCharacter, or from the cache that Load fills; both ways end in ChangeModel,
 * which hides the old one, shows the new one and puts it at the origin. Only loaded models enter
 * the cache, so Dispose destroys those and leaves the lobby's own alone.
 */
#include "scenes/lobby/hero/UICharacterModel.h"

#include "core/Call.h"
#include "core/Consts.h"
#include "engine/object/World.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/hero/HeroModels.h"
#include "scenes/lobby/hero/UICharacterModelObject.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"

// Without a Tid the selected model stays and only the camera is set.
void UICharacterModel::Show(const UIOptions& options) {
    if (const Value* tid = options.Find(UIOption::Tid)) ChangeCharacter(tid->Get<std::string>(), {});
    SetCamera();
}

void UICharacterModel::SetCamera() const { UIManager::Instance()->SetModelCamera(_cameraSetting); }

// Without a lobby, or when its hero has no UICharacterModelObject, the model stays as it was and
// the callback isn't called.
void UICharacterModel::ChangeCharacter(const std::string& tid, const Action& changeSuccessCallback) {
    LobbyController* lobby = LobbyController::Instance();
    if (!lobby) return;
    lobby->ShowCharacaterToUICharacter(tid, [&] {
        auto* model = lobby->Character() ? lobby->Character()->Get<UICharacterModelObject>() : nullptr;
        if (model) ChangeModel(*model, changeSuccessCallback);
    });
}

void UICharacterModel::ChangeModel(UICharacterModelObject& model, const Action& changeSuccessCallback) {
    // Has to run while _selectedObject is still the old model, or that one would stay visible
    // beside the new.
    HideModel();
    _selectedObject = &model;
    DisplayModel();
    // Read before ResetModel moves the model, so this is the pivot's height at the place where the
    // model stood. It reaches the camera with the next SetCamera.
    if (model.ModelPivot) _cameraSetting.Position.y = model.ModelPivot->GetTransform().Position().y;
    ResetModel();
    Call(changeSuccessCallback);
}

// A cached model is shown within this call, any other only once the posted load has run.
void UICharacterModel::Select(const std::string& key, const Action& changeSuccessCallback) {
    if (const auto cached = _cachedObject.Get(key)) return ChangeModel(*cached, changeSuccessCallback);
    Load(key, [this, changeSuccessCallback](UICharacterModelObject& model) {
        ChangeModel(model, changeSuccessCallback);
    });
}

void UICharacterModel::Load(const std::string& key, std::function<void(UICharacterModelObject&)> callback) {
    World::Current().Post(Guard(this, [this, key, callback = std::move(callback)] {
        Object* object = HeroModels::Create(key, nullptr);
        auto* model = object ? object->Get<UICharacterModelObject>() : nullptr;
        // An object without the model component is of no use here, so it is destroyed and not left
        // in the world. The callback is then skipped.
        if (object && !model) object->Destroy();
        if (!model) return;
        object->SetLayer(Consts::Layer::UIModel, true);
        // If the same key was loaded twice, the earlier copy goes before its entry is overwritten;
        // otherwise it would stay in the world with no entry to free it by.
        ReleaseInstance(key);
        _cachedObject.Set(key, model);
        if (callback) callback(*model);
    }));
}

void UICharacterModel::DisplayModel() { SetShown(_selectedObject, true); }

void UICharacterModel::HideModel() { SetShown(_selectedObject, false); }

// The cache is keyed by prefab name, so the tid is translated first. An unknown tid does nothing.
void UICharacterModel::Release(const std::string& tid) {
    if (const auto* hero = TableManager::Instance()->Character_PC_Table()[tid])
        ReleaseInstance(hero->prefab_name);
}

// Leaves the entry in the map, which lets Dispose call this while it loops over that same map.
void UICharacterModel::ReleaseInstance(const std::string& key) {
    if (const auto cached = _cachedObject.Get(key)) cached->GetObject().Destroy();
}

void UICharacterModel::Dispose() {
    for (const auto& [key, model] : _cachedObject) ReleaseInstance(key);
    _cachedObject.clear();
}

void UICharacterModel::ResetModel() {
    MoveTo({});
    // Spelled out as a vec3, since empty braces would fit the quaternion overload as well.
    RotateTo(glm::vec3(0));
}

void UICharacterModel::Move(glm::vec3 delta) {
    if (_selectedObject) MoveTo(_selectedObject->GetTransform().Position() + delta);
}

void UICharacterModel::MoveTo(glm::vec3 position) {
    if (_selectedObject) _selectedObject->GetTransform().SetPosition(position);
}

void UICharacterModel::Rotate(glm::vec3 degrees) { Rotate(Euler(degrees)); }

void UICharacterModel::Rotate(glm::quat rotation) {
    // Multiplied on the right, so the turn is about the model's own axes and not the world's.
    if (_selectedObject) RotateTo(_selectedObject->GetTransform().Rotation() * rotation);
}

void UICharacterModel::RotateTo(glm::vec3 degrees) { RotateTo(Euler(degrees)); }

void UICharacterModel::RotateTo(glm::quat rotation) {
    if (_selectedObject) _selectedObject->GetTransform().SetRotation(rotation);
}
