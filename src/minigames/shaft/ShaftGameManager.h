#pragma once

#include "core/events/EventStateMachine.h"
#include "engine/base/Enum.h"
#include "engine/object/Component.h"
#include "engine/object/Routine.h"
#include "minigames/shaft/ShaftGameSetting.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class ShaftBlockManager;
class ShaftCharacterControl;
struct Minigame_Shaft_TableData;

// Directs the game in the shaft: it begins with the first step to a side, counts the score, and makes the
// blocks faster and rarer as it grows. With 150 points a level, 449 points are level 2.
class ShaftGameManager final : public Component {
public:
    ENUM_IN_CLASS(GameState, NonePlaying = 0, Waiting = 1, Playing = 2, End = 3)

    void OnCreated() override { Initialize(); }
    void OnFrame() override;

    void Initialize();
    void SetGameSetting(const Minigame_Shaft_TableData& row, float physicsScale);
    void Refresh();
    // For the first input.
    void Wait();
    void Stop();
    // Held buttons on the screen; both together cancel each other.
    void HoldDirection(int direction, bool held);

    int Score() const;
    int Hp() const;
    GameState State() const { return _gameStateMachine.State(); }
    ShaftGameSetting& GameSetting() { return _setting; }

    ::Event<> OnGameStart;
    ::Event<int> OnGameEnd;  // with the score
    ::Event<ShaftGameManager&> Changed;

    FIELDS(ShaftGameManager, _characterControl, _blockManager, _mapSize, _scoreGainInterval)

private:
    void Play();
    void End();
    void CharacterDied();
    void SetScore(int score);
    glm::vec3 Direction() const;
    Routine WaitForInput();
    Routine GainScore();

    ShaftGameSetting _setting;
    glm::vec2 _mapSize{8, 12};
    float _scoreGainInterval = 1;  // seconds
    int _scoreGainValue = 5;
    int _itemScoreGainValue = 20;
    int _standardDifficultyUpScore = 150;  // 0: it never gets harder
    int _maxDifficulty = 5;
    Ref<ShaftCharacterControl> _characterControl;
    Ref<ShaftBlockManager> _blockManager;
    bool _isInit = false;
    RoutineSlot _scoreGainRoutine;
    RoutineSlot _waitRoutine;
    int _score = 0;  // never the plain number, so that nobody finds it in the memory by looking for it
    EventStateMachine<GameState> _gameStateMachine;
    bool _holdsLeft = false;
    bool _holdsRight = false;
};
