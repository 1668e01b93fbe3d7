#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <string>

class ExTMPUI;
class RecycleScroll;
class UISarnTalkChat;
struct SarnTalkRoomGroupCellData;

// The rooms of one kind, "private" or "group", beside the one that is open.
class UISarnTalkRoomGroup final : public Component {
public:
    void Initialize();
    void UpdateData(const std::string& roomType);
    // Without a room the list opens with none.
    void Show(const std::string& roomType, const std::string& roomId);
    void Select(int index);
    std::string RoomType() const { return _roomType; }
    std::string SelectedRoom() const;
    void Close();
    void CloseUI();
    // Whether the player can chat there already.
    static bool IsShow(const std::string& roomId);
    static const char* RedDotOf(std::string_view roomType);

    FIELDS(UISarnTalkRoomGroup, _uiTalkChat, _roomGroupRecycleScroll, _totalUnreadMessageCountTmp,
           _totalRoomCountTmp)

private:
    void OnClickCell(int index);
    void UpdateCellData(SarnTalkRoomGroupCellData& room) const;
    void UpdateSelected();
    void UpdateReddotDatas();
    void UpdateUI();

    Ref<UISarnTalkChat> _uiTalkChat;
    Ref<RecycleScroll> _roomGroupRecycleScroll;
    Ref<ExTMPUI> _totalUnreadMessageCountTmp;
    Ref<ExTMPUI> _totalRoomCountTmp;
    SharedList<SarnTalkRoomGroupCellData> _dataList;
    std::string _roomType = "private";
    int _selectedTabIndex = -1;
};

// The page of the messenger for both kinds of rooms.
class UISarnTalkChatTab final : public Component {
public:
    void Initialize();
    void Show(const std::string& roomType, const std::string& roomId);
    // Opens the room again that was open when another screen hid the page.
    void Refresh();
    void Close();
    // The next visit brings new conversations.
    void CloseUI();
    void OnDisabled() override { Close(); }

    FIELDS(UISarnTalkChatTab, _uiTalkRoomGroup)

private:
    bool _isShown = false;
    Ref<UISarnTalkRoomGroup> _uiTalkRoomGroup;
};
