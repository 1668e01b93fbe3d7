#pragma once

#include "engine/base/Log.h"
#include "engine/object/ComponentClass.h"

#include <algorithm>
#include <vector>

// Components that are worked on once in each physics step, in the order in which they were switched on. They
// may come and go meanwhile: what comes has its turn in the next step.
template <class T>
class StepList {
public:
    void Add(T& component) { _components.push_back(&component); }
    void Remove(T& component) {
        const auto found = std::find(_components.begin(), _components.end(), &component);
        if (found != _components.end()) *found = nullptr;
    }
    template <class Act>
    void ForEach(Act&& act) {
        for (std::size_t i = 0, count = _components.size(); i < count; ++i)
            if (T* component = _components[i]) RunSafely(component->Class().Name(), [&] { act(*component); });
    }
    // Drops the places of what has gone; not while the list is walked.
    void Tidy() { std::erase(_components, nullptr); }

private:
    std::vector<T*> _components;
};
