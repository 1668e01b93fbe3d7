#pragma once

#include <memory>

// An offscreen window that all tests of a program share, with the size that this test needs; none, and a
// failure, where it can't be had. Every frame of the test's world is drawn, and `Read()` gives the picture.
class Window* TestWindow(int width, int height);
// For programs whose other tests must not be drawn: this one closes again.
std::unique_ptr<Window> OpenWindowForAWhile(int width, int height);
