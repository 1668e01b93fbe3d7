/*
 * Ties a reference to the use number that the indicator had when it was lent, and passes calls on
 * only while both still hold.
 */
#include "combat/visuals/IndicatorLease.h"

#include "combat/visuals/IndicatorObject.h"

IndicatorLease::IndicatorLease() = default;

IndicatorLease::IndicatorLease(IndicatorObject& indicator)
    : _indicator(&indicator), _use(indicator.UseNumber()) {}

IndicatorObject* IndicatorLease::Get() const {
    // A lease from use 3 yields nothing once the indicator has been started again as use 4, even
    // though it is shown.
    return _indicator && _indicator->IsShown() && _indicator->UseNumber() == _use ? _indicator.Get()
                                                                                  : nullptr;
}

void IndicatorLease::SetPrograss(float prograss) const {
    if (IndicatorObject* indicator = Get()) indicator->SetPrograss(prograss);
}

void IndicatorLease::Stop() const {
    if (IndicatorObject* indicator = Get()) indicator->Stop();
}

void IndicatorGroup::SetPrograss(float prograss) const {
    for (const IndicatorLease& lease : _leases) lease.SetPrograss(prograss);
}

void IndicatorGroup::StopAll() {
    // The list is emptied first, so a second StopAll has nothing left to stop.
    for (const IndicatorLease& lease : std::exchange(_leases, {})) lease.Stop();
}
