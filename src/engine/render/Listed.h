#pragma once

#include <cstddef>
#include <vector>

// Knows all living components of a class, switched on or not, so that drawing need not search the scenes.
template <class T>
class Listed {
public:
    Listed(const Listed&) = delete;
    Listed& operator=(const Listed&) = delete;

    // In no particular order. The visitor makes and destroys none of them.
    template <class Visitor>
    static void VisitAll(Visitor&& visit) {
        for (Listed* one : _all) visit(static_cast<T&>(*one));
    }

protected:
    Listed() : _place(_all.size()) { _all.push_back(this); }
    ~Listed() {
        _all.back()->_place = _place;
        _all[_place] = _all.back();
        _all.pop_back();
    }

private:
    static inline std::vector<Listed*> _all;
    std::size_t _place;
};
