/*
 * Runs the rules around the line: input goes through the event channel to SnakeControl, whose
 * OnTaming and OnDie come back here as score, new animals and the end of the game. Initialize
 * connects the two and comes first; Refresh then prepares each run.
 */
#include "minigames/snake/SnakeGameManager.h"

#include "core/input/ControllerCombiner.h"
#include "core/input/InputManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "minigames/snake/SnakeCameraControl.h"
#include "minigames/snake/SnakeMapControl.h"
#include "minigames/snake/SnakeSteering.h"

#include <tuple>

namespace {

constexpr int SnakeScoreMask = 0x2B71E9;

}  // namespace

void SnakeGameManager::Initialize() {
    for (const auto event : ValuesOf<SnakeInputEvent>())
        _inputEvent.AddListener(event, _gameController.Get());
    _gameController->OnTaming.Add(this, &SnakeGameManager::Tame);
    _gameController->OnDie.Add(this, &SnakeGameManager::Die);
}

void SnakeGameManager::Refresh() {
    SetScore(0);
    // The order matters: the line needs the new field, and marks its start tile on it. A field
    // made later needs the line initialized again.
    GenerateMap();
    _gameController->Initialize(*_mapController->Map());
    _cameraController->SetPosition();
}

void SnakeGameManager::GenerateMap() {
    _currentAnimalCount = AnimalCount;
    _mapController->GenerateMap(_width, _height, Obstacle1x1Count, Obstacle2x2Count, AnimalCount);
}

void SnakeGameManager::GenerateMap(int width, int height, int singles, int doubles, int animals) {
    std::tie(_width, _height, Obstacle1x1Count, Obstacle2x2Count, AnimalCount) =
        std::tuple(width, height, singles, doubles, animals);
    GenerateMap();
}

void SnakeGameManager::Clear() {
    // Stops the walk before the field it steps on is deleted.
    _gameController->Stop();
    _mapController->ClearMap();
}

// The same mask applied twice gives the number back. SetScore has to run before the first reading,
// since a stored 0 doesn't stand for a score of 0.
int SnakeGameManager::Score() const { return _score ^ SnakeScoreMask; }

void SnakeGameManager::SetScore(int score) {
    _score = score ^ SnakeScoreMask;
    ScoreChanged.Raise(score);
}

void SnakeGameManager::Tame() {
    SetScore(Score() + 1);
    GenerateAnimal();
}

void SnakeGameManager::GenerateAnimal() {
    // Tame has counted already. With 10 and 1, the ninth animal is replaced and the tenth is not,
    // so 80 become 79. The check for 0 also keeps the division valid.
    if (AnimalDecreaseConditionCount > 0 && Score() % AnimalDecreaseConditionCount == 0)
        _currentAnimalCount -= AnimalDecreaseCount;
    else if (_currentAnimalCount >= 1)
        _mapController->GenerateAnimal();
}

void SnakeGameManager::Die() {
    _gameController->Stop();
    GameOver.Raise();
}

void SnakeGameManager::Move(SnakeInputEvent direction) {
    if (Clock::TimeScale() > 0) _inputEvent.ExecuteEvent(direction);
}

void SnakeGameManager::OnFrame() {
    using enum SnakeInputEvent;
    const InputManager* input = InputManager::Instance();
    // A stick held to one side sends its direction every frame; SnakeControl ignores the repeats.
    const glm::ivec2 pad = input && input->IsXBoxPadConnect()
                               ? PushedDirection(ControllerCombiner::GetCombatCursorDirection())
                               : glm::ivec2(0);
    const auto down = [](KeyCode key, KeyCode padKey) {
        return Input::KeyDown(key) || Input::KeyDown(padKey);
    };
    // One direction a frame at most: up goes before down, then left, then right.
    if (down(KeyCode::UpArrow, KeyCode::Joystick8Button12) || pad.y > 0)
        Move(MoveUp);
    else if (down(KeyCode::DownArrow, KeyCode::Joystick8Button15) || pad.y < 0)
        Move(MoveDown);
    else if (down(KeyCode::LeftArrow, KeyCode::Joystick8Button13) || pad.x < 0)
        Move(MoveLeft);
    else if (down(KeyCode::RightArrow, KeyCode::Joystick8Button14) || pad.x > 0)
        Move(MoveRight);
}
