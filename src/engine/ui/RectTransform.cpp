/*
 * Turns anchors, pivot and offsets into a real rectangle and a local pose, and back again. Setters
 * store a value and mark the transform as changed; asking for `Area` makes the transform bring
 * itself up to date, which runs `Place`, and that reads the parent's area in the same way. `Moved`
 * goes the other way when the transform itself is moved. Screen points are brought into the
 * rectangle's own space, where the pivot is the origin.
 */
#include "engine/ui/RectTransform.h"

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"

#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

RectTransform& RectTransform::Of(Object& object) {
    RectTransform* found = Find(object);
    return found ? *found : object.Add<RectTransform>();
}

RectTransform* RectTransform::Parent() const {
    const Object* parent = GetObject().Parent();
    return parent ? Find(*parent) : nullptr;
}

const UiParts& RectTransform::Parts() const {
    const Object& object = GetObject();
    if (_partsVersion != object.ComponentsVersion()) {
        _partsVersion = object.ComponentsVersion();
        _parts = {.canvas = object.Get<Canvas>(),
                  .group = object.Get<CanvasGroup>(),
                  .mask = object.Get<Mask>(),
                  .graphic = object.Get<Graphic>(),
                  .gradient = object.Get<GradientEffect>(),
                  .shadow = object.Get<ShadowEffect>(),
                  .selectable = object.Get<Selectable>(),
                  .layout = object.Get<LayoutGroup>(),
                  .element = object.Get<LayoutElement>(),
                  .fitter = object.Get<ContentSizeFitter>()};
    }
    return _parts;
}

void RectTransform::Set(glm::vec2& field, glm::vec2 value) {
    // Writing the same value again leaves the transform unmarked, so a repeated layout causes no
    // new placement.
    if (field == value) return;
    field = value;
    GetTransform().Changed();
}

void RectTransform::SetAnchors(glm::vec2 min, glm::vec2 max) {
    SetAnchorMin(min);
    SetAnchorMax(max);
}

void RectTransform::SetAnchoredPosition(glm::vec2 position) { Set(anchoredPosition, position); }

glm::vec2 RectTransform::OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
glm::vec2 RectTransform::OffsetMax() const { return anchoredPosition + sizeDelta * (1.0f - pivot); }

void RectTransform::SetOffsets(glm::vec2 min, glm::vec2 max) {
    SetSizeDelta(max - min);
    // The pivot lies at its share of the way between the two offsets. `Stretch(10)` gives a
    // `sizeDelta` of -20 and, with the pivot at 0.5, an anchored position of 10 - 20 * 0.5 = 0.
    SetAnchoredPosition(min + (max - min) * pivot);
}

void RectTransform::Stretch(float margin) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets(glm::vec2(margin), glm::vec2(-margin));
}

void RectTransform::SetSize(glm::vec2 size) {
    // Takes off what the anchors already span: for a width of 300 in a parent of 800 with anchors
    // at 0 and 0.5, `sizeDelta` becomes -100. Without a parent rectangle it is the size itself.
    SetSizeDelta(size - ParentArea().size * (anchorMax - anchorMin));
}

Rect RectTransform::ParentArea() const {
    const RectTransform* parent = Parent();
    return parent ? parent->Area() : Rect();
}

const Rect& RectTransform::Area() const {
    GetTransform().LocalToWorld();  // places the rectangle if anything has changed
    return _area;
}

void RectTransform::Place(glm::vec3& localPosition, glm::quat& localRotation, glm::vec3& localScale) {
    const Canvas* canvas = Parts().canvas;
    // A root canvas on the screen ignores its anchors and fills the screen, and the parent's pose
    // is cancelled out. At 1920 x 1080 with a scale of 2 its area is 960 x 540, so children work
    // in scaled units.
    if (canvas && canvas->Mode() != CanvasMode::World && canvas->IsRoot()) {
        const float scale = canvas->ScaleFactor();
        _area.size = Screen::Size() / scale;
        const Transform* parent = GetTransform().Parent();
        const glm::vec3 centre(Screen::Size() * pivot, 0);
        localPosition = parent ? parent->InverseTransformPoint(centre) : centre;
        localRotation = parent ? glm::inverse(parent->Rotation()) : glm::quat(1, 0, 0, 0);
        localScale = glm::vec3(scale) / (parent ? parent->Scale() : glm::vec3(1));
    } else {
        // For a parent 800 wide with its pivot in the middle, `around.min.x` is -400. Anchors 0
        // and 1 with a `sizeDelta` of -20 give a width of 780, and an anchored position of 0 puts
        // a middle pivot at -400 + 400 = 0. Depth, rotation and scale stay as they are.
        const Rect around = ParentArea();
        _area.size = around.size * (anchorMax - anchorMin) + sizeDelta;
        const glm::vec2 place =
            around.min + around.size * glm::mix(anchorMin, anchorMax, pivot) + anchoredPosition;
        localPosition.x = place.x;
        localPosition.y = place.y;
    }
    _area.min = -_area.size * pivot;
}

void RectTransform::Moved(glm::vec3 localPosition) {
    const Rect around = ParentArea();
    // Solves the sum in `Place` for the anchored position, so the two must change together.
    anchoredPosition =
        glm::vec2(localPosition) - around.min - around.size * glm::mix(anchorMin, anchorMax, pivot);
}

bool RectTransform::TellSize() {
    const glm::vec2 size = Size();
    if (size == _toldSize) return false;
    // Noted before the event, so a handler that calls this again raises it only if the size has
    // changed once more.
    _toldSize = size;
    SizeChanged.Raise();
    return true;
}

std::array<glm::vec3, 4> RectTransform::WorldCorners() const {
    const Rect& area = Area();
    const glm::vec2 max = area.Max();
    const Transform& transform = GetTransform();
    return {transform.TransformPoint({area.min, 0}), transform.TransformPoint({area.min.x, max.y, 0}),
            transform.TransformPoint({max, 0}), transform.TransformPoint({max.x, area.min.y, 0})};
}

std::optional<glm::vec2> RectTransform::ScreenToLocal(glm::vec2 screenPoint) const {
    const Transform& transform = GetTransform();
    const Canvas* canvas = GetObject().GetInParent<Canvas>();
    if (canvas) canvas = &canvas->Root();
    const glm::mat4& toWorld = transform.LocalToWorld();
    // A scale of zero flattens the rectangle, and then there is no inverse to go back through.
    if (glm::determinant(toWorld) == 0) return std::nullopt;
    // Outside world canvases `Place` sets the root in screen pixels, so a screen point already is
    // a world point.
    if (!canvas || canvas->Mode() != CanvasMode::World)
        return glm::vec2(transform.InverseTransformPoint({screenPoint, 0}));

    const Camera* camera = canvas->camera ? canvas->camera.Get() : Camera::Main();
    if (!camera) return std::nullopt;
    const Ray ray = camera->ScreenRay(screenPoint);
    const glm::mat4 toLocal = glm::inverse(toWorld);
    const glm::vec3 origin = toLocal * glm::vec4(ray.origin, 1);
    // The 0 keeps the translation out of a direction.
    const glm::vec3 direction = toLocal * glm::vec4(ray.direction, 0);
    // The rectangle lies in the plane z = 0, which the ray meets at -origin.z / direction.z: from
    // -10 with a direction of 2, that is 5. A parallel ray never meets it, and a negative value
    // lies behind the ray's start.
    if (direction.z == 0 || -origin.z / direction.z < 0) return std::nullopt;
    return glm::vec2(origin - direction * (origin.z / direction.z));
}

bool RectTransform::ContainsScreenPoint(glm::vec2 screenPoint) const {
    const auto point = ScreenToLocal(screenPoint);
    return point && Area().Contains(*point);
}
