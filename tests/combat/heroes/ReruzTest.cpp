/*
 * Checks a hero who shoots single shots and a long barrage that a buff can change while it runs.
 * Targets stand in line before her, so hits and losses tell whom a bullet reached, while materials
 * and drawn vertices tell what the player sees. The barrage is tested for how long it lasts, what
 * ends it and how the computer handles it. Many waits sit just before or after a limit, so both
 * sides of it are checked.
 */
#include "HeroTest.h"

#include "combat/figures/Figure.h"
#include "combat/heroes/reruz/ReruzUnit.h"
#include "engine/render/RenderQueue.h"
#include "state/stats/SkillInfo.h"

namespace {

TEST_F(HeroTest, ReruzsBulletsPassHerFriendsAndStrikeOnlyWhomTheyTouch) {
    auto& reruz = Hero<ReruzUnit>("reruz");
    Use(reruz, Skill1);
    EXPECT_EQ(Stacks(reruz, "buff_reruz_passive"), 0) << "a direct hit has to strike somebody";

    // All three stand in one line: the friend has to be passed, the first target stops the bullets
    // and the one behind must stay unhurt.
    AIUnit &noa = Mate("noa", {0, 0, 2.5f}), &first = Target({0, 0, 5}), &behind = Target({0, 0, 5.8f});
    CountHits(first);
    Use(reruz, Skill2, 1.1f);
    Pass(0.5f);
    EXPECT_NEAR(hits, 11, 1);
    EXPECT_EQ(Lost(noa) + Lost(behind), 0);
    EXPECT_EQ(Stacks(reruz, "buff_reruz_passive"), hits);

    // The same bullets again, which must have forgotten whom they struck.
    Pass(1);
    hits = 0;
    // She now faces away from everybody, so a hit could come only from what a reused bullet still
    // remembers.
    reruz.SetRotation(Euler({0, 180, 0}));
    reruz.GetSkillData(Skill2)->CoolTimeClear();
    Use(reruz, Skill2, 0.5f);
    Pass(1);
    EXPECT_EQ(hits, 0);
}

TEST_F(HeroTest, ReruzsShotStrikesTheNearestOfThoseInItsWay) {
    AIUnit& reruz = Hero("reruz");
    // The far one is created first, so taking the first target found would strike the wrong one.
    const AIUnit &far = Target({0, 0, 6}), &near = Target({0, 0, 3});
    Use(reruz, Skill1);
    EXPECT_GT(Lost(near), 0);
    EXPECT_EQ(Lost(far), 0);

    Strike(reruz, Skill1);
    Pass(0.2f);
    RenderQueue queue;
    queue.Gather(Object::Create("Camera").Add<Camera>(), {});
    float seenTo = 0;
    // The largest z of all drawn vertices is where the visible shot ends: at the struck target,
    // near z = 3, and not behind it.
    for (const Mesh::Vertex& vertex : queue.Vertices()) seenTo = std::max(seenTo, vertex.position.z);
    EXPECT_NEAR(seenTo, near.Position().z, 0.1f);
}

TEST_F(HeroTest, ReruzsBuffChangesTheBarrageWithoutEndingIt) {
    auto& reruz = Hero<ReruzUnit>("reruz");
    const auto shows = [&](const char* fire) { return reruz.GetObject().Find(fire)->ActiveSelf(); };
    const auto glow = [&] { return reruz.GetInChildren<Figure>()->GetMaterial().Float("_EmissionLerp"); };
    reruz.SkillButtonInputDown(Skill2);
    Pass(0.5f);
    EXPECT_TRUE(shows("PlainFire"));
    reruz.SkillButtonInputDown(Skill3);
    Pass(0.3f);
    EXPECT_TRUE(reruz.IsFiring() && shows("HotFire") && !shows("PlainFire"));
    EXPECT_EQ(glow(), 1);
    EXPECT_EQ(Stacks(reruz, "buff_reruz_activeB_critical"), 1);
    EXPECT_TRUE(reruz.GetSkillData(Skill3)->IsCoolTime());

    // The dash, unlike the buff, does end the barrage, and Press2 stays at 0.7 until the button is
    // let go.
    reruz.SkillButtonInputDown(Dash);
    EXPECT_FALSE(reruz.IsFiring() || shows("HotFire"));
    EXPECT_FLOAT_EQ(reruz.GetFloat("Press2"), 0.7f);
    reruz.SkillButtonInputUp(Dash);
    EXPECT_EQ(reruz.GetFloat("Press2"), 1);

    // Switching her off and on again must not lose the glow, which has to follow the buff she
    // still has.
    reruz.SetActive(false);
    reruz.SetActive(true);
    EXPECT_EQ(glow(), 1) << "she still has the buff";
    Pass(8.2f);
    EXPECT_EQ(glow(), 0);
}

TEST_F(HeroTest, LevelsOfReruzsBuffMakeItStrongerHoweverOftenSheUsesIt) {
    auto& reruz = Hero<ReruzUnit>("reruz");
    const auto gain = [&] {
        const float before = reruz.Stats().Current_Attack();
        MakeReady(reruz, Skill3);
        reruz.SkillButtonInputDown(Skill3);
        const float after = reruz.Stats().Current_Attack();
        // Waits until the buff has ended, or the next call would measure its gain from an attack
        // that is already raised.
        Pass(8.2f);
        return after / before - 1;
    };
    EXPECT_NEAR(gain(), 0.2f, 0.001f);
    reruz.GetSkillData(Skill3)->GetSkillInfo()->SetReinforce(10);
    // The gain is 0.2 * (1 + 0.08 * reinforcement): 0.2 * 1.8 = 0.36 at 10 and 0.2 * 1.08 = 0.216
    // at 1. The second use at 10 shows that nothing adds up.
    EXPECT_NEAR(gain(), 0.36f, 0.001f);
    EXPECT_NEAR(gain(), 0.36f, 0.001f);
    reruz.GetSkillData(Skill3)->GetSkillInfo()->SetReinforce(1);
    EXPECT_NEAR(gain(), 0.216f, 0.001f);
}

class ReruzTest : public HeroTest, public testing::WithParamInterface<std::pair<int, float>> {};

TEST_P(ReruzTest, ASecondBarrageLastsItsWholeTime) {
    auto& reruz = Hero<ReruzUnit>("reruz", GetParam().first);
    // The first barrage is cut short after a second, and what it has used must not be taken from
    // the second one.
    Use(reruz, Skill2, 1);
    reruz.GetSkillData(Skill2)->CoolTimeClear();
    reruz.SkillButtonInputDown(Skill2);
    // The parameter holds the full length, so with 4.5 she still fires at 4.3 and has stopped by
    // 4.7.
    Pass(GetParam().second - 0.2f);
    EXPECT_TRUE(reruz.IsFiring());
    Pass(0.4f);
    EXPECT_FALSE(reruz.IsFiring());
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, ReruzTest, testing::Values(std::pair(5, 4.5f), std::pair(6, 7.0f)));

TEST_F(HeroTest, TheComputerGivesReruzsBarrageUpOnlyAtEveryFortiethBullet) {
    auto& reruz = Hero<ReruzUnit>("reruz", 6);
    AIUnit& target = Target({0, 0, 5});
    reruz.SetMainTarget(&target, false);
    reruz.SkillButtonInputDown(Skill2);
    reruz.SetAiState(AiState::Automatic);
    target.SetPosition({6, 0, 7});
    Pass(3.8f);
    EXPECT_TRUE(reruz.IsFiring());
    // From the origin to (6, 7) the angle is atan(6 / 7) = 40.6 degrees, so she has turned after
    // the target while firing.
    EXPECT_NEAR(reruz.EulerAngles().y, 40.6f, 1);
    Pass(0.6f);
    EXPECT_FALSE(reruz.IsFiring());
}

TEST_F(HeroTest, ReruzWhoIsLeftBehindFollowsAndGivesHerBarrageUp) {
    AIUnit& noa = Hero("noa", 6);
    auto& reruz = dynamic_cast<ReruzUnit&>(Spawn("CH_reruz_01", {1, 0, 0}));
    AIUnit& target = Target({1, 0, 5});
    reruz.SetDPByRate(100);
    // With weight on Skill2 alone, the computer can pick nothing but the barrage.
    for (const auto& [slot, skill] : reruz.SkillInventory()) skill->Weight = slot == Skill2 ? 1 : 0;
    battle->SetAutoControllMode(AutoControllState::SemiAuto);
    battle->UpdateFollowObjects();
    reruz.SetMainTarget(&target, true);
    ASSERT_TRUE(WaitFor([&] { return reruz.IsFiring(); }, 3));

    noa.SetPosition({0, 0, -40});
    EXPECT_TRUE(WaitFor([&] { return reruz.GetControllState() == ControllState::Follow; }, 1));
    // She changes to following at once, but the barrage may run on for a while before she gives it
    // up.
    EXPECT_TRUE(WaitFor([&] { return !reruz.IsFiring(); }, 4.2f));
    EXPECT_TRUE(WaitFor([&] { return glm::distance(reruz.Position(), noa.Position()) < 10; }, 10));
}

}  // namespace
