/*
 * Takes units through the animator states that stagger, guard, dash or shield them, and checks
 * where they end up, what harm gets through and which effects show. Some tests spawn a unit with
 * the states it already has, others build one from JSON with a few short states whose lengths make
 * the expected times and distances easy to work out. The state is then set off by a tap, by the
 * animator or by the unit's own fighting, and the test waits for its outcome. Several go round
 * twice, to show that a state leaves nothing behind that would spoil its next run.
 */
#include "combat/projectiles/AiHitLink.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillTest.h"
#include "core/Consts.h"
#include "engine/animation/ParticleEffect.h"
#include "support/Built.h"
#include "tables/TableManager.h"
#include "tables/heroes/CharacterTableCombiner.h"

namespace {

class CombatStatesTest : public SkillTest {
protected:
    // The played Shion, with other settings of her animator.
    AIUnit& Trained(const std::string& animator) {
        // The text is pasted in as the value of "UnitAnimator", so it has to be one complete JSON
        // object.
        AIUnit& hero =
            *Built(R"({ "from": "FAB_CH_shion_01", "components": { "UnitAnimator": )" + animator + "} }")
                 .Get<AIUnit>();
        hero.Init();
        hero.Setting();
        // With automatic control left on, the hero would act by himself between the taps of a
        // test.
        battle->SetAutoControllMode(AutoControllState::AutoOff);
        battle->SetSelectModule(&hero);
        Frames(3);
        hero.SetDPByRate(100);
        return hero;
    }
};

TEST_F(CombatStatesTest, AGroggyBossIsHitInItsWeakSpotAndGetsUpUnharmed) {
    AIUnit& hero = Spawn("CH_shion_01", {0, 0, 3});
    AIUnit& tree = Spawn("MN_seonangnamu_01");
    // Neither may die, since the test has to see two full rounds.
    hero.NeverDie = tree.NeverDie = true;
    const AiHitLink& roots = *tree.GetInChildren<AiHitLink>();
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(WaitFor([&] { return tree.IsSkillPlay(); }));
        tree.SetDPByRate(0);
        ASSERT_TRUE(WaitFor([&] { return roots.ActiveSelf(); }, 1));
        EXPECT_EQ(&tree.HitTargetObject(), &roots.GetTransform());
        // Fills the health up again, so that the loss awaited next must come from a blow to the
        // exposed roots.
        tree.SetMapHp();
        EXPECT_TRUE(WaitFor([&] { return tree.HitPointWeight() < 1; }, 4));

        // The roots going away or the start of a new skill both mean that the tree is up again.
        ASSERT_TRUE(WaitFor([&] { return !roots.ActiveSelf() || tree.IsSkillPlay(); }));
        EXPECT_EQ(tree.GetObject().Layer(), Consts::Layer::Unit);
        EXPECT_NEAR(tree.Position().y, 0, 0.05f);
        // Starts from full health once more. For 0.6 seconds after getting up the tree may neither
        // lose health nor use a skill.
        tree.SetMapHp();
        EXPECT_FALSE(WaitFor([&] { return tree.HitPointWeight() < 1 || tree.IsSkillPlay(); }, 0.6f));
        EXPECT_EQ(tree.DeltaPointWeight(), 1);
    }
}

TEST_F(CombatStatesTest, ABlockTakesABlowAndSlidesBackOrRunsOut) {
    // The state must carry the name that the hero's dash looks for, so it is taken from the table
    // and not written out here.
    const std::string dash =
        TableManager::Instance()->CharacterTableCombiner().GetData("CH_shion_01")->skill_dash;
    // While Block is 0 the guard stands for its full second. A value of 1 leads to Parry and its
    // slide of 2, and a larger one goes straight to Lower.
    AIUnit& hero =
        Trained(R"({ "states": [
        { "name": ")" +
                dash + R"(", "length": 1, "behaviours": [{ "class": "BlockStateMachine" }], "transitions": [
            { "to": "Parry", "conditions": [{ "parameter": "Block", "check": "Equals", "value": 1 }] },
            { "to": "Lower", "conditions": [{ "parameter": "Block", "check": "Above", "value": 1 }] }] },
        { "name": "Parry", "length": 0.3, "transitions": [{ "to": "Lower", "exitTime": 1 }],
          "behaviours": [{ "class": "BlockSuccessStateMachine", "_useAvoidObject": false, "_dashLength": 2 }] },
        { "name": "Lower", "length": 0.2, "transitions": [{ "to": "Idle", "exitTime": 1 }],
          "behaviours": [{ "class": "BlockEndStateMachine" }] }] })");
    AIUnit& goblin = Dummy({0, 0, -1}, "MN_kkaebi_01");
    // Gives the number of units that the goblin's attack struck.
    const auto blow = [&] { return goblin.CheckOnHit({.skill = goblin.GetSkillData(Skill1)}).size(); };

    // The first guard meets no blow, so it runs out and leaves the hero where he stood.
    Tap(hero, CharacterState::Dash);
    EXPECT_TRUE(WaitFor([&] { return !hero.IsSkillActive(); }, 1));
    EXPECT_NEAR(hero.Position().z, 0, 0.05f);

    Tap(hero, CharacterState::Dash);
    Pass(0.2f);
    ASSERT_EQ(blow(), 1u);
    // The goblin stands at z -1, right on the hero's way back to -2.
    goblin.SetActive(false);
    EXPECT_TRUE(WaitFor([&] { return !hero.IsSkillActive(); }, 1));
    EXPECT_EQ(hero.HitPointWeight(), 1);
    EXPECT_NEAR(hero.Position().z, -2, 0.15f);
    EXPECT_TRUE(WaitFor([&] { return !hero.PerfectDefense(); }, 1));
}

TEST_F(CombatStatesTest, ADashingAttackCarriesTheHeroUntilItsScriptStopsIt) {
    AIUnit& hero = Trained(R"({ "steps": { "activeA_01": { "length": 1, "behaviours": [{
        "class": "MoveAttackStateMachine", "_skillState": "Skill2", "_useAvoidObject": false, "_dashLength": 4,
        "_superArmor": true, "_useCustomArg": true }] } } })");
    Tap(hero, Skill2);
    // The dash covers 4 in a state of one second, so the hero is near z 2 when it is stopped here.
    Pass(0.5f);
    EXPECT_TRUE(hero.SuperArmor());
    // The state has _useCustomArg set, so clearing this flag ends the dash early. The armour has
    // to go with it.
    hero.CustomArg = false;
    ASSERT_TRUE(WaitFor([&] { return !hero.IsSkillActive(); }, 5));
    EXPECT_NEAR(hero.Position().z, 2, 0.3f);
    EXPECT_FALSE(hero.SuperArmor());
}

TEST_F(CombatStatesTest, ARaidShieldStandsAndFadesWithItsStates) {
    Object& shield = Built(R"({ "components": {
        "ParticleEffect": { "playOnEnable": false }, "RaidShieldObject": { "_particleSystems": ["."] },
        "UnitAnimator": { "states": [
            { "name": "On", "length": 1, "behaviours": [{ "class": "RaidShieldStateMachine", "_isStart": true }] },
            { "name": "Off", "length": 1, "behaviours": [{ "class": "RaidShieldStateMachine" }] }] } } })");
    const ParticleEffect& glow = *shield.Get<ParticleEffect>();
    for (int round = 0; round < 2; ++round) {
        shield.Get<Animator>()->Play("On");
        // Longer than the state's second, so the shield must hold its full alpha after the fade is
        // done. It does not play on enable, so the state has to start it.
        Pass(3);
        EXPECT_TRUE(glow.IsPlaying());
        EXPECT_EQ(glow.Overrides().Float("_Alpha"), 1);
        shield.Get<Animator>()->Play("Off");
        Pass(2);
        EXPECT_EQ(glow.Overrides().Float("_Alpha"), 0);
    }
}

TEST_F(CombatStatesTest, LastingParticlesStayUntilTheyAreSwitchedOffAndHaveFaded) {
    Object& model = Built(R"({ "components": { "AnimationKeyEventReciver": { "_customParticles": [
            { "ParticleParent": "Glow", "WaitDisable": 1, "AlphaDisable": true, "IsWhenExitOff": false }] } },
        "children": [{ "name": "Glow", "active": false, "components": { "ParticleEffect": {} } }] })");
    auto& extras = *model.Get<AnimationKeyEventReciver>();
    const ParticleEffect& glow = *model.GetInChildren<ParticleEffect>();
    extras.CustomParticleObjectOn(0);
    // An index of -1 names no single set. This one has IsWhenExitOff at false and must play on,
    // still with particles 3 seconds later.
    extras.CustomParticleObjectOff(-1);
    Pass(3);
    EXPECT_GT(glow.ParticleCount(), 0);
    extras.CustomParticleObjectOff(0, true);
    // The fade takes the WaitDisable of 1 second, so halfway through the alpha is about 0.5. After
    // 1.1 seconds in all the set is switched off.
    Pass(0.5f);
    EXPECT_NEAR(glow.Overrides().Float("_Alpha"), 0.5f, 0.06f);
    Pass(0.6f);
    EXPECT_FALSE(glow.ActiveSelf());
}

}  // namespace
