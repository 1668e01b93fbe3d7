#pragma once

#include "engine/object/Routine.h"
#include "minigames/host/Minigame.h"
#include "minigames/snake/SnakeControl.h"

class Animator;
class SnakeGameManager;
class UISnakeGame;

// Catch the tail: lead the animals home. The field is a world of its own, the template "SnakeGame", which
// ends with this object. A run begins with the first direction after the intro.
class MinigameSnake final : public Minigame, public IEventListener<SnakeInputEvent> {
public:
    void Initialize() override;
    void Refresh() override;
    void Play() override;
    void Stop() override;
    void Execute(SnakeInputEvent event, const std::vector<Value>& args) override;
    void OnDestroyed() override;

    SnakeGameManager* Game() const { return _gameManager; }

    FIELDS(MinigameSnake, _uiSnakeGame)
    OPTIONAL_FIELDS(MinigameSnake, _startAnimator)

private:
    void LoadGame();
    void DirectionChanged(glm::ivec2 direction);
    void ListenForStart(bool listen);
    Routine StartAnimation();

    Ref<UISnakeGame> _uiSnakeGame;
    Ref<Animator> _startAnimator;
    Ref<SnakeGameManager> _gameManager;
    RoutineSlot _startAnimationRoutine;
};
