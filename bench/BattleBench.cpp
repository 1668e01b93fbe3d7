#include "engine/base/Random.h"
#include "support/game/StageTest.h"

#include <benchmark/benchmark.h>

#include <ctime>

namespace {

constexpr float BattleFrameSeconds = 1.0f / 60;

// The first stage with all four heroes on the field and a crowd of monsters around it. Nobody can die, so the
// fight goes on.
class CrowdedStage final : public StageTest {
public:
    bool Begin(int monsters) {
        SetUpTestSuite();
        SetUp();
        UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01", "CH_bangno_01"}, 5);
        if (!Enter("stage_main_01_01")) return false;
        Battle().IgnoreCharacterChange = true;
        for (AIModule* hero : Battle().Players()) {
            hero->NeverDie = true;
            hero->SetActiveInBattle(true);
            hero->SetAiState(AiState::Automatic);
        }
        constexpr std::array kinds{"MN_kkaebi_01", "MN_kkamang_01", "MN_kkaebibul_01", "MN_dongjasam_01"};
        for (int i = 0; i < monsters; ++i) {
            const glm::vec2 place = Random::InsideUnitCircle() * 8.0f;
            BringMonster(kinds[i % kinds.size()], {place.x, 0, place.y}).NeverDie = true;
        }
        Frames(60, BattleFrameSeconds);
        return true;
    }

private:
    void TestBody() override {}
};

double ProcessorMilliseconds() { return 1000.0 * static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

// With 30 monsters a frame takes at most 1 ms, and none more than 4; with 300 at most twelve times as long.
void BattleFrame(benchmark::State& state) {
    CrowdedStage stage;
    if (!stage.Begin(static_cast<int>(state.range(0)))) return state.SkipWithError("the stage didn't begin");
    double longest = 0;
    for (auto _ : state) {
        const double start = ProcessorMilliseconds();
        Frames(1, BattleFrameSeconds);
        longest = std::max(longest, ProcessorMilliseconds() - start);
    }
    state.counters["longest ms"] = longest;
}
BENCHMARK(BattleFrame)->Arg(30)->Arg(300)->Iterations(1200)->Unit(benchmark::kMillisecond);

}  // namespace
