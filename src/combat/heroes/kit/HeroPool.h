#pragma once

#include "engine/object/Object.h"

#include <algorithm>
#include <deque>
#include <functional>

// The copies of a part that a hero shows many times: threads, rings, splashes. Idle ones wait hidden below a
// node of the hero and are lent in the order in which they came back. A lent one stands free in the scene, so
// it goes on when the hero leaves the field. The pool grows when it is empty and never shrinks.
//
//     _rings.Init(_ringPrefab, _ringParent, 10, [this](Ring& ring) { ring.SetOwner(*this); });
//     if (Ring* ring = _rings.Take()) ring->Fly();
template <std::derived_from<Component> T>
class HeroPool {
public:
    // `prepare` runs once for each new copy. Without a prefab there is nothing to take.
    void Init(T* prefab, Object* parent, int count, std::function<void(T&)> prepare = {}) {
        _prefab = prefab;
        _parent = parent;
        _prepare = std::move(prepare);
        for (int i = 0; i < count; ++i) Grow();
    }

    // A copy that is shown; none without a prefab.
    T* Take() {
        std::erase_if(_idle, [](const Ref<T>& item) { return !item; });
        if (_idle.empty()) Grow();
        if (_idle.empty()) return nullptr;
        T* item = _idle.front();
        _idle.pop_front();
        item->GetObject().SetParent(nullptr);
        item->GetObject().SetActive(true);
        return item;
    }

    // One that is idle already is refused, or it would be lent twice.
    void Return(T& item) {
        if (std::ranges::any_of(_idle, [&](const Ref<T>& idle) { return idle.Get() == &item; })) return;
        _idle.emplace_back(&item);
        item.GetObject().SetActive(false);
        item.GetObject().SetParent(_parent);
    }

private:
    void Grow() {
        if (!_prefab) return;
        T& item = Instantiate(*_prefab, _parent);
        if (_prepare) _prepare(item);
        Return(item);
    }

    Ref<T> _prefab;
    Ref<Object> _parent;
    std::function<void(T&)> _prepare;
    std::deque<Ref<T>> _idle;
};
