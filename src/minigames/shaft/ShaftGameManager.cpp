/*
 * Runs the game through its states: Wait polls for a direction, the first one calls Play, and from
 * then on time and items add to the score. SetScore is where score, difficulty and display are
 * brought into line. The end comes in two parts: death stops blocks and score, and leaving the
 * shaft reports the result. SetGameSetting belongs before Refresh, which fills the hit points up
 * to the maximum set there.
 */
#include "minigames/shaft/ShaftGameManager.h"

#include "core/input/ControllerCombiner.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "minigames/shaft/ShaftBlockManager.h"
#include "minigames/shaft/ShaftCharacterControl.h"
#include "tables/content/MinigameRows.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int ShaftScoreMask = 0x3C96A5;

}  // namespace

void ShaftGameManager::Initialize() {
    // OnCreated and an outside caller may both come here. Subscribing twice would count an item
    // worth 20 points as 40.
    if (std::exchange(_isInit, true)) return;
    // Stands for a score of 0, as Score applies the same mask again.
    _score = ShaftScoreMask;
    _setting.MapSize = _mapSize;
    _characterControl->Initialize(*this);
    _blockManager->Initialize(*this);
    _characterControl->OnScored.Add(this, [this] { SetScore(Score() + _itemScoreGainValue); });
    _characterControl->OnHit.Add(this, [this](int) { Changed.Raise(*this); });
    _characterControl->OnDie.Add(this, &ShaftGameManager::CharacterDied);
    _characterControl->OnEnd.Add(this, &ShaftGameManager::End);
}

void ShaftGameManager::SetGameSetting(const Minigame_Shaft_TableData& row, float physicsScale) {
    // The table holds whole numbers: a block_time of 500 becomes 0.5 seconds, and a block_percent
    // of 700000 a chance of 0.7. ItemChance stays in millionths.
    constexpr float Milli = 1000, Million = 1000000;
    _characterControl->MaxHp = row.hp;
    _characterControl->InvincibleTime = static_cast<float>(row.immune_time) / Milli;
    _scoreGainValue = row.time_score;
    _itemScoreGainValue = row.item_score;
    _standardDifficultyUpScore = row.difficulty_score;
    // Whole levels: 800 points at 150 a level give 5. A difficulty_score of 0 would divide by zero
    // and means no levels.
    _maxDifficulty = row.difficulty_score > 0 ? row.difficulty_score_max / row.difficulty_score : 0;
    _blockManager->SpeedMultiplier = static_cast<float>(row.map_speed);
    _blockManager->IncreaseSpeed = row.map_speed_up;
    _blockManager->BlockCreateTime = static_cast<float>(row.block_time) / Milli;
    _blockManager->DecreaseBlockCreateTime = static_cast<float>(row.block_time_down) / Milli;
    _blockManager->NormalBlockChance = static_cast<float>(row.block_percent) / Million;
    _blockManager->DecreaseNormalBlockChance = static_cast<float>(row.block_percent_down) / Million;
    _blockManager->ItemChance = row.item_percent;
    _blockManager->NormalBlockCeilCount = row.block_correction;
    // Comes last because it raises the setting's Changed, whose listeners then find the new
    // numbers in place.
    _setting.SetPhysicsScale(physicsScale);
}

void ShaftGameManager::Refresh() {
    SetScore(0);
    _characterControl->Refresh();
    _blockManager->Refresh();
    // A button still marked as held would start the next run without a new input.
    _holdsLeft = _holdsRight = false;
    // SetScore has already raised this, but before the character got its hit points back.
    Changed.Raise(*this);
}

void ShaftGameManager::Wait() {
    // Has to be set before the routine starts, whose loop ends in any other state.
    _gameStateMachine.SetState(GameState::Waiting);
    _waitRoutine.Restart(*this, WaitForInput());
}

Routine ShaftGameManager::WaitForInput() {
    while (State() == GameState::Waiting) {
        if (Direction() != glm::vec3(0)) co_return Play();
        co_await NextFrame();
    }
}

void ShaftGameManager::Play() {
    _gameStateMachine.SetState(GameState::Playing);
    _characterControl->Play();
    _blockManager->Play();
    _scoreGainRoutine.Restart(*this, GainScore());
    OnGameStart.Raise();
}

void ShaftGameManager::Stop() {
    _gameStateMachine.SetState(GameState::NonePlaying);
    _characterControl->Stop();
    _blockManager->Stop();
    _waitRoutine.Stop();
    _scoreGainRoutine.Stop();
}

void ShaftGameManager::End() {
    _scoreGainRoutine.Stop();
    // After a death this is the second End for the block manager in the same run.
    _blockManager->End();
    OnGameEnd.Raise(Score());
}

void ShaftGameManager::CharacterDied() {
    // OnGameEnd is not raised yet: the dead character is still falling, and End follows when it
    // meets the boundary. With the state no longer Playing, OnFrame stops steering it.
    _gameStateMachine.SetState(GameState::End);
    _blockManager->End();
    _scoreGainRoutine.Stop();
}

Routine ShaftGameManager::GainScore() {
    while (State() == GameState::Playing) {
        // The wait comes first, so at 5 points a second the score is 5 after one second. The state
        // is not looked at again after the wait, which is why those who end the run also stop this
        // routine.
        co_await Seconds(_scoreGainInterval);
        SetScore(Score() + _scoreGainValue);
    }
}

int ShaftGameManager::Score() const { return _score ^ ShaftScoreMask; }

int ShaftGameManager::Hp() const { return _characterControl ? _characterControl->CurrentHp() : 0; }

void ShaftGameManager::SetScore(int score) {
    _score = score ^ ShaftScoreMask;
    const int level = _standardDifficultyUpScore > 0 ? score / _standardDifficultyUpScore : 0;
    // With 150 points a level and a maximum of 5, a score of 1000 would be level 6 and is held at
    // 5.
    _setting.SetDifficulty(std::clamp(level, 0, _maxDifficulty));
    Changed.Raise(*this);
}

void ShaftGameManager::HoldDirection(int direction, bool held) {
    (direction < 0 ? _holdsLeft : _holdsRight) = held;
}

void ShaftGameManager::OnFrame() {
    if (State() == GameState::Playing) _characterControl->Move(Direction());
}

// Any number of keys for one side gives the same speed. In a pause none counts.
glm::vec3 ShaftGameManager::Direction() const {
    if (Clock::TimeScale() == 0) return {0, 0, 0};
    const float pad = ControllerCombiner::GetCursorDirection().x;
    const int left =
        Input::KeyHeld(KeyCode::LeftArrow) + Input::KeyHeld(KeyCode::Joystick8Button13) + (pad < 0);
    const int right =
        Input::KeyHeld(KeyCode::RightArrow) + Input::KeyHeld(KeyCode::Joystick8Button14) + (pad > 0);
    // Keys and pad count as one source, the buttons on the screen as another. The right key with
    // the left button gives 0; the right key with the right button gives 2, which the sign below
    // turns into 1.
    const int sum = (right > 0) - (left > 0) + _holdsRight - _holdsLeft;
    return {static_cast<float>((sum > 0) - (sum < 0)), 0, 0};
}
