/*
 * Measures the clan screens and the server's answers behind them in one run. The game puts itself
 * between client and server and keeps the longest time for each path, while the benchmark takes
 * the longest frame for the list and for a clan's page. The requests of AskAll come first, because
 * the choice of the clan to show reads the list that they fill.
 */
#include "LongestFrame.h"
#include "screens/social/clan/UIClanInfo.h"
#include "state/clan/ClanInfo.h"
#include "support/game/LobbyTest.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

namespace {

class ClanGame final : public LobbyTest {
public:
    ClanGame() {
        SetUpTestSuite();
        SetUp();
        // Handles every request in place of the direct way, so it has to pass the reply on through
        // answer itself.
        peer->GoBetween = [this](const server::Request& request, const TestServer::Answer& answer) {
            const auto start = std::chrono::steady_clock::now();
            HttpReply reply = peer->Ask(request);
            const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
            if (request.path.starts_with("userclan") || request.path.starts_with("userhelper"))
                longest[request.path] = std::max(longest[request.path], time.count());
            // Comes after the clock has stopped, so what the client does with the reply isn't
            // counted as the server's time.
            answer(std::move(reply));
        };
    }

    // All that a player asks who looks for a clan and joins it.
    void AskAll() {
        const auto& clans = State().ClanInfo;
        Session().RequestClanGetList();
        // The list has to be there before a clan can be picked from it below.
        Settle();
        const std::string open = (*std::ranges::find(clans.ClanDatas, 0, &ClanData::JoinType))->Id;
        Session().RequestClanSearch(clans.ClanDatas.back()->Name, {});
        Session().RequestClanJoinDatas();
        Session().RequestClanJoin(open, clans.UserClanData->ClanConfig.get());
        Session().RequestClanGetClanData(open, {}, false, true);
        Session().RequestClanAttendance();
        Session().RequestHelperGetClanHelpers(open);
        Settle();
    }
    // The one that is full.
    std::shared_ptr<ClanData> LargestClan() const {
        return *std::ranges::max_element(State().ClanInfo.ClanDatas, {}, &ClanData::CurrentMemberCount);
    }

    // Milliseconds by request path. A new path starts at 0, so its first time is kept.
    std::map<std::string, double> longest;

private:
    void TestBody() override {}
};

// The list of clans opens, then a clan of twenty and the same again, and the server answers what is asked
// about clans.
void ClanScreen(benchmark::State& state) {
    ClanGame game;
    for (auto _ : state) {
        game.AskAll();
        const auto clan = game.LargestClan();
        state.counters["members"] = clan->CurrentMemberCount;
        const auto open = [&] { UIManager::Instance()->Show<UIClanInfo>({{UIOption::Data, clan}}); };
        state.counters["ms for the list"] = LongestFrame([&] { UIManager::Instance()->Show("UIClan"); });
        state.counters["ms to open first"] = LongestFrame(open);
        UIManager::Instance()->GoHome();
        state.counters["ms to open again"] = LongestFrame(open);
    }
    // Read after the loop, so that requests sent by the screens count too.
    for (const auto& [path, time] : game.longest) state.counters["ms " + path] = time;
}
BENCHMARK(ClanScreen)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
