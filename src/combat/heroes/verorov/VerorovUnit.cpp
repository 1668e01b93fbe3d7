/*
 * Runs a hero with two drones, of which the current mode picks the one that fights. PassiveInit
 * reads the tables, creates both drones and wires their hit events to the gauge. SkillActive turns
 * her skills into a swap, an order to a drone or the spending of the gauge, while DronesAllow
 * holds back those that would disturb a busy drone. A swap changes the mode at once, but the
 * drones, the form of her active B and the buffs follow in DroneChangeRoutine. Death recalls the
 * drones, and Reset brings back the one of the mode.
 */
#include "combat/heroes/verorov/VerorovUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/SkillForms.h"
#include "combat/heroes/verorov/VerorovAttackDroneUnit.h"
#include "combat/heroes/verorov/VerorovDefenceDroneUnit.h"
#include "combat/skills/ParticlePlayData.h"
#include "core/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Object.h"
#include "tables/battle/BuffRows.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/TeamRows.h"

namespace {

using DroneModeState = VEROROV_DRONE_MODE_STATE;

constexpr SkillForms VerorovNormalAttack{CharacterState::Skill1, CharacterState::Skill11};
constexpr SkillForms VerorovActiveB{CharacterState::Skill3, CharacterState::Skill8};

// Gives null when the template can't be created or lacks the drone component. Callers go on
// without that drone, so its pointer has to be checked.
template <class Drone>
Drone* MakeDrone(const std::string& key) {
    Object* object = ResourceManager::Instance()->Instantiate(key);
    Drone* drone = object ? object->Get<Drone>() : nullptr;
    if (!drone) Log::ErrorOnce("The template {} has no drone of the right kind", key);
    return drone;
}

void OrderDrone(VerorovDroneUnit* drone) {
    if (drone) drone->SkillSelectAndActive(CharacterState::Skill3, true);
}

bool IsUnderOrder(const VerorovDroneUnit* drone) {
    return drone && drone->GetCharacterState() == CharacterState::Skill3;
}

void EndBuffOfRow(AIModule* unit, const Buff_TableData* row) {
    if (unit && row) unit->EndBuff(row->tid);
}

}  // namespace

VerorovAttackDroneUnit* VerorovUnit::AttackDrone() const { return _attackDrone; }
VerorovDefenceDroneUnit* VerorovUnit::DefenceDrone() const { return _defenceDrone; }

// Leaves out drones that couldn't be made, so loops over the result need no null check.
std::vector<VerorovDroneUnit*> VerorovUnit::Drones() const {
    std::vector<VerorovDroneUnit*> drones{AttackDrone(), DefenceDrone()};
    std::erase(drones, nullptr);
    return drones;
}

// Any mode but defense gives the attack drone. The result is null if that drone couldn't be made.
VerorovDroneUnit* VerorovUnit::DroneOfMode() const {
    if (_droneMode == DroneModeState::defense) return DefenceDrone();
    return AttackDrone();
}

// The order matters: the mode must be set before SummonDrone, which puts only the drone of the
// mode on the field, and BreakthroughInit needs the drones to exist. The values already in the
// fields serve as fallbacks for the table's.
void VerorovUnit::PassiveInit() {
    NoCastUnit::PassiveInit();
    const HitArgs gauge = ArgsOf(CharacterState::Passive);
    _maxGaugeValue = gauge.Custom(0, _maxGaugeValue);
    _skillGaugeChargeValue = gauge.Custom(1, _skillGaugeChargeValue);
    _attackGaugeChargeValue = gauge.Custom(2, _attackGaugeChargeValue);
    _droneMode = DroneModeState::defense;
    OnDeathEvent.Add(this, &VerorovUnit::RecallDrones);
    SummonDrone();

    const SkillData* special = GetSkillData(CharacterState::Skill4);
    if (const Skill_Hit_TableData* hit = special ? special->GetSkillHitTableData(0, 0) : nullptr)
        _specialHitAngle = hit->collider_angle;
    const ParticlePlayData* beam = ParticleSet("ch_verorov_special_01");
    // Without a second child on the beam the bullet stays null, and SpecialEffectRoutine then ends
    // at once.
    if (beam && beam->Root && beam->Root->Children().size() > 1)
        _specialBullet = beam->Root->Children()[1]->Find("Bullet");

    // Without this subscription the drones keep the target they were set up with when the player
    // selects another hero.
    if (!IsPvp() && Battle() && _tribeTableData && _tribeTableData->tid == "varuvas")
        Battle()->OnSelectModuleChangeEvent.Add(this, &VerorovUnit::ChangeDroneFollowTarget);
    BreakthroughInit();
    BuffRowsInit();
}

// The levels add up: at 5 the bonuses of 1 and 3 apply as well. Those for the drones are skipped
// when the drone is missing.
void VerorovUnit::BreakthroughInit() {
    const BreakthroughArgs row = BreakthroughRow();
    if (Breakthrough >= 1) _skillGaugeChargeMultiplier = row.Number(1, 0, 1);
    if (Breakthrough >= 3)
        for (VerorovDroneUnit* drone : Drones())
            drone->AddBuff({.row = BuffRow(row.Text(3, 2)),
                            .skillInfo = SkillInfoOf(CharacterState::Passive),
                            .source = drone});
    if (_attackDrone) {
        int& missiles = _attackDrone->ActiveBMissileCount;
        // The drone's present count is the fallback, and the bonus of breakthrough 5 comes on top:
        // a table value of 6 and a bonus of 2 give 8 missiles.
        missiles = SaturatingCast(ArgsOf(CharacterState::Skill8).Custom(0, static_cast<float>(missiles)));
        if (Breakthrough >= 5) missiles += RoundToInt(row.Number(5, 1));
    }
    if (Breakthrough >= 5) {
        // The guard's great attack is a skill of its own, but it spins and explodes with the rows of hers.
        if (_defenceDrone)
            SetDamageBonus(_defenceDrone->GetSkillData(CharacterState::Skill3), "awaken", row.Number(5, 0));
        SetDamageBonus(GetSkillData(CharacterState::Skill3), "awaken", row.Number(5, 0));
    }
    if (Breakthrough >= 7) SetDamageBonus(GetSkillData(CharacterState::Skill4), "awaken", row.Number(7, 0));
}

void VerorovUnit::BuffRowsInit() {
    const BreakthroughArgs row = BreakthroughRow();
    // Below the level the usual row is taken. From that level on the breakthrough names the row,
    // with the usual one as the fallback.
    const auto buff = [&](const std::string& usual, int level, int index) {
        return BuffRow(Breakthrough >= level ? row.Text(level, index, usual) : usual);
    };
    _normal11BuffTableData = buff("buff_verorov_01_normal_01", 1, 0);
    _attackDronePassiveBuffTableData = buff("buff_verorov_drone_atk_passive_01", 3, 0);
    _defenceDronePassiveBuffTableData = buff("buff_verorov_drone_def_passive_01", 3, 1);
    _droneSwapPassiveBuffTableData = buff("buff_verorov_drone_swap_01", 7, 0);
}

void VerorovUnit::SummonDrone() {
    _defenceDrone = MakeDrone<VerorovDefenceDroneUnit>("FAB_CH_verorov_drone_defence_01");
    _attackDrone = MakeDrone<VerorovAttackDroneUnit>("FAB_CH_verorov_drone_attack_01");
    for (VerorovDroneUnit* drone : Drones()) SetUpDrone(*drone, drone == DroneOfMode());
}

// Both drones are set up in full, and the one that isn't out is merely inactive, so a swap only
// has to toggle them.
void VerorovUnit::SetUpDrone(VerorovDroneUnit& drone, bool isOut) {
    drone.IsPvPEnemy = IsPvPEnemy;
    drone.Init();
    drone.SummonInit(*this);
    drone.SetActiveInBattle(isOut);
    drone.SetPosition(Position());
    drone.SetRotation(Rotation());
    drone.Group = Group;
    drone.IsPlayerTeam = IsPlayerTeam;
    drone.OnHit.Add(this, [this](bool counts) {
        if (counts) OnDroneHit(_attackGaugeChargeValue);
    });
    // The charge multiplier isn't applied here: it raises what an order gives, not what the
    // drone's own attacks give.
    drone.OnSkillHit.Add(this, [this](bool counts) {
        if (counts) OnDroneHit(_skillGaugeChargeValue);
    });
    RegisterFriendly(drone);
    AddFriendly(drone);
}

// The swap is stopped first, or it would go on after her death and put a drone back on the field.
// A null target takes the buffs away without giving new ones.
void VerorovUnit::RecallDrones() {
    _droneChangeRoutine.Stop();
    for (VerorovDroneUnit* drone : Drones()) drone->SetActiveInBattle(false);
    UpdateDronePassiveBuff(nullptr);
}

void VerorovUnit::Reset() {
    // Has to be read before the base class resets her, since she may no longer count as dead
    // afterwards. If she wasn't dead, the drones were not recalled and there is nothing to bring
    // back.
    const bool wasDead = IsDead();
    NoCastUnit::Reset();
    VerorovDroneUnit* drone = DroneOfMode();
    if (!wasDead || !drone) return;
    drone->SetActiveInBattle(true);
    // She may have fallen in the middle of a swap, and has lost her buffs.
    UpdateActiveB();
    UpdateDronePassiveBuff(drone->FollowTarget());
}

// In the arena nobody else can be followed, so the drone comes and goes with her.
void VerorovUnit::ActiveEvent(bool active) {
    NoCastUnit::ActiveEvent(active);
    if (VerorovDroneUnit* drone = IsPvp() ? DroneOfMode() : nullptr) drone->SetActiveInBattle(active);
}

// Her drones stand free in the scene, and would go on without her.
void VerorovUnit::OnDestroyed() {
    NoCastUnit::OnDestroyed();
    // The list may hold one drone or none, if a template failed.
    for (VerorovDroneUnit* drone : Drones()) drone->GetObject().Destroy();
}

// A draw that can't be used passes on to the next slot, and must not end at her dash or her swap skill.
bool VerorovUnit::MayDraw(CharacterState slot, bool) const {
    return GetSkillData(slot)->Weight > 0 && DronesAllow(SelectSkillState(slot));
}

// A running swap blocks all three skills. A swap needs both drones free of orders, so that it
// can't take one away in the middle of its great attack, while each order needs only its own drone
// free. A missing drone counts as free.
bool VerorovUnit::DronesAllow(CharacterState slot) const {
    const bool isSwitching = _droneChangeRoutine.Running();
    const bool defenceIsFree = !isSwitching && !IsUnderOrder(DefenceDrone());
    const bool attackIsFree = !isSwitching && !IsUnderOrder(AttackDrone());
    switch (slot) {
        case CharacterState::Skill2: return defenceIsFree && attackIsFree;
        case CharacterState::Skill3: return defenceIsFree;
        case CharacterState::Skill8: return attackIsFree;
        default: return true;
    }
}

void VerorovUnit::SkillActive(CharacterState slot, bool stateChange) {
    NoCastUnit::SkillActive(slot, stateChange);
    using enum CharacterState;
    // The order is paid for when it is given, whether or not the drone hits anybody. The product
    // is rounded to a whole number: 20 times 1.33 is 26.6 and adds 27.
    if (slot == Skill3 || slot == Skill8)
        AddGauge(static_cast<float>(RoundToInt(_skillGaugeChargeValue * _skillGaugeChargeMultiplier)));
    switch (slot) {
        case Skill2: return ChangeDroneState();
        case Skill3: return OrderDrone(DefenceDrone());
        case Skill4:
            return _specialEffectRoutine.Restart(*this, SpecialEffectRoutine(_specialHitAngle, 0.03f));
        // Goes to whichever drone the mode names and, unlike Skill3 and Skill8, adds nothing to
        // the gauge.
        case Skill6: return OrderDrone(DroneOfMode());
        case Skill8: return OrderDrone(AttackDrone());
        case Skill11: return SpendGauge();
        default: return;
    }
}

// Keeps the gauge between 0 and its maximum: 95 plus 10 gives 100 out of 100, and the rest is
// lost. Each change must come through here, as this also picks the form of the normal attack and
// refreshes the display.
void VerorovUnit::AddGauge(float value) {
    _currentGaugeValue = std::max(std::min(_currentGaugeValue + value, _maxGaugeValue), 0.0f);
    UpdateNormalAttackState();
    UpdateGauge(_currentGaugeValue);
}

void VerorovUnit::UpdateNormalAttackState() {
    VerorovNormalAttack.Select(*this, _currentGaugeValue >= _maxGaugeValue);
}

// Taking off the whole value through AddGauge also turns the normal attack back into its usual
// form. Members who aren't active at this moment miss the buff, and each one who gets it is its
// own source.
void VerorovUnit::SpendGauge() {
    AddGauge(-_currentGaugeValue);
    for (AIModule* member : GetMyTeamList(true))
        if (member->Active())
            member->AddBuff({.row = _normal11BuffTableData,
                             .skillInfo = SkillInfoOf(CharacterState::Skill11),
                             .source = member,
                             .applyTarget = Consts::APPLY_TARGET::tg_friendwithme});
}

void VerorovUnit::ChangeDroneState() {
    // The routine uses both drones without checking them, so a swap needs the two of them.
    if (!Battle() || !_attackDrone || !_defenceDrone) return;
    // The mode changes before the drones do. Until the routine ends, DroneOfMode already names the
    // drone that is coming, and if she dies meanwhile, Reset brings out that one.
    _droneMode = _droneMode == DroneModeState::defense ? DroneModeState::shooting : DroneModeState::defense;
    // On the battle, since she may leave the field meanwhile.
    _droneChangeRoutine.Restart(*Battle(), DroneChangeRoutine(_droneMode));
}

// Counts the time of the followed hero, so the swap slows down or stands still with that hero. It
// needs the attack drone, even while that one is hidden.
Routine VerorovUnit::DroneSeconds(float seconds) const {
    for (float time = 0; time < seconds; time += _attackDrone->FollowedDeltaTime()) co_await NextFrame();
}

// The two directions differ. Towards defense the attack drone leaves at once and the other appears
// half a second later. Towards shooting the defence drone folds up for a second, and then both
// change places in the same frame.
Routine VerorovUnit::DroneChangeRoutine(VEROROV_DRONE_MODE_STATE mode) {
    UpdateCustomDimmed(true);
    if (mode == DroneModeState::defense) {
        _attackDrone->ShowParticle("ch_verorov_activea_01");
        _attackDrone->SetActiveInBattle(false);
        co_await DroneSeconds(0.5f);
        _defenceDrone->SetActiveInBattle(true);
        _defenceDrone->Play("Decomposition");
    } else {
        if (_defenceDrone->Active()) _defenceDrone->CrossFade("Combine", 0.05f);
        co_await DroneSeconds(1);
        _attackDrone->ShowParticle("ch_verorov_activea_02");
        _attackDrone->SetActiveInBattle(true);
        _defenceDrone->SetActiveInBattle(false);
    }
    UpdateCustomDimmed(false);
    // Waits until the new drone is out, so that the button doesn't offer its great attack too
    // early.
    UpdateActiveB();
    // The player may have changed heroes meanwhile.
    UpdateDronePassiveBuff(_attackDrone->FollowTarget());
}

void VerorovUnit::UpdateCustomDimmed(bool dimmed) const {
    for (const CharacterState slot : {CharacterState::Skill2, CharacterState::Skill3})
        DimButton(slot, dimmed);
}

// The defense mode selects Skill3, any other mode Skill8.
void VerorovUnit::UpdateActiveB() { VerorovActiveB.Select(*this, _droneMode != DroneModeState::defense); }

void VerorovUnit::ChangeDroneFollowTarget(AIModule* target) {
    // Has to come before SetFollowTarget: the old buffs are taken from the hero that the drones
    // still follow, and would stay on that hero otherwise. While she is dead nobody gets a buff,
    // but the drones still learn the new target, which Reset then uses.
    UpdateDronePassiveBuff(IsDead() ? nullptr : target);
    for (VerorovDroneUnit* drone : Drones()) drone->SetFollowTarget(target);
}

// Takes away the buffs of both modes before giving that of the current one, so it may be called
// again after any change of mode or target without leaving the other mode's buff behind.
void VerorovUnit::UpdateDronePassiveBuff(AIModule* target) {
    if (!_attackDrone || !_defenceDrone) return;
    EndBuffOfRow(_attackDrone->FollowTarget(), _attackDronePassiveBuffTableData);
    EndBuffOfRow(_defenceDrone->FollowTarget(), _defenceDronePassiveBuffTableData);
    for (VerorovDroneUnit* drone : Drones()) EndBuffOfRow(drone, _droneSwapPassiveBuffTableData);
    if (!target) return;

    const std::shared_ptr<SkillInfo> passive = SkillInfoOf(CharacterState::Passive);
    const Buff_TableData* row = _droneMode == DroneModeState::defense ? _defenceDronePassiveBuffTableData
                                                                      : _attackDronePassiveBuffTableData;
    target->AddBuff({.row = row, .skillInfo = passive, .source = target});
    DroneOfMode()->AddBuff(
        {.row = _droneSwapPassiveBuffTableData, .skillInfo = passive, .source = AttackDrone()});
}

// The timer starts full, so the first frame already turns the beam. With 0.03 seconds and frames
// of 0.016 a new angle comes every second frame. It ends as soon as she leaves Skill4.
Routine VerorovUnit::SpecialEffectRoutine(float maxAngle, float updateTime) {
    for (float timer = updateTime; _specialBullet && GetCharacterState() == CharacterState::Skill4;
         timer += UnitDeltaTime()) {
        if (timer >= updateTime) {
            _specialBullet->GetTransform().SetLocalEulerAngles({0, Random::Range(-maxAngle, maxAngle), 0});
            timer = 0;
        }
        co_await NextFrame();
    }
}
