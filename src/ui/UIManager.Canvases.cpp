/*
 * Builds the canvas tree and keeps its canvases in one dictionary, which lookups by name, type and
 * layer read. Filling it comes first: the layout pass walks it, and the services are then searched
 * for under the same root. The setters for scale, activity, plane distance and camera go through
 * it too and skip canvases that are gone. The canvas of illustrations stands apart, with an order
 * and mode set separately.
 */
#include "ui/UIManager.h"
#include "engine/content/Template.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"
#include "scenes/lobby/CameraSetting.h"

namespace {

constexpr std::string_view CanvasSuffix = "Canvas";
constexpr const char* IllustCanvas = "UIIllust";  // has an order of its own

}  // namespace

void UIManager::Init(const Template& root) {
    _root = &root.Instantiate(&GetObject());
    for (Canvas* canvas : _root->GetAllInChildren<Canvas>()) {
        // "UIPopupCanvas" has 13 characters; without the 6 of the suffix it is filed as "UIPopup".
        // A name without the suffix is filed whole.
        std::string name = canvas->Name();
        if (name.ends_with(CanvasSuffix)) name.resize(name.size() - CanvasSuffix.size());
        _canvasDict.Add(name, canvas);
    }
    SetupCanvasMatch();
    if (const Object* models = _root->Find("UIModelBG")) _skinCamera = models->GetInChildren<Camera>();
    InitServices();
    // A window can change its shape.
    if (const Canvas* canvas = GetCanvas("UI"))
        RectTransform::Of(canvas->GetObject()).SizeChanged.Add(this, &UIManager::SetupCanvasMatch);
}

// Wide screens keep the height of the design, narrow ones its width.
void UIManager::SetupCanvasMatch() {
    constexpr float designAspect = 16.0f / 9;
    constexpr int step = 1000;
    // 2400 by 1080 is about 2.22 and gives 1; 1024 by 768 is about 1.33 and gives 0.
    const float match = Screen::Aspect() >= designAspect ? 1 : 0;
    int order = 0;
    for (const auto& [name, canvas] : _canvasDict) {
        if (name != IllustCanvas && canvas) {
            canvas->sortingOrder = order;
            canvas->SetMatch(match);
        }
        // Skipped canvases use up a step as well, so the third in the dictionary gets 2000
        // whatever the first two are.
        order += step;
    }
}

Canvas* UIManager::GetCanvas(const std::string& name) const {
    const Ref<Canvas>* canvas = _canvasDict.Find(name);
    return canvas ? canvas->Get() : nullptr;
}

Canvas* UIManager::GetCanvas(Consts::UICanvasType type) const {
    using enum Consts::UICanvasType;
    return GetCanvas(NameOf(type == UIClickEffect || type == UIFade ? UITop : type));
}

Canvas* UIManager::GetUIFadeCanvas() const { return GetCanvas("UIFade"); }

Canvas* UIManager::GetCanvasOfLayer(int layer) const {
    for (const auto& [name, canvas] : _canvasDict)
        if (canvas && canvas->GetObject().Layer() == layer) return canvas;
    // A layer that no living canvas has falls back to the general canvas, which can itself be
    // null.
    return GetCanvas(Consts::UICanvasType::UI);
}

void UIManager::SetCanvasMatch(float match) {
    for (const auto& [name, canvas] : _canvasDict)
        if (canvas) canvas->SetMatch(match);
}

void UIManager::ActivateCanvas(bool active) {
    for (const auto& [name, canvas] : _canvasDict)
        if (canvas) canvas->SetActive(active);
}

void UIManager::UpdateCanvasPlaneDistance(float distance) {
    for (const auto& [name, canvas] : _canvasDict)
        if (canvas) canvas->planeDistance = distance;
}

void UIManager::UpdateCanvasRenderCamera(Camera* camera) {
    for (const auto& [name, canvas] : _canvasDict)
        if (canvas) canvas->camera = camera;
}

// Copies where the game looks from to the main camera.
void UIManager::SetModelCamera(const CameraSetting& setting) {
    if (Camera* camera = Camera::Main()) setting.ApplyTo(*camera);
}

void UIManager::ChangeSkinPageUI(bool isChange) {
    // SetupCanvasMatch counts up from 0 and leaves this canvas out, so -10 stays below the others
    // even after a change of window size.
    constexpr int behindTheOthers = -10;
    Canvas* illustrations = GetCanvas(IllustCanvas);
    const Canvas* common = GetCanvas(Consts::UICanvasType::UI);
    if (!illustrations || !common) return;
    illustrations->SetMode(isChange ? CanvasMode::Camera : common->Mode());
    if (isChange)
        illustrations->camera = _skinCamera;
    else
        illustrations->sortingOrder = behindTheOthers;
}

void UIManager::UpdateClickEffectCanvasRenderCamera(Camera* camera) {
    if (Canvas* canvas = GetCanvas("UIClickEffect")) canvas->camera = camera;
}
