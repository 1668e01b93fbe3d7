/*
 * Puts a few units into the arena, has one of them strike, dodge or fight by itself, and checks
 * whom it turns to, follows or leaves alone. Units act in three ways here: by button input, by a
 * direct CheckOnHit that deals a skill's blow without playing it, or by their own AI while time
 * passes. Target queries and positions tell the result, and a HitPointWeight below 1 is the proof
 * that a blow has landed. Game time moves on in Pass, Frames and WaitFor, so a check that follows
 * an order without one of them tests the immediate effect.
 */
#include "combat/skills/SkillData.h"
#include "core/Consts.h"
#include "core/GameManager.h"
#include "engine/physics/BoxCollider.h"
#include "support/game/Arena.h"

namespace {

using TargetTest = ArenaTest;

TEST_F(TargetTest, WithAutoAimAStrokeTurnsToTheEnemyThatIsMostInFront) {
    AIUnit& hero = Played("CH_shion_01");
    const AIUnit& behind = Dummy("MN_kkaebi_01", {0, 0, -1});
    const AIUnit& beside = Dummy("MN_kkaebi_01", {-1.5f, 0, -0.3f});
    // The round without auto aim has to come first: it expects an unhurt enemy, and after the
    // other round the weight would already be below 1.
    for (const bool aims : {false, true}) {
        GameManager::Instance()->SetUseAutoTarget(aims);
        Pass(2);
        hero.SkillButtonInputDown(CharacterState::Skill1);
        hero.SkillButtonInputUp(CharacterState::Skill1);
        Pass(0.5f);
        EXPECT_EQ(hero.AutoTarget(), aims ? &beside : nullptr);
        EXPECT_EQ(beside.HitPointWeight() < 1, aims);
    }
    // By distance alone the one behind wins, 1 away against about 1.53 for the one beside. That
    // the stroke chose the other shows that the angle to the front decides there.
    EXPECT_EQ(hero.FindAIInBasicDistance(), &behind);
    // The last stroke has left a target behind, which the change to automatic play must drop.
    hero.SetAiState(AiState::Automatic);
    EXPECT_FALSE(hero.AutoTarget());
}

TEST_F(TargetTest, ADodgeOutOfABlowIsNotHeldBackByItsLastStep) {
    GameManager::Instance()->SetUseAutoTarget(true);
    AIUnit& hero = Played("CH_noa_01");
    Dummy("MN_kkaebi_01", {0, 0, 3.9f});
    hero.SkillButtonInputDown(CharacterState::Skill1);
    hero.SkillButtonInputUp(CharacterState::Skill1);
    // The dodge has to begin while the blow is carrying him forward, so this waits until the step
    // has visibly started.
    ASSERT_TRUE(WaitFor([&] { return hero.Position().z > 0.1f; }, 0.5f));
    hero.SetRotation(Euler({0, 180, 0}));
    // Measured from here, the step already made does not count. He now faces backwards, so the
    // dodge lowers z and the difference comes out positive.
    const float start = hero.Position().z;
    hero.SkillButtonInputDown(CharacterState::Dash);
    Pass(1);
    EXPECT_NEAR(start - hero.Position().z, 4, 0.4f);
}

TEST_F(TargetTest, OnAutomaticPlayAStringOfBlowsFollowsWhoBacksAway) {
    AIUnit &hero = Played("CH_noa_01"), &spirit = Dummy("MN_geuseunsae_01", {0, 0, 2});
    Frames(1);  // without a push of the stick, so that it gives no aim
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    battle->AiStateChange();
    ASSERT_TRUE(WaitFor([&] { return spirit.HitPointWeight() < 1; }));
    // The spirit jumps 3.5 away from wherever the hero stands by then, first ahead and then
    // sideways. The weight is read after the jump, so the next blow has to bridge the gap within
    // 0.6 s.
    for (const glm::vec3 way : {glm::vec3(0, 0, 3.5f), {3.5f, 0, 0}}) {
        spirit.SetPosition(hero.Position() + way);
        const float before = spirit.HitPointWeight();
        EXPECT_TRUE(WaitFor([&] { return spirit.HitPointWeight() < before; }, 0.6f));
    }
    Pass(0.2f);
    hero.BuffValue(1, 0, 0);  // bound
    // Compared exactly below: a bound hero may not take even a small step towards the spirit.
    const glm::vec3 place = hero.Position();
    spirit.SetPosition(place + glm::vec3(0, 0, 3.5f));
    Pass(1);
    EXPECT_EQ(hero.Position(), place);
}

TEST_F(TargetTest, AHelperIsCalledBackAndSentAtWhomThePlayerStrikes) {
    AIUnit& helper = Spawn("CH_shion_01", {2, 0, 0});
    AIUnit& hero = Played("CH_noa_01");
    battle->SetAutoControllMode(AutoControllState::SemiAuto);
    AIUnit &near = Dummy("MN_kkaebi_01", {2, 0, -1}), &struck = Dummy("MN_kkaebi_01", {0, 0, 1.2f});
    // Both must outlast the helper's blows, since later steps still need them as targets.
    near.NeverDie = struck.NeverDie = true;
    const auto order = [&](CharacterControllerType team, UnitTargetMode mode) {
        battle->SetCharacterControllerState(team);
        helper.SetUnitTargetMode(mode);
        Pass(1.5f);
        // Refilled only after the wait, so that blows struck while the order was taking effect do
        // not count in the checks that follow.
        near.SetMapHp();
        struck.SetMapHp();
    };
    ASSERT_TRUE(WaitFor([&] { return near.HitPointWeight() < 1; }));

    order(CharacterControllerType::ForceFollow, UnitTargetMode::ForceFollow);
    // WaitFor gives false when its time runs out, so this holds only if no skill starts in the
    // whole 3 s.
    EXPECT_FALSE(WaitFor([&] { return helper.IsSkillPlay(); }, 3));

    // The blow makes the dummy 1.2 ahead the hero's last target, and SelectTarget then sends the
    // helper at it. From the helper's first place the other dummy is nearer, 1 against about 2.33,
    // so distance would not explain the choice.
    hero.CheckOnHit({.skill = hero.GetSkillData(CharacterState::Skill1)});
    ASSERT_EQ(hero.GetLastTarget(), &struck);
    order(CharacterControllerType::Normal, UnitTargetMode::SelectTarget);
    EXPECT_EQ(helper.MainTarget(), &struck);
    EXPECT_TRUE(WaitFor([&] { return struck.HitPointWeight() < 1; }, 5));

    order(CharacterControllerType::Normal, UnitTargetMode::Normal);
    EXPECT_TRUE(WaitFor([&] { return helper.IsSkillPlay(); }, 5));
}

TEST_F(TargetTest, AMonsterGoesAfterAHeroWhoComesBackFromTheBench) {
    AIUnit& hero = Dummy("CH_canna_01", {0, 0, 3});
    AIUnit& goblin = Spawn("MN_kkaebi_01");
    ASSERT_TRUE(WaitFor([&] { return goblin.MainTarget() && goblin.CanAiMove(); }));
    hero.SetActiveInBattle(false);
    // The goblin must have lost him before he returns. Otherwise the attack below could come from
    // a target it had never given up.
    ASSERT_TRUE(WaitFor([&] { return !goblin.MainTarget(); }));
    hero.SetActiveInBattle(true);
    EXPECT_TRUE(WaitFor([&] { return goblin.IsSkillPlay(); }, 5));
}

// She notices him in the middle of a skill, which his blow then cuts off.
TEST_F(TargetTest, AnEnemyWhoStrikesFromOutOfReachIsAttackedOnceHeIsBack) {
    AIUnit& hero = Spawn("CH_canna_01");
    hero.SkillButtonInputDown(CharacterState::Skill1, true, true);
    Frames(2);
    AIUnit& diver = Dummy("MN_kkaebi_01", {0, 0, 1});
    diver.SetRotation(Euler({0, 180, 0}));
    // Set before the next frame, so that she cannot take him as her target while he already stands
    // within reach.
    diver.IsIgnoreMainTarget = true;
    Frames(2);
    EXPECT_TRUE(hero.IsSkillPlay());
    EXPECT_EQ(diver.CheckOnHit({.skill = diver.GetSkillData(CharacterState::Skill1)}).size(), 1);
    EXPECT_FALSE(hero.IsSkillPlay());
    // Time for the blow to wear off while he still may not be her target. The skill awaited below
    // can then only be a new one.
    Pass(2);
    diver.IsIgnoreMainTarget = false;
    EXPECT_TRUE(WaitFor([&] { return hero.IsSkillPlay(); }, 3));
}

TEST_F(TargetTest, ASectorStrikesOnRaisedGroundAsOnTheFloor) {
    Object& terrace = Object::Create("Terrace");
    terrace.SetLayer(Consts::Layer::Ground);
    // A box 10 high around the origin has its top at 5, the height at which the units are placed.
    terrace.Add<BoxCollider>().SetSize({20, 10, 20});
    AIUnit& hero = Dummy("CH_shion_01", {0, 5, 0});
    AIUnit& ahead = Dummy("MN_kkaebi_01", {0, 5, 1.2f});
    Dummy("MN_kkaebi_01", {0, 5, -1.2f});
    Frames(3);
    // The two dummies are equally far off, one in front and one behind, so the list tells that the
    // sector still has its direction up here.
    EXPECT_THAT(hero.CheckOnHit({.skill = hero.GetSkillData(CharacterState::Skill1)}),
                testing::ElementsAre(&ahead));
}

}  // namespace
