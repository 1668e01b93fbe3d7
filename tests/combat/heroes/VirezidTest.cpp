/*
 * Checks a hero who has several bodies: a skill pressed during another skill is carried out by a
 * spare body, an ego, while the body before it finishes and returns to the pool. This() gives the
 * body in play from whichever one is asked, and EgosLeft() the number of spares. Health, debuffs,
 * cooldowns and damage credit must pass between the bodies, and they die together. The first tests
 * use a bare battle, and the stage tests start with a copy already in play and cover swapping
 * heroes, automatic play and time stops.
 */
#include "HeroTest.h"

#include "combat/battle/hud/AutoButtonController.h"
#include "combat/battle/hud/SkillButton.h"
#include "combat/battle/hud/SkillButtonController.h"
#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"
#include "combat/figures/Figure.h"
#include "combat/heroes/virezid/VirezidUnit.h"
#include "engine/physics/BoxCollider.h"
#include "support/Built.h"
#include "support/game/StageTest.h"

namespace {

using enum CharacterState;

// Presses a skill while the normal attack plays, and gives the body that is in play then.
AIModule& PressDuringAttack(AIModule& body, CharacterState slot) {
    body.SkillButtonInputDown(Skill1);
    // The attack must be under way when the second order comes, because that is what calls an ego
    // out.
    Pass(0.1f);
    body.SkillButtonInputDown(slot);
    // Without an ego left this is the body that was passed in, so callers compare the addresses to
    // see whether one took over.
    return body.This();
}

using VirezidTest = HeroTest;

TEST_F(VirezidTest, HerBreakthroughDecidesHowManyEgosSheHas) {
    for (const auto& [breakthrough, egos] : {std::pair{0, 2}, {3, 3}, {4, 4}, {9, 5}, {10, 6}})
        EXPECT_EQ(Hero<VirezidUnit>("virezid", breakthrough).EgosLeft(), egos);
}

TEST_F(VirezidTest, AnEgoTakesOverWithAllThatIsHersAndTheBodyBeforeFinishesItsCombo) {
    auto& first = Hero<VirezidUnit>("virezid");
    AIUnit& target = Target();
    // A debuff and lost health give the body something to hand over, which is checked on the
    // second one below.
    Afflict(first, target, "debuff_defence_down_01");
    first.UpdateHp(-500);
    const float hp = first.CurrentHitPoint();

    AIModule& second = PressDuringAttack(first, Skill2);
    ASSERT_NE(&second, &first);
    EXPECT_EQ(battle->SelectModule(), &second);
    EXPECT_EQ(second.CurrentActiveSkill(), Skill2);
    EXPECT_EQ(first.CurrentActiveSkill(), Skill1);
    // The first body plays its combo to the end, but it can no longer be hurt and does not count
    // as active. That role has gone to the second.
    EXPECT_TRUE(first.PerfectDefense() && !first.isActive() && second.isActive());
    EXPECT_EQ(second.CurrentHitPoint(), hp);
    EXPECT_EQ(Stacks(second, "debuff_defence_down_01"), 1);
    EXPECT_EQ(first.EgosLeft(), 1);

    // When the combo ends the body leaves the field and is a spare again, so the number goes back
    // from 1 to 2 and its protection is lifted.
    ASSERT_TRUE(WaitFor([&] { return !first.Active(); }, 5));
    EXPECT_EQ(first.EgosLeft(), 2);
    EXPECT_FALSE(first.PerfectDefense());
    EXPECT_EQ(second.GetSubBuffDic("CH_virezid_01", "buff_virezid_passive")->CurrentReiterationCount(), 2)
        << "the last cut of the combo counts for her";
    EXPECT_NEAR(second.BattleStat->AttackDamage, Lost(target), 1);

    AIModule& third = PressDuringAttack(second, Dash);
    ASSERT_NE(&third, &second);
    // Cooldowns are shared. The third body never used Skill2 and still has to wait for it.
    EXPECT_TRUE(third.GetSkillData(Skill2)->IsCoolTime());
    EXPECT_TRUE(WaitFor([&] { return third.GetSkillData(Skill2)->HasStack(); }, 7));
    // By now the first body is free again, and it is the one that comes back instead of a new
    // copy.
    EXPECT_EQ(&PressDuringAttack(third, Skill2), &first);
    EXPECT_EQ(first.CurrentActiveSkill(), Skill2);
}

TEST_F(VirezidTest, WithoutAnEgoLeftSheIsAsAnyHero) {
    auto& virezid = Hero<VirezidUnit>("virezid");
    // Uses up both egos: Skill2 breaks into the attack, and then Skill1 breaks into Skill2 on the
    // body that took over.
    PressDuringAttack(virezid, Skill2).SkillButtonInputDown(Skill1);
    ASSERT_EQ(virezid.EgosLeft(), 0);
    AIModule& last = virezid.This();
    Pass(0.1f);
    last.SkillButtonInputDown(Dash);
    // With no spare body the dash is carried out by the same one, in place of what it was doing.
    EXPECT_EQ(&virezid.This(), &last);
    EXPECT_EQ(last.CurrentActiveSkill(), Dash);
}

TEST_F(VirezidTest, HerSpecialIsPaidFromWhatHerSkillsHaveGathered) {
    auto& virezid = Hero<VirezidUnit>("virezid", 4);
    AIUnit& target = Target();
    virezid.SkillButtonInputDown(Skill4);
    // Nothing has been gathered yet, so the order is refused.
    EXPECT_FALSE(virezid.IsSkillActive());
    Use(virezid, Skill2);
    EXPECT_EQ(virezid.SpecialCount(), 1);
    Use(virezid, Skill6);
    Use(virezid, Skill3);
    EXPECT_EQ(virezid.SpecialCount(), 5);
    virezid.AddSkillCount(5);
    // 5 and 5 more would be 10, but the count stops at 6.
    EXPECT_EQ(virezid.SpecialCount(), 6);

    // The skills have carried her off, and both blows are to be struck from the same spot.
    virezid.SetPosition({});
    const auto blow = [&] { return DamageBy(virezid, target, [&] { Strike(virezid, Skill4); }); };
    const float plain = blow();
    // The finished combos change the weight of her next special from 1.08 to 1.4, so the second
    // blow is about 1.3 times the first.
    for (int combo = 0; combo < 4; ++combo) Strike(virezid, Skill1, 2, 1);
    EXPECT_NEAR(blow() / plain, 1.4f / 1.08f, 0.1f);

    const float attack = virezid.Stats().Current_Attack();
    virezid.SkillButtonInputDown(Skill4);
    Pass(2.1f);
    // The two measured blows came through Strike and cost nothing. The order through the button
    // takes 2 of the 6, and the next one 2 more.
    EXPECT_EQ(virezid.SpecialCount(), 4);
    EXPECT_GT(virezid.Stats().Current_Attack(), attack);
    virezid.SkillButtonInputDown(Skill4);
    EXPECT_NE(&virezid.This(), &virezid) << "an ego repeats it";
    EXPECT_EQ(virezid.SpecialCount(), 2);
    Pass(0.6f);
    const Object* shards = virezid.This().GetObject().Find("Shards");
    EXPECT_TRUE(shards && shards->ActiveInHierarchy()) << "with effects of its own";
}

TEST_F(VirezidTest, SheRidesHerSevenCutsToTheirEndOrToAWall) {
    auto& virezid = Hero<VirezidUnit>("virezid");
    CountedTarget({0, 0, 3});
    Use(virezid, Skill3);
    EXPECT_EQ(hits, 7);
    // The ride carries her through the target at 3 and ends beyond him, short of 6 by her own
    // radius.
    EXPECT_NEAR(virezid.Position().z, 6 - virezid.Motor()->Radius(), 0.05f);

    Object& node = Object::Create("What the stage's script waits in");
    node.GetTransform().SetPosition({0, 0.5f, 7});
    // A trigger in her way must not stop her. The solid wall behind it does.
    node.Add<BoxCollider>().SetTrigger(true);
    Object& wall = Object::Create("Wall");
    wall.GetTransform().SetPosition({0, 0.5f, 9});
    wall.Add<BoxCollider>();
    virezid.TeleportNaveCheck({0, 5, 20});
    // The wall is centred on 9 with its face at 8.5, where she stops although 20 was asked for.
    // She also ends on the ground and not 5 above it.
    EXPECT_NEAR(virezid.Position().z, 8.5f - virezid.Motor()->Radius(), 0.05f);
    EXPECT_NEAR(virezid.Position().y, 0, 0.1f);
}

TEST_F(VirezidTest, KillingAnyOfHerBodiesKillsThemAllUnlessSheMustNotDie) {
    auto& first = Hero<VirezidUnit>("virezid");
    first.NeverDie = true;
    AIModule& second = PressDuringAttack(first, Skill2);
    first.Death();
    EXPECT_FALSE(first.IsDead() || second.IsDead());

    // The flag is cleared on the body in play alone. Killing the first body then kills both, so
    // the flag on that first body does not hold it back.
    second.NeverDie = false;
    first.Death();
    EXPECT_TRUE(first.IsDead() && second.IsDead());
    // The body that took over counts as a spare again after the death.
    EXPECT_EQ(first.EgosLeft(), 2);
}

TEST_F(VirezidTest, WithAPivotOfItsOwnEachBodyKeepsTheCameraThere) {
    Object& made = Built(
        R"({ "from": "FAB_CH_virezid_01", "components": { "VirezidUnit": { "_specialPivot": "HeadPivot" } } })");
    Frames(2);
    auto& first = *made.Get<VirezidUnit>();
    // Turned off before she is selected, so that automatic play does not give orders between the
    // presses below.
    battle->SetAutoControllMode(AutoControllState::AutoOff);
    battle->SetSelectModule(&first);
    first.SetDPByRate(100);
    AIModule& second = PressDuringAttack(first, Skill3);
    Pass(0.5f);
    // The copy must have a pivot on its own body. If it kept the first body's, the camera would
    // stay with the one that leaves.
    EXPECT_NE(second.HeadPivot, first.HeadPivot);
    EXPECT_EQ(second.SelectPivot, second.HeadPivot);
    ASSERT_TRUE(WaitFor([&] { return !second.IsSkillActive(); }, 5));
    EXPECT_EQ(second.SelectPivot, second.HeadPivot);
}

class VirezidStageTest : public StageTest {
protected:
    // With a copy in play, and the first body back in the pool.
    void SetUp() override {
        StageTest::SetUp();
        UseTeam({"CH_virezid_01", "CH_noa_01"}, 30);
        ASSERT_TRUE(Enter("stage_main_01_01"));
        Battle().ToForceAutoOff();
        Pass(1);
        // Raises the monsters' values while the set-up fights. The same amounts are taken off
        // again at the end, so a test begins with them as they were.
        for (AIModule* monster : LiveMonsters()) monster->BuffValue(1, 1, 1);
        first = &dynamic_cast<VirezidUnit&>(Hero(0));
        ASSERT_NE(&PressDuringAttack(*first, Skill2), first) << Situation();
        EXPECT_EQ(LitSlots(), 1);
        ASSERT_TRUE(WaitFor([&] { return !first->Active(); }, 5));
        // One light went out with the ego in use and is back now that the first body has returned.
        EXPECT_EQ(LitSlots(), 2);
        for (AIModule* monster : LiveMonsters()) monster->BuffValue(-1, -1, -1);
    }

    static int LitSlots() {
        const auto* gauge = World::Current().FindComponent<SimpleStackCustomUI>();
        // -1 stands for having no gauge, so that it cannot be mistaken for a gauge with nothing
        // lit.
        return gauge ? std::ranges::count_if(gauge->_activeArray, &Object::ActiveInHierarchy) : -1;
    }

    // The pips at the button of her special, and how many are lit.
    static std::pair<int, int> Shards() {
        std::pair<int, int> shards;
        // Goes through what lies beside the original pip. Active children with its name count as
        // pips, and one whose first child is active counts as lit.
        for (const Object* pip :
             Battle().SkillButtonController()->GetSkillButton(Skill4)->_originStack->Parent()->Children()) {
            shards.first += pip->ActiveSelf() && pip->Name().starts_with("originStack");
            shards.second +=
                pip->ActiveSelf() && !pip->Children().empty() && pip->Children()[0]->ActiveSelf();
        }
        return shards;
    }

    // Points to the body that the stage made. During the tests it waits in the pool, and
    // first->This() is the copy in play.
    VirezidUnit* first = nullptr;
};

TEST_F(VirezidStageTest, ACopyIsSwappedOutAndInAndWinsOnAutomaticPlay) {
    AIModule& copy = first->This();
    // Six pips are shown, and the one that is lit was earned by the Skill2 pressed in SetUp.
    EXPECT_EQ(Shards(), std::pair(6, 1));
    ASSERT_TRUE(Battle().SelectCharacterSwap(1, true));
    ASSERT_TRUE(WaitFor([&] { return !copy.Active(); }, 5));
    EXPECT_EQ(Shards(), std::pair(0, 0)) << "the other hero has none";
    EXPECT_EQ(first->EgosLeft(), 2);
    ASSERT_TRUE(Battle().SelectCharacterSwap(0, true));
    // The copy that left is the one that returns, not the body the stage was entered with.
    EXPECT_EQ(Battle().SelectModule(), &copy);
    EXPECT_EQ(Shards(), std::pair(6, 1));
    Battle().AutoButtonController()->AutoButtonClick();
    EXPECT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
}

TEST_F(VirezidStageTest, ACopyThatIsPickedAgainWhileItFadesStaysOnTheField) {
    AIModule& copy = first->This();
    Battle().ChangeNextSelectCharacter();
    // At 0.3 seconds she is still fading. The two seconds that follow give the old fade time to
    // end, and it must not take her off the field then.
    Pass(0.3f);
    Battle().ChangeNextSelectCharacter();
    Pass(2);
    EXPECT_EQ(Battle().SelectModule(), &copy);
    EXPECT_TRUE(copy.isActive());
}

TEST_F(VirezidStageTest, ASkillThatIsOrderedWhileSheFadesEndsWhenSheIsGone) {
    AIModule& copy = first->This();
    // Pays for the special that is ordered below while she fades.
    first->AddSkillCount(2);
    ASSERT_TRUE(Battle().SelectCharacterSwap(1, true));
    copy.SkillButtonInputDown(Skill4, true);
    ASSERT_TRUE(WaitFor([&] { return !copy.Active(); }, 5));
    // She must not leave the field in the middle of a skill, or she would come back still caught
    // in it.
    EXPECT_EQ(copy.GetCharacterState(), Idle);
}

TEST_F(VirezidStageTest, ACopyWalksOnWhenAutomaticPlayIsSwitchedOn) {
    Battle().AutoButtonController()->AutoButtonClick();
    EXPECT_EQ(PlayToTheEnd(), ResultType::Victory) << Situation();
}

TEST_F(VirezidStageTest, ABodyThatLeftDuringATimeStopFallsAsUsualAfterwards) {
    AIModule& hurried = Hero(0);
    for (AIModule* monster : LiveMonsters()) monster->BuffValue(1, 1, 1);
    Battle().TheWorldPointChange(1e6f);
    Battle().TheWorldEvent();
    ASSERT_TRUE(WaitFor([&] { return hurried.PhysicalAccelerationCorrection > 100; }, 5));
    // The body leaves while its acceleration is still raised by the time stop, so it is off the
    // field when the stop ends.
    ASSERT_NE(&PressDuringAttack(hurried, Dash), &hurried);
    ASSERT_TRUE(WaitFor([] { return !Battle().ActiveTheWorldEvent() && Battle().TimeScale() == 1; }, 30));

    // A blow may keep her from one of them.
    for (int press = 0; press < 8 && &Hero(0) != &hurried; ++press) {
        Pass(4);
        PressDuringAttack(Hero(0), press % 2 == 0 ? Dash : Skill3);
    }
    ASSERT_EQ(&Hero(0), &hurried);
    EXPECT_EQ(hurried.PhysicalAccelerationCorrection, 1);
}

TEST_F(VirezidStageTest, WhateverIsPressedOneBodyIsLeftAndTheOthersAreBack) {
    // Nobody on the team may fall during the random presses, since a death would end the run
    // early.
    for (AIModule* hero : Battle().PlayerArray()) hero->NeverDie = true;
    constexpr std::array slots{Skill1, Skill2, Skill3, Skill4, Dash};
    for (int press = 1; press <= 150; ++press) {
        AIModule& played = *Battle().SelectModule();
        played.SetDPByRate(100);
        // Full DP and cleared cooldowns keep orders from being refused, so the presses lead to as
        // many changes of body as possible.
        for (const auto& [slot, skill] : played.SkillInventory()) skill->CoolTimeClear();
        // The upper bound has to be exclusive here, as the indexes of the five slots run from 0 to
        // 4.
        const CharacterState slot = slots[Random::Range(0, 5)];
        played.SkillButtonInputDown(slot);
        played.SkillButtonInputUp(slot);
        Pass(Random::Range(0.05f, 0.4f));
        // At every 25th press the other hero is brought in, unless he is still on the field. With
        // a team of two, 1 minus the index is the other one.
        if (press % 25 == 0 && !Hero(1 - played.Index()).Active())
            Battle().SelectCharacterSwap(1 - played.Index(), true);
    }
    for (AIModule* monster : LiveMonsters()) monster->BuffValue(1, 1, 1);
    Pass(5);
    Battle().SelectCharacterSwap(0, true);
    Pass(1);
    EXPECT_EQ(first->EgosLeft(), 2);
    // However wild the run was, one body remains to be found and the spares are back in the pool.
    EXPECT_THAT(World::Current().FindComponents<VirezidUnit>(), testing::ElementsAre(&Hero(0)));
    EXPECT_TRUE(Hero(0).isActive() && !Hero(0).PerfectDefense() && !Hero(0).IsSkillActive()) << Situation();
    EXPECT_TRUE(Hero(0).GetInChildren<Figure>(false));
}

TEST_F(VirezidStageTest, WhenACopyFallsSheIsOutOfTheBattle) {
    int deaths = 0;
    first->OnDeathEvent.Add([&](AIModule&) { ++deaths; });
    AIModule& copy = first->This();
    // The dash brings out another body, and that one is killed. Whoever listens at the first body
    // hears of one death, although several bodies fall.
    PressDuringAttack(copy, Dash).Death();
    EXPECT_EQ(deaths, 1);
    EXPECT_TRUE(first->IsDead() && copy.IsDead());
    EXPECT_EQ(Battle().SelectModule(), &Hero(1));
    // None of her bodies can be chosen any more, so the death of the other hero ends the battle in
    // defeat.
    EXPECT_FALSE(Battle().SelectCharacterSwap(0, true));
    Kill(Hero(1));
    EXPECT_EQ(PlayToTheEnd(), ResultType::Defeat);
}

}  // namespace
