#pragma once

#include "minigames/flappy/FlappyBirdControl.h"
#include "minigames/host/Minigame.h"

class UIFlappyBird;

// The flight to the moon: a run begins with the first jump, and ends where the character leaves the sky.
class MinigameFlappyBird final : public Minigame,
                                 public IEventListener<FlappyBirdControl::GameEvent>,
                                 public IEventListener<FlappyInputEvent> {
public:
    void Initialize() override;
    void Refresh() override;
    void Play() override;
    void Stop() override;
    bool IsLost() const override { return _controller->IsLost(); }
    void Pause() override;
    void Resume() override;
    void Execute(FlappyBirdControl::GameEvent event, const std::vector<Value>& args) override;
    void Execute(FlappyInputEvent event, const std::vector<Value>& args) override;

    void OnFrame() override;

    FIELDS(MinigameFlappyBird, _uiFlappyBird, _controller)

private:
    void StartGame();
    void TakeSetting();
    float SizeScale() const;

    Ref<UIFlappyBird> _uiFlappyBird;
    Ref<FlappyBirdControl> _controller;
    bool _isTutorial = false;  // waits for the first jump
    bool _isStarting = false;  // the start animation still plays
};
