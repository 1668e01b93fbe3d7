/*
 * Runs one story from its loading to the return of everything it loaded. A single routine fades to
 * black, preloads, plays the rows in order and ends; _phase tells the handlers of clicks how far
 * it is. Those handlers don't move the story themselves: they set _next and end the row or raise
 * _isSkipInput, and PlayRows takes that up in a following frame. _story points into the loaded
 * sheet, so it is valid only until Clear.
 */
#include "story/player/SequenceManager.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/ScopedCounts.h"
#include "core/Call.h"
#include "core/GameManager.h"
#include "core/ManagerLoader.h"
#include "core/ResourceManager.h"
#include "core/audio/AudioManager.h"
#include "core/input/ControllerCombiner.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "net/ServerCanvas.h"
#include "state/GameInfoManager.h"
#include "story/player/SequencePlayer.h"
#include "story/player/SequencePlayerUI.h"
#include "story/player/SequenceWindows.h"
#include "story/player/StoryBackdrops.h"
#include "tables/screens/Sequence_Table.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/screens/FadeController.h"

#include <algorithm>
#include <span>

namespace {

constexpr const char* NoMusic = "None";

FadeController& Fades() { return *UIManager::Instance()->FadeController(); }

}  // namespace

SequenceManager::SequenceManager() = default;
SequenceManager::~SequenceManager() = default;

// Refuses while a story runs. Without data the last story is played again, whose sheet FindStory
// loads anew.
bool SequenceManager::PlayStory(std::shared_ptr<StoryPlayData> data, bool firstDim) {
    if (IsPlaying()) return false;
    if (data) _storyPlayData = std::move(data);
    const SequenceData* story = FindStory();
    if (!story) {
        SetActive(false);
        return false;
    }
    _story = story;
    _phase = Phase::Starting;
    _logDatas.clear();
    _lastTimeLineName.clear();
    _isSkipInput = false;
    SetActive(true);
    _sequencePlayerUI->Init();
    _sequenceLogWindow->Close();
    _sequenceSkipWindow->Close();
    // In a battle this object lasts until Clear resets it, so what it does to the selected module
    // ends with the story.
    if (const CombatControllerBase* battle = GameManager::CurrentBattle(); battle && battle->SelectModule())
        _defense = std::make_unique<ScopedPerfectDefense>(*battle->SelectModule());
    _play.Restart(*this, Play(firstDim));
    return true;
}

// The sheet was given back after the story, and is loaded again for a repetition.
const SequenceData* SequenceManager::FindStory() const {
    if (!_storyPlayData) return nullptr;
    if (!_storyPlayData->sequenceTable)
        _storyPlayData->sequenceTable = Assets::Current().Load<Sequence_Table>(_storyPlayData->sheetName);
    if (!_storyPlayData->sequenceTable) return nullptr;
    const SequenceData* story =
        _storyPlayData->sequenceTable->SequenceGroupDatas().Find(_storyPlayData->storyName);
    // A story without rows counts as missing, since PlayRows reads the first row unasked.
    return story && !story->DataList.empty() ? story : nullptr;
}

Routine SequenceManager::FadeToBlack() {
    constexpr float seconds = 0.5f;
    Fades().StartFade(1, seconds);
    // The fade runs by itself, so the routine waits for the same length of time before it sets
    // full black.
    co_await RealSeconds(seconds);
    Fades().FadeOn();
}

Routine SequenceManager::Play(bool firstDim) {
    _sequencePlayer->SetAlpha(0);
    _sequencePlayerUI->SetAlpha(0);
    _dim->SetActive(true);
    if (firstDim)
        Fades().FadeOn();
    else
        co_await FadeToBlack();
    // The player is being asked whether to leave the stage.
    const Ref<Object> question =
        ManagerLoader::Instance() ? ManagerLoader::Instance()->UIStageClose() : nullptr;
    while (question && question->ActiveInHierarchy()) co_await NextFrame();
    // Loading is done behind the black screen, with both parts of the player still at alpha 0.
    co_await PreLoadStoryData();

    Fades().StartFadeRoutine(0, 0.9f, 1, 0.2f);
    // Taken out before it is called, so that a repetition with the same data doesn't call it
    // again.
    Call(std::exchange(_storyPlayData->OnStoryEnterEvent, nullptr));
    _sequencePlayer->SetAlpha(1);
    _sequencePlayerUI->SetAlpha(1);
    _dim->SetActive(false);
    AudioManager& audio = *AudioManager::Instance();
    audio.PauseBGM();
    audio.SetSequenceSource(*_source1, *_source2);
    // Forgets the music of the story before, so that a first row with the same piece starts it
    // instead of stopping it.
    _lastMusic = NoMusic;
    // From here on clicks count; until now their handlers have returned at once.
    _phase = Phase::Playing;
    co_await PlayRows();
    co_await End();
}

Routine SequenceManager::PreLoadStoryData() {
    // Portraits take the longest, so the game draws a frame after each.
    for (const std::string& code : _story->PreLoadCharacterCode) {
        _sequencePlayer->AddStoryCharacter(code);
        co_await NextFrame();
    }
    for (const std::string& key : _story->PreLoadSoundCode) AudioManager::Instance()->CashAndPoolAudio(key);
    for (const auto* pictures : {&_story->PreLoadImageCode, &_story->PreLoadSpriteKey})
        for (const std::string& code : *pictures) _sequencePlayer->AddStoryImage(code);
    for (const std::string& key : _story->PreLoadPrefabCode) _sequencePlayer->AddStoryPrefab(key);
    for (const std::string& key : _story->PreLoadBackPrefabCode)
        _sequencePlayer->AddBackPrefab(key, *_sequence3DTransform);
    for (const std::string& key : _story->PreLoadTimeLineCode) {
        // A cut-scene that is missing isn't kept, and PlayTimeLine later passes over it.
        if (!Assets::Current().Exists(key)) continue;
        Object* cutScene = ResourceManager::Instance()->Instantiate(key, _sequence3DTransform);
        if (!cutScene) continue;
        cutScene->SetActive(false);
        _timeLines.Set(key, cutScene->Get<SequencePlayer_TimeLine>());
    }
}

Routine SequenceManager::PlayRows() {
    // Ids are turned into indices by taking off the first id, which needs the rows to be numbered
    // without gaps.
    _startSequenceId = _story->DataList.front()->sequence_id;
    _skipPoint = _story->SkipPoint;
    // Ends when _next lies past the last row, for then Row gives none.
    for (_prograss = 0; const Sequence_TableData* row = Row(); _prograss = _next) {
        // Lowered as it is read, so that only the row a skip leads to is played as skipped.
        const bool isSkipped = std::exchange(_isSkipInput, false);
        // Set before the row plays, because an answer or a skip may replace it meanwhile.
        _next = _prograss + 1;
        PlayRow(*row, isSkipped);
        const double end = Clock::UnscaledTime() + row->delay_time;
        // Only a row that waits for a click is held by its delay. With 2 seconds, a tap in that
        // time can finish the text but not go on.
        _isDelay = row->sequence_next_if == Consts::SEQUENCE_NEXT_IF::click && row->delay_time > 0;
        // Each row lasts at least one frame. A skip breaks off both the delay and the text.
        do {
            co_await NextFrame();
            _isDelay = _isDelay && Clock::UnscaledTime() < end;
        } while (!_isSkipInput && (_isDelay || _sequencePlayerUI->IsPlay()));
        _sequencePlayerUI->EndRow();
        // This also holds after an answer.
        if (!_isSkipInput && row->click_id_next != 0) _next = IndexOf(row->click_id_next);
    }
}

const Sequence_TableData* SequenceManager::Row() const { return ItemAt(_story->DataList, _prograss); }

// Where a jump leads. Without a target that is the next step; one that the story doesn't have ends it.
int SequenceManager::IndexOf(int sequenceId) const {
    if (sequenceId == 0) return _prograss + 1;
    // With a first id of 101, step 105 has index 4. In a story of four rows that is outside, and
    // the count returned ends PlayRows.
    const int count = static_cast<int>(_story->DataList.size()), index = sequenceId - _startSequenceId;
    if (index >= 0 && index < count) return index;
    Log::Error("The story {} has no step {}", _storyPlayData->storyName, sequenceId);
    return count;
}

void SequenceManager::PlayRow(const Sequence_TableData& row, bool isSkipped) {
    PlayMusic(row);
    // Rows that follow each other with the same name share one run of the cut-scene. A row with
    // another name, even an empty one, lets it play again later.
    if (row.timeline_name != _lastTimeLineName) PlayTimeLine(_lastTimeLineName = row.timeline_name);
    _sequencePlayer->Play(*_story, row);
    _sequencePlayerUI->Play(row, _skipPoint > 0, isSkipped);
    _logDatas.push_back(
        {row.target_text_id, row.narration_text_id, row.target_text_id == "str_target_player"});
}

// Music that is named again while it plays ends.
void SequenceManager::PlayMusic(const Sequence_TableData& row) {
    // A row that names nothing leaves the music as it is.
    if (row.bgm_sound.empty()) return;
    AudioManager& audio = *AudioManager::Instance();
    if (row.bgm_sound == NoMusic || row.bgm_sound == _lastMusic)
        audio.StopSequenceBGM();
    else
        audio.PlaySequenceBGM(row.bgm_sound);
    _lastMusic = row.bgm_sound;
}

// A cut-scene has the screen for itself.
void SequenceManager::PlayTimeLine(const std::string& key) {
    const Ref<SequencePlayer_TimeLine> cutScene = _timeLines.Get(key);
    if (!cutScene) return;
    const auto showStory = [this](bool shown) {
        _sequencePlayer->SetAlpha(shown ? 1 : 0);
        _sequencePlayerUI->SetAlpha(shown ? 1 : 0);
        _dim->SetActive(!shown);
    };
    showStory(false);
    cutScene->Play(Guard(this, [this, showStory] {
        // If the story is already ending, a cut-scene that finishes must not bring up again what
        // Clear has hidden.
        if (_phase == Phase::Playing) showStory(true);
    }));
}

void SequenceManager::OnClickTouchArea() {
    if (_phase != Phase::Playing) return;
    // The first tap completes the text and only the next one goes on. A row with options waits for
    // an answer instead.
    if (!_sequencePlayerUI->IsTextPlayEnd()) return _sequencePlayerUI->TextFinish();
    if (!_isDelay && !_sequencePlayerUI->IsOption()) _sequencePlayerUI->Next();
}

void SequenceManager::OnClickOption(int option) {
    const Sequence_TableData* row = _phase == Phase::Playing ? Row() : nullptr;
    if (!row || !_sequencePlayerUI->IsOption()) return;
    struct Answer {
        const std::string& text;
        int next;
    };
    const Answer answers[] = {{row->option_id_1, row->option_id_1_next},
                              {row->option_id_2, row->option_id_2_next},
                              {row->option_id_3, row->option_id_3_next}};
    // A number outside 0 to 2 is taken as the nearest option.
    const Answer& answer = answers[std::clamp(option, 0, 2)];
    _logDatas.push_back({"str_target_player", answer.text, true, true});
    // An answer without a target leads to the following row. PlayRows reads this once EndRow has
    // let the row finish.
    _next = IndexOf(answer.next);
    _sequencePlayerUI->EndRow();
}

void SequenceManager::OnClickLog() {
    if (_phase != Phase::Playing) return;
    _sequenceLogWindow->Show(_logDatas, _storyPlayData->storyName);
    _sequencePlayerUI->ForceAutoOff();
}

// The game's own keys are off during a story.
void SequenceManager::OnFrame() {
    // Nothing goes on behind what the server has to say.
    if (ServerCanvas::IsSpeaking()) _sequencePlayerUI->ForceAutoOff();
    // The back key closes both windows, whichever is open, and leaves the story running.
    if (!ControllerCombiner::GetBackDown()) return;
    _sequenceLogWindow->Close();
    _sequenceSkipWindow->Close();
}

void SequenceManager::OnClickSkip() {
    if (_phase != Phase::Playing) return;
    // While a skip point is left, the jump goes only that far and isn't asked about.
    if (_skipPoint > 0 || SequenceSkipWindow::AlwaysSkips())
        SkipButton();
    else
        OpenSkipWindow();
}

// Nothing goes on behind the question.
void SequenceManager::OpenSkipWindow() {
    _sequencePlayerUI->ForceAutoOff();
    _sequenceSkipWindow->Show(_storyPlayData->storyName, Guard(this, [this] { SkipButton(); }));
}

void SequenceManager::SkipButton() {
    // Checked again, as the answer to the window may come when the story is no longer playing.
    if (_phase != Phase::Playing) return;
    if (_skipPoint <= 0) {
        // The question for the player's name remains.
        const auto rows = std::span(_story->DataList).subspan(static_cast<std::size_t>(_prograss));
        const auto question =
            std::ranges::find_if(rows, [](const auto* row) { return SequencePlayerUI::AsksForName(*row); });
        // With no such row ahead the whole story ends. On that very row nothing happens, so the
        // question can't be skipped.
        if (question == rows.end()) return ForceStop();
        if (question == rows.begin()) return;
        // The search began at the current row, so its offset is added to the current index.
        _next = _prograss + static_cast<int>(question - rows.begin());
        _isSkipInput = true;
        return;
    }
    // The skip point serves once. With a first id of 101 and a skip point of 110 the target is 9
    // and play goes on at index 10, the row after it.
    const int target = std::exchange(_skipPoint, -1) - _startSequenceId;
    // Already past it, so the player is asked; since the point is now -1, agreeing takes the
    // branch above.
    if (_prograss > target) return OpenSkipWindow();
    _next = target + 1;
    _isSkipInput = true;
}

void SequenceManager::ForceStop() {
    // Replaces the running routine by End, also while the story is still loading. A second call
    // during the ending would start the fade anew and is ignored.
    if (_phase != Phase::Idle && _phase != Phase::Ending) _play.Restart(*this, End());
}

Routine SequenceManager::End() {
    // Set first, so that clicks and further stops are ignored during the fade.
    _phase = Phase::Ending;
    _dim->SetActive(true);
    co_await FadeToBlack();
    // Done under full black, since it hides the story and takes its objects away.
    Clear();
    co_await NextFrame();  // until then the characters hold their pictures
    Assets::Current().ReleaseUnused();
    Fades().StartFadeRoutine(0, 0.9f, 1, 0.4f);
    co_await RealSeconds(0.9f);
    Close();
    // Called after Close has set the phase back to Idle, and taken out first like the enter event.
    Call(std::exchange(_storyPlayData->OnStoryExitEvent, nullptr));
    // The notice of a new day has waited.
    GameInfoManager* player = GameInfoManager::Instance();
    if (player && !IsBattle(SceneManager::Current())) player->IsDailyInitialization();
}

// Ends a story at once, without fading and without calling its exit event, which goes with the
// data.
void SequenceManager::Drop() {
    if (!IsPlaying()) return;
    _play.Stop();
    if (_story) Clear();  // not in its last second, when it has given everything back
    Close();
    _storyPlayData = nullptr;
    // The routine may have been stopped while the screen was black, and then nothing else would
    // lift it.
    if (UIManager::IsInstance()) Fades().FadeOff();
}

// Gives back all that the story has loaded.
void SequenceManager::Clear() {
    VCRSwitch(false);
    _sequencePlayerUI->Init();
    _sequencePlayerUI->SetAlpha(0);
    _sequencePlayer->SetAlpha(0);
    _sequencePlayer->Dispose();
    _sequenceSkipWindow->Close();
    _sequenceLogWindow->Close();
    // Reads the story's own list of keys, so it has to come before _story is reset.
    for (const std::string& key : _story->PreLoadSoundCode) AudioManager::Instance()->DisposeAll(key);
    for (const auto& [key, cutScene] : _timeLines)
        if (cutScene) ResourceManager::Instance()->ReleaseInstance(&cutScene->GetObject());
    _timeLines.clear();
    _defense.reset();
    // Reset before the sheet it points into is let go. Drop also tells by this that nothing is
    // left to clear.
    _story = nullptr;
    _storyPlayData->sequenceTable = nullptr;
}

void SequenceManager::Close() {
    AudioManager& audio = *AudioManager::Instance();
    // The story's music stops before that of the game resumes, which Play had paused.
    audio.StopSequenceBGM();
    audio.ResumeBGM();
    _phase = Phase::Idle;
    SetActive(false);
}

void SequenceManager::VCRSwitch(bool on) {
    // The overlay and the loss of colour go together; Clear switches both off, so that the next
    // story starts without them.
    _vcr->SetActive(on);
    _sequencePlayer->BlackAndWhite(on);
}
