#pragma once

#include "core/SharedList.h"
#include "ui/lists/ChatScrollCell.h"

#include <string>

class ExImage;
class ExTMPUI;
struct SarnTalk_TableData;

struct SarnTalkChatCellData {
    std::string Tid;                   // the line
    bool IsLog = true;                 // off while the hero is still typing
    bool IsUseReadThisObject = false;  // what follows is new
    bool IsShowProfile = true;         // who speaks
};

// What the player answered.
class UISarnTalkMyChat final : public Component {
public:
    void SetData(const SarnTalk_TableData& line);

    FIELDS(UISarnTalkMyChat, _textMessageObject, _imageMessageObject, _textMessageTmp, _photoMessageImage)

private:
    Ref<Object> _textMessageObject;
    Ref<Object> _imageMessageObject;
    Ref<ExTMPUI> _textMessageTmp;
    Ref<ExImage> _photoMessageImage;
};

// What a hero writes: first that he is typing, then the words or the picture.
class UISarnTalkOpponentChat final : public Component {
public:
    void SetData(const SarnTalkChatCellData& cell, const SarnTalk_TableData& line);

    FIELDS(UISarnTalkOpponentChat, _profileObject, _profileIconImage, _profileNameTmp, _textMessageObject,
           _imageMessageObject, _textMessageTmp, _photoMessageImage, _insertingTextObject)

private:
    Ref<Object> _profileObject;
    Ref<ExImage> _profileIconImage;
    Ref<ExTMPUI> _profileNameTmp;
    Ref<Object> _textMessageObject;
    Ref<Object> _imageMessageObject;
    Ref<ExTMPUI> _textMessageTmp;
    Ref<ExImage> _photoMessageImage;
    Ref<Object> _insertingTextObject;
};

class UISarnTalkSystemMessage final : public Component {
public:
    void SetData(const SarnTalk_TableData& line);

    FIELDS(UISarnTalkSystemMessage, _systemMessageTmp)

private:
    Ref<ExTMPUI> _systemMessageTmp;
};

// A message of a room, as high as its content.
class SarnTalkChatCell final : public ChatScrollCell {
public:
    void SetData(SharedList<SarnTalkChatCellData>& records) { _dataList = &records; }
    void UpdateCellData(int dataIndex) override;

    FIELDS(SarnTalkChatCell, _chatMessageMine, _chatMessageOther, _systemMessage, _lastReadObject)

private:
    Ref<UISarnTalkMyChat> _chatMessageMine;
    Ref<UISarnTalkOpponentChat> _chatMessageOther;
    Ref<UISarnTalkSystemMessage> _systemMessage;
    Ref<Object> _lastReadObject;
    const SharedList<SarnTalkChatCellData>* _dataList = nullptr;
};
