/*
 * Starts the moving pictures behind a story and reports when a cut-scene is over. The cut-scene
 * hides itself before its callback runs.
 */
#include "story/player/StoryBackdrops.h"

#include "core/Call.h"
#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/render/Camera.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"

void SequencePlayer_Prefab::SetTrigger(const std::string& state) {
    if (!_animator) _animator = Get<Animator>();
    if (!_animator) return;
    if (state.empty()) return _animator->SetTrigger("Next");
    // A state that is already current is rebound first, so that it starts over.
    if (_animator->CurrentState().name == state) _animator->Rebind();
    _animator->Play(state);
}

void SequencePlayer_TimeLine::Play(std::function<void()> callBack) {
    SetActive(true);
    _playableDirector->Play();
    // The director has to play before the wait, which ends as soon as it finds it stopped.
    _wait.Restart(*this, WaitForEnd(std::move(callBack)));
}

Routine SequencePlayer_TimeLine::WaitForEnd(std::function<void()> callBack) {
    co_await Until([this] { return !_playableDirector->IsPlaying(); });
    SetActive(false);
    Call(callBack);
}

void SceneTimeLine::OnStarted() {
    if (UIManager::IsInstance()) UIManager::Instance()->FadeController()->FadeOff();
}
