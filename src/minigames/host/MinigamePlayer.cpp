/*
 * Hosts one minigame run at a time. Show leads to Play, which looks up the table row, loads the
 * game of its group on first use, then refreshes and starts it. The game answers through events:
 * GameEnd posts the score and opens the result, Escape toggles the pause. The pause and result
 * screens call back into Resume, Retry or Leave. _tid and _playingMinigame describe the current
 * run, and Stop clears both.
 */
#include "minigames/host/MinigamePlayer.h"

#include "core/Call.h"
#include "core/ResourceManager.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "net/ServerCanvas.h"
#include "state/Shorthands.h"
#include "state/events/MiniGameInfo.h"
#include "tables/PlainTables.h"
#include "ui/UIManager.h"
#include "ui/widgets/ExButton.h"

using namespace shorthands;

namespace {

// Load and Release both build the name here, so what is released is what was created.
std::string TemplateOfGame(const std::string& group) { return "Minigame_" + group; }

}  // namespace

MinigamePlayer::MinigamePlayer() {
    _uiType = UIType::Full;
    _useTopMenu = false;
}

void MinigamePlayer::Show(const UIOptions& options) {
    // Taken before the early exit, so that the release in Close has its counterpart.
    _inputHold.Take();
    if (options.empty()) return Close(true);
    if (const Value* tid = options.Find(UIOption::Tid)) Play(tid->Get<std::string>());
}

void MinigamePlayer::Close(bool needCached) {
    // The run ends before the screen closes, so OnGameStopped is called first.
    Stop();
    UIBase::Close(needCached);
    _inputHold.Release();
    Player().IsDailyInitialization();
}

void MinigamePlayer::OnDestroyed() {
    // Release leaves the map itself alone, which keeps this loop valid.
    for (const auto& [group, game] : _minigameDic) Release(group);
    UIBase::OnDestroyed();
}

// Nobody can play behind what the server has to say.
void MinigamePlayer::OnFrame() {
    // May call on every frame while the server speaks: OnClickPause does nothing unless the state
    // is Playing. After the end of a run input is off, so no pause opens over the result.
    if (_playingMinigame && _playingMinigame->IsEnableInput() && ServerCanvas::IsSpeaking()) OnClickPause();
}

void MinigamePlayer::Play(const std::string& tid) {
    const auto* row = Tables().Minigame_Table().TryGetData(tid);
    if (!row) return;
    Stop();
    // Has to follow Stop, which clears it.
    _tid = tid;
    if (Image* face = _pauseButton->GetInChildren<Image>()) {
        if (const auto sprite = ResourceManager::Instance()->GetSprite("UI_" + tid + "_pause")) {
            face->sprite = sprite;
            face->SetNativeSize();
        }
    }
    const std::string group = row->minigame_group;
    // Rows with the same group share one loaded game. If loading fails, no game is running and the
    // pause button closes the screen.
    if (!_minigameDic.Get(group) && !Load(group)) return;
    _playingMinigame = _minigameDic.Get(group);
    _playingMinigame->GetObject().SetActive(true);
    _playingMinigame->Refresh();
    _playingMinigame->PlayGame();
    ShowPadCursor(false);
    Call(OnGameStarted);
}

bool MinigamePlayer::Load(const std::string& group) {
    Object* made = ResourceManager::Instance()->Create(TemplateOfGame(group), _gameParentObject);
    Minigame* game = made ? made->Get<Minigame>() : nullptr;
    if (!game) {
        // A template without a Minigame component is of no use here and would otherwise stay under
        // the parent object.
        if (made) made->Destroy();
        return false;
    }
    _minigameDic.Set(group, game);
    game->Initialize();
    // Added once per loaded game, not per run, so a retry doesn't make events arrive twice.
    game->GetEventChannel().AddListener(Minigame::Event::GameEnd, this);
    game->GetEventChannel().AddListener(Minigame::Event::Escape, this);
    return true;
}

void MinigamePlayer::Release(const std::string& group) {
    if (const Ref<Minigame> game = _minigameDic.Get(group)) game->GetObject().Destroy();
    if (ResourceManager::IsInstance()) ResourceManager::Instance()->ForceRelease(TemplateOfGame(group));
}

void MinigamePlayer::Stop() {
    _tid.clear();
    if (!_playingMinigame) return;
    ShowPadCursor(true);
    const Ref<Minigame> game = _playingMinigame;
    // Cleared before StopGame, with the local reference standing in, so that anything called from
    // there finds no run and a nested Stop returns early.
    _playingMinigame = {};
    game->StopGame();
    game->GetObject().SetActive(false);
    Call(OnGameStopped);
}

// No run begins after the game has closed. The notice of the new day, which waits for the player to leave,
// says why.
void MinigamePlayer::Retry() {
    // The minigame in progress must still be the one of this run, otherwise the screen closes
    // instead.
    if (MiniGameInfo::GetMinigameInProgress() != _tid) return Leave();
    ShowPadCursor(false);
    if (_playingMinigame) _playingMinigame->Retry();
}

void MinigamePlayer::Pause() {
    // A lost run ends by itself, so a pause is refused while the character falls.
    if (!_playingMinigame || _playingMinigame->IsLost()) return;
    _playingMinigame->Pause();
    ShowPadCursor(true);
    UIManager::Instance()->Show("UIMinigamePause_" + GroupOfRun(),
                                {{UIOption::Callback, Answer(&MinigamePlayer::Resume)},
                                 {UIOption::Callback2, Answer(&MinigamePlayer::Retry)},
                                 {UIOption::Callback3, Answer(&MinigamePlayer::Leave)}});
}

void MinigamePlayer::Resume() {
    if (!_playingMinigame) return;
    _playingMinigame->Resume();
    ShowPadCursor(false);
}

// Without a game there is nothing to pause, and the button is the way out.
void MinigamePlayer::OnClickPause() {
    if (!_playingMinigame) return Close(true);
    if (_playingMinigame->GameState() == Minigame::State::Playing) Pause();
}

void MinigamePlayer::ShowResult(int score) {
    const MiniGameData* record = Player().MiniGameInfo.GetMiniGameData(GroupOfRun());
    // Copied before the score is posted, so the result screen gets the best from before this run.
    const int best = record ? record->HighScore : 0;
    RestApiManager::Instance()->RequestMiniGameResult(_tid, score);
    ShowPadCursor(true);
    UIManager::Instance()->Show("UIMinigameResult_" + GroupOfRun(),
                                {{UIOption::Int, score},
                                 {UIOption::Int2, best},
                                 {UIOption::Callback, Answer(&MinigamePlayer::Leave)},
                                 {UIOption::Callback2, Answer(&MinigamePlayer::Retry)}});
}

void MinigamePlayer::Execute(Minigame::Event event, const std::vector<Value>& args) {
    // A missing score counts as 0.
    if (event == Minigame::Event::GameEnd) return ShowResult(args.empty() ? 0 : args.front().Get<int>());
    if (!_playingMinigame) return;
    if (_playingMinigame->GameState() == Minigame::State::Pause)
        Resume();
    else
        Pause();
}

std::string MinigamePlayer::GroupOfRun() const {
    // Works from _tid, so it must be asked before Stop clears that.
    const auto* row = Tables().Minigame_Table().TryGetData(_tid);
    return row ? row->minigame_group : "";
}

std::function<void()> MinigamePlayer::Answer(void (MinigamePlayer::*operation)()) {
    // The other screens keep these callbacks and call them later, so each is wrapped in Guard
    // together with this screen.
    return Guard(this, [this, operation] { (this->*operation)(); });
}

void MinigamePlayer::Leave() {
    // Close stops as well, but by then no game is running and OnGameStopped isn't called twice.
    Stop();
    Close(true);
}

void MinigamePlayer::ShowPadCursor(bool shown) {
    // Also without a pad: it may come or go during a run.
    if (InputManager* input = InputManager::Instance()) input->SetIsUseCursor(shown);
}
