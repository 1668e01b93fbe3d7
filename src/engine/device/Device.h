#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Event.h"

#include <glm/vec4.hpp>

#include <string>

ENUM(DevicePlatform, Android = 0, IOS = 1, Desktop = 2)

ENUM(ScreenOrientation, Portrait = 1, PortraitUpsideDown = 2, LandscapeLeft = 3, LandscapeRight = 4)

// The languages that a device can be set to, with the numbers under which the preferences keep them.
ENUM(SystemLanguage, Afrikaans = 0, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish,
     Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic,
     Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian,
     Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese,
     ChineseSimplified, ChineseTraditional, Hindi, Unknown)

// The device that the game runs on. Each answer is what the machine says until somebody sets it: the start
// options do, to try the game as it is on a phone, and tests do.
class Device {
public:
    static DevicePlatform Platform();
    static void SetPlatform(DevicePlatform platform);
    // Whether the game runs on a server of a cloud-gaming service, which only sends the picture to the
    // player.
    static bool IsCloudGaming();
    static void SetCloudGaming(bool is);

    static int MemoryMegabytes();
    static void SetMemoryMegabytes(int size);
    // Stays the same for this user of this device, and tells nothing about either.
    static std::string UniqueId();
    static SystemLanguage Language();
    static void SetLanguage(SystemLanguage language);

    static const std::string& AppVersion();

    static ScreenOrientation Orientation();
    // The part of the screen that neither a notch nor round corners cover: left, bottom, width and height in
    // pixels.
    static glm::vec4 SafeArea();
    static void SetSafeArea(glm::vec4 area);

    // Lets the desktop have the clipboard, web pages and vibration. Until then, as in tests, the game keeps
    // them to itself.
    static void ConnectToDesktop();
    static std::string Clipboard();
    static void SetClipboard(const std::string& text);
    static void Vibrate(int milliseconds);
    // Shows a page in the player's browser, or in the device's store. Other addresses are not opened.
    static bool OpenAddress(const std::string& address);

    // The game ends, or starts anew, after this frame.
    static void Quit();
    static void Restart();
    // Quits because the game can't go on, which the program's status then says.
    static void Fail();
    static bool HasFailed();

    // A link of the game's own scheme: the one that the game was started with, or "", and those that come
    // later.
    static const std::string& LaunchLink();
    static void SetLaunchLink(std::string link);
    static Event<const std::string&>& LinkOpened();

    // What the game asked of the device. The program's main loop listens to quitting and restarting.
    static Event<>& QuitAsked();
    static Event<>& RestartAsked();
    static Event<const std::string&>& AddressOpened();
    static Event<int>& Vibrated();
};
