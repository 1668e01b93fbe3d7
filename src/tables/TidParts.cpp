/*
 * Cuts row keys at their underscores. The returned views point into the caller's text and must not
 * outlive it, while FiexdSkillName returns a string of its own.
 */
#include "tables/TidParts.h"

#include "engine/base/Format.h"

std::string_view FirstParts(std::string_view tid, int count) {
    std::size_t end = 0;
    for (; count > 0; --count) {
        end = tid.find('_', end);
        if (end == std::string_view::npos) return tid;
        ++end;
    }
    // `end` is one past the last underscore counted: for two parts of "CH_noa_01" it is 7, which
    // leaves the 6 characters "CH_noa". A count of 0 gives an empty view.
    return tid.substr(0, end == 0 ? 0 : end - 1);
}

std::string FiexdSkillName(std::string_view unitKey) {
    const std::string_view kind = FirstParts(unitKey, 1);
    const std::string_view unit = FirstParts(unitKey, 2);
    const std::string_view form = FirstParts(unitKey, 3).substr(unit.size());
    // `form` still has its underscore, hence substr(1). "CH_noa_event" has "_event", no number,
    // and becomes "CH_noa_01"; "CH_noa_02" and the two-word "CH_noa" come back unchanged.
    if ((kind != "CH" && kind != "MN") || form.empty() || Parse<int>(form.substr(1)))
        return std::string(unitKey);
    return std::string(unit) + "_01";
}

std::string_view TidPart(std::string_view tid, int index) {
    for (; index > 0; --index) {
        const auto end = tid.find('_');
        if (end == std::string_view::npos) return {};
        // For index 1 of "CH_noa_01" this leaves "noa_01", and the cut at the next underscore
        // gives "noa".
        tid.remove_prefix(end + 1);
    }
    return tid.substr(0, tid.find('_'));
}
