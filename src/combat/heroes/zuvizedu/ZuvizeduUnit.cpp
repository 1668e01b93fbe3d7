/*
 * Gives certain attacks a chance to launch an extra projectile, with one chance for the normal
 * form and another for the special form. PassiveInit works out both, an animation event switches
 * between them, and each attack event of the chosen slots rolls against the current one. When
 * awakened, the hits of that passive carry a buff of their own, which takes two overrides that
 * work together: one asks for a buff, the other decides which.
 */
#include "combat/heroes/zuvizedu/ZuvizeduUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "engine/base/Random.h"
#include "engine/render/Renderer.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/SkillHitRows.h"

void ZuvizeduUnit::PassiveInit() {
    _specialEffect.Init(*this, _specialRenderers, "_Alpha");
    if (PassiveSkill()) {
        _skillHitData = PassiveHit();
        const HitArgs chances = ArgsOf(CharacterState::Passive);
        // Breakthrough values lie in pairs, normal chance first. Below 1 the custom values 0 and 1
        // are used, at 1 and 2 the breakthrough values 0 and 1, and from 3 on the values 2 and 3.
        const int first = Breakthrough >= 3 ? 2 : 0;
        _normalPassive = Breakthrough >= 1 ? chances.Breakthrough(first) : chances.Custom(0);
        _specialPassive = Breakthrough >= 1 ? chances.Breakthrough(first + 1) : chances.Custom(1);
    }
    _selectPassive = _normalPassive;
    if (const auto special = Breakthrough >= 3 ? SkillInfoOf(CharacterState::Skill4) : nullptr)
        special->AddBuffTimeAddtiveValue("awaken", ArgsOf(CharacterState::Skill4, 0, 1).Breakthrough(0),
                                         true);
}

void ZuvizeduUnit::OnEnabled() {
    HeroUnit::OnEnabled();
    _specialEffect.Switch(false);
    // The flag outlasts time off the field, so the effect is brought back in line with it here.
    _specialEffect.Fade(_isSpecialObj);
}

// A form that has waited off the field may last until the next special, which renews it.
void ZuvizeduUnit::CustomUnitEvent(const std::string& arg) {
    // Any argument other than "on" ends the form. Renderers, effect and chance all follow this
    // flag and have to change together.
    _isSpecialObj = arg == "on";
    for (Renderer* renderer : _specialRenderers) HeroEffects::Show(renderer, _isSpecialObj);
    _specialEffect.Fade(_isSpecialObj);
    _selectPassive = _isSpecialObj ? _specialPassive : _normalPassive;
}

int ZuvizeduUnit::AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                             const AttackEvent& event) {
    using enum CharacterState;
    const CharacterState slot = skill.Slot;
    const int struck = HeroUnit::AnimationAttackActiveEvent(skill, prograssIndex, hitIndex, event);
    const bool hasChance = slot == Skill1 || slot == Skill2 || slot == Skill7 || slot == Skill11;
    // One roll for each attack event, whether it struck five enemies or none.
    if (hasChance && Random::Value() <= _selectPassive) PassiveActive();
    return struck;
}

void ZuvizeduUnit::PassiveActive() {
    const Skill_Hit_TableData* hit = _skillHitData;
    // PassiveInit sets the row only where there is a passive skill, which is why PassiveSkill() is
    // dereferenced below without a test.
    if (!hit || hit->projectile_prefab.empty() || !Battle()) return;
    // Flattened, so the scatter never changes the height: a radius of 2 moves the start by up to 2
    // along the ground. The row's centre is added before the turn, so it is relative to the unit's
    // facing.
    const glm::vec3 scatter = Random::InsideUnitSphere() * glm::vec3(1, 0, 1) * hit->sphere_radius_max;
    const glm::vec3 start =
        Position() + Rotation() * (scatter + glm::vec3(hit->center_x, hit->center_y, hit->center_z));
    Battle()->GetProjectile(hit->projectile_prefab,
                            {.eventIndex = -1,
                             .skill = PassiveSkill()->shared_from_this(),
                             .shooter = this,
                             .shootPosition = start,
                             .targetPosition = ShotTarget({start, Rotation()}, hit->projectile_distance),
                             .basePosition = start,
                             .baseRotation = Rotation(),
                             .baseScale = glm::vec3(1)});
}

bool ZuvizeduUnit::GivesAwakenBuff(const Hit& hit) const {
    return IsAwaken() && hit.skill->Slot == CharacterState::Passive;
}

void ZuvizeduUnit::ApplySkill(const Hit& hit) {
    Hit blow = hit;
    // The flag is raised on a copy, as the caller's hit is const. A buff that was already asked
    // for stays so.
    blow.needBuff = hit.needBuff || GivesAwakenBuff(hit);
    HeroUnit::ApplySkill(blow);
}

void ZuvizeduUnit::ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) {
    // The awakened buff replaces those the base would add; the two are not combined.
    if (!GivesAwakenBuff(hit)) return HeroUnit::ApplySkillAddBuff(hit, row);
    hit.target->AddBuff({.row = BuffRow(_awakenBuff),
                         .skillInfo = GetSkillInfoFromBuffTid(_awakenBuff, *hit.skill),
                         .source = this,
                         .applyTarget = row.apply_target});
}
