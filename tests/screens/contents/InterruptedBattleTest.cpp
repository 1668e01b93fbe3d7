/*
 * Plays a gold dungeon up to a pause and then lets something break in: a new day, a server that
 * gives nothing back, a 401 reply. EnterDungeonAndPause comes first in the tests that use it,
 * PassMidnight moves the day on behind the pause, and HearsOfTheDayOver checks the notice and the
 * way home. The server is steered through peer->GoBetween, which gets a request together with the
 * function that answers it, and which is emptied again once normal replies are wanted.
 */
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "screens/contents/ContentTest.h"
#include "screens/contents/dungeons/ContentNodeCell.h"
#include "state/progress/DungeonInfo.h"
#include "ui/SceneManager.h"

namespace {

constexpr const char* GoldDungeon = "con_gold_01_lv1";

// Whatever happens around a player in a daily dungeon, he gets out of it.
class InterruptedBattleTest : public ContentTest {
protected:
    // CurrentBattle can still be null or its controls not yet usable, so Escape waits for both. A
    // failed ASSERT leaves only this method, which is why callers wrap it in
    // ASSERT_NO_FATAL_FAILURE.
    void EnterDungeonAndPause() {
        ASSERT_NO_FATAL_FAILURE(OpenContent(0, 1, "UIGoldDungeon"));
        TapsCell<ContentNodeCell>(0, "OnClickOpenInfo");
        Taps({"uiCombatButton"});
        ASSERT_TRUE(WaitFor([] {
            const CombatControllerBase* battle = GameManager::CurrentBattle();
            return battle && battle->UseController() == ControllType::CanUse;
        }));
        PressKey(KeyCode::Escape);
        ASSERT_TRUE(InSight("UIPause"));
    }
    void PassMidnight() {
        // Skips exactly the time left, so the clock stands on the reset itself whatever hour the
        // test began at.
        Skip(State().DailyResetTime - ExtensionMethod::ServerNow());
        State().NowResetTime = State().DailyResetTime;
        State().SetRefreshDailyTimer();
        Pass(21);
    }
    // The notice stands over the battle's result, leads home, and comes only once.
    void HearsOfTheDayOver(const std::string& result) {
        // A message from the server may lie over the notice, so each try cancels it before
        // looking.
        ASSERT_TRUE(WaitFor([] {
            if (ServerMessage()) ServerCanvas::Current()->OpenAlert()->OnClickCancel();
            return InSight("UIPopupAlert");
        }));
        EXPECT_TRUE(Screens().GetUIByName(result));
        Rest();
        if (InSight("UIPopupAccountLvUp")) Taps({"Close"});
        TapsIn("UIPopupAlert", "OnClickOk");
        ASSERT_TRUE(Reaches("UILobby") && SkipGreetings());
        Rest();
        EXPECT_FALSE(InSight("UIPopupAlert"));
    }
    static bool IsCleared() {
        return State().DungeonInfo.IsClear(Consts::CONTENTS_TYPE_ID::gold, GoldDungeon);
    }
};

TEST_F(InterruptedBattleTest, AVictoryCountsAlsoWhenANewDayHasBegunAndThatIsToldAfterIt) {
    for (const bool isServerLate : {false, true}) {
        ASSERT_NO_FATAL_FAILURE(EnterDungeonAndPause());
        std::vector<std::function<void()>> late;
        if (isServerLate)
            peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
                // Request and answer are copied, as the references needn't outlive this call. The
                // server is asked only when the stored function runs, so it handles the request
                // after the battle's end.
                late.push_back([this, request, answer] { answer(peer->Ask(request)); });
            };
        PassMidnight();
        const auto isOver = [] {
            if (ServerMessage()) ServerCanvas::Current()->OpenAlert()->OnClickCancel();
            Tap("OnClickContinue");
            WeakenMonsters();
            return GameManager::CurrentBattle()->IsEndStage;
        };
        EXPECT_TRUE(WaitFor(isOver, 200)) << "the battle never ends";
        EXPECT_FALSE(InSight("UIPopupAlert"));
        // Emptied before the held requests are let go. Otherwise a request sent in reaction would
        // be appended to late while the loop walks through it.
        peer->GoBetween = {};
        for (const auto& answer : late) answer();
        ASSERT_NO_FATAL_FAILURE(HearsOfTheDayOver("UIResult"));
        EXPECT_TRUE(IsCleared());
    }
}

TEST_F(InterruptedBattleTest, ANewDayIsToldAfterADefeatToo) {
    ASSERT_NO_FATAL_FAILURE(EnterDungeonAndPause());
    PassMidnight();
    Taps({"OnClickContinue"});
    for (AIModule* hero : GameManager::CurrentBattle()->PlayerArray()) {
        hero->SetCurrentHitPoint(0);
        hero->Death();
    }
    ASSERT_NO_FATAL_FAILURE(HearsOfTheDayOver("UIResultDefeat"));
    EXPECT_FALSE(IsCleared());
}

TEST_F(InterruptedBattleTest, ADungeonThatIsBegunAnewOnTheNewDayCounts) {
    ASSERT_NO_FATAL_FAILURE(EnterDungeonAndPause());
    const Ref<CombatControllerBase> before = GameManager::CurrentBattle();
    PassMidnight();
    Taps({"restartObj", "OnClickOk"});
    EXPECT_TRUE(WaitFor(
        [&] {
            const CombatControllerBase* battle = GameManager::CurrentBattle();
            // Until the restart has put a new battle in place, the old one or none is found.
            // Judging the old one could end the wait on a fight from the day before.
            if (!battle || battle == before) return false;
            WeakenMonsters();
            return battle->IsEndStage;
        },
        200));
    ASSERT_NO_FATAL_FAILURE(HearsOfTheDayOver("UIResult"));
    EXPECT_TRUE(IsCleared());
}

TEST_F(InterruptedBattleTest, ADayThatBeginsAtTheDoorOfABattleCallsNobodyBack) {
    // The new day comes while the request for entry is on its way. A refused player hears of it
    // after the refusal; one who is let in simply gets his battle, and that round comes last
    // because it leaves the battle running.
    for (const bool isLetIn : {false, true}) {
        Screens().GoContent("stage_main_01_01");
        Rest();
        bool isSlow = true;
        std::function<void()> late;
        peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            // Copies what it needs, because it may run after the go-between has returned. Only the
            // entry is refused; other requests still reach the server.
            const auto reply = [=, this] {
                const bool isRefused = !isLetIn && request.path == "userdata/stageenter";
                answer(isRefused ? HttpReply{401, R"({"message": "Not now."})"} : peer->Ask(request));
            };
            isSlow ? void(late = reply) : reply();
        };
        EXPECT_TRUE(Tap("uiCombatButton"));
        State().InvokeResetTimeEvent(true);
        Pass(1);
        EXPECT_FALSE(InSight("UIPopupAlert"));
        isSlow = false;
        late();
        if (isLetIn) {
            EXPECT_TRUE(WaitFor([] { return GameManager::CurrentBattle() != nullptr; }));
            continue;
        }
        EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        Rest();
        EXPECT_TRUE(InSight("UIPopupAlert"));
        Taps({"OnClickOk"});
        ASSERT_TRUE(Reaches("UILobby") && SkipGreetings());
    }
    peer->GoBetween = {};
}

TEST_F(InterruptedBattleTest, AVictoryIsKeptUntilTheServerIsBack) {
    ASSERT_NO_FATAL_FAILURE(EnterDungeonAndPause());
    Taps({"OnClickContinue"});
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    // The comma runs WeakenMonsters on each try but returns only whether a message has come.
    EXPECT_TRUE(WaitFor([] { return WeakenMonsters(), ServerMessage().has_value(); }, 200));
    Pass(5);
    EXPECT_FALSE(InSight("UIResult"));
    // Normal replies are back before the message is closed, so that what is sent from then on can
    // succeed.
    peer->GoBetween = {};
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    EXPECT_TRUE(WinsAndReturns(GoldDungeon));
    EXPECT_TRUE(IsCleared());
}

TEST_F(InterruptedBattleTest, NobodyFightsBehindWhatTheServerSays) {
    ASSERT_NO_FATAL_FAILURE(EnterDungeonAndPause());
    Taps({"OnClickContinue"});
    // The player's own pause has to be lifted first, or the check below couldn't tell it from the
    // one that the message brings.
    ASSERT_FALSE(GameManager::CurrentBattle()->IsPause());
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    Session().RequestTalkGetData();
    ASSERT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
    Frames(2);
    EXPECT_TRUE(GameManager::CurrentBattle()->IsPause());
    peer->GoBetween = {};
    Taps({"OnClickCancel", "OnClickContinue"});
    EXPECT_FALSE(GameManager::CurrentBattle()->IsPause());
    EXPECT_TRUE(WinsAndReturns(GoldDungeon, Monsters::Weakened));
}

TEST_F(InterruptedBattleTest, ALostSessionInAPauseLeadsBackToTheTitle) {
    ASSERT_NO_FATAL_FAILURE(EnterDungeonAndPause());
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) {
        answer({401, R"({"message": "Verification Failed.", "status": 401})"});
    };
    Session().RequestTalkGetData();
    EXPECT_TRUE(WaitFor([] { return SceneManager::Current() == SceneState::IntroScene; }));
    peer->GoBetween = {};
    EXPECT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
    // A time scale left over from the pause would slow or stop whatever follows the battle.
    EXPECT_EQ(Clock::TimeScale(), 1);
}

}  // namespace
