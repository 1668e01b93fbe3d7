#pragma once

#include "engine/base/Enum.h"
#include "state/stats/RuntimeStat.h"

#include <functional>
#include <variant>

// How one value comes about: the base goes through the channel, is kept within its range, and is then scaled.
struct RuntimeStat::Rule {
    using Base = std::function<float(const RuntimeStat&)>;
    struct Grouped {
        AddtiveDict RuntimeStat::* Channel;
        const EnumNames* Groups;
    };
    struct Range {
        float Low, High;
    };
    enum class Unit {
        Number,
        Percent,  // read as a share
        Factor,   // the factors of its channel multiply
    };
    // How UpdateStat contributes.
    enum class Usual { Never, Adds, Multiplies };

    Kind StatKind;
    std::variant<AddtiveValue RuntimeStat::*, Grouped> Channel;
    Base BaseOf;
    Unit Scale = Unit::Number;
    Usual Contribution = Usual::Never;
    Range Limits = {0, 1e8f};

    // As a plain channel, also where it has groups.
    AddtiveValue& ChannelIn(RuntimeStat& stats) const {
        if (const auto* grouped = std::get_if<Grouped>(&Channel)) return stats.*grouped->Channel;
        return stats.*std::get<0>(Channel);
    }
};
