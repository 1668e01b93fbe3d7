/*
 * Keeps one list of chat cell data, which the scroll list's cells display. Opening a room fills it
 * from the player's log up to the last line read; after that, each arriving entry is appended and
 * the cell count raised. A normal line that arrives live starts as not yet logged, and a routine
 * marks it logged once its delay is over. The three panels share the space below the list: showing
 * one lifts the list's lower edge, and closing one lowers it again.
 */
#include "messenger/SarnTalkSequenceUI.h"

#include "engine/ui/ScrollView.h"
#include "messenger/SarnTalkChatCell.h"
#include "messenger/SarnTalkPanels.h"
#include "state/Shorthands.h"
#include "state/account/TalkWalk.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/lists/ChatRecycleScroll.h"

using namespace shorthands;

namespace {

using enum Consts::SEQUENCE_TYPE;

// Think and Story lines never get a cell, and an Option line gets one only if option_out is set.
bool IsShown(const SarnTalk_TableData& line) {
    return line.chat_type != Think && line.chat_type != Story &&
           (line.chat_type != Option || line.option_out);
}

}  // namespace

void SarnTalkSequenceUI::Initialize() {
    _dataList.clear();
    _recycleScroll->Initialize();
    // Whenever the scroll reports another number of cells, all of them get the list again, so that
    // none is left without data.
    _recycleScroll->OnCellCountChanged = Guard(this, [this] { ResetCellList(); });
    ResetCellList();
}

void SarnTalkSequenceUI::ResetCellList() {
    for (const auto& cell : _recycleScroll->GetCellToList<SarnTalkChatCell>()) cell->SetData(_dataList);
}

// An empty id leaves everything as it was. The panels are closed after the cells are there,
// because closing one also scrolls to the last line.
void SarnTalkSequenceUI::Show(const std::string& roomId) {
    if (roomId.empty()) return;
    SetActive(true);
    SetData(roomId);
    _recycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    CloseChoice();
    CloseThink();
    CloseGoStory();
}

void SarnTalkSequenceUI::Close() {
    CloseChoice();
    CloseThink();
    CloseGoStory();
    SetActive(false);
}

// All conversations up to the last line that was read. What the system said is news only while it happens.
void SarnTalkSequenceUI::SetData(const std::string& roomId) {
    _dataList.clear();
    const TalkInfo& talk = Player().TalkInfo;
    const auto* room = Tables().SarnTalk_Room_Table().TryGetData(roomId);
    const std::string lastRead = talk.GetHistory(roomId);
    // Without a known last line the walk below would have no place to stop, so the list stays
    // empty.
    if (!room || !Tables().SarnTalk_Table().TryGetData(lastRead)) return;
    for (const std::string& groupId : room->sarn_talk_sequence)
        for (const auto& entry : talk.GetLog(roomId, groupId)) {
            const auto& line = *Tables().SarnTalk_Table().TryGetData(entry.Tid);
            // A choice belongs to the past only once the player's answer to it is on record.
            const bool isAnswered = line.chat_type != Option || !talk.GetAnswer(line).empty();
            if (IsShown(line) && line.chat_type != System && isAnswered) Add(line, false, true);
            // Checked after adding, so the last line read is included, and the walk ends there
            // even if that line itself isn't shown.
            if (line.tid == lastRead) return;
        }
}

// A hero who goes on speaking isn't named again.
void SarnTalkSequenceUI::Add(const SarnTalk_TableData& line, bool isNewPart, bool isLog) {
    const auto* before =
        _dataList.empty() ? nullptr : Tables().SarnTalk_Table().TryGetData(_dataList.back()->Tid);
    // Compares with the last line in the list, so a hidden line in between doesn't interrupt a
    // hero. A new part or another group names him again.
    const bool goesOn = before && !before->chat_char_name.empty() && !isNewPart &&
                        before->chat_group_id == line.chat_group_id &&
                        before->chat_char_name == line.chat_char_name;
    _dataList.push_back(std::make_shared<SarnTalkChatCellData>(line.tid, isLog, isNewPart, !goesOn));
}

void SarnTalkSequenceUI::UpdateData(const std::vector<SarnTalkSequenceLogData>& entries, bool isFirst) {
    for (const auto& entry : entries) UpdateData(entry, isFirst);
}

void SarnTalkSequenceUI::UpdateData(const SarnTalkSequenceLogData& entry, bool isFirst) {
    const auto* line = Tables().SarnTalk_Table().TryGetData(entry.Tid);
    if (!line || !IsShown(*line)) return;
    // Only the very first entry of a conversation that was waiting for the player opens a new
    // part, and only if there is something above it to be set apart from.
    const bool isNewPart =
        isFirst && entry.SequenceIndex == 0 && !_dataList.empty() && line->chat_type == Normal;
    Add(*line, isNewPart, isFirst || line->chat_type != Normal);
    // The routine holds the cell data by shared pointer, so it may finish even after the list has
    // been cleared for another room.
    if (!_dataList.back()->IsLog) StartRoutine(Type(_dataList.back(), line->chat_delay_time));
    _recycleScroll->UpdateCellCount(static_cast<int>(_dataList.size()));
}

Routine SarnTalkSequenceUI::Type(std::shared_ptr<SarnTalkChatCellData> cell, float seconds) {
    co_await Seconds(seconds);
    cell->IsLog = true;
    _recycleScroll->UpdateAllActivatedCell();
    // Scrolls only if the line is still the last one; a newer line or a refilled list is left
    // alone.
    if (!_dataList.empty() && _dataList.back() == cell) FocusChat();
}

void SarnTalkSequenceUI::FocusChat() { _recycleScroll->FocusLast(); }

// A panel 300 high at y 20 lifts the list's lower edge to 320; no panel sets it to 0. Movement is
// stopped last, so that a swipe still running doesn't carry the list away from its end.
void SarnTalkSequenceUI::MakeRoomFor(Object* panel) {
    RectTransform& list = RectTransform::Of(_recycleScroll->GetObject());
    float height = 0;
    if (panel) {
        const RectTransform& rect = RectTransform::Of(*panel);
        height = rect.Height() + rect.AnchoredPosition().y;
    }
    list.SetOffsets({list.OffsetMin().x, height}, list.OffsetMax());
    FocusChat();
    _recycleScroll->StopMovement();
}

// Gives the list its full height back whichever panel is open, so close the others before showing
// a new one.
void SarnTalkSequenceUI::ClosePanel(Object& panel) {
    panel.SetActive(false);
    MakeRoomFor(nullptr);
}

void SarnTalkSequenceUI::ShowChoice(const std::string& tid, std::function<void(int)> onClick) {
    _uiTalkChoice->SetActive(true);
    _uiTalkChoice->UpdateUI(tid);
    _uiTalkChoice->OnClickUserChoice = std::move(onClick);
    MakeRoomFor(&_uiTalkChoice->GetObject());
}

void SarnTalkSequenceUI::ShowThink(const std::string& tid, std::function<void()> onClick) {
    SetShown(_dimmedObject, true);
    _uiTalkThink->UpdateUI(tid);
    _uiTalkThink->OnClickThink = std::move(onClick);
    MakeRoomFor(&_uiTalkThink->GetObject());
}

void SarnTalkSequenceUI::ShowGoStory(const std::string& tid, std::function<void()> onStart,
                                     std::function<void(bool)> onEnd) {
    _uiTalkStory->SetActive(true);
    _uiTalkStory->Show(tid, std::move(onStart), std::move(onEnd));
    MakeRoomFor(&_uiTalkStory->GetObject());
}

void SarnTalkSequenceUI::CloseChoice() {
    // Dropped before the panel goes, so that a late click no longer reaches whoever asked.
    _uiTalkChoice->OnClickUserChoice = {};
    ClosePanel(_uiTalkChoice->GetObject());
}

void SarnTalkSequenceUI::CloseThink() {
    _uiTalkThink->OnClickThink = {};
    SetShown(_dimmedObject, false);
    ClosePanel(_uiTalkThink->GetObject());
}

void SarnTalkSequenceUI::CloseGoStory() { ClosePanel(_uiTalkStory->GetObject()); }

bool SarnTalkSequenceUI::ScrollActive() const { return _recycleScroll->ScrollRect()->Enabled(); }
void SarnTalkSequenceUI::SetScrollActive(bool isActive) {
    _recycleScroll->ScrollRect()->SetEnabled(isActive);
}
