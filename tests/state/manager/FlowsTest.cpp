/*
 * Plays whole sequences against a server inside the test: entering and ending battles, announcing
 * what a win opens, beginning a new day and stopping for a maintenance. A test usually chooses a
 * team, reports a result without fighting the battle, and lets the requests settle before it looks
 * at screens, scenes and the player's state. Through peer it can count, refuse or rewrite what
 * passes between game and server. Signing in again stands for a new start of the game and shows
 * what was really kept.
 */
#include "combat/units/AIModule.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "engine/storage/SaveFile.h"
#include "net/ServerCanvas.h"
#include "screens/stage/popups/ProgressPopups.h"
#include "state/RedDotManager.h"
#include "state/account/AccountInfo.h"
#include "state/account/MaintenanceInfo.h"
#include "state/battle/ResultData.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/StageInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Supplies_Table.h"
#include "tables/screens/Lock_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

namespace {

constexpr const char* FirstStage = "stage_main_01_01";

// What the manager does over several requests and frames, with the shipped content and the game's own server.
class FlowsTest : public StageTest {
protected:
    // True for a screen that exists, even behind another one; tests that need it visible ask
    // IsInSight.
    static bool IsOpen(const std::string& screen) { return UIManager::Instance()->GetUIByName(screen); }
    static bool IsGoingToBattle() { return SceneManager::Current() == SceneState::CombatScene; }
    // Ten frames for each second, so that timers run as they do in play, and then the requests
    // they have started are finished.
    void PassAndSettle(float seconds) {
        Frames(static_cast<int>(seconds * 10), 0.1f);
        Settle();
    }
    void Report(const std::string& stageTid, ResultType type) {
        ResultData result;
        std::tie(result.StageTid, result.ResultType, result.RemainTime) = std::tuple(stageTid, type, 35.5f);
        // The result carries the selected team, so UseTeam has to come before a report.
        result.Team = State().OrganizationInfo.SelectedTeam->GetTids();
        State().Result(result, {});
        Settle();
    }
    // The server tells of a maintenance from now on; 0 calls it off.
    void Announce(int minutesAhead) {
        // A maintenance lasts two hours here, so -180 minutes means one that ended an hour ago.
        const DateTime start = ExtensionMethod::ServerNow() + TimeSpan::FromMinutes(minutesAhead);
        const std::string window =
            minutesAhead == 0
                ? ""
                : fmt::format(R"("T": {{"S": "Regular"}}, "ST": {{"N": "{}"}}, "ET": {{"N": "{}"}})",
                              start.Ticks(), start.AddHours(2).Ticks());
        // Holds the window by value, as it is called long after this method has returned.
        peer->GoBetween = [this, window](const server::Request& request, TestServer::Answer answer) {
            // The real server still answers each request, and only the reply about maintenance is
            // exchanged.
            HttpReply reply = peer->Ask(request);
            if (request.path == "global/getmaintenance")
                reply.body = R"({"result": {"M": {)" + window + "}}}";
            answer(reply);
        };
    }
};

TEST_F(FlowsTest, AnEntryNeedsATeamAndItsPrice) {
    int asked = 0;
    const auto enter = [&] { State().OnEnterDungeon(FirstStage, [&] { ++asked; }); };
    // Without a team the entry ends here and never comes to its price.
    UseTeam({}, 1);
    enter();
    UseTeam({"CH_noa_01"}, 1);
    // Kept to be given back below, so that the last entry differs from the refused one only in its
    // points.
    const int points = State().GetAmount("i_action_point");
    State().UpdateCurrency("i_action_point", 0);
    enter();
    // The missing points lead to an offer to buy them, and neither of the two entries has asked to
    // go on.
    EXPECT_TRUE(UIManager::Instance()->IsInSight("UIPopupPurchaseGoods"));
    EXPECT_EQ(asked, 0);
    State().UpdateCurrency("i_action_point", points);
    enter();
    EXPECT_EQ(asked, 1);
}

TEST_F(FlowsTest, OnlyTheLastEntryLoadsAndOnlyWithTheServersConsent) {
    UseTeam({"CH_noa_01"}, 1);
    State().OnEnterDungeon(FirstStage);
    State().EnterStatus = EnterStatus::Failed;
    // The waiting entry needs these frames to see the refusal. It is then over, and the Success
    // set afterwards must not revive it.
    Frames(2);
    State().EnterStatus = EnterStatus::Success;
    Frames(2);
    EXPECT_FALSE(IsGoingToBattle());

    int loads = 0;
    SceneManager::Instance()->GetSceneData(SceneState::CombatScene)->OnSceneUnLoad.Add([&](SceneState) {
        ++loads;
    });
    // Two entries wait at once, and a single consent follows. Only the later one may use it, or
    // the first would load its stage as well.
    State().OnEnterDungeon("stage_main_01_02");
    State().OnEnterDungeon(FirstStage);
    State().EnterStatus = EnterStatus::Success;
    Frames(2);
    EXPECT_TRUE(IsGoingToBattle());
    EXPECT_EQ(State().EnterStageTid, FirstStage);
    EXPECT_EQ(loads, 0) << "no battle was left for another";
}

TEST_F(FlowsTest, AStagesBuffsComeWithEveryBattleInARow) {
    UseTeam({"CH_noa_01"}, 1);
    // The second round matters: buffs that were used up or left behind by the first battle would
    // be missing there.
    for (int battle = 0; battle < 2; ++battle) {
        ASSERT_TRUE(Enter(FirstStage));
        EXPECT_TRUE(Hero(0).GetSubBuffDic("CH_noa_01", "buff_first_steps")) << battle;
    }
}

TEST_F(FlowsTest, ABattleWhoseSceneCouldntBeLoadedBeginsWithItsBuffs) {
    UseTeam({"CH_noa_01"}, 1);
    ASSERT_TRUE(Enter(FirstStage));
    // There is no such scene, so loading fails and an alert offers the way on.
    SceneManager::Instance()->LoadCombatScene("r_nowhere");
    ASSERT_TRUE(WaitFor([] { return UIManager::Instance()->IsInSight("UIPopupAlert"); }));
    // Takes the errors of the failed load, which are expected here.
    TestLog::TakeErrors();
    UIManager::Instance()->GetUI<UIPopupAlert>()->OnClickOk();
    // The battle may exist before its heroes do, and Hero(0) below needs them.
    ASSERT_TRUE(WaitFor(
        [] { return GameManager::CurrentBattle() && !GameManager::CurrentBattle()->Players().empty(); }));
    Pass(1);
    EXPECT_TRUE(Hero(0).GetSubBuffDic("CH_noa_01", "buff_first_steps"));
}

TEST_F(FlowsTest, AVictoryIsReportedAndWhatItOpensIsAnnouncedOnce) {
    const auto notices = TableManager::Instance()->Lock_Table().GetDatas();
    // Looks for the first notice of type 2, whose Value is the tid of a stage. The search runs in
    // a local copy, which keeps the iterator valid to the end of the test.
    const auto notice = std::ranges::find(notices, 2, &CheckOpenConditionsData::Type);
    ASSERT_NE(notice, notices.end());
    UseTeam({"CH_noa_01"}, 1);
    // Giving up shows the defeat screen, but the server isn't told.
    Report(FirstStage, ResultType::GiveUp);
    EXPECT_TRUE(IsOpen("UIResultDefeat"));
    EXPECT_EQ(peer->CountOf("userdata/stageclear"), 0);

    for (const auto* stage :
         TableManager::Instance()->Stage_Table().GetDatas(Consts::CONTENTS_TYPE_ID::stage_main)) {
        // Wins the stages in the order of the table up to the one that opens something.
        Report(stage->tid, ResultType::Victory);
        if (stage->tid == notice->Value) break;
    }
    EXPECT_TRUE(IsOpen("UIResult") && State().StageInfo.IsClear(notice->Value));
    EXPECT_TRUE(State().OpenContentUnlock);
    TestLog::TakeErrors("UIPopupAccountLvUp");

    // What the device remembers may name locks that are gone.
    SaveFile::Save(Session().publicKey + "_ContentOpenStateKey",
                   OrderedMap<std::string, bool>{{"gone", false}, {notice->Tid, true}});
    // The saved states are read at the sign-in, so they have to be written before it. The notice
    // is marked as read there, and winning its stage again announces nothing.
    SignInAgain();
    State().CheckOpenUI(notice->Value);
    EXPECT_FALSE(State().OpenContentUnlock);
}

TEST_F(FlowsTest, AVictoryInAnyShippedDungeonEventOrGuideIsAcceptedAndShown) {
    using enum Consts::CONTENTS_TYPE_ID;
    // Each kind of content keeps its own list of clears, so a stage counts as cleared if one of
    // the three knows it.
    const auto isCleared = [](const Stage_TableData& stage) {
        return State().DungeonInfo.IsClear(stage.contents_type_id, stage.tid) ||
               State().EventStoryInfo.IsClear(stage.tid) || State().GuideInfo.IsClear(stage.tid);
    };
    // Enough for every stage of the loop, so that no entry fails for want of tickets or points.
    Give({{"i_resource_ticket", 500}, {"i_boss_ticket", 500}, {"i_action_point", 900}});
    UseTeam({"CH_noa_01"}, 1);
    for (const auto content :
         {manjang, elemental, gold, exp, relay_boss, content_class, infinity, event_main, character_guide})
        for (const auto* stage : TableManager::Instance()->Stage_Table().GetDatas(content)) {
            SCOPED_TRACE(stage->tid);
            // Otherwise the result screen of the stage before would pass for this one's.
            UIManager::Instance()->CloseAllUI();
            Report(stage->tid, ResultType::Victory);
            ASSERT_EQ(ServerMessage(), std::nullopt);
            EXPECT_TRUE(isCleared(*stage));
            // The infinity dungeon goes straight on to its next stage and shows a result only
            // after the last one.
            EXPECT_EQ(IsOpen("UIResult"), content != infinity || State().IsLastStage(*stage));
        }
    TestLog::TakeErrors("UIPopupAccountLvUp");
    EXPECT_EQ(State().DungeonInfo.Infinity.Config->Name, State().AccountInfo.Name);
    for (const auto& [key, dot] : RedDotManager::Instance()->RedDotDic.Get("reddot_character_guide"))
        EXPECT_EQ(dot->Value, 0) << "no guide is left";

    UIManager::Instance()->CloseAllUI();
    // Counted before the repeated win, which has to show its result without a further request.
    const auto sent = peer->Sent.size();
    Report("guide_CH_noa_01", ResultType::Victory);
    EXPECT_TRUE(IsOpen("UIResult") && peer->Sent.size() == sent) << "a guide is reported only once";
    ExpectSameAfterSignIn();
}

TEST_F(FlowsTest, BossesAreScoredAndOnlyTheRaidReportsADefeat) {
    UseTeam({"CH_noa_01"}, 1);
    const auto sent = peer->Sent.size();
    // Running out of time in a trial sends nothing, whereas the raid below reports even a lost
    // battle.
    Report("trial_01_lv1", ResultType::TimeOut);
    EXPECT_EQ(peer->Sent.size(), sent);

    UIManager::Instance()->CloseAllUI();
    Report("instance_total", ResultType::TimeOut);
    EXPECT_TRUE(IsOpen("UIResultDefeat"));
    EXPECT_EQ(peer->Last("total/result").Text("playTime"), "1445");
    // The lost battle has used the hero up for this raid, which is why another one fights on.
    EXPECT_TRUE(State().CharacterInfo.GetSarn("CH_noa_01")->UsedTotal);

    UseTeam({"CH_shion_01"}, 1);
    for (const char* tid : {"challenge_01_lv1", "trial_01_lv1", "instance_total"}) {
        // Each boss has to open its own result screen.
        UIManager::Instance()->CloseAllUI();
        Report(tid, ResultType::Victory);
        const auto content = TableManager::Instance()->Stage_Table()[tid]->contents_type_id;
        EXPECT_TRUE(IsOpen("UIResult")) << tid;
        EXPECT_GT(State().GetBossInfo(content).Score, 0) << tid;
        EXPECT_EQ(State().GetBossInfo(content).ClearInfos.size(), 1u) << tid;
    }
    // The raid has been won in between, and that frees the heroes who were used.
    EXPECT_FALSE(State().CharacterInfo.GetSarn("CH_noa_01")->UsedTotal);
    ExpectSameAfterSignIn();
}

TEST_F(FlowsTest, EachTeamOfARaidReportsWhatItHasAddedToTheBosssWounds) {
    // shareLeft is the part of the boss's full life that is left after this team.
    const auto fight = [&](const std::string& hero, float shareLeft) {
        UseTeam({hero}, 30);
        ASSERT_TRUE(Enter("instance_total"));
        AIModule* boss = nullptr;
        // The boss may appear some time after the battle has begun, so the wait goes on until a
        // living monster has the key of the stage's boss.
        ASSERT_TRUE(WaitFor([&] {
            for (AIModule* monster : LiveMonsters())
                if (monster->TableKey() == State().GetCurrentStageData()->boss_info) boss = monster;
            return boss != nullptr;
        }));
        // Copied now, so that nothing has to be read from the boss once the battle is reported.
        const float most = boss->Stats().Max_Hp();
        boss->SetCurrentHitPoint(most * shareLeft);
        Report("instance_total", ResultType::TimeOut);
        // The total has to match the wounds: 25% after the first team and 50% after the second. If
        // the second reported all the wounds it saw, the total would be 25% + 50% = 75%.
        EXPECT_NEAR(State().TotalInfo.Damage, most * (1 - shareLeft), most / 100);
    };
    // An ASSERT inside the lambda leaves only the lambda, and this wrapper ends the test as well.
    ASSERT_NO_FATAL_FAILURE(fight("CH_noa_01", 0.75f));
    ASSERT_NO_FATAL_FAILURE(fight("CH_shion_01", 0.5f));
}

TEST_F(FlowsTest, WhatAStageOpensIsAnnouncedOneNoticeAfterTheOther) {
    const std::string stage = "stage_main_01_05";
    Win({stage, "stage_main_01_01"});
    // Both checks come before any notice is opened, so the second must join the first and not
    // replace it.
    State().CheckOpenUI(stage);
    State().CheckOpenUI("stage_main_01_01");  // he has gone on at once
    Call(State().OpenContentUnlock);
    int notices = 0;
    // Closing one notice brings up the next until none is left. The limit of 10 ends the test if a
    // notice keeps coming back.
    while (auto* popup = UIManager::Instance()->GetUI<UIUnlockPopup>()) {
        ASSERT_LT(++notices, 10);
        Frames(2);
        popup->OnClickClosePopup();
    }
    EXPECT_EQ(notices, 2);
    EXPECT_FALSE(State().OpenContentUnlock);
    // Reading the notices must have been saved, or a new start would bring them again.
    SignInAgain();
    State().CheckOpenUI(stage);
    EXPECT_FALSE(State().OpenContentUnlock);
}

TEST_F(FlowsTest, ANewDeviceDoesNotAnnounceWhatHasLongBeenOpen) {
    Win({"stage_main_01_01", "stage_main_01_02"});
    // Without the saved states the game looks like one on a new device: what is already won at the
    // sign-in is taken as known.
    SaveFile::Delete(Session().publicKey + "_ContentOpenStateKey");
    SignInAgain();
    State().CheckOpenUI("stage_main_01_02");
    EXPECT_FALSE(State().OpenContentUnlock);
    // A win after that sign-in is new, and its notice waits through another start until it has
    // been closed.
    Win({"stage_main_01_03"});
    State().CheckOpenUI("stage_main_01_03");
    EXPECT_TRUE(State().OpenContentUnlock);
    SignInAgain();
    EXPECT_TRUE(State().OpenContentUnlock) << "he hasn't read it";

    Call(State().OpenContentUnlock);
    UIManager::Instance()->GetUI<UIUnlockPopup>()->OnClickClosePopup();
    Win({"stage_main_01_04", "stage_main_01_05"});  // on another device
    SignInAgain();
    // These wins were never checked on this device, so the sign-in takes what they open as known.
    EXPECT_FALSE(State().OpenContentUnlock);
}

TEST_F(FlowsTest, AWinIsAnnouncedAtTheNextStartIfTheGameEndedBeforeItsReply) {
    Win({FirstStage});
    SignInAgain();
    // The stage is entered on the server first, since Report itself skips the entry.
    ASSERT_TRUE(Await(Session().RequestStageEnter("stage_main_01_02", {"CH_noa_01"})));
    // Every request now gets an empty reply, so the game never learns how its report went.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    Report("stage_main_01_02", ResultType::Victory);
    // The sign-in below needs real replies again.
    peer->GoBetween = {};
    ServerCanvas::Current()->OpenAlert()->OnClickOk();
    // The stage whose win went unanswered is now among the things to announce, although no result
    // screen was ever shown for it.
    SignInAgain();
    ASSERT_TRUE(State().OpenContentUnlock);
    State().OpenContentUnlock();
    UIManager::Instance()->GetUI<UIUnlockPopup>()->OnClickClosePopup();
    SignInAgain();
    EXPECT_FALSE(State().OpenContentUnlock) << "he has read it";
}

TEST_F(FlowsTest, ALevelOfSuppliesIsAnnouncedOnlyWhenItRises) {
    // supplies_lv_condition is the stage that raises the supplies to a level, here to 2 and to 3.
    const TableManager& tables = *TableManager::Instance();
    const std::string second = tables.Supplies_Table().GetData(2).supplies_lv_condition,
                      third = tables.Supplies_Table().GetData(3).supplies_lv_condition;
    const auto isAnnounced = [](const std::string& stageTid) {
        // A popup left from the call before would look like a new announcement.
        if (UIBase* popup = UIManager::Instance()->GetUIByName("UIPopupSupplyLvUp")) popup->Close();
        State().IsSuppliesLevelUP(stageTid);
        return IsOpen("UIPopupSupplyLvUp");
    };
    Win({second, third});
    // The third level is announced at once, without the second. Asking for the lower stage
    // afterwards is no rise and stays silent.
    EXPECT_TRUE(isAnnounced(third));
    EXPECT_FALSE(isAnnounced(second));
    SignInAgain();
    // The level last shown equals the level reached, so there is nothing left to tell.
    EXPECT_EQ(State().SupplyLevel(), State().GetSupplyLevel()) << "a new start doesn't tell it again";
}

TEST_F(FlowsTest, ThePrologueGoesOnWithItsStoryOnceTheServerKnows) {
    // Puts the account's progress back to 0, to a point before the prologue is over.
    Edit([](server::Player& player) { player.Account().Set("PI", 0); });
    Report("instance_prologue_01", ResultType::Victory);
    // The new index has to reach the server, and only then does the story follow.
    EXPECT_EQ(peer->Last("userdata/setprograssindex").Text("prograssindex"), "6");
    EXPECT_EQ(GameManager::Instance()->CacheStoryName, "S01_00_P04");
    EXPECT_EQ(SceneManager::Current(), SceneState::PrologueSequence);
}

// A season may end while the battle lasts. Without a result screen the player needs another way out.
TEST_F(FlowsTest, ARefusedResultLeadsHome) {
    // Each of these contents reports to an address of its own, and every one of them has to handle
    // a refusal.
    const struct {
        Consts::CONTENTS_TYPE_ID content;
        const char* path;
    } cases[] = {{Consts::CONTENTS_TYPE_ID::stage_main, "userdata/stageclear"},
                 {Consts::CONTENTS_TYPE_ID::gold, "userdata/dungeonclear"},
                 {Consts::CONTENTS_TYPE_ID::event_main, "eventstory/clear"},
                 {Consts::CONTENTS_TYPE_ID::character_guide, "userguide/clear"},
                 {Consts::CONTENTS_TYPE_ID::challenge, "total/challengeresult"},
                 {Consts::CONTENTS_TYPE_ID::total, "total/result"}};
    for (const auto& [content, path] : cases) {
        SCOPED_TRACE(path);
        peer->Refuse(path);
        // Set directly, without loading a scene. It has to be done for each case, because the one
        // before ended in the lobby.
        SceneManager::Instance()->sceneState = SceneState::CombatScene;
        Report(TableManager::Instance()->Stage_Table().GetDatas(content).front()->tid, ResultType::Victory);
        ASSERT_TRUE(ServerMessage());
        // The refusal alone changes no scene; the player leaves when he confirms the alert.
        EXPECT_EQ(SceneManager::Current(), SceneState::CombatScene);
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        EXPECT_EQ(SceneManager::Current(), SceneState::LobbyScene);
    }
}

TEST_F(FlowsTest, ANewDayRefillsAtOnceAndIsToldAfterTheBattle) {
    // Emptied so that the refill can be seen.
    State().UpdateCurrency("i_boss_ticket", 0);
    const DateTime reset = State().DailyResetTime;
    Skip(reset - ExtensionMethod::ServerNow());
    // The timer runs from NowResetTime to DailyResetTime and 20 seconds beyond. Here both are
    // equal, so nothing has happened after 19 seconds and the new day is there after 21.
    State().NowResetTime = reset;
    State().SetRefreshDailyTimer();
    SceneManager::Instance()->sceneState = SceneState::CombatScene;
    PassAndSettle(19);
    EXPECT_FALSE(State().IsDaily);
    PassAndSettle(2);
    EXPECT_EQ(State().DailyResetTime, reset.AddDays(1));
    EXPECT_GT(State().GetAmount("i_boss_ticket"), 0);
    // In a battle the tickets are refilled, but the notice has to wait.
    EXPECT_FALSE(IsOpen("UIPopupAlert"));

    // The waiting notice is the single entry of this event. IsDailyInitialization shows it and
    // clears IsDaily.
    EXPECT_EQ(State().OnDailyInitializationEvent.Count(), 1);
    State().IsDailyInitialization();
    EXPECT_TRUE(IsOpen("UIPopupAlert") && !State().IsDaily);
}

// Whatever closes the notice, it leads home: it may stand where the result of a battle would have been.
TEST_F(FlowsTest, TheNoticeOfANewDayHasNoDeadEnd) {
    using Way = std::function<void(UIPopupAlert&)>;
    for (const Way& close : {Way([](UIPopupAlert& notice) { notice.OnClickOk(); }),
                             Way([](UIPopupAlert& notice) { notice.OnClickExit(); }),
                             Way([](UIPopupAlert& notice) { notice.OnClickClosed(); }),
                             Way([](UIPopupAlert&) { UIManager::Instance()->GoBack(); })}) {
        // Each way starts from a battle again, as the one before has led to the lobby.
        SceneManager::Instance()->sceneState = SceneState::PvPScene;
        State().SetupResetTimeEvent();
        // With false the notice isn't shown at once but is left for IsDailyInitialization.
        State().InvokeResetTimeEvent(false);
        Settle();
        EXPECT_FALSE(IsOpen("UIPopupAlert")) << "a battle of the arena is played to its end, too";
        State().IsDailyInitialization();
        auto* notice = UIManager::Instance()->GetUI<UIPopupAlert>();
        ASSERT_TRUE(notice);
        close(*notice);
        // Closing has to do both, change the scene and hide the notice.
        EXPECT_EQ(SceneManager::Current(), SceneState::LobbyScene);
        EXPECT_FALSE(notice->ActiveSelf());
    }
}

// The store asks for the new day again when its reset hasn't come through.
TEST_F(FlowsTest, ANewDayIsToldOnceHoweverOftenItIsAskedFor) {
    SceneManager::Instance()->sceneState = SceneState::LobbyScene;
    // Outside a battle nothing has to be waited for, and the notice opens immediately.
    State().InvokeResetTimeEvent(true);
    EXPECT_TRUE(IsOpen("UIPopupAlert"));
    UIManager::Instance()->GetUI<UIPopupAlert>()->Close(true);
    // The same day is asked for again after its notice was closed. Neither this nor the check
    // below may bring it back.
    State().InvokeResetTimeEvent(true);
    Settle();
    State().IsDailyInitialization();
    EXPECT_FALSE(IsOpen("UIPopupAlert"));
}

// The device's clock may be wrong, and the server busy at midnight.
TEST_F(FlowsTest, ANewDayBeginsWhenTheServerSaysSo) {
    SceneManager::Instance()->sceneState = SceneState::CombatScene;
    State().DailyResetTime = ExtensionMethod::ServerNow().AddHours(-1);
    // 30 seconds to the reset and 20 beyond make 50: nothing after 48, the new day after 52. That
    // the reset lies an hour back by the server's clock doesn't shorten the wait.
    State().NowResetTime = State().DailyResetTime - TimeSpan::FromSeconds(std::int64_t{30});
    State().SetRefreshDailyTimer();
    PassAndSettle(48);
    EXPECT_FALSE(State().IsDaily);

    // Refused just before the timer runs out, so the new day begins but its time can't be fetched.
    peer->Refuse("base/gettime");
    PassAndSettle(4);
    EXPECT_TRUE(State().IsDaily);
    ASSERT_TRUE(ServerMessage());
    ServerCanvas::Current()->OpenAlert()->OnClickOk();
    // Ends the refusal, so the next attempt gets through.
    peer->GoBetween = nullptr;
    // Cleared so that a later time can only come from a new reply.
    State().DailyResetTime = {};
    PassAndSettle(62);
    EXPECT_GT(State().DailyResetTime, ExtensionMethod::ServerNow()) << "it was asked again";
}

// The season closes on a Sunday evening, is tallied, and the next one opens an hour later.
TEST_F(FlowsTest, BadgesOfTheRankedContentsGoAlongWithTheSeasons) {
    Win({"stage_main_01_01", "stage_main_01_02", "stage_main_01_03", "stage_main_01_04", "stage_main_01_05"});
    for (const DateTime phase :
         {DateTime(2026, 6, 7, 21), DateTime(2026, 6, 7, 21, 10), DateTime(2026, 6, 7, 22)}) {
        // Signs in a minute before each change and then lets 75 seconds pass, which ends 15
        // seconds after it. The running game must by then show the same as a fresh sign-in.
        Skip(phase - TimeSpan::FromMinutes(1) - ExtensionMethod::ServerNow());
        SignInAgain();
        PassAndSettle(75);
        ExpectSameAfterSignIn();
    }
}

TEST_F(FlowsTest, AMaintenanceStopsTheGameOnlyWhenItBegins) {
    // A local time unlike the server's, so that the hour in the message shows whether it was
    // converted.
    Clock::SetLocalOffset(TimeSpan::FromHours(-8));
    // After the wait of 61 seconds the start is just under an hour away, close enough to be known
    // but no reason to stop.
    Announce(61);
    PassAndSettle(61);
    Settle();
    EXPECT_EQ(ServerMessage(), std::nullopt) << "it is still an hour away";
    // Sends an empty window, which has to replace the one announced before.
    Announce(0);
    PassAndSettle(61);
    EXPECT_EQ(ServerMessage(), std::nullopt) << "it was called off";
    // Began three hours ago and ended one hour ago, so a start in the past alone must not stop the
    // game.
    Announce(-180);
    PassAndSettle(61);
    EXPECT_EQ(ServerMessage(), std::nullopt) << "it is over, and the next one is still to be noticed";

    Announce(3);
    ASSERT_TRUE(WaitFor([] { return ServerMessage().has_value(); }, 200));
    // The game itself stands still behind the message.
    EXPECT_EQ(Clock::TimeScale(), 0);
    // EndTime is nine hours ahead of UTC and the device eight behind it, which makes 17 hours
    // between them.
    EXPECT_THAT(*ServerMessage(),
                testing::HasSubstr(State().MaintenanceInfo.EndTime.AddHours(-17).ToString("HH:mm")));
}

}  // namespace
