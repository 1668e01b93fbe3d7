/*
 * Plays the conversation of the open room and remembers for each room the chat group it began
 * with. The player's stored read position leads to the next line, and once that line belongs to
 * another group the room counts as completed and isn't played further. Show stops the old sequence
 * before it changes the room.
 */
#include "messenger/UISarnTalkChat.h"

#include "messenger/SarnTalkSequence.h"
#include "messenger/SarnTalkSequenceUI.h"
#include "state/Shorthands.h"

using namespace shorthands;

namespace {

const SarnTalk_TableData* NextLine(const std::string& roomId) {
    return Tables().SarnTalk_Table().TryGetData(Player().TalkInfo.GetReadTid(roomId));
}

}  // namespace

void UISarnTalkChat::Initialize(const std::function<void()>& onRead) {
    _sequence->Initialize();
    _sequence->OnLine = _sequence->OnCompleted = onRead;
    _sequenceUi->Initialize();
    _emptyObject->SetActive(true);
    _sequenceUi->SetActive(false);
}

void UISarnTalkChat::Show(const std::string& roomId) {
    _sequence->Stop();  // keeps what was read in the room before, which may be the same
    _roomId = roomId;
    _emptyObject->SetActive(false);
    _sequenceUi->Show(roomId);
    PlaySequence(roomId);
    _sequenceUi->FocusChat();
}

void UISarnTalkChat::PlaySequence(const std::string& roomId) {
    _sequence->Stop();
    const auto* next = NextLine(roomId);
    if (!next) return;
    // Noted once per room. If the first call finds group A, later calls keep A; when the next line
    // is in group B, IsCompleted turns true and B waits until ClearCompletedDic empties the map.
    if (!_lastReadGroupDic.Contains(roomId)) _lastReadGroupDic.Set(roomId, next->chat_group_id);
    if (!IsCompleted(roomId)) _sequence->Play(next->chat_group_id, next->index);
}

bool UISarnTalkChat::IsCompleted(const std::string& roomId) const {
    const std::string* begun = _lastReadGroupDic.Find(roomId);
    const auto* next = NextLine(roomId);
    // A room that hasn't begun isn't completed, even when it has no next line.
    return begun && (!next || next->chat_group_id != *begun);
}

const std::vector<SarnTalkSequenceLogData>& UISarnTalkChat::Log() const { return _sequence->Log(); }

void UISarnTalkChat::Close() {
    _emptyObject->SetActive(true);
    _sequence->Stop();
    _sequenceUi->Close();
    _roomId.clear();
}
