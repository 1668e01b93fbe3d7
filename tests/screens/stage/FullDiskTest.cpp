/*
 * Takes the save folder away during a battle and checks that the win isn't lost: the server's
 * message stays until the folder is back, and a further tap then leads to the result. The last
 * step signs in again to see that the win was really written.
 */
#include "support/TempFolder.h"
#include "support/game/RoadTest.h"

#include <filesystem>

namespace {

class FullDiskTest : public RoadTest {
protected:
    void SetUp() override {
        StartGame(accounts.Folder());
        SignIn();
        ASSERT_TRUE(GoToLobby());
    }

    // As long as the folder has another name, nothing can be written into it.
    void SetWritable(bool on) const {
        // The other name lies beside the folder, so the way back is a plain rename. Calls must
        // alternate, false before true, or there is nothing to rename.
        const std::filesystem::path away = accounts.Path() + ".away";
        std::filesystem::rename(on ? away : accounts.Folder(), on ? accounts.Folder() : away);
    }

    TempFolder accounts;
};

TEST_F(FullDiskTest, AWinIsSavedAsSoonAsThereIsRoomAgain) {
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    const int gold = State().GetAmount("i_gold");
    SetWritable(false);
    ASSERT_TRUE(WaitFor([] { return ServerMessage().has_value(); }, 240));
    EXPECT_THAT(ServerMessage(), testing::Optional(testing::HasSubstr("저장할 수 없습니다")));
    Pass(1);
    ASSERT_TRUE(Tap("OnClickCancel"));
    Pass(1);
    EXPECT_TRUE(ServerMessage()) << "there is still no room";
    TestLog::ExpectError("can't be written");

    SetWritable(true);
    ASSERT_TRUE(Tap("OnClickCancel"));
    ASSERT_TRUE(Opens("UIResult"));
    EXPECT_TRUE(State().StageInfo.IsClear("stage_main_01_01"));
    EXPECT_GT(State().GetAmount("i_gold"), gold);
    ExpectSameAfterSignIn();
}

}  // namespace
