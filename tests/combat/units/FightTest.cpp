/*
 * Lets units fight by themselves in the arena and checks that they find targets, choose skills and
 * never get stuck. Spawn brings in units that act, Dummy ones that stand and take it, and Played
 * the hero whom the others follow. Most tests bring about a situation, let time run with Pass or
 * WaitFor and then look at states or hit points. Several go through the shipped tables row by row,
 * so new data is tested without a new test; these clear up after each row, since the arena is
 * shared by the whole loop.
 */
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "ui/panels/StatText.h"

#include <set>

namespace {

class FightTest : public ArenaTest {
protected:
    static const TableManager& Design() { return *TableManager::Instance(); }

    // Expects that nothing of a fight is left on the unit. Super armour is a count, and a unit
    // whose row has superarmor_use keeps 1 of its own; a grant that was not taken back would show
    // there as 2.
    static void ExpectAtRest(const AIUnit& unit) {
        SCOPED_TRACE(unit.TableKey());
        EXPECT_EQ(unit.GetsuperArmorCount(), unit.CharacterTableData()->superarmor_use ? 1 : 0);
        EXPECT_FALSE(unit.PerfectDefense() || unit.IsHitLag());
        EXPECT_EQ(unit.GetAnimator()->speed, 1);
        EXPECT_EQ(unit.GetHitState(), HitState::None);
    }
};

TEST_F(FightTest, AMonsterWakesNoticesThePartyAndTakesTheNearest) {
    AIUnit& far = Dummy("CH_noa_01", {0, 0, 40});
    AIUnit& near = Dummy("CH_canna_01", {0, 0, 30});
    AIUnit& goblin = Spawn("MN_kkaebi_01");
    Pass(1);
    EXPECT_EQ(goblin.GetCharacterState(), CharacterState::Wait);

    near.Teleport({0, 0, 8});
    ASSERT_TRUE(WaitFor([&] { return goblin.MainTarget() == &near; }, 3));
    // The far hero still stands 40 away, yet is already listed with the lowest aggro: noticing one
    // of the party lists the others too.
    EXPECT_EQ(goblin.GetTargetObjects().AggroOf(&far), 1);
    goblin.AddAggroValueToTargetObject(far, 500);
    EXPECT_TRUE(WaitFor([&] { return near.HitPointWeight() < 1; }));
    // Takes off more than the 501 there is; the value stops at 1 and the hero stays on the list.
    goblin.ReduceAllAggro(1000);
    EXPECT_EQ(goblin.GetTargetObjects().AggroOf(&far), 1);

    near.Death();
    // The longer limit leaves time for the walk to the hero 40 away.
    EXPECT_TRUE(WaitFor([&] { return far.HitPointWeight() < 1; }, 30));
    EXPECT_FALSE(goblin.GetTargetObjects().Contains(&near));
}

TEST_F(FightTest, AMonsterIsHeardWhenItNoticesSomebodyAndWhenItFalls) {
    AIUnit& noa = Dummy("CH_noa_01", {0, 0, 40});
    AIUnit& goblin = Spawn("MN_kkaebi_01");
    const AudioSource& mouth = *goblin.Get<AudioSource>();
    Pass(1);
    EXPECT_FALSE(mouth.IsPlaying());
    noa.Teleport({0, 0, 8});
    ASSERT_TRUE(WaitFor([&] { return goblin.IsFirstDetect; }, 3));
    EXPECT_TRUE(mouth.IsPlaying());
    Pass(0.5f);
    // The first cry must be over, or the one at death could not be told from it.
    ASSERT_FALSE(mouth.IsPlaying());
    goblin.Death();
    EXPECT_TRUE(mouth.IsPlaying());
}

TEST_F(FightTest, AMonsterThatIsStunnedInItsHidingIsAwakeAfterwards) {
    AIUnit& bangno = Dummy("CH_bangno_01", {0, 0, 60});
    AIUnit& goblin = Spawn("MN_kkaebi_01");
    Pass(0.2f);
    // A radius that waking has to replace, so the comparison at the end shows that the stun woke
    // the goblin. The hero is 60 away and should not wake it by being seen.
    goblin.SetRadius(1);
    ASSERT_EQ(goblin.GetCharacterState(), CharacterState::Wait);
    goblin.AddBuff({.row = Design().Buff_Table().TryGetData("debuff_stun_01"), .source = &bangno});
    ASSERT_FALSE(goblin.BuffPassMove());
    EXPECT_EQ(goblin.Radius(), goblin.CharacterTableData()->sensory_area);
}

TEST_F(FightTest, HeroesJoinInOnTheTargetOfThePlayedOneUnlessForced) {
    AIUnit& helper = Spawn("CH_canna_01");
    AIUnit& hero = Played("CH_noa_01");
    AIUnit& first = Dummy("MN_kkaebi_01", {0, 0, 50});
    AIUnit& second = Dummy("MN_kkaebi_01", {0, 0, 60});
    helper.StoreMainTarget(&first);
    hero.StoreMainTarget(&second);
    // The helper's own target is the first goblin, but the played hero's goes before it.
    EXPECT_EQ(helper.MainTarget(), &second);

    hero.UpdateForceTarget(7, first);
    // Forced targets are kept by key: removing 8 leaves the one under 7 in force.
    hero.RemoveForceTarget(8);
    EXPECT_EQ(helper.MainTarget(), &first);
    hero.RemoveForceTarget(7);
    second.Death();
    // With nothing forced and the played hero's target dead, the helper falls back on the one it
    // stored itself.
    EXPECT_EQ(helper.MainTarget(), &first);
}

TEST_F(FightTest, TheComputerDrawsSkillsByWeightAmongThoseAllowed) {
    AIUnit& goblin = Dummy("MN_kkaebi_01");
    const auto smashes = [&] {
        int count = 0;
        for (int draw = 0; draw < 1000; ++draw) {
            goblin.SkillRandomSelect();
            count += goblin.CurrentActiveSkill() == CharacterState::Skill2;
        }
        return count;
    };
    // Skill2 has a weight of 40 percent. Over 1000 draws the count strays by about 15 (the root of
    // 1000 * 0.4 * 0.6), so 60 is nearly four times that and chance rarely fails the test.
    EXPECT_NEAR(smashes(), 400, 60);
    // The arguments are added to running counts. The second bars the strokes other than Skill2, so
    // every draw is Skill2.
    goblin.BuffValue(0, 1, 0);
    EXPECT_EQ(smashes(), 1000);
    // Takes the first bar back with -1 and sets the other one, which shuts out Skill2.
    goblin.BuffValue(0, -1, 1);
    EXPECT_EQ(smashes(), 0);
    // Both bars are on now. A draw with nothing to choose from must leave no skill active, not the
    // one drawn before.
    goblin.BuffValue(0, 1, 0);
    goblin.SkillRandomSelect();
    EXPECT_FALSE(goblin.IsSkillActive());
}

TEST_F(FightTest, AMonsterThatIsStunnedInItsSwingFightsOnAfterwards) {
    AIUnit& hero = Dummy("CH_canna_01", {0, 0, 2});
    AIUnit& goblin = Spawn("MN_kkaebi_01");
    ASSERT_TRUE(WaitFor([&] { return goblin.IsSkillPlay(); }));
    goblin.AddBuff({.row = Design().Buff_Table()["debuff_stun_01"], .source = &hero});
    Pass(1.9f);
    // Full hit points show both that the swing was broken off before it landed and that no new one
    // began during the stun.
    EXPECT_EQ(hero.HitPointWeight(), 1);
    EXPECT_TRUE(WaitFor([&] { return hero.HitPointWeight() < 1; }));
}

TEST_F(FightTest, EveryMonsterHurtsAHeroAndFallsToTheTeam) {
    std::vector<AIUnit*> team;
    for (const char* tid : {"CH_noa_01", "CH_bangno_01", "CH_vadodiv_01"})
        team.push_back(&Spawn(tid, {}, 20));
    AIUnit& bait = Dummy("CH_canna_01");
    // The bait serves for all the rows, so it has to outlive every monster.
    bait.NeverDie = true;
    for (const CharacterTableExtension* row : Design().CharacterTableCombiner().GetDataArray()) {
        // Heroes are not opponents here, and a row without a first skill has nothing to hurt with.
        if (row->char_type == Consts::CHAR_TYPE::pc || row->skill_01.empty()) continue;
        SCOPED_TRACE(row->tid);
        // The team stays out until the monster has hurt the bait, or it might kill the monster
        // first.
        for (AIUnit* hero : team) hero->SetActiveInBattle(false);
        bait.Teleport({0, 0, 0});
        // The count runs on over all the monsters, so each is measured from where the last one
        // left it.
        const float before = bait.BattleStat->ReceiveDamage;
        bait.SetMapHp();
        // The Ref turns empty once the unit is destroyed, which the check for its fall relies on.
        const Ref<AIUnit> monster = &Spawn(row->tid, {0, 0, 4});
        EXPECT_TRUE(WaitFor([&] { return bait.BattleStat->ReceiveDamage > before; }));

        // Caps the hit points at 4000 so that large monsters also fall within the minute; smaller
        // ones keep their own maximum.
        monster->SetCurrentHitPoint(std::min(monster->MaxHitPoint(), 4000.0f));
        for (AIUnit* hero : team) {
            hero->Teleport({static_cast<float>(hero->Index()), 0, -1});
            hero->SetActiveInBattle(true);
            hero->SetMapHp();
        }
        // The sea dragon stays active after its death, so it is judged by IsDead, the others by
        // having vanished.
        const bool leavesItsBody = monster->UnitKey() == "seadragon";
        const auto hasFallen = [&] {
            return !monster || (leavesItsBody ? monster->IsDead() : !monster->Active());
        };
        ASSERT_TRUE(WaitFor(hasFallen, 60));
    }
}

TEST_F(FightTest, HoweverAFightIsCutOffNobodyKeepsAnythingOfIt) {
    std::vector<AIUnit*> units;
    for (const CharacterTableExtension* row : Design().CharacterTableCombiner().GetDataArray()) {
        // The first 18 rows of the table are enough for a crowd.
        if (units.size() == 18) break;
        const glm::vec2 place = Random::InsideUnitCircle() * 5.0f;
        units.push_back(&Spawn(row->tid, {place.x, 0, place.y}));
        units.back()->NeverDie = true;
    }
    for (int round = 0; round < 12; ++round) {
        for (AIUnit* unit : units) unit->SetDPByRate(100);
        // A random length, so that each round cuts the units off at different points of their
        // skills.
        Pass(Random::Range(1.0f, 3.0f));
        for (AIUnit* unit : units) unit->SetActiveInBattle(false);
        // A loop of its own, after all have been taken out: a unit still fighting could otherwise
        // act on one that was already checked.
        for (AIUnit* unit : units) {
            unit->GetRuntimeStat()->CorrectionDeath();
            ExpectAtRest(*unit);
        }
        for (AIUnit* unit : units) {
            unit->SetActiveInBattle(true);
            EXPECT_FALSE(unit->IsSkillActive()) << unit->TableKey();
        }
    }
}

// Nothing that befalls a unit, at whatever moment, may leave it standing about for good.
TEST_F(FightTest, AfterAnyMishapsEverybodyFightsOn) {
    std::vector<AIUnit*> units;
    for (const char* tid : {"CH_noa_01", "CH_canna_01", "CH_bangno_01", "MN_kkaebi_01", "MN_kkaebibul_01",
                            "MN_haetae_01", "MN_seonangnamu_01"}) {
        const glm::vec2 place = Random::InsideUnitCircle() * 4.0f;
        units.push_back(&Spawn(tid, {place.x, 0, place.y}));
        units.back()->NeverDie = true;
    }
    battle->SetSelectModule(units.front());
    battle->AiStateChange();
    // Returns a reference, so the address of a picked table row stays good for the buff. The upper
    // end of an integer Range is left out, which makes the size a fitting bound.
    const auto any = [](const auto& list) -> auto& {
        return list[Random::Range(0, static_cast<int>(std::size(list)))];
    };
    const std::function<void(AIUnit&)> mishaps[] = {
        [&](AIUnit& unit) {
            unit.AddBuff({.row = &any(Design().Buff_Table().DataArray()), .source = &unit});
        },
        [&](AIUnit& unit) {
            unit.AddBuff({.row = Design().Buff_Table()["debuff_stun_01"], .source = &unit});
        },
        [](AIUnit& unit) { unit.AllRemoveBuff(); },
        [](AIUnit& unit) { unit.TestAerial(); },
        [](AIUnit& unit) { unit.ToStiffness({1, 0, 0}, 0.2f); },
        [](AIUnit& unit) { unit.HitLagActive(0.2f); },
        [](AIUnit& unit) { unit.SetDPByRate(Random::Value() < 0.5f ? 0 : 100); },
        [](AIUnit& unit) { unit.SkillButtonInputDown(CharacterState::Dash, false, true); },
        [](AIUnit& unit) { unit.SimpleReCycle(); },
        [](AIUnit& unit) { unit.SetActiveInBattle(false), Frames(1), unit.SetActiveInBattle(true); },
    };
    for (int round = 0; round < 3; ++round) {
        for (int blow = 0; blow < 20; ++blow) {
            any(mishaps)(*any(units));
            // From 0 to 3 frames; with 0 the next mishap falls into the same frame.
            Frames(Random::Range(0, 4));
        }
        std::map<const AIUnit*, bool> idle;  // and whether it has been seen between two skills
        for (AIUnit* unit : units) {
            // Takes away the lawful reasons for standing still, a lasting buff or too little DP,
            // so whoever still does nothing is stuck.
            unit->AllRemoveBuff();
            unit->SetDPByRate(100);
            idle[unit] = false;
        }
        WaitFor([&] {
            // A unit is let off once it has been seen free and then in a skill. Asking for a skill
            // alone would pass one frozen in the middle of it; asking for a free moment alone
            // would pass one that never starts again.
            for (auto& [unit, wasFree] : idle) wasFree |= !unit->IsSkillPlay();
            std::erase_if(idle, [](const auto& one) { return one.second && one.first->IsSkillPlay(); });
            return idle.empty();
        });
        // The result of WaitFor is not needed: whoever is left in the map is stuck, and FAIL ends
        // the test at the first of them.
        for (const auto& [unit, wasFree] : idle)
            FAIL() << unit->TableKey() << " is stuck in " << unit->GetAnimator()->CurrentState().name;
    }
}

TEST_F(FightTest, AMonsterThatIsStunnedWhileItTurnsToItsTargetFightsOnAfterwards) {
    AIUnit& hero = Dummy("CH_canna_01", {0, 0, -1.2f});
    AIUnit& goblin = Spawn("MN_kkaebi_01");
    ASSERT_TRUE(WaitFor([&] { return goblin.IsSkillPlay(); }));
    ASSERT_TRUE(WaitFor([&] { return !goblin.IsSkillPlay(); }));
    Pass(0.5f);
    // Turns the goblin's back on the hero, so that it has to turn round before it can strike.
    goblin.SetRotation(LookRotation(goblin.Position() - hero.Position()));
    const glm::quat away = goblin.Rotation();
    // The dot product of two rotations is the cosine of half the angle between them, so 0.99 means
    // about 16 degrees: the turn has begun but is not done. The sign is dropped because a
    // quaternion and its negative are the same rotation.
    ASSERT_TRUE(WaitFor([&] { return std::abs(glm::dot(goblin.Rotation(), away)) < 0.99f; }));
    goblin.AddBuff({.row = Design().Buff_Table()["debuff_stun_01"], .source = &hero});
    EXPECT_FALSE(WaitFor([&] { return goblin.IsSkillPlay(); }, 1.9f));
    EXPECT_TRUE(WaitFor([&] { return goblin.IsSkillPlay(); }, 5));
}

TEST_F(FightTest, AMonsterThatKeepsItsDistanceStillShootsAndIsCaughtWhateverItsSpeed) {
    for (const float speed : {2.0f, 4.0f, 6.0f}) {
        SCOPED_TRACE(speed);
        AIUnit& hero = Spawn("CH_shion_01");
        AIUnit& spirit = Spawn("MN_kkaebibul_01", {0, 0, 3});
        GiveStats(spirit, [&](auto& row) { row.move_speed = speed; });
        spirit.SuperArmorActive();  // blows would keep it from shooting
        battle->SetSelectModule(&hero);
        battle->AiStateChange();
        // It starts at 3, so passing 4 means it has backed away from the hero.
        EXPECT_TRUE(WaitFor([&] { return spirit.Position().z > 4; }, 5));
        EXPECT_TRUE(WaitFor([&] { return spirit.IsSkillPlay(); }, 5));
        EXPECT_TRUE(WaitFor([&] { return spirit.HitPointWeight() < 1; }, 10));
        // Both leave the field, or they would mix with the pair of the next speed.
        for (AIUnit* unit : {&hero, &spirit}) unit->SetActiveInBattle(false);
    }
}

TEST_F(FightTest, TheShippedSkillsUseEveryReactionAndEveryBuffEffect) {
    std::set<Consts::ABNORMAL_STATE> reactions;
    std::set<Consts::BUFF_EFFECT> effects{Consts::BUFF_EFFECT::groggy};  // it comes from a broken gauge
    for (const Skill_Hit_TableData& hit : Design().Skill_Hit_Table().DataArray()) {
        reactions.insert(hit.abnormal_state);
        for (const std::string& buff : hit.buff_names)
            effects.insert(Design().Buff_Table()[buff]->buff_effect);
    }
    // Compares whole sets, so a value added to the enum fails here until some shipped skill uses
    // it.
    EXPECT_THAT(reactions, testing::UnorderedElementsAreArray(ValuesOf<Consts::ABNORMAL_STATE>()));
    EXPECT_THAT(effects, testing::UnorderedElementsAreArray(ValuesOf<Consts::BUFF_EFFECT>()));
}

// A hero's stat that is 0 stays 0, however many percent a buff gives it.
TEST_F(FightTest, EveryShippedStatBuffIsFelt) {
    AIUnit& hero = Dummy("CH_noa_01");
    for (const Buff_TableData& row : Design().Buff_Table().DataArray()) {
        if (row.buff_effect != Consts::BUFF_EFFECT::statup &&
            row.buff_effect != Consts::BUFF_EFFECT::statdown)
            continue;
        const auto value = [&] {
            // The finish damage is read from the stats directly, the others as the stat panel
            // would show them.
            return row.stat_apply == Consts::STAT_APPLY::finish_damage
                       ? hero.Stats().Current_Finish_Damage()
                       : StatText::GetTotalStatPower(row.stat_apply, hero.Stats());
        };
        const float atFirst = value();
        ASSERT_TRUE(hero.AddBuff({.row = &row, .source = &hero}));
        EXPECT_NE(value(), atFirst) << row.tid;
        hero.AllRemoveBuff();
        // Gives the removal time to take effect before the next row reads its starting value.
        Frames(2);
    }
}

// However well the hero times the blows, a monster far above her gets a turn.
TEST_F(FightTest, NobodyHoldsAMonsterForEver) {
    AIUnit& hero = Played("CH_noa_01");
    hero.NeverDie = true;
    for (const Character_Monster_TableData& row : Design().Character_Monster_Table().DataArray()) {
        if (row.grade != 1 || row.skill_01.empty()) continue;
        hero.SetMapHp();
        hero.Teleport({0, 0, 0});
        const Ref<AIUnit> monster = &Spawn(row.tid, {0, 0, 2}, 40);
        // Presses and lets go of the button at each poll, the tightest string of blows a player
        // could manage. The wait also ends when the monster falls, but then the unhurt hero fails
        // the check below.
        const auto hasTurn = [&] {
            hero.SkillButtonInputDown(CharacterState::Skill1);
            hero.SkillButtonInputUp(CharacterState::Skill1);
            return hero.HitPointWeight() < 1 || !monster || monster->IsDead();
        };
        EXPECT_TRUE(WaitFor(hasTurn, 60));
        EXPECT_LT(hero.HitPointWeight(), 1) << row.tid;
        if (monster) monster->SetActiveInBattle(false);
    }
}

TEST_F(FightTest, EveryShippedBuffComesAndGoesWithoutATrace) {
    AIUnit& unit = Dummy("MN_kkaebi_01");
    unit.NeverDie = true;
    // The tuple holds copies, so the first one stays as a snapshot. Comparison is exact: even a
    // small remainder from adding and taking off a percentage would show.
    const auto looks = [&] {
        const RuntimeStat& stats = unit.Stats();
        return std::tuple(stats.Current_Attack(), stats.Current_Defence(), stats.Max_Hp(), unit.MoveSpeed(),
                          unit.AttackSpeed(), unit.BuffAddDamage.MultiplyValue(), unit.BuffPassAttack(),
                          unit.BuffPassSkill(), unit.ShieldCheck(5));
    };
    const auto atFirst = looks();
    for (const Buff_TableData& row : Design().Buff_Table().DataArray()) {
        EXPECT_TRUE(unit.AddBuff({.row = &row, .source = &unit}));
        Frames(2);
        unit.AllRemoveBuff();
        Frames(2);
        // The result is ignored, since a unit that is still held fails the comparison that
        // follows.
        WaitFor([&] { return !unit.ForceCC; }, 1);  // a groggy one gets up first
        EXPECT_EQ(looks(), atFirst) << row.tid;
    }
}

}  // namespace
