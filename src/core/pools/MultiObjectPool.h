#pragma once

#include "engine/base/Ordered.h"
#include "engine/object/Object.h"

#include <deque>
#include <vector>

// Idle copies of many origin objects, each under its key, with a parent for new copies where one was named.
// The pool only knows its idle copies, and grows by one whenever it has none.
template <class TKey, class T>
class MultiObjectPool {
public:
    bool HasKey(const TKey& key) const { return _cashOriginDic.Contains(key); }

    // Registers an origin object with some idle copies; a known key is refused and stays as it is.
    bool CashObject(const TKey& key, T* origin, int prePoolCount) {
        return CashObject(key, origin, nullptr, prePoolCount);
    }
    bool CashObject(const TKey& key, T* origin, Object* parent, int prePoolCount) {
        if (!_cashOriginDic.Add(key, origin)) return false;
        _cashPoolDic.Set(key, {});
        if (parent) _cashParentDic.Set(key, parent);
        for (int i = 0; i < prePoolCount; ++i) EnqueueCachPool(key, origin, parent);
        return true;
    }
    // One more idle copy; an unknown key is registered first.
    void AddCach(const TKey& key, T* origin, Object* parent) {
        _cashOriginDic.Add(key, origin);
        _cashPoolDic.Add(key, {});
        if (parent) _cashParentDic.Set(key, parent);
        if (T* registered = _cashOriginDic.Get(key)) EnqueueCachPool(key, registered, parent);
    }
    void EnqueueCachPool(const TKey& key, T* originObj, Object* parent) {
        _cashPoolDic[key].emplace_back(&Instantiate(*originObj, parent));
    }

    bool IsExistCach(const TKey& key) const {
        const auto* idle = _cashPoolDic.Find(key);
        return idle && !idle->empty();
    }
    // None when the key has no origin object.
    T* GetObject(const TKey& key) {
        if (auto* idle = _cashPoolDic.Find(key)) {
            while (!idle->empty()) {
                const Ref<T> one = idle->front();
                idle->pop_front();
                if (one) return one;
            }
        }
        T* origin = _cashOriginDic.Get(key);
        return origin ? &Instantiate(*origin, static_cast<Object*>(_cashParentDic.Get(key))) : nullptr;
    }
    // An object whose key has no queue is left alone.
    void DisposeObject(const TKey& key, T* object) {
        if (auto* idle = _cashPoolDic.Find(key)) idle->emplace_back(object);
    }

    std::vector<Object*> GetPoolParents() const {
        std::vector<Object*> parents;
        for (const auto& [key, parent] : _cashParentDic)
            if (parent) parents.push_back(parent);
        return parents;
    }
    // Forgets the idle copies of a key; what comes back later is ignored until the key gets a queue again.
    void RemovePool(const TKey& key) { _cashPoolDic.Remove(key); }
    // Forgets everything and destroys nothing.
    void Clear() {
        _cashOriginDic.clear();
        _cashParentDic.clear();
        _cashPoolDic.clear();
    }

private:
    OrderedMap<TKey, Ref<T>> _cashOriginDic;
    OrderedMap<TKey, Ref<Object>> _cashParentDic;
    OrderedMap<TKey, std::deque<Ref<T>>> _cashPoolDic;
};
