/*
 * Answers what the game asks about its machine, from a State that the current World keeps. The
 * getters for platform, memory, language and safe area prefer a value that was set and otherwise
 * use the machine's. What the game wants done, such as quitting, vibrating or opening a page, is
 * raised as an event for listeners. The clipboard and web pages also reach SDL, but just after
 * ConnectToDesktop, and the clipboard needs SDL's video to be running too.
 */
#include "engine/device/Device.h"

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/object/World.h"
#include "engine/window/Screen.h"

#include <SDL.h>
#include <unistd.h>
#include <boost/uuid/name_generator_sha1.hpp>
#include <boost/uuid/uuid_io.hpp>

#include <cstdlib>
#include <fstream>
#include <optional>

namespace {

struct State final : FrameSystem {
    // Empty means that nobody has set the value, so that a set one, even 0 or Unknown, is told
    // from none at all.
    std::optional<DevicePlatform> platform;
    std::optional<int> memory;
    std::optional<SystemLanguage> language;
    std::optional<glm::vec4> safeArea;
    bool isCloudGaming = false;
    std::string version = "1.0.0";
    std::string launchLink;
    std::string clipboard;
    bool hasDesktop = false;
    bool hasFailed = false;

    Event<> quitAsked, restartAsked;
    Event<const std::string&> addressOpened, linkOpened;
    Event<int> vibrated;

    void OnPhase(FramePhase) override {}
};

State& Current() { return World::Current().System<State>(); }

DevicePlatform MachinePlatform() {
#if defined(__ANDROID__)
    return DevicePlatform::Android;
#elif defined(__APPLE__)
    return DevicePlatform::IOS;
#else
    return DevicePlatform::Desktop;
#endif
}

SystemLanguage MachineLanguage() {
    using enum SystemLanguage;
    // The first code that the locale starts with wins, so the longer Chinese codes must stay
    // before the plain one. "zh_TW.UTF-8" passes over "zh_CN" and "zh_SG" and gives
    // ChineseTraditional, while "zh_MO" falls through to "zh" and gives Chinese. With "zh" in
    // front the others would not be reached.
    constexpr std::pair<std::string_view, SystemLanguage> languages[] = {{"zh_CN", ChineseSimplified},
                                                                         {"zh_SG", ChineseSimplified},
                                                                         {"zh_TW", ChineseTraditional},
                                                                         {"zh_HK", ChineseTraditional},
                                                                         {"zh", Chinese},
                                                                         {"af", Afrikaans},
                                                                         {"ar", Arabic},
                                                                         {"eu", Basque},
                                                                         {"be", Belarusian},
                                                                         {"bg", Bulgarian},
                                                                         {"ca", Catalan},
                                                                         {"cs", Czech},
                                                                         {"da", Danish},
                                                                         {"nl", Dutch},
                                                                         {"en", English},
                                                                         {"et", Estonian},
                                                                         {"fo", Faroese},
                                                                         {"fi", Finnish},
                                                                         {"fr", French},
                                                                         {"de", German},
                                                                         {"el", Greek},
                                                                         {"he", Hebrew},
                                                                         {"hu", Hungarian},
                                                                         {"is", Icelandic},
                                                                         {"id", Indonesian},
                                                                         {"it", Italian},
                                                                         {"ja", Japanese},
                                                                         {"ko", Korean},
                                                                         {"lv", Latvian},
                                                                         {"lt", Lithuanian},
                                                                         {"nb", Norwegian},
                                                                         {"nn", Norwegian},
                                                                         {"no", Norwegian},
                                                                         {"pl", Polish},
                                                                         {"pt", Portuguese},
                                                                         {"ro", Romanian},
                                                                         {"ru", Russian},
                                                                         {"sr", SerboCroatian},
                                                                         {"hr", SerboCroatian},
                                                                         {"bs", SerboCroatian},
                                                                         {"sk", Slovak},
                                                                         {"sl", Slovenian},
                                                                         {"es", Spanish},
                                                                         {"sv", Swedish},
                                                                         {"th", Thai},
                                                                         {"tr", Turkish},
                                                                         {"uk", Ukrainian},
                                                                         {"vi", Vietnamese},
                                                                         {"hi", Hindi}};
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* locale = std::getenv(name);
        // An empty variable counts as one that is not set, and the next is asked.
        if (!locale || !*locale) continue;
        for (const auto& [code, language] : languages)
            if (std::string_view(locale).starts_with(code)) return language;
        // The first variable with a value decides even if the table lacks its language: "C" in
        // LC_ALL gives Unknown, whatever LANG says.
        return Unknown;
    }
    return Unknown;
}

// Only whole web addresses, so that nothing else on the machine can be started with one.
bool IsWebAddress(std::string_view address) {
    const std::string lower = ToLower(address);
    std::size_t start = 0;
    for (const std::string_view scheme : {"https://", "http://", "market://"})
        if (lower.starts_with(scheme)) start = scheme.size();
    if (start == 0 || start == lower.size() ||
        std::string_view("/?#:@").find(lower[start]) != std::string_view::npos)
        return false;
    // The cast matters where char is signed: the bytes of letters beyond ASCII would be negative
    // there and be refused as control characters. With it they pass, while spaces, control
    // characters and the listed signs do not.
    for (const char c : lower)
        if (static_cast<unsigned char>(c) <= 0x20 || c == 0x7F ||
            std::string_view("\"<>\\^`{|}").find(c) != std::string_view::npos)
            return false;
    return true;
}

}  // namespace

DevicePlatform Device::Platform() { return Current().platform.value_or(MachinePlatform()); }
void Device::SetPlatform(DevicePlatform platform) { Current().platform = platform; }
bool Device::IsCloudGaming() { return Current().isCloudGaming; }
void Device::SetCloudGaming(bool is) { Current().isCloudGaming = is; }

int Device::MemoryMegabytes() {
    if (Current().memory) return *Current().memory;
    // The product needs 64 bits where long has 32: 1048576 pages of 4096 bytes are 2^32 bytes. The
    // shift comes after the product and turns bytes into megabytes, here 4096.
    return static_cast<int>(static_cast<std::int64_t>(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE) >>
                            20);
}
void Device::SetMemoryMegabytes(int size) { Current().memory = size; }

std::string Device::UniqueId() {
    std::string machine;
    // If the file can't be read the line stays empty, which leads to the host name below. An id
    // made from that changes when the host is renamed.
    std::getline(std::ifstream("/etc/machine-id"), machine);
    if (machine.empty()) {
        char host[256] = {};
        // One byte less than the array has, so that the zero at its end stays even if the name is
        // cut short.
        gethostname(host, sizeof(host) - 1);
        machine = host;
    }
    // The namespace of the ids. Another byte here would give each player a new id.
    constexpr boost::uuids::uuid game = {
        {0x5a, 0x72, 0x1e, 0x9c, 0x3b, 0x0d, 0x4f, 0x68, 0x91, 0xc4, 0x27, 0xee, 0x80, 0x16, 0xd5, 0x3a}};
    // Hashing makes the same id from the same text each time, without the text being readable in
    // it. The user's number keeps two users of one machine apart.
    return to_string(boost::uuids::name_generator_sha1(game)(machine + "/" + std::to_string(getuid())));
}

SystemLanguage Device::Language() { return Current().language.value_or(MachineLanguage()); }
void Device::SetLanguage(SystemLanguage language) { Current().language = language; }
const std::string& Device::AppVersion() { return Current().version; }

ScreenOrientation Device::Orientation() {
    // Judged by the screen's shape, not by a sensor: 1920 by 1080 is LandscapeLeft, 1080 by 1920
    // is Portrait, and a square counts as wide.
    const bool isWide = Screen::Width() >= Screen::Height();
    return isWide ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
}
glm::vec4 Device::SafeArea() {
    return Current().safeArea.value_or(glm::vec4(0, 0, Screen::Width(), Screen::Height()));
}
void Device::SetSafeArea(glm::vec4 area) { Current().safeArea = area; }

void Device::ConnectToDesktop() { Current().hasDesktop = true; }

std::string Device::Clipboard() {
    // SDL's clipboard belongs to its video part, so until that runs the game's own copy answers.
    if (!Current().hasDesktop || !SDL_WasInit(SDL_INIT_VIDEO)) return Current().clipboard;
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? RepairUtf8(text.get()) : std::string();
}

void Device::SetClipboard(const std::string& text) {
    Current().clipboard = text;
    if (Current().hasDesktop && SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

void Device::Vibrate(int milliseconds) { Current().vibrated.Raise(milliseconds); }

bool Device::OpenAddress(const std::string& address) {
    if (!IsWebAddress(address)) {
        Log::Warning("a page is not opened: its address is no web address");
        return false;
    }
    // Raised before SDL tries, so listeners hear of the page even if no browser opens. A refused
    // address raises nothing.
    Current().addressOpened.Raise(address);
    // Without a desktop the page counts as opened, so tests see success. SDL_OpenURL returns 0
    // when it worked.
    return !Current().hasDesktop || SDL_OpenURL(address.c_str()) == 0;
}

void Device::Quit() { Current().quitAsked.Raise(); }
void Device::Restart() { Current().restartAsked.Raise(); }

void Device::Fail() {
    // Set before quitting is asked, so that a listener to quitAsked already finds HasFailed true.
    Current().hasFailed = true;
    Quit();
}

bool Device::HasFailed() { return Current().hasFailed; }

const std::string& Device::LaunchLink() { return Current().launchLink; }
void Device::SetLaunchLink(std::string link) { Current().launchLink = std::move(link); }

Event<>& Device::QuitAsked() { return Current().quitAsked; }
Event<>& Device::RestartAsked() { return Current().restartAsked; }
Event<const std::string&>& Device::AddressOpened() { return Current().addressOpened; }
Event<const std::string&>& Device::LinkOpened() { return Current().linkOpened; }
Event<int>& Device::Vibrated() { return Current().vibrated; }
