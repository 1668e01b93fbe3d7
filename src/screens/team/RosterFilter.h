#pragma once

#include "core/consts/Character.h"
#include "core/consts/Combat.h"

#include <algorithm>
#include <set>
#include <vector>

// The attributes, classes and kinds of the heroes that a list is to show.
struct RosterFilter {
    std::set<Consts::ATTRIBUTE> attributes;
    std::set<Consts::CLASS_TYPE> classes;
    std::set<Consts::CHAR_SUBTYPE> subTypes;

    bool IsEmpty() const { return attributes.empty() && classes.empty() && subTypes.empty(); }

    // The same with all values of each category that has none.
    RosterFilter Completed() const {
        return {AllIfEmpty(attributes), AllIfEmpty(classes), AllIfEmpty(subTypes)};
    }

    // A hero has to pass every category; of its kinds, one is enough.
    bool Keeps(Consts::ATTRIBUTE attribute, Consts::CLASS_TYPE classType,
               const std::vector<Consts::CHAR_SUBTYPE>& kinds) const {
        return attributes.contains(attribute) && classes.contains(classType) &&
               std::ranges::any_of(kinds, [&](auto kind) { return subTypes.contains(kind); });
    }

private:
    template <class T>
    static std::set<T> AllIfEmpty(std::set<T> values) {
        if (!values.empty()) return values;
        for (const T value : ValuesOf<T>())
            if (value != T::none) values.insert(value);
        return values;
    }
};
