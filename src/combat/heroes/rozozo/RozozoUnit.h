#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Rozozo heals and cleanses her team, and nothing stuns her. Her normal attack fills a gauge, all of which
// her active A spends on a stronger heal; her active B ends debuffs. The normal attack can be held, which
// CH_rozozoNormalCharge sees to. The computer uses her skills only for those who need them, and keeps her
// near the played hero.
class RozozoUnit final : public HeroUnit {
public:
    float Gauge() const { return _rozozoGauge; }

    // For the script of the hold.
    bool IsHoldAttack = false;
    bool IsHoldAttackParticleOn = false;
    bool HoldEnd = false;  // the next step that she leaves ends its skill
    // Her normal attack takes no press for a moment of real time.
    void InputStop() { _inputStopCo.Restart(*this, InputStopCo()); }
    void HoldAttackEnd();
    // Between these two, the computer keeps her turned to her target.
    void UseAIChargeAttack();
    void EndAIChargeAttack() { _aiChageAttackCo.Stop(); }
    // Whether somebody needs a skill of hers that isn't cooling down.
    bool CheckNeedHealOrDespell() const;
    // Whether she is near enough to the played hero to fight.
    bool CheckMainCharacterDistance() const;

    void SetWeaponParticleActive(bool isActive);

    void Init() override;
    void OnDisabled() override;
    void OnSelectEvent() override { ShowGauge(_rozozoMaxValue, _rozozoGauge); }
    void SkillRandomSelect() override;
    bool SkillButtonInputDown(CharacterState slot, bool force = false, bool fromAuto = false) override;
    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void CustomUnitEvent(const std::string& arg) override;
    using HeroUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void HitCheck(const HitReport& report) override;
    Buff* AddBuff(const BuffRequest& request) override;

    OPTIONAL_FIELDS(RozozoUnit, _weaponParticle, _inputStopTime, _chargeAttackRandomVoiceList)

private:
    struct Needs {
        bool heal = false;
        bool cleanse = false;
    };

    void PassiveInit() override;
    void StatDeathEvent() override;
    bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) override;
    bool CloseStep(SkillData& skill, int prograss, bool end) override;
    std::optional<CharacterState> SkillBeforeDraw() override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    bool KeepsChasing() override;
    float RangeToTarget(const AIModule& target) const override;
    bool HasStoppedToAttack() const override { return true; }
    void WaitInRange() override { AiPathUpdate(false, false); }

    // She looks no further than the first one who is wounded.
    Needs NeedsOfTeam() const;
    bool IsHolding() const { return IsHoldAttack || _isHoldCheckToSkillPrograss; }
    void ShowHold();
    void Cleanse(SkillData& skill);
    // Heals those of her team who wait off the field, where no volume finds them, and gives them.
    std::vector<AIModule*> HealWaiting(SkillData& skill);
    void SetGauge(float value);
    Routine InputStopCo() const;
    Routine NormalChageAttackCo();

    Ref<Object> _weaponParticle;
    float _inputStopTime = 0.5f;
    std::vector<std::string> _chargeAttackRandomVoiceList{
        "sfx_CH_rozozo_v_normal_03_01", "sfx_CH_rozozo_v_normal_03_02", "sfx_CH_rozozo_v_normal_03_03"};

    float _rozozoMaxValue = 100;
    float _normalAddGaugeValue = 10;        // for a plain attack that strikes
    float _normalChargeAddGaugeValue = 10;  // for each one whom a held attack strikes
    int _normalChargeMaxHitCount = 5;
    float _healMulValue = 1;  // the heal's bonus for a gauge of 100

    float _rozozoGauge = 0;
    bool _isHoldCheckToSkillPrograss = false;  // the hold has reached its loop
    RoutineSlot _inputStopCo, _aiChageAttackCo;
};
