#include "support/TestWindow.h"

#include "engine/render/Drawing.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"

#include <gtest/gtest.h>

Window* TestWindow(int width, int height) {
    static std::string problem;
    // It is never closed: graphics drivers don't clean up well.
    static Window* const window = Window::OpenOffscreen(width, height, problem).release();
    if (!window) ADD_FAILURE() << problem;
    Screen::SetSize(width, height);
    Drawing::Current();
    return window;
}
