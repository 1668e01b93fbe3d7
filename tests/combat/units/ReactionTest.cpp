/*
 * Hits a dummy with hand-made reactions and checks where it ends up and that it gets free again.
 * Blow builds the row, Deal applies it through HitPhysics without any damage, and Recovers runs
 * the arena until the hit state is None. On top of the plain reactions come armour, death in the
 * air, landing sounds, hiding a unit in mid-fight and the rules of PvP, which MakePvp switches on
 * before the first blow.
 */
#include "combat/units/ScopedCounts.h"
#include "core/Consts.h"
#include "engine/audio/AudioSystem.h"
#include "support/NotingSpeakers.h"
#include "support/game/Arena.h"
#include "tables/battle/SkillHitRows.h"

namespace {

using Reaction = Consts::ABNORMAL_STATE;

class ReactionTest : public ArenaTest {
protected:
    void SetUp() override {
        ArenaTest::SetUp();
        hero = &Dummy("CH_shion_01");
        target = &Dummy("MN_dongjasam_01", Start);
        GiveStats(*target);
        Frames(3);
    }

    // Pushes go away from the hero, and pulls to a point just before her.
    static Skill_Hit_TableData Blow(Reaction reaction) {
        // The values are chosen so that the results are easy to work out. Five units a second
        // sideways for a stiffening of 200 ms make 1 unit, and for a time of 400 ms they make 2.
        // Thrown up at 2 against a gravity of 10, a unit is in the air for 2 * 2 / 10 = 0.4
        // seconds, which also makes 2.
        return {.abnormal_state = reaction,
                .abnormal_state_type = Consts::ABNORMAL_STATE_TYPE::anglefromthis,
                .abnormal_state_height = 2,
                .abnormal_state_time = 400,
                .abnormal_state_stiffentime = 200,
                .abnormal_state_target_z = 1,
                .abnormal_state_gravity = 10,
                .abnormal_state_forcex = 5,
                .abnormal_state_forcey =
                    reaction == Reaction::airborn || reaction == Reaction::pulledariborn ? 2.0f : 0};
    }
    void Deal(const Skill_Hit_TableData& blow) {
        hero->HitPhysics({}, *target, HitPhysics(blow), blow.abnormal_state);
    }
    // Gives up after five seconds, so a unit that hangs in its reaction fails the test and does
    // not stall it.
    bool Recovers() {
        return WaitFor([&] { return target->GetHitState() == HitState::None; }, 5);
    }

    static constexpr glm::vec3 Start{0, 0, 4};
    Ref<AIUnit> hero, target;
};

TEST_F(ReactionTest, EachReactionMovesItsTargetAndLetsItGoAgain) {
    struct Case {
        Reaction reaction;
        HitState state;
        float z;
    };
    using enum Reaction;
    // All start at z 4. Stiffen pushes to 5, airborn and knockback to 6, knockdown drops the
    // target on the spot, and the pulls end at 1, just before the hero.
    for (const auto& [reaction, state, z] : {Case{airborn, HitState::AirBorn, 6},
                                             {stiffen, HitState::Stiffen, 5},
                                             {knockdown, HitState::AirBorn, 4},
                                             {knockback, HitState::Stiffen, 6},
                                             {pulledbeeline, HitState::Stiffen, 1},
                                             {pulledariborn, HitState::AirBorn, 1},
                                             {pulledstiffenhorizontal, HitState::Stiffen, 1},
                                             {pulledstiffendistance, HitState::Stiffen, 1},
                                             {pulledstiffenforce, HitState::Stiffen, 1}}) {
        SCOPED_TRACE(NameOf(reaction));
        // The blow before has moved the target, and the distances count from the start.
        target->SetPosition(Start);
        Deal(Blow(reaction));
        EXPECT_EQ(target->GetHitState(), state);
        EXPECT_FALSE(target->BuffPassAttack());
        ASSERT_TRUE(Recovers());
        EXPECT_NEAR(target->Position().z, z, 0.35f);
        EXPECT_NEAR(target->Position().y, 0, 0.05f);
        EXPECT_TRUE(target->BuffPassAttack() && target->BuffPassMove() && target->BuffPassSkill());
    }
}

TEST_F(ReactionTest, AnyChainOfBlowsEndsOnTheGroundAndFree) {
    for (int blow = 0; blow < 120; ++blow) {
        // Range leaves out its upper end, so this draws the reactions 1 to 9.
        Skill_Hit_TableData hit = Blow(static_cast<Reaction>(Random::Range(1, 10)));
        hit.abnormal_state_type = static_cast<Consts::ABNORMAL_STATE_TYPE>(Random::Range(0, 7));
        hit.abnormal_state_target_y = static_cast<float>(Random::Range(0, 4));
        // Zero time and zero gravity are the edge cases of a flight, where a division would give
        // no finite number. They fall on different blows, and on the same one at 0, 35, 70 and
        // 105.
        if (blow % 5 == 0) hit.abnormal_state_time = hit.abnormal_state_stiffentime = 0;
        if (blow % 7 == 0) hit.abnormal_state_gravity = 0;
        Deal(hit);
        Frames(Random::Range(0, 8));
        // Three blows out of four are followed up after at most seven frames, so reactions pile up
        // before the target has to come to rest.
        if (blow % 4 != 0) continue;
        ASSERT_TRUE(Recovers()) << blow;
        ASSERT_NEAR(target->Position().y, 0, 0.05f);
        ASSERT_TRUE(target->BuffPassMove());
    }
}

TEST_F(ReactionTest, ArmourAndFirmnessKeepAUnitInItsPlace) {
    {
        const ScopedSuperArmor armour(*target);
        Deal(Blow(Reaction::airborn));
    }
    target->SetMoveState(MoveState::HoldPos);
    Deal(Blow(Reaction::airborn));
    // Basic again, so that holding its position cannot be what stops the next blow.
    target->SetMoveState(MoveState::Basic);
    GiveStats(*target, [](auto& row) { row.hit_recovery = 1; });
    Deal(Blow(Reaction::knockback));
    // One check is enough for all three blows: no frame has passed between them, so a reaction
    // from any of them would still be running.
    EXPECT_EQ(target->GetHitState(), HitState::None);
    Deal(Blow(Reaction::airborn));
    // A hit_recovery of 1 withstands the knockback but not being thrown into the air.
    EXPECT_EQ(target->GetHitState(), HitState::AirBorn);
}

TEST_F(ReactionTest, OneWhoDiesInTheAirLandsFirst) {
    Deal(Blow(Reaction::airborn));
    Frames(2);
    target->Death();
    // The usual death must not play in mid-air; the one for falling bodies follows on landing.
    EXPECT_FALSE(target->IsLastPlayAnimation("Death"));
    ASSERT_TRUE(WaitFor([&] { return target->IsLastPlayAnimation("DeathAerialEnd"); }));
    EXPECT_NEAR(target->Position().y, 0, 0.05f);
}

TEST_F(ReactionTest, InPvpEachReactionGivesArmourForAWhile) {
    MakePvp();
    Deal(Blow(Reaction::stiffen));
    // The stiffening itself lasts 0.2 seconds, so armour seen at 1.3 has outlived the reaction. By
    // 1.7 it is gone.
    Pass(1.3f);
    EXPECT_TRUE(target->SuperArmor());
    // One who has such armour gives none.
    GiveStats(*hero);
    target->HitPhysics({}, *hero, HitPhysics(Blow(Reaction::stiffen)), Reaction::stiffen);
    EXPECT_FALSE(hero->SuperArmor());
    Pass(0.4f);
    EXPECT_FALSE(target->SuperArmor());
}

TEST_F(ReactionTest, OfAGroupThatLandsTogetherEachIsQuieterThanTheOneBefore) {
    std::vector<std::string> heard;
    AudioSystem::Current().speakers = std::make_unique<NotingSpeakers>(heard);
    for (const float x : {-2.0f, 0.0f, 2.0f}) {
        AIUnit& monster = Dummy("MN_dongjasam_01", {x, 0, 5});
        GiveStats(monster);
        hero->HitPhysics({}, monster, HitPhysics(Blow(Reaction::airborn)), Reaction::airborn);
    }
    Pass(3);
    const std::string landing = Consts::GlobalSound::GroundInput;
    // Other sounds of the fight are dropped, so the list holds just the landings in their order.
    std::erase_if(heard, [&](const std::string& sound) { return !sound.starts_with(landing); });
    // The volume is divided by the landing's number in the group: 1, 1/2, 1/3.
    EXPECT_THAT(heard, testing::ElementsAre(landing + " 1.00", landing + " 0.50", landing + " 0.33"));
}

TEST_F(ReactionTest, AUnitThatIsHiddenKeepsNothingOfItsFight) {
    MakePvp();
    Deal(Blow(Reaction::knockback));
    // Lag and block are given five seconds, far longer than the test runs, so if they are gone it
    // is the hiding that ended them.
    target->HitLagActive(5);
    target->BlockCheckInit(1, 5);
    target->BlockSuccessCheck();
    Frames(1);
    target->SetActiveInBattle(false);
    EXPECT_FALSE(target->SuperArmor() || target->PerfectDefense() || target->IsHitLag());
    EXPECT_EQ(target->HitLag(), 1);
    EXPECT_EQ(target->GetHitState(), HitState::None);
    EXPECT_TRUE(target->BuffPassMove());
}

TEST_F(ReactionTest, InPvpPerfectDefenceIsTakenBackAsItWasGiven) {
    MakePvp();
    hero->PerfectDefenseEnable();
    // The state changes between giving and taking back. Perfect defence was given outside a skill,
    // so that is what has to go, whatever the state is now.
    hero->SetCharacterState(CharacterState::Skill4);
    hero->PerfectDefenseDisable();
    EXPECT_FALSE(hero->PerfectDefense());
    hero->PerfectDefenseEnable();
    // During Skill4 in PvP the same call gives super armour in place of perfect defence. Taking it
    // back in Idle has to remove that armour, although Idle would have given the other.
    EXPECT_TRUE(hero->SuperArmor() && !hero->PerfectDefense());
    hero->SetCharacterState(CharacterState::Idle);
    hero->PerfectDefenseDisable();
    EXPECT_FALSE(hero->SuperArmor());
}

}  // namespace
