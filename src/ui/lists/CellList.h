#pragma once

#include "engine/base/Event.h"

#include <algorithm>
#include <vector>

// A list that tells when its length changes.
template <class T>
class CellList {
public:
    void AddChangeCountEvent(std::function<void()> callback) { _onChangeCount.Add(std::move(callback)); }
    void Add(T item) {
        _items.push_back(std::move(item));
        _onChangeCount.Raise();
    }
    // Takes out the first item that equals this one.
    void Remove(const T& item) {
        if (const auto found = std::ranges::find(_items, item); found != _items.end()) _items.erase(found);
        _onChangeCount.Raise();
    }
    const std::vector<T>& Items() const { return _items; }

private:
    std::vector<T> _items;
    Event<> _onChangeCount;
};
