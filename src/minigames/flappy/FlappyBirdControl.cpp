/*
 * Runs the flight game by joining input, character and walls. A tap or key becomes a Jump on the
 * input channel, which the character listens to; what happens to the character comes back to
 * Execute, which counts a passed wall or halts the walls. Character and walls both subscribe to
 * `_setting`, so a harder step reaches them through its notification. Stop, not Play, sets the
 * score back to 0, so it belongs between two runs.
 */
#include "minigames/flappy/FlappyBirdControl.h"

#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "minigames/flappy/FlappyBlockControl.h"

#include <algorithm>

namespace {

constexpr int FlappyScoreMask = 0x5A17C3;

// Who taps a button, as that of the pause, doesn't jump.
bool IsSky(glm::vec2 place) {
    return !EventSystem::HandlerAbove(EventSystem::TopHit(place), PointerEventKind::Click);
}

// Each finger counts, also while others rest on the screen.
bool IsSkyTapped() {
    return (Input::MouseDown(0) && IsSky(Input::MousePosition())) ||
           std::ranges::any_of(Input::Touches(),
                               [](const Touch& touch) { return touch.isNew && IsSky(touch.position); });
}

}  // namespace

void FlappyBirdControl::OnCreated() {
    // The mask alone reads as 0, and setting it here directly raises no ScoreChanged.
    _score = FlappyScoreMask;
    _characterController->Initialize();
    _blockController->Initialize();
    _characterController->Subscribe(_setting);
    _blockController->Subscribe(_setting);
    using enum FlappyCharacterControl::CharacterEvent;
    for (const auto event : {PassWall, HitWall, Die})
        _characterController->GetEvent().AddListener(event, this);
    _inputEventChannel.AddListener(FlappyInputEvent::Jump, _characterController.Get());
}

// The same XOR that SetScore applied undoes itself: a score of 1 is kept as 0x5A17C2 and comes
// back as 1.
int FlappyBirdControl::Score() const { return _score ^ FlappyScoreMask; }

void FlappyBirdControl::SetScore(int score) {
    _score = score ^ FlappyScoreMask;
    ScoreChanged.Raise(score);
}

int FlappyBirdControl::ActivatedWallCount() const { return _blockController->ActivatedBlockCount(); }

void FlappyBirdControl::OnFrame() {
    if (!_isEnableInput) return;
    // However many fingers tap in the same frame, the conditions join into one Jump.
    if (IsSkyTapped() || Input::KeyDown(KeyCode::Space) || Input::KeyDown(KeyCode::JoystickButton1))
        _inputEventChannel.ExecuteEvent(FlappyInputEvent::Jump);
}

void FlappyBirdControl::Play(GameMode mode) {
    _mode = mode;
    _characterController->Play();
    _blockController->Play();
    _eventChannel.ExecuteEvent(GameEvent::Start);
}

void FlappyBirdControl::Stop() {
    constexpr float StartShare = 0.1875f;  // of the width, left of the middle
    _characterController->Stop();
    _blockController->Stop();
    SetScore(0);
    // On a canvas 1600 wide the character goes back to x = -300, at height 0.
    RectTransform::Of(_characterController->GetObject())
        .SetAnchoredPosition({-StartShare * RectTransform::Of(GetObject()).Width(), 0});
}

void FlappyBirdControl::Resume() { StartRoutine(TakeInputAgain()); }

// The tap that ended the pause is no jump.
Routine FlappyBirdControl::TakeInputAgain() {
    co_await EndOfFrame();
    _isEnableInput = true;
}

void FlappyBirdControl::Execute(FlappyCharacterControl::CharacterEvent event, const std::vector<Value>&) {
    using enum FlappyCharacterControl::CharacterEvent;
    if (event == PassWall) return CountWall();
    // A hit and a death both halt the walls, but only the death ends the game, so End may run
    // twice in one run.
    _blockController->End();
    if (event == Die) _eventChannel.ExecuteEvent(GameEvent::End);
}

// With steps at 10 and 25 walls, the passage narrows when the eleventh wall is under way, and again with the
// 26th.
void FlappyBirdControl::CountWall() {
    constexpr int WallsOfScoreMode = 5;
    SetScore(Score() + 1);
    const int walls = ActivatedWallCount();
    if (_mode == GameMode::Score) {
        if (walls + Score() > WallsOfScoreMode) _blockController->Clear();
        return;
    }
    const auto& steps = _setting.DifficultyScore;
    // The size check comes first because after the last step Difficulty is 4, one past the end of
    // the array.
    if (_setting.Difficulty >= std::ssize(steps) || walls <= steps[_setting.Difficulty]) return;
    ++_setting.Difficulty;
    // The walls work with their own copy of the difficulty, so raising it here changes nothing
    // until they are told.
    _setting.NotifyObservers();
}
