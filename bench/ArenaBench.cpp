#include "LongestFrame.h"
#include "screens/social/arena/UIPvP.h"
#include "support/game/LobbyTest.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

namespace {

class ArenaVisitor final : public LobbyTest {
public:
    ArenaVisitor() {
        SetUpTestSuite();
        SetUp();
    }

private:
    void TestBody() override {}
};

// The arena opens, and then its ranking of 30 players: for the first time, when the server's own work is part
// of the frame, and once more.
void ArenaRanking(benchmark::State& state) {
    constexpr int ranking = 2;
    const ArenaVisitor game;
    for (auto _ : state) {
        UIPvP* arena = nullptr;
        state.counters["1 ms to open the arena"] =
            LongestFrame([&] { arena = UIManager::Instance()->Show<UIPvP>(); });
        state.counters["2 ms to open the ranking"] = LongestFrame([&] { arena->OnClickTab(ranking); });
        arena->OnClickTab(0);
        state.counters["3 ms to open it again"] = LongestFrame([&] { arena->OnClickTab(ranking); });
    }
}
BENCHMARK(ArenaRanking)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
