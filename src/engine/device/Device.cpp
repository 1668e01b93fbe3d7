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
    std::optional<DevicePlatform> platform;
    std::optional<int> memory;
    std::optional<SystemLanguage> language;
    std::optional<ScreenOrientation> orientation;
    std::optional<glm::vec4> safeArea;
    bool isCloudGaming = false;
    std::string version = "1.0.0";
    std::string launchLink;
    std::string clipboard;
    bool hasDesktop = false;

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
        if (!locale || !*locale) continue;
        for (const auto& [code, language] : languages)
            if (std::string_view(locale).starts_with(code)) return language;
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
