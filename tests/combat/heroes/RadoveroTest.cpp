/*
 * Checks a hero who alternates between two states, each with its own skills and its own receiver
 * of buffs, and whose projectiles strike repeatedly before they go back to a pool. The
 * parameterised tests run once for each breakthrough, because buff names and cooldown effects
 * differ with it. Others count hits on one target at several frame rates or draw the computer's
 * skills many times. The last one enters a real stage with a team, since its buff depends on who
 * belongs to that team.
 */
#include "HeroTest.h"

#include "combat/heroes/radovero/RadoveroUnit.h"
#include "combat/projectiles/ProjectileBase.h"
#include "server/Player.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "support/game/StageTest.h"

namespace {

class RadoveroTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(RadoveroTest, YangServesHisAlliesAndYinHimself) {
    const std::string prefix = GetParam() >= 3 ? "buff_radovero_awaken_" : "buff_radovero_";
    const std::string team = prefix + "team_damage_up_01", self = prefix + "self_damage_up_01";
    auto& radovero = Hero<RadoveroUnit>("radovero", GetParam());
    AIUnit& noa = Mate("noa");
    // The order matters: the first two skills are used in the Yang state, after which he changes
    // to Yin, and the last two bring him back. Each state is checked before its skill is used.
    for (const CharacterState slot : {Skill2, Skill3, Skill7, Skill8}) {
        const bool isYang = slot == Skill2 || slot == Skill3;
        EXPECT_EQ(radovero.IsYangState(), isYang);
        EXPECT_EQ(radovero.SelectNormalSkill(), isYang ? Skill1 : Skill11);
        EXPECT_EQ(radovero.SelectSkillState(Skill3), isYang ? Skill3 : Skill8);
        // Both buffs are ended first, so a stack found afterwards comes from this skill alone.
        noa.EndBuff(team);
        radovero.EndBuff(self);
        Use(radovero, slot);
        EXPECT_EQ(Stacks(noa, team), isYang ? 1 : 0) << NameOf(slot);
        EXPECT_EQ(Stacks(radovero, self), isYang ? 0 : 1) << NameOf(slot);
        EXPECT_EQ(Stacks(radovero, team) + Stacks(noa, self), 0);
    }
    EXPECT_TRUE(radovero.IsYangState());
}

TEST_P(RadoveroTest, HisSpecialServesEverybodyAndComesSoonerWithEachNormalHit) {
    const char* buff = GetParam() >= 1 ? "buff_radovero_awaken_crirate_up" : "buff_radovero_crirate_up";
    AIUnit& radovero = Hero("radovero", GetParam());
    AIUnit& noa = Mate("noa");
    Use(radovero, Skill4);
    EXPECT_EQ(Stacks(radovero, buff) + Stacks(noa, buff), 2);

    Target({-0.5f, 0, 2});
    Target({0.5f, 0, 2});
    const SkillData& special = *radovero.GetSkillData(Skill4);
    // Read just before the strike. At breakthrough 0 the difference has to be 0, which holds only
    // while Strike itself lets none of the cooldown run off.
    const float before = special.CurrentCoolTime;
    EXPECT_EQ(Strike(radovero, Skill11), 2);
    EXPECT_NEAR(before - special.CurrentCoolTime, GetParam() >= 1 ? 0.2f : 0, 0.001f);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, RadoveroTest, testing::Values(0, 3));

TEST_F(HeroTest, RadoverosShotsTickAndGoBackToTheirPool) {
    AIUnit& radovero = Hero("radovero");
    CountedTarget({0, 0, 3.6f});
    // Each slot comes with the fewest and the most hits allowed; equal numbers demand an exact
    // count.
    for (const auto& [slot, fewest, most] : {std::tuple{Skill2, 3, 3}, {Skill7, 6, 28}, {Skill4, 7, 7}}) {
        // The second shot follows once the first projectile is back, so one that kept its old
        // state would show a different number of hits.
        for (int shot = 0; shot < 2; ++shot) {
            hits = 0;
            Strike(radovero, slot);
            const auto& projectile = *World::Current().FindComponent<ProjectileBase>();
            EXPECT_TRUE(WaitFor([&] { return !projectile.IsOut(); }, 5));
            EXPECT_THAT(hits, testing::AllOf(testing::Ge(fewest), testing::Le(most))) << NameOf(slot);
        }
    }
}

TEST_F(HeroTest, RadoverosMoonsStrikeAsOftenOnASlowDevice) {
    AIUnit& radovero = Hero("radovero");
    CountedTarget({0, 0, 2.4f});
    for (const float framesASecond : {60.0f, 30.0f, 20.0f}) {
        hits = 0;
        Strike(radovero, Skill7);
        // Time advances by 1/60, 1/30 or 1/20 of a second a frame until the moons are gone. About
        // 20 hits each time means that they go by elapsed time and not by frames.
        const auto& moons = *World::Current().FindComponent<ProjectileBase>();
        while (moons.IsOut()) Frames(1, 1 / framesASecond);
        EXPECT_NEAR(hits, 20, 1) << framesASecond << " frames a second";
    }
}

TEST_F(HeroTest, TheComputerKeepsRadoverosSpecialForPvp) {
    AIUnit& radovero = Mate("radovero");
    const auto drawsSpecial = [&] {
        // The choice is drawn, so one draw proves nothing. The loop stops at the first special;
        // outside PvP none of the 200 draws may give it, in PvP one is enough.
        for (int draw = 0; draw < 200 && radovero.CurrentActiveSkill() != Skill4; ++draw)
            radovero.SkillRandomSelect();
        return radovero.CurrentActiveSkill() == Skill4;
    };
    radovero.IsPlayerTeam = false;
    EXPECT_FALSE(drawsSpecial());
    MakePvp();
    EXPECT_TRUE(drawsSpecial());
}

// Those who wait off the field are hidden before the frame ends.
class AwakenedRadoveroTest : public StageTest, public testing::WithParamInterface<int> {};

TEST_P(AwakenedRadoveroTest, GivesHisSideAStackForEachAllyOfTheCommonestAttribute) {
    std::vector<std::string> team{"CH_dizaz_01", "CH_zazu_01", "CH_devorevo_01"};
    // The parameter is his place in the team, as the buff must not depend on whether he stands
    // first.
    team.insert(team.begin() + GetParam(), "CH_radovero_01");
    Edit([](server::Player& player) {
        if (!player.Owns("CH_radovero_01")) player.AddHero("CH_radovero_01");
        player.Hero("CH_radovero_01").Set("B", 6);
    });
    UseTeam(team, 1);
    // The breakthrough is set in the selected team as well as in the server's player.
    State().OrganizationInfo.SelectedTeam->SarnInfos[GetParam()]->UpdateBreakthroughInfo(6);
    ASSERT_TRUE(Enter("stage_main_01_01"));
    for (int i = 0; i < 4; ++i) {
        const Buff* buff = Hero(i).GetSubBuffDic("CH_radovero_01", "buff_radovero_max_awaken_damage_up_01");
        // A missing buff counts as 0 stacks. All four, himself included, have to carry the same 2.
        EXPECT_EQ(buff ? buff->CurrentReiterationCount() : 0, 2) << team[i];
    }
}

INSTANTIATE_TEST_SUITE_P(Place, AwakenedRadoveroTest, testing::Values(0, 1));

}  // namespace
