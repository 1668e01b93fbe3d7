#pragma once

#include "combat/heroes/verorov/VerorovDroneUnit.h"

// The drone that guards, a few bodies that circle the hero. While it is idle it pulses on its quick timer,
// and harder and wider on its slow one. In its great attack the bodies spin ever faster for two seconds,
// explode, and leave the whole team a buff.
class VerorovDefenceDroneUnit final : public VerorovDroneUnit {
public:
    void SummonInit(::VerorovUnit& hero) override;
    void SkillActive(CharacterState slot, bool stateChange) override;

    OPTIONAL_FIELDS(VerorovDefenceDroneUnit, _spinHitCount, _drones, _defenceDroneActiveBBuffKey)

private:
    void ActiveEvent(bool active) override;
    void StartDefenceModeRoutine() { _defenceModeRoutine.Restart(*this, DefenceModeRoutine()); }
    Routine DefenceModeRoutine();
    // Both say whether they struck anybody.
    bool Hit();
    bool PulseImpact();
    Routine ChargedPulseImpactRoutine();
    void TrailBodies() const;
    void ProtectTeam() const;

    int _spinHitCount = 15;
    // The joints of its figure that are the bodies. Each has a child of the rolling particles behind it.
    std::vector<std::string> _drones;
    std::string _defenceDroneActiveBBuffKey = "buff_verorov_drone_activeB_def_01";

    const Buff_TableData* _defenceDroneActiveBBuffTableData = nullptr;
    RoutineSlot _defenceModeRoutine, _chargedPulseImpactRoutine;
};
