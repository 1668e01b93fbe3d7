#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// The light that marks the place of the current task. It opens when it is shown, and after closing goes back
// to the script's pool.
class EventControllerPortal final : public Component {
public:
    Ref<Object> _start;
    float _loopWaitTime = 0.4f;
    Ref<Object> _loop;
    Ref<Object> _end;
    float _disableTime = 1;
    FIELDS(EventControllerPortal, _start, _loopWaitTime, _loop, _end, _disableTime)

    void Disable() { _routine.Restart(*this, Close()); }

    void OnEnabled() override { _routine.Restart(*this, Open()); }

private:
    Routine Open();
    Routine Close();

    RoutineSlot _routine;
};
