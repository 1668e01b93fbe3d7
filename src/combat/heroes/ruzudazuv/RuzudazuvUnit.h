#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/heroes/ruzudazuv/RuzudazuvParts.h"

// Ruzudazuv pays with her own hit points and wins them back. Her active A needs no cast: it costs a share of
// them, strikes the nearest enemy and makes all that it hits bleed, and she hits harder for each stack of
// that. Her normal attack heals her up to half. Her active B is charged to make it wider; a full one heals
// her and gives her friends DP.
class RuzudazuvUnit final : public NoCastUnit {
public:
    bool IsUseableActiveA() const { return _isUseableActiveA; }
    float FullChargeTime() const { return _fullChargeTime; }
    // The charge of her active B begins under the player's hand, and ends under anybody's.
    void StartActiveB();
    void EndActiveB(bool hasRunOut);
    void OnActiveBEndEvent(float progress, CharacterState slot);

    void OnFrame() override;
    void OnSelectEvent() override;
    void CustomUnitEvent(const std::string& arg) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;
    void ApplySkill(const Hit& hit) override;
    void HitCheck(const HitReport& report) override;

    OPTIONAL_FIELDS(RuzudazuvUnit, _activeAChecker, _activeBObj, _ruzudazuvActiveAPrefab, _objectPoolParent,
                    _activeAUseCheckHp, breakthrough7ActiveAUseCostHp)

private:
    void PassiveInit() override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    void TableInit();
    void BreakthroughInit();

    bool CanPayForActiveA() const;
    bool HasEnemyInReach() const { return _activeAChecker && _activeAChecker->IsInMonster(); }
    void CheckUseAbleSkillA();
    void DimActiveA() const;
    Routine DimActiveALater();
    void ActiveSkillA();
    const AIModule* NearestInReach() const;
    // Sets the pool up, with so many more idle ones.
    void CreateActiveAObject(int count);
    RuzudazuvActiveAObject* GetActiveAObject();
    void ReturnActiveAObject(RuzudazuvActiveAObject& thorns) { _ruzudazuvActiveAQueue.Return(thorns); }
    void Breakthrough5ActiveAMpRecovery() const;
    // Heals a share of what she has lost, but not beyond a share of her maximum.
    void RecoveryLoseHp(float percent, float maxPercent);

    Ref<RuzudazuvActiveAUseCheck> _activeAChecker;
    Ref<RuzudazuvActiveBObject> _activeBObj;
    Ref<RuzudazuvActiveAObject> _ruzudazuvActiveAPrefab;
    Ref<Object> _objectPoolParent;  // her thorns start from here
    // With no more than this share of her hit points she can't use her active A; the second counts from her
    // seventh breakthrough on.
    float _activeAUseCheckHp = 0.05f;
    float breakthrough7ActiveAUseCostHp = 0.1f;

    // As her rows and her breakthrough have them.
    float _normalRecoveryHpValue = 0.02f;
    float _bleedTargetDamageUpValue = 0.005f;  // for each stack
    float _activeAUseCostHp = 0.02f;
    int _bleedsPerHit = 1;
    // The share of their DP that her active A gives her friends when she is unhurt, and when she has nothing
    // left.
    float _activeAMinRecoveryValue = 0.01f;
    float _activeAMaxRecoveryValue = 0.1f;
    float _fullChargeTime = 1;
    float _activeBRecoveryHpValue = 0.1f;
    float _acitveBRecoveryMpValue = 10;
    const Buff_TableData* _ruzudazuvBleedDebuff = nullptr;
    const Buff_TableData* _ruzudazuvSpecialDebuff = nullptr;

    bool _isUseableActiveA = false;
    HeroPool<RuzudazuvActiveAObject> _ruzudazuvActiveAQueue;
};
