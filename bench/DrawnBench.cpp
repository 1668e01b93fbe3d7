/*
 * Counts the draw calls and triangles of four scenes: the lobby in two looks, a battle and its
 * result. Each benchmark hands Draw a function that brings a fresh game to its scene, and Draw
 * then lets Measure run the frames. The window is opened only in Measure, so the way to the scene
 * has to be finished before. The numbers that matter are the counters, not the time.
 */
#include "engine/render/Painter.h"
#include "engine/window/Window.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "support/game/LobbyTest.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/screens/Lobby_Table.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int Width = 1280, Height = 720;

// What the phone has to draw. The most in any frame counts: the aims are 200 calls and 150,000 triangles in a
// battle with 30 monsters, 100 and 5,000 behind a result, 250 and 300,000 in the lobby at night.
class DrawnGame final : public StageTest {
public:
    bool Begin() {
        SetUpTestSuite();
        SetUp();
        return true;
    }
    // Closes the window before the base class is destroyed.
    ~DrawnGame() override { _window.reset(); }

    bool BattleWith(int monsters) {
        UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, 5);
        if (!Enter("stage_main_01_01")) return false;
        // Nobody drops out, so the number of figures stays the same while frames are counted.
        for (AIModule* hero : Battle().Players()) hero->NeverDie = true;
        constexpr std::array kinds{"MN_kkaebi_01", "MN_kkamang_01", "MN_kkaebibul_01", "MN_dongjasam_01"};
        // Rows of six: monster 7 stands at x -2 and z -1.
        for (int i = 0; i < monsters; ++i)
            BringMonster(kinds[i % kinds.size()], {i % 6 - 3, 0, i / 6 - 2}).NeverDie = true;
        return true;
    }
    bool Result() {
        UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, 20);
        // Each step runs only if the one before it succeeded, so a lost battle ends here without
        // the wait for the result screen.
        return Enter("stage_main_01_01") && PlayToTheEnd() == ResultType::Victory &&
               WaitFor([] { return UIManager::Instance()->IsInSight("UIResult"); });
    }
    // The look has to be a key of Lobby_Table, since its row is used unchecked. The choice is
    // saved before the lobby is refreshed.
    bool Lobby(const std::string& look) {
        if (!GoToLobby()) return false;
        CustomLobbyManager& lobbies = *CustomLobbyManager::Instance();
        lobbies.SetSelectIndex(1);
        lobbies.ActiveTableData(*TableManager::Instance()->Lobby_Table().GetData(look));
        lobbies.ActiveCharacter("CH_noa_01");
        lobbies.SaveLobbyData();
        lobbies.RefreshLobby();
        Pass(5);
        return true;
    }

    // Only now is there a window, so that getting here costs no drawing.
    void Measure(benchmark::State& state) {
        std::string problem;
        _window = Window::OpenOffscreen(Width, Height, problem);
        if (!_window) return state.SkipWithError(problem.c_str());
        // Two separate maxima, which may come from different frames.
        std::size_t calls = 0, triangles = 0;
        for (auto _ : state) {
            Frames(1, 1.0f / 30);
            const Painter::Counts& drawn = _window->GetPainter().LastFrame();
            calls = std::max(calls, drawn.calls);
            triangles = std::max(triangles, drawn.triangles);
        }
        state.counters["calls"] = static_cast<double>(calls);
        state.counters["triangles"] = static_cast<double>(triangles);
    }

private:
    void TestBody() override {}

    // Empty until Measure opens it.
    std::unique_ptr<Window> _window;
};

// The function tells by its result whether the scene was reached; if it wasn't, nothing is
// measured.
template <class Enter>
void Draw(benchmark::State& state, Enter&& enter) {
    DrawnGame game;
    if (!game.Begin() || !enter(game)) return state.SkipWithError("the game didn't get there");
    game.Measure(state);
}

void DrawnLobbyByDay(benchmark::State& state) {
    Draw(state, [](DrawnGame& game) { return game.Lobby("lobby_default"); });
}
void DrawnLobbyByNight(benchmark::State& state) {
    Draw(state, [](DrawnGame& game) { return game.Lobby("lobby_bg_plaza"); });
}
void DrawnBattle(benchmark::State& state) {
    Draw(state, [&](DrawnGame& game) { return game.BattleWith(static_cast<int>(state.range(0))); });
}
void DrawnResult(benchmark::State& state) {
    Draw(state, [](DrawnGame& game) { return game.Result(); });
}
BENCHMARK(DrawnLobbyByDay)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK(DrawnLobbyByNight)->Iterations(10)->Unit(benchmark::kMillisecond);
// With 4 monsters each kind appears once, with 30 the kinds appear 8, 8, 7 and 7 times.
BENCHMARK(DrawnBattle)->Arg(4)->Arg(30)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK(DrawnResult)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
