#pragma once

#include "engine/render/Picture.h"

#include <filesystem>
#include <memory>
#include <string>

class Painter;

// Somewhere to draw: a window on the desktop, or an offscreen picture for tests and screenshots. While one
// exists, every frame of the world is drawn to it. One at a time.
class Window {
public:
    // None when it can't be had; `problem` then says why in words for the player.
    static std::unique_ptr<Window> Open(const std::string& title, std::string& problem);
    static std::unique_ptr<Window> OpenOffscreen(int width, int height, std::string& problem);
    static Window* Current();
    // A message in a small window of its own, until the player has read it. Without a display it returns at
    // once.
    static void ShowMessage(const std::string& title, const std::string& text);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    void SetIcon(Picture& picture);
    // Hands what happened to Input and Screen. False when the player has closed the window.
    bool TakeEvents();
    // Whether anybody can see what is drawn: not while the window is minimised or has yet to get its new
    // size.
    bool IsSeen() const;
    // Shows the frame that was drawn last. Unseen, it waits as long as a display would.
    void Present();
    // The frame that was drawn last.
    std::shared_ptr<Picture> Read() const;

    Painter& GetPainter() { return *_painter; }

private:
    struct Platform;

    Window();
    static std::unique_ptr<Window> Make(const std::string& title, int width, int height, bool hidden,
                                        std::string& problem);

    std::unique_ptr<Platform> _platform;
    std::unique_ptr<Painter> _painter;
};
