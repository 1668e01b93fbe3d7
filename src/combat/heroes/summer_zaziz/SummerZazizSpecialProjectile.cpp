/*
 * Keeps the ring at a hero's place and strikes from there with the shooter's special.
 */
#include "combat/heroes/summer_zaziz/SummerZazizSpecialProjectile.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"

void SummerZazizSpecialProjectile::Active(bool isActive) {
    _isActive = isActive;
    SetActive(isActive);
}

void SummerZazizSpecialProjectile::SetShooter(AIModule& character) {
    _shooter = &character;
    GetTransform().SetPosition(character.Position());
}

void SummerZazizSpecialProjectile::SetParent(const AIModule& character) {
    _flowTarget = &character.GetObject();
    // Moves the ring at once, so that it isn't seen for a frame where SetShooter put it.
    OnFrame();
}

void SummerZazizSpecialProjectile::OnFrame() {
    if (_flowTarget) GetTransform().SetPosition(_flowTarget->GetTransform().Position());
}

std::vector<AIModule*> SummerZazizSpecialProjectile::GetDamagedCharacterList() const {
    SkillData* special = _shooter ? _shooter->GetSkillData(CharacterState::Skill4) : nullptr;
    if (!special) return {};
    // The hit is the shooter's, but it is measured from where the ring is.
    return _shooter->CheckOnHit({.skill = special, .hitIndex = 1, .aggro = 100, .projectile = Here()});
}
