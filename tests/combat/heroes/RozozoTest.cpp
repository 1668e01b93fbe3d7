/*
 * Plays one healing hero through short simulated battles: a test spawns her with the helpers of
 * HeroTest, presses skills, lets time pass and then reads gauge, hit points, buff stacks or scene
 * objects. Healing is measured through HealingOf, which brings the patient low first so that there
 * is room to gain. Most tests go on from the state that their earlier steps have left, such as a
 * filled gauge or a burn, so their statements can't be reordered freely.
 */
#include "HeroTest.h"

#include "combat/heroes/rozozo/RozozoSkills.h"
#include "combat/heroes/rozozo/RozozoSpecialProjectile.h"
#include "combat/heroes/rozozo/RozozoUnit.h"

namespace {

class RozozoTest : public HeroTest {
protected:
    // Returns only the net gain: a deed that heals nothing gives 0, and damage taken meanwhile
    // would lower the result. The patient is left with whatever the deed has given.
    static float HealingOf(AIModule& patient, const std::function<void()>& deed) {
        patient.SetCurrentHitPoint(1);
        deed();
        return patient.CurrentHitPoint() - 1;
    }
};

TEST_F(RozozoTest, HerAttacksFillTheGaugeThatHerHealSpends) {
    auto& rozozo = Hero<RozozoUnit>("rozozo");
    AIUnit& noa = Mate("noa", {-3, 0, 0});
    const auto heal = [&] { return HealingOf(noa, [&] { Strike(rozozo, Skill2); }); };
    // Measured before any attack, as the yardstick for the two heals further down.
    const float plain = heal();
    EXPECT_GT(plain, 0);

    // Seven targets at z = 2 to 8, two more than count for one tick, so that the limit shows in
    // the gauge.
    for (int i = 0; i < 7; ++i) Target({0, 0, 2 + static_cast<float>(i)});
    Use(rozozo, Skill1);
    EXPECT_EQ(rozozo.Gauge(), 10);
    Use(rozozo, Skill1, 0.8f);
    // 10 from the first use, then 2 ticks * 5 targets * 4 = 40, which makes 50. Without the limit,
    // seven targets would bring it to 66.
    EXPECT_EQ(rozozo.Gauge(), 10 + 2 * 5 * 4) << "two ticks, of which five targets count";
    // A gauge of 50 makes the heal half as strong again and is spent at one go, so the next heal
    // is back at the plain value.
    EXPECT_NEAR(heal(), plain * 1.5f, 1);
    EXPECT_EQ(rozozo.Gauge(), 0);
    EXPECT_NEAR(heal(), plain, 1);
}

TEST_F(RozozoTest, FromTheThirdBreakthroughSheGathersMoreAndHealsSooner) {
    auto& rozozo = Hero<RozozoUnit>("rozozo", 3);
    Target();
    Use(rozozo, Skill1);
    EXPECT_EQ(rozozo.Gauge(), 15);
    EXPECT_FLOAT_EQ(rozozo.GetSkillData(Skill2)->MaxCoolTime, 8);
}

TEST_F(RozozoTest, HerLanternGlowsOnlyWhileSheCasts) {
    AIUnit& rozozo = Hero("rozozo");
    const Object& glow = *rozozo.GetObject().FindDescendant("Lantern");
    // Each skill is tried twice, once running out by itself and once cut off, hence the cleared
    // cool time at the start of each round.
    for (const CharacterState slot : {Skill2, Skill4})
        for (const bool isCutOff : {false, true}) {
            rozozo.GetSkillData(slot)->CoolTimeClear();
            rozozo.SkillButtonInputDown(slot);
            rozozo.SkillButtonInputUp(slot);
            Pass(0.15f);
            EXPECT_TRUE(glow.ActiveSelf()) << NameOf(slot);
            if (isCutOff) rozozo.ForceDisposeSkill(true, false);
            Pass(1.5f);
            EXPECT_FALSE(glow.ActiveSelf()) << NameOf(slot) << isCutOff;
        }
    rozozo.GetSkillData(Skill4)->CoolTimeClear();
    rozozo.SkillButtonInputDown(Skill4);
    Pass(0.15f);
    // Were the lantern dark already, the check after her death would pass without proving
    // anything.
    ASSERT_TRUE(glow.ActiveSelf());
    rozozo.Death();
    // No frame passes in between, so Death itself has to put the lantern out.
    EXPECT_FALSE(glow.ActiveSelf());
}

TEST_F(RozozoTest, TheStreamEndsWithItsTimeAndWithWhateverCutsItOff) {
    auto& rozozo = Hero<RozozoUnit>("rozozo", 1);
    CountedTarget({0, 0, 4});
    const std::function<void()> endings[] = {[&] {
                                                 Pass(3.6f);
                                                 // The stream has run 1 + 3.6 seconds by now. This
                                                 // ending has to stay the first, because the hits are
                                                 // not set back between rounds.
                                                 EXPECT_EQ(hits, 10);
                                             },
                                             [&] { Use(rozozo, Skill2); },
                                             [&] {
                                                 rozozo.SetActiveInBattle(false);
                                                 rozozo.SetActiveInBattle(true);
                                             }};
    for (const auto& end : endings) {
        // The button is never released, so the stream goes on by itself. As each round starts with
        // this press, every ending must also leave the skill ready for use again.
        ASSERT_TRUE(rozozo.SkillButtonInputDown(Skill1));
        Pass(1);
        EXPECT_TRUE(rozozo.IsHoldAttack && rozozo.IsHoldAttackParticleOn && rozozo.SuperArmor());
        EXPECT_FALSE(rozozo.SkillButtonInputDown(Skill1));
        end();
        // One flag left standing is enough to fail: the hold, its particles and the super armour
        // must all be gone.
        EXPECT_FALSE(rozozo.IsHoldAttack || rozozo.IsHoldAttackParticleOn || rozozo.SuperArmor());
        EXPECT_FALSE(rozozo.IsSkillActive());
    }
}

TEST_F(RozozoTest, SheCleansesHerTeamAndCantBeStunned) {
    AIUnit& rozozo = Hero("rozozo");
    AIUnit &noa = Mate("noa", {-3, 0, 0}), &enemy = Target();
    // Three cases for the cleansing: a debuff on a mate, which has to go, a buff on a mate and a
    // debuff on an enemy, which both have to stay.
    Afflict(noa, enemy, "debuff_burn_01");
    Afflict(noa, noa, "buff_guard_01");
    Afflict(enemy, noa, "debuff_burn_01");
    EXPECT_FALSE(rozozo.AddBuff({.row = HeroUnit::BuffRow("debuff_stun_01"), .source = &enemy}));

    // Run by hand on the data of Skill3, this hit heals but leaves the burn alone. It comes before
    // the real use, which takes the burn away.
    CH_rozozoActiveB plainHit;
    plainHit.CustomSkillInit(rozozo, "", rozozo.SkillInventory().Get(Skill3));
    EXPECT_GT(HealingOf(noa, [&] { plainHit.CustomSkillOn(); }), 0);
    EXPECT_EQ(Stacks(noa, "debuff_burn_01"), 1);
    Use(rozozo, Skill3);
    EXPECT_EQ(Stacks(noa, "debuff_burn_01"), 0);
    EXPECT_EQ(Stacks(noa, "buff_guard_01"), 1);
    EXPECT_EQ(Stacks(enemy, "debuff_burn_01"), 1);
}

TEST_F(RozozoTest, SheAlsoHealsAndCleansesThoseWhoWaitOffTheField) {
    AIUnit& rozozo = Hero("rozozo");
    AIUnit &noa = Mate("noa", {-3, 0, 0}), &enemy = Target();
    Afflict(noa, enemy, "debuff_burn_01");
    noa.SetActiveInBattle(false);
    for (const CharacterState slot : {Skill2, Skill3})
        EXPECT_GT(HealingOf(noa, [&] { Strike(rozozo, slot); }), 0) << NameOf(slot);
    // The stacks are read only after noa is back and two frames have passed; the cleansing itself
    // happened while noa was off the field.
    noa.SetActiveInBattle(true);
    Frames(2);
    EXPECT_EQ(Stacks(noa, "debuff_burn_01"), 0);
}

TEST_F(RozozoTest, TheComputerUsesHerSkillsForThoseWhoNeedThem) {
    AIUnit& noa = Hero("noa");
    auto& rozozo = dynamic_cast<RozozoUnit&>(Mate("rozozo", {9.9f, 0, 0}));
    rozozo.IsPlayerTeam = false;
    rozozo.SetDPByRate(100);
    const auto choice = [&] {
        rozozo.SkillRandomSelect();
        return rozozo.CurrentActiveSkill();
    };
    // With nobody hurt or burning she attacks. A burn alone calls for Skill3, and at 70% of the
    // hit points Skill2 wins although the burn is still there.
    EXPECT_EQ(choice(), Skill1);
    EXPECT_FALSE(rozozo.CheckNeedHealOrDespell());
    Afflict(noa, Target(), "debuff_burn_01");
    EXPECT_EQ(choice(), Skill3);
    noa.SetCurrentHitPoint(0.7f * noa.MaxHitPoint());
    EXPECT_EQ(choice(), Skill2);
    EXPECT_TRUE(rozozo.CheckNeedHealOrDespell());

    // She stands at 9.9 and then at 10.1, so the two checks enclose the limit closely from both
    // sides.
    EXPECT_TRUE(rozozo.CheckMainCharacterDistance());
    rozozo.SetPosition(noa.Position() + glm::vec3(10.1f, 0, 0));
    EXPECT_FALSE(rozozo.CheckMainCharacterDistance());
}

TEST_F(RozozoTest, LeftAloneSheBreaksHerStreamOffToHeal) {
    auto& rozozo = dynamic_cast<RozozoUnit&>(Spawn("CH_rozozo_01"));
    AIUnit &noa = Mate("noa", {-3, 0, 0}), &target = Target({4, 0, 4});
    // No button is pressed in this test: the stream, and the heal that follows once noa is down to
    // 100, must both be her own choice.
    ASSERT_TRUE(WaitFor([&] { return rozozo.IsHoldAttack && Lost(target) > 0; }, 5));
    noa.SetCurrentHitPoint(100);
    EXPECT_TRUE(WaitFor([&] { return noa.CurrentHitPoint() > 100; }, 2));
}

TEST_F(RozozoTest, HerFieldHealsForItsTimeAndOnceAwakenedStrengthens) {
    for (const int breakthrough : {5, 6}) {
        AIUnit& rozozo = Hero("rozozo", breakthrough);
        rozozo.SetCurrentHitPoint(1);
        Use(rozozo, Skill4);
        Pass(1);
        // The expected stacks follow from the breakthrough: 5 - 5 = 0 and 6 - 5 = 1.
        EXPECT_EQ(Stacks(rozozo, "buff_rozozo_special_awaken_01"), breakthrough - 5);
        EXPECT_GT(rozozo.CurrentHitPoint(), 1);
        // The reference is read again 8.5 seconds later, so the projectile must outlast its time
        // as an object and merely be no longer out.
        const auto& field = *World::Current().FindComponent<RozozoSpecialProjectile>();
        EXPECT_TRUE(field.IsOut());
        Pass(8.5f);
        EXPECT_FALSE(field.IsOut());
        rozozo.SetActiveInBattle(false);
    }
}

}  // namespace
