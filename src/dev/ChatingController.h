#pragma once

#include "core/pools/ObjectPool.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Text.h"

#include <deque>
#include <string>

// One line of the chat box.
class ChatObject final : public Component {
public:
    void UpdateData(const std::string& key, const std::string& value, bool select = false);

    FIELDS(ChatObject, _tmp, _select, _unSelect)

private:
    Ref<Text> _tmp;
    glm::vec4 _select{1, 0.85f, 0.4f, 1};
    glm::vec4 _unSelect{1};
};

// A chat box to try out how chats look. What is typed is not sent anywhere.
class ChatingController final : public Component {
public:
    void AddChat(const std::string& key, const std::string& value, bool select = false);
    void TestChat();

    void OnSelect();
    void OnDeselect();
    void OnEndEdit();

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

    FIELDS(ChatingController, _scrollbar, _limit, _originObject, _content, _inputField, _chatBackground,
           _tempButton, _enterButton)
    OPERATIONS(ChatingController, OnSelect, OnDeselect, OnEndEdit, TestChat)

private:
    void SetIsSelect(bool select);
    void SetBackground(float alpha);

    Ref<Scrollbar> _scrollbar;
    int _limit = 100;  // of lines
    Ref<ChatObject> _originObject;
    Ref<Object> _content;
    Ref<InputField> _inputField;
    Ref<Image> _chatBackground;
    Ref<Button> _tempButton;
    Ref<Button> _enterButton;
    ObjectPool<ChatObject> _chatObject;
    std::deque<Ref<ChatObject>> _chats;
    bool _waitOne = false;  // the key that ended the typing must not begin it again
    bool _isSelect = false;
    int _count = 0;
};
