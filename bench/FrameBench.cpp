#include "engine/object/Registration.h"
#include "engine/object/World.h"

#include <benchmark/benchmark.h>

namespace {

class Busy : public Component {
public:
    int frames = 0;
    void OnFrame() override { ++frames; }
    Routine Forever() {
        for (;;) {
            co_await NextFrame();
            ++frames;
        }
    }
};

// 10,000 components with a frame hook and as many waiting routines: under 1 ms a frame.
void Frame(benchmark::State& state) {
    REGISTER_COMPONENT(Busy, Component);
    World world;
    for (int i = 0; i < 10'000; ++i) {
        Busy& busy = Object::Create("busy").Add<Busy>();
        busy.StartRoutine(busy.Forever());
    }
    for (auto _ : state) world.Frame(1.0f / 60);
}
BENCHMARK(Frame)->Unit(benchmark::kMillisecond);

}  // namespace
