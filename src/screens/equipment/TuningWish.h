#pragma once

#include "state/items/OptionInfo.h"

#include <algorithm>
#include <string>
#include <utility>

// What a run of re-rolls is for: the kind of option that the player wishes for, and how good it has to be,
// from 0 to 1. That is the middle, or what he has set for this kind by hand. As long as the option is of that
// kind, he wants no less than he has.
class TuningWish {
public:
    std::string Kind;  // the option's row

    explicit TuningWish(std::string kind = {}) : Kind(std::move(kind)) {}
    float Least(const OptionInfo& present) const {
        const float wished = _setFor == Kind ? _set : 0.5f;
        return present.OptionTid == Kind ? std::max(wished, present.GetBaseValue()) : wished;
    }
    void SetLeast(float least) {
        _set = least;
        _setFor = Kind;
    }
    // Whether no roll could bring more than there is.
    bool IsFulfilled(const OptionInfo& present) const {
        return present.OptionTid == Kind && present.IsHighest();
    }

private:
    float _set = 0;
    std::string _setFor;
};
