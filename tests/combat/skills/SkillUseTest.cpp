/*
 * Plays skills through the buttons, the AI or animation events and checks what units do over time.
 * Most tests place a hero with Played, press a slot with Tap and let time pass, then look at the
 * animator's state, the DP, the hit points or the active skill. WaitFor returns false when its
 * time runs out, so expecting false from it means that nothing happened for that long. Tests that
 * go through several units switch each one off before the next, since they all share one arena.
 */
#include "combat/skills/SkillTest.h"

#include "combat/figures/Figure.h"
#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/skills/AISkill.h"
#include "combat/visuals/IndicatorObject.h"
#include "support/TestLog.h"
#include "tables/TableManager.h"
#include "tables/battle/Buff_Table.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"
#include "tables/heroes/Character_PC_Table.h"

#include <set>

namespace {

using SkillUseTest = SkillTest;

TEST_F(SkillUseTest, EveryUnitPlaysEveryStepOfItsSkillsAndComesToRest) {
    for (const CharacterTableExtension* row :
         TableManager::Instance()->CharacterTableCombiner().GetDataArray()) {
        if (row->prefab_name.empty()) continue;  // a drone, which its hero brings along
        AIUnit& unit = Played(row->tid);
        for (const auto& [slot, skill] : unit.SkillInventory()) {
            // These two take no time.
            const std::string& name = skill->SkillName();
            const bool isInstant =
                name == "CH_budle_01_skill_dash_01" || name == "CH_shion_01_skill_activeB_01";
            if (slot == Passive || isInstant) continue;
            SCOPED_TRACE(skill->SkillName());
            // DP and cooldown are restored before each skill, or the ones used earlier in the loop
            // could keep it from starting.
            unit.SetDPByRate(100);
            skill->CoolTimeClear();
            Tap(unit, slot);
            // Skills without a cast play no step; their heroes' own tests show what they do.
            if (!unit.IsSkillPlay() && dynamic_cast<NoCastUnit*>(&unit)) continue;
            ASSERT_TRUE(unit.IsSkillPlay());
            // The condition is also what drives the combo: while steps are left it taps again, and
            // it holds once the unit has stopped playing.
            EXPECT_TRUE(WaitFor([&] {
                if (!skill->LastCombo() && unit.IsSkillPlay()) Tap(unit, slot);
                return !unit.IsSkillPlay();
            }));
            EXPECT_EQ(skill->PrograssIndex, 0);
            if (name == "MN_seadragon_01_skill_activeD_01") Pass(1);  // its grace after a dive
            EXPECT_FALSE(unit.PerfectDefense());
        }
        unit.SetActive(false);
    }
}

// The second tap comes while the first step is still running and is kept until the next may start.
// Without a third the combo ends, goes back to step 0 and counts as one use, not two.
TEST_F(SkillUseTest, AComboGoesOnWhileItIsPressedInTimeAndThenStartsOver) {
    AIUnit& hero = Played("CH_shion_01");
    const AIUnit& target = Dummy({0, 0, 1.5f});
    const SkillData& normal = *hero.GetSkillData(Skill1);
    Tap(hero, Skill1);
    Pass(0.1f);
    Tap(hero, Skill1);
    EXPECT_TRUE(WaitFor([&] { return StateOf(hero) == "CH_shion_01_skill_normal_02"; }, 1));
    EXPECT_LT(target.HitPointWeight(), 1);

    Pass(2);
    EXPECT_EQ(StateOf(hero), "Idle");
    EXPECT_EQ(normal.PrograssIndex, 0);
    EXPECT_EQ(normal.UseCount(), 1);
}

// One tap is enough to get to the third step.
TEST_F(SkillUseTest, LinkedStepsFollowByThemselves) {
    AIUnit& hero = Played("CH_noa_01");
    Tap(hero, Skill3);
    EXPECT_TRUE(WaitFor([&] { return StateOf(hero) == "CH_noa_01_skill_activeB_03"; }, 3));
}

TEST_F(SkillUseTest, ASkillNeedsItsDpAndItsStack) {
    AIUnit& hero = Played("CH_canna_01");
    const SkillData& skill = *hero.GetSkillData(Skill3);
    hero.SetDPByRate(0);
    Tap(hero, Skill3);
    EXPECT_FALSE(hero.IsSkillActive());

    hero.SetDPByRate(100);
    Tap(hero, Skill3);
    EXPECT_FLOAT_EQ(hero.CurrentDp(), hero.MaxDp() - skill.GetCostDP(hero));
    Pass(2);
    // With full DP again, the spent stack is the one thing left that can refuse the second use.
    hero.SetDPByRate(100);
    Tap(hero, Skill3);
    EXPECT_FALSE(hero.IsSkillActive());
}

// Each case starts Skill1, sets the cancel window by hand and presses another slot. A refused
// press leaves Skill1 active. Force gets Skill2 past a closed window, but it doesn't start Skill9.
// HitLag lets a dash through and no skill, while All lets a skill through.
TEST_F(SkillUseTest, TheRunningStepSaysWhatMayInterruptIt) {
    using enum SkillCancelState;
    const struct {
        SkillCancelState window;
        CharacterState slot;
        bool force, starts;
    } cases[] = {
        {SkillCancelState::None, Skill2, false, false},
        {SkillCancelState::None, Skill2, true, true},
        {SkillCancelState::None, CharacterState::Dash, false, false},
        {SkillCancelState::Dash, CharacterState::Dash, false, true},
        {SkillCancelState::Dash, Skill2, false, false},
        {All, Skill2, false, true},
        {AllWithMove, Skill2, false, true},
        {AllWithMove, CharacterState::Dash, false, true},
        {HitLag, Skill2, false, false},
        {HitLag, CharacterState::Dash, false, true},
        {All, Skill9, true, false},
    };
    for (const auto& [window, slot, force, starts] : cases) {
        AIUnit& hero = Played("CH_canna_01");
        Tap(hero, Skill1);
        // Set in the same frame as the tap, so the press below meets this window and not one that
        // the running step has opened.
        hero.SetSkillCancelState(window);
        hero.SkillButtonInputDown(slot, force);
        EXPECT_EQ(hero.CurrentActiveSkill(), starts ? slot : Skill1) << NameOf(window) << " " << NameOf(slot);
        hero.SetActive(false);
    }
}

TEST_F(SkillUseTest, DashesAndLungesCarryTheHeroTheirLength) {
    AIUnit& hero = Played("CH_shion_01");
    Tap(hero, CharacterState::Dash);
    Pass(1);
    // The position itself is taken as the length, which relies on the hero starting at z = 0 and
    // dashing along z. The lunge is measured from where the dash has ended.
    const float dashed = hero.Position().z;
    EXPECT_NEAR(dashed, battle->CombatOptionObject().AvoidLength, 0.2f);
    EXPECT_FALSE(hero.IsSkillActive());

    Tap(hero, Skill2);
    Pass(1);
    EXPECT_NEAR(hero.Position().z - dashed, 1, 0.1f);
}

TEST_F(SkillUseTest, NoBlowLandsOnAHeroWhoDashes) {
    const AIUnit& foe = Dummy({0, 0, 8});
    const std::set<std::string> others{"CH_budle_01", "CH_vedodudir_01"};  // sprint, block
    for (const auto& row : TableManager::Instance()->Character_PC_Table().DataArray()) {
        if (others.contains(row.tid)) continue;
        SCOPED_TRACE(row.tid);
        AIUnit& hero = Played(row.tid);
        // IsDodge returns true when the foe's blow lands, so it has to stay false during the dash.
        const auto lands = [&] { return hero.IsDodge(foe); };
        Tap(hero, CharacterState::Dash);
        Frames(1);
        // Without this a dash that didn't start would skip the loop below, and nothing would be
        // checked.
        ASSERT_TRUE(hero.IsSkillActive());
        for (; hero.IsSkillActive(); Frames(1)) EXPECT_FALSE(lands());
        // Once the dash is over the blow has to land again, which shows that the foe could have
        // hit at all.
        EXPECT_TRUE(WaitFor(lands, 1));
        hero.SetActive(false);
    }
}

// Holding the button starts the slow motion and no cast. The release ends the one and starts the
// other in the same frame.
TEST_F(SkillUseTest, AnAimedSkillWaitsForTheRelease) {
    AIUnit& hero = Played("CH_bangno_01");
    hero.SkillButtonInputDown(Skill4);
    Frames(3);
    EXPECT_TRUE(battle->ActiveTimeScaleEvent());
    EXPECT_FALSE(hero.IsSkillPlay());

    hero.SkillButtonInputUp(Skill4);
    EXPECT_FALSE(battle->ActiveTimeScaleEvent());
    EXPECT_TRUE(hero.IsSkillPlay());
}

TEST_F(SkillUseTest, AStunEndsTheAimAndItsSlowMotion) {
    AIUnit& hero = Played("CH_bangno_01");
    hero.SkillButtonInputDown(Skill4);
    Frames(3);
    ASSERT_TRUE(battle->ActiveTimeScaleEvent());
    hero.AddBuff(
        {.row = TableManager::Instance()->Buff_Table()["debuff_stun_01"], .source = &Dummy({5, 0, 5})});
    EXPECT_FALSE(battle->ActiveTimeScaleEvent());
    // The button is still held when the stun strikes. Its late release must not cast the skill
    // whose aim is already gone.
    hero.SkillButtonInputUp(Skill4);
    Frames(3);
    EXPECT_FALSE(hero.IsSkillActive());
}

// The state adds one to the armour count when it starts and has to take it back on each way out:
// running to its end, a forced idle, the unit switched off, or a cross-fade that bypasses the
// skill buttons. One left over would keep the hero armoured.
TEST_F(SkillUseTest, AStateGivesItsArmourBackHoweverItEnds) {
    const std::function<void(AIUnit&)> endings[] = {
        [](AIUnit&) { Pass(3); },
        [](AIUnit& hero) { hero.ForceChangeToIdle(); },
        [](AIUnit& hero) { hero.SetActive(false); },
        [](AIUnit& hero) { hero.CrossFade("CH_vadodiv_01_skill_activeA_01", 0.2f), Pass(3); },
    };
    for (const auto& end : endings) {
        AIUnit& hero = Played("CH_vadodiv_01");
        Tap(hero, Skill2);
        Pass(0.2f);
        // This shows that there is something to take back before the ending is tried.
        EXPECT_EQ(hero.GetsuperArmorCount(), 1);
        end(hero);
        Frames(2);
        EXPECT_EQ(hero.GetsuperArmorCount(), 0);
        hero.SetActive(false);
    }
}

TEST_F(SkillUseTest, ReplacingASkillKeepsTheWeightsAndChargesOnce) {
    AIUnit& hero = Played("CH_canna_01");
    const std::string name = hero.GetSkillData(Skill3)->SkillName();
    // A disabled skill has no part in the total, so what is read next is the weight of the others
    // alone. The new skill then adds its 7, and it can be used although the old one was disabled.
    hero.GetSkillData(Skill3)->SkillUseData.SetSkillEnable(false);
    const int others = hero.TotalWeight();
    hero.SkillAdd(Skill3, name, 7, 0, Consts::SKILL_ARG::none);
    EXPECT_EQ(hero.TotalWeight(), others + 7);

    Tap(hero, Skill3);
    // If the replaced skill were still listening as well, the cost would be taken twice.
    EXPECT_FLOAT_EQ(hero.CurrentDp(), hero.MaxDp() - hero.GetSkillData(Skill3)->GetCostDP(hero));
}

// The monster starts 7 away, so the hero's first lost hit points show that it has walked up and
// struck. After that blow it stays idle for at least 0.9 s and strikes again within the 4 s that
// follow.
TEST_F(SkillUseTest, AMonsterWalksUpToItsTargetAndPausesBetweenItsBlows) {
    AIUnit& hero = Played("CH_bangno_01");
    AIUnit& monster = Spawn("MN_kkaebi_01", {0, 0, 7});
    ASSERT_TRUE(WaitFor([&] { return hero.HitPointWeight() < 1; }));
    ASSERT_TRUE(WaitFor([&] { return !monster.IsSkillPlay(); }));
    EXPECT_FALSE(WaitFor([&] { return monster.IsSkillPlay(); }, 0.9f));
    EXPECT_TRUE(WaitFor([&] { return monster.IsSkillPlay(); }, 4));
}

// The wanted skill is set from the start, but the monster holds back for 4 s, although its target
// is near, until the state becomes Available. It then marks the order as Used.
TEST_F(SkillUseTest, AScriptedMonsterWaitsForItsOrder) {
    Played("CH_bangno_01");
    AIUnit& monster = Spawn("MN_kkaebi_01", {0, 0, 4});
    monster.UseAiEventController = true;
    monster.TargetUseSkillState = Skill2;
    EXPECT_FALSE(WaitFor([&] { return monster.IsSkillPlay(); }, 4));
    monster.SetUseSkillState(UseSkillState::Available);
    EXPECT_TRUE(WaitFor([&] { return StateOf(monster) == "MN_kkaebi_01_skill_smash_01"; }, 2));
    EXPECT_EQ(monster.GetUseSkillState(), UseSkillState::Used);
}

// Looks through all objects of the active scene and returns the first indicator that is shown, or
// null if there is none.
const IndicatorObject* ShownIndicator() {
    for (const Object* root : World::Current().ActiveScene().Roots())
        for (const auto* one : root->GetAllInChildren<IndicatorObject>())
            if (one->IsShown()) return one;
    return nullptr;
}

TEST_F(SkillUseTest, AnIndicatorFillsUntilTheBlowAndGoesWithItsState) {
    battle->InitializeIndicatorCache("CircleIndicator");
    AIUnit& monster = Dummy({0, 0, 0}, "MN_kkaebi_01");
    monster.SkillSelectAndActive(Skill2, false);
    Pass(0.55f);
    const IndicatorObject* indicator = ShownIndicator();
    ASSERT_TRUE(indicator);
    EXPECT_NEAR(indicator->Prograss(), 0.5f, 0.1f);
    monster.SetActive(false);
    // The pointer is read after the indicator has gone, so it has to be hidden and kept, not
    // destroyed.
    EXPECT_TRUE(WaitFor([&] { return !indicator->IsShown(); }, 2));
}

// One skill holds both actions: the roar is announced at 1 s, and 0.4 s later, before the shield,
// no indicator may be left.
TEST_F(SkillUseTest, NoIndicatorWarnsOfWhatAMonsterDoesForItself) {
    battle->InitializeIndicatorCache("CircleIndicator");
    AIUnit& haetae = Dummy({0, 0, 0}, "MN_haetae_01");
    haetae.SkillSelectAndActive(Skill3, false);
    Pass(1);
    EXPECT_TRUE(ShownIndicator()) << "it is about to roar";
    Pass(0.4f);
    EXPECT_FALSE(ShownIndicator()) << "it is about to shield itself";
}

TEST_F(SkillUseTest, ASummonDiesWithItsTimeOrItsMaster) {
    AIUnit& tree = Dummy({0, 0, 0}, "MN_seonangnamu_01");
    tree.SetLevel(30);
    EXPECT_TRUE(tree.GetSkillData(Skill4)->IsCoolTime()) << "it has nothing to heal yet";
    // Fires the hit event directly, without playing the skill, and gives the summon two frames to
    // appear. It returns the first living summon it finds, so the one before has to be dead by the
    // next call.
    const auto summon = [&] {
        tree.AnimationAttackActiveEvent("MN_seonangnamu_01_skill_wish_01_hit_01", {});
        Frames(2);
        for (const Object* root : world.ActiveScene().Roots())
            if (const auto* unit = root->Get<AIUnit>(); unit && unit->IsSummon && !unit->IsDead())
                return unit;
        return static_cast<const AIUnit*>(nullptr);
    };
    const AIUnit* first = summon();
    ASSERT_TRUE(first);
    EXPECT_NEAR(glm::length(first->Position()), 2.5f, 0.2f);
    EXPECT_EQ(first->Level(), 30);
    // The summon takes over the tree's level, and at level 30 it has more than twice the hit
    // points of its row.
    EXPECT_GT(first->CurrentHitPoint(), 2 * first->CharacterTableData()->hp);
    // It lives for 15 s. The second one is given no such time, so it can only have died with its
    // master.
    Pass(15.1f);
    EXPECT_TRUE(first->IsDead());

    const AIUnit* second = summon();
    tree.NeverDie = false;
    tree.Death();
    EXPECT_TRUE(second->IsDead());
}

// The trap is no unit and takes its side from the monster flag, which makes the hero its enemy.
// Until it has a table key it strikes nobody and logs an error. With one it strikes the hero and
// spares the monster, though both stand close by.
TEST_F(SkillUseTest, ATrapStrikesOnlyTheOtherSideAndNothingWithoutARow) {
    const AIUnit& hero = Played("CH_noa_01");
    const AIUnit& monster = Dummy({1, 0, 1});
    auto& trap = Object::Create("Trap").Add<AISkill>();
    const auto skill = std::make_shared<SkillData>("MN_haetae_01_skill_roar_01", 0, 10, Skill1, &trap);
    trap.SetIsMonsterSkill(true);
    EXPECT_EQ(trap.AnimationAttackActiveEvent(*skill, 0, 0, {}), 0);
    TestLog::ExpectError("casts nothing");

    trap.SetTableKey("MN_haetae_01");
    EXPECT_EQ(trap.AnimationAttackActiveEvent(*skill, 0, 0, {}), 1);
    EXPECT_LT(hero.HitPointWeight(), 1);
    EXPECT_EQ(monster.HitPointWeight(), 1);
}

// The three effects write to different values of one material. The flash fades within half a
// second, while the armour's glow stays if the unit's row asks for it.
TEST_F(SkillUseTest, FlashArmourAndDissolveLeaveEachOtherAlone) {
    AIUnit& hero = Played("CH_noa_01");
    const Figure& figure = *hero.GetInChildren<Figure>();
    const auto shown = [&](const char* name) { return figure.GetMaterial().Float(name); };
    hero.HitEffect();
    hero.SuperArmorActive();
    Frames(2);
    EXPECT_GT(shown("_HitLerp"), 0.2f);
    Pass(0.5f);
    EXPECT_EQ(shown("_HitLerp"), 0);
    EXPECT_EQ(shown("_SuperArmourLerp"), hero.CharacterTableData()->superarmor_display ? 1 : 0);

    std::string ends;
    hero.Dissolve(false, 1, [&] { ends += "out "; });
    Pass(0.5f);
    EXPECT_NEAR(shown("_DissolveLerp"), 0.5f, 0.1f);
    // This turns the first dissolve round halfway through its second. The callback of the first
    // still runs, and before that of the second, hence "out in ".
    hero.Dissolve(true, 1.5f, [&] { ends += "in "; });
    Pass(1);
    hero.Dissolve(false, 1, [&] { ends += "never"; });
    // A forced stop drops the callback of the running dissolve and leaves the figure whole, at 0.
    hero.ForceStopDissolve();
    Pass(2);
    EXPECT_EQ(ends, "out in ");
    EXPECT_EQ(shown("_DissolveLerp"), 0);
}

}  // namespace
