/*
 * Stops the clock during a pause and passes the player's choice on through a callback. Show takes
 * the time and the input; Close and OnDisabled both give them back, so either may come first.
 * Buttons and keys alike end in Answer.
 */
#include "minigames/host/UIMinigamePause.h"

#include "core/Call.h"
#include "core/input/ControllerCombiner.h"
#include "engine/base/Clock.h"
#include "minigames/host/AnswerKeys.h"

#include <utility>

void UIMinigamePause::Show(const UIOptions& options) {
    HoldTime(true);
    for (const auto& [option, action] :
         {std::pair(UIOption::Callback, &_onResume), std::pair(UIOption::Callback2, &_onRetry),
          std::pair(UIOption::Callback3, &_onGiveup)})
        if (const Value* value = options.Find(option)) *action = value->Get<Action>();
    UpdateUI();
    _inputHold.Take();
}

void UIMinigamePause::UpdateUI() {
    _retryButton->SetActive(_onRetry != nullptr);
    _giveupButton->SetActive(_onGiveup != nullptr);
}

void UIMinigamePause::Close(bool needCached) {
    UIBase::Close(needCached);
    // Show overwrites just the callbacks it is given, so an old retry left here would bring its
    // button back next time.
    _onResume = _onRetry = _onGiveup = {};
    HoldTime(false);
    _inputHold.Release();
}

// However the screen goes, time goes on.
void UIMinigamePause::OnDisabled() {
    HoldTime(false);
    _inputHold.Release();
}

void UIMinigamePause::HoldTime(bool hold) {
    // The scale is touched only on a change: when OnDisabled follows Close, the second call does
    // nothing.
    if (std::exchange(_holdsTime, hold) != hold) Clock::SetTimeScale(hold ? 0.0f : 1.0f);
}

void UIMinigamePause::OnFrame() {
    AnswerKeys(*this, {{KeyCode::Escape, &UIMinigamePause::OnClickResume},
                       {ControllerCombiner::MenuKey, &UIMinigamePause::OnClickResume},
                       {KeyCode::I, &UIMinigamePause::OnClickResume},
                       {KeyCode::K, &UIMinigamePause::OnClickRetry},
                       {KeyCode::U, &UIMinigamePause::OnClickGiveup}});
}

void UIMinigamePause::Answer(Action action) {
    Call(std::move(action));
    Close(true);
}
