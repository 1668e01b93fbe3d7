/*
 * Follows units through loss, healing, death, revival and the change of heroes, and then checks
 * the packs that add a skill to a hero. The tests on changes bench a unit with SetActiveInBattle,
 * bring it in with ChangeModule and read from the battle who is under control. The pack tests put
 * a pack on a hero and look at the skill that this leaves in the Skill100 slot. Most of them read
 * the shipped tables, while the last one stores small tables of its own before it makes its hero.
 */
#include "combat/skills/SkillData.h"
#include "combat/units/ScopedCounts.h"
#include "state/items/EquipInfo.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/Arena.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/items/InfinityPack_Option_Table.h"
#include "ui/helpers/PackTexts.h"

namespace {

class UnitLifeTest : public ArenaTest {
protected:
    // Builds a whole table from the rows and hands it to the TableManager, where later lookups of
    // that type find it. Call it before making units or packs that read those rows.
    template <class Table>
    static void ReplaceTable(std::vector<typename Table::RowType> rows) {
        const auto table = std::make_shared<Table>();
        table->Load(std::move(rows));
        TableManager::Instance()->Store(table);
    }
};

TEST_F(UnitLifeTest, HitPointsAndDpStayWithinTheirBounds) {
    AIUnit& hero = Dummy("CH_shion_01");
    GiveStats(hero);
    int deaths = 0, losses = 0;
    hero.OnDeathEvent.Add([&](AIModule&) { ++deaths; });
    hero.OnHitPointChangeRangeNoRegenEvent.Add([&](float) { ++losses; });

    // Only 10 points are missing when 50 are given, so the unit ends full and Recovery counts 10,
    // the part that had an effect.
    hero.UpdateHp(-10);
    hero.UpdateHp(50);
    EXPECT_EQ(hero.HitPointStr(), "10000/10000");
    EXPECT_EQ(hero.BattleStat->Recovery, 10);
    hero.SetHitPointFromServer(1e9f);
    EXPECT_EQ(hero.HitPointWeight(), 1);
    // With NeverDie set, Death leaves one point.
    hero.NeverDie = true;
    hero.Death();
    EXPECT_EQ(hero.CurrentHitPoint(), 1);
    // Points set below zero end at 0 even with NeverDie set, and the 5 given afterwards do not
    // bring the unit back. Four calls in this test try to lower the points, yet one death and two
    // losses are reported.
    hero.SetHitPointFromServer(-5);
    hero.UpdateHp(-5);
    hero.UpdateHp(5);
    EXPECT_EQ(hero.CurrentHitPoint(), 0);
    EXPECT_EQ(std::pair(deaths, losses), std::pair(1, 2));

    // Far more than the gauge holds, in both directions: it stops at 100, and when emptied it
    // leaves the unit groggy.
    hero.DpChange(500);
    EXPECT_EQ(hero.CurrentDp(), 100);
    hero.DpChange(-500);
    EXPECT_TRUE(hero.IsGroggy());
}

TEST_F(UnitLifeTest, RegeneratesEachSecondOfItsOwnTime) {
    AIUnit& unit = Dummy("MN_kkaebi_01");
    GiveStats(unit, [](auto& row) { row.hp_regen = 10; });
    unit.SetCurrentHitPoint(100);
    unit.SetUnitTimeScale(0.5f);
    // At half speed 4.5 s are 2.25 s for the unit, which makes two ticks of 10 on top of 100. The
    // odd quarter keeps the check clear of the moment of a tick.
    Pass(4.5f);
    EXPECT_EQ(unit.CurrentHitPoint(), 120);
}

TEST_F(UnitLifeTest, ADeadUnitLeavesTheFieldAndComesBackAsNew) {
    for (const char* tid : {"CH_noa_01", "MN_seonangnamu_01"}) {
        SCOPED_TRACE(tid);
        AIUnit& unit = Dummy(tid);
        Frames(2);
        // Gathers what a former life could leave behind, so that one comparison covers it all. It
        // reads the unit anew at each call.
        const auto looks = [&] {
            return std::tuple(unit.HitPointStr(), unit.Stats().Current_Defence(), unit.GetsuperArmorCount(),
                              unit.GetAllBuff().size(), unit.GetObject().Layer(), unit.BuffPassAttack());
        };
        const auto atFirst = looks();
        {
            // Lives until after GenObject, so it gives its armour back to a unit that has already
            // been revived. The count of the new life must not suffer from that.
            const ScopedSuperArmor ofItsLastLife(unit);
            for (const char* debuff : {"debuff_defence_down_01", "debuff_stun_01"})
                unit.AddBuff({.row = TableManager::Instance()->Buff_Table()[debuff], .source = &unit});
            unit.Death();
            EXPECT_FALSE(unit.isActive());
            // The unit stops counting as active at once, but its object stays for a while.
            // Reviving it has to wait until the object has gone.
            ASSERT_TRUE(WaitFor([&] { return !unit.ActiveSelf(); }));
            unit.GenObject();
        }
        EXPECT_TRUE(unit.isActive());
        EXPECT_EQ(looks(), atFirst);
    }
}

TEST_F(UnitLifeTest, AnotherHeroTakesOverFromThePlayedOne) {
    AIUnit& second = Spawn("CH_canna_01", {2, 0, 0});
    Played("CH_noa_01").Death();
    // No frame passes after the death, so the control must change hands within the call itself.
    EXPECT_EQ(battle->SelectModule(), &second);
    EXPECT_TRUE(second.Focurs());
}

TEST_F(UnitLifeTest, AHeroLeavesAfterAChangeAsSoonAsItsSkillHasEnded) {
    // Far from the other hero, so that the check on the distance shows that the change brings her
    // to his place.
    AIUnit& benched = Spawn("CH_canna_01", {9, 0, 9});
    AIUnit& first = Played("CH_noa_01", {1, 0, 2});
    Frames(2);
    benched.SetActiveInBattle(false);
    first.SkillButtonInputDown(CharacterState::Skill1);
    first.SkillButtonInputUp(CharacterState::Skill1);
    Frames(2);

    first.ChangeModule(benched, false);
    EXPECT_EQ(battle->SelectModule(), &benched);
    EXPECT_LT(glm::distance(benched.Position(), first.Position()), 0.1f);
    // The one who leaves plays his skill to its end, unhurt meanwhile, although the control has
    // already gone to the other.
    EXPECT_TRUE(first.IsSkillPlay() && first.PerfectDefense());
    ASSERT_TRUE(WaitFor([&] { return !first.Active(); }, 5));
    EXPECT_FALSE(first.ActiveSelf() || first.ChangeDisableSoon || first.IsSkillActive());

    // And back, twice, before the other has dissolved.
    benched.ChangeModule(first, false);
    // Two frames are too few for her to be gone, so the next change calls her back while she is
    // still leaving.
    Frames(2);
    first.ChangeModule(benched, false);
    // Long enough for a departure left over from the first change to take place. If it were not
    // called off, she would vanish here while under control.
    Pass(3);
    EXPECT_TRUE(benched.isActive() && benched.Focurs() && !benched.PerfectDefense());
    EXPECT_FALSE(first.Active());
}

TEST_F(UnitLifeTest, AHeroWhoLeftStunnedComesBackFreshButStillBurning) {
    AIUnit& benched = Spawn("CH_canna_01");
    AIUnit& first = Played("CH_noa_01");
    // Serves as the source of the debuffs. Its tid is half of the key by which the burn is looked
    // up at the end.
    AIUnit& goblin = Dummy("MN_kkaebi_01", {0, 0, 30});
    Frames(2);
    benched.SetActiveInBattle(false);
    for (const char* debuff : {"debuff_stun_01", "debuff_burn_01"})
        first.AddBuff({.row = TableManager::Instance()->Buff_Table()[debuff], .source = &goblin});
    first.ChangeModule(benched, false);
    ASSERT_TRUE(WaitFor([&] { return !first.Active(); }, 5));
    benched.ChangeModule(first, false);
    // The stun would block all three of these, so it must have gone with the change, while the
    // burn is still listed under its source.
    EXPECT_TRUE(first.BuffPassMove() && first.BuffPassAttack() && first.BuffPassSkill());
    EXPECT_TRUE(first.GetSubBuffDic("MN_kkaebi_01", "debuff_burn_01"));
}

TEST_F(UnitLifeTest, AHeroWhoDiesWhileHeIsSwappedInPassesTheControlOn) {
    AIUnit& reserve = Spawn("CH_shion_01", {5, 0, 0});
    AIUnit& benched = Spawn("CH_canna_01");
    AIUnit& first = Played("CH_noa_01");
    Frames(2);
    benched.SetActiveInBattle(false);
    // Kills her in the middle of the change, at the moment she becomes active. Added after she was
    // benched, so that the benching itself cannot set it off.
    benched.OnActiveChangeEvent.Add([&](bool) { benched.Death(); });
    first.ChangeModule(benched, false);
    // The control must go to the one hero who is neither dead nor leaving.
    ASSERT_TRUE(WaitFor([&] { return battle->SelectModule() == &reserve; }, 3));
    EXPECT_TRUE(reserve.PerfectDefense());
    // The protection that comes with taking over is brief and has to end by itself.
    Pass(0.7f);
    EXPECT_FALSE(reserve.PerfectDefense());
    EXPECT_TRUE(WaitFor([&] { return !benched.Active(); }, 8));
}

TEST_F(UnitLifeTest, EveryShippedPackWithASkillFiresItWhenAHitLands) {
    AIUnit& hero = Dummy("CH_shion_01");
    int packs = 0;
    for (const InfinityPack_TableData& row : TableManager::Instance()->InfinityPack_Table().DataArray()) {
        // Types that come after Void in the enum are passed over and not counted.
        if (row.infinity_pack_type > Consts::INFINITY_PACK_TYPE::Void) continue;
        ++packs;
        for (const int level : {0, row.level_limit}) {
            SCOPED_TRACE(row.tid + " at level " + std::to_string(level));
            // A new target in each round, since the proof of a shot is a weight that falls from
            // full. It is destroyed at the end so that it cannot draw the shots of the next round.
            AIUnit& target = Dummy("MN_kkaebi_01", {0, 0, 2});
            GiveStats(target);
            EquipInfo pack;
            pack.InfinityPackData = &row;
            pack.Reinforce = level;
            hero.InfinityPackInit(&pack);
            // The report of a hit does no harm itself.
            EXPECT_TRUE(WaitFor([&] {
                // Part of the condition, so the hit is reported again at each try until a shot has
                // done harm.
                hero.HitCheck({.skill = hero.GetSkillData(CharacterState::Skill1), .count = 1});
                return target.HitPointWeight() < 1;
            }));
            EXPECT_TRUE(hero.GetSkillData(CharacterState::Skill100)->IsCoolTime());
            target.GetObject().DestroyNow();
            Pass(1.5f);
        }
    }
    // Without this the test would also pass if the table were empty or the filter left nothing
    // over.
    EXPECT_GE(packs, 3);
}

TEST_F(UnitLifeTest, AtEachLevelAPackStrikesAsHardAsItsPageSays) {
    AIUnit& hero = Dummy("CH_shion_01");
    for (const InfinityPack_TableData& row : TableManager::Instance()->InfinityPack_Table().DataArray()) {
        EquipInfo pack;
        pack.InfinityPackData = &row;
        // A pack whose page tells of no strikes has no number to compare.
        if (!PackTexts::Strikes(pack)) continue;
        // From +20 the shots of the pack of pursuit burst, which its page tells apart.
        const int last = row.infinity_pack_type == Consts::INFINITY_PACK_TYPE::Chase ? 19 : row.level_limit;
        for (int level = 0; level <= last; ++level) {
            pack.Reinforce = level;
            hero.InfinityPackInit(&pack);
            // The skill counts in whole multiples and the page in ten-thousandths, so a multiplier
            // of 1.5 has to read 15000 there.
            EXPECT_FLOAT_EQ(hero.GetSkillData(CharacterState::Skill100)->GetSkillMultiplier(0, 0, 0) * 10000,
                            PackTexts::DamageAt(pack, level))
                << row.tid << " +" << level;
        }
    }
}

TEST_F(UnitLifeTest, AStrikerComesForOneSkill) {
    AIUnit& striker = Spawn("CH_bangno_01");
    AIUnit& hero = Played("CH_noa_01", {3, 0, 0});
    Frames(2);
    striker.SetIsStriker(true);
    striker.SetActiveInBattle(false);
    // A full gauge and a skill off its cooldown, so that neither can keep the striker from using
    // it.
    striker.SetDPByRate(100);
    striker.GetSkillData(CharacterState::Skill4)->CoolTimeClear();

    // The order matters: the striker is made ready, then shown by the hero, and only then told to
    // use the skill, since from the bench it could not play it.
    striker.LinkReady = true;
    hero.StrikerShowModule(striker);
    striker.SkillButtonInputDown(CharacterState::Skill4, true, true);
    Frames(3);
    EXPECT_TRUE(striker.IsSkillPlay());
    // Nobody sends the striker away. It has to leave by itself when the skill is over, with the
    // control still where it was.
    EXPECT_TRUE(WaitFor([&] { return !striker.Active(); }, 10));
    EXPECT_EQ(battle->SelectModule(), &hero);
}

TEST_F(UnitLifeTest, PacksGrowEveryTenLevelsAndDoWithoutValuesThatTheirRowsLack) {
    using enum Consts::INFINITY_PACK_TYPE;
    // Each row offers a single enhance_value, 2, so whatever a pack would read beyond that is
    // lacking. A multiply of 10000 stands for a multiplier of 1.
    std::vector<InfinityPack_Option_TableData> rows;
    for (const auto type : {Chain, Bombing, Chase, Void})
        for (int level = 0; level <= 30; ++level)
            rows.push_back(
                {.group_id = NameOf(type), .multiply = 10000, .cooltime = 3, .enhance_value = {2}});
    std::vector<Skill_TableData> skills;
    for (const std::string kind : {"chain", "bombing", "chase", "void"})
        skills.push_back({.tid = "CH_" + kind + "_01_skill_normal_01"});
    // Both tables must be in place before the first pack is added, as that is when their rows are
    // needed.
    ReplaceTable<InfinityPack_Option_Table>(rows);
    ReplaceTable<Skill_Table>(skills);

    AIUnit& hero = Object::Create("Hero").Add<AIUnit>();
    GiveStats(hero);
    // Red has no rows in either table, so adding it must leave the slot empty rather than fail.
    hero.AddInfinityPack(Red, 30);
    EXPECT_FALSE(hero.GetSkillData(CharacterState::Skill100));

    // What a pack of this type and level must give: customInt is the expected InfinityCustomInt1,
    // and hit is the index whose multiplier is compared. Chain, for instance, goes from 4 at level
    // 9 to 8 at level 10, and its multiplier from 1 to 2 at level 30.
    struct Case {
        Consts::INFINITY_PACK_TYPE type;
        int level, customInt, hit;
        float multiplier;
    };
    for (const auto& [type, level, customInt, hit, multiplier] : {Case{Chain, 9, 4, 1, 1},
                                                                  {Chain, 10, 8, 1, 1},
                                                                  {Chain, 30, 8, 1, 2},
                                                                  {Void, 19, 1, 1, 1},
                                                                  {Void, 30, 2, 1, 2},
                                                                  {Bombing, 20, 2, 2, 2},
                                                                  {Bombing, 30, 3, 2, 1},
                                                                  {Chase, 20, 3, 0, 2}}) {
        SCOPED_TRACE(NameOf(type) + std::to_string(level));
        // One hero takes all the packs in turn, so each has to replace what the one before has
        // left.
        hero.AddInfinityPack(type, level);
        EXPECT_EQ(hero.InfinityCustomInt1, customInt);
        EXPECT_FLOAT_EQ(hero.GetSkillData(CharacterState::Skill100)->GetSkillMultiplier(0, hit, 0),
                        multiplier);
    }
}

}  // namespace
