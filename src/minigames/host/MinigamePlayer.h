#pragma once

#include "core/input/InputHold.h"
#include "minigames/host/Minigame.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

class ExButton;

// The screen in which a minigame runs. It loads each game once and keeps it; it pauses the run, posts its
// score and opens the result.
//
// Options: Tid (row of the minigame table).
class MinigamePlayer final : public UIBase, public IEventListener<Minigame::Event> {
public:
    MinigamePlayer();

    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void OnDestroyed() override;
    void OnFrame() override;

    void Play(const std::string& tid);
    // Ends the run without a result.
    void Stop();
    void Retry();
    void Pause();
    void Resume();
    // Posts the score and opens the result, which doesn't wait for the server.
    void ShowResult(int score);
    void OnClickPause();
    void Execute(Minigame::Event event, const std::vector<Value>& args) override;

    std::function<void()> OnGameStarted;
    std::function<void()> OnGameStopped;

    FIELDS(MinigamePlayer, _gameParentObject, _pauseButton)
    OPERATIONS(MinigamePlayer, OnClickPause)

private:
    bool Load(const std::string& group);
    void Release(const std::string& group);
    std::string GroupOfRun() const;
    // For the screens of the pause and the result.
    std::function<void()> Answer(void (MinigamePlayer::*operation)());
    void Leave();
    static void ShowPadCursor(bool shown);

    Ref<Object> _gameParentObject;
    Ref<ExButton> _pauseButton;
    OrderedMap<std::string, Ref<Minigame>> _minigameDic;  // by group
    std::string _tid;
    Ref<Minigame> _playingMinigame;
    InputHold _inputHold;
};
