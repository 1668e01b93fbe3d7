#pragma once

#include "core/events/EventChannel.h"
#include "core/events/EventStateMachine.h"
#include "engine/base/Enum.h"
#include "engine/object/Component.h"

// Base of the minigames. `MinigamePlayer` loads the template "Minigame_<group>", calls `Initialize` once, and
// for each run `Refresh` and `PlayGame`. The game tells it about the end of a run and the escape key.
class Minigame : public Component {
public:
    ENUM_IN_CLASS(Event, GameEnd = 0, Escape = 1)  // GameEnd: with the score
    ENUM_IN_CLASS(State, NotPlaying = 0, Playing = 1, Pause = 2)

    virtual void Initialize() {}
    // Before every run.
    virtual void Refresh() {}
    virtual void Play() = 0;
    virtual void Stop() = 0;
    virtual void Retry();
    // Its hero only falls out of the picture now. Then it ends by itself, and can't be paused any more.
    virtual bool IsLost() const { return false; }
    // Overrides call these first.
    virtual void Pause() { _stateMachine.SetState(State::Pause); }
    virtual void Resume() { _stateMachine.SetState(State::Playing); }

    // Every finger counts from the one to the other.
    void PlayGame();
    void StopGame();

    EventChannel<Event>& GetEventChannel() { return _event; }
    State GameState() const { return _stateMachine.State(); }
    bool IsEnableInput() const { return _isEnableInput; }

    void OnFrame() override;

protected:
    // The run is over. Only the first call in a run counts.
    void EndGame(int score);

    bool _isEnableInput = true;  // the escape key reaches the host

private:
    EventChannel<Event> _event;
    EventStateMachine<State> _stateMachine;
    bool _hasEnded = false;
};
