/*
 * Plays stages from entry to their end and checks who wins, what the player keeps and what is left
 * over. Most tests build on StageTest, move the battle on by frames or seconds, and read the
 * result from the stage script, the saved state and the world. RepeatedGame is different: it is a
 * fixture used as a plain object, so that one test can play two games and compare their courses.
 */
#include "combat/battle/hud/PlayerBoxUnSelect.h"
#include "combat/skills/SkillData.h"
#include "core/GameManager.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/render/Drawing.h"
#include "engine/ui/Image.h"
#include "engine/window/Window.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/progress/StageInfo.h"
#include "state/stats/SkillInfo.h"
#include "support/TestWindow.h"
#include "support/game/StageTest.h"
#include "ui/SceneManager.h"

namespace {

constexpr const char* FirstStage = "stage_main_01_01";
// Tells a win from a defeat by sound: its pool data exists after the victory below and is missing
// after the defeat.
constexpr const char* Fanfare = "sfx_ui_stage_clear";

class StageBattleTest : public StageTest {
protected:
    void EnterTheFight() {
        ASSERT_TRUE(Enter(FirstStage));
        // Entering is not enough, as the tests that use this act on a battle that has already
        // reached combat.
        ASSERT_TRUE(WaitFor([] { return Battle().IsCombat(); })) << Situation();
    }
};

TEST_F(StageBattleTest, ALentHeroHasTheSkillsThatHerOwnerHasRaised) {
    UseTeam({"CH_noa_01", "CH_canna_01"}, 10);
    // The key marks the second hero as lent and must be set before the stage opens, where her
    // skills are read.
    State().OrganizationInfo.GetTeam()->SarnInfos[1]->HelperTargetKey = "friend";
    constexpr const char* skill = "CH_canna_01_skill_activeA_01";
    State().SetSkillReinforce(skill, 2);
    // The same skill gets two levels, 2 for the player and 5 for the lender, so the number read
    // below shows whose was taken.
    State().SetSkillReinforce(skill, 5, true);
    ASSERT_TRUE(Open("r_stage_main_01_01"));
    EXPECT_EQ(Hero(1).GetSkillData(CharacterState::Skill2)->GetSkillInfo()->Reinforce(), 5);
}

TEST_F(StageBattleTest, ALentHeroDoesNotWearThePlayersCostume) {
    // Both calls put the costume on the player's own heroine and differ only in the lender's key,
    // so a different portrait can only come from that.
    const auto portraitOfShion = [](const std::string& lender) {
        UseTeam({"CH_noa_01", "CH_shion_01"}, 10);
        State().CharacterInfo.GetSarn("CH_shion_01")->CostumeTid = "costume_CH_shion_moonlight";
        State().OrganizationInfo.GetTeam()->SarnInfos[1]->HelperTargetKey = lender;
        EXPECT_TRUE(Open("r_stage_main_01_01"));
        const Object& box = Hero(1).PlayerBoxUnSelect->GetObject();
        return box.FindDescendant("characterIcon")->Get<Image>()->sprite;
    };
    EXPECT_NE(portraitOfShion(""), portraitOfShion("friend"));
}

TEST_F(StageBattleTest, TheFirstStageIsWonOnAutomaticPlay) {
    UseTeam({"CH_noa_01", "CH_canna_01", "CH_shion_01"}, 1);
    ASSERT_TRUE(Enter(FirstStage));
    ASSERT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
    EXPECT_TRUE(AudioManager::Instance()->GetAudioPoolData(Fanfare));
    EXPECT_TRUE(State().StageInfo.IsClear(FirstStage));
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Battle().TempAutoState, AutoControllState::AllAuto);
    // The sign is there right after the end and gone a second later, while the battle itself still
    // exists and its hero holds still.
    EXPECT_TRUE(world.Find("Victory"));
    Pass(1);
    EXPECT_FALSE(world.Find("Victory"));
    EXPECT_EQ(Battle().SelectModule()->GetAiState(), AiState::Hold);
}

TEST_F(StageBattleTest, HeroesTakeOverFromTheFallenUntilNobodyIsLeft) {
    EnterTheFight();
    for (int index = 0; index < 3; ++index) {
        // Killing hero 0 must bring hero 1 within 5 seconds, and so on. The third death leaves
        // nobody to take over, so the loop ends in the defeat checked below.
        ASSERT_TRUE(WaitFor([&] { return Battle().SelectModule() == &Hero(index); }, 5)) << Situation();
        EXPECT_TRUE(Hero(index).isActive());
        Pass(1);
        Kill(Hero(index));
    }
    ASSERT_EQ(PlayToTheEnd(15), ResultType::Defeat) << Situation();
    EXPECT_EQ(Script().FallenHeroes().size(), 3u);
    EXPECT_FALSE(AudioManager::Instance()->GetAudioPoolData(Fanfare));
    EXPECT_FALSE(State().StageInfo.IsClear(FirstStage));
}

TEST_F(StageBattleTest, TheFlamesOfAKingFireFinishNoWave) {
    ASSERT_TRUE(Open("r_elemental_blue"));
    Battle().ToForceAutoOff();
    Hero(0).NeverDie = true;
    // Waits until at least one living monster has this key, which tells that its wave has come.
    const auto comes = [](std::string_view tid) {
        return WaitFor([&] { return std::ranges::count(LiveMonsters(), tid, &AIModule::TableKey) > 0; });
    };
    for (const char* ofWave : {"MN_dongjasam_01", "MN_wangbul_01"}) {
        ASSERT_TRUE(comes(ofWave)) << Situation();
        for (AIModule* monster : LiveMonsters()) Kill(*monster);
    }
    ASSERT_TRUE(comes("MN_haetae_01")) << Situation();
    Pass(1);
    int flames = 0;
    for (AIModule* monster : LiveMonsters()) {
        // Monsters of a wave have a spawner, while flames come from a monster's death and have
        // none.
        const bool isFlame = !Battle().SpawnerOf(*monster);
        flames += isFlame;
        // Kills the flames and the rest of the wave but spares its own MN_dongjasam_01. If flame
        // deaths counted for the wave, it would now be finished too early.
        if (isFlame || monster->TableKey() != "MN_dongjasam_01") Kill(*monster);
    }
    EXPECT_EQ(flames, 3);
    Pass(3);
    EXPECT_FALSE(Battle().IsEndStage) << "three of the last wave still stand";
}

TEST_F(StageBattleTest, OnlyTheFirstEndCounts) {
    EnterTheFight();
    // Three ends compete: the timeout, a check of the battle, and a victory reported two frames
    // later. Only the timeout may reach the result.
    Battle().TimeOut();
    Battle().EndCheck();
    Frames(2);
    Script().OnEndStage(ResultType::Victory);
    for (const AIModule* monster : LiveMonsters()) EXPECT_EQ(monster->GetAiState(), AiState::Hold);
    Pass(0.5f);
    EXPECT_NEAR(Battle().TimeScale(), 0.55f, 0.1f);
    EXPECT_EQ(PlayToTheEnd(5), ResultType::TimeOut);
}

// "Give up" or "Restart" would lose the win.
TEST_F(StageBattleTest, TheBackKeyPausesNoStageThatIsWon) {
    EnterTheFight();
    Script().OnEndStage(ResultType::Victory);
    // Three frames later the win is decided but IsEndStage is still false. It is this gap in which
    // the key must do nothing.
    Frames(3);
    ASSERT_FALSE(Battle().IsEndStage) << "the heroes still cheer";
    EXPECT_FALSE(GameManager::Instance()->IsPureCombatState());
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(Battle().IsPause());
    EXPECT_EQ(PlayToTheEnd(10), ResultType::Victory);
}

TEST_F(StageBattleTest, APausedBattleStandsStillAndCanBeLeft) {
    EnterTheFight();
    // Read before TheWorldEvent, so that the value after leaving can be compared with the
    // undisturbed one.
    const float step = Clock::PhysicsStep();
    Battle().TheWorldPointChange(10);
    Battle().TheWorldEvent();
    Pass(0.4f);
    Battle().Pause(true);
    // The description of the field serves as a snapshot: three seconds of pause must not change a
    // single character.
    const std::string before = Situation();
    Pass(3);
    EXPECT_EQ(Situation(), before);

    SceneManager::Instance()->ChangeSceneState(SceneState::LobbyScene);
    ASSERT_TRUE(WaitFor([] { return !GameManager::CurrentBattle(); }));
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(Clock::PhysicsStep(), step);
    EXPECT_EQ(Drawing::Current().globals.Float("GlobalDim"), 1);
}

TEST_F(StageBattleTest, ABattleLeavesNothingBehind) {
    std::vector<std::size_t> components;
    for (int run = 0; run < 3; ++run) {
        ASSERT_TRUE(Enter(FirstStage));
        // Counted on entry, before the fighting, so what one run leaves behind shows in the count
        // of the next.
        components.push_back(world.FindComponents<Component>(true).size());
        Pass(8);
    }
    // The first run is not compared, since things loaded once and then kept would make it differ.
    EXPECT_EQ(components[1], components[2]);
}

// A whole game of its own, in which somebody walks east, fights, and then leaves the stage to automatic play.
class RepeatedGame : public StageTest {
public:
    // What the field looks like after each second. It is drawn from the given one on.
    std::vector<std::string> Play(const std::string& stageTid, int seconds, std::optional<int> drawnFrom) {
        // The test framework does not run this object, so both set-up steps must be called by
        // hand, the suite's before the test's.
        SetUpTestSuite();
        SetUp();
        GameManager::Instance()->Controller.SetValue(ControllerType::Keyboard);
        State().EnterStageTid = stageTid;
        State().EnteredLobby = false;
        EXPECT_TRUE(Open("r_" + stageTid));
        std::unique_ptr<Window> window;
        std::vector<std::string> course;
        for (int second = 0; second < seconds && !Script().IsEnd; ++second) {
            // An empty optional equals no number, so without drawnFrom no window opens. Once open,
            // it lives until the function returns.
            if (second == drawnFrom) window = OpenWindowForAWhile(160, 90);
            // D is held during seconds 0 and 1 and reported as up from then on.
            InputEvents::Key(KeyCode::D, second < 2);
            if (second < SecondsByHand) PressKey(second % 3 == 0 ? KeyCode::K : KeyCode::J);
            if (second == SecondsByHand) PressKey(KeyCode::T);
            Pass(0.9f);
            course.push_back(Situation());
        }
        // The outcome closes the list, so two games that look alike but end differently still
        // compare unequal.
        course.emplace_back(Script().Result() ? NameOf(*Script().Result()) : "goes on");
        return course;
    }

private:
    static constexpr int SecondsByHand = 8;

    // Test::TestBody is pure virtual, and without this the class could not be created directly.
    void TestBody() override {}
};

TEST(StageRepeatTest, TheSameSeedAndInputGiveTheSameBattleDrawnOrNot) {
    // The temporary game is destroyed at the end of this statement, before the second one sets up.
    const auto course = RepeatedGame().Play(FirstStage, 8, std::nullopt);
    // Seconds run from 0 to 7, so only the last one is drawn, and automatic play, which starts at
    // second 8, is not reached.
    EXPECT_EQ(RepeatedGame().Play(FirstStage, 8, 7), course);
}

// Drawing a whole stage takes a while: tools/check-balance runs this.
TEST(StageRepeatTest, DISABLED_AlsoFromTheFirstFrameToTheEndOfABossStage) {
    // 180 seconds are only the limit, as Play stops as soon as the script has ended.
    const auto course = RepeatedGame().Play("stage_main_01_03", 180, std::nullopt);
    EXPECT_EQ(course.back(), "Victory");
    EXPECT_EQ(RepeatedGame().Play("stage_main_01_03", 180, 0), course);
}

}  // namespace
