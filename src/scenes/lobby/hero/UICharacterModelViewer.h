#pragma once

#include "scenes/lobby/hero/UICharacterModelObject.h"

#include <string>

class Camera;
class UICharacterModel;

// The rig that carries the main camera on a hero's screen. It glides to a place for each tab, and on some
// tabs the player turns it around the hero and zooms.
//
// Of its three objects each hangs on the one before: the first shifts the pivot, the second turns around it,
// and the third is where the camera stands.
class UICharacterModelViewer final : public Component {
public:
    // Notes where the camera belongs; `Close` puts it back there.
    void CameraInitSetting();
    void Show();
    void Close();
    static void ShowModel(bool isOn);
    void InitCamera();
    UICharacterModel& UIModel();
    void ChangeModel(const std::string& tid);

    // While the camera glides, the keys are taken away and it can't be turned or zoomed.
    void ChangeCameraSettingToTabType(CharacterMainMenuType type, bool isSmooth, bool isTestZoom);
    void StopCameraMoveToTabCo();
    bool IsCameraCoroutineActive() const { return _cameraMoveToTabCo.Running(); }

    // A drag: the camera gathers speed, and comes to rest by itself.
    void AddRotateToX(float value);
    void AddRotateToY(float value);
    void AddZoom(float value);
    void AddRotateToXUseZoom(float value) { AddPitchAtOnce(0.5f * value); }
    void AddRotateToYUseZoom(float value) { AddPitchAtOnce(_cameraRotXSpeed * value); }
    void AddRotateCoInit();
    void UpdateCameraPos(bool isIgnoreLookCharacter);

    // Keeps applying one tab's place, for whoever tunes it.
    void OnClickTestUpdateButton();

    void OnFrame() override;
    void OnDisabled() override { StopCameraMoveToTabCo(); }

    FIELDS(UICharacterModelViewer, _cameraPivotPos, _cameraPivotRot, _cameraPos, _tabCameraSettingDict,
           _cameraRotXSpeed, _cameraRotYSpeed, _rowMaxAngle, _highMaxAngle, _tabChangeTimeMul, _zoomSpeed,
           _minZoomValue, _maxZoomValue, _testType)
    OPTIONAL_OPERATIONS(UICharacterModelViewer, OnClickTestUpdateButton)

private:
    // How a drag turns the camera about one axis: its effect swells and then dies away, within 0.2 s each.
    struct Spin {
        float input = 0;
        bool isPushed = false;
        bool wasPushed = false;
        float elapsed = 0;
        RoutineSlot routine;

        // The input as far as it counts in this frame.
        float Step();
    };

    // Where a glide ends.
    struct View {
        glm::vec3 position;
        glm::vec3 angles;
        glm::vec3 margin;
        float fieldOfView;
    };

    Camera* MainCamera();
    const UICharacterModelObject* Model() const;
    void SetCamera(bool isOn);
    bool CanMove() const { return _cameraMoveAble && !IsCameraCoroutineActive(); }
    const CameraSetting* SettingOf(CharacterMainMenuType type) const;
    glm::vec3 MarginAt(const CameraSetting& setting, float fieldOfView) const;
    void SetCameraSettingToTabType(CharacterMainMenuType type, bool isSmooth);
    Routine Glide(View target, bool isSmooth);
    void Approach(const View& target, float share);
    bool HasReached(const View& target) const;
    void HoldInput(bool holds);
    void Push(Spin& spin, float value, Routine (UICharacterModelViewer::*turn)());
    Routine TurnPitch();
    Routine TurnYaw();
    void AddPitch(float degrees);
    void AddPitchAtOnce(float degrees);
    Routine RepeatTestView();

    Ref<Object> _cameraPivotPos;
    Ref<Object> _cameraPivotRot;
    Ref<Object> _cameraPos;
    UICharacterModelCameraSetting _tabCameraSettingDict;
    float _cameraRotXSpeed = 0.5f;
    float _cameraRotYSpeed = 1;
    float _rowMaxAngle = 45;    // how far it looks down
    float _highMaxAngle = 273;  // and up: 87 degrees
    float _tabChangeTimeMul = 2;
    float _zoomSpeed = 10;  // of the wheel
    float _minZoomValue = 30;
    float _maxZoomValue = 60;
    CharacterMainMenuType _testType{};

    Ref<UICharacterModel> _uiModel;
    Ref<Camera> _mainCamera;
    Ref<Object> _mainCameraOriginParent;
    CameraSetting _mainCameraOriginsetting;
    glm::vec3 _cameraMargin{0};  // what the camera looks at, beside the model's pivot
    bool _cameraMoveAble = false;
    CharacterMainMenuType _currentTabType = CharacterMainMenuType::Info;
    Spin _pitch;
    Spin _yaw;
    RoutineSlot _cameraMoveToTabCo;
    bool _holdsInput = false;
    bool _testZoomOn = false;
    RoutineSlot _testCo;
};
