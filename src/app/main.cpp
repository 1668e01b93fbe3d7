/*
 * Runs the program from the command line to the exit code. `main` reads the options and calls
 * `Play`, which loads the content, settles which server to talk to, opens a window if one is
 * wanted, and hands the world to `MainLoop`. The loop's `End` travels back the same way: a restart
 * makes `main` call `Play` again, which builds the world, server and window anew. Problems before
 * the loop end in `End::Failed`, except a missing window, which is only logged.
 */
#include "app/Registration.h"
#include "core/CDNData.h"
#include "core/ManagerLoader.h"
#include "core/ServerFolder.h"
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/content/Assets.h"
#include "engine/content/Template.h"
#include "engine/content/Theme.h"
#include "engine/device/Device.h"
#include "engine/net/Http.h"
#include "engine/object/World.h"
#include "engine/render/Picture.h"
#include "engine/storage/Storage.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "scenes/intro/IntroTexts.h"
#include "server/Accounts.h"
#include "server/GameServer.h"
#include "server/HttpListener.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <optional>
#include <random>
#include <string>
#include <string_view>
#include <thread>
#include <utility>

namespace {

// What the command line can change. The defaults are what a start without any options uses.
struct Options {
    std::uint64_t frames = 0;  // 0: until the player leaves
    bool window = true;
    int width = 1280;
    int height = 720;
    // When set, drawing goes offscreen, even with `--no-window`, and the last picture is saved
    // here as a PNG.
    std::string picture;
    // Empty: `Play` leaves the device's platform as it is.
    std::optional<DevicePlatform> platform;
    std::string content = "content";
    std::string link;
    std::string server;  // empty: the game's own
};

// Takes the whole text or nothing: "12" is read, while "12a" fails because reading stops before
// the end. Zero is refused too, so `--frames 0` is an error, and running without a limit means
// leaving the option out.
bool ReadNumber(std::string_view text, auto& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number > 0;
}

// The options, or what is wrong with them.
std::optional<std::string> ReadOptions(int count, char** words, Options& options) {
    for (int i = 1; i < count; ++i) {
        const std::string_view name = words[i];
        // A link stands alone, without an option name before it, so it is picked out before the
        // options that need a value.
        if (name.starts_with("sarn://")) {
            options.link = name;
            continue;
        }
        if (name == "--no-window") {
            options.window = false;
            continue;
        }
        // From here on each option takes a value. As the last word it has none, so an unknown last
        // word ends here as well.
        if (i + 1 == count) return "unknown or incomplete option " + std::string(name);
        const std::string_view value = words[++i];
        // Only `--size` uses this. For "1280x720" it is 4, so the width is read from "1280" and
        // the height from "720". With a second x, as in "1280x720x2", the height isn't a plain
        // number and the value is refused.
        const auto cross = value.find('x');
        bool good = true;
        if (name == "--frames")
            good = ReadNumber(value, options.frames);
        else if (name == "--size")
            good = cross != value.npos && ReadNumber(value.substr(0, cross), options.width) &&
                   ReadNumber(value.substr(cross + 1), options.height);
        else if (name == "--picture")
            options.picture = value;
        else if (name == "--platform")
            good = (options.platform = Parse<DevicePlatform>(value)).has_value();
        else if (name == "--server")
            good = (options.server = value).starts_with("http://") || value.starts_with("https://");
        else if (name == "--content")
            options.content = value;
        else
            return "unknown option " + std::string(name);
        if (!good) return std::string(value) + " is no value for " + std::string(name);
    }
    return std::nullopt;
}

// Gives null when neither a window nor a picture is wanted, and also when opening fails. The
// second case is only logged, and the game runs on unseen, so callers must check for null.
std::unique_ptr<Window> OpenWindow(const Options& options) {
    if (!options.window && options.picture.empty()) return nullptr;
    std::string problem;
    auto window = options.picture.empty() ? Window::Open("Sarn", problem)
                                          : Window::OpenOffscreen(options.width, options.height, problem);
    if (!window)
        Log::Warning("Nobody sees the game: {}.{}", problem,
                     options.picture.empty() ? " Ctrl+C ends it; --picture draws without a window." : "");
    return window;
}

// Goes on while the computer sleeps, which `std::chrono::steady_clock` doesn't: a new day begins in time.
double SecondsSinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// `Left` becomes exit code 0 and `Failed` becomes 1. `Restarts` never leaves the program: `main`
// plays again.
enum class End { Left, Restarts, Failed };

// Steps the world in real time until the player or the game itself ends it.
class MainLoop : public Referable {
public:
    End Run(World& world, Window* window, std::uint64_t frames) {
        using Time = std::chrono::steady_clock;
        // After a long break, as when the phone slept, the game goes on where it was; real time has passed.
        constexpr float longestFrame = 0.25f;
        // Both handlers only set fields, so a frame in which one of them is called still runs to
        // its end before the loop stops.
        Device::QuitAsked().Add(this, &MainLoop::Quit);
        Device::RestartAsked().Add(this, &MainLoop::Restart);
        double begun = SecondsSinceBoot();
        auto due = Time::now();  // the next frame
        for (std::uint64_t frame = 0; _goesOn && (frames == 0 || frame < frames); ++frame) {
            // A window that takes no more events ends the loop with `_end` as it stands, which is
            // `Left` unless a handler changed it.
            if (window && !window->TakeEvents()) break;
            const double now = SecondsSinceBoot();
            // `exchange` hands back the last start and stores the new one, so no time is lost
            // between frames. After 600 seconds of sleep the world gets 600 as the time passed and
            // 0.25 as the step.
            const auto passed = static_cast<float>(now - std::exchange(begun, now));
            world.Frame(passed, std::min(passed, longestFrame));
            if (window) window->Present();
            if (const int rate = Screen::TargetFrameRate(); rate > 0) {
                // Counted from when this one was due. Each begins a little late, which would add up until the
                // display shows a picture twice. Of lost time, one frame at most is made up for.
                const std::chrono::nanoseconds period(1'000'000'000 / rate);
                // At 60 frames a second the period is about 16.7 ms. If a frame was due at 0 but
                // ends at 100, the next is due at max(16.7, 83.3) = 83.3. That is past, so it
                // starts at once, and the other missed frames are dropped. A rate of 0 or less
                // skips the waiting altogether.
                due = std::max(due + period, Time::now() - period);
                std::this_thread::sleep_until(due);
            }
        }
        return _end;
    }

private:
    void Quit() {
        // Without a failure `_end` is left alone, so a restart asked for in the same frame still
        // counts.
        if (Device::HasFailed()) _end = End::Failed;
        _goesOn = false;
    }
    void Restart() {
        _end = End::Restarts;
        _goesOn = false;
    }

    bool _goesOn = true;
    End _end = End::Left;
};

// The game's own server, for as long as the game runs.
class OwnServer {
public:
    OwnServer() {
        // The members are complete before this body runs, so the listener already has its address.
        ManagerLoader::Url = _listener.Url();
        Http::SetReachable(true);
    }

private:
    // Must stay above `_listener`, which passes requests on to it. Members are built in this order
    // and destroyed in reverse, so the server is there for as long as the listener is.
    server::GameServer _server{
        {.folder = Storage::DefaultFolder() / "accounts", .seed = std::random_device()()}};
    server::HttpListener _listener{
        [this](const server::Request& request) { return _server.Answer(request); }};
};

// Opens the player's files and starts the game's own server, unless another is named. Otherwise it says why
// that can't be.
std::optional<std::string> StartServer(const std::string& address, std::optional<OwnServer>& server) {
    try {
        // Comes before the server is built, and inside the `try`, so that files held by another
        // running game or locked by the system become a message for the player. Other exceptions
        // pass through.
        OpenServerFolder(address);
        // `emplace` builds the server in place. That matters, because its listener holds a pointer
        // to it. A named address gets a closing slash if it has none.
        if (address.empty())
            server.emplace();
        else
            ManagerLoader::Url = address + (address.ends_with('/') ? "" : "/");
        return std::nullopt;
    } catch (const server::AccountsInUse&) {
        return IntroText("str_ui_already_running", Device::Language());
    } catch (const std::filesystem::filesystem_error& problem) {
        return fmt::format("{}\n{}: {}", IntroText("str_ui_data_locked", Device::Language()),
                           problem.path1().string(), problem.code().message());
    }
}

// The message box is for ordinary play only. A run with a frame limit, a picture or no window gets
// just the line in the log.
End Refuse(const Options& options, const std::string& message) {
    Log::Error("{}", message);
    if (options.window && options.picture.empty() && options.frames == 0)
        Window::ShowMessage("Sarn", message);
    return End::Failed;
}

// One whole run of the game. The locals are destroyed in reverse order: first the window, then the
// own server, then the world.
End Play(const Options& options) {
    constexpr const char* firstScene = "IntroScene";
    World world;
    RegisterGame();
    Assets& assets = Assets::Current();
    // Stops at the first failure, so the theme and the first scene are asked for only once the
    // folder is open.
    if (!assets.OpenFolder(options.content) || !assets.Load<Theme>("Theme") ||
        !assets.Load<SceneTemplate>(firstScene) || !CDNData::Load()) {
        Log::Error("the game can't start with the content in \"{}\"", options.content);
        return End::Failed;
    }

    Screen::SetSize(options.width, options.height);
    if (options.platform) Device::SetPlatform(*options.platform);
    Device::SetLaunchLink(options.link);
    std::optional<OwnServer> ownServer;
    // Has to be done before the scene loads, so that the scene finds the server's address set.
    if (const auto problem = StartServer(options.server, ownServer)) return Refuse(options, *problem);
    const auto window = OpenWindow(options);
    // The icon, desktop and speakers are connected only for a window on screen, not for an
    // offscreen picture.
    if (window && options.picture.empty()) {
        if (const auto icon = assets.Load<Picture>("IC_CH_shion_01_circle_01")) window->SetIcon(*icon);
        Device::ConnectToDesktop();
        Audio::ConnectToSpeakers();
    }

    world.LoadScene(firstScene);
    const End end = MainLoop().Run(world, window.get(), options.frames);
    world.NotifyQuit();
    // A picture that was asked for must be written for the run to count as a success. If the
    // offscreen window couldn't be opened there is nothing to read, and the run fails too.
    if (options.picture.empty() || (window && window->Read()->SavePng(options.picture))) return end;
    Log::Error("The picture {} can't be written.", options.picture);
    return End::Failed;
}

}  // namespace

int main(int count, char** words) {
    Options options;
    if (const auto problem = ReadOptions(count, words, options)) {
        std::fprintf(stderr, "%s; ./run --help lists the options\n", problem->c_str());
        // Bad options give 2, to tell them apart from a game that failed, which gives 1.
        return 2;
    }
    // The link counts for the first run only. After a restart the game begins without it.
    End end;
    while ((end = Play(options)) == End::Restarts) options.link.clear();
    return end == End::Failed;
}
