#include "combat/figures/UnitAnimator.h"
#include "state/helpers/SkillHelpers.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Hit_Table.h"
#include "tables/battle/Skill_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"

namespace {

// Only a unit's class knows which buffs it needs and how long the lists of numbers in its rows must be. It
// says what it misses when it is set up, so every unit is set up here.
class ShippedUnitsTest : public ArenaTest {
protected:
    void ExpectNoComplaint(const std::string& tid) {
        AIUnit& unit = Spawn(tid);
        unit.SetActive(false);
        EXPECT_THAT(TestLog::TakeErrors(), testing::IsEmpty()) << tid;
        if (const auto* animator = unit.Get<UnitAnimator>())
            for (const auto& [step, settings] : animator->steps)
                EXPECT_TRUE(std::ranges::any_of(
                    animator->controller->Plan().layers.front().states,
                    [&](const auto& state) { return ("_skill_" + state.name).ends_with("_skill_" + step); }))
                    << tid << " has no step \"" << step << "\" of a skill";
    }

    static const TableManager& Tables() { return *TableManager::Instance(); }
};

TEST_F(ShippedUnitsTest, EveryHeroFindsItsNumbersAtEveryBreakthrough) {
    for (int level = 0; level <= Tables().Character_Breakthrough_Table().ArrayCount(); ++level) {
        SCOPED_TRACE(testing::Message() << "at breakthrough " << level);
        battle->TestAwaken = level;
        for (const auto& hero : Tables().Character_PC_Table().DataArray()) ExpectNoComplaint(hero.tid);
    }
}

TEST_F(ShippedUnitsTest, EveryMonsterFindsItsNumbers) {
    // A drone has a row there too, but only its hero makes it.
    for (const auto& monster : Tables().Character_Monster_Table().DataArray())
        if (!monster.prefab_name.empty()) ExpectNoComplaint(monster.tid);
}

// When it starts or when it hits. Also in another form, which a hero may keep for half of the battle.
TEST_F(ShippedUnitsTest, EverySkillThatCostsEnergyFillsTheTimeStop) {
    const auto charges = [](const Skill_Hit_TableData* hit) { return hit->charge_sp > 0; };
    for (const auto& skill : Tables().Skill_Table().DataArray())
        if (skill.tid.starts_with("CH_") && skill.cost_dp > 0 && skill.skill_connect_order == 0)
            EXPECT_TRUE(skill.charge_sp > 0 || std::ranges::any_of(skill._hitData, charges)) << skill.tid;
}

// Any unit may shoot one, so no unit's class knows what it needs.
TEST_F(ShippedUnitsTest, EveryBlackHoleFindsItsTime) {
    for (const auto& hit : Tables().Skill_Hit_Table().DataArray())
        if (hit.projectile_prefab == "PR_black_hole")
            EXPECT_THAT(hit.custome_float_arg, testing::Not(testing::IsEmpty())) << hit.tid;
}

TEST_F(ShippedUnitsTest, EverySkillOnAHerosPageSaysOfWhichKindItIs) {
    for (const auto& hero : Tables().Character_PC_Table().DataArray())
        for (const auto category : ValuesOf<Consts::SKILL_CATEGORY>())
            if (const std::string& skill = hero.GetSkill(category); !skill.empty())
                EXPECT_NE(ExtensionMethod::ToSkillTypeTableString(skill), "") << skill;
}

}  // namespace
