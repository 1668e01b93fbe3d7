#pragma once

#include "engine/base/Fields.h"
#include "engine/object/CallEvent.h"

// Base of what notices that the player's hero comes and goes, and calls what the scene bound to that.
class EventDetector : public Component {
public:
    bool _isOnceOnEnter = false;
    CallEvent<> onEnter;
    CallEvent<> onExit;
    FIELDS(EventDetector, _isOnceOnEnter, onEnter, onExit)

protected:
    bool _isCallOnEnter = false;  // it has called onEnter before
};

// Notices the selected hero within a distance.
class DistanceEventDetector : public EventDetector {
public:
    float _distance = 4;
    FIELDS(DistanceEventDetector, _distance)

    void OnStarted() override;

private:
    Routine Watch();
    bool IsHeroNear() const;
};
