#pragma once

#include "combat/projectiles/ProjectileTrigger.h"

#include <optional>

class SummerZudurUnit;

// A fan of Zudur's bubbles.
struct BubbleVolley {
    enum class Size { Small, Big };

    std::shared_ptr<SkillData> skill;
    Size bubbleType = Size::Small;
    int progressIndex = 0;
    int hitIndex = 0;
    int count = 1;
    float during = 0;  // seconds over which they leave
    float angle = 0;   // of the whole fan
    float moveSpeed = 0;
};
// The volley that a bubble lets go when it bursts, if any.
using SummerZudurAfterProjectileData = std::optional<BubbleVolley>;

// One of Zudur's bubbles. It shoots off, soon slows down to a drift, and hurts more the longer it has flown.
// It bursts on what it touches or when its time is up, and may then let a volley of others go. She keeps her
// bubbles herself, so they don't come from the battle's pool.
class SummerZudurProjectile final : public ProjectileTrigger {
public:
    // The callback is told when the bubble is over.
    void SetEndCallback(AIModule& shooter, std::function<void(SummerZudurProjectile&)> endCallback);
    // Sends it off the way that it faces, as one of a volley.
    void ShootParticle(const BubbleVolley& volley, SummerZudurAfterProjectileData afterProjectile);

    FIELDS(SummerZudurProjectile, _bubbleSoundType, _duringTime, _moveStopTime)
    OPTIONAL_FIELDS(SummerZudurProjectile, _bubbleParticle, _endParticleArr)

private:
    void ShootEvent() override;
    void HitEndEvent() override;
    SummerZudurUnit* ZudurUnit() const;
    Routine ProjectileCoStart();
    void ProjectileCoEnd();

    int _bubbleSoundType = 0;  // 0: any of the small pops
    float _duringTime = 3;
    float _moveStopTime = 0.2f;  // it brakes from then on
    Ref<ParticleEffect> _bubbleParticle;
    std::vector<Ref<ParticleEffect>> _endParticleArr;

    float _curMulValue = 0;  // what its flight has added to its damage
    SummerZudurAfterProjectileData _afterData;
    RoutineSlot _projectileStartCo;
};
