#pragma once

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Volume.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "ui/lists/ScrollCell.h"

#include <deque>
#include <string>
#include <vector>

// Small parts of the developers' test scenes.

// Reads out how long frames take. It hides itself until somebody shows it.
class FPS_Check final : public Component {
public:
    void OnCreated() override { SetActive(false); }
    void OnFrame() override;

private:
    float _deltaTime = 0;
};

// Keeps markers at the same size on the screen and turned to the camera.
class CameraFixScaler {
public:
    void Init(Camera* camera) { _camera = camera; }
    void AddTran(Object* marker);
    void RemoveTran(const Object* marker);
    void UpdateTramsform() const;

private:
    float _baseDistance = 10;  // where a marker has its own size
    Ref<Camera> _camera;
    std::vector<Ref<Object>> _markers;
};

// Plays a state with P and "Reverse" with R.
class TestAnimation final : public Component {
public:
    void OnClickPlay() { _animator->Play(_name, 0, 0.0f); }
    void OnClickRevPlay() { _animator->Play("Reverse", 0, 0.0f); }
    void OnClickClose() { SetActive(false); }

    void OnFrame() override;

    FIELDS(TestAnimation, _animator, _name)
    OPERATIONS(TestAnimation, OnClickPlay, OnClickRevPlay, OnClickClose)

private:
    Ref<Animator> _animator;
    std::string _name;
};

// Sizes its object by its distance before the camera.
class TestCamera final : public Component {
public:
    void OnFrame() override;
    FIELDS(TestCamera, _main, _baseDistancs)

private:
    Ref<Camera> _main;
    float _baseDistancs = 10;
};

// Switches the effects of a post-processing profile, and steps through the shadows of a light.
class Tespp final : public Component {
public:
    AssetRef<VolumeProfile> _profile;
    Ref<Light> _light;
    Ref<Button> _splitToningBt, _colorAdjustmentsButton, _tonemappingBt, _shadowBt;
    FIELDS(Tespp, _profile, _splitToningBt, _colorAdjustmentsButton, _tonemappingBt, _shadowBt)
    OPTIONAL_FIELDS(Tespp, _light)

    void OnStarted() override;

private:
    void BindEffect(Button& button, bool& active, const std::string& label);
    void NextShadow();

    std::size_t _shadow = 0;
};

// A cell of a test list: shows its number, in a new colour each time.
class TestCell final : public ScrollCell {
public:
    void UpdateCellData(int dataIndex) override;
    FIELDS(TestCell, _tmp, _icon)

private:
    Ref<Text> _tmp;
    Ref<Image> _icon;
};

class TestPopup final : public Component {
public:
    void OpenPopup(const std::string& title, const std::string& context);
    void ClosePopup() { _animator->Play("DisableTestPopup"); }
    void DisablePopupAnimation();  // its closing animation has ended

    void OnStarted() override { _closeButton->OnClick.Add(this, &TestPopup::ClosePopup); }

    FIELDS(TestPopup, _title, _context, _closeButton, _animator)
    OPERATIONS(TestPopup, DisablePopupAnimation)

private:
    Ref<Text> _title;
    Ref<Text> _context;
    Ref<Button> _closeButton;
    Ref<Animator> _animator;
};

// Opens numbered test pop-ups, one after the other.
class TestPopupManager final : public Component {
public:
    static TestPopupManager* Instance() { return _instance; }

    void OpenPopup();
    // The open one has gone: the next may come.
    void PoolCheck();

    void OnStarted() override { _instance = this; }

    FIELDS(TestPopupManager, _origin, _title, _context)
    OPERATIONS(TestPopupManager, OpenPopup)

private:
    static inline Ref<TestPopupManager> _instance;

    Ref<TestPopup> _origin;
    Ref<TestPopup> _active;
    std::string _title;
    std::string _context;
    int _index = 0;
    int _waiting = 0;
};
