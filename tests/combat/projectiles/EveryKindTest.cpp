/*
 * Fires every listed kind of projectile at a hero and checks that it hits as often as it should
 * and then returns to its pool. The table names the shooter and skill that produce each kind. The
 * first test fires the same copy twice, fresh and used, to catch state left over from the first
 * flight. The second fires in waves while the shooter or the target disappears, then compares the
 * number of copies and looks for each one in its pool. Both build their scene with FillRange,
 * which replaces whatever was destroyed.
 */
#include "ShootingRange.h"

#include "combat/visuals/IndicatorObject.h"
#include "engine/object/ComponentClass.h"
#include "tables/battle/Skill_Hit_Table.h"

namespace {

struct ShotCase {
    // Compared with the class name of the shot and also used as the test's name, so it has to be
    // unique in the table and a plain identifier.
    const char* kind;
    const char* shooter;
    // The word pack is special: the shot then comes from the infinity pack named in the last
    // field.
    const char* skill;
    // How often one shot hits a hero who stands straight ahead.
    int fewestHits, mostHits;
    float distance = 4;
    // Picks the entry of the skill's hit table, for skills that fire more than one kind.
    int hit = 0;
    Consts::INFINITY_PACK_TYPE pack{};
};

using enum Consts::INFINITY_PACK_TYPE;
// A row gives kind, shooter, skill, fewest and most hits, then what differs from the defaults. The
// beam must hit exactly four times from 5 units away, while 0, 0 stands for kinds that must not
// hit the hero at all. To set a later field, the ones before it have to be written out, as in 4,
// 1.
const ShotCase ShotCases[] = {
    {"HorizontalProjectile", "kkaebibul", "normal", 1, 1},
    {"ArrowProjectile", "salbul", "normal", 1, 1},
    {"LookAtProjectile", "salbul", "aimed", 1, 1},
    {"MultiShotProjectile", "salbul", "fan", 1, 1},
    {"HorizontalChargeProjectile", "salbul", "charged", 1, 1},
    {"HorizontalCurveProjectile", "salbul", "crescent", 1, 1},
    {"GuidedLerpProjectile", "salbul", "homing", 1, 1},
    {"MultiProjectile", "salbul", "volley", 1, 4},
    {"IntervalProjectile", "salbul", "hail", 1, 6},
    {"AreaHitProjectile", "salbul", "hunt", 0, 0},
    {"ParabolaProjectile", "hwayakbul", "normal", 1, 1},
    {"RandomParabolaProjectile", "hwayakbul", "stray", 1, 1},
    {"ParabolaAreaProjectile", "hwayakbul", "pot", 5, 5},
    {"FixedParabolaProjectile", "hwayakbul", "lob", 1, 1},
    {"VerticalProjectile", "hwayakbul", "mortar", 1, 1},
    {"CircleParabolaProjectile", "hwayakbul", "wheel", 1, 1},
    {"MeteorProjectile", "hwayakbul", "meteor", 1, 1},
    {"ReactionProjectile", "hwayakbul", "trap", 0, 0},
    {"StageProjectile", "hwayakbul", "rain", 1, 3},
    {"HitScanProjectile", "beongaebul", "normal", 1, 1},
    {"LineProjectile", "beongaebul", "arc", 1, 1},
    {"BeamProjectile", "beongaebul", "beam", 4, 4, 5},
    {"ContinueMoveProjectile", "beongaebul", "whirl", 2, 2},
    {"BlackHoleShootProjectile", "beongaebul", "hole", 0, 0},
    {"StaticProjectile", "beongaebul", "clap", 1, 1},
    {"WaitProjectile", "beongaebul", "thunder", 1, 1},
    {"AnimationProjectile", "beongaebul", "claw", 1, 1},
    {"SeonangNameBranchProjectile", "geumjulbul", "normal", 1, 1},
    {"AreaProjectile", "geumjulbul", "curse", 3, 3},
    {"JangseunggwiActiveDDProjectile", "geumjulbul", "doom", 0, 1},
    {"AreaShieldProjectile", "geumjulbul", "ward", 0, 0},
    {"ParticleVelocityProjectile", "geumjulbul", "ward", 0, 0, 4, 1},
    {"CharmProjectile", "geumjulbul", "rite", 0, 0},
    {"StartEndParticleProjectile", "geumjulbul", "rite", 0, 0, 4, 1},
    {"ContinueProjectile", "seonangnamu", "leaves", 6, 6},
    {"HorizontalReactionActiveProjectile", "hwayakbul", "fuse", 1, 1},
    {"HorizontalPenetrateProjectile", "seadragon", "activeA", 1, 1},
    {"HorizontalWaitExplosionProjectile", "seadragon", "activeB", 2, 2},
    {"PreviewContinueProjectile", "seadragon", "activeC", 5, 5},
    {"VoidProjectile", "salbul", "pack", 2, 3, 4, 0, Void},
    {"ChainProjectile", "salbul", "pack", 1, 1, 4, 0, Chain},
    {"BombingProjectile", "salbul", "pack", 1, 1, 4, 0, Bombing},
    {"VaruvaProjectile", "salbul", "pack", 1, 1, 4, 0, Chase},
};

class EveryKind : public ShootingRange, public testing::WithParamInterface<ShotCase> {
protected:
    // Can be called again at any time: it creates whoever is gone and wakes whoever was merely
    // switched off.
    void FillRange() {
        const ShotCase& shot = GetParam();
        // A destroyed character reads as empty here, so a new one takes its place. The pack is
        // added along with it and is not stacked on a shooter who is still there.
        if (!shooter) {
            shooter = &Shooter(shot.shooter);
            if (shot.skill == std::string("pack")) shooter->AddInfinityPack(shot.pack, 0);
        }
        if (!target) target = &Target({0, 0, shot.distance});
        shooter->GetObject().SetActive(true);
        target->GetObject().SetActive(true);
        battle->SetSelectModule(target);
        target->SetAiState(AiState::Hold);
        Frames(1);
    }

    void Shoot() const { Fire(*shooter, GetParam().skill, target, GetParam().hit); }

    // Empties a pool and fills it again.
    std::vector<ProjectileBase*> Idle(const std::string& key) const {
        auto& pool = battle->CombatPool().ProjectileCashPool;
        std::vector<ProjectileBase*> idle;
        while (pool.IsExistCach(key)) idle.push_back(pool.GetObject(key));
        // Put back after the pool is empty, for a copy returned inside the loop above would be
        // handed out again without end.
        for (ProjectileBase* copy : idle) pool.DisposeObject(key, copy);
        return idle;
    }

    Ref<AIUnit> shooter, target;
};

TEST_P(EveryKind, HitsAsItShouldFromAFreshCopyAndFromAUsedOne) {
    FillRange();
    // The pool files its copies under the name of the prefab, which stands in the hit table.
    const std::string key =
        SkillOf(*shooter, GetParam().skill).GetSkillHitTableData(0, GetParam().hit)->projectile_prefab;
    for (int round = 0; round < 2; ++round) {
        hits.clear();
        Shoot();
        // Must stop here if nothing was fired, as the next line takes the first shot.
        ASSERT_FALSE(Out().empty());
        const ProjectileBase* shot = Out().front();
        EXPECT_EQ(shot->Class().Name(), GetParam().kind);
        ASSERT_TRUE(AllComeBack());
        EXPECT_GE(hits[target], GetParam().fewestHits) << "round " << round;
        EXPECT_LE(hits[target], GetParam().mostHits) << "round " << round;
        // Destroys the other idle copies, which leaves the one just used for the second round.
        for (ProjectileBase* copy : Idle(key))
            if (copy != shot) copy->GetObject().DestroyNow();
    }
}

TEST_P(EveryKind, ComesBackOnceWhateverBecomesOfShooterAndTarget) {
    std::size_t copies = 0;
    for (int wave = 0; wave < 10; ++wave) {
        FillRange();
        for (int shot = 0; shot < 10; ++shot) Shoot();
        // The first wave runs undisturbed and sets the number of copies that ten shots need.
        if (wave > 0) {
            // Up to 20 frames pass first, so the loss falls at different moments of the flight.
            Frames(Random::Range(0, 20));
            // Odd waves lose the shooter and even ones the target; every third wave switches it
            // off instead of destroying it. Wave 3 switches the shooter off, wave 4 destroys the
            // target.
            Object& leaver = (wave % 2 ? shooter : target)->GetObject();
            if (wave % 3 == 0)
                leaver.SetActive(false);
            else
                leaver.DestroyNow();
        }
        ASSERT_TRUE(AllComeBack()) << "wave " << wave;
        Pass(0.4f);
        if (wave == 0) copies = Copies().size() + Copies<IndicatorObject>().size();
    }

    // The same number as after the first wave means that later shots reused old copies and none
    // was lost.
    EXPECT_EQ(Copies().size() + Copies<IndicatorObject>().size(), copies);
    for (const IndicatorObject* indicator : Copies<IndicatorObject>()) EXPECT_FALSE(indicator->ActiveSelf());
    for (ProjectileBase* copy : Copies()) {
        // A projectile that sits inside another returns together with it and must not be in the
        // pool by itself. Any other must be there exactly once, as a copy returned twice could be
        // given to two shots.
        const bool isPartOfAnother = copy->GetObject().Parent()->Get<ProjectileBase>();
        if (!copy->Key().empty())
            EXPECT_EQ(std::ranges::count(Idle(copy->Key()), copy), isPartOfAnother ? 0 : 1);
    }
}

// Names each test after its kind, so a failure shows at once which projectile it was.
INSTANTIATE_TEST_SUITE_P(Projectiles, EveryKind, testing::ValuesIn(ShotCases),
                         [](const auto& test) { return test.param.kind; });

}  // namespace
