#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class Dropdown;
class EventController;
class ExTMPUI;

// A panel for developers that jumps about in the stage's script. It shows only while cheats are on.
class UIEventControllerCheat final : public Component {
public:
    Ref<Dropdown> _dropdown;  // the script's task groups
    Ref<ExTMPUI> _allDamage;
    Ref<ExTMPUI> _totalDamage;
    Ref<ExTMPUI> _lastDamage;
    FIELDS(UIEventControllerCheat, _dropdown, _allDamage, _totalDamage, _lastDamage)

    void OnCilckForceChangeTask();
    void OnClickForceClear();
    void OnClickAllClear();
    OPERATIONS(UIEventControllerCheat, OnCilckForceChangeTask, OnClickForceClear, OnClickAllClear)

    void UpdateDamage(int total, int last);

    void OnCreated() override;
    void OnStarted() override;

private:
    Ref<EventController> _eventController;
    std::int64_t _saveDamage = 0;
};
