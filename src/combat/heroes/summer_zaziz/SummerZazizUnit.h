#pragma once

#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/kit/SkillForms.h"
#include "combat/heroes/summer_zaziz/SummerZazizSpecialProjectile.h"

// Zaziz in summer. Each of her active skills opens a second form on its button for as long as it cools down.
// Her hits gather stacks, and a second form that finds three spends them on more: that of A on a further hit,
// that of B on her team's attack. Her special lays a ring of fire around the played hero, and with her in
// the team all burns hurt more.
class SummerZazizUnit final : public HeroUnit {
public:
    // What her team calls for, in the eyes of the computer.
    enum class TeamNeed { None, Buff, Heal };

    int CurStack() const { return _curStack; }
    void AddStack() { SetCurStack(_curStack + 1); }
    void RemoveStack() { SetCurStack(_curStack - _removeStack); }
    TeamNeed CheckNeedHealAndHaveBuff() const;

    void OnSelectEvent() override;
    void CustomUnitEvent(const std::string& arg) override;
    void HitCheck(const HitReport& report) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    void OnDisabled() override;

    FIELDS(SummerZazizUnit, _maxStack, _removeStack, _specialDamageTerm)
    OPTIONAL_FIELDS(SummerZazizUnit, _specialDamageObjPrefab)

private:
    // An active skill and its second form.
    struct Form : SkillForms {
        bool isOpen = false;
        bool hasHit = false;  // this use of the first has given its stack
        RoutineSlot closing;
    };

    void PassiveInit() override;
    void ActiveEvent(bool active) override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    CharacterState DrawnNormalSkill() override;

    void SetCurStack(int stacks);
    Routine PassiveInitCo();
    void ActivePassiveBuff();

    // None for a slot that is neither form of a skill.
    Form* FormOf(CharacterState slot);
    void SkillChange(Form& form, bool open);
    Routine SkillChangeCo(Form& form);
    void SpendStacksOn(CharacterState secondForm);
    // Those of her side who stand on their own feet: no strikers, and none of the dead.
    std::vector<AIModule*> LivingTeam() const;

    void SpawnSpecialSkillObj();
    void DeActiveSpecialSkillObj();
    Routine SpecialProjectileDamageCo();

    int _maxStack = 6;
    int _removeStack = 3;
    float _specialDamageTerm = 1;
    Ref<SummerZazizSpecialProjectile> _specialDamageObjPrefab;

    // For her breakthrough.
    float _burnBonus = 0;
    const Buff_TableData* _skillDBuff = nullptr;   // for her team
    const Buff_TableData* _specialBuff = nullptr;  // for the hero in her ring, if any

    int _curStack = 0;
    bool _isPassiveCoEnd = false;
    Form _formA{{CharacterState::Skill2, CharacterState::Skill7}};
    Form _formB{{CharacterState::Skill3, CharacterState::Skill8}};
    std::vector<Ref<SummerZazizSpecialProjectile>> _activeSpecialDamageObjList;
    RoutineSlot _specialProjectileCo;
};
