/*
 * Sets off the skills of single heroes and monsters and checks what their projectiles strike, how
 * often, and where they fly. A test puts units in the way, releases a shot through Strike, Use or
 * the battle's GetProjectile, lets time run with Pass or Frames, and then reads hit counts,
 * damage, stacks or positions. The counts sit in one map that the fixture shares with the
 * listeners on its counted units. They add up from shot to shot, so a later expectation includes
 * the earlier hits unless the test clears the map first.
 */
#include "../heroes/HeroTest.h"

#include "combat/projectiles/ProjectileBase.h"
#include "core/GameManager.h"
#include "engine/audio/AudioSystem.h"
#include "support/NotingSpeakers.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"
#include "tables/heroes/Character_PC_Table.h"

#include <map>

namespace {

class HeroShotsTest : public HeroTest {
protected:
    // The listener captures the fixture and adds one to the struck unit's entry each time its hit
    // event is raised.
    AIUnit& Counted(glm::vec3 position, const std::string& tid = "MN_kkaebi_01") {
        AIUnit& target = Target(position, tid);
        target.OnHitEvent.Add([this](AIModule& struck) { ++hits[&struck]; });
        return target;
    }

    // Reading with the index operator creates a missing entry at 0, so a unit that was never
    // struck can be compared without a check.
    std::map<const AIModule*, int> hits;
};

TEST_F(HeroShotsTest, ALanceGoesThroughEveryoneAndAFuseStopsAtTheFirst) {
    AIUnit &near = Counted({0, 0, 4}, "CH_noa_01"), &far = Counted({0, 0, 7}, "CH_noa_01");
    Strike(Dummy("MN_seadragon_01"), Skill2);
    Pass(1.5f);
    EXPECT_EQ(std::pair(hits[&near], hits[&far]), std::pair(1, 1));

    // The counts of the first shot are kept: near goes from 1 to 2 while far stays at 1. The
    // second shooter stands at z 2, in front of both.
    Strike(Dummy("MN_hwayakbul_01", {0, 0, 2}), Skill10);
    Pass(1.5f);
    EXPECT_EQ(std::pair(hits[&near], hits[&far]), std::pair(2, 1));
}

TEST_F(HeroShotsTest, EachShotOfANormalAttackIsHeardOnce) {
    std::vector<std::string> heard;
    AudioSystem::Current().speakers = std::make_unique<NotingSpeakers>(heard);
    for (const auto& row : TableManager::Instance()->Character_PC_Table().DataArray()) {
        // His hawk strikes along, and her whirlpool is heard at each turn.
        if (row.tid == "CH_sinsi_01" || row.tid == "CH_vodidere_01") continue;
        AIUnit& hero = Played(row.tid);
        Object& target = Target().GetObject();
        Frames(3);
        int shots = 0;
        std::string sound;
        for (const auto* hit : hero.GetSkillData(Skill1)->GetSkillTableData(0)->_hitData) {
            if (hit->projectile_prefab.empty()) continue;
            ++shots;
            // Cuts the name at its last underscore, so "x_fire_02" becomes "x_fire" and matches
            // sounds that differ only in their ending. A name without an underscore is kept whole,
            // because substr then gets npos. The last shooting row decides which sound is counted.
            sound = hit->attack_sound.substr(0, hit->attack_sound.rfind('_'));
        }
        // Drops what was heard while the hero and target were set up, so that the count belongs to
        // this attack alone.
        heard.clear();
        Use(hero, Skill1);
        Pass(1);
        if (shots > 0)
            EXPECT_EQ(std::ranges::count_if(heard, [&](const auto& one) { return one.starts_with(sound); }),
                      shots)
                << row.tid;
        // Both must go before the next row is played, or the next hero would find them still on
        // the field.
        target.DestroyNow();
        hero.GetObject().DestroyNow();
    }
}

TEST_F(HeroShotsTest, AFuseSetsOffATrap) {
    AIUnit& bystander = Counted({1.6f, 0, 2}, "CH_noa_01");
    AIUnit& shooter = Dummy("MN_hwayakbul_01");
    Strike(shooter, Skill8);
    Pass(0.5f);
    // Half a second after the first skill nothing has struck the bystander, so the one hit counted
    // later follows from the second skill.
    EXPECT_EQ(hits[&bystander], 0);
    Strike(shooter, Skill10);
    Pass(0.5f);
    EXPECT_EQ(hits[&bystander], 1);
}

TEST_F(HeroShotsTest, ZovursFieldOpensWithItsMainBlowAndSortsFriendFromFoe) {
    AIUnit& zovur = Hero("zovur");
    AIUnit &friendInside = Mate("noa", {-2, 0, 0}), &friendOutside = Mate("canna"),
           &enemy = Counted({0, 0, 3});
    // Measured in a statement of its own, so that the opening blow is over before the 0.7 seconds
    // it is compared with begin.
    const float first = DamageBy(zovur, enemy, [&] { Strike(zovur, Skill4); });
    EXPECT_GT(first, 3 * DamageBy(zovur, enemy, [] { Pass(0.7f); }));
    Pass(3);
    // Counts from the opening strike onwards, as nothing has cleared the map. The debuff below
    // still has one stack after these five hits.
    EXPECT_EQ(hits[&enemy], 5);
    EXPECT_EQ(Stacks(enemy, "debuff_zovur_special_01"), 1);
    EXPECT_EQ(Stacks(enemy, "buff_zovur_special_01"), 0);
    EXPECT_EQ(Stacks(zovur, "buff_zovur_special_01"), 1);
    EXPECT_EQ(Stacks(friendInside, "buff_zovur_special_01"), 1);
    EXPECT_EQ(Stacks(friendOutside, "buff_zovur_special_01"), 0);
}

TEST_F(HeroShotsTest, VedodudirsGateSlidesTheWaySheFaces) {
    AIUnit& vedodudir = Hero("vedodudir");
    AIUnit &ahead = Counted({5, 0, 0}), &aside = Counted({0, 0, 5});
    // A quarter turn about y makes her face along x, which puts the unit at x 5 ahead and the one
    // at z 5 beside her.
    vedodudir.SetRotation(Euler({0, 90, 0}));
    Strike(vedodudir, Skill2);
    EXPECT_EQ(hits[&ahead], 0);
    Pass(1);
    EXPECT_EQ(hits[&ahead], 2);
    EXPECT_EQ(hits[&aside], 0);
}

TEST_F(HeroShotsTest, AFeatherStrikesAlsoAtTheArenasTripleSpeedAndFewFramesASecond) {
    GameManager::Instance()->SetFrame(0);
    AIUnit& riza = Hero("riza");
    battle->TimeScaleManual(3, 3, 3);
    // The contact falls on another moment between two physics steps each time.
    AIUnit& target = Counted({0, 0, 3});
    constexpr int shots = 20;
    for (int shot = 0; shot < shots; ++shot) {
        // Moves the target out by 0.1 a shot, from 3 for the first to 4.9 for the twentieth.
        target.SetPosition({0, 0, 3 + 0.1f * static_cast<float>(shot)});
        Strike(riza, Skill1, 0, 1);
        Pass(1);
    }
    EXPECT_EQ(hits[&target], shots);
}

TEST_F(HeroShotsTest, ABoomerangStaysBetweenItsThrowerAndItsRange) {
    AIUnit& thrower = Hero("virezid");
    for (const float pace : {1.0f, 4.0f}) {
        Strike(thrower, Skill2);
        thrower.SetUnitTimeScale(pace);  // as when the time stop begins
        const ProjectileBase& blade = *world.FindComponent<ProjectileBase>();
        int turns = 0;
        // The frame shrinks as the pace grows, 0.1 seconds at pace 1 and 0.025 at pace 4, so each
        // step covers the same 0.1 seconds of the thrower's time.
        for (float before = 0.6f, way = 1; blade.IsOut(); Frames(1, 0.1f / pace)) {
            const glm::vec3 place = blade.GetTransform().Position();
            ASSERT_TRUE(place.z > -0.5f && place.z < 6 && place.y > 0.7f) << place.y << ", " << place.z;
            // A step of more than 0.01 against the current direction is a turn. Going from 5.0 to
            // 4.8 with way at 1 gives -0.2, so turns becomes 1 and way -1, and further steps back
            // no longer count. Three turns therefore mean out, back, out and back again.
            if ((place.z - std::exchange(before, place.z)) * way < -0.01f) way = ++turns % 2 ? -1 : 1;
        }
        EXPECT_EQ(turns, 3) << pace;
    }
}

TEST_F(HeroShotsTest, TheVoidBurstsOnlyAtItsHighestLevel) {
    AIUnit& hero = Hero("noa");
    AIUnit& beyond = Counted({0, 0, 8.5f});
    // The lower level has to go first: the count is not cleared, and the 1 expected at level 30
    // builds on the 0 before it.
    for (const int level : {0, 30}) {
        hero.AddInfinityPack(Consts::INFINITY_PACK_TYPE::Void, level);
        Strike(hero, Skill100);
        Pass(3);
        EXPECT_EQ(hits[&beyond], level == 30 ? 1 : 0);
    }
}

TEST_F(HeroShotsTest, VovaDrawsThoseItStrikesUntilItLeaves) {
    AIUnit& zoderura = Hero("zoderura");
    AIUnit &near = Counted({0, 0, 4}), &far = Counted({0, 0, 9});
    for (int shot = 1; shot <= 2; ++shot) {
        Strike(zoderura, Skill2);
        Pass(1);
        ASSERT_TRUE(near.MainTarget());
        // What draws the near unit is at z 2.5, short of the unit itself at 4. The far one at 9
        // gets no target.
        EXPECT_NEAR(near.MainTarget()->Position().z, 2.5f, 0.1f);
        EXPECT_FALSE(far.MainTarget());
        Pass(4.5f);
        EXPECT_THAT(near.MainTarget(), testing::AnyOf(nullptr, &zoderura));
        EXPECT_EQ(hits[&near], 5 * shot);
    }
}

TEST_F(HeroShotsTest, VovasStampsTakeTheSizeOfEachShotAnew) {
    AIUnit& zoderura = Hero("zoderura");
    const auto stampsAt = [&](float scale) {
        ProjectileBase& vova = *battle->GetProjectile(
            "PR_CH_zoderura_01_vova", {.skill = zoderura.GetSkillData(Skill2)->shared_from_this(),
                                       .shooter = &zoderura,
                                       .baseScale = glm::vec3(scale)});
        // The shot's own transform stays at 1, since the size asked for goes to its "Stamps"
        // child.
        EXPECT_EQ(vova.GetTransform().LocalScale(), glm::vec3(1));
        const float size = vova.GetObject().Find("Stamps")->GetTransform().LocalScale().x;
        // Gives the copy back to the pool, so that later shots can get one that has already been
        // scaled. If sizes were multiplied onto what a copy had, they would grow from 2 to 4 to 8
        // times the usual.
        vova.Dispose();
        return size;
    };
    const float usual = stampsAt(1);
    // More shots than the pool has copies.
    for (int shot = 0; shot < 12; ++shot) EXPECT_FLOAT_EQ(stampsAt(2), 2 * usual);
    EXPECT_FLOAT_EQ(stampsAt(1), usual);
}

TEST_F(HeroShotsTest, BirdsPeckAtEnemiesWhileTheyAreOverThem) {
    // Any step with four hit rows will do; these have no time between pecks.
    AIUnit& hero = Hero("virezid");
    AIUnit &inTheWay = Counted({0, 0, 4}), &aside = Counted({6, 0, 4});
    AIUnit& mate = Mate("noa", {0, 0, 2});
    const auto release = [&](const std::string& birds) {
        // Each release is counted from zero, which lets the two kinds of flock be compared.
        hits.clear();
        battle->GetProjectile(birds, {.skill = hero.GetSkillData(Skill3)->shared_from_this(),
                                      .shooter = &hero,
                                      .baseRotation = glm::quat(1, 0, 0, 0)});
        Pass(0.1f);
        EXPECT_EQ(hits[&inTheWay], 0);
        // The flock reaches the target after the first 0.1 seconds and must have passed by 0.85.
        // The next 0.1 seconds may add no peck, and the last 2.5 leave time for a flock that turns
        // round.
        Pass(0.75f);
        const int swept = hits[&inTheWay];
        Pass(0.1f);
        EXPECT_EQ(hits[&inTheWay], swept) << "the flock has gone by";
        Pass(2.5f);
        return hits[&inTheWay];
    };
    const int oneWay = release("PR_birds");
    EXPECT_GT(oneWay, 3);
    EXPECT_NEAR(release("PR_birds_return"), 2 * oneWay, 4);
    EXPECT_EQ(hits[&aside], 0);
    // The mate stands at z 2, on the way to the target at 4, so the birds pass over it as well.
    EXPECT_EQ(Lost(mate), 0);
}

}  // namespace
