#include "combat/battle/script/EventControllerGenPrefab.h"
#include "core/QNPlayerPrefs.h"
#include "engine/content/Assets.h"
#include "support/game/StageTest.h"
#include "tables/TableManager.h"
#include "tables/battle/Infinity_Road_Table.h"

#include "engine/ui/Image.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace {

// The heroes stand still, so that the test decides what happens.
class StageScriptTest : public StageTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(Assets::Current().OpenFolder("tests/combat/battle/content"));
        StageTest::SetUp();
        QNPlayerPrefs::SetInt("Auto", ToInt(AutoControllState::AutoOff));
    }
    [[nodiscard]] static bool Reaches(const std::string& group) {
        return WaitFor([&] { return Script().TaskGroup() == group; }, 5);
    }
    EventControllerGenPrefab& Spawner(std::string_view name) const {
        return *world.Find(name, true)->Get<EventControllerGenPrefab>();
    }
};

TEST_F(StageScriptTest, TasksOfManyKindsRunInTheirOrder) {
    UseTeam({"CH_noa_01", "CH_canna_01"}, 5);
    State().EnterStageTid = "stage_main_01_01";
    ASSERT_TRUE(Open("test_tasks"));

    ASSERT_TRUE(Reaches("dark"));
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
    const Object& guest = *Script().GetSpawnTr("MN_kkaebi_01").at(0);
    EXPECT_TRUE(guest.ActiveSelf());
    EXPECT_NEAR(guest.GetTransform().Position().x, 28, 0.5f);
    ASSERT_TRUE(Reaches("shows"));
    EXPECT_FALSE(guest.ActiveSelf());
    EXPECT_FALSE(world.Find("Gate"));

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
    Pass(0.3f);
    Battle().TimeOut();
    Pass(1);
    const auto covers = UIManager::Instance()->FadeController()->GetObject().GetAllInChildren<Image>();
    EXPECT_TRUE(std::ranges::none_of(covers, &Image::ActiveInHierarchy));
    EXPECT_FALSE(Battle().CanUseController());
    EXPECT_EQ(PlayToTheEnd(5), ResultType::TimeOut);
}

TEST_F(StageScriptTest, SpawnersWaitForTheirTriggersAndKillsCountForEveryTask) {
    ASSERT_TRUE(Open("test_kills"));
    ASSERT_TRUE(Reaches("fight"));
    EXPECT_EQ(Battle().Monsters().size(), 4u);
    EXPECT_THAT(LiveMonsters(), testing::IsEmpty());

    Hero(0).Teleport({-6, 0, 0});
    Pass(0.7f);
    EXPECT_THAT(LiveMonsters(), testing::IsEmpty());
    Pass(0.6f);
    ASSERT_EQ(LiveMonsters().size(), 2u);
    EXPECT_LT(glm::distance(LiveMonsters()[0]->Position(), glm::vec3(24, 0, 2)), 0.2f);
    EXPECT_FALSE(LiveMonsters()[0]->PerfectDefense());

    for (AIModule* monster : LiveMonsters()) Kill(*monster);
    EXPECT_EQ(Script().Tasks()[1].count, 2);
    ASSERT_TRUE(WaitFor([&] { return Spawner("Linked").ActiveSelf(); }));
    EXPECT_EQ(Battle().Monsters().size(), 2u);

    Spawner("Linked").ActiveGenObject();
    Spawner("Linked").ActiveGenObject();
    EXPECT_EQ(Spawner("Linked").GenCount(), 2);
    AIModule& both = *LiveMonsters().at(0);
    EXPECT_NEAR(both.Position().z, -5, 0.2f) << "the stored order";
    Kill(both);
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
            EXPECT_EQ(monster->HitPointWeight(), 1);
            EXPECT_FALSE(monster->PerfectDefense());
            Kill(*monster);
        }
        ASSERT_TRUE(WaitFor([] { return Battle().GetActiveMonster() == 0; }));
    }
    EXPECT_EQ(Battle().GetPoolMonsterCount(), 4);
}

TEST_F(StageScriptTest, TheEndlessRoadClimbsFloorByFloorAndEndsAfterTheLast) {
    State().EnterStageTid = "con_road_001";
    State().EnteredLobby = false;
    ASSERT_TRUE(Open("test_road"));
    ASSERT_TRUE(Reaches("floors"));
    Script().UpdateKillDict(0, {"any"});
    Script().UpdateKillDict(1, {"any"});
    int floor = 0;
    for (const Infinity_Road_TableData& row : TableManager::Instance()->Infinity_Road_Table().DataArray()) {
        Pass(40);
        ASSERT_FALSE(Script().IsEnd) << "each floor has a minute of its own";
        ASSERT_EQ(Script().InfinifyIndex(), floor++);
        EXPECT_EQ(Script().Tasks().size(), row.monster_spawn_certainly.empty() ? 1u : 2u);
        for (int kill = 0; kill < row.kill_count; ++kill) Script().UpdateCount("any");
    }
    EXPECT_EQ(PlayToTheEnd(5), ResultType::Victory);
}

TEST_F(StageScriptTest, AFloorThatTakesAMinuteIsLost) {
    State().EnterStageTid = "con_road_001";
    ASSERT_TRUE(Open("test_road"));
    Pass(59);
    EXPECT_FALSE(Script().IsEnd);
    EXPECT_EQ(PlayToTheEnd(5), ResultType::Defeat);
}

}  // namespace
