/*
 * Keeps a bounded list of chat lines and passes the keyboard between the input field and the game.
 * AddChat takes its lines from a pool and, at the limit, first gives the oldest back. Selecting
 * the field turns game input off; deselecting it or ending the edit turns it on again.
 */
#include "dev/ChatingController.h"

#include "core/GameManager.h"
#include "core/input/InputManager.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "ui/UIManager.h"

void ChatObject::UpdateData(const std::string& key, const std::string& value, bool select) {
    _tmp->colour = select ? _select : _unSelect;
    _tmp->SetText(key + " : " + value);
}

void ChatingController::OnCreated() {
    if (GameManager* game = GameManager::Instance()) game->ChatingController = this;
}

void ChatingController::OnStarted() {
    _chatObject.Initialize(_originObject);
    _tempButton->OnClick.Add([] { UIManager::Instance()->ShowToastNotImplement(); });
    _enterButton->OnClick.Add(this, [this] {
        EventSystem* events = EventSystem::Current();
        if (_isSelect && events) events->Select(&_inputField->GetObject());
    });
}

void ChatingController::AddChat(const std::string& key, const std::string& value, bool select) {
    // With a limit of 100, the 101st chat retires the first line before taking its own, so the
    // pool can lend that one out again.
    if (std::ssize(_chats) >= _limit) {
        ChatObject* oldest = _chats.front();
        _chats.pop_front();
        if (oldest) {
            _chatObject.Dispose(oldest);
            oldest->SetActive(false);
            oldest->GetObject().SetParent(&GetObject(), false);
        }
    }
    ChatObject* line = _chatObject.GetObject(_content);
    line->UpdateData(key, value, select);
    line->GetObject().SetParent(_content, false);
    // A reused line may still have an earlier place among its siblings, and the newest has to come
    // last.
    line->GetObject().SetAsLastSibling();
    line->SetActive(true);
    _chats.emplace_back(line);
    _scrollbar->SetValue(0);
}

void ChatingController::TestChat() { AddChat("test", std::to_string(_count++)); }

void ChatingController::SetIsSelect(bool select) {
    _isSelect = select;
    InputManager::Instance()->SetEnableInput(!select);
}

void ChatingController::SetBackground(float alpha) { _chatBackground->colour = {1, 1, 1, alpha}; }

void ChatingController::OnSelect() {
    SetBackground(0.3f);
    SetIsSelect(true);
}

void ChatingController::OnDeselect() {
    SetBackground(0.1f);
    SetIsSelect(false);
}

void ChatingController::OnEndEdit() {
    _inputField->SetText("");
    SetIsSelect(false);
    _waitOne = true;
}

void ChatingController::OnFrame() {
    // The exchange stands first so that the next frame spends the flag whatever else holds. Behind
    // _isSelect it could stay set and swallow a later Return.
    if (std::exchange(_waitOne, false) || _isSelect || !Input::KeyDown(KeyCode::Return)) return;
    if (EventSystem* events = EventSystem::Current()) events->Select(&_inputField->GetObject());
    _isSelect = true;
}
