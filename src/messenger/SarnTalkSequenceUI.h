#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "state/account/TalkInfo.h"

#include <functional>
#include <string>
#include <vector>

class ChatRecycleScroll;
class UISarnTalkChoice;
class UISarnTalkGoStory;
class UISarnTalkThink;
struct SarnTalkChatCellData;
struct SarnTalk_TableData;

// Shows the chat of a room: what was read before, what arrives, and below it the panel on which the player
// has to act.
class SarnTalkSequenceUI final : public Component {
public:
    void Initialize();
    // The room as the player has left it.
    void Show(const std::string& roomId);
    void Close();

    // New lines. With `isFirst` they have been there before the player came; otherwise heroes type them.
    void UpdateData(const std::vector<SarnTalkSequenceLogData>& entries, bool isFirst);
    void UpdateData(const SarnTalkSequenceLogData& entry, bool isFirst);
    void FocusChat();

    void ShowChoice(const std::string& tid, std::function<void(int answer)> onClick);
    void ShowThink(const std::string& tid, std::function<void()> onClick);
    void ShowGoStory(const std::string& tid, std::function<void()> onStart,
                     std::function<void(bool isSaved)> onEnd);
    void CloseChoice();
    void CloseThink();
    void CloseGoStory();

    bool ScrollActive() const;
    void SetScrollActive(bool isActive);

    FIELDS(SarnTalkSequenceUI, _recycleScroll, _uiTalkChoice, _uiTalkThink, _uiTalkStory)
    OPTIONAL_FIELDS(SarnTalkSequenceUI, _dimmedObject)

private:
    void ResetCellList();
    void SetData(const std::string& roomId);
    void Add(const SarnTalk_TableData& line, bool isNewPart, bool isLog);
    Routine Type(std::shared_ptr<SarnTalkChatCellData> cell, float seconds);
    // Keeps the list clear of a panel, or of none.
    void MakeRoomFor(Object* panel);
    void ClosePanel(Object& panel);

    Ref<ChatRecycleScroll> _recycleScroll;
    Ref<UISarnTalkChoice> _uiTalkChoice;
    Ref<UISarnTalkThink> _uiTalkThink;
    Ref<UISarnTalkGoStory> _uiTalkStory;
    Ref<Object> _dimmedObject;
    SharedList<SarnTalkChatCellData> _dataList;
};
