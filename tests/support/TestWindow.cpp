#include "support/TestWindow.h"

#include "engine/render/Drawing.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"

#include <gtest/gtest.h>
#include <sanitizer/lsan_interface.h>

Window* TestWindow(int width, int height) {
    static std::string problem;
    // It is never closed: graphics drivers don't clean up well.
    static Window* const window = Window::OpenOffscreen(width, height, problem).release();
    if (!window) ADD_FAILURE() << problem;
    Screen::SetSize(width, height);
    Drawing::Current();
    return window;
}

std::unique_ptr<Window> OpenWindowForAWhile(int width, int height) {
#if __has_feature(address_sanitizer)
    // What the graphics driver allocates as it is loaded, it doesn't free when it is unloaded with the
    // window.
    const __lsan::ScopedDisabler driversOwnMemory;
#endif
    std::string problem;
    auto window = Window::OpenOffscreen(width, height, problem);
    if (!window) ADD_FAILURE() << problem;
    return window;
}
