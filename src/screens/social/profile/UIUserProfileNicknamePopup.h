#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

#include <functional>
#include <string>

class AlertInfo;
class InputField;

// Lets the player write a name: his own, or that of his clan. What can't be used stays there to be changed.
class UIUserProfileNicknamePopup final : public Component {
public:
    // The player's own name. It closes when the server has taken it; `onError` gets what is wrong with a
    // name, as a text or its id, and without it a toast says so.
    void Show(std::function<void()> onNicknameChanged = {},
              std::function<void(const std::string&)> onError = {});
    // A clan's name, which is only handed to `onChosen`.
    void Show(const std::string& title, const std::string& message, const std::string& name,
              std::function<void(const std::string&)> onChosen);
    void Close() { SetActive(false); }

    void OnClickSubmit();
    void OnClickClose() { Close(); }

    void OnStarted() override;

    FIELDS(UIUserProfileNicknamePopup, _inputField)
    OPTIONAL_FIELDS(UIUserProfileNicknamePopup, _alertInfo)
    OPTIONAL_OPERATIONS(UIUserProfileNicknamePopup, OnClickSubmit, OnClickClose)

private:
    void Open(const std::string& title, const std::string& message, const std::string& name);
    void Clean(const std::string& typed);
    static std::string ProblemOf(const std::string& name);
    // How many hours the player still has to wait for another name, rounded up.
    static int CheckNicknameChangeTime();
    void Refuse(const std::string& textOrId);

    Ref<InputField> _inputField;
    Ref<AlertInfo> _alertInfo;  // the window around it; in a story there is another
    RestRequest _request;
    std::function<void()> _onNickNameChanged;
    std::function<void(const std::string&)> _onError;
    std::function<void(const std::string&)> _onClanNameChosen;
};
