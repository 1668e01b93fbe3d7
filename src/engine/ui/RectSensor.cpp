/*
 * Keeps the overlap between two sensors noted on both sides and raises the events for it. An
 * enabled sensor is registered with the `UiSystem`; disabling it takes it off there and then ends
 * its remaining overlaps.
 */
#include "engine/ui/RectSensor.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

#include <algorithm>
#include <utility>

bool RectSensor::Touches(const RectSensor& other) const {
    return std::ranges::any_of(_touching, [&](const Ref<RectSensor>& one) { return one.Get() == &other; });
}

void RectSensor::SetTouching(RectSensor& other, bool touches) {
    const auto note = [&](RectSensor& sensor, RectSensor& about) {
        if (touches)
            sensor._touching.emplace_back(&about);
        else
            std::erase_if(sensor._touching,
                          [&](const Ref<RectSensor>& one) { return !one || one.Get() == &about; });
    };
    note(*this, other);
    note(other, *this);
    // Both lists are up to date before any handler runs. A handler may destroy either sensor, so
    // the second event needs both still there.
    const Ref<RectSensor> self = this;
    const Ref<RectSensor> there = &other;
    (touches ? Entered : Left).Raise(other);
    if (self && there) (touches ? other.Entered : other.Left).Raise(*this);
}

void RectSensor::OnEnabled() {
    RectTransform::Of(GetObject());
    UiSystem::Current().Add(*this);
}

void RectSensor::OnDisabled() {
    UiSystem::Current().Remove(*this);
    // Copied because `SetTouching` erases from the list, and checked again because handlers may
    // have ended an overlap meanwhile.
    const auto touching = _touching;
    for (const Ref<RectSensor>& other : touching)
        if (other && Touches(*other)) SetTouching(*other, false);
    _touching.clear();
}
