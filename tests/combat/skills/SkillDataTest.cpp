/*
 * Checks the cooldown, the damage multiplier and the choice of targets of a single skill. Combo
 * gives the first skill of a hero a cooldown of ten seconds and a chosen number of stacks, so a
 * share of the cooldown turns easily into seconds. The later tests call AttackResults with hit
 * rows made on the spot, so the outcome depends on where the dummies stand and not on an
 * animation.
 */
#include "combat/skills/SkillTest.h"

#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillHitRows.h"

namespace {

class SkillDataTest : public SkillTest {
protected:
    // Five steps of a combo, with ten seconds for each stack.
    SkillData& Combo(int stacks) {
        SkillData& skill = *Played("CH_shion_01").GetSkillData(Skill1);
        skill.MaxCoolTime = 10;
        skill.SkillUseData.SetMaxStack(stacks);
        return skill;
    }
};

// Two of three stacks are spent, and the first cycle starts with half of its ten seconds left, so
// one stack is back after 5 s. At double time scale the second cycle takes 5 s as well, and it
// goes on although the unit is inactive.
TEST_F(SkillDataTest, GetsItsStacksBackOneCycleAtATimeInItsUnitsTime) {
    SkillData& skill = Combo(3);
    int cycles = 0;
    skill.CoolTimeOnly(0.5f, [&] { ++cycles; });
    skill.CoolTimeOnly();
    Pass(5.1f);
    EXPECT_EQ(skill.SkillUseData.LocalStack(), 2);

    skill.Master->SetUnitTimeScale(2);
    skill.Master->SetActive(false);
    Pass(5.1f);
    EXPECT_TRUE(skill.SkillUseData.IsStackFull());
    EXPECT_FALSE(skill.IsCoolTime());
    EXPECT_EQ(cycles, 2);
}

// A discount is a share of the whole cooldown: 1 - 0.8 leaves 0.2, and 0.6 more goes below zero.
// Both spent stacks come back then, not just the one that was cooling down.
TEST_F(SkillDataTest, ADiscountThatReachesZeroGivesAllStacksBack) {
    SkillData& skill = Combo(3);
    skill.CoolTimeOnly();
    skill.CoolTimeOnly();
    skill.CoolTimeDiscount(0.8f);
    EXPECT_FLOAT_EQ(skill.CoolTimeWeight(), 0.2f);
    skill.CoolTimeDiscount(0.6f);
    EXPECT_EQ(skill.SkillUseData.LocalStack(), 3);
}

TEST_F(SkillDataTest, IsReadyWhenBothItsAnimationAndItsCooldownHaveEnded) {
    SkillData& skill = Combo(1);
    skill.SkillActive(false);
    skill.SkillStateChange(SkillState::PlayEnd);
    EXPECT_EQ(skill.State(), SkillState::PlayEnd);
    skill.CoolTimeClear();
    EXPECT_EQ(skill.State(), SkillState::Ready);

    skill.SkillActive(false);
    // With the cooldown over first, the skill waits in CoolTimeEnd for its animation, where the
    // other order above led straight to Ready.
    skill.CoolTimeClear();
    EXPECT_EQ(skill.State(), SkillState::CoolTimeEnd);
    // Started again before it has ended, it still cools down.
    skill.SkillActive(false);
    EXPECT_TRUE(skill.IsCoolTime());
}

// The 0.3 is the share still to run, 3 s of 10, and the copy runs it down for its new master.
TEST_F(SkillDataTest, ACopyGoesOnWithTheCooldown) {
    SkillData& skill = Combo(1);
    skill.CoolTimeOnly(0.3f, {});
    const auto copy = skill.NewSkillData(&Played("CH_noa_01"));
    EXPECT_FALSE(copy->SkillUseData.Possible());
    Pass(3.1f);
    EXPECT_TRUE(copy->SkillUseData.Possible());
}

TEST_F(SkillDataTest, MultipliesDamageByItsRowItsBonusesAndItsOverrides) {
    SkillData& skill = Combo(1);
    const float plain = 0.5f * skill.GetSkillInfo()->GetSkillReinforceMultiplier();
    EXPECT_FLOAT_EQ(skill.GetSkillMultiplier(0, 0, 0.2f), plain * 1.2f);

    skill.InitCustomData(0, 0).Damage = 2;
    skill.CustomSelectType = SkillData::SkillCustomSelectType::All;
    // The bonus of 0.2 drops out once custom data is set: the result is plain * 2, not plain *
    // 2.4. All makes the data of step 0 count for step 3 too.
    EXPECT_FLOAT_EQ(skill.GetSkillMultiplier(0, 0, 0.2f), plain * 2);
    EXPECT_TRUE(skill.GetCustomData(3, 0));

    // 20000 ten-thousandths are a factor of 2, which is the whole result for step 1, with no bonus
    // on top. Step 0 doesn't take it over.
    skill.OverrideMultiplier(1, 0, 20000);
    EXPECT_FLOAT_EQ(skill.GetSkillMultiplier(1, 0, 0.2f), 2);
    EXPECT_FLOAT_EQ(skill.GetSkillMultiplier(0, 0, 0.2f), 1);
}

// A body counts as struck when its edge is inside, not its centre. The sphere of 3 reaches a
// centre at 3.2 but not at 3.6, since 3.6 - 0.4 is 3.2. The ring's hole of 2 hides a centre at
// 1.5, whose far edge is at 1.9, but not one at 1.7. The box is 1 wide to either side, so 1.2 is
// struck and 1.6 is not.
TEST_F(SkillDataTest, StrikesWhatReachesIntoItsVolume) {
    SkillData& skill = Combo(1);
    AIUnit& target = Dummy({0, 0, 2});  // its body has a radius of 0.4
    const Skill_Hit_TableData sphere{
        .apply_target = Consts::APPLY_TARGET::tg_enemy, .max_count = 5, .sphere_radius_max = 3};
    Skill_Hit_TableData sector = sphere, ring = sphere, box = sphere, friends = sphere;
    sector.collider_angle = 60;
    ring.sphere_radius_min = 2;
    box.collider_type = Consts::COLLIDER_TYPE::box;
    box.collider_angle = 1;
    box.center_z = 3;
    box.box_x = box.box_y = 2;
    box.box_z = 6;
    friends.apply_target = Consts::APPLY_TARGET::tg_friend;

    const struct {
        const Skill_Hit_TableData& hit;
        glm::vec3 place;
        bool struck;
    } cases[] = {
        {sphere, {0, 0, -3.2f}, true}, {sphere, {0, 0, -3.6f}, false}, {sector, {0, 0, 2}, true},
        {sector, {2, 0, 0}, false},    {sector, {-0.7f, 0, 0}, true},  {sector, {0, 0, -0.3f}, true},
        {ring, {0, 0, 1.5f}, false},   {ring, {0, 0, 1.7f}, true},     {box, {1.2f, 0, 5}, true},
        {box, {1.6f, 0, 5}, false},    {friends, {0, 0, 1}, false},
    };
    for (const auto& [hit, place, struck] : cases) {
        target.SetPosition(place);
        EXPECT_EQ(skill.AttackResults(*skill.Master, {.hit = &hit}, {}).units.size(), struck ? 1U : 0U)
            << place.x << ", " << place.z;
    }
}

// With the first ignored and the second dead, three are left at distances of 1, 1.41 and 2.24, and
// the two nearest are struck. ElementsAre checks their order as well.
TEST_F(SkillDataTest, StrikesNoMoreThanItsRowAllowsAndNobodyWhoIsIgnoredOrDead) {
    SkillData& skill = Combo(1);
    std::vector<AIModule*> enemies;
    for (const float x : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f}) enemies.push_back(&Dummy({x, 0, 1}));
    // Dummy makes its units immortal, so that has to be lifted before this one can die.
    enemies[1]->NeverDie = false;
    enemies[1]->Death();
    const Skill_Hit_TableData hit{
        .apply_target = Consts::APPLY_TARGET::tg_enemy, .max_count = 2, .sphere_radius_max = 5};
    EXPECT_THAT(skill.AttackResults(*skill.Master, {.hit = &hit}, {.ignore = enemies[0]}).units,
                testing::ElementsAre(enemies[2], enemies[3]));
}

// The small one's centre is 1.08 away and its edge 0.68, so it is in reach too. The big one's
// centre is farther, at 1.3, yet it gets the single strike because its body is nearer.
TEST_F(SkillDataTest, StrikesABigOneWhomItTouchesBeforeASmallOneNearby) {
    SkillData& skill = Combo(1);
    Dummy({-0.9f, 0, 0.6f});
    AIUnit& big = Dummy({0, 0, 1.3f}, "MN_haetae_01");
    const Skill_Hit_TableData hit{
        .apply_target = Consts::APPLY_TARGET::tg_enemy, .max_count = 1, .sphere_radius_max = 0.8f};
    EXPECT_THAT(skill.AttackResults(*skill.Master, {.hit = &hit}, {}).units, testing::ElementsAre(&big));
}

}  // namespace
