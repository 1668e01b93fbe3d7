#include "LongestFrame.h"
#include "Veteran.h"
#include "engine/render/Painter.h"
#include "engine/render/WorldCover.h"
#include "engine/window/Window.h"

#include <benchmark/benchmark.h>

#include <fstream>

namespace {

// Hides the world as long as it is on, since without a graphics card drawing it takes most of the time.
WorldCover& CoverWorld() {
    Object& holder = Object::Create("Cover");
    World::Current().MakePersistent(holder);
    return holder.Add<WorldCover>();
}

// Every screen opens for the first time, and the slowest ones are named with their longest frame: at most 16
// ms. With the argument 1 they are drawn, too, as on a display; without a graphics card that counts its work,
// so the picture is small and lacks the world. The first large background takes 80 ms there, as the driver
// then compiles a program.
void VeteranScreens(benchmark::State& state) {
    Veteran player;
    std::string problem;
    const auto window = state.range(0) ? Window::OpenOffscreen(480, 270, problem) : nullptr;
    if (window) window->GetPainter().LetPicturesComeLate();
    if (!problem.empty()) return state.SkipWithError(problem.c_str());
    CoverWorld();
    Frames(60);  // the lobby's own pictures
    for (auto _ : state) {
        std::vector<std::pair<double, std::string>> times;
        player.OpenAll([&](const std::string& name, const std::function<void()>& open) {
            times.emplace_back(LongestFrame(open), name);
        });
        std::ranges::sort(times, std::greater());
        for (std::size_t i = 0; i < std::min<std::size_t>(times.size(), 12); ++i)
            state.counters[fmt::format("{:02} {}", i + 1, times[i].second)] = times[i].first;
    }
}
BENCHMARK(VeteranScreens)->Arg(0)->Arg(1)->Iterations(1)->Unit(benchmark::kMillisecond);

// What the whole program has in memory, its server and the graphics driver included.
double Megabytes() {
    std::size_t whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return static_cast<double>(resident) * 4096 / 1e6;
}

// Has each frame drawn before the next one begins, as a display does. Otherwise a driver without a graphics
// card falls behind, and keeps up to 64 frames in memory.
class Display final : public FrameSystem {
    void OnPhase(FramePhase phase) override {
        if (phase == FramePhase::FrameEnd && Window::Current()) std::ignore = Window::Current()->Read();
    }
};

// Every screen is opened once, and ten battles follow, all of it drawn. At most 550 MB, and in the lobby
// afterwards at most a quarter more than at the start. It takes some minutes without a graphics card, so the
// world is drawn only when it counts.
void VeteranMemory(benchmark::State& state) {
    Veteran player;
    std::string problem;
    const auto window = Window::OpenOffscreen(480, 270, problem);
    if (!window) return state.SkipWithError(problem.c_str());
    World::Current().System<Display>();
    WorldCover& cover = CoverWorld();
    const auto drawn = [&] {
        cover.SetEnabled(false);
        Frames(3);
        cover.SetEnabled(true);
        return Megabytes();
    };
    for (auto _ : state) {
        state.counters["1 MB in the first lobby"] = drawn();
        double most = 0;
        player.OpenAll([&](const std::string&, const std::function<void()>& open) {
            open();
            most = std::max(most, drawn());
        });
        state.counters["2 MB at most with every screen"] = most;
        most = 0;
        if (!player.FightEverywhere([&] { most = std::max(most, drawn()); }))
            return state.SkipWithError("a battle didn't begin");
        state.counters["3 MB at most in ten battles"] = most;
        state.counters["4 MB in the lobby again"] = drawn();
    }
}
BENCHMARK(VeteranMemory)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
