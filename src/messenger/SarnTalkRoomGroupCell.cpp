/*
 * Draws one room in a list of rooms: icon, title, a shortened preview of the latest message, the
 * unread count and a red dot. A click goes to the owner with the cell's index, unless the room is
 * selected already.
 */
#include "messenger/SarnTalkRoomGroupCell.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Utf8.h"
#include "messenger/UISarnTalkRoomGroup.h"
#include "state/Shorthands.h"
#include "state/account/AccountName.h"
#include "tables/screens/SarnTalk_Room_Table.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIRedDot.h"

using namespace shorthands;

namespace {

// The limit counts UTF-16 units, while the sizes compared are bytes of the same text, which is
// enough to see that something was cut. 16 Latin letters stay whole; 17 become 16 and three dots.
std::string Shortened(const std::string& words) {
    const std::string_view start = CutToUtf16Length(words, 16);
    return start.size() < words.size() ? std::string(start) + "..." : words;
}

}  // namespace

void SarnTalkRoomGroupCell::ShowRecord(SarnTalkRoomGroupCellData& room) {
    ExtensionMethod::SetSprite(*_roomIconImage, room.GroupIconId);
    ExtensionMethod::ToTableText(*_roomTitleTmp, room.GroupTitleId);
    // The account name is put in before the cut, so its length counts towards the limit.
    _messagePreviewTmp->SetText(
        room.PreviewMessageId.empty()
            ? ""
            : Shortened(WithAccountName(ExtensionMethod::ToTableText(room.PreviewMessageId))));
    _selectedObject->SetActive(room.IsSelected);
    _unreadMessageCountObject->SetActive(room.UnreadMessageCount > 0);
    _unreadMessageCountTmp->SetText(ToText(room.UnreadMessageCount));
    const auto* row = Tables().SarnTalk_Room_Table().TryGetData(room.RoomId);
    // The dot is an optional field, and its kind comes from the room's table row, so both must be
    // there.
    if (_uiRedDot && row)
        _uiRedDot->UpdateRedDot(UISarnTalkRoomGroup::RedDotOf(row->sarn_talk_group_type), room.Place);
}

void SarnTalkRoomGroupCell::OnClickCell() {
    if (const auto room = Record(); room && !room->IsSelected) Call(OnClickedCell, DataIndex());
}
