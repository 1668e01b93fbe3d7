#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <list>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace ordered {

// Lets texts be looked up without making a copy.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

template <class Key>
using HashOf = std::conditional_t<std::is_same_v<Key, std::string>, TextHash, std::hash<Key>>;

}  // namespace ordered

// A map that is walked in the order in which keys were first added; a replaced value keeps its place. Entries
// never move in memory: a reference to a value stays good until its own key is removed.
template <class Key, class Value>
class OrderedMap {
    using Entries = std::list<std::pair<const Key, Value>>;
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<const Key, Value>;
    using iterator = typename Entries::iterator;
    using const_iterator = typename Entries::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) Set(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other) Set(key, value);
    }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap other) noexcept {
        std::swap(_entries, other._entries);
        std::swap(_places, other._places);
        return *this;
    }

    iterator begin() { return _entries.begin(); }
    iterator end() { return _entries.end(); }
    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }

    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() {
        _places.clear();
        _entries.clear();
    }

    bool Contains(const Lookup& key) const { return _places.find(key) != _places.end(); }
    // The value of a key, or none.
    Value* Find(const Lookup& key) {
        const auto place = _places.find(key);
        return place == _places.end() ? nullptr : &place->second->second;
    }
    const Value* Find(const Lookup& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    // A copy of the value of a key, or the fallback.
    Value Get(const Lookup& key, Value fallback = {}) const {
        const Value* value = Find(key);
        return value ? *value : std::move(fallback);
    }

    // Makes an empty value for a new key.
    Value& operator[](const Key& key) {
        if (const auto place = _places.find(key); place != _places.end()) return place->second->second;
        return Append(key, Value());
    }
    Value& Set(const Key& key, Value value) {
        const auto place = _places.find(key);
        if (place == _places.end()) return Append(key, std::move(value));
        return place->second->second = std::move(value);
    }
    // Adds a new key and says so; an existing one keeps its value.
    bool Add(const Key& key, Value value) {
        if (_places.find(key) != _places.end()) return false;
        Append(key, std::move(value));
        return true;
    }

    bool Remove(const Lookup& key) {
        const auto place = _places.find(key);
        if (place == _places.end()) return false;
        const auto entry = place->second;
        _places.erase(place);
        _entries.erase(entry);
        return true;
    }
    iterator erase(const_iterator entry) {
        _places.erase(_places.find(entry->first));
        return _entries.erase(entry);
    }

    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a._entries == b._entries; }

private:
    Value& Append(const Key& key, Value value) {
        _entries.emplace_back(key, std::move(value));
        _places.emplace(key, std::prev(_entries.end()));
        return _entries.back().second;
    }

    Entries _entries;
    std::unordered_map<Key, iterator, ordered::HashOf<Key>, std::equal_to<>> _places;
};

// A set that is walked in the order in which its members were added.
template <class Key>
class OrderedSet {
    using Entries = std::list<Key>;
    using Lookup = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

public:
    using value_type = Key;
    using const_iterator = typename Entries::const_iterator;
    using iterator = const_iterator;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<Key> keys) {
        for (const auto& key : keys) Add(key);
    }
    OrderedSet(const OrderedSet& other) {
        for (const auto& key : other) Add(key);
    }
    OrderedSet(OrderedSet&&) noexcept = default;
    OrderedSet& operator=(OrderedSet other) noexcept {
        std::swap(_entries, other._entries);
        std::swap(_places, other._places);
        return *this;
    }

    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }
    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    void clear() {
        _places.clear();
        _entries.clear();
    }

    bool Contains(const Lookup& key) const { return _places.find(key) != _places.end(); }
    // Says whether the member is new.
    bool Add(const Key& key) {
        if (_places.find(key) != _places.end()) return false;
        _entries.push_back(key);
        _places.emplace(key, std::prev(_entries.end()));
        return true;
    }
    bool Remove(const Lookup& key) {
        const auto place = _places.find(key);
        if (place == _places.end()) return false;
        const auto entry = place->second;
        _places.erase(place);
        _entries.erase(entry);
        return true;
    }

    friend bool operator==(const OrderedSet& a, const OrderedSet& b) { return a._entries == b._entries; }

private:
    Entries _entries;
    std::unordered_map<Key, const_iterator, ordered::HashOf<Key>, std::equal_to<>> _places;
};
