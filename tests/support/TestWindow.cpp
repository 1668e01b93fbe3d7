#include "support/TestWindow.h"

#include "engine/render/Drawing.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"

#include <gtest/gtest.h>

#include <dlfcn.h>
#include <link.h>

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
    std::string problem;
    auto window = Window::OpenOffscreen(width, height, problem);
    if (!window) ADD_FAILURE() << problem;
    // The graphics driver stays loaded after the window: what its globals hold would otherwise count as
    // leaked.
    const auto keepLoaded = [](dl_phdr_info* library, std::size_t, void*) {
        dlopen(library->dlpi_name, RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
        return 0;
    };
    dl_iterate_phdr(keepLoaded, nullptr);
    return window;
}
