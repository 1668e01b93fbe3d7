/*
 * Runs once a frame in the draw phase and hands everything visible to the window's painter. It
 * collects the lists that are still held elsewhere, draws the last base camera with its stack of
 * overlays, lets the painter finish the world's picture, and then puts the screen lists and the
 * fade on top. The painter relies on this order of calls.
 */
#include "engine/render/Drawing.h"

#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/RenderQueue.h"
#include "engine/render/Volume.h"
#include "engine/render/WorldCover.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"

#include <algorithm>

// Constructor and destructor stand here because the header only declares RenderQueue, and a
// unique_ptr needs the whole type to delete it.
Drawing::Drawing() : _queue(std::make_unique<RenderQueue>()) {}
Drawing::~Drawing() = default;

void Drawing::OnPhase(FramePhase phase) {
    if (phase != FramePhase::Draw) return;
    _shown.clear();
    std::erase_if(_lists, [&](const auto& held) {
        auto list = held.lock();
        if (!list) return true;
        // Inserting behind all lists of the same order keeps those in the sequence in which they
        // were first shown.
        const auto place =
            std::ranges::upper_bound(_shown, list->order, {}, [](const auto& one) { return one->order; });
        _shown.insert(place, std::move(list));
        return false;
    });
    if (!Window::Current() || !Window::Current()->IsSeen()) return _shown.clear();

    Painter& painter = Window::Current()->GetPainter();
    painter.Begin({Screen::Width(), Screen::Height()}, Screen::RenderScale());
    bool isCovered = false;
    WorldCover::VisitAll([&](const WorldCover& cover) { isCovered |= cover.ActiveAndEnabled(); });
    // A base camera begins with its background, so only the last one is seen.
    const Camera* last = nullptr;
    // Cameras of equal depth are told apart by their id, since the visiting order is not fixed.
    const auto order = [](const Camera& camera) { return std::pair(camera.depth, camera.GetObject().Id()); };
    Camera::VisitAll([&](const Camera& camera) {
        if (isCovered || !camera.ActiveAndEnabled() || camera.overlay) return;
        if (!last || order(*last) < order(camera)) last = &camera;
    });
    const auto draw = [&](const Camera& camera) {
        _queue->Gather(camera, _shown);
        painter.DrawView(*_queue, surroundings, globals.Float("GlobalDim", 1));
    };
    if (last) {
        draw(*last);
        for (const Ref<Camera>& above : last->stack)
            if (above && above->ActiveAndEnabled() && above->overlay) draw(*above);
    }
    painter.FinishViews(Volume::CurrentProfile());
    for (const auto& list : _shown)
        if (list->onScreen) painter.DrawOnScreen(list);
    painter.Cover(fade);
    // A list is shown for as long as anybody holds it, so nothing here may.
    _queue->Clear();
    _shown.clear();
}
