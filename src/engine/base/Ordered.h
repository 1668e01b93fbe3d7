#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <initializer_list>
#include <iterator>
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
template <class Key>
using LookupOf = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

// The place of an entry among its neighbours. A list is a ring of them, closed by one without an entry.
struct Link {
    Link* previous = this;
    Link* next = this;

    void InsertBefore(Link& place) {
        previous = std::exchange(place.previous, this);
        next = &place;
        previous->next = this;
    }
    void TakeOut() {
        previous->next = next;
        next->previous = previous;
        previous = next = this;
    }
};

// Where each key's entry is. It knows nothing of what the entries hold: the game has some hundred kinds of
// maps, and the hash table, which is slow to compile, is compiled once for each kind of key.
template <class Key>
using Places = std::unordered_map<Key, Link*, HashOf<Key>, std::equal_to<>>;

// Owns entries that never move in memory.
template <class Item>
class List {
    struct Entry : Link {
        template <class... Args>
        explicit Entry(Args&&... args) : item(std::forward<Args>(args)...) {}
        Item item;
    };

public:
    template <class Seen>
    class Iterator {
    public:
        using value_type = std::remove_const_t<Item>;
        using difference_type = std::ptrdiff_t;
        using pointer = Seen*;
        using reference = Seen&;
        using iterator_category = std::bidirectional_iterator_tag;

        Iterator() = default;
        explicit Iterator(Link* link) : _link(link) {}
        operator Iterator<const Item>() const
            requires(!std::is_const_v<Seen>)
        {
            return Iterator<const Item>(_link);
        }

        Seen& operator*() const { return ItemOf(_link); }
        Seen* operator->() const { return &ItemOf(_link); }
        Iterator& operator++() { return _link = _link->next, *this; }
        Iterator& operator--() { return _link = _link->previous, *this; }
        Iterator operator++(int) { return Iterator(std::exchange(_link, _link->next)); }
        Iterator operator--(int) { return Iterator(std::exchange(_link, _link->previous)); }
        bool operator==(const Iterator&) const = default;

    private:
        Link* _link = nullptr;
    };

    List() = default;
    List(List&& other) noexcept { TakeFrom(other); }
    List& operator=(List&& other) noexcept {
        Clear();
        TakeFrom(other);
        return *this;
    }
    ~List() { Clear(); }

    Link* Begin() const { return _end.next; }
    Link* End() const { return const_cast<Link*>(&_end); }

    template <class... Args>
    Link* Append(Args&&... args) {
        Link* entry = new Entry(std::forward<Args>(args)...);
        entry->InsertBefore(_end);
        return entry;
    }
    void Remove(Link* entry) {
        entry->TakeOut();
        delete static_cast<Entry*>(entry);
    }
    void Clear() {
        while (_end.next != &_end) Remove(_end.next);
    }
    static Item& ItemOf(Link* entry) { return static_cast<Entry*>(entry)->item; }

private:
    void TakeFrom(List& other) {
        if (other._end.next == &other._end) return;
        _end.InsertBefore(other._end);
        other._end.TakeOut();
    }

    Link _end;
};

}  // namespace ordered

// A map that is walked in the order in which keys were first added; a replaced value keeps its place. Entries
// never move in memory: a reference to a value stays good until its own key is removed.
template <class Key, class Value>
class OrderedMap {
    using Entries = ordered::List<std::pair<const Key, Value>>;
    using Lookup = ordered::LookupOf<Key>;

public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<const Key, Value>;
    using iterator = typename Entries::template Iterator<value_type>;
    using const_iterator = typename Entries::template Iterator<const value_type>;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries) Set(key, value);
    }
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other) Set(key, value);
    }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap other) noexcept {
        _entries = std::move(other._entries);
        _places = std::move(other._places);
        return *this;
    }

    iterator begin() { return iterator(_entries.Begin()); }
    iterator end() { return iterator(_entries.End()); }
    const_iterator begin() const { return const_iterator(_entries.Begin()); }
    const_iterator end() const { return const_iterator(_entries.End()); }

    std::size_t size() const { return _places.size(); }
    bool empty() const { return _places.empty(); }
    void clear() {
        _places.clear();
        _entries.Clear();
    }

    bool Contains(const Lookup& key) const { return _places.find(key) != _places.end(); }
    // The value of a key, or none.
    Value* Find(const Lookup& key) {
        const auto place = _places.find(key);
        return place == _places.end() ? nullptr : &Entries::ItemOf(place->second).second;
    }
    const Value* Find(const Lookup& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    // A copy of the value of a key, or the fallback.
    Value Get(const Lookup& key, Value fallback = {}) const {
        const Value* value = Find(key);
        return value ? *value : std::move(fallback);
    }

    // Makes an empty value for a new key.
    Value& operator[](const Key& key) {
        Value* value = Find(key);
        return value ? *value : Append(key, Value());
    }
    Value& Set(const Key& key, Value value) {
        Value* present = Find(key);
        return present ? *present = std::move(value) : Append(key, std::move(value));
    }
    // Adds a new key and says so; an existing one keeps its value.
    bool Add(const Key& key, Value value) {
        if (Contains(key)) return false;
        Append(key, std::move(value));
        return true;
    }

    bool Remove(const Lookup& key) {
        const auto place = _places.find(key);
        if (place == _places.end()) return false;
        ordered::Link* entry = place->second;
        _places.erase(place);
        _entries.Remove(entry);
        return true;
    }
    iterator erase(const_iterator entry) {
        const auto place = _places.find(entry->first);
        const iterator next(place->second->next);
        _entries.Remove(place->second);
        _places.erase(place);
        return next;
    }

    friend bool operator==(const OrderedMap& a, const OrderedMap& b) {
        return std::equal(a.begin(), a.end(), b.begin(), b.end());
    }

private:
    Value& Append(const Key& key, Value value) {
        ordered::Link* entry = _entries.Append(key, std::move(value));
        _places.emplace(key, entry);
        return Entries::ItemOf(entry).second;
    }

    Entries _entries;
    ordered::Places<Key> _places;
};

// A set that is walked in the order in which its members were added.
template <class Key>
class OrderedSet {
    using Entries = ordered::List<Key>;
    using Lookup = ordered::LookupOf<Key>;

public:
    using value_type = Key;
    using const_iterator = typename Entries::template Iterator<const Key>;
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
        _entries = std::move(other._entries);
        _places = std::move(other._places);
        return *this;
    }

    const_iterator begin() const { return const_iterator(_entries.Begin()); }
    const_iterator end() const { return const_iterator(_entries.End()); }
    std::size_t size() const { return _places.size(); }
    bool empty() const { return _places.empty(); }
    void clear() {
        _places.clear();
        _entries.Clear();
    }

    bool Contains(const Lookup& key) const { return _places.find(key) != _places.end(); }
    // Says whether the member is new.
    bool Add(const Key& key) {
        if (Contains(key)) return false;
        _places.emplace(key, _entries.Append(key));
        return true;
    }
    bool Remove(const Lookup& key) {
        const auto place = _places.find(key);
        if (place == _places.end()) return false;
        ordered::Link* entry = place->second;
        _places.erase(place);
        _entries.Remove(entry);
        return true;
    }

    friend bool operator==(const OrderedSet& a, const OrderedSet& b) {
        return std::equal(a.begin(), a.end(), b.begin(), b.end());
    }

private:
    Entries _entries;
    ordered::Places<Key> _places;
};
