#include "engine/window/Window.h"

#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/render/Drawing.h"
#include "engine/render/Painter.h"
#include "engine/window/Screen.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <glm/common.hpp>
#include <glm/vector_relational.hpp>

#include <algorithm>
#include <array>
#include <cassert>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <string_view>
#include <utility>
#include <vector>

namespace {

Window* current = nullptr;

// A key is known by what it types. Letters and digits that the keyboard's layout doesn't have, as a Thai one,
// or has only with "Shift", as a French one its digits, are where a US keyboard has them.
SDL_Keycode CharacterOf(const SDL_Keysym& pressed) {
    static constexpr std::string_view characters = "abcdefghijklmnopqrstuvwxyz1234567890";
    const auto place = static_cast<std::size_t>(pressed.scancode - SDL_SCANCODE_A);
    if (place >= characters.size()) return pressed.sym;
    const SDL_Keycode character = characters[place];
    return SDL_GetScancodeFromKey(character) == SDL_SCANCODE_UNKNOWN ? character : pressed.sym;
}

// Keys that type a character have its code in both numberings; these are the others.
KeyCode KeyOf(const SDL_Keysym& pressed) {
    static constexpr std::pair<SDL_Keycode, KeyCode> others[] = {
        {SDLK_UP, KeyCode::UpArrow},
        {SDLK_DOWN, KeyCode::DownArrow},
        {SDLK_RIGHT, KeyCode::RightArrow},
        {SDLK_LEFT, KeyCode::LeftArrow},
        {SDLK_INSERT, KeyCode::Insert},
        {SDLK_HOME, KeyCode::Home},
        {SDLK_END, KeyCode::End},
        {SDLK_PAGEUP, KeyCode::PageUp},
        {SDLK_PAGEDOWN, KeyCode::PageDown},
        {SDLK_KP_PERIOD, KeyCode::KeypadPeriod},
        {SDLK_KP_DIVIDE, KeyCode::KeypadDivide},
        {SDLK_KP_MULTIPLY, KeyCode::KeypadMultiply},
        {SDLK_KP_MINUS, KeyCode::KeypadMinus},
        {SDLK_KP_PLUS, KeyCode::KeypadPlus},
        {SDLK_KP_ENTER, KeyCode::KeypadEnter},
        {SDLK_KP_EQUALS, KeyCode::KeypadEquals},
        {SDLK_KP_0, KeyCode::Keypad0},
        {SDLK_NUMLOCKCLEAR, KeyCode::Numlock},
        {SDLK_CAPSLOCK, KeyCode::CapsLock},
        {SDLK_SCROLLLOCK, KeyCode::ScrollLock},
        {SDLK_RSHIFT, KeyCode::RightShift},
        {SDLK_LSHIFT, KeyCode::LeftShift},
        {SDLK_RCTRL, KeyCode::RightControl},
        {SDLK_LCTRL, KeyCode::LeftControl},
        {SDLK_RALT, KeyCode::RightAlt},
        {SDLK_LALT, KeyCode::LeftAlt},
        {SDLK_RGUI, KeyCode::RightMeta},
        {SDLK_LGUI, KeyCode::LeftMeta},
        {SDLK_PRINTSCREEN, KeyCode::Print},
        {SDLK_PAUSE, KeyCode::Pause},
        {SDLK_MENU, KeyCode::Menu},
        {SDLK_HELP, KeyCode::Help},
        {SDLK_AC_BACK, KeyCode::Escape},  // the back key of a phone
    };
    const SDL_Keycode key = CharacterOf(pressed);
    if (key > 0 && key < 128) return static_cast<KeyCode>(key);
    if (key >= SDLK_F1 && key <= SDLK_F12) return static_cast<KeyCode>(ToInt(KeyCode::F1) + key - SDLK_F1);
    if (key >= SDLK_KP_1 && key <= SDLK_KP_9)
        return static_cast<KeyCode>(ToInt(KeyCode::Keypad1) + key - SDLK_KP_1);
    const auto found = std::ranges::find(others, key, &std::pair<SDL_Keycode, KeyCode>::first);
    return found == std::end(others) ? KeyCode::None : found->second;
}

// Left, right, middle and the others; the platform counts left, middle, right.
KeyCode MouseButton(std::uint8_t button) {
    constexpr int order[] = {0, 0, 2, 1, 3, 4};
    return static_cast<KeyCode>(ToInt(KeyCode::Mouse0) + order[std::min<int>(button, 5)]);
}

glm::vec2 FingerPosition(const SDL_TouchFingerEvent& finger) {
    return glm::vec2(finger.x, 1 - finger.y) * Screen::Size();
}

}  // namespace

struct Window::Platform {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    bool hidden = false;
    bool typing = false;  // into a text field
    SDL_Rect textPlace{};
    glm::ivec2 size{0};
    glm::vec2 finest{INFINITY};  // that the player wants a full screen's picture
    float share = 1;             // of the window's size that the picture has, along each side
    bool isTile = false;  // of a desktop that sizes all windows itself; SDL doesn't notice when it refuses
    GLuint copy = 0;      // of a picture that is to be stretched
    GLuint copyPixels = 0;
    glm::ivec2 copySize{0};
    bool fullScreen = false;
    bool verticalSync = false;
    std::array<KeyCode, SDL_NUM_SCANCODES> pressedAs{};
    std::vector<SDL_GameController*> pads;  // by their place; none where one was taken away
    std::array<bool, 4> directions{};       // held on the direction pad: up, down, left, right

    ~Platform() {
        for (SDL_GameController* pad : pads)
            if (pad) SDL_GameControllerClose(pad);
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER);
    }

    // A key goes up as what it went down as, also if the layout was switched meanwhile.
    void TakeKey(const SDL_KeyboardEvent& event) {
        KeyCode& key = pressedAs[event.keysym.scancode];
        if (event.state == SDL_PRESSED && !event.repeat) key = KeyOf(event.keysym);
        InputEvents::Key(key, event.state == SDL_PRESSED);
    }

    void AddPad(int device) {
        SDL_GameController* pad = SDL_GameControllerOpen(device);
        if (!pad || std::ranges::find(pads, pad) != pads.end()) return;
        auto place = std::ranges::find(pads, nullptr);
        if (place == pads.end()) place = pads.insert(pads.end(), nullptr);
        *place = pad;
        const char* name = SDL_GameControllerName(pad);
        InputEvents::Pad(static_cast<int>(place - pads.begin()), name && *name ? name : "Pad");
    }
    int PlaceOf(SDL_JoystickID id) const {
        SDL_GameController* pad = SDL_GameControllerFromInstanceID(id);
        const auto place = pad ? std::ranges::find(pads, pad) : pads.end();
        return place == pads.end() ? -1 : static_cast<int>(place - pads.begin());
    }
    void RemovePad(SDL_JoystickID id) {
        const int place = PlaceOf(id);
        if (place < 0) return;
        SDL_GameControllerClose(std::exchange(pads[place], nullptr));
        InputEvents::Pad(place, "");
    }
    // The pad itself may have gone on since, so only the events tell of a quick press.
    void TakePadButton(const SDL_ControllerButtonEvent& event) {
        using enum InputEvents::PadAxis;
        static constexpr int numbers[] = {0, 1, 2, 3, 6, -1, 7, 8, 9, 4, 5};
        if (event.button >= SDL_CONTROLLER_BUTTON_DPAD_UP &&
            event.button <= SDL_CONTROLLER_BUTTON_DPAD_RIGHT) {
            directions[event.button - SDL_CONTROLLER_BUTTON_DPAD_UP] = event.state == SDL_PRESSED;
            const auto [up, down, left, right] = directions;
            InputEvents::Axis(DirectionX, static_cast<float>(right - left));
            InputEvents::Axis(DirectionY, static_cast<float>(up - down));
        } else if (event.button < std::size(numbers) && numbers[event.button] >= 0) {
            InputEvents::Key(static_cast<KeyCode>(ToInt(KeyCode::JoystickButton0) + numbers[event.button]),
                             event.state == SDL_PRESSED);
        }
    }
    void TakePadAxis(const SDL_ControllerAxisEvent& event) const {
        using enum InputEvents::PadAxis;
        static constexpr std::pair<InputEvents::PadAxis, float> axes[] = {
            {LeftX, 1.0f},   {LeftY, -1.0f},      {RightX, 1.0f},
            {RightY, -1.0f}, {LeftTrigger, 1.0f}, {RightTrigger, 1.0f}};
        const int place = PlaceOf(event.which);
        if (place >= 0 && event.axis < std::size(axes))
            InputEvents::Axis(axes[event.axis].first,
                              axes[event.axis].second * static_cast<float>(event.value) / 32767, place);
    }

    // Counted from the bottom left of the picture.
    glm::vec2 PicturePoint(int x, int y) const { return glm::vec2(x, size.y - 1 - y) * share; }

    void ShakePads() {
        const auto shake = InputEvents::TakePadShake();
        if (!shake) return;
        const auto strength = [](float share) { return static_cast<Uint16>(Clamp01(share) * 65535); };
        for (SDL_GameController* pad : pads)
            if (pad)
                SDL_GameControllerRumble(pad, strength(shake->left), strength(shake->right),
                                         static_cast<Uint32>(shake->seconds * 1000));
    }

    // Also shows and hides a phone's keyboard. Whoever has put that away gets it back when he taps the field.
    void FollowTextField() {
        const auto& field = InputEvents::AskedText();
        const bool wasTyping = std::exchange(typing, field.has_value());
        const bool isNew = !wasTyping || (field && field->endsComposition);
        if ((!field || isNew) && SDL_IsTextInputActive()) SDL_StopTextInput();
        if (!field) return;
        const glm::ivec2 extent = (field->upperRight - field->lowerLeft) / share;
        const SDL_Rect place{static_cast<int>(field->lowerLeft.x / share),
                             size.y - static_cast<int>(field->upperRight.y / share), extent.x, extent.y};
        if (!SDL_RectEquals(&place, &textPlace)) SDL_SetTextInputRect(&(textPlace = place));
        if ((isNew || Input::MouseUp(0)) && !SDL_IsTextInputActive()) SDL_StartTextInput();
    }

    void FollowDisplay() const {
        SDL_DisplayMode display;
        if (SDL_GetDesktopDisplayMode(SDL_GetWindowDisplayIndex(window), &display) == 0)
            Screen::SetDisplaySize({display.w, display.h});
    }
    glm::ivec2 PictureSize() const { return glm::round(glm::vec2(size) * share); }
    void FollowSize() {
        SDL_GetWindowSize(window, &size.x, &size.y);
        const glm::vec2 shares = finest / glm::vec2(size);
        share = std::min({1.0f, shares.x, shares.y});
        const glm::ivec2 picture = PictureSize();
        Screen::SetSize(picture.x, picture.y);
    }
    void Resize() {
        const glm::ivec2 wanted = Screen::Size();
        fullScreen = Screen::FullScreen();
        const bool isWhole = size == Screen::DisplaySize();
        int title = 0;
        SDL_GetWindowBordersSize(window, &title, nullptr, nullptr, nullptr);
        // Without a window manager, who would give it a title, nobody else enlarges the window.
        if (fullScreen && !isWhole && !isTile && title == 0) Place(Screen::DisplaySize());
        // The display keeps its mode: another one would end whenever something else takes the keyboard, and
        // may fail beside other displays. A full screen that the desktop itself has made, SDL only ends after
        // it has begun it, too.
        if (fullScreen || isWhole) SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
        if (!fullScreen) SDL_SetWindowFullscreen(window, 0);
        SDL_GetWindowSize(window, &size.x, &size.y);
        if (!fullScreen) FitDesktop(wanted);
        finest = fullScreen && size != wanted ? glm::vec2(wanted) : glm::vec2(INFINITY);
        FollowSize();  // the desktop has the last word
    }
    // A title and the desktop's panels need some of the display, too.
    static bool Fills(glm::vec2 extent) {
        return glm::any(glm::greaterThan(extent, 0.9f * glm::vec2(Screen::DisplaySize())));
    }
    void FitDesktop(glm::vec2 wanted) const {
        if (isTile) return;
        // A maximised one keeps its size. So does one that is only as high or as wide as the display, until
        // it has been maximised.
        if (Fills(wanted) || Fills(size)) SDL_MaximizeWindow(window);
        if (Fills(wanted)) return;
        SDL_RestoreWindow(window);
        Place(wanted);
    }
    void Place(glm::ivec2 extent) const {
        SDL_SetWindowSize(window, extent.x, extent.y);
        // A larger one would reach beyond the display from where it was.
        const int middle = SDL_WINDOWPOS_CENTERED_DISPLAY(SDL_GetWindowDisplayIndex(window));
        SDL_SetWindowPosition(window, middle, middle);
    }
    // A picture that is smaller than the window has been drawn into its lower left corner.
    void Stretch() {
        const glm::ivec2 picture = PictureSize();
        if (picture == size) return;
        if (!copy) {
            glGenFramebuffers(1, &copy);
            glGenRenderbuffers(1, &copyPixels);
        }
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, copy);
        if (std::exchange(copySize, picture) != picture) {
            glBindRenderbuffer(GL_RENDERBUFFER, copyPixels);
            glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, picture.x, picture.y);
            glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, copyPixels);
        }
        glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
        glBlitFramebuffer(0, 0, picture.x, picture.y, 0, 0, picture.x, picture.y, GL_COLOR_BUFFER_BIT,
                          GL_NEAREST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, copy);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        glBlitFramebuffer(0, 0, picture.x, picture.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_LINEAR);
    }
    void FollowSettings() {
        // A picture has the size that was asked for, whatever the player's settings are.
        if (hidden) return Screen::SetSize(size.x, size.y);
        if (Screen::FullScreen() != fullScreen || glm::ivec2(Screen::Size()) != PictureSize()) Resize();
        if (Screen::VerticalSync() != verticalSync) {
            verticalSync = Screen::VerticalSync();
            SDL_GL_SetSwapInterval(verticalSync);
        }
        if (Screen::PointerShown() != (SDL_ShowCursor(SDL_QUERY) == SDL_ENABLE))
            SDL_ShowCursor(Screen::PointerShown() ? SDL_ENABLE : SDL_DISABLE);
        if (Screen::MaySleep() != SDL_IsScreenSaverEnabled())
            (Screen::MaySleep() ? SDL_EnableScreenSaver : SDL_DisableScreenSaver)();
    }
};

Window::Window() : _platform(std::make_unique<Platform>()) { current = this; }

Window::~Window() {
    _painter.reset();
    current = nullptr;
}

Window* Window::Current() { return current; }

std::unique_ptr<Window> Window::Open(const std::string& title, std::string& problem) {
#if defined(__linux__) && !defined(__ANDROID__)
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        problem = "there is no display (neither DISPLAY nor WAYLAND_DISPLAY is set)";
        return nullptr;
    }
#endif
    return Make(title, Screen::Width(), Screen::Height(), false, problem);
}

void Window::ShowMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

std::unique_ptr<Window> Window::OpenOffscreen(int width, int height, std::string& problem) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Screen::SetSize(width, height);
    return Make("", width, height, true, problem);
}

std::unique_ptr<Window> Window::Make(const std::string& title, int width, int height, bool hidden,
                                     std::string& problem) {
    assert(!current && "there is one window at a time");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, hidden ? "1" : "0");
    const auto fail = [&](const char* what) {
        problem = std::string(what) + ": " + SDL_GetError();
        return nullptr;
    };

    std::unique_ptr<Window> made(new Window);
    Platform& platform = *made->_platform;
    if (SDL_InitSubSystem(SDL_INIT_VIDEO | SDL_INIT_GAMECONTROLLER) != 0) return fail("there is no display");
    const std::string driver = SDL_GetCurrentVideoDriver();
    if (!hidden && (driver == "offscreen" || driver == "dummy")) {
        problem = "there is no display";
        return nullptr;
    }

    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    // The world has its own depth. Without any here, a processor that draws skips what a background hides.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    platform.hidden = hidden;
    platform.window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                         SDL_WINDOW_OPENGL | (hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE));
    if (!platform.window) return fail("a window can't be opened");
    platform.context = SDL_GL_CreateContext(platform.window);
    if (!platform.context) return fail("the graphics driver has no OpenGL ES 3");
    SDL_GL_SetSwapInterval(0);
    platform.size = {width, height};
    if (!hidden) {
        SDL_PumpEvents();  // with them the desktop tells of a size of its own
        const bool isMaximised = SDL_GetWindowFlags(platform.window) & SDL_WINDOW_MAXIMIZED;
        SDL_GetWindowSize(platform.window, &platform.size.x, &platform.size.y);
        platform.FollowDisplay();
        // Other desktops only make a window smaller that they have no room for.
        const glm::ivec2 wanted(width, height);
        platform.isTile = !isMaximised && platform.size != wanted &&
                          (!Platform::Fills(wanted) || glm::any(glm::greaterThan(platform.size, wanted)));
        platform.FitDesktop(wanted);
        platform.FollowSize();
    }
    made->_painter = std::make_unique<Painter>(hidden);
    Drawing::Current();  // from now on it takes part in every frame
    return made;
}

void Window::SetIcon(Picture& picture) {
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(picture.Pixels().data(), picture.width, picture.height, 32,
                                           4 * picture.width, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(_platform->window, icon);
    SDL_FreeSurface(icon);
}

bool Window::TakeEvents() {
    Platform& platform = *_platform;
    bool open = true;
    platform.FollowSettings();  // first, or news of an earlier size would undo what the player has chosen
    platform.FollowTextField();
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT: open = false; break;
            case SDL_APP_DIDENTERBACKGROUND: World::Current().NotifyPaused(true); break;
            case SDL_APP_WILLENTERFOREGROUND: World::Current().NotifyPaused(false); break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                    platform.FollowSize();
                } else if (event.window.event == SDL_WINDOWEVENT_DISPLAY_CHANGED) {
                    platform.FollowDisplay();
                } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
                    InputEvents::Focus(true);
                } else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                    InputEvents::Focus(false);
                }
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP: platform.TakeKey(event.key); break;
            case SDL_TEXTINPUT: InputEvents::Text(event.text.text); break;
            case SDL_TEXTEDITING: InputEvents::Composed(event.edit.text); break;
            case SDL_TEXTEDITING_EXT:
                InputEvents::Composed(event.editExt.text);
                SDL_free(event.editExt.text);
                break;
            case SDL_MOUSEMOTION:
                InputEvents::Mouse(platform.PicturePoint(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                InputEvents::Mouse(platform.PicturePoint(event.button.x, event.button.y));
                InputEvents::Key(MouseButton(event.button.button), event.type == SDL_MOUSEBUTTONDOWN);
                break;
            case SDL_MOUSEWHEEL: InputEvents::Wheel(event.wheel.preciseY); break;
            case SDL_FINGERDOWN:
                InputEvents::TouchDown(static_cast<int>(event.tfinger.fingerId),
                                       FingerPosition(event.tfinger));
                break;
            case SDL_FINGERMOTION:
                InputEvents::TouchMoved(static_cast<int>(event.tfinger.fingerId),
                                        FingerPosition(event.tfinger));
                break;
            case SDL_FINGERUP: InputEvents::TouchUp(static_cast<int>(event.tfinger.fingerId)); break;
            case SDL_CONTROLLERDEVICEADDED: platform.AddPad(event.cdevice.which); break;
            case SDL_CONTROLLERDEVICEREMOVED: platform.RemovePad(event.cdevice.which); break;
            case SDL_CONTROLLERBUTTONDOWN:
            case SDL_CONTROLLERBUTTONUP: platform.TakePadButton(event.cbutton); break;
            case SDL_CONTROLLERAXISMOTION: platform.TakePadAxis(event.caxis); break;
            default: break;
        }
    }
    platform.ShakePads();
    return open;
}

bool Window::IsSeen() const {
    if (_platform->hidden) return true;
    constexpr Uint32 away = SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED;
    // A frame for another size would show before the window has that. Were it drawn and not shown, the driver
    // would keep the earlier size for the next one.
    return !(SDL_GetWindowFlags(_platform->window) & away) &&
           glm::ivec2(Screen::Size()) == _platform->PictureSize();
}

void Window::Present() {
    if (!IsSeen()) return SDL_Delay(16);
    _platform->Stretch();
    SDL_GL_SwapWindow(_platform->window);
}

std::shared_ptr<Picture> Window::Read() const {
    const auto picture = std::make_shared<Picture>(Screen::Width(), Screen::Height());
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, picture->width, picture->height, GL_RGBA, GL_UNSIGNED_BYTE, picture->Pixels().data());
    // The driver counts rows from the bottom, and what lies under the game does not shine through it.
    const std::size_t row = std::size_t(4) * picture->width;
    for (int top = 0, bottom = picture->height - 1; top < bottom; ++top, --bottom)
        std::swap_ranges(&picture->Pixels()[row * top], &picture->Pixels()[row * top] + row,
                         &picture->Pixels()[row * bottom]);
    for (std::size_t i = 3; i < picture->Pixels().size(); i += 4) picture->Pixels()[i] = 255;
    return picture;
}
