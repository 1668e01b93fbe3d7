/*
 * Checks how RewardRun sends a row of reward requests one after another and gathers their rewards
 * into one list. The fixture turns a number into that many box requests and notes in ends what
 * each finished run reports, while the peer's count shows how many requests really went out.
 */
#include "net/RewardRun.h"

#include "net/ServerCanvas.h"
#include "support/game/SignedInTest.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/screens/UIRewardList.h"

namespace {

class RewardRunTest : public SignedInTest {
protected:
    // Opens boxes of 5,000 gold, one with each request.
    void OpenOneByOne(int requests) {
        // Fills the list with copies of one lambda; the run hands each its own reader, through
        // which the reward reaches the list.
        std::vector<RewardRun::Request> all(static_cast<std::size_t>(requests), [](RewardRun::OnReply read) {
            return Session().RequestRewardUseRandomBox("i_box_gold_01", 1, false, std::move(read));
        });
        run.Start(std::move(all), [this](bool anyGiven) { ends.push_back(anyGiven); });
    }
    static std::string ShownGold() {
        const auto* list = UIManager::Instance()->GetUIInSight<UIRewardList>();
        return list ? TextOf(list->GetObject(), "rewardAmountTMP") : "";
    }

    RewardRun run;
    std::vector<bool> ends;
};

TEST_F(RewardRunTest, ManyRequestsKeepTheirPaceAndGiveOneList) {
    Give({{"i_box_gold_01", 60}});
    OpenOneByOne(60);
    // Starting again while the first run goes on must do nothing: 60 requests, not 120, and a
    // single end. 60 boxes of 5000 make the x300000 shown.
    OpenOneByOne(60);
    EXPECT_TRUE(WaitFor([&] { return !run.Running(); }));
    Pass(1);
    EXPECT_EQ(ShownGold(), "x300000");
    EXPECT_EQ(ServerMessage(), std::nullopt);
    EXPECT_EQ(peer->CountOf("userreward/userandombox"), 60);
    EXPECT_EQ(ends, std::vector{true});
}

TEST_F(RewardRunTest, ARefusalEndsTheRunWithWhatWasGivenByThen) {
    // The account begins with one gold box. In the first round it opens and the second request is
    // refused, which makes 1 + 3 tries = 4. In the second round the first request already fails,
    // after 3.
    for (const bool isAnyLeft : {true, false}) {
        const int sent = peer->CountOf("userreward/userandombox");
        OpenOneByOne(3);
        EXPECT_TRUE(WaitFor([&] { return ServerMessage().has_value(); }));
        EXPECT_TRUE(run.Running());
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        Pass(1);
        EXPECT_FALSE(run.Running());
        EXPECT_EQ(ends.back(), isAnyLeft);
        EXPECT_EQ(ShownGold(), isAnyLeft ? "x5000" : "");
        // What is refused is tried three times; nothing follows it.
        EXPECT_EQ(peer->CountOf("userreward/userandombox") - sent, isAnyLeft ? 4 : 3);
        // Otherwise the next round would still find this list and its amount.
        UIManager::Instance()->Close<UIRewardList>();
    }
}

}  // namespace
