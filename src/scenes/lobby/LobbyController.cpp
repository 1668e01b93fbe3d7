/*
 * Keeps what stands in the lobby under keys, so that a key which repeats need not load again.
 * SetBackground3D makes a set on first use, stores it in _lobby3DDic and lets its preset place the
 * main camera. ShowCharacter leads through LoadCharacter to Place, which hangs the hero on that
 * camera or on the costume page's spot. Appear changes the model over several frames in
 * _appearing, so RemoveCharacter stops it before the model goes. SwithCamera lends the main camera
 * out and keeps its view in _ownView until it comes back.
 */
#include "scenes/lobby/LobbyController.h"

#include "core/Call.h"
#include "core/ResourceManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "net/ServerCanvas.h"
#include "scenes/lobby/hero/HeroModels.h"
#include "scenes/lobby/hero/TouchAreaController.h"
#include "scenes/lobby/hero/TouchAreaObject.h"
#include "scenes/lobby/hero/UICharacterModelObject.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "state/GameInfoManager.h"
#include "state/helpers/HeroHelpers.h"
#include "tables/TableManager.h"
#include "tables/heroes/Costume_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/Shown.h"

namespace {

constexpr float SkinPageFieldOfView = 91;

void ReportMissingModel() {
    if (ServerCanvas* canvas = ServerCanvas::Current())
        canvas->QuitServerPopup(ExtensionMethod::ToTableText("str_ui_server_error_dec_02"));
}

}  // namespace

void Lobby3DBGObject::SwitchObject(bool isOn) { SetShown(_switchObject, isOn); }

void LobbyController::OnCreated() {
    _instance = this;
    _maincamFOV = _mainCam->fieldOfView;
    _uisubCam = UIManager::Instance()->SkinCamera();
    CustomLobbyManager::Instance()->ShowFirstPreset();
    // Cleared last: a hero loaded while the first preset is being shown still finds the flag as it
    // was, and LoadCharacter hands it on to Appear.
    GameInfoManager::Instance()->NeedWelcome = false;
}

void LobbyController::OnDestroyed() {
    if (_illistrationObj) _illistrationObj->Destroy();
    if (_character) _character->Destroy();
    ResourceManager* resources = ResourceManager::Instance();
    // The resource manager can be gone already when the scene is torn down. The objects are
    // destroyed first, then the assets they were made from are released by key.
    if (!resources) return;
    for (const auto& [key, set] : _lobby3DDic) resources->ForceRelease(key);
    for (const std::string& key : _loadedCharacters) resources->ForceRelease(key);
}

Lobby3DBGObject* LobbyController::CurrentSet() const {
    const Ref<Object> set = _lobby3DDic.Get(_last3DObjKey);
    return set ? set->Get<Lobby3DBGObject>() : nullptr;
}

void LobbyController::SetBackground3D(const std::string& key) {
    if (key == _last3DObjKey) return;
    // The exchange stores the new key and hands back the old one, so this hides the set that is
    // leaving. From here on CurrentSet() looks up the new key.
    SetShown(_lobby3DDic.Get(std::exchange(_last3DObjKey, key)), false);
    if (key.empty()) return;

    // This switches off all children of _bgObjPosition, so it has to come before the new set is
    // shown.
    HideAllObject();
    if (!_lobby3DDic.Contains(key))
        if (Object* set = ResourceManager::Instance()->Create(key, _bgObjPosition)) _lobby3DDic.Set(key, set);
    SetShown(_lobby3DDic.Get(key), true);
    if (const Lobby3DBGObject* set = CurrentSet()) SetMainCamera(set->CameraPreset());
    LobbyOptionSwitch(true);
}

void LobbyController::ShowBackground(const std::string& key) {
    // An empty key counts as a change here and clears the sprite, while SetIllustBackground
    // ignores it and keeps its remembered key.
    if (std::exchange(_lastSpriteKey, key) != key) ShowSprite(key);
}

void LobbyController::SetIllustBackground(const std::string& key) {
    if (!key.empty() && std::exchange(_illustBGkey, key) != key) ShowSprite(key);
}

void LobbyController::ShowSprite(const std::string& key) {
    _background->sprite = key.empty() ? nullptr : ResourceManager::Instance()->GetSprite(key);
    if (!_background->sprite) return;
    Backgound2DOnOff(true);
    Fit();
}

void LobbyController::Fit() {
    if (!_background->sprite) return;
    Transform& picture = _background->GetTransform();
    const float viewHeight = _touchAreaController->Camera()->ViewSize(std::abs(picture.LocalPosition().z)).y;
    const Sprite& sprite = *_background->sprite;
    // A sprite is area.w / pixelsPerUnit units high at scale 1. With 2000 pixels at 100 per unit
    // that is 20 units; for a view 10 units high the scale becomes 10 * 100 / 2000 = 0.5. The same
    // factor goes to all axes, so the picture keeps its proportions and its width may differ from
    // the view's.
    picture.SetLocalScale(glm::vec3(viewHeight * sprite.pixelsPerUnit / sprite.area.w));
}

void LobbyController::SetIllustOptionLobby(const std::string& key) {
    // Camera and lights are set before the early returns, so they are right even when the same
    // illustration is asked for again or the key is empty.
    CameraView(true);
    SwitchLights(false);
    if (_illistrationObj && _illistrationObj->Name() == key) return;
    if (_illistrationObj) _illistrationObj->Destroy();
    _illistrationObj = nullptr;
    if (key.empty()) return;

    Canvas* canvas = UIManager::Instance()->GetCanvas(Consts::UICanvasType::UIIllust);
    _illistrationObj = ResourceManager::Instance()->Create(key, &canvas->GetObject(), true);
    if (!_illistrationObj) return;
    // The name is what the check above compares with the next key; without it the same
    // illustration would be destroyed and made anew each time.
    _illistrationObj->SetName(key);
    _illustBGkey = key;
    CharacterOnOff(false);
}

void LobbyController::SwitchLights(bool isOn) {
    for (const Ref<Object>& light : {_customLight, _light, _volume}) SetShown(light, isOn);
}

void LobbyController::LobbyOptionSwitch(bool isOn) {
    Lobby3DBGObject* set = CurrentSet();
    if (set) set->SwitchObject(isOn);
    // A set brings its own lights, so the scene's go the opposite way: with a set, on means scene
    // lights off, and off means scene lights on. Without a set they simply follow isOn.
    SwitchLights(set ? !isOn : isOn);
    CameraView(isOn);
}

void LobbyController::Lobby3DOptionSwitch(bool isOn) {
    Lobby3DBGObject* set = CurrentSet();
    if (!set) return;
    set->SwitchObject(isOn);
    CameraView(isOn);
    // The flat picture goes away whichever way the switch is turned. The scene's own lights are
    // left alone here, unlike in LobbyOptionSwitch.
    Backgound2DOnOff(false);
}

void LobbyController::GachaView(bool isOn) {
    SwitchLights(!isOn);
    CameraView(!isOn);
}

void LobbyController::HideAllObject() {
    IllistrationObjOnOff(false);
    Backgound2DOnOff(false);
    for (Object* set : _bgObjPosition->Children()) set->SetActive(false);
}

void LobbyController::Backgound2DOnOff(bool isOn) { _background->SetActive(isOn); }

void LobbyController::IllistrationObjOnOff(bool isOn) {
    SetShown(CustomLobbyManager::Instance()->IllistrationObj, isOn);
}

void LobbyController::ShowCharacter(const std::string& key, bool appears, const Action& callback,
                                    bool isCostume) {
    // For a costume this also clears _lastCharacterKey, so the model is loaded anew even if the
    // same one was standing there. An empty key ends here, without the callback.
    if (isCostume || key.empty()) RemoveCharacter();
    if (key.empty()) return;

    const std::string modelKey = HeroModels::KeyOf(isCostume ? key : ExtensionMethod::ToCostumeKey(key, key));
    if (modelKey != _lastCharacterKey) {
        LoadCharacter(modelKey, appears, isCostume);
    } else if (_character) {
        // The same model is already up. It may come from the costume page, so its animation is
        // reset and it is hung back before the main camera.
        _touchAreaController->AnimatorRebind();
        Place(isCostume);
    }
    Call(callback);
}

void LobbyController::RemoveCharacter() {
    _appearing.Stop();
    _lastCharacterKey.clear();
    if (!_character) return;
    _touchAreaController->AllSoundOff();
    _character->SetActive(false);
    _character->Destroy();
    _character = nullptr;
}

void LobbyController::LoadCharacter(const std::string& modelKey, bool appears, bool isCostume) {
    RemoveCharacter();
    // Must follow RemoveCharacter, which clears the key.
    _lastCharacterKey = modelKey;
    _loadedCharacters.Add(modelKey);
    // The lobby's scene may not be the active one yet; the model must not go with the one before.
    _character = HeroModels::Create(modelKey, &GetObject());
    if (!_character) {
        if (UIManager::Instance()->GetUIByName("UILobbySetting")) ReportMissingModel();
        return;
    }
    // The touch controller gets the new model before Place asks it for the pivot.
    _touchAreaController->SetTouchAreaObject(_character->Get<TouchAreaObject>());
    Place(isCostume);
    SetDissolve(appears ? 1 : 0);
    if (appears) _appearing.Restart(*this, Appear(GameInfoManager::Instance()->NeedWelcome, 2.5f));
}

void LobbyController::Place(bool isCostume) {
    if (!isCostume) return PlaceBeforeCamera(_characterPos);
    _character->SetParent(_skinCharacterPos, false);
    _character->GetTransform().SetLocalPosition({});
    _character->GetTransform().SetLocalEulerAngles({});
}

void LobbyController::PlaceBeforeCamera(float distance) {
    _character->SetParent(&_mainCam->GetObject(), false);
    // Lowering the model by the pivot's height brings the pivot level with the camera. With a
    // pivot at 1.1 and a distance of 2 the hero stands at (0, -1.1, 2). The half turn below makes
    // it face the camera.
    _character->GetTransform().SetLocalPosition({0, -_touchAreaController->GetTouchAreaPivot().y, distance});
    _character->GetTransform().SetLocalEulerAngles({0, 180, 0});
}

void LobbyController::SetDissolve(float amount) {
    for (Renderer* renderer : _character->GetAllInChildren<Renderer>()) {
        // Starts from the values the renderer already has, so other overrides survive. An amount
        // of 1 is the start of appearing, 0 the hero fully there.
        MaterialValues values = renderer->Overrides();
        values.SetFloat("_DissolveLerp", amount);
        renderer->SetOverrides(std::move(values));
    }
}

Routine LobbyController::Appear(bool isWelcome, float waitSeconds) {
    if (GameInfoManager::Instance()->NeedWelcome) co_await Seconds(waitSeconds);
    for (float amount = 1; amount > 0;) {
        co_await NextFrame();
        // The hero can be gone after a frame's pause, so it is checked before each use.
        if (!_character) co_return;
        // Runs from 1 to 0 in half a second: at 0.02 seconds a frame the amount falls by 0.04,
        // about 25 frames.
        amount = std::max(amount - 2 * Clock::DeltaTime(), 0.0f);
        SetDissolve(amount);
    }
    if (isWelcome) _touchAreaController->PlayLobbyCharacterAnimation(CharacterMainMenuType::Welcome);
}

void LobbyController::ActiveDissolve(bool isWelcome) {
    if (!_character) return;
    _touchAreaController->AnimatorRebind();
    SetDissolve(1);
    // The hero greets if the caller wants it or the lobby's own screen is found. Restart replaces
    // an appearance that is still running, so two never write the amount at once.
    _appearing.Restart(*this, Appear(isWelcome || UIManager::Instance()->GetUIByName("UILobby"), 0.5f));
}

void LobbyController::CharacterOnOff(bool isOn) { SetShown(_character, isOn); }

void LobbyController::SetActiveCharacterTouch(bool isOn) { _touchAreaController->IsTouchActive = isOn; }

void LobbyController::AdllInteractionSoundOff() {
    if (_touchAreaController) _touchAreaController->AllSoundOff();
}

void LobbyController::InitCharacterPosition() {
    if (!_character) return;
    CharacterOnOff(true);
    PlaceBeforeCamera(2);
}

void LobbyController::EndTempCharacterMode() {
    if (_saveLobbyCharacterKey.empty()) return;
    // The hero may have changed clothes meanwhile.
    const std::string art = HeroModels::ArtOf(std::exchange(_saveLobbyCharacterKey, {}));
    const std::string hero = TableManager::Instance()->Costume_Table().GetOriginalTid(art);
    ShowCharacter(hero.empty() ? art : hero, true, {}, false);
}

void LobbyController::SetMainCamera(const lobbyCameraSetting& preset) {
    CameraSetting setting;
    setting.SetSetting(preset);
    // A perspective preset need not carry a meaningful orthographic size, so the camera keeps its
    // own.
    if (!preset.IsOrthographic) setting.OrthographicSize = _mainCam->orthographicSize;
    setting.ApplyTo(*_mainCam);
    // Remembered for heroes loaded later. One that already stands is moved in depth and centred,
    // while its height, which comes from its own pivot, stays.
    _characterPos = preset.CharacterPos;
    if (!_character) return;
    Transform& hero = _character->GetTransform();
    hero.SetLocalPosition({0, hero.LocalPosition().y, _characterPos});
}

void LobbyController::CameraView(bool isOn) { _mainCam->SetEnabled(isOn); }

void LobbyController::SwithCamera(bool useUiCamera) {
    const bool isLent = _mainCam->overlay;
    if (!useUiCamera && !isLent) return;
    // Stored at the start of a loan only. A second call with true must not overwrite it with the
    // costume page's view, or giving the camera back would restore the wrong one.
    if (!isLent) _ownView.SetSetting(*_mainCam);
    _uisubCam->GetObject().SetActive(useUiCamera);
    SwitchLights(useUiCamera);
    _uisubCam->GetObject().SetTag(useUiCamera ? "MainCamera" : "Untagged");
    _mainCam->GetObject().SetTag(useUiCamera ? "Untagged" : "MainCamera");
    _mainCam->overlay = useUiCamera;
    // Removed on both ways, so that repeated calls leave the camera in the stack at most once.
    std::erase(_uisubCam->stack, _mainCam);
    UIManager::Instance()->ChangeSkinPageUI(useUiCamera);
    ToggleSpecificLayers(*_mainCam, !useUiCamera);
    if (!useUiCamera) {
        _uisubCam->fieldOfView = 60;
        return _ownView.ApplyTo(*_mainCam);
    }
    _uisubCam->stack.push_back(_mainCam);
    _uisubCam->fieldOfView = SkinPageFieldOfView;
    _mainCam->GetTransform().SetLocalEulerAngles(_skinCamSetting._rotation);
    SetMainCameraValues();
}

void LobbyController::SetMainCameraValues() {
    const auto* model = _character ? _character->Get<UICharacterModelObject>() : nullptr;
    const float pivot = model && model->ModelPivot ? model->ModelPivot->GetTransform().LocalPosition().y : 0;
    const glm::vec3 place = _skinCamSetting._position;
    // The height is built from the model's pivot, not taken from _position.y: a pivot at 1.2 and
    // _yValue 0.3 give 1.5. Without a model or pivot it is _yValue alone.
    _mainCam->GetTransform().SetLocalPosition({place.x, pivot + _skinCamSetting._yValue, place.z});
    _mainCam->fieldOfView = _skinCamSetting._fieldOfView;
    _skinCamSetting.UpdateResultCmaPos(*_mainCam);
}

void LobbyController::ToggleSpecificLayers(Camera& camera, bool add) {
    for (const int layer : {Consts::Layer::UI, Consts::Layer::UITop, Consts::Layer::UIPopup})
        camera.ShowLayer(layer, add);
}

void LobbyController::SetCameraLobbyFOV() { _mainCam->fieldOfView = _maincamFOV; }

void LobbyController::ReSettingCameraFOV() { _maincamFOV = _mainCam->fieldOfView; }

void LobbyController::SetCameraSkinFOV() {
    // Acts on whichever camera is the main one at the moment, which need not be _mainCam.
    if (Camera* camera = Camera::Main()) camera->fieldOfView = SkinPageFieldOfView;
}
