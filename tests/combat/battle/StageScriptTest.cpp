/*
 * Opens battle scenes from a test content folder and plays their stage scripts under a controlled
 * clock. A test usually puts the stage id into the shared State() before it opens or enters the
 * stage, because the stage reads its setting from there. It then waits for a named task group and
 * drives the script with points, kills, teleports, keys or plain waiting. The checks look at which
 * group the script has reached, who holds the controls, what the screen shows and how the stage
 * ends.
 */
#include "combat/battle/hud/CombatCanvas.h"
#include "combat/battle/script/EventControllerGenPrefab.h"
#include "combat/skills/SkillData.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "combat/visuals/UISpeech.h"
#include "core/GameManager.h"
#include "core/QNPlayerPrefs.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "story/player/SequenceManager.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Infinity_Road_Table.h"
#include "tables/battle/StageRows.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace {

// The heroes stand still, so that the test decides what happens.
class StageScriptTest : public StageTest {
protected:
    // The folder must open first, since a failed ASSERT leaves SetUp before the base class starts
    // on it. The Auto preference is written last, and tests that need heroes who act write AllAuto
    // over it before they enter a stage.
    void SetUp() override {
        ASSERT_TRUE(Assets::Current().OpenFolder("tests/combat/battle/content"));
        StageTest::SetUp();
        QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AutoOff));
    }
    // The group has to be the current one at the moment of a check. One that has already gone by
    // is not recognised, and the wait then runs to its limit of 5 and gives false.
    [[nodiscard]] static bool Reaches(const std::string& group) {
        return WaitFor([&] { return Script().TaskGroup() == group; }, 5);
    }
    // Nothing is checked before the two dereferences, so the opened scene must hold an object of
    // this name with the component on it.
    EventControllerGenPrefab& Spawner(std::string_view name) const {
        return *world.Find(name, true)->Get<EventControllerGenPrefab>();
    }
};

TEST_F(StageScriptTest, TasksOfManyKindsRunInTheirOrder) {
    UseTeam({"CH_noa_01", "CH_canna_01"}, 5);
    State().EnterStageTid = "stage_main_01_01";
    ASSERT_TRUE(Open("test_tasks"));

    ASSERT_TRUE(Reaches("dark"));
    // The team was set up with two heroes, so index 2 exists only if the stage has added a guest.
    // The size check has to stop the test before Hero(2) is used.
    ASSERT_GT(Battle().PlayerArray().size(), 2u);
    EXPECT_EQ(Hero(2).TableKey(), "CH_bangno_01");
    EXPECT_FALSE(Hero(2).Active());
    EXPECT_EQ(Hero(2).HitPointWeight(), 1);
    Pass(0.3f);
    EXPECT_EQ(Battle().UseController(), ControllType::EventController) << "during the fade";

    ASSERT_TRUE(Reaches("light"));
    EXPECT_NEAR(Hero(0).Position().x, -8, 0.1f);
    EXPECT_GT(Hero(1).Position().x, -6) << "there is no place for him";

    ASSERT_TRUE(Reaches("despawn"));
    // The reference is kept across the change of group, so both checks look at the same object: it
    // is active in "despawn" and merely switched off, not gone, in "shows".
    const Object& guest = *Script().GetSpawnTr("MN_kkaebi_01").at(0);
    EXPECT_TRUE(guest.ActiveSelf());
    EXPECT_NEAR(guest.GetTransform().Position().x, 28, 0.5f);
    ASSERT_TRUE(Reaches("shows"));
    EXPECT_FALSE(guest.ActiveSelf());
    EXPECT_FALSE(world.Find("Gate"));

    // Points given before the "points" group don't count towards it: after these 99 it still takes
    // five. Four leave the group as it is even after a second, and one more makes 4 + 1 = 5 and
    // moves the script on at once, without a frame in between.
    Script().AddPoint(99);
    ASSERT_TRUE(Reaches("points")) << Situation();
    EXPECT_TRUE(Battle().CanUseController());
    Script().AddPoint(4);
    Pass(1);
    EXPECT_EQ(Script().TaskGroup(), "points");
    Script().AddPoint(1);
    EXPECT_EQ(Script().TaskGroup(), "end");
}

TEST_F(StageScriptTest, ATimeOutDuringAFadeBringsThePictureBackButNotTheControls) {
    State().EnterStageTid = "stage_main_01_01";
    State().EnteredLobby = false;
    ASSERT_TRUE(Open("test_tasks"));
    ASSERT_TRUE(Reaches("dark"));
    // The short wait puts the time-out in the middle of the fade, while its images still cover the
    // screen.
    Pass(0.3f);
    Battle().TimeOut();
    Pass(1);
    // All images below the fade controller are looked at, as one that stayed active would go on
    // hiding the picture.
    const auto covers = UIManager::Instance()->FadeController()->GetObject().GetAllInChildren<Image>();
    EXPECT_TRUE(std::ranges::none_of(covers, &Image::ActiveInHierarchy));
    EXPECT_FALSE(Battle().CanUseController());
    EXPECT_EQ(PlayToTheEnd(5), ResultType::TimeOut);
}

TEST_F(StageScriptTest, AfterAShortStoryTheHeroesAreStillQuickInStoppedTime) {
    ASSERT_TRUE(Open("test_tasks"));
    Battle().TheWorldPointChange(99);
    Battle().TheWorldEvent();
    ASSERT_TRUE(WaitFor([] { return Hero(0).UnitTimeScale() == 20; }, 1));
    Script().StartSequnece(99, "S01_01_002");
    ASSERT_TRUE(WaitFor([] { return !GameManager::Instance()->IsStoryActive(); }, 4));
    // Stopped time must still be running here. If it had ended during the story, the time scale
    // below would say nothing about what the story does to it.
    ASSERT_TRUE(Battle().ActiveTheWorldEvent());
    EXPECT_EQ(Hero(0).UnitTimeScale(), 20);
}

TEST_F(StageScriptTest, SpawnersWaitForTheirTriggersAndKillsCountForEveryTask) {
    ASSERT_TRUE(Open("test_kills"));
    ASSERT_TRUE(Reaches("fight"));
    // The monsters are listed before they are let loose: four are known to the battle while none
    // of them is live.
    EXPECT_EQ(Battle().Monsters().size(), 4u);
    EXPECT_THAT(LiveMonsters(), testing::IsEmpty());

    // Stepping to this place sets off the spawner, but with a delay: nobody is there after 0.7,
    // and two are after 0.7 + 0.6 = 1.3.
    Hero(0).Teleport({-6, 0, 0});
    Pass(0.7f);
    EXPECT_THAT(LiveMonsters(), testing::IsEmpty());
    Pass(0.6f);
    ASSERT_EQ(LiveMonsters().size(), 2u);
    EXPECT_LT(glm::distance(LiveMonsters()[0]->Position(), glm::vec3(24, 0, 2)), 0.2f);
    EXPECT_FALSE(LiveMonsters()[0]->PerfectDefense());

    for (AIModule* monster : LiveMonsters()) Kill(*monster);
    // The two deaths are also counted by the second task of the group, not just by the first.
    EXPECT_EQ(Script().Tasks()[1].count, 2);
    ASSERT_TRUE(WaitFor([&] { return Spawner("Linked").ActiveSelf(); }));
    EXPECT_EQ(Battle().Monsters().size(), 2u);

    Spawner("Linked").ActiveGenObject();
    Spawner("Linked").ActiveGenObject();
    EXPECT_EQ(Spawner("Linked").GenCount(), 2);
    AIModule& both = *LiveMonsters().at(0);
    EXPECT_NEAR(both.Position().z, -5, 0.2f) << "the stored order";
    Kill(both);
    // One kill is enough for the rest of the group, and the script moves on within the call, so no
    // frame has to pass before this check.
    EXPECT_EQ(Script().TaskGroup(), "wait");
}

TEST_F(StageScriptTest, ForcedSpawnsBringMonstersFromThePoolBackToLife) {
    ASSERT_TRUE(Open("test_kills"));
    for (int wave = 0; wave < 3; ++wave) {
        SCOPED_TRACE(wave);
        Spawner("Near").ForceGen();
        Pass(1.5f);
        ASSERT_EQ(LiveMonsters().size(), 2u) << Situation();
        for (AIModule* monster : LiveMonsters()) {
            // A monster that returns from the pool has died before, so its hit points and its
            // defence must have been reset.
            EXPECT_EQ(monster->HitPointWeight(), 1);
            EXPECT_FALSE(monster->PerfectDefense());
            Kill(*monster);
        }
        // The dead have to leave the field before the next wave, or they could not be used for it.
        ASSERT_TRUE(WaitFor([] { return Battle().GetActiveMonster() == 0; }));
    }
    // Three waves of two make six spawns, yet the pool holds four monsters, so some of them have
    // served twice.
    EXPECT_EQ(Battle().GetPoolMonsterCount(), 4);
}

TEST_F(StageScriptTest, TheEndlessRoadClimbsFloorByFloorAndEndsAfterTheLast) {
    State().EnterStageTid = "con_road_001";
    State().EnteredLobby = false;
    ASSERT_TRUE(Open("test_road"));
    ASSERT_TRUE(Reaches("floors"));
    // Both entries are made once, before the first floor. From then on the key "any" counts as a
    // kill on each floor.
    Script().UpdateKillDict(0, {"any"});
    Script().UpdateKillDict(1, {"any"});
    int floor = 0;
    for (const Infinity_Road_TableData& row : TableManager::Instance()->Infinity_Road_Table().DataArray()) {
        // Two floors already take 80 seconds together, more than the minute that loses a floor, so
        // the clock must start anew with each one.
        Pass(40);
        ASSERT_FALSE(Script().IsEnd) << "each floor has a minute of its own";
        ASSERT_EQ(Script().InfinifyIndex(), floor++);
        // A row that names monsters which are certain to spawn gives its floor a second task.
        EXPECT_EQ(Script().Tasks().size(), row.monster_spawn_certainly.empty() ? 1u : 2u);
        for (int kill = 0; kill < row.kill_count; ++kill) Script().UpdateCount("any");
    }
    EXPECT_EQ(PlayToTheEnd(5), ResultType::Victory);
}

TEST_F(StageScriptTest, PacksAreFiveTimesAsStrongOnTheRoad) {
    // Each call opens a whole stage, so the id has to be set before Open. EXPECT stands here
    // because ASSERT can't be used in a function that returns a value.
    const auto strength = [](const std::string& stage, const std::string& scene) {
        State().EnterStageTid = stage;
        EXPECT_TRUE(Open(scene));
        Hero(0).AddInfinityPack(Consts::INFINITY_PACK_TYPE::Chain, 0);
        return Hero(0).GetSkillData(CharacterState::Skill100)->GetSkillMultiplier(0, 0, 1);
    };
    const float usual = strength("stage_main_01_01", "test_tasks");
    // The quotient removes the pack's own strength, so the check holds whatever the tables say
    // about it.
    EXPECT_NEAR(strength("con_road_001", "test_road") / usual, 5, 0.01f);
}

TEST_F(StageScriptTest, AFloorThatTakesAMinuteIsLost) {
    State().EnterStageTid = "con_road_001";
    ASSERT_TRUE(Open("test_road"));
    // After 59 seconds the floor is still open, and the defeat must follow within the next 5.
    Pass(59);
    EXPECT_FALSE(Script().IsEnd);
    EXPECT_EQ(PlayToTheEnd(5), ResultType::Defeat);
}

TEST_F(StageScriptTest, NobodyPausesBehindTheBlackOfAFade) {
    State().EnterStageTid = "stage_main_01_01";
    ASSERT_TRUE(Open("test_tasks"));
    ASSERT_TRUE(Reaches("dark"));
    Pass(0.3f);
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(Battle().IsPause());
    Battle().CombatCanvas()->OnClickPause();
    EXPECT_FALSE(Battle().IsPause());
    // "spawn" may go by between two checks, so "despawn" is accepted too. Either way the fade is
    // over, and the same key that was refused before now pauses the battle.
    ASSERT_TRUE(Reaches("spawn") || Reaches("despawn"));
    PressKey(KeyCode::Escape);
    EXPECT_TRUE(Battle().IsPause());
}

TEST_F(StageScriptTest, NothingIsAchievedAfterTheLastHeroHasFallen) {
    State().EnterStageTid = "stage_main_01_01";
    State().EnteredLobby = false;
    ASSERT_TRUE(Open("test_tasks"));
    ASSERT_TRUE(Reaches("shows"));
    Script().ForceChangeTask("points");
    for (AIModule* hero : Battle().Players()) Kill(*hero);
    // Five points would complete this group, as they do while heroes are alive, so a group that
    // stays shows that the script no longer listens.
    Script().AddPoint(5);
    EXPECT_EQ(Script().TaskGroup(), "points");
    EXPECT_EQ(PlayToTheEnd(20), ResultType::Defeat);
}

TEST_F(StageScriptTest, TheArrowStillLeadsToTheObjectiveAfterASwap) {
    ASSERT_TRUE(Open("r_stage_main_01_05"));
    const auto& arrow = *world.FindComponent<EventControllerNavigationArrow>(true);
    ASSERT_TRUE(WaitFor([] { return Script().TaskGroup() == "stage_main_01_05_group_002"; }, 3));
    const Transform* aim = arrow.TargetTrans();
    EXPECT_EQ(aim, Script().GetCurrentEventControllerNode());
    Battle().SelectCharacterSwap(1, true);
    // Two frames run before the check, so that an arrow which loses its aim in an update after the
    // swap is noticed.
    Frames(2);
    EXPECT_EQ(arrow.TargetTrans(), aim);
    EXPECT_TRUE(arrow.ActiveInHierarchy());
}

TEST_F(StageScriptTest, ATaskBeginsWhereTheArrowToItEnds) {
    ASSERT_TRUE(Open("r_stage_main_01_04"));
    const auto& arrow = *world.FindComponent<EventControllerNavigationArrow>(true);
    Script().ForceChangeTask("stage_main_01_04_group_003");
    const Transform* gate = Script().GetCurrentEventControllerNode();
    ASSERT_EQ(arrow.TargetTrans(), gate);
    // The hero lands 2.9 away from the gate, not on it: coming near is enough to begin the task.
    Hero(0).Teleport(gate->Position() + glm::vec3(0, 0, 2.9f));
    EXPECT_TRUE(Reaches("stage_main_01_04_group_004"));
}

TEST_F(StageScriptTest, AStageThatOpensWithAStoryShowsItsButtonsAfterIt) {
    // With the skipper switched off the story runs until the test stops it, which keeps the moment
    // of its end exact.
    world.Find("StorySkipper")->SetActive(false);
    const auto isHeldBy = [](ControllType holder) {
        // There may be no battle yet while the stage loads, and the wait asks from the very start.
        const CombatControllerBase* battle = GameManager::CurrentBattle();
        return battle && battle->UseController() == holder;
    };
    // The same five seconds are played in about 500 short frames and in about 50 long ones,
    // because buttons could flash up at one frame length and not at the other.
    for (const float frame : {0.01f, 0.1f}) {
        State().OnEnterDungeon("stage_main_01_01",
                               [] { Session().RequestStageEnter("stage_main_01_01", {"CH_noa_01"}); });
        ASSERT_TRUE(WaitFor([&] { return isHeldBy(ControllType::StageEnter); }));
        // Each round enters a battle of its own, so the buttons have to be fetched again.
        const CanvasGroup& buttons = *Battle().CombatCanvas()->Get<CanvasGroup>();
        for (float time = 0; time < 5; time += frame) {
            Frames(1, frame);
            ASSERT_EQ(buttons.alpha, 0) << time << " in frames of " << frame;
        }
        ASSERT_TRUE(GameManager::Instance()->IsStoryActive());
        world.FindComponent<SequenceManager>()->ForceStop();
        Pass(1.2f);
        EXPECT_TRUE(Battle().MainCamera()->ActiveAndEnabled()) << "the fade shows the fight";
        EXPECT_TRUE(WaitFor([&] { return buttons.alpha == 1; }));
    }
}

TEST_F(StageScriptTest, ABossHasTheScreenToHimselfWhileHeEnters) {
    ASSERT_TRUE(Enter("stage_main_01_03"));
    const CanvasGroup& buttons = *Battle().CombatCanvas()->Get<CanvasGroup>();
    ASSERT_TRUE(WaitFor([&] { return buttons.alpha == 1; }));
    const KeyCode attack = Battle().GetStateToKeycode(CharacterState::Skill1);
    // The key goes down before the boss enters and comes up while he does. The release must still
    // reach the hero although the controls are taken away.
    InputEvents::Key(attack, true);
    Frames(1);
    bool isOver = false;
    Script().StartTimeLine(99, "boss", [&] { isOver = true; });
    ASSERT_TRUE(Hero(0).IsPress(CharacterState::Skill1));
    InputEvents::Key(attack, false);
    Frames(1);
    EXPECT_FALSE(Hero(0).IsPress(CharacterState::Skill1)) << "a held skill would go on";
    // With these points the world could be stopped, so only the entrance can be the reason for the
    // refusal. The same key works once the buttons are back.
    Battle().TheWorldPointChange(10);
    PressKey(Battle().GetTheWorldKeycode());
    EXPECT_FALSE(Battle().ActiveTheWorldEvent()) << "it would be over before he sees it";
    for (; !isOver; Frames(1)) ASSERT_EQ(buttons.alpha, 0);
    EXPECT_TRUE(WaitFor([&] { return buttons.alpha == 1; }));
    PressKey(Battle().GetTheWorldKeycode());
    EXPECT_TRUE(Battle().ActiveTheWorldEvent());
}

TEST_F(StageScriptTest, TheButtonsComeBackAsSoonWhileTheWorldStandsStill) {
    ASSERT_TRUE(Enter("stage_main_01_03"));
    const CanvasGroup& buttons = *Battle().CombatCanvas()->Get<CanvasGroup>();
    ASSERT_TRUE(WaitFor([&] { return buttons.alpha == 1; }));
    Battle().TheWorldPointChange(10);
    Battle().TheWorldEvent();
    Battle().SetCombatCanvasGroupAlpha(0, false);
    Battle().SetCombatCanvasGroupAlpha(1, true);
    Pass(0.3f);
    // This comes first because the buttons' return is only of interest if time is still stopped
    // after the 0.3.
    EXPECT_TRUE(Battle().ActiveTheWorldEvent());
    EXPECT_EQ(buttons.alpha, 1);
}

TEST_F(StageScriptTest, NobodySwapsBehindAStoryAndTheMusicComesBackSlowly) {
    QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AllAuto));
    ASSERT_TRUE(Enter("stage_main_01_03"));
    world.Find("StorySkipper")->SetActive(false);
    // Looks for the source that plays the stage's own music. It gives -1 if there is none, so the
    // check for a loudness above 0 also proves that it was found.
    const auto music = [&] {
        for (const AudioSource* source : world.FindComponents<AudioSource>())
            if (source->clip && source->clip->Key() == State().GetCurrentStageData()->bgm_name)
                return source->volume;
        return -1.0f;
    };
    const float loudness = music();
    ASSERT_GT(loudness, 0);
    Pass(9);  // The next swap would fall into the story.
    const AIModule* hero = Battle().SelectModule();
    Script().StartSequnece(99, "S01_01_002");
    Pass(20);
    ASSERT_TRUE(GameManager::Instance()->IsStoryActive());
    EXPECT_EQ(Battle().SelectModule(), hero);
    world.FindComponent<SequenceManager>()->ForceStop();
    ASSERT_TRUE(WaitFor([] { return !GameManager::Instance()->IsStoryActive(); }));
    Frames(2);
    EXPECT_EQ(std::ranges::count_if(Battle().Players(), [](const AIModule* one) { return one->Active(); }),
              1);
    // Two frames after the story the music must still be below a third of its loudness, and a
    // second later it must be back in full.
    EXPECT_LT(music(), loudness / 3);
    Pass(1);
    EXPECT_FLOAT_EQ(music(), loudness);
}

TEST_F(StageScriptTest, NobodySpeaksAfterHisDeathOrTheEndOfTheStage) {
    QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AllAuto));
    ASSERT_TRUE(Enter("stage_main_01_03"));
    const auto speaks = [&] { return world.FindComponent<UISpeechBox>() != nullptr; };
    // The list is stored before the killing, because a death may change who is live. The result
    // tells whether there was anyone to kill, so a wait on it lasts until somebody appears.
    const auto killsAll = [] {
        const auto monsters = LiveMonsters();
        for (AIModule* monster : monsters) Kill(*monster);
        return !monsters.empty();
    };
    // Speech is looked for first, so the speaker isn't killed in the same check. Otherwise all
    // live monsters die, and the comma turns that into false to keep the wait going until the boss
    // comes.
    ASSERT_TRUE(WaitFor([&] { return speaks() || (killsAll(), false); }, 60)) << "the boss greets the heroes";
    ASSERT_TRUE(WaitFor(killsAll));
    Frames(2);
    EXPECT_FALSE(speaks());

    UIManager::Instance()->ShowSpeech("speech_main_01_03_01");
    Pass(0.2f);
    EXPECT_TRUE(speaks());
    // A speech box is open at this point, so the end of the stage has to take it away.
    ASSERT_TRUE(WaitFor([] { return Battle().IsEndStage; }, 3.2f));
    EXPECT_FALSE(speaks());
}

}  // namespace
