/*
 * Turns the text of an enumeration's declaration into a list of names and values with two maps
 * over it, and looks up names and numbers there. The constructor does all the splitting; lookups
 * find an index in a map and read the entry from the list.
 */
#include "engine/base/Enum.h"

#include "engine/base/Format.h"

#include <cassert>

namespace {

std::string_view Trim(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\n");
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

}  // namespace

EnumNames::EnumNames(std::string_view declaration) {
    std::int32_t next = 0;
    while (!declaration.empty()) {
        const auto comma = declaration.find(',');
        const auto item = declaration.substr(0, comma);
        declaration = comma == std::string_view::npos ? std::string_view() : declaration.substr(comma + 1);
        if (Trim(item).empty()) continue;
        const auto equals = item.find('=');
        if (equals != std::string_view::npos) {
            const auto number = Parse<std::int32_t>(item.substr(equals + 1));
            assert(number && "values of a named enumeration are decimal numbers");
            // The count goes on from a given number: "none = 0, airborn, stiffen = 5" gives 0, 1
            // and 5.
            next = number.value_or(next);
        }
        _entries.push_back({std::string(Trim(item.substr(0, equals))), next++});
    }
    // Filled only now, because the name keys are views into the strings of _entries, which a
    // growing vector would move. emplace keeps the first entry, so of two names with one value
    // NameOf gives the earlier.
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        _byValue.emplace(_entries[i].value, i);
        _byName.emplace(_entries[i].name, i);
    }
}

std::string EnumNames::NameOf(std::int32_t value) const {
    const auto found = _byValue.find(value);
    return found == _byValue.end() ? std::to_string(value) : _entries[found->second].name;
}

std::optional<std::int32_t> EnumNames::Find(std::string_view name) const {
    const auto found = _byName.find(name);
    if (found == _byName.end()) return std::nullopt;
    return _entries[found->second].value;
}

std::optional<std::int32_t> ParseNameOrNumber(const EnumNames& names, std::string_view text) {
    if (const auto number = Parse<std::int32_t>(text)) return number;
    return names.Find(Trim(text));
}
