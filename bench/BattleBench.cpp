#include "combat/battle/script/EventControllerGenPrefab.h"
#include "support/game/StageTest.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <ctime>

namespace {

// Of this thread, so that a busy machine doesn't count.
double ProcessorMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// The game as the tests play it: signed in, with its HUD, and nothing drawn.
struct BenchGame : StageTest {
    BenchGame() {
        SetUpTestSuite();
        SetUp();
        UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01", "CH_dedoze_01"}, 10, PlayType::Squad);
    }
    void TestBody() override {}
    using StageTest::Battle;

    bool Begin(const std::string& stageTid, const std::string& scene) {
        State().EnterStageTid = stageTid;
        return Open(scene);
    }

    // Fills the clearing with monsters; nobody can die.
    static void Crowd(int monsters) {
        EventControllerGenPrefab& spawner = *Battle().GenPrefabs().front();
        spawner.GenDataList.front().Count = monsters - static_cast<int>(LiveMonsters().size()) -
                                            spawner.GenDataList.back().Count;
        auto& places = spawner.Get<GenArea>()->_cashPosition;
        for (int i = 0; i < monsters; ++i) {
            const float radius = 9 * std::sqrt(static_cast<float>(i + 1) / static_cast<float>(monsters));
            places.push_back(Euler({0, 137.5f * static_cast<float>(i), 0}) * glm::vec3(0, 0, radius));
        }
        spawner.CreatGenData(true);
        spawner.ActiveGenObject();
        for (AIModule* hero : Battle().PlayerArray()) {
            hero->SetActiveInBattle(true);
            hero->NeverDie = true;
        }
        for (AIModule* monster : LiveMonsters()) {
            monster->NeverDie = true;
            monster->DetectionObject(Hero(0));
        }
    }
    static double MonsterCount() { return static_cast<double>(LiveMonsters().size()); }
};

// 4 heroes and 30 monsters: at most 1 ms a frame, and none above 4 ms. 300 monsters: twelve times that.
void BattleFrame(benchmark::State& state) {
    BenchGame game;
    if (!game.Begin("con_exp_01_lv1", "r_exp_01")) return state.SkipWithError("the battle doesn't begin");
    Pass(2);
    BenchGame::Crowd(static_cast<int>(state.range(0)));
    Frames(60, 1.0f / 60);
    double longest = 0;
    for (auto _ : state) {
        const double start = ProcessorMilliseconds();
        Frames(1, 1.0f / 60);
        longest = std::max(longest, ProcessorMilliseconds() - start);
    }
    state.counters["longest_ms"] = longest;
    state.counters["monsters"] = BenchGame::MonsterCount();
}
BENCHMARK(BattleFrame)->Arg(30)->Arg(300)->Iterations(1200)->Unit(benchmark::kMillisecond);

// From the entry's reply to the player's control, with the waits of the screens passed at once: at most 300 ms.
// The memory in use after the second battle and after the twentieth should be level.
void BattleEntry(benchmark::State& state) {
    BenchGame game;
    int battles = 0;
    for (auto _ : state) {
        if (!game.Begin("stage_main_01_04", "r_stage_main_01_04") ||
            !WaitFor([] { return BenchGame::Battle().CanUseController(); }))
            return state.SkipWithError("the battle doesn't begin");
        state.PauseTiming();
        if (++battles == 2 || battles == 20)
            state.counters[fmt::format("MB_after_{}", battles)] = static_cast<double>(mallinfo2().uordblks) / 1e6;
        Pass(20);
        state.ResumeTiming();
    }
}
BENCHMARK(BattleEntry)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
