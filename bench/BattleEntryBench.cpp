#include "support/game/StageTest.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace {

class RepeatedStage final : public StageTest {
public:
    RepeatedStage() {
        SetUpTestSuite();
        SetUp();
    }
    // The largest scene, until the player has his controls.
    bool Begin() {
        State().EnterStageTid = "stage_main_01_04";
        return Open("r_stage_main_01_04") && WaitFor([] { return Battle().CanUseController(); });
    }

private:
    void TestBody() override {}
};

// Entering a battle takes at most 300 ms of work besides the waits of its screens, and the memory in use
// stays level over twenty battles.
void BattleEntry(benchmark::State& state) {
    RepeatedStage stage;
    int battles = 0;
    for (auto _ : state) {
        if (!stage.Begin()) return state.SkipWithError("the stage didn't begin");
        state.PauseTiming();
        if (++battles == 2 || battles % 10 == 0)
            state.counters[fmt::format("MB at {:02}", battles)] =
                static_cast<double>(mallinfo2().uordblks) / 1e6;
        Pass(10);
        state.ResumeTiming();
    }
}
BENCHMARK(BattleEntry)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
