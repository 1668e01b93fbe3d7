/*
 * Lists the chat rooms of one type, counts what is unread in each and opens one of them beside the
 * list. The tab first closes the old state, then has UpdateData fill `_dataList`, and only then
 * has the group draw the cells and open the wanted room. Cells, totals and red dots are all made
 * from that list, and `_selectedTabIndex` points into it. A tap and the conversation's own
 * callback both end in UpdateSelected, which brings the open room's entry up to date.
 */
#include "messenger/UISarnTalkRoomGroup.h"

#include "engine/base/Sort.h"
#include "messenger/SarnTalkRoomGroupCell.h"
#include "messenger/UISarnTalkChat.h"
#include "state/RedDotManager.h"
#include "state/Shorthands.h"
#include "state/account/TalkInfo.h"
#include "state/account/TalkWalk.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExTMPUI.h"

#include <algorithm>
#include <ranges>

using namespace shorthands;

namespace {

using enum Consts::SEQUENCE_TYPE;

// The text id that stands for a line; empty for one that says nothing.
std::string PreviewOf(const SarnTalk_TableData& line) {
    // A normal line without a text id previews as a picture, so it isn't taken for a silent one.
    if (line.chat_type == Normal)
        return line.chat_text_id.empty() ? "str_ui_talk_picture" : line.chat_text_id;
    if (line.chat_type != Option) return {};
    const bool hasWords = !line.option_id_01.empty() || !line.option_id_02.empty();
    return hasWords ? Player().TalkInfo.GetAnswer(line) : "str_ui_talk_no_answer";
}

// Goes back from the newest entry to the first one with a preview, so a silent line at the end
// leaves the words before it standing.
std::string LastPreview(const std::vector<SarnTalkSequenceLogData>& log) {
    for (const auto& entry : log | std::views::reverse)
        if (std::string words = PreviewOf(*Tables().SarnTalk_Table().TryGetData(entry.Tid)); !words.empty())
            return words;
    return {};
}

std::string LastPreview(const std::string& roomId) {
    const auto* last = Tables().SarnTalk_Table().TryGetData(Player().TalkInfo.GetHistory(roomId));
    return last ? LastPreview(Player().TalkInfo.GetLog(roomId, last->chat_group_id)) : "";
}

}  // namespace

const char* UISarnTalkRoomGroup::RedDotOf(std::string_view roomType) {
    return roomType == "private" ? "reddot_sarntalk_room_room" : "reddot_sarntalk_grouproom_room";
}

void UISarnTalkRoomGroup::Initialize() {
    _roomGroupRecycleScroll->Init();
    for (const auto& cell : _roomGroupRecycleScroll->GetCellToList<SarnTalkRoomGroupCell>()) {
        cell->SetCellDatas(_dataList);
        cell->OnClickedCell = [this](int index) { OnClickCell(index); };
    }
    _uiTalkChat->Initialize(Guard(this, [this] { UpdateSelected(); }));
}

// A room shows from the moment the first line, index 1, of the first chat group in its sequence is
// open; an unknown id gives false.
bool UISarnTalkRoomGroup::IsShow(const std::string& roomId) {
    const auto* room = Tables().SarnTalk_Room_Table().TryGetData(roomId);
    return room && TalkInfo::IsOpen(
                       Tables().SarnTalk_Table().GetTidByChatGroupId(ItemAt(room->sarn_talk_sequence, 0), 1));
}

void UISarnTalkRoomGroup::UpdateData(const std::string& roomType) {
    _dataList.clear();
    _selectedTabIndex = -1;
    int place = 0;
    for (const auto* row : Tables().SarnTalk_Room_Table().GetDatas(roomType)) {
        // Hidden rooms use up a place too, and sorting doesn't change it, so a room keeps its red
        // dot: with the second of three rows hidden, the third has place 2 but stands at index 1
        // before the sort.
        const int roomPlace = place++;
        if (!IsShow(row->sarn_talk_id)) continue;
        auto room = std::make_shared<SarnTalkRoomGroupCellData>(row->sarn_talk_id, row->sarn_talk_group_icon,
                                                                row->sarn_talk_group_name);
        room->Place = roomPlace;
        UpdateCellData(*room);
        _dataList.push_back(std::move(room));
    }
    StableSortBy(_dataList, [](const auto& a, const auto& b) { return a->Band() - b->Band(); });
}

// Counts what has come since the player was there. A conversation that has begun goes on to where it needs
// him; a new one shows no more than its first lines.
void UISarnTalkRoomGroup::UpdateCellData(SarnTalkRoomGroupCellData& room) const {
    const TalkInfo& talk = Player().TalkInfo;
    room.PreviewMessageId = LastPreview(room.RoomId);
    room.UnreadMessageCount = 0;
    room.IsReddotOn = false;
    const auto* next = Tables().SarnTalk_Table().TryGetData(talk.GetReadTid(room.RoomId));
    if (!next || _uiTalkChat->IsCompleted(room.RoomId) || !TalkInfo::IsOpen(next->tid)) return;
    room.IsReddotOn = talk.HasUnreadPrompt(room.RoomId);
    for (TalkWalk walk(next->chat_group_id, next->index); const auto* line = walk.Line(); walk.Next()) {
        if (TalkWalk::IsPrompt(*line) || (next->index == 1 && !line->chat_first)) break;
        if (line->chat_type == Normal) ++room.UnreadMessageCount;
        if (std::string words = PreviewOf(*line); !words.empty()) room.PreviewMessageId = std::move(words);
    }
}

void UISarnTalkRoomGroup::Show(const std::string& roomType, const std::string& roomId) {
    const bool isOther = std::exchange(_roomType, roomType) != roomType;
    if (isOther) _uiTalkChat->Close();
    _roomGroupRecycleScroll->ActivateCells(static_cast<int>(_dataList.size()));
    if (isOther) _roomGroupRecycleScroll->FocusLine(0);
    // An empty id, or that of a hidden room, finds nothing, and the list opens with no room
    // selected.
    const auto room = std::ranges::find(_dataList, roomId, &SarnTalkRoomGroupCellData::RoomId);
    if (room != _dataList.end()) {
        const int index = static_cast<int>(room - _dataList.begin());
        _roomGroupRecycleScroll->BringIntoSight(index);
        // UpdateData has set the selection to -1, so a room that was open before isn't turned away
        // as a repeated tap.
        OnClickCell(index);
    }
    UpdateReddotDatas();
    UpdateUI();
}

std::string UISarnTalkRoomGroup::SelectedRoom() const {
    const auto room = ItemAt(_dataList, _selectedTabIndex);
    return room ? room->RoomId : "";
}

void UISarnTalkRoomGroup::OnClickCell(int index) {
    const auto room = ItemAt(_dataList, index);
    if (!room || index == _selectedTabIndex) return;
    // The conversation has to change first: Select leads to UpdateSelected, which takes the
    // preview from its log.
    _uiTalkChat->Show(room->RoomId);
    Select(index);
    UpdateUI();
}

void UISarnTalkRoomGroup::Select(int index) {
    if (const auto before = ItemAt(_dataList, _selectedTabIndex)) {
        before->IsSelected = false;
        // The open room had its count forced to 0, so it needs its real one once it is left.
        UpdateCellData(*before);
    }
    _selectedTabIndex = index;
    UpdateSelected();
}

// What arrives in the open room is read there.
void UISarnTalkRoomGroup::UpdateSelected() {
    if (const auto room = ItemAt(_dataList, _selectedTabIndex)) {
        room->IsSelected = true;
        UpdateCellData(*room);
        room->UnreadMessageCount = 0;
        // The conversation itself is the first to tell what comes next.
        const auto& log = _uiTalkChat->Log();
        // The log may still belong to another room, so the room of its last line is checked before
        // its words are used.
        if (!log.empty() && Tables().SarnTalk_Table()[log.back().Tid]->sarn_talk_id == room->RoomId)
            room->PreviewMessageId = LastPreview(log);
    }
    UpdateReddotDatas();
    _roomGroupRecycleScroll->UpdateAllActivedCellData();
}

void UISarnTalkRoomGroup::UpdateUI() {
    int unread = 0;
    for (const auto& room : _dataList) unread += room->UnreadMessageCount;
    _totalRoomCountTmp->SetText(fmt::format("({})", _dataList.size()));
    _totalUnreadMessageCountTmp->SetText(fmt::format("({})", unread));
}

void UISarnTalkRoomGroup::UpdateReddotDatas() {
    for (const auto& room : _dataList)
        RedDots().SetActiveRedDot(RedDotOf(_roomType), room->Place, room->IsReddotOn);
}

void UISarnTalkRoomGroup::Close() {
    _uiTalkChat->Close();
    // The list and the selection stay, so that Refresh can open the same room later.
    for (const auto& room : _dataList) UpdateCellData(*room);
    UpdateReddotDatas();
}

void UISarnTalkRoomGroup::CloseUI() { _uiTalkChat->ClearCompletedDic(); }

void UISarnTalkChatTab::Initialize() { _uiTalkRoomGroup->Initialize(); }

void UISarnTalkChatTab::Show(const std::string& roomType, const std::string& roomId) {
    Close();  // what was read and answered so far counts for the dots of those rooms
    _isShown = true;
    _uiTalkRoomGroup->UpdateData(roomType);
    _uiTalkRoomGroup->Show(roomType, roomId);
}

void UISarnTalkChatTab::Refresh() {
    // RoomType and SelectedRoom return copies, so both outlast the clearing of the list in
    // UpdateData.
    if (ActiveInHierarchy() && !_isShown)
        Show(_uiTalkRoomGroup->RoomType(), _uiTalkRoomGroup->SelectedRoom());
}

void UISarnTalkChatTab::Close() {
    // Taking the flag down at once makes a second call, such as OnDisabled after Close, do
    // nothing.
    if (std::exchange(_isShown, false) && _uiTalkRoomGroup) _uiTalkRoomGroup->Close();
}
void UISarnTalkChatTab::CloseUI() { _uiTalkRoomGroup->CloseUI(); }
