#pragma once

#include "combat/projectiles/StartEndParticleProjectile.h"
#include "combat/units/UnitSet.h"

class SphereCollider;

// A dome that takes the hits of the friends who stand in it, until its own hit points or its time run out. It
// has a share of its shooter's hit points and is hurt as he would be. The hit that breaks it is taken whole.
class AreaShieldProjectile : public StartEndParticleProjectile {
public:
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    FIELDS(AreaShieldProjectile, _sphereCollider)

protected:
    void PreShootEvent() override;
    void DisableEvent() override;
    Routine EndBlockIEnumerator() override;

    // Whether it goes on taking hits while it vanishes, whatever is left of its hit points.
    virtual bool HoldsToTheEnd() const { return false; }

    float _hitPoint = 0;

private:
    bool Protects() const;
    // Says whether it has taken the hit.
    bool ReceiveDamage(AIModule& attacker, float multiplier);
    void ClearAiModules();

    Ref<SphereCollider> _sphereCollider;
    UnitSet _aiModules;
};

// Vadodiv's dome, whose hit row says how long it stands. From her sixth breakthrough on it stands longer,
// takes more, and holds to the end.
class VadodivAreaShieldProjectile final : public AreaShieldProjectile {
    void PreShootEvent() override;
    bool HoldsToTheEnd() const override { return _awakened; }

    bool _awakened = false;
};
