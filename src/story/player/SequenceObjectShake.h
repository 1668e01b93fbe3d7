#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

// Shakes its object around the place where it rests: ten times a second it begins to glide to another random
// place near by.
class SequenceObjectShake final : public Component {
public:
    // For so many seconds of game time, or until it is stopped. While it shakes already, only the end
    // changes.
    void StartShake(float seconds);
    void StartShake();
    // Puts the object back.
    void StopShake();

    void OnDisabled() override { StopShake(); }

    FIELDS(SequenceObjectShake, _moveAmountPos, _moveAmountRot, _mutiplyAmount, _shakeAmountCurve, _speed,
           _multiply)

private:
    void Start();
    Routine Shake();
    void Rest();

    // The farthest that it goes, and the angles in degrees.
    glm::vec3 _moveAmountPos{0};
    glm::vec3 _moveAmountRot{0};
    float _mutiplyAmount = 1;                      // how quickly one place follows another
    Curve _shakeAmountCurve = Curve::Constant(1);  // the strength over the share of the time
    float _speed = 1;
    float _multiply = 1;

    float _time = 1;
    bool _infinity = false;
    glm::vec3 _startPos{0};
    glm::vec3 _startRot{0};
    RoutineSlot _shake;
};
