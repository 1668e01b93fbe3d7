/*
 * Plays a chat line by line as a coroutine and keeps a log of what was shown. StartSequence puts
 * lines already passed into the log at once, then PlayLines walks on, waits at each answer,
 * thought or story, and follows the branch chosen. Panel callbacks only set flags, which the
 * coroutine polls. What was read is stored in the account and on the server at prompts, at the end
 * and on Stop. Initialize drops the callbacks, so they have to be set after it.
 */
#include "messenger/SarnTalkSequence.h"

#include "core/Call.h"
#include "messenger/SarnTalkSequenceUI.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"

#include <algorithm>
#include <ranges>

using namespace shorthands;

namespace {

const SarnTalk_Table& TalkLines() { return Tables().SarnTalk_Table(); }

}  // namespace

void SarnTalkSequence::Initialize() {
    _logList.clear();
    OnStarted = OnStopped = OnLine = OnCompleted = {};
}

void SarnTalkSequence::Play(const std::string& roomId) {
    if (const auto* next = TalkLines().TryGetData(Player().TalkInfo.GetReadTid(roomId)))
        Play(next->chat_group_id, next->index);
}

// A group that isn't open is ignored, and a running sequence goes on.
void SarnTalkSequence::Play(const std::string& groupId, int index) {
    if (IsOpen(groupId)) StartSequence(groupId, index);
}

// The first line, index 1, decides for the whole group.
bool SarnTalkSequence::IsOpen(const std::string& groupId) {
    return TalkInfo::IsOpen(TalkLines().GetTidByChatGroupId(groupId, 1));
}

void SarnTalkSequence::StopSequence() {
    // Read before the stop, so that OnStopped is called just when something was running.
    const bool wasRunning = _sequenceRoutine.Running();
    _sequenceRoutine.Stop();
    // Clearing _isInStory makes OnStoryEnded ignore a story that ends after the chat was left.
    _isPaused = _isInStory = false;
    if (wasRunning) Call(OnStopped);
}

// StartSequence uses StopSequence alone, so changing to another chat there saves nothing; this one
// also stores the last line.
void SarnTalkSequence::Stop() {
    StopSequence();
    SaveLast();
}

void SarnTalkSequence::End() {
    SaveLast();
    Call(OnCompleted);
}

void SarnTalkSequence::StartSequence(const std::string& groupId, int index) {
    StopSequence();
    _logList.clear();
    TalkWalk walk(groupId, index);
    // An index above 1 resumes a chat: lines up to the first prompt appear together, without
    // delays.
    if (index > 1) {
        for (const auto* line = walk.Line(); line && !TalkWalk::IsPrompt(*line); line = walk.Line()) {
            Note(*line);
            walk.Next();
        }
        _sequenceUi->UpdateData(_logList, true);
        _sequenceUi->FocusChat();
        // Looks backwards for the latest Normal or System line and stores it if it lies beyond the
        // history. With index 4 stored and 7 found, 7 is saved; with 7 stored, nothing is.
        for (const auto& entry : _logList | std::views::reverse) {
            const auto& line = *TalkLines().TryGetData(entry.Tid);
            if (line.chat_type != Consts::SEQUENCE_TYPE::Normal &&
                line.chat_type != Consts::SEQUENCE_TYPE::System)
                continue;
            const auto* read = TalkLines().TryGetData(Player().TalkInfo.GetHistory(line.sarn_talk_id));
            if (read && read->index < line.index)
                SaveSequence(line.sarn_talk_id, line.tid, TalkLines().IsEnd(line.tid));
            break;
        }
        // With no prompt left the chat is over, and no coroutine starts.
        if (!walk.Line()) return Call(OnCompleted);
    }
    if (!walk.Line()) return;
    _sequenceRoutine.Restart(*this, PlayLines(std::move(walk)));
    Call(OnStarted);
}

Routine SarnTalkSequence::PlayLines(TalkWalk walk) {
    using enum Consts::SEQUENCE_TYPE;
    // Opening lines marked chat_first appear without delay, up to the first prompt.
    for (const auto* line = walk.Line(); line && line->chat_first && !TalkWalk::IsPrompt(*line);
         line = walk.Line()) {
        _sequenceUi->UpdateData(Note(*line), true);
        walk.Next();
    }
    _sequenceUi->FocusChat();

    while (const auto* line = walk.Line()) {
        while (_isPaused) co_await NextFrame();
        // Cleared for each line, since the log entry and the choice of branch read them below; -1
        // means that no answer was chosen.
        _userInput = false;
        _userChoice = -1;
        // Prompts are settled before the line is noted, so it enters the log with its answer.
        if (line->chat_type == Option) co_await AskForAnswer(*line);
        if (line->chat_type == Story) co_await AskForStory(*line);
        if (line->chat_type == Think) {
            _sequenceUi->ShowThink(line->tid, Guard(this, [this] { OnClickedThink(); }));
            co_await Until([this] { return _userInput; });
            _sequenceUi->CloseThink();
        }
        // The reference must not be kept across a wait, because the log can be cleared or grow
        // meanwhile.
        SarnTalkSequenceLogData& entry = Note(*line);
        entry.IsUser = _userInput;
        entry.UserChoice = _userChoice;
        _sequenceUi->UpdateData(entry, false);
        _sequenceUi->FocusChat();
        // A settled prompt is saved at once, before the delay; other lines wait for the next save.
        if (TalkWalk::IsPrompt(*line)) {
            SaveLast();
            Call(OnLine);
        }
        co_await Seconds(line->chat_delay_time + line->chat_after_delay_time);
        Call(OnLine);
        walk.Next(_userChoice);
    }
    End();
}

// A choice between two answers counts when the server has it; until then the player may choose anew.
Routine SarnTalkSequence::AskForAnswer(const SarnTalk_TableData& line) {
    for (bool isSaved = false; !isSaved;) {
        _userInput = false;
        _sequenceUi->ShowChoice(line.tid, Guard(this, [this](int answer) { OnClickedChoice(answer); }));
        co_await Until([this] { return _userInput; });
        // With a single option there is nothing to decide, so the loop ends without a request.
        isSaved = line.option_id_01.empty() || line.option_id_02.empty();
        if (isSaved) break;
        _savingAnswer = RestApiManager::Instance()->RequestTalkSetData({{line.tid, _userChoice}},
                                                                       {{line.sarn_talk_id, line.tid}}, {});
        // Whoever has left meanwhile finds the room's dot put out.
        _savingAnswer.WhenEnded(Guard(this, [this](bool) {
            if (!_sequenceRoutine.Running()) Player().TalkInfo.UpdateReddotData();
        }));
        co_await Until([this] { return _savingAnswer.Ended(); });
        // A request that failed leaves this false, and the choice is shown again.
        isSaved = _savingAnswer.Answered();
    }
    _sequenceUi->CloseChoice();
}

// The story is offered until the server knows that it was seen.
Routine SarnTalkSequence::AskForStory(const SarnTalk_TableData& line) {
    // _userInput was cleared by PlayLines and becomes true when a story ends saved. An unsaved end
    // sets just _isStoryOver, so the offer is shown once more.
    while (!_userInput) {
        _isStoryOver = false;
        _sequenceUi->ShowGoStory(line.tid, Guard(this, [this] { OnStoryStarted(); }),
                                 Guard(this, [this](bool isSaved) { OnStoryEnded(isSaved); }));
        co_await Until([this] { return _isStoryOver; });
    }
    _sequenceUi->CloseGoStory();
}

void SarnTalkSequence::OnClickedChoice(int answer) {
    _userInput = true;
    _userChoice = answer;
}

void SarnTalkSequence::OnStoryStarted() {
    _isPaused = _isInStory = true;
    _sequenceUi->CloseGoStory();
}

void SarnTalkSequence::OnStoryEnded(bool isSaved) {
    if (!std::exchange(_isInStory, false)) return;  // the player has left the room meanwhile
    _isPaused = false;
    _isStoryOver = true;
    _userInput = isSaved;
}

SarnTalkSequenceLogData& SarnTalkSequence::Note(const SarnTalk_TableData& line) {
    // The size before the insertion is the entry's place, so the first one gets 0.
    _logList.push_back({line.tid, static_cast<int>(_logList.size())});
    return _logList.back();
}

// An answer on its way to the server brings the read line with it, which lies behind the last one here.
void SarnTalkSequence::SaveLast() {
    if (_logList.empty() || !_savingAnswer.Ended()) return;
    if (const auto* line = TalkLines().TryGetData(_logList.back().Tid))
        SaveSequence(line->sarn_talk_id, line->tid, TalkLines().IsEnd(line->tid));
}

// What was read counts at once, so that the room can be drawn; if the server never hears of it, it is unread
// again.
void SarnTalkSequence::SaveSequence(const std::string& roomId, const std::string& tid, bool isReward) {
    const std::string before = Player().TalkInfo.GetHistory(roomId);
    // Saving the same line twice sends nothing, as when Stop follows End.
    if (before == tid) return;
    // The old line comes back on failure only while this one is still the latest: if a was
    // followed by b, a failed request for a leaves b in place.
    Player().TalkInfo.SetHistory(roomId, tid);
    RestApiManager::Instance()
        ->RequestTalkSetData({}, {{roomId, tid}}, isReward ? tid : std::string())
        .WhenEnded([roomId, tid, before](bool answered) {
            if (!answered && Player().TalkInfo.GetHistory(roomId) == tid)
                Player().TalkInfo.SetHistory(roomId, before);
        });
}
