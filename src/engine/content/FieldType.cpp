/*
 * Spells out the place being read by walking the steps from the innermost outwards.
 */
#include "engine/content/FieldType.h"

std::string FieldReader::Place() const {
    std::string place;
    for (const Step* step = _innermost; step; step = step->_outer) {
        std::string part =
            step->_name.empty() ? "[" + std::to_string(step->_index) + "]" : std::string(step->_name);
        // An index follows its name without a dot, as in "rows[12]".
        if (!place.empty() && place.front() != '[') part += '.';
        place.insert(0, part);
    }
    return place;
}
