/*
 * Checks a hero whose second skill calls orbs that change between circling and gathering ahead,
 * together with her blades, her black hole and her beam. The orbs' state runs from Ready to Normal
 * or Focus, then to End and back to Ready, and the skill's rest is tied to their end, not to the
 * call. Normal attacks build up stacks of her passive, which decide the size of the beam.
 */
#include "HeroTest.h"

#include "combat/heroes/daduvor/DaduvorActiveA.h"
#include "combat/heroes/daduvor/DaduvorUnit.h"

namespace {

class DaduvorTest : public HeroTest {
protected:
    using Orbs = DaduvorActiveA::State;
    static constexpr std::string_view Passive = "buff_daduvor_passive";

    // Raises the attack event directly, without playing the animation, so a swing costs no time.
    // The beam test expects 1 from it with a single target in reach.
    static int Swing(AIUnit& daduvor, const std::string& hit = "01_hit_01") {
        return daduvor.AnimationAttackActiveEvent("CH_daduvor_01_skill_normal_" + hit, {});
    }
};

TEST_F(DaduvorTest, TheOrbsCircleHerOrGatherAheadUntilTheirTimeIsOver) {
    AIUnit& daduvor = Hero("daduvor");
    const DaduvorActiveA& orbs = *daduvor.GetInChildren<DaduvorActiveA>();
    AIUnit &behind = Target({0, 0, -2}), &ahead = Target({0, 0, 4.2f}), &friendly = Mate("noa", {2, 0, 0});
    Use(daduvor, Skill2);
    Pass(2);
    EXPECT_EQ(orbs.AState(), Orbs::Normal);
    EXPECT_GT(Lost(behind), 0);
    EXPECT_EQ(Lost(ahead) + Lost(friendly), 0);

    behind.SetPosition({0, 0, -30});  // or she would aim at it
    Pass(0.1f);
    Use(daduvor, Skill2);
    EXPECT_EQ(orbs.AState(), Orbs::Focus);
    behind.SetPosition({0, 0, -2});
    // The same enemy who was hurt by the circling orbs stands behind her again, and must now lose
    // nothing.
    EXPECT_EQ(DamageBy(daduvor, behind, [] { Pass(1); }), 0);
    EXPECT_GT(Lost(ahead), 0);
    Use(daduvor, Skill2);
    EXPECT_EQ(orbs.AState(), Orbs::Normal);
    EXPECT_FALSE(daduvor.GetSkillData(Skill2)->IsCoolTime());

    // The waits add up to 2 + 0.1 + 1 + 3.2 = 6.3, just over six. Had a switch renewed the time,
    // the orbs would still be there.
    Pass(3.2f);
    EXPECT_EQ(orbs.AState(), Orbs::End) << "switching doesn't renew their six seconds";
    EXPECT_TRUE(daduvor.GetSkillData(Skill2)->IsCoolTime());
    Pass(1);
    EXPECT_EQ(orbs.AState(), Orbs::Ready);
}

TEST_F(DaduvorTest, TheOrbsGoWithHerAndFromTheThirdBreakthroughNeedNoRest) {
    AIUnit& daduvor = Hero("daduvor", 3);
    DaduvorActiveA& orbs = *daduvor.GetInChildren<DaduvorActiveA>();
    orbs.End();
    EXPECT_EQ(orbs.AState(), Orbs::Ready) << "as when she falls before she has called them";

    Use(daduvor, Skill2);
    daduvor.SetActiveInBattle(false);
    Pass(1.1f);
    EXPECT_EQ(orbs.AState(), Orbs::Ready);
    EXPECT_FALSE(daduvor.GetSkillData(Skill2)->IsCoolTime());

    daduvor.SetActiveInBattle(true);
    Use(daduvor, Skill2);
    ASSERT_TRUE(WaitFor([&] { return orbs.AState() == Orbs::End; }, 7));
    // The orbs are called again while they are still ending. That end takes about a second, and
    // when it is through it must not put the new orbs back to Ready.
    Use(daduvor, Skill2);
    Pass(1);
    EXPECT_EQ(orbs.AState(), Orbs::Normal) << "she has paid for them";
    daduvor.SetCurrentHitPoint(0);
    daduvor.Death();
    EXPECT_EQ(orbs.AState(), Orbs::End);
}

TEST_F(DaduvorTest, TheComputerLeavesTheOrbsAloneAfterAPress) {
    AIUnit& daduvor = Hero("daduvor");
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    // The choice is random, so a hundred draws are made: one hit proves that the skill can be
    // drawn, and none at all makes it as good as certain that it can't. The last choice is cleared
    // so that it doesn't carry over.
    const auto isEverDrawn = [&] {
        bool isDrawn = false;
        for (int draw = 0; draw < 100; ++draw) {
            daduvor.SkillRandomSelect();
            isDrawn |= daduvor.RealActiveSkill() == Skill2;
        }
        daduvor.SetCurrentActiveSkill(None);
        return isDrawn;
    };
    Use(daduvor, Skill2);
    EXPECT_FALSE(isEverDrawn());
    Pass(2.1f);
    EXPECT_TRUE(isEverDrawn());
}

TEST_F(DaduvorTest, HerBladesShowOnlyInHerNormalAttack) {
    AIUnit& daduvor = Hero("daduvor");
    const Object& blade = *daduvor.GetObject().FindDescendant("RightBlade");
    daduvor.SkillButtonInputDown(Skill1);
    daduvor.SkillButtonInputUp(Skill1);
    Pass(0.2f);
    EXPECT_TRUE(blade.ActiveSelf());
    daduvor.ForceChangeToIdle();
    EXPECT_FALSE(blade.ActiveSelf());
}

TEST_F(DaduvorTest, TheBlackHoleStrikesOnAndThenBursts) {
    AIUnit& daduvor = Hero("daduvor");
    CountedTarget({0, 0, 4});
    for (int shot = 1; shot <= 2; ++shot) {
        Strike(daduvor, Skill3);
        Pass(4.5f);
        // The counter isn't reset between the shots: five strikes and the burst make 6 after the
        // first and 12 after the second.
        EXPECT_EQ(hits, shot * (5 + 1));
    }
}

struct BeamCase {
    int breakthrough, swings, stacks;
    bool isLarge;
};
class DaduvorBeamTest : public DaduvorTest, public testing::WithParamInterface<BeamCase> {};

TEST_P(DaduvorBeamTest, EnoughStacksMakeTheBeamALargeOne) {
    const BeamCase& one = GetParam();
    AIUnit& daduvor = Hero("daduvor", one.breakthrough);
    AIUnit& target = Target();
    for (int swing = 0; swing < one.swings; ++swing) ASSERT_EQ(Swing(daduvor), 1);
    Frames(2);
    EXPECT_EQ(Stacks(daduvor, Passive), one.stacks);

    CountHits(target);
    Use(daduvor, Skill4);
    EXPECT_EQ(hits, one.isLarge ? 1 : 0) << "the small one charges first";
    Pass(2.8f);
    EXPECT_EQ(hits, one.isLarge ? 12 : 8);
    EXPECT_EQ(Stacks(daduvor, Passive), one.stacks);
}

// Without breakthrough a swing gives one stack, and the beam turns large between 9 and 10. At 3 a
// swing gives two, so 2 swings make 4, which is too few, and 3 make 6, which is enough. At 6 no
// stacks are needed.
INSTANTIATE_TEST_SUITE_P(Breakthrough, DaduvorBeamTest,
                         testing::Values(BeamCase{0, 9, 9, false}, BeamCase{0, 10, 10, true},
                                         BeamCase{3, 2, 4, false}, BeamCase{3, 3, 6, true},
                                         BeamCase{6, 0, 0, true}));

}  // namespace
