#include "LongestFrame.h"
#include "screens/character/UICharacter.h"
#include "support/game/LobbyTest.h"
#include "tables/TableManager.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

namespace {

class EveryHero final : public LobbyTest {
public:
    EveryHero() {
        SetUpTestSuite();
        SetUp();
        for (const auto& hero : TableManager::Instance()->Character_PC_Table().DataArray())
            if (hero.party_page_print) tids.push_back(hero.tid);
    }

    std::vector<std::string> tids;

private:
    void TestBody() override {}
};

// The hero's screen opens for the first time, which loads all its pages in one frame, and then shows one hero
// after the other: each in less than 16 ms, and a second round through all needs no more memory than the
// first.
void HeroScreen(benchmark::State& state) {
    EveryHero game;
    const auto megabytes = [] { return static_cast<double>(mallinfo2().uordblks) / 1e6; };
    for (auto _ : state) {
        UICharacter* screen = nullptr;
        state.counters["1 MB in the lobby"] = megabytes();
        state.counters["2 ms to open"] = LongestFrame(
            [&] { screen = UIManager::Instance()->Show<UICharacter>({{UIOption::Tid, game.tids.front()}}); });
        double longest = 0;
        for (const char* round : {"4 MB after all", "5 MB after all again"}) {
            for (const std::string& tid : game.tids)
                longest = std::max(longest, LongestFrame([&] { screen->OnClickInfoCharacterCell(tid); }));
            state.counters[round] = megabytes();
        }
        state.counters["3 ms to change"] = longest;
    }
}
BENCHMARK(HeroScreen)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
