/*
 * Follows a heroine who fights through formations of gunbits, five of them, told apart by key.
 * Shown lists those that are switched on, and most cases compare this list before, during and
 * after a skill. At rest exactly one of the two normal formations may be on, with no firing
 * pattern, and ExpectOneIdleFormation checks that after skills which end normally or are cut off.
 * The rest count hits, or listeners that a finished shot must have removed.
 */
#include "HeroTest.h"

#include "combat/heroes/zivuve/ZivuveUnit.h"

namespace {

class ZivuveTest : public HeroTest {
protected:
    using Key = ZivuveUnit::GunbitState;
    using Pattern = ZivuveGunbit::GunbitState;

    // The base has to set up first, because the heroine is created in the battle that it prepares.
    void SetUp() override {
        HeroTest::SetUp();
        zivuve = &Hero<ZivuveUnit>("zivuve");
    }

    // Lists the active formations in the fixed order of the keys, not in the order in which they
    // appeared.
    std::vector<Key> Shown() const {
        std::vector<Key> shown;
        for (const Key key : {Key::Normal1, Key::Normal2, Key::ActiveA, Key::ActiveB, Key::Special})
            if (zivuve->Formation(key)->IsOn()) shown.push_back(key);
        return shown;
    }

    void ExpectOneIdleFormation() const {
        const std::vector<Key> shown = Shown();
        // An assertion, since front on an empty list is undefined. It leaves just this helper, and
        // the calling test goes on.
        ASSERT_EQ(shown.size(), 1u);
        // Relies on the two normal keys having the lowest values of the enumeration.
        EXPECT_LE(shown.front(), Key::Normal2);
        EXPECT_EQ(zivuve->Formation(shown.front())->State(), Pattern::None);
    }

    Ref<ZivuveUnit> zivuve;
};

TEST_F(ZivuveTest, TheNormalFormationsTakeTurnsAndStopFiringWhenTheyIdle) {
    CountedTarget({0, 0, 4});
    EXPECT_EQ(Shown(), std::vector{Key::Normal1});
    Use(*zivuve, Skill1);
    EXPECT_EQ(Shown(), std::vector{Key::Normal2});
    Pass(2);
    EXPECT_EQ(Shown(), std::vector{Key::Normal1});
    // Eighteen hits are expected with one to spare either way, so 17 to 19 pass.
    EXPECT_NEAR(hits, 1 + 16 + 1, 1);

    hits = 0;
    // Moves her out of range of the target. A formation that kept firing at its old place would
    // still score hits there.
    zivuve->SetPosition({10, 0, 0});
    Pass(4.5f);
    EXPECT_EQ(hits, 0);
    EXPECT_FALSE(zivuve->Formation(Key::Normal2)->ActiveSelf());
    EXPECT_LT(glm::distance(zivuve->Formation(Key::Normal1)->GetTransform().Position(), zivuve->Position()),
              1);
}

TEST_F(ZivuveTest, AComboKeepsItsFormationUntilSheTurns) {
    // Presses again at each check until the combo has reached the wanted step, then lets go and
    // waits a moment for the formation to change.
    const auto nextStep = [&](int step) {
        zivuve->SkillButtonInputDown(Skill1);
        ASSERT_TRUE(WaitFor(
            [&] {
                zivuve->SkillButtonInputDown(Skill1);
                return zivuve->GetSkillData(Skill1)->PrograssIndex == step;
            },
            2));
        zivuve->SkillButtonInputUp(Skill1);
        Pass(0.1f);
    };
    nextStep(0);
    nextStep(1);
    EXPECT_EQ(Shown(), std::vector{Key::Normal2});
    // Steps 0 and 1 share one formation. The turn before step 2 is what makes the other one take
    // over.
    zivuve->SetRotation(Euler({0, 90, 0}));
    nextStep(2);
    EXPECT_EQ(Shown(), std::vector{Key::Normal1});
}

TEST_F(ZivuveTest, ActiveAStrikesFromWhereSheStandsAndFinishesTheBlendThatItCuts) {
    AIUnit& target = Target({20, 0, 5});
    // The target stands at x 20, so the skill must miss from 0 and hit from 20. Shots that came
    // from an old place would fail one of the two rounds.
    for (const float x : {0.0f, 20.0f}) {
        zivuve->SetPosition({x, 0, 0});
        zivuve->GetSkillData(Skill2)->CoolTimeClear();
        zivuve->IdleGunbit();
        // Short enough that the skill cuts into the change to the idle formation, which must be
        // complete by the end all the same.
        Pass(0.2f);
        Use(*zivuve, Skill2);
        Pass(0.4f);
        EXPECT_EQ(Shown(), std::vector{Key::ActiveA});
        Pass(3);
        ExpectOneIdleFormation();
        EXPECT_EQ(Lost(target) > 0, x > 0);
    }
}

TEST_F(ZivuveTest, ActiveBStaysOnItsMarkUntilItIsDoneOrThatIsGone) {
    // Each shot may listen for changes of the time scale while it runs. Coming back to this number
    // shows that it has let go.
    const std::size_t listeners = zivuve->OnTimeScaleChanged.Count();
    Strike(*zivuve, Skill3);
    Pass(2);
    EXPECT_EQ(zivuve->OnTimeScaleChanged.Count(), listeners) << "a shot that found nobody has ended";

    AIUnit& target = CountedTarget({0, 0, 4});
    Strike(*zivuve, Skill3);
    Pass(1);
    // The mark jumps 15 units away in the middle of the attack, and all the hits must land
    // nevertheless: one from the strike and ten from the formation.
    target.SetPosition({15, 0, 0});
    Pass(3.5f);
    EXPECT_EQ(hits, 1 + 10);
    ExpectOneIdleFormation();

    target.SetPosition({0, 0, 4});
    Strike(*zivuve, Skill3);
    Pass(1);
    // ActiveB comes after the normal keys in the list, so this also holds if a normal formation is
    // still on.
    EXPECT_EQ(Shown().back(), Key::ActiveB);
    // Destroys the mark during the attack; the formation has to give up and go idle within 1.2
    // seconds.
    target.GetObject().DestroyNow();
    Pass(1.2f);
    ExpectOneIdleFormation();
    EXPECT_EQ(zivuve->OnTimeScaleChanged.Count(), listeners);
}

TEST_F(ZivuveTest, AnIdleFormationComesBackAfterTheSpecialWhicheverEndsFirst) {
    AIUnit& target = Target({0, 0, 8});
    const Object* ownPivot = zivuve->SelectPivot;
    // The first round lets the special finish; the second breaks it off after 0.8 seconds and
    // starts another skill over it.
    for (const bool isCutOff : {false, true}) {
        zivuve->GetSkillData(Skill4)->CoolTimeClear();
        const float before = Lost(target);
        zivuve->SkillButtonInputDown(Skill4);
        Pass(0.8f);
        EXPECT_EQ(Shown(), std::vector{Key::Special});
        EXPECT_EQ(zivuve->SelectPivot, zivuve->Formation(Key::Special)->CameraPivot1());
        if (isCutOff) {
            zivuve->ForceChangeToIdle();
            zivuve->SetDPByRate(100);
            Use(*zivuve, Skill2);
        }
        Pass(4);
        ExpectOneIdleFormation();
        // The camera must return to her own pivot, or it would stay with a formation that is gone.
        EXPECT_EQ(zivuve->SelectPivot, ownPivot);
        EXPECT_GT(Lost(target), before);
    }
}

TEST_F(ZivuveTest, HerSpecialStrikesAsOftenAtAnyFrameRateAndSpeed) {
    CountedTarget({0, 0, 6});
    for (const float speed : {1.0f, 3.0f}) {
        battle->TimeScaleManual(speed, speed, speed);
        for (const int framesPerSecond : {20, 30, 60}) {
            hits = 0;
            MakeReady(*zivuve, Skill4);
            zivuve->SkillButtonInputDown(Skill4);
            // Covers six seconds at each rate, for example 120 frames of 0.05 seconds or 360 of a
            // sixtieth. Ten hits are due each time, so none may be lost or doubled when a long
            // frame spans several of them.
            Frames(6 * framesPerSecond, 1.0f / static_cast<float>(framesPerSecond));
            EXPECT_EQ(hits, 4 + 5 + 1) << framesPerSecond << " " << speed;
        }
    }
}

TEST_F(ZivuveTest, HerFormationGoesWhenSheFalls) {
    // Hit points go to zero before Death is called, as in a real defeat.
    zivuve->SetCurrentHitPoint(0);
    zivuve->Death();
    Pass(1.6f);
    EXPECT_FALSE(zivuve->Formation(Key::Normal1)->ActiveSelf());
    EXPECT_TRUE(Shown().empty());
}

}  // namespace
