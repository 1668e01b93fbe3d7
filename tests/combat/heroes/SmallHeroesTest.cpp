/*
 * Gathers short battles for heroes who need only a few tests each, along with rules that hold for
 * several heroes at once. The pattern is the same throughout: place targets where a skill should
 * or shouldn't reach, press or hold its button, let a measured time pass, and compare losses,
 * hits, stacks or positions. Tests that go through several heroes in a loop destroy them or take
 * them off the field after each round, or else the next round would find them there.
 */
#include "HeroTest.h"

#include "engine/audio/AudioSystem.h"
#include "support/NotingSpeakers.h"

namespace {

TEST_F(HeroTest, NoasTideStrikesFarOnlyWhenItWasHeldUntilFull) {
    AIUnit& noa = Hero("noa");
    AIUnit &near = Target(), &far = Target({0, 0, 7});
    Use(noa, Skill3, 0.4f);
    EXPECT_GT(Lost(near), 0);
    EXPECT_EQ(Lost(far), 0);

    noa.GetSkillData(Skill3)->CoolTimeClear();
    noa.SkillButtonInputDown(Skill3);
    Pass(3);
    // Even after three seconds the full charge waits for the button to be released.
    EXPECT_EQ(Lost(far), 0) << "a player may hold it as long as he likes";
    noa.SkillButtonInputUp(Skill3);
    Pass(1);
    EXPECT_GT(Lost(far), 0);
    EXPECT_FALSE(noa.IsSkillActive());
}

TEST_F(HeroTest, NoasWhirlpoolHoldsThoseAtItsRimUntilItBurstsInTheEnd) {
    constexpr glm::vec3 middle(0, 0, 3);
    AIUnit& noa = Hero("noa");
    std::vector<AIUnit*> caught;
    // The three stand 2.4, 2.2 and 2 away from the middle. Their super armour is taken off so that
    // the whirl can move them.
    for (const glm::vec3 rim : {glm::vec3(0, 0, 5.4f), glm::vec3(2.2f, 0, 3), glm::vec3(0, 0, 1)}) {
        caught.push_back(&Target(rim));
        caught.back()->SuperArmorUnActive();
    }
    noa.SkillButtonInputDown(Skill2);
    Pass(2.5f);
    std::vector<float> before;
    for (const AIUnit* unit : caught) {
        // Within 1.8 means drawn inwards, since nobody started nearer than 2.
        EXPECT_LT(glm::distance(unit->Position(), middle), 1.8f);
        before.push_back(Lost(*unit));
    }
    Pass(1.5f);
    for (std::size_t i = 0; i < caught.size(); ++i) {
        // Lost counts from the start of the battle, so the last 1.5 seconds must add more than
        // half of all that came before.
        EXPECT_GT(Lost(*caught[i]), 1.5f * before[i]) << "the burst is stronger than any whirl";
        EXPECT_GT(glm::distance(caught[i]->Position(), middle), 0.5f);
    }
}

TEST_F(HeroTest, NoasWavesGoOnByThemselvesOnlyForTheComputer) {
    AIUnit& noa = Hero("noa");
    SkillData& special = *noa.GetSkillData(Skill4);
    const auto lastWave = [&] {
        int last = 0;
        EXPECT_TRUE(WaitFor([&] {
            // The comma lets each poll note the highest wave while only the end of the skill
            // decides the wait. The index counts only while its animation plays.
            return last = std::max(last, special.IsAniPlay ? special.PrograssIndex : 0), !noa.IsSkillActive();
        }));
        return last;
    };
    noa.SkillButtonInputDown(Skill4);
    EXPECT_EQ(lastWave(), 0);

    Pass(2);
    special.CoolTimeClear();
    noa.SkillButtonInputDown(Skill4);
    // Set after the press, so that both rounds start alike and differ only in who goes on: one
    // press gives wave 0 for a player, while the computer gets as far as wave 3.
    noa.SetAiState(AiState::Automatic);
    EXPECT_EQ(lastWave(), 3);
}

TEST_F(HeroTest, NoasFourthCutBringsHerSpecialCloser) {
    AIUnit& noa = Hero("noa");
    SkillData& special = *noa.GetSkillData(Skill4);
    special.CoolTimeOnly();
    // The index counts from 0, so 3 makes the next press the fourth cut without playing the first
    // three.
    noa.GetSkillData(Skill1)->PrograssIndex = 3;
    noa.SkillButtonInputDown(Skill1);
    Pass(0.2f);
    // The cut takes off a twentieth of the full cool time, and the 0.2 seconds that have passed
    // come off as well.
    EXPECT_NEAR(special.CurrentCoolTime, special.MaxCoolTime * 0.95f - 0.2f, 0.1f);
}

class SinsiTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(SinsiTest, TheHawkRestsUntilSheIsAwakened) {
    AIUnit& sinsi = Hero("sinsi", GetParam());
    AIUnit& target = Target({0, 0, 4});
    // Raises the event that calls the hawk directly, without playing one of her skills.
    sinsi.SkillAnimationEnterEvent({});
    Pass(1);
    const float first = Lost(target);
    EXPECT_GT(first, 0);
    sinsi.SkillAnimationEnterEvent({});
    Pass(1);
    // One second later the hawk is still resting at breakthrough 5, but strikes again at 6.
    EXPECT_EQ(Lost(target) > first, GetParam() >= 6);

    const float before = Lost(target);
    // Slows the battle down to a twentieth. If the hawk's rest followed that slowed time, it would
    // be far from over after the wait below.
    battle->TimeScaleManual(0.05f, 1, 0.05f);
    Pass(sinsi.PassiveSkill()->MaxCoolTime);
    sinsi.SkillAnimationEnterEvent({});
    Pass(1);
    EXPECT_GT(Lost(target), before) << "it rests in her time";
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, SinsiTest, testing::Values(5, 6));

TEST_F(HeroTest, BangnoPaysForHisBlowEvenUnderPerfectDefenceAndWithHisLife) {
    AIUnit& bangno = Hero("bangno");
    bangno.PerfectDefenseEnable();
    Use(bangno, Skill3);
    // The blow costs 8% of his hit points, and the defence doesn't spare him.
    EXPECT_NEAR(bangno.HitPointWeight(), 0.92f, 0.005f);

    // With 5% left the price is more than he has, and it kills him instead of stopping short.
    bangno.SetCurrentHitPoint(bangno.MaxHitPoint() * 0.05f);
    MakeReady(bangno, Skill3);
    Use(bangno, Skill3);
    EXPECT_TRUE(bangno.IsDead());
}

TEST_F(HeroTest, TheComputerSparesTheLifeOfWhoPaysWithIt) {
    const struct {
        const char* name;
        CharacterState slot;
        float tooLittle;
    } cases[] = {{"bangno", Skill3, 0.04f}, {"dizaz", Skill2, 0.09f}, {"dizaz", Skill4, 0.09f}};
    for (const auto& [name, slot, tooLittle] : cases) {
        AIUnit& hero = Hero(name);
        battle->SetAutoControllMode(AutoControllState::AllAuto);
        for (const float life : {1.0f, tooLittle}) {
            hero.SetCurrentHitPoint(hero.MaxHitPoint() * life);
            bool isDrawn = false;
            // The choice is random, so it is drawn a hundred times: at full life the skill must
            // come up at least once, with too little life not at all.
            for (int draw = 0; draw < 100; ++draw) {
                hero.SkillRandomSelect();
                isDrawn |= hero.CurrentActiveSkill() == slot;
            }
            EXPECT_EQ(isDrawn, life == 1) << name;
        }
    }
}

TEST_F(HeroTest, VadodivHasHisSecondAttackWhileBlowsKeepHisPassiveFull) {
    AIUnit& vadodiv = Hero("vadodiv");
    vadodiv.NeverDie = true;
    AIUnit& goblin = Target({0, 0, -1});
    for (int blow = 0; blow < 10; ++blow) {
        // Asked before each blow, so nine blows are still too few, and only after the tenth does
        // the second attack take over.
        EXPECT_EQ(vadodiv.SelectNormalSkill(), Skill1);
        goblin.HitToOther({.target = &vadodiv, .multiplier = 0.01f});
    }
    EXPECT_EQ(vadodiv.SelectNormalSkill(), Skill11);
    // Eleven seconds without a blow let the passive run down, and after a dash he is back at his
    // first attack.
    Pass(11);
    Use(vadodiv, Dash);
    EXPECT_EQ(vadodiv.SelectNormalSkill(), Skill1);
}

TEST_F(HeroTest, VidoviFiresWhileHeldAndSpeedsUpFromTheFifthBreakthrough) {
    AIUnit& vidovi = Hero("vidovi", 5);
    CountedTarget();
    vidovi.SkillButtonInputDown(Skill2);
    Pass(2);
    // exchange reads the hits and sets them back to 0, so each check counts its own stretch: 15 in
    // the first two seconds, 10 in the third alone.
    EXPECT_NEAR(std::exchange(hits, 0), 15, 1);
    EXPECT_TRUE(vidovi.Stats().Addtive_Move_Speed.IsApplyMultiply("breakthrough5MoveSpeed"));
    Pass(1);
    EXPECT_NEAR(std::exchange(hits, 0), 10, 1);

    vidovi.SkillButtonInputUp(Skill2);
    Pass(0.5f);
    EXPECT_EQ(hits, 0);
    EXPECT_FALSE(vidovi.IsSkillActive());
    // The bonus to her speed belongs to the fire and has to go along with it.
    EXPECT_FALSE(vidovi.Stats().Addtive_Move_Speed.IsApplyMultiply("breakthrough5MoveSpeed"));
}

TEST_F(HeroTest, VidovisFireTurnsWhereThePlayerSteers) {
    AIUnit& vidovi = Hero("vidovi");
    vidovi.SkillButtonInputDown(Skill2);
    for (int frame = 0; frame < 24; ++frame) {
        vidovi.MoveUpdate(0, 1, {0, 0, 1});
        Frames(1);
    }
    // Steering turns her but mustn't break the skill off.
    EXPECT_EQ(vidovi.CurrentActiveSkill(), Skill2);
    EXPECT_NEAR(vidovi.EulerAngles().y, 90, 1);
}

TEST_F(HeroTest, TheComputerHoldsASkillFromWhereItReachesTheTarget) {
    for (const char* name : {"vidovi", "zovur"}) {
        AIUnit& hero = Hero(name);
        const AIUnit& target = Target({0, 0, 4});
        hero.SetPosition({0, 0, 0});
        hero.SetAiState(AiState::Automatic);
        hero.SkillButtonInputDown(Skill2, false, true);
        ASSERT_TRUE(WaitFor([&] { return hero.CurrentActiveSkill() == Skill2; }, 1));
        Pass(1.5f);
        // Noted after 1.5 seconds, when the hero should have found the spot. From then on the hero
        // has to stay there and go on striking.
        const glm::vec3 place = hero.Position();
        Pass(1);
        EXPECT_LT(glm::distance(hero.Position(), place), 0.1f) << name << " walks round the target";
        EXPECT_GT(Lost(target), 0) << name;
        hero.GetObject().DestroyNow();
    }
}

TEST_F(HeroTest, AStunPutsVidovisFireOut) {
    AIUnit& vidovi = Hero("vidovi");
    AIUnit& target = Target();
    vidovi.SkillButtonInputDown(Skill2);
    Pass(1);
    Afflict(vidovi, target, "debuff_stun_01");
    Frames(2);
    // The button is still down, so only the stun can have stopped the fire.
    EXPECT_EQ(DamageBy(vidovi, target, [] { Pass(1); }), 0);
}

TEST_F(HeroTest, EveryTenHitsOfDivuGiveHerPassiveAStack) {
    AIUnit& divu = Hero("divu", 3);
    // Four targets on a shallow arc, from z = 1.5 in the middle to 1.86 at x = 1.2, so that one
    // blow strikes all of them.
    for (const float x : {-0.6f, 0.6f, 0.0f, 1.2f}) Target({x, 0, 1.5f + x * x / 4});
    Frames(2);
    const auto blow = [&] {
        return divu.AnimationAttackActiveEvent("CH_divu_01_skill_activeB_01_hit_01", {});
    };
    // Four hits a blow make 4, 8 and 12, and the third blow gives a stack. After 20 hits there is
    // still only one, as the two beyond ten aren't carried over; the second comes with the sixth
    // blow.
    for (const int stacks : {0, 0, 1, 1, 1, 2}) {
        ASSERT_EQ(blow(), 4);
        Frames(2);
        EXPECT_EQ(Stacks(divu, "buff_divu_passive"), stacks);
    }
    EXPECT_EQ(divu.GetSkillData(Skill4)->SkillUseData.MaxStack(), 2);
}

TEST_F(HeroTest, DevorevosBlowGrowsToTwiceItsStrength) {
    AIUnit& devorevo = Hero("devorevo");
    AIUnit &target = Target(), &far = Target({0, 0, 6});
    const float plain = DamageBy(devorevo, target, [&] { Use(devorevo, Skill2); });
    EXPECT_EQ(Lost(far), 0);
    devorevo.GetSkillData(Skill2)->CoolTimeClear();
    // Held for 3.5 seconds, the blow is worth about two plain ones and reaches the target at 6,
    // which the tap has missed.
    EXPECT_NEAR(DamageBy(devorevo, target, [&] { Use(devorevo, Skill2, 3.5f); }) / plain, 2, 0.25);
    EXPECT_GT(Lost(far), 0);
}

TEST_F(HeroTest, ZorevadirsSecondCutMakesHerLungeReady) {
    AIUnit& zorevadir = Hero("zorevadir");
    SkillData& lunge = *zorevadir.GetSkillData(Skill2);
    lunge.CoolTimeOnly();
    zorevadir.SkillButtonInputDown(Skill1);
    Pass(0.25f);
    // One cut isn't enough. The stack comes with the second, long before the cool time could have
    // given it back.
    EXPECT_FALSE(lunge.HasStack());
    Use(zorevadir, Skill1);
    EXPECT_TRUE(lunge.HasStack());
}

TEST_F(HeroTest, VedodudirsSpecialUsesHerMarksUp) {
    constexpr std::string_view marks = "debuff_vedodudir_passive";
    AIUnit& vedodudir = Hero("vedodudir");
    AIUnit& target = Target();
    Frames(2);
    // Measured while the target bears no marks, as they would strengthen the blow.
    const float plain = DamageBy(vedodudir, target, [&] { Strike(vedodudir, Skill4); });
    for (int blow = 0; blow < 6; ++blow) Strike(vedodudir, Skill1);
    // Six blows leave five marks, which double the special and are used up by it.
    EXPECT_EQ(Stacks(target, marks), 5);
    EXPECT_NEAR(DamageBy(vedodudir, target, [&] { Strike(vedodudir, Skill4); }) / plain, 2, 0.25);
    Frames(2);
    EXPECT_EQ(Stacks(target, marks), 0);
}

class VedodudirTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(VedodudirTest, SheBlocksAndCountersOnceAwakened) {
    AIUnit& vedodudir = Hero("vedodudir", GetParam());
    AIUnit& goblin = Target({0, 0, 1.3f});
    // Turned round so that the goblin faces her and its strike comes from the front.
    goblin.SetRotation(Euler({0, 180, 0}));
    Use(vedodudir, Dash);
    EXPECT_NEAR(vedodudir.Position().z, 0, 0.1) << "a block that nobody tries just ends";

    vedodudir.SkillButtonInputDown(Dash);
    Pass(0.15f);
    // Falls within the block, 0.15 seconds after its start, and so costs her nothing at either
    // breakthrough.
    Strike(goblin, Skill1);
    EXPECT_EQ(Lost(vedodudir), 0);
    Pass(0.1f);
    vedodudir.SkillButtonInputDown(Skill1);
    // The same press turns into the counter, Skill9, only from breakthrough 6 on; below that the
    // goblin stays unhurt.
    EXPECT_EQ(vedodudir.CurrentActiveSkill() == Skill9, GetParam() >= 6);
    EXPECT_TRUE(WaitFor([&] { return !vedodudir.IsSkillActive(); }));
    EXPECT_EQ(Lost(goblin) > 0, GetParam() >= 6);
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, VedodudirTest, testing::Values(5, 6));

TEST_F(HeroTest, ZovursFlurrySpeedsUpAndGuardsHerUntilItsTimeIsUp) {
    AIUnit& zovur = Hero("zovur", 6);
    AIUnit& goblin = Target();
    const AddtiveValue& defence = zovur.Stats().Addtive_Defence;
    // Noted before the flurry, since both values must be back exactly as they were in the end.
    const float usual = defence.MultiplyValue(), turning = zovur.RotationSpeed;
    zovur.SkillButtonInputDown(Skill2);
    Pass(0.3f);
    // The guard is strongest at the start: half is added at 0.3 seconds, and only a fifth a second
    // later.
    EXPECT_FLOAT_EQ(defence.MultiplyValue(), usual + 0.5f);
    Pass(1);
    EXPECT_FLOAT_EQ(defence.MultiplyValue(), usual + 0.2f);
    EXPECT_GT(zovur.GetFloat("ActiveASpeed"), 1.2f);
    // Two blows in a row: her super armour outlasts the first and breaks with the second.
    for (const bool standsFirm : {true, false}) {
        goblin.HitToOther({.target = &zovur, .multiplier = 0.01f});
        EXPECT_EQ(zovur.SuperArmor(), standsFirm);
    }
    // 3.7 seconds have passed since the press after this wait and 4.7 after the next. The flurry
    // ends in between, though the button is never released.
    Pass(2.4f);
    EXPECT_TRUE(zovur.IsSkillActive());
    Pass(1);
    EXPECT_FALSE(zovur.IsSkillActive());
    EXPECT_FLOAT_EQ(defence.MultiplyValue(), usual);
    EXPECT_EQ(zovur.RotationSpeed, turning);
}

TEST_F(HeroTest, ZovursFlurryEndsWithAStunDeathAndLeavingTheField) {
    // Too far off to be drawn into the fight; it is only there as the source of the stun.
    AIUnit& goblin = Target({0, 0, 20});
    const std::function<void(AIUnit&)> ends[] = {
        [&](AIUnit& zovur) { Afflict(zovur, goblin, "debuff_stun_01"); },
        [](AIUnit& zovur) { zovur.Death(); }, [](AIUnit& zovur) { zovur.SetActiveInBattle(false); }};
    for (const auto& end : ends) {
        AIUnit& zovur = Hero("zovur");
        const Object& whirl = *zovur.GetObject().Find("Whirl");
        const float turning = zovur.RotationSpeed;
        zovur.SkillButtonInputDown(Skill2);
        Pass(0.3f);
        EXPECT_TRUE(whirl.ActiveInHierarchy());
        end(zovur);
        // However the flurry is cut off, its whirl must vanish and her usual turning speed must
        // return.
        Pass(0.7f);
        EXPECT_EQ(zovur.RotationSpeed, turning);
        EXPECT_FALSE(whirl.ActiveInHierarchy());
    }
}

TEST_F(HeroTest, ZovursStrawSettlesInHerTime) {
    AIUnit& zovur = Hero("zovur");
    const Object& straw = *zovur.GetObject().Find("Straw");
    zovur.SkillButtonInputDown(Skill2);
    Pass(0.5f);
    ASSERT_TRUE(straw.ActiveInHierarchy());
    zovur.SetUnitTimeScale(4);  // as while the time stands still for all others
    zovur.SkillButtonInputUp(Skill2);
    ASSERT_TRUE(WaitFor([&] { return !zovur.IsSkillActive(); }));
    // At four times the speed this is a whole second of her own time.
    Pass(0.25f);
    EXPECT_FALSE(straw.ActiveInHierarchy());
}

TEST_F(HeroTest, LastingZonesStrikeWhereTheyShow) {
    const std::tuple<const char*, CharacterState, float> zones[] = {
        {"noa", Skill2, 3}, {"sinsi", Skill3, 5}, {"sinsi", Skill4, 5}};
    for (const auto& [name, slot, distance] : zones) {
        AIUnit& hero = Hero(name);
        // One target stands 2 short of the zone's distance and the other well past twice that
        // distance: for 5 they are at 3 and 12.
        AIUnit &inside = Target({0, 0, distance - 2}), &beyond = Target({0, 0, 2 * distance + 2});
        Strike(hero, slot, 0, 1);
        Pass(4);
        EXPECT_GT(Lost(inside), 0) << name;
        EXPECT_EQ(Lost(beyond), 0) << name;
        for (AIUnit* unit : {&hero, &inside, &beyond}) unit->SetActiveInBattle(false);
    }
}

// A lunge mustn't run past him, nor a circle open behind him.
TEST_F(HeroTest, WhoStandsRightBeforeAHeroTakesAsManyBlowsAsOneThreeStepsAway) {
    const std::pair<const char*, CharacterState> skills[] = {
        {"shion", Skill2},      {"ravav", Skill2}, {"divu", Skill2},  {"vadodiv", Skill2},
        {"rudarezura", Skill3}, {"sinsi", Skill3}, {"vidovi", Skill3}};
    for (const auto& [name, slot] : skills) {
        const auto blowsAt = [&](float distance) {
            int blows = 0;
            AIUnit& hero = Hero(name);
            AIUnit& target = CountHits(Target({0, 0, distance}), blows);
            for (int press = 0; press < 30; ++press) {  // a string of lunges goes on for whoever does
                hero.SkillButtonInputDown(slot);
                hero.SkillButtonInputUp(slot);
                Pass(0.1f);
            }
            Pass(2);
            // Destroyed before the function returns, because the target counts into a local
            // variable. It also clears the field for the next distance.
            for (AIUnit* unit : {&hero, &target}) unit->GetObject().DestroyNow();
            return blows;
        };
        const int usual = blowsAt(3);
        // More than one blow is needed, or the comparison below would say little about a string of
        // them.
        EXPECT_GT(usual, 1) << name;
        EXPECT_EQ(blowsAt(1), usual) << name;
    }
}

// Blows reach back to whom a lunge has passed, but no further.
TEST_F(HeroTest, WhoStandsBehindAHeroWhoLungesIsntStruck) {
    for (const char* name : {"shion", "ravav", "divu", "vedodudir"}) {
        AIUnit& hero = Hero(name);
        AIUnit& ahead = Target({0, 0, 2});
        AIUnit& behind = CountedTarget({0, 0, -1});
        Use(hero, Skill2);
        Pass(1);
        // The hits aren't set back between heroes, so one blow to the rear also fails the rounds
        // after it.
        EXPECT_EQ(hits, 0) << name;
        for (AIUnit* unit : {&hero, &ahead, &behind}) unit->GetObject().DestroyNow();
    }
}

TEST_F(HeroTest, VedodudirsGatePushesAwayWhoStandsRightBeforeHer) {
    AIUnit& vedodudir = Hero("vedodudir");
    AIUnit& goblin = CountHits(Dummy("MN_kkaebi_01", {0, 0, 1}));
    goblin.NeverDie = true;
    Use(vedodudir, Skill2);
    Pass(1);
    EXPECT_EQ(hits, 3);
    // Measured between the two of them, because her attack may carry her forward as well.
    EXPECT_GT(goblin.Position().z - vedodudir.Position().z, 2);
}

TEST_F(HeroTest, ABlockAndBlowsThatAScriptDealsAreHeard) {
    std::vector<std::string> heard;
    // Replaces the battle's speakers with ones that write the names of the sounds into the list,
    // which can then be counted.
    AudioSystem::Current().speakers = std::make_unique<NotingSpeakers>(heard);
    for (const auto& [name, slot, sounds] :
         {std::tuple{"canna", Skill1, 4}, {"vedodudir", Dash, 1}, {"zivuve", Skill4, 2}}) {
        AIUnit& hero = Hero(name);
        // Cleared after the hero has been made, so that only the skill's own sounds count.
        heard.clear();
        Use(hero, slot);
        EXPECT_EQ(std::ranges::count_if(heard, [](const auto& one) { return one.starts_with("sfx_magic"); }),
                  sounds)
            << name;
    }
}

class BudleTest : public HeroTest, public testing::WithParamInterface<int> {};

TEST_P(BudleTest, HerDashIsABuffThatNoSkillMakesRoomFor) {
    AIUnit& budle = Hero("budle", GetParam());
    AIUnit& target = Target();
    budle.SkillButtonInputDown(Skill2);
    Pass(0.5f);
    budle.SkillButtonInputDown(Dash);
    // Pressed during another skill, the dash gives no buff, and it doesn't cut that skill short to
    // make room.
    EXPECT_EQ(Stacks(budle, "buff_budle_dash"), 0);
    EXPECT_EQ(Stacks(target, "debuff_budle_haste"), GetParam() < 6 ? 1 : 0);

    Pass(1);
    // While she runs, the dash takes effect as a buff: she keeps running, and no skill becomes
    // active.
    budle.SetCharacterState(Run);
    budle.SkillButtonInputDown(Dash);
    EXPECT_EQ(Stacks(budle, "buff_budle_dash"), 1);
    EXPECT_EQ(budle.GetCharacterState(), Run);
    EXPECT_FALSE(budle.IsSkillActive());
}

INSTANTIATE_TEST_SUITE_P(Breakthrough, BudleTest, testing::Values(5, 6));

}  // namespace
