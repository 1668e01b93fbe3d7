/*
 * Chooses the sign that is printed behind an option's number.
 */
#include "core/helpers/TextHelpers.h"

std::string ToTableArgs(std::string_view /*textTid*/, const FormatArguments& /*arguments*/) {
    NOT_BUILT();
    return {};
}

std::string ToTableText(Consts::STAT_APPLY /*stat*/) {
    NOT_BUILT();
    return {};
}

// Only value stands bare; rate, float_value and add_rate all get the sign.
std::string ToOptionString(Consts::OPT_TYPE type) { return type == Consts::OPT_TYPE::value ? "" : "%"; }
