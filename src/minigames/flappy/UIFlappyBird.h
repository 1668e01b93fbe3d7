#pragma once

#include "engine/object/Routine.h"
#include "minigames/flappy/FlappyBirdControl.h"

#include <functional>

class Animator;
class ExTMPUI;

// What lies over the flight game: the score, the animation before a run, and the hint how to jump.
class UIFlappyBird final : public Component, public IEventListener<FlappyBirdControl::GameEvent> {
public:
    void Subscribe(FlappyBirdControl& game);
    void ResetUI();
    void UpdateScoreUI(int score);
    // Without an animation the callback runs at once.
    void PlayStartAnimation(std::function<void()> ended);
    void Execute(FlappyBirdControl::GameEvent event, const std::vector<Value>& args) override;

    FIELDS(UIFlappyBird, _scoreTmp)
    OPTIONAL_FIELDS(UIFlappyBird, _startObjectAnimator, _jumpTutorialObject)

private:
    Routine StartAnimation(std::function<void()> ended);

    Ref<ExTMPUI> _scoreTmp;
    Ref<Animator> _startObjectAnimator;
    Ref<Object> _jumpTutorialObject;
    RoutineSlot _startAnimRoutine;
};
