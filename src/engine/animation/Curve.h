#pragma once

#include "engine/content/FieldFormat.h"

#include <initializer_list>
#include <span>
#include <vector>

// A point of a curve and the slopes with which the curve comes in and goes out.
struct CurveKey {
    float time = 0;
    float value = 0;
    float in = 0;
    float out = 0;
};

// A number that changes over time, drawn through keys. Before the first key it has the first value, after the
// last key the last one; without keys it is 0 everywhere.
//
// In content a curve is a list of its keys: [time, value], joined by straight lines; [time, value, slope]; or
// [time, value, slope in, slope out].
class Curve {
public:
    Curve() = default;
    explicit Curve(std::vector<CurveKey> keys);
    static Curve Linear(float startTime = 0, float startValue = 0, float endTime = 1, float endValue = 1);
    static Curve Constant(float value, float endTime = 1) { return Linear(0, value, endTime, value); }

    float Evaluate(float time) const;
    float operator()(float time) const { return Evaluate(time); }

    std::span<const CurveKey> Keys() const { return _keys; }
    bool Empty() const { return _keys.empty(); }
    // The time of the last key, which is how long the curve takes.
    float LastTime() const { return _keys.empty() ? 0 : _keys.back().time; }

private:
    std::vector<CurveKey> _keys;
};

template <>
struct FieldFormat<Curve> {
    static void Read(const boost::json::value& value, Curve& field, FieldReader& reader);
};
