/*
 * Evaluates curves through sorted keys and reads them from content, where slopes that a row leaves
 * out are filled in from its neighbours.
 */
#include "engine/animation/Curve.h"

#include "engine/base/Sort.h"

Curve::Curve(std::vector<CurveKey> keys) : _keys(std::move(keys)) {
    // Keys with equal times keep their given order, and from that time on Evaluate starts at the
    // last of them.
    StableSort(_keys, [](const auto& a, const auto& b) { return a.time < b.time; });
}

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
    const float slope = endTime > startTime ? (endValue - startValue) / (endTime - startTime) : 0;
    return Curve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

float Curve::Evaluate(float time) const {
    if (_keys.empty()) return 0;
    const auto next = std::upper_bound(_keys.begin(), _keys.end(), time,
                                       [](float at, const auto& key) { return at < key.time; });
    if (next == _keys.begin()) return next->value;
    const CurveKey& from = *std::prev(next);
    if (next == _keys.end() || from.time == time) return from.value;

    // A cubic with the given values and slopes at both ends, written so that equal values stay exactly equal.
    const float length = next->time - from.time;
    const float t = (time - from.time) / length;
    const float rest = 1 - t;
    // Slopes are per unit of time, hence the factor length. From (0, 0) to (1, 10) with both
    // slopes 10, time 0.5 gives 5 + 0.
    return from.value + (next->value - from.value) * t * t * (3 - 2 * t) +
           length * t * rest * (from.out * rest - next->in * t);
}

void FieldFormat<Curve>::Read(const boost::json::value& value, Curve& field, FieldReader& reader) {
    std::vector<std::vector<float>> rows;
    ReadField(value, rows, reader);
    std::vector<CurveKey> keys;
    for (const auto& row : rows) {
        if (row.size() < 2 || row.size() > 4)
            return reader.Report("a key of a curve is [time, value, slope in, slope out]");
        // Strictly rising times also keep the division below from meeting a zero.
        if (!keys.empty() && row[0] <= keys.back().time)
            return reader.Report("the keys of a curve stand in order of time");
        keys.push_back({row[0], row[1], row.size() > 2 ? row[2] : 0, row.size() > 2 ? row.back() : 0});
    }
    for (std::size_t i = 1; i < keys.size(); ++i) {
        const float slope = (keys[i].value - keys[i - 1].value) / (keys[i].time - keys[i - 1].time);
        // A row of two numbers gets a straight line on each side: [0, 0] and [2, 4] give slope 2
        // between them. The outer slopes stay 0, which Evaluate doesn't use.
        if (rows[i - 1].size() == 2) keys[i - 1].out = slope;
        if (rows[i].size() == 2) keys[i].in = slope;
    }
    field = Curve(std::move(keys));
}
