/*
 * Holds the parts of `Value` that need no template: reading a held number of whatever kind, and
 * reporting a wrong type.
 */
#include "engine/base/Value.h"

#include "engine/base/Log.h"

#include <boost/core/demangle.hpp>

namespace {

template <class... Types>
std::optional<long double> NumberIn(const std::any& held) {
    // The first matching type ends the search, also when the number is 0, as a filled optional
    // counts as true.
    std::optional<long double> number;
    ((held.type() == typeid(Types) && (number = std::any_cast<Types>(held))) || ...);
    return number;
}

}  // namespace

std::optional<long double> Value::Number() const {
    return NumberIn<int, float, double, long, unsigned long, unsigned, long long, unsigned long long, short,
                    unsigned short>(_held);
}

void Value::ReportMismatch(const std::type_info& wanted) const {
    if (IsAbsent() || IsNone()) return;
    Log::ErrorOnce("a value of the type {} is read as {}", boost::core::demangle(_held.type().name()),
                   boost::core::demangle(wanted.name()));
}
