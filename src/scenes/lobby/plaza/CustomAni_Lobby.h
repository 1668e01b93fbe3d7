#pragma once

#include "engine/animation/Curve.h"
#include "engine/object/Component.h"

#include <vector>

class Animator;

// A portal that puts itself together: its pieces leave their places one by one, in any order, for those of a
// target. The children of `_this` are the pieces, and those of `_target` their places.
class CustomAni_Lobby final : public Component {
public:
    // Once for each portal.
    void Play();
    void Test() { Play(); }
    void RandomIndex();

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

    FIELDS(CustomAni_Lobby, _this, _thisAnimator, _target, _targetAnimator, _lerpSpeed, _prechangeCurve,
           _changeCurve, _targetChangeSpeedCurve, _targetCustomCurve1, _targetCustomCurve2, _scale,
           _portalObj)
    OPTIONAL_OPERATIONS(CustomAni_Lobby, Test)

private:
    struct Piece {
        Ref<Object> object;
        Ref<Object> target;
        bool isReleased = false;
        float blend = 0;
    };

    Routine Main();
    Routine Main2();
    Routine Change();
    Routine TargetMultiChange();
    static Routine SpeedChange(Ref<Animator> animator, Curve curve);

    Ref<Object> _this;
    Ref<Animator> _thisAnimator;
    Ref<Object> _target;
    Ref<Animator> _targetAnimator;
    float _lerpSpeed = 1;           // of a piece's way, in a second
    Curve _prechangeCurve;          // the speed of the pieces before they leave
    Curve _changeCurve;             // how many have left: all, when it reaches its own duration
    Curve _targetChangeSpeedCurve;  // the target's speed at first
    Curve _targetCustomCurve1;      // and then
    Curve _targetCustomCurve2;      // its size meanwhile
    float _scale = 1;
    Ref<Object> _portalObj;

    std::vector<Piece> _pieces;  // in the order in which they leave
    bool _hasPlayed = false;
};
