/*
 * Opens stories from the lobby's list by taps and checks what reading them changes: the lock, the
 * reward, the clear mark and the popups held back meanwhile. The tests win the stage that unlocks
 * the first episode, go to the lobby, open a chapter and then an episode, and read it to the end.
 * The state is then compared with what a new sign-in gives.
 */
#include "core/audio/AudioManager.h"
#include "state/progress/StageInfo.h"
#include "story/list/UIStoryInfo.h"
#include "story/list/UIStoryList.h"
#include "story/player/SequenceManager.h"
#include "support/game/TapsTest.h"

namespace {

// Reads the stories of the list, in the lobby.
class StoryListTest : public TapsTest {
protected:
    void SetUp() override {
        TapsTest::SetUp();
        // With this object in the world the stories would not play out, and ReadsToTheEnd waits
        // for them to become active.
        world.Find("StorySkipper")->Destroy();
    }

    void OpenFirstChapter() {
        Taps({"OnClickStage", "OnClickOpenStory"});
        TapsCell<StoryListCell>(1);
    }
    template <class Cell>
    void TapsCell(int index) {
        // The found components come in no promised order, so they are sorted by DataIndex first.
        // The index counts among the cells that exist now. A failed ASSERT leaves this helper but
        // not the test that called it.
        auto cells = world.FindComponents<Cell>();
        std::ranges::sort(cells, {}, &Cell::DataIndex);
        ASSERT_GT(std::ssize(cells), index);
        EXPECT_TRUE(EventSystem::Current()->Tap(cells[index]->GetObject()));
        Rest();
    }
    bool ReadsToTheEnd() {
        const auto plays = [] { return GameManager::Instance()->IsStoryActive(); };
        // Waits up to 3 seconds for the story to begin, since a story that has not begun looks the
        // same as one that is over. An answer button goes before the touch area, because a tap
        // there does not get past a choice.
        return WaitFor(plays, 3) && WaitFor(
                                        [&] {
                                            if (!Tap("optionButton0")) Tap("OnClickTouchArea");
                                            return !plays();
                                        },
                                        200);
    }
};

TEST_F(StoryListTest, KeysDoNothingWhileAStoryFadesIn) {
    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());
    OpenFirstChapter();
    EXPECT_TRUE(EventSystem::Current()->Tap(world.FindComponents<StoryEpisodeCell>().front()->GetObject()));
    ASSERT_TRUE(WaitFor([] { return GameManager::Instance()->IsStoryActive(); }, 3));
    PressKey(KeyCode::I);
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(InSight("UIInventory"));
    EXPECT_TRUE(UIManager::Instance()->GetUIByName("UIStoryInfo"));
}

TEST_F(StoryListTest, AnEpisodeOpensWithItsStageAndPaysOnce) {
    OpenFirstChapter();
    ExpectToast(State().StageLockMessage("lock_story_01_01"));
    EXPECT_FALSE(InSight("UIStoryInfo"));
    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());

    OpenFirstChapter();
    ASSERT_TRUE(InSight("UIStoryInfo"));
    const int before = State().GetAmount("i_free_cash");
    TapsCell<StoryEpisodeCell>(0);
    // The server is gone when the story ends, and comes back.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    ASSERT_TRUE(ReadsToTheEnd());
    Rest();
    ASSERT_TRUE(ServerMessage());
    peer->GoBetween = {};
    // Cancelling the alert, with the connection restored, still brings the reward of 20, so the
    // ending that got no answer is not lost.
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    Rest();
    EXPECT_EQ(State().GetAmount("i_free_cash"), before + 20);
    PressKey(KeyCode::Escape);
    Rest();
    // A second reading must send no request at all, which is stricter than paying nothing.
    const std::size_t sent = peer->Sent.size();
    TapsCell<StoryEpisodeCell>(0);
    ASSERT_TRUE(ReadsToTheEnd());
    Rest();
    EXPECT_EQ(peer->Sent.size(), sent);
    EXPECT_EQ(State().GetAmount("i_free_cash"), before + 20);
    ExpectSameAfterSignIn();
}

TEST_F(StoryListTest, AStoryOfAnEventCountsAsRead) {
    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());
    Taps({"OnClickStage", "OnClickOpenStory"});
    UIManager::Instance()->GetUI<UIStoryList>()->OnClickTab(1);
    Rest();
    TapsCell<StoryListCell>(0);
    TapsCell<StoryEpisodeCell>(0);
    // The new day is announced while the story runs; its popup may show only after the end.
    State().InvokeResetTimeEvent(true);
    Rest();
    EXPECT_FALSE(InSight("UIPopupAlert")) << "the new day waits until the story is over";
    ASSERT_TRUE(ReadsToTheEnd());
    Rest();
    EXPECT_EQ(ServerMessage(), std::nullopt);
    EXPECT_TRUE(InSight("UIPopupAlert"));
    EXPECT_TRUE(State().StageInfo.IsClear("story_event_moon_01"));
    ExpectSameAfterSignIn();
}

}  // namespace
