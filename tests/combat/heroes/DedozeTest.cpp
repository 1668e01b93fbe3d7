/*
 * Checks a healer whose skills share one gauge: her ray fills it, and her seeds spend it to strike
 * more often and heal the team. Her rolling pod and her field are tried at several breakthroughs,
 * with targets placed so that each hit or miss shows one part of the skill.
 */
#include "HeroTest.h"

#include "combat/heroes/dedoze/DedozeUnit.h"

namespace {

TEST_F(HeroTest, DedozesRayFillsTheGaugeThatHerSeedsSpendOnHealing) {
    auto& dedoze = Hero<DedozeUnit>("dedoze");
    AIUnit& noa = Mate("noa");
    noa.SetCurrentHitPoint(100);
    CountedTarget({0, 0, 3});
    // The counter starts from zero on each call, so the result is the hits of one volley: 2 with
    // an empty gauge, 5 with a filled one.
    const auto seeds = [&] {
        hits = 0;
        Use(dedoze, Skill1);
        Pass(2);
        return hits;
    };
    EXPECT_EQ(seeds(), 2);
    EXPECT_EQ(noa.CurrentHitPoint(), 100);

    Use(dedoze, Skill3);
    EXPECT_EQ(dedoze.HealGage(), 60);
    EXPECT_EQ(seeds(), 5);
    EXPECT_EQ(dedoze.HealGage(), 40);
    EXPECT_NEAR(noa.CurrentHitPoint(), 100 + dedoze.Stats().Current_Attack() * 0.8f, 1);
}

TEST_F(HeroTest, DedozesStaffShinesDuringHerSpecialUntilSheFalls) {
    AIUnit& dedoze = Hero("dedoze");
    const Object& light = *dedoze.GetObject().FindDescendant("Light");
    dedoze.SkillButtonInputDown(Skill4);
    Pass(0.15f);
    ASSERT_TRUE(light.ActiveInHierarchy());
    dedoze.Death();
    Pass(0.5f);
    EXPECT_FALSE(light.ActiveSelf());
}

class DedozeTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(DedozeTest, TheRayEndsAtTheNearestEnemy) {
    auto& dedoze = Hero<DedozeUnit>("dedoze", GetParam());
    Use(dedoze, Skill3);
    EXPECT_EQ(dedoze.HealGage(), 30) << "for a ray that strikes nobody";
    AIUnit &far = Target({0, 0, 7}), &near = Target({0, 0, 2.5f});
    dedoze.GetSkillData(Skill3)->CoolTimeClear();
    Use(dedoze, Skill3);
    EXPECT_GT(Lost(near), 0);
    EXPECT_EQ(Lost(far), 0);
    // Without breakthrough the first ray brought 30 and this one, which strikes, brings 60, so the
    // gauge stands at 90.
    EXPECT_EQ(dedoze.HealGage(), GetParam() == 0 ? 90 : 100);
}

TEST_P(DedozeTest, ThePodRollsAheadAndBurstsWhileTheTeamEats) {
    AIUnit& dedoze = Hero("dedoze", GetParam());
    // The second target stands 2.6 beside the path, out of the rolling pod's reach, so its loss
    // can only come from the burst.
    AIUnit &noa = Mate("noa"), &onTheWay = Target({0, 0, 2.5f}), &besideTheEnd = Target({2.6f, 0, 7});
    Use(dedoze, Skill2);
    EXPECT_EQ(
        Stacks(noa, GetParam() < 3 ? "buff_dedoze_01_activeA_01" : "buff_dedoze_01_activeA_breakthrough_01"),
        1);
    EXPECT_GT(Lost(onTheWay), 0);
    EXPECT_EQ(Lost(besideTheEnd), 0);
    Pass(1);
    EXPECT_GT(Lost(besideTheEnd), 0);
}

TEST_P(DedozeTest, TheFieldStrikesInCyclesAndAtLastProtectsHerFriends) {
    constexpr std::string_view protection = "buff_dedoze_01_special_breakthrough_01";
    const bool isLast = GetParam() == 7;
    AIUnit& dedoze = Hero("dedoze", GetParam());
    AIUnit& target = CountedTarget({0, 0, 4});
    Use(dedoze, Skill4);
    EXPECT_EQ(Stacks(dedoze, protection), isLast ? 1 : 0);
    EXPECT_EQ(Stacks(target, protection), 0);
    Pass(6);
    EXPECT_EQ(hits, 1 + (isLast ? 10 : 6)) << "no two numbers fall together";
    EXPECT_EQ(Stacks(dedoze, protection), 0);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, DedozeTest, testing::Values(0, 4, 7));

}  // namespace
