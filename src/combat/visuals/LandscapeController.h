#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class MaterialBlockController;

// A sky that shows the time of day by the device's clock, and can be turned to day or night until it next
// looks at the clock.
class LandscapeController final : public Component {
public:
    float Prograss = 0;

    void ToSun() { _blend.Restart(*this, Blend(true)); }
    void ToMoon() { _blend.Restart(*this, Blend(false)); }

    void OnEnabled() override { _clock.Restart(*this, FollowClock()); }
    void OnDisabled() override { _clock.Stop(); }

    FIELDS(LandscapeController, _materialBlockController, _curve, _speed, _midnightOffset,
           _earthRefreshSeconds)
    OPERATIONS(LandscapeController, ToSun, ToMoon)

private:
    Routine FollowClock();
    Routine Blend(bool toSun);

    Ref<MaterialBlockController> _materialBlockController;
    Curve _curve = Curve::Linear();
    float _speed = 1;
    float _midnightOffset = 0.5f;
    float _earthRefreshSeconds = 60;

    RoutineSlot _clock, _blend;
};
