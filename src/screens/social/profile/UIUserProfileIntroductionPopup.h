#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

#include <functional>
#include <string>

class AlertInfo;
class InputField;

// Lets the player write what others read about him, or the notice of his clan.
class UIUserProfileIntroductionPopup final : public Component {
public:
    // The player's introduction. It closes when the server has it.
    void Show(std::function<void()> onChanged);
    // A clan's notice, which is only handed to `onChosen`.
    void Show(const std::string& title, const std::string& notice,
              std::function<void(const std::string&)> onChosen);
    void Close() { SetActive(false); }

    void OnClickSubmit();

    void OnStarted() override;

    FIELDS(UIUserProfileIntroductionPopup, _inputField, _alertInfo)

private:
    void Open(const std::string& title, const std::string& text, int limitCharacters, int limitWidth);
    void Trim(const std::string& typed);

    Ref<InputField> _inputField;
    Ref<AlertInfo> _alertInfo;
    int _limitWord = 0;  // everything but ASCII counts 2
    RestRequest _request;
    std::function<void()> _onChanged;
    std::function<void(const std::string&)> _onNoticeChosen;
};
