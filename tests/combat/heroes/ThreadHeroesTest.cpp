/*
 * Checks two heroes who work with threads, and what each gains when the other is in the team. The
 * tests place targets, order a skill or add threads directly, let time pass, and compare health
 * lost, DP, buff stacks or the hit counter. Threads are expected to end up back with their owner,
 * which is why some tests finish by counting her child objects, inactive ones included.
 */
#include "HeroTest.h"

#include "combat/heroes/canna/CannaThreadObject.h"
#include "combat/heroes/shion/ShionUnit.h"
#include "engine/audio/AudioSystem.h"
#include "engine/physics/SphereCollider.h"
#include "support/NotingSpeakers.h"

namespace {

TEST_F(HeroTest, CannaHandsDpToTheOthersAndMoreWithShion) {
    AIUnit& canna = Hero("canna");
    AIUnit& noa = Mate("noa");
    // Empties the other hero's DP before the strike, so the result is what this one use has handed
    // over.
    const auto gain = [&](CharacterState slot) {
        noa.SetDPByRate(0);
        Strike(canna, slot);
        return noa.CurrentDp();
    };
    EXPECT_EQ(gain(Skill2), 0);
    EXPECT_EQ(gain(Skill4), 30) << "the special needs no target";
    Target();
    Frames(2);
    const float alone = gain(Skill2);
    Mate("shion");
    // Compares two gains instead of totals: 12 alone and 20 with Shion make a difference of 8.
    EXPECT_EQ(gain(Skill2) - alone, 20 - 12);
    EXPECT_GT(Stacks(canna, "buff_canna_01_passive_01"), 0);
}

TEST_F(HeroTest, CannaPullsThoseSheHasTiedAndSkipsThoseThatAreGone) {
    AIUnit& canna = Hero("canna", 5);
    AIUnit &tied = Target({0, 0, 6}), &gone = Target({2, 0, 4});
    // Without this his armour could keep the pull from moving him, and the check of his position
    // would fail.
    tied.SuperArmorUnActive();
    canna.SkillButtonInputDown(Skill3);
    ASSERT_TRUE(WaitFor([&] { return Lost(gone) > 0; }));
    // Notes what the thread alone has cost him. The pull that follows must bring the total to more
    // than double.
    const float byThread = Lost(tied);
    // Destroys one target between the tying and the pull, so the skill has to skip a unit that no
    // longer exists.
    gone.GetObject().DestroyNow();
    Pass(1.5f);
    EXPECT_GT(Lost(tied), byThread * 2);
    EXPECT_LT(tied.Position().z, 5);
    EXPECT_EQ(Stacks(tied, "buff_canna_01_activeB_breakthrough_debuff_01"), 1);
    Pass(3);
    EXPECT_EQ(canna.GetObject().GetAllInChildren<CannaThreadObject>(true).size(), 2 * 21) << "all are back";
}

TEST_F(HeroTest, CannasPullIsHeardOnceUnlessAllSheHasTiedAreGone) {
    std::vector<std::string> heard;
    AudioSystem::Current().speakers = std::make_unique<NotingSpeakers>(heard);
    AIUnit& canna = Hero("canna");
    AIUnit* tied[] = {&Target({0, 0, 4}), &Target({1, 0, 4})};
    // The round with one sound goes first, because the other destroys the targets and would leave
    // nobody to tie.
    for (const int sounds : {1, 0}) {
        MakeReady(canna, Skill3);
        canna.SkillButtonInputDown(Skill3);
        Pass(0.6f);
        if (sounds == 0)
            for (AIUnit* unit : tied) unit->GetObject().DestroyNow();
        // Drops what was heard while she threw and tied. What is counted afterwards is the pull,
        // which sounds once although two are tied.
        heard.clear();
        Pass(1);
        EXPECT_EQ(std::ranges::count_if(heard, [](const auto& one) { return one.starts_with("sfx_magic"); }),
                  sounds);
    }
}

TEST_F(HeroTest, CannasThrowReachesAsFarAtAnyFrameRateAndInStoppedTime) {
    AIUnit& canna = Hero("canna");
    CountedTarget({0, 0, 4});  // on automatic play she stops so far from it
    for (const float others : {1.0f, 0.05f}) {
        // Slows the others while her own time stays at 1, so the throw must reach the target with
        // the same four hits.
        battle->TimeScaleManual(others, 1, others);
        for (const int framesPerSecond : {10, 20, 30, 60}) {
            hits = 0;
            canna.SkillButtonInputDown(Skill1);
            Frames(2 * framesPerSecond, 1.0f / static_cast<float>(framesPerSecond));
            EXPECT_EQ(hits, 4) << framesPerSecond << " " << others;
        }
    }
}

TEST_F(HeroTest, CannasThrowMakesHerNextSkillCheaperUntilSheLeaves) {
    AIUnit& canna = Hero("canna", 3);
    const SkillData& skill = *canna.GetSkillData(Skill2);
    Use(canna, Skill1);
    EXPECT_FLOAT_EQ(skill.GetCostDP(canna), 20);
    canna.SetActiveInBattle(false);
    // The discount of 5 is tied to her being on the field. The cost is worked out at each call, so
    // the same skill reference shows the change.
    EXPECT_FLOAT_EQ(skill.GetCostDP(canna), 25);
}

TEST_F(HeroTest, ShionCutsTheThreadsInRangeByTheirStacks) {
    auto& shion = Hero<ShionUnit>("shion", 5);
    AIUnit &one = Target({2, 0, 0}), &full = Target({-2, 0, 0}), &far = Target({0, 0, 11});
    one.GetObject().Add<SphereCollider>();
    Use(shion, Skill3);
    EXPECT_EQ(shion.DeltaPointWeight(), 1) << "nothing to cut";

    shion.AddThreadObject(one, 1);
    shion.AddThreadObject(full, 12);
    shion.AddThreadObject(far, 3);
    // Twelve stacks were asked for and ten are held, so the count has an upper limit.
    EXPECT_EQ(Stacks(full, "debuff_shion_01_dummy_01"), 10);
    const float byOne = DamageBy(shion, one, [&] { Use(shion, Skill3); });
    // Ten stacks weigh 1 + 9 and a single one 1 + 0.5, which makes about 6.7 times the damage.
    EXPECT_NEAR(Lost(full) / byOne, (1 + 9) / (1 + 0.5), 0.8);
    EXPECT_EQ(shion.ThreadStacksOn(full) + Stacks(full, "debuff_shion_01_dummy_01"), 0);
    EXPECT_EQ(Stacks(shion, "buff_shion_01_activeB_breakthrough_buff_01"), 1);
    // At a distance of 11 he is out of the cut's range and keeps his stacks, until they run out by
    // themselves within the next 10.5 seconds.
    EXPECT_EQ(shion.ThreadStacksOn(far), 3);
    Pass(10.5f);
    EXPECT_EQ(shion.ThreadStacksOn(far), 0);
    EXPECT_EQ(shion.GetObject().GetAllInChildren<ShionThreadObject>(true).size(), 1 + 3) << "all are back";
}

TEST_F(HeroTest, ShionMarksOnceAStepAndTheComputerCutsFromTwoStacks) {
    auto& shion = Hero<ShionUnit>("shion");
    AIUnit& target = Target();
    shion.GetSkillData(Skill1)->PrograssIndex = 4;
    Frames(2);
    Strike(shion, Skill1, 4);
    // The same step of the combo strikes twice, and the second strike must not add a stack.
    Strike(shion, Skill1, 4);
    shion.SetAiState(AiState::SemiAutomatic);
    Frames(2);
    EXPECT_EQ(shion.ThreadStacksOn(target), 1);
    // One stack was left alone on semi-automatic play. The second one is what makes the computer
    // cut, and that takes both away.
    shion.AddThreadObject(target, 1);
    Frames(2);
    EXPECT_EQ(shion.ThreadStacksOn(target), 0);

    shion.AddThreadObject(target, 1);
    // A single stack is too few for the computer to cut, so it is his death that clears it.
    target.Death();
    Frames(2);
    EXPECT_EQ(shion.ThreadStacksOn(target), 0);
}

TEST_F(HeroTest, ShionGainsATenthOfCannasAttack) {
    const AIUnit& canna = Mate("canna");
    // Canna joins before Shion is made, and a tenth of her attack has to show up as Shion's flat
    // bonus.
    EXPECT_NEAR(Hero("shion").Stats().Addtive_Attack.PlusValue(), canna.Stats().Current_Attack() / 10, 0.01);
}

}  // namespace
