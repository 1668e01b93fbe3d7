/*
 * Keeps the picture's settings as plain numbers in a system of the current World, which the
 * functions look up on each call. Nothing here reaches the platform: a window has to compare these
 * values with its own.
 */
#include "engine/window/Screen.h"

#include "engine/object/World.h"

#include <algorithm>
#include <utility>

namespace {

struct Settings final : FrameSystem {
    int width = 1920;
    int height = 1080;
    // Zero until a display's size is told; DisplaySize() then falls back to the picture's size.
    glm::ivec2 display{0};
    bool fullScreen = false;
    glm::ivec2 window{0};  // its size before it filled the display
    float renderScale = 1;
    int frameRate = 60;
    bool verticalSync = false;
    bool pointer = true;
    bool maySleep = true;

    void OnPhase(FramePhase) override {}
};

Settings& Current() { return World::Current().System<Settings>(); }

}  // namespace

int Screen::Width() { return Current().width; }
int Screen::Height() { return Current().height; }
// At least 1 each way, so that Aspect() can't divide by zero.
void Screen::SetSize(int width, int height) {
    Current().width = std::max(width, 1);
    Current().height = std::max(height, 1);
}
glm::ivec2 Screen::DisplaySize() {
    return Current().display == glm::ivec2(0) ? glm::ivec2(Size()) : Current().display;
}
void Screen::SetDisplaySize(glm::ivec2 size) { Current().display = size; }
bool Screen::FullScreen() { return Current().fullScreen; }
void Screen::SetFullScreen(bool on) {
    Settings& settings = Current();
    // A repeated "on" must stop here, or the display's size would overwrite the remembered one.
    if (std::exchange(settings.fullScreen, on) == on) return;
    // Before SetSize() replaces it: 1280x720 on a 1920x1080 display is kept here and comes back
    // afterwards.
    if (on) settings.window = Size();
    const glm::ivec2 size = on ? DisplaySize() : settings.window;
    SetSize(size.x, size.y);
}
float Screen::RenderScale() { return Current().renderScale; }
void Screen::SetRenderScale(float scale) { Current().renderScale = std::clamp(scale, 0.1f, 2.0f); }
int Screen::TargetFrameRate() { return Current().frameRate; }
// A negative rate becomes 0, so without a limit.
void Screen::SetTargetFrameRate(int rate) { Current().frameRate = std::max(rate, 0); }
bool Screen::VerticalSync() { return Current().verticalSync; }
void Screen::SetVerticalSync(bool on) { Current().verticalSync = on; }
bool Screen::PointerShown() { return Current().pointer; }
void Screen::ShowPointer(bool shown) { Current().pointer = shown; }
bool Screen::MaySleep() { return Current().maySleep; }
void Screen::SetMaySleep(bool may) { Current().maySleep = may; }
