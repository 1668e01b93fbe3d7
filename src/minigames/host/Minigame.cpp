/*
 * Carries a run through its states and reports its end and the escape key to listeners. PlayGame
 * prepares state and input before the game's own Play, and Retry is a full stop, refresh and
 * start.
 */
#include "minigames/host/Minigame.h"

#include "core/input/ControllerCombiner.h"

#include <utility>

void Minigame::PlayGame() {
    _hasEnded = false;
    _stateMachine.SetState(State::Playing);
    _isEnableInput = true;
    Input::SetMultiTouch(true);
    Play();
}

void Minigame::StopGame() {
    _stateMachine.SetState(State::NotPlaying);
    _isEnableInput = false;
    Input::SetMultiTouch(false);
    Stop();
}

void Minigame::Retry() {
    StopGame();
    Refresh();
    PlayGame();
}

void Minigame::EndGame(int score) {
    // Outside a run the check stops at the first condition, so _hasEnded stays untouched.
    if (GameState() == State::NotPlaying || std::exchange(_hasEnded, true)) return;
    _isEnableInput = false;
    _event.ExecuteEvent(Event::GameEnd, {score});
}

// In a pause the key belongs to the pause screen.
void Minigame::OnFrame() {
    if (!_isEnableInput || GameState() != State::Playing) return;
    if (!ControllerCombiner::GetBackDown()) return;
    ControllerCombiner::ConsumeBack();
    _event.ExecuteEvent(Event::Escape);
}
