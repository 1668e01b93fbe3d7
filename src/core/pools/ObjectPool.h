#pragma once

#include "engine/object/Object.h"

#include <deque>

// Copies of one origin object that wait to be used again. The pool only knows its idle copies: whoever takes
// one prepares it, and hides or resets it before giving it back.
template <class T>
class ObjectPool {
public:
    ObjectPool() = default;
    explicit ObjectPool(T* origin) { Initialize(origin); }

    void Initialize(T* origin) {
        _origin = origin;
        _isInit = true;
        _pool.clear();
    }
    bool IsInit() const { return _isInit; }
    int Count() const { return static_cast<int>(_pool.size()); }

    void PreLoad(int count, Object* parent) {
        for (int i = 0; i < count && _origin; ++i) _pool.emplace_back(&Instantiate(*_origin, parent));
    }
    // The copy that waits longest, or a new one below the parent. A copy that is used again keeps its parent.
    T* GetObject(Object* parent = nullptr) {
        while (!_pool.empty()) {
            const Ref<T> idle = _pool.front();
            _pool.pop_front();
            if (idle) return idle;
        }
        return _origin ? &Instantiate(*_origin, parent) : nullptr;
    }
    void Dispose(T* object) { _pool.emplace_back(object); }
    void ClearPool() {
        for (const Ref<T>& idle : _pool)
            if (idle) ObjectOf(*idle).Destroy();
        _pool.clear();
    }

private:
    static Object& ObjectOf(T& one) {
        if constexpr (std::is_same_v<T, Object>)
            return one;
        else
            return one.GetObject();
    }

    Ref<T> _origin;
    bool _isInit = false;
    std::deque<Ref<T>> _pool;
};
