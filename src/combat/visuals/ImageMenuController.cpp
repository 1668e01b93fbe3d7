/*
 * Takes buttons from a pool, fans them out with a tween and, each late frame, moves the menu to
 * where its target appears on the canvas. Opening always closes the former menu first, so its
 * buttons are back in the pool before new ones are taken.
 */
#include "combat/visuals/ImageMenuController.h"

#include "combat/units/AIModule.h"
#include "core/ResourceManager.h"
#include "engine/animation/Tween.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

void ImageMenuController::EnableMenu(const std::vector<ImageMenuData>& entries, Object& target) {
    if (!_pool.IsInit()) _pool.Initialize(_origin);
    DisableMenu();
    _target = &target;
    for (const ImageMenuData& entry : entries) AddItem(entry);
    SetActive(true);
    // The end is exactly 1, whatever value the curve has there.
    const auto open = [this](float share) { ShowOpening(share < 1 ? _curve(share) : 1); };
    _opening.Restart(*this, Tween(_time, Clock::DeltaTime, open));
}

void ImageMenuController::AddItem(const ImageMenuData& entry) {
    Button& item = *_items.emplace_back(_pool.GetObject(&_view->GetObject()));
    // A button from the pool may still carry the handler of its former entry.
    item.OnClick.RemoveAll(this);
    if (entry.ButtonEvent) item.OnClick.Add(this, entry.ButtonEvent);
    const auto children = item.GetObject().Children();
    if (Image* picture = children.empty() ? nullptr : children.front()->Get<Image>()) {
        picture->sprite = ResourceManager::Instance()->GetSprite(entry.Key);
        picture->SetNativeSize();
    }
    item.SetActive(true);
}

void ImageMenuController::ShowOpening(float opened) const {
    if (_canvasGroup) _canvasGroup->alpha = opened;
    _view->GetTransform().SetLocalEulerAngles({0, 0, Lerp(_rotationStartAngle, _rotationAngle, opened)});
    float angle = 0;
    for (const Ref<Button>& item : _items) {
        // Each item takes the menu's own rotation, so its picture stays upright while the view
        // turns.
        item->GetTransform().SetRotation(GetTransform().Rotation());
        // With a gap of 20 and a distance of 2, the items stand at 0, 20 and 40 degrees, 1 away
        // when half open. The clamp keeps a curve that overshoots from pushing them past the
        // distance.
        item->GetTransform().SetLocalPosition(Euler({0, 0, angle}) *
                                              glm::vec3(Clamp01(opened) * _distance, 0, 0));
        angle += _gapAngle;
    }
}

void ImageMenuController::DisableMenu() {
    for (const Ref<Button>& item : std::exchange(_items, {})) {
        item->SetActive(false);
        _pool.Dispose(item);
    }
    SetActive(false);
}

void ImageMenuController::OnLateFrame() {
    auto* rect = Get<RectTransform>();
    if (!rect || !_target || !_camera || !_canvas) return;
    const glm::vec2 seen = _camera->WorldToViewport(_target->GetTransform().Position());
    // Viewport places run from 0 to 1, so 0.75 across a canvas 1920 wide is 480 right of its
    // centre.
    rect->SetAnchoredPosition((seen - 0.5f) * _canvas->Size());
}
