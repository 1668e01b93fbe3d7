#pragma once

#include "core/scene/EventDetector.h"

// Notices the selected hero in the volume of its object, and nobody else. The volume is switched on at the
// end of the frame, so that a hero who stands in it already is noticed too. On a task node it reports only
// once.
class TriggerEventDetector : public EventDetector {
public:
    ::Collider* Collider() const;
    bool IsStay() const { return _isStay; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnTriggerEntered(::Collider& other) override;
    void OnTriggerLeft(::Collider& other) override;

private:
    Routine Arm();
    bool IsTrigger(const ::Collider& other) const;

    bool _isStay = false;
};
