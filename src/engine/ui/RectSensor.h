#pragma once

#include "engine/base/Event.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <vector>

// Tells when its object's rectangle begins and ends to overlap another sensor's, for widgets that are dragged
// over others. Compared once a frame, after the pointers have moved things; hiding one of the two ends the
// overlap, too.
class RectSensor final : public Component {
public:
    int priority = 0;  // for whoever has to tell sensors apart
    FIELDS(RectSensor, priority)

    Event<RectSensor&> Entered;
    Event<RectSensor&> Left;

    const std::vector<Ref<RectSensor>>& Touching() const { return _touching; }
    bool Touches(const RectSensor& other) const;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class UiSystem;

    // Notes it on both sides and tells both.
    void SetTouching(RectSensor& other, bool touches);

    std::vector<Ref<RectSensor>> _touching;
};
