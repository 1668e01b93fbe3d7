/*
 * Steers the played hero by keyboard and mouse and watches how heroes and monsters get about.
 * Input goes in through InputEvents as a device would send it, and after some arena time the test
 * reads state and position. The other tests cover followers, a patrol along given points and the
 * settling of hair.
 */
#include "combat/battle/script/SpawnPlaces.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "support/game/Arena.h"

namespace {

class MovementTest : public ArenaTest {};

TEST_F(MovementTest, ThePlayedHeroSpeedsUpRunsWhereTheKeysPointAndRunsOut) {
    battle->SetController(ControllerType::Keyboard);
    AIUnit& hero = Played("CH_noa_01");
    Frames(3);
    for (const auto& [key, direction] :
         {std::pair(KeyCode::UpArrow, glm::vec3(0, 0, 1)), {KeyCode::RightArrow, {1, 0, 0}}}) {
        InputEvents::Key(key, true);
        // The run passes through its states in turn: 0.2 seconds in it is still starting, at 0.5
        // it is in full run.
        Pass(0.2f);
        EXPECT_EQ(hero.GetCharacterState(), CharacterState::RunStart);
        Pass(0.3f);
        EXPECT_EQ(hero.GetCharacterState(), CharacterState::Run);
        // Measured from here, so the slower start does not count: one second of running must cover
        // MoveSpeed units in the direction of the key.
        const glm::vec3 from = hero.Position();
        Pass(1);
        EXPECT_LT(glm::distance(hero.Position() - from, direction * hero.MoveSpeed()), 0.3f);
        EXPECT_GT(glm::dot(hero.GetTransform().Forward(), direction), 0.99f);
        InputEvents::Key(key, false);
        // After letting go the hero is still slowing down at 0.15 seconds and stands by 0.55.
        Pass(0.15f);
        EXPECT_EQ(hero.GetCharacterState(), CharacterState::RunEnd);
        Pass(0.4f);
        EXPECT_EQ(hero.GetCharacterState(), CharacterState::Idle);
    }
}

TEST_F(MovementTest, TheMouseLeadsAndSendsTheHero) {
    auto& camera = Object::Create("Camera").Add<Camera>();
    camera.GetTransform().SetPosition({0, 15, -10});
    camera.GetTransform().LookAt({0, 0, 0});
    // The click is turned into a screen point with this camera, so the battle has to use the same
    // one to find the place on the ground again.
    battle->_mainCamera = &camera;
    AIUnit& hero = Played("CH_noa_01");
    const auto click = [&](glm::vec3 place, float seconds) {
        InputEvents::Mouse(camera.WorldToScreen(place));
        InputEvents::Key(KeyCode::Mouse1, true);
        Pass(seconds);
        InputEvents::Key(KeyCode::Mouse1, false);
        // Time to finish a walk that goes on after the button is up.
        Pass(3);
    };

    battle->SetController(ControllerType::Mouse);
    click({-8, 0, 0}, 0.5f);
    // In this mode the hero walks while the button is held: half a second takes her some way
    // towards -8, but not there.
    EXPECT_THAT(hero.Position().x, testing::AllOf(testing::Lt(-1), testing::Gt(-5)));
    battle->SetController(ControllerType::MouseNav);
    // A short click is enough here, and she goes the whole way to the place.
    click({3, 0, 4}, 0.1f);
    EXPECT_LT(glm::distance(hero.Position(), {3, 0, 4}), 1);
    EXPECT_LT(glm::distance(hero.LastPivotPoint, {3, 0, 4}), 0.1f);
}

TEST_F(MovementTest, TheTeamKeepsUpWithThePlayedHero) {
    AIUnit& left = Spawn("CH_canna_01");
    AIUnit& right = Spawn("CH_shion_01");
    AIUnit& hero = Played("CH_noa_01");
    // Each follower has a place of its own by the played hero, given in the order they were
    // spawned.
    EXPECT_EQ(left.FollowObject(), hero.GetTran(2, 0));
    EXPECT_EQ(right.FollowObject(), hero.GetTran(2, 1));
    hero.Teleport({0, 0, 15});
    Pass(6);
    for (const AIUnit* follower : {&left, &right})
        EXPECT_LT(glm::distance(follower->Position(), hero.Position()), 5.5f);
}

TEST_F(MovementTest, APatrolGoesThereAndBackAndNeedsTwoPoints) {
    auto& way = Object::Create("Way").Add<ManualPoint>();
    // A single point is no way to patrol, so the guard stays where it is.
    way.CustomPoint = {{0, 0, 3}};
    AIUnit& guard = Spawn("MN_kkamang_01");
    guard.InitData(&way);
    guard.WaitCheck();
    Pass(2);
    EXPECT_LT(glm::length(guard.Position()), 0.1f);

    // The guard was given the address of the way, so it sees the new points without another
    // InitData.
    way.CustomPoint = {{0, 0, 3}, {3, 0, 3}, {3, 0, 0}};
    guard.MoveStart();
    // At the last point it turns round and comes back by way of 1; it does not cut across from 2
    // to 0.
    for (const int point : {0, 1, 2, 1, 0, 1})
        EXPECT_TRUE(
            WaitFor([&] { return glm::distance(guard.Position(), way.CustomPoint[point]) < 0.7f; }, 3))
            << point;
}

TEST_F(MovementTest, HairSettlesDuringASkill) {
    AIUnit& hero = Dummy("CH_noa_01");
    hero.BonePhysicsNormalDataAddEvent(CharacterState::Skill1, true);
    Frames(19);
    // Read after a fixed number of frames and with a narrow tolerance, so a change in the pace of
    // settling shows up here.
    EXPECT_NEAR(hero.BonePhysicsValue, 0.36f, 0.01f);
}

}  // namespace
