/*
 * Finds the class for a skill's name and owner and creates an object of it. The table pairs names
 * with creation functions and, for some, with the one kind of owner that may have them; Create
 * walks through it and takes the first entry that fits. The result isn't bound to a unit yet, so
 * CustomSkillInit has to be called before CustomSkillStart, whose base version runs its routine on
 * that unit.
 */
#include "combat/skills/CustomSkill.h"

#include "combat/heroes/dedoze/CH_dedozeActiveB.h"
#include "combat/heroes/devorevo/CH_devorevoCharge.h"
#include "combat/heroes/dizaz/DizazSkills.h"
#include "combat/heroes/diziver/CH_diziverCharge.h"
#include "combat/heroes/diziver/CH_diziverMoveAttack.h"
#include "combat/heroes/diziver/CH_diziverSkillChange.h"
#include "combat/heroes/monsters/BossSkills.h"
#include "combat/heroes/noa/CH_noaActiveB.h"
#include "combat/heroes/radovero/RadoveroSkills.h"
#include "combat/heroes/rozozo/RozozoSkills.h"
#include "combat/heroes/ruzudazuv/CH_ruzudazuvCharge.h"
#include "combat/heroes/vidovi/CH_vidoviHoldSkill.h"
#include "combat/heroes/zazu/ZazuSpecial.h"
#include "combat/heroes/zoderura/MN_zoderura.h"

#include <optional>

namespace {

// Each call makes a new object, so two units with the same skill don't share its state. Kind must
// be a complete type here, which is why the heroes' headers are included above.
template <class Kind>
std::shared_ptr<CustomSkill> NewCustomSkill() {
    return std::make_shared<Kind>();
}

struct CustomSkillEntry {
    std::string_view skillName;
    // A plain function pointer, which can stand in a constexpr array.
    std::shared_ptr<CustomSkill> (*create)();
    // Empty means that both kinds of owner get the skill.
    std::optional<CustomSkill::Owner> onlyFor;
};

// Names may share a class: CH_noa_01_skill_activeB_01 and MN_noa_01_skill_activeB_01 both make
// CH_noaActiveB, the first for Unit and the second for Caster.
constexpr CustomSkillEntry CustomSkills[] = {
    {"CH_dedoze_01_skill_activeB_01", NewCustomSkill<CH_dedozeActiveB>, CustomSkill::Owner::Unit},
    {"CH_devorevo_01_skill_activeA_01", NewCustomSkill<CH_devorevoCharge>, {}},
    {"CH_dizaz_01_skill_activeB_01", NewCustomSkill<CH_dizazCharge>, CustomSkill::Owner::Unit},
    {"CH_dizaz_01_skill_special_01", NewCustomSkill<CH_dizazSpecial>, CustomSkill::Owner::Unit},
    {"CH_diziver_01_skill_activeA_01", NewCustomSkill<CH_diziverCharge>, {}},
    {"CH_diziver_01_skill_activeB_01", NewCustomSkill<CH_diziverMoveAttack>, {}},
    {"CH_diziver_01_skill_linkA_01", NewCustomSkill<CH_diziverMoveAttack>, {}},
    {"CH_diziver_01_skill_special_01", NewCustomSkill<CH_diziverSkillChange>, {}},
    {"CH_noa_01_skill_activeB_01", NewCustomSkill<CH_noaActiveB>, CustomSkill::Owner::Unit},
    {"CH_radovero_01_skill_activeA_01", NewCustomSkill<CH_radoveroYangSkill>, CustomSkill::Owner::Unit},
    {"CH_radovero_01_skill_activeB_01", NewCustomSkill<CH_radoveroSkillChange>, CustomSkill::Owner::Unit},
    {"CH_radovero_01_skill_activeC_01", NewCustomSkill<CH_radoveroYinSkill>, CustomSkill::Owner::Unit},
    {"CH_radovero_01_skill_activeD_01", NewCustomSkill<CH_radoveroSkillChange>, CustomSkill::Owner::Unit},
    {"CH_radovero_01_skill_special_01", NewCustomSkill<CH_radoveroSpecial>, CustomSkill::Owner::Unit},
    {"CH_rozozo_01_skill_normalA_01", NewCustomSkill<CH_rozozoNormalCharge>, CustomSkill::Owner::Unit},
    {"CH_rozozo_01_skill_special_01", NewCustomSkill<CH_rozozoSpecial>, CustomSkill::Owner::Unit},
    {"CH_ruzudazuv_01_skill_activeB_01", NewCustomSkill<CH_ruzudazuvCharge>, CustomSkill::Owner::Unit},
    {"CH_vidovi_01_skill_activeA_01", NewCustomSkill<CH_vidoviHoldSkill>, CustomSkill::Owner::Unit},
    {"CH_zazu_01_skill_special_01", NewCustomSkill<ZazuSpecial>, CustomSkill::Owner::Unit},
    {"CH_zuvizedu_01_skill_special_01", NewCustomSkill<SkillChangeBase>, {}},
    {"MN_jangseunggwi_01_skill_activeDD_01", NewCustomSkill<CH_jangseunggwiActiveDD>, {}},
    {"MN_noa_01_skill_activeB_01", NewCustomSkill<CH_noaActiveB>, CustomSkill::Owner::Caster},
    {"MN_seonangnamu_01_skill_branch_01", NewCustomSkill<MN_seonangnamuBranch>, {}},
    {"MN_seonangnamu_01_skill_hardbranch_01", NewCustomSkill<MN_seonangnamuBranch>, {}},
    {"MN_zoderura_01_skill_activeB_01", NewCustomSkill<MN_zoderura>, {}},
};

}  // namespace

std::shared_ptr<CustomSkill> CustomSkill::Create(std::string_view skillName, Owner owner) {
    // An empty onlyFor takes on the owner that was asked for and so matches.
    // CH_zazu_01_skill_special_01 holds Unit, so asking for it with Caster compares unequal and
    // ends in nullptr.
    for (const CustomSkillEntry& entry : CustomSkills)
        if (entry.skillName == skillName && entry.onlyFor.value_or(owner) == owner) return entry.create();
    return nullptr;
}
