#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/render/Material.h"

#include <string>
#include <vector>

// A number of a material that follows a curve.
struct CurveProperty {
    std::string _key;
    Curve _curve;

    FIELDS(CurveProperty, _key, _curve)
};

MaterialValues ValuesAt(const std::vector<CurveProperty>& properties, float time);
