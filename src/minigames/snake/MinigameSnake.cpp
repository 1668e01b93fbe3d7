/*
 * Connects the snake game's world with its interface and the minigame's course. Refresh creates
 * the world when there is none and resets it, Play shows the hint and the intro, and after that
 * the first move starts the snake. Directions from the interface are turned into the game's own
 * input events. Without a world the calls still go through, but no game starts.
 */
#include "minigames/snake/MinigameSnake.h"

#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "minigames/snake/SnakeGameManager.h"
#include "minigames/snake/UISnakeGame.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"

using namespace shorthands;

namespace {

constexpr SnakeInputEvent Moves[] = {SnakeInputEvent::MoveUp, SnakeInputEvent::MoveDown,
                                     SnakeInputEvent::MoveLeft, SnakeInputEvent::MoveRight};

}  // namespace

void MinigameSnake::Initialize() {
    _uiSnakeGame->OnDirectionChanged.Add(this, &MinigameSnake::DirectionChanged);
}

void MinigameSnake::LoadGame() {
    Object* world = ResourceManager::Instance()->Create("SnakeGame");
    _gameManager = world ? world->Get<SnakeGameManager>() : nullptr;
    if (!_gameManager) {
        // A world without its manager is of no use. As _gameManager stays null, the next Refresh
        // tries to load again.
        if (world) world->Destroy();
        return;
    }
    _gameManager->Initialize();
    // Without the row the game keeps the numbers it already has.
    if (const auto* row = Tables().Minigame_Snake_Table().TryGetData("minigame_snake")) {
        _gameManager->Obstacle1x1Count = row->obstacle_count_01;
        _gameManager->Obstacle2x2Count = row->obstacle_count_02;
        _gameManager->AnimalCount = row->object_count;
        _gameManager->AnimalDecreaseConditionCount = row->object_down_condition;
        _gameManager->AnimalDecreaseCount = row->object_count_down;
        _gameManager->Snake().DashSpeed = row->speed_up;
    }
    // The score is read when the game is over, not when this is subscribed.
    _gameManager->GameOver.Add(this, [this] { EndGame(_gameManager->Score()); });
    _gameManager->ScoreChanged.Add(_uiSnakeGame.Get(), &UISnakeGame::UpdateScoreUI);
}

void MinigameSnake::OnDestroyed() {
    if (_gameManager) _gameManager->GetObject().Destroy();
}

void MinigameSnake::Refresh() {
    if (!_gameManager) LoadGame();
    _uiSnakeGame->Initialize();
    if (!_gameManager) return;
    // Stop switched the world off, and it is used again for the next run.
    _gameManager->GetObject().SetActive(true);
    _gameManager->Refresh();
}

void MinigameSnake::Play() {
    AudioManager::Instance()->PlayBGM("bgm_snake", 1, 1);
    _uiSnakeGame->UpdateTutorialUI(true);
    _startAnimationRoutine.Restart(*this, StartAnimation());
}

Routine MinigameSnake::StartAnimation() {
    if (_startAnimator) {
        Object& intro = _startAnimator->GetObject();
        // Switched off and on so that the intro begins anew even if it was still active.
        intro.SetActive(false);
        intro.SetActive(true);
        const float length = _startAnimator->ClipLength("Snake_StartAni");
        for (float elapsed = 0; elapsed < length; elapsed += Clock::DeltaTime()) co_await NextFrame();
        intro.SetActive(false);
    }
    // Moves count from here on, after the intro or at once if there is none.
    ListenForStart(true);
}

void MinigameSnake::ListenForStart(bool listen) {
    if (!_gameManager) return;
    for (const auto move : Moves) {
        if (listen)
            _gameManager->InputEvent().AddListener(move, this);
        else
            _gameManager->InputEvent().RemoveListener(move, this);
    }
}

void MinigameSnake::Execute(SnakeInputEvent event, const std::vector<Value>&) {
    // All four moves are given up after the first, so that a later one can't call Play on the
    // running snake again.
    ListenForStart(false);
    _uiSnakeGame->UpdateTutorialUI(false);
    _gameManager->Snake().Play(SnakeControl::DirectionOf(event));
}

void MinigameSnake::DirectionChanged(glm::ivec2 direction) {
    if (!_gameManager) return;
    // Finds the event that belongs to the direction; one that matches none of the four is ignored.
    for (const auto move : Moves)
        if (SnakeControl::DirectionOf(move) == direction) return _gameManager->Move(move);
}

void MinigameSnake::Stop() {
    // An intro still running would otherwise start listening for moves after the game was stopped.
    _startAnimationRoutine.Stop();
    if (_startAnimator) _startAnimator->GetObject().SetActive(false);
    if (_gameManager) {
        // The player may leave before the first move, while the listeners are still in place.
        ListenForStart(false);
        _gameManager->Clear();
        _gameManager->GetObject().SetActive(false);
    }
    if (AudioManager::IsInstance()) AudioManager::Instance()->ReturnToLobbyBGM();
}
