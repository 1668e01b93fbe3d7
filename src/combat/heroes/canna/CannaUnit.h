#pragma once

#include "combat/heroes/canna/CannaThreadObject.h"
#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/kit/HeroUnit.h"

// Canna's active A and her special hand DP to the rest of her team, the first more so with Shion in it. Her
// active B ties a thread to all whom it strikes, and then pulls them in. The last blow of her normal attack
// is her thrown weapon; from breakthrough 3 on it makes her next active A cheaper.
class CannaUnit final : public HeroUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;
    void HitCheck(const HitReport& report) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(CannaUnit, _threadObjectParent, _threadObjectPrefab, _activeBEndParticlePrefab)

private:
    void PassiveInit() override;
    void InitSkillCoefficient();
    void InitPool(HeroPool<CannaThreadObject>& pool, CannaThreadObject* prefab);
    void TieThreads(const std::vector<AIModule*>& struck);
    void ActiveBPullAttack();
    void ThrowWeapon();
    void StrikeWithWeapon();
    Routine DecreaseMpToBreakthogh4Co();
    void Breakthrough3End();

    Ref<Object> _threadObjectParent;
    Ref<CannaThreadObject> _threadObjectPrefab, _activeBEndParticlePrefab;
    HeroPool<CannaThreadObject> _threads, _explosions;

    const Buff_TableData* _cannaPassiveBuffData = nullptr;
    const Buff_TableData* _breakthrough5_ActiveBDebuff = nullptr;
    const Buff_TableData* _specialDamageDownDebuff = nullptr;
    float _activeAAddMpValue = 0, _activeAAddMpValueInShion = 0;
    float _specialAddMpValue = 10;
    int _activeBAddThreadCount = 1;  // Shion's stacks for each unit that is pulled
    float _decreaseMpToBreakthogh3Value = 0.2f;
    float _decreaseMpToBreakthogh3During = 2;

    Ref<CannaUnitWeaponMovement> _normalThrowWeapon;
    std::vector<Ref<AIModule>> _skillBHitList;
    RoutineSlot _decreaseMpToBreakthogh3Co;
};
