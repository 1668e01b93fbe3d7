#pragma once

#include "combat/projectiles/HitScanProjectile.h"
#include "engine/animation/Curve.h"

class Renderer;

// Vodidere's whirlpool. It strikes as it opens, a second later as often as its row says, and whenever her
// active B stirs it, which also keeps it open a little longer. She is told when it opens and closes.
class VodidereNormalProjectile final : public HitScanProjectile {
public:
    // One more hit, with the third row of its step, unless it is closing.
    void ActiveB();

    OPTIONAL_FIELDS(VodidereNormalProjectile, _startRenderer, _startCurve1, _startCurve2, _endRenderer,
                    _endCurve1, _idleEffect, _hitParticle, _activeBHitParticle)

private:
    void ShootEvent() override;
    void HitScanAttack() override { StartRoutine(Play()); }
    Routine Play();
    Routine Loop() override;
    Routine Disable(float displayTime) override;
    void DisableEvent() override;
    void StrikeHere(HitRow hit) const;

    // Over the first second, and over the last one. The second curve is the material's "_main", the others
    // are its "_Alpha".
    Ref<Renderer> _startRenderer, _endRenderer;
    Curve _startCurve1 = Curve::Linear(), _startCurve2 = Curve::Linear();
    Curve _endCurve1 = Curve::Linear(0, 1, 1, 0);
    Ref<Object> _idleEffect;                        // while it is open
    Ref<Object> _hitParticle, _activeBHitParticle;  // anew for each hit

    HitRow _skillHitTableData2;  // of a stir
    bool _isEnd = false;
    RoutineSlot _activeBCoroutine;  // runs while it was stirred a moment ago
};

// What the volume of a hit can find beside units, and set off.
class FinderUnit : public Component {
public:
    virtual void Active() const = 0;
};

// That part of a whirlpool.
class VodidereLinker final : public FinderUnit {
public:
    void Active() const override;

    FIELDS(VodidereLinker, _projectile)

private:
    Ref<VodidereNormalProjectile> _projectile;
};
