/*
 * Connects the flight game to its host. Refresh loads the settings, and Play only shows the start
 * animation and waits. The first jump after it starts the endless run, and the controller's End
 * event passes the score to EndGame. Meanwhile each frame compares the size of the screen with the
 * setting.
 */
#include "minigames/flappy/MinigameFlappyBird.h"

#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "minigames/flappy/UIFlappyBird.h"
#include "state/Shorthands.h"
#include "tables/PlainTables.h"

#include <utility>

using namespace shorthands;

void MinigameFlappyBird::Initialize() {
    _uiFlappyBird->Subscribe(*_controller);
    _controller->GetEvent().AddListener(FlappyBirdControl::GameEvent::End, this);
    _controller->InputEvent().AddListener(FlappyInputEvent::Jump, this);
}

void MinigameFlappyBird::Refresh() {
    TakeSetting();
    _uiFlappyBird->ResetUI();
}

void MinigameFlappyBird::TakeSetting() {
    const auto* row = Tables().Minigame_Flappybird_Table().TryGetData("minigame_flappybird");
    if (!row) return;
    // The last argument measures the physics step against a sixtieth of a second: a step of 0.02
    // gives 1.2.
    _controller->Setting().SetGameSetting(*row, SizeScale(), Clock::PhysicsStep() * 60);
    _controller->Refresh();
}

// Speeds are given for a screen 1080 high on a canvas with this scale, and follow the screen's height.
float MinigameFlappyBird::SizeScale() const {
    constexpr float DesignHeight = 1080, DesignScale = 0.018f;
    const Canvas* canvas = GetInParent<Canvas>();
    const float height = RectTransform::Of(_uiFlappyBird->GetObject()).Height();
    const float scale = canvas ? canvas->GetObject().GetTransform().LocalScale().y : 1;
    // A height of 1080 at a canvas scale of 0.018 gives 1, and a height of 1350 at the same scale
    // gives 1.25.
    return height / DesignHeight * scale / DesignScale;
}

// The window may change its shape during a run.
void MinigameFlappyBird::OnFrame() {
    Minigame::OnFrame();
    FlappyBirdSetting& setting = _controller->Setting();
    const float scale = SizeScale();
    // The new scale is stored every frame, but the observers only hear of it when it differs from
    // the old one.
    if (std::exchange(setting.SizeScale, scale) != scale) setting.NotifyObservers();
}

void MinigameFlappyBird::Play() {
    _controller->Stop();
    _isTutorial = true;
    // Set before the animation is asked for: without an animator the callback runs at once, and
    // setting the flag afterwards would leave the game deaf to the first jump.
    _isStarting = true;
    _uiFlappyBird->PlayStartAnimation([this] { _isStarting = false; });
    AudioManager::Instance()->PlayBGM("bgm_flappybird");
}

void MinigameFlappyBird::StartGame() {
    _controller->Play(FlappyBirdControl::GameMode::Endless);
    // From here on jumps only move the character and don't start the run again.
    _isTutorial = false;
}

void MinigameFlappyBird::Stop() {
    _isTutorial = false;
    _controller->Stop();
    if (AudioManager::IsInstance()) AudioManager::Instance()->ReturnToLobbyBGM();
}

void MinigameFlappyBird::Pause() {
    Minigame::Pause();
    _controller->Pause();
}

void MinigameFlappyBird::Resume() {
    Minigame::Resume();
    _controller->Resume();
}

void MinigameFlappyBird::Execute(FlappyBirdControl::GameEvent event, const std::vector<Value>&) {
    if (event == FlappyBirdControl::GameEvent::End) EndGame(_controller->Score());
}

void MinigameFlappyBird::Execute(FlappyInputEvent, const std::vector<Value>&) {
    // Jumps during the start animation don't begin the run.
    if (_isTutorial && !_isStarting) StartGame();
}
