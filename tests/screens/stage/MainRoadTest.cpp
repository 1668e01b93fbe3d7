/*
 * Walks the usual road of a stage, from the lobby through battle and result and back, along with
 * its side roads: pause, restart, giving up, defeat and a slow server. Most tests go to a stage,
 * tap uiCombatButton and wait for BattleBegins before they touch the battle. Where one battle
 * follows another, the first is kept and handed to BattleBegins, so that the old battle isn't
 * taken for the new one. What the screens say is checked against State(), and some tests sign in
 * again to compare what was saved.
 */
#include "combat/battle/script/EventController.h"
#include "combat/units/AIModule.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/ui/Image.h"
#include "screens/stage/info/UIConditionItem.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/stage/info/UIStageRewardInfo.h"
#include "state/account/AccountInfo.h"
#include "state/battle/ResultData.h"
#include "state/heroes/CharacterInfo.h"
#include "state/items/FoodInfo.h"
#include "support/game/RoadTest.h"
#include "ui/cells/ItemCell.h"

namespace {

using MainRoadTest = RoadTest;

// Counts the marks whose "star" image is enabled. The marks themselves are there for unlit stars
// too, so counting UIConditionItem alone would give the wrong number.
int LitStarsBelow(const Object& where) {
    return static_cast<int>(std::ranges::count_if(
        where.GetAllInChildren<UIConditionItem>(false),
        [](auto* mark) { return mark->GetObject().Find("star")->template Get<Image>()->Enabled(); }));
}

TEST_F(MainRoadTest, TheTimeOnTheResultAgreesWithTheStarForSpeed) {
    // Both sides of the limit are tried: 90 seconds read 01:30 and earn the star, 90.5 are rounded
    // up to 01:31 and don't. Were the time rounded down, the screen would show 01:30 without a
    // star.
    for (const auto& [seconds, shown, star] : {std::tuple{90.0f, "01:30", 1}, {90.5f, "01:31", 0}}) {
        ResultData result;
        result.StageTid = "stage_main_01_01";
        result.ResultType = ResultType::Victory;
        // The result holds the time left of 600 seconds, so 90.5 seconds of fighting are given as
        // 509.5.
        result.RemainTime = 600 - seconds;
        const auto stars = result.GetAchieveStarCount(0);
        UIManager::Instance()->Show(
            "UIResult", {{UIOption::Data,
                          std::shared_ptr<ResultData>(std::make_shared<StageResutlData>(result, stars))}});
        EXPECT_EQ(Says("UIResult", "playTimeTMP"), shown);
        EXPECT_EQ(stars[1], star);
    }
}

TEST_F(MainRoadTest, TheFirstStageIsPlayedFromTheLobbyAndBack) {
    Random::Seed(1);
    const int gold = State().GetAmount("i_gold");
    Taps({"OnClickStage", "OnClickOpenStage"});
    TapsIn("Chapter_1", "Card");
    EXPECT_EQ(Says("UIStage", "starsRewardTMP"), "<color=#9b8cff>0</color> / 17");
    EXPECT_FALSE(Map().InfoSide().IsOpen());

    TapsIn("UIStage(Clone)", "Medal");
    EXPECT_EQ(Says("UIStage", "stageNameTMP"), "The first totem");
    EXPECT_TRUE(Map().GetInChildren<UIStageRewardInfo>()->Rewards().front()->IsFirst);
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    ASSERT_TRUE(Opens("UIResult", 240));

    // These three stars are followed further on: the map's counter goes from 0 to 3, its panel
    // lights three, and the chapter screen says 3.
    EXPECT_EQ(LitStarsBelow(*world.Find("uiStarRsult")), 3);
    EXPECT_EQ(Says("UIResult", "accountExpTMP"), "+60");
    // Comparing text works here because minutes and seconds have two digits each: "01:05" sorts
    // before "01:30".
    EXPECT_LT(Says("UIResult", "playTimeTMP"), "01:30");
    EXPECT_EQ(Says("UIResult", "expTMP"), "+60");
    EXPECT_FALSE(Sees("levleupObj", "UIResult(Clone)"));
    EXPECT_FALSE(Sees("levelUPObj", "UIResult(Clone)"));
    Taps({"OnClickStarsInfo"});
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(Sees("starsinfo", "UIResult"));
    Taps({"battleStatObj"});
    TapsIn("normalObj", "CloseStats");
    Taps({"nextObj"});
    EXPECT_GE(world.Find("rewardListObj")->GetAllInChildren<ItemCell>(false).size(), 3);
    EXPECT_GT(State().GetAmount("i_gold"), gold);

    ASSERT_TRUE(Tap("okObj"));
    ASSERT_TRUE(Opens("UIStage"));
    EXPECT_EQ(QNPlayerPrefs::GetInt(CombatControllerBase::AutoPreference), ToInt(AutoControllState::AllAuto));
    // The map has moved on by itself: the first stage was won, and the name shown is no longer
    // "The first totem".
    EXPECT_EQ(Says("UIStage", "stageNameTMP"), "Goblin fire pass");
    EXPECT_EQ(Says("UIStage", "starsRewardTMP"), "<color=#9b8cff>3</color> / 17");
    EXPECT_EQ(LitStarsBelow(*Sees("scroll", "UIStage(Clone)")), 3);

    Taps({"OnClickBack"});
    EXPECT_EQ(Says("UIChapter", "getCount"), "3");
    Taps({"OnClickBack"});
    EXPECT_TRUE(InSight("UILobby"));
    ExpectSameAfterSignIn();
}

TEST_F(MainRoadTest, AHeroAtHisHighestLevelIsNotSaidToRise) {
    // The level is raised to the limit on the server's side before the battle, so the experience
    // won can't lift the hero any further.
    Edit([](server::Player& player) { player.Hero("CH_noa_01").Set("L", player.LevelLimit("CH_noa_01")); });
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    ASSERT_TRUE(Opens("UIResult", 240));
    EXPECT_FALSE(Sees("levelUPObj", "UIResult(Clone)"));
}

TEST_F(MainRoadTest, TheResultLeadsStraightIntoTheNextStage) {
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    ASSERT_TRUE(Opens("UIResult", 240));

    const int points = State().GetAmount("i_action_point");
    // The finished battle is still the current one while the result is open, so it is kept to tell
    // it from the next.
    const Ref<CombatControllerBase> first = GameManager::CurrentBattle();
    // A reference into the team, so the assignment below really puts the helper in the last of its
    // four places.
    auto& place = State().OrganizationInfo.GetTeam()->SarnInfos[3];
    place = std::make_shared<SarnInfo>("CH_shion_01", 5, CHARACTER_USE_TYPE::Helper);
    place->HelperTargetKey = "player_marigold";
    const std::string dish = "i_cook_fish_soup_01";
    // The dish has to be in the bag as well as chosen, since the next battle is to use it.
    State().AddItem(dish, 1);
    State().FoodInfo.FoodDict.Set("stage", dish);
    ASSERT_TRUE(Tap("stageContinueObj"));
    ASSERT_TRUE(BattleBegins(first));
    EXPECT_EQ(State().AccountInfo.SelectedCookItemTid, dish) << "chosen on the result";
    EXPECT_FALSE(State().OrganizationInfo.GetTeam()->IsIncludeHelper()) << "he was lent for one battle";
    EXPECT_EQ(State().EnterStageTid, "stage_main_01_02");
    EXPECT_EQ(GameManager::CurrentBattle()->AutoControllMode(), AutoControllState::AllAuto);
    EXPECT_LE(State().GetAmount("i_action_point"), points + 1);
}

// The notice of a new day takes him there.
TEST_F(MainRoadTest, WhoIsTakenHomeWhileTheServerIsSlowStaysInTheLobby) {
    std::function<void()> reply;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // Only the answer to stageenter is held back; other requests are answered at once, so the
        // game runs on. Request and answer are captured by copy because the references end with
        // this call, long before reply is run.
        if (request.path == "userdata/stageenter")
            reply = [&, request, answer] { answer(peer->Ask(request)); };
        else
            answer(peer->Ask(request));
    };
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    // Once reply is set, the request is under way. Going home earlier would test nothing, as no
    // late answer could arrive.
    ASSERT_TRUE(WaitFor([&] { return reply != nullptr; }));
    UIManager::Instance()->GoHome();
    // The answer comes when the lobby is already open, and the three seconds after it give a
    // battle time to start by mistake.
    reply();
    Rest();
    Pass(3);
    EXPECT_TRUE(InSight("UILobby"));
    EXPECT_FALSE(GameManager::CurrentBattle());
}

TEST_F(MainRoadTest, APausedBattleGoesOnBeginsAgainOrIsGivenUp) {
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    const Ref<CombatControllerBase> first = GameManager::CurrentBattle();

    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_TRUE(first->IsPause());
    EXPECT_FALSE(Sees("timeObj", "UIPause(Clone)"));
    Taps({"OnClickContinue"});
    EXPECT_FALSE(first->IsPause());

    PressKey(KeyCode::Escape);
    Rest();
    Taps({"restartObj"});
    ASSERT_TRUE(Tap("OnClickOk"));
    // A restart makes a new battle, so the wait is for one other than the first.
    ASSERT_TRUE(BattleBegins(first));

    PressKey(KeyCode::Escape);
    Rest();
    Taps({"giveUpObj"});
    ASSERT_TRUE(Tap("OnClickOk"));
    ASSERT_TRUE(Opens("UIStage"));
    // Neither the restart nor giving up may count as a win.
    EXPECT_FALSE(State().StageInfo.IsClear("stage_main_01_01"));
}

TEST_F(MainRoadTest, NobodyHearsABattleBehindTheLoadingPicture) {
    // Both ways out of a battle are tried, since giving up leads to the map and the scene change
    // to the lobby.
    for (const bool isGivenUp : {true, false}) {
        GoTo("stage_main_01_01");
        ASSERT_TRUE(Tap("uiCombatButton"));
        ASSERT_TRUE(BattleBegins());
        const Ref<CombatControllerBase> battle = GameManager::CurrentBattle();
        // A looping sound doesn't end by itself, so if it falls silent, leaving the battle has
        // done it.
        AudioManager::Instance()->PoolPlayAudio("sfx_gauge", true);
        const AudioPoolData& sound = *AudioManager::Instance()->GetAudioPoolData("sfx_gauge");
        if (isGivenUp) {
            PressKey(KeyCode::Escape);
            Rest();
            Taps({"giveUpObj"});
            ASSERT_TRUE(Tap("OnClickOk"));
        } else {
            SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
        }
        Pass(0.3f);
        // The battle must still exist at this moment; otherwise the silence would only show that
        // it is gone, not that it is quiet behind the picture.
        EXPECT_TRUE(battle && sound.IsPaused());
        EXPECT_EQ(Clock::TimeScale(), 0) << "the heroes fight on";
        ASSERT_TRUE(Opens(isGivenUp ? "UIStage" : "UILobby"));
        // Paused was enough behind the loading picture, but once the next screen is open the sound
        // must have ended, or it could be resumed there.
        EXPECT_TRUE(sound.HasEnded());
    }
}

TEST_F(MainRoadTest, ANewDayEndsAPausedBattleThatIsGivenUp) {
    GoTo("stage_main_01_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    State().IsDaily = true;
    PressKey(KeyCode::Escape);
    Rest();
    Taps({"giveUpObj"});
    // Escape takes back only the question. The pause screen stays, so the battle isn't given up by
    // one wrong tap.
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_TRUE(InSight("UIPause")) << "he is asked first";
    Taps({"giveUpObj", "OnClickOk"});
    // With the new day a second OnClickOk follows the one that gives up, and the way leads to the
    // lobby instead of the map.
    ASSERT_TRUE(Tap("OnClickOk"));
    ASSERT_TRUE(Opens("UILobby"));
    // The pause stops the clock, so a time scale left at 0 would freeze the lobby.
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(MainRoadTest, ALostEventStageBeginsAgainAndALostBattleLeadsBack) {
    // Kills the whole team of whichever battle is current, so the same lambda serves the first
    // battle and the one after the restart.
    const auto lose = [&] {
        for (AIModule* hero : GameManager::CurrentBattle()->PlayerArray()) {
            hero->SetCurrentHitPoint(0);
            hero->Death();
        }
        return Opens("UIResultDefeat");
    };
    ShowStage("UIStageInfo", "event_moon_01");
    ASSERT_TRUE(Tap("uiCombatButton"));
    ASSERT_TRUE(BattleBegins());
    const Ref<CombatControllerBase> first = GameManager::CurrentBattle();
    ASSERT_TRUE(lose());
    EXPECT_EQ(Says("UIResultDefeat", "notiTMP"), "Train your heroes and try again!");
    EXPECT_EQ(QNPlayerPrefs::GetInt(CombatControllerBase::AutoPreference), ToInt(AutoControllState::AllAuto))
        << "whoever leaves the game here finds its heroes as he had them";

    ASSERT_TRUE(Tap("restartObj"));
    ASSERT_TRUE(BattleBegins(first));
    EXPECT_EQ(GameManager::CurrentBattle()->AutoControllMode(), AutoControllState::AllAuto);
    const AudioPoolData* music = AudioManager::Instance()->GetAudioPoolData("bgm_result_failed");
    // Music that was never pooled has no data, and null counts as silence here.
    EXPECT_TRUE(!music || music->HasEnded()) << "the defeat's music has gone with it";
    ASSERT_TRUE(lose());
    ASSERT_TRUE(Tap("OnClickOk"));
    EXPECT_TRUE(Opens("UIEventStage"));
}

}  // namespace
