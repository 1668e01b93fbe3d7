#pragma once

#include "ui/lists/RecordCell.h"

#include <functional>
#include <string>

class ExImage;
class ExTMPUI;
class UIRedDot;

// A room of the messenger as the list of rooms shows it.
struct SarnTalkRoomGroupCellData {
    std::string RoomId;
    std::string GroupIconId;
    std::string GroupTitleId;
    std::string PreviewMessageId;  // text id of the latest message
    int UnreadMessageCount = 0;
    bool IsSelected = false;
    bool IsReddotOn = false;  // the room waits for the player
    int Place = 0;            // among all rooms of its kind, by which its red dot is known

    // Rooms that wait come first, then those with something new.
    int Band() const { return IsReddotOn ? 0 : UnreadMessageCount > 0 ? 1 : 2; }
};

class SarnTalkRoomGroupCell final : public RecordCell<SarnTalkRoomGroupCellData> {
public:
    std::function<void(int dataIndex)> OnClickedCell;

    void OnClickCell();

    FIELDS(SarnTalkRoomGroupCell, _roomIconImage, _roomTitleTmp, _unreadMessageCountObject,
           _unreadMessageCountTmp, _messagePreviewTmp, _selectedObject)
    OPTIONAL_FIELDS(SarnTalkRoomGroupCell, _uiRedDot)
    OPERATIONS(SarnTalkRoomGroupCell, OnClickCell)

private:
    void ShowRecord(SarnTalkRoomGroupCellData& room) override;

    Ref<ExImage> _roomIconImage;
    Ref<ExTMPUI> _roomTitleTmp;
    Ref<Object> _unreadMessageCountObject;
    Ref<ExTMPUI> _unreadMessageCountTmp;
    Ref<ExTMPUI> _messagePreviewTmp;
    Ref<Object> _selectedObject;
    Ref<UIRedDot> _uiRedDot;
};
