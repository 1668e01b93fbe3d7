/*
 * Fires one projectile skill at a time and checks its flight, its choice of targets, its hits and
 * its return to the pool. Fire raises the skill's attack event directly, so a shot leaves without
 * waiting for an animation. The test then runs frames until a given time has passed or the shots
 * have come back. Projectiles are pooled copies that outlive a single shot, so a reference taken
 * from Out can still be read after the copy has returned. Targets have very high hit points and
 * count their hits in the fixture's map.
 */
#include "ShootingRange.h"

#include "combat/projectiles/AreaShieldProjectile.h"
#include "combat/projectiles/MeshBuilder.h"
#include "combat/projectiles/ProjectileTrigger.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "tables/battle/SkillRows.h"

namespace {

using Projectile = ShootingRange;

TEST_F(Projectile, PassesFriendsAndBurstsAtAWallForShots) {
    AIUnit& shooter = Shooter("kkaebibul");
    const AIUnit& friendly = Dummy("MN_kkaebi_01", {0, 0, 2});
    AIUnit& hero = Target({0, 0, 7});
    Object& wall = Object::Create("Wall");
    wall.SetLayer(Consts::Layer::ProjectileOnlyCollider);
    wall.GetTransform().SetPosition({0, 1, 4.5f});
    // The wall is 1 deep and centred on z 4.5, so its near face is at 4. The shot has to end just
    // before that, with the friend at 2 passed unharmed and the hero at 7 out of reach.
    wall.Add<BoxCollider>().SetSize({4, 4, 1});

    Fire(shooter, "normal", &hero);
    const ProjectileBase& shot = *Out().front();
    Pass(1.2f);
    EXPECT_NEAR(shot.GetTransform().Position().z, 3.7f, 0.2f);
    EXPECT_EQ(friendly.HitPointWeight(), 1);
    EXPECT_EQ(hits[&hero], 0);
}

TEST_F(Projectile, KeepsToItsShootersTimeButFliesOnWhenThatStops) {
    AIUnit& shooter = Shooter("kkaebibul");
    Fire(shooter, "normal", nullptr);
    Frames(2);
    const ProjectileBase& shot = *Out().front();
    const auto speed = [&] { return shot.Get<Body>()->Velocity().z; };
    const ParticleEffect& glow = *shot.GetInChildren<ParticleEffect>();

    shooter.SetUnitTimeScale(0.5f);
    // The full speed is 7. A scale of 0.5 halves it to 3.5, and a scale of 0 leaves that 3.5 as it
    // was while the glow's own speed does go to 0. Going back to 1 restores 7, which must not be
    // worked out from the 3.5.
    EXPECT_FLOAT_EQ(speed(), 3.5f);
    EXPECT_EQ(glow.speed, 0.5f);
    shooter.SetUnitTimeScale(0);
    EXPECT_FLOAT_EQ(speed(), 3.5f);
    EXPECT_EQ(glow.speed, 0);
    shooter.SetUnitTimeScale(1);
    EXPECT_FLOAT_EQ(speed(), 7);

    ASSERT_TRUE(AllComeBack());
    // The copy is idle by now and must no longer listen to the shooter it had, so the glow keeps
    // its speed of 1.
    shooter.SetUnitTimeScale(0.25f);
    EXPECT_EQ(glow.speed, 1);
}

TEST_F(Projectile, ThatNeverGotMovingEndsAllTheSame) {
    AIUnit& shooter = Shooter("salbul");
    // Time stops before the shots leave, so they have no earlier speed to fly on with. They must
    // still end once it runs again, or their copies would stay out for good.
    shooter.SetUnitTimeScale(0);
    for (const char* skill : {"aimed", "fan", "charged"}) Fire(shooter, skill, nullptr);
    Frames(2);
    shooter.SetUnitTimeScale(1);
    EXPECT_TRUE(AllComeBack());
}

TEST_F(Projectile, ThatHomesIsNotShotWithoutAnEnemyAndFindsOneBehindItself) {
    AIUnit& shooter = Shooter("salbul");
    // A homing shot that finds no enemy is given up. The count shows that it leaves no listener
    // behind on the shooter.
    const std::size_t listeners = shooter.OnTimeScaleChanged.Count();
    Fire(shooter, "homing", nullptr);
    EXPECT_TRUE(Out().empty());
    EXPECT_EQ(shooter.OnTimeScaleChanged.Count(), listeners);

    // The near one is about 4.2 away behind the shooter and the far one 8 away ahead, so distance
    // decides and not the direction faced.
    const AIUnit &near = Target({3, 0, -3}), &far = Target({0, 0, 8});
    Fire(shooter, "homing", nullptr);
    ASSERT_TRUE(AllComeBack());
    EXPECT_EQ(hits[&near], 1);
    EXPECT_EQ(hits[&far], 0);
}

TEST_F(Projectile, CanNotBeEndedByTheOwnerOfAnEarlierShot) {
    AIUnit& shooter = Shooter("geumjulbul");
    Fire(shooter, "rite", nullptr);
    ProjectileBase& charm = *Out().front();
    // The handle stands for this one shot and not for the copy that flies it.
    const ShotHandle first(charm);
    // Frees the copy so that it can be shot anew. The loop keeps firing until the pool hands out
    // this very copy, since others may come first.
    charm.Dispose();
    while (!charm.IsOut()) Fire(shooter, "rite", nullptr);

    // The old handle points at a copy that is out again for another shot, so it must do nothing. A
    // handle made now does end it.
    first.ForceDisable(0);
    EXPECT_TRUE(charm.IsOut());
    ShotHandle(charm).ForceDisable(0);
    EXPECT_FALSE(charm.IsOut());
}

TEST_F(Projectile, ThrownAtAPointComesDownThereHoweverFastItsShootersTimeGoes) {
    AIUnit& shooter = Shooter("hwayakbul");
    for (const auto& [distance, timeScale] : {std::pair{2.0f, 1.0f}, {8.0f, 1.0f}, {8.0f, 0.25f}}) {
        shooter.SetUnitTimeScale(timeScale);
        AIUnit& hero = Target({0, 0, distance});
        Fire(shooter, "pot", &hero);
        const auto& pot = *Out().front()->Get<ProjectileTrigger>();
        // The pot's body turns kinematic when it has landed, so its place is read only then. The
        // last case flies 8 at a quarter of the usual time and must come down at the same spot.
        ASSERT_TRUE(WaitFor([&] { return pot.Rigidbody()->IsKinematic(); }));
        EXPECT_NEAR(pot.GetTransform().Position().z, distance, 0.5f);
        ASSERT_TRUE(AllComeBack());
    }
}

TEST_F(Projectile, ThatStrikesFromAfarIsNotDrawnToAFriendBehindTheTarget) {
    AIUnit& storm = Shooter("beongaebul");
    AIUnit& hero = Target({0, 0, 3});
    // A friend of the shooter, in line behind the hero. If the strike were drawn to it, the hero's
    // single hit would be lost.
    Dummy("MN_kkaebi_01", {0, 0, 6});
    Fire(storm, "normal", &hero);
    ASSERT_TRUE(AllComeBack());
    EXPECT_EQ(hits[&hero], 1);
}

TEST_F(Projectile, ThatChainsStrikesEachEnemyOnceUpToItsCount) {
    AIUnit &storm = Shooter("beongaebul"), &wearer = Shooter("salbul");
    std::vector<const AIUnit*> row;
    for (const float z : {2.0f, 4.0f, 6.0f, 8.0f}) row.push_back(&Target({0, 0, z}));
    Fire(storm, "arc", nullptr);
    ASSERT_TRUE(AllComeBack());
    // The arc has a count of three, so the heroes at 2, 4 and 6 are struck once each and the one
    // at 8 is left out.
    EXPECT_THAT((std::array{hits[row[0]], hits[row[1]], hits[row[2]], hits[row[3]]}),
                testing::ElementsAre(1, 1, 1, 0));

    hits.clear();
    wearer.AddInfinityPack(Consts::INFINITY_PACK_TYPE::Chain, 10);
    Fire(wearer, "pack", nullptr);
    ASSERT_TRUE(AllComeBack());
    // Without this the loop below would pass on an empty map. How many the pack's chain reaches is
    // left open, only that it strikes none of them twice.
    EXPECT_FALSE(hits.empty());
    for (const auto& [unit, count] : hits) EXPECT_EQ(count, 1);
}

TEST_F(Projectile, ThatIsLightningAlwaysFindsALoneEnemy) {
    AIUnit &wearer = Shooter("salbul"), &hero = Target({0, 0, 3});
    wearer.AddInfinityPack(Consts::INFINITY_PACK_TYPE::Chain, 0);
    // The twenty shots are fired before a single frame runs, so each has to find the same hero by
    // itself.
    for (int shot = 0; shot < 20; ++shot) Fire(wearer, "pack", nullptr);
    ASSERT_TRUE(AllComeBack());
    EXPECT_EQ(hits[&hero], 20);
}

TEST_F(Projectile, ThatBombsPulsesAtTheHighestLevelOfItsPack) {
    AIUnit &wearer = Shooter("salbul"), &hero = Target({0, 0, 3});
    wearer.AddInfinityPack(Consts::INFINITY_PACK_TYPE::Bombing, 30);
    for (const float distance : {3.0f, 0.9f}) {
        hero.SetPosition({0, 0, distance});
        hits.clear();
        Fire(wearer, "pack", nullptr);
        // Even with the hero only 0.9 away the shot must start on the near side of it, or it would
        // begin its flight behind its target.
        EXPECT_LT(Out().front()->GetTransform().Position().z, distance);
        ASSERT_TRUE(AllComeBack());
        EXPECT_EQ(hits[&hero], 4) << distance;
    }
}

TEST_F(Projectile, KeepsUpWithAHeroWhoActsInStoppedTime) {
    AIUnit &hero = Dummy("CH_noa_01"), &goblin = Dummy("MN_kkaebi_01", {0, 0, 4});
    GiveStats(hero);
    GiveStats(goblin, [](CharacterTableExtension& row) { row.hp = 1e7; });
    battle->AddPlayer(hero);
    battle->TimeScaleManual(0.05f, 1, 0.05f);
    hero.AddInfinityPack(Consts::INFINITY_PACK_TYPE::Bombing, 0);
    Fire(hero, "pack", nullptr);
    // At a scale of 0.05 these 0.4 seconds would be just 0.02, too short to reach the goblin at 4.
    // Its loss shows that the shot runs on the hero's time.
    Pass(0.4f);
    EXPECT_LT(goblin.HitPointWeight(), 1);
}

TEST_F(Projectile, ThatMarksSendsOneArrowForEachBlowButNoneForItsOwn) {
    AIUnit& shooter = Shooter("salbul");
    AIUnit& hero = Target({0, 0, 4});
    Fire(shooter, "hunt", &hero);
    Frames(3);
    const auto lossAfterABlow = [&] {
        const float before = hero.CurrentHitPoint();
        // Raising the event by hand stands for a blow that costs no health itself, so the loss
        // measured here is the arrow's. The last check confirms it: out of range the same call
        // takes nothing.
        hero.OnHitEvent(hero);
        Pass(2);
        return before - hero.CurrentHitPoint();
    };
    const float once = lossAfterABlow();
    EXPECT_GT(once, 0);
    shooter.Breakthrough = 6;
    // Two arrows' worth of loss, give or take half an arrow, since the damage of a single one may
    // vary.
    EXPECT_NEAR(lossAfterABlow(), 2 * once, once / 2);
    hero.SetPosition({0, 0, 12});
    Frames(3);
    EXPECT_EQ(lossAfterABlow(), 0);
}

TEST_F(Projectile, ThatSheltersTakesTheHitsUntilItBreaks) {
    AIUnit& shooter = Shooter("geumjulbul");
    AIUnit& friendly = Dummy("MN_kkaebi_01", {1, 0, 0});
    AIUnit& hero = Target({-1, 0, 0});
    Fire(shooter, "ward", nullptr);
    Frames(3);
    const auto& dome = *Out().front()->Get<AreaShieldProjectile>();

    // True means that the dome took the hit. The hero stands under it too but is an enemy of its
    // owner, so he gets no shelter.
    EXPECT_FALSE(hero.ShieldObjectCheck(shooter, 1));
    EXPECT_TRUE(friendly.ShieldObjectCheck(hero, 1));
    EXPECT_EQ(dome.GetState(), AreaShieldProjectile::State::Start);
    // The blow that breaks the dome is still taken in full. Only the next one gets through.
    EXPECT_TRUE(friendly.ShieldObjectCheck(hero, 100));
    EXPECT_EQ(dome.GetState(), AreaShieldProjectile::State::End);
    EXPECT_FALSE(friendly.ShieldObjectCheck(hero, 1));
    EXPECT_TRUE(AllComeBack(2));
}

TEST_F(Projectile, OfVadodivStandsLongerAndHoldsToTheEndOnceSheIsAwakened) {
    AIUnit& vadodiv = Dummy("CH_vadodiv_01");
    AIUnit& goblin = Dummy("MN_kkaebi_01", {0, 0, 8});
    vadodiv.Breakthrough = 6;
    Fire(vadodiv, "activeB", nullptr);
    Pass(7);
    EXPECT_EQ(Out().front()->Get<AreaShieldProjectile>()->GetState(), AreaShieldProjectile::State::Start);
    // Two blows of 100000 do not break this dome, while the ward in the test before gave way to
    // 100. It ends by time instead, between 7 and 8.2 seconds after it was set up.
    for (int blow = 0; blow < 2; ++blow) EXPECT_TRUE(vadodiv.ShieldObjectCheck(goblin, 1e5f));
    Pass(1.2f);
    EXPECT_FALSE(vadodiv.ShieldObjectCheck(goblin, 1));
}

TEST_F(Projectile, WithARefugeSparesWhoStandsInIt) {
    AIUnit& shooter = Shooter("geumjulbul");
    Fire(shooter, "doom", nullptr);
    const glm::vec3 refuge =
        Out().front()->GetObject().Find("safeObj")->GetTransform().Position() * glm::vec3(1, 0, 1);
    // Points from the refuge to the shooter at the origin. The refuge must lie away from the
    // origin, because a zero vector can not be normalized.
    const glm::vec3 inward = -glm::normalize(refuge);
    // The edge of the refuge falls between 3.9 and 5 from its centre.
    const AIUnit &inside = Target(refuge + inward * 3.9f), &outside = Target(refuge + inward * 5.0f);
    ASSERT_TRUE(AllComeBack());
    EXPECT_EQ(hits[&inside], 0);
    EXPECT_EQ(hits[&outside], 1);
}

TEST_F(Projectile, ThatIsABlackHolePullsAllButTheArmoured) {
    AIUnit& shooter = Shooter("beongaebul");
    AIUnit &pulled = Target({2, 0, 5.6f}), &armoured = Target({-2, 0, 5.6f});
    // Must come before the shot. The two heroes stand as mirror images at x 2 and -2, so the
    // armour is the one difference between them.
    armoured.SuperArmorActive();
    Fire(shooter, "hole", nullptr);
    Pass(2.5f);
    EXPECT_LT(pulled.Position().x, 1);
    EXPECT_FLOAT_EQ(armoured.Position().x, -2);
}

TEST_F(Projectile, ThatLiesInWaitGoesOffOnce) {
    AIUnit& shooter = Shooter("hwayakbul");
    const AIUnit& hero = Target({0, 0, 3});
    Fire(shooter, "trap", nullptr);
    Pass(1);
    // The trap is looked up anew for each touch, so it must still be out after the first one. The
    // second touch has to change nothing.
    for (int touch = 0; touch < 2; ++touch) Out().front()->CustomEvent1();
    EXPECT_TRUE(AllComeBack(2));
    EXPECT_EQ(hits[&hero], 1);
}

TEST_F(Projectile, ThatLiesInWaitIsLitByWhoLaidItOnceTheOthersHadTimeToLeave) {
    AIUnit& shooter = Shooter("hwayakbul");
    AIUnit& target = Target({0, 0, 3.5f});
    shooter.SetCurrentActiveSkill(SkillOf(shooter, "trap").Slot);
    // Runs the whole skill, unlike Fire, so the animation lays the trap in its own time and the
    // test has to wait for a copy to show up.
    shooter.SkillActive(SkillOf(shooter, "trap").Slot, true);
    ASSERT_TRUE(WaitFor([&] { return !Out().empty(); }, 3));
    // Counted from the moment the trap is out: nothing at 0.9 seconds, and a hit by 1.5.
    Pass(0.9f);
    EXPECT_EQ(hits[&target], 0);
    Pass(0.6f);
    EXPECT_GE(hits[&target], 1);
}

TEST_F(Projectile, RangeMeshesCoverTheirOpening) {
    Object& range = Object::Create("Range");
    const MeshRenderer& renderer = range.Add<MeshRenderer>();
    auto& sector = range.Add<SkillDisplay::CircularSectorMeshBuilder>();
    sector.SetAngle(45);
    const auto quarter = renderer.MadeMesh();
    // The sector is made of 32 triangles with three indices each.
    EXPECT_EQ(quarter->indices.size(), 3 * 32u);
    EXPECT_NEAR(glm::distance(quarter->vertices.back().position, {0, 1, 0}), 0, 1e-5);
    EXPECT_EQ(quarter->vertices[1].uv, glm::vec2(1, 0.5f));
    sector.SetAngle(45);
    // Compares the meshes themselves and not their contents: setting the same angle again must not
    // build a new one.
    EXPECT_EQ(renderer.MadeMesh(), quarter);
}

}  // namespace
