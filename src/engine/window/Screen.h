#pragma once

#include <glm/vec2.hpp>

// The picture that the game draws: its size and how the player wants to see it. A window follows these
// settings and tells its own size here; without a window they are just numbers that everything else computes
// with.
class Screen {
public:
    static int Width();
    static int Height();
    static float Aspect() { return static_cast<float>(Width()) / static_cast<float>(Height()); }
    static glm::vec2 Size() { return {Width(), Height()}; }
    static void SetSize(int width, int height);
    // What the whole display has room for; without a window, the same as the size.
    static glm::ivec2 DisplaySize();
    static void SetDisplaySize(glm::ivec2 size);

    static bool FullScreen();
    // The size becomes the display's, and afterwards what it was.
    static void SetFullScreen(bool on);
    // How many pixels the 3D world is drawn with for one pixel of the screen, along each side.
    static float RenderScale();
    static void SetRenderScale(float scale);
    // Frames a second; 0 is as many as there can be.
    static int TargetFrameRate();
    static void SetTargetFrameRate(int rate);
    static bool VerticalSync();
    static void SetVerticalSync(bool on);
    static bool PointerShown();
    static void ShowPointer(bool shown);
    // Whether the device may switch its screen off when nobody touches it.
    static bool MaySleep();
    static void SetMaySleep(bool may);
};
