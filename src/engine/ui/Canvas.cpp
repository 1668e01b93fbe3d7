/*
 * Holds a canvas's scaling and its place among other canvases, and ties it to the UI system while
 * it is enabled. The painter is made at the first Paint and dropped on disabling, so a canvas
 * enabled again is drawn from nothing. The setters mark the transform as changed, because mode,
 * reference size and match all bear on the scale.
 */
#include "engine/ui/Canvas.h"

#include "engine/ui/CanvasPainter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"
#include "engine/window/Screen.h"

#include <cmath>

void Canvas::SetMode(CanvasMode to) {
    mode = to;
    GetTransform().Changed();
}

void Canvas::SetReferenceSize(glm::vec2 size) {
    referenceSize = size;
    GetTransform().Changed();
}

void Canvas::SetMatch(float to) {
    match = to;
    GetTransform().Changed();
}

float Canvas::ScaleFactor() const {
    const Canvas& root = Root();
    if (root.mode == CanvasMode::World || root.referenceSize.x <= 0 || root.referenceSize.y <= 0) return 1;
    // On a screen of 3840x1080 with a reference of 1920x1080 the ratios are 2 and 1: match 0 gives
    // 2, match 1 gives 1, and match 0.5 about 1.41.
    const glm::vec2 ratio = Screen::Size() / root.referenceSize;
    return std::pow(ratio.x, 1 - root.match) * std::pow(ratio.y, root.match);
}

bool Canvas::IsRoot() const {
    const Object* parent = GetObject().Parent();
    return !parent || !parent->GetInParent<Canvas>();
}

const Canvas& Canvas::Root() const {
    const Canvas* root = this;
    for (const Object* object = GetObject().Parent(); object; object = object->Parent())
        if (const Canvas* above = object->Get<Canvas>()) root = above;
    return *root;
}

void Canvas::Paint() {
    if (!_painter) _painter = std::make_unique<CanvasPainter>();
    _painter->Update(*this);
}

Canvas::Canvas() = default;
Canvas::~Canvas() = default;

void Canvas::OnEnabled() {
    RectTransform::Of(GetObject());
    GetTransform().Changed();  // what lies below it may have been measured before
    UiSystem::Current().Add(*this);
}

void Canvas::OnDisabled() {
    UiSystem::Current().Remove(*this);
    _painter.reset();
}
