#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"

class VerorovAttackDroneUnit;
class VerorovDefenceDroneUnit;
class VerorovDroneUnit;

ENUM(VEROROV_DRONE_MODE_STATE, none, defense, shooting)

// Verorov fights beside one of her two drones. Her active A swaps them without a cast, and her active B,
// which is Skill3 for the one and Skill8 for the other, orders the great attack of the one that is out. The
// drones' hits and her orders fill a gauge; a full one turns her normal attack into Skill11, which empties it
// and makes the team stronger. The drones follow whoever the player plays, and give that hero a buff.
class VerorovUnit final : public NoCastUnit {
public:
    VEROROV_DRONE_MODE_STATE DroneMode() const { return _droneMode; }
    VerorovAttackDroneUnit* AttackDrone() const;
    VerorovDefenceDroneUnit* DefenceDrone() const;
    float GaugeValue() const { return _currentGaugeValue; }
    void AddGauge(float value);
    void OnDroneHit(float value) { AddGauge(value); }
    void ChangeDroneState();
    void ChangeDroneFollowTarget(AIModule* target);

    void OnSelectEvent() override { ShowGauge(_maxGaugeValue, _currentGaugeValue); }
    void SkillActive(CharacterState slot, bool stateChange) override;
    void OnDestroyed() override;

private:
    void PassiveInit() override;
    void BreakthroughInit();
    void BuffRowsInit();
    void SummonDrone();
    void SetUpDrone(VerorovDroneUnit& drone, bool isOut);
    std::vector<VerorovDroneUnit*> Drones() const;
    VerorovDroneUnit* DroneOfMode() const;
    void RecallDrones();
    void Reset() override;
    void ActiveEvent(bool active) override;

    bool CustomCheck(CharacterState slot) override { return DronesAllow(slot); }
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    bool DronesAllow(CharacterState slot) const;
    void UpdateNormalAttackState();
    void SpendGauge();

    // A wait in the drones' time.
    Routine DroneSeconds(float seconds) const;
    Routine DroneChangeRoutine(VEROROV_DRONE_MODE_STATE mode);
    void UpdateCustomDimmed(bool dimmed) const;
    void UpdateActiveB();
    void UpdateDronePassiveBuff(AIModule* target);
    // Shakes the beam of her special for as long as that lasts.
    Routine SpecialEffectRoutine(float maxAngle, float updateTime);

    float _maxGaugeValue = 100;
    float _attackGaugeChargeValue = 10;     // for a hit of a drone's quick timer
    float _skillGaugeChargeValue = 20;      // for one of its slow timer, and for an order
    float _skillGaugeChargeMultiplier = 1;  // of the latter
    float _specialHitAngle = 0;
    Ref<Object> _specialBullet;
    const Buff_TableData* _normal11BuffTableData = nullptr;
    // For the hero that the drone follows.
    const Buff_TableData* _attackDronePassiveBuffTableData = nullptr;
    const Buff_TableData* _defenceDronePassiveBuffTableData = nullptr;
    // For the drone that has just come out.
    const Buff_TableData* _droneSwapPassiveBuffTableData = nullptr;

    Ref<VerorovAttackDroneUnit> _attackDrone;
    Ref<VerorovDefenceDroneUnit> _defenceDrone;
    VEROROV_DRONE_MODE_STATE _droneMode = VEROROV_DRONE_MODE_STATE::none;
    float _currentGaugeValue = 0;
    RoutineSlot _droneChangeRoutine, _specialEffectRoutine;
};
