/*
 * Measures how often a heroine's blows send out a moon, in her usual form and in the one that her
 * special gives her. MoonShare strikes many times at a target beyond the reach of the blades, so
 * each hit it counts is a moon. The form is a buff: it changes which skills the buttons lead to,
 * shows the blades and lasts longer after a breakthrough. The last two cases renew the form and
 * see what the computer picks in it.
 */
#include "HeroTest.h"

#include "combat/heroes/zuvizedu/ZuvizeduUnit.h"
#include "engine/render/Renderer.h"

namespace {

// What to expect at one breakthrough: the chance of a moon per blow outside and inside the form,
// and the seconds that the form lasts.
struct ZuvizeduCase {
    int breakthrough;
    float chance, chanceInForm, formTime;
};

class ZuvizeduTest : public HeroTest, public testing::WithParamInterface<ZuvizeduCase> {
protected:
    // The share of her blows that send a moon to a target out of their own reach.
    static float MoonShare(AIUnit& hero, AIUnit& target, CharacterState slot) {
        // Enough blows for a rough share: each moon adds 1 / 80 = 0.0125, so a chance of 0.5 gives
        // about 40 moons.
        constexpr int blows = 80;
        // The listener stays on the target after this method returns, so it shares ownership of
        // the counter. Each call has its own, and older listeners don't disturb it.
        const auto moons = std::make_shared<int>(0);
        target.OnHitEvent.Add([moons](AIModule&) { ++*moons; });
        for (int i = 0; i < blows; ++i) Strike(hero, slot);
        // Moons still in flight have to land before they are counted.
        Pass(1.5f);
        return static_cast<float>(*moons) / blows;
    }
};

TEST_P(ZuvizeduTest, HerOtherFormHasOtherSkillsAndSendsMoreMoons) {
    auto& zuvizedu = Hero<ZuvizeduUnit>("zuvizedu", GetParam().breakthrough);
    AIUnit& target = Target({0, 0, 7.5f});
    const auto* blades = zuvizedu.GetObject().Find("Blades")->Get<Renderer>();
    EXPECT_EQ(MoonShare(zuvizedu, target, Skill3), 0);
    // The tolerance allows for chance: with 0.2 expected, 8 to 24 moons out of 80 pass.
    EXPECT_NEAR(MoonShare(zuvizedu, target, Skill1), GetParam().chance, 0.1f);
    EXPECT_EQ(Stacks(target, "debuff_zuvizedu_awaken_passive"), GetParam().breakthrough == 6 ? 5 : 0);

    Use(zuvizedu, Skill4);
    EXPECT_EQ(zuvizedu.SelectNormalSkill(), Skill11);
    EXPECT_EQ(zuvizedu.SelectSkillState(Skill2), Skill7);
    EXPECT_TRUE(blades->ActiveInHierarchy());
    EXPECT_EQ(blades->GetMaterial().Float("_Alpha"), 1);
    EXPECT_NEAR(MoonShare(zuvizedu, target, Skill11), GetParam().chanceInForm, 0.15f);
    const Buff* form = zuvizedu.GetSubBuffDic(zuvizedu.TableKey(), "buff_zuvizedu_special");
    ASSERT_TRUE(form);
    EXPECT_FLOAT_EQ(form->BuffTime(), GetParam().formTime);
    for (const CharacterState slot : {Skill7, Skill8}) {
        // Brings the target within reach before each skill, wherever the one before has left her.
        target.SetPosition(zuvizedu.Position() + glm::vec3(0, 0, 3));
        EXPECT_GT(DamageBy(zuvizedu, target, [&] { Use(zuvizedu, slot); }), 0);
    }

    zuvizedu.EndBuff("buff_zuvizedu_special");
    // The form is over at once, and the blades get two frames to vanish.
    Frames(2);
    EXPECT_FALSE(zuvizedu.IsSpecialForm());
    EXPECT_FALSE(blades->ActiveInHierarchy());
    EXPECT_EQ(zuvizedu.SelectNormalSkill(), Skill1);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, ZuvizeduTest,
                         testing::Values(ZuvizeduCase{0, 0.1f, 0.5f, 12}, ZuvizeduCase{6, 0.2f, 0.75f, 15}));

TEST_F(HeroTest, ZuvizedusSpecialRenewsAFormThatSheIsStillIn) {
    auto& zuvizedu = Hero<ZuvizeduUnit>("zuvizedu");
    for (int time = 0; time < 2; ++time) {
        // The second round starts while the form of the first is still on, which must not block
        // the special.
        MakeReady(zuvizedu, Skill4);
        Use(zuvizedu, Skill4);
        EXPECT_TRUE(zuvizedu.IsSpecialForm());
    }
}

TEST_F(HeroTest, WhileTheSkillsOfHerOtherFormCoolDownTheComputerHasZuvizeduOnlyAttack) {
    AIUnit& zuvizedu = Hero("zuvizedu");
    Use(zuvizedu, Skill4);
    // With a full gauge it is the cooldown, not the cost, that rules the two skills out.
    zuvizedu.SetDPByRate(100);
    for (const CharacterState slot : {Skill7, Skill8}) zuvizedu.GetSkillData(slot)->CoolTimeOnly();
    battle->SetAutoControllMode(AutoControllState::AllAuto);
    // The choice is random, so one draw would prove little. Forty draws must all give her basic
    // attack or nothing.
    for (int draw = 0; draw < 40; ++draw) {
        zuvizedu.SkillRandomSelect();
        EXPECT_THAT(zuvizedu.CurrentActiveSkill(), testing::AnyOf(Skill11, None));
    }
}

}  // namespace
