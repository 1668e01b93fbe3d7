/*
 * Keeps the numbers of a unit: its key leads to a table row, the row to a RuntimeStat, and the
 * getters and displays read from that. SetTableKey starts the chain, and StatSubInit needs the row
 * that BindTableRow has found. Stats can also be handed in, so SetRuntimeStat ties the unit's
 * listeners to whichever object comes. Super armour, perfect defence and hit lag are counted
 * rather than switched, so overlapping holders don't end each other's effect.
 */
#include "combat/units/AIModule.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/DisplayUI.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "state/stats/RuntimeStat.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/battle/BuffRows.h"
#include "tables/heroes/CharacterRows.h"
#include "tables/heroes/CharacterTableCombiner.h"

#include <fmt/format.h>

#include <cassert>

void AIModule::SetTableKey(std::string key) {
    _tableKey = std::move(key);
    if (BindTableRow()) StatSubInit();
}

// False without tables or without a row for the key; SetTableKey then leaves the stats alone.
bool AIModule::BindTableRow() {
    if (!TableManager::IsInstance()) return false;
    const TableManager& tables = *TableManager::Instance();
    _characterTableData = tables.CharacterTableCombiner().GetData(_tableKey);
    if (!_characterTableData) return false;
    _tribeTableData = tables.Tribe_Table().TryGetData(_characterTableData->race);
    _charType = _characterTableData->char_type;
    return true;
}

// Takes the key up to its second underscore: "a_12_3" gives "a_12", and a key with fewer than two
// underscores gives an empty string.
std::string AIModule::CostumeKey() const {
    const std::size_t first = _tableKey.find('_');
    const std::size_t second = first == std::string::npos ? first : _tableKey.find('_', first + 1);
    return second == std::string::npos ? "" : _tableKey.substr(0, second);
}

std::string AIModule::UnitKey() const {
    const std::string costume = CostumeKey();
    // From "a_12" this takes "12". On an empty string find returns npos, and npos + 1 wraps to 0,
    // so the result is empty and substr doesn't throw.
    return costume.substr(costume.find('_') + 1);
}

void AIModule::SetLevel(int level) {
    _level = level;
    OnLevelChangeEvent(level);
    if (_level != level && _runtimeStat) _runtimeStat->ChangeLevel(_level);
}

void AIModule::LevelUpdate() {
    OnLevelChangeEvent(_level);
    if (_runtimeStat) _runtimeStat->ChangeLevel(_level);
}

// For callers that know the stats exist, since the assertion vanishes in builds with NDEBUG. The
// getters for hit points and the gauge test _runtimeStat themselves and give 0.
RuntimeStat& AIModule::Stats() const {
    assert(_runtimeStat && "the unit has no stats yet");
    return *_runtimeStat;
}

void AIModule::SetRuntimeStat(std::shared_ptr<RuntimeStat> stat) {
    // The old correction must not keep the armour that it gave.
    if (_runtimeStat) _runtimeStat->CorrectionDeath();
    _runtimeStat = std::move(stat);
    // Null is accepted and leaves the unit without stats.
    if (!_runtimeStat) return;
    // The bodies of one hero pass it on among themselves, so it may know this one.
    const auto keepUp = [this](AddtiveValue& channel, void (AIModule::*update)()) {
        channel.ValueUpdateEvent.Remove(this, update);
        channel.ValueUpdateEvent.Add(this, update);
    };
    keepUp(_runtimeStat->Addtive_Attack_Speed, &AIModule::AttackSpeedUpdate);
    keepUp(_runtimeStat->Addtive_Move_Speed, &AIModule::MoveSpeedUpdate);
    _runtimeStat->CorrectionEventInit(Guard(this, [this] { SuperArmorActive(); }),
                                      Guard(this, [this] { SuperArmorUnActive(); }),
                                      Guard(this, [this](float weight) { WeightCorrentionUpdate(weight); }));
}

void AIModule::StatSubInit() {
    // Stats marked InitOutside stay and are only refilled; otherwise new ones are built from the
    // level and the row.
    if (!_runtimeStat || !_runtimeStat->InitOutside)
        SetRuntimeStat(std::make_shared<RuntimeStat>(_level, *_characterTableData, this));
    RefillStats();
    RotationSpeed = Stats().Current_Rotation_Speed();
    _velocityPower = Stats().Current_Velocity_Power();
    Group = ToInt(_characterTableData->tribe) - 1;
}

void AIModule::RefillStats() {
    RuntimeStat& stats = Stats();
    // What bonuses add to the gauge is full from the start.
    const float extraDp = _characterTableData ? MaxDp() - static_cast<float>(_characterTableData->dp_max) : 0;
    // With dp_max 100 in the table, MaxDp 120 and a start of 30, the gauge begins at 30 + 20 = 50.
    stats.SetCurrentDp(stats.DpStart() + extraDp);
    stats.CurrentHp = stats.Max_Hp();
}

void AIModule::WeightCorrentionUpdate(float weight) {
    if (_animator) _animator->SetFloat("Correction", weight);
}

float AIModule::CurrentHitPoint() const { return _runtimeStat ? _runtimeStat->CurrentHp : 0; }
float AIModule::MaxHitPoint() const { return _runtimeStat ? _runtimeStat->Max_Hp() : 0; }
float AIModule::HitPointWeight() const { return MaxHitPoint() > 0 ? CurrentHitPoint() / MaxHitPoint() : 0; }

std::string AIModule::HitPointStr() const {
    return fmt::format("{}/{}", SaturatingCast(CurrentHitPoint()), SaturatingCast(MaxHitPoint()));
}

void AIModule::SetCurrentHitPoint(float hp) {
    if (!_runtimeStat) return;
    const float before = CurrentHitPoint();
    // Only what fits under the maximum counts as recovery: at 90 of 100, setting 130 records 10. A
    // loss comes out negative and records nothing.
    const float recovery = std::min(hp, MaxHitPoint()) - before;
    if (BattleStat && _charType == Consts::CHAR_TYPE::pc && before >= 0 && recovery > 0)
        BattleStat->AddRecovery(recovery);
    _runtimeStat->CurrentHp = hp;
}

void AIModule::SetDeathData(float airBornOff, float death, float dissolveOffSpeed) {
    _deathData = {airBornOff, death, dissolveOffSpeed};
}

float AIModule::CurrentDp() const { return _runtimeStat ? _runtimeStat->CurrentDp() : 0; }
float AIModule::MaxDp() const { return _runtimeStat ? _runtimeStat->Max_Dp() : 0; }
float AIModule::DeltaPointWeight() const { return MaxDp() > 0 ? CurrentDp() / MaxDp() : 0; }
// Without stats both values are 0, so the maximum is tested too; otherwise a unit with no gauge
// would count as groggy.
bool AIModule::IsGroggy() const { return _isGroggy || (MaxDp() > 0 && CurrentDp() == 0); }

void AIModule::DisplayNumber(const HpChange& change) const {
    // One who has left the field is nowhere to be seen.
    if (!change.displayNumber || !ActiveInHierarchy()) return;
    constexpr float abovePart = 0.25f;
    const int number = SaturatingCast(change.amount);
    glm::vec3 point = change.point.value_or(Position());
    if (change.findType == AIFindType::AiHitLink) point.y += abovePart;
    // The unit's own display goes first and adds its height; the battle's is the fallback.
    if (_displayUi)
        _displayUi->DisplayNumber(number, change.type, point + glm::vec3(0, _displayUi->OriginPos().y, 0));
    else if (Battle())
        Battle()->DisplayNumber(number, change.type, point);
}

bool AIModule::IsDodge(const AIModule& attacker) const {
    if (!_runtimeStat) return true;
    const float chance = attacker.Stats().Current_Mark_Rate() - Stats().Current_Dodge_Rate();
    return chance > 0 && Random::Value() <= chance;
}

void AIModule::AddShieldObjectCheck(int key, ShieldObjectCheckFunction check) {
    _shieldObjectChecks.Set(key, std::move(check));
}

bool AIModule::ShieldObjectCheck(AIModule& attacker, float multiplier) const {
    // A shield that breaks takes its check out.
    std::vector<ShieldObjectCheckFunction> checks;
    for (const auto& [key, check] : _shieldObjectChecks) checks.push_back(check);
    // Stops at the first check that returns true, so later shields aren't asked about this blow.
    return std::ranges::any_of(checks, [&](const auto& check) { return check(attacker, multiplier); });
}

void AIModule::SuperArmorActive() {
    ++_superArmorCount;
    SetSuperArmourColor(1);
}

void AIModule::SuperArmorUnActive() {
    // The count doesn't go below zero, and the colour goes only with the last holder: two holds
    // and one release leave a count of 1 and the colour on.
    if (_superArmorCount > 0 && --_superArmorCount == 0) SetSuperArmourColor(0);
}

void AIModule::PerfectDefenseEnable() {
    if (IsPvp() && GetCharacterState() == CharacterState::Skill4) {
        // Counted apart, so that PerfectDefenseDisable can tell that it has super armour to give
        // back.
        ++_perfectDefenseAsArmor;
        SuperArmorActive();
    } else {
        ++_perfectDefense;
    }
}

void AIModule::PerfectDefenseDisable() {
    // Goes by the counts and not by the character state, which may have changed since the defence
    // was enabled. With one of each kind, the first call takes the perfect defence and the second
    // the armour.
    if (_perfectDefense > 0) {
        --_perfectDefense;
    } else if (_perfectDefenseAsArmor > 0) {
        --_perfectDefenseAsArmor;
        SuperArmorUnActive();
    }
}

void AIModule::HitLagEnable() {
    ++_hitLagCount;
    SetHitLag(0);
}

void AIModule::HitLagDisable() {
    // Lags may overlap: SetHitLag(1) waits for the last of them, and a surplus call does nothing.
    if (_hitLagCount > 0 && --_hitLagCount == 0) SetHitLag(1);
}

std::vector<Buff*> AIModule::GetActiveBuffs() const {
    std::vector<Buff*> active;
    for (const auto& buff : _allBuff)
        if (buff->OptionActive) active.push_back(buff.get());
    // These are plain pointers, which don't keep a buff alive once it is removed from _allBuff.
    return active;
}

Buff* AIModule::GetSubBuffDic(std::string_view unitTid, std::string_view buffTid) const {
    // Both ids have to match, as the same buff may come from different units; the first match
    // wins.
    for (const auto& buff : _allBuff)
        if (buff->BuffTableData().tid == buffTid && buff->ModuleKey() == unitTid) return buff.get();
    return nullptr;
}

void AIModule::AddPassiveString(const std::string& buffTid) {
    if (!buffTid.empty()) _passiveStrings.Add(buffTid);
}
