/*
 * Checks how long buffs last, how they stack, whom they may be put on and what they do to a unit's
 * stats, damage and hit points. Row completes a table row and keeps it for the test, and Add puts
 * it on the unit with the unit itself as its source. The foe belongs to the other side and serves
 * as the source of debuffs. The expected numbers rest on the stats from GiveStats: an attack of
 * 1000 and 10000 hit points.
 */
#include "state/stats/RuntimeStat.h"
#include "support/game/Arena.h"
#include "tables/battle/BuffRows.h"

namespace {

using Effect = Consts::BUFF_EFFECT;
using StatKind = Consts::STAT_APPLY;

class BuffTest : public ArenaTest {
protected:
    void SetUp() override {
        ArenaTest::SetUp();
        unit = &Dummy("MN_kkaebi_01");
        foe = &Dummy("CH_shion_01", {0, 0, 5});
        GiveStats(*unit);
        GiveStats(*foe);
    }

    // Unless it says otherwise, it lasts a second.
    const Buff_TableData* Row(Buff_TableData row) {
        // A name made from the count keeps each row a buff of its own. To stack or repeat one, a
        // test has to add the same row again.
        row.tid = "buff_" + std::to_string(_buffRows.size());
        // The default applies if neither value is given. A row with a buff_time but no is_infinity
        // keeps its 0 and doesn't end by itself.
        if (row.is_infinity == 0 && row.buff_time == 0) row.is_infinity = 1, row.buff_time = 1000;
        // Multipliers are in ten-thousandths, so 1000 becomes 0.1, and times are in milliseconds.
        row.buff_skill_multiplier = static_cast<float>(row.buff_multiplier) * 0.0001f;
        row.buff_time_second = static_cast<float>(row.buff_time) / 1000;
        row.interval_second = static_cast<float>(row.interval) / 1000;
        return &_buffRows.emplace_back(std::move(row));
    }
    Buff* Add(const Buff_TableData* row) { return unit->AddBuff({.row = row, .source = unit}); }
    Buff* Add(Buff_TableData row) { return Add(Row(std::move(row))); }

    Ref<AIUnit> unit, foe;

private:
    // A deque, because buffs and tests hold pointers to rows and adding at its end doesn't move
    // the earlier ones, as a vector could.
    std::deque<Buff_TableData> _buffRows;
};

// Each stack adds a tenth of 1000, and the fourth and fifth add nothing beyond 1300. The add at
// 0.8 s renews all three, so they still hold at 1.6 s and are gone together at 1.9 s.
TEST_F(BuffTest, StacksUpToItsLimitAndTakesAllBackAtItsEnd) {
    const auto* row = Row({.buff_effect = Effect::statup,
                           .buff_multiplier = 1000,
                           .stat_apply = StatKind::attack,
                           .reiteration_apply = true,
                           .reiteration_count = 3});
    for (int i = 0; i < 4; ++i) Add(row);
    Pass(0.8f);
    const Ref<Buff> buff = Add(row);
    EXPECT_EQ(buff->CurrentReiterationCount(), 3);
    // Each add notes the attack from before it: 1000, 1100, 1200, 1300 and 1300. The three latest
    // count.
    EXPECT_FLOAT_EQ(buff->TotalDamage(), 1200 + 1300 + 1300);
    Pass(0.8f);
    EXPECT_FLOAT_EQ(unit->Stats().Current_Attack(), 1300);
    Pass(0.3f);
    EXPECT_FALSE(buff);
    EXPECT_EQ(unit->Stats().Current_Attack(), 1000);
}

// An is_infinity of 1 ends by itself, while 0 and 2 stay. EndBuff doesn't remove the lasting one
// either. The progress of 0 stands still, while that of 2 runs on past 1, here to 1.2 s of 1 s.
TEST_F(BuffTest, OnlyTimedBuffsEndByThemselves) {
    const auto* once = Row({.buff_effect = Effect::custom});
    const Ref<Buff> timed = Add(once);
    const Ref<Buff> lasting = Add({.buff_effect = Effect::custom, .buff_time = 1000});
    const Ref<Buff> shown = Add({.buff_effect = Effect::custom, .buff_time = 1000, .is_infinity = 2});
    Pass(0.6f);
    // Without reiteration_apply a second add returns the running buff and leaves its time alone,
    // so it is over at 1.2 s.
    EXPECT_EQ(Add(once), timed);  // it isn't renewed
    lasting->EndBuff();
    Pass(0.6f);
    EXPECT_FALSE(timed);
    ASSERT_TRUE(lasting && shown);
    EXPECT_EQ(lasting->Prograss(), 0);
    EXPECT_GT(shown->Prograss(), 1);
}

TEST_F(BuffTest, BuffsAreForFriendsAndDebuffsForFoes) {
    const auto* buff = Row({.buff_effect = Effect::custom});
    const auto* debuff = Row({.buff_type = Consts::BUFF_TYPE::t_debuff, .buff_effect = Effect::custom});
    EXPECT_FALSE(unit->AddBuff({.row = buff, .source = foe}));
    // The unit isn't its own enemy, so a debuff meant for enemies is refused when it comes from
    // itself.
    EXPECT_FALSE(
        unit->AddBuff({.row = debuff, .source = unit, .applyTarget = Consts::APPLY_TARGET::tg_enemy}));
    EXPECT_TRUE(unit->AddBuff({.row = debuff, .source = foe}));
    unit->Death();
    EXPECT_FALSE(Add(buff));
}

// The flags stand for move, attack and skill, and empty braces forbid all three. The cases share
// one unit, so each restraint has to be over before the next is added.
TEST_F(BuffTest, EachRestraintForbidsItsOwnThings) {
    struct Case {
        Effect effect;
        std::array<bool, 3> moveAttackSkill;
    };
    for (const auto& [effect, allowed] : {Case{Effect::confuse, {true, false, false}},
                                          {Effect::blindness, {true, false, true}},
                                          {Effect::silence, {true, true, false}},
                                          {Effect::restriction, {false, true, true}},
                                          {Effect::stun, {}},
                                          {Effect::sleep, {}},
                                          {Effect::paralysis, {}},
                                          {Effect::stone, {}},
                                          {Effect::freezing, {}},
                                          {Effect::feal, {}},
                                          {Effect::groggy, {}}}) {
        const auto state = [&] {
            return std::array{unit->BuffPassMove(), unit->BuffPassAttack(), unit->BuffPassSkill()};
        };
        Add({.buff_effect = effect});
        EXPECT_EQ(state(), allowed) << NameOf(effect);
        EXPECT_EQ(unit->MoveSpeed(), allowed[0] ? 4 : 0);
        Pass(effect == Effect::groggy ? 2 : 1.1f);  // it has to get up first
        EXPECT_THAT(state(), testing::Each(true));
    }
}

// The condition is asked again while the buff lasts, and the change event reports switches alone:
// the first false leaves no entry because the effect was off already.
TEST_F(BuffTest, AConditionSwitchesTheEffect) {
    bool holds = false;
    std::vector<bool> changes;
    const auto* row = Row({.buff_effect = Effect::damage_up, .is_infinity = 2, .buff_multiplier = 2000});
    unit->AddBuff({.row = row,
                   .source = unit,
                   .optionActiveEvent = [&](float) { return holds; },
                   .optionActiveChangeEvent = [&](bool on) { changes.push_back(on); }});
    for (const bool on : {false, true, false}) {
        holds = on;
        Frames(2);
        EXPECT_FLOAT_EQ(unit->BuffAddDamage.MultiplyValue(), on ? 1.2f : 1);
    }
    EXPECT_THAT(changes, testing::ElementsAre(true, false));
}

// Two stacks of a tenth of 1000 make 200 a tick, and the defence of 5000 halves that to 100. A
// penetration of 200 cancels the defence but adds nothing beyond the full 200. In its one second
// the poison ticks twice, at 0.4 s and 0.8 s, which leaves 9800 and then 9600.
TEST_F(BuffTest, TicksHurtByTheStacksAndPenetrationIsCapped) {
    GiveStats(*unit, [](auto& row) { row.defence = 5000; });
    const auto* poison = Row({.buff_type = Consts::BUFF_TYPE::t_debuff,
                              .buff_effect = Effect::poison,
                              .buff_multiplier = 1000,
                              .interval = 400,
                              .reiteration_apply = true,
                              .reiteration_count = 2});
    for (const auto& [penetration, tick] : {std::pair(0.0f, 100.0f), {200.0f, 200.0f}}) {
        GiveStats(*foe, [&](auto& row) { row.penetration = penetration; });
        // Fills the hit points up again, since the second round is also reckoned from 10000.
        unit->SetMapHp();
        for (int stack = 0; stack < 2; ++stack) unit->AddBuff({.row = poison, .source = foe});
        Pass(1.5f);
        EXPECT_NEAR(unit->CurrentHitPoint(), 10000 - 2 * tick, 0.01f);
    }
}

// The shield holds 400 and takes 100 plus half of each blow. Of 300 it takes 250, lets 50 through
// and keeps 150. It takes all of the next 100 and keeps 50, so 30 of the 80 get through. Empty, it
// stops nothing, and it is removed a frame later.
TEST_F(BuffTest, ShieldsTakeTheirShareUntilTheyBreak) {
    const Ref<Buff> shield =
        Add({.buff_effect = Effect::shield, .option_value = 400, .shield_value = 100, .shield_rate = 5000});
    EXPECT_EQ(unit->ShieldCheck(300), 50);
    EXPECT_EQ(shield->CustomValue, 150);
    EXPECT_EQ(unit->ShieldCheck(100), 0);
    EXPECT_EQ(unit->ShieldCheck(80), 30);
    EXPECT_EQ(unit->ShieldCheck(300), 300);
    Frames(1);
    EXPECT_FALSE(shield);

    // These two get their size from the unit: a quarter of 10000 hit points and half of an attack
    // of 1000.
    EXPECT_EQ(Add({.buff_effect = Effect::shield_hp, .buff_multiplier = 2500})->CustomValue, 2500);
    EXPECT_EQ(Add({.buff_effect = Effect::shield_attack, .buff_multiplier = 5000})->CustomValue, 500);
}

// A shield_value of -1 stops a blow of any size. The heal ticks once in 0.8 s and gives a tenth of
// the attack plus 5, so 100 becomes 205.
TEST_F(BuffTest, HealingGetsPastAShieldThatStopsAllDamage) {
    Add({.buff_effect = Effect::shield, .shield_value = -1});
    Add({.buff_effect = Effect::heal, .buff_multiplier = 1000, .interval = 600, .option_value = 5});
    unit->SetCurrentHitPoint(100);
    EXPECT_EQ(unit->ShieldCheck(1e6f), 0);
    Pass(0.8f);
    EXPECT_FLOAT_EQ(unit->CurrentHitPoint(), 205);
}

// A cure of level 2 ends the debuff of level 2 and leaves the one of level 3 and the buff. The
// dispel names both that are left, but ends the buff alone.
TEST_F(BuffTest, CuresEndDebuffsAndDispelsEndBuffs) {
    const auto debuff = [&](int level) {
        return Add(
            {.buff_type = Consts::BUFF_TYPE::t_debuff, .buff_effect = Effect::custom, .buff_level = level});
    };
    const Ref<Buff> light = debuff(2), heavy = debuff(3), blessing = Add({.buff_effect = Effect::custom});
    Add({.buff_effect = Effect::cure, .dispel_level = 2});
    Frames(1);
    EXPECT_TRUE(!light && heavy && blessing);
    Add({.buff_effect = Effect::dispel,
         .dispel_tid = {heavy->BuffTableData().tid, blessing->BuffTableData().tid}});
    Frames(1);
    EXPECT_TRUE(heavy && !blessing);
}

// The maximum falls by 5000 and the 100 hit points fall with it, but they stop at 1.
TEST_F(BuffTest, LosingMaximumHitPointsNeverKills) {
    unit->SetCurrentHitPoint(100);
    Add({.buff_effect = Effect::statdown, .buff_multiplier = 5000, .stat_apply = StatKind::hp});
    EXPECT_EQ(unit->HitPointStr(), "1/5000");
}

TEST_F(BuffTest, AStatThatCannotBeChangedIsReportedAndTheBuffStillEnds) {
    const Ref<Buff> buff =
        Add({.buff_effect = Effect::statdown, .buff_multiplier = 100, .stat_apply = StatKind::dodge_rate});
    Pass(1.2f);
    EXPECT_FALSE(buff);
    // One error in all, so the end of the buff doesn't report the stat a second time.
    EXPECT_EQ(TestLog::TakeErrors("dodge_rate"), 1);
}

}  // namespace
