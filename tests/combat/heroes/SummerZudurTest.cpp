/*
 * Puts one hero into a simulated battle and checks what her strikes, projectiles, shield and
 * stacks come to after a given time. A test gets her from Zudur(), orders a skill through Use,
 * Strike or the raw button input, lets time run with Pass or Frames, and then reads health lost,
 * stacks or the inherited hit counter. That counter runs on within a test, so it is set to 0
 * before a second measurement. The last test enters a real stage, because there her breakthrough
 * comes from the team data.
 */
#include "HeroTest.h"

#include "combat/heroes/summer_zudur/SummerZudurSkillAProjectile.h"
#include "combat/heroes/summer_zudur/SummerZudurSpecialProjectile.h"
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"
#include "engine/physics/BoxCollider.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "support/game/StageTest.h"

namespace {

class SummerZudurTest : public HeroTest {
protected:
    SummerZudurUnit& Zudur(int breakthrough = 0) { return Hero<SummerZudurUnit>("zudur_02", breakthrough); }

    // Gives null when the search finds no duck, so the tests use it both to ask whether one is out
    // and to read where it is.
    const ProjectileBase* Duck() const { return world.FindComponent<SummerZudurSkillAProjectile>(); }
};

TEST_F(SummerZudurTest, TheShieldTakesOneFramesHarmAndIsBackAfterFifteenQuietSeconds) {
    SummerZudurUnit& zudur = Zudur();
    AIUnit& goblin = Dummy("MN_kkaebi_01", {0, 0, -1});
    const auto* bleeding = TableManager::Instance()->Buff_Table().TryGetData("debuff_bleed_01");
    Afflict(zudur, zudur, "buff_guard_01");
    Frames(2);
    // The strikes, the bleed, the 100 damage and the launch come with no Pass or Frames between
    // them. Both strikes count as hits, yet the bleed is refused, no health is lost and her hit
    // state stays None.
    ASSERT_EQ(Strike(goblin, Skill1) + Strike(goblin, Skill1), 2);
    EXPECT_FALSE(zudur.AddBuff({.row = bleeding, .source = &goblin}));
    zudur.BuffDamageCheck({.amount = 100});
    zudur.ToAerial({0, 5, 0});
    EXPECT_EQ(Lost(zudur), 0);
    EXPECT_EQ(zudur.GetHitState(), HitState::None);

    // Two seconds later the shield no longer covers her, so the same 100 arrives in full.
    Pass(2);
    zudur.BuffDamageCheck({.amount = 100});
    EXPECT_EQ(Lost(zudur), 100);
    // Leaving the field and coming back must not renew the shield early. The wait counts from the
    // last harm: at 14.5 seconds after it she is still open, although 16.5 have gone by since the
    // first blow, and at 15.5 she is covered again.
    zudur.SetActiveInBattle(false);
    zudur.SetActiveInBattle(true);
    // With the goblin out of the battle, no blow of his can start the wait over.
    goblin.SetActiveInBattle(false);
    Pass(14.5f);
    EXPECT_FALSE(zudur.IsShieldUp());
    Pass(1);
    EXPECT_TRUE(zudur.IsShieldUp());
}

TEST_F(SummerZudurTest, ABubbleHurtsMoreTheLongerItHasFlownAlsoWhenItIsUsedAgain) {
    SummerZudurUnit& zudur = Zudur();
    AIUnit& target = Target({0, 0, 20});
    // The target waits 20 away while the bubbles fly and is then put at the place they were shot
    // from for 0.8 seconds. The time of contact is thus the same in each run, and the flight
    // before it is what differs.
    const auto damageAfter = [&](float seconds) {
        return DamageBy(zudur, target, [&] {
            target.SetPosition({0, 0, 20});
            Object& place = Object::Create("Place");
            place.GetTransform().SetPosition({5, 0, 5});
            zudur.ShootBubble({.skill = zudur.GetSkillData(Skill1)->shared_from_this(),
                               .bubbleType = BubbleVolley::Size::Big,
                               .hitIndex = 5,
                               .count = 20},
                              place);
            Pass(seconds);
            target.SetPosition({5, 0, 5});
            Pass(0.8f);
        });
    };
    const float fresh = damageAfter(0);
    ASSERT_GT(fresh, 0);
    // 1.5 seconds of extra flight give about 1.6 times the damage. This run follows an earlier
    // volley, so growth carried over from used bubbles would spoil the ratio.
    EXPECT_NEAR(damageAfter(1.5f) / fresh, 1.6f, 0.1f);
    EXPECT_EQ(damageAfter(3.3f), 0) << "they have burst";
}

TEST_F(SummerZudurTest, ABubbleDriftsAsFarAtAnyFrameRate) {
    SummerZudurUnit& zudur = Zudur();
    Object& place = Object::Create("Place");
    for (const int framesPerSecond : {10, 30, 60}) {
        zudur.ShootBubble({.skill = zudur.GetSkillData(Skill1)->shared_from_this(), .moveSpeed = 10}, place);
        // Two simulated seconds at each rate: 20 steps of 0.1, 60 of 1/30 or 120 of 1/60. The
        // distance must come out between 3.5 and 5.5 each time.
        Frames(2 * framesPerSecond, 1.0f / static_cast<float>(framesPerSecond));
        const auto* bubble = world.FindComponent<SummerZudurProjectile>();
        ASSERT_TRUE(bubble);
        EXPECT_NEAR(bubble->GetTransform().Position().z, 4.5f, 1) << framesPerSecond;
        // Lets this bubble run out, so that the search in the next round cannot find it in place
        // of the new one.
        Pass(2);
    }
}

TEST_F(SummerZudurTest, HerHitsGatherStacksOfWhichTheWhaleSpendsWholeSteps) {
    SummerZudurUnit& zudur = Zudur();
    CountedTarget({0, 0, 0.9f});
    Use(zudur, Skill1);
    Pass(1);
    // The parts of the combo add up to 24 hits, and the next check wants one stack for each.
    EXPECT_EQ(hits, 3 + 6 + 6 + 1 + 8);
    EXPECT_EQ(zudur.SpecialStack(), hits);

    while (zudur.SpecialStack() < 65) zudur.HitCheck({.skill = zudur.GetSkillData(Skill1), .count = 3});
    EXPECT_EQ(zudur.GetSpecialBubbleLevel(), 2);
    CountedTarget({0, 0, 2.2f});
    hits = 0;
    Use(zudur, Skill4);
    Pass(3.5f);
    // The counter was cleared after the target was replaced, so these 50 hits belong to the
    // special alone.
    EXPECT_EQ(hits, 2 + 48);
    // The remainder below a whole step stays with her, and the 50 hits of the special have not
    // been added to it.
    EXPECT_EQ(zudur.SpecialStack(), 5);
    // The pointer is taken while the whale is out and used again 3 seconds later, which relies on
    // the object outliving its flight.
    const auto* whale = world.FindComponent<SummerZudurSpecialProjectile>();
    ASSERT_TRUE(whale);
    Pass(3);
    EXPECT_FALSE(whale->IsOut());
}

TEST_F(SummerZudurTest, InStoppedTimeHerSkillsStrikeAsOftenAsEver) {
    SummerZudurUnit& zudur = Zudur(1);
    CountedTarget({0, 0, 1.4f});
    for (const CharacterState slot : {Skill1, Skill2, Skill3}) {
        int usual = 0;
        // The normal run has to come first, since it sets the number that the slowed run is
        // compared with.
        for (const bool stopped : {false, true}) {
            // The first and third values slow the others to a twentieth, while the second keeps
            // her own time at 1.
            battle->TimeScaleManual(stopped ? 0.05f : 1, 1, stopped ? 0.05f : 1);
            MakeReady(zudur, slot);
            hits = 0;
            Use(zudur, slot, 0.05f);
            Pass(4);
            if (!stopped) usual = hits;
        }
        EXPECT_GT(usual, 0);
        // A fifth either way is allowed, as slowed targets meet the hits at other moments: with 24
        // as usual, 20 to 28 would pass.
        EXPECT_NEAR(hits, usual, 0.2f * static_cast<float>(usual)) << NameOf(slot);
    }
}

TEST_F(SummerZudurTest, CalledInForHerSpecialSheLeavesAWhaleThatBlowsItsWholeStream) {
    AIUnit& noa = Hero("noa", 1);
    auto& zudur = dynamic_cast<SummerZudurUnit&>(Spawn("CH_zudur_02"));
    zudur.SetActiveInBattle(false);
    CountedTarget({0, 0, 2.2f});
    noa.StrikerShowModule(zudur, {0, 0, 0}, {1, 0, 0, 0});
    zudur.GetSkillData(Skill4)->CoolTimeClear();
    zudur.SkillButtonInputDown(Skill4);
    Pass(6);
    // She has already left, yet the whale goes on striking: 64 hits of stream here against 48 at
    // level 2 in the stack test.
    EXPECT_FALSE(zudur.Active());
    EXPECT_EQ(zudur.SpecialStack(), 0);
    EXPECT_EQ(hits, 1 + 64);
}

TEST_F(SummerZudurTest, TheDuckFliesAsFarAsItIsChargedAndBlowsEightVolleys) {
    SummerZudurUnit& zudur = Zudur(1);
    // The third argument is how long the button is held. 1.2 seconds carry the duck about 7
    // forward, while the 0.05 used further down drops it near enough to strike a target at 1.4.
    Use(zudur, Skill2, 1.2f);
    Pass(0.6f);
    ASSERT_TRUE(Duck());
    const glm::vec3 landing = Duck()->GetTransform().Position();
    EXPECT_NEAR(landing.z, 7, 0.8f);
    EXPECT_NEAR(landing.y, 0, 0.1f);
    Pass(5.5f);
    EXPECT_FALSE(Duck());

    CountedTarget({0, 0, 1.4f});
    Use(zudur, Skill2, 0.05f);
    Pass(4);
    EXPECT_EQ(hits, 8 * 3);
}

TEST_F(SummerZudurTest, TheDuckDropsAtAWall) {
    Object& wall = Object::Create("Wall");
    wall.SetLayer(WallLayers::OuterWalls);
    wall.GetTransform().SetPosition({0, 0, 3.5f});
    wall.GetTransform().SetLocalScale({1, 10, 1});
    wall.Add<BoxCollider>();
    Use(Zudur(), Skill2, 1.2f);
    Pass(1);
    ASSERT_TRUE(Duck());
    // The wall is 1 thick around z 3.5, so its near face is at 3. The duck has to come down just
    // before that, though the same charge carries it to about 7 in the open.
    EXPECT_LT(glm::distance(Duck()->GetTransform().Position(), glm::vec3(0, 0, 2.7f)), 0.3f);
}

TEST_F(SummerZudurTest, AChargeThatIsCutOffThrowsNothingAndSpoilsNoOther) {
    SummerZudurUnit& zudur = Zudur(1);
    for (const bool leavesTheField : {false, true}) {
        // The button is pressed and never released here. The charge is ended by a dash in the
        // first round and by leaving the field in the second.
        zudur.SkillButtonInputDown(Skill2);
        Pass(0.3f);
        if (leavesTheField) {
            zudur.SetActiveInBattle(false);
            zudur.SetActiveInBattle(true);
        } else {
            zudur.SkillButtonInputDown(Dash);
        }
        Pass(1.2f);
        EXPECT_FALSE(Duck());
    }
    // After two broken charges a regular one must still throw, which shows that nothing of them
    // was left behind.
    zudur.GetSkillData(Skill2)->CoolTimeClear();
    Use(zudur, Skill2, 0.5f);
    EXPECT_TRUE(Duck());
}

TEST_F(SummerZudurTest, BreakthroughsGiveArmourToHerDashAndMoreSprings) {
    SummerZudurUnit& zudur = Zudur(6);
    EXPECT_EQ(zudur.SpecialStack(), 90);
    Use(zudur, Dash);
    // The second dash must not add to the armour of the first: the count is 1 after half a second
    // and back at 0 by 0.9.
    Use(zudur, Dash);
    Pass(0.5f);
    EXPECT_EQ(zudur.GetsuperArmorCount(), 1);
    Pass(0.4f);
    EXPECT_EQ(zudur.GetsuperArmorCount(), 0);

    // The dashes have moved her, and the target's place to the side is measured from the origin.
    zudur.SetPosition({0, 0, 0});
    AIUnit& aside = Target({3.8f, 0, 6});
    Strike(zudur, Skill3);
    // Nothing reaches this far aside in the first 1.1 seconds. The harm has to come between then
    // and 1.5.
    Pass(1.1f);
    EXPECT_EQ(Lost(aside), 0);
    Pass(0.4f);
    EXPECT_GT(Lost(aside), 0);
}

using SummerZudurStageTest = StageTest;

TEST_F(SummerZudurStageTest, OneWhoIsNotThePlayersOwnIsSetUpWithHerOwnBreakthrough) {
    UseTeam({"CH_zudur_02"}, 30);
    // The breakthrough has to be in the team data before the stage is entered, since the unit is
    // set up from it there. With it she starts at 90 stacks.
    State().OrganizationInfo.SelectedTeam->SarnInfos[0]->UpdateBreakthroughInfo(1);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    EXPECT_EQ(dynamic_cast<SummerZudurUnit&>(Hero(0)).SpecialStack(), 90);
}

}  // namespace
