/*
 * Keeps keyed additions and factors for a stat and applies them to a base value. The plain channel
 * stores a total for each kind, recomputes it on a change and then raises the event. The grouped
 * channel stores no totals for its groups: it raises the event and combines a group's entries when
 * a value is converted.
 */
#include "state/stats/AddtiveValue.h"

#include "core/consts/Item.h"

void AddtiveValue::AddPlus(const std::string& key, float value) {
    _plusDic.Set(key, value);
    UpdatePlusValue();
}

void AddtiveValue::AddSumPlus(const std::string& key, float value) {
    // After AddPlus with 5, adding 3 here makes 8, where a second AddPlus would leave 3.
    _plusDic[key] += value;
    UpdatePlusValue();
}

void AddtiveValue::RemovePlus(std::string_view key) {
    // An unknown key changes nothing and raises no event, unlike in RemoveMultiply.
    if (_plusDic.Remove(key)) UpdatePlusValue();
}

void AddtiveValue::UpdatePlusValue() {
    // Sums all entries afresh, so rounding errors don't pile up over many changes. The total must
    // be stored before the event, as listeners may read it.
    _plusValue = GetAllPlusValue();
    ValueUpdateEvent.Raise();
}

std::optional<float> AddtiveValue::GetPlusValue(std::string_view key) const {
    const float* value = _plusDic.Find(key);
    return value ? std::optional(*value) : std::nullopt;
}

float AddtiveValue::GetAllPlusValue() const {
    float sum = 0;
    for (const auto& [key, value] : _plusDic) sum += value;
    return sum;
}

float AddtiveValue::GetEquipmentStat(Consts::STAT_APPLY statType) const {
    float sum = 0;
    for (const auto type : ValuesOf<Consts::ITEM_TYPE>())
        sum += _plusDic.Get(NameOf(statType) + NameOf(type));
    return sum;
}

void AddtiveValue::GetPlusValueForAnormalityDamage(Consts::BUFF_EFFECT type, float& value) const {
    const std::string effect = NameOf(type);
    for (const auto& [key, addition] : _plusDic)
        if (key.find(effect) != std::string::npos) value += addition;
}

void AddtiveValue::AddMultiply(const std::string& key, float value) {
    _multiplyDic.Set(key, value);
    UpdateMultiplyValue();
}

void AddtiveValue::RemoveMultiply(std::string_view key) {
    _multiplyDic.Remove(key);
    UpdateMultiplyValue();
}

void AddtiveValue::UpdateMultiplyValue() {
    _multiplyValue = Combine(_multiplyDic);
    ValueUpdateEvent.Raise();
}

float AddtiveValue::Combine(const Contributions& factors) const {
    float total = 1;
    // Starting from 1, no factors leave a value unchanged. In MultiMode 0.8 and 0.5 make 0.4, so
    // entries there are whole factors and not shares.
    for (const auto& [key, factor] : factors) total = MultiMode ? total * factor : total + factor;
    return total;
}

void AddtiveValue::Copy(AddtiveValue& target) const {
    target._plusDic = _plusDic;
    target._multiplyDic = _multiplyDic;
    // The totals are copied, not recomputed, so a target in the other mode holds this channel's
    // factor until its own factors next change.
    target._plusValue = _plusValue;
    target._multiplyValue = _multiplyValue;
}

void AddtiveDict::AddPlus(const std::string& dictKey, const std::string& key, float value) {
    // The index operator creates the group on its first contribution.
    _expansionPlusDic[dictKey].Set(key, value);
    ValueUpdateEvent.Raise();
}

void AddtiveDict::AddSumPlus(const std::string& dictKey, const std::string& key, float value) {
    _expansionPlusDic[dictKey][key] += value;
    ValueUpdateEvent.Raise();
}

void AddtiveDict::RemovePlus(std::string_view dictKey, std::string_view key) {
    // Find, unlike the index operator, doesn't create a group just to remove from it.
    auto* group = _expansionPlusDic.Find(dictKey);
    if (group && group->Remove(key)) ValueUpdateEvent.Raise();
}

void AddtiveDict::AddMultiply(const std::string& dictKey, const std::string& key, float value) {
    _expansionMultiplyDic[dictKey].Set(key, value);
    ValueUpdateEvent.Raise();
}

void AddtiveDict::RemoveMultiply(std::string_view dictKey, std::string_view key) {
    if (auto* group = _expansionMultiplyDic.Find(dictKey)) group->Remove(key);
    ValueUpdateEvent.Raise();
}

// Multiplies first, then adds, so additions aren't scaled. With MultiMode off, 100 with factors
// 0.1 and 0.2 and an addition of 5 gives 135. A group without entries returns the value unchanged,
// and the plain contributions play no part.
float AddtiveDict::ConvertValue(std::string_view dictKey, float originValue) const {
    float value = originValue;
    if (const auto* factors = _expansionMultiplyDic.Find(dictKey)) value *= Combine(*factors);
    if (const auto* additions = _expansionPlusDic.Find(dictKey))
        for (const auto& [key, addition] : *additions) value += addition;
    return value;
}

void AddtiveDict::Copy(AddtiveDict& target) const {
    // The base copies the plain contributions and their totals; the groups have no totals, so
    // their maps are enough.
    AddtiveValue::Copy(target);
    target._expansionPlusDic = _expansionPlusDic;
    target._expansionMultiplyDic = _expansionMultiplyDic;
}
