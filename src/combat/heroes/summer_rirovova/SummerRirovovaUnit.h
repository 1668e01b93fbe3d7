#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/mechanics/PreChargeUnit.h"
#include "combat/heroes/summer_rirovova/SummerRirovovaBuffItem.h"
#include "combat/units/ScopedCounts.h"

// Rirovova in summer charges her skills, and a dash out of a charge costs its cooldown. A special that she
// has charged gives her three buffs, under which her hits weaken whomever they strike. Her skills may drop
// treats that only she can pick up.
class SummerRirovovaUnit final : public PreChargeUnit {
public:
    SummerRirovovaUnit();

    // She has picked a treat up; from her third breakthrough on that ends her debuffs.
    void ClearDebuffToBuffItem();

    void CustomUnitEvent(const std::string& arg) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;

    OPTIONAL_FIELDS(SummerRirovovaUnit, _buffItemList, _buffSpawnPos, _chargeAttackEffect)

private:
    void PassiveInit() override;
    void InitBuffItem();
    void InitTableValue();
    std::string StepAnimation(SkillData& skill, const Skill_TableData& row) override;
    void OnDashAccepted(bool force) override;
    void ChargeCancle() override;

    // What her breakthrough makes them.
    const char* PassiveDebuffKey() const;
    const char* AttackBuffString() const;
    const char* DefenceBuffString() const;
    const char* MoveSpeedBuffString() const;
    float BuffCreateProbability() const;

    void WeaponEffect(int index) const;
    void DashCooltimeClear();
    void SuperArmorOn();
    void SuperArmorOFF() { _chargeArmour.reset(); }
    void BeginCharge(CharacterState slot, bool stateChange);
    // What counts as charged when a charge of the slot begins. Asking moves the turn of the quick ones on.
    float TakeHeadStart(CharacterState slot);
    void OnChargeFired(CharacterState slot);
    void WeighChosenHit(const HitQuery& query) const;
    bool GetHaveBuff() const;
    void SpawnBuffItem();
    SummerRirovovaBuffItem* GetPoolItem(int kind) { return _buffItemDict[kind].Take(); }
    void ReturnPool(SummerRirovovaBuffItem& item) { _buffItemDict[item.ItemIndex].Return(item); }

    std::vector<Ref<SummerRirovovaBuffItem>> _buffItemList;  // one of each kind
    Ref<Object> _buffSpawnPos;
    std::vector<Ref<ParticleEffect>> _chargeAttackEffect;  // of her weapon

    std::vector<HeroPool<SummerRirovovaBuffItem>> _buffItemDict;
    std::vector<const Buff_TableData*> _specialBuffs;
    const Buff_TableData* _passiveDebuff = nullptr;
    float _buffCreateProbability = 0.3f;
    float _buffCreateAwakenProbability = 0.7f;
    // The shares that these breakthroughs add to one hit of a skill.
    float _awaken1SkillADamageMul = 0.1f;
    float _awaken3SkillBDamageMul = 0.1f;
    float _awaken6SpecialDamageMul = 0.5f;
    float _awaken1CooldownValue = 0.1f;  // the share that a dash takes off the cooldown that it starts
    // The seconds that are left of a quick charge, and of the special's.
    float _awaken3QuickChargeTime = 0.1f;
    float _awaken6SpecialChargeCheckTime = 0.1f;

    bool _awaken3QuickCharge = false;  // the next charge of an active skill is a quick one
    std::optional<ScopedSuperArmor> _chargeArmour;
};
