/*
 * Sets monsters against heroes or dummies, lets game time run and checks what is peculiar to each:
 * what appears when one dies, how it takes blows, what its own attacks do. The first tests place
 * units on an empty field, act on them directly and read hit points, buffs, animations or
 * positions. The stage tests open a scene instead and poll lambdas until they hold or their time
 * runs out. The waits are part of what is tested, so changing one can change what the next check
 * proves.
 */
#include "HeroTest.h"

#include "combat/heroes/monsters/SplitUnit.h"
#include "core/ResourceManager.h"
#include "engine/render/Renderer.h"
#include "support/game/StageTest.h"

namespace {

TEST_F(HeroTest, TheKingFireSplitsIntoItsFlamesOneAfterAnother) {
    // A cast to a reference throws on a unit of another class, so the test fails here and doesn't
    // go on with a null pointer.
    auto& king = dynamic_cast<SplitUnit&>(Dummy("MN_wangbul_01", {5, 0, 5}));
    const auto flames = king.SplitPrefabs();
    const auto shown = [&] {
        return std::ranges::count_if(flames, [](AIUnit* flame) { return flame->isActive(); });
    };
    Pass(1);
    EXPECT_EQ(shown(), 0);
    king.SetLevel(30);
    king.Death();
    Pass(0.45f);
    EXPECT_EQ(shown(), 1);
    EXPECT_LT(glm::distance(flames[0]->Position(), king.Position()), 2);
    // Only one of the three flames is out by now. Taking the king off the field here shows that
    // the other two don't depend on him.
    king.SetActiveInBattle(false);
    Pass(1);
    EXPECT_EQ(shown(), 3) << "also when it is gone by then";
    EXPECT_EQ(flames[2]->HitPointWeight(), 1);
    EXPECT_EQ(flames[2]->Level(), 1) << "no stage gives its monsters a level here";
}

TEST_F(HeroTest, AMonsterThatWouldSplitWithoutEndIsReported) {
    auto& king = *ResourceManager::Instance()->Create("FAB_MN_wangbul_01")->Get<SplitUnit>();
    king.SetTableKey("MN_kkaebibul_01");
    king.Init();
    TestLog::ExpectError("that would never end");
    // The list still has an entry for the flame, but the entry is null, so whoever walks through
    // the list has to expect that.
    EXPECT_FALSE(king.SplitPrefabs().front());
}

TEST_F(HeroTest, TheFireHenCannotBeHurtAndEndsInHerOwnBlast) {
    AIUnit& noa = Hero("noa");
    AIUnit& hen = Spawn("MN_amtak_01", {0, 0, 2});
    Frames(2);
    // The blow has to land, or the zero loss below would prove nothing.
    EXPECT_EQ(Strike(noa, Skill1), 1);
    EXPECT_EQ(Lost(hen), 0);
    int deaths = 0;
    hen.OnDeathEvent.Add([&](AIModule&) { ++deaths; });
    EXPECT_TRUE(WaitFor([&] { return hen.IsDead(); }, 15));
    EXPECT_EQ(deaths, 1) << "on the endless road, another monster has to follow her";
    EXPECT_GT(Lost(noa), 0);
}

TEST_F(HeroTest, TheStoneGoblinHardensWithEachHit) {
    AIUnit& noa = Hero("noa");
    AIUnit& goblin = Target({0, 0, 2}, "MN_dolkkaebi_01");
    Frames(2);
    // The strike stands in the loop's last clause, so it comes after the check: 0 stacks before
    // any strike, then 1, then 2. The third strike is not checked.
    for (int hits = 0; hits < 3; ++hits, Strike(noa, Skill1))
        EXPECT_EQ(Stacks(goblin, "buff_dolkkaebi_passive"), hits);
}

TEST_F(HeroTest, TheScarecrowSwaysOnceForBlowsInQuickSuccession) {
    AIUnit& noa = Hero("noa");
    AIUnit& scarecrow = Target({0, 0, 2}, "MN_heosuabi_01");
    Frames(2);
    Strike(noa, Skill1);
    EXPECT_TRUE(scarecrow.IsLastPlayAnimation("hit"));
    Pass(1);
    // Playing another animation first makes sure that a later "hit" was started by the new blow
    // and isn't left from the one before.
    scarecrow.Play("Idle");
    Strike(noa, Skill1);
    EXPECT_TRUE(scarecrow.IsLastPlayAnimation("hit"));
    scarecrow.Play("Idle");
    Strike(noa, Skill1);
    EXPECT_FALSE(scarecrow.IsLastPlayAnimation("hit")) << "the last one hasn't ended";
}

TEST_F(HeroTest, TheWardingPoleNeitherMovesNorFalls) {
    AIUnit& noa = Hero("noa");
    AIUnit& pole = Spawn("MN_sotdae_01", {0, 0, 2});
    Pass(2);
    Strike(noa, Skill1);
    Pass(1);
    EXPECT_EQ(Lost(pole), 0);
    EXPECT_NEAR(pole.Position().z, 2, 0.01);
}

TEST_F(HeroTest, TheDancingMaskMakesAFaceWhileItAttacks) {
    AIUnit &mask = Dummy("MN_talbul_01"), &other = Dummy("MN_talbul_01", {5, 0, 0});
    const auto face = [](const AIUnit& unit) {
        // The third component holds the shift of the face in thirds, so 2/3 gives lround(3 *
        // 0.667) = 2. A material without the property falls back to a shift of 0, which is face 0.
        const auto area =
            unit.GetInChildren<MeshRenderer>()->OwnMaterial().Colour("_BaseMap_Area", {1, 1, 0, 0});
        return std::lround(3 * area.z);
    };
    mask.SkillButtonInputDown(CharacterState::Skill2, false, true);
    Pass(0.3f);
    EXPECT_EQ(face(mask), 2);
    // The second mask has the same table key and must keep its face, which fails if the attack
    // changes a material that both share.
    EXPECT_EQ(face(other), 0);
    Pass(2);
    EXPECT_EQ(face(mask), 0);
}

TEST_F(HeroTest, TheWishingTreesLeavesDrawHeroesBeforeItNotIntoIt) {
    AIUnit& tree = Dummy("MN_seonangnamu_01");
    GiveStats(tree);
    // One hero starts nearer than 2 and one farther away. Both have to end between 1.2 and 2.8, so
    // the leaves must push the first out and pull the second in.
    for (const float distance : {1.0f, 4.0f}) {
        AIUnit& noa = Dummy("CH_noa_01", {0, 0, distance});
        GiveStats(noa);
        tree.AnimationAttackActiveEvent(*tree.GetSkillData("MN_seonangnamu_01_skill_leaves_01"), 0, 0, {});
        Pass(0.4f);
        EXPECT_EQ(noa.GetHitState(), HitState::None) << "there has to be time to leave between two blows";
        Pass(4.6f);
        EXPECT_NEAR(noa.Position().z, 2, 0.8f);
        // Leaves the field to the next hero, who is spawned anew in each round.
        noa.SetActiveInBattle(false);
    }
}

TEST_F(HeroTest, TheWishingTreesBranchesStrikeNobodyOnceItHasFallen) {
    AIUnit& tree = Dummy("MN_seonangnamu_01");
    AIUnit& noa = Dummy("CH_noa_01", {0, 0, 1});
    for (AIUnit* unit : {&tree, &noa}) GiveStats(*unit);
    const auto isStruck = [&](bool treeFalls) {
        // Refilled so that the loss of the first round can't count as a hit in the second.
        noa.SetCurrentHitPoint(noa.MaxHitPoint());
        Strike(tree, Skill7);
        if (treeFalls) tree.Death();
        Pass(1.5f);
        return Lost(noa) > 0;
    };
    // The round with the living tree has to come first, as nothing here revives it after Death.
    EXPECT_TRUE(isStruck(false));
    EXPECT_FALSE(isStruck(true));
}

using BossStageTest = StageTest;

TEST_F(BossStageTest, BothGoOnAttackingAnArcherWhoKeepsAway) {
    for (const char* scene : {"r_boss_arena_01", "r_boss_arena_02"}) {
        SCOPED_TRACE(scene);
        UseTeam({"CH_sinsi_01"}, 60);
        ASSERT_TRUE(Open(scene));
        ASSERT_TRUE(WaitFor([] { return !LiveMonsters().empty() && LiveMonsters()[0]->MainTarget(); }));
        Battle().ToForceAutoOff();
        const AIModule& boss = *LiveMonsters()[0];
        // Polling this also moves the hero: once he is nearer than 6.5 he is put 7 away along x,
        // towards the middle of the arena. With the boss at x = 3 he lands at -4, so he isn't
        // driven farther and farther out.
        const auto isAttacking = [&] {
            const glm::vec3 place = boss.Position();
            if (glm::distance(Hero(0).Position(), place) < 6.5f)
                Hero(0).SetPosition(place + glm::vec3(place.x > 0 ? -7 : 7, 0, 0));
            return IsSkillSlot(boss.GetCharacterState());
        };
        for (int attack = 0; attack < 6; ++attack) {
            // Each attack has to begin within 8 seconds and end within another 8, so a boss that
            // gets stuck after a few attacks is caught along with the number it managed.
            ASSERT_TRUE(WaitFor(isAttacking, 8)) << "after " << attack << " attacks\n" << Situation();
            ASSERT_TRUE(WaitFor([&] { return !isAttacking(); }, 8));
        }
        EXPECT_LT(Hero(0).HitPointWeight(), 1);
    }
}

TEST_F(BossStageTest, TheRefugeFromItsCurseIsWhereHeroesCanGo) {
    UseTeam({"CH_noa_01"}, 60);
    ASSERT_TRUE(Open("r_stage_main_01_03"));
    AIModule& totem = BringMonster("MN_jangseunggwi_01", {0, 0, 5});
    Battle().ToForceAutoOff();
    // Repeated, as one refuge within bounds says little about where the next one will be.
    for (int curse = 0; curse < 8; ++curse) {
        totem.AnimationAttackActiveEvent(*totem.GetSkillData(CharacterState::Skill7), 0, 0, {});
        const Object* refuge = world.Find("safeObj");
        ASSERT_TRUE(refuge);
        EXPECT_LT(std::abs(refuge->GetTransform().Position().z), 5.5f);
        Pass(5);
    }
}

TEST_F(HeroTest, NoHeroGoesAfterAWardingPole) {
    const AIUnit& hero = Spawn("CH_noa_01");
    Spawn("MN_sotdae_01", {0, 0, 2});
    // Success means that the wait runs out: for two full seconds the hero must not pick the pole
    // as a target.
    EXPECT_FALSE(WaitFor([&] { return hero.MainTarget(); }, 2));
}

}  // namespace
