#pragma once

#include "combat/projectiles/HorizontalProjectile.h"

// The shot of Zivuve's active B. It marks the enemy that it strikes and hands itself to her; the gun bits
// that she sends there keep its counters and end it. One that strikes nobody ends by itself.
class DaduvorGunbitProjectile final : public HorizontalProjectile {
public:
    float LocalActiveTime = 0;  // towards the next strike of the gun bits
    int LocalActiveCount = 0;

    AIModule* Target() const;
    // The row that says how often and how fast the gun bits strike.
    const Skill_Hit_TableData* HitTableData() const { return RowAt(GunbitHit).row; }
    Object* MarkGroup() const { return _markGroup; }
    void TargetOn() { Show(_markStart, true); }
    // Closes the mark, and ends a second later.
    void ForceDisable();

    void OnTriggerEntered(Collider& other) override;

    OPTIONAL_FIELDS(DaduvorGunbitProjectile, _markGroup, _markStart, _markEnd)

private:
    static constexpr int GunbitHit = 2;

    void PreShootEvent() override;
    void HitEndEvent() override;
    void DisableEvent() override;

    Ref<Object> _markGroup, _markStart, _markEnd;
    Ref<AIModule> _target;
};
