#include "LongestFrame.h"
#include "messenger/SarnTalkChatCell.h"
#include "messenger/UIPopupGiveGift.h"
#include "messenger/UISarnTalk.h"
#include "support/game/LobbyTest.h"
#include "tables/TableManager.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "ui/UIManager.h"

#include <benchmark/benchmark.h>

namespace {

// A player with 9,999 gifts of each kind, to whom Noa has told the same three stories again and again, and
// then a fourth one.
class OldFriend final : public LobbyTest {
public:
    OldFriend() {
        SetUpTestSuite();
        SetUp();
        Give({{"i_like_gift_01", 9990}, {"i_like_gift_02", 9990}, {"i_like_gift_03", 9990}});
        const auto* room = TableManager::Instance()->SarnTalk_Room_Table().TryGetData("room_noa");
        auto& stories = const_cast<SarnTalk_Room_TableData*>(room)->sarn_talk_sequence;
        const std::vector<std::string> once(stories.begin(), stories.end() - 1);
        for (int i = 0; i < 21; ++i) stories.insert(stories.begin(), once.begin(), once.end());
        std::ignore = Await(Session().RequestTalkSetData({}, {{"room_noa", "talk_noa_04_07"}}, {}));
    }

private:
    void TestBody() override {}
};

// The choice of gifts takes less than 5 ms, and a room with 300 lines opens in less than 100 ms.
void Messenger(benchmark::State& state) {
    const OldFriend game;
    for (auto _ : state) {
        auto& gifts = *UIManager::Instance()->Show<UIPopupGiveGift>({{UIOption::Tid, "CH_noa_01"}});
        Frames(5);
        const auto begun = std::chrono::steady_clock::now();
        gifts.OnClickAutoSelectButton();
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begun;
        state.counters["1 ms to choose gifts"] = took.count();
        gifts.Close();
        auto& messenger = *UIManager::Instance()->Show<UISarnTalk>();
        messenger.ChangeTab(1);
        Frames(5);
        state.counters["2 ms to open a room"] =
            LongestFrame([&] { messenger.ChangeTab(1, {{UIOption::Id, std::string("room_noa")}}); });
        int lines = 0;
        for (const auto* cell : messenger.GetObject().GetAllInChildren<SarnTalkChatCell>(false))
            lines = std::max(lines, cell->DataIndex() + 1);
        state.counters["3 lines in it"] = lines;
    }
}
BENCHMARK(Messenger)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
