/*
 * Matches each skill with a buff and its receivers. The CustomSkillStart overrides go through
 * GiveStanceBuff, which picks the usual or the awakened row by breakthrough and adds it to the
 * hero or to members of his team list; CustomSkillOn is the separate moment at which the stance
 * changes.
 */
#include "combat/heroes/radovero/RadoveroSkills.h"

#include "combat/heroes/radovero/RadoveroUnit.h"

namespace {

struct StanceBuff {
    const char* usual;
    const char* awakened;
    int awakensAt;  // the breakthrough
};
enum class Receivers { Himself, Allies, AlliesWithStrikers, Side };

constexpr StanceBuff TeamDamageBuff{"buff_radovero_team_damage_up_01",
                                    "buff_radovero_awaken_team_damage_up_01", 3};
constexpr StanceBuff SoloDamageBuff{"buff_radovero_self_damage_up_01",
                                    "buff_radovero_awaken_self_damage_up_01", 3};
// At breakthrough 1 or 2, this buff is already the awakened one while the two damage buffs are
// still the usual ones.
constexpr StanceBuff CriticalRateBuff{"buff_radovero_crirate_up", "buff_radovero_awaken_crirate_up", 1};

void GiveStanceBuff(AIModule& unit, const SkillData& skill, const StanceBuff& buff, Receivers receivers) {
    auto* hero = dynamic_cast<RadoveroUnit*>(&unit);
    if (!hero) return;
    const BuffRequest request{
        .row = HeroUnit::BuffRow(hero->Breakthrough >= buff.awakensAt ? buff.awakened : buff.usual),
        .skillInfo = skill.GetSkillInfo(),
        .source = hero};
    if (receivers == Receivers::Himself) {
        hero->AddBuff(request);
        return;
    }
    // Strikers are left out for Side as well as for Allies; only AlliesWithStrikers lets them
    // through.
    for (AIModule* member : hero->GetMyTeamList(receivers == Receivers::Side))
        if (!member->IsStriker() || receivers == Receivers::AlliesWithStrikers)
            member->This().AddBuff(request);
}

}  // namespace

void CH_radoveroYangSkill::CustomSkillStart(glm::vec3) {
    GiveStanceBuff(*_aiModule, *_skillData, TeamDamageBuff, Receivers::Allies);
}

void CH_radoveroYinSkill::CustomSkillStart(glm::vec3) {
    GiveStanceBuff(*_aiModule, *_skillData, SoloDamageBuff, Receivers::Himself);
}

void CH_radoveroSkillChange::CustomSkillStart(glm::vec3) {
    // The skill's name decides, not the hero's current stance, so toggling doesn't change which
    // buff this skill gives.
    if (_skillName == "CH_radovero_01_skill_activeB_01")
        GiveStanceBuff(*_aiModule, *_skillData, TeamDamageBuff, Receivers::AlliesWithStrikers);
    else
        GiveStanceBuff(*_aiModule, *_skillData, SoloDamageBuff, Receivers::Himself);
}

void CH_radoveroSkillChange::CustomSkillOn() {
    if (auto* hero = dynamic_cast<RadoveroUnit*>(_aiModule.Get())) hero->ToggleSkillSetting();
}

void CH_radoveroSpecial::CustomSkillStart(glm::vec3) {
    GiveStanceBuff(*_aiModule, *_skillData, CriticalRateBuff, Receivers::Side);
}
