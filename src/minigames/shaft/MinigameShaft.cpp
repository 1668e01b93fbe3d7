/*
 * Connects the shaft's world to the calls of the minigame host. Initialize creates the world and
 * wires it to the screen: start and end of the game come out, the held direction goes in. Refresh
 * applies the settings, and Play runs the intro, if there is one, before Wait shows the tutorial.
 * If the world can't be created, _gameManager stays null and the calls leave the game out.
 */
#include "minigames/shaft/MinigameShaft.h"

#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "minigames/shaft/ShaftGameManager.h"
#include "minigames/shaft/UIMinigameShaft.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"

using namespace shorthands;

void MinigameShaft::Initialize() {
    Object* world = ResourceManager::Instance()->Create("ShaftGame");
    _gameManager = world ? world->Get<ShaftGameManager>() : nullptr;
    if (!_gameManager) {
        // A world without its manager is of no use and would otherwise stay behind with nobody to
        // destroy it.
        if (world) world->Destroy();
        return;
    }
    _gameManager->Initialize();
    _gameManager->OnGameStart.Add(this, [this] { _uiMinigameShaft->UpdateTutorial(false); });
    _gameManager->OnGameEnd.Add(this, [this](int score) { EndGame(score); });
    _uiMinigameShaft->Subscribe(*_gameManager);
    _uiMinigameShaft->OnMove.Add(_gameManager.Get(), &ShaftGameManager::HoldDirection);
}

void MinigameShaft::OnDestroyed() {
    if (_gameManager) _gameManager->GetObject().Destroy();
}

void MinigameShaft::Refresh() {
    const auto* row = Tables().Minigame_Shaft_Table().TryGetData("minigame_shaft");
    if (!_gameManager || !row) return;
    _gameManager->GetObject().SetActive(true);
    // The factor is 1 at 60 physics steps a second and 1.2 at a step of 0.02 seconds.
    _gameManager->SetGameSetting(*row, Clock::PhysicsStep() * 60);
    _gameManager->Refresh();
}

void MinigameShaft::Play() {
    AudioManager::Instance()->PlayBGM("bgm_minigame");
    if (_startAnimator)
        _startAnimationRoutine.Restart(*this, StartAnimation());
    else
        Wait();
}

void MinigameShaft::Wait() {
    if (!_gameManager) return;
    _gameManager->Wait();
    _uiMinigameShaft->UpdateTutorial(true);
}

Routine MinigameShaft::StartAnimation() {
    constexpr float StartSound = 1.5f;
    Object& intro = _startAnimator->GetObject();
    // Switched off first, so that the next line is a fresh activation even if the intro was still
    // showing.
    intro.SetActive(false);
    intro.SetActive(true);
    const float length = _startAnimator->ClipLength("Snake_StartAni");
    AudioManager::Instance()->PoolPlayAudio("sfx_shaft_ready");
    bool hasStarted = false;
    for (float elapsed = 0; elapsed < length; elapsed += Clock::DeltaTime()) {
        // The exchange lets the sound play once, in the first frame at or after 1.5 seconds; a
        // shorter intro ends without it.
        if (elapsed >= StartSound && !std::exchange(hasStarted, true))
            AudioManager::Instance()->PoolPlayAudio("sfx_shaft_start");
        co_await NextFrame();
    }
    intro.SetActive(false);
    Wait();
}

bool MinigameShaft::IsLost() const {
    return _gameManager && _gameManager->State() == ShaftGameManager::GameState::End;
}

void MinigameShaft::Stop() {
    // Has to end first: a routine still running would reach Wait and bring up the tutorial of a
    // stopped game.
    _startAnimationRoutine.Stop();
    if (_startAnimator) _startAnimator->GetObject().SetActive(false);
    if (AudioManager::IsInstance()) AudioManager::Instance()->ReturnToLobbyBGM();
    if (!_gameManager) return;
    _gameManager->Stop();
    _gameManager->GetObject().SetActive(false);
}
