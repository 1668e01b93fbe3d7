/*
 * Tracks whether a dragged hero is over the slot, by the events of its RectSensor, and fades the
 * slot's image when selected.
 */
#include "screens/social/arena/UIPvpFormationSlot.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectSensor.h"
#include "screens/social/arena/PvpTeamCell.h"

void UIPvpFormationSlot::OnCreated() {
    auto* sensor = Get<RectSensor>();
    if (!sensor) return;
    // Sensors without a PvpTeamCell leave the flag as it was.
    sensor->Entered.Add(this, [this](RectSensor& other) { _isEnter |= other.Get<PvpTeamCell>() != nullptr; });
    sensor->Left.Add(this, [this](RectSensor& other) {
        if (!other.Get<PvpTeamCell>()) return;
        _isEnter = false;
        DeSelect();
    });
}

void UIPvpFormationSlot::Select() { _slot->colour.a = 100.0f / 255; }
void UIPvpFormationSlot::DeSelect() { _slot->colour.a = 1; }
