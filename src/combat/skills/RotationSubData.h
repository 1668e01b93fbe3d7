#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"

// How a unit turns towards its aim at the start of a skill step and at its end. Times are shares of the step.
struct RotationSubData {
    bool UseRotateStartLerp = false;
    float UseRotateStartLerpSpeed = 0.2f;
    float UseRotateStartNormal = 0.2f;
    bool UseRotateStartCurve = false;
    Curve RotateStartCurve = Curve::Constant(1);
    bool UseRotateEndLerp = false;
    float UseRotateEndLerpSpeed = 0.2f;
    float UseRotateEndNormal = 0.8f;
    bool UseRotateEndCurve = false;
    Curve RotateEndCurve = Curve::Constant(1);
    FIELDS(RotationSubData, UseRotateStartLerp, UseRotateStartLerpSpeed, UseRotateStartNormal,
           UseRotateStartCurve, RotateStartCurve, UseRotateEndLerp, UseRotateEndLerpSpeed, UseRotateEndNormal,
           UseRotateEndCurve, RotateEndCurve)
};
