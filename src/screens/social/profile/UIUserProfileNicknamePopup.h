#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

#include <functional>
#include <string>

class CheckBadInputText;
class InputField;

// Lets the player choose his name. It closes when the server has taken it; what can't be used stays there to
// be changed.
class UIUserProfileNicknamePopup final : public Component {
public:
    // `onError` gets the text id of what is wrong with a name; without it a toast says so.
    void Show(std::function<void()> onNicknameChanged = {},
              std::function<void(const std::string&)> onError = {});
    void Close() { SetActive(false); }

    void OnClickSubmit();
    void OnClickClose() { Close(); }

    FIELDS(UIUserProfileNicknamePopup, _inputField, _badWords)
    OPERATIONS(UIUserProfileNicknamePopup, OnClickSubmit)
    OPTIONAL_OPERATIONS(UIUserProfileNicknamePopup, OnClickClose)

private:
    std::string ProblemOf(const std::string& name) const;
    void Refuse(const std::string& textId);

    Ref<InputField> _inputField;
    Ref<CheckBadInputText> _badWords;  // watches the field
    RestRequest _request;
    std::function<void()> _onNickNameChanged;
    std::function<void(const std::string&)> _onError;
};
