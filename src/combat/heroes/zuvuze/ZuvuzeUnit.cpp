/*
 * Runs the charges, the count and the damage behind Zuvuze's blades. Steps of her normal attack
 * add charges to active A; a use of that skill goes through NoCastSkillActive, which picks a
 * single blade or the volley by ActiveCount, a number that the blades themselves raise. Touches
 * come back through ApplyCut, and waiting blades stay in _normalProjectiles until the "ReturnObj"
 * event calls them in.
 */
#include "combat/heroes/zuvuze/ZuvuzeUnit.h"

#include "combat/battle/hud/gauges/SimpleStackCustomUI.h"
#include "combat/heroes/zuvuze/ZuvuzeProjectile.h"
#include "engine/base/Numbers.h"
#include "tables/battle/SkillRows.h"

void ZuvuzeUnit::PassiveInit() {
    NoCastUnit::PassiveInit();
    const HitArgs single = ArgsOf(CharacterState::Skill2), volley = ArgsOf(CharacterState::Skill2, 0, 1);
    _powerIndex = SaturatingCast(single.Custom(0, static_cast<float>(_powerIndex)));
    SkillData* activeA = GetSkillData(CharacterState::Skill2);
    if (Breakthrough < 1 || !activeA) return;

    // The rank picks the values to read: breakthrough 3 without awakening gives 1, so the count
    // and the charges come from value 1 of their rows, and the volley's extra damage from value 3.
    const int rank = IsAwaken() ? 2 : Breakthrough >= 3 ? 1 : 0;
    _specialCoolTimeDiscount = single.Breakthrough(3);
    _powerIndex = SaturatingCast(single.Breakthrough(rank, static_cast<float>(_powerIndex)));
    activeA->SkillUseData.SetMaxStack(SaturatingCast(volley.Breakthrough(rank)));
    if (rank > 0) _customDamageData = {CustomDamageDataType::NowHp, volley.Breakthrough(2 + rank)};
}

void ZuvuzeUnit::OnSelectEvent() {
    auto* gauge = CustomUI<ZuvuzerCustomGaugeUI>();
    if (!gauge) return;
    gauge->Show();
    gauge->SetMaxCount(_powerIndex);
    gauge->SetCount(ActiveCount);
}

bool ZuvuzeUnit::GivesCharge(int normalStep) const {
    return normalStep == 4 || (Breakthrough >= 3 && (normalStep == 2 || normalStep == 3));
}

int ZuvuzeUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                           const AttackEvent& event) {
    using enum CharacterState;
    // Only hit 0 counts, so a step with several hits gives one charge. The charge comes before the
    // check for firing, so the computer can spend it at once. Active A passes through here too,
    // but its slot matches neither branch, so it doesn't fire itself again.
    if (SkillData* activeA = GetSkillData(Skill2); activeA && hitIndex == 0) {
        if (skill.Slot == Skill1 && GivesCharge(prograssIndex))
            activeA->SkillUseData.SetLocalStack(activeA->SkillUseData.LocalStack() + 1);
        if ((skill.Slot == Skill1 || skill.Slot == Skill3) && GetAiState() != AiState::Manual &&
            BuffPassSkill() && activeA->HasStack())
            SkillFire(Skill2, true);
    }
    return NoCastUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
}

void ZuvuzeUnit::NoCastSkillActive(CharacterState slot, SkillData& skill) {
    NoCastUnit::NoCastSkillActive(slot, skill);
    // With a _powerIndex of 9 and one counted blade a use, nine uses are single, and the tenth
    // finds 9 and is the volley. The test is for equality, so the count must not step over
    // _powerIndex between uses.
    const int form = ActiveCount == _powerIndex ? 1 : 0;
    if (form == 1) ActiveCount = 0;
    AnimationAttackActiveEvent(skill, skill.PrograssIndex, form, {.eventIndex = form});
    if (auto* gauge = CustomUI<ZuvuzerCustomGaugeUI>()) gauge->SetCount(ActiveCount);
}

void ZuvuzeUnit::ApplyCut(CharacterState slot, const Cut& cut, const CustomDamageData& custom) {
    SkillData* skill = GetSkillData(slot);
    const Skill_TableData* step = skill ? skill->GetSkillTableData(cut.prograss) : nullptr;
    if (!step) return;
    ApplySkill({.skill = skill,
                .prograssIndex = cut.prograss,
                .hitIndex = cut.hit,
                .target = cut.unit,
                .findType = cut.findType,
                .origin = HitOrigin{cut.position},
                .aggro = step->aggro_value,
                .customDamageData = custom});
    HitCheck({.skill = skill,
              .prograssIndex = cut.prograss,
              .hitIndex = cut.hit,
              .count = 1,
              .useSound = cut.useHitSound});
}

void ZuvuzeUnit::SpecialCoolTimeDiscount() {
    if (SkillData* special = GetSkillData(CharacterState::Skill4); special && _specialCoolTimeDiscount > 0)
        special->CoolTimeDiscount(_specialCoolTimeDiscount);
}

void ZuvuzeUnit::AddNormalProjectile(ZuvuzeNormalProjectile& projectile) {
    // Removing it first keeps a blade from standing in the list twice.
    RemoveNormalProjectile(projectile);
    _normalProjectiles.emplace_back(&projectile);
}

void ZuvuzeUnit::RemoveNormalProjectile(const ZuvuzeNormalProjectile& projectile) {
    std::erase_if(_normalProjectiles, [&](const auto& waiting) { return waiting.Get() == &projectile; });
}

void ZuvuzeUnit::CustomUnitEvent(const std::string& arg) {
    // The list is emptied before the loop because ReturnObj leads to RemoveNormalProjectile, which
    // would otherwise erase from the list being walked.
    if (arg == "ReturnObj")
        for (ZuvuzeNormalProjectile* blade : std::exchange(_normalProjectiles, {}))
            if (blade) blade->ReturnObj();
    if (SkillData* activeA = GetSkillData(CharacterState::Skill2);
        arg == "ResetActiveA" && activeA && IsAwaken())
        activeA->CoolTimeClear();
}
