#pragma once

#include "core/pools/ObjectPool.h"
#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "engine/ui/Button.h"

#include <functional>
#include <string>
#include <vector>

class Camera;
class CanvasGroup;
class RectTransform;

// One entry of a radial menu.
struct ImageMenuData {
    std::string Key;  // of its picture
    std::function<void()> ButtonEvent;
};

// Buttons that fan out around something in the world, and stay with it on the screen.
class ImageMenuController final : public Component {
public:
    void EnableMenu(const std::vector<ImageMenuData>& entries, Object& target);
    void DisableMenu();

    void OnLateFrame() override;

    FIELDS(ImageMenuController, _view, _origin, _gapAngle, _distance, _rotationAngle, _rotationStartAngle,
           _time, _curve)
    OPTIONAL_FIELDS(ImageMenuController, _canvasGroup, _camera, _canvas)

private:
    void AddItem(const ImageMenuData& entry);
    void ShowOpening(float opened) const;

    Ref<RectTransform> _view;  // holds and turns the items
    Ref<Button> _origin;       // what an item is copied from; its first child shows the picture
    float _gapAngle = 20;
    float _distance = 2;
    float _rotationAngle = 180;
    float _rotationStartAngle = -180;
    float _time = 0.5f;
    Curve _curve = Curve::Linear();
    Ref<CanvasGroup> _canvasGroup;
    Ref<Camera> _camera;
    Ref<RectTransform> _canvas;

    Ref<Object> _target;
    ObjectPool<Button> _pool;
    std::vector<Ref<Button>> _items;
    RoutineSlot _opening;
};
