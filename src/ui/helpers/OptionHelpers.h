#pragma once

#include "core/consts/Combat.h"
#include "engine/base/Ordered.h"
#include "ui/UIBase.h"

#include <cassert>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace Utils {

inline void AddUIOptions(UIOptions&) {}
template <class V, class... Rest>
void AddUIOptions(UIOptions& options, Consts::UIOption key, V&& value, Rest&&... rest) {
    [[maybe_unused]] const bool isNew = options.Add(key, Value(std::forward<V>(value)));
    assert(isNew && "an option is given once");
    AddUIOptions(options, std::forward<Rest>(rest)...);
}

// Keys and their values in turn:
//
//     Utils::GetUIOption(UIOption::Tid, heroTid, UIOption::Callback, [this] { Redraw(); })
template <class... Arguments>
UIOptions GetUIOption(Arguments&&... arguments) {
    static_assert(sizeof...(Arguments) % 2 == 0, "every option has a key and a value");
    UIOptions options;
    AddUIOptions(options, std::forward<Arguments>(arguments)...);
    return options;
}

// Whether a saved team fights under a condition of team bonuses.
bool IsTeamAttribute(const std::string& teamKey, Consts::TEAM_TAGET_IF condition);

// Puts a value under another key, in place of what is there, and says whether there was one.
template <class Key, class Value>
bool RenameKey(OrderedMap<Key, Value>& map, const Key& orignKey, const Key& newKey) {
    const Value* found = map.Find(orignKey);
    if (!found) return false;
    Value value = *found;
    map.Remove(orignKey);
    map.Set(newKey, std::move(value));
    return true;
}

}  // namespace Utils

// Changes of heroes' settings wait in string maps, each with its hero under "key", until they are sent
// together.
namespace ExtensionMethod {

// The map of a hero, or none.
OrderedMap<std::string, std::string>* GetDict(std::vector<OrderedMap<std::string, std::string>>& maps,
                                              std::string_view characterTid);
// Takes over every entry of `charData`.
void SetValue(OrderedMap<std::string, std::string>& data,
              const OrderedMap<std::string, std::string>& charData);

}  // namespace ExtensionMethod
