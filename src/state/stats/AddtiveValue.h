#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <optional>
#include <string>
#include <string_view>

// The channel through which everything that changes one stat does so. Each source contributes under a key of
// its own, so it can replace and withdraw exactly its share. The same key may have an addition and a factor.
class AddtiveValue {
public:
    using Contributions = OrderedMap<std::string, float>;

    // Raised inside every change, so that the owner's value is current when the change returns.
    Event<> ValueUpdateEvent;
    // Off, the factors are shares that add up: 0.1 and 0.2 make 1.3. On, they multiply. It counts from the
    // next change of a factor on.
    bool MultiMode = false;

    float PlusValue() const { return _plusValue; }
    float MultiplyValue() const { return _multiplyValue; }
    float ConvertValue(float originValue) const { return _multiplyValue * originValue + _plusValue; }

    // The first replaces what the key added before, the second adds onto it.
    void AddPlus(const std::string& key, float value);
    void AddSumPlus(const std::string& key, float value);
    void RemovePlus(std::string_view key);
    void UpdatePlusValue();
    bool IsApplyAddPlus(std::string_view key) const { return _plusDic.Contains(key); }
    std::optional<float> GetPlusValue(std::string_view key) const;
    float GetAllPlusValue() const;
    // What was added under the name of the stat with that of an item type behind it.
    float GetEquipmentStat(Consts::STAT_APPLY statType) const;
    // Adds to `value` every addition whose key contains the name of the effect.
    void GetPlusValueForAnormalityDamage(Consts::BUFF_EFFECT type, float& value) const;

    void AddMultiply(const std::string& key, float value);
    // A reduction of 0.2 is the factor 0.8.
    void DecreaseDP(const std::string& key, float value) { AddMultiply(key, 1 - value); }
    void RemoveMultiply(std::string_view key);
    void UpdateMultiplyValue();
    bool IsApplyMultiply(std::string_view key) const { return _multiplyDic.Contains(key); }
    float GetApplyMultiply(std::string_view key) const { return _multiplyDic.Get(key); }

    // Gives the target these contributions and totals without telling its listeners; it keeps its mode.
    void Copy(AddtiveValue& target) const;

protected:
    // The factor that contributions make in this channel's mode.
    float Combine(const Contributions& factors) const;

private:
    Contributions _plusDic;
    Contributions _multiplyDic;
    float _plusValue = 0;
    float _multiplyValue = 1;
};

// A channel that also keeps contributions for each group apart: for each status effect, or each kind of hero.
// Groups go by the names of their enumeration's values, and have nothing to do with the plain contributions.
class AddtiveDict : public AddtiveValue {
public:
    using Groups = OrderedMap<std::string, Contributions>;

    using AddtiveValue::AddMultiply;
    using AddtiveValue::AddPlus;
    using AddtiveValue::AddSumPlus;
    using AddtiveValue::ConvertValue;
    using AddtiveValue::DecreaseDP;
    using AddtiveValue::RemoveMultiply;
    using AddtiveValue::RemovePlus;

    void AddPlus(const std::string& dictKey, const std::string& key, float value);
    void AddSumPlus(const std::string& dictKey, const std::string& key, float value);
    void RemovePlus(std::string_view dictKey, std::string_view key);
    void AddMultiply(const std::string& dictKey, const std::string& key, float value);
    void DecreaseDP(const std::string& dictKey, const std::string& key, float value) {
        AddMultiply(dictKey, key, 1 - value);
    }
    void RemoveMultiply(std::string_view dictKey, std::string_view key);
    float ConvertValue(std::string_view dictKey, float originValue) const;

    const Groups& ExpansionPlusDic() const { return _expansionPlusDic; }
    const Groups& ExpansionMultiplyDic() const { return _expansionMultiplyDic; }

    void Copy(AddtiveDict& target) const;

private:
    Groups _expansionPlusDic;
    Groups _expansionMultiplyDic;
};
