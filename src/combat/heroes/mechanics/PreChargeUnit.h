#pragma once

#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/mechanics/PreChargeSkillData.h"

// A hero with skills that are charged before they fire; see PreChargeSkillData. While one charges, the hero
// takes no press but the dash, and the other buttons are dimmed. A blow that staggers the hero ends the
// charge, as does a buff that forbids the skill.
class PreChargeUnit : public HeroUnit {
public:
    PreChargeUnit() { _paysForEveryStep = true; }

    bool SkillButtonInputDown(CharacterState slot, bool force = false, bool fromAuto = false) override;
    void SkillButtonInputUp(CharacterState slot) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    void OnDisabled() override;
    bool IsCharging() const { return _aniChargedState != CharacterState::None; }

    OPTIONAL_FIELDS(PreChargeUnit, _preChargeSkill)

protected:
    void PassiveInit() override;
    std::string StepAnimation(SkillData& skill, const Skill_TableData& row) override;
    void NormalSkillTotalValueUpdate(bool allowed) override;
    void OtherSkillTotalValueUpdate(bool allowed) override;
    void SelectEvent(ControllState previous) override;
    void ForceDisposeSkillEvent() override { ChargeCancle(); }
    void StatDeathEvent() override;

    virtual void ChargeCancle();
    // The request's `fire` runs once the skill has started.
    void StartCharge(CharacterState slot, bool stateChange, PreChargeSkillData::Request request = {});
    void ChargeSkillActive(CharacterState slot, const PreChargeSkillData& data);

    OrderedMap<CharacterState, PreChargeSkillData> _preChargeSkill;
    CharacterState _aniChargedState = CharacterState::None;  // the slot that charges

private:
    void HitStateChange(HitState previous, HitState state);
    // All but the dash and the one that charges; None takes the veil from all.
    void DimOtherButtons(CharacterState charging) const;
};
