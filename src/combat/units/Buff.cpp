/*
 * Runs one buff by its table row: stacks of attack taken from the source, a duration, an interval
 * between ticks and a shield pool in CustomValue. The constructor sets time and multiplier and
 * enters the first stack through Addtive. Each change of the stacks brings the total and the pool
 * up to date, and Absorb then spends the pool until ForceEnd is set.
 */
#include "combat/units/Buff.h"

#include "combat/skills/BaseCustomBuff.h"
#include "combat/units/AIModule.h"
#include "combat/visuals/BuffObject.h"
#include "state/helpers/StatHelpers.h"
#include "state/stats/RuntimeStat.h"
#include "state/stats/SkillInfo.h"
#include "tables/battle/BuffRows.h"

#include <cmath>
#include <numeric>

namespace {

// Values of a row's is_infinity; with any other, the buff ends when its time is up.
constexpr int BuffKeepsNoTime = 0;
constexpr int BuffTimeIsForShow = 2;

std::string NewBuffInstanceKey() {
    static std::uint64_t count = 0;
    return "buff#" + std::to_string(++count);
}

}  // namespace

// The request must carry a source, which moves from it into _aiModule. Members are initialised in
// the order of their declaration, so _request, _aiModule and _moduleKey have to be declared in
// that order.
Buff::Buff(BuffRequest request)
    : _request(std::move(request)),
      _aiModule(std::exchange(_request.source, nullptr)),
      _moduleKey(_aiModule->TableKey()),
      _instanceKey(NewBuffInstanceKey()) {
    const Buff_TableData& row = BuffTableData();
    const RuntimeStat& source = _aiModule->Stats();
    ReiterationCount = std::max(row.reiteration_count, 1);
    SetForceUpdateBuffTime(row.buff_time_second);
    _multplier = ExtensionMethod::ToSkillMultiplier(row.buff_multiplier) * GetBuffMultiplyValue();
    _attribute = source.Currnet_ATTRIBUTE();
    _penetration = source.Current_Penetration();
    OptionActive = OptionActiveCheck(0);
    // Comes after _multplier is set, because the shield pool is worked out from it.
    Addtive(source.Current_Attack());
}

float Buff::GetBuffMultiplyValue() const { return GetSkillInfo() ? GetSkillInfo()->GetBuffMultiplier() : 1; }

int Buff::OptionValue() const { return BuffTableData().option_value; }

bool Buff::OptionActiveCheck(float deltaTime) const {
    // A custom buff decides alone; the request's own check counts only without one. With neither,
    // the option is active.
    if (_request.customBuff) return _request.customBuff->Check(deltaTime);
    return !_request.optionActiveEvent || _request.optionActiveEvent(deltaTime);
}

void Buff::OptionActiveChangeEvent() const {
    if (_request.customBuff) _request.customBuff->ChangeEvent(OptionActive);
    if (_request.optionActiveChangeEvent) _request.optionActiveChangeEvent(OptionActive);
}

void Buff::BuffEndEvent() {
    if (_request.customBuff) _request.customBuff->EndEvent();
    if (_request.buffEndEvent) _request.buffEndEvent();
    OnBuffEndEvent();
}

void Buff::OnBuffEndEvent() {
    // The pointer is cleared before Dispose, so a second call finds nothing to do.
    if (::BuffObject* visual = std::exchange(BuffObject, nullptr)) visual->Dispose();
}

void Buff::SetForceUpdateBuffTime(float buffTime) {
    _buffTime = buffTime * (GetSkillInfo() ? GetSkillInfo()->BuffTimeValue.MultiplyValue() : 1);
}

void Buff::SetCurrentBuffTime(float seconds) {
    if (BuffTableData().is_infinity != BuffKeepsNoTime) _currentBuffTime = seconds;
}

float Buff::Prograss() const {
    if (BuffTableData().is_infinity == BuffKeepsNoTime || _buffTime <= 0) return 0;
    // 3 of 12 seconds give 0.25. It can pass 1 when the time is for show, since such a buff
    // doesn't end by it.
    return _currentBuffTime / _buffTime;
}

bool Buff::IsBuffEnd() const {
    const int mode = BuffTableData().is_infinity;
    return mode != BuffKeepsNoTime && mode != BuffTimeIsForShow && _currentBuffTime >= _buffTime;
}

float Buff::Interval() const { return BuffTableData().interval_second; }

// A true answer uses up the interval: at 1.2 with an interval of 0.5 it reports one tick and keeps
// 0.2.
bool Buff::IsBuffActive() {
    if (CurrentInterval < Interval()) return false;
    CurrentInterval = Interval() > 0 ? std::fmod(CurrentInterval, Interval()) : 0;
    return true;
}

bool Buff::ReiterationApply() const { return BuffTableData().reiteration_apply; }

void Buff::Addtive(float damage) {
    // The oldest stack makes room for the new one, and the time starts over for the whole buff.
    if (!ReiterationCountCheck() && !_stacks.empty()) _stacks.erase(_stacks.begin());
    _stacks.push_back(damage);
    _currentBuffTime = 0;
    UpdateTotalDamage();
    ShildValueUpdate();
}

void Buff::RemoveStack() {
    if (!_stacks.empty()) _stacks.erase(_stacks.begin());
    UpdateTotalDamage();
    ShildValueUpdate();
}

void Buff::UpdateTotalDamage() { _totalAttack = std::accumulate(_stacks.begin(), _stacks.end(), 0.0f); }

// Sets the pool afresh instead of adding to it, so a new or removed stack also refills a partly
// spent shield. The number of stacks doesn't matter. If the source is gone, a pool drawn from its
// stats stays as it is.
void Buff::ShildValueUpdate() {
    using enum Consts::BUFF_EFFECT;
    const Consts::BUFF_EFFECT effect = BuffTableData().buff_effect;
    if (effect == shield) CustomValue = static_cast<float>(OptionValue());
    if ((effect != shield_hp && effect != shield_attack) || _multplier <= 0 || !_aiModule) return;
    const RuntimeStat& source = _aiModule->This().Stats();
    CustomValue = std::trunc((effect == shield_hp ? source.Max_Hp() : source.Current_Attack()) * _multplier);
}

// From a pool of 100, 30 leaves 70 with a rest of 0; 130 gives a rest of 30 and ends the buff. An
// exact 100 ends it too, with a rest of 0.
bool Buff::RemoveCustomValue(float value, float& rest) {
    rest = value;
    if (!ForceEnd && CustomValue > 0) {
        CustomValue -= value;
        rest = std::max(-CustomValue, 0.0f);
        if (CustomValue > 0) return true;
    }
    ForceEnd = true;
    return false;
}

// Returns the damage that gets through. With a rate of 5000 and a value of 20, damage of 200 has a
// share of 120, so 80 passes. When the share covers all 200 but the pool holds 100, 100 passes. A
// negative shield_value blocks everything and leaves the pool alone.
float Buff::Absorb(float damage) {
    const Buff_TableData& row = BuffTableData();
    if (row.shield_value < 0) return 0;
    const float share =
        damage * static_cast<float>(row.shield_rate) / 10000 + static_cast<float>(row.shield_value);
    float uncovered = 0;
    RemoveCustomValue(std::min(share, damage), uncovered);
    // A shield that takes only a share takes all of it, even if it breaks.
    return share < damage ? damage - share : uncovered;
}
