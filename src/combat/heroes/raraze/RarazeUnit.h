#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/heroes/raraze/RarazeRing.h"

class RarazeSpecialProjectile;

// Raraze throws rings that fly straight on and strike as they go. Her special needs no cast: it draws a
// circle in which each blow brings another after it, and throws two rings. Inside the circle rings bounce off
// its edge, and each bounce strikes all of it. Her passive buff comes with her dash.
class RarazeUnit final : public NoCastUnit {
public:
    // With hit lag. Her rings keep to it.
    Event<float> OnUnitTimeScaleChanged;

    int SkillABounceCount() const { return _skillABounceCount; }
    int SpecialHitCount() const { return _specialHitCount; }
    // Her circle, while one stands.
    RarazeSpecialProjectile* SpecialProjectile() const;
    void SetSpecialProjectile(RarazeSpecialProjectile* area);
    // From her fifth breakthrough on, her active B is cheaper while the circle stands.
    void ActiveBreakthrough5_Buff(bool isOn);

    // For her rings.
    void SpecialBounceAttack(glm::vec3 specialPosition);
    void ActiveSkillABoundeParticle(glm::vec3 position) const;
    void ReturnRingObject(RarazeRing& ring) { _rings.Return(ring); }

    void SetUnitTimeScale(float scale) override;
    void CustomUnitEvent(const std::string& arg) override;
    void ApplySkill(const Hit& hit) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    void StrikerShowEvent() override { StartRoutine(LeaveAsStriker()); }

    OPTIONAL_FIELDS(RarazeUnit, ringObjectPrefab, _objectPoolParent)

private:
    void PassiveInit() override;
    void InitTableData();
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    void ShootSkillA(CharacterState skillType);
    Routine LeaveAsStriker();

    Ref<RarazeRing> ringObjectPrefab;
    Ref<Object> _objectPoolParent;  // rings start from it
    HeroPool<RarazeRing> _rings;

    // All as her breakthrough makes them.
    const Buff_TableData* _rarazePassiveBuffData = nullptr;
    const Buff_TableData* _breakthrough1_ActiveBBuffData = nullptr;
    int _skillABounceCount = 5;
    int _specialHitCount = 10;
    float _breakthrough5_ActiveB_Mp_DecreseValue = 0;

    Ref<RarazeSpecialProjectile> _specialProjectile;
};
