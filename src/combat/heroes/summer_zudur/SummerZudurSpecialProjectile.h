#pragma once

#include "combat/heroes/kit/WallLayers.h"
#include "combat/projectiles/ProjectileBase.h"

class Animator;
class SummerZudurUnit;

// Zudur's whale. It surfaces with a strike, short of any wall, and then blows a stream of bubbles: the more
// stacks she has, the more and the longer. From her third breakthrough on it is twice as large, and full
// stacks make its bubbles stronger.
class SummerZudurSpecialProjectile final : public ProjectileBase {
public:
    FIELDS(SummerZudurSpecialProjectile, _anim, _sizeTr, _shootPos, _checkLayer, _mulString)
    OPTIONAL_FIELDS(SummerZudurSpecialProjectile, _shootParticle, _endParticle)

private:
    void ShootEvent() override;
    Routine SpecialCo();
    // Says for how many seconds it blows.
    float StartStream(SummerZudurUnit& hero);

    Ref<Animator> _anim;
    Ref<Object> _sizeTr, _shootPos;
    Ref<Object> _shootParticle, _endParticle;
    WallLayers _checkLayer;
    std::string _mulString = "specialMulValue";
};
