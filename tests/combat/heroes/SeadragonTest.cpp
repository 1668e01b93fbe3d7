/*
 * Plays a whole boss raid on a real stage. The boss fights in two phases: it dives when its hit
 * points fall to six tenths, stays away while spouts strike, and comes up at the reef with other
 * skills once the team is there. Tests push it along by setting hit points and DP directly, or by
 * moving the hero, and then wait for the state that should follow. The boss is held in one shared
 * reference, which is filled anew on each entry to the stage.
 */
#include "combat/heroes/seadragon/SeadragonUnit.h"

#include "combat/battle/hud/PlayerBoxBoss.h"
#include "combat/projectiles/PreviewContinueProjectile.h"
#include "combat/skills/AISkill.h"
#include "combat/skills/SkillData.h"
#include "combat/visuals/EventControllerNavigationArrow.h"
#include "core/QNPlayerPrefs.h"
#include "state/ranking/BossInfo.h"
#include "state/stats/RuntimeStat.h"
#include "support/game/StageTest.h"

namespace {

class SeadragonTest : public StageTest {
protected:
    using enum CharacterState;

    // A hero on automatic play who neither dies nor hurts the boss much.
    void BeginRaid() {
        UseTeam({"CH_noa_01"}, 1);
        State().EnterStageTid = "instance_total";
        QNPlayerPrefs::SetInt(CombatControllerBase::AutoPreference, ToInt(AutoControllState::AllAuto));
        // A failed ASSERT leaves only this function, so callers wrap it in ASSERT_NO_FATAL_FAILURE
        // to stop the test as well.
        ASSERT_TRUE(Open("r_boss_raid_01"));
        Hero(0).NeverDie = true;
        Hero(0).SuperArmorActive();
        // The single = is meant: each poll stores what it finds, and the wait ends once there is a
        // boss.
        ASSERT_TRUE(WaitFor([&] { return boss = World::Current().FindComponent<SeadragonUnit>(); }, 20));
    }

    std::vector<CharacterState> Usable() const {
        // Skill7, the dive, is among the candidates so that the tests also notice if it is ever
        // enabled as an ordinary choice.
        std::vector<CharacterState> slots{Skill1, Skill2, Skill3, Skill4, Skill5, Skill7};
        std::erase_if(slots,
                      [&](auto slot) { return !boss->GetSkillData(slot)->SkillUseData.SkillEnable(); });
        return slots;
    }
    bool IsDiving() const { return boss->GetCharacterState() == Skill7; }
    static bool IsShown(std::string_view name) { return World::Current().Find(name); }
    static bool IsSpouting() { return World::Current().FindComponent<PreviewContinueProjectile>(); }

    Ref<SeadragonUnit> boss;
};

TEST_F(SeadragonTest, ItDivesAtSixTenthsAndComesUpAtTheReefOnceTheTeamIsThere) {
    ASSERT_NO_FATAL_FAILURE(BeginRaid());
    EXPECT_THAT(Usable(), testing::ElementsAre(Skill1, Skill2));
    EXPECT_TRUE(WaitFor([&] { return boss->HitPointWeight() < 1; }, 10)) << Situation();

    // Neither a stagger nor a silence loses the dive.
    boss->SetDPByRate(0);
    Pass(0.5f);
    boss->SetCurrentHitPoint(0.6f * boss->MaxHitPoint());
    Pass(2);
    // The hit points are low enough by now, but DP at zero has staggered the boss, and that holds
    // the dive back.
    EXPECT_FALSE(IsDiving());
    boss->BuffValue(0, 0, 1);
    boss->AllRemoveBuff();
    Pass(1.5f);
    EXPECT_FALSE(IsDiving());
    // Takes back the 1 added above. The dive was only put off, so it has to come within a second.
    boss->BuffValue(0, 0, -1);
    ASSERT_TRUE(WaitFor([&] { return IsDiving(); }, 1));
    EXPECT_TRUE(boss->PerfectDefense());
    EXPECT_FALSE(Hero(0).IsMainTargetLive());
    EXPECT_EQ(Battle().AutoControllMode(), AutoControllState::AllAuto);

    Pass(2.5f);
    // While it is under water the boss is parked far above the stage, so a great height means that
    // it is away.
    EXPECT_GT(boss->Position().y, 9999);
    ASSERT_TRUE(IsSpouting());
    EXPECT_TRUE(World::Current().FindComponent<PreviewContinueProjectile>()->ExplosionSoundPlay())
        << "no unit is heard in its place";
    EXPECT_EQ(World::Current().FindComponent<AISkill>()->Level(), boss->Level());
    ASSERT_TRUE(WaitFor([&] { return boss->Phase() == 1; }, 15)) << Situation();
    // The reef begins beyond x = 24. The hero must have walked there by himself on automatic play
    // before the boss came up.
    EXPECT_GT(Hero(0).Position().x, 24);
    EXPECT_LT(glm::distance(boss->Position(), {35, 0, 1}), 0.5f);
    EXPECT_THAT(Usable(), testing::ElementsAre(Skill3, Skill4, Skill5));
    Pass(2.3f);
    // It is still protected 2.3 seconds after coming up. The hit points noted next must then fall,
    // which shows that the protection ends.
    EXPECT_TRUE(boss->PerfectDefense());
    const float hp = boss->CurrentHitPoint();
    EXPECT_TRUE(WaitFor([&] { return boss->CurrentHitPoint() < hp; }, 8)) << Situation();

    EXPECT_FALSE(IsShown("phase2_hide"));
    const auto divesAgain = [&] {
        // DP is filled up at every poll, since a stagger would delay the dive and spoil the
        // timing.
        boss->SetDPByRate(100);
        return IsDiving();
    };
    // The two waits together say that the next dive comes between 20 and 30 seconds from here.
    EXPECT_FALSE(WaitFor(divesAgain, 20));
    ASSERT_TRUE(WaitFor(divesAgain, 10));
    Pass(6);
    EXPECT_GT(boss->Position().y, 9999);
    Pass(1.5f);
    EXPECT_LT(boss->Position().y, 1);
    EXPECT_TRUE(IsShown("phase2_hide"));
}

TEST_F(SeadragonTest, ItKeepsTheWoundsOfEarlierTeamsAndItsBodyStays) {
    // The wounds have to be in the state before the stage opens, because the boss takes them over
    // as it appears. It then starts at the reef, without a dive and without protection.
    State().TotalInfo.Damage = 50000;
    State().TotalInfo.Dp = 40;
    ASSERT_NO_FATAL_FAILURE(BeginRaid());
    EXPECT_EQ(boss->MaxHitPoint() - boss->CurrentHitPoint(), 50000);
    EXPECT_EQ(boss->CurrentDp(), 40);
    EXPECT_FALSE(boss->PerfectDefense());
    EXPECT_THAT(Usable(), testing::ElementsAre(Skill3, Skill4, Skill5));
    EXPECT_GT(std::min(boss->Position().x, Hero(0).Position().x), 24) << Situation();

    boss->BuffValue(0, 1, 1);
    // Again two waits enclose a moment: the spouts begin after 5 seconds but before 7.
    EXPECT_FALSE(WaitFor(IsSpouting, 5));
    ASSERT_TRUE(WaitFor(IsSpouting, 2));
    boss->SetDPByRate(0);
    EXPECT_TRUE(WaitFor([] { return !IsSpouting(); }, 1.5f)) << "a stagger stills the spouts";

    ASSERT_TRUE(World::Current().FindComponent<PlayerBoxBoss>());
    Kill(*boss);
    EXPECT_TRUE(WaitFor([] { return !World::Current().FindComponent<PlayerBoxBoss>(); }, 10));
    EXPECT_EQ(Script().Result(), ResultType::Victory);
    // The boss's bar goes away after the victory, but the boss itself has to stay in the scene.
    EXPECT_TRUE(boss->ActiveInHierarchy());
}

TEST_F(SeadragonTest, ATeamThatNeverCrossesRunsOutOfTimeAndTheNextBeginsAtTheReef) {
    // Goes through the normal entrance, unlike BeginRaid, so the damage done by one team can reach
    // the next by way of the session.
    const auto enterWith = [&](const std::string& hero) {
        UseTeam({hero}, 1);
        return Enter("instance_total") &&
               WaitFor([&] { return boss = World::Current().FindComponent<SeadragonUnit>(); }, 20);
    };
    ASSERT_TRUE(Await(Session().RequestTotalGetData(Consts::LEADERBOARDID::Total)));
    ASSERT_TRUE(enterWith("CH_noa_01"));
    // Without automatic play nobody walks to the reef, and the time runs out while the boss is
    // wounded.
    Battle().ToForceAutoOff();
    Pass(2);
    boss->SetCurrentHitPoint(boss->MaxHitPoint() / 2);
    EXPECT_EQ(PlayToTheEnd(), ResultType::TimeOut) << Situation();

    ASSERT_TRUE(enterWith("CH_canna_01"));
    // The second team meets the boss with the half that the first has left, and already stands at
    // the reef.
    EXPECT_NEAR(boss->HitPointWeight(), 0.5f, 0.01f);
    EXPECT_GT(Hero(0).Position().x, 24);
    EXPECT_TRUE(WaitFor([] { return Battle().CanUseController(); }, 1));
}

TEST_F(SeadragonTest, ATeamThatCrossesTooEarlyFindsItAllTheSame) {
    ASSERT_NO_FATAL_FAILURE(BeginRaid());
    Hero(0).Teleport({27, 0, 0});
    ASSERT_TRUE(WaitFor([&] { return boss->HitPointWeight() < 1; }, 20)) << Situation();
    boss->SetCurrentHitPoint(boss->MaxHitPoint() / 2);
    // Five seconds are enough here, where the ordinary crossing is given fifteen.
    ASSERT_TRUE(WaitFor([&] { return boss->Phase() == 1; }, 5)) << "there is nobody to wait for";
    const float hp = boss->CurrentHitPoint();
    EXPECT_TRUE(WaitFor([&] { return boss->CurrentHitPoint() < hp; }, 20)) << Situation();
}

TEST_F(SeadragonTest, ItWaitsUnderWaterForATeamThatHasOnlySeenTheReefBefore) {
    ASSERT_NO_FATAL_FAILURE(BeginRaid());
    Battle().ToForceAutoOff();
    Hero(0).Teleport({27, 0, 0});
    Pass(1);
    // He has been at the reef and come back. The earlier visit mustn't count once the boss dives.
    Hero(0).Teleport({-4, 0, -1});
    Pass(1);
    boss->SetCurrentHitPoint(boss->MaxHitPoint() / 2);
    ASSERT_TRUE(WaitFor([&] { return IsDiving(); }, 5)) << Situation();
    Battle().WaitNoneCombat();
    Pass(8);
    // Eight seconds later it is still away, and only the hero's return to the reef brings it up.
    EXPECT_GT(boss->Position().y, 9999);
    const auto& arrow = *World::Current().FindComponent<EventControllerNavigationArrow>(true);
    ASSERT_TRUE(arrow.TargetTrans());
    EXPECT_EQ(arrow.TargetTrans()->Position().x, 31) << "it leads to the reef";
    Hero(0).Teleport({27, 0, 0});
    EXPECT_TRUE(WaitFor([&] { return boss->Phase() == 1; }, 3));

    // BeginRaid has made him undying, which has to be undone before he is killed.
    Hero(0).NeverDie = false;
    Kill(Hero(0));
    EXPECT_FALSE(Battle().FindNearestMonster()) << "there is nowhere left to go";
}

}  // namespace
