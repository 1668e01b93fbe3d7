#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>

class UIToastMessage;
class UIUserProfileNicknamePopup;

// Asks for the player's name in the middle of a story.
class StoryNameInput final : public Component {
public:
    // `answered` runs when the editor has closed.
    void Show(std::function<void()> answered);
    void Close();

    FIELDS(StoryNameInput, _nicknamePopup, _toastMessage)

private:
    Routine WaitForAnswer(std::function<void()> answered);

    Ref<UIUserProfileNicknamePopup> _nicknamePopup;
    Ref<UIToastMessage> _toastMessage;  // stands over the story, as those of the screens don't
};
