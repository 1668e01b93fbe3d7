#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/shion/ShionThreadObject.h"

#include <array>
#include <map>

// What Shion knows of a unit that she has marked.
struct ShionSkillBTargetData {
    Ref<ShionThreadObject> Target;
    int Stack = 0;
};

// Some of Shion's blows tie threads to those they strike, up to ten stacks. Her active B needs no animation:
// it cuts all threads near her at once, and each hurts by its stacks. The computer uses it from two stacks
// on. With Canna in the team she gains a share of Canna's attack.
class ShionUnit final : public HeroUnit {
public:
    ShionUnit() { _selectionRules.hitLagOnlyForCooling = true; }

    void AddThreadObject(AIModule& unit, int addCount);
    int ThreadStacksOn(const AIModule& unit) const;
    bool ActiveCanna() const;
    // For her threads: a mark has ended, and a thread is free again.
    void ReturnThreadObjectOnlyDictionary(int targetId) { _skillBTargetDict.erase(targetId); }
    void ReturnThreadObjectOnlyObj(ShionThreadObject& thread) { _threads.Return(thread); }
    void HideSpecialThreadParticle();
    void ActiveSpecialExplosionEffect() { ShowParticle("ch_shion_special_001_2"); }

    void OnFrame() override;
    void OnSelectEvent() override { ShowActiveBUsable(); }
    void CustomUnitEvent(const std::string& arg) override;
    void SkillSelectAndActive(CharacterState slot, bool force) override;
    // Her cut begins with the press.
    bool CanAimInSlowMotion(CharacterState slot) const override { return slot != CharacterState::Skill3; }
    void SkillActive(CharacterState slot, bool stateChange) override;
    void SkillAnimationExitEvent(int prograss, bool end) override;
    void SkillAnimationSoftExitEvent(SkillData& skill, int prograss, bool end) override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;
    void ApplySkill(const Hit& hit) override;
    void HitCheck(const HitReport& report) override;

    OPTIONAL_FIELDS(ShionUnit, _threadObjectPrefab, _threadObjectParent, _specialThreadObj)
    OPERATIONS(ShionUnit, ActiveSpecialExplosionEffect)

private:
    void PassiveInit() override;
    void InitSkillCoefficient();
    void ActiveEvent(bool active) override;
    void ForceDisposeSkillEvent() override { ForgetStep(); }
    bool MayDraw(CharacterState slot, bool) const override { return slot != CharacterState::Skill3; }
    Routine WithCannaPassiveInit();
    void InitAttackStatToCanna();
    void ForgetStep();
    int ThreadStacksOf(const Hit& hit) const;

    // The marked units that the cut would reach now.
    std::vector<AIModule*> GetActiveBUnit() const;
    void ShowActiveBUsable() const;
    void ActiveShionSkillB();
    void CutThread(SkillData& skill, AIModule& unit);

    Ref<ShionThreadObject> _threadObjectPrefab;
    Ref<Object> _threadObjectParent;
    Ref<Object> _specialThreadObj;  // her special's animation shows it
    HeroPool<ShionThreadObject> _threads;

    const Buff_TableData* _shionBuffData = nullptr;
    const Buff_TableData* _breakthrough_5_Attack_Buff = nullptr;
    const Buff_TableData* _threadDummyDebuff = nullptr;  // shows the stacks among a unit's buffs
    const Buff_TableData* _cannaBuffData = nullptr;
    std::array<float, ShionThreadObject::MostStacks> _skillBMulValue{};  // by stacks
    float _special_boss_addDamage_Value = 0.2f;
    float _breakthrough_5_Special_DamageUp_Value = 0.25f;
    float _cannaAttackMul = 0.1f;

    std::map<int, ShionSkillBTargetData> _skillBTargetDict;  // by the id of the unit's object
    bool _useAbleSkillB = false;
    // Each happens once in a step.
    bool _isGetBuffAfterAttack = false;
    OrderedSet<int> _hitThreadStackUnit;
};
