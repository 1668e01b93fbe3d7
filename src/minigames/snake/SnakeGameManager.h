#pragma once

#include "core/events/EventChannel.h"
#include "minigames/snake/SnakeControl.h"

class SnakeCameraControl;
class SnakeMapControl;

// Directs the snake game: it reads keys and pad, counts the tamed animals and brings new ones. With every
// tenth there is one animal less on the field. The counts come from `Minigame_Snake_Table.json`.
class SnakeGameManager final : public Component {
public:
    void Initialize();
    void Refresh();
    void Clear();
    // What the player presses for a direction. In a pause it doesn't count.
    void Move(SnakeInputEvent direction);
    // A new field, of the size and with the counts of the last one or with others.
    void GenerateMap();
    void GenerateMap(int width, int height, int singles, int doubles, int animals);

    int Score() const;
    SnakeControl& Snake() const { return *_gameController; }
    SnakeMapControl& MapControl() const { return *_mapController; }
    EventChannel<SnakeInputEvent>& InputEvent() { return _inputEvent; }
    ::Event<> GameOver;
    ::Event<int> ScoreChanged;

    int Obstacle1x1Count = 40;
    int Obstacle2x2Count = 10;
    int AnimalCount = 80;
    int AnimalDecreaseConditionCount = 10;  // 0: never
    int AnimalDecreaseCount = 1;

    void OnFrame() override;

    FIELDS(SnakeGameManager, _gameController, _cameraController, _mapController, _width, _height)

private:
    void Tame();
    void GenerateAnimal();
    void Die();
    void SetScore(int score);

    Ref<SnakeControl> _gameController;
    Ref<SnakeCameraControl> _cameraController;
    Ref<SnakeMapControl> _mapController;
    int _score = 0;  // never the plain number, so that nobody finds it in the memory by looking for it
    EventChannel<SnakeInputEvent> _inputEvent;
    int _width = 25;
    int _height = 25;
    int _currentAnimalCount = 0;
};
