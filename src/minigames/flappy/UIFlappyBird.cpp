/*
 * Shows the score and the jump hint, and plays the animation before a run. Subscribe ties it to
 * the game: score changes rewrite the text, and the Start event hides the hint that ResetUI
 * brought back.
 */
#include "minigames/flappy/UIFlappyBird.h"

#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/object/Object.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

void UIFlappyBird::Subscribe(FlappyBirdControl& game) {
    game.ScoreChanged.Add(this, &UIFlappyBird::UpdateScoreUI);
    game.GetEvent().AddListener(FlappyBirdControl::GameEvent::Start, this);
}

void UIFlappyBird::ResetUI() {
    SetShown(_jumpTutorialObject, true);
    UpdateScoreUI(0);
}

void UIFlappyBird::UpdateScoreUI(int score) {
    ExtensionMethod::ToTableArgs(*_scoreTmp, {ToText(score, "N0")});
}

void UIFlappyBird::Execute(FlappyBirdControl::GameEvent event, const std::vector<Value>&) {
    if (event == FlappyBirdControl::GameEvent::Start) SetShown(_jumpTutorialObject, false);
}

void UIFlappyBird::PlayStartAnimation(std::function<void()> ended) {
    if (!_startObjectAnimator) return ended();
    _startAnimRoutine.Restart(*this, StartAnimation(std::move(ended)));
}

// An animator begins anew whenever its object is shown.
Routine UIFlappyBird::StartAnimation(std::function<void()> ended) {
    Object& shown = _startObjectAnimator->GetObject();
    // Switched off first, since an object left visible by an interrupted animation wouldn't start
    // over.
    shown.SetActive(false);
    shown.SetActive(true);
    // Gives the animator a frame to begin before its progress is read; 1 means one full pass.
    co_await NextFrame();
    while (_startObjectAnimator->CurrentState().normalizedTime < 1) co_await NextFrame();
    shown.SetActive(false);
    ended();
}
