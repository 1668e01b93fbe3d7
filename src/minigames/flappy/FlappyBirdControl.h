/*
 * Declares the controller of the flight game, which owns the numbers of the run and two event
 * channels. One tells listeners that a game has started or ended, the other carries the jumps to
 * the character. Input has its own switch, apart from Play and Stop, so whoever starts a run must
 * also let the input in.
 */
#pragma once

#include "core/events/EventChannel.h"
#include "engine/object/Routine.h"
#include "minigames/flappy/FlappyBirdSetting.h"
#include "minigames/flappy/FlappyCharacterControl.h"

class FlappyBlockControl;

// The flight game itself: it reads the input, counts the passages and makes them narrower.
class FlappyBirdControl final : public Component,
                                public IEventListener<FlappyCharacterControl::CharacterEvent> {
public:
    // Only Score stops sending walls after a while; only Endless moves through the difficulty
    // steps.
    ENUM_IN_CLASS(GameMode, Score = 0, Endless = 1)
    ENUM_IN_CLASS(GameEvent, Start = 0, End = 1)

    void Play(GameMode mode);
    void Stop();
    void Pause() { _isEnableInput = false; }
    void Resume();
    // Lets input in at once, where Resume waits for the end of the frame.
    void Refresh() { _isEnableInput = true; }

    bool IsLost() const { return _characterController->IsLost(); }

    int Score() const;
    void SetScore(int score);
    int ActivatedWallCount() const;
    FlappyBirdSetting& Setting() { return _setting; }
    EventChannel<GameEvent>& GetEvent() { return _eventChannel; }
    EventChannel<FlappyInputEvent>& InputEvent() { return _inputEventChannel; }
    ::Event<int> ScoreChanged;

    void OnCreated() override;
    void OnFrame() override;
    void Execute(FlappyCharacterControl::CharacterEvent event, const std::vector<Value>& args) override;

    FIELDS(FlappyBirdControl, _characterController, _blockController)

private:
    void CountWall();
    Routine TakeInputAgain();

    // Writing a field here reaches the character and the walls only with NotifyObservers.
    FlappyBirdSetting _setting;
    Ref<FlappyCharacterControl> _characterController;
    Ref<FlappyBlockControl> _blockController;
    EventChannel<GameEvent> _eventChannel;
    EventChannel<FlappyInputEvent> _inputEventChannel;
    GameMode _mode = GameMode::Score;
    int _score;  // never the plain number, so that nobody finds it in the memory by looking for it
    bool _isEnableInput = false;
};
