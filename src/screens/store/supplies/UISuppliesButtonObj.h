#pragma once

#include "core/consts/Content.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

class ExTMPUI;

// The lobby's button for the supplies that pile up while the player is away, with how full their box is.
// While it is in sight it asks the server for each fill that has come due.
class UISuppliesButtonObj final : public Component {
public:
    void Init();
    // Shows the box as the player state knows it.
    void UpdateUI();

    void OnClickSupply();
    // Says when the supplies begin.
    void OnClickSupplyDimd();

    FIELDS(UISuppliesButtonObj, _normalObj, _maxObj, _lockedObj, _percentageTMP)
    OPERATIONS(UISuppliesButtonObj, OnClickSupply, OnClickSupplyDimd)

private:
    Routine SetRecieveGauage();

    Ref<Object> _normalObj;
    Ref<Object> _maxObj;
    Ref<Object> _lockedObj;
    Ref<ExTMPUI> _percentageTMP;
    RoutineSlot _refresh;
};
