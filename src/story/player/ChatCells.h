#pragma once

#include "ui/lists/ChatScrollCell.h"
#include "ui/lists/RecordCell.h"

// The cells of lists in which somebody says something.

class CanvasGroup;
class ExTMPUI;
class Image;

struct ChatCellData {
    std::string _message;
    std::string _time;  // as it is shown
    std::string _nickName;
    std::string _characterTId;
    bool _isMyChat = false;
    bool _isEmoticon = false;
    std::string _emoticonName;
};

// A message of a chat channel. The player's own are mirrored to the right side.
class ChatCell final : public RecordCell<ChatCellData> {
public:
    FIELDS(ChatCell, _timeTMP, _nickNameTMP, _messageTMP, _portraitImage, _inputImage, _canvasGroup)

private:
    void ShowRecord(ChatCellData& chat) override;
    void ShowSide(bool isOwn);
    Routine AppearWhenLaidOut();

    Ref<ExTMPUI> _timeTMP;
    Ref<ExTMPUI> _nickNameTMP;
    Ref<ExTMPUI> _messageTMP;
    Ref<Image> _portraitImage;
    Ref<Image> _inputImage;  // the bubble, or the emoticon
    Ref<CanvasGroup> _canvasGroup;
    std::optional<glm::vec2> _bubbleSize;  // as the layout has it
};

struct ConnectingChannelUserCellData {
    std::string _nickName;
    std::string _characterTId;
    int _level = 0;
};

// A player who is in a chat channel.
class ConnectingChannelUserCell final : public RecordCell<ConnectingChannelUserCellData> {
public:
    FIELDS(ConnectingChannelUserCell, _potraitImage, _nickNameTMP, _levelTMP)

private:
    void ShowRecord(ConnectingChannelUserCellData& user) override;

    Ref<Image> _potraitImage;
    Ref<ExTMPUI> _nickNameTMP;
    Ref<ExTMPUI> _levelTMP;
};

struct SequenceLogCellData {
    std::string Tid;  // the text id of the speaker's name
    std::string Text_id;
    bool IsPlayer = false;
    bool IsOption = false;
};

// A line in the log of a story, as high as its text needs.
class SequenceLogCell final : public ChatScrollCell {
public:
    // It refers to the screen's own list.
    void SetCellDatas(SharedList<SequenceLogCellData>& records) { _cellDataList = &records; }
    void UpdateCellData(int dataIndex) override;

    FIELDS(SequenceLogCell, _name, _userName, _text, _userText, _userobject, _normalobject)

private:
    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _userName;
    Ref<ExTMPUI> _text;
    Ref<ExTMPUI> _userText;
    Ref<Object> _userobject;
    Ref<Object> _normalobject;
    const SharedList<SequenceLogCellData>* _cellDataList = nullptr;
};
