#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// A hero with skills that fire without a cast: pressing one neither cuts the running skill off nor stops the
// hero. Its cost, sounds and cooldown apply at once, and the hero's NoCastSkillActive adds what it does.
//
// CurrentActiveSkill names only skills that are cast; RealActiveSkill is the last one of either kind.
class NoCastUnit : public HeroUnit {
public:
    NoCastUnit();

    void SetCurrentActiveSkill(CharacterState slot) override;
    bool SkillButtonInputDown(CharacterState slot, bool force = false, bool fromAuto = false) override;
    void SkillActive(CharacterState slot, bool stateChange) override;

    OPTIONAL_FIELDS(NoCastUnit, _noCastSkill)

protected:
    bool IsNoCast(CharacterState slot) const override;
    void SkillFire(CharacterState slot, bool stateChange) override;
    // Its shots fly where the player aims, though the hero doesn't turn.
    glm::quat Rot(CharacterState slot) const override;
    virtual void NoCastSkillActive(CharacterState slot, SkillData& skill);
    // Its first steps: the cost, the charge of the time stop, and the first sound.
    void PayForNoCast(const SkillData& skill);

    std::vector<CharacterState> _noCastSkill;

private:
    void TakeOverFromComputer(CharacterState slot);

    bool _isPressed = false;  // a press is being answered; one that is refused changes nothing
};
