/*
 * Samples each property's curve at one time and collects the results by key.
 */
#include "combat/visuals/CurveProperty.h"

MaterialValues ValuesAt(const std::vector<CurveProperty>& properties, float time) {
    MaterialValues values;
    for (const CurveProperty& property : properties) values.SetFloat(property._key, property._curve(time));
    return values;
}
