/*
 * Fades an overlay in and out around a load and keeps the callbacks until their moment comes. Both
 * fades share one slot, so a new one replaces the other and goes on from the current alpha; a full
 * fade takes a third of a second.
 */
#include "ui/screens/LoadingCanvas.h"

#include "engine/ui/Canvas.h"

namespace {

constexpr float CanvasFadesPerSecond = 3;

void AddIfAny(Event<>& event, std::function<void()> callback) {
    if (callback) event.Add(std::move(callback));
}

}  // namespace

void LoadingCanvas::LoadingStart(std::function<void()> loadStartCallBack,
                                 std::function<void()> loadEndCallBack) {
    AddIfAny(_loadStart, std::move(loadStartCallBack));
    AddIfAny(_loadEnd, std::move(loadEndCallBack));
    _obj->SetActive(true);
    _fade.Restart(*this, FadeIn());
}

void LoadingCanvas::LoadEnd(std::function<void()> loadEndCallBack) {
    AddIfAny(_loadEnd, std::move(loadEndCallBack));
    // Emptied before it is raised, so a callback that starts another load can add to a fresh list.
    std::exchange(_loadEnd, {}).Raise();
    _fade.Restart(*this, FadeOut());
}

Routine LoadingCanvas::FadeIn() {
    while (_canvasGroup->alpha < 1) {
        co_await NextFrame();
        _canvasGroup->alpha =
            std::min(_canvasGroup->alpha + CanvasFadesPerSecond * Clock::UnscaledDeltaTime(), 1.0f);
    }
    std::exchange(_loadStart, {}).Raise();
}

Routine LoadingCanvas::FadeOut() {
    while (_canvasGroup->alpha > 0) {
        co_await NextFrame();
        _canvasGroup->alpha =
            std::max(_canvasGroup->alpha - CanvasFadesPerSecond * Clock::UnscaledDeltaTime(), 0.0f);
    }
    // If the load ended before the cover was full, these callbacks haven't run; dropping them
    // keeps them out of the next load.
    _loadStart.Clear();
    _obj->SetActive(false);
}
