#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Component.h"
#include "scenes/lobby/CameraSetting.h"

#include <functional>
#include <string>
#include <vector>

class Camera;
class SpriteRenderer;
class TouchAreaController;

// A set that the lobby can stand in. It brings its own lights and says where the camera goes.
class Lobby3DBGObject final : public Component {
public:
    void SwitchObject(bool isOn);
    const lobbyCameraSetting& CameraPreset() const { return _lobbycamerasetting; }

    FIELDS(Lobby3DBGObject, _switchObject, _lobbycamerasetting)

private:
    std::vector<Ref<Object>> _switchObject;
    lobbyCameraSetting _lobbycamerasetting;
};

// The lobby's world behind its screens: a set or a picture with one hero before it, or an illustration in
// place of both. The player's presets say which; the screens of heroes borrow the hero's place and the
// camera.
//
// An empty key takes away what was shown.
class LobbyController final : public Component {
public:
    using Action = std::function<void()>;

    static LobbyController* Instance() { return _instance; }
    void OnCreated() override;
    void OnDestroyed() override;
    // Forgets the sets that were loaded.
    void Clear() { _lobby3DDic.clear(); }

    // What is behind the hero.
    void SetBackground3D(const std::string& key);
    void SetBackground2D(const std::string& key) { ShowBackground(key); }
    void ShowBackground(const std::string& key);
    void SetIllustOptionLobby(const std::string& key);
    void SetIllustBackground(const std::string& key);
    // Switches the camera and the lights: those of the set, or without one the scene's own.
    void LobbyOptionSwitch(bool isOn);
    void Lobby3DOptionSwitch(bool isOn);
    void GachaView(bool isOn);
    void HideAllObject();
    void HideLobbyBG() { HideAllObject(); }
    void Backgound2DOnOff(bool isOn);
    void IllistrationObjOnOff(bool isOn);
    // Makes the picture as high as the view.
    void Fit();

    // The hero. A key is a hero's id or that of a model; with `isCostume` the model stands on the page of
    // costumes and wears what the key says.
    void SetCharacter(const std::string& key, bool isCostume) { ShowCharacter(key, true, {}, isCostume); }
    void ShowCharacter(const std::string& key, bool appears, const Action& callback, bool isCostume);
    void ShowCharacaterToUICharacter(const std::string& key, const Action& callback) {
        ShowCharacter(key, false, callback, false);
    }
    // Lets the hero appear once more.
    void ActiveDissolve(bool isWelcome);
    void CharacterOnOff(bool isOn);
    void SetActiveCharacter(bool isOn) { CharacterOnOff(isOn); }
    void SetActiveCharacterTouch(bool isOn);
    void InitCharacterPosition();
    // Between these two, others may show whom they like.
    void StartTempCharacterMode() { _saveLobbyCharacterKey = _lastCharacterKey; }
    void EndTempCharacterMode();
    bool IsTempCharacterMode() const { return !_saveLobbyCharacterKey.empty(); }
    void AdllInteractionSoundOff();
    Object* Character() const { return _character; }
    ::TouchAreaController* TouchAreaController() const { return _touchAreaController; }

    // The camera.
    Camera* MainCam() const { return _mainCam; }
    void SetMainCamera(const lobbyCameraSetting& preset);
    void CameraView(bool isOn);
    // On the page of costumes the main camera draws its hero over the picture of the screens' camera. Given
    // back, it stands and sees as before.
    void SwithCamera(bool useUiCamera);
    static void ToggleSpecificLayers(Camera& camera, bool add);
    void SetCameraLobbyFOV();
    void ReSettingCameraFOV();
    static void SetCameraSkinFOV();
    void SetSkinPageCamera(bool isSkinPage) { CameraView(!isSkinPage); }
    void SetMainCameraValues();
    void SetSkinCam() { _skinCamSetting.SetCamera(*_mainCam); }

    FIELDS(LobbyController, _mainCam, _light, _skinCharacterPos, _bgObjPosition, _touchAreaController,
           _skinCamSetting, _characterPos, _background)
    OPTIONAL_FIELDS(LobbyController, _customLight, _volume)

private:
    Lobby3DBGObject* CurrentSet() const;
    void SwitchLights(bool isOn);
    void ShowSprite(const std::string& key);
    void RemoveCharacter();
    void LoadCharacter(const std::string& modelKey, bool appears, bool isCostume);
    void Place(bool isCostume);
    void PlaceBeforeCamera(float distance);
    void SetDissolve(float amount);
    Routine Appear(bool isWelcome, float waitSeconds);

    static inline Ref<LobbyController> _instance;

    Ref<Object> _customLight;
    Ref<Object> _light;
    Ref<Object> _volume;
    Ref<Object> _skinCharacterPos;
    Ref<Object> _bgObjPosition;  // the sets stand below it
    Ref<::TouchAreaController> _touchAreaController;
    SkinCameraSetting _skinCamSetting;
    float _characterPos = 2;  // how far before the camera the hero stands
    Ref<SpriteRenderer> _background;

    Ref<Camera> _mainCam;
    Ref<Camera> _uisubCam;
    float _maincamFOV = 60;
    CameraSetting _ownView;  // while the page of costumes has the main camera

    OrderedMap<std::string, Ref<Object>> _lobby3DDic;
    std::string _last3DObjKey;
    std::string _lastSpriteKey;
    std::string _illustBGkey;
    Ref<Object> _illistrationObj;

    Ref<Object> _character;
    std::string _lastCharacterKey;
    std::string _saveLobbyCharacterKey;
    OrderedSet<std::string> _loadedCharacters;
    RoutineSlot _appearing;
};
