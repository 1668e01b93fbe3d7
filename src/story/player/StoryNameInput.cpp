/*
 * Opens the nickname editor within a story, shows the problems it reports as toasts, and tells the
 * caller once the editor is no longer active.
 */
#include "story/player/StoryNameInput.h"

#include "core/Call.h"
#include "screens/social/profile/UIUserProfileNicknamePopup.h"
#include "ui/toasts/UIToastMessage.h"

void StoryNameInput::Show(std::function<void()> answered) {
    SetActive(true);
    _nicknamePopup->Show({}, Guard(this, [this](const std::string& problem) {
                             constexpr float seconds = 2;
                             _toastMessage->Show(problem, seconds);
                         }));
    // Comes after the popup's Show, as the wait ends once the popup is inactive.
    StartRoutine(WaitForAnswer(std::move(answered)));
}

Routine StoryNameInput::WaitForAnswer(std::function<void()> answered) {
    co_await Until([this] { return !_nicknamePopup->ActiveSelf(); });
    Close();
    Call(answered);
}

void StoryNameInput::Close() {
    _nicknamePopup->Close();
    SetActive(false);
}
