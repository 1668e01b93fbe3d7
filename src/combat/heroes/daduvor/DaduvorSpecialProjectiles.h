#pragma once

#include "combat/projectiles/ProjectileBase.h"

class Animator;
class Renderer;

// What the two beams of Daduvor's special share. They stand where they were shot and strike in the rhythm of
// their hit row; what a frame runs over is taken off the next wait.
class DaduvorBeamProjectile : public ProjectileBase {
public:
    OPTIONAL_FIELDS(DaduvorBeamProjectile, _animator, _beamEnd)

protected:
    // The row's strikes but the first.
    Routine StrikeOn() const;
    void DisableEvent() override;

    Ref<Animator> _animator;  // of the gate
    Ref<Object> _beamEnd;
};

// It strikes at once, and closes its gate after the last strike.
class DaduvorBigSpecialProjectile final : public DaduvorBeamProjectile {
public:
    OPTIONAL_FIELDS(DaduvorBigSpecialProjectile, _flare, _portalLoop, _portalEnd, _beamStart, _aniObj)

private:
    void ShootEvent() override;
    Routine Active();
    void SetOpen(bool isOpen) const;

    Ref<Object> _flare, _portalLoop, _portalEnd, _beamStart, _aniObj;
};

// It fades in and charges for a second in place of its first strike.
class DaduvorSmallSpecialProjectile final : public DaduvorBeamProjectile {
public:
    OPTIONAL_FIELDS(DaduvorSmallSpecialProjectile, _charge, _beam, _renderers)

private:
    void ShootEvent() override;
    Routine Active();
    void SetGateAlpha(float alpha) const;

    Ref<Object> _charge, _beam;
    std::vector<Ref<Renderer>> _renderers;
};
