#pragma once

#include "combat/projectiles/ContinueProjectile.h"

// Radu's returning blade. It flies out, turns towards the place where she stands then, and comes back,
// striking all the while. From her third breakthrough on it has another look and strikes with the next hit
// row, whose first three numbers are the DP for her, the DP for her team and the SP that each strike brings.
// The row that it was shot with times its flight in any case.
class NanoActiveBProjectile final : public ContinueMoveProjectile {
public:
    OPTIONAL_FIELDS(NanoActiveBProjectile, _returnPrograss, _startCurve, _returnCurve, _normalObj, _activeObj)

private:
    void ShootEvent() override;
    void CheckHit(int index) override;
    Routine ContiueMove() override;
    void Feed(const std::vector<float>& amounts) const;

    float _returnPrograss = 0.5f;  // the share of its time in which it flies out
    Curve _startCurve = Curve::Linear(), _returnCurve = Curve::Linear();
    Ref<Object> _normalObj, _activeObj;  // without the first, it always feeds and keeps its row

    bool _autoAddMode = false;  // its strikes feed
};
