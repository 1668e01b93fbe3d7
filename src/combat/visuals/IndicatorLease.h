#pragma once

#include "engine/base/Ref.h"

#include <vector>

class IndicatorObject;

// One use of a ground indicator. An indicator goes back to its pool when it has faded; from then on this no
// longer reaches it, so a late Stop can't take away the mark of whoever has it next.
class IndicatorLease {
public:
    IndicatorLease();
    explicit IndicatorLease(IndicatorObject& indicator);

    // The indicator while this use lasts, else none.
    IndicatorObject* Get() const;
    void SetPrograss(float prograss) const;
    void Stop() const;

private:
    Ref<IndicatorObject> _indicator;
    int _use = 0;
};

// Indicators that fill and go together.
class IndicatorGroup {
public:
    void Add(const IndicatorLease& lease) { _leases.push_back(lease); }
    void SetPrograss(float prograss) const;
    void StopAll();

private:
    std::vector<IndicatorLease> _leases;
};
