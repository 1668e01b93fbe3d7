#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <vector>

class LineData;

// A chain strike that picks all its links at once, each the nearest enemy to the one before, and then strikes
// them in turn, in game time.
class LineProjectile final : public ProjectileBase {
public:
    FIELDS(LineProjectile, _attackDelaySec, _duration, _attackCount, _lineDatas)

private:
    void PreShootEvent() override;
    void ShootEvent() override { StartRoutine(LineAttack(ChooseLinks())); }

    std::vector<Found> ChooseLinks() const;
    Routine LineAttack(std::vector<Found> links);
    Object* Muzzle() const;
    void ShowLine(std::size_t index, Object* start, const Found& target) const;

    float _attackDelaySec = 0;
    float _duration = 0;   // that a line shows
    int _attackCount = 0;  // most links
    std::vector<Ref<LineData>> _lineDatas;
};
