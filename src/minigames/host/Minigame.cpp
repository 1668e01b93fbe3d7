#include "minigames/host/Minigame.h"

#include "engine/input/Input.h"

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
    if (GameState() == State::NotPlaying || std::exchange(_hasEnded, true)) return;
    _isEnableInput = false;
    _event.ExecuteEvent(Event::GameEnd, {score});
}

// In a pause the key belongs to the pause screen.
void Minigame::OnFrame() {
    if (!_isEnableInput || GameState() != State::Playing) return;
    for (const KeyCode key : {KeyCode::Escape, KeyCode::JoystickButton7}) {
        if (!Input::KeyDown(key)) continue;
        Input::Consume(key);
        return _event.ExecuteEvent(Event::Escape);
    }
}
